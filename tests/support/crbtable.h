// An open Caribbean stud table: entered as the packet centre enters it, with a screen that notes what happens
// to it.
#pragma once

#include <string>
#include <vector>

#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "crbpoker/crbpag.h"
#include "hub.h"
#include "proto/TavorinCmd.pb.h"
#include "support/testclient.h"

namespace tableclient {

class NotedPag : public crbpag {
 public:
  using crbpag::crbpag;
  void Init() override {
    miPagObj.root = stage::Node::create();
    Note("init");
  }
  void OnOpen(const EventData& aiData) override {
    crbpag::OnOpen(aiData);
    const auto* tTips = aiData.as<WeakTips>();
    Note(tTips ? "open " + tTips->miStr : "open");
  }
  void OnClose() override {
    Note("close");
    crbpag::OnClose();
  }
  void OnExit() override {
    Note("exit");
    crbpag::OnExit();
  }
  static inline std::vector<std::string> Log;

 private:
  void Note(const std::string& aiWhat) { Log.push_back(GetPagName() + " " + aiWhat); }
};

class CrbTable : public TestClient {
 protected:
  static constexpr std::int64_t Local_RoomId = 5000;

  static std::shared_ptr<TavorinCRB_pb::CrbGameRoomInfo> Room(std::int64_t aiRoomId = Local_RoomId) {
    auto tRoom = std::make_shared<TavorinCRB_pb::CrbGameRoomInfo>();
    tRoom->mutable_stcrbgameroombaseinfo()->set_lcrbgameroomid(aiRoomId);
    for (int tSeat = 0; tSeat < 6; ++tSeat)
      tRoom->add_vcrbusergameinfonet()->mutable_stuserinfo()->set_uuid(0);
    return tRoom;
  }
  // Without its scene, so that a test sees only the seats and screens that it brings.
  gamedeskcrb& Enter(std::shared_ptr<TavorinCRB_pb::CrbGameRoomInfo> aiRoom = Room()) {
    const std::int64_t tRoomId = aiRoom->stcrbgameroombaseinfo().lcrbgameroomid();
    StartGame(GAME_TYPE_CRB, tRoomId);
    auto* tDesk = G_Hub->miGameDeskMgr->CreateGameDesk(GAME_TYPE_CRB, {tRoomId, std::move(aiRoom)});
    tDesk->GetUiMgr()->Register<NotedPag>("crbmainscenepag");
    return dynamic_cast<gamedeskcrb&>(*tDesk);
  }
};

}  // namespace tableclient
