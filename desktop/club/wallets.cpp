// How chips and the user's coins change into each other.
#include "desktop/club/wallets.h"

#include <stdexcept>

#include <fmt/format.h>

void Wallets::Add(Purse aiPurse, std::int64_t aiHundredths) {
  miPurses[aiPurse] += aiHundredths;
  miAdded += aiHundredths;
}

bool Wallets::PayCoins(std::int64_t aiPrice) {
  if (aiPrice > GetCoins()) return false;
  miPurses[COINS] -= aiPrice * COIN;
  miSpent += aiPrice * COIN;
  return true;
}

bool Wallets::PayDiamonds(std::int64_t aiPrice) {
  if (aiPrice > miDiamonds) return false;
  miDiamonds -= aiPrice;
  return true;
}

void Wallets::PayFee(Purse aiPurse, std::int64_t aiHundredths) {
  miPurses[aiPurse] -= aiHundredths;
  miFees += aiHundredths;
}

void Wallets::PayChipsFrom(Purse aiPurse, std::int64_t aiChipValue) {
  miChipPurse = aiPurse;
  miChipValue = aiChipValue;
}

void Wallets::NoteBought(std::int64_t aiUuid, std::int64_t aiStacks) {
  miAccounts[aiUuid].miBought += aiStacks;
  if (aiUuid == miUuid) miPurses[miChipPurse] -= aiStacks * miChipValue;
}

void Wallets::NoteTaken(std::int64_t aiUuid, std::int64_t aiStacks) {
  miAccounts[aiUuid].miTaken += aiStacks;
  if (aiUuid == miUuid) miPurses[miChipPurse] += aiStacks * miChipValue;
}

std::int64_t Wallets::GetChipsAtTable() const {
  std::int64_t tChips = 0;
  for (const auto& [tUuid, tAccount] : miAccounts) tChips += tAccount.miBought - tAccount.miTaken;
  return tChips;
}

std::string Wallets::Audit() const {
  const auto tText = [](std::int64_t aiHundredths) { return fmt::format("{:.2f}", aiHundredths / 100.0); };
  std::int64_t tHeld = 0;
  bool tIsOverdrawn = false;
  for (const auto& [tPurse, tHundredths] : miPurses) {
    tHeld += tHundredths;
    tIsOverdrawn |= tHundredths < 0;
  }
  const Account tOwn = miAccounts.contains(miUuid) ? miAccounts.at(miUuid) : Account();
  const std::int64_t tBrought = (tOwn.miBought - tOwn.miTaken) * miChipValue;
  const std::string tLine =
      fmt::format("of {} there are {} in the wallets, {} went to the table, {} on fees, {} on items",
                  tText(miAdded), tText(tHeld), tText(tBrought), tText(miFees), tText(miSpent));
  if (tIsOverdrawn) throw std::logic_error("a wallet is overdrawn: " + tLine);
  if (tHeld + tBrought + miFees + miSpent != miAdded) throw std::logic_error("money is missing: " + tLine);
  return tLine;
}
