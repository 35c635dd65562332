// In doubt a purchase is under way: that costs time, and to buy twice may cost chips.
#include "comm/centre/purchases.h"

#include <utility>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

namespace {

constexpr int Local_Wait = 1;                        // the state before a hand, in every game
constexpr std::int64_t Local_LongestBreak = 30'000;  // milliseconds, from one hand to the next

// How many hands have paid out. The next hand may have its number long before it begins.
std::int64_t CountPayouts(const tableroombase& aiRoom, int aiPayoutState) {
  return aiRoom.GetGameHandId() + (aiRoom.GetGameRoomState().value_or(0) >= aiPayoutState ? 1 : 0);
}

bool IsHandOn(const tableroombase& aiRoom, int aiPayoutState) {
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  return tState > Local_Wait && tState < aiPayoutState;
}

}  // namespace

void purchases::Begin(const tableroombase& aiRoom, const Purchase& aiPurchase, int aiPayoutState) {
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  miLast = {.miRoomId = aiRoom.GetGameRoomId(),
            .miClubId = aiPurchase.miClubId,
            .miChips = aiPurchase.miAmount,
            .miStack = tStack,
            .miPayouts = CountPayouts(aiRoom, aiPayoutState),
            .miPayoutState = aiPayoutState,
            .miMayWin = tStack > 0 || !aiRoom.LacksChips(),
            .miSeenStack = tStack};
}

void purchases::Accept() {
  miAcceptedAt = NextOrder();
  miLast.miIsSettled = true;
}

void purchases::Refuse() {
  miOffersNextAt = 0;  // the error tells what to do now
  miLast.miIsSettled = true;
}

// Not every server tells the time. And the creator hears of everybody's purchases, in any order.
bool purchases::TakeWord(const tableroombase& aiRoom, std::int64_t aiBuyinTime, bool aiIsGranted) {
  if (aiBuyinTime != 0 && !aiRoom.GetIsCreateUser()) {
    if (aiBuyinTime <= miDecidedTime || aiBuyinTime < aiRoom.GetBuyinTime()) return false;
    miDecidedTime = aiBuyinTime;
  }
  if (!aiIsGranted) miPayment = {};
  return true;
}

void purchases::NotePaid(const tableroombase& aiRoom) {
  miPayment = {aiRoom.GetGameRoomId(), aiRoom.GetGameHandId(), aiRoom.GetRemainStackByUuid(),
               aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0};
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk) return OfferNextAt(0);
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  openrequests& tRequests = G_Hub->miNetMgr->miOpenRequests;
  if (!tRoom.GetUserbInForcedBuyIn()) tRequests.Settle(Asked::GiveUp);
  if (!tRoom.GetStateStandby()) miPayment = {}, miOffersNextAt = 0;
  if (IsLastAt(tRoom)) {
    const std::int64_t tStack = tRoom.GetRemainStackByUuid();
    const bool tHasGrown = tStack == Exact{std::exchange(miLast.miSeenStack, tStack)} + miLast.miChips;
    miLast.miMayBeIn = IsUnderWay(tRoom) && (miLast.miMayBeIn || tHasGrown);
    miLast.miIsSettled |= tHasGrown || tRoom.GetIsWaitingBuyinConfirmation();
    if (IsHandOn(tRoom, miLast.miPayoutState)) {
      if (IsUnderWay(tRoom)) miLast.miHandId = tRoom.GetGameHandId();
      const bool tIsNext = miLast.miHandId != tRoom.GetGameHandId();
      miLast.miNextHandBy = tIsNext ? 0 : Hub::GetSteadyMilliTime() + Local_LongestBreak;
    }
  }
  if (tRequests.Has(Asked::Purchase) && (HasChips(tRoom) || tRoom.GetIsWaitingBuyinConfirmation())) {
    tRequests.Settle(Asked::Purchase);
    Accept();
  }
  if (miOffersNextAt == 0 || IsInDoubt(tRoom)) return;
  if (std::exchange(miOffersNextAt, 0) == tRoom.GetGameRoomId()) tDesk->NextOpenBuyin(BUY_TYPE_TOPUP);
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  return IsUnsettled(Asked::Purchase) || aiRoom.GetIsWaitingBuyinConfirmation();
}

bool purchases::IsInDoubt(const tableroombase& aiRoom) const {
  const bool tMayBeInNextHand =
      IsLastAt(aiRoom) && !miLast.miIsSettled && Hub::GetSteadyMilliTime() < miLast.miNextHandBy;
  return IsUnderWay(aiRoom) || tMayBeInNextHand;
}

bool purchases::IsPaid(const tableroombase& aiRoom) const {
  if (miPayment.miRoomId != aiRoom.GetGameRoomId()) return false;
  if (aiRoom.GetUserbInForcedBuyIn())
    return miPayment.miForcedAt > 0 && miPayment.miForcedAt == aiRoom.GetUserlForcedBuyInEnterTime();
  const std::int64_t tHandId = aiRoom.GetGameHandId();  // the next one may have it long before it begins
  return tHandId == miPayment.miHandId ||
         (tHandId - 1 == miPayment.miHandId && aiRoom.GetRemainStackByUuid() <= miPayment.miStack);
}

bool purchases::IsLastAt(const tableroombase& aiRoom) const {
  return miLast.miRoomId == aiRoom.GetGameRoomId();
}

bool purchases::HasChips(const tableroombase& aiRoom) const {
  const bool tMayBeWon = miLast.miMayWin && miLast.miPayouts != CountPayouts(aiRoom, miLast.miPayoutState);
  return IsLastAt(aiRoom) && miLast.miChips > 0 && !tMayBeWon &&
         aiRoom.GetRemainStackByUuid() >= Exact{miLast.miStack} + miLast.miChips;
}

purchases::Grant purchases::TakeGrant(const tableroombase& aiRoom, std::int64_t aiBuyer,
                                      std::int64_t aiChips) {
  const bool tIsOwn = aiBuyer == aiRoom.GetUuid();
  if (tIsOwn) NotePaid(aiRoom);
  if (!tIsOwn || !IsLastAt(aiRoom)) return {aiChips, aiRoom.GetRemainStackByUuid(aiBuyer)};
  const bool tIsIn = miLast.miMayBeIn || HasChips(aiRoom);
  miLast.miStack = Amount(Exact{miLast.miStack} + aiChips);  // an earlier purchase may still be granted, too
  return {aiChips, miLast.miSeenStack, tIsIn, miLast.miClubId};
}

std::int64_t purchases::Grant::AddTo(std::int64_t aiStack) {
  miIsIn |= aiStack == std::exchange(miStack, aiStack) + miChips;
  return miIsIn ? aiStack : Amount(miChips + aiStack);
}

}  // namespace tableclient
