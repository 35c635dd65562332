// What the own boards (ownboard) and another player's (playerotheroperatepag) share at the pineapple table:
// three rows of slots, which show the seat's cards (playerdata), and the result of a hand over them.
#pragma once

#include <array>
#include <functional>
#include <optional>

#include "configdata/sheetanimation.h"
#include "pofcpoker/game/board/placement.h"
#include "pofcpoker/pofcpag.h"

namespace tableclient::pofc {

class playernode;

class boardpag : public pofcpag {
 public:
  boardpag(gamedeskbase& aiDesk, playernode& aiSeat, const char* aiModule);

  virtual void UpdateGameState();  // draws everything anew from the room model and the seat's cards
  virtual void OnResetUi();        // empty rows, and nothing under way

  using Done = std::function<void()>;  // called when an animation has ended
  // The hand's state counts an animation, and most states last until all have ended. This one counts until
  // the returned function is called, another begins here, or the board is reset.
  Done BeginAnimation(const char* aiName, const AnimateData& aiData);

  static std::string Named(POFC_ROW_ENUM aiRow, std::string_view aiWidget);  // "top" + "scoretext"
  static void SetCardFace(stage::Image& aiImage, int aiCard);                // hides it for what is no card

 protected:
  // Building. The callbacks answer the layout's buttons. A "back card" is a slot of a row, whatever it shows.
  void CreateBoard(std::string_view aiLayout, std::string_view aiSlotLayout, Callbacks aiCallbacks = {});
  stage::Layout CreateBackCard(std::string_view aiLayout, std::string_view aiAnchor);

  // Drawing.
  void SetBackCardValue(const stage::Layout& aiSlot, int aiCard) const;  // draws the card; below 0: none
  void SetBackCardMask(const stage::Layout& aiSlot) const;               // draws the slot empty
  void Show(std::string_view aiWidget, bool aiIsShown = true) {
    miPagObj.get(aiWidget).setVisible(aiIsShown);
  }
  void ShowRowCardType(POFC_ROW_ENUM aiRow, std::optional<CARD_TYPE_ENUM> aiType);

  // What UpdateGameState draws in each state of the room; the result is alike on all boards.
  virtual void GameRoomStateWait() {}
  virtual void GameRoomStateRoundOneToFive(int aiRoomState) = 0;  // while cards are dealt and placed
  virtual void UpdatePlacedCard();                                // the cards that lie in the rows

  // Cards that fly and turn over, in a layer of their own, "actionnode".
  static constexpr float LOCAL_MOVE_CARD_TIME = 0.2f;     // a deal's flight
  static constexpr float LOCAL_FLIP_CARD_TIME = 0.15f;    // half a card's turn, and from one card to the next
  stage::Vec2 GetPlace(std::string_view aiWidget) const;  // a widget's, in the layer
  void FlyInCard(float aiScale, Done aiArrived);          // a card back; the layer is emptied first
  struct Flip {
    std::string miSlot;
    int miCard;
  };
  void TurnUpCards(const std::vector<Flip>& aiFlips, float aiScale, Done aiDone);  // one after the other

  // The result: plays the rows, their scores, then the total, which aiShowTotal draws; the rows' types come
  // with the redraw after it. A mark tells of a foul ("broken" in the names), or that the next hand is a
  // fantasy hand. False: the result lacks the seat.
  bool RevealResult(const GameResult& aiResult, std::function<void(std::int64_t aiTotal)> aiShowTotal);
  virtual bool AreMarksHeard() const { return false; }  // the own seat's marks play a sound
  virtual void ShowFantasyTimes(std::int64_t aiTimes);  // how many fantasy hands follow, if more than one

  const char* const miModule;  // in the log
  playernode& miSeat;
  playerdata& miPlayerData;
  std::array<std::vector<stage::Layout>, CHOOSE_ROW + 1> miSlots;  // by row, from the left

 private:
  void DrawRow(POFC_ROW_ENUM aiRow, const std::vector<int>& aiCards);
  void SetRowScore(POFC_ROW_ENUM aiRow, std::int64_t aiScore);
  void ResetAllCardsUI();
  void GameRoomStateResult();  // a redraw, once the result has played
  void UpdateResultRowCardType();
  void UpdateResultRowScore();
  void UpdateEffectUI();  // the mark of a foul or of fantasy; given: without the number of fantasy hands
  std::int64_t DrawResult(const TavorinOFC_pb::OfcUserGameInfoNet& aiRecord);  // returns the hand's total
  void ShowScoresInTurn(Done aiDone);
  void PlayBrokenAnimation(Done aiDone);
  void PlayFantasyAnimation(std::int64_t aiTimes, Done aiDone);
  using FramesByLanguage = std::optional<SheetAnimation> (*)(int aiLanguage);
  void PlayMark(FramesByLanguage aiFrames, const char* aiSound, Done aiDone);

  Done miEndAnimation = [] {};  // what BeginAnimation has returned last
};

}  // namespace tableclient::pofc
