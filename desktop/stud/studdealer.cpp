// How the stud dealer plays: the hand's states, the players of its own, the seats and the chips. What it
// inherits is in desktop/club/seateddealer.h, and Listen in studrequests.cpp.
#include "desktop/stud/studdealer.h"

#include <algorithm>
#include <numeric>

namespace tableclient {

using namespace TavorinCRB_pb;
using namespace Tavorin_pb;

namespace {
constexpr int SEAT_NUM = 6;
constexpr int HAND_CARDS = 5;

// In chips, at a table of scale 1. The first seat is the house's, which plays against all others.
constexpr std::int64_t MIN_BET = 20;  // of the ante
constexpr std::int64_t MAX_BET = 200;
constexpr std::int64_t POT_ANTE = 5;         // the bet on the jackpot
constexpr std::int64_t FIRST_POT = 100'000;  // in the jackpot at the beginning
constexpr std::int64_t BASE_BUYIN = 1000;
constexpr std::int64_t HOUSE_BUYIN = 1'000'000;
// With less the house buys in again. So it can pay the best hand at every seat: fifty for each chip of the
// raise, which is two antes.
constexpr std::int64_t HOUSE_RESERVE = (SEAT_NUM - 1) * MAX_BET * 100;

constexpr std::size_t KEPT_HANDS = 100;

// What a seat has at stake, but for the jackpot bet. After a raise lraisestacks is the ante and the raise.
std::int64_t GetBets(const StudDealer::Seat& aiSeat) {
  return std::max(aiSeat.lbetstacks(), aiSeat.lraisestacks());
}

// What the last hand has left in a seat's record.
void ClearHand(StudDealer::Seat& aiSeat) {
  aiSeat.clear_lbetstacks();
  aiSeat.clear_lraisestacks();
  aiSeat.clear_lpotantenum();
  aiSeat.clear_idelayduration();
  aiSeat.clear_vcurrenthands();
  aiSeat.clear_ishowdealcard();
  aiSeat.clear_lgameresultstacks();
  aiSeat.clear_epokerpatterntype();
  aiSeat.clear_igameresult();
  aiSeat.clear_bwinpool();
  aiSeat.clear_lwinpoolnum();
}
}  // namespace

StudDealer::StudDealer(Club& aiClub) : SeatedDealer(aiClub, SEAT_NUM), miCards(SEAT_NUM) {
  miBase.set_lcrbgameroomid(Club::ROOM_ID);
  miBase.set_iroomseat(SEAT_NUM);
  miBase.set_lduration(miClub.GetOptions().miMinutes * 60);
  miBase.set_lbasebuyin(BASE_BUYIN * miScale);
  miBase.set_iminbuyinmultiple(10);  // in tenths of the base
  miBase.set_imaxbuyinmultiple(50);
  miBase.set_lmindealerminbuyin(HOUSE_BUYIN * miScale);
  miBase.set_lmaxdealerminbuyin(HOUSE_BUYIN * miScale);
  miBase.set_lminbet(MIN_BET * miScale);
  miBase.set_lmaxbet(MAX_BET * miScale);
  miBase.set_ithinkinginterval(15);
  miBase.set_ibuyininterval(60);
  miBase.set_iforcedbuyininterval(30);
  auto& tPool = *miRoom.mutable_stcrbpoolinfo();
  tPool.set_uuid(Club::CLUB_ID);
  tPool.set_ipottype(1);  // any number: by it and the uuid the client finds this jackpot in a list of wins
  tPool.set_lpotante(POT_ANTE * miScale);
  tPool.set_lpotnum(FIRST_POT * miScale);

  for (const int tPos : {0, 1, 2, 4}) SitDown(tPos, miClub.GetMembers()[tPos]);
  miNextComer = miClub.GetClock() + 3 * SECOND;
  NewHand();
  Listen();
}

void StudDealer::Update() {
  StartWhenDue();
  if (!IsRunning()) return;
  FreeSeatOfLateBuyer();
  SeatANewcomer();
  Decide();
  if (miClub.GetClock() >= miStateEnd) NextState();
}

// --- The hand

// Called in every frame once the state's least time is up. While somebody has to decide, the state goes on.
void StudDealer::NextState() {
  if (std::ranges::any_of(miSeats, std::bind_front(&StudDealer::IsDeciding, this))) return;
  switch (miRoom.ecrbroomgamestate()) {
    case CRB_ROOM_GAME_STATE_GAME_WAIT: return Enter(CRB_ROOM_GAME_STATE_GAME_START, SECOND);
    case CRB_ROOM_GAME_STATE_GAME_START: return OpenBets();
    case CRB_ROOM_GAME_STATE_GAME_BET: return GetDealtUuids().size() > 1 ? Deal() : NewHand();
    case CRB_ROOM_GAME_STATE_GAME_CHECK: return ShowResult();
    case CRB_ROOM_GAME_STATE_GAME_RESULT:
      if (std::ranges::any_of(miRoom.vcrbusergameinfonet(), &Seat::bwinpool)) Tell(GAME_ROOM_MESSAGE_WIN_POT);
      return Enter(CRB_ROOM_GAME_STATE_GAME_OVER, 3 * SECOND, GetDealtUuids());
    default: return NewHand();
  }
}

void StudDealer::Enter(int aiRoomState, std::int64_t aiMilliseconds, const UuidList& aiUuids) {
  miRoom.set_ecrbroomgamestate(aiRoomState);
  miStateEnd = miClub.GetClock() + aiMilliseconds;
  PushState(aiUuids, /*aiIsStateChange=*/true);
}

void StudDealer::NewHand() {
  BringNextStacks();  // bought during the last hand
  BuyInWhoRunsShort();
  miRoom.set_lgamehandid(miRoom.lgamehandid() + 1);
  ShuffleCards();
  for (int tPos = 0; tPos < SEAT_NUM; ++tPos) {
    Seat& tSeat = GetSeat(tPos);
    if (tSeat.stuserinfo().uuid() <= 0) continue;
    ClearHand(tSeat);
    const bool tIsReady = tPos == 0 || tSeat.lremainstacks() >= GetLeastStacks();
    tSeat.set_ecrbusergamestate(tIsReady ? CRB_USER_GAME_STATE_READY : CRB_USER_GAME_STATE_WAIT);
    // The room demands chips of who has too few. A newcomer is still being asked for the first ones.
    if (!tIsReady && tSeat.itotalhandnum() > 0 && !tSeat.binprebuyin()) {
      tSeat.set_binprebuyin(1);
      tSeat.set_lforcedbuyinentertime(miClub.GetClock());
    }
  }
  Enter(CRB_ROOM_GAME_STATE_GAME_WAIT, SECOND);
}

// The cards of a hand depend on the seed and the hand alone, not on what the players did before.
void StudDealer::ShuffleCards() {
  std::seed_seq tSeed{static_cast<std::int64_t>(miClub.GetOptions().miSeed), miRoom.lgamehandid()};
  miRandom.seed(tSeed);
  std::vector<int> tDeck(52);
  std::iota(tDeck.begin(), tDeck.end(), 0);
  std::ranges::shuffle(tDeck, miRandom);
  auto tNext = tDeck.begin();
  for (std::vector<int>& tCards : miCards) {
    tCards.assign(tNext, tNext + HAND_CARDS);
    tNext += HAND_CARDS;
  }
}

// The players bet their antes, or fold.
void StudDealer::OpenBets() {
  UuidList tUuids;
  GetSeat(0).set_itotalhandnum(GetSeat(0).itotalhandnum() + 1);
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    Seat& tSeat = GetSeat(tPos);
    if (tSeat.stuserinfo().uuid() <= 0 || tSeat.lremainstacks() < GetLeastStacks()) continue;
    StartTurn(tPos, CRB_USER_GAME_STATE_BETTING, 2 * SECOND);
    tSeat.set_lbettingid(miRoom.lgamehandid() * 10 + tPos);
    tSeat.set_itotalhandnum(tSeat.itotalhandnum() + 1);
    tUuids.push_back(tSeat.stuserinfo().uuid());
  }
  Enter(CRB_ROOM_GAME_STATE_GAME_BET, SECOND, tUuids);
}

// Who has bet sees his cards and one of the house's, and raises or folds.
void StudDealer::Deal() {
  const UuidList tUuids = GetDealtUuids();
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    if (GetSeat(tPos).ecrbusergamestate() != CRB_USER_GAME_STATE_BETED) continue;
    StartTurn(tPos, CRB_USER_GAME_STATE_CHECK, 3500);
    if (GetSeat(tPos).stuserinfo().uuid() == miClub.GetUuid()) ShowCards(tPos);
  }
  GetSeat(0).set_ishowdealcard(miCards[0].back());
  Enter(CRB_ROOM_GAME_STATE_GAME_CHECK, 3 * SECOND, tUuids);
}

stud::Hand StudDealer::ShowCards(int aiPos) {
  const stud::Hand tHand(miCards[aiPos]);
  GetSeat(aiPos).mutable_vcurrenthands()->Assign(miCards[aiPos].begin(), miCards[aiPos].end());
  GetSeat(aiPos).set_epokerpatterntype(tHand.miType);
  return tHand;
}

// The dealer's own players decide at one of three moments: those of one moment share a push, and the client
// takes a second to play each.
void StudDealer::StartTurn(int aiPos, int aiUserState, std::int64_t aiLeastWait) {
  Seat& tSeat = GetSeat(aiPos);
  tSeat.set_ecrbusergamestate(aiUserState);
  tSeat.set_lacttime(miClub.GetClock());
  tSeat.set_lplacingentertime(miClub.GetClock());  // the same: the client reads it after a pause
  tSeat.set_idelayduration(0);
  miDecideTimes[aiPos] = miClub.GetClock() + aiLeastWait + 1500 * static_cast<int>(miRandom() % 3);
}

// Takes the decisions that are due now: of the dealer's own players, and of a user who is too late.
void StudDealer::Decide() {
  UuidList tUuids;
  const std::int64_t tThinking = miBase.ithinkinginterval();
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    Seat& tSeat = GetSeat(tPos);
    if (!IsDeciding(tSeat)) continue;
    if (tSeat.stuserinfo().uuid() == miClub.GetUuid()) {
      if (miClub.GetClock() < tSeat.lacttime() + (tThinking + tSeat.idelayduration()) * SECOND) continue;
      Fold(tSeat);
    } else {
      if (miClub.GetClock() < miDecideTimes[tPos]) continue;
      PlayTurn(tPos);
    }
    tUuids.push_back(tSeat.stuserinfo().uuid());
  }
  if (!tUuids.empty()) PushState(tUuids, /*aiIsStateChange=*/false);
}

// Mostly small antes, now and then none; a raise with a hand that is worth it.
void StudDealer::PlayTurn(int aiPos) {
  Seat& tSeat = GetSeat(aiPos);
  if (tSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_CHECK) {
    stud::IsWorthRaise(stud::Hand(miCards[aiPos])) ? Raise(tSeat) : Fold(tSeat);
    return;
  }
  const auto tChoice = miRandom() % 16;
  const std::int64_t tAnte = MIN_BET * miScale * (tChoice < 9 ? 1 : tChoice < 14 ? 2 : 5);
  if (tChoice == 0) {
    Fold(tSeat);
  } else if (Bet(tSeat, tAnte, tChoice % 2 ? POT_ANTE * miScale : 0) != 0) {
    Bet(tSeat, MIN_BET * miScale, 0);  // that was too much; for this everybody here has chips
  }
}

int StudDealer::Bet(Seat& aiSeat, std::int64_t aiAnte, std::int64_t aiPotAnte) {
  if (aiSeat.ecrbusergamestate() != CRB_USER_GAME_STATE_BETTING) {
    return TavorinCommon_pb::ERROR_CODE_TYPE_BET_TIMEOUT_FAIL;
  }
  if (aiAnte < MIN_BET * miScale || aiAnte > MAX_BET * miScale ||
      (aiPotAnte != 0 && aiPotAnte != POT_ANTE * miScale) ||
      aiSeat.lremainstacks() < aiAnte * (1 + stud::RAISE_ANTES) + aiPotAnte) {  // with the raise
    return TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
  }
  aiSeat.set_ecrbusergamestate(CRB_USER_GAME_STATE_BETED);
  aiSeat.set_lbetstacks(aiAnte);
  aiSeat.set_lpotantenum(aiPotAnte);
  aiSeat.set_lremainstacks(aiSeat.lremainstacks() - aiAnte - aiPotAnte);
  auto& tPool = *miRoom.mutable_stcrbpoolinfo();
  tPool.set_lpotnum(tPool.lpotnum() + aiPotAnte);
  return 0;
}

int StudDealer::Raise(Seat& aiSeat) {
  if (aiSeat.ecrbusergamestate() != CRB_USER_GAME_STATE_CHECK) {
    return TavorinCommon_pb::ERROR_CODE_TYPE_BET_TIMEOUT_FAIL;
  }
  aiSeat.set_ecrbusergamestate(CRB_USER_GAME_STATE_RAISE);
  aiSeat.set_lraisestacks(aiSeat.lbetstacks() * (1 + stud::RAISE_ANTES));
  aiSeat.set_lremainstacks(aiSeat.lremainstacks() - aiSeat.lbetstacks() * stud::RAISE_ANTES);
  return 0;
}

int StudDealer::Fold(Seat& aiSeat) {
  if (!IsDeciding(aiSeat)) return TavorinCommon_pb::ERROR_CODE_TYPE_BET_TIMEOUT_FAIL;
  aiSeat.set_ecrbusergamestate(CRB_USER_GAME_STATE_FOLD);
  return 0;
}

void StudDealer::ShowResult() {
  const UuidList tUuids = GetDealtUuids();
  Seat& tHouse = GetSeat(0);
  const stud::Hand tHouseHand = ShowCards(0);
  std::int64_t tPot = 0;
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    Seat& tSeat = GetSeat(tPos);
    const std::int64_t tStake = GetBets(tSeat);
    if (tStake == 0) continue;
    std::int64_t tResult = -tStake;
    if (tSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_RAISE) {
      const stud::Hand tHand = ShowCards(tPos);
      tResult = stud::GetResult(tHand, tHouseHand, tSeat.lbetstacks());
      TakeFromJackpot(tSeat, tHand);
    }
    tPot += tStake;
    tSeat.set_igameresult(tResult > 0);
    tSeat.set_lgameresultstacks(tResult);
    tSeat.set_lremainstacks(tSeat.lremainstacks() + tStake + tResult + tSeat.lwinpoolnum());
    tHouse.set_lgameresultstacks(tHouse.lgameresultstacks() - tResult);
    tHouse.set_lremainstacks(tHouse.lremainstacks() - tResult);
  }
  tHouse.set_igameresult(tHouse.lgameresultstacks() > 0);
  miMaxPot = std::max(miMaxPot, tPot);
  ++miFinishedHands;
  KeepHand();
  Enter(CRB_ROOM_GAME_STATE_GAME_RESULT, 6 * SECOND, tUuids);
  CheckChips(GetPotResult());  // throws if play has made or lost any
}

// Who has bet on the jackpot, and raised, is paid for his hand type, also if the house wins.
void StudDealer::TakeFromJackpot(Seat& aiSeat, const stud::Hand& aiHand) {
  auto& tPool = *miRoom.mutable_stcrbpoolinfo();
  const std::int64_t tWin = std::min(tPool.lpotnum(), aiSeat.lpotantenum() * stud::GetPoints(aiHand.miType));
  tPool.set_lpotnum(tPool.lpotnum() - tWin);
  aiSeat.set_bwinpool(tWin > 0);
  aiSeat.set_lwinpoolnum(tWin);
}

void StudDealer::KeepHand() {
  TavorinHttp_pb::PokerCrbHandResult tHand;
  tHand.set_lhandid(miRoom.lgamehandid());
  tHand.set_idealershowcard(GetSeat(0).ishowdealcard());
  for (const std::int64_t tUuid : GetDealtUuids()) {
    const int tPos = GetPos(tUuid);
    const Seat& tSeat = GetSeat(tPos);
    auto& tUser = *tHand.add_vpokercrbresultuserinfo();
    tUser.set_uuid(tUuid);
    tUser.set_bdealer(tPos == 0);
    tUser.mutable_vcards()->Assign(miCards[tPos].begin(), miCards[tPos].end());
    tUser.set_lbetstacks(tSeat.lbetstacks());
    tUser.set_braise(tSeat.lraisestacks() > 0);
    tUser.set_lraisestacks(tSeat.lraisestacks());
    tUser.set_lpotante(tSeat.lpotantenum());
    tUser.set_lwinpotnum(tSeat.lwinpoolnum());
    tUser.set_lresultstacks(tSeat.lgameresultstacks());
  }
  miHands[tHand.lhandid()] = std::move(tHand);
  if (miHands.size() > KEPT_HANDS) miHands.erase(miHands.begin());
}

const TavorinHttp_pb::PokerCrbHandResult* StudDealer::GetHand(std::int64_t aiHandId) const {
  const auto tAt = miHands.find(aiHandId);
  return tAt == miHands.end() ? nullptr : &tAt->second;
}

std::int64_t StudDealer::GetPotResult() const {
  std::int64_t tGain = miRoom.stcrbpoolinfo().lpotnum() - FIRST_POT * miScale;
  if (!AreStakesOpen()) return tGain;
  for (const Seat& tSeat : miSeats) tGain -= tSeat.lpotantenum();  // still the players', see GetOpenStake
  return tGain;
}

bool StudDealer::AreStakesOpen() const {
  const int tRoomState = miRoom.ecrbroomgamestate();
  return tRoomState == CRB_ROOM_GAME_STATE_GAME_BET || tRoomState == CRB_ROOM_GAME_STATE_GAME_CHECK;
}

std::int64_t StudDealer::GetOpenStake(std::int64_t aiUuid) const {
  const int tPos = GetPos(aiUuid);
  const std::int64_t tNext = SeatedDealer::GetOpenStake(aiUuid);  // bought for the next hand
  if (tPos < 0 || !AreStakesOpen()) return tNext;
  const Seat& tSeat = GetSeat(tPos);
  return tNext + GetBets(tSeat) + tSeat.lpotantenum();
}

// --- Seats

StudDealer::Limits StudDealer::GetBuyInLimits() const {
  return {miBase.lbasebuyin() * miBase.iminbuyinmultiple() / 10,
          miBase.lbasebuyin() * miBase.imaxbuyinmultiple() / 10};
}

std::int64_t StudDealer::GetStake(int aiPos) const {
  return aiPos == 0 ? HOUSE_BUYIN * miScale : 2 * BASE_BUYIN * miScale;
}

StudDealer::UuidList StudDealer::GetDealtUuids() const {
  UuidList tUuids{GetSeat(0).stuserinfo().uuid()};
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    if (GetSeat(tPos).lbetstacks() > 0) tUuids.push_back(GetSeat(tPos).stuserinfo().uuid());
  }
  return tUuids;
}

bool StudDealer::IsDeciding(const Seat& aiSeat) const {
  return aiSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_BETTING ||
         aiSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_CHECK;
}

bool StudDealer::IsInHand(std::int64_t aiUuid) const {
  return GetSeat(GetPos(aiUuid)).ecrbusergamestate() > CRB_USER_GAME_STATE_READY;
}

bool StudDealer::IsWelcome(std::int64_t aiUuid) const {
  return std::ranges::count(miRoom.vkickeduserids(), aiUuid) == 0;
}

std::int64_t StudDealer::GetLeastStacks() const {
  return MIN_BET * miScale * (1 + stud::RAISE_ANTES) + POT_ANTE * miScale;
}

void StudDealer::SitDown(int aiPos, const TavorinCommon_pb::UserBaseInfoNet& aiUser) {
  Seat& tSeat = TakeSeat(aiPos, aiUser);
  tSeat.set_bgameroledealer(aiPos == 0);
  tSeat.set_ecrbusergamestate(CRB_USER_GAME_STATE_WAIT);
  if (miClub.IsStaked(aiUser.uuid())) AddStacks(aiUser.uuid(), GetStake(aiPos));
}

void StudDealer::BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) {
  SellStacks(aiUuid, aiStacks).clear_binprebuyin();
  TellOfBuyIn(aiUuid);
}

void StudDealer::BuyInWhoRunsShort() {
  for (int tPos = 0; tPos < SEAT_NUM; ++tPos) {
    const std::int64_t tUuid = GetSeat(tPos).stuserinfo().uuid();
    if (!miClub.IsStaked(tUuid)) continue;
    if (GetSeat(tPos).lremainstacks() >= (tPos == 0 ? HOUSE_RESERVE * miScale : GetLeastStacks())) continue;
    AddStacks(tUuid, GetStake(tPos));
    TellOfBuyIn(tUuid);
  }
}

// Whoever leaves in mid-hand leaves the stake to the house, and the bet on the jackpot in there.
void StudDealer::StandUp(std::int64_t aiUuid) {
  const int tPos = GetPos(aiUuid);
  Seat& tSeat = GetSeat(tPos);
  if (AreStakesOpen()) GetSeat(0).set_lremainstacks(GetSeat(0).lremainstacks() + GetBets(tSeat));
  LeaveSeat(tPos);
}

void StudDealer::Remove(std::int64_t aiUuid, bool aiIsKick) {
  if (aiIsKick) miRoom.add_vkickeduserids(aiUuid);
  Tell(aiIsKick ? GAME_ROOM_MESSAGE_KICK : GAME_ROOM_MESSAGE_FORCE_STANDUP, GetPos(aiUuid));
  StandUp(aiUuid);
}

// A forced buy-in that takes too long costs the user the seat.
void StudDealer::FreeSeatOfLateBuyer() {
  const Seat* tOwn = GetOwnSeat();
  if (tOwn && tOwn->binprebuyin() && IsBuyInOverdue(*tOwn, miBase.iforcedbuyininterval()))
    Remove(miClub.GetUuid(), /*aiIsKick=*/false);
}

void StudDealer::CompleteMsg(RoomMsg& aiMsg) const {
  if (aiMsg.egamemessagetype() != GAME_ROOM_MESSAGE_WIN_POT) return;
  for (const Seat& tSeat : miRoom.vcrbusergameinfonet()) {
    if (!tSeat.bwinpool()) continue;
    auto& tWinner = *aiMsg.add_vpoolwinners();
    tWinner.set_lclubid(miRoom.stcrbpoolinfo().uuid());
    tWinner.set_ipottype(miRoom.stcrbpoolinfo().ipottype());
    tWinner.set_snickname(tSeat.stuserinfo().strnick());
    tWinner.set_epokerpatterntype(tSeat.epokerpatterntype());
    tWinner.set_lwinnum(tSeat.lwinpoolnum() / miClub.GetChipUnit());  // the client shows it undivided
  }
}

}  // namespace tableclient
