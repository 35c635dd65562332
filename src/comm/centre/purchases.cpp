#include "comm/centre/purchases.h"

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "net/protocolcenter.h"

namespace tableclient {
void purchases::OnAccepted(const tableroombase& aiRoom) {
  miNewsAt = NextOrder();
  Payment& tPayment = miPayments[aiRoom.GetGameRoomId()];
  tPayment.miChips.OnPaid();
  tPayment.miDemand.OnPaid(aiRoom);
}

void purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  // If the seat doesn't wait, the grant came twice, or before the server's answer, which calls OnAccepted.
  if (aiIsGranted && aiRoom.GetIsWaitingBuyinConfirmation()) OnAccepted(aiRoom);
  if (!aiIsGranted) miPayments[aiRoom.GetGameRoomId()].miChips.OnNotPaid();
  miApproval.Take(aiRoom.GetGameRoomId(), aiIsGranted);
  miNewsAt = NextOrder();
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk || G_Hub->GamegLobal->GetIsOverGmaeState())  // no table is open, or its room has closed
    return miApproval.Forget();                           // who comes back gets a whole room anyway
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  SettleBySeat(tRoom);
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

// The own seat shows what came of two kinds of requests: to decline demanded chips, and to buy some.
void purchases::SettleBySeat(const tableroombase& aiRoom) {
  if (!aiRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
  if (aiRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);
}

void purchases::FollowChips(const tableroombase& aiRoom) {
  paidchips& tChips = miPayments[aiRoom.GetGameRoomId()].miChips;
  const bool tHasJustOpened = stage::assign(miOpenRoomId, aiRoom.GetGameRoomId());
  if (tHasJustOpened) tChips.OnTableOpened();
  // The server's answer doesn't say whether the creator has still to decide. The seat does.
  const bool tIsUndecided = aiRoom.GetIsWaitingBuyinConfirmation() && !miApproval.IsGranted(aiRoom);
  if (tIsUndecided) tChips.OnNotPaid();
  tChips.Follow({.miIsTaken = aiRoom.GetStateStandby(),
                 .miStack = aiRoom.GetRemainStackByUuid(),
                 .miIsServersStack = IsServersStack(aiRoom),
                 .miHandState = aiRoom.GetGameRoomState().value_or(0)},
                IsUnderWay(aiRoom));
}

// When the creator grants a purchase, pineapple adds the chips to the seat by itself, and the server's next
// record may lack them again. Only a whole room that was asked for since shows what the server has.
bool purchases::IsServersStack(const tableroombase& aiRoom) const {
  return !miApproval.IsGranted(aiRoom) || GetOpenRequests().GetRoomOrder() > miNewsAt;
}

// What counts as paid:
//
//   nothing was paid             nothing
//   the chips are coming         all that the seat lacks
//   they have arrived, or are    only a demand that they have paid, which an older record repeats
//   missed by the next hand
bool purchases::SeemsPaid(const tableroombase& aiRoom) const {
  const auto tFound = miPayments.find(aiRoom.GetGameRoomId());
  if (tFound == miPayments.end()) return false;
  const auto& [tChips, tDemand] = tFound->second;
  return tChips.AreComing() || (tChips.GetState() != paidchips::State::None && tDemand.IsRepeated(aiRoom));
}

// The room goes on demanding what seems to be paid, and no chips have arrived.
bool purchases::IsDoubted(const tableroombase& aiRoom) const {
  if (!aiRoom.OpensForcedBuyin() || !SeemsPaid(aiRoom)) return false;
  const auto& [tChips, tDemand] = miPayments.at(aiRoom.GetGameRoomId());
  return tChips.GetState() != paidchips::State::Arrived && tDemand.IsOld(aiRoom);
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
