// What the player learns of an error, and what follows once he has read it.
#include "comm/centre/protocolcenterbase.h"

namespace tableclient {

using namespace TavorinCommon_pb;

// The servers call diamonds coins, and coins popularity.
constexpr int Local_TooFewDiamonds = ERROR_CODE_TYPE_NOT_ENOUGH_COIN;
constexpr int Local_TooFewCoins = ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY;

void protocolcenterbase::ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveUp) {
  logging::Line(" file=[protocolcenter] fun=[errortips]; ErrorId=[{}]", aiErrCode);
  if (!aiDesk) return My_Scrp_log(" file=[protocolcenter] fun=[errortips]; gameroom Not Exist");
  const Callback tNext = WhatFollows(aiErrCode, *aiDesk, aiGiveUp);
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_NO_GAME_ROOM: return aiDesk->EndGame();
    case ERROR_CODE_TYPE_SECURITY_PROTECT:
      Host().GoToShop(2);  // at its tab of security
      if (tNext) tNext();  // for when the player is back
      return;
    case Local_TooFewDiamonds:
      return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_DIAMONDS, tNext});
    case Local_TooFewCoins:
      return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_COINS, tNext});
    default: return PopupPag(*aiDesk, "errorpag", ErrorTip{aiErrCode, tNext});
  }
}

// Once the player has read it: he gives his seat back, or is asked once more for demanded chips, or nothing.
protocolcenterbase::Callback protocolcenterbase::WhatFollows(int aiErrCode, const tabledesk& aiDesk,
                                                             const Callback& aiGiveUp) const {
  const bool tIsDemanded = aiDesk.GetGameRoom()->OpensForcedBuyin();
  if (aiGiveUp && GivesUp(aiErrCode, tIsDemanded)) return aiGiveUp;
  if (!tIsDemanded) return {};
  return [tRoomId = aiDesk.GetGameRoomId()] {
    if (tabledesk* tDesk = FindDesk(tRoomId)) tDesk->NextOpenBuyin(BUY_TYPE_FORCED);
  };
}

// Whether he loses the seat that hangs on what was refused. Given: after some errors he keeps it while the
// room demands chips, as he can be asked for them once more.
bool protocolcenterbase::GivesUp(int aiErrCode, bool aiIsDemanded) const {
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_SECURITY_PROTECT: return false;
    case Local_TooFewDiamonds: return true;
    case Local_TooFewCoins: return !aiIsDemanded;
    default: return CostsSeat(aiErrCode) && !(aiIsDemanded && IsForcedBuyinAskedAgain());
  }
}

void protocolcenterbase::RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase,
                                     bool aiCostsSeat) {
  aiDesk.CancelWayOut();  // an earlier refusal may still be on show: read now, it gives back no seat
  // A socket answer is taken for the oldest purchase's. If that one is settled already, its own answer was
  // lost, and this one is a later purchase's, which it settles.
  if (!aiPurchase.miIsOpen) GetOpenRequests().Settle(Asked::Purchase);
  if (IsOfFormerSeat(aiPurchase)) {
    aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);  // the new seat's, put off while this purchase was open
    return ErrorTips(aiErrCode, &aiDesk);
  }
  const bool tLosesSeat = aiCostsSeat && aiDesk.GetGameRoom()->LacksChips();  // not by a refused top-up
  if (!tLosesSeat) return ErrorTips(aiErrCode, &aiDesk);
  ErrorTips(aiErrCode, &aiDesk, [tRoomId = aiDesk.GetGameRoomId(), tBoughtAt = aiPurchase.miOrder] {
    if (const tabledesk* tDesk = FindDesk(tRoomId)) tDesk->GiveSeatBack(tBoughtAt);
  });
}

void protocolcenterbase::RefuseRoom(tabledesk& aiDesk, int aiErrCode) {
  if (aiErrCode == ERROR_CODE_TYPE_NO_GAME_ROOM) return ErrorTips(aiErrCode, &aiDesk);  // it has closed
  if (GetOpenRequests().IsRoomNeeded()) return;  // the client asks again by itself
  // For a seat that waits it asks again and again: of those refusals the player hears the first.
  if (GetPurchases().TakeRefusal(*aiDesk.GetGameRoom())) ErrorTips(aiErrCode, &aiDesk);
}

}  // namespace tableclient
