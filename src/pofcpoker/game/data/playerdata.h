// The cards of one pineapple seat: three rows, the cards that wait to be placed, and the hand's result. The
// seat's boards draw them. The seat's container, playerpag, fills this model from each new record, except
// while the own player arranges his cards: then placement (board/placement.h) moves the cards in here.
#pragma once

#include <cstdint>
#include <utility>

#include "comm/cards/combinations.h"
#include "pofcpoker/game/data/rowslots.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient::pofc {

// The server's number of a row. For CHOOSE_ROW that of the discard: what is left there when the turn ends.
int GetServRowType(POFC_ROW_ENUM aiRow);

class playerdata : public rowslots {  // which has the three rows
 public:
  void InitData() { *this = {}; }
  // Takes over a seat's record. An empty seat has none and leaves everything at its start.
  void SetCustomData(const TavorinOFC_pb::OfcUserGameInfoNet* aiRecord);
  // The cards dealt but not yet placed, and those discarded, as the server sent them: no move changes these.
  const std::vector<int>& GetPlayingCards() const { return miPlayingCards; }
  const std::vector<int>& GetFoldCards() const { return miFoldCards; }

  // The cards of the own player's deal that lie in no row yet: a list of any length, in every kind of hand.
  void SetWaitingCards(std::vector<int> aiCards) { miWaitingCards = std::move(aiCards); }
  const std::vector<int>& GetWaitingCards() const { return miWaitingCards; }
  void RemoveWaitingCard(int aiCard) { std::erase(miWaitingCards, aiCard); }
  // The hands that the waiting cards can make, as the fantasy board has found them.
  void SetFantasyCardTypeData(cards::PokerTypeTable aiData) { miFantasyCardTypeData = std::move(aiData); }
  const cards::PokerTypeTable& GetFantasyCardTypeData() const { return miFantasyCardTypeData; }

  // Boards use these, not the functions of rowslots that do the same in a row: here CHOOSE_ROW means the
  // cards that wait, there three dormant slots.
  const std::vector<int>& GetCards(POFC_ROW_ENUM aiRow) const;
  std::optional<int> PutCard(POFC_ROW_ENUM aiRow, int aiCard);  // gives the slot, if a row had one free
  void TakeCard(RowSlot aiSlot, int aiCard);
  void MoveRowCardDataAndEmpty(POFC_ROW_ENUM aiRow);  // lets all cards of a row wait again

  // The result of the hand. A row without one has no type and 0 points.
  std::optional<CARD_TYPE_ENUM> GetResultCardTypeByRow(POFC_ROW_ENUM aiRow) const;
  std::int64_t GetResultScoresByRow(POFC_ROW_ENUM aiRow) const;
  bool GetResultIsBroken() const { return miRecord.bfoul() > 0; }
  int GetResultVictoryScore() const { return miRecord.iscoreinvictory(); }  // for a sweep of all rows
  bool GetResultIsCurFantasy() const { return miRecord.bcurrentinfantasy() > 0; }
  bool GetResultIsNextFantasy() const { return miRecord.bnextenterfantasy() > 0; }

  // Where to draw the cards face down that another player has still to place in this round: in the first free
  // slots, from the bottom row up.
  std::vector<RowSlot> GetEmptyIndexDataList(int aiRoomState) const;

  // Logs how many cards lie where. Which ones stays out of the log: the other players may not know them yet.
  void PrintCardsData() const;

  // All that follows is dormant: two more results, and the given names of functions above.
  int GetResultTypeScore() const { return miRecord.iscoreinsuite(); }
  std::int64_t GetResultIsFantasyTimes() const { return miRecord.ltimesremaininfantasy(); }
  void SetFantasyChooseCards(std::vector<int> aiCards) { SetWaitingCards(std::move(aiCards)); }
  const std::vector<int>& GetFantasyChooseCards() const { return GetWaitingCards(); }
  void RemoveValueFromFanatsyChooseCards(int aiCard) { RemoveWaitingCard(aiCard); }
  const std::vector<int>& GetFantasyCardListByRow(POFC_ROW_ENUM aiRow) const { return GetCards(aiRow); }
  auto InsertFantasyDataByRow(POFC_ROW_ENUM aiRow, int aiCard) { return PutCard(aiRow, aiCard); }
  void EmptyFantasyCardDataByRowIndex(RowSlot aiSlot, int aiCard) { TakeCard(aiSlot, aiCard); }

 private:
  TavorinOFC_pb::OfcUserGameInfoNet miRecord;
  std::vector<int> miWaitingCards;
  std::vector<int> miPlayingCards;
  std::vector<int> miFoldCards;
  cards::PokerTypeTable miFantasyCardTypeData;
  std::array<TavorinOFC_pb::OfcRowScoreInfo, 5> miResults;  // by POFC_ROW_ENUM
};

}  // namespace tableclient::pofc
