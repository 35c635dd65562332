#include "comm/centre/purchases.h"

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "comm/room/timeleft.h"
#include "gameglobal.h"
#include "net/protocolcenter.h"

namespace tableclient {

namespace {
constexpr int Local_Wait = 1;                // the state before a hand, in every game
constexpr int Local_LongestPaidDemand = 10;  // seconds

// A demand for chips is known by the moment when it began. 0: there is none.
std::int64_t DemandOf(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}

// What the own seat shows needs no answer any more.
void SettleRequests(const tableroombase& aiRoom) {
  if (!aiRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
  if (aiRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);
}
}  // namespace

void purchases::OnAccepted(const tableroombase& aiRoom) {
  miNewsAt = NextOrder();
  miAcceptedTime = Hub::GetSteadyMilliTime();
  miHasCreatorsWord = miHaveCome = false;
  miPaidRoomId = aiRoom.GetGameRoomId();
  miPaidDemand = DemandOf(aiRoom);
  miHandState = 0;
}

void purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  if (aiIsGranted && aiRoom.GetIsWaitingBuyinConfirmation()) OnAccepted(aiRoom);
  if (!aiIsGranted) ForgetPayment();
  miNewsAt = NextOrder();
  miHasCreatorsWord = true;
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (G_Hub->GamegLobal->GetIsOverGmaeState()) tDesk = nullptr;  // it has closed, and brings no more chips
  miHasCreatorsWord &= tDesk != nullptr;                         // who comes back gets a whole room anyway
  if (!tDesk) return;
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  SettleRequests(tRoom);
  FollowChips(tRoom);
  const bool tWasDoubted = std::exchange(miIsDoubted, IsDoubted(tRoom));
  const bool tIsNewDoubt = miIsDoubted && !tWasDoubted;
  // A whole room cuts short what the table plays: only a demand, which may cost the seat, is worth that.
  const bool tIsDue = !tDesk->GetRoomStateMgr()->IsPlaying() && IsRoomDue(tRoom);
  if (tIsDue || tIsNewDoubt) tDesk->GetRequests().AskForRoom();  // though an older one may be on its way
}

// A wait for the creator undoes the payment. Once the chips have come, only their old demand counts as paid.
void purchases::FollowChips(const tableroombase& aiRoom) {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  if (tLast && tLast->miOrder > miNewsAt) miHasCreatorsWord = false;  // it was on the purchase before
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !miHasCreatorsWord) ForgetPayment();

  // The next hand brings them at the latest. As hands may have no number, it is known by a state that is
  // earlier than the last one. After a purchase in the break that is the second hand: the first may have
  // begun by then.
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  const bool tIsInHand = tState > Local_Wait;
  const bool tIsNextHand = tIsInHand && tState < miHandState;
  if (tIsInHand) miHandState = tState;

  // After a grant the client may add the chips by itself: then only a later room proves that they have come.
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  const bool tIsProven = !miHasCreatorsWord || GetOpenRequests().GetRoomOrder() > miNewsAt;
  const bool tHaveCome = tStack > miLowestStack && tIsProven;
  miHaveCome |= tHaveCome;
  if (tIsNextHand || tHaveCome || !aiRoom.GetStateStandby()) miPaidRoomId = 0;

  // A hand may cost more than was bought, so the stack is compared with its lowest.
  const bool tAreToCome = miPaidRoomId != 0 || IsUnderWay(aiRoom);
  if (tStack < miLowestStack || !tAreToCome) miLowestStack = tStack;
}

// The room goes on demanding chips that are paid, though the server has had the time to see that.
bool purchases::IsDoubted(const tableroombase& aiRoom) const {
  return aiRoom.GetUserbInForcedBuyIn() && aiRoom.OpensForcedBuyin() && HasPaid(aiRoom) && !miHaveCome &&
         ForcedBuyinSeconds(aiRoom) >= Local_LongestPaidDemand &&
         Hub::GetSteadyMilliTime() - miAcceptedTime >= Local_LongestPaidDemand * 1000;
}

// After the creator's word, or when his time is over; then more and more seldom, as long as the seat waits.
bool purchases::IsRoomDue(const tableroombase& aiRoom) {
  const bool tWaits = aiRoom.GetIsWaitingBuyinConfirmation();
  const std::int64_t tSince = aiRoom.GetBuyinTime();
  const bool tIsTimeOver = tWaits && tSince > 0 && SecondsSince(aiRoom, tSince) > Local_Dispose_Time;
  const bool tIsDue = miHasCreatorsWord || tIsTimeOver;
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  if (!tIsDue || !tLast || tLast->miOrder < miNewsAt) {
    miPatience = openrequests::LONGEST_ANSWER;
    return tIsDue;
  }
  if (!tWaits || Hub::GetSteadyMilliTime() - tLast->miTime < miPatience) return false;
  miPatience *= 2;
  return true;
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsExpected) || aiRoom.GetIsWaitingBuyinConfirmation();
}

bool purchases::HasPaid(const tableroombase& aiRoom) const {
  return miPaidRoomId == aiRoom.GetGameRoomId() || (miPaidDemand > 0 && miPaidDemand == DemandOf(aiRoom));
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
