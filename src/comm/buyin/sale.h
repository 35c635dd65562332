// What a buy-in dialog (buypag.h) sells: the dialog asks its sale for an offer, and shows that. A game
// has a class for each kind of room, as a league's; the table beside them gives each dialog its sale.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "comm/buyin/clubpicker.h"
#include "comm/buyin/prices.h"
#include "comm/desk/tabledesk.h"
#include "comm/event/eventdata.h"

namespace tableclient {

struct PurseButton {
  const char* miName = nullptr;
  float miGap = 0;  // between it and the text beside it
};

// A line that shows a balance or a fee, as "Balance (o) 5000", by the names of its widgets.
struct PurseLine {
  const char* miGroup = nullptr;
  const char* miLabel = nullptr;
  const char* miFigure = nullptr;
  const char* miCaption = nullptr;  // the label's text, a key of the tables
  const char* miCoin = nullptr;     // the coin's picture, too; none: the layout's
  PurseButton miRefresh = {};       // before the label
  PurseButton miMore = {};          // behind the figure
};
inline constexpr PurseLine LEAGUE_COIN_LINE{.miGroup = "Node_1_1",
                                            .miLabel = "leaguecoinsstr",
                                            .miFigure = "leaguecointext",
                                            .miCaption = "STR_SITDOWNBUYNODEE_LEAGUECOINSSTR",
                                            .miRefresh = {"btnrefreshleaguecoin", 40},
                                            .miMore = {"btnaddclubcoin", 80}};

struct BuyFee {
  Purse miPurse = Purse::Coins;
  PurseLine miLine;
  std::function<std::int64_t(std::int64_t aiAmount)> miFeeFor;  // the fee for that amount, in whole coins
  AmountText miText = CoinText;
};

// What the room sells to the own user, as a dialog opens.
struct BuyOffer {
  AmountRange miRange;
  AmountText miText = CoinText;        // how an amount is written
  const char* miFigure = "buyintext";  // the widget that shows the amount
  Purse miPurse = Purse::Coins;
  PurseLine miLine = {};  // of that purse's balance
  std::optional<BuyFee> miFee = {};
  std::int64_t miPlainClubId = 0;  // that a request names while no club is chosen; given: 0 or -1
  bool miSlidesToBalance = false;  // the slider ends at the balance, not at the range's most
  bool miChecksBalance = false;    // the buy button is off beyond the balance; otherwise the server decides
  bool miIsOnSale = true;          // false: the buy button stays disabled

  bool UsesLine(std::string_view aiGroup) const {
    return aiGroup == miLine.miGroup || (miFee && aiGroup == miFee->miLine.miGroup);
  }
};

// After a change of club or balance the amount stays, follows the slider, or returns with it to the least.
enum class SliderMove { Stays, Follows, Returns };

// How a balance of league or lucky coins is kept fresh while the dialog shows it, and how it is added to.
struct BalanceTerms {
  int miAnswer = 0;  // the event that the answer to AskForBalance raises; 0: none
  int miPush = 0;    // that of a push that says that the balance has changed
  SliderMove miOnAnswer = SliderMove::Stays;
  SliderMove miOnPush = SliderMove::Stays;
  // A tip confirms every answer but the opening's; otherwise only the one that the refresh button asked for.
  bool miConfirmsAll = false;
  std::optional<int> miTipTime = {};       // of that tip, in milliseconds
  const char* miApplicationPag = nullptr;  // without the game's prefix; none: the shop has more
  bool miNeedsPermit = false;              // only a club with a permit can be applied to
  bool miNeedsClub = false;                // the buttons show and act only while a club is chosen
};

class sale {
 public:
  sale(tabledesk& aiDesk, BUY_TYPE aiKind) : miGameDesk(aiDesk), miKind(aiKind) {}
  virtual ~sale() = default;

  virtual BuyOffer GetOffer() const = 0;
  // Writes what the game's layouts tell of the room beside the offer: the stakes, and notes.
  virtual void ShowRoom(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const = 0;
  virtual void OnOpen() const {}
  virtual void Buy(const Purchase& aiPurchase) const { miGameDesk.GetRequests().Buy(aiPurchase); }
  // The seconds from which a forced buy-in's dialog counts down. None: it shows no countdown.
  virtual std::optional<int> GetForcedSeconds() const { return 300; }

  // The rule of the list from which the player picks the club that pays. None: the dialog has no list.
  virtual std::optional<ClubRule> GetClubs() const { return std::nullopt; }
  virtual BalanceTerms GetBalanceTerms() const { return {}; }
  virtual void AskForBalance(std::int64_t aiClubId) const;  // at the opening, and by button

 protected:
  const char* CoinsCaption() const;
  // Coins pay for the chips and the fee, which depends on the stake; in a league's credit room league coins
  // do, and the fee is the room's share. A fee is always set.
  BuyOffer UsualOffer(AmountRange aiRange, std::int64_t aiStake) const;
  // Who has a seat already is told when the chips come, if the dialog's layout has a line for that.
  void ShowWhenChipsCome(const stage::Layout& aiDialog) const;

  tabledesk& miGameDesk;
  const BUY_TYPE miKind;
};

// A sale that can ask the game's own room model, too.
template <class Room>
class saleof : public sale {
 public:
  saleof(tabledesk& aiDesk, BUY_TYPE aiKind)
      : sale(aiDesk, aiKind), miRoom(static_cast<const Room&>(*aiDesk.GetGameRoom())) {}

 protected:
  // For a game in which only the dealer sees a countdown, from the time that the room names.
  std::optional<int> GetDealersSeconds() const {
    if (!miRoom.GetUserIsDeal()) return std::nullopt;
    const std::optional<int> tInterval = miRoom.GetGameForcedBuyInInterval();
    return tInterval > 0 ? tInterval : sale::GetForcedSeconds();
  }

  const Room& miRoom;
};

// What Plain sells, in a league: with a list of clubs. Whether the club's coins pay is up to Plain's offer.
template <class Plain, const BalanceTerms& Balance>
class leaguechips final : public Plain {
 public:
  using Plain::Plain;
  std::optional<ClubRule> GetClubs() const override { return ClubRule{}; }
  BalanceTerms GetBalanceTerms() const override { return Balance; }
};

}  // namespace tableclient
