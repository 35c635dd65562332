/*
 * Builds the offer that most rooms share, and holds steps that a game's own sale can use or
 * override. UsualOffer asks the desk's room at each call which purse pays, and the answer settles
 * the unit of the amounts, the lines shown and the fee together. Nothing is kept between calls.
 */
#include "comm/buyin/sale.h"

#include "comm/buyin/buytexts.h"
#include "comm/requests/roomrequests.h"

namespace tableclient {
namespace {
PurseLine FeeLine(const char* aiGroup, const char* aiLabel, const char* aiFigure) {
  return {aiGroup, aiLabel, aiFigure, "STR_BUYNODE_FEESTR"};
}

// Amounts are in hundredths here but the fee is in whole coins, so each has its own text: 250000
// at a rate of 0.015 costs a fee of 38. The fee function holds a copy of the rate and doesn't ask
// the room again.
BuyOffer ForLeagueCoins(AmountRange aiRange, double aiFeeRate) {
  return {.miRange = aiRange,
          .miText = CreditText,
          .miPurse = Purse::LeagueCoins,
          .miBalanceLine = LEAGUE_COIN_LINE,
          .miFee = BuyFee{.miPurse = Purse::LeagueCoins,
                          .miLine = FeeLine("Node_1_2", "leaguecoinfeestr", "leaguecoinservicetext"),
                          .miFeeFor = [=](std::int64_t aiAmount) { return SeatFee(aiAmount, aiFeeRate); },
                          .miText = DecimalText}};
}
}  // namespace

void sale::AskForBalance(std::int64_t aiClubId) const {
  AskForLeagueCoins(*miGameDesk.GetGameRoom(), aiClubId);
}

const char* sale::CoinsCaption() const {
  return miKind == BUY_TYPE_SITDOWN ? "STR_BUYNODE_SITDOWN_STR" : "STR_BUYNODE_COINSSTR";
}

BuyOffer sale::UsualOffer(AmountRange aiRange, std::int64_t aiStake) const {
  const tableroombase& tRoom = *miGameDesk.GetGameRoom();
  // Both must hold: a league room without credit still takes coins.
  if (tRoom.GetIsLeagueID() && tRoom.IsCreditRoom()) return ForLeagueCoins(aiRange, tRoom.GetSeatFeeRate());
  return {.miRange = aiRange,
          .miBalanceLine = {.miGroup = "Node_1",
                            .miLabel = "coinsstr",
                            .miFigure = "allcurrencytext",
                            .miCaption = CoinsCaption()},
          .miFee = BuyFee{.miLine = FeeLine("Node_1_0", "feestr", "servicecurrencytext"),
                          .miFeeFor = [=](std::int64_t aiAmount) { return CoinFee(aiAmount, aiStake); }}};
}

void sale::ShowWhenChipsCome(const stage::Layout& aiDialog) const {
  auto* tNote = aiDialog.find<stage::Text>("text1");
  if (!tNote) return;
  tNote->setText(BuyText(miGameDesk, "STR_POP_BUY_TEXT_ADD_TIP"));
  // The line is hidden at the first buy-in, though its text is set.
  tNote->setVisible(miKind != BUY_TYPE_SITDOWN);
}

}  // namespace tableclient
