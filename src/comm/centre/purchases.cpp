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
  const bool tIsDoubted = JudgeLack(tRoom) == Lack::Doubted;
  if (tIsDoubted && !miWasDoubted) tDesk->GetRequests().AskForRoom();
  miWasDoubted = tIsDoubted;
  // A whole room breaks off what the table plays. A payment in doubt is worth that, the creator's word isn't.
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
  // OnAccepted has taken the chips for paid, as the server's answer doesn't say whether the creator has still
  // to decide. The seat does: it waits for him. After his yes a record may still show it waiting.
  const bool tIsUndecided = aiRoom.GetIsWaitingBuyinConfirmation() && !miApproval.IsGranted(aiRoom);
  if (tIsUndecided) tChips.OnNotPaid();
  tChips.Follow({.miIsTaken = aiRoom.GetStateStandby(),
                 .miStack = aiRoom.GetRemainStackByUuid(),
                 .miIsUnconfirmed = miApproval.IsGrantUnconfirmed(aiRoom, miNewsAt),
                 .miHandState = aiRoom.GetGameRoomState().value_or(0)},
                IsUnderWay(aiRoom));
}

purchases::Lack purchases::JudgeLack(const tableroombase& aiRoom) const {
  const auto tFound = miPayments.find(aiRoom.GetGameRoomId());
  if (tFound == miPayments.end()) return Lack::Unpaid;
  const auto& [tChips, tDemand] = tFound->second;
  if (tChips.GetState() == paidchips::State::None) return Lack::Unpaid;
  // While the chips are coming, all that the seat lacks is paid. Later only a demand that was there as the
  // player paid counts as paid: an older record may repeat it.
  if (!tChips.AreComing() && !tDemand.IsRepeated(aiRoom)) return Lack::Unpaid;
  const bool tHaveArrived = tChips.GetState() == paidchips::State::Arrived;
  return !tHaveArrived && tDemand.LastsTooLong(aiRoom) ? Lack::Doubted : Lack::Paid;
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
