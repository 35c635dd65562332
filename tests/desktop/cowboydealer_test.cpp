// The cowboy dealer's rules, and what it makes of the user's bets.
#include "desktop/cowboy/cowboydealer.h"

#include <gtest/gtest.h>

#include "desktop/club/cipher.h"
#include "desktop/club/readmessage.h"
#include "desktop/practicegames.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

namespace {

// The answer to a web request.
template <class Rsp, class Request>
Rsp Ask(Club& aiClub, int aiCommand, Request aiRequest) {
  aiRequest.set_uuid(aiClub.GetUuid());
  // 77 is an arbitrary sequence number that the answer has to carry back.
  aiClub.Request(aiCommand, aiRequest.SerializeAsString(), 77);
  // The clock is not moved, so only what is due at once comes out. The answer must be the first
  // message, and at() throws if there is none.
  const auto tPackage = ReadMessage<Package>(aiClub.Update(aiClub.GetClock()).at(0));
  EXPECT_EQ(tPackage.iseqno(), 77);
  // "key" is the first of the two keys that each club in these tests is made with, so a club with
  // another one could not be asked this way.
  return ReadMessage<Rsp>(Cipher(tPackage.body(), "key"));
}

TEST(CowboyRules, NameTheCellsThatWin) {
  // The cards of the board, the cowboy and the cowgirl, and the cells by their positions on the wire.
  struct Case {
    std::vector<int> miCards, miCells;
  };
  // The first five cards are the board, the next two the cowboy's, the last two the cowgirl's.
  // Card numbers run through a suit from ace to king, thirteen to a suit: 0 and 13 are two aces,
  // and 25, which is 13 + 12, is a king.
  const Case tCases[] = {
      {{2, 17, 32, 47, 11, 0, 13, 3, 22}, {1, 5, 6, 7}},  // a pair of aces counts as a pair too
      {{2, 17, 32, 47, 11, 14, 35, 0, 25}, {3, 4, 7}},    // an ace and a king are connected
      {{0, 9, 10, 11, 12, 14, 29, 15, 31}, {2, 11}},      // a royal flush on the board
      {{1, 14, 27, 5, 46, 18, 22, 8, 38}, {1, 4, 10}},    // suited, and a full house
  };
  for (const Case& tCase : tCases) {
    const auto tCells = cowboy::Judge(1, tCase.miCards).miReview.vwinbetposition();
    // The cells are compared as a list, so their order counts as well as their number.
    EXPECT_EQ(std::vector(tCells.begin(), tCells.end()), tCase.miCells);
  }
}

TEST(CowboyRules, LeaveTheBankAFewInAHundred) {
  const Club tClub({.miPastHands = 20'000}, {"key", "other key"}, GetPracticeGame("cowboy").miMakeDealer);
  const auto& tPast = tClub.GetDealer<CowboyDealer>().GetPast().GetHands();
  for (const cowboy::Cell& tCell : cowboy::GetCells()) {
    double tReturn = 0;
    for (const cowboy::Hand& tHand : tPast)
      tReturn += static_cast<double>(tHand.GetReturn(tCell.miPosition, 100));
    // The standard error of the mean return on 100 chips. A cell that pays o times the stake about
    // once in o hands has a variance near o, so at an odd of 400 over 20,000 hands the error is
    // 100 * sqrt(4 / 20000), about 1.4. The tolerance is then 1 + 3 * 1.4, about 5.2.
    const double tSpread = 100 * std::sqrt(tCell.miOdd / 100.0 / static_cast<double>(tPast.size()));
    EXPECT_NEAR(tReturn / static_cast<double>(tPast.size()), 96, 1 + 3 * tSpread) << tCell.miPosition;
  }
  // Of the rarest cells these hands show only a gross error. So two aces, at either side, are counted.
  const double tAces = 2 * 6 / 1326.0 - 6 / 1326.0 / 1225;
  // There are 1326 pairs of cards and 6 of them are aces. Both sides together give 12 / 1326, less
  // the cases where both hold aces, which would be counted twice: the other side then has the one
  // pair left out of 1225. That makes about 0.00905. The 100 is the stake, which comes back on top
  // of the odd.
  EXPECT_NEAR(tAces * (100 + cowboy::FindCell(BET_POSITION_HAND_CARD_DOUBLE_ACE)->miOdd), 96, 2);
}

int CountResults(const CowboyDealer& aiDealer) {
  // Every hand ends in one of these three ways, so the sum is the number of hands counted, whether
  // or not they are still kept.
  return aiDealer.GetPast().CountWins(BET_POSITION_WIN_STAT_BOY_WIN) +
         aiDealer.GetPast().CountWins(BET_POSITION_WIN_STAT_COW_WIN) +
         aiDealer.GetPast().CountWins(BET_POSITION_WIN_STAT_DEUCE);
}

TEST(CowboyPast, IsCountedWhenItsFirstHandsAreForgotten) {
  Club tClub({.miPastHands = 600}, {"key", "other key"}, GetPracticeGame("cowboy").miMakeDealer);
  const auto& tDealer = tClub.GetDealer<CowboyDealer>();
  // Kept as bytes, since the hand itself may move or go while the table plays on.
  const std::string tThird = tDealer.GetPast().GetHand(3)->miReview.SerializeAsString();
  // Two more hands are played after the 600 made at the start, and they push out the oldest two:
  // hand 2 is gone and hand 3 is now the first.
  for (std::int64_t tClock = 0; tDealer.GetPast().CountHands() < 602; tClock += 1000) tClub.Update(tClock);
  EXPECT_FALSE(tDealer.GetPast().GetHand(2));
  EXPECT_EQ(tDealer.GetPast().GetHand(3)->miReview.SerializeAsString(), tThird);
  EXPECT_EQ(tDealer.GetPast().GetHand(602), &tDealer.GetPast().GetHands().back());
  EXPECT_FALSE(tDealer.GetPast().GetHand(603));
  // The counts still include the forgotten hands, 602 in all and not 600.
  EXPECT_EQ(CountResults(tDealer), 602);
}

TEST(CowboyPast, IsForgottenByATableThatBeginsAnew) {
  Club tClub({.miPastHands = 20}, {"key", "other key"}, GetPracticeGame("cowboy").miMakeDealer);
  auto& tDealer = tClub.GetDealer<CowboyDealer>();
  tDealer.BeginAnew();
  // The loop waits for exactly two. A test for fewer than two would end at once if the twenty old
  // hands were still there, and prove nothing.
  for (std::int64_t tClock = 0; tDealer.GetPast().CountHands() != 2; tClock += 1000) tClub.Update(tClock);
  EXPECT_EQ(CountResults(tDealer), 2);
}

TEST(CowboyBank, IsTheUsersInTheirOwnRoom) {
  Club tClub({.miPastHands = 0, .miRole = Role::Creator}, {"key", "other key"},
             GetPracticeGame("cowboy").miMakeDealer);
  const auto tRsp =
      Ask<SCGetBankInfosByRoomIdRsp>(tClub, Cmd_CSGetBankInfosByRoomId, CSGetBankInfosByRoomId());
  EXPECT_EQ(tRsp.stcowboygameroombankinfos().vplayerbankinfo(0).bankuuid(), tClub.GetUuid());
}

TEST(CowboyUser, IsToldTheLuckyCoinsLeft) {
  Club tClub({.miRoom = RoomKind::Platform}, {"key", "other key"}, GetPracticeGame("cowboy").miMakeDealer);
  TavorinHttpUser_pb::CSGetUserBaseInfo tRequest;
  // The user asked about, while Ask fills in the user who asks. Here they are the same.
  tRequest.set_lgetuuid(tClub.GetUuid());
  const auto tRsp = Ask<TavorinHttpUser_pb::SCGetUserBaseInfoRsp>(tClub, Cmd_CSGetUserBaseInfo, tRequest);
  // Without this, two empty balances would pass as equal.
  EXPECT_GT(tRsp.stuserbaseinfonet().gamecoin(), 0);
  EXPECT_EQ(tRsp.stuserbaseinfonet().gamecoin(), tClub.GetWallets().Get(Wallets::LUCKY_COINS));
}

class CowboyBets : public testing::Test {
 protected:
  CowboyBets() {
    // The user enters the room before each test, as a client would, and the update lets the dealer
    // take the request in.
    const auto [tCommand, tBody] = miDealer.GetEnterRequest();
    miClub.Request(tCommand, tBody, 1);
    miClub.Update(miClock);
  }

  // Returns at once if the room is already in that state, and does not end if the state never
  // comes. Time moves in steps of 100 milliseconds, and miClock goes along so that later calls
  // continue from there.
  void PlayUntil(int aiState) {
    while (miDealer.GetProgress().miRoomState != aiState) miClub.Update(miClock += 100);
  }
  // By cell: 1 is the cowboy's win, 2 a tie, 3 the cowgirl's win, 6 a pair of aces.
  int Bet(std::initializer_list<std::pair<int, std::int64_t>> aiChips) {
    CSBetInCowBoyGameRoom tRequest;
    // The bet names the hand in progress, so it is made up anew at each call.
    tRequest.set_ihandid(miDealer.GetProgress().miHandId);
    for (const auto& [tPosition, tChip] : aiChips) {
      auto& tCell = *tRequest.mutable_stcowboybetinfos()->add_vcowboybetinfo();
      tCell.set_ebetposition(tPosition);
      tCell.add_vbets(tChip);
    }
    return Ask<SCBetInCowBoyGameRoom>(miClub, Cmd_CSBetInCowBoyGameRoom, tRequest).eerrcode();
  }
  std::int64_t Stacks() const { return miDealer.GetStacks(miClub.GetUuid()); }

  Club miClub{{.miPastHands = 0}, {"key", "other key"}, GetPracticeGame("cowboy").miMakeDealer};
  // Refers into miClub and so must be declared after it.
  CowboyDealer& miDealer = miClub.GetDealer<CowboyDealer>();
  std::int64_t miClock = 0;
};

TEST_F(CowboyBets, AreTakenAllOrNoneAndPaidAtTheirOdds) {
  const std::int64_t tBefore = Stacks();
  // The room is not taking bets yet.
  EXPECT_EQ(Bet({{1, 100}}), ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  PlayUntil(GAME_STATE_BETTING);
  // The 100 on the first cell would do by itself, but it is refused together with the 10,001 on
  // the aces.
  EXPECT_EQ(Bet({{1, 100}, {6, 10'001}}), ERROR_CODE_TYPE_BEYOND_THE_LIMIT);
  EXPECT_EQ(Bet({{1, -100}}), ERROR_CODE_TYPE_BEYOND_THE_LIMIT);
  // The three come to 1,000,100, more than the user has, though no single one is over its limit.
  EXPECT_EQ(Bet({{1, 500'000}, {3, 500'000}, {2, 100}}), ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
  EXPECT_EQ(Stacks(), tBefore);

  EXPECT_EQ(Bet({{1, 1000}, {2, 1000}, {3, 1000}}), 0);
  miDealer.StandUp(miClub.GetUuid());  // not before the bets are settled
  PlayUntil(GAME_STATE_RESULT);
  const bool tIsTie = miDealer.GetPast().GetHands().back().miResult.ewinstate() == DEUCE;
  // Of the 3000 staked, 2000 come back when either side wins, a loss of 1000. A tie returns
  // 23,500, a gain of 20,500.
  EXPECT_EQ(Stacks(), tBefore - 3000 + (tIsTie ? 23'500 : 2000));
  // The user who stood up during the betting is gone by the time the next hand begins.
  PlayUntil(GAME_STATE_PREFLOP);
  EXPECT_FALSE(miClub.IsPlaying(miClub.GetUuid()));
}

TEST_F(CowboyBets, LetTheirPlayerGoAfterTheLastHandToo) {
  PlayUntil(GAME_STATE_BETTING);
  EXPECT_EQ(Bet({{1, 1000}}), 0);
  miDealer.StandUp(miClub.GetUuid());
  // No further hand will begin, so the delayed standing up has to be done when the room closes.
  miDealer.Dismiss();
  PlayUntil(GAME_STATE_OVER);
  EXPECT_FALSE(miClub.IsPlaying(miClub.GetUuid()));
}

}  // namespace

}  // namespace tableclient
