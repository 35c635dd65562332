// What the buy-in dialogs of the games and their kinds of room differ in. Servers rely on the requests.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "comm/buyin/clubpicker.h"
#include "comm/buyin/prices.h"
#include "comm/desk/roomrequests.h"
#include "comm/event/eventdata.h"

class tabledesk;
class tableroombase;

struct BuyFee {
  Purse miPurse = Purse::Coins;
  std::function<std::int64_t(std::int64_t aiAmount)> miOf;
  AmountText miText = CoinText;
  const char* miCaption = "STR_BUYNODE_FEESTR";
};

// What the room sells to the own user, as a dialog opens. Captions are keys of the tables.
struct BuyOffer {
  AmountRange miRange;
  AmountText miText = CoinText;
  const char* miCaption = nullptr;        // of the amount; none: the usual one
  const char* miStakesCaption = nullptr;  // none: the amount stands alone
  std::string miStakes = {};              // what is played for: a range of bets, or a point's value
  std::string miNote = {};                // under the title
  Purse miPurse = Purse::Coins;
  std::optional<BuyFee> miFee = {};
  std::string miLeastLabel = {}, miMostLabel = {};  // at the slider's ends
  std::optional<std::int64_t> miJackpot = {};       // the side bet, in a line that the layout hides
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
  WeakTips (*miRefreshed)(const tabledesk& aiDesk) =
      nullptr;  // the tip for an answer that the player asked for
  enum class More { None, Application, PermittedApplication, Shop } miMore = More::None;
  const char* miApplicationPag = "";  // without the game's prefix
  bool miNeedsClub = false;           // the buttons show only while a club is chosen
};

struct BuyTerms {
  BuyOffer (*miOffer)(const tabledesk& aiDesk, BUY_TYPE aiKind) = nullptr;

  // The requests.
  void (*miBuy)(const tableroombase& aiRoom, const Purchase& aiPurchase) = nullptr;
  std::int64_t miPlainClubId = 0;                           // who pays where there is no league
  void (*miLeave)(const tableroombase& aiRoom) = nullptr;   // on closing a sit-down
  void (*miGiveUp)(const tableroombase& aiRoom) = nullptr;  // a forced buy-in

  // The seconds that a forced buy-in lasts; none: the own user is shown no countdown.
  std::optional<int> (*miForcedSeconds)(const tableroombase& aiRoom) = nullptr;

  std::optional<ClubRule> miClubs = {};
  bool miKeepsClub = false;  // when the list of clubs arrives anew
  BalanceTerms miBalance = {};
  bool miSlidesToBalance = false;  // otherwise the least is bought
  bool miChecksBalance = false;    // otherwise the server alone decides whether the player can pay
  int miOpened = 0;                // an event to raise at each opening
};

// Of the application for league coins.
struct ApplicationTerms {
  const char* miTitle = nullptr;
  const char* miCaption = nullptr;
  const char* miClubsCaption = nullptr;
  int miLevels = 0;
  AmountText miCreditText = nullptr;  // in a credit room
  ClubRule miClubs = {};
  bool miTakesOpenersClub = false;
  int miAnswer = 0;  // the event that closes it; 0: it closes as it sends
  int miCredit = 0;  // events of the balance
  int miPush = 0;
  std::optional<int> miZOrder = {};
};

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
// Where chips cost coins; only a league's credit room counts hundredths of league coins and takes a seat fee.
BuyOffer PricedByPoint(const tableroombase& aiRoom, AmountRange aiRange, std::int64_t aiPoint);
// Plain terms for a league whose club service is asked for the balance, club by club.
BuyTerms ThroughClubs(BuyTerms aiPlain, int aiAnswer, int aiPush = 0);
ApplicationTerms AppliedInHalves(const BalanceTerms& aiBalance);
