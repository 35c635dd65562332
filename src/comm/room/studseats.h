// What Caribbean stud's room record tells of a user with a seat: bets, cards, result. The cowboy table has no
// seats or dealer, but its list of users has the same fields. Without an id the own user is meant.
#pragma once

#include <vector>

#include "comm/room/seatlist.h"

namespace tableclient {

template <class Records>
class studseats : public seatlist<Records> {
 public:
  using Seat = typename Records::Seat;
  using seatlist<Records>::seatlist;
  using seatlist<Records>::GetSeatNum;
  using seatlist<Records>::GetUserGameInfoByPos;
  using seatlist<Records>::GetUserGameInfoByUuid;

  // The bets of the hand; without a seat all are 0.
  struct BetInfo {
    int miUserState = 0;           // as CRB_USER_GAME_STATE_FOLD
    std::int64_t miBetStacks = 0;  // the ante
    std::int64_t miRaiseStacks = 0;
    std::int64_t miPotAnteNum = 0;  // the jackpot side bet
    friend bool operator==(const BetInfo&, const BetInfo&) = default;
  };
  BetInfo GetUserBetInfoByUuid(UserId aiUuid = {}) const {
    const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
    if (!tSeat) return {};
    return {tSeat->ecrbusergamestate(), tSeat->lbetstacks(), tSeat->lraisestacks(), tSeat->lpotantenum()};
  }
  std::optional<int> GetUserTotalHandNumByUuid(UserId aiUuid = {}) const {
    return this->Maybe(aiUuid, [](const Seat& aiSeat) { return aiSeat.itotalhandnum(); });
  }
  // Whether the room demands that the user buys chips. Of the dealer another field says so than of a player.
  bool GetUserbInForcedBuyIn(UserId aiUuid = {}) const override {
    switch (Of(aiUuid, &Seat::bgameroledealer)) {
      case 0: return Of(aiUuid, &Seat::binprebuyin) > 0;
      case 1: return Of(aiUuid, &Seat::binforcedbuyin) > 0;
      default: return false;
    }
  }
  std::int64_t GetUserlForcedBuyInEnterTime(UserId aiUuid = {}) const override {
    return Of(aiUuid, &Seat::lforcedbuyinentertime);
  }
  int GetUserDelayTime(UserId aiUuid = {}) const override { return Of(aiUuid, &Seat::idelayduration); }

  // A card's number, 0 to 51. Any other that the server sends becomes -1, which is drawn as a card's back.
  static int Card(int aiCard) { return aiCard >= 0 && aiCard < 52 ? aiCard : -1; }
  static std::vector<int> Cards(const Seat& aiSeat) {
    std::vector<int> tCards;
    for (const int tCard : aiSeat.vcurrenthands()) tCards.push_back(Card(tCard));
    return tCards;
  }
  std::vector<int> GetUserCardsByUuid(UserId aiUuid = {}) const {
    const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
    return tSeat ? Cards(*tSeat) : std::vector<int>();
  }
  std::vector<int> GetDealerCards() const {
    for (int tPos = 0; tPos < GetSeatNum(); ++tPos) {
      const Seat& tSeat = *GetUserGameInfoByPos(tPos);
      if (tSeat.bgameroledealer() == 1) return Cards(tSeat);
    }
    return {};
  }
  int GetDealerShowCardByUuid() const {  // the dealer's face-up card. Given: the first seat counts as his
    const Seat* tSeat = GetUserGameInfoByPos(0);
    return tSeat ? Card(tSeat->ishowdealcard()) : 0;  // given: without a seat 0, though that is a card
  }

  std::int64_t GetUserResultScore(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::lgameresultstacks); }
  int GetUserResultType(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::epokerpatterntype); }
  std::int64_t GetUserResultWinJackpot(UserId aiUuid = {}) const {
    return Of(aiUuid, &Seat::bwinpool) > 0 ? Of(aiUuid, &Seat::lwinpoolnum) : 0;
  }

  bool GetCanGameRealStart() const {  // dormant: a dealer and a player sit
    bool tHasDealer = false;
    bool tHasPlayer = false;
    for (int tPos = 0; tPos < GetSeatNum(); ++tPos) {
      if (this->GetUserUuidByPos(tPos) <= 0) continue;
      const bool tIsDealer = GetUserGameInfoByPos(tPos)->bgameroledealer() > 0;
      tHasDealer = tHasDealer || tIsDealer;
      tHasPlayer = tHasPlayer || !tIsDealer;
    }
    return tHasDealer && tHasPlayer;
  }
  // Nobody leaves the table and keeps the seat in these games.
  bool GetUserIsLeaveDeskByUuid(UserId = {}) const override { return false; }
  int GetLeaveTableUserNums() const override { return 0; }

 protected:
  using seatlist<Records>::Of;  // a field of the user's seat; without a seat 0
};

}  // namespace tableclient
