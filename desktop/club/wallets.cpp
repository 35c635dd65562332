// How chips and the user's coins change into each other.
#include "desktop/club/wallets.h"

bool Wallets::PayCoins(std::int64_t aiPrice) {
  if (aiPrice > miCoins) return false;
  miCoins -= aiPrice;
  return true;
}

bool Wallets::PayDiamonds(std::int64_t aiPrice) {
  if (aiPrice > miDiamonds) return false;
  miDiamonds -= aiPrice;
  return true;
}

void Wallets::NoteBought(std::int64_t aiUuid, std::int64_t aiStacks) {
  miAccounts[aiUuid].miBought += aiStacks;
  if (aiUuid == miUuid) miCoins -= aiStacks;
}

void Wallets::NoteTaken(std::int64_t aiUuid, std::int64_t aiStacks) {
  miAccounts[aiUuid].miTaken += aiStacks;
  if (aiUuid == miUuid) miCoins += aiStacks;
}

std::int64_t Wallets::GetChipsAtTable() const {
  std::int64_t tChips = 0;
  for (const auto& [tUuid, tAccount] : miAccounts) tChips += tAccount.miBought - tAccount.miTaken;
  return tChips;
}
