// The server's amounts are chips, in a credit room hundredths: InChips makes chips of both.
#include "crbpoker/game/review/crbreviewmainpag.h"

#include "comm/cards/cards.h"
#include "comm/records/cardslots.h"
#include "comm/room/amount.h"
#include "comm/table/turnedanchor.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/mainscene/turnorder.h"
#include "numbertexts.h"

namespace tableclient {
namespace {
constexpr int Local_ShareType = 6;  // by which the host knows a hand of this game
constexpr int Local_Card_Num = 5;
constexpr CardSlots Local_Cards{"im_handpoker", Local_Card_Num, CardSlots::Missing::Back};
constexpr int Local_DealerPos = 0;  // of the dealer's seat, in the room's list
// The anchors of the rows' players: down the table's left (2, 4), the bottom (1), up the right (5, 3).
constexpr int Seat_Sort_Queue[] = {2, 4, 1, 5, 3};

// The row, from 0, of the player in seat aiPos. The seats turn as on the table, until the own one, aiOwnPos,
// is at the bottom. With the own seat 3 of six, the rows show the seats 1, 5, 3, 2, 4: so seat 5 has row 1.
std::ptrdiff_t GetRealTurn(int aiPos, std::optional<int> aiOwnPos, int aiSeats) {
  const std::span<const int> tOrder = crb::GetTurnOrder(aiSeats);
  if (tOrder.empty()) return aiPos;  // the seats of such a table don't turn
  const int tAnchor = aiOwnPos ? TurnedAnchor(tOrder, aiPos, *aiOwnPos) : aiPos;
  return std::ranges::find(Seat_Sort_Queue, tAnchor) - Seat_Sort_Queue;
}

// The type of the hand, a CARD_TYPE_ENUM; 0 unless it has five cards.
int GetPokerType(const CardSlots::Cards& aiCards) {
  const auto tIsCard = [](int aiValue) { return Local_Cards.IsCard(aiValue); };
  if (aiCards.size() != Local_Card_Num || !std::ranges::all_of(aiCards, tIsCard)) return 0;
  const std::optional<CARD_TYPE_ENUM> tType =
      cards::GetCardType(cards::SortCardList({aiCards.data(), aiCards.data() + aiCards.size()}));
  return tType ? static_cast<int>(*tType) : 0;
}
}  // namespace

crbreviewmainpag::crbreviewmainpag(gamedeskbase& aiDesk)
    : reviewmainpag(aiDesk, {.miResultEvent = MSG_TYPE_ENUM_CRB_UPDATE_POKER_HANDRESULT_BY_HAND_MSG,
                             .miShareType = Local_ShareType}) {}

void crbreviewmainpag::OnUpdateAllUI(const EventData& aiData) {
  const auto* tAnswer = aiData.as<crb::HandResult>();
  if (!tAnswer) return;
  const Hand& tHand = *tAnswer->miHandResult;
  if (!BeginHand(tHand.lhandid())) return;  // the player has gone on to another hand
  for (const Record* tRecord : SortPlayersList(tHand)) {
    const stage::Layout* tRow = AddRow(tRecord->uuid(), tRecord->bdealer() == 1);
    if (!tRow) break;  // there are more records than rows
    UpdateChildUI(*tRow, *tRecord, tHand.idealershowcard());
  }
}

void crbreviewmainpag::UpdateChildUI(const stage::Layout& aiRow, const Record& aiRecord,
                                     int aiDealerShowCard) const {
  ShowBetDetailInfo(aiRow, aiRecord);
  SetUserHandAndFoldCard(aiRow, aiRecord, aiDealerShowCard);
  SetUserWinAndTypeText(aiRow, aiRecord);
}

std::vector<const crbreviewmainpag::Record*> crbreviewmainpag::SortPlayersList(const Hand& aiHand) const {
  std::vector<const Record*> tRecords;
  for (const Record& tRecord : aiHand.vpokercrbresultuserinfo()) tRecords.push_back(&tRecord);
  const bool tHasPlayed = std::ranges::any_of(tRecords, [&](const Record* aiRecord) {
    return aiRecord->uuid() == miGameRoom.GetUuid() && aiRecord->bdealer() != 1;
  });
  std::optional<int> tOwnPos;  // none for who watched the hand, or was its dealer: the seats aren't turned
  if (tHasPlayed) tOwnPos = miGameRoom.GetUserPosByUuid();
  enum Group { Dealer, Gone, Seated };  // the hand's dealer; who has left his player's seat since; the others
  std::ranges::stable_sort(tRecords, {}, [&](const Record* aiRecord) -> std::pair<Group, std::ptrdiff_t> {
    if (aiRecord->bdealer() == 1) return {Dealer, 0};
    const int tPos = miGameRoom.GetUserPosByUuid(aiRecord->uuid());  // -1: he has no seat
    if (tPos <= Local_DealerPos) return {Gone, 0};                   // or has the dealer's by now
    return {Seated, GetRealTurn(tPos, tOwnPos, miGameRoom.GetMaxUserNum())};
  });
  return tRecords;
}

// A golden tint marks the dealer's card that lay open from the deal. Given: empty slots have it, too.
void crbreviewmainpag::SetUserHandAndFoldCard(const stage::Layout& aiRow, const Record& aiRecord,
                                              int aiDealerShowCard) const {
  Local_Cards.Show(aiRow, miThemeTables.Text("REVIEW_CRB_POKER_PATH"), aiRecord.vcards());
  for (int tAt = 0; tAt < Local_Card_Num; ++tAt) {
    const int tCard = tAt < aiRecord.vcards_size() ? aiRecord.vcards(tAt) : EMPTY_CARD_VALUE;
    const bool tIsEmpty = !Local_Cards.IsCard(tCard);
    const bool tIsDealersShown = aiRecord.bdealer() == 1 && tCard == aiDealerShowCard;
    aiRow.get(fmt::format("im_handpoker{}_bg", tAt + 1)).setVisible(tIsEmpty || tIsDealersShown);
  }
}

void crbreviewmainpag::SetUserWinAndTypeText(const stage::Layout& aiRow, const Record& aiRecord) const {
  const std::int64_t tSideBet = std::max<std::int64_t>(aiRecord.lpotante(), 0);
  const std::int64_t tJackpot = Amount(Exact{aiRecord.lwinpotnum()} - tSideBet);  // won or lost by that bet
  SetText(aiRow, "wintext1", GetWinScoreString(miGameRoom.InChips(aiRecord.lresultstacks())));
  SetText(aiRow, "wintext2", GetWinScoreString(miGameRoom.InChips(tJackpot)));
  const bool tHasSideBet = miGameRoom.InChips(tSideBet) >= 1;  // given: one below a chip doesn't count here
  aiRow.get("wintext2").setVisible(tJackpot != 0 || tHasSideBet);
  SetText(aiRow, "typetext", GetPokerTypeName(miThemeTables, GetPokerType(aiRecord.vcards())));
}

void crbreviewmainpag::ShowBetDetailInfo(const stage::Layout& aiRow, const Record& aiRecord) const {
  const auto tLine = [this](const char* aiKey, std::int64_t aiAmount) {
    return FormatText(miThemeTables.Text(aiKey), NumberText(miGameRoom.InChips(aiAmount)));
  };
  const bool tIsDealer = aiRecord.bdealer() == 1;  // who neither antes nor raises
  aiRow.get("betinfotext").setVisible(!tIsDealer);
  aiRow.get("raiseinfotext").setVisible(!tIsDealer);
  aiRow.get("jackpotinfotext").setVisible(aiRecord.lpotante() > 0);

  const std::string& tQuit = miThemeTables.Text("STR_REVIEW_QUIT_TEXT");
  const std::int64_t tAnte = aiRecord.lbetstacks();  // 0: folded without one; below 0: only ready
  SetText(aiRow, "betinfotext",
          tAnte > 0   ? tLine("STR_REVIEW_BET_TEXT", tAnte)
          : tAnte < 0 ? miThemeTables.Text("STR_REVIEW_READY_TEXT")
                      : tQuit);
  SetText(aiRow, "raiseinfotext",
          aiRecord.braise() > 0 ? tLine("STR_REVIEW_RAISE_TEXT", aiRecord.lraisestacks()) : tQuit);
  SetText(aiRow, "jackpotinfotext", tLine("STR_REVIEW_JACKPOT_TEXT", aiRecord.lpotante()));
}

}  // namespace tableclient
