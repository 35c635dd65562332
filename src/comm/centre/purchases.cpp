#include "comm/centre/purchases.h"

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "comm/room/timeleft.h"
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
  miHasCreatorsWord = false;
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
  miHasCreatorsWord &= tDesk != nullptr;  // who comes back gets a whole room anyway
  if (!tDesk) return;
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  SettleRequests(tRoom);
  FollowChips(tRoom);
  if (tDesk->GetRoomStateMgr()->IsPlaying()) return;  // a whole room would cut that short
  const bool tIsStillDemanded = IsStillDemanded(tRoom);
  if (tIsStillDemanded) ForgetPayment();
  if ((tIsStillDemanded && !IsUnsettled(Asked::Room)) || IsRoomDue(tRoom)) tDesk->GetRequests().AskForRoom();
}

// Nothing is paid any more once the chips have come, or the seat waits for the creator.
void purchases::FollowChips(const tableroombase& aiRoom) {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  if (tLast && tLast->miOrder > miNewsAt) miHasCreatorsWord = false;  // it was on the purchase before
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !miHasCreatorsWord) ForgetPayment();

  // The next hand brings them at the latest. As hands may have no number, it is known by its state, which is
  // an earlier one than the last hand has ended with. The wait in between doesn't count.
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  const bool tIsInHand = tState > Local_Wait;
  const bool tIsNextHand = tIsInHand && tState < miHandState;
  if (tIsInHand) miHandState = tState;

  // After a grant the client may add the chips by itself: then only a later room proves that they have come.
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  const bool tIsProven = !miHasCreatorsWord || GetOpenRequests().GetRoomOrder() > miNewsAt;
  const bool tHaveCome = tStack > miLowestStack && tIsProven;
  if (tIsNextHand || tHaveCome || !aiRoom.GetStateStandby()) miPaidRoomId = 0;

  // A hand may cost more than was bought, so the stack is compared with its lowest.
  const bool tAreToCome = miPaidRoomId != 0 || IsUnderWay(aiRoom);
  if (tStack < miLowestStack || !tAreToCome) miLowestStack = tStack;
}

// Though it is paid, and the server has had the time to see that.
bool purchases::IsStillDemanded(const tableroombase& aiRoom) const {
  return aiRoom.GetUserbInForcedBuyIn() && aiRoom.OpensForcedBuyin() && IsPaid(aiRoom) &&
         ForcedBuyinSeconds(aiRoom) >= Local_LongestPaidDemand &&
         Hub::GetSteadyMilliTime() - miAcceptedTime >= Local_LongestPaidDemand * 1000;
}

// A whole room is due after the creator's word, and again every five seconds as long as the seat still waits.
bool purchases::IsRoomDue(const tableroombase& aiRoom) const {
  if (!miHasCreatorsWord) return false;
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  if (!tLast || tLast->miOrder < miNewsAt) return true;
  return aiRoom.GetIsWaitingBuyinConfirmation() &&
         Hub::GetSteadyMilliTime() - tLast->miTime >= openrequests::LONGEST_ANSWER;
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsExpected) || aiRoom.GetIsWaitingBuyinConfirmation();
}

bool purchases::IsPaid(const tableroombase& aiRoom) const {
  return miPaidRoomId == aiRoom.GetGameRoomId() || (miPaidDemand > 0 && miPaidDemand == DemandOf(aiRoom));
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
