// The pineapple table around its boards: seats, start, the print on the cloth and the menu bar.
#include "gameglobal.h"
#include "support/fingers.h"
#include "support/pofctable.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;
using namespace TavorinOFC_pb;
using Lines = std::vector<std::string>;

// Reads the table as a player sees it and compares seats, buttons and the print on the cloth with
// the room that was told. At and Seating turn the seats into words, Print turns the cloth into
// lines, and In finds a node by its name for taps and visibility. The tests change a copy of
// Room(), tell it, and let frames or seconds pass where something has to move or be redrawn.
// Requests are read from miHost after a tap.
class PofcScene : public PofcTable {
 protected:
  stage::Node& In(std::string_view aiName) const {
    stage::Node* tNode = miStage->scene()->find(aiName);
    // Throwing makes a misspelled or absent node fail the test by name instead of through a null
    // pointer.
    if (!tNode) throw std::runtime_error("not in the scene: " + std::string(aiName));
    return *tNode;
  }
  // What the seat at an anchor shows: a player's name, or the word on an empty seat.
  std::string At(const std::string& aiAnchor) const {
    const stage::Node& tAnchor = In(aiAnchor);
    for (const auto& tSeat : tAnchor.parent()->children()) {
      // A seat belongs to an anchor when it stands exactly on it. One that is still moving matches
      // none, and At gives an empty string.
      if (tSeat->position() != tAnchor.position()) continue;
      for (const char* tName : {"nametext", "sitdowntext", "vacancytext"}) {
        if (const auto* tText = tSeat->find<stage::Text>(tName)) return tText->text();
      }
    }
    return {};
  }
  Lines Seating() const { return {At("posnode31"), At("posnode32"), At("posnode33")}; }
  Lines Print() const {
    std::map<float, std::string, std::greater<>> tByHeight;
    // Words at the same height are joined into one line, in the order of the children, and the map
    // runs from the highest line down. A child that isn't a text makes the cast throw.
    for (const auto& tWords : In("datapanel").children())
      tByHeight[tWords->position().y] += dynamic_cast<stage::Text&>(*tWords).text();
    Lines tLines;
    for (const auto& [tY, tLine] : tByHeight) tLines.push_back(tLine);
    return tLines;
  }
};

TEST_F(PofcScene, ASpectatorSitsDownAndTheSeatsTurn) {
  RoomInfo tRoom = Room();
  // Leaves seat 0 empty and keeps the own seat, which is put into seat 2 by the answer below.
  const Seat tOwn = std::exchange(SeatAt(tRoom, 0), Seat());
  Base(tRoom).set_bgpslimit(1);
  Enter(tRoom);
  EXPECT_EQ(Seating(), (Lines{"Sit", "Other", "Sit"}));
  TapAt(In("posnode33").toScreen({}));
  EXPECT_FALSE(miHost.Take<CSSitDownOfcGameRoom>(Cmd_CSSitDownOfcGameRoom))
      << "the device doesn't tell where it is";
  miHost.miIsOpenGPS = true;
  TapAt(In("posnode33").toScreen({}));
  EXPECT_EQ(ProtoText(miHost.Take<CSSitDownOfcGameRoom>(Cmd_CSSitDownOfcGameRoom).value()),
            "uuid: 1001 lOfcGameRoomId: 5000 iSeat: 2");

  SCSitDownOfcGameRoomRsp tRsp;
  SeatAt(tRoom, 2) = tOwn;
  *tRsp.mutable_stofcgameroominfo() = tRoom;
  Receive(Cmd_SCSitDownOfcGameRoomRsp, tRsp);
  // A quarter of a second is in the middle of the turn; 0.55 seconds in all is after it.
  Seconds(0.25f);
  EXPECT_EQ(Seating(), (Lines{"", "", ""})) << "on their way";
  Seconds(0.3f);
  // The own seat 2 has turned to the first anchor, followed by seats 0 and 1. A free seat now
  // reads "Empty", as the player already sits.
  EXPECT_EQ(Seating(), (Lines{"Self", "Empty", "Other"}));

  SeatAt(tRoom, 2).Clear();
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, tRoom, 2);
  Seconds(0.6f);
  // Standing up doesn't turn the seats back: Other stays at the third anchor, and both free seats
  // offer themselves again.
  EXPECT_EQ(Seating(), (Lines{"Sit", "Sit", "Other"}));
}

TEST_F(PofcScene, OfTwoSeatsTheOwnIsBelowAtOnce) {
  RoomInfo tRoom = Room(2);
  // Puts the own player second in the room's list, so that being below can't come from the order
  // of the seats. No time is run: there is no turning to wait for.
  tRoom.mutable_vofcusergameinfonet()->SwapElements(0, 1);
  Enter(tRoom);
  EXPECT_EQ(At("posnode21"), "Self");
  EXPECT_EQ(At("posnode22"), "Other");
  EXPECT_TRUE(In("posnode2").shown() && !In("posnode3").shown());
  EXPECT_TRUE(In("gamedeskdatanode2").find("datapanel"));
}

TEST_F(PofcScene, ARoomOfAnotherSizeShowsNoSeats) {
  for (const int tSeats : {-1, 1, 4, 9}) {
    Enter(Room(tSeats));
    // A later push with three seats must not bring the seats in either; the cloth is still
    // printed.
    Push(Room(3), OFC_ROOM_GAME_STATE_GAME_OVER);
    Frames(3);
    EXPECT_FALSE(miStage->scene()->find("mainnode")->find("rootnode")) << tSeats;
    EXPECT_EQ(Print().at(0), "Room");
    // The next size uses the same room id, so the desk has to go before it can be entered afresh.
    G_Hub->RemoveGameDesk(Local_RoomId);
  }
}

TEST_F(PofcScene, TheCreatorSharesAQuickRoomAndStartsItAgainAfterARefusal) {
  RoomInfo tRoom = Room();
  Base(tRoom).set_bstartedgame(0);
  Base(tRoom).mutable_stcreateuserbaseinfo()->set_uuid(Local_Self);
  Enter(tRoom);
  EXPECT_TRUE(In("startbutton").shown() && !In("sharebutton").shown());
  Base(tRoom).set_ecreateroomtype(TavorinCommon_pb::QUICK_GAME_ROOM);
  Refresh(tRoom);
  EXPECT_TRUE(miStage->tap("sharebutton"));
  EXPECT_EQ(miHost.miCalls.back(), "Share 4 5000");

  Tavorin_pb::SCStartGameRsp tRsp;
  tRsp.set_lroomid(Local_RoomId);
  // The refusal comes first, because it has to bring the buttons back for the second tap. They
  // vanish on the tap itself, before the answer, and stay away after error 0.
  for (const int tError : {15, 0}) {
    EXPECT_TRUE(miStage->tap("startbutton"));
    EXPECT_TRUE(miHost.Take<Tavorin_pb::CSStartGame>(Cmd_CSStartGame));
    EXPECT_FALSE(In("startbutton").shown() || In("sharebutton").shown());
    tRsp.set_eerrcode(tError);
    Receive(Cmd_SCStartGameRsp, tRsp);
    EXPECT_EQ(In("sharebutton").shown(), tError != 0);
  }
}

TEST_F(PofcScene, TheClothTellsTheRoomsRules) {
  Enter();
  EXPECT_EQ(Print(), (Lines{"Room", "#5000-31", "Club", "Point 10 · At once", "Classic"}));
  RoomInfo tRoom = Room();
  AddText(Base(tRoom), R"(
      eCreateRoomType: 1 bCredit: 1 lPoint: 50 eOfcDealCardsType: 2 eOfcProgressiveMode: 1 bEnableJoker: 1
      bIpLimit: 1 bGpsLimit: 1 bBuyinControl: 1 bEnableExitAnytime: 1 bIosLimit: -1)");
  SeatAt(tRoom, 0).set_bcurrentinfantasy(1);
  Refresh(tRoom);
  // With credit on, 50 points print as 0.5, while the plain room above prints 10 as 10. The two
  // limits share a line, and the club's line is gone with the new room type.
  EXPECT_EQ(Print(), (Lines{"Room", "#5000-31", "Point 0.5 · In turn", "Progressive · Jokers",
                            " IP/GPS limit Buy-in approval", "Leave any time", "iOS devices only"}));
  miHost.miChatData["sCryptCode"] = "";
  Refresh(tRoom);
  EXPECT_EQ(Print().at(2), "Invite code ");
  Frames();
  EXPECT_FALSE(In("gamelogosprite").shown());
}

TEST_F(PofcScene, TheLogoComesBackWhenTheOwnSeatIsLeftInAFantasyHand) {
  RoomInfo tRoom = Room();
  SeatAt(tRoom, 0).set_bcurrentinfantasy(1);
  Enter(tRoom);
  Frames();
  // The logo must be hidden first, or finding it at the end would prove nothing.
  ASSERT_FALSE(In("gamelogosprite").shown());
  SeatAt(tRoom, 0).Clear();
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, tRoom);
  Frames();
  EXPECT_TRUE(In("gamelogosprite").shown());
}

TEST_F(PofcScene, TheButtonForTheStandingsAsksForThemAndForTheSpectators) {
  Enter();
  EXPECT_TRUE(miStage->tap("notebutton"));
  EXPECT_EQ(miHost.Take<TavorinHttpBillOFC_pb::CSGetOfcBillInfoByRoomID>(Cmd_CSGetOfcBillInfoByRoomID)
                .value()
                .lroomid(),
            Local_RoomId);
  // The message is called CSGetOfcStandByList, but its command has "Info" in the name; both
  // requests come from the one tap.
  EXPECT_EQ(miHost.Take<CSGetOfcStandByList>(Cmd_CSGetOfcStandByInfoList).value().lroomid(), Local_RoomId);
}

}  // namespace

}  // namespace tableclient
