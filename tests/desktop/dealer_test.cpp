// What the stud dealer makes of a hand, and of what a client sends.
#include <random>
#include <set>

#include "player.h"

namespace tableclient {

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;

namespace {

// Antes, sometimes with the side bet, raises two hands of three, and buys in again.
void PlayByRule(Player& aiPlayer) {
  // Called after each frame with whatever state the user is in, and does nothing when there is
  // nothing to decide. The choice hangs on the hand's number alone: hand 7 antes 20 with a side
  // bet of 5 and raises to 60, hand 8 raises without the side bet, hand 9 has the side bet but
  // folds.
  const auto tSelf = aiPlayer.GetSelf();
  const auto tHandId = aiPlayer.miRoom.lgamehandid();
  if (tSelf.ecrbusergamestate() == CRB_USER_GAME_STATE_BETTING) {
    aiPlayer.Act(CRB_GAME_ACT_TYPE_BET, 20, tHandId % 2 ? 5 : 0);
  } else if (tSelf.ecrbusergamestate() == CRB_USER_GAME_STATE_CHECK) {
    tHandId % 3 ? aiPlayer.Act(CRB_GAME_ACT_TYPE_RAISE, 3 * tSelf.lbetstacks())
                : aiPlayer.Act(CRB_GAME_ACT_TYPE_FOLD);
  } else if (tSelf.binprebuyin()) {
    aiPlayer.BuyIn();
  }
}

TEST(Dealer, ChipsAddUpOverTenThousandHands) {
  Player tPlayer(7);
  std::map<std::int64_t, std::int64_t> tStacks;  // by user, as the bets opened
  std::int64_t tPool = 0;
  int tHands = 0, tOwnHands = 0, tPoolWins = 0;
  // Runs from within Frame for each push of the room. It notes the stacks and the pool when the
  // bets open and settles them against the result of the same hand.
  tPlayer.miOnPush = [&](const SCCrbGameRoomStateChange& aiPush) {
    const auto& tRoom = aiPush.stcrbgameroominfo();
    // Pushes within a state are passed over, so that no hand is counted twice.
    if (!tRoom.bstatechange()) return;
    if (tRoom.ecrbroomgamestate() == CRB_ROOM_GAME_STATE_GAME_BET) {
      tPool = tRoom.stcrbpoolinfo().lpotnum();
      for (const auto& tSeat : tRoom.vcrbusergameinfonet())
        tStacks[tSeat.stuserinfo().uuid()] = tSeat.lremainstacks();
    }
    if (tRoom.ecrbroomgamestate() != CRB_ROOM_GAME_STATE_GAME_RESULT) return;
    std::int64_t tSum = 0;
    for (const auto& tSeat : tRoom.vcrbusergameinfonet()) {
      // Added before the seat can be skipped, as the results of all seats must cancel out, the
      // dealer's included.
      tSum += tSeat.lgameresultstacks();
      if (tSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_WAIT) continue;  // came in mid-hand
      // Side bets go into the pool and jackpots come out of it, apart from the game's own result.
      tPool += tSeat.lpotantenum() - tSeat.lwinpoolnum();
      tPoolWins += tSeat.bwinpool();
      tOwnHands += tSeat.stuserinfo().uuid() == Player::UUID && tSeat.lbetstacks() > 0;
      // For example, 1000 chips, a lost raise to 60 and a lost side bet of 5 leave 1000 - 60 + 0 -
      // 5 = 935. A failed ASSERT leaves only this lambda, which is why the loop below asks for
      // fatal failures.
      ASSERT_EQ(tSeat.lremainstacks(), tStacks[tSeat.stuserinfo().uuid()] + tSeat.lgameresultstacks() +
                                           tSeat.lwinpoolnum() - tSeat.lpotantenum())
          << "hand " << tRoom.lgamehandid() << ", " << tSeat.stuserinfo().strnick();
    }
    ASSERT_EQ(tSum, 0) << "hand " << tRoom.lgamehandid();
    ASSERT_EQ(tPool, tRoom.stcrbpoolinfo().lpotnum()) << "hand " << tRoom.lgamehandid();
    ++tHands;
  };
  tPlayer.JoinHand();
  while (tHands < 10'000 && !HasFatalFailure()) {
    tPlayer.Frame();
    PlayByRule(tPlayer);
  }
  // The user may miss a few hands, but has to have bet in nearly all of them for the sums to say
  // something about a player's bets.
  EXPECT_GT(tOwnHands, 9'900);
  // Enough jackpots must have been paid for the pool's sum to be tested in both directions.
  EXPECT_GT(tPoolWins, 100);
}

TEST(Dealer, LeadsAHandThroughItsStates) {
  Player tPlayer;
  std::map<int, std::int64_t> tTimes;
  tPlayer.Enter();
  tPlayer.Frame();
  // Entering alone starts no hand, and the room waits until the user has sat down and bought in.
  EXPECT_EQ(
      tPlayer.Get<SCEnterCrbGameRoomRsp>(Cmd_SCEnterCrbGameRoomRsp).stcrbgameroominfo().ecrbroomgamestate(),
      CRB_ROOM_GAME_STATE_GAME_WAIT);
  tPlayer.SitDown();
  tPlayer.BuyIn();
  tPlayer.Frame();
  tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_WAIT);

  std::vector<int> tStates;
  // Set only now, so the list of states begins with the hand that follows.
  tPlayer.miOnPush = [&](const SCCrbGameRoomStateChange& aiPush) {
    const auto& tRoom = aiPush.stcrbgameroominfo();
    const int tState = tRoom.ecrbroomgamestate();
    if (tRoom.bstatechange()) {
      tStates.push_back(tState);
      tTimes[tState] = tPlayer.miClock;
    }
    // The first acting user is the dealer from the deal on, and nobody's cards show before they must.
    if (tRoom.bstatechange() && tState >= CRB_ROOM_GAME_STATE_GAME_CHECK) {
      EXPECT_EQ(aiPush.vuuid(0), tRoom.vcrbusergameinfonet(0).stuserinfo().uuid());
    }
    for (const auto& tSeat : tRoom.vcrbusergameinfonet()) {
      const bool tIsOwn = tSeat.stuserinfo().uuid() == Player::UUID;
      // From the result on, the cards of the user, the dealer and those who raised are open, while
      // those who folded stay hidden. Before that, only the user's own are sent, and only while
      // the users decide on their raise.
      const bool tIsShown = tState >= CRB_ROOM_GAME_STATE_GAME_RESULT
                                ? tIsOwn || tSeat.bgameroledealer() || tSeat.lraisestacks() > 0
                                : tIsOwn && tState == CRB_ROOM_GAME_STATE_GAME_CHECK;
      EXPECT_EQ(tSeat.vcurrenthands_size(), tIsShown ? 5 : 0)
          << "state " << tState << ", " << tSeat.stuserinfo().strnick();
    }
  };
  tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_BET);
  tPlayer.Act(CRB_GAME_ACT_TYPE_BET, 20, 5);
  tPlayer.Frame();
  EXPECT_EQ(tPlayer.GetSelf().ecrbusergamestate(), CRB_USER_GAME_STATE_BETED);
  // The buy-in of 1000 less the ante of 20 and the side bet of 5.
  EXPECT_EQ(tPlayer.GetSelf().lremainstacks(), 975);
  tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_CHECK);
  tPlayer.Act(CRB_GAME_ACT_TYPE_RAISE, 60);
  tPlayer.Frame();
  EXPECT_EQ(tPlayer.GetSelf().lraisestacks(), 60);
  // The raise of 60 includes the 20 already bet, so only 40 more are taken: 975 - 40 = 935.
  EXPECT_EQ(tPlayer.GetSelf().lremainstacks(), 935);
  tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_RESULT);
  const auto tHouse = tPlayer.miRoom.vcrbusergameinfonet(0);
  // The dealer's open card is the last of the five, and it must not change when the others are
  // turned.
  EXPECT_EQ(tHouse.vcurrenthands(4), tHouse.ishowdealcard());
  tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_WAIT);

  // Each state is announced once and in order, and the room ends where it began, waiting.
  EXPECT_EQ(tStates, (std::vector<int>{2, 3, 4, 5, 6, 1}));
  // The length of this state is checked only from below, while the two that follow last a fixed
  // time.
  EXPECT_GE(tTimes[CRB_ROOM_GAME_STATE_GAME_RESULT] - tTimes[CRB_ROOM_GAME_STATE_GAME_CHECK], 3000);
  EXPECT_EQ(tTimes[CRB_ROOM_GAME_STATE_GAME_OVER] - tTimes[CRB_ROOM_GAME_STATE_GAME_RESULT], 6000);
  EXPECT_EQ(tTimes[CRB_ROOM_GAME_STATE_GAME_WAIT] - tTimes[CRB_ROOM_GAME_STATE_GAME_OVER], 3000);
}

TEST(Dealer, FoldsForWhoIsTooLate) {
  Player tPlayer;
  tPlayer.JoinHand();
  // Read before the extra time is bought, so that its price can be checked at the end.
  const std::int64_t tDiamonds = tPlayer.miClub.GetWallets().GetDiamonds();
  Tavorin_pb::CSUseDelayItem tDelay;
  // The purchase belongs to this one decision, and the same message is sent again below, after the
  // decision has passed.
  tDelay.set_lbettingid(tPlayer.GetSelf().lbettingid());
  tPlayer.Send(Cmd_CSUseDelayItem, tDelay);
  tPlayer.Wait(29'000);  // of fifteen seconds, and fifteen bought
  EXPECT_EQ(tPlayer.Get<Tavorin_pb::SCUseDelayItemRsp>(Cmd_SCUseDelayItemRsp).idelaylong(), 15);
  EXPECT_EQ(tPlayer.GetSelf().ecrbusergamestate(), CRB_USER_GAME_STATE_BETTING);
  // With this the thirty seconds are full, so the fold falls between the 29th and the 30th.
  tPlayer.Wait(1'000);
  EXPECT_EQ(tPlayer.GetSelf().ecrbusergamestate(), CRB_USER_GAME_STATE_FOLD);
  // Only the user has been folded, and the room is still taking the bets of others.
  EXPECT_EQ(tPlayer.miRoom.ecrbroomgamestate(), CRB_ROOM_GAME_STATE_GAME_BET);

  tPlayer.Act(CRB_GAME_ACT_TYPE_BET, 20);
  tPlayer.Frame();
  EXPECT_EQ(tPlayer.Get<SCCrbGameActionRsp>(Cmd_SCCrbGameActionRsp).eerrcode(),
            TavorinCommon_pb::ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  tPlayer.Send(Cmd_CSUseDelayItem, tDelay);  // costs nothing, as there is nothing left to decide
  // The price has been taken once, although the item was asked for twice.
  EXPECT_EQ(tPlayer.miClub.GetWallets().GetDiamonds(), tDiamonds - tPlayer.GetSelf().idelaycost());
}

TEST(Dealer, RefusesWhatTheTableDoesNotAllow) {
  Player tPlayer;
  tPlayer.JoinHand();
  struct Case {
    std::int64_t miAnte, miPotAnte;
  };
  // 19 and 201 lie just outside the antes allowed, and 4 is no valid side bet even with the
  // highest ante. Half of INT64_MAX would overflow in any sum that triples the bet, so it has to
  // be refused before such a sum is made. All cases share one turn, as a refused bet leaves the
  // user free to try again.
  for (const auto& [tAnte, tPotAnte] :
       {Case{19, 0}, {201, 0}, {-20, 0}, {200, 4}, {20, -5}, {INT64_MAX / 2, 5}}) {
    tPlayer.Act(CRB_GAME_ACT_TYPE_BET, tAnte, tPotAnte);
    tPlayer.Frame();
    EXPECT_EQ(tPlayer.Get<SCCrbGameActionRsp>(Cmd_SCCrbGameActionRsp).eerrcode(),
              TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT)
        << tAnte << " with " << tPotAnte;
  }
  EXPECT_EQ(tPlayer.GetSelf().lremainstacks(), 1000);
  // A negative buy-in must not be a way to take chips off the table.
  tPlayer.BuyIn(-1000);
  tPlayer.Frame();
  EXPECT_NE(tPlayer.Get<SCCrbBuyBuyInRsp>(Cmd_SCCrbBuyBuyInRsp).eerrcode(), 0);
}

TEST(Dealer, LetsAPlayerLeaveInEveryState) {
  for (int tState = CRB_ROOM_GAME_STATE_GAME_WAIT; tState <= CRB_ROOM_GAME_STATE_GAME_OVER; ++tState) {
    SCOPED_TRACE(tState);
    Player tPlayer(3);
    tPlayer.JoinHand();
    tPlayer.Act(CRB_GAME_ACT_TYPE_BET, 20);
    // Betting is where the user already is, and the raise is possible only while the room is in
    // the check state. For every other state the user raises first and then the hand is played on
    // until that state comes.
    if (tState != CRB_ROOM_GAME_STATE_GAME_BET) {
      tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_CHECK);
      if (tState != CRB_ROOM_GAME_STATE_GAME_CHECK) {
        tPlayer.Act(CRB_GAME_ACT_TYPE_RAISE, 60);
        tPlayer.WaitFor(tState);
      }
    }
    tPlayer.Send(Cmd_CSStandUp, Tavorin_pb::CSStandUp());
    tPlayer.Frame();
    const auto tMsg = tPlayer.Get<SCSystemCrbGameRoomMsg>(Cmd_SCSystemCrbGameRoomMsg).vmsgs(0);
    EXPECT_EQ(tMsg.egamemessagetype(), Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP);
    EXPECT_EQ(tMsg.stfromuser().stuserinfo().uuid(), Player::UUID);
    // The message names the seat by its position, and the room sent along must already show it
    // empty.
    EXPECT_EQ(tMsg.stcrbgameroominfo().vcrbusergameinfonet(tMsg.ipos()).stuserinfo().uuid(), 0);
    // Where the dealer counts the chips, and throws if some are missing.
    for (int tHand = 0; tHand < 3; ++tHand) tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_RESULT);
  }
}

// The client shows that number as it comes, while all other amounts of such a room are hundredths.
TEST(Dealer, TellsAJackpotOfACreditRoomInWholeChips) {
  Player tPlayer(1, RoomKind::League);
  // The user only looks on, and the hands of the club's players go on until one of them wins from
  // the pool.
  tPlayer.Enter();
  std::int64_t tWon = 0, tTold = 0;
  while (tWon == 0) {
    tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_OVER);
    for (const auto& tSeat : tPlayer.miRoom.vcrbusergameinfonet()) tWon += tSeat.lwinpoolnum();
  }
  const auto tMsg = tPlayer.Get<SCSystemCrbGameRoomMsg>(Cmd_SCSystemCrbGameRoomMsg).vmsgs(0);
  // The winners are added up, as several may share one hand. Seats that hold 12,300 hundredths in
  // all must be told as 123 chips.
  for (const auto& tWinner : tMsg.vpoolwinners()) tTold += tWinner.lwinnum();
  EXPECT_EQ(tTold * 100, tWon);
}

TEST(Dealer, GivesTheRoomAsItStandsAfterAReconnect) {
  Player tPlayer;
  tPlayer.JoinHand();
  tPlayer.Act(CRB_GAME_ACT_TYPE_BET, 20);
  for (int tState = CRB_ROOM_GAME_STATE_GAME_WAIT; tState <= CRB_ROOM_GAME_STATE_GAME_OVER; ++tState) {
    tPlayer.WaitFor(tState);
    // By now a new hand has begun, and without a bet of its own the user would not take part in
    // the states that follow.
    if (tState == CRB_ROOM_GAME_STATE_GAME_BET) tPlayer.Act(CRB_GAME_ACT_TYPE_BET, 20);
    tPlayer.Frame();
    tPlayer.miClub.Reconnect();
    tPlayer.Send(Cmd_CSGetCrbGameRoomInfoByRoomId, CSGetCrbGameRoomInfoByRoomId());
    tPlayer.Frame();
    // The code has to be present in the answer, even where its value is zero.
    EXPECT_TRUE(tPlayer.Get<Tavorin_pb::SCReconnectRsp>(Cmd_SCReconnectRsp).has_eerrcode());
    // Compared as bytes, so a difference in any field of the room fails, also in those no other
    // test looks at.
    EXPECT_EQ(tPlayer.Get<SCGetCrbGameRoomInfoByRoomIdRsp>(Cmd_SCGetCrbGameRoomInfoByRoomIdRsp)
                  .stcrbgameroominfo()
                  .SerializeAsString(),
              tPlayer.miRoom.SerializeAsString())
        << tState;
  }
}

TEST(Dealer, MovesTheTimesOfATurnByAPause) {
  Player tPlayer;
  tPlayer.JoinHand();
  const auto tActTime = tPlayer.GetSelf().lacttime();
  CSPauseCrbGame tPause;
  tPause.set_bpausegame(1);
  tPlayer.Send(Cmd_CSPauseCrbGame, tPause);
  // Four times the fifteen seconds that a turn lasts, so the user would have been folded long ago
  // if the time went on.
  tPlayer.Wait(60'000);
  EXPECT_EQ(tPlayer.GetSelf().ecrbusergamestate(), CRB_USER_GAME_STATE_BETTING);
  tPause.set_bpausegame(0);
  tPlayer.Send(Cmd_CSPauseCrbGame, tPause);
  tPlayer.Wait(10'000);
  EXPECT_EQ(tPlayer.GetSelf().ecrbusergamestate(), CRB_USER_GAME_STATE_BETTING);
  // The end of the turn is moved by exactly the length of the pause, so the time left is the same
  // as before it.
  EXPECT_EQ(tPlayer.GetSelf().lplacingentertime(), tActTime + 60'000);
}

TEST(Dealer, OutlivesNonsense) {
  Player tPlayer;
  std::mt19937 tRandom(5);
  const auto* tCommands = Cmd_descriptor();
  tPlayer.JoinHand();
  for (int tRound = 0; tRound < 20'000; ++tRound) {
    // Chosen by index among the commands that exist, as their numbers need not be without gaps.
    const int tCommand = tCommands->value(static_cast<int>(tRandom() % tCommands->value_count()))->number();
    // The own user in the first field, then two fields of any number and value, as all requests begin.
    CSCrbGameAction tFields;
    tFields.set_uuid(Player::UUID);
    // The generator gives 32 bits without a sign, and taking off 2^31 spreads them evenly over
    // negative and positive numbers.
    tFields.set_lroomid(static_cast<std::int64_t>(tRandom()) - (1LL << 31));
    // From -2 to 9, so that negative values come up too.
    tFields.set_egameacttype(static_cast<int>(tRandom() % 12) - 2);
    std::string tBytes = tFields.SerializeAsString();
    // One message in four gets a byte overwritten, which may break the encoding itself and not
    // just a value.
    if (tRandom() % 4 == 0) tBytes[tRandom() % tBytes.size()] = static_cast<char>(tRandom());
    if (tCommand != Cmd_CSCancelGame) tPlayer.miClub.Request(tCommand, tBytes);
    tPlayer.Frame();
  }
  // The pause field is left at its default of zero, which resumes the game.
  CSPauseCrbGame tResume;
  tPlayer.Send(Cmd_CSPauseCrbGame, tResume);
  tPlayer.miStateTime = tPlayer.miClock;  // it may have been paused, or the user outside, for long
  tPlayer.Enter();
  // The table must still be able to play a hand to its result after all that.
  tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_RESULT);
}

TEST(Dealer, DealsTheSameCardsForASeed) {
  const auto tDeal = [](std::uint32_t aiSeed, int aiFolds) {
    Player tPlayer(aiSeed);
    tPlayer.JoinHand();
    // The user folds some hands before the one compared, to show that the cards depend on the seed
    // and not on how the user plays.
    for (int tFold = 0; tFold < aiFolds; ++tFold) {
      tPlayer.Act(CRB_GAME_ACT_TYPE_FOLD);
      tPlayer.WaitFor(CRB_ROOM_GAME_STATE_GAME_BET);
    }
    // Looks at the dealer's open card in the fourth hand, and waits until that card has been sent.
    while (tPlayer.miRoom.lgamehandid() < 4 || !tPlayer.miRoom.vcrbusergameinfonet(0).has_ishowdealcard()) {
      tPlayer.Frame();
    }
    return tPlayer.miRoom.vcrbusergameinfonet(0).ishowdealcard();
  };
  EXPECT_EQ(tDeal(1, 0), tDeal(1, 2));
  std::set<int> tCards;
  for (std::uint32_t tSeed = 1; tSeed < 10; ++tSeed) tCards.insert(tDeal(tSeed, 0));
  // Nine seeds may agree on a card by chance, so only more than three different ones are asked
  // for.
  EXPECT_GT(tCards.size(), 3u);
}

}  // namespace

}  // namespace tableclient
