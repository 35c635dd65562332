// All games have the same dialogs for buying chips, and for asking a club for league coins. In these structs
// each game's buyin/ folder says how its own dialogs differ, and hands them to RegisterBuyPags.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "comm/buyin/buytexts.h"
#include "comm/buyin/sale.h"
#include "comm/screen/widgets.h"

namespace tableclient {

// The layouts of a dialog, by their names in the game's tables: its frame, and blocks that are put into that.
struct BuyLayouts {
  const char* miFrame = nullptr;
  const char* miAmount = nullptr;  // the amount, perhaps with a slider
  const char* miCoins = nullptr;   // the balance
  const char* miRecord = nullptr;  // the fee, where the block of the balance lacks it
};

// A row of a game's table: {"pofcbuypag", BUY_TYPE_TOPUP, Sells<plainchips>, {"BUYNODE", "BUYDATANODE"}}
struct BuyDialog {
  const char* miPagName;
  BUY_TYPE miKind;
  std::unique_ptr<sale> (*miSells)(tabledesk& aiDesk, BUY_TYPE aiKind);  // makes the dialog's sale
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
  const char* miAmountWidget = "buynumtext";
  PurseLine miBalanceLine = LEAGUE_COIN_LINE;
  int miLevels = APPLICATION_HALVES;         // the slider's steps
  AmountText miText = CreditText;            // how the amount is written
  ClubRule miClubs = {.miSharesRow = true};  // how the list of clubs looks and behaves
  int miClosedBy = 0;                        // the event of the answer; 0: it closes as it sends
  BalanceTerms miBalance = {};               // which events bring news of the balance
  std::optional<int> miZOrder = {};          // among the screens; none: that of the buy-in dialogs
};

// The miBalance of the games with seats. aiAnswer is the event that the server has told how many league coins
// the player has in a club, aiPush that a push has changed that number; 0: the game has no such event.
BalanceTerms BalanceInClub(int aiAnswer, int aiPush = 0);

// Also registers two screens that need no terms; their names begin with aiPrefix, as "crb". The dialogs refer
// to aiDialogs and aiApplication, so both must outlive the desk.
void RegisterBuyPags(uimgrbase& aiScreens, const std::string& aiPrefix, std::span<const BuyDialog> aiDialogs,
                     const ApplicationTerms& aiApplication);

}  // namespace tableclient
