// The own board of a fantasy hand, under real touches. The shortcuts, typebutton2 to 10, are numbered by the
// kind of hand: 2 is a pair, 6 a flush, 7 a full house.
#include <functional>

#include "pofcpoker/board/boards.h"
#include "pofcpoker/game/board/fantasyaids.h"
#include "pofcpoker/game/player/playerselfpag.h"
#include "stage/controls.h"

namespace tableclient {

namespace {

using stage::Touch;

class FantasyBoard : public Boards {
 protected:
  // The raised cards, in the order in which they lie.
  static Cards Selected() {
    Cards tCards = Self().GetCards("choose");
    std::erase_if(tCards,
                  [](int aiCard) {  // at rest one lies 74 above or below the middle, in one of two lines
                    const float tHeight = Self().GetPlace(aiCard)->y - Middle("choose").y;
                    return std::abs(std::abs(tHeight) - 74) < 5;
                  });
    return tCards;
  }
  // For each row: p for place, c for cancel, - for neither.
  static std::string Boxes() {
    std::string tLooks;
    for (const char* tName : {"topcheckbox", "midcheckbox", "endcheckbox"}) {
      const auto& tBox = dynamic_cast<stage::CheckBox&>(*Self().Find(tName));
      tLooks += !tBox.enabled() ? '-' : tBox.selected() ? 'p' : 'c';
    }
    return tLooks;
  }
  static constexpr stage::Color GOLD{217, 175, 109}, GREY{87, 86, 86};
  static stage::Color TitleColor(const char* aiButton) {
    return dynamic_cast<stage::Button&>(*Self().Find(aiButton)).title().color();
  }
  void GrantBest() { Grant("4s Qd Qs", "3h 5h 9h Jh Ah", "7c 7d Kc Kd Kh"); }
  void RefusePurchase() {
    SCCheckClientAutoPlaceFeeRsp tRefusal;
    tRefusal.set_lroomid(Local_RoomId);
    tRefusal.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_SECURITY_PROTECT);  // opens no dialog
    Receive(Cmd_SCCheckClientAutoPlaceFeeRsp, tRefusal);
  }
  // All but the best arrangement, with the deuce in the place of the four.
  void OpenWithFullRows() {
    OpenFantasy();
    Grant("2c Qd Qs", "3h 5h 9h Jh Ah", "7c 7d Kc Kd Kh");
  }
};

TEST_F(FantasyBoard, AHandByShortcutsSortingRowsAndDrags) {
  OpenFantasy();
  EXPECT_EQ(Self().GetCards("choose"), Ids("Ah Kh Kc Kd Qs Qd Jh 9h 7c 7d 5h 4s 3h 2c"));
  EXPECT_EQ(Boxes(), "---");
  EXPECT_FALSE(Tap("typebutton8"));  // no four of a kind
  TapCard("2c");
  ASSERT_TRUE(Tap("colorsortbutton"));
  EXPECT_EQ(Self().GetCards("choose"), Ids("Qs 4s Ah Kh Jh 9h 5h 3h Kc 7c 2c Kd Qd 7d"));
  EXPECT_EQ(Selected(), Cards{});
  Tap("valuesortbutton");

  TapCard("2c");
  for (const char* tHand : {"Kh Kc Kd Qs Qd", "Kh Kc Kd 7c 7d"}) {
    ASSERT_TRUE(Tap("typebutton7"));
    EXPECT_EQ(Selected(), Ids(tHand));
  }
  EXPECT_EQ(Boxes(), "-pp");
  Tap("midcheckbox");
  EXPECT_EQ(Self().GetCards("mid"), Ids("Kc Kd Kh 7c 7d"));  // as they were dealt
  EXPECT_FALSE(IsEnabled("typebutton7"));
  Tap("typebutton6");
  EXPECT_EQ(Boxes(), "-cp");
  Tap("endcheckbox");
  Drag("Qs Qd", "top");
  EXPECT_FALSE(Tap("okbutton"));
  TapCard("4s");
  Tap("topcheckbox");
  EXPECT_TRUE(Self().Find("brokenimage"));  // a full house over a flush
  EXPECT_TRUE(IsEnabled("okbutton"));

  Tap("midcheckbox");
  EXPECT_FALSE(Self().Find("brokenimage"));
  EXPECT_EQ(Self().GetCards("choose"), Ids("Kh Kc Kd 7c 7d 2c"));
  Drag("9h 3h 5h Jh Ah", "mid");
  Tap("typebutton7");
  Tap("endcheckbox");
  EXPECT_EQ(Self().GetText("allscoretext"), "+21");
  Drag("2c", "end");  // which is full
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"Qs Qd 4s", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"}));

  Placed(Own());
  SetRows(Own(), "4s Qs Qd", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d", "2c");
  Step(OFC_ROOM_GAME_STATE_ROUND_FOUR, {Local_Self});
  Frames(5);
  EXPECT_EQ(RowsOf(Self()), Of({"Qs Qd 4s", "Ah Jh 9h 5h 3h", "Kh Kc Kd 7c 7d"}));
  EXPECT_EQ(Self().GetCards("choose"), Ids("2c"));
  EXPECT_FALSE(Self().Find("allscoretext"));

  // The order is forgotten with the hand, not before.
  EXPECT_EQ(TitleColor("valuesortbutton"), GOLD);
  Step(OFC_ROOM_GAME_STATE_GAME_WAIT);
  Seconds(2.1f);
  EXPECT_EQ(TitleColor("valuesortbutton"), GREY);
  EXPECT_EQ(Self().GetCards("choose"), Cards{});
}

TEST_F(FantasyBoard, NoOrderIsLitForWhoSitsDownDuringAHand) {
  Own().set_bcurrentinfantasy(1);
  Own().set_eofcusergamestate(OFC_USER_GAME_STATE_WAIT);
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_FOUR);
  Open();
  for (const char* tButton : {"colorsortbutton", "valuesortbutton"}) EXPECT_EQ(TitleColor(tButton), GREY);
}

TEST_F(FantasyBoard, EveryShortcutSelectsItsOwnKindOfHand) {
  OpenFantasy("As Ks Qs Js Ts 9s 2s 9h 9c 9d 4h 4c 7d 3c");
  for (const auto& [tButton, tHand] : {std::pair{"typebutton10", "As Ks Qs Js Ts"},
                                       {"typebutton9", "Ks Qs Js Ts 9s"},
                                       {"typebutton8", "9s 9h 9c 9d"},
                                       {"typebutton7", "9s 9h 9c 4h 4c"},
                                       {"typebutton6", "As Ks Qs Js 9s"},
                                       {"typebutton5", "Ks Qs Js Ts 9h"},
                                       {"typebutton4", "9s 9h 9c"},
                                       {"typebutton3", "9s 9h 4h 4c"},
                                       {"typebutton2", "9s 9h"}}) {
    ASSERT_TRUE(Tap(tButton));
    EXPECT_EQ(Selected(), Ids(tHand)) << tButton;
  }
}

TEST_F(FantasyBoard, AfterARowIsPlacedAShortcutStartsWithItsBestHand) {
  OpenFantasy();
  Tap("typebutton2");
  Tap("endcheckbox");
  Tap("typebutton2");
  EXPECT_EQ(Selected(), Ids("Qs Qd"));
}

TEST_F(FantasyBoard, ACardIsHeardWhenARowTakesIt) {
  OpenFantasy();
  Drag("Qs Qd 4s", "top");
  const struct {
    const char* miArea;
    int miSounds;
  } tDrops[] = {{"mid", 1}, {"top", 0} /* full: back to the middle */, {"choose", 0}};
  for (const auto& [tArea, tSounds] : tDrops) {
    const stage::Effect tBefore = stage::playEffect("");  // they are numbered as they start
    Drag("2c", tArea);
    EXPECT_EQ(stage::playEffect("") - tBefore - 1, tSounds) << tArea;
  }
}

TEST_F(FantasyBoard, AnArrangementOfTheClientsOwnGoesOutAsItIsGiven) {
  OpenFantasy();
  pofc::playerdata tCards;
  pofc::playerselfpag tSeat(Desk(), tCards);
  tSeat.Init();
  tSeat.SetPlayerUuid(Local_Self);
  const Rows tRows = Of({"4s Qd Qs", "3h 5h 9h Jh Ah", "7c 7d Kc Kd Kh"});
  pofc::playerselffantasyoperatepag(Desk(), tSeat).SendClientAutoPlaceCards(tRows[0], tRows[1], tRows[2]);
  EXPECT_EQ(Sent<CSClientAutoPlaceCards>(Cmd_CSClientAutoPlaceCards), tRows);
}

TEST(FantasyAids, ThePreviewOfFullRows) {
  const struct {
    const char *miTop, *miMid, *miEnd, *miShown;
  } tCases[] = {{"2s 3h 4c", "Ks Kh 9c 8d 5s", "Kc Kd 9s 8h 5c", "0"},
                {"8s 8h As", "8c 8d Ah 5s 3s", "9s 9h 9c 2d 4d", "3"},
                {"8s 8h Ks", "8c 8d Qh 5s 3s", "9s 9h 9c 2d 4d", "foul"},
                {"7s 7h 7c", "5s 5h 5c Ad Kd", "9s 9h 9c 2d 4d", "foul"},
                {"As Kh 9c", "Ah Kd 9s 5h 3c", "2s 2h 4c 6d 7d", "0"},
                {"As Ah X", "2h 3d 9s 5h Tc", "2s 8h 4c 6d 7d", "none"},
                {"As Ah", "2h 3d 9s 5h Tc", "2s 8h 4c 6d 7d", "none"}};
  for (const auto& tCase : tCases) {
    pofc::playerdata tRows;
    tRows.SetTopCards(Ids(tCase.miTop));
    tRows.SetMidCards(Ids(tCase.miMid));
    tRows.SetEndCards(Ids(tCase.miEnd));
    const auto tPreview = pofc::GetPreview(tRows);
    EXPECT_EQ(!tPreview              ? "none"
              : tPreview->miIsBroken ? "foul"
                                     : std::to_string(tPreview->miScore),
              tCase.miShown)
        << tCase.miTop;
  }
}

TEST(FantasyAids, JokersSortLastAndTheStrongestHandIsFound) {
  for (const auto tOrder : {pofc::SORT_CARD_TYPE::COLOR, pofc::SORT_CARD_TYPE::NUMBER}) {
    EXPECT_EQ(pofc::GetSortedCardsByNumberOrColor({53, 27, 0, 52, 25}, tOrder),
              (std::vector{0, 25, 27, 52, 53}));
  }
  EXPECT_EQ(pofc::GetCurMaxCardtypeList(cards::GetAllPokerType(Ids("2s 9h 9c 4d 9s Kd"))), Ids("9s 9h 9c"));
  EXPECT_EQ(pofc::GetCurMaxCardtypeList(cards::GetAllPokerType(Ids("2s 9h Jc 4d 7s Kd"))),
            Ids("Kd Jc 9h 7s 4d"));
}

TEST_F(FantasyBoard, ThePaidArrangementReplacesTheRowsAndLocksItsButton) {
  OpenFantasy();
  Drag("2c", "end");
  EXPECT_EQ(Self().GetText("maxcost"), "-250");
  ASSERT_TRUE(Tap("maxtypebutton"));
  EXPECT_EQ(miHost.Take<CSCheckClientAutoPlaceFee>(Cmd_CSCheckClientAutoPlaceFee)->bautoplacefee(), 250);
  Seconds(0.3f);
  GrantBest();
  EXPECT_EQ(RowsOf(Self()), Of({"Qs Qd 4s", "Ah Jh 9h 5h 3h", "Kh Kc Kd 7c 7d"}));
  EXPECT_EQ(Self().GetText("allscoretext"), "+21");
  EXPECT_EQ(Sent(), Rows{});
  TapCard("2c");
  EXPECT_FALSE(Tap("maxtypebutton"));
  SetClockBack();
  Seconds(0.4f);
  Drag("4s", "choose");
  Drag("2c", "top");
  GrantBest();  // the same answer once more
  EXPECT_EQ(Self().GetCards("top"), Ids("Qs Qd 2c"));
  ASSERT_TRUE(Tap("maxtypebutton"));

  Grant("2c 4s", "3h 5h 9h Jh Ah", "7c 7d Kc Kd Kh");
  EXPECT_EQ(Self().GetCards("top"), Ids("Qs Qd 2c"));
  Grant("2c 4s 8s", "3h 5h 9h Jh Ah", "7c 7d Kc Kd Kh");  // the eight is not the player's
  EXPECT_EQ(Self().GetCards("top"), Ids("4s 2c"));
  EXPECT_FALSE(IsEnabled("okbutton"));
}

// The rows that it would send are about to be replaced.
TEST_F(FantasyBoard, OkWaitsForThePaidArrangementAsLongAsThatMayCome) {
  const struct {
    const char* miName;
    std::function<void()> miEnd;
    const char* miTop;
  } tCases[] = {{"granted", [this] { GrantBest(); }, "Qs Qd 4s"},
                {"refused", [this] { RefusePurchase(); }, "2c Qs Qd"},
                {"lost", [this] { Seconds(5.6f); }, "2c Qs Qd"}};
  for (const auto& [tName, tEnd, tTop] : tCases) {
    SCOPED_TRACE(tName);
    OpenWithFullRows();
    ASSERT_TRUE(Tap("maxtypebutton"));
    EXPECT_FALSE(Tap("okbutton"));
    EXPECT_EQ(CountPlacements(), 0);
    tEnd();
    EXPECT_TRUE(Tap("okbutton"));
    EXPECT_EQ(Sent(), Of({tTop, "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"}));
  }
}

TEST_F(FantasyBoard, FullRowsGoOutInTimeThoughAnArrangementIsOnItsWay) {
  OpenWithFullRows();
  Skip(119);
  ASSERT_TRUE(Tap("maxtypebutton"));
  Skip(1);
  EXPECT_EQ(SentByTime(), Of({"2c Qs Qd", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"}));
  GrantBest();
  EXPECT_EQ(Self().GetCards("top"), Ids("Qs Qd 2c"));  // as the server has them
}

// The player goes on seeing what he has sent.
TEST_F(FantasyBoard, AfterOkNothingIsForSaleAndNoRowGoesBackUnlessThePlacementFails) {
  const std::pair<const char*, std::function<void()>> tFailures[] = {
      {"refused",
       [this] {
         RefusePlacement();
         Refresh(miRoom);
       }},
      {"lost",
       [this] {
         Seconds(6);
         EXPECT_TRUE(miHost.Take<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId));
         Refresh(miRoom);
       }},
      {"crossed a pause", [this] {
         Tell(Tavorin_pb::GAME_ROOM_MESSAGE_PAUSE, miRoom);
         Tell(Tavorin_pb::GAME_ROOM_MESSAGE_RESUME, miRoom);
       }}};
  for (const auto& [tName, tFail] : tFailures) {
    SCOPED_TRACE(tName);
    OpenWithFullRows();
    const Rows tRows = RowsOf(Self());
    ASSERT_TRUE(Tap("okbutton"));
    for (const char* tButton : {"topcheckbox", "midcheckbox", "endcheckbox", "maxtypebutton"}) {
      EXPECT_FALSE(Tap(tButton)) << tButton;
    }
    EXPECT_FALSE(miHost.Take<CSCheckClientAutoPlaceFee>(Cmd_CSCheckClientAutoPlaceFee));
    EXPECT_EQ(RowsOf(Self()), tRows);

    tFail();
    Frames(3);
    EXPECT_EQ(RowsOf(Self()), tRows);
    EXPECT_TRUE(Tap("topcheckbox"));
    EXPECT_EQ(Self().GetCards("top"), Cards{});
    EXPECT_TRUE(Tap("maxtypebutton"));
    EXPECT_TRUE(miHost.Take<CSCheckClientAutoPlaceFee>(Cmd_CSCheckClientAutoPlaceFee));
  }
}

TEST_F(FantasyBoard, ASlowAnswerShowsTheWaitOnce) {
  OpenFantasy();
  std::string tWaits;
  Desk().GetEventMgr().AddListen(PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG, [&](Event& aiEvent) {
    return tWaits += aiEvent.miData.as<ShowOrHide>()->miIsShow ? '+' : '-', 0;
  });
  Tap("maxtypebutton");
  Seconds(0.45f);
  EXPECT_EQ(tWaits, "");
  Seconds(4.4f);
  EXPECT_EQ(tWaits, "+");
  EXPECT_FALSE(IsEnabled("maxtypebutton"));
  Seconds(0.2f);
  EXPECT_TRUE(IsEnabled("maxtypebutton"));
  GrantBest();
  EXPECT_EQ(tWaits, "+-");

  Tap("maxtypebutton");
  Skip(6);  // the app slept through the whole wait
  EXPECT_EQ(tWaits, "+-");
}

TEST_F(FantasyBoard, AnArrangementEndsADragAndComesTooLateAfterPlacing) {
  OpenFantasy();
  Lift("Qs", Middle("end"));
  GrantBest();
  Finger(Touch::Moved, Middle("choose"));
  Finger(Touch::Ended, Middle("choose"));
  Seconds(0.3f);
  EXPECT_EQ(RowsOf(Self()), Of({"Qs Qd 4s", "Ah Jh 9h 5h 3h", "Kh Kc Kd 7c 7d"}));
  Drag("4s", "choose");
  EXPECT_EQ(Self().GetCards("choose"), Ids("4s 2c"));

  Placed(Own());
  SetRows(Own(), "Qs Qd 2c", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d", "4s");
  Step(OFC_ROOM_GAME_STATE_ROUND_FOUR, {Local_Self});
  Frames(5);
  GrantBest();
  EXPECT_EQ(Self().GetCards("top"), Ids("Qs Qd 2c"));
  EXPECT_FALSE(Self().Find("allscoretext"));
}

TEST_F(FantasyBoard, AnArrangementOfTheLastHandLeavesTheRowsOfTheNext) {
  OpenFantasy();
  ASSERT_TRUE(Tap("maxtypebutton"));
  miRoom.set_lgamehandid(32);
  Deal(Own(), "2c Qs 9h 8d 4s Tc Td Th 7c 7d 3h 5h Jh Ah");
  Refresh(miRoom);
  Seconds(6);
  Drag("8d Tc", "end");
  GrantBest();
  EXPECT_EQ(Self().GetCards("end"), Ids("8d Tc"));
  ASSERT_TRUE(Tap("maxtypebutton"));
  GrantBest();  // so late that it looks like the answer to this purchase
  EXPECT_EQ(Self().GetCards("end"), Ids("8d Tc"));
  Grant("4s 7c 7d", "3h 5h 9h Jh Ah", "Qs 8d Tc Td Th");
  EXPECT_EQ(Self().GetCards("top"), Ids("7c 7d 4s"));
}

// Each lies over the one before it: a raised one reaches into the line above.
TEST_F(FantasyBoard, ATouchedCardLiesAgainBetweenItsNeighboursWhenAnotherIsTouched) {
  OpenFantasy();
  const Cards tDrawn = Self().GetMovableCards();
  for (const char* tCard : {"Kh", "2c"}) {  // 2c is the last, so it lies over all others anyway
    const stage::Vec2 tAt = At(tCard);
    Finger(Touch::Began, tAt);
    Finger(Touch::Cancelled, tAt);
  }
  EXPECT_EQ(Self().GetMovableCards(), tDrawn);
}

TEST_F(FantasyBoard, ACardWhoseRowWasFilledMeanwhileGoesBackToTheOthers) {
  OpenFantasy();
  Drag("Qs Qd 4s", "top");
  TapCard("2c");
  Lift("4s", {50, 1200});
  Tap("topcheckbox");
  Finger(Touch::Ended, {50, 1200});
  Seconds(0.3f);
  EXPECT_EQ(Self().GetCards("top"), Ids("Qs Qd 2c"));
  EXPECT_EQ(Self().GetCards("choose"), Ids("Ah Kh Kc Kd Jh 9h 7c 7d 5h 4s 3h"));
}

TEST_F(FantasyBoard, AfterTwoMinutesOnlyFullRowsAreSent) {
  OpenFantasy();
  GrantBest();
  Skip(118);  // far beyond the room's time for a round
  Drag("4s", "choose");
  Skip(2);
  EXPECT_EQ(SentByTime(), Rows{});
  Drag("2c", "top");
  EXPECT_EQ(SentByTime(), Of({"2c Qs Qd", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"}));
  EXPECT_EQ(SentByTime(), Rows{});
}

// The time was up when the server told of a pause that it had made before: by news of it, or by a whole room.
TEST_F(FantasyBoard, RowsThatAPauseLeavesTimeToFillGoOutAtItsEnd) {
  for (const bool tIsToldByRoom : {false, true}) {
    SCOPED_TRACE(tIsToldByRoom);
    OpenFantasy();
    GrantBest();
    Tap("topcheckbox");  // empties the row
    Skip(120);
    EXPECT_EQ(SentByTime(), Rows{});
    if (!tIsToldByRoom) {
      Base(miRoom).set_bpausedgame(1);
      Base(miRoom).set_lpausebegintimestamp(Own().lplacingentertime() + 110'000);
      Tell(Tavorin_pb::GAME_ROOM_MESSAGE_PAUSE, miRoom, 1);
      Base(miRoom).set_bpausedgame(0);
    }
    Own().set_lplacingentertime(miHost.miClock - 110'000);
    tIsToldByRoom ? Refresh(miRoom) : Tell(Tavorin_pb::GAME_ROOM_MESSAGE_RESUME, miRoom, 1);
    Frames(3);
    for (const char* tCard : {"Qs", "Qd", "4s"}) TapCard(tCard);
    Tap("topcheckbox");
    EXPECT_EQ(SentByTime(), Rows{});
    Skip(10);
    EXPECT_EQ(SentByTime(), Of({"Qs Qd 4s", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"}));
  }
}

TEST_F(FantasyBoard, APaidArrangementGoesOutThoughItComesAsTheTimeIsUp) {
  OpenFantasy();
  Skip(119);
  ASSERT_TRUE(Tap("maxtypebutton"));
  Skip(1);
  EXPECT_EQ(SentByTime(), Rows{});
  GrantBest();
  Frames();
  EXPECT_EQ(SentByTime(), Of({"Qs Qd 4s", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"}));
}

TEST_F(FantasyBoard, AReconnectIntoTheResultLeavesNoCardsOverIt) {
  OpenFantasy(std::string(FANTASY_DEAL) + " x X 8s 6s");
  EXPECT_EQ(Self().GetMovableCards().size(), 17u);  // all that there is room for
  Lift("Qs", Middle("mid"));
  Placed(Own());
  SetRows(Own(), "4s Qs Qd", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d");
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_GAME_RESULT);
  Refresh(miRoom);
  Finger(Touch::Ended, Middle("mid"));
  Frames(2);
  EXPECT_EQ(Self().GetMovableCards(), Cards{});
  EXPECT_EQ(RowsOf(Self()), Of({"4s Qs Qd", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"}));
}

}  // namespace

}  // namespace tableclient
