// What a buy-in dialog (buypag.h) sells. As the dialog opens, it asks its sale for an offer, as "100 to 500
// chips, for coins, with a fee", and shows that. Each game's buyin/ derives a sale for each kind of room. The
// purse says what the player pays with: coins, lucky coins, or the league coins that he has in a club.
#pragma once

#include "comm/buyin/clubpicker.h"
#include "comm/buyin/prices.h"
#include "comm/desk/tabledesk.h"
#include "comm/event/eventdata.h"

namespace tableclient {

struct PurseButton {  // beside a balance
  const char* miName = nullptr;
  float miGap = 0;  // between the button and the text beside it
};

// A line that shows a balance or a fee, as "Balance (o) 5000", where (o) is a coin's picture: the names of
// the line's widgets in the layout, and the keys of its text and picture in the theme tables.
struct PurseLine {
  const char* miGroup = nullptr;    // the widget that holds the whole line
  const char* miLabel = nullptr;    // "Balance"
  const char* miFigure = nullptr;   // "5000"
  const char* miCaption = nullptr;  // the key of the label's text
  const char* miCoin = nullptr;     // the key of the coin's picture; none: the layout's picture stays
  PurseButton miRefresh = {};       // before the label: asks for the balance again
  PurseButton miMore = {};          // behind the figure: leads to more of these coins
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
  std::function<std::int64_t(std::int64_t aiAmount)> miFeeFor;  // for so many chips; always in whole coins
  AmountText miText = CoinText;
};

struct BuyOffer {
  AmountRange miRange;           // the amounts of chips among which the slider chooses
  AmountText miText = CoinText;  // how an amount is written
  const char* miAmountWidget = "buyintext";
  Purse miPurse = Purse::Coins;
  PurseLine miBalanceLine = {};  // shows that purse's balance; every offer has one
  std::optional<BuyFee> miFee = {};
  std::int64_t miPlainClubId = 0;  // given: the club's id in a request while no club is chosen, 0 or -1
  bool miIsOnSale = true;          // false: the buy button stays disabled
  // These two compare amounts with the balance, which is in hundredths. The cowboy table alone sets them.
  bool miSlidesToBalance = false;  // the slider ends at the balance, not at the range's most
  bool miChecksBalance = false;    // the buy button is off beyond the balance; otherwise the server decides

  bool UsesLine(std::string_view aiGroup) const {  // the dialog hides the layout's other lines
    return aiGroup == miBalanceLine.miGroup || (miFee && aiGroup == miFee->miLine.miGroup);
  }
};

// The amount of chips that the dialog shows once the slider, the club or a balance has changed.
enum class NewAmount {
  Same,
  FromSlider,  // read anew where the slider stands: the range may end at the balance
  Least        // the slider goes back to its start
};

struct BalanceNews {
  int miEvent = 0;                          // by which they come; 0: they don't
  NewAmount miNewAmount = NewAmount::Same;  // that the dialog shows then
};

// How the dialog keeps a balance of league or lucky coins fresh, and where the player gets more of them.
struct BalanceTerms {
  BalanceNews miAnswer = {};               // to AskForBalance
  BalanceNews miPush = {};                 // the server says by itself that the balance has changed
  bool miConfirmsEachTap = false;          // two quick taps on refresh bring two tips; otherwise one
  std::optional<int> miTipTime = {};       // how long that tip shows, in milliseconds; none: as any tip
  const char* miApplicationPag = nullptr;  // the dialog that asks a club for more; none: the shop sells them
  bool miNeedsPermit = false;  // at the cowboy table's first buy-in: only a club with a permit gives more
  bool miNeedsClub = false;    // the refresh and more buttons show only while a club is chosen
};
// For league coins in the games with seats. By aiAnswer the server has told how many the player has in a
// club, by aiPush that their number has changed; 0: the game has no such event.
constexpr BalanceTerms BalanceInClub(int aiAnswer, int aiPush = 0) {
  return {.miAnswer = {aiAnswer},
          .miPush = {aiPush},
          .miConfirmsEachTap = true,
          .miTipTime = 500,
          .miApplicationPag = "buyunioncoinpag",
          .miNeedsClub = true};
}

class sale {
 public:
  sale(tabledesk& aiDesk, BUY_TYPE aiKind) : miGameDesk(aiDesk), miKind(aiKind) {}
  virtual ~sale() = default;

  virtual BuyOffer GetOffer() const = 0;
  // Writes what the game's layouts tell of the room beside the offer: the stakes, and notes.
  virtual void ShowRoom(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const = 0;
  virtual void OnOpen() const {}
  virtual void Buy(const Purchase& aiPurchase) const { miGameDesk.GetRequests().Buy(aiPurchase); }
  // The dialog for chips that the room demands counts down from so many seconds. None: it shows no countdown.
  virtual std::optional<int> GetForcedSeconds() const { return 300; }

  // The rule of the list from which the player picks the club that pays. None: the dialog has no list.
  virtual std::optional<ClubRule> GetClubs() const { return std::nullopt; }
  virtual BalanceTerms GetBalanceTerms() const { return {}; }
  virtual void AskForBalance(std::int64_t aiClubId) const;  // at the opening, and at a tap on refresh

 protected:
  const char* CoinsCaption() const;  // the key of the label at the player's coins
  // The offer that most rooms make: coins pay, and the fee depends on aiStake, the room's base stake. In a
  // league's credit room league coins pay, and the fee is a share of the chips. miFee always has a value.
  BuyOffer UsualOffer(AmountRange aiRange, std::int64_t aiStake) const;
  // Tells who has a seat already that chips come with the next hand, if the layout has a line for that.
  void ShowWhenChipsCome(const stage::Layout& aiDialog) const;

  tabledesk& miGameDesk;
  const BUY_TYPE miKind;  // for the first chips, for more, or for those that the room demands
};

// A sale that can ask the game's own room model, too.
template <class Room>
class saleof : public sale {
 public:
  saleof(tabledesk& aiDesk, BUY_TYPE aiKind)
      : sale(aiDesk, aiKind), miRoom(static_cast<const Room&>(*aiDesk.GetGameRoom())) {}

 protected:
  // GetForcedSeconds for games in which, given, only the dealer sees the countdown: none for anybody else.
  std::optional<int> GetDealersSeconds() const {
    if (!miRoom.GetUserIsDeal()) return std::nullopt;
    const std::optional<int> tInterval = miRoom.GetGameForcedBuyInInterval();
    return tInterval > 0 ? tInterval : sale::GetForcedSeconds();
  }

  const Room& miRoom;
};

// For league rooms: a game's usual sale (Plain), and a list from which the player picks the club that pays.
template <class Plain, const BalanceTerms& Balance>
class leaguechips final : public Plain {
 public:
  using Plain::Plain;
  std::optional<ClubRule> GetClubs() const override { return ClubRule{}; }
  BalanceTerms GetBalanceTerms() const override { return Balance; }
};

}  // namespace tableclient
