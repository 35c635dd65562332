// At most one buy-in dialog is open: the others close before the next one opens, all on the next frame.
#include "comm/buyin/buymgr.h"

#include <string>

#include "comm/desk/tabledesk.h"
#include "comm/event/eventdata.h"

namespace {

constexpr const char* Local_MutexPagList[] = {
    "buypag", "buyunionpag", "sitdownbuypag", "sitdownbuyunionpag", "popbuypag", "popbuyunionpag"};

std::string ChoosePag(int aiBuyType, bool aiIsLeague) {  // "": none
  switch (aiBuyType) {
    case BUY_TYPE_SITDOWN: return aiIsLeague ? "sitdownbuyunionpag" : "sitdownbuypag";
    case BUY_TYPE_TOPUP: return aiIsLeague ? "buyunionpag" : "buypag";
    case BUY_TYPE_FORCED: return aiIsLeague ? "popbuyunionpag" : "popbuypag";
    default: return {};
  }
}

}  // namespace

buymgr::buymgr(tabledesk& aiDesk) : miGameDesk(aiDesk) {
  aiDesk.GetEventMgr().Listen(PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, this, &buymgr::OnOpenBuyPag);
}

void buymgr::OnOpenBuyPag(const EventData& aiData) {
  const auto* tOpen = aiData.as<OpenBuyin>();
  if (!tOpen) return;
  EventMgr& tEventMgr = miGameDesk.GetEventMgr();
  const std::string tChosen = ChoosePag(tOpen->mibuyType, miGameDesk.GetGameRoom()->GetIsLeagueID());
  for (const char* tOther : Local_MutexPagList) {
    const std::string tPagName = miGameDesk.PagName(tOther);
    if (tOther == tChosen || !miGameDesk.GetUiMgr()->GetUiObj(tPagName)) continue;
    tEventMgr.NextDispatch({miGameDesk.GameEvent(GAME_MSG_CLOSE_PAG), tPagName});
  }
  if (tChosen.empty()) return;
  tEventMgr.NextDispatch({miGameDesk.GameEvent(GAME_MSG_POPUP_PAG), miGameDesk.PagName(tChosen)});
}
