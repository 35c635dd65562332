#include "comm/centre/approval.h"

#include "comm/desk/tabledesk.h"
#include "comm/room/timeleft.h"

namespace tableclient {

// Whether the creator's last word is on the last purchase at this table, and not on an earlier one.
bool approval::HasWord(const tableroombase& aiRoom) const {
  if (!miWord || miWord->miRoomId != aiRoom.GetGameRoomId()) return false;
  const openrequests::Request* tPurchase = GetOpenRequests().GetLast(Asked::Purchase);  // at this table
  return !tPurchase || tPurchase->miOrder < miWord->miGivenAt;
}

// Whether the creator has given his word, or the seat waits, but he has let his time pass.
bool approval::IsDecided(const tableroombase& aiRoom) const {
  const std::int64_t tWaitsSince = aiRoom.GetIsWaitingBuyinConfirmation() ? aiRoom.GetBuyinTime() : 0;
  return HasWord(aiRoom) || (tWaitsSince > 0 && SecondsSince(aiRoom, tWaitsSince) > Local_Dispose_Time);
}

void approval::AskForOutcome(const tabledesk& aiDesk, openrequests::Order aiNewsAt) {
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const openrequests::Request* tQuestion = GetOpenRequests().GetLast(Asked::Room);
  const bool tHasAsked = tQuestion && tQuestion->miOrder > aiNewsAt;
  const bool tIsDecided = IsDecided(tRoom);
  if (!tHasAsked || !tIsDecided) miPatience = openrequests::LONGEST_ANSWER;
  if (!tIsDecided) return;
  // 0 s: in any case, as the record by which the seat no longer waits may be an older one.
  if (!tHasAsked) return aiDesk.GetRequests().AskForRoom();
  // 5 s, 15 s and so on: if the room has come, and the seat still waits in it.
  const bool tWasInVain = !tQuestion->miIsOpen && tRoom.GetIsWaitingBuyinConfirmation();
  if (!tWasInVain || Hub::GetSteadyMilliTime() - tQuestion->miTime < miPatience) return;
  miPatience = std::min<std::int64_t>(2 * miPatience, 20'000);
  aiDesk.GetRequests().AskForRoom();
}

bool approval::TakeRoomRefusal(const tableroombase& aiRoom, openrequests::Order aiNewsAt) {
  if (!aiRoom.GetIsWaitingBuyinConfirmation()) return true;
  const bool tIsFirst = miRefusedAt <= aiNewsAt;
  miRefusedAt = NextOrder();
  return tIsFirst;
}

}  // namespace tableclient
