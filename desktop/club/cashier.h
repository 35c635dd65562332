// Sells the user chips for the room's kind of coin, takes the fee, and knows the clubs of the league.
#pragma once

#include <cstdint>
#include <span>

#include "desktop/club/service.h"
#include "desktop/club/wallets.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

class Cashier : public Service {
 public:
  static constexpr int SERVICE_FEE = 5;      // percent, in a plain room
  static constexpr int SEAT_FEE_RATE = 250;  // ten-thousandths, in the others
  static constexpr std::int64_t LEAGUE_ID = 31;

  // What the games' servers differ in.
  struct Tariff {
    // In a plain room.
    std::int64_t miPlainClubId;                     // that a request names, as no club pays: 0 or -1
    std::int64_t miPlainChipValue = Wallets::COIN;  // in hundredths; in any other room a chip is one
    int miPlainFee = SERVICE_FEE;                   // in percent
    // In a league's.
    bool miNeedsPermit = false;      // only clubs with a cowboy permit may pay
    bool miTakesFeeInCoins = false;  // false: in the club's, as the chips
    int miShortOfCredit;             // the error code when the club's coins don't suffice
  };
  struct Order {
    std::int64_t miStacks = 0;
    std::int64_t miClubId = 0;         // whose coins pay in a league's room
    std::int64_t miEarlierClubId = 0;  // that paid before: no other may pay now; 0: none
    bool miHasFee = true;              // false: a buy-in that the cowboy table demands
  };
  // In hundredths. The two purses may be the same one.
  struct Price {
    Wallets::Purse miChipPurse;
    std::int64_t miChips;
    Wallets::Purse miFeePurse;
    std::int64_t miFee;
    std::int64_t GetPartOf(Wallets::Purse aiPurse) const {
      return (aiPurse == miChipPurse ? miChips : 0) + (aiPurse == miFeePurse ? miFee : 0);
    }
  };

  // Fills the user's wallets.
  Cashier(Club& aiClub, Dealer& aiDealer, Tariff aiTariff);

  static std::span<const TavorinCommon_pb::ClubBaseInfo> GetClubs();
  // What pays for chips in this kind of room: coins, lucky coins, or the club's own, whose purse has its id.
  Wallets::Purse GetPurse(std::int64_t aiClubId) const;
  Price GetLeastPrice() const;  // of the least buy-in, through the first club
  void Shop(int aiTab);         // the user has been to that tab of the app's shop, and has bought

 protected:
  int Check(const Order& aiOrder) const;  // gives the error code; 0: it can be sold
  void Sell(const Order& aiOrder);
  template <class Rsp>
  static Rsp WithClubs(Rsp aiRsp) {
    aiRsp.mutable_vclubbaseinfos()->Add(GetClubs().begin(), GetClubs().end());
    return aiRsp;
  }

 private:
  std::int64_t GetChipValue() const;  // in hundredths
  std::int64_t GetFee(std::int64_t aiStacks) const;
  Price GetPrice(const Order& aiOrder) const;
  std::int64_t GetBudget(std::int64_t aiPrice) const;
  int CheckClub(const Order& aiOrder) const;

  Dealer& miDealer;
  const Tariff miTariff;
};

}  // namespace tableclient
