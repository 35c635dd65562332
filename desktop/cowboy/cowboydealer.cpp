// A hand of the cowboy game from the deal to the payout, and the crowd that bets on it.
#include "desktop/cowboy/cowboydealer.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include <fmt/format.h>

#include "cowboypoker/cowboyeventdata.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace Tavorin_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

namespace {
// In milliseconds. While bets are taken, some of the crowd bet in each BATCH_TIME.
constexpr std::int64_t DEAL_TIME = 3000, BET_TIME = 15'000, BATCH_TIME = 1000, RESULT_TIME = 5000;
constexpr int CROWD = 24;             // of the club's members; never the first, who may hold the bank
constexpr int HANDS_WITH_CROWD = 20;  // the last of the past: so many that the players' win rates differ
constexpr int KEPT_HANDS = 600;       // more if the table begins with a longer past

// In hundredths of a coin. A plain room sells the least buy-in alone: so that is enough for the dearest chip
// to bet with, 5000 coins. In the other rooms the client offers up to what the player has: so the most is
// above any balance.
constexpr std::int64_t LEAST_BUY_IN = 1'000'000, STAKE = LEAST_BUY_IN, MOST_BUY_IN = 1'000'000'000'000'000;
constexpr std::int64_t BANK = 1'000'000'000, BIG_WIN = 100'000;
constexpr std::int64_t CROWDS_CHIPS[] = {100, 100, 1000, 1000, 1000, 5000, 10'000};  // each as likely

constexpr const char* GUESTS[] = {"Dusty", "Annie",  "Wyatt", "Belle", "Cole",  "Rosa",
                                  "Jesse", "Pearl",  "Clay",  "Luz",   "Hank",  "Yuki",
                                  "Chen",  "Paloma", "Ravi",  "Zoe",   "Tiago", "Lin"};

std::int64_t UuidOf(const CowboyDealer::Player& aiPlayer) { return aiPlayer.stuserbaseinfonet().uuid(); }
void AddStacks(CowboyDealer::Player& aiPlayer, std::int64_t aiStacks) {
  aiPlayer.set_lremainchip(aiPlayer.lremainchip() + aiStacks);
}

// The bets on one cell. They are added to the record if it has none there.
CowBoyBetInfo& CellOf(CowBoyBetInfos& aiBets, int aiPosition) {
  for (CowBoyBetInfo& tCell : *aiBets.mutable_vcowboybetinfo()) {
    if (tCell.ebetposition() == aiPosition) return tCell;
  }
  CowBoyBetInfo& tCell = *aiBets.add_vcowboybetinfo();
  tCell.set_ebetposition(aiPosition);
  return tCell;
}
}  // namespace

CowboyDealer::CowboyDealer(Club& aiClub)
    : miClub(aiClub),
      miScale(aiClub.GetOptions().miScale),
      miRandom(aiClub.GetOptions().miSeed + 1),
      miCardRandom(aiClub.GetOptions().miSeed),
      miPast(std::max(KEPT_HANDS, aiClub.GetOptions().miPastHands)) {
  for (const char* tNick : GUESTS) miClub.AddMember(tNick);
  OpenRoom();
  FundBank();
  PlayPast();
  NewHand();
  Listen();
}

void CowboyDealer::OpenRoom() {
  auto& tBase = *miRoom.mutable_stcowboygameroombaseinfo();
  tBase.set_lgameroomid(Club::ROOM_ID);
  tBase.set_sgameroomname("Practice table");
  *tBase.mutable_stcreaterbaseinfonet() =
      IsUsersRoom() ? *miClub.GetUser(miClub.GetUuid()) : miClub.GetMembers().front();
  tBase.set_imaxplayernumber(50);
  tBase.set_lstarttime(miClub.GetClock());
  tBase.set_lduration(miClub.GetOptions().miMinutes * 60);
  tBase.set_eroomstate(ROOM_STATE_RUNNING);
  tBase.set_icreatorbankpercent(100);
  tBase.set_lminbuyinchips(LEAST_BUY_IN * miScale);
  tBase.set_lmaxbuyinchips(MOST_BUY_IN);
  tBase.set_lminbankchips(STAKE * miScale);
  tBase.set_llimitred(100);  // the tier of bets, by which the client picks its gears
  tBase.set_lbetduration(BET_TIME);
  for (const cowboy::Cell& tCell : cowboy::GetCells()) {
    auto& tOffer = *tBase.mutable_stcowboyoddsandlimitinfos()->add_vcowboyoddsandlimitinfo();
    tOffer.set_ebetposition(tCell.miPosition);
    tOffer.set_iodd(tCell.miOdd);
    tOffer.set_ibetupperlimit(tCell.miLimit * miScale);
  }
}

void CowboyDealer::FundBank() {
  const std::int64_t tBank = BANK * miScale;
  miRoom.mutable_stcowboybankinfo()->set_lcurrentbankchips(tBank);
  if (IsUsersRoom()) {
    // Below, NoteBought takes the bank's price out of the user's purse, a hundredth of a coin for each chip.
    // So that much is put there first.
    miClub.GetWallets().PayChipsFrom(Wallets::COINS, 1);
    miClub.GetWallets().Add(Wallets::COINS, tBank);
  }
  miClub.GetWallets().NoteBought(GetBase().stcreaterbaseinfonet().uuid(), tBank);
}

// Plays the hands of the past. The crowd comes for the last ones only, and stays.
void CowboyDealer::PlayPast() {
  const int tHands = miClub.GetOptions().miPastHands;
  const int tWithCrowd = std::min(tHands, HANDS_WITH_CROWD);
  for (int tHand = 0; tHand < tHands - tWithCrowd; ++tHand) PlayAtOnce();
  for (int tAt = 1; tAt <= CROWD; ++tAt) Join(miClub.GetMembers()[tAt]);
  for (int tHand = 0; tHand < tWithCrowd; ++tHand) PlayAtOnce();
}

void CowboyDealer::PlayAtOnce() {
  NewHand();
  for (int tBatch = 0; tBatch < 3; ++tBatch) LetCrowdBet();
  ShowResult();
}

// --- The hand

void CowboyDealer::Update() {
  if (miIsPaused) return;
  if (miClub.GetClock() < miStateEnd) return LetCrowdBetWhenDue();
  switch (miRoom.egamestate()) {
    case GAME_STATE_PREFLOP: return OpenBets();
    case GAME_STATE_BETTING: ShowResult(); return CheckChips();
    case GAME_STATE_RESULT:
      for (const std::int64_t tUuid : std::exchange(miLeaving, {})) StandUp(tUuid);
      if (miIsDismissed || miClub.IsTimeUp()) return Close();
      ChangeCrowd();
      return NewHand();
    default: return;  // the table is closed
  }
}

void CowboyDealer::Enter(int aiGameState, std::int64_t aiMilliseconds) {
  miRoom.set_egamestate(aiGameState);
  miStateEnd = miClub.GetClock() + aiMilliseconds;
  PushState(true);
}

// Shuffles only the front of the pack, as many cards as a hand takes.
void CowboyDealer::DrawCards() {
  constexpr int DRAWN = 9;  // five for the table, two for each side
  miCards.resize(52);
  std::iota(miCards.begin(), miCards.end(), 0);
  for (int tAt = 0; tAt < DRAWN; ++tAt) std::swap(miCards[tAt], miCards[tAt + miCardRandom() % (52 - tAt)]);
}

void CowboyDealer::NewHand() {
  DrawCards();
  StakeWhoRunsShort();
  for (Player& tPlayer : *miRoom.mutable_vcowboyusergameinfonet()) {
    tPlayer.clear_stcowboybetinfos();
    AddStacks(tPlayer, TakeNextStacks(UuidOf(tPlayer)));  // bought during the last hand
  }
  if (std::exchange(miBeginsAnew, false)) {
    miRoom.set_ihandid(0);
    miPast.Forget();
    miRoom.clear_vlasttencowboyhandresultinfo();
  }
  miRoom.set_ihandid(miRoom.ihandid() + 1);
  miRoom.clear_stcowboybetinfos();
  miRoom.clear_vwinbetposition();
  const int tBoard[] = {miCards[0], -1, -1, -1, -1}, tHole[] = {-1, -1};  // -1: face down
  miRoom.mutable_vtablecards()->Assign(std::begin(tBoard), std::end(tBoard));
  miRoom.mutable_vcowboycards()->Assign(std::begin(tHole), std::end(tHole));
  *miRoom.mutable_vcowcards() = miRoom.vcowboycards();
  Enter(GAME_STATE_PREFLOP, DEAL_TIME);
}

void CowboyDealer::OpenBets() {
  miRoom.set_lbetstarttime(miClub.GetClock());
  miNextBatch = miClub.GetClock() + BATCH_TIME;
  Enter(GAME_STATE_BETTING, BET_TIME);
}

void CowboyDealer::LetCrowdBetWhenDue() {
  const std::int64_t tNow = miClub.GetClock();
  if (miRoom.egamestate() != GAME_STATE_BETTING || tNow < miNextBatch) return;
  if (tNow > miStateEnd - BATCH_TIME) return;  // not in the last second
  miNextBatch = tNow + BATCH_TIME;
  LetCrowdBet();
  PushState(false);
}

// One player in six bets one to three chips on a cell: half of them on the cowboy's or the cowgirl's win, the
// others on any cell, which may be one of those two.
void CowboyDealer::LetCrowdBet() {
  for (Player& tPlayer : *miRoom.mutable_vcowboyusergameinfonet()) {
    if (UuidOf(tPlayer) == miClub.GetUuid() || Roll(6) != 0) continue;
    const int tSide = Roll(2) == 0 ? BET_POSITION_WIN_STAT_BOY_WIN : BET_POSITION_WIN_STAT_COW_WIN;
    const int tAny = cowboy::GetCells()[Roll(std::ssize(cowboy::GetCells()))].miPosition;
    Bets tBets;
    CowBoyBetInfo& tCell = CellOf(tBets, Roll(2) == 0 ? tSide : tAny);
    for (int tLeft = 1 + Roll(3); tLeft > 0; --tLeft)
      tCell.add_vbets(CROWDS_CHIPS[Roll(std::ssize(CROWDS_CHIPS))] * miScale);
    Bet(tPlayer, tBets);
  }
}

int CowboyDealer::Bet(Player& aiPlayer, const Bets& aiBets) {
  Player tAfter = aiPlayer;                  // copies: if one of the bets can't be made,
  Bets tTotals = miRoom.stcowboybetinfos();  // the player and the table stay as they are
  for (const CowBoyBetInfo& tWanted : aiBets.vcowboybetinfo()) {
    const cowboy::Cell* tRule = cowboy::FindCell(tWanted.ebetposition());
    if (!tRule || tWanted.vbets().empty()) return ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
    CowBoyBetInfo& tOwn = CellOf(*tAfter.mutable_stcowboybetinfos(), tRule->miPosition);
    CowBoyBetInfo& tTotal = CellOf(tTotals, tRule->miPosition);
    for (const std::int64_t tChip : tWanted.vbets()) {
      if (tChip <= 0 || tChip > tRule->miLimit * miScale - tOwn.lbet())
        return ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
      if (tChip > tAfter.lremainchip()) return ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY;
      tOwn.add_vbets(tChip);
      tOwn.set_lbet(tOwn.lbet() + tChip);
      tTotal.set_lbet(tTotal.lbet() + tChip);
      tAfter.set_lremainchip(tAfter.lremainchip() - tChip);
      tAfter.set_ltotalbets(tAfter.ltotalbets() + tChip);
    }
  }
  aiPlayer = std::move(tAfter);
  *miRoom.mutable_stcowboybetinfos() = std::move(tTotals);
  return 0;
}

void CowboyDealer::ShowResult() {
  cowboy::Hand tHand = cowboy::Judge(miRoom.ihandid(), miCards);
  *miRoom.mutable_vtablecards() = tHand.miReview.vtablecards();
  *miRoom.mutable_vcowboycards() = tHand.miReview.vcowboycards();
  *miRoom.mutable_vcowcards() = tHand.miReview.vcowcards();
  *miRoom.mutable_vwinbetposition() = tHand.miReview.vwinbetposition();
  auto& tLastTen = *miRoom.mutable_vlasttencowboyhandresultinfo();
  *tLastTen.Add() = tHand.miResult;  // who won and with what; miReview has the cards
  if (tLastTen.size() > 10) tLastTen.DeleteSubrange(0, 1);

  std::int64_t tBestUuid = 0, tBestWin = 0;
  for (Player& tPlayer : *miRoom.mutable_vcowboyusergameinfonet()) {
    const std::int64_t tWin = Pay(tPlayer, tHand);
    if (tWin <= tBestWin) continue;
    tBestUuid = UuidOf(tPlayer);
    tBestWin = tWin;
  }
  miPast.Add(tHand);
  Enter(GAME_STATE_RESULT, RESULT_TIME);
  if (tBestWin >= BIG_WIN * miScale) TellOfBigWin(tBestUuid, tBestWin, tHand.miResult.ewincardtype());
}

// The news is a line that runs over the table.
void CowboyDealer::TellOfBigWin(std::int64_t aiUuid, std::int64_t aiWin, int aiCardType) {
  const int tSubject =
      aiCardType >= CARD_TYPE_FOUR_OF_A_KIND ? cowboy::MARQUEE_CARD_TYPE : cowboy::MARQUEE_AMOUNT;
  // The name, the amount, the hand type, a text for it, the user, and which of them the line is about.
  Tell(
      GAME_ROOM_MESSAGE_MARQUEE, aiUuid,
      fmt::format("{}|{}|{}||{}|{}", miClub.GetUser(aiUuid)->strnick(), aiWin, aiCardType, aiUuid, tSubject));
}

std::int64_t CowboyDealer::Pay(Player& aiPlayer, cowboy::Hand& aiHand) {
  std::int64_t tWin = 0;
  for (const CowBoyBetInfo& tCell : aiPlayer.stcowboybetinfos().vcowboybetinfo()) {
    const std::int64_t tReturn = aiHand.GetReturn(tCell.ebetposition(), tCell.lbet());
    AddStacks(aiPlayer, tReturn);
    tWin += tReturn - tCell.lbet();
    if (UuidOf(aiPlayer) != miClub.GetUuid()) continue;
    CowBoyResultInfo& tKept = *aiHand.miReview.add_vcowboyresultinfo();
    tKept.set_ebetposition(tCell.ebetposition());
    tKept.set_lbet(tCell.lbet());
    tKept.set_lwin(tReturn - tCell.lbet());
  }
  if (aiPlayer.stcowboybetinfos().vcowboybetinfo_size() > 0) aiPlayer.set_ibettimes(aiPlayer.ibettimes() + 1);
  if (tWin > 0) aiPlayer.set_iwintimes(aiPlayer.iwintimes() + 1);
  miRoom.mutable_stcowboybankinfo()->set_lcurrentbankchips(miRoom.stcowboybankinfo().lcurrentbankchips() -
                                                           tWin);
  return tWin;
}

void CowboyDealer::CheckChips() const {
  std::int64_t tChips = miRoom.stcowboybankinfo().lcurrentbankchips();
  for (const Player& tPlayer : miRoom.vcowboyusergameinfonet())
    tChips += tPlayer.lremainchip() + GetNextStacks(UuidOf(tPlayer));
  if (tChips != miClub.GetWallets().GetChipsAtTable())
    throw std::logic_error("the cowboy table's chips don't add up");
}

void CowboyDealer::Dismiss() {
  if (!std::exchange(miIsDismissed, true)) Tell(GAME_ROOM_MESSAGE_CANCEL);
}

void CowboyDealer::Close() {
  miRoom.mutable_stcowboygameroombaseinfo()->set_eroomstate(ROOM_STATE_OVER);
  Enter(GAME_STATE_OVER, 0);
  Tell(GAME_ROOM_MESSAGE_OVER);
}

// --- Who plays

const CowboyDealer::Player* CowboyDealer::GetPlayer(std::int64_t aiUuid) const {
  const auto tAt = std::ranges::find(miRoom.vcowboyusergameinfonet(), aiUuid, UuidOf);
  return tAt == miRoom.vcowboyusergameinfonet().end() ? nullptr : &*tAt;
}

CowboyDealer::Player* CowboyDealer::GetPlayer(std::int64_t aiUuid) {
  return const_cast<Player*>(std::as_const(*this).GetPlayer(aiUuid));
}

std::vector<std::int64_t> CowboyDealer::GetPlayers() const {
  std::vector<std::int64_t> tUuids;
  std::ranges::transform(miRoom.vcowboyusergameinfonet(), std::back_inserter(tUuids), UuidOf);
  return tUuids;
}

std::vector<Club::User> CowboyDealer::GetSpectators() const {
  std::vector<Club::User> tUsers(miClub.GetMembers().begin() + 1, miClub.GetMembers().end());
  tUsers.push_back(*miClub.GetUser(miClub.GetUuid()));
  std::erase_if(tUsers, [this](const Club::User& aiUser) { return GetPlayer(aiUser.uuid()); });
  return tUsers;
}

std::int64_t CowboyDealer::GetStacks(std::int64_t aiUuid) const {
  const Player* tPlayer = GetPlayer(aiUuid);
  return tPlayer ? tPlayer->lremainchip() : 0;
}

Dealer::Limits CowboyDealer::GetBuyInLimits() const { return {LEAST_BUY_IN * miScale, MOST_BUY_IN}; }

bool CowboyDealer::HasOpenBets(const Player& aiPlayer) const {
  return miRoom.egamestate() == GAME_STATE_BETTING && aiPlayer.stcowboybetinfos().vcowboybetinfo_size() > 0;
}

void CowboyDealer::Join(const Club::User& aiUser) {
  miLeaving.erase(aiUser.uuid());
  if (GetPlayer(aiUser.uuid())) return;
  *miRoom.add_vcowboyusergameinfonet()->mutable_stuserbaseinfonet() = aiUser;
  if (miClub.IsStaked(aiUser.uuid())) BuyIn(aiUser.uuid(), STAKE * miScale);  // else he buys in himself
  Tell(GAME_ROOM_MESSAGE_SITDOWN, aiUser.uuid());
}

// Whoever has chips or bets counts as in the hand: what he buys comes with the next one. Anybody else, as who
// has just come, gets his chips at once.
bool CowboyDealer::IsInHand(std::int64_t aiUuid) const {
  const Player& tPlayer = *GetPlayer(aiUuid);
  return tPlayer.lremainchip() > 0 || tPlayer.stcowboybetinfos().vcowboybetinfo_size() > 0;
}

void CowboyDealer::BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) {
  miClub.GetWallets().NoteBought(aiUuid, aiStacks);
  if (IsInHand(aiUuid)) {
    miNextStacks[aiUuid] += aiStacks;  // NewHand hands them over
  } else {
    AddStacks(*GetPlayer(aiUuid), aiStacks);
  }
}

void CowboyDealer::StandUp(std::int64_t aiUuid) {
  auto& tPlayers = *miRoom.mutable_vcowboyusergameinfonet();
  const auto tAt = std::ranges::find(tPlayers, aiUuid, UuidOf);
  if (tAt == tPlayers.end()) return;
  if (HasOpenBets(*tAt)) {
    miLeaving.insert(aiUuid);
    return;
  }
  miClub.GetWallets().NoteTaken(aiUuid, tAt->lremainchip() + TakeNextStacks(aiUuid));
  tPlayers.erase(tAt);
  Tell(GAME_ROOM_MESSAGE_STANDUP, aiUuid);
}

// Now and then one of the crowd makes way for a watcher.
void CowboyDealer::ChangeCrowd() {
  const Club::User& tGoing = miClub.GetMembers()[1 + Roll(std::ssize(miClub.GetMembers()) - 1)];
  const Club::User& tComing = miClub.GetMembers()[1 + Roll(std::ssize(miClub.GetMembers()) - 1)];
  if (!GetPlayer(tGoing.uuid()) || GetPlayer(tComing.uuid())) return;
  StandUp(tGoing.uuid());
  Join(tComing);
}

void CowboyDealer::StakeWhoRunsShort() {
  for (const std::int64_t tUuid : GetPlayers()) {
    if (!miClub.IsStaked(tUuid) || GetStacks(tUuid) + GetNextStacks(tUuid) >= STAKE * miScale / 10) continue;
    miClub.GetWallets().NoteBought(tUuid, STAKE * miScale);
    AddStacks(*GetPlayer(tUuid), STAKE * miScale);
    if (tUuid != miClub.GetUuid()) continue;
    // The user never asked, but his table shows the chips when this answer comes.
    miClub.Push(Cmd_SCBuyChipsInCowBoyGameRoomRsp, WithRoom(OfRoom<SCBuyChipInCowBoyGameRoomRsp>()));
  }
}

}  // namespace tableclient
