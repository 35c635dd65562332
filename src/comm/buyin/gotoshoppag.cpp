// The opener's action, such as giving the seat back, is only for those who won't go to the shop.
#include "comm/buyin/gotoshoppag.h"

namespace tableclient {
namespace {
struct Shelf {
  const char* miText;
  const char* miButton;
  int miGoToShopType;  // the tab of the host's shop
};

Shelf ShelfOf(int aiNeed) {
  switch (aiNeed) {
    case SHOP_NEED_COINS: return {"STR_TEXT_GO_TO_SHOP_COIN_TEXT", "STR_TEXT_GO_TO_SHOP_COIN_BUTTON_TEXT", 0};
    case SHOP_NEED_LUCKY_COINS:
      return {"STR_TEXT_GO_TO_SHOP_LUCKY_COIN_TEXT", "STR_TEXT_GO_TO_SHOP_LUCKY_COIN_BUTTON_TEXT", 5};
    default: return {"STR_TEXT_GO_TO_SHOP_DIAMOND_TEXT", "STR_TEXT_GO_TO_SHOP_DIAMOND_BUTTON_TEXT", 1};
  }
}
}  // namespace

void GoToShopFor(int aiNeed) { Host().GoToShop(ShelfOf(aiNeed).miGoToShopType); }

void gotoshoppag::Init() {
  miPagObj = LoadLayout("GOTOSHOPNODE", Provide({{"OnCancelButton", [this] { OnCancelButton(); }},
                                                 {"OnOkButton", [this] { OnOkButton(); }}}));
  SetCaptions(miPagObj, miThemeTables,
              {{"tipsstr", "STR_GOTOSHOPNODE_TIPSSTR"},
               {"canceltext", "STR_GOTOSHOPNODE_CANCELTEXT"},
               {"oktext", "STR_GOTOSHOPNODE_OKTEXT"}});
}

void gotoshoppag::Show(const EventData& aiData) {
  const auto* tPrompt = aiData.as<ShopPrompt>();
  Shelf tShelf = ShelfOf(tPrompt ? tPrompt->miBuyType : SHOP_NEED_DIAMONDS);
  if (!miThemeTables.Find(tShelf.miText)) tShelf = ShelfOf(SHOP_NEED_DIAMONDS);  // a game without lucky coins
  SetCaptions(miPagObj, miThemeTables, {{"tipstext", tShelf.miText}, {"oktext", tShelf.miButton}});
  miGoToShopType = tShelf.miGoToShopType;
}

std::function<void()> gotoshoppag::GetWayOut(const EventData& aiData) const {
  const auto* tPrompt = aiData.as<ShopPrompt>();
  return tPrompt ? tPrompt->miCallfFun : nullptr;
}

void gotoshoppag::OnCancelButton() {
  Answer();
  FollowWayOut();  // the opener's action
}

void gotoshoppag::OnOkButton() {
  Answer();
  Host().GoToShop(miGoToShopType);
  // Who was refused chips that he must buy finds the dialog for them on the way back from the shop.
  if (HasWayOut() && miGameRoom.OpensForcedBuyin()) miGameDesk.NextOpenBuyin(BUY_TYPE_FORCED);
}

}  // namespace tableclient
