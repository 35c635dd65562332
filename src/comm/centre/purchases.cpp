// Follows the own seat and stack from frame to frame, to see whether the chips of a purchase have come.
#include "comm/centre/purchases.h"

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "comm/room/timeleft.h"
#include "gameglobal.h"
#include "net/protocolcenter.h"

namespace tableclient {

namespace {
constexpr int Local_Wait = 1;                           // the state before a hand, in every game
constexpr int Local_LongestPaidDemand = 10;             // seconds
constexpr std::int64_t Local_LongestPatience = 20'000;  // milliseconds; the waiting screen stays open

// A demand for chips is known by the moment when it began. 0: there is none.
std::int64_t DemandOf(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}

// A purchase, or the giving up of demanded chips, needs no answer any more once the own seat shows it.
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
  if (G_Hub->GamegLobal->GetIsOverGmaeState()) tDesk = nullptr;  // a closed table brings no more chips
  miHasCreatorsWord &= tDesk != nullptr;                         // who comes back gets a whole room anyway
  if (!tDesk) return;
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  SettleRequests(tRoom);
  FollowChips(tRoom);
  const bool tWasDoubted = std::exchange(miIsDoubted, IsDoubted(tRoom));
  const bool tIsNewDoubt = miIsDoubted && !tWasDoubted;
  // A room cuts short what the table plays: the creator's word waits for that, a doubt of the seat doesn't.
  const bool tIsDue = !tDesk->GetRoomStateMgr()->IsPlaying() && IsRoomDue(tRoom);
  if (tIsDue || tIsNewDoubt) tDesk->GetRequests().AskForRoom();
}

// Notes whether the last purchase's chips are still to come. Once they have come, whatever the seat lacks is
// to be bought again; only a demand from before the purchase stays paid, which an older record may repeat.
void purchases::FollowChips(const tableroombase& aiRoom) {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  if (tLast && tLast->miOrder > miNewsAt) miHasCreatorsWord = false;  // it was on the purchase before
  // The server has accepted the purchase, but the creator hasn't: nothing is paid yet.
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !miHasCreatorsWord) ForgetPayment();

  const bool tHaveCome = SeesChips(aiRoom);  // by the stack of earlier frames, so that is noted last
  miHaveCome |= tHaveCome;
  const bool tIsNextHand = SeesNextHand(aiRoom);  // it brings them at the latest
  if (tHaveCome || tIsNextHand || !aiRoom.GetStateStandby()) miPaidRoomId = 0;

  // The lowest since the purchase; without one, the stack as it is.
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  const bool tAreToCome = miPaidRoomId != 0 || IsUnderWay(aiRoom);
  miLowestStack = tAreToCome ? std::min(miLowestStack, tStack) : tStack;
}

// A hand may cost more than was bought, so the stack need only rise above its lowest since the purchase. But
// after a grant the client may have added the chips by itself: then only a later room proves them.
bool purchases::SeesChips(const tableroombase& aiRoom) const {
  const bool tIsProven = !miHasCreatorsWord || GetOpenRequests().GetRoomOrder() > miNewsAt;
  return tIsProven && aiRoom.GetRemainStackByUuid() > miLowestStack;
}

// As hands may have no number, a hand is the next one if its state is earlier than the last one seen. Who
// buys between two hands waits for the second: the first may have begun before the server took the purchase.
bool purchases::SeesNextHand(const tableroombase& aiRoom) {
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  if (tState <= Local_Wait) return false;  // and isn't noted
  return tState < std::exchange(miHandState, tState);
}

// Whether the room goes on demanding chips that are paid, though the server has had the time to see that.
bool purchases::IsDoubted(const tableroombase& aiRoom) const {
  return aiRoom.OpensForcedBuyin() && IsAccepted(aiRoom) && !miHaveCome &&
         ForcedBuyinSeconds(aiRoom) >= Local_LongestPaidDemand &&
         Hub::GetSteadyMilliTime() - miAcceptedTime >= Local_LongestPaidDemand * 1000;
}

// Whether to ask for the whole room, as that shows what the room's creator has decided: once after his word,
// or when his 150 seconds are over; then after 5, 10, 20, 20 seconds and so on, as long as the seat waits.
// While a room is on its way, the open requests ask for it, and a silent server more and more seldom.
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
  if (!tWaits || tLast->miIsOpen || Hub::GetSteadyMilliTime() - tLast->miTime < miPatience) return false;
  miPatience = std::min(2 * miPatience, Local_LongestPatience);
  return true;
}

bool purchases::TakeRefusal(const tableroombase& aiRoom) {
  if (!aiRoom.GetIsWaitingBuyinConfirmation()) return true;
  return std::exchange(miRefusedAt, NextOrder()) <= miNewsAt;  // the first one since the last news
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsExpected) || aiRoom.GetIsWaitingBuyinConfirmation();
}

bool purchases::IsAccepted(const tableroombase& aiRoom) const {
  return miPaidRoomId == aiRoom.GetGameRoomId() || (miPaidDemand > 0 && miPaidDemand == DemandOf(aiRoom));
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
