#include "pofcpoker/game/review/pofcreviewmainpag.h"

#include <algorithm>

#include "comm/records/cardslots.h"
#include "pofcpoker/pofceventdata.h"

namespace tableclient {

constexpr int Local_ShareType = 5;  // as the host numbers what can be shared
constexpr int Local_Seats = 3;
constexpr int Local_MaxFantasyCount = 99;
constexpr float Local_ScoreGap = 15;  // after the name of a row's hand type

// The pictures of a row's cards: their name without the number, how many, and what one without a card shows.
constexpr CardSlots Local_Top{"im_tophandpoker", 3, CardSlots::Missing::Back, /*miHasJokers=*/true};
constexpr CardSlots Local_Middle{"im_midllehandpoker", 5, CardSlots::Missing::Back, /*miHasJokers=*/true};
constexpr CardSlots Local_Bottom{"im_bottomhandpoker", 5, CardSlots::Missing::Back, /*miHasJokers=*/true};
constexpr CardSlots Local_Discards{"im_flodpoker", 4, CardSlots::Missing::Hidden, /*miHasJokers=*/true};

pofcreviewmainpag::pofcreviewmainpag(gamedeskbase& aiDesk)
    : reviewmainpag(aiDesk, {.miResultEvent = MSG_TYPE_ENUM_POFC_UPDATE_POKER_HANDRESULT_BY_HAND_MSG,
                             .miShareType = Local_ShareType}) {}

void pofcreviewmainpag::OnUpdateAllUI(const EventData& aiData) {
  const auto* tAnswer = aiData.as<pofc::HandResult>();
  if (!tAnswer) return;
  if (!BeginHand(tAnswer->miHandResult->lhandid())) return;  // the player has gone on to another hand
  for (const Record* tRecord : SortPlayersList(*tAnswer->miHandResult)) {
    const stage::Layout* tRow = AddRow(tRecord->luuid(), tRecord->idealer() == 1);
    if (!tRow) break;  // the answer names more players than the room has seats
    UpdateChildUI(*tRow, *tRecord);
  }
}

// Who sits after the own player, who sits before him, then he. The answer names no seats, so those count that
// they have now. Given: if he has stood up since, who sits at the first seat now is taken for the next
// player. If he only watched the hand: the most points first.
std::vector<const pofcreviewmainpag::Record*> pofcreviewmainpag::SortPlayersList(const Hand& aiHand) const {
  std::vector<const Record*> tRecords;
  const Record* tOwn = nullptr;
  for (const Record& tRecord : aiHand.vpokerofcresultuserinfo()) {
    if (tRecord.luuid() == miGameRoom.GetUuid()) {
      tOwn = &tRecord;
    } else {
      tRecords.push_back(&tRecord);
    }
  }
  if (!tOwn) {
    std::ranges::stable_sort(tRecords, std::greater(), &Record::iscore);
    return tRecords;
  }
  const int tNextPos = (miGameRoom.GetUserPosByUuid() + 1) % Local_Seats;
  if (tRecords.size() == Local_Seats - 1 && miGameRoom.GetUserPosByUuid(tRecords[0]->luuid()) != tNextPos)
    std::swap(tRecords[0], tRecords[1]);
  tRecords.push_back(tOwn);
  return tRecords;
}

void pofcreviewmainpag::UpdateChildUI(const stage::Layout& aiRow, const Record& aiRecord) const {
  aiRow.get<stage::Image>("im_break").setFile(miThemeTables.Text("REVIEW_POFC_BREAK_PATH"));
  aiRow.get("breaknode").setVisible(aiRecord.ibreak() == 1);  // the board fouled
  SetFantastyNode(aiRow, aiRecord.ifantasy());
  SetUserHandAndFoldCard(aiRow, aiRecord);
  SetUserWinAndTypeText(aiRow, aiRecord);
}

void pofcreviewmainpag::SetFantastyNode(const stage::Layout& aiRow, int aiCount) const {
  auto& tFantasy = aiRow.get<stage::Image>("im_fantasty");
  tFantasy.setFile(miThemeTables.Text("REVIEW_POFC_FANTASTY_PATH"));
  tFantasy.setVisible(aiCount >= 1);
  SetText(aiRow, "fantastytext", fmt::format("x{}", std::min(aiCount, Local_MaxFantasyCount)));
  aiRow.get("fantastytext").setVisible(aiCount > 1);
}

void pofcreviewmainpag::SetUserHandAndFoldCard(const stage::Layout& aiRow, const Record& aiRecord) const {
  const std::string& tFaces = miThemeTables.Text("REVIEW_POFC_POKER_PATH");
  Local_Top.Show(aiRow, tFaces, aiRecord.vtopcards());
  Local_Middle.Show(aiRow, tFaces, aiRecord.vmiddlecards());
  Local_Bottom.Show(aiRow, tFaces, aiRecord.vbottomcards());
  Local_Discards.Show(aiRow, tFaces, aiRecord.vdiscardhands());
}

void pofcreviewmainpag::SetUserWinAndTypeText(const stage::Layout& aiRow, const Record& aiRecord) const {
  SetText(aiRow, "wintext1", GetWinScoreString(aiRecord.iscore()));  // points
  SetText(aiRow, "wintext2", GetWinScoreString(miGameRoom.InChips(aiRecord.iwin())));
  const auto tShow = [&](const char* aiTypeText, const char* aiScoreText, int aiType, int aiScore) {
    SetText(aiRow, aiTypeText, GetPokerTypeName(miThemeTables, aiType));
    SetText(aiRow, aiScoreText, GetWinScoreString(aiScore));
    const auto& tType = aiRow.get<stage::Text>(aiTypeText);
    aiRow.get(aiScoreText).setX(tType.position().x + tType.wordBounds().size.width + Local_ScoreGap);
  };
  tShow("topetypetext", "topetypewintext", aiRecord.etoppattern(), aiRecord.itopscore());
  tShow("middletypetext", "middletypewintext", aiRecord.emiddlepattern(), aiRecord.imiddlescore());
  tShow("bottomtypetext", "bottomtypewintext", aiRecord.ebottompattern(), aiRecord.ibottomscore());
}

}  // namespace tableclient
