// The card of a player whom the host doesn't know. The number by which the servers know them isn't for
// players.
#include "proto/TavorinHttpUser.pb.h"
#include "support/anytable.h"

namespace tableclient {

namespace {

// Opens a player's card, feeds it the server's answer and reads the name and the id back as one
// string. Open passes null as the room's user info before the popup, so that nothing from an
// earlier card is left there. miCard holds the name of the card opened last, and Answer and Shown
// read that one, so Open has to come first.
class StrangersCard : public EveryTable {
 protected:
  // Hides EveryTable::Open, which the tests therefore call by its full name.
  std::string Open(std::int64_t aiUuid) {
    miCard = miDesk->PagName(aiUuid == Local_Self ? "otherinfoselfpag" : "otherinfopag");
    miDesk->GetGameRoom()->SetOtherUserBaseInfo(nullptr);
    Popup(miCard, UserCard{.uuid = aiUuid});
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
  std::string Shown() const { return TextOf(miCard, "nametext") + " " + TextOf(miCard, "idtext"); }

 private:
  std::string miCard;
};
INSTANTIATE_TEST_SUITE_P(Games, StrangersCard, SeatedGames);

TEST_P(StrangersCard, HasItsNameFromTheSeatOrTheAnswerAndNoId) {
  EveryTable::Open({});
  EXPECT_EQ(Open(3000), "-- ID:--") << "a spectator, of whom nothing is known yet";
  EXPECT_EQ(Answer(3000, "Watcher"), "Watcher ID:--");
  // The card open is still that of 3000, so an answer with another uuid must leave its text alone.
  EXPECT_EQ(Answer(Local_Other, "Ann"), "Watcher ID:--") << "that was about another player";
  EXPECT_EQ(Open(Local_Other), "Ann ID:--") << "the seat knows it from there";
}

TEST_P(StrangersCard, MayBeTheOwnOne) {
  EveryTable::Open({});
  Open(Local_Self);
  EXPECT_EQ(Answer(Local_Self, "Me"), "Me ID:") << "given so: only news of the user write dashes";
  Send(GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, ChangedUser{Local_Self});
  EXPECT_EQ(Shown(), "Me ID:--");
}

}  // namespace

}  // namespace tableclient
