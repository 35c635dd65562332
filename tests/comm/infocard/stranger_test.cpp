// The card of a player whom the host doesn't know.
#include "proto/TavorinHttpUser.pb.h"
#include "support/anytable.h"

namespace tableclient {

namespace {

class StrangersCard : public EveryTable {
 protected:
  std::string Open(std::int64_t aiUuid) {
    miDesk->GetGameRoom()->SetOtherUserBaseInfo(nullptr);
    Popup(Card(), UserCard{.uuid = aiUuid});
    return Shown();
  }
  std::string Answer(std::int64_t aiUuid, const char* aiName) {
    TavorinHttpUser_pb::SCGetUserInfoV4Rsp tRsp;
    tRsp.set_lgameroomid(Local_RoomId);
    auto& tUser = *tRsp.mutable_stuserinfonetv4()->mutable_stbaseinfo();
    tUser.set_uuid(aiUuid);
    tUser.set_strnick(aiName);
    Receive(TavorinCmd_pb::Cmd_SCGetUserInfoV4Rsp, tRsp);
    Frames(2);
    return Shown();
  }

 private:
  std::string Card() const { return miDesk->PagName("otherinfopag"); }
  std::string Shown() const { return TextOf(Card(), "nametext") + " " + TextOf(Card(), "idtext"); }
};
INSTANTIATE_TEST_SUITE_P(Games, StrangersCard, SeatedGames);

TEST_P(StrangersCard, HasNameAndIdFromTheSeatOrTheAnswer) {
  EveryTable::Open({});
  EXPECT_EQ(Open(3000), "-- ID:3000") << "a spectator, of whom only the id is known yet";
  EXPECT_EQ(Answer(3000, "Watcher"), "Watcher ID:3000");
  EXPECT_EQ(Answer(Local_Other, "Ann"), "Watcher ID:3000") << "that was about another player";
  EXPECT_EQ(Open(Local_Other), "Ann ID:7") << "the seat knows it from there";
}

}  // namespace

}  // namespace tableclient
