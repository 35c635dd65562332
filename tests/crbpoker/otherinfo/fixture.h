// A stud table at which the info cards are opened and the server answers about users.
#pragma once

#include "crbpoker/mainscene/scene.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "support/openscreen.h"
#include "support/prototext.h"

namespace tableclient {

// Seats the own player with Ann and Bob at a stud table, opens info cards there and plays the
// server's answers about users. Ask() opens a card, Answer() delivers the user's data, and Show()
// does both; a test calls the first two itself when it looks at the time between them. The host's
// users, calls and requests are shared by all of these, so the helpers clear what they caused
// themselves.
class CrbCards : public CrbScene {
 protected:
  static constexpr std::int64_t Local_Ann = 2001, Local_Bob = 2002, Local_Spectator = 3000;

  void SetUp() override {
    miHost.miUsers[Local_Self] = {{"name", "Self"}, {"sShowId", "111"}};
    miHost.miUsers[Local_Ann] = {{"name", "Ann"}, {"sShowId", "501"}};
    miHost.miUsers[Local_Bob] = {{"name", "Bob"}, {"sAlias", "老王%s"}, {"remark", "<b>tight"}};
  }
  static RoomPtr Seats(std::int64_t aiCreator = 7) {
    // The place in the list is the seat: Self has 1, Ann 2 and Bob 3. A 0 is an empty seat.
    RoomPtr tRoom = Table({9, Local_Self, Local_Ann, Local_Bob, 0, 0});
    tRoom->mutable_stcrbgameroombaseinfo()->mutable_stcreateuserbaseinfo()->set_uuid(aiCreator);
    return tRoom;
  }
  void Leave(int aiPos) {
    miRoom->mutable_vcrbusergameinfonet(aiPos)->mutable_stuserinfo()->set_uuid(0);
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, *miRoom, aiPos);
  }

  OpenScreen Card() const { return {*miDesk, "crbotherinfopag"}; }
  OpenScreen OwnCard() const { return {*miDesk, "crbotherinfoselfpag"}; }
  OpenScreen Editor() const { return {*miDesk, "crbcommoninputpag"}; }

  void Ask(std::int64_t aiUuid) {
    if (!miDesk) Open(Seats());
    // Otherwise the card could find the user of an earlier answer in the room.
    miDesk->GetGameRoom()->SetOtherUserBaseInfo(nullptr);
    Send(GAME_MSG_POPUP_PAG, UserCard{.uuid = aiUuid},
         aiUuid == Local_Self ? "crbotherinfoselfpag" : "crbotherinfopag");
    miHost.miCalls.clear();
    miHost.miRequests.clear();
  }
  void Answer(std::int64_t aiUuid, std::optional<std::int64_t> aiDistance = {}, int aiGender = 1,
              const char* aiFrame = "") {
    TavorinHttpUser_pb::SCGetUserInfoV4Rsp tRsp;
    tRsp.set_eerrcode(0);
    tRsp.set_lgameroomid(Local_RoomId);
    // Without a distance the field stays unset, which is not the same as 0 metres.
    if (aiDistance) tRsp.set_ldistance(*aiDistance);
    auto& tUser = *tRsp.mutable_stuserinfonetv4()->mutable_stbaseinfo();
    tUser.set_uuid(aiUuid);
    tUser.set_strnick("Answered");
    tUser.set_igender(aiGender);
    tUser.set_strcoverframe(aiFrame);
    Receive(TavorinCmd_pb::Cmd_SCGetUserInfoV4Rsp, tRsp);
  }
  void Show(std::int64_t aiUuid) {
    Ask(aiUuid);
    Answer(aiUuid);
    Frames();
    miHost.miCalls.clear();
    TakeLog();
  }
  // Takes the oldest request of this kind from the host, so a second call gives the next one, or
  // "" if there is none.
  template <class Message>
  std::string Sent(int aiCommand) {
    const auto tRequest = miHost.Take<Message>(aiCommand);
    return tRequest ? ProtoText(*tRequest) : "";
  }
  using Calls = std::vector<std::string>;
};

}  // namespace tableclient
