// The user's coins and diamonds, and what everybody has brought to the table and taken from it.
#pragma once

#include <cstdint>
#include <map>

class Wallets {
 public:
  struct Account {
    std::int64_t miBought = 0;
    std::int64_t miTaken = 0;  // from the table, when standing up
  };

  Wallets(std::int64_t aiUuid, std::int64_t aiCoins) : miUuid(aiUuid), miCoins(aiCoins) {}

  std::int64_t GetCoins() const { return miCoins; }
  std::int64_t GetDiamonds() const { return miDiamonds; }
  bool PayCoins(std::int64_t aiPrice);
  bool PayDiamonds(std::int64_t aiPrice);  // false, and nothing is paid, when there are too few

  void NoteBought(std::int64_t aiUuid, std::int64_t aiStacks);
  void NoteTaken(std::int64_t aiUuid, std::int64_t aiStacks);
  const std::map<std::int64_t, Account>& GetAccounts() const { return miAccounts; }  // by user, for the bills
  std::int64_t GetChipsAtTable() const;  // what a dealer must find there: play only moves them

 private:
  std::int64_t miUuid;
  std::int64_t miCoins;
  std::int64_t miDiamonds = 1000;
  std::map<std::int64_t, Account> miAccounts;
};
