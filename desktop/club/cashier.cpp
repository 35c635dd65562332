// The fees are not worked out by the client's code, so that a client that shows a wrong one is found out.
//
// A purse is a kind of coin: COINS in a plain room, LUCKY_COINS in a platform's, and in a league's the id of
// the club whose coins they are. Purses count in hundredths, and so do chips; but in a plain room a chip is a
// whole coin, unless the tariff has miCountsHundredths.
#include "desktop/club/cashier.h"

#include <algorithm>

#include "desktop/club/club.h"

namespace tableclient {

using namespace TavorinCommon_pb;

namespace {

constexpr std::int64_t PLENTY = 1'000'000 * Wallets::COIN;
// What a visit to the shop brings, and its tabs as the client numbers them.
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
  const TableOptions& tOptions = miClub.GetOptions();
  Wallets& tWallets = miClub.GetWallets();
  tWallets.PayChipsFrom(GetPurse(Club::CLUB_ID), GetChipValue());
  // A purse that this room doesn't use stays empty, but for the coins, which also pay for thrown items.
  for (const Wallets::Purse tPurse :
       {Wallets::COINS, Wallets::LUCKY_COINS, Club::CLUB_ID, Club::CLUB_ID + 1}) {
    const std::int64_t tPrice = GetLeastPrice(tPurse);
    if (tPrice == 0 && tPurse != Wallets::COINS) continue;
    // For so many buy-ins, and half of one that is left over; without a number, plenty.
    const bool tIsLimited = tPrice > 0 && tOptions.miBuyIns;
    tWallets.Add(tPurse, tIsLimited ? tPrice * *tOptions.miBuyIns + tPrice / 2 : PLENTY * tOptions.miScale);
  }
  tWallets.Add(Club::CLUB_ID + 2, GetLeastPrice(Club::CLUB_ID + 2) / 2);  // never begins with enough
}

Wallets::Purse Cashier::GetPurse(std::int64_t aiClubId) const {
  const RoomKind tRoom = miClub.GetOptions().miRoom;
  return tRoom == RoomKind::League     ? aiClubId
         : tRoom == RoomKind::Platform ? Wallets::LUCKY_COINS
                                       : Wallets::COINS;
}

std::int64_t Cashier::GetChipValue() const {
  return miTariff.miCountsHundredths || miClub.GetOptions().miRoom != RoomKind::Plain ? 1 : Wallets::COIN;
}

Wallets::Purse Cashier::GetFeePurse(const Order& aiOrder) const {
  const bool tIsCoins = miTariff.miNeedsPermit && miClub.GetOptions().miRoom == RoomKind::League;
  return tIsCoins ? Wallets::COINS : GetPurse(aiOrder.miClubId);
}

// Always whole coins. A seat fee is rounded: its chips are hundredths and its rate ten-thousandths, which
// makes a million to the coin. A plain room's fee is cut.
std::int64_t Cashier::GetFee(const Order& aiOrder) const {
  if (!aiOrder.miHasFee) return 0;
  if (miClub.GetOptions().miRoom != RoomKind::Plain) {
    return (aiOrder.miStacks * SEAT_FEE_RATE + 500'000) / 1'000'000 * Wallets::COIN;
  }
  return miTariff.miCountsHundredths ? 0 : aiOrder.miStacks * SERVICE_FEE / 100 * Wallets::COIN;
}

// What an order takes from one purse: its chips, its fee, or both.
std::int64_t Cashier::GetPrice(const Order& aiOrder, Wallets::Purse aiPurse) const {
  return (aiPurse == GetPurse(aiOrder.miClubId) ? aiOrder.miStacks * GetChipValue() : 0) +
         (aiPurse == GetFeePurse(aiOrder) ? GetFee(aiOrder) : 0);
}

std::int64_t Cashier::GetLeastPrice(Wallets::Purse aiPurse) const {
  const std::int64_t tClubId = aiPurse > 0 ? aiPurse : Club::CLUB_ID;  // a club's purse pays its own orders
  return GetPrice({.miStacks = miDealer.GetBuyInLimits().miLeast, .miClubId = tClubId}, aiPurse);
}

int Cashier::CheckClub(const Order& aiOrder) const {
  const RoomKind tRoom = miClub.GetOptions().miRoom;
  if (tRoom != RoomKind::League) {
    const bool tIsRight = aiOrder.miClubId == (tRoom == RoomKind::Plain ? miTariff.miPlainClubId : 0);
    return tIsRight ? 0 : ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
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
  for (const Wallets::Purse tPurse : {GetPurse(aiOrder.miClubId), GetFeePurse(aiOrder)}) {
    if (GetPrice(aiOrder, tPurse) <= miClub.GetWallets().Get(tPurse)) continue;
    if (tPurse == Wallets::COINS) return ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY;
    return tPurse == Wallets::LUCKY_COINS ? ERROR_CODE_TYPE_BEYOND_THE_LIMIT : miTariff.miShortOfCredit;
  }
  return 0;
}

void Cashier::Sell(const Order& aiOrder) {
  miClub.GetWallets().PayChipsFrom(GetPurse(aiOrder.miClubId), GetChipValue());
  miClub.GetWallets().PayFee(GetFeePurse(aiOrder), GetFee(aiOrder));
  miDealer.BuyIn(miClub.GetUuid(), aiOrder.miStacks);
}

void Cashier::Shop(int aiTab) {
  if (aiTab == SHOP_DIAMONDS) miClub.GetWallets().AddDiamonds(SHOPPED_DIAMONDS);
  if (aiTab != SHOP_COINS && aiTab != SHOP_LUCKY_COINS) return;
  const Wallets::Purse tPurse = aiTab == SHOP_COINS ? Wallets::COINS : Wallets::LUCKY_COINS;
  miClub.GetWallets().Add(tPurse, SHOPPED_BUY_INS * std::max(GetLeastPrice(tPurse), 100 * Wallets::COIN));
}

}  // namespace tableclient
