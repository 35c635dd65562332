// Nothing is reckoned here: the seat's record shows what came of a purchase.
#include "comm/centre/purchases.h"

#include <utility>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

namespace {

// When the room's demand had begun. One that begins after the purchase is another.
std::int64_t ForcedAt(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}

constexpr std::int64_t Local_Unread = -1;      // the message that accepts a purchase may bring it
constexpr int Local_Wait = 1;                  // the state before a hand, in every game
constexpr std::int64_t Local_AskAgain = 5000;  // milliseconds

}  // namespace

void purchases::Accept(const tableroombase& aiRoom) {
  miAcceptedAt = NextOrder();
  miIsDecided = false;
  miForcedAt = ForcedAt(aiRoom) > 0 ? ForcedAt(aiRoom) : Local_Unread;
  miRoomId = aiRoom.GetGameRoomId();
  miStack = aiRoom.GetRemainStackByUuid();
  miIsHandOver = false;
}

void purchases::Decide(const tableroombase& aiRoom, bool aiIsGranted) {
  if (aiIsGranted && aiRoom.GetIsWaitingBuyinConfirmation()) Accept(aiRoom);
  if (!aiIsGranted) miForcedAt = miRoomId = 0;
  miAcceptedAt = NextOrder();  // no room from before knows of the word
  miIsDecided = true;
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk) return;
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  openrequests& tRequests = G_Hub->miNetMgr->miOpenRequests;
  if (!tRoom.GetUserbInForcedBuyIn()) tRequests.Settle(Asked::GiveUp);

  if (miForcedAt == Local_Unread) miForcedAt = ForcedAt(tRoom);
  const int tState = tRoom.GetGameRoomState().value_or(0);
  miIsHandOver |= tState < std::exchange(miState, tState);
  const bool tIsNextHand = miIsHandOver && tState > Local_Wait;
  if (tIsNextHand || !tRoom.GetStateStandby() || tRoom.GetRemainStackByUuid() > miStack) miRoomId = 0;

  const bool tWaits = tRoom.GetIsWaitingBuyinConfirmation();
  if (tWaits) tRequests.Settle(Asked::Purchase), miForcedAt = miRoomId = 0;  // it is yet to be granted
  // The creator's word leads to the whole room: once, but again while that still waits. And it would cut
  // short what the table plays.
  const auto* tAsked = tRequests.GetLast(Asked::Room);
  bool tIsAsked = tAsked && tAsked->miOrder > miAcceptedAt &&
                  (!tWaits || Hub::GetSteadyMilliTime() - tAsked->miTime < Local_AskAgain);
  tDesk->GetRoomStateMgr()->ForEachSnapshot([&](const auto&) { tIsAsked = true; });
  if (miIsDecided && !tIsAsked) tDesk->GetRequests().AskForRoom();
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const auto* tLast = G_Hub->miNetMgr->miOpenRequests.GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsAwaited) || aiRoom.GetIsWaitingBuyinConfirmation();
}

bool purchases::IsPaid(const tableroombase& aiRoom) const {
  const std::int64_t tForcedAt = ForcedAt(aiRoom);
  if (tForcedAt > 0) return miForcedAt == Local_Unread || tForcedAt == miForcedAt;
  return miRoomId == aiRoom.GetGameRoomId();
}

}  // namespace tableclient
