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

// Once the player has read of the error:
//   his seat hangs on what was refused, and the error costs it   he gives it back, by aiGiveUp
//   else, while the room demands chips                           he is asked for them once more
//   else                                                         nothing
protocolcenterbase::Callback protocolcenterbase::WhatFollows(int aiErrCode, const tabledesk& aiDesk,
                                                             const Callback& aiGiveUp) const {
  const bool tIsDemanded = aiDesk.GetGameRoom()->OpensForcedBuyin();
  if (aiGiveUp && GivesUp(aiErrCode, tIsDemanded)) return aiGiveUp;
  if (!tIsDemanded) return {};
  return [tRoomId = aiDesk.GetGameRoomId()] {
    if (tabledesk* tDesk = FindDesk(tRoomId)) tDesk->NextOpenBuyin(BUY_TYPE_FORCED);
  };
}

// Whether the error costs the seat. Given: some don't while the room demands chips, as he can be asked again.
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
  // Over the socket an answer is taken for that of the oldest purchase that expects one. If that is settled
  // already, its own answer was lost: then it is the last purchase that was refused.
  openrequests::Request tRefused = aiPurchase;
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  if (aiPurchase.miSeqNo == 0 && !aiPurchase.miIsOpen && tLast) {
    tRefused = *tLast;
    GetOpenRequests().Settle(Asked::Purchase);
  }
  if (GetOpenRequests().HasLater(Asked::Seat, {tRefused})) {
    aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);  // the new seat's, put off while this purchase was open
    return ErrorTips(aiErrCode, &aiDesk);
  }
  const bool tHangsSeatOnIt = aiCostsSeat && aiDesk.GetGameRoom()->LacksChips();  // not on a top-up
  if (!tHangsSeatOnIt) return ErrorTips(aiErrCode, &aiDesk);
  ErrorTips(aiErrCode, &aiDesk, [tRoomId = aiDesk.GetGameRoomId(), tBoughtAt = tRefused.miOrder] {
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
