#include "comm/centre/purchases.h"

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "comm/room/timeleft.h"
#include "gameglobal.h"
#include "net/protocolcenter.h"

namespace tableclient {
namespace {
constexpr int Local_StateBeforeHand = 1;  // the room's, in every game
constexpr int Local_DoubtedAfter = 10;    // seconds in which paid chips don't end a demand

// A demand for chips is known by the moment when it began. 0: there is none.
std::int64_t DemandOf(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}
}  // namespace

void purchases::OnAccepted(const tableroombase& aiRoom) {
  miNewsAt = NextOrder();
  Seat& tSeat = miSeats[aiRoom.GetGameRoomId()];
  // Provisional: if the seat waits for the creator in the next frame, FollowChips drops the payment.
  tSeat.miPayment = {DemandOf(aiRoom), Hub::GetSteadyMilliTime()};
  // A table that has only just opened: no frame has looked at the seat yet.
  if (aiRoom.GetGameRoomId() != miOpenRoomId) tSeat.miLowestStack = aiRoom.GetRemainStackByUuid();
}

void purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  // If the seat doesn't wait, the grant came twice, or before the server's answer, which calls OnAccepted.
  if (aiIsGranted && aiRoom.GetIsWaitingBuyinConfirmation()) OnAccepted(aiRoom);
  if (!aiIsGranted) miSeats[aiRoom.GetGameRoomId()].miPayment.reset();
  miApproval.Take(aiRoom.GetGameRoomId(), aiIsGranted);
  miNewsAt = NextOrder();
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk || G_Hub->GamegLobal->GetIsOverGmaeState())  // no table is open, or its room has closed
    return miApproval.Forget();                           // who comes back gets a whole room anyway
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  // The own seat shows what came of these two: to decline demanded chips, and to buy some.
  if (!tRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
  if (tRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);

  FollowChips(tRoom);
  const bool tIsDoubted = IsDoubted(tRoom);
  if (tIsDoubted && !miWasDoubted) tDesk->GetRequests().AskForRoom();
  miWasDoubted = tIsDoubted;
  // A whole room breaks off what the table plays: only a payment in doubt is worth that.
  if (!tDesk->GetRoomStateMgr()->IsPlaying()) miApproval.AskForOutcome(*tDesk, miNewsAt);
}

// Until the server answers, the request is open (nothing else has told what came of it) and its answer
// expected (for half a minute). Then the seat may wait for the creator.
bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsExpected) || aiRoom.GetIsWaitingBuyinConfirmation();
}

// Chips have arrived when the own stack rises above its lowest since they were asked for. At 500, say, the
// player buys 200. A hand takes 300: the lowest is 200. Then he has 400, which is more: the chips are there.
// A pot won meanwhile counts as their arrival, too: if he loses it again, a dialog may open too early.
void purchases::FollowChips(const tableroombase& aiRoom) {
  Seat& tSeat = miSeats[aiRoom.GetGameRoomId()];
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  // The server has accepted the purchase, but the creator hasn't: nothing is paid yet.
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !miApproval.IsGranted(aiRoom)) tSeat.miPayment.reset();
  // The lowest stack of an earlier visit counts only if chips were paid for then: they may have come since.
  const bool tHasJustOpened = stage::assign(miOpenRoomId, aiRoom.GetGameRoomId());
  if (tHasJustOpened && !tSeat.miPayment) tSeat.miLowestStack = tStack;

  if (tSeat.miPayment) FollowPayment(aiRoom, *tSeat.miPayment, tStack > tSeat.miLowestStack);

  // Last, as only now it is known whether chips are still to come. If not, the lowest stack is this one.
  const bool tAwaitsChips = IsUnderWay(aiRoom) || tSeat.AwaitsPaidChips();
  tSeat.miLowestStack = tAwaitsChips ? std::min(tSeat.miLowestStack, tStack) : tStack;
}

// Whether the paid chips have arrived, or else are missed by now.
void purchases::FollowPayment(const tableroombase& aiRoom, Payment& aiPayment, bool aiHasStackRisen) const {
  // When the creator grants a purchase, pineapple adds the chips to the seat by itself, and the server's next
  // record may lack them again. Only a whole room that was asked for since shows what the server has.
  const bool tIsServersStack = !miApproval.IsGranted(aiRoom) || GetOpenRequests().GetRoomOrder() > miNewsAt;
  if (aiHasStackRisen && tIsServersStack) aiPayment.miChips = Chips::Arrived;
  if (aiPayment.miChips != Chips::Coming) return;

  // Chips are missed once the player has left his seat, or the next hand has begun. Hands may have no number,
  // but the room's state rises from 1, before a hand: after 3 4 5 1, say, 2 is the next hand's. Who buys
  // in state 1 waits for one hand more, as the first may have begun on the server before he bought.
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  const bool tIsNextHand = tState > Local_StateBeforeHand && tState < aiPayment.miHighestState;
  if (tIsNextHand || !aiRoom.GetStateStandby()) aiPayment.miChips = Chips::Missed;
  aiPayment.miHighestState = std::max(aiPayment.miHighestState, tState);
}

// All that the seat lacks counts as paid as long as chips are coming; later only the demand that was paid.
bool purchases::SeemsPaid(const tableroombase& aiRoom) const {
  const auto tSeat = miSeats.find(aiRoom.GetGameRoomId());
  if (tSeat == miSeats.end() || !tSeat->second.miPayment) return false;
  const std::int64_t tPaidDemand = tSeat->second.miPayment->miDemand;
  return tSeat->second.AwaitsPaidChips() || (tPaidDemand > 0 && tPaidDemand == DemandOf(aiRoom));
}

// Whether the room still demands what is paid, though demand and payment are both ten seconds old.
bool purchases::IsDoubted(const tableroombase& aiRoom) const {
  if (!aiRoom.OpensForcedBuyin() || !SeemsPaid(aiRoom)) return false;
  const Payment& tPayment = *miSeats.at(aiRoom.GetGameRoomId()).miPayment;
  return tPayment.miChips != Chips::Arrived && ForcedBuyinSeconds(aiRoom) >= Local_DoubtedAfter &&
         Hub::GetSteadyMilliTime() - tPayment.miTime >= Local_DoubtedAfter * 1000;
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
