#include "comm/buyin/buymgr.h"

#include "comm/centre/purchases.h"
#include "comm/desk/tabledesk.h"

namespace tableclient {

constexpr int Local_IsBeingHandled = 132;  // the error code whose text says that a purchase is under way

// All buy-in dialogs, without the game's prefix. They close in this order, which is given.
constexpr const char* Local_MutexPagList[] = {
    "buypag",         "buyunionpag",           "sitdownbuypag",  "sitdownbuyunionpag", "popbuypag",
    "popbuyunionpag", "sitdownbuyplatformpag", "buyplatformpag", "popbuyplatformpag"};

buymgr::buymgr(tabledesk& aiDesk, std::function<bool()> aiIsPlatformRoom)
    : miGameDesk(aiDesk), miIsPlatformRoom(std::move(aiIsPlatformRoom)) {
  aiDesk.GetEventMgr().Listen(PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, this, &buymgr::OnOpenBuyPag);
  aiDesk.GetEventMgr().Listen(GAME_MSG_POPUP_PAG, this, &buymgr::OnPopupPag);
}

void buymgr::OnOpenBuyPag(const EventData& aiData) {
  const auto* tOpen = aiData.as<OpenBuyin>();
  if (!tOpen) return;
  tableroombase& tRoom = *miGameDesk.GetGameRoom();
  const openrequests::Order tAskedAt = tOpen->miAskedAt.value_or(NextOrder());  // none: "Add chips" asks now
  int tKind = tOpen->mibuyType;
  // When the room demands chips, the dialog for that opens by itself, except at the cowboy table. "Add chips"
  // then opens the same dialog, as a top-up's would take its place.
  const bool tIsDemanded = tRoom.OpensForcedBuyin() && tRoom.IsBuyinDue(BUY_TYPE_FORCED, tAskedAt);
  if (tKind == BUY_TYPE_TOPUP && tIsDemanded) tKind = BUY_TYPE_FORCED;
  const std::string tChosen = ChoosePag(tKind);
  if (tChosen.empty()) {  // BUY_TYPE_CLOSE_ALL
    MutexPag({});
    miQueuedPag.clear();
  } else if (tRoom.IsBuyinDue(tKind, tAskedAt)) {
    MutexPag(tChosen);
    tRoom.SetBuywayPag(tChosen);  // the last dialog: the cowboy table asks for it when chips are refused
    miGameDesk.GetEventMgr().NextDispatch({GAME_MSG_POPUP_PAG, tChosen});
    miQueuedPag = tChosen;
  } else if (tKind == BUY_TYPE_TOPUP && GetPurchases().IsUnderWay(tRoom)) {  // a tip says why none opens
    miGameDesk.ShowWeakTips("WEAK_TIPS_WARNING_ICON",
                            miGameDesk.GetThemeTables().Text("ERROR_TEXT_TYPE_ENUM", Local_IsBeingHandled));
  }
}

void buymgr::OnPopupPag(Event& aiEvent) {
  if (aiEvent.miPagName == miQueuedPag) miQueuedPag.clear();
}

std::string buymgr::ChoosePag(int aiBuyType) const {
  const bool tIsPlatform = miIsPlatformRoom && miIsPlatformRoom();
  const std::string tEnding = miGameDesk.GetGameRoom()->GetIsLeagueID() ? "unionpag"
                              : tIsPlatform                             ? "platformpag"
                                                                        : "pag";
  switch (aiBuyType) {
    case BUY_TYPE_SITDOWN: return miGameDesk.PagName("sitdownbuy" + tEnding);
    case BUY_TYPE_TOPUP: return miGameDesk.PagName("buy" + tEnding);
    case BUY_TYPE_FORCED: return miGameDesk.PagName("popbuy" + tEnding);
    default: return {};  // BUY_TYPE_CLOSE_ALL
  }
}

void buymgr::MutexPag(const std::string& aiChosen) {
  for (const char* tOther : Local_MutexPagList) {
    const std::string tPagName = miGameDesk.PagName(tOther);
    const bool tIsOpen = tPagName == miQueuedPag || miGameDesk.GetUiMgr()->GetUiObj(tPagName);
    if (tIsOpen && tPagName != aiChosen)
      miGameDesk.GetEventMgr().NextDispatch({GAME_MSG_CLOSE_PAG, tPagName});
  }
}

}  // namespace tableclient
