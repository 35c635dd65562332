#include "comm/centre/purchases.h"

#include <utility>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

namespace {
constexpr int Local_Wait = 1;  // the state before a hand, in every game

// The beginning of what the room demands: by that it is known.
std::int64_t ForcedAt(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}
}  // namespace

void purchases::Accept(const tableroombase& aiRoom) {
  miAcceptedAt = NextOrder();
  miIsDecided = false;
  miForcedAt = ForcedAt(aiRoom);
  miPaidRoomId = aiRoom.GetGameRoomId();
  miState = 0;
}

void purchases::Decide(const tableroombase& aiRoom, bool aiIsGranted) {
  if (aiIsGranted && aiRoom.GetIsWaitingBuyinConfirmation()) Accept(aiRoom);
  if (!aiIsGranted) miForcedAt = miPaidRoomId = 0;
  miAcceptedAt = NextOrder();  // no room from before knows of the word
  miIsDecided = true;
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk) return void(miIsDecided = false);
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  openrequests& tRequests = G_Hub->miNetMgr->miOpenRequests;
  if (!tRoom.GetUserbInForcedBuyIn()) tRequests.Settle(Asked::GiveUp);
  const auto* tLast = tRequests.GetLast(Asked::Purchase);
  if (tLast && tLast->miOrder > miAcceptedAt) miIsDecided = false;  // the word was on the one before
  // In the break the last hand's state is kept: so the next hand is known, whatever its number.
  const int tState = tRoom.GetGameRoomState().value_or(0);
  const bool tIsNextHand = tState > Local_Wait && tState < std::exchange(miState, tState);
  const std::int64_t tStack = tRoom.GetRemainStackByUuid();
  // What the creator has granted may be shown before a room brings it.
  const bool tHasCome = tStack > miStack && (!miIsDecided || tRequests.GetRoomOrder() > miAcceptedAt);
  if (tIsNextHand || !tRoom.GetStateStandby() || tHasCome) miPaidRoomId = 0;
  // What a hand costs meanwhile mustn't hide that the chips have come.
  if (tStack < miStack || (miPaidRoomId == 0 && !IsUnderWay(tRoom))) miStack = tStack;
  const bool tWaits = tRoom.GetIsWaitingBuyinConfirmation();
  if (tWaits) tRequests.Settle(Asked::Purchase);
  if (tWaits && !miIsDecided) miForcedAt = miPaidRoomId = 0;  // it is yet to be granted
  // The creator's word leads to the whole room: once the table rests, as that would cut short what it plays,
  // and again as long as the seat still waits.
  const auto* tAsked = tRequests.GetLast(Asked::Room);
  bool tIsAsked = tAsked && tAsked->miOrder > miAcceptedAt &&
                  (!tWaits || Hub::GetSteadyMilliTime() - tAsked->miTime < openrequests::LONGEST_ANSWER);
  tDesk->GetRoomStateMgr()->ForEachSnapshot([&](const auto&) { tIsAsked = true; });
  if (miIsDecided && !tIsAsked) tDesk->GetRequests().AskForRoom();
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const auto* tLast = G_Hub->miNetMgr->miOpenRequests.GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsAwaited) || aiRoom.GetIsWaitingBuyinConfirmation();
}

bool purchases::IsPaid(const tableroombase& aiRoom) const {
  return miPaidRoomId == aiRoom.GetGameRoomId() || (miForcedAt > 0 && miForcedAt == ForcedAt(aiRoom));
}

}  // namespace tableclient
