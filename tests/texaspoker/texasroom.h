// A hold'em room of its own, filled from records in text form. The own user is 1001.
#pragma once

#include <google/protobuf/text_format.h>

#include "support/testclient.h"
#include "texaspoker/gameroom.h"

namespace tableclient {

template <class Message>
std::shared_ptr<Message> Parse(const std::string& aiText) {
  auto tMessage = std::make_shared<Message>();
  EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(aiText, tMessage.get())) << aiText;
  return tMessage;
}

class TexasRoom : public TestClient {
 protected:
  void SetUp() override { Start(); }
  void Store(const std::string& aiRoomInfo) {
    miRoom.SetGameRoomInfo(Parse<Tavorin_pb::GameRoomInfo>(aiRoomInfo));
  }

  gameroom miRoom;
};

}  // namespace tableclient
