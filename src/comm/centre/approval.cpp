#include "comm/centre/approval.h"

#include "comm/desk/tabledesk.h"
#include "comm/room/timeleft.h"

namespace tableclient {

void approval::Take(Word aiWord, std::int64_t aiRoomId, openrequests::Order aiGivenAt) {
  miWord = aiWord;
  miRoomId = aiRoomId;
  miGivenAt = aiGivenAt;
}

approval::Word approval::GetWord(const tableroombase& aiRoom) const {
  const openrequests::Request* tPurchase = GetOpenRequests().GetLast(Asked::Purchase);
  const bool tHasBoughtSince = tPurchase && tPurchase->miOrder > miGivenAt;
  return miRoomId == aiRoom.GetGameRoomId() && !tHasBoughtSince ? miWord : Word::None;
}

// Whether there is an outcome to ask for: the creator has given his word, or has let his time pass.
bool approval::IsDecided(const tableroombase& aiRoom) const {
  const std::int64_t tWaitsSince = aiRoom.GetIsWaitingBuyinConfirmation() ? aiRoom.GetBuyinTime() : 0;
  const bool tIsTimeOver = tWaitsSince > 0 && SecondsSince(aiRoom, tWaitsSince) > Local_Dispose_Time;
  return GetWord(aiRoom) != Word::None || tIsTimeOver;
}

void approval::AskForOutcome(const tabledesk& aiDesk, openrequests::Order aiNewsAt) {
  if (aiDesk.GetRoomStateMgr()->IsPlaying()) return;  // a whole room would break that off
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  if (!IsDecided(tRoom)) return ResetPatience();
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  const bool tHasAskedSinceNews = tLast && tLast->miOrder > aiNewsAt;
  if (!tHasAskedSinceNews) {  // 0 s: also if the seat doesn't wait, as the client ends that at his word
    ResetPatience();
    return aiDesk.GetRequests().AskForRoom();
  }
  const bool tHasCome = !tLast->miIsOpen;
  const bool tWasInVain = tHasCome && tRoom.GetIsWaitingBuyinConfirmation();
  if (!tWasInVain || Hub::GetSteadyMilliTime() - tLast->miTime < miPatience) return;
  aiDesk.GetRequests().AskForRoom();  // 5 s, 15 s and so on
  miPatience = std::min<std::int64_t>(2 * miPatience, 20'000);
}

}  // namespace tableclient
