// How the stud dealer plays: the hand's states, the players of its own, the seats and the chips.
#include "desktop/stud/studdealer.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

#include <fmt/format.h>

#include "desktop/stud/studrules.h"
#include "proto/TavorinCmd.pb.h"

using namespace TavorinCRB_pb;
using namespace Tavorin_pb;

namespace {

constexpr int SEAT_NUM = 6;
constexpr int HAND_CARDS = 5;
constexpr std::int64_t SECOND = 1000;

// At a table of scale 1.
constexpr std::int64_t MIN_BET = 20;
constexpr std::int64_t MAX_BET = 200;
constexpr std::int64_t POT_ANTE = 5;
constexpr std::int64_t FIRST_POT = 100'000;
constexpr std::int64_t BASE_BUYIN = 1000;
constexpr std::int64_t HOUSE_BUYIN = 1'000'000;
// The best hand at every seat still gets paid.
constexpr std::int64_t HOUSE_RESERVE = (SEAT_NUM - 1) * MAX_BET * 100;

constexpr std::size_t KEPT_HANDS = 100;

}  // namespace

StudDealer::StudDealer(Club& aiClub)
    : miClub(aiClub), miScale(aiClub.GetOptions().miScale), miSecrets(SEAT_NUM) {
  auto& tBase = *miRoom.mutable_stcrbgameroombaseinfo();
  tBase.set_lcrbgameroomid(Club::ROOM_ID);
  tBase.set_sroomname("Practice");
  *tBase.mutable_stcreateuserbaseinfo() = *miClub.GetUser(miClub.GetUuid());
  tBase.set_ecreateroomtype(0);
  tBase.set_lsyncedleagueid(0);
  tBase.set_bcredit(0);
  tBase.set_iseatfeerate(0);
  tBase.set_iroomseat(SEAT_NUM);
  tBase.set_lduration(24 * 60 * 60);
  tBase.set_bstartedgame(1);
  tBase.set_lstarttime(miClub.GetClock());
  tBase.set_bpausedgame(0);
  tBase.set_bclosedgame(0);
  tBase.set_bbuyincontrol(0);
  tBase.set_lbasebuyin(BASE_BUYIN * miScale);
  tBase.set_iminbuyinmultiple(10);
  tBase.set_imaxbuyinmultiple(50);
  tBase.set_lmindealerminbuyin(HOUSE_BUYIN * miScale);
  tBase.set_lmaxdealerminbuyin(HOUSE_BUYIN * miScale);
  tBase.set_lminbet(MIN_BET * miScale);
  tBase.set_lmaxbet(MAX_BET * miScale);
  tBase.set_ithinkinginterval(15);
  tBase.set_ibuyininterval(60);
  tBase.set_iforcedbuyininterval(30);
  auto& tPool = *miRoom.mutable_stcrbpoolinfo();
  tPool.set_uuid(Club::CLUB_ID);
  tPool.set_ipottype(1);
  tPool.set_lpotante(POT_ANTE * miScale);
  tPool.set_lpotnum(FIRST_POT * miScale);

  while (miRoom.vcrbusergameinfonet_size() < SEAT_NUM) {
    miRoom.add_vcrbusergameinfonet()->mutable_stuserinfo()->set_uuid(0);
  }
  for (const int tPos : {0, 1, 2, 4}) SitDown(tPos, miClub.GetMembers()[tPos]);
  miNextGuest = miClub.GetClock() + 3 * SECOND;
  NewHand();
  Listen();
}

void StudDealer::Update() {
  const auto& tBase = miRoom.stcrbgameroombaseinfo();
  if (tBase.bpausedgame() || tBase.bclosedgame()) return;
  FillSeats();
  Decide();
  if (miClub.GetClock() >= miStateEnd) NextState();
}

// --- The hand

void StudDealer::NextState() {
  if (std::ranges::any_of(miRoom.vcrbusergameinfonet(), IsDeciding)) return;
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
  PushState(aiUuids, true);
}

void StudDealer::PushState(const UuidList& aiUuids, bool aiIsStateChange) {
  SCCrbGameRoomStateChange tPush;
  miStateEnd = std::max(miStateEnd, miClub.GetClock() + SECOND);  // what the client takes to play it
  miRoom.set_bstatechange(aiIsStateChange);
  *tPush.mutable_stcrbgameroominfo() = miRoom;
  tPush.mutable_vuuid()->Add(aiUuids.begin(), aiUuids.end());
  miClub.Push(TavorinCmd_pb::Cmd_SCCrbGameRoomStateChange, tPush);
}

// The cards of a hand depend on the seed and the hand alone, not on what the players did before.
void StudDealer::NewHand() {
  BuyInWhoRunsShort();
  miRoom.set_lgamehandid(miRoom.lgamehandid() + 1);
  std::seed_seq tSeed{static_cast<std::int64_t>(miClub.GetOptions().miSeed), miRoom.lgamehandid()};
  miRandom.seed(tSeed);
  std::vector<int> tDeck(52);
  std::iota(tDeck.begin(), tDeck.end(), 0);
  std::ranges::shuffle(tDeck, miRandom);

  for (int tPos = 0; tPos < SEAT_NUM; ++tPos) {
    miSecrets[tPos].miCards.assign(tDeck.begin() + tPos * HAND_CARDS,
                                   tDeck.begin() + (tPos + 1) * HAND_CARDS);
    Seat& tSeat = GetSeat(tPos);
    if (tSeat.stuserinfo().uuid() <= 0) continue;
    tSeat.clear_lbetstacks();
    tSeat.clear_lraisestacks();
    tSeat.clear_lpotantenum();
    tSeat.clear_idelayduration();
    tSeat.clear_vcurrenthands();
    tSeat.clear_ishowdealcard();
    tSeat.clear_lgameresultstacks();
    tSeat.clear_epokerpatterntype();
    tSeat.clear_igameresult();
    tSeat.clear_bwinpool();
    tSeat.clear_lwinpoolnum();
    const bool tIsReady = tPos == 0 || tSeat.lremainstacks() >= GetLeastStacks();
    tSeat.set_ecrbusergamestate(tIsReady ? CRB_USER_GAME_STATE_READY : CRB_USER_GAME_STATE_WAIT);
    // Who has just sat down is still being asked for the first buy-in.
    if (!tIsReady && tSeat.itotalhandnum() > 0 && !tSeat.binprebuyin()) {
      tSeat.set_binprebuyin(1);
      tSeat.set_lforcedbuyinentertime(miClub.GetClock());
    }
  }
  Enter(CRB_ROOM_GAME_STATE_GAME_WAIT, SECOND);
}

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

void StudDealer::Deal() {
  const UuidList tUuids = GetDealtUuids();
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    if (GetSeat(tPos).ecrbusergamestate() != CRB_USER_GAME_STATE_BETED) continue;
    StartTurn(tPos, CRB_USER_GAME_STATE_CHECK, 3500);
    if (GetSeat(tPos).stuserinfo().uuid() != miClub.GetUuid()) continue;
    const auto& tCards = miSecrets[tPos].miCards;
    GetSeat(tPos).mutable_vcurrenthands()->Assign(tCards.begin(), tCards.end());
    GetSeat(tPos).set_epokerpatterntype(stud::Hand(tCards).miType);
  }
  GetSeat(0).set_ishowdealcard(miSecrets[0].miCards.back());
  Enter(CRB_ROOM_GAME_STATE_GAME_CHECK, 3 * SECOND, tUuids);
}

// The players of its own decide in up to three groups: each push takes the client a second to play.
void StudDealer::StartTurn(int aiPos, int aiUserState, std::int64_t aiLeastWait) {
  Seat& tSeat = GetSeat(aiPos);
  tSeat.set_ecrbusergamestate(aiUserState);
  tSeat.set_lacttime(miClub.GetClock());
  tSeat.set_lplacingentertime(miClub.GetClock());
  tSeat.set_idelayduration(0);
  miSecrets[aiPos].miDecideTime = miClub.GetClock() + aiLeastWait + 1500 * static_cast<int>(miRandom() % 3);
}

// Takes the decisions that are due now: of the players of its own, and of a user who is too late.
void StudDealer::Decide() {
  UuidList tUuids;
  const std::int64_t tThinking = miRoom.stcrbgameroombaseinfo().ithinkinginterval();
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    Seat& tSeat = GetSeat(tPos);
    if (!IsDeciding(tSeat)) continue;
    if (tSeat.stuserinfo().uuid() == miClub.GetUuid()) {
      if (miClub.GetClock() < tSeat.lacttime() + (tThinking + tSeat.idelayduration()) * SECOND) continue;
      Fold(tSeat);
    } else {
      if (miClub.GetClock() < miSecrets[tPos].miDecideTime) continue;
      PlayTurn(tPos);
    }
    tUuids.push_back(tSeat.stuserinfo().uuid());
  }
  if (!tUuids.empty()) PushState(tUuids, false);
}

// Mostly small antes, now and then none; a raise with a hand that is worth it.
void StudDealer::PlayTurn(int aiPos) {
  Seat& tSeat = GetSeat(aiPos);
  if (tSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_CHECK) {
    stud::IsWorthRaise(stud::Hand(miSecrets[aiPos].miCards)) ? Raise(tSeat) : Fold(tSeat);
    return;
  }
  const auto tChoice = miRandom() % 16;
  const std::int64_t tAnte = MIN_BET * miScale * (tChoice < 9 ? 1 : tChoice < 14 ? 2 : 5);
  if (tChoice == 0) {
    Fold(tSeat);
  } else if (Bet(tSeat, tAnte, tChoice % 2 ? POT_ANTE * miScale : 0) != 0) {
    Bet(tSeat, MIN_BET * miScale, 0);  // there are chips for that
  }
}

int StudDealer::Bet(Seat& aiSeat, std::int64_t aiAnte, std::int64_t aiPotAnte) {
  if (aiSeat.ecrbusergamestate() != CRB_USER_GAME_STATE_BETTING) {
    return TavorinCommon_pb::ERROR_CODE_TYPE_BET_TIMEOUT_FAIL;
  }
  if (aiAnte < MIN_BET * miScale || aiAnte > MAX_BET * miScale ||
      (aiPotAnte != 0 && aiPotAnte != POT_ANTE * miScale) ||
      aiSeat.lremainstacks() < aiAnte * (1 + stud::RAISE_ANTES) + aiPotAnte) {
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
  const stud::Hand tHouseHand(miSecrets[0].miCards);
  tHouse.mutable_vcurrenthands()->Assign(miSecrets[0].miCards.begin(), miSecrets[0].miCards.end());
  tHouse.set_epokerpatterntype(tHouseHand.miType);

  auto& tPool = *miRoom.mutable_stcrbpoolinfo();
  std::int64_t tPot = 0;
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    Seat& tSeat = GetSeat(tPos);
    std::int64_t tStake = tSeat.lbetstacks();
    if (tStake == 0) continue;
    std::int64_t tResult = -tStake;
    if (tSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_RAISE) {
      const auto& tCards = miSecrets[tPos].miCards;
      const stud::Hand tHand(tCards);
      tSeat.mutable_vcurrenthands()->Assign(tCards.begin(), tCards.end());
      tSeat.set_epokerpatterntype(tHand.miType);
      tResult = stud::GetResult(tHand, tHouseHand, tSeat.lbetstacks());
      tStake = tSeat.lraisestacks();
      const std::int64_t tWinPool =
          std::min(tPool.lpotnum(), tSeat.lpotantenum() * stud::GetPoints(tHand.miType));
      tPool.set_lpotnum(tPool.lpotnum() - tWinPool);
      tSeat.set_bwinpool(tWinPool > 0);
      tSeat.set_lwinpoolnum(tWinPool);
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
  CheckChips();
  KeepHand();
  Enter(CRB_ROOM_GAME_STATE_GAME_RESULT, 6 * SECOND, tUuids);
}

// Chips come to the table by buying in and leave it with who stands up; play only moves them.
void StudDealer::CheckChips() const {
  const std::int64_t tExpected = FIRST_POT * miScale + miClub.GetWallets().GetChipsAtTable();
  std::int64_t tFound = miRoom.stcrbpoolinfo().lpotnum();
  for (const Seat& tSeat : miRoom.vcrbusergameinfonet()) {
    if (tSeat.lremainstacks() < 0) {
      throw std::logic_error(fmt::format("hand {}: {} has {} chips", miRoom.lgamehandid(),
                                         tSeat.stuserinfo().strnick(), tSeat.lremainstacks()));
    }
    tFound += tSeat.lremainstacks();
  }
  if (tFound != tExpected) {
    throw std::logic_error(fmt::format("hand {}: {} chips at the table, {} were bought", miRoom.lgamehandid(),
                                       tFound, tExpected));
  }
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
    tUser.mutable_vcards()->Assign(miSecrets[tPos].miCards.begin(), miSecrets[tPos].miCards.end());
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
  return miRoom.stcrbpoolinfo().lpotnum() - FIRST_POT * miScale;
}

// --- Seats

int StudDealer::GetPos(std::int64_t aiUuid) const {
  for (int tPos = 0; aiUuid > 0 && tPos < SEAT_NUM; ++tPos) {
    if (GetSeat(tPos).stuserinfo().uuid() == aiUuid) return tPos;
  }
  return -1;
}

std::vector<std::int64_t> StudDealer::GetPlayers() const {
  UuidList tUuids;
  for (const Seat& tSeat : miRoom.vcrbusergameinfonet()) {
    if (tSeat.stuserinfo().uuid() > 0) tUuids.push_back(tSeat.stuserinfo().uuid());
  }
  return tUuids;
}

std::int64_t StudDealer::GetStacks(std::int64_t aiUuid) const {
  const int tPos = GetPos(aiUuid);
  return tPos < 0 ? 0 : GetSeat(tPos).lremainstacks();
}

StudDealer::Limits StudDealer::GetBuyInLimits() const {
  const auto& tBase = miRoom.stcrbgameroombaseinfo();
  return {tBase.lbasebuyin() * tBase.iminbuyinmultiple() / 10,
          tBase.lbasebuyin() * tBase.imaxbuyinmultiple() / 10};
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

bool StudDealer::IsDeciding(const Seat& aiSeat) {
  return aiSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_BETTING ||
         aiSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_CHECK;
}

std::vector<int> StudDealer::GetFreeSeats() const {
  std::vector<int> tFree;
  for (int tPos = 1; tPos < SEAT_NUM; ++tPos) {
    if (GetSeat(tPos).stuserinfo().uuid() <= 0) tFree.push_back(tPos);
  }
  return tFree;
}

std::int64_t StudDealer::GetLeastStacks() const {
  return MIN_BET * miScale * (1 + stud::RAISE_ANTES) + POT_ANTE * miScale;
}

void StudDealer::SitDown(int aiPos, const TavorinCommon_pb::UserBaseInfoNet& aiUser) {
  Seat& tSeat = GetSeat(aiPos);
  tSeat.Clear();
  *tSeat.mutable_stuserinfo() = aiUser;
  tSeat.set_bgameroledealer(aiPos == 0);
  tSeat.set_ecrbusergamestate(CRB_USER_GAME_STATE_WAIT);
  tSeat.set_lremainstacks(0);
  tSeat.set_idelaycost(10);
  tSeat.set_idelaytimeunit(15);
  if (miClub.IsStaked(aiUser.uuid())) BuyIn(aiUser.uuid(), GetStake(aiPos));
}

void StudDealer::BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) {
  Seat& tSeat = GetSeat(GetPos(aiUuid));
  tSeat.set_lremainstacks(tSeat.lremainstacks() + aiStacks);
  tSeat.set_lbuyintime(miClub.GetClock());
  tSeat.clear_binprebuyin();
  miClub.GetWallets().NoteBought(aiUuid, aiStacks);
}

void StudDealer::BuyInWhoRunsShort() {
  for (int tPos = 0; tPos < SEAT_NUM; ++tPos) {
    const std::int64_t tUuid = GetSeat(tPos).stuserinfo().uuid();
    if (!miClub.IsStaked(tUuid)) continue;
    if (GetSeat(tPos).lremainstacks() >= (tPos == 0 ? HOUSE_RESERVE * miScale : GetLeastStacks())) continue;
    BuyIn(tUuid, GetStake(tPos));
    Tell(GAME_ROOM_MESSAGE_BUYIN, tPos);
  }
}

// Whoever leaves in mid-hand leaves the stake to the house.
void StudDealer::StandUp(std::int64_t aiUuid) {
  const int tPos = GetPos(aiUuid);
  Seat& tSeat = GetSeat(tPos);
  const int tRoomState = miRoom.ecrbroomgamestate();
  if (tRoomState == CRB_ROOM_GAME_STATE_GAME_BET || tRoomState == CRB_ROOM_GAME_STATE_GAME_CHECK) {
    GetSeat(0).set_lremainstacks(GetSeat(0).lremainstacks() +
                                 std::max(tSeat.lbetstacks(), tSeat.lraisestacks()));
  }
  miClub.GetWallets().NoteTaken(aiUuid, tSeat.lremainstacks());
  const Seat tLeft = tSeat;
  tSeat.Clear();
  tSeat.mutable_stuserinfo()->set_uuid(0);
  miNextGuest = miClub.GetClock() + 5 * SECOND;
  Tell(GAME_ROOM_MESSAGE_STANDUP, tPos, &tLeft);
}

void StudDealer::Remove(std::int64_t aiUuid, bool aiIsKick) {
  if (aiIsKick) miRoom.add_vkickeduserids(aiUuid);
  Tell(aiIsKick ? GAME_ROOM_MESSAGE_KICK : GAME_ROOM_MESSAGE_FORCE_STANDUP, GetPos(aiUuid));
  StandUp(aiUuid);
}

// One seat stays free for the user. A forced buy-in that takes too long frees the user's.
void StudDealer::FillSeats() {
  const int tOwnPos = GetPos(miClub.GetUuid());
  if (tOwnPos > 0 && GetSeat(tOwnPos).binprebuyin() &&
      miClub.GetClock() >= GetSeat(tOwnPos).lforcedbuyinentertime() +
                               miRoom.stcrbgameroombaseinfo().iforcedbuyininterval() * SECOND) {
    StandUp(miClub.GetUuid());
  }
  if (miClub.GetClock() < miNextGuest) return;
  miNextGuest = miClub.GetClock() + 2 * SECOND;
  const std::vector<int> tFree = GetFreeSeats();
  const auto tIsGuest = [this](const auto& aiUser) {
    return GetPos(aiUser.uuid()) < 0 && std::ranges::count(miRoom.vkickeduserids(), aiUser.uuid()) == 0;
  };
  const auto tGuest = std::ranges::find_if(miClub.GetMembers(), tIsGuest);
  const std::size_t tKept = tOwnPos < 0 ? 1 : 0;
  if (tFree.size() <= tKept || tGuest == miClub.GetMembers().end()) return;
  SitDown(tFree.back(), *tGuest);
  Tell(GAME_ROOM_MESSAGE_SITDOWN, tFree.back());
}

// A pause moves every time that runs.
void StudDealer::Pause(bool aiIsPaused) {
  auto& tBase = *miRoom.mutable_stcrbgameroombaseinfo();
  if (tBase.bpausedgame() == aiIsPaused) return;
  tBase.set_bpausedgame(aiIsPaused);
  if (aiIsPaused) {
    tBase.set_lpausebegintimestamp(miClub.GetClock());
  } else {
    const std::int64_t tLength = miClub.GetClock() - tBase.lpausebegintimestamp();
    miStateEnd += tLength;
    miNextGuest += tLength;
    for (int tPos = 0; tPos < SEAT_NUM; ++tPos) {
      Seat& tSeat = GetSeat(tPos);
      if (tSeat.stuserinfo().uuid() <= 0) continue;
      miSecrets[tPos].miDecideTime += tLength;
      tSeat.set_lacttime(tSeat.lacttime() + tLength);
      tSeat.set_lplacingentertime(tSeat.lacttime());
      tSeat.set_lforcedbuyinentertime(tSeat.lforcedbuyinentertime() + tLength);
    }
  }
  Tell(aiIsPaused ? GAME_ROOM_MESSAGE_PAUSE : GAME_ROOM_MESSAGE_RESUME);
}

void StudDealer::Dismiss() {
  miRoom.mutable_stcrbgameroombaseinfo()->set_bclosedgame(1);
  Tell(GAME_ROOM_MESSAGE_OVER);
}

void StudDealer::Tell(int aiMessageType, int aiPos, const Seat* aiFrom) {
  SCSystemCrbGameRoomMsg tPush;
  auto& tMsg = *tPush.add_vmsgs();
  tMsg.set_egamemessagetype(aiMessageType);
  *tMsg.mutable_stcrbgameroominfo() = miRoom;
  tMsg.set_ipos(aiPos);
  *tMsg.mutable_stfromuser() = aiFrom ? *aiFrom : GetSeat(aiPos);
  for (const Seat& tSeat : miRoom.vcrbusergameinfonet()) {
    if (aiMessageType != GAME_ROOM_MESSAGE_WIN_POT || !tSeat.bwinpool()) continue;
    auto& tWinner = *tMsg.add_vpoolwinners();
    tWinner.set_lclubid(miRoom.stcrbpoolinfo().uuid());
    tWinner.set_ipottype(miRoom.stcrbpoolinfo().ipottype());
    tWinner.set_snickname(tSeat.stuserinfo().strnick());
    tWinner.set_epokerpatterntype(tSeat.epokerpatterntype());
    tWinner.set_lwinnum(tSeat.lwinpoolnum());
  }
  miClub.Push(TavorinCmd_pb::Cmd_SCSystemCrbGameRoomMsg, tPush);
}
