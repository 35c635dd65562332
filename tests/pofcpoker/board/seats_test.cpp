// The other players' seats through a hand, the result on every board, and the own seat's way into fantasy.
#include "comm/theme/tabletexts.h"
#include "pofcpoker/board/boards.h"
#include "pofcpoker/game/data/animatedata.h"
#include "pofcpoker/game/player/playerselfpag.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/sprite.h"
#include "stage/spritesheet.h"

namespace tableclient {

namespace {

// The tests change a seat in the room, send a step or a whole room, let some time pass, and
// compare what the seat views show then. Most checks hang on the moment, as cards, scores and
// marks come one after another.
class Seats : public Boards {
 protected:
  static constexpr int B = SeatView::BACK;

  // The table opens before rows and scores are filled in, so these first reach the views with the
  // step that a test sends afterwards. That lets a test change them once more before they are
  // shown.
  void OpenAtTheEnd() {
    miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_FIVE);
    Placed(Own());
    Placed(Other());
    Open();
    for (Seat* tSeat : {&Own(), &Other()}) {
      SetRows(*tSeat, "4s Qs Qd", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d");
      Score(*tSeat, OFC_ROW_TYPE_TOP, 1, 2, 0);
      Score(*tSeat, OFC_ROW_TYPE_MIDDLE, -1, 0, PATTERN_TYPE_FLUSH);
      Score(*tSeat, OFC_ROW_TYPE_BOTTOM, 1, 1, PATTERN_TYPE_FULL_HOUSE);
      tSeat->set_iscoreinvictory(3);
    }
  }
  // A score not yet shown adds nothing, so the joined text tells at once which ones have come and
  // in which order.
  static std::string Scores(const SeatView& aiSeat) {
    std::string tText;
    for (const char* tName :
         {"topscoretext", "midscoretext", "endscoretext", "victoryscoretext", "typescoretext"}) {
      tText += aiSeat.GetText(tName);
    }
    return tText;
  }
  // Until the state has been played.
  float SecondsOf(int aiState) {
    const std::int64_t tBegin = miHost.miClock;
    Step(aiState);
    // The limit of 300 frames ends the loop if the state is never played. If the model is in that
    // state already, the result is 0, so a test has to leave a state before it can time it again.
    for (int tFrame = 0; tFrame < 300 && Model().GetGameRoomState() != aiState; ++tFrame) Frames();
    return static_cast<float>(miHost.miClock - tBegin) / 1000;
  }
  static bool Shows(const SeatView& aiSeat, const char* aiWidget, const std::string& aiFile) {
    const stage::Node* tNode = aiSeat.Find(aiWidget);
    const auto* tSprite = dynamic_cast<const stage::Sprite*>(tNode);
    const auto tWanted = stage::loadFrame("pineapplepoker/" + aiFile).texture;
    // Both sides have to exist before they are compared, so a missing widget or a file that didn't
    // load gives false instead of two empty textures that match. A widget that is neither sprite
    // nor image throws in the cast.
    return tNode && tWanted &&
           (tSprite ? tSprite->frame() : dynamic_cast<const stage::Image&>(*tNode).frame()).texture ==
               tWanted;
  }
};

TEST_F(Seats, AnotherPlayerIsDealtToPlacesAndTurnsTheCardsUp) {
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_ONE);
  Placed(Other());
  SetRows(Other(), "Kd", "", "2c 7h As 7s");
  Other().set_bgameroledealer(1);
  Open();
  EXPECT_TRUE(Opponent().Find("dealimage"));
  EXPECT_FALSE(Self().Find("dealimage"));

  Other().set_eofcusergamestate(OFC_USER_GAME_STATE_PLACING);
  Other().set_lplacingentertime(miHost.miClock);
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other});
  Seconds(2);
  // The three cards of round two are shown as three backs in free slots, two in the middle row and
  // one at the end of the bottom row.
  EXPECT_EQ(RowsOf(Opponent()), (Rows{Ids("Kd"), {B, B}, {0, 6, 19, 27, B}}));
  EXPECT_EQ(Opponent().GetText("timetext"), "28");

  Placed(Other());
  SetRows(Other(), "Kd Ks", "x", "2c 7h As 7s");
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other});
  // After 0.4 seconds the slots hold only the old cards. The new ones reach theirs within the next
  // 0.15 seconds.
  Seconds(0.4f);
  EXPECT_EQ(RowsOf(Opponent()), Of({"Kd", "", "As 7s 7h 2c"}));  // the new ones turn above the slots
  EXPECT_EQ(Opponent().Find("actionnode")->children().size(), 4u);
  Seconds(0.15f);
  EXPECT_EQ(RowsOf(Opponent()), Of({"Ks Kd", "x", "As 7s 7h 2c"}));
  EXPECT_FALSE(Opponent().Find("timetext"));
}

TEST_F(Seats, AnotherPlayersFantasyHandLiesFaceDownFromRoundFour) {
  Other().set_bcurrentinfantasy(1);
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_THREE);
  Open();
  EXPECT_EQ(RowsOf(Opponent()), Rows(3));
  Other().set_eofcusergamestate(OFC_USER_GAME_STATE_PLACING);
  Other().set_lplacingentertime(miHost.miClock);
  Step(OFC_ROOM_GAME_STATE_ROUND_FOUR, {Local_Other});
  Seconds(1);
  // The backs fill all 13 slots, 3 + 5 + 5, whereas in round three the rows were still empty.
  EXPECT_EQ(RowsOf(Opponent()), (Rows{Cards(3, B), Cards(5, B), Cards(5, B)}));
  EXPECT_TRUE(Opponent().Find("fantasyimage"));
  // One second of the turn has gone, so a fantasy turn has 120 seconds instead of 30.
  EXPECT_EQ(Opponent().GetText("timetext"), "119");
}

TEST_F(Seats, WhenAllAreInFantasyTheirHandsLieFaceDownAtOnce) {
  Other().set_bcurrentinfantasy(1);
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_ONE);
  Open();
  // The own player is not in fantasy yet, so in round one the other's hand stays hidden until both
  // are.
  EXPECT_EQ(Opponent().GetCards("top"), Cards{});
  Own().set_bcurrentinfantasy(1);
  Refresh(miRoom);
  EXPECT_EQ(Opponent().GetCards("top"), Cards(3, B));
}

TEST_F(Seats, WhoTakesASeatHasNotTheLastOnesVoice) {
  Open();
  miHost.Callback("AudioPlayerDidStartPlayinghandler",
                  {Local_Other, std::string(), std::int64_t{5}, Local_RoomId});
  EXPECT_NE(Opponent().GetText("othervoicetimetext"), "");
  Other().mutable_stuserinfo()->set_uuid(1003);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, miRoom, 1);
  // The seat must still be drawn, or the empty voice text below would prove nothing.
  EXPECT_TRUE(Opponent().Find("nametext"));
  EXPECT_EQ(Opponent().GetText("othervoicetimetext"), "");
}

TEST_F(Seats, WhoWaitsForTheTurnShowsNoBacks) {
  Base(miRoom).set_eofcdealcardstype(TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_BY_TURN);
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_ONE);
  Other().set_eofcusergamestate(OFC_USER_GAME_STATE_PRE_PLACING);
  Open();
  EXPECT_EQ(Opponent().GetCards("end"), Cards{});
  Other().set_eofcusergamestate(OFC_USER_GAME_STATE_PLACING);
  Refresh(miRoom);
  EXPECT_EQ(Opponent().GetCards("end"), Cards(5, B));
}

TEST_F(Seats, WhoSatDownDuringAHandShowsNoBacks) {
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_TWO);
  Other().set_eofcusergamestate(OFC_USER_GAME_STATE_WAIT);
  Open();
  EXPECT_TRUE(Opponent().Find("nametext"));
  EXPECT_EQ(Opponent().GetCards("end"), Cards{});
}

TEST_F(Seats, ScoresComeOneByOneAndPointsStayWholeInACreditRoom) {
  Base(miRoom).set_bcredit(1);
  Base(miRoom).set_lpoint(50);
  OpenAtTheEnd();
  Step(OFC_ROOM_GAME_STATE_GAME_RESULT);
  // The rows give 1 + 2 = 3, -1 + 0 = -1 and 1 + 1 = 2, together 4. With the 3 for victory that
  // makes 7, kept whole. Only the last figure counts the room's 50 a point: 7 * 50 = 350, shown as
  // 3.5.
  for (const char* tScores : {"+3", "+3-1", "+3-1+2", "+3-1+2+7+3.5"}) {
    Frames(10);
    EXPECT_EQ(Scores(Self()), tScores);
    EXPECT_EQ(Scores(Opponent()), tScores);
  }
  for (const SeatView& tSeat : {Self(), Opponent()}) {
    EXPECT_EQ(RowsOf(tSeat), Of({"4s Qs Qd", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"}));
    EXPECT_FALSE(tSeat.Find("toptypeimage"));  // the server named none
    EXPECT_EQ(tSeat.GetText("endtypetext"), "Full House");
    EXPECT_FALSE(tSeat.Find("effectnode"));
  }
}

TEST_F(Seats, PointsThatDoNotFitKeepTheirSign) {
  constexpr std::int64_t tHighest = std::numeric_limits<std::int64_t>::max();
  OpenAtTheEnd();
  for (const auto& [tSeat, tPoints] : {std::pair{&Own(), tHighest}, {&Other(), -tHighest}}) {
    for (OfcRowScoreInfo& tRow : *tSeat->mutable_stofcrowscoreinfo()) {
      // Both parts of a row are at the limit, so their plain sum would overflow. It has to stay at
      // the limit of its own sign, also in the totals, where a wrapped sum would turn a win into a
      // loss.
      tRow.set_lrowscores(tPoints);
      tRow.set_lrowsuitescores(tPoints);
    }
  }
  Step(OFC_ROOM_GAME_STATE_GAME_RESULT);
  Frames(40);
  for (const char* tName : {"topscoretext", "endscoretext", "victoryscoretext", "typescoretext"}) {
    EXPECT_EQ(Self().GetText(tName), "+9223372036B") << tName;
    EXPECT_EQ(Opponent().GetText(tName), "-9.2233720368548e+18") << tName;
  }
}

TEST_F(Seats, AFoulWinsOverFantasyAndEachHoldsTheResultForItsTime) {
  OpenAtTheEnd();
  Own().set_bfoul(1);
  Own().set_bnextenterfantasy(1);
  // Seven frames in 0.98 seconds are 0.14 a frame, and the 13 frames of the fantasy mark below
  // take 0.15 each. The tolerance covers the steps in which the clock is read.
  EXPECT_NEAR(SecondsOf(OFC_ROOM_GAME_STATE_GAME_RESULT), 0.98f, 0.06f);  // 7 frames of its mark
  Frames();
  EXPECT_TRUE(Shows(Self(), "animsprite", "eng/image_broken_state.png"));

  // The result has to be left first, or SecondsOf() would find its state already reached and
  // measure nothing.
  SecondsOf(OFC_ROOM_GAME_STATE_GAME_OVER);
  Other().set_bnextenterfantasy(1);
  // There are two digits to show the number, so 150 is held at 99 and both images show a 9.
  Other().set_ltimesremaininfantasy(150);
  EXPECT_NEAR(SecondsOf(OFC_ROOM_GAME_STATE_GAME_RESULT), 1.95f, 0.06f);  // 13 frames
  EXPECT_TRUE(Shows(Opponent(), "timesimage1", "common/fantasy/ic_times_9.png"));
  EXPECT_TRUE(Shows(Opponent(), "timesimage2", "common/fantasy/ic_times_9.png"));
  Frames();
  EXPECT_TRUE(Shows(Opponent(), "animsprite", "eng/image_fantasy_state.png"));
}

TEST_F(Seats, WhoStaysInFantasyIsToldHowOftenUnlessItIsOnce) {
  Own().set_bcurrentinfantasy(1);
  OpenAtTheEnd();
  for (const auto& [tSeat, tTimes] : {std::pair{&Own(), 2}, {&Other(), 1}}) {
    tSeat->set_bnextenterfantasy(1);
    tSeat->set_ltimesremaininfantasy(tTimes);
  }
  Step(OFC_ROOM_GAME_STATE_GAME_RESULT);
  Frames(5);
  EXPECT_TRUE(Shows(Self(), "timesimage1", "common/fantasy/ic_times_2.png"));
  // A number below ten uses the first image alone.
  EXPECT_FALSE(Self().Find("timesimage2"));
  EXPECT_FALSE(Opponent().Find("fantasytimesnode"));
}

TEST_F(Seats, WhatIsNoCardLeavesItsSlotAsItWas) {
  Other().set_bcurrentinfantasy(1);
  OpenAtTheEnd();
  Other().mutable_vofcrowcardinfo(0)->set_vrowcards(0, 54);
  Other().mutable_vofcrowcardinfo(0)->set_vrowcards(2, -1);
  Step(OFC_ROOM_GAME_STATE_GAME_RESULT);
  Frames(5);
  // The first slot was given 54 and keeps its back, the second turns up Qs, and the third, given
  // -1, adds no card.
  EXPECT_EQ(Opponent().GetCards("top"), (Cards{B, Ids("Qs")[0]}));
  EXPECT_NE(miLog.find("aiCardValue invalid\n"), std::string::npos);
}

TEST_F(Seats, AClosedOwnSeatHasNoBoardsAndHearsNothing) {
  Open();
  pofc::playerdata tCards;
  pofc::playerselfpag tSeat(Desk(), tCards);
  tSeat.Init();
  // The name hides the fixture's Tell() within this test. This one passes the total straight to
  // the desk's events, without a message from the server.
  const auto Tell = [&](std::int64_t aiTotal) {
    Desk().GetEventMgr().Dispatch(
        {MSG_TYPE_ENUM_POFC_ACTION_GAME_RESULT_TOTAL_SCORE_SHOW_MSG, {}, pofc::TotalScore{aiTotal}});
  };
  Tell(5);
  tSeat.OnClose();
  Tell(6);
  // The 6 was sent after OnClose(), so the text still shows the 5 from before it.
  EXPECT_EQ(tSeat.GetRootNode()->find<stage::Text>("victoryscoretext")->text(), "+5");
  EXPECT_FALSE(tSeat.GetRootNode()->find("cardnode"));
}

TEST_F(Seats, EveryLanguageHasEveryFrameOfBothMarks) {
  Open();
  for (int tLanguage = 1; tLanguage <= 5; ++tLanguage) {
    for (const auto& tMark :
         {pofc::GetCardBrokenData(tLanguage).value(), pofc::GetFantasyData(tLanguage).value()}) {
      // Without the sheet none of its frames could be found, so the test stops here instead of
      // failing once for each frame.
      ASSERT_TRUE(stage::loadSheet(tMark.plist, tMark.plistpng));
      for (int tFrame = 1; tFrame <= tMark.num; ++tFrame) {
        EXPECT_TRUE(stage::sheetFrame(FormatText(tMark.plistimage, tFrame)).texture) << tMark.plist << tFrame;
      }
    }
  }
  EXPECT_FALSE(pofc::GetFantasyData(6));
}

TEST_F(Seats, TheOwnSeatEntersFantasyAndLeavesIt) {
  Base(miRoom).set_bstartedgame(0);
  Open();
  // The position is read anew at each call, since the head moves as the game starts and as fantasy
  // begins and ends.
  const auto Head = [] { return Self().Find("headnode")->position(); };
  EXPECT_EQ(Head(), stage::Vec2{});
  EXPECT_FALSE(Self().Find("cardnode"));
  EXPECT_FALSE(Opponent().Find("cardnode"));
  Base(miRoom).set_bstartedgame(1);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_START, miRoom);
  EXPECT_EQ(Head(), (stage::Vec2{-500, 35}));

  Own().set_bcurrentinfantasy(1);
  Step(OFC_ROOM_GAME_STATE_GAME_WAIT);
  Seconds(0.4f);
  EXPECT_EQ(Head(), (stage::Vec2{-500, 160}));
  EXPECT_FALSE(Self().Find("operatenode"));
  EXPECT_GT(Self().Find("typebuttonnode")->position().x, 0);
  // The way into fantasy gets time to finish before the way back begins.
  Seconds(2);

  Own().set_bcurrentinfantasy(0);
  Step(OFC_ROOM_GAME_STATE_GAME_WAIT);
  // After one second the controls of fantasy are still there. The usual ones are back 0.2 seconds
  // later, along with the head's old place.
  Seconds(1);
  EXPECT_TRUE(Self().Find("fantasyoperatenode"));
  Seconds(0.2f);
  EXPECT_TRUE(Self().Find("operatenode"));
  EXPECT_EQ(Head(), (stage::Vec2{-500, 35}));
}

// Dormant: nothing sends that event.
TEST_F(Seats, AtTheStartOfAFullTableTheOwnBoardGrowsIn) {
  miRoom = Room(2);
  Open();
  Desk().GetEventMgr().Dispatch({MSG_TYPE_ENUM_POFC_ACTION_GAME_START_MSG});
  // The board isn't there at once. It has to be complete, and at its full size, a quarter of a
  // second later.
  EXPECT_FALSE(Self().Find("foldcardnode"));
  Seconds(0.25f);
  EXPECT_TRUE(Self().Find("foldcardnode"));
  EXPECT_EQ(Self().Find("cardnode")->scaleX(), 1);
}

TEST_F(Seats, WhoIsAwayIsAskedToSitBackDownOnTheSameSeatAndAsksOnce) {
  // The swap changes the order of the list, so the request has to name the seat's own number, 2.
  miRoom.mutable_vofcusergameinfonet()->SwapElements(0, 2);
  Open();
  std::optional<Question> tQuestion;
  Desk().GetEventMgr().AddListen(GAME_MSG_POPUP_PAG, [&](Event& aiEvent) {
    if (aiEvent.miPagName == "leavedeskpag") tQuestion = *aiEvent.miData.as<Question>();
    return 0;
  });
  SeatAt(miRoom, 2).set_bleavetable(1);
  Refresh(miRoom);
  Frames();
  // The question's function is called twice, as by a double tap, and only the first call may send
  // a request.
  for (int tTap = 0; tTap < 2; ++tTap) tQuestion.value().aiFunc();
  EXPECT_EQ(miHost.Take<CSSitDownOfcGameRoom>(Cmd_CSSitDownOfcGameRoom).value().iseat(), 2);
  EXPECT_FALSE(miHost.Take<CSSitDownOfcGameRoom>(Cmd_CSSitDownOfcGameRoom));
}

TEST_F(Seats, ATapOnAHeadAsksForThePlayersPineappleStatistics) {
  Open();
  const stage::Vec2 tHead = Opponent().GetMiddle("headbutton").value();
  // A drag that ends where it began is a tap.
  stage::Touches::instance().drag(tHead, tHead);
  const auto tRequest = miHost.Take<TavorinHttpUser_pb::CSGetUserInfoV4>(Cmd_CSGetUserInfoV4).value();
  EXPECT_EQ(tRequest.lgetuuid(), Local_Other);
  EXPECT_EQ(tRequest.egameroomtype(), TavorinCommon_pb::GAME_ROOM_OFC);
}

}  // namespace

}  // namespace tableclient
