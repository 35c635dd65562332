#include "comm/centre/purchases.h"

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

using Word = approval::Word;

void purchases::OnAccepted(const tableroombase& aiRoom) {
  miPaidChips[aiRoom.GetGameRoomId()].OnPaid(aiRoom);
  NoteNews();
}

bool purchases::OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted) {
  const Word tWord = aiIsGranted ? Word::Yes : Word::No;
  const bool tWaits = aiRoom.GetIsWaitingBuyinConfirmation();  // no: the word is early, or comes once more
  const bool tIsNew = tWaits || miApproval.GetWord(aiRoom) != tWord;
  paidchips& tChips = miPaidChips[aiRoom.GetGameRoomId()];
  if (!aiIsGranted) {
    tChips.OnNotPaid();
  } else if (tWaits) {
    tChips.OnPaid(aiRoom);  // after an early grant the server's answer calls OnAccepted
  }
  NoteNews();
  miApproval.Take(tWord, aiRoom.GetGameRoomId(), miNewsAt);
  return tIsNew;
}

// The own seat shows what came of two kinds of requests: to buy chips, and to decline demanded ones.
static void SettleBySeat(const tableroombase& aiRoom) {
  if (aiRoom.GetIsWaitingBuyinConfirmation()) GetOpenRequests().Settle(Asked::Purchase);
  if (!aiRoom.GetUserbInForcedBuyIn()) GetOpenRequests().Settle(Asked::GiveUp);
}

void purchases::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  const bool tIsOpen = tDesk && !G_Hub->GamegLobal->GetIsOverGmaeState();  // and its room hasn't closed
  const std::int64_t tOpenRoomId = tIsOpen ? tDesk->GetGameRoomId() : 0;
  std::erase_if(miPaidChips, [=](const auto& aiTable) {  // elsewhere only paid chips may still come
    return aiTable.first != tOpenRoomId && !aiTable.second.IsAnyPaid();
  });
  if (!tIsOpen) return miApproval.Forget();  // who comes back gets a whole room anyway
  SettleBySeat(*tDesk->GetGameRoom());
  FollowChips(*tDesk->GetGameRoom());
  AskForRoomInDoubt(*tDesk);
}

void purchases::FollowChips(const tableroombase& aiRoom) {
  paidchips& tChips = miPaidChips[aiRoom.GetGameRoomId()];
  const bool tIsGranted = miApproval.GetWord(aiRoom) == Word::Yes;
  // The server has accepted the purchase, but the creator has still to decide. (Once he has granted it, only
  // an older record shows the seat waiting.)
  if (aiRoom.GetIsWaitingBuyinConfirmation() && !tIsGranted) tChips.OnNotPaid();
  // Pineapple's client adds granted chips to the stack by itself, until a new whole room shows the server's.
  const bool tHasNewRoom = GetOpenRequests().GetRoomOrder() > miNewsAt;
  const bool tIsStackSure = !tIsGranted || tHasNewRoom;
  tChips.Follow(aiRoom, IsUnderWay(aiRoom), tIsStackSure);
}

// A whole room breaks off what the table plays. A payment in doubt is worth that, the creator's word isn't.
void purchases::AskForRoomInDoubt(const tabledesk& aiDesk) {
  const tableroombase& tRoom = *aiDesk.GetGameRoom();
  const bool tIsInDoubt = miPaidChips[tRoom.GetGameRoomId()].AreInDoubt(tRoom);
  if (tIsInDoubt && !miWasInDoubt) aiDesk.GetRequests().AskForRoom();
  miWasInDoubt = tIsInDoubt;
  if (!aiDesk.GetRoomStateMgr()->IsPlaying()) miApproval.AskForOutcome(aiDesk, miNewsAt);
}

bool purchases::IsUnderWay(const tableroombase& aiRoom) const {
  // Half a minute after the request its answer is no longer expected. Other news may settle it before.
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  const bool tIsWithServer = tLast && tLast->miIsOpen && tLast->miIsExpected;
  const bool tIsWithCreator = aiRoom.GetIsWaitingBuyinConfirmation();
  return tIsWithServer || tIsWithCreator;
}

bool purchases::CoversLack(const tableroombase& aiRoom) const {
  const auto tFound = miPaidChips.find(aiRoom.GetGameRoomId());
  return tFound != miPaidChips.end() && tFound->second.CoverLack(aiRoom);
}

bool purchases::TakeRoomRefusal(const tableroombase& aiRoom) {
  if (!aiRoom.GetIsWaitingBuyinConfirmation()) return true;
  return !std::exchange(miHasToldRefusal, true);
}

purchases& GetPurchases() { return G_Hub->miNetMgr->miPurchases; }

}  // namespace tableclient
