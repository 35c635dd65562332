/*
 * Keeps the user's money in hundredths and everybody's chips as counts, in accounts by user.
 * Whatever changes a purse is also entered in a running total or an account, and Audit relies on
 * that to prove that no money appeared or vanished. PayChipsFrom has to come before the user's
 * first purchase, because NoteBought and NoteTaken use the purse and chip value set at that
 * moment.
 */
#include "desktop/club/wallets.h"

#include <cstdlib>
#include <stdexcept>

#include <fmt/format.h>

namespace tableclient {

void Wallets::Add(Purse aiPurse, std::int64_t aiHundredths) {
  miPurses[aiPurse] += aiHundredths;
  miAdded += aiHundredths;
}

bool Wallets::PayCoins(std::int64_t aiPrice) {
  // GetCoins rounds down to whole coins: with 250 hundredths a price of 3 is refused, and a price
  // of 2 leaves 50.
  if (aiPrice > GetCoins()) return false;
  miPurses[COINS] -= aiPrice * COIN;
  miSpent += aiPrice * COIN;
  return true;
}

// Diamonds stand apart from the purses, so Audit doesn't count them.
bool Wallets::PayDiamonds(std::int64_t aiPrice) {
  if (aiPrice > miDiamonds) return false;
  miDiamonds -= aiPrice;
  return true;
}

// Nothing stops the purse from going below zero here; Audit throws if it did.
void Wallets::PayFee(Purse aiPurse, std::int64_t aiHundredths) {
  miPurses[aiPurse] -= aiHundredths;
  miFees += aiHundredths;
}

// Audit values earlier purchases at the current chip value too, so changing it in mid-game can
// upset the sum.
void Wallets::PayChipsFrom(Purse aiPurse, std::int64_t aiChipValue) {
  miChipPurse = aiPurse;
  miChipValue = aiChipValue;
}

void Wallets::NoteBought(std::int64_t aiUuid, std::int64_t aiStacks) {
  miAccounts[aiUuid].miBought += aiStacks;
  // The others have an account but no purse.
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

// What the user has lost is counted at the others: what they hold and have taken away, less what they had
// bought. The user's own money is checked against that.
std::string Wallets::Audit(std::int64_t aiOwnChips, std::int64_t aiOtherChips) const {
  const auto tText = [](std::int64_t aiHundredths) { return fmt::format("{:.2f}", aiHundredths / 100.0); };
  std::int64_t tHeld = 0;
  bool tIsOverdrawn = false;
  for (const auto& [tPurse, tHundredths] : miPurses) {
    tHeld += tHundredths;
    tIsOverdrawn |= tHundredths < 0;
  }
  const std::int64_t tStack = aiOwnChips * miChipValue;
  std::int64_t tLost = aiOtherChips * miChipValue;
  for (const auto& [tUuid, tAccount] : miAccounts) {
    // If the others bought 1000 chips and now hold 1200, the user has lost 200. Had he bought 500,
    // he must still have 300 in his stack.
    if (tUuid != miUuid) tLost += (tAccount.miTaken - tAccount.miBought) * miChipValue;
  }
  const std::string tLine = fmt::format(
      "{} to begin with or added, {} {} in play: {} in the wallets, {} in the stack, {} went on fees, {} on "
      "items",
      tText(miAdded), tText(std::abs(tLost)), tLost < 0 ? "won" : "lost", tText(tHeld), tText(tStack),
      tText(miFees), tText(miSpent));
  // Tested apart from the sum, which can still balance when another purse makes up for a negative
  // one.
  if (tIsOverdrawn) throw std::logic_error("a wallet is overdrawn: " + tLine);
  if (tHeld + tStack + miFees + miSpent != miAdded - tLost) {
    throw std::logic_error("the money doesn't add up: " + tLine);
  }
  return tLine;
}

}  // namespace tableclient
