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

// Once the player has read of the error, he is asked again for the chips that the room demands, or aiGiveUp
// gives back the seat that hangs on what was refused. Where both are possible, the error or the game decides.
protocolcenterbase::Callback protocolcenterbase::WhatFollows(int aiErrCode, const tabledesk& aiDesk,
                                                             const Callback& aiGiveUp) const {
  Callback tAskAgain;  // none if the table opens no forced buy-in
  if (aiDesk.GetGameRoom()->OpensForcedBuyin()) {
    tAskAgain = [tRoomId = aiDesk.GetGameRoomId()] {
      if (tabledesk* tDesk = FindDesk(tRoomId)) tDesk->NextOpenBuyin(BUY_TYPE_FORCED);
    };
  }
  if (!aiGiveUp) return tAskAgain;
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_SECURITY_PROTECT: return tAskAgain;
    case Local_TooFewDiamonds: return aiGiveUp;
    case Local_TooFewCoins: return tAskAgain ? tAskAgain : aiGiveUp;
    default:
      if (!CostsSeat(aiErrCode)) return tAskAgain;
      return tAskAgain && IsForcedBuyinAskedAgain() ? tAskAgain : aiGiveUp;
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
