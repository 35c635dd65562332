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
constexpr int Local_DoubtedAfter = 10;                  // seconds in which paid chips don't end a demand
constexpr std::int64_t Local_LongestPatience = 20'000;  // milliseconds between two questions about a seat

// A demand for chips is known by the moment when it began. 0: there is none.
std::int64_t DemandOf(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}
}  // namespace

void purchases::OnAccepted(const tableroombase& aiRoom) {
  miNewsAt = NextOrder();
  Seat& tSeat = miSeats[aiRoom.GetGameRoomId()];
  tSeat.miPayment = {DemandOf(aiRoom), Hub::GetSteadyMilliTime()};
  // A table that has only just opened: no frame has looked at the seat yet.
  if (aiRoom.GetGameRoomId() != miOpenRoomId) tSeat.miLowestStack = aiRoom.GetRemainStackByUuid();
}

void purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  // If the seat doesn't wait, the grant came twice, or before the server's answer, which calls OnAccepted.
  if (aiIsGranted && aiRoom.GetIsWaitingBuyinConfirmation()) OnAccepted(aiRoom);
  if (!aiIsGranted) miSeats[aiRoom.GetGameRoomId()].miPayment.reset();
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
  // The own seat shows what came of these two: to decline demanded chips, and to buy some.
  if (!tRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
  if (tRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);

  FollowChips(tRoom);
  const bool tIsDoubted = IsDoubted(tRoom);
  if (tIsDoubted && !miWasDoubted) tDesk->GetRequests().AskForRoom();
  miWasDoubted = tIsDoubted;
  // A whole room breaks off what the table plays: only a payment in doubt is worth that.
  if (!tDesk->GetRoomStateMgr()->IsPlaying()) AskForOutcome(*tDesk);
}

// Until the server answers, the request is open (nothing else has told what came of it) and its answer
// expected (for half a minute). Then the seat may wait for the creator.
bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  return (tLast && tLast->miIsOpen && tLast->miIsExpected) || aiRoom.GetIsWaitingBuyinConfirmation();
}

// Chips have arrived when the own stack rises above its lowest since they were asked for. Of 500, say, a hand
// takes 300, and then come the 200 that were bought: 400 are fewer than at first, but more than 200.
void purchases::FollowChips(const tableroombase& aiRoom) {
  Seat& tSeat = miSeats[aiRoom.GetGameRoomId()];
  const bool tIsGranted = GetCreatorsWord(aiRoom) == Word::Granted;
  // The server has accepted the purchase, but the creator hasn't: nothing is paid yet.
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !tIsGranted) tSeat.miPayment.reset();

  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  // The lowest stack of an earlier visit counts only if chips were paid for then: they may have come since.
  const bool tHasJustOpened = stage::assign(miOpenRoomId, aiRoom.GetGameRoomId());
  if (tHasJustOpened && !tSeat.miPayment) tSeat.miLowestStack = tStack;
  // When the creator grants a purchase, pineapple adds the chips to the seat by itself, and the server's next
  // record may lack them again. Only a whole room that was asked for since shows what the server has.
  const bool tIsServersStack = !tIsGranted || GetOpenRequests().GetRoomOrder() > miNewsAt;
  if (tSeat.miPayment && tStack > tSeat.miLowestStack && tIsServersStack)
    tSeat.miPayment->miChips = Chips::Arrived;
  if (tSeat.AwaitsPaidChips()) FollowHand(aiRoom, *tSeat.miPayment);

  // Last: the check for arrived chips, above, needs the lowest stack of the frames before.
  const bool tAwaitsChips = IsUnderWay(aiRoom) || tSeat.AwaitsPaidChips();
  tSeat.miLowestStack = tAwaitsChips ? std::min(tSeat.miLowestStack, tStack) : tStack;
}

// Chips are missed once the player has left his seat, or the next hand has begun. Hands may have no number,
// but the room's state rises from 1, before a hand: after 3 4 5 1, say, 2 is the next hand's. Who buys
// in state 1 waits for one hand more, as the first may have begun on the server before he bought.
void purchases::FollowHand(const tableroombase& aiRoom, Payment& aiPayment) {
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

// On the last purchase at this table. None: he hasn't decided yet, or doesn't have to.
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

// Once the creator has decided, the client asks for the whole room, as nothing else is sure to show the seat
// after that. If the seat still waits in that room, the client asks again: after 5 and 10 seconds, then every
// 20. (If no room comes, openrequests asks again.)
void purchases::AskForOutcome(const tabledesk& aiDesk) {
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  const bool tHasAsked = tLast && tLast->miOrder > miNewsAt;  // since the last news
  if (!IsDecided(tRoom)) {
    miPatience = openrequests::LONGEST_ANSWER;
  } else if (!tHasAsked) {
    miPatience = openrequests::LONGEST_ANSWER;
    aiDesk.GetRequests().AskForRoom();
  } else if (!tLast->miIsOpen && tRoom.GetIsWaitingBuyinConfirmation() &&
             Hub::GetSteadyMilliTime() - tLast->miTime >= miPatience) {
    miPatience = std::min(2 * miPatience, Local_LongestPatience);
    aiDesk.GetRequests().AskForRoom();
  }
}

bool purchases::TakeRoomRefusal(const tableroombase& aiRoom) {
  if (!aiRoom.GetIsWaitingBuyinConfirmation()) return true;
  return std::exchange(miRoomRefusedAt, NextOrder()) <= miNewsAt;  // the last one was before the news
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
