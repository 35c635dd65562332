// In doubt a purchase is under way: that costs seconds, and to buy twice may cost chips.
#include "comm/centre/purchases.h"

#include <utility>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

namespace {

// How many hands have paid out. The next hand may have its number long before it begins.
std::int64_t CountPayouts(const tableroombase& aiRoom, int aiPayoutState) {
  return aiRoom.GetGameHandId() + (aiRoom.GetGameRoomState().value_or(0) >= aiPayoutState ? 1 : 0);
}

}  // namespace

void purchases::Begin(const tableroombase& aiRoom, const Purchase& aiPurchase, int aiPayoutState) {
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  miLast = {.miRoomId = aiRoom.GetGameRoomId(),
            .miClubId = aiPurchase.miClubId,
            .miChips = aiPurchase.miAmount,
            .miPayoutState = aiPayoutState,
            .miHadNone = tStack == 0,
            .miStack = tStack,
            .miPayouts = CountPayouts(aiRoom, aiPayoutState)};
}

void purchases::Accept() { miAcceptedAt = NextOrder(); }

// Not every server tells the time. And the creator hears of everybody's purchases, in any order.
bool purchases::TakeWord(const tableroombase& aiRoom, std::int64_t aiBuyinTime) {
  if (aiBuyinTime == 0 || aiRoom.GetIsCreateUser()) return true;
  if (aiBuyinTime <= miDecidedTime) return false;
  miDecidedTime = aiBuyinTime;
  return true;
}

void purchases::NotePaid(const tableroombase& aiRoom) {
  miPayment = {aiRoom.GetGameRoomId(), aiRoom.GetGameHandId(), aiRoom.GetRemainStackByUuid(),
               aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0};
}

bool purchases::IsPaid(const tableroombase& aiRoom) const {
  if (miPayment.miRoomId != aiRoom.GetGameRoomId()) return false;
  if (aiRoom.GetUserbInForcedBuyIn())
    return miPayment.miForcedAt > 0 && miPayment.miForcedAt == aiRoom.GetUserlForcedBuyInEnterTime();
  const std::int64_t tHandId = aiRoom.GetGameHandId();  // the next one may have it long before it begins
  return tHandId == miPayment.miHandId ||
         (tHandId - 1 == miPayment.miHandId && aiRoom.GetRemainStackByUuid() <= miPayment.miStack);
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  return IsUnsettled(Asked::Purchase) || aiRoom.GetIsWaitingBuyinConfirmation();
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk) return;
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  openrequests& tRequests = G_Hub->miNetMgr->miOpenRequests;
  if (!tRoom.GetUserbInForcedBuyIn()) tRequests.Settle(Asked::GiveUp);
  if (!tRoom.GetStateStandby()) {
    miPayment = {};
    miOffersNext = false;
  } else if (IsLastAt(tRoom)) {
    FollowStack(tRoom);
  }
  const bool tIsIn = IsLastAt(tRoom) && miLast.miIsIn;
  if (tRequests.Has(Asked::Purchase) && (tIsIn || tRoom.GetIsWaitingBuyinConfirmation())) {
    tRequests.Settle(Asked::Purchase);
    Accept();
  }
  if (!miOffersNext || IsUnderWay(tRoom)) return;
  miOffersNext = false;
  tDesk->NextOpenBuyin(BUY_TYPE_TOPUP);
}

bool purchases::IsLastAt(const tableroombase& aiRoom) const {
  return miLast.miRoomId == aiRoom.GetGameRoomId();
}

// Of a seat that had some, more chips after a payout may be winnings.
void purchases::FollowStack(const tableroombase& aiRoom) {
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  const std::int64_t tPayouts = CountPayouts(aiRoom, miLast.miPayoutState);
  const Exact tMore = Exact{tStack} - std::exchange(miLast.miStack, tStack);
  const bool tMayBeWon = std::exchange(miLast.miPayouts, tPayouts) != tPayouts && !miLast.miHadNone;
  miLast.miIsIn |= !tMayBeWon && miLast.miChips > 0 && tMore >= miLast.miChips;
  miLast.miMayBeIn |= tMore == miLast.miChips;
}

purchases::Grant purchases::GetGrant(const tableroombase& aiRoom, std::int64_t aiBuyer,
                                     std::int64_t aiChips) const {
  if (aiBuyer != aiRoom.GetUuid() || !IsLastAt(aiRoom))
    return {aiChips, aiRoom.GetRemainStackByUuid(aiBuyer), false};
  return {aiChips, miLast.miStack, miLast.miIsIn || miLast.miMayBeIn};
}

std::int64_t purchases::Grant::AddTo(std::int64_t aiStack) {
  miIsIn |= aiStack == std::exchange(miStack, aiStack) + miChips;
  return miIsIn ? aiStack : Amount(miChips + aiStack);
}

std::int64_t purchases::GetClubId(const tableroombase& aiRoom) const {
  return IsLastAt(aiRoom) ? miLast.miClubId : 0;
}

}  // namespace tableclient
