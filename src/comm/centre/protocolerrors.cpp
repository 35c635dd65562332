// What the player learns of an error, and what follows once he has read it.
#include "comm/centre/protocolcenterbase.h"

namespace tableclient {

using namespace TavorinCommon_pb;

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
    // The servers call diamonds coins, and coins popularity.
    case ERROR_CODE_TYPE_NOT_ENOUGH_COIN:
      return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_DIAMONDS, tNext});
    case ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY:
      return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_COINS, tNext});
    default: return PopupPag(*aiDesk, "errorpag", ErrorTip{aiErrCode, tNext});
  }
}

// The player gives the seat back, if it hangs on what was refused, or is asked again for the chips that the
// room demands. Where both could follow: too few diamonds, back; too few coins, again; else the game decides.
protocolcenterbase::Callback protocolcenterbase::WhatFollows(int aiErrCode, const tabledesk& aiDesk,
                                                             const Callback& aiGiveUp) const {
  Callback tAskAgain;  // none if the table opens no forced buy-in
  if (aiDesk.GetGameRoom()->OpensForcedBuyin()) {
    tAskAgain = [tRoomId = aiDesk.GetGameRoomId()] {
      if (tabledesk* tDesk = FindDesk(tRoomId)) tDesk->NextOpenBuyin(BUY_TYPE_FORCED);
    };
  }
  if (!aiGiveUp) return tAskAgain;
  const Callback& tAskAgainOrGiveUp = tAskAgain ? tAskAgain : aiGiveUp;
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_SECURITY_PROTECT: return tAskAgain;
    case ERROR_CODE_TYPE_NOT_ENOUGH_COIN: return aiGiveUp;
    case ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY: return tAskAgainOrGiveUp;
    default:
      if (!CostsSeat(aiErrCode)) return tAskAgain;
      return IsForcedBuyinAskedAgain() ? tAskAgainOrGiveUp : aiGiveUp;
  }
}

void protocolcenterbase::RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase,
                                     bool aiCostsSeat) {
  ++aiDesk.miLastWayOut;  // the dialog of an earlier refusal may still be open: it gives back no seat now
  // A socket answer counts for the oldest purchase that expects one. If that isn't open, other news have told
  // its outcome and its own answer was lost: this is a later purchase's, and settles that.
  if (!aiPurchase.miIsOpen) GetOpenRequests().Settle(Asked::Purchase);
  if (IsOfFormerSeat(aiPurchase)) {
    aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);  // the new seat's, put off while this purchase was open
    return ErrorTips(aiErrCode, &aiDesk);
  }
  const bool tIsTopUp = !aiDesk.GetGameRoom()->LacksChips();
  if (tIsTopUp || !aiCostsSeat) return ErrorTips(aiErrCode, &aiDesk);
  ErrorTips(aiErrCode, &aiDesk, [tRoomId = aiDesk.GetGameRoomId(), tBoughtAt = aiPurchase.miOrder] {
    if (const tabledesk* tDesk = FindDesk(tRoomId)) tDesk->GiveSeatBack(tBoughtAt);
  });
}

// The player needn't hear of it while open requests make the client ask again; for a seat that waits, once.
void protocolcenterbase::RefuseRoom(tabledesk& aiDesk, int aiErrCode) {
  if (aiErrCode == ERROR_CODE_TYPE_NO_GAME_ROOM ||
      (!GetOpenRequests().IsRoomNeeded() && GetPurchases().TakeRefusal(*aiDesk.GetGameRoom())))
    ErrorTips(aiErrCode, &aiDesk);
}

}  // namespace tableclient
