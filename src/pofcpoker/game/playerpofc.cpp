/*
 * Answers questions about the table's seats from the room's record and patches two flags in it.
 * Lookups by user turn a missing seat into an empty list, zero or no change. Walks over the table
 * go by position, and those that ask about people pass over a seat whose user id isn't above zero.
 */
#include "pofcpoker/game/playerpofc.h"

#include "comm/room/amount.h"

namespace tableclient {

using namespace TavorinOFC_pb;

std::vector<int> playerpofc::GetUserPlacingCardsByUuid(UserId aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  if (!tSeat) return {};
  return {tSeat->vinplacingcards().begin(), tSeat->vinplacingcards().end()};
}

std::vector<int> playerpofc::GetUserRowCardsByUuid(UserId aiUuid, int aiRowType) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  return tSeat ? GetRowCards(tSeat->vofcrowcardinfo(), aiRowType) : std::vector<int>{};
}

// Goes seat by seat, rows before cards in hand, and neither sorts nor drops duplicates.
std::vector<int> playerpofc::GetAllUsedCards() const {
  std::vector<int> tCards;
  const auto tAdd = [&](const auto& aiCards) { tCards.insert(tCards.end(), aiCards.begin(), aiCards.end()); };
  for (int tPos = 0; tPos < GetSeatNum(); ++tPos) {
    const Seat& tSeat = *GetUserGameInfoByPos(tPos);  // null only from GetSeatNum() on
    for (const OfcRowCardInfo& tRow : tSeat.vofcrowcardinfo()) tAdd(tRow.vrowcards());
    tAdd(tSeat.vinplacingcards());
  }
  return tCards;
}

std::int64_t playerpofc::GetUserResultScore(UserId aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  if (!tSeat) return 0;
  Exact tScore = tSeat->iscoreinvictory();  // for winning all three rows
  for (const OfcRowScoreInfo& tRow : tSeat->stofcrowscoreinfo()) {
    if (tRow.eofcrowtype() < OFC_ROW_TYPE_TOP || tRow.eofcrowtype() > OFC_ROW_TYPE_BOTTOM) continue;
    // Widened to Exact before adding, so the sum isn't made in the record's integer type. A sweep
    // of 3 with rows 1+0, 1+2 and 1+6 gives 14.
    tScore += Exact{tRow.lrowscores()} + tRow.lrowsuitescores();  // its points and its royalties
  }
  return Amount(tScore);
}

bool playerpofc::GetIsAllUserIsFantasy() const {
  for (int tPos = 0; tPos < GetSeatNum(); ++tPos) {
    if (GetUserUuidByPos(tPos) > 0 && GetUserGameInfoByPos(tPos)->bcurrentinfantasy() < 1) return false;
  }
  return GetSeatsOf() != nullptr;  // the room's record: false until one has come
}

void playerpofc::UpdateCancelDelegateByUuid(std::int64_t aiUuid) {
  if (Seat* tSeat = GetUserGameInfoByUuid(aiUuid)) tSeat->set_bindelegate(0);
}

// Each seat adds 0 or 1; an empty one adds 0 whatever its flag says.
int playerpofc::GetLeaveTableUserNums() const {
  int tAway = 0;
  for (int tPos = 0; tPos < GetSeatNum(); ++tPos)
    tAway += GetUserUuidByPos(tPos) > 0 && GetUserGameInfoByPos(tPos)->bleavetable() > 0;
  return tAway;
}

bool playerpofc::TakeAbsence(std::int64_t aiUuid, const playerpofc& aiNewer) {
  Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  const Seat* tNewer = aiNewer.GetUserGameInfoByUuid(aiUuid);
  // Compared before writing, so true means a real change: 0 here and 1 there returns true once,
  // then false.
  if (!tSeat || !tNewer || tSeat->bleavetable() == tNewer->bleavetable()) return false;
  tSeat->set_bleavetable(tNewer->bleavetable());
  return true;
}

}  // namespace tableclient
