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

// The seat shows what came of them.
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
  if (!aiIsGranted) miPaidRoomId = miPaidDemand = 0;
  miNewsAt = NextOrder();
  miHasCreatorsWord = true;
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk) return void(miHasCreatorsWord = false);
  SettleRequests(*tDesk->GetGameRoom());
  FollowChips(*tDesk->GetGameRoom());
  AskForRoom(*tDesk);
}

// Sees whether the chips have come that are paid.
void purchases::FollowChips(const tableroombase& aiRoom) {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  if (tLast && tLast->miOrder > miNewsAt) miHasCreatorsWord = false;  // it was on the purchase before
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !miHasCreatorsWord) miPaidRoomId = miPaidDemand = 0;

  // The next hand brings them at the latest. It needn't have a number, but begins with an earlier state than
  // the last one has ended with. The wait in between doesn't count.
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  const bool tIsInHand = tState > Local_Wait;
  const bool tIsNextHand = tIsInHand && tState < miHandState;
  if (tIsInHand) miHandState = tState;

  // What the creator has granted the table may show by itself, before a room brings it.
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  const bool tIsFromRoom = !miHasCreatorsWord || GetOpenRequests().GetRoomOrder() > miNewsAt;
  if (tIsNextHand || (tStack > miStack && tIsFromRoom) || !aiRoom.GetStateStandby()) miPaidRoomId = 0;

  // A hand may cost more than was bought: what counts is whether the stack has grown since its lowest.
  if (tStack < miStack || (miPaidRoomId == 0 && !IsUnderWay(aiRoom))) miStack = tStack;
}

// Where only a whole room shows what came of a purchase.
void purchases::AskForRoom(const tabledesk& aiDesk) {
  if (aiDesk.GetRoomStateMgr()->IsPlaying()) return;  // it would cut that short
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  const bool tIsDemanded =
      tRoom.GetUserbInForcedBuyIn() && tRoom.OpensForcedBuyin() && IsPaid(tRoom) &&
      std::min((tNow - miAcceptedTime) / 1000, ForcedBuyinSeconds(tRoom)) >= Local_LongestPaidDemand;
  if (tIsDemanded) miPaidRoomId = miPaidDemand = 0;

  // After the creator's word one is due, and one more every five seconds as long as the seat still waits.
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  const bool tWaitsOn =
      tRoom.GetIsWaitingBuyinConfirmation() && tLast && tNow - tLast->miTime >= openrequests::LONGEST_ANSWER;
  const bool tIsDue = miHasCreatorsWord && (!tLast || tLast->miOrder < miNewsAt || tWaitsOn);
  if (tIsDemanded || tIsDue) aiDesk.GetRequests().AskForRoom();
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
