// The part of protocolcenterbase that answers refusals: a handler that gets an error code calls ErrorTips, or
// RefuseBuyin for a purchase of chips. The player reads what was refused. After a purchase he then stands up
// if LosesSeat says so; or else, while the room demands chips of him, the dialog that sells them opens once
// more, as it had closed for that. Nothing follows where the client has only looked something up; but for the
// whole room see purchases.h.
#include "comm/centre/protocolcenterbase.h"

namespace tableclient {

using namespace TavorinCommon_pb;

// The servers call diamonds coins, and coins popularity.
constexpr int Local_TooFewDiamonds = ERROR_CODE_TYPE_NOT_ENOUGH_COIN;
constexpr int Local_TooFewCoins = ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY;

protocolcenterbase::Callback protocolcenterbase::AskAgain(const tabledesk& aiDesk) {
  if (!aiDesk.GetGameRoom()->OpensForcedBuyin()) return {};
  return [tRoomId = aiDesk.GetGameRoomId()] {
    if (tabledesk* tDesk = FindDesk(tRoomId)) tDesk->NextOpenBuyin(BUY_TYPE_FORCED);
  };
}

void protocolcenterbase::ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiNext) {
  logging::Line(" file=[protocolcenter] fun=[errortips]; ErrorId=[{}]", aiErrCode);
  if (!aiDesk) return My_Scrp_log(" file=[protocolcenter] fun=[errortips]; gameroom Not Exist");
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_NO_GAME_ROOM: return aiDesk->EndGame();  // with the final bill
    case ERROR_CODE_TYPE_SECURITY_PROTECT:
      Host().GoToShop(2);    // the app's page about the account's security, in the place of a dialog
      if (aiNext) aiNext();  // the player finds the dialog for chips when he is back
      return;
    case Local_TooFewDiamonds:
      return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_DIAMONDS, aiNext});
    case Local_TooFewCoins:
      return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_COINS, aiNext});
    default: return PopupPag(*aiDesk, "errorpag", ErrorTip{aiErrCode, aiNext});
  }
}

// Whether a refused purchase costs the player his seat: only if he lacks chips and, as given, by the error:
//
//                                usually   while the room demands chips of him
//   the account's security       no        no
//   too few diamonds             yes       yes
//   too few coins                yes       no
//   those that CostsSeat names   yes       yes, but no at pineapple (IsForcedBuyinAskedAgain)
//
// At the cowboy table CostsSeat names all. But after too few coins, and the errors 144, 145 and 146, he keeps
// his seat all the same: nothing follows in its ErrorTips.
bool protocolcenterbase::LosesSeat(const tableroombase& aiRoom, int aiErrCode) const {
  if (!aiRoom.LacksChips()) return false;
  const bool tIsDemanded = aiRoom.OpensForcedBuyin();
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_SECURITY_PROTECT: return false;
    case Local_TooFewDiamonds: return true;
    case Local_TooFewCoins: return !tIsDemanded;
    default: return CostsSeat(aiErrCode) && !(tIsDemanded && IsForcedBuyinAskedAgain());
  }
}

// The purchase that was refused, which is settled now: mostly the one for which the refusal counts. But if
// that may be a later one's, it was the last.
static openrequests::Answered SettleRefused(const openrequests::Answered& aiPurchase) {
  const openrequests::Request* tLast = GetOpenRequests().GetLast(Asked::Purchase);
  if (!aiPurchase.MayBeOfLaterRequest() || !tLast) return aiPurchase;
  GetOpenRequests().Settle(Asked::Purchase);
  return {*tLast};
}

// aiMayCostSeat is false at the cowboy table alone: for a top-up, and, as given, in a room for lucky coins.
void protocolcenterbase::RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase,
                                     bool aiMayCostSeat) {
  // An earlier refusal may still be on show. Once the player has read that one, nothing follows any more.
  aiDesk.CancelWayOut();
  const Answered tRefused = SettleRefused(aiPurchase);
  Callback tNext = AskAgain(aiDesk);
  if (GetOpenRequests().HasLater(Asked::Seat, tRefused)) {  // it was for a former seat
    // While the purchase was open, no dialog sold chips for the new seat. One opens now, under the error.
    aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);
    return ErrorTips(aiErrCode, &aiDesk, tNext);
  }
  if (aiMayCostSeat && LosesSeat(*aiDesk.GetGameRoom(), aiErrCode)) {
    // GiveSeatBack does nothing if he has got chips since, or has a purchase under way.
    tNext = [tRoomId = aiDesk.GetGameRoomId(), tBoughtAt = tRefused.miOrder] {
      if (const tabledesk* tDesk = FindDesk(tRoomId)) tDesk->GiveSeatBack(tBoughtAt);
    };
  }
  ErrorTips(aiErrCode, &aiDesk, tNext);
}

void protocolcenterbase::RefuseRoom(tabledesk& aiDesk, int aiErrCode) {
  if (aiErrCode == ERROR_CODE_TYPE_NO_GAME_ROOM) return ErrorTips(aiErrCode, &aiDesk);  // it has closed
  if (GetOpenRequests().IsRoomNeeded()) return;  // to settle a request: the client soon asks again by itself
  // While the seat waits for the room's creator, the client goes on asking: only the first refusal is shown.
  if (GetPurchases().TakeRoomRefusal(*aiDesk.GetGameRoom())) ErrorTips(aiErrCode, &aiDesk);
}

}  // namespace tableclient
