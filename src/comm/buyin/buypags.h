// The table of a game's buy-in dialogs. Each game's buyin/ folder has one, and hands it to RegisterBuyPags.
#pragma once

#include <memory>
#include <span>

#include "comm/buyin/applyleaguecoinpag.h"

namespace tableclient {

// A row of the table, as {"pofcbuypag", BUY_TYPE_TOPUP, Sells<plainchips>, {"BUYNODE", "BUYDATANODE"}}. There
// plainchips is a sale (sale.h): it says which chips the dialog offers, and who pays what.
struct BuyDialog {
  const char* miPagName;
  BUY_TYPE miKind;  // for the first chips, for more, or for those that the room demands
  std::unique_ptr<sale> (*miSells)(tabledesk& aiDesk, BUY_TYPE aiKind);  // makes the dialog's sale
  BuyLayouts miLayouts;  // a frame, and blocks in it: the amount, the balance, the fee
};
template <class Sale>
std::unique_ptr<sale> Sells(tabledesk& aiDesk, BUY_TYPE aiKind) {
  return std::make_unique<Sale>(aiDesk, aiKind);
}

// Also registers the dialog in which the player asks a club for league coins, and two screens that need no
// terms; their names begin with aiPrefix, as "crb". The dialogs refer to aiDialogs and aiApplication, so both
// must outlive the desk.
void RegisterBuyPags(uimgrbase& aiScreens, const std::string& aiPrefix, std::span<const BuyDialog> aiDialogs,
                     const ApplicationTerms& aiApplication);

}  // namespace tableclient
