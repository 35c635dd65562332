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
  if (!IsDecided(*aiDesk.GetGameRoom())) return ResetPatience();
  const openrequests::Request* tLastQuestion = GetOpenRequests().GetLast(Asked::Room);
  const bool tHasAsked = tLastQuestion && tLastQuestion->miOrder > aiNewsAt;
  if (tHasAsked) return AskAgain(aiDesk, *tLastQuestion);
  // 0 s: also if the seat no longer waits, as the client itself ends the wait when the creator's word comes.
  ResetPatience();
  aiDesk.GetRequests().AskForRoom();
}

// 5 s, 15 s and so on: if the room has come, and the seat still waits in it.
void approval::AskAgain(const tabledesk& aiDesk, const openrequests::Request& aiLastQuestion) {
  const bool tWasInVain = !aiLastQuestion.miIsOpen && aiDesk.GetGameRoom()->GetIsWaitingBuyinConfirmation();
  if (!tWasInVain || Hub::GetSteadyMilliTime() - aiLastQuestion.miTime < miPatience) return;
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
