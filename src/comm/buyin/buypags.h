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

// How a game's dialog differs in which the player asks a club for league coins (applyleaguecoinpag.h).
struct ApplicationTerms {
  const char* miPagName = nullptr;
  BuyLayouts miLayouts;
  std::vector<Caption> miCaptions;
  const char* miFigure = nullptr;  // the widget that shows the amount
  PurseLine miLine;                // of the balance
  int miLevels = 0;                // the slider's steps, from half the least amount to eight times it
  AmountText miText = nullptr;
  ClubRule miClubs = {};
  int miClosedBy = 0;  // the event of the answer; 0: it closes as it sends
  BalanceTerms miBalance = {};
  std::optional<int> miZOrder = {};
};

// What Caribbean stud and Pineapple have alike: the club service tells the balance, club by club, and the
// player applies for half to eight times the amount that the dialog is opened with, in steps of a half of it.
BalanceTerms BalanceInClub(int aiAnswer, int aiPush = 0);
ApplicationTerms AppliedInHalves(const char* aiPagName, const BalanceTerms& aiBalance);

// Also registers the request badges and the shop prompt, by the game's prefix. All terms outlive the desk.
void RegisterBuyPags(uimgrbase& aiScreens, const std::string& aiPrefix, std::span<const BuyDialog> aiDialogs,
                     const ApplicationTerms& aiApplication);

}  // namespace tableclient
