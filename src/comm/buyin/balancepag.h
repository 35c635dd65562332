// The player's balance in a dialog for chips or league coins, and the two buttons beside it: one refreshes
// it, the other leads to more coins. The host knows every balance, but of league and lucky coins the server
// may know a newer one. So a dialog that sells chips for them asks the server as it opens, and when the
// player taps refresh. For league coins its answer counts until a push tells of a change, or the host's
// balance changes without one, as at pineapple. From buybasepag come the list of clubs (miClubs, GetClubId,
// LacksClub), and UpdatePag: that redraws the dialog, and its NewAmount says which amount of chips the dialog
// shows then.
#pragma once

#include "comm/buyin/buybasepag.h"

namespace tableclient {

class balancepag : public buybasepag {
 public:
  using buybasepag::buybasepag;
  void OnOpen(const EventData& aiData) override;

 protected:
  void ListenForBalance(const BalanceTerms& aiTerms);  // for the events that the terms (sale.h) name
  BalanceTerms miBalanceTerms;

  std::int64_t GetBalance(Purse aiPurse) const;  // in hundredths
  void ShowBalance(const PurseLine& aiLine, Purse aiPurse);

  // The dialog for league coins opens over the one for chips, and starts with that one's balance.
  void TakeBalance(const balancepag& aiBeneath) {
    miCredit = aiBeneath.miCredit;
    miHostsThen = aiBeneath.miHostsThen;
  }
  // The player has tapped refresh: a tip confirms the balance that comes next.
  void ShowTipWithAnswer() { miTipsDue = miBalanceTerms.miConfirmsEachTap ? miTipsDue + 1 : 1; }

  // Whether the two buttons show: never for plain coins, and in some games only while a club is chosen. Some
  // layouts hear a tap in their place also while they are hidden.
  bool HasBalanceButtons(const PurseLine& aiLine) const {
    return aiLine.miRefresh.miName && !(miBalanceTerms.miNeedsClub && LacksClub());
  }
  void ShowBtnAddClubCoin(const PurseLine& aiLine);  // shows or hides both

 private:
  void RefreshLeagueCoin(const EventData& aiData);    // given name: the server has answered
  void PushRefreshCoinInfo(const EventData& aiData);  // given name: a push tells that a balance has changed
  void ShowRefreshedTip();

  int miTipsDue = 0;                     // so many of the next answers bring a tip
  std::optional<LeagueCredit> miCredit;  // a club's balance from the last answer, until a push comes
  std::int64_t miHostsThen = 0;  // the host's, as that answer came: if it changes, it is the newer one
};

}  // namespace tableclient
