// The client on a recording host and a stage without a window, stepped by hand.
#pragma once

#include <gtest/gtest.h>

#include "desktop/checkout.h"
#include "gameglobal.h"
#include "log.h"
#include "proto/TavorinCommon.pb.h"
#include "stage/files.h"
#include "support/recordinghost.h"
#include "tableclient.h"

namespace tableclient {

class TestClient : public testing::Test {
 protected:
  ~TestClient() override { stage::setWritablePath(stage::writablePath()); }  // forgets the player's choices
  static constexpr std::int64_t Local_FrameMilliseconds = 16;

  // A device is set before the client starts on it.
  void Start(stage::Size aiFrame = {1125, 2436}) {
    logging::SetSink({});
    miStage = std::make_unique<stage::Stage>(stage::StageOptions{.frame = aiFrame});
    miClient = std::make_unique<TableClient>(InCheckout(), 1);
  }
  void StartGame(int aiGameType, std::int64_t aiRoomId, int aiLanguage = 1, std::int64_t aiClubId = 9) {
    miHost.Callback("StartGamehandler", {std::int64_t{aiGameType}, std::int64_t{aiLanguage}, std::int64_t{0},
                                         aiRoomId, std::string("Club"), aiClubId});
  }
  void Frames(int aiCount = 1) {
    for (int tFrame = 0; tFrame < aiCount; ++tFrame) {
      miHost.miClock += Local_FrameMilliseconds;
      miStage->step(Local_FrameMilliseconds / 1000.0f);
    }
  }
  void Seconds(float aiSeconds) { Frames(static_cast<int>(aiSeconds * 1000 / Local_FrameMilliseconds) + 1); }
  // By the player, or by the network.
  void SetClockBack() { miHost.miClock -= 3'600'000; }

  // A server's packet, as the host hands it over.
  void Receive(int aiCommand, const google::protobuf::MessageLite& aiMessage, std::int64_t aiSeqNo = 0) {
    TavorinCommon_pb::Package tPackage;
    tPackage.set_uuid(miHost.miUuid);
    tPackage.set_ecmd(aiCommand);
    tPackage.set_body(aiMessage.SerializeAsString());
    tPackage.set_iseqno(aiSeqNo);
    miHost.Callback("Requestscrphandler", {tPackage.SerializeAsString()});
  }

  RecordingHost miHost;
  std::unique_ptr<stage::Stage> miStage;
  std::unique_ptr<TableClient> miClient;
};

}  // namespace tableclient
