// What the buy-in dialogs of the games and their kinds of room differ in. Servers rely on the requests.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "comm/buyin/clubpicker.h"
#include "comm/buyin/prices.h"
#include "comm/desk/roomrequests.h"
#include "comm/event/eventdata.h"
#include "comm/screen/widgets.h"

namespace tableclient {

// A dialog's frame and the blocks that it holds, by their names in the game's tables.
struct BuyLayouts {
  const char* miFrame = nullptr;
  const char* miAmount = nullptr;
  const char* miCoins = nullptr;
  const char* miRecord = nullptr;  // a second block of coins, for the fee
};

struct PurseButton {
  const char* miName = nullptr;
  float miGap = 0;  // from the text that it follows
};

// A line that shows a balance or a fee: a label, a coin and a figure, by the names of its widgets.
struct PurseLine {
  const char* miGroup = nullptr;
  const char* miLabel = nullptr;
  const char* miFigure = nullptr;
  const char* miCaption = nullptr;  // keys of the tables: the label's text,
  const char* miCoin = nullptr;     // and the coin's picture, where it isn't the layout's
  PurseButton miRefresh = {};       // before the label
  PurseButton miMore = {};          // behind the figure
};

struct BuyFee {
  Purse miPurse = Purse::Coins;
  PurseLine miLine;
  std::function<std::int64_t(std::int64_t aiAmount)> miOf;
  AmountText miText = CoinText;
};

// What the room sells to the own user, as a dialog opens.
struct BuyOffer {
  AmountRange miRange;
  AmountText miText = CoinText;
  const char* miFigure = "buyintext";  // the widget that shows the amount
  Purse miPurse = Purse::Coins;
  PurseLine miLine = {};  // of that purse's balance
  std::optional<BuyFee> miFee = {};
  bool miIsOnSale = true;
};

struct Purchase {
  std::int64_t miAmount = 0;
  std::int64_t miClubId = 0;
};

// What news of the balance do to the amount that the player has set.
enum class SliderMove { Stays, Follows, Returns };

// How a balance of league or lucky coins is kept fresh, and how it is added to.
struct BalanceTerms {
  void (*miAsk)(tableroombase& aiRoom, std::int64_t aiClubId) = nullptr;  // at the opening, and by button
  int miAnswer = 0;                                                       // events; 0: none
  int miPush = 0;
  SliderMove miOnAnswer = SliderMove::Stays;
  SliderMove miOnPush = SliderMove::Stays;
  // The tip that confirms an answer: one that the button asked for, or each but that to the opening.
  WeakTips (*miRefreshed)(const tabledesk& aiDesk) = nullptr;
  enum class Confirms { Asked, AllButOpening } miConfirms = Confirms::Asked;
  enum class More { None, Application, PermittedApplication, Shop } miMore = More::None;
  const char* miApplicationPag = "";  // without the game's prefix
  bool miNeedsClub = false;           // the buttons show and act only while a club is chosen
};

struct BuyTerms {
  BuyOffer (*miOffer)(const tabledesk& aiDesk, BUY_TYPE aiKind) = nullptr;
  // Writes what the game's layouts tell of the room beside the offer: the stakes, and notes.
  void (*miShowRoom)(const stage::Layout& aiDialog, const tabledesk& aiDesk, BUY_TYPE aiKind,
                     const BuyOffer& aiOffer) = nullptr;

  // The requests.
  void (*miBuy)(const tableroombase& aiRoom, const Purchase& aiPurchase) = nullptr;
  std::int64_t miPlainClubId = 0;                           // who pays where there is no league
  void (*miGiveUp)(const tableroombase& aiRoom) = nullptr;  // a forced buy-in

  // The seconds that a forced buy-in lasts; none: the own user is shown no countdown.
  std::optional<int> (*miForcedSeconds)(const tableroombase& aiRoom) = nullptr;

  std::optional<ClubRule> miClubs = {};
  BalanceTerms miBalance = {};
  bool miSlidesToBalance = false;  // otherwise the least is bought
  bool miChecksBalance = false;    // otherwise the server alone decides whether the player can pay
  int miOpened = 0;                // an event to raise at each opening
};

struct BuyDialog {
  const char* miPagName;
  BUY_TYPE miKind;
  const BuyTerms& miTerms;
  BuyLayouts miLayouts;
};

// Of the application for league coins.
struct ApplicationTerms {
  const char* miPagName = nullptr;
  BuyLayouts miLayouts;
  std::vector<Caption> miCaptions;
  const char* miFigure = nullptr;  // the widget that shows the amount
  PurseLine miLine;
  int miLevels = 0;
  AmountText miCreditText = nullptr;  // in a credit room
  ClubRule miClubs = {};
  int miAnswer = 0;  // the event that closes it; 0: it closes as it sends
  BalanceTerms miBalance = {};
  std::optional<int> miZOrder = {};
};

// Whether the player can be asked for chips: with a seat, and with no purchase under way. A top-up is the
// player's own wish, and needn't wait for the answer to the last one.
bool IsBuyinDue(const tableroombase& aiRoom, int aiKind);

// What several games have alike.
// The room's time, or else five minutes.
int ForcedSeconds(std::optional<int> aiInterval = {});
// The same where only who deals is shown it.
template <class Room>
std::optional<int> DealersSeconds(const tableroombase& aiRoom) {
  const auto& tRoom = static_cast<const Room&>(aiRoom);
  return tRoom.GetUserIsDeal() ? std::optional(ForcedSeconds(tRoom.GetGameForcedBuyInInterval()))
                               : std::nullopt;
}
const char* CoinsCaption(BUY_TYPE aiKind);
// Where chips cost coins; only a league's credit room counts hundredths of league coins and takes a seat fee.
BuyOffer PricedByPoint(const tableroombase& aiRoom, BUY_TYPE aiKind, AmountRange aiRange,
                       std::int64_t aiPoint);
// Who has a seat already is told when the chips come, if the frame has a line for that.
void ShowWhenChipsCome(const stage::Layout& aiDialog, const tabledesk& aiDesk, BUY_TYPE aiKind);
// Plain terms for a league whose club service is asked for the balance, club by club.
BuyTerms ThroughClubs(BuyTerms aiPlain, int aiAnswer, int aiPush = 0);
ApplicationTerms AppliedInHalves(const char* aiPagName, const BalanceTerms& aiBalance);

}  // namespace tableclient
