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
constexpr int Local_StateBeforeHand = 1;                // the room's, in every game
constexpr int Local_LongestPaidDemand = 10;             // seconds
constexpr std::int64_t Local_LongestPatience = 20'000;  // milliseconds; the waiting screen stays open

// A demand for chips is known by the moment when it began. 0: there is none.
std::int64_t DemandOf(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}
}  // namespace

void purchases::OnAccepted(const tableroombase& aiRoom) {
  miNewsAt = NextOrder();
  miPaid = Payment{aiRoom.GetGameRoomId(), DemandOf(aiRoom), Hub::GetSteadyMilliTime(),
                   aiRoom.GetRemainStackByUuid()};
}

void purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  // If the seat doesn't wait, the word came twice, or before the answer to the purchase.
  if (aiIsGranted && aiRoom.GetIsWaitingBuyinConfirmation()) OnAccepted(aiRoom);
  if (!aiIsGranted) miPaid.reset();
  miWord = aiIsGranted ? Word::Granted : Word::Refused;
  miWordRoomId = aiRoom.GetGameRoomId();
  miNewsAt = miWordAt = NextOrder();
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk || G_Hub->GamegLobal->GetIsOverGmaeState()) {
    miWord = Word::None;  // who comes back gets a whole room anyway
    return;
  }
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  // What the own seat shows needs no answer any more.
  if (!tRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
  if (tRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);

  FollowChips(tRoom);
  const bool tIsDoubted = IsDoubted(tRoom);
  if (tIsDoubted && !miWasDoubted) tDesk->GetRequests().AskForRoom();
  miWasDoubted = tIsDoubted;
  // The room that this asks for breaks off what the table plays. Only a doubt of the seat, above, can't wait.
  if (!tDesk->GetRoomStateMgr()->IsPlaying()) AskForOutcome(*tDesk);
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsExpected) || aiRoom.GetIsWaitingBuyinConfirmation();
}

// Have the paid chips come? Yes, once the own stack is above its lowest since the purchase went out: a hand
// may cost more than was bought. No, if a next hand has begun without them, or the seat is lost.
void purchases::FollowChips(const tableroombase& aiRoom) {
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  if (stage::assign(miStackRoomId, aiRoom.GetGameRoomId()))  // they may have come during a visit elsewhere
    miLowestStack = IsPaymentOf(aiRoom) ? miPaid->miLowestStack : tStack;
  const bool tIsGranted = GetCreatorsWord(aiRoom) == Word::Granted;
  // The server has accepted the purchase, but the creator hasn't: nothing is paid yet.
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !tIsGranted) miPaid.reset();

  // A grant may put its chips on the seat before the server's record has them (buyincontrol.h): then only a
  // whole room that was asked for since proves them.
  const bool tIsProven = !tIsGranted || GetOpenRequests().GetRoomOrder() > miNewsAt;
  if (IsPaymentOf(aiRoom) && tStack > miLowestStack && tIsProven) miPaid->miChips = Chips::Arrived;
  if (AreComing(aiRoom)) {
    const bool tHasNextHand = NoteHandState(aiRoom);
    if (tHasNextHand || !aiRoom.GetStateStandby()) miPaid->miChips = Chips::Missed;
  }
  // From when a purchase goes out until its chips have come, the lowest stack counts; else this frame's.
  const bool tIsFollowed = AreComing(aiRoom) || IsUnderWay(aiRoom);
  miLowestStack = tIsFollowed ? std::min(miLowestStack, tStack) : tStack;
  if (IsPaymentOf(aiRoom)) miPaid->miLowestStack = miLowestStack;
}

bool purchases::IsPaymentOf(const tableroombase& aiRoom) const {
  return miPaid && miPaid->miRoomId == aiRoom.GetGameRoomId();
}

// As hands may have no number, a hand is the next one if its state is earlier than the last one seen. Who
// buys between two hands waits for the second: the first may have begun before the server took the purchase.
bool purchases::NoteHandState(const tableroombase& aiRoom) {
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  if (tState <= Local_StateBeforeHand) return false;
  const int tLastSeen = std::exchange(miPaid->miHandState, tState);
  return tState < tLastSeen;
}

// Whether the last purchase pays for what the seat lacks. Chips that are still to come pay for anything,
// later only for the demand from before the purchase, as an older record may repeat that.
bool purchases::IsCovered(const tableroombase& aiRoom) const {
  if (!IsPaymentOf(aiRoom)) return false;
  return AreComing(aiRoom) || (miPaid->miDemand > 0 && miPaid->miDemand == DemandOf(aiRoom));
}

// Whether the room goes on demanding chips that are paid, though the server has had the time to see that.
bool purchases::IsDoubted(const tableroombase& aiRoom) const {
  return aiRoom.OpensForcedBuyin() && IsCovered(aiRoom) && miPaid->miChips != Chips::Arrived &&
         ForcedBuyinSeconds(aiRoom) >= Local_LongestPaidDemand &&
         Hub::GetSteadyMilliTime() - miPaid->miTime >= Local_LongestPaidDemand * 1000;
}

purchases::Word purchases::GetCreatorsWord(const tableroombase& aiRoom) const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  const bool tIsOfLast = !tLast || tLast->miOrder < miWordAt;
  return tIsOfLast && miWordRoomId == aiRoom.GetGameRoomId() ? miWord : Word::None;
}

// Whether the creator has given his word on the last purchase, or has let his 150 seconds pass.
bool purchases::IsDecided(const tableroombase& aiRoom) const {
  if (GetCreatorsWord(aiRoom) != Word::None) return true;
  const std::int64_t tSince = aiRoom.GetBuyinTime();
  return aiRoom.GetIsWaitingBuyinConfirmation() && tSince > 0 &&
         SecondsSince(aiRoom, tSince) > Local_Dispose_Time;
}

// Once the creator has decided, only a whole room shows the outcome. It is asked for once; while the seat
// still waits, again after 5 and 10 seconds, then every 20.
void purchases::AskForOutcome(const tabledesk& aiDesk) {
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  const bool tHasAsked = tLast && tLast->miOrder > miNewsAt;
  if (!IsDecided(tRoom)) {
    miPatience = openrequests::LONGEST_ANSWER;
  } else if (!tHasAsked) {
    miPatience = openrequests::LONGEST_ANSWER;
    aiDesk.GetRequests().AskForRoom();
  } else if (tRoom.GetIsWaitingBuyinConfirmation() && !tLast->miIsOpen &&
             Hub::GetSteadyMilliTime() - tLast->miTime >= miPatience) {
    miPatience = std::min(2 * miPatience, Local_LongestPatience);
    aiDesk.GetRequests().AskForRoom();
  }
}

bool purchases::TakeRefusal(const tableroombase& aiRoom) {
  if (!aiRoom.GetIsWaitingBuyinConfirmation()) return true;
  return std::exchange(miRefusedAt, NextOrder()) <= miNewsAt;  // the first one since the last news
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
