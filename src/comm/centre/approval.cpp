#include "comm/centre/approval.h"

#include "comm/desk/tabledesk.h"
#include "comm/room/timeleft.h"

namespace tableclient {

// Whether the creator's last word is on the last purchase at this table, and not on an earlier one.
bool approval::HasWord(const tableroombase& aiRoom) const {
  if (!miWord || miWord->miRoomId != aiRoom.GetGameRoomId()) return false;
  const openrequests::Request* tPurchase = GetOpenRequests().GetLast(Asked::Purchase);
  return !tPurchase || tPurchase->miOrder < miWord->miGivenAt;
}

void approval::AskForOutcome(const tabledesk& aiDesk, openrequests::Order aiNewsAt) {
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const bool tSeatWaits = tRoom.GetIsWaitingBuyinConfirmation();
  const std::int64_t tSince = tSeatWaits ? tRoom.GetBuyinTime() : 0;
  const bool tIsTimeUp = tSince > 0 && SecondsSince(tRoom, tSince) > Local_Dispose_Time;
  const bool tIsDecided = HasWord(tRoom) || tIsTimeUp;  // else he has time left, or nothing to decide
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  const bool tHasAsked = tLast && tLast->miOrder > aiNewsAt;
  if (!tIsDecided || !tHasAsked) miPatience = openrequests::LONGEST_ANSWER;
  if (!tIsDecided) return;
  // The first question goes out in any case: a seat that no longer waits may be from before his word.
  if (tHasAsked) {
    const bool tWasInVain = tSeatWaits && !tLast->miIsOpen;  // the room has come, and the seat still waits
    if (!tWasInVain || Hub::GetSteadyMilliTime() - tLast->miTime < miPatience) return;
    miPatience = std::min<std::int64_t>(2 * miPatience, 20'000);
  }
  aiDesk.GetRequests().AskForRoom();
}

bool approval::TakeRoomRefusal(const tableroombase& aiRoom, openrequests::Order aiNewsAt) {
  if (!aiRoom.GetIsWaitingBuyinConfirmation()) return true;
  const bool tIsFirst = miRefusedAt <= aiNewsAt;
  miRefusedAt = NextOrder();
  return tIsFirst;
}

}  // namespace tableclient
