// What the player learns when a server refuses something, and what follows once he has read it:
//
//   a purchase was refused, and he loses his seat by that    he gives it back
//   else, while the room demands chips                       he is asked for them once more
//   else                                                     nothing
#include "comm/centre/protocolcenterbase.h"

namespace tableclient {

using namespace TavorinCommon_pb;

// The servers call diamonds coins, and coins popularity.
constexpr int Local_TooFewDiamonds = ERROR_CODE_TYPE_NOT_ENOUGH_COIN;
constexpr int Local_TooFewCoins = ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY;

void protocolcenterbase::ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveBack) {
  logging::Line(" file=[protocolcenter] fun=[errortips]; ErrorId=[{}]", aiErrCode);
  if (!aiDesk) return My_Scrp_log(" file=[protocolcenter] fun=[errortips]; gameroom Not Exist");
  Callback tNext = aiGiveBack;
  if (!tNext && aiDesk->GetGameRoom()->OpensForcedBuyin()) {
    tNext = [tRoomId = aiDesk->GetGameRoomId()] {
      if (tabledesk* tDesk = FindDesk(tRoomId)) tDesk->NextOpenBuyin(BUY_TYPE_FORCED);
    };
  }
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

// Whether a refused purchase costs the player his seat: given so. While the room demands chips, he may be
// asked once more, and keeps it: after TooFewCoins, and at pineapple after all but TooFewDiamonds.
bool protocolcenterbase::LosesSeat(const tableroombase& aiRoom, int aiErrCode) const {
  if (!aiRoom.LacksChips()) return false;  // he can play on: it was a top-up
  const bool tCanBeAsked = aiRoom.OpensForcedBuyin();
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_SECURITY_PROTECT: return false;
    case Local_TooFewDiamonds: return true;
    case Local_TooFewCoins: return !tCanBeAsked;
    default: return CostsSeat(aiErrCode) && !(tCanBeAsked && IsForcedBuyinAskedAgain());
  }
}

// Gives the purchase that was refused. A socket's refusal names none, and is matched with the oldest that
// still expects an answer: wrongly, if purchase 1 goes out, a room settles it, its answer is lost, and then
// purchase 2 goes out and is refused.
static openrequests::Answered SettleRefused(const openrequests::Answered& aiMatched) {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  if (aiMatched.miSeqNo != 0 || aiMatched.miIsOpen || !tLast) return aiMatched;
  GetOpenRequests().Settle(Asked::Purchase);
  return {*tLast};
}

// aiMayCostSeat is false at the cowboy table alone: for a top-up, and in a platform room.
void protocolcenterbase::RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase,
                                     bool aiMayCostSeat) {
  aiDesk.CancelWayOut();  // an earlier refusal may still be on show: read now, it gives back no seat
  const Answered tRefused = SettleRefused(aiPurchase);
  // For the former seat? The new seat's dialog for chips was put off while that purchase was open.
  if (GetOpenRequests().HasLater(Asked::Seat, tRefused)) {
    aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);
    return ErrorTips(aiErrCode, &aiDesk);
  }
  Callback tGiveBack;
  if (aiMayCostSeat && LosesSeat(*aiDesk.GetGameRoom(), aiErrCode)) {
    // Unless he has got chips since.
    tGiveBack = [tRoomId = aiDesk.GetGameRoomId(), tBoughtAt = tRefused.miOrder] {
      if (const tabledesk* tDesk = FindDesk(tRoomId)) tDesk->GiveSeatBack(tBoughtAt);
    };
  }
  ErrorTips(aiErrCode, &aiDesk, tGiveBack);
}

void protocolcenterbase::RefuseRoom(tabledesk& aiDesk, int aiErrCode) {
  if (aiErrCode == ERROR_CODE_TYPE_NO_GAME_ROOM) return ErrorTips(aiErrCode, &aiDesk);  // it has closed
  if (GetOpenRequests().IsRoomNeeded()) return;  // the client asks again by itself
  // While the seat waits for the room's creator, the client goes on asking: only the first refusal is shown.
  if (GetPurchases().TakeRoomRefusal(*aiDesk.GetGameRoom())) ErrorTips(aiErrCode, &aiDesk);
}

}  // namespace tableclient
