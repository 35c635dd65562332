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
}  // namespace

void purchases::OnAccepted(const tableroombase& aiRoom) {
  miNewsAt = NextOrder();
  miChips = Chips::ToCome;
  miPaidRoomId = aiRoom.GetGameRoomId();
  miPaidDemand = DemandOf(aiRoom);
  miAcceptedTime = Hub::GetSteadyMilliTime();
  miHandState = 0;
}

void purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  // If the seat doesn't wait, the word came twice, or before the answer to the purchase.
  if (aiIsGranted && aiRoom.GetIsWaitingBuyinConfirmation()) OnAccepted(aiRoom);
  if (!aiIsGranted) miChips = Chips::None;
  miNewsAt = miWordAt = NextOrder();
  miIsGranted = aiIsGranted;
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk || G_Hub->GamegLobal->GetIsOverGmaeState()) {  // a closed table brings no more chips
    miWordAt = 0;                                           // who comes back gets a whole room anyway
    return;
  }
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  // What the own seat shows needs no answer any more.
  if (!tRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
  if (tRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);

  FollowChips(tRoom);
  const bool tWasDoubted = std::exchange(miIsDoubted, IsDoubted(tRoom));
  if (miIsDoubted && !tWasDoubted) tDesk->GetRequests().AskForRoom();
  // A room cuts short what the table plays: the creator's word waits for that, a doubt of the seat doesn't.
  if (!tDesk->GetRoomStateMgr()->IsPlaying()) AskForDecision(*tDesk);
}

void purchases::FollowChips(const tableroombase& aiRoom) {
  // The server has accepted the purchase, but the creator hasn't: nothing is paid yet.
  const bool tIsGranted = HasCreatorsWord() && miIsGranted;
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !tIsGranted) miChips = Chips::None;

  // A hand may cost more than was bought, so the stack need only rise above its lowest since the purchase.
  // But after a grant the client may have added the chips by itself: then only a later room proves them.
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  const bool tIsProven = !tIsGranted || GetOpenRequests().GetRoomOrder() > miNewsAt;
  if (miChips != Chips::None && tIsProven && tStack > miLowestStack) miChips = Chips::Come;
  const bool tIsOver = SeesNextHand(aiRoom) || !aiRoom.GetStateStandby();
  if (miChips == Chips::ToCome && tIsOver) miChips = Chips::Missed;

  const bool tAreToCome = miChips == Chips::ToCome || IsUnderWay(aiRoom);
  miLowestStack = tAreToCome ? std::min(miLowestStack, tStack) : tStack;
}

// As hands may have no number, a hand is the next one if its state is earlier than the last one seen. Who
// buys between two hands waits for the second: the first may have begun before the server took the purchase.
bool purchases::SeesNextHand(const tableroombase& aiRoom) {
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  if (tState <= Local_Wait) return false;  // and isn't noted
  return tState < std::exchange(miHandState, tState);
}

// As long as chips are to come, whatever the seat lacks is paid. Then only the demand from before the
// purchase is, as an older record may repeat it.
bool purchases::IsCovered(const tableroombase& aiRoom) const {
  if (miChips == Chips::ToCome && miPaidRoomId == aiRoom.GetGameRoomId()) return true;
  return miChips != Chips::None && miPaidDemand > 0 && miPaidDemand == DemandOf(aiRoom);
}

// Whether the room goes on demanding chips that are paid, though the server has had the time to see that.
bool purchases::IsDoubted(const tableroombase& aiRoom) const {
  return aiRoom.OpensForcedBuyin() && IsCovered(aiRoom) && miChips != Chips::Come &&
         ForcedBuyinSeconds(aiRoom) >= Local_LongestPaidDemand &&
         Hub::GetSteadyMilliTime() - miAcceptedTime >= Local_LongestPaidDemand * 1000;
}

bool purchases::HasCreatorsWord() const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  return miWordAt > (tLast ? tLast->miOrder : 0);
}

// The whole room shows what the creator has decided. The client asks for it once after his word, or when his
// 150 seconds are over; then after 5, 10, 20, 20 seconds and so on, as long as the seat waits.
void purchases::AskForDecision(const tabledesk& aiDesk) {
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const bool tWaits = tRoom.GetIsWaitingBuyinConfirmation();
  const std::int64_t tSince = tRoom.GetBuyinTime();
  const bool tIsTimeOver = tWaits && tSince > 0 && SecondsSince(tRoom, tSince) > Local_Dispose_Time;
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  if (!HasCreatorsWord() && !tIsTimeOver) {
    miPatience = openrequests::LONGEST_ANSWER;
  } else if (!tLast || tLast->miOrder < miNewsAt) {
    miPatience = openrequests::LONGEST_ANSWER;
    aiDesk.GetRequests().AskForRoom();
  } else if (tWaits && !tLast->miIsOpen && Hub::GetSteadyMilliTime() - tLast->miTime >= miPatience) {
    miPatience = std::min(2 * miPatience, Local_LongestPatience);
    aiDesk.GetRequests().AskForRoom();
  }
}

bool purchases::TakeRefusal(const tableroombase& aiRoom) {
  if (!aiRoom.GetIsWaitingBuyinConfirmation()) return true;
  return std::exchange(miRefusedAt, NextOrder()) <= miNewsAt;  // the first one since the last news
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsExpected) || aiRoom.GetIsWaitingBuyinConfirmation();
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
