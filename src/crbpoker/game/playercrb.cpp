// The rules by which a Caribbean stud seat is read.
#include "crbpoker/game/playercrb.h"

playercrb::BetInfo playercrb::GetUserBetInfoByUuid(UserId aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  // The Raise button takes three times miBetStacks from here, and falls back on the last ante
  // placed where that isn't above 0.
  if (!tSeat) return {};
  return {tSeat->ecrbusergamestate(), tSeat->lbetstacks(), tSeat->lraisestacks(), tSeat->lpotantenum()};
}

std::optional<int> playercrb::GetUserTotalHandNumByUuid(UserId aiUuid) const {
  return Maybe(aiUuid, [](const Seat& aiSeat) { return aiSeat.itotalhandnum(); });
}

bool playercrb::GetUserbInForcedBuyIn(UserId aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  if (!tSeat) return false;
  // The role picks the field: a plain player's pre-buy-in counts, but for the dealer only the
  // forced one. While this is true, CanOpenOperation keeps the decision buttons closed.
  switch (tSeat->bgameroledealer()) {
    case 0: return tSeat->binprebuyin() > 0;
    case 1: return tSeat->binforcedbuyin() > 0;
    default: return false;
  }
}

std::vector<int> playercrb::Cards(const Seat& aiSeat) {
  std::vector<int> tCards;
  // One entry for each card of the record, in its order, since UpdateResult compares their number
  // with cardrow::Cards.
  for (const int tCard : aiSeat.vcurrenthands()) tCards.push_back(Card(tCard));
  return tCards;
}

std::vector<int> playercrb::GetUserCardsByUuid(UserId aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  // Empty for a user without a seat as for one without cards.
  return tSeat ? Cards(*tSeat) : std::vector<int>();
}

std::vector<int> playercrb::GetDealerCards() const {
  for (int tPos = 0; tPos < GetSeatNum(); ++tPos) {
    const Seat& tSeat = *GetUserGameInfoByPos(tPos);
    if (tSeat.bgameroledealer() == 1) return Cards(tSeat);
  }
  return {};
}

int playercrb::GetDealerShowCardByUuid() const {
  const Seat* tSeat = GetUserGameInfoByPos(0);
  return tSeat ? Card(tSeat->ishowdealcard()) : 0;
}

std::int64_t playercrb::GetUserResultWinJackpot(UserId aiUuid) const {
  // The amount counts only with its flag: 500 with bwinpool 0 gives 0, which hides
  // "jackpotwinnode".
  return Of(aiUuid, &Seat::bwinpool) > 0 ? Of(aiUuid, &Seat::lwinpoolnum) : 0;
}

bool playercrb::GetCanGameRealStart() const {
  bool tHasDealer = false;
  bool tHasPlayer = false;
  for (int tPos = 0; tPos < GetSeatNum(); ++tPos) {
    const Seat& tSeat = *GetUserGameInfoByPos(tPos);
    // A taken seat sets one of the two, so two players without a dealer give false.
    if (tSeat.stuserinfo().uuid() > 0) (tSeat.bgameroledealer() > 0 ? tHasDealer : tHasPlayer) = true;
  }
  return tHasDealer && tHasPlayer;
}
