// The fees are not worked out by the client's code, so that a client that shows a wrong one is found out.
#include "desktop/club/cashier.h"

#include <algorithm>

#include "desktop/club/club.h"

namespace tableclient {

using namespace TavorinCommon_pb;

namespace {
constexpr std::int64_t PLENTY = 1'000'000 * Wallets::COIN;
// What a visit to the shop brings (a buy-in counts as 100 coins or more), and the client's tab numbers.
constexpr int SHOPPED_BUY_INS = 10;
constexpr int SHOPPED_DIAMONDS = 1000;
constexpr int SHOP_COINS = 0, SHOP_DIAMONDS = 1, SHOP_LUCKY_COINS = 5;

ClubBaseInfo MakeClub(std::int64_t aiId, const char* aiName, int aiPermit, int aiDeposit) {
  ClubBaseInfo tClub;
  tClub.set_lclubid(aiId);
  tClub.set_sclubname(aiName);
  tClub.set_icowboypermit(aiPermit);
  tClub.set_icowboydeposit(aiDeposit);
  return tClub;
}
}  // namespace

std::span<const ClubBaseInfo> Cashier::GetClubs() {
  static const ClubBaseInfo tClubs[] = {MakeClub(Club::CLUB_ID, Club::CLUB_NAME, 1, 50'000),
                                        MakeClub(Club::CLUB_ID + 1, "Harbour Aces", 1, 0),
                                        MakeClub(Club::CLUB_ID + 2, "Night Owls", 0, 1500)};
  return tClubs;
}

Cashier::Cashier(Club& aiClub, Dealer& aiDealer, Tariff aiTariff)
    : Service(aiClub), miDealer(aiDealer), miTariff(aiTariff) {
  const RoomKind tRoom = miClub.GetOptions().miRoom;
  const Price tPrice = GetLeastPrice();
  Wallets& tWallets = miClub.GetWallets();
  tWallets.PayChipsFrom(tPrice.miChipPurse, GetChipValue());  // Audit needs the value before any order
  // Coins are there in every room, as they pay for thrown items, too.
  tWallets.Add(Wallets::COINS, GetBudget(tPrice.GetPartOf(Wallets::COINS)));
  if (tRoom == RoomKind::Platform)
    tWallets.Add(Wallets::LUCKY_COINS, GetBudget(tPrice.GetPartOf(Wallets::LUCKY_COINS)));
  if (tRoom == RoomKind::League) {
    const std::int64_t tClubPrice = tPrice.GetPartOf(Club::CLUB_ID);  // the same in every club
    tWallets.Add(Club::CLUB_ID, GetBudget(tClubPrice));
    tWallets.Add(Club::CLUB_ID + 1, GetBudget(tClubPrice));
    tWallets.Add(Club::CLUB_ID + 2, tClubPrice / 2);  // never begins with enough
  }
}

// Enough for as many of the least buy-ins as the options say, and for half of another one. Plenty where the
// options give no number, or where this purse pays for no buy-in.
std::int64_t Cashier::GetBudget(std::int64_t aiPrice) const {
  const TableOptions& tOptions = miClub.GetOptions();
  return tOptions.miBuyIns && aiPrice > 0 ? aiPrice * *tOptions.miBuyIns + aiPrice / 2
                                          : PLENTY * tOptions.miScale;
}

Wallets::Purse Cashier::GetPurse(std::int64_t aiClubId) const {
  switch (miClub.GetOptions().miRoom) {
    case RoomKind::League: return aiClubId;
    case RoomKind::Platform: return Wallets::LUCKY_COINS;
    default: return Wallets::COINS;
  }
}

std::int64_t Cashier::GetChipValue() const {
  return miClub.GetOptions().miRoom == RoomKind::Plain ? miTariff.miPlainChipValue : 1;
}

// Always whole coins. A plain room's fee is rounded down. A seat fee is rounded: its chips are hundredths and
// its rate ten-thousandths, which makes a million to the coin.
std::int64_t Cashier::GetFee(std::int64_t aiStacks) const {
  const std::int64_t tCoins = miClub.GetOptions().miRoom == RoomKind::Plain
                                  ? aiStacks * miTariff.miPlainFee / 100
                                  : (aiStacks * SEAT_FEE_RATE + 500'000) / 1'000'000;
  return tCoins * Wallets::COIN;
}

Cashier::Price Cashier::GetPrice(const Order& aiOrder) const {
  const Wallets::Purse tPurse = GetPurse(aiOrder.miClubId);
  const bool tIsFeeInCoins = miTariff.miTakesFeeInCoins && miClub.GetOptions().miRoom == RoomKind::League;
  return {.miChipPurse = tPurse,
          .miChips = aiOrder.miStacks * GetChipValue(),
          .miFeePurse = tIsFeeInCoins ? Wallets::COINS : tPurse,
          .miFee = aiOrder.miHasFee ? GetFee(aiOrder.miStacks) : 0};
}

Cashier::Price Cashier::GetLeastPrice() const {
  return GetPrice({.miStacks = miDealer.GetBuyInLimits().miLeast, .miClubId = Club::CLUB_ID});
}

int Cashier::CheckClub(const Order& aiOrder) const {
  const auto tExpect = [&](std::int64_t aiClubId) {
    return aiOrder.miClubId == aiClubId ? 0 : ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
  };
  switch (miClub.GetOptions().miRoom) {
    case RoomKind::Plain: return tExpect(miTariff.miPlainClubId);
    case RoomKind::Platform: return tExpect(0);
    case RoomKind::League: break;
  }
  const auto tClub = std::ranges::find(GetClubs(), aiOrder.miClubId, &ClubBaseInfo::lclubid);
  if (tClub == GetClubs().end() ||
      (aiOrder.miEarlierClubId > 0 && aiOrder.miEarlierClubId != aiOrder.miClubId)) {
    return ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
  }
  return miTariff.miNeedsPermit && tClub->icowboypermit() != 1 ? ERROR_CODE_TYPE_NO_COWBOY_ALLOWED : 0;
}

int Cashier::Check(const Order& aiOrder) const {
  if (!miClub.IsPlaying(miClub.GetUuid())) return ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
  const auto [tLeast, tMost] = miDealer.GetBuyInLimits();
  if (aiOrder.miStacks < tLeast || aiOrder.miStacks > tMost) return ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
  if (const int tError = CheckClub(aiOrder)) return tError;
  const Price tPrice = GetPrice(aiOrder);
  for (const Wallets::Purse tPurse : {tPrice.miChipPurse, tPrice.miFeePurse}) {
    if (tPrice.GetPartOf(tPurse) <= miClub.GetWallets().Get(tPurse)) continue;
    if (tPurse == Wallets::COINS) return ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY;
    return tPurse == Wallets::LUCKY_COINS ? ERROR_CODE_TYPE_BEYOND_THE_LIMIT : miTariff.miShortOfCredit;
  }
  return 0;
}

void Cashier::Sell(const Order& aiOrder) {
  const Price tPrice = GetPrice(aiOrder);
  miClub.GetWallets().PayFee(tPrice.miFeePurse, tPrice.miFee);
  miClub.GetWallets().PayChipsFrom(tPrice.miChipPurse, GetChipValue());
  miDealer.BuyIn(miClub.GetUuid(), aiOrder.miStacks);  // this takes the chips' price from that purse
}

void Cashier::Shop(int aiTab) {
  if (aiTab == SHOP_DIAMONDS) miClub.GetWallets().AddDiamonds(SHOPPED_DIAMONDS);
  if (aiTab != SHOP_COINS && aiTab != SHOP_LUCKY_COINS) return;
  const Wallets::Purse tPurse = aiTab == SHOP_COINS ? Wallets::COINS : Wallets::LUCKY_COINS;
  miClub.GetWallets().Add(tPurse,
                          SHOPPED_BUY_INS * std::max(GetLeastPrice().GetPartOf(tPurse), 100 * Wallets::COIN));
}

}  // namespace tableclient
