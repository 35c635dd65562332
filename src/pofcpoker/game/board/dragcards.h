// The cards that the own player has to place: draws them on his board, ownboard, and lets a finger drag them.
// The placement (placement.h) knows in which row each card lies, and decides where a card may go.
#pragma once

#include <array>
#include <optional>

#include "pofcpoker/game/board/placement.h"
#include "stage/layout.h"

namespace tableclient::pofc {

class dragcards {
 public:
  using Slots = std::array<std::vector<stage::Layout>, CHOOSE_ROW + 1>;  // by row, from the left

  struct Hooks {
    std::function<bool()> miMayTouch;            // false: the cards have been sent
    std::function<void(int aiCard)> miOnTapped;  // touched, but not dragged
    std::function<void()> miOnLifted;            // a drag has begun
    std::function<void()> miOnDropped;    // the finger drops the card; not called if a drag is cancelled
    std::function<void()> miOnDragEnded;  // in either way: the board then redraws the cards
  };

  dragcards(placement& aiPlacement, const stage::Layout& aiBoard, const Slots& aiSlots)
      : miPlacement(aiPlacement), miBoard(aiBoard), miSlots(aiSlots) {}
  // Once: makes aiCount cards, as many as a deal may have.
  void Create(std::string_view aiLayout, std::size_t aiCount, stage::Node& aiHolder, Hooks aiHooks);

  void BeginDeal(placement::Deal aiDeal);             // begins the placement, and shows its cards
  void ResetChooseCardsUI();                          // ends it: all cards go, also from under a finger
  void HideIn(POFC_ROW_ENUM aiRow);                   // hides its cards: the discard, while a copy flies away
  void UpdateChooseCardsPosition(bool aiIsAnimated);  // lays them anew
  void CancelDrag(POFC_ROW_ENUM aiTarget = NONE);  // takes the card off the finger, to that row; NONE: back
  static void PlaySetCardAudio();

 private:
  void OnMoveCardEvent(std::size_t aiCard, stage::Touch aiPhase, stage::Vec2 aiScreen);
  void BeginTouch(std::size_t aiCard, stage::Vec2 aiScreen);
  void MoveTouch(stage::Vec2 aiScreen);           // once the finger is far enough, the touch becomes a drag
  void DealCardTouchEnd(POFC_ROW_ENUM aiTarget);  // the end of a drag
  bool GetIsEffectiveTimeToTouch() const;
  void UpdateChooseCardsZorder(std::size_t aiTouched);  // that one over all others
  POFC_ROW_ENUM GetRowByPoint(stage::Vec2 aiScreen) const;
  void SetCardChooseFrameByRow(POFC_ROW_ENUM aiRow);

  placement& miPlacement;  // in which row each card lies; NONE: a finger has it
  const stage::Layout& miBoard;
  const Slots& miSlots;
  Hooks miHooks;
  std::vector<stage::Layout> miAllChoosenCardNodeList;  // the first ones show the deal, in its order

  struct CardTouch {
    std::size_t miCard;  // its place in the list
    stage::Vec2 miBegin;
    bool miIsEffectiveTime;       // false: too soon after the last touch, so it can't become a drag
    POFC_ROW_ENUM miFrom = NONE;  // once the card is dragged: the row that it came from
    bool IsDrag() const { return miFrom != NONE; }
  };
  std::optional<CardTouch> miMoveCardMutex;  // the touch under way; others are ignored until it ends
  std::int64_t miLastTouchTime = 0;          // when the last touch began that could become a drag
};

}  // namespace tableclient::pofc
