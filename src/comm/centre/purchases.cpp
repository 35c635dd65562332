// Nothing is reckoned here: the seat's record shows what came of a purchase.
#include "comm/centre/purchases.h"

#include <utility>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

namespace {
constexpr int Local_Wait = 1;                  // the state before a hand, in every game
constexpr std::int64_t Local_AskAgain = 5000;  // milliseconds
}  // namespace

void purchases::Accept(const tableroombase& aiRoom) {
  miAcceptedAt = NextOrder();
  miIsDecided = false;
  miForcedAt = aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
  miRoomId = aiRoom.GetGameRoomId();
  miStack = aiRoom.GetRemainStackByUuid();
  miIsHandOver = false;
}

// It tells of the purchase, too, if that wasn't answered.
void purchases::Decide(const tableroombase& aiRoom, bool aiIsGranted) {
  G_Hub->miNetMgr->miOpenRequests.Settle(Asked::Purchase);
  Accept(aiRoom);
  if (!aiIsGranted) miForcedAt = miRoomId = 0;
  miIsDecided = true;
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk) return;
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  openrequests& tRequests = G_Hub->miNetMgr->miOpenRequests;
  if (!tRoom.GetUserbInForcedBuyIn()) tRequests.Settle(Asked::GiveUp);

  const int tState = tRoom.GetGameRoomState().value_or(0);
  miIsHandOver |= tState < std::exchange(miState, tState);
  const bool tIsNextHand = miIsHandOver && tState > Local_Wait;
  if (tIsNextHand || !tRoom.GetStateStandby() || tRoom.GetRemainStackByUuid() > miStack) miRoomId = 0;

  if (!tRoom.GetIsWaitingBuyinConfirmation()) return;
  tRequests.Settle(Asked::Purchase);
  miForcedAt = miRoomId = 0;  // it is yet to be granted
  // Or that was written before the creator's word.
  const auto* tAsked = tRequests.GetLast(Asked::Room);
  const bool tIsAsked = tAsked && Hub::GetSteadyMilliTime() - tAsked->miTime < Local_AskAgain;
  if (miIsDecided && !tIsAsked) tDesk->GetRequests().AskForRoom();
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const auto* tLast = G_Hub->miNetMgr->miOpenRequests.GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsAwaited) || aiRoom.GetIsWaitingBuyinConfirmation();
}

bool purchases::IsPaid(const tableroombase& aiRoom) const {
  const bool tIsForcedPaid =
      miForcedAt > 0 && aiRoom.GetUserbInForcedBuyIn() && aiRoom.GetUserlForcedBuyInEnterTime() == miForcedAt;
  return tIsForcedPaid || miRoomId == aiRoom.GetGameRoomId();
}

}  // namespace tableclient
