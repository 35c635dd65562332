// The cards of one pineapple seat: three rows, the dealt cards that wait to be placed, and the hand's result.
// The seat's container, playerpag, fills this model from each new record, and the seat's boards draw it. But
// while the own player places cards, the model takes no record: then placement.h moves the cards in here.
#pragma once

#include <cstdint>
#include <utility>

#include "comm/cards/cards.h"
#include "comm/cards/combinations.h"
#include "pofcpoker/pofcglobaldefine.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient::pofc {

// The server's number of a row. For CHOOSE_ROW that of the discard: what is left there when the turn ends.
int GetServRowType(POFC_ROW_ENUM aiRow);

// A slot of a row, counted from 1 at the left.
struct RowSlot {
  POFC_ROW_ENUM miRowType;
  int miIndex;
  friend bool operator==(const RowSlot&, const RowSlot&) = default;
};

class playerdata {
 public:
  void InitData() { *this = {}; }
  // Takes over a seat's record. An empty seat has none and leaves everything at its start.
  void SetCustomData(const TavorinOFC_pb::OfcUserGameInfoNet* aiRecord);
  // The cards dealt but not yet placed, and those discarded, as the server sent them: no move changes these.
  const std::vector<int>& GetPlayingCards() const { return miPlayingCards; }
  const std::vector<int>& GetFoldCards() const { return miFoldCards; }

  // The rows of 3, 5 and 5 slots fill from the left. An empty slot holds -1. Too long a list changes nothing.
  void SetTopCards(const std::vector<int>& aiCards) { SetCardListByRow(TOP_ROW, aiCards); }
  void SetMidCards(const std::vector<int>& aiCards) { SetCardListByRow(MID_ROW, aiCards); }
  void SetEndCards(const std::vector<int>& aiCards) { SetCardListByRow(END_ROW, aiCards); }
  const std::vector<int>& GetTopCards() const { return miRows[TOP_ROW]; }
  const std::vector<int>& GetMidCards() const { return miRows[MID_ROW]; }
  const std::vector<int>& GetEndCards() const { return miRows[END_ROW]; }
  const std::vector<int>& GetCardListByRow(POFC_ROW_ENUM aiRow) const;  // empty for NONE, which has no slots
  int GetMaxIndexByRow(POFC_ROW_ENUM aiRow) const { return static_cast<int>(GetCardListByRow(aiRow).size()); }
  int GetEmptyCardCountByRow(POFC_ROW_ENUM aiRow) const;
  bool GetIsRowDataEmpty(POFC_ROW_ENUM aiRow) const;
  bool GetIsRowDataFull(POFC_ROW_ENUM aiRow) const;
  bool GetThreeRowIsHaveJoker() const;
  void SortThreeRowCards();  // aces first; jokers and then gaps last

  // The list of the own player's cards that wait to be placed, and the moves between that list and the rows.
  // These functions call the list CHOOSE_ROW. "Fantasy" in their names is given: they serve every hand.
  void SetFantasyChooseCards(std::vector<int> aiCards) { miFantasyChooseCards = std::move(aiCards); }
  const std::vector<int>& GetFantasyChooseCards() const { return miFantasyChooseCards; }
  const std::vector<int>& GetFantasyCardListByRow(POFC_ROW_ENUM aiRow) const;
  std::optional<int> InsertFantasyDataByRow(POFC_ROW_ENUM aiRow, int aiCard);  // gives the slot in a row
  void EmptyFantasyCardDataByRowIndex(RowSlot aiSlot, int aiCard);             // takes the card out
  void RemoveValueFromFanatsyChooseCards(int aiCard) { std::erase(miFantasyChooseCards, aiCard); }
  void MoveRowCardDataAndEmpty(POFC_ROW_ENUM aiRow);  // takes a row's cards back into the list
  // The hands that the waiting cards can make.
  void SetFantasyCardTypeData(cards::PokerTypeTable aiData) { miFantasyCardTypeData = std::move(aiData); }
  const cards::PokerTypeTable& GetFantasyCardTypeData() const { return miFantasyCardTypeData; }

  // What the moves above do within a row.
  std::optional<int> GetCardIndexByRowValue(POFC_ROW_ENUM aiRow, int aiCard) const;
  std::optional<int> InsertDataByRow(POFC_ROW_ENUM aiRow, int aiCard);  // gives the slot; none: it is full
  void EmptyCardDataByRowIndex(RowSlot aiSlot, int aiCard);  // if the card lies there; later ones move up
  void SortCardListByRow(POFC_ROW_ENUM aiRow);  // sorts nothing: the cards after the first gap move up
  static bool GetIsDataFull(const std::vector<int>& aiSlots);

  // Dormant: a fourth row, of three slots, which no screen reads. All functions without "Fantasy" in their
  // names call that row CHOOSE_ROW.
  void SetChooseCards(const std::vector<int>& aiCards) { SetCardListByRow(CHOOSE_ROW, aiCards); }
  const std::vector<int>& GetChooseCards() const { return miRows[CHOOSE_ROW]; }
  void UpdateCardListByRowIndex(RowSlot aiSlot, int aiCard);

  // The result of the hand. A row without one has no type and 0 points.
  std::optional<CARD_TYPE_ENUM> GetResultCardTypeByRow(POFC_ROW_ENUM aiRow) const;
  std::int64_t GetResultScoresByRow(POFC_ROW_ENUM aiRow) const;
  bool GetResultIsBroken() const { return miRecord.bfoul() > 0; }
  int GetResultVictoryScore() const { return miRecord.iscoreinvictory(); }  // for a sweep of all rows
  int GetResultTypeScore() const { return miRecord.iscoreinsuite(); }       // dormant
  bool GetResultIsCurFantasy() const { return miRecord.bcurrentinfantasy() > 0; }
  bool GetResultIsNextFantasy() const { return miRecord.bnextenterfantasy() > 0; }
  std::int64_t GetResultIsFantasyTimes() const { return miRecord.ltimesremaininfantasy(); }  // dormant

  // Where to draw the cards face down that another player has still to place in this round: in the first free
  // slots, from the bottom row up.
  std::vector<RowSlot> GetEmptyIndexDataList(int aiRoomState) const;

  // Logs how many cards lie where. Which ones stays out of the log: the other players may not know them yet.
  void PrintCardsData() const;

 private:
  void SetCardListByRow(POFC_ROW_ENUM aiRow, const std::vector<int>& aiCards);
  // False, with a line in the log, for what is no row or no card.
  bool CheckRow(const char* aiFun, POFC_ROW_ENUM aiRow) const;
  bool CheckEdit(const char* aiFun, POFC_ROW_ENUM aiRow, int aiCard) const;

  TavorinOFC_pb::OfcUserGameInfoNet miRecord;
  using Slots = std::vector<int>;
  std::array<Slots, 5> miRows = {  // by POFC_ROW_ENUM: none for NONE, and the last is dormant
      Slots(), Slots(3, EMPTY_CARD_VALUE), Slots(5, EMPTY_CARD_VALUE), Slots(5, EMPTY_CARD_VALUE),
      Slots(3, EMPTY_CARD_VALUE)};
  std::vector<int> miPlayingCards;
  std::vector<int> miFoldCards;
  std::vector<int> miFantasyChooseCards;  // the cards that wait, in every hand
  cards::PokerTypeTable miFantasyCardTypeData;
  std::array<TavorinOFC_pb::OfcRowScoreInfo, 5> miResults;  // by POFC_ROW_ENUM, too
};

}  // namespace tableclient::pofc
