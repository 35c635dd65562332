// All that a game needs to describe and register its buy-in screens.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "comm/buyin/buytexts.h"
#include "comm/buyin/sale.h"
#include "comm/screen/widgets.h"

namespace tableclient {

// A dialog's frame and the blocks that it holds, by their names in the game's tables.
struct BuyLayouts {
  const char* miFrame = nullptr;
  const char* miAmount = nullptr;
  const char* miCoins = nullptr;
  const char* miRecord = nullptr;  // a second block of coins, for the fee
};

// A row of a game's table: {"pofcbuypag", BUY_TYPE_TOPUP, Sells<plainchips>, {"BUYNODE", "BUYDATANODE"}}
struct BuyDialog {
  const char* miPagName;
  BUY_TYPE miKind;
  std::unique_ptr<sale> (*miSells)(tabledesk& aiDesk, BUY_TYPE aiKind);
  BuyLayouts miLayouts;
};
template <class Sale>
std::unique_ptr<sale> Sells(tabledesk& aiDesk, BUY_TYPE aiKind) {
  return std::make_unique<Sale>(aiDesk, aiKind);
}

// The dialog in which the player asks a club for league coins (applyleaguecoinpag.h): for half to eight times
// the amount that it is opened with. The defaults are those of Caribbean stud and Pineapple.
struct ApplicationTerms {
  const char* miPagName = nullptr;
  BuyLayouts miLayouts = {"BUYUNIONCOINNODE"};
  std::vector<Caption> miCaptions = {{"buyinstr", "STR_BUYUNIONCOIN_BUYINSTR"},
                                     {"appinfostr", "STR_BUYUNIONCOIN_APPLY_NUMSTR"},
                                     {"Text_1", "STR_BUYUNIONCOIN_MINSTR"},
                                     {"Text_1_0", "STR_BUYUNIONCOIN_MAXSTR"},
                                     {"notifytipstext", "STR_SITDOWNBUYNODE_NOTIFYTIPS_STR"}};
  const char* miFigure = "buynumtext";  // the widget that shows the amount
  PurseLine miLine = LEAGUE_COIN_LINE;  // of the balance
  int miLevels = APPLICATION_HALVES;    // the slider's steps
  AmountText miText = CreditText;
  ClubRule miClubs = {.miSharesRow = true};
  int miClosedBy = 0;  // the event of the answer; 0: it closes as it sends
  BalanceTerms miBalance = {};
  std::optional<int> miZOrder = {};
};

// The club service tells each club's balance: its answer raises the event aiAnswer, its push aiPush.
BalanceTerms BalanceInClub(int aiAnswer, int aiPush = 0);

// Also registers the request badges and the shop prompt. aiDialogs and aiApplication must outlive the desk.
void RegisterBuyPags(uimgrbase& aiScreens, const std::string& aiPrefix, std::span<const BuyDialog> aiDialogs,
                     const ApplicationTerms& aiApplication);

}  // namespace tableclient
