// What the own player has arranged stays through the whole turn, whatever is told meanwhile, and is what goes
// out.
#include <functional>
#include <map>

#include <fmt/format.h>

#include "comm/desk/gamedeskmgr.h"
#include "pofcpoker/board/boards.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/audio.h"

namespace tableclient {

namespace {

using namespace Tavorin_pb;
using stage::Touch;

struct Kind {
  const char* miName;
  int miRound;
  const char* miDealt;
  bool miIsFantasy;
  int miDealType;
  int miOwnState;
};
constexpr int SYNC = TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_IN_SYNC,
              TURN = TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_BY_TURN;
constexpr int PLACING = OFC_USER_GAME_STATE_PLACING, PRE = OFC_USER_GAME_STATE_PRE_PLACING;
constexpr Kind Local_Kinds[] = {
    {"FirstRound", OFC_ROOM_GAME_STATE_ROUND_ONE, "7h As 7s 2c Kd", false, SYNC, PLACING},
    {"FirstRoundByTurn", OFC_ROOM_GAME_STATE_ROUND_ONE, "7h As 7s 2c Kd", false, TURN, PLACING},
    {"BeforeTheTurn", OFC_ROOM_GAME_STATE_ROUND_ONE, "7h As 7s 2c Kd", false, TURN, PRE},
    {"LaterRound", OFC_ROOM_GAME_STATE_ROUND_THREE, "Td 4c Jh", false, SYNC, PLACING},
    {"LaterRoundByTurn", OFC_ROOM_GAME_STATE_ROUND_THREE, "Td 4c Jh", false, TURN, PLACING},
    {"Fantasy", OFC_ROOM_GAME_STATE_ROUND_FOUR, FANTASY_DEAL, true, SYNC, PLACING},
    {"FantasyOfAll", OFC_ROOM_GAME_STATE_ROUND_ONE, FANTASY_DEAL, true, SYNC, PLACING},
};

class Turn : public Boards, public testing::WithParamInterface<Kind> {
 protected:
  bool IsFirstRound() const {
    return GetParam().miRound == OFC_ROOM_GAME_STATE_ROUND_ONE && !GetParam().miIsFantasy;
  }
  void SetUpHand() {
    const Kind& tKind = GetParam();
    Base(miRoom).set_eofcdealcardstype(tKind.miDealType);
    Own().set_bcurrentinfantasy(tKind.miIsFantasy);
    if (tKind.miRound == OFC_ROOM_GAME_STATE_ROUND_THREE) SetRows(Own(), "Qc Qh", "3d", "7h As 7s 2c", "9d");
  }
  void DealOwn(const std::string& aiCards = GetParam().miDealt) {
    Own().set_lbettingid(77);
    Deal(Own(), aiCards);
    Own().set_eofcusergamestate(GetParam().miOwnState);
  }
  void Arrange() {
    if (GetParam().miIsFantasy) {
      Tap("colorsortbutton");
      Drag("Qs Qd 4s", "top");
      Drag("9h 3h 5h Jh Ah", "mid");
      Drag("Kc Kd Kh 7c", "end");
      Touch("2c");  // raises it
    } else if (IsFirstRound()) {
      Drag("Kd As", "top");
      Drag("7s", "mid");
    } else {
      Drag("Jh", "mid");
      Drag("Td", "end");
    }
  }
  // Where each movable card lies, to the point.
  static std::map<int, std::pair<float, float>> Places() {
    std::map<int, std::pair<float, float>> tPlaces;
    for (const int tCard : Self().GetMovableCards()) {
      const stage::Vec2 tPlace = Self().GetPlace(tCard).value();
      tPlaces[tCard] = {tPlace.x, tPlace.y};
    }
    return tPlaces;
  }
  template <class Answer>
  void AnswerOwnSeat(int aiCommand) {
    Answer tRsp;
    if constexpr (requires { tRsp.set_lgameroomid(0); }) tRsp.set_lgameroomid(Local_RoomId);
    *tRsp.mutable_stofcgameroominfo() = miRoom;
    Receive(aiCommand, tRsp);
  }
  int CountPlacements() {
    return static_cast<int>(std::ranges::count_if(miHost.miRequests, [](const auto& aiRequest) {
      return aiRequest.miCommand == Cmd_CSPlaceCards || aiRequest.miCommand == Cmd_CSAutoPlaceCards;
    }));
  }

  struct News {
    const char* miName;
    std::function<void()> miTell;
  };
  std::vector<News> AllNews() {
    const auto tSays = [this](int aiType, int aiPos) { return [=, this] { Tell(aiType, miRoom, aiPos); }; };
    return {
        {"a third player sits down",
         [this] {
           SeatAt(miRoom, 2).mutable_stuserinfo()->set_uuid(1003);
           SeatAt(miRoom, 2).set_lremainstacks(500);
           Tell(GAME_ROOM_MESSAGE_SITDOWN, miRoom, 2);
         }},
        {"buys in", tSays(GAME_ROOM_MESSAGE_BUYIN, 2)},
        {"the other buys time",
         [this] {
           Other().set_eofcusergamestate(PLACING);
           Other().set_idelayduration(15);
           Tell(GAME_ROOM_MESSAGE_DELAY, miRoom, 1);
         }},
        {"goes away",
         [this] {
           Other().set_bleavetable(1);
           Push(miRoom, GetParam().miRound, {Local_Other});
         }},
        {"returns",
         [this] {
           Other().set_bleavetable(0);
           Tell(GAME_ROOM_MESSAGE_RETURNGAME, miRoom, 1);
         }},
        {"places",
         [this] {
           Placed(Other());
           SetRows(Other(), "Ks", "8d 8s", "9s 9c");
           Push(miRoom, GetParam().miRound, {Local_Other});
         }},
        {"the own turn is told again", [this] { Push(miRoom, GetParam().miRound, {Local_Self}); }},
        {"a player has to stand up", tSays(GAME_ROOM_MESSAGE_FORCE_STANDUP, 2)},
        {"and does",
         [this] {
           SeatAt(miRoom, 2).Clear();
           SeatAt(miRoom, 2).mutable_stuserinfo();
           Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom, 2);
         }},
        {"a pause",
         [this] {
           const RoomInfo tBefore = miRoom;
           Base(miRoom).set_bpausedgame(1);
           Base(miRoom).set_lpausebegintimestamp(miHost.miClock);
           Tell(GAME_ROOM_MESSAGE_PAUSE, miRoom, 1);
           Refresh(tBefore);
           EXPECT_TRUE(Model().GetIsGamePause());
           Frames(5);
           const RoomInfo tPaused = miRoom;
           Base(miRoom).set_bpausedgame(0);
           Own().set_lplacingentertime(Own().lplacingentertime() + 100);
           Tell(GAME_ROOM_MESSAGE_RESUME, miRoom, 1);
           Refresh(tPaused);
           EXPECT_FALSE(Model().GetIsGamePause());
         }},
        {"who somebody is",
         [this] {
           TavorinHttpUser_pb::SCGetUserInfoV4Rsp tRsp;
           tRsp.set_lgameroomid(Local_RoomId);
           *tRsp.mutable_stuserinfonetv4()->mutable_stbaseinfo() = Own().stuserinfo();
           Receive(Cmd_SCGetUserInfoV4Rsp, tRsp);
         }},
        {"another theme",
         [this] {
           TavorinHttpUser_pb::SCSetTableThemeRsp tRsp;
           tRsp.set_iordinal(2);
           Receive(Cmd_SCSetTableThemeRsp, tRsp);
         }},
        {"the own purchase", [this] { AnswerOwnSeat<SCOfcBuyBuyInRsp>(Cmd_SCOfcBuyBuyInRsp); }},
        {"the own seat", [this] { AnswerOwnSeat<SCSitDownOfcGameRoomRsp>(Cmd_SCSitDownOfcGameRoomRsp); }},
        {"the game has started", tSays(GAME_ROOM_MESSAGE_START, 1)},
        {"the same, written before the deal", [this] { Tell(GAME_ROOM_MESSAGE_START, Room(), 1); }},
        {"the own seat, taken before the deal", [this] { Tell(GAME_ROOM_MESSAGE_SITDOWN, Room(), 0); }},
        {"a whole room from before the deal", [this] { Refresh(Room()); }},
        {"the same cards in another order",
         [this] {
           const Seat tOwn = Own();
           const std::string tDealt = GetParam().miDealt;
           DealOwn(tDealt.substr(3) + " " + tDealt.substr(0, 2));
           Refresh(miRoom);
           Own() = tOwn;
         }},
        {"the turn comes",
         [this] {
           if (GetParam().miOwnState != PRE) return;
           Deal(Own(), GetParam().miDealt);
           Push(miRoom, GetParam().miRound, {Local_Other, Local_Self});
         }},
        {"the own seat without its cards",
         [this] {
           const RoomInfo tRoom = miRoom;
           Own().clear_vcurrentplacingcardsbyte();
           AnswerOwnSeat<SCOfcBuyBuyInRsp>(Cmd_SCOfcBuyBuyInRsp);
           miRoom = tRoom;
         }},
        {"the whole room", [this] { Refresh(miRoom); }},
        {"back from the background",
         [this] {
           miHost.Callback("DidEnterBackgroundHandler");
           Frames();
           miHost.Callback("WillEnterForegroundHandler");
           Frames(3);
           Refresh(miRoom);
         }},
        {"once more a purchase", tSays(GAME_ROOM_MESSAGE_BUYIN, 1)},
    };
  }
};

TEST_P(Turn, NoNewsMovesACardAndTimeSendsWhatThePlayerSees) {
  SetUpHand();
  miRoom.set_eofcroomgamestate(GetParam().miRound);
  DealOwn();
  Open();
  Arrange();
  const auto tPlaces = Places();
  const Rows tRows = RowsOf(Self());
  ASSERT_EQ(tPlaces.size(), Ids(GetParam().miDealt).size());
  for (const News& tNews : AllNews()) {
    tNews.miTell();
    Frames(5);
    EXPECT_EQ(Places(), tPlaces) << tNews.miName;
    EXPECT_EQ(RowsOf(Self()), tRows) << tNews.miName;
  }
  if (GetParam().miIsFantasy) {
    EXPECT_FALSE(Tap("okbutton"));
    Drag("7d", "end");
  }
  EXPECT_TRUE(IsEnabled("okbutton"));
  EXPECT_EQ(CountPlacements(), 0);
  Skip(121);
  Frames(5);
  EXPECT_EQ(CountPlacements(), 1);
  EXPECT_EQ(SentByTime(), GetParam().miIsFantasy ? Of({"Qs Qd 4s", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"})
                          : IsFirstRound()       ? Of({"As Kd", "7s", "7h 2c", ""})
                                                 : Of({"", "Jh", "Td", "4c"}));
}

TEST_P(Turn, NoNewsTakesACardOutOfTheHand) {
  SetUpHand();
  miRoom.set_eofcroomgamestate(GetParam().miRound);
  DealOwn();
  Open();
  const std::string tCard = std::string(GetParam().miDealt).substr(0, 2);
  for (const News& tNews : AllNews()) {
    if (std::string_view(tNews.miName) == "back from the background") continue;  // no finger outlasts that
    miHost.miClock += 300;
    Lift(tCard, Middle("mid"));
    tNews.miTell();
    Frames(5);
    Finger(Touch::Moved, Middle("top"));
    Finger(Touch::Ended, Middle("top"));
    Seconds(0.3f);
    const Cards tTop = Self().GetCards("top");
    ASSERT_EQ(std::ranges::count(tTop, Ids(tCard)[0]), 1) << tNews.miName;
    Drag(tCard, IsFirstRound() ? "end" : "choose");
  }
}

// The deal plays for a second; a whole room that arrives meanwhile shows the cards at once.
TEST_P(Turn, TheCardsCanBePlacedWheneverTheWholeRoomFollowsTheDeal) {
  SetUpHand();
  Open();
  for (const bool tIsDelegated : {false, true}) {
    for (int tFrames = 0; tFrames <= 60; ++tFrames) {
      SCOPED_TRACE(tFrames);
      Own().clear_vcurrentplacingcardsbyte();
      Own().set_bindelegate(0);
      Own().set_eofcusergamestate(OFC_USER_GAME_STATE_WAIT);
      miRoom.set_eofcroomgamestate(GetParam().miRound - 1);
      Desk().ResetGameRoomInfo();
      Refresh(miRoom);
      Frames(2);
      ASSERT_EQ(Self().GetMovableCards(), Cards{});

      DealOwn();
      Own().set_bindelegate(tIsDelegated);
      Step(GetParam().miRound, {Local_Other, Local_Self});
      Frames(tFrames);
      miHost.miRequests.clear();
      Refresh(miRoom);
      Seconds(1.5f);
      if (tIsDelegated) {
        Own().set_bindelegate(0);
        Tell(GAME_ROOM_MESSAGE_RETURNGAME, miRoom);
      }
      ASSERT_EQ(Self().GetMovableCards().size(), Ids(GetParam().miDealt).size());
      const std::string tCard = std::string(GetParam().miDealt).substr(0, 2);
      Drag(tCard, "mid");
      ASSERT_EQ(Self().GetCards("mid").back(), Ids(tCard)[0]);
      ASSERT_EQ(CountPlacements(), 0);
    }
  }
}

// The answer to a purchase brings the seat as it is by then, while the table still plays what came before.
TEST_P(Turn, TheCardsCanBePlacedThatWereToldAheadOfTheDeal) {
  SetUpHand();
  Placed(Own());
  miRoom.set_eofcroomgamestate(GetParam().miRound - 1);
  Open();
  Step(GetParam().miRound - 1, {Local_Other});
  DealOwn();
  Other().set_eofcusergamestate(PLACING);
  Step(GetParam().miRound, {Local_Other, Local_Self});
  AnswerOwnSeat<SCOfcBuyBuyInRsp>(Cmd_SCOfcBuyBuyInRsp);
  Seconds(5);
  ASSERT_EQ(Model().GetGameRoomState(), GetParam().miRound);
  EXPECT_EQ(Self().GetMovableCards().size(), Ids(GetParam().miDealt).size());
}

INSTANTIATE_TEST_SUITE_P(Hands, Turn, testing::ValuesIn(Local_Kinds),
                         [](const auto& aiInfo) { return std::string(aiInfo.param.miName); });

class Placements : public Boards {
 protected:
  void OpenBeforeTheTurn() {
    Base(miRoom).set_eofcdealcardstype(TURN);
    miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_ONE);
    Deal(Own(), "7h As 7s 2c Kd");
    Own().set_eofcusergamestate(PRE);
    Open();
  }
  void Refuse() {
    SCPlaceCardsRsp tRefusal;
    tRefusal.set_lroomid(Local_RoomId);
    tRefusal.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT);
    Receive(Cmd_SCPlaceCardsRsp, tRefusal);
    ASSERT_TRUE(miHost.Take<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId));
    Refresh(miRoom);
    Frames(3);
  }
  void BeginTurn() {
    Own().set_eofcusergamestate(PLACING);
    Own().set_lplacingentertime(miHost.miClock);
    Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
    Frames(5);
  }
};

TEST_F(Placements, WhatWasRefusedBeforeTheTurnGoesOutWhenThatRunsOut) {
  OpenBeforeTheTurn();
  Drag("As", "top");
  ASSERT_TRUE(Tap("okbutton"));
  Refuse();
  BeginTurn();
  Skip(31);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
}

// Also while another player's cards turn, before the table shows that the server has the own ones.
TEST_F(Placements, AreConfirmedOnce) {
  OpenBeforeTheTurn();
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"", "", "7h As 7s 2c Kd", ""}));
  Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
  BeginTurn();
  EXPECT_FALSE(Self().Find("continuebutton"));
  Self().Drag(Ids("As").front(), "top");
  EXPECT_TRUE(Self().GetCards("top").empty());
  for (int tTap = 0; tTap < 2; ++tTap) Tap("okbutton");
  Skip(31);
  EXPECT_EQ(Sent(), Rows{});
  EXPECT_EQ(SentByTime(), Rows{});
}

// The server asks anew, and has forgotten what was confirmed before the turn.
TEST_F(Placements, ThatWereConfirmedForAnotherBettingIdAreStillToMake) {
  for (const bool tIsTapped : {true, false}) {
    if (miClient) G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    Own().set_lbettingid(77);
    OpenBeforeTheTurn();
    ASSERT_TRUE(Tap("okbutton"));
    EXPECT_EQ(Sent(), Of({"", "", "7h As 7s 2c Kd", ""}));
    Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
    Own().set_lbettingid(78);
    BeginTurn();
    EXPECT_TRUE(Self().Find("continuebutton"));
    Drag("As", "top");
    if (tIsTapped) {
      EXPECT_TRUE(Tap("okbutton"));
    }
    Skip(31);
    EXPECT_EQ(tIsTapped ? Sent() : SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
    EXPECT_EQ(SentByTime(), Rows{});
  }
}

TEST_F(Placements, ThatWereAcceptedLeaveNoTimeToBuy) {
  OpenRoundOne();
  ASSERT_TRUE(Self().Find("continuebutton"));
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_FALSE(Self().Find("continuebutton"));
  Refuse();
  EXPECT_TRUE(Self().Find("continuebutton"));
}

TEST_F(Placements, OneThatGotLostGoesOutAgainAndNoOther) {
  OpenRoundOne();
  Drag("As", "top");
  Skip(28);
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent().size(), 4u);
  Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom, 2);
  Skip(3);
  Frames(2);
  EXPECT_EQ(SentByTime(), Rows{});  // the answer is on its way

  Receive(Cmd_SCReconnectRsp, SCReconnectRsp());  // it was
  Refresh(miRoom);
  Frames(3);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));

  miHost.miRequests.clear();
  Seconds(6);  // and no answer
  EXPECT_TRUE(miHost.Take<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId));
}

TEST_F(Placements, ThatTheServerHasRefusedGoOutWhenTheTurnRunsOut) {
  OpenRoundOne();
  Drag("As", "top");
  for (int tTap = 0; tTap < 2; ++tTap) ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"As", "", "7h 7s 2c Kd", ""}));
  EXPECT_EQ(Sent(), Rows{});
  Refuse();
  EXPECT_EQ(SentByTime(), Rows{});
  Skip(31);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
}

TEST_F(Placements, GoOutByTimeThoughOnlyTheHandToldWhatCameOfTheLast) {
  OpenRoundOne();
  ASSERT_TRUE(Tap("okbutton"));
  Placed(Own());
  SetRows(Own(), "", "", "7h As 7s 2c Kd");
  Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
  Deal(Own(), "Td 4c Jh");
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Self});
  Seconds(6);
  Drag("Td 4c", "mid");
  Skip(25);
  EXPECT_EQ(SentByTime(), Of({"", "Td 4c", "", "Jh"}));
}

TEST_F(Placements, GoOutOnceThoughOkIsTappedAsTheTimeRunsOut) {
  OpenRoundOne();
  Skip(31);
  EXPECT_EQ(SentByTime(), Of({"", "", "7h As 7s 2c Kd", ""}));
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Rows{});
}

// The answer and the news of it are faster than the second half of a double tap.
TEST_F(Placements, GoOutOnceThoughOkIsTappedAgainWhileTheDiscardFlies) {
  OpenRoundThree();
  Drag("Jh", "mid");
  Drag("Td", "end");
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"", "Jh", "Td", "4c"}));
  Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
  Placed(Own());
  SetRows(Own(), "Qc Qh", "3d Jh", "7h As 7s 2c Td", "9d 4c");
  Step(OFC_ROOM_GAME_STATE_ROUND_THREE, {Local_Self});
  for (int tFrame = 0; tFrame < 30; ++tFrame) {
    Frames();
    if (tFrame > 1) Tap("okbutton");
  }
  EXPECT_EQ(Sent(), Rows{});
}

// Bought in the last second, as by most.
TEST_F(Placements, StayWithThePlayerWhileMoreTimeIsOnItsWay) {
  for (const bool tIsRefused : {false, true}) {
    miRoom = Room();
    OpenRoundOne();
    Refresh(miRoom);
    Skip(29);
    ASSERT_TRUE(Tap("continuebutton"));
    Skip(2);
    EXPECT_EQ(SentByTime(), Rows{});
    SCOfcUseDelayItemRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    tAnswer.set_eerrcode(tIsRefused ? TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT : 0);
    tAnswer.mutable_stuserbaseinfonet()->set_uuid(Local_Self);
    tAnswer.set_lacttime(Own().lplacingentertime());
    tAnswer.set_idelaylong(20);
    Receive(Cmd_SCOfcUseDelayItemRsp, tAnswer);
    Frames(3);
    EXPECT_EQ(SentByTime(), tIsRefused ? Of({"", "", "7h As 7s 2c Kd", ""}) : Rows{});
  }
}

// The server had paused the room already, and took none.
TEST_F(Placements, OneThatCrossedAPauseGoesOutAgainWhenTheRestOfTheTimeIsUp) {
  OpenRoundOne();
  Drag("As", "top");
  Skip(30);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
  Base(miRoom).set_bpausedgame(1);
  Base(miRoom).set_lpausebegintimestamp(Own().lplacingentertime() + 29'000);
  Tell(GAME_ROOM_MESSAGE_PAUSE, miRoom, 1);
  SCAutoPlaceCardsRsp tRefusal;
  tRefusal.set_lroomid(Local_RoomId);
  tRefusal.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  Receive(Cmd_SCAutoPlaceCardsRsp, tRefusal);
  Skip(60);
  Base(miRoom).set_bpausedgame(0);
  Own().set_lplacingentertime(miHost.miClock - 20'000);
  Tell(GAME_ROOM_MESSAGE_RESUME, miRoom, 1);
  Frames(3);
  EXPECT_EQ(SentByTime(), Rows{});
  Skip(10);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
}

// A bad line tells of that again and again.
TEST_F(Placements, AreNotHeldUpByWhoHasPlacedAndGoesAwayAndComesBack) {
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_ONE);
  for (Seat* tSeat : {&Own(), &Other()}) {
    Placed(*tSeat);
    SetRows(*tSeat, "Ks", "8d 8s", "9s 9c");
  }
  Open();
  for (const bool tIsAway : {true, false, true, false}) {
    Other().set_bleavetable(tIsAway);
    Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Other});
  }
  Deal(Own(), "Td 4c Jh");
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Self});
  Seconds(1.5f);
  EXPECT_EQ(Self().GetMovableCards().size(), 3u);
}

TEST_F(Placements, TheWarningSoundsOnceATurn) {
  for (const int tRound : {OFC_ROOM_GAME_STATE_ROUND_ONE, OFC_ROOM_GAME_STATE_ROUND_TWO}) {
    miRoom.set_eofcroomgamestate(tRound);
    Deal(Own(), tRound == OFC_ROOM_GAME_STATE_ROUND_ONE ? "7h As 7s 2c Kd" : "Td 4c Jh");
    if (!miClient) Open();
    Refresh(miRoom);
    Frames(3);
    const stage::Effect tBefore = stage::playEffect("");  // they are numbered as they start
    Skip(24);
    for (int tTime = 0; tTime < 4; ++tTime) {
      Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom, 2);
      Push(miRoom, tRound, {Local_Self});
      Refresh(miRoom);
      Frames(3);
    }
    EXPECT_EQ(stage::playEffect("") - tBefore - 1, 1);
  }
}

TEST_F(Placements, TheWarningIsNotRepeatedAfterAPause) {
  OpenRoundOne();
  Skip(25);
  const stage::Effect tBefore = stage::playEffect("");
  Base(miRoom).set_bpausedgame(1);
  Base(miRoom).set_lpausebegintimestamp(miHost.miClock);
  Tell(GAME_ROOM_MESSAGE_PAUSE, miRoom, 1);
  Skip(60);
  Base(miRoom).set_bpausedgame(0);
  Own().set_lplacingentertime(Own().lplacingentertime() + 60'500);
  Tell(GAME_ROOM_MESSAGE_RESUME, miRoom, 1);
  Frames(3);
  EXPECT_EQ(stage::playEffect("") - tBefore, 1);
}

// Each purchase begins the turn anew there, and the answer tells of that one alone.
TEST_F(Placements, TheWarningSoundsForEachPurchaseWhereTheServerCountsItAnew) {
  OpenRoundOne();
  for (int tPurchase = 0; tPurchase < 2; ++tPurchase) {
    SCOfcUseDelayItemRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    tAnswer.mutable_stuserbaseinfonet()->set_uuid(Local_Self);
    tAnswer.set_lacttime(miHost.miClock);
    tAnswer.set_idelaylong(10);
    Receive(Cmd_SCOfcUseDelayItemRsp, tAnswer);
    Frames(2);
    const stage::Effect tBefore = stage::playEffect("");
    Skip(35);
    EXPECT_EQ(stage::playEffect("") - tBefore - 1, 1);
  }
}

// The clock of the old picture runs out at once.
TEST_F(Placements, WaitForTheWholeRoomAfterAnAbsence) {
  OpenRoundOne();
  Drag("As", "top");
  for (const bool tIsPaused : {true, false}) {
    miHost.Callback("DidEnterBackgroundHandler");
    miHost.miClock += 60'000;
    miHost.Callback("WillEnterForegroundHandler");
    Frames(5);
    EXPECT_EQ(SentByTime(), Rows{});
    Base(miRoom).set_bpausedgame(tIsPaused);
    Base(miRoom).set_lpausebegintimestamp(Own().lplacingentertime() + 10'000);
    Refresh(miRoom);
    Frames(5);
    EXPECT_EQ(SentByTime(), tIsPaused ? Rows{} : Of({"As", "", "7h 7s 2c Kd", ""}));
  }
}

TEST_F(Placements, ThatWereRefusedGoOutByTimeThoughTheRoomIsRefusedToo) {
  OpenRoundOne();
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent().size(), 4u);
  SCPlaceCardsRsp tRefusal;
  tRefusal.set_lroomid(Local_RoomId);
  tRefusal.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT);
  Receive(Cmd_SCPlaceCardsRsp, tRefusal);
  SCGetOfcGameRoomInfoByRoomIdRsp tNoRoom;
  tNoRoom.set_eerrcode(126);
  tNoRoom.set_lgameroomid(Local_RoomId);
  Receive(Cmd_SCGetOfcGameRoomInfoByRoomIdRsp, tNoRoom);
  miHost.miRequests.clear();
  Seconds(12);
  ASSERT_TRUE(miHost.Take<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId));
  Refresh(miRoom);
  Skip(31);
  EXPECT_EQ(SentByTime().size(), 4u);
}

// It doesn't take the last one that was asked for: that may be lost.
TEST_F(Placements, ThatGotLostGoOutAgainOnceAnyLaterRoomHasCome) {
  OpenRoundOne();
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent().size(), 4u);
  for (int tTime = 0; tTime < 2; ++tTime) Desk().ResetGameRoomInfo();
  Refresh(miRoom);
  Frames(3);
  Tap("okbutton");
  EXPECT_EQ(Sent().size(), 4u);
}

// The server wrote the room just before the turn began, and sent it just after.
TEST_F(Placements, AreMadeInATurnThatIsNewerThanTheRoomThatCameAfterIt) {
  enum class Request { None, LongAgo, BeforeTheTurn };
  for (const Request tRequest : {Request::None, Request::LongAgo, Request::BeforeTheTurn}) {
    for (const int tFrames : {0, 5, 200}) {  // the turn's state waits, plays, or has been played
      SCOPED_TRACE(fmt::format("{} {}", static_cast<int>(tRequest), tFrames));
      if (miClient) G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
      OpenBeforeTheTurn();
      if (tRequest != Request::None) Desk().ResetGameRoomInfo();
      if (tRequest == Request::LongAgo) {
        Refresh(miRoom);
        Seconds(11);
      }
      const RoomInfo tOlder = miRoom;
      Own().set_eofcusergamestate(PLACING);
      Own().set_lplacingentertime(miHost.miClock);
      Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
      Frames(tFrames);
      Refresh(tOlder);
      Seconds(4);
      EXPECT_EQ(Model().GetUserGameStateByUuid(), PLACING);
      Drag("As", "top");
      ASSERT_TRUE(Tap("okbutton"));
      EXPECT_EQ(Sent(), Of({"As", "", "7h 7s 2c Kd", ""}));
    }
  }
}

// Nothing of the hand is played again that was pushed before the room was asked for.
TEST_F(Placements, AreNotTakenBackByAPushFromBeforeTheRoom) {
  OpenRoundOne();
  Desk().ResetGameRoomInfo();
  Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
  Seconds(4);
  Placed(Own());
  const RoomInfo tNewest = miRoom;
  Desk().ResetGameRoomInfo();
  Refresh(tNewest);
  Refresh(tNewest);
  Seconds(4);
  EXPECT_NE(Model().GetUserGameStateByUuid(), PLACING);
}

TEST_F(Placements, OneThatCameTooLateDoesNotStandForTheNextTurn) {
  OpenRoundOne();
  Desk().ResetGameRoomInfo();
  Tap("okbutton");
  miRoom.set_lgamehandid(32);
  Deal(Own(), "9h 4s 3d Qc Ks");
  for (int tTime = 0; tTime < 2; ++tTime) Refresh(miRoom);  // one more, as the first may lack the placement
  Frames(5);
  Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
  Skip(31);
  Frames();
  EXPECT_EQ(SentByTime(), Of({"", "", "9h 4s 3d Qc Ks", ""}));
}

TEST_F(Placements, StayWhenTheCardsWereToldAheadOfTheRound) {
  SetRows(Own(), "Qc Qh", "3d", "7h As 7s 2c", "9d");
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_TWO);
  Placed(Own());
  Open();
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other});
  Deal(Own(), "Td 4c Jh");
  Other().set_eofcusergamestate(PLACING);
  Step(OFC_ROOM_GAME_STATE_ROUND_THREE, {Local_Self, Local_Other});
  SCOfcBuyBuyInRsp tPurchase;
  tPurchase.set_lgameroomid(Local_RoomId);
  *tPurchase.mutable_stofcgameroominfo() = miRoom;
  Receive(Cmd_SCOfcBuyBuyInRsp, tPurchase);
  Frames(2);
  ASSERT_EQ(Model().GetGameRoomState(), OFC_ROOM_GAME_STATE_ROUND_TWO);
  ASSERT_TRUE(Self().Drag(Ids("Td")[0], "top"));
  Seconds(3);
  ASSERT_EQ(Model().GetGameRoomState(), OFC_ROOM_GAME_STATE_ROUND_THREE);
  EXPECT_EQ(Self().GetCards("top"), Ids("Qh Qc Td"));
}

}  // namespace

}  // namespace tableclient
