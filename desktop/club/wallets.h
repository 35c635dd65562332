// The user's coins and diamonds, and what everybody has brought to the table and taken from it.
#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace tableclient {

class Wallets {
 public:
  // A kind of coin: one of these two, or the id of the club whose league coins it is. All count hundredths.
  using Purse = std::int64_t;
  static constexpr Purse COINS = -1;
  static constexpr Purse LUCKY_COINS = 0;
  static constexpr std::int64_t COIN = 100;  // a whole one, in hundredths

  struct Account {  // in chips
    std::int64_t miBought = 0;
    std::int64_t miTaken = 0;  // from the table, when standing up
  };

  explicit Wallets(std::int64_t aiUuid) : miUuid(aiUuid) {}

  std::int64_t Get(Purse aiPurse) const { return miPurses.contains(aiPurse) ? miPurses.at(aiPurse) : 0; }
  std::int64_t GetCoins() const { return Get(COINS) / COIN; }
  std::int64_t GetDiamonds() const { return miDiamonds; }
  void Add(Purse aiPurse, std::int64_t aiHundredths);  // from outside: at the start, in the shop, by a club
  void AddDiamonds(std::int64_t aiDiamonds) { miDiamonds += aiDiamonds; }
  // A price in whole coins or diamonds. False, and nothing is paid, when there are too few.
  bool PayCoins(std::int64_t aiPrice);
  bool PayDiamonds(std::int64_t aiPrice);
  void PayFee(Purse aiPurse, std::int64_t aiHundredths);  // the cashier has checked that there is enough
  std::int64_t GetFees() const { return miFees; }

  // The user's chips come from this purse and go back to it, at so many hundredths each.
  void PayChipsFrom(Purse aiPurse, std::int64_t aiChipValue);
  void NoteBought(std::int64_t aiUuid, std::int64_t aiStacks);
  void NoteTaken(std::int64_t aiUuid, std::int64_t aiStacks);
  const std::map<std::int64_t, Account>& GetAccounts() const { return miAccounts; }  // by user, for the bills
  std::int64_t GetChipsAtTable() const;  // what a dealer must find there: play only moves them

  // Where the user's money is now, in a line, given the chips that the dealer finds: the user's and all the
  // others. Ends with a std::logic_error when that isn't all there was, or a purse is overdrawn.
  std::string Audit(std::int64_t aiOwnChips, std::int64_t aiOtherChips) const;

 private:
  std::int64_t miUuid;
  std::map<Purse, std::int64_t> miPurses;
  std::int64_t miDiamonds = 1000;
  Purse miChipPurse = COINS;
  std::int64_t miChipValue = COIN;
  std::int64_t miAdded = 0;  // in hundredths, as the next two, and of all purses together
  std::int64_t miFees = 0;
  std::int64_t miSpent = 0;  // on items
  std::map<std::int64_t, Account> miAccounts;
};

}  // namespace tableclient
