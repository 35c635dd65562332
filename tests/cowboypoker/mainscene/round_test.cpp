// A hand as the table shows it: deal, countdown, the others' coins, reveal, payout, and what outlasts a hand.
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/mainscene/topplayers.h"
#include "scene.h"
#include "stage/audio.h"
#include "stage/controls.h"

namespace tableclient {

namespace {

TEST_F(CowboyScene, TheDealTurnsOneCardAndTheCountdownEndsTheBetting) {
  miHost.miChatData["timeDifference"] = "-2000";
  Enter();
  EXPECT_EQ(Label(BOY, "betrate"), "1.95x");
  EXPECT_EQ(Text({"roomname_text"}), "Ranch");
  const stage::Vec2 tHome = Find({"cowboy"})->position();
  Announce();
  // Two blanks mean three empty rows: the cowboy's cards, the table's and the cowgirl's. Once
  // dealt, a card is a letter: b for its back, F for its front, d for a dimmed front.
  EXPECT_EQ(ShownCards(), "  ");
  EXPECT_LT(Find({"cowboy"})->position().x, -400);
  Seconds(2.1f);
  EXPECT_EQ(ShownCards(), "bb bbbbb bb");
  EXPECT_EQ(Find({"cowboy"})->position(), tHome);
  Seconds(1);
  EXPECT_EQ(ShownCards(), "bb Fbbbb bb");
  ClickCell(BOY);
  EXPECT_EQ(LastBet(), "none");

  SetState(GAME_STATE_BETTING);  // by the server's clock it begins in two seconds
  Announce();
  EXPECT_EQ(Text({"countdown_text"}), "15s");
  // The 0s comes about 16 seconds after the announcement, and the sign comes with it: at 15.9
  // there is none yet, at 16.1 there is one.
  Seconds(15.9f);
  EXPECT_EQ(Text({"countdown_text"}), "1s");
  EXPECT_TRUE(Find({"animation_node"})->children().empty());
  Seconds(0.2f);
  EXPECT_EQ(Text({"countdown_text"}), "0s");
  EXPECT_EQ(Find({"animation_node"})->children().size(), 1u);
  Seconds(1.9f);
  EXPECT_EQ(Text({"countdown_text"}), "-");
  Result(BOY_WINS, {BOY});
  EXPECT_TRUE(Find({"animation_node"})->children().empty());  // the sign comes once
}

TEST_F(CowboyScene, TheRevealLightsTheWinnersBestFive) {
  // The cards are the table's five, then the cowboy's two, then the cowgirl's two. In the second
  // case she makes a flush of Ah with 9h 7h 4h 2h, so Ks and 3c are dimmed, and so are his cards,
  // though his Kh makes a flush too. In the third each side's ace tops a straight with K Q J T,
  // and both aces stay lit.
  const struct {
    std::string miCards;
    std::vector<Cell> miWinners;
    const char *miShown, *miHis, *miHers;
  } tCases[] = {{BOY_WINS, {BOY}, "FF FFFdd dd", "pair", "highcard_gray"},
                {"Ks 9h 7h 4h 2h Kh Qd Ah 3c", {COW, BOY}, "dd dFFFF Fd", "tonghua_gray", "tonghua"},
                {"Ks Qh Jc Td 2s Ah 3d 4c As", {TIE}, "Fd FFFFd dF", "shunzi", "shunzi"},
                {BOY_WINS, {}, "FF FFFFF FF", "pair_gray", "highcard_gray"}};
  Enter();
  for (const auto& tCase : tCases) {
    NextBetting();
    Result(tCase.miCards, tCase.miWinners);
    Seconds(0.55f);
    // Half a second in, the hole cards and the second table card are up; the other three follow
    // before anything is dimmed.
    EXPECT_EQ(ShownCards(), "FF FFbbb FF");
    Seconds(0.5f);
    EXPECT_EQ(ShownCards(), tCase.miShown);
    EXPECT_TRUE(HasPicture({"boycardtype_sprite"}, fmt::format("cowboypoker/eng/ct_{}.png", tCase.miHis)));
    EXPECT_TRUE(HasPicture({"cowcardtype_sprite"}, fmt::format("cowboypoker/eng/ct_{}.png", tCase.miHers)));
    // The first winner decides the outcome, so BOY in second place makes no win for him. PAIR
    // stands for a result without winners, as it is neither BOY nor TIE.
    const Cell tOutcome = tCase.miWinners.empty() ? PAIR : tCase.miWinners.front();
    EXPECT_EQ(Shows({"cowboy_anim_win"}), tOutcome == BOY || tOutcome == TIE);
    EXPECT_EQ(HasPicture({"cowgirl"}, Word("COWGIRL_GRAY_IMAGE_PATH")), tOutcome == BOY);
  }
}

TEST_F(CowboyScene, OnlyZeroToFiftyOneIsACardAndExtraOnesAreIgnored) {
  Settle(BOY_WINS, {BOY});
  // 52 is the first number past the deck and -7 lies below it; both cards stay face down. With a
  // card unknown no hand is named, so no card type shows and the known cards are dimmed.
  miRoom.set_vtablecards(1, 52);
  miRoom.set_vcowcards(0, -7);
  // Were these taken for cards, the rows would have more than five and two letters.
  for (int i = 0; i < 9; ++i) miRoom.add_vtablecards(i), miRoom.add_vcowboycards(i);
  Enter();
  EXPECT_EQ(ShownCards(), "dd dbddd bd");
  EXPECT_FALSE(Shows({"boycardtype_sprite"}));
  Announce();
  Seconds(1.1f);
  EXPECT_EQ(ShownCards(), "dd dbddd bd");
}

TEST_F(CowboyScene, UprightNineBettorsComeWithTheirHeadsAndTheResultLaysWhatIsMissing) {
  EnterBetting();
  Seconds(11);
  // Uuids 2 to 13 are twelve bettors with two coins of 10 each, 240 in all.
  for (int tUuid = 2; tUuid < 14; ++tUuid) Bet(tUuid, COW, 10'00), Bet(tUuid, COW, 10'00);
  // Nine come with their heads, half a second apart. The other three have none, and their coins fly at once.
  Batch();
  EXPECT_EQ(Label(COW, "allbetnum"), "240");
  Seconds(1.2f);
  // After 1.2 seconds the heads of 0, 0.5 and 1 second are there. Their six coins and the six of
  // the three without heads make twelve.
  EXPECT_EQ(Find({"otherplayersbet_node"})->children().size(), 3u);
  EXPECT_EQ(Text({"otherplayersbet_node", "nametext"}), "user2");
  EXPECT_EQ(Coins().size(), 12u);
  Seconds(3);  // the betting has stopped before the seventh's turn
  // Six heads have had their turn: 6 + 6 * 2 = 18. The coins of the last three have to wait for
  // the result.
  EXPECT_EQ(Coins().size(), 18u);
  Bet(2, COW, 10'00);
  Batch();
  Seconds(1.1f);
  EXPECT_EQ(Coins().size(), 18u);
  EXPECT_EQ(Label(COW, "allbetnum"), "250");
  Result(BOY_WINS, {BOY});
  // Twelve times two and the late one make 25. The result lays those that never flew straight into
  // the cell.
  ASSERT_EQ(Coins().size(), 25u);
  for (const stage::Node* tCoin : Coins()) {
    EXPECT_TRUE(tCoin->shown());
    EXPECT_TRUE(Find({"betarea3", "betbutton"})
                    ->screenBounds()
                    .contains(tCoin->parent()->toScreen(tCoin->position())));
  }
}

TEST_F(CowboyScene, WhoMissedTheStartOfTheBettingSeesTheBetsWithTheNextPush) {
  // The scene opens before the betting and gets no push of its start; the batch is the first to
  // tell of both the state and the bet.
  Enter();
  SetState(GAME_STATE_BETTING);
  Bet(2, COW, 10'00);
  Batch();
  EXPECT_EQ(Label(COW, "allbetnum"), "10");
  Seconds(1);
  EXPECT_EQ(Coins().size(), 1u);
}

TEST_F(CowboyScene, ABettingThatBeganAsTheAppWentAwayGoesOnWithTheNextPush) {
  Enter();
  SetState(GAME_STATE_BETTING);
  Push(GAME_STATE_BETTING);
  Frames();
  GoAwayAndComeBack();
  const std::int64_t tAsked = miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).back();
  // This room is taken before the bet but arrives after the push that has it. Redrawing from it
  // would take the coin away.
  const auto tOlder = AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>();
  Bet(2, COW, 10'00);
  Batch();
  Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tOlder, tAsked);
  EXPECT_EQ(Text({"countdown_text"}), "14s");
  EXPECT_EQ(Coins().size(), 1u);
  ClickCell(BOY);
  EXPECT_EQ(LastBet(), "1:100");
}

TEST_F(CowboyScene, ARoomThatComesOneFrameAfterAPushDoublesNoCoin) {
  for (const bool tIsLandscape : {false, true}) {
    EnterBetting(tIsLandscape);
    for (int i = 0; i < 3; ++i) Bet(2, COW, 10'00);
    PushBatch();
    Frames();
    AnswerRoomInfo();
    Seconds(3);
    // The push and the room hold the same bets. If the redraw added its coins to those of the
    // push, the first round would end with six.
    EXPECT_EQ(Coins().size(), tIsLandscape ? 6u : 3u);  // the record keeps the first round's three bets
  }
}

TEST_F(CowboyScene, ABettorsCellsBeginAWaveApartAndGetACoinAWave) {
  EnterBetting(true);
  for (const Cell tCell : {BOY, BOY, COW, COW, COW}) Bet(2, tCell, 1'00);
  Batch();
  Seconds(0.1f);
  // Waves are 0.2 seconds apart and checked halfway. BOY begins alone; then his second coin and
  // COW's first make three, and COW's second and third follow one by one.
  for (const int tFlying : {1, 3, 4, 5}) {
    // Coins that wait for their wave are in the list already, but hidden.
    EXPECT_EQ(std::ranges::count_if(Coins(), &stage::Node::visible), tFlying);
    Seconds(0.2f);
  }
}

TEST_F(CowboyScene, TheBettorsHeadsCoverNeitherEachOtherNorACellsOdds) {
  EnterBetting();
  for (int tUuid = 2; tUuid < 11; ++tUuid) {
    for (int i = 0; i < 30; ++i) Bet(tUuid, COW, 1'00);  // so that all are still there when the last comes
  }
  Batch();
  // The ninth head comes at four seconds, eight gaps of half a second after the first.
  Seconds(4.6f);
  std::vector<stage::Rect> tTaken;
  for (const Cell tCell : CELLS)
    tTaken.push_back(Find({fmt::format("betlabels{}", int{tCell}), "mybetnode"})->screenBounds());
  const auto tOverlap = [](stage::Rect aiOne, stage::Rect aiOther) {
    // Boxes that just touch don't overlap: with 50 wide ones at 0 and 50, the way of 50 isn't
    // below the width of 50.
    const stage::Vec2 tWay = aiOther.origin - aiOne.origin;
    return tWay.x < aiOne.size.width && -tWay.x < aiOther.size.width && tWay.y < aiOne.size.height &&
           -tWay.y < aiOther.size.height;
  };
  const auto& tHeads = Find({"otherplayersbet_node"})->children();
  ASSERT_EQ(tHeads.size(), 9u);
  for (const auto& tHead : tHeads) {
    const stage::Rect tBox = tHead->find("headiconimage")->screenBounds();
    EXPECT_TRUE(tHead->find("headnode")->shown());
    EXPECT_TRUE(tBox.origin.x >= 0 && tBox.origin.x + tBox.size.width <= miStage->visibleSize().width);
    EXPECT_TRUE(std::ranges::none_of(tTaken, [&](stage::Rect aiOther) { return tOverlap(tBox, aiOther); }));
    tTaken.push_back(tBox);
  }
}

TEST_F(CowboyScene, AWinIsNotShownAtTheNextPlayersHead) {
  Bet(2, BOY, 100'00);
  EnterBetting(true);
  Result(BOY_WINS, {BOY});
  Seconds(2.1f);
  ASSERT_EQ(Text({"sideseat1", "wintext"}), "+295");
  UserOf(ME).set_ltotalbets(1000'00);  // he takes that seat
  // The redraw gives the seat a new owner, and the text of the old one must go with him.
  AnswerRoomInfo(0, cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room()));
  Frames(2);
  EXPECT_EQ(Text({"sideseat1", "wintext"}), "-");
}

TEST_F(CowboyScene, InLandscapeTheTopPlayersSitBesideTheCellsAndArePaidThere) {
  Start({1080, 1920});
  miHost.miHead = stage::loadFrame("cowboypoker/common/coin.png");
  UserOf(2).mutable_stuserbaseinfonet()->set_strcover("http://heads/2");
  UserOf(2).mutable_stuserbaseinfonet()->set_strcoverframe("http://frames/2");
  // User 2 leads by total bets, from the fixture; this win puts user 3 at the head of the other
  // column.
  UserOf(3).set_iwintimes(1);
  Bet(3, COW, 1'00);
  EnterBetting(true);
  EXPECT_TRUE(HasPicture({"sideseat1", "badge_image"}, Word("COWBOY_DAFUHAO_IMAGE")));
  EXPECT_TRUE(HasPicture({"sideseat1", "headiconimage"}, "cowboypoker/common/coin.png"));
  EXPECT_EQ(Find({"sideseat1", "headiconimage"})->children().size(), 1u);
  EXPECT_TRUE(HasPicture({"sideseat5", "badge_image"}, Word("COWBOY_SHENSUANZI_IMAGE")));
  EXPECT_TRUE(Shows({"sideseat6", "dummyicon"}));
  EXPECT_EQ(Coins().back()->color(), (stage::Color{250, 200, 200}));

  Bet(2, BOY, 100'00);
  Batch();
  const stage::Rect tSeat = Find({"sideseat1", "bg"})->screenBounds();
  // The same coin is followed from here through the payout. It starts at the bettor's seat, has
  // left it after 1.1 seconds and is back there 1.93 seconds after the result, just before the
  // text tells the win.
  const stage::Node& tCoin = *Coins().front();
  EXPECT_TRUE(tSeat.contains(tCoin.parent()->toScreen(tCoin.position())));
  Seconds(1.1f);
  EXPECT_FALSE(tSeat.contains(tCoin.parent()->toScreen(tCoin.position())));
  Result(BOY_WINS, {BOY});
  Seconds(1.93f);
  ASSERT_EQ(Coins().size(), 2u);
  EXPECT_TRUE(tSeat.contains(tCoin.parent()->toScreen(tCoin.position())));
  Seconds(0.1f);
  EXPECT_EQ(Text({"sideseat1", "wintext"}), "+295");
  EXPECT_EQ(Text({"sideseat5", "wintext"}), "-");
  Seconds(2);
  EXPECT_EQ(Text({"sideseat1", "wintext"}), "-");

  UserOf(ME).set_ltotalbets(5);  // who has neither picture nor frame
  NextBetting();
  EXPECT_TRUE(
      HasPicture({"sideseat1", "headiconimage"}, "game/game_layer/common/ic_game_defaulthead_man-i6p.png"));
  // The child was the frame. User 2's must not stay behind on the seat that he has lost.
  EXPECT_TRUE(Find({"sideseat1", "headiconimage"})->children().empty());
  EXPECT_TRUE(HasPicture({"selfseat", "shensuanzinode"}, Word("COWBOY_DAFUHAO_IMAGE")));
}

TEST_F(CowboyScene, OnATurnedTabletTheBoardHidesNoHandAndEveryHeadIsWhole) {
  Start({1536, 2048});
  EnterBetting(true);
  const auto tCard = [this](std::string_view aiHolder, bool aiIsLast) {
    const auto& tCards = Find({aiHolder})->children();
    return (aiIsLast ? tCards.back() : tCards.front())->find("backimage")->screenBounds();
  };
  const auto tRight = [](stage::Rect aiPlace) { return aiPlace.origin.x + aiPlace.size.width; };
  EXPECT_LT(tRight(tCard("boycard_node", true)), tCard("publiccard_node", false).origin.x);
  EXPECT_LT(tRight(tCard("publiccard_node", true)), tCard("cowcard_node", false).origin.x);
  EXPECT_GT(Find({"selfseat", "headbutton"})->screenBounds().origin.x, 0);
  EXPECT_GT(Find({"sideseat1", "bg"})->screenBounds().origin.x, 0);
  EXPECT_LT(tRight(Find({"sideseat5", "bg"})->screenBounds()), miStage->visibleSize().width);
}

TEST_F(CowboyScene, AChangedPictureReachesTheHeadsOfThatUserOnly) {
  const std::string tOld = "cowboypoker/common/coin.png", tNew = "cowboypoker/common/dot_win.png";
  Start({1080, 1920});
  miHost.miHead = stage::loadFrame(tOld);
  // Both have the same address, so the picture can't tell whose head is to change; the uuid in the
  // callback does.
  for (const std::int64_t tUuid : {ME, std::int64_t{2}}) {
    UserOf(tUuid).mutable_stuserbaseinfonet()->set_strcover("http://heads/1");
    UserOf(tUuid).mutable_stuserbaseinfonet()->set_strcoverframe("http://frames/1");
  }
  EnterBetting();
  Bet(2, BOY, 1'00);
  Batch();
  Frames(2);
  miHost.miHead = stage::loadFrame(tNew);
  miHost.Callback("UpdateHeadImghandler", {std::int64_t{2}});
  EXPECT_TRUE(HasPicture({"otherplayersbet_node", "headiconimage"}, tNew));
  EXPECT_TRUE(HasPicture({"selfseat", "headiconimage"}, tOld));
  miHost.Callback("UpdateHeadImghandler", {ME});
  EXPECT_TRUE(HasPicture({"selfseat", "headiconimage"}, tNew));
  // The one child is the frame; a second would mean that the change had put another on top.
  EXPECT_EQ(Find({"selfseat", "headiconimage"})->children().size(), 1u);
}

TEST_F(CowboyScene, TopPlayersAreChosenInTurns) {
  miRoom.clear_vcowboyusergameinfonet();
  for (const int tUuid : {3, 5, 1, 4, 2}) {
    UserOf(tUuid).set_ltotalbets(10 - tUuid);
    UserOf(tUuid).set_iwintimes(10 - tUuid);
    UserOf(tUuid).set_ibettimes(10);
  }
  const auto tChosen = [&] {
    std::string tText;
    const auto [tRich, tWinRate] = cowboy::ChooseTopPlayers(miRoom);
    for (const auto& tColumn : {tRich, tWinRate}) {
      for (const auto* tUser : tColumn) tText += std::to_string(tUser->stuserbaseinfonet().uuid());
      tText += ' ';
    }
    return tText;
  };
  // The columns pick in turns from those not yet chosen: 1 by total bets, 2 by win rate, then 3, 4
  // and 5. The order in the room doesn't matter.
  EXPECT_EQ(tChosen(), "135 24 ");
  UserOf(5).set_ibettimes(0);
  // Five wins with no bets put 5 first by win rate, so the turns go 1, 5, 2, 3, 4.
  EXPECT_EQ(tChosen(), "124 53 ");
}

TEST_F(CowboyScene, ATotalNeverGoesDownWithinAHand) {
  Bet(2, COW, 12'50);
  EnterBetting();
  // The room's total shrinks to 0.01 while 12.5 is on show; the label keeps the larger one until
  // the next hand.
  miRoom.mutable_stcowboybetinfos()->mutable_vcowboybetinfo(0)->set_lbet(1);
  Bet(2, BOY, 20'00);  // so that the push isn't older as a whole
  Batch();
  EXPECT_EQ(Label(COW, "allbetnum"), "12.5");
  NextBetting();
  EXPECT_EQ(Label(COW, "allbetnum"), "-");
}

TEST_F(CowboyScene, TheOwnAmountGoesDownOnlyInARedraw) {
  Bet(ME, BOY, 30'00);
  EnterBetting();
  UserOf(ME).mutable_stcowboybetinfos()->mutable_vcowboybetinfo(0)->set_lbet(10'00);
  Bet(ME, COW, 20'00);  // so that the push isn't older as a whole
  Batch();
  // A push doesn't lower the own amount. The room that the client asked for redraws the scene and
  // brings the 10.
  EXPECT_EQ(Label(BOY, "mybetnum"), "30");
  AnswerRoomInfo(0, cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room()));
  EXPECT_EQ(Label(BOY, "mybetnum"), "10");
}

TEST_F(CowboyScene, ARedrawCancelsThePayoutThatWasPending) {
  EnterBetting();
  Result(BOY_WINS, {BOY});
  // The payout ends about two seconds after the result, so the redraw falls into it. Left running,
  // it would bring its coins and win frame into the next hand.
  Seconds(1.1f);
  NextHand();
  SetState(GAME_STATE_BETTING);
  Bet(ME, COW, 1'00);
  AnswerRoomInfo();
  Seconds(2);
  EXPECT_EQ(Coins().size(), 1u);
  EXPECT_EQ(Label(COW, "mybetnum"), "1");
  EXPECT_TRUE(Shows({"cowboy"}));
  EXPECT_FALSE(Shows({"winframe1"}));
}

TEST_F(CowboyScene, TheRareCellsAndABigWinFillTheScreenButNotInARedraw) {
  // Odds are in hundredths: 200 on a bet of 1000 wins 2000.
  for (auto& tTerms : *Base().mutable_stcowboyoddsandlimitinfos()->mutable_vcowboyoddsandlimitinfo())
    tTerms.set_iodd(200);
  Bet(ME, BOY, 1000'00);
  EnterBetting();
  Settle("Ac Ad 7c 4d 2s Ah As 8s 3h", {BOY, ACES, QUADS});
  UserOf(ME).set_lremainchip(20000'00);
  Announce();
  Seconds(1.6f);
  EXPECT_EQ(Tip(BOY), "+2000");
  for (const char* tName : {"anim_doubleace", "anim_bigwin248", "anim_mybigwin", "winframe7"})
    EXPECT_TRUE(Shows({tName}));
  EXPECT_FLOAT_EQ(Find({"anim_bigwin248"})->position().y, 0.2f * 2208);
  // The same result now comes by a room: the tips are drawn again, the big animations are not.
  AnswerRoomInfo();
  Seconds(0.6f);
  for (const char* tName : {"anim_doubleace", "anim_bigwin248", "anim_mybigwin"})
    EXPECT_FALSE(Shows({tName}));
  EXPECT_EQ(Tip(BOY), "+2000");
}

TEST_F(CowboyScene, AStreakShowsFromTwoWinsOnAndOutlastsAHandWithoutBets) {
  Enter();
  for (const auto& [tBet, tShown] : {std::pair{BOY, "-"}, {BOY, "2"}, {TIE, "2"}, {BOY, "3"}, {COW, "-"}}) {
    NextBetting();
    // TIE stands for a hand without a bet. The streak must outlast it and the redraw for the new
    // window.
    if (tBet == TIE) {
      miStage->setFrameSize({1536, 2048});  // as a phone that is unfolded
      Frames(2);
      EXPECT_EQ(Text({"continouswinnum"}), "2");
    } else {
      ClickCell(tBet), AcceptLast();
    }
    Result(BOY_WINS, {BOY});
    Seconds(2.1f);
    EXPECT_EQ(Text({"continouswinnum"}), tShown);
  }
}

// The app was away when the hand ended.
TEST_F(CowboyScene, AStreakGoesOnWithAResultThatARedrawShowsAndEndsWithOneThatNobodySaw) {
  EnterBetting();
  for (const auto& [tBet, tShown] : {std::pair{BOY, "-"}, {BOY, "2"}, {COW, "-"}, {BOY, "-"}, {BOY, "2"}}) {
    ClickCell(tBet), AcceptLast();
    Settle(BOY_WINS, {BOY});
    // The second room tells of the same result and must not lengthen the streak.
    for (int i = 0; i < 2; ++i) AnswerRoomInfo(), Seconds(2.1f);
    EXPECT_EQ(Text({"continouswinnum"}), tShown);
    NextBetting();
  }
  ClickCell(COW), AcceptLast();
  // The scene never learns how this hand ended, so the streak of 2 is given up, and the next win
  // counts as a first one, not a third.
  NextHand(), SetState(GAME_STATE_BETTING);
  AnswerRoomInfo();
  EXPECT_EQ(Text({"continouswinnum"}), "-");
  ClickCell(BOY), AcceptLast();
  Result(BOY_WINS, {BOY}), Seconds(2.1f);
  EXPECT_EQ(Text({"continouswinnum"}), "-");
}

TEST_F(CowboyScene, AWinThatARoomTellsBeforeItsPushCountsOnceTowardsTheStreak) {
  EnterBetting();
  ClickCell(BOY), AcceptLast();
  Settle(BOY_WINS, {BOY});
  AnswerRoomInfo(), Frames(2);
  // The push repeats the result that the room has shown. Counted again, it would make a streak of
  // 2.
  Push(GAME_STATE_RESULT), Seconds(3);
  EXPECT_EQ(Text({"continouswinnum"}), "-");
}

TEST_F(CowboyScene, TheOwnWinStaysOnShowWhoeverJoinsAndWhateverOlderRoomComes) {
  EnterBetting();
  ClickCell(BOY), AcceptLast();
  const std::int64_t tAsked = cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room());
  // This room is made before the result and received after it, so it knows of no win.
  const auto tOlder = AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>();
  Result(BOY_WINS, {BOY});
  Seconds(2.1f);
  const std::function<void()> tNews[] = {
      [&] { OtherJoins(20); }, [&] { Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tOlder, tAsked); }};
  for (const auto& tTell : tNews) {
    tTell(), Frames(2);
    EXPECT_EQ(Text({"selfseat", "wintext"}), "+1.95");
  }
  NextBetting();
  EXPECT_EQ(Text({"selfseat", "wintext"}), "-");
}

TEST_F(CowboyScene, TheOwnChipsTellNoWinBeforeTheCardsWhoeverComesOrGoes) {
  UserOf(ME).set_lremainchip(1'00);
  EnterBetting();
  ClickCell(BOY), AcceptLast();
  Result(BOY_WINS, {BOY});
  // The room already holds the paid 2.95 while the cards are still turning. The stack must stay at
  // 0, and the bet button disabled with it, until the coins have arrived.
  for (const int tNews : {Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP}) {
    Pay(20, 1'00), Tell(tNews, 20), Frames(2);
    EXPECT_EQ(Text({"selfseat", "stacktext"}), "0");
    EXPECT_FALSE(static_cast<const stage::CheckBox&>(*Find({"betgear1", "betgear_button"})).enabled());
  }
  Seconds(2.1f);
  EXPECT_EQ(Text({"selfseat", "stacktext"}), "2.95");
}

TEST_F(CowboyScene, TheOwnWinWaitsForItsCoinsAlsoWhenTheWindowChanges) {
  UserOf(ME).set_lremainchip(1'00);
  EnterBetting();
  ClickCell(BOY), AcceptLast();
  Result(BOY_WINS, {BOY});
  miStage->setFrameSize({1536, 2048});
  // Right after the redraw the win is still on its way; a stack taken from the room here would
  // give it away.
  Frames(2);
  EXPECT_EQ(Text({"selfseat", "stacktext"}), "0");
  Seconds(1.1f);
  EXPECT_EQ(Text({"selfseat", "stacktext"}), "2.95");
}

TEST_F(CowboyScene, NewsOfUsersDuringAResultDelaysNotTheNextDeal) {
  EnterBetting();
  ClickCell(BOY), AcceptLast();
  Result(BOY_WINS, {BOY});
  Pay(2, 500'00);
  // The result goes on past this push. Were it begun again, the next deal would start late and the
  // first table card wouldn't be up after 3.2 seconds.
  Push(GAME_STATE_RESULT, false), Seconds(4.1f);
  EXPECT_EQ(Text({"selfseat", "wintext"}), "+1.95");
  NextHand();
  Push(GAME_STATE_PREFLOP), Seconds(3.2f);
  EXPECT_EQ(ShownCards(), "bb Fbbbb bb");
}

TEST_F(CowboyScene, ABustPlaysOnceAndItsDialogLeavesTheTable) {
  Settle(BOY_WINS, {BOY});
  miRoom.set_isboom(1);
  Enter();
  EXPECT_EQ(stage::music(), Word("COWBOY_AUDIO_BG"));
  Seconds(5.4f);
  EXPECT_TRUE(Shows({"bankruptstamp"}));
  EXPECT_TRUE(miOpened.empty());
  Seconds(3);
  ASSERT_EQ(miOpened.size(), 1u);
  const Question& tDialog = *miOpened.front().miData.as<Question>();
  EXPECT_EQ(tDialog.aiText, Word("STR_TEXT_DEALER_DEAD"));
  EXPECT_EQ(stage::music(), "");
  // The dialog's answer is what leaves the table: it removes the desk and tells the host once.
  tDialog.aiFunc();
  Frames(2);
  EXPECT_FALSE(G_Hub->GetGameDesk(ROOM));
  EXPECT_EQ(std::ranges::count(miHost.miCalls, "StopGame 0 "), 1);
}

TEST_F(CowboyScene, OpensWithTheChosenBackgroundAndItsSummaryOpensTheTrends) {
  stage::setPreference("cowboybg", "red");
  Enter();
  EXPECT_TRUE(HasPicture({"framepanel", "backimage"}, "cowboypoker/common/bg_below.png"));
  Click({"btn_trendmap"});
  Frames(2);
  ASSERT_EQ(miOpened.size(), 1u);
  EXPECT_EQ(miOpened.front().miPagName, "cowboytrendstatisticspag");
}

// If a push has overtaken the room that the client asked for, that room is the older one, and redraws
// nothing.
TEST_F(CowboyScene, RecordsThatMissedTheirAnswersAskAgainAlsoWhenAPushOvertakesTheRoom) {
  for (const auto& [tButton, tAsks] : {std::pair{"btn_trendmap", Cmd_CSGetCowBoyRoadMap},
                                       {"reviewbutton", Cmd_CSGetCowBoyUpperBoardReview},
                                       {"notebutton", Cmd_CSGetCowBoyStandByList}}) {
    EnterBetting();
    Click({tButton});
    Seconds(0.3f);
    ASSERT_EQ(CountSent(tAsks), 1) << tButton;
    GoAwayAndComeBack();
    const auto tRoom = AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>();
    Bet(2, COW, 1'00), Batch();
    Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tRoom,
            miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).back());
    Frames(2);
    EXPECT_EQ(CountSent(tAsks), 2) << tButton;
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

TEST_F(CowboyScene, AJumpIsCoveredForASecondAndWinnersAreAnnouncedAfterThree) {
  EnterBetting();
  std::string tLoading;
  Desk().GetEventMgr().AddListen(PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG, [&](Event& aiEvent) {
    tLoading = aiEvent.miData.as<ShowOrHide>()->miIsShow ? "shown" : "hidden";
    return 0;
  });
  // The table was at hand 10, so 12 skips one.
  miRoom.set_ihandid(12);
  Announce();
  for (int i = 0; i < 2; ++i) {
    Desk().GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_ACTION_GAME_WIN_JACKPOT_MSG, {}, cowboy::Marquee{}});
  }
  Seconds(0.9f);
  EXPECT_EQ(tLoading, "shown");
  Seconds(0.2f);
  EXPECT_EQ(tLoading, "hidden");
  // 0.9 + 0.2 + 1.8 make 2.9 seconds, just short of the three.
  Seconds(1.8f);
  EXPECT_TRUE(miOpened.empty());
  Seconds(0.2f);
  EXPECT_EQ(miOpened.size(), 1u);  // the second waits in the marquee
}

TEST_F(CowboyScene, TheHiddenBankerButtonFitsItsCaptionAndTheSpareLayoutsAreWhole) {
  Enter();
  EXPECT_FALSE(Shows({"rushbankerbtn"}));
  const stage::Node& tCaption = *Find({"rushbanker_text"});
  // The width follows the caption even while the button is hidden, with 102 besides the text.
  EXPECT_FLOAT_EQ(Find({"rushbankerbtn"})->size().width, tCaption.size().width + 102);
  for (const auto& [tLayout, tWidget] : {std::pair{"MAINSCENE_DESKDATANODE", "datapanel"},
                                         {"MAINSCENE_OTHERVOICENODE", "othernametext"},
                                         {"MAINSCENE_STARTNODE", "startbutton"}}) {
    EXPECT_TRUE(stage::loadLayout(Desk().LayoutModule(tLayout)).find(tWidget)) << tLayout;
  }
}

}  // namespace

}  // namespace tableclient
