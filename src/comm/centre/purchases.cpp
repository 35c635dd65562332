#include "comm/centre/purchases.h"

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

using Word = approval::Word;

void purchases::OnAccepted(const tableroombase& aiRoom) {
  miPaidChips[aiRoom.GetGameRoomId()].SetPaid(aiRoom);
  NoteNews();
}

// A seat that the creator's yes doesn't find waiting may have waited until just now, or be about to. But if
// the player has taken it since he bought the chips, they were for his former seat.
static bool IsForFormerSeat(const tableroombase& aiRoom) {
  openrequests::Answered tPurchase;
  if (const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase)) tPurchase = {*tLast};
  return !aiRoom.GetIsWaitingBuyinConfirmation() && GetOpenRequests().HasLater(Asked::Seat, tPurchase);
}

bool purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  const Word tWord = aiIsGranted ? Word::Yes : Word::No;
  const bool tIsNew = aiRoom.GetIsWaitingBuyinConfirmation() || miApproval.GetWord(aiRoom) != tWord;
  if (!tIsNew) return false;
  paidchips& tChips = miPaidChips[aiRoom.GetGameRoomId()];
  if (!aiIsGranted) tChips.SetUnpaid();
  if (aiIsGranted && !IsForFormerSeat(aiRoom)) tChips.SetPaid(aiRoom);
  NoteNews();
  miApproval.Take(tWord, aiRoom.GetGameRoomId(), miNewsAt);
  return true;
}

// The own seat shows what came of two kinds of requests: to buy chips, and to decline demanded ones.
static void SettleBySeat(const tableroombase& aiRoom) {
  if (aiRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);
  if (!aiRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  const bool tIsOpen = tDesk && !G_Hub->GamegLobal->GetIsOverGmaeState();  // and its room hasn't closed
  const std::int64_t tOpenRoomId = tIsOpen ? tDesk->GetGameRoomId() : 0;
  std::erase_if(miPaidChips, [=](const auto& aiTable) {  // elsewhere only paid chips may still come
    return aiTable.first != tOpenRoomId && !aiTable.second.HasPaid();
  });
  if (!tIsOpen) return miApproval.Forget();  // who comes back gets a whole room anyway
  SettleBySeat(*tDesk->GetGameRoom());
  FollowChips(*tDesk->GetGameRoom());
  AskIfOverdue(*tDesk);
  OpenWithoutRoom(*tDesk);
  miApproval.AskForOutcome(*tDesk, miNewsAt);
}

// The own seat shows whether his chips have come.
void purchases::FollowChips(const tableroombase& aiRoom) {
  paidchips& tChips = miPaidChips[aiRoom.GetGameRoomId()];
  const bool tIsGranted = miApproval.GetWord(aiRoom) == Word::Yes;
  // While the seat waits for the creator's word, nothing is paid yet. After his yes only an older record
  // shows it waiting.
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !tIsGranted) tChips.SetUnpaid();
  // Chips have come when the stack has risen. But pineapple's client adds granted ones by itself: then only a
  // whole room that was asked for since tells what the server has.
  const bool tIsServersStack = !tIsGranted || GetOpenRequests().GetRoomOrder() > miNewsAt;
  tChips.Follow(aiRoom, IsUnderWay(aiRoom), tIsServersStack);
}

// Overdue chips may cost the seat: so the client asks for the whole room once, even in the midst of a hand.
void purchases::AskIfOverdue(const tabledesk& aiDesk) {
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const bool tAreOverdue = miPaidChips[tRoom.GetGameRoomId()].AreOverdue(tRoom);
  if (tAreOverdue && !miWereOverdue) aiDesk.GetRequests().AskForRoom();
  miWereOverdue = tAreOverdue;
}

void purchases::OpenWithoutRoom(tabledesk& aiDesk) {
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Room);
  const bool tIsRefused = tLast && tLast->miOrder < miRoomRefusedAt;  // and it was the last question
  if (!tIsRefused || !tRoom.OpensForcedBuyin()) return;
  if (!tRoom.IsBuyinDue(BUY_TYPE_FORCED, miRoomRefusedAt)) return;  // the creator may still have to decide
  miRoomRefusedAt = 0;
  aiDesk.NextOpenBuyin(BUY_TYPE_FORCED);
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  // Half a minute after the request its answer is no longer expected. Other news may settle it before.
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  const bool tIsWithServer = tLast && tLast->miIsOpen && tLast->miIsExpected;
  return tIsWithServer || aiRoom.GetIsWaitingBuyinConfirmation();  // or with the creator
}

bool purchases::CoversLack(const tableroombase& aiRoom) const {
  const auto tFound = miPaidChips.find(aiRoom.GetGameRoomId());
  return tFound != miPaidChips.end() && tFound->second.CoverLack(aiRoom);
}

bool purchases::TakeRoomRefusal(const tableroombase& aiRoom) {
  miRoomRefusedAt = NextOrder();
  if (!aiRoom.GetIsWaitingBuyinConfirmation()) return true;
  return !std::exchange(miHasToldRefusal, true);
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
