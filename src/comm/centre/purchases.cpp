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
constexpr std::int64_t Local_BetweenRequests = 10'000;  // milliseconds

// A demand for chips is known by the moment when it began. 0: there is none.
std::int64_t DemandOf(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}
}  // namespace

void creatorsword::Take(bool aiIsGranted) {
  miGivenAt = NextOrder();
  miIsGranted = aiIsGranted;
}

bool creatorsword::IsGiven() const {
  const openrequests::Request* tPurchase = GetOpenRequests().GetLast(Asked::Purchase);
  return miGivenAt > (tPurchase ? tPurchase->miOrder : 0);
}

bool creatorsword::IsMissed(const tableroombase& aiRoom) const {
  const std::int64_t tSince = aiRoom.GetBuyinTime();
  const bool tIsTimeOver = tSince > 0 && SecondsSince(aiRoom, tSince) > Local_Dispose_Time;
  return aiRoom.GetIsWaitingBuyinConfirmation() && (IsGiven() || tIsTimeOver);
}

void creatorsword::AskIfMissed(const tabledesk& aiDesk) const {
  const openrequests::Request* tRoom = GetOpenRequests().GetLast(Asked::Room);
  // Once after his word in any case: not every game shows the granted chips by itself.
  const bool tIsNews = IsGiven() && (!tRoom || tRoom->miOrder < miGivenAt);
  const bool tIsAsked =
      tRoom && (tRoom->miIsOpen || Hub::GetSteadyMilliTime() - tRoom->miTime < Local_BetweenRequests);
  if (tIsNews || (IsMissed(*aiDesk.GetGameRoom()) && !tIsAsked)) aiDesk.GetRequests().AskForRoom();
}

void purchases::OnAccepted(const tableroombase& aiRoom) {
  miNewsAt = NextOrder();
  miChips = Chips::ToCome;
  miPaidDemand = DemandOf(aiRoom);
  miAcceptedTime = Hub::GetSteadyMilliTime();
  miHandState = 0;
}

void purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  miCreatorsWord.Take(aiIsGranted);
  if (aiIsGranted) return OnAccepted(aiRoom);
  miNewsAt = NextOrder();
  miChips = Chips::None;
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (!tDesk || G_Hub->GamegLobal->GetIsOverGmaeState()) {  // a closed table brings no more chips
    miCreatorsWord = {};
    return;
  }
  const tableroombase& tRoom = *tDesk->GetGameRoom();
  // What the own seat shows needs no answer any more.
  if (!tRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
  if (tRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);

  const Chips tBefore = std::exchange(miChips, FollowChips(tRoom));
  if (miChips == Chips::Demanded && tBefore != Chips::Demanded) tDesk->GetRequests().AskForRoom();
  const std::int64_t tStack = tRoom.GetRemainStackByUuid();
  const bool tIsAwaited = AreToCome() || IsUnderWay(tRoom);
  miLowestStack = tIsAwaited ? std::min(miLowestStack, tStack) : tStack;
  // A room cuts short what the table plays: the creator's word can wait for that.
  if (!tDesk->GetRoomStateMgr()->IsPlaying()) miCreatorsWord.AskIfMissed(*tDesk);
}

purchases::Chips purchases::FollowChips(const tableroombase& aiRoom) {
  if (!AreToCome()) return miChips;
  // The server has accepted the purchase, but the creator hasn't.
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !miCreatorsWord.IsGranted()) return Chips::None;
  if (HaveCome(aiRoom)) return Chips::Come;
  if (SeesNextHand(aiRoom) || !aiRoom.GetStateStandby()) return Chips::None;
  return IsDemandedOn(aiRoom) ? Chips::Demanded : Chips::ToCome;
}

// A hand may cost more than was bought, so the stack need only rise above its lowest since the purchase.
bool purchases::HaveCome(const tableroombase& aiRoom) const {
  // After a grant the client itself may have added them to the seat: then only a later room proves them.
  const bool tIsProven = !miCreatorsWord.IsGranted() || GetOpenRequests().GetRoomOrder() > miNewsAt;
  return tIsProven && aiRoom.GetRemainStackByUuid() > miLowestStack;
}

// As hands may have no number, a hand is the next one if its state is earlier than the last one seen. Who
// buys between two hands waits for the second: the first may have begun before the server took the purchase.
bool purchases::SeesNextHand(const tableroombase& aiRoom) {
  const int tState = aiRoom.GetGameRoomState().value_or(0);
  if (tState <= Local_Wait) return false;  // and isn't noted
  return tState < std::exchange(miHandState, tState);
}

// Whether the room goes on demanding paid chips, though the server has had the time to count them.
bool purchases::IsDemandedOn(const tableroombase& aiRoom) const {
  const std::int64_t tSecondsPaid = (Hub::GetSteadyMilliTime() - miAcceptedTime) / 1000;
  return aiRoom.OpensForcedBuyin() && tSecondsPaid >= Local_LongestPaidDemand &&
         ForcedBuyinSeconds(aiRoom) >= Local_LongestPaidDemand;
}

// As long as chips are to come, whatever the seat lacks is paid. Then only the demand from before the
// purchase is, as an older record may repeat it.
bool purchases::IsPaid(const tableroombase& aiRoom) const {
  const bool tIsOldDemand = miPaidDemand > 0 && miPaidDemand == DemandOf(aiRoom);
  return miChips == Chips::ToCome || (miChips == Chips::Come && tIsOldDemand);
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  return IsUnsettled(Asked::Purchase) || aiRoom.GetIsWaitingBuyinConfirmation();
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
