// The cards of one pineapple seat: three rows, the cards that wait to be placed, and the hand's result. The
// seat's boards draw them. The seat's container, playerpag, fills this model from each new record, except
// while the own player arranges his cards: then placement (board/placement.h) moves the cards in here.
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
  void SetTopCards(const std::vector<int>& aiCards) { Fill(miCards[TOP_ROW], aiCards); }
  void SetMidCards(const std::vector<int>& aiCards) { Fill(miCards[MID_ROW], aiCards); }
  void SetEndCards(const std::vector<int>& aiCards) { Fill(miCards[END_ROW], aiCards); }
  const std::vector<int>& GetTopCards() const { return miCards[TOP_ROW]; }
  const std::vector<int>& GetMidCards() const { return miCards[MID_ROW]; }
  const std::vector<int>& GetEndCards() const { return miCards[END_ROW]; }
  int CountFreeSlots(POFC_ROW_ENUM aiRow) const { return CountFree(GetCards(aiRow)); }
  bool GetIsRowDataEmpty(POFC_ROW_ENUM aiRow) const;  // given: false for CHOOSE_ROW
  bool GetThreeRowIsHaveJoker() const;
  void SortThreeRowCards();  // aces first; jokers and then gaps last

  // The cards of the own player's deal that lie in no row yet: a list of any length, in every kind of hand.
  void SetWaitingCards(std::vector<int> aiCards) { miCards[CHOOSE_ROW] = std::move(aiCards); }
  const std::vector<int>& GetWaitingCards() const { return miCards[CHOOSE_ROW]; }
  void RemoveWaitingCard(int aiCard) { std::erase(miCards[CHOOSE_ROW], aiCard); }
  // The hands that the waiting cards can make, as the fantasy board has found them.
  void SetFantasyCardTypeData(cards::PokerTypeTable aiData) { miFantasyCardTypeData = std::move(aiData); }
  const cards::PokerTypeTable& GetFantasyCardTypeData() const { return miFantasyCardTypeData; }

  // The three rows and the waiting cards alike: CHOOSE_ROW means those that wait.
  const std::vector<int>& GetCards(POFC_ROW_ENUM aiRow) const;  // none for NONE
  std::optional<int> PutCard(POFC_ROW_ENUM aiRow, int aiCard);  // gives the slot, if a row had one free
  void TakeCard(RowSlot aiSlot, int aiCard);          // if the card lies there; those behind it move up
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

  // All that follows is dormant. First, two more results, and the given names of functions above.
  int GetResultTypeScore() const { return miRecord.iscoreinsuite(); }
  std::int64_t GetResultIsFantasyTimes() const { return miRecord.ltimesremaininfantasy(); }
  void SetFantasyChooseCards(std::vector<int> aiCards) { SetWaitingCards(std::move(aiCards)); }
  const std::vector<int>& GetFantasyChooseCards() const { return GetWaitingCards(); }
  void RemoveValueFromFanatsyChooseCards(int aiCard) { RemoveWaitingCard(aiCard); }
  const std::vector<int>& GetFantasyCardListByRow(POFC_ROW_ENUM aiRow) const { return GetCards(aiRow); }
  std::optional<int> InsertFantasyDataByRow(POFC_ROW_ENUM aiRow, int aiCard) {
    return PutCard(aiRow, aiCard);
  }
  void EmptyFantasyCardDataByRowIndex(RowSlot aiSlot, int aiCard) { TakeCard(aiSlot, aiCard); }
  // Given: for the functions below CHOOSE_ROW is miChooseSlots, which no screen shows, not the waiting cards.
  void SetChooseCards(const std::vector<int>& aiCards) { Fill(miChooseSlots, aiCards); }
  const std::vector<int>& GetChooseCards() const { return miChooseSlots; }
  const std::vector<int>& GetCardListByRow(POFC_ROW_ENUM aiRow) const {
    return aiRow == CHOOSE_ROW ? miChooseSlots : GetCards(aiRow);
  }
  int GetMaxIndexByRow(POFC_ROW_ENUM aiRow) const { return static_cast<int>(GetCardListByRow(aiRow).size()); }
  int GetEmptyCardCountByRow(POFC_ROW_ENUM aiRow) const { return CountFree(GetCardListByRow(aiRow)); }
  bool GetIsRowDataFull(POFC_ROW_ENUM aiRow) const;
  static bool GetIsDataFull(const std::vector<int>& aiSlots) { return CountFree(aiSlots) == 0; }
  std::optional<int> GetCardIndexByRowValue(POFC_ROW_ENUM aiRow, int aiCard) const;
  std::optional<int> InsertDataByRow(POFC_ROW_ENUM aiRow, int aiCard);
  void EmptyCardDataByRowIndex(RowSlot aiSlot, int aiCard);
  void UpdateCardListByRowIndex(RowSlot aiSlot, int aiCard);
  void SortCardListByRow(POFC_ROW_ENUM aiRow);  // sorts nothing: the cards after the first gap move up

 private:
  using Slots = std::vector<int>;
  static int CountFree(const Slots& aiSlots);
  static void Fill(Slots& aiSlots, const std::vector<int>& aiCards);
  // Dormant: the slots that GetCardListByRow gives, to be changed.
  Slots& GetSlotsByRow(POFC_ROW_ENUM aiRow) { return aiRow == CHOOSE_ROW ? miChooseSlots : miCards[aiRow]; }

  TavorinOFC_pb::OfcUserGameInfoNet miRecord;
  std::array<Slots, 5> miCards = {  // by POFC_ROW_ENUM: none for NONE, and last those that wait
      Slots(), Slots(3, EMPTY_CARD_VALUE), Slots(5, EMPTY_CARD_VALUE), Slots(5, EMPTY_CARD_VALUE), Slots()};
  std::vector<int> miPlayingCards;
  std::vector<int> miFoldCards;
  cards::PokerTypeTable miFantasyCardTypeData;
  std::array<TavorinOFC_pb::OfcRowScoreInfo, 5> miResults;  // by POFC_ROW_ENUM, too
  Slots miChooseSlots = Slots(3, EMPTY_CARD_VALUE);         // dormant
};

}  // namespace tableclient::pofc
