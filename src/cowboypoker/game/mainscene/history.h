// The past hands on the table: the ten dots of the road summary, and the cells' own histories. Five cells
// have a dot for each of the last hands, three say how many hands ago they last won.
#pragma once

#include <optional>
#include <vector>

#include "cowboypoker/game/mainscene/betcells.h"
#include "stage/sprite.h"

namespace tableclient::cowboy {

class History {
 public:
  History(const Table& aiTable, BetCells& aiCells);

  void TakeOver(const History& aiFormer);  // with the results since the server's answer
  void UpdatePailuNode();                  // draws the ten dots
  void OnNewHand();                        // the same, and finds out whether a result was missed
  void UpdateNHandResultEveryRound();      // adds the result that the room shows
  void OnRecvNHandsHistory(const HandHistory& aiHands);
  void Update();  // in every frame: asks the server for the past, if hands were found missing

 private:
  class Strip {  // the history of one cell
   public:
    explicit Strip(const BetCell& aiCell);
    int Position() const { return miBetPosition; }
    void Clear() { miHands.clear(), miHandsSinceWin = 0; }
    void Add(bool aiHasWon, bool aiGetsDot = true);  // counts a hand; one long past gets no dot
    void TakeHands(const Strip& aiFormer);
    void Draw(const Table& aiTable, bool aiNeedDotAnim);

   private:
    void DrawDots(bool aiNeedDotAnim);
    void PlayShift(bool aiOldest);
    stage::Vec2 DotPlace(std::size_t aiPlace) const {
      return miFirstDot + stage::Vec2{static_cast<float>(aiPlace) * miDotDistanceX, 0};
    }

    int miBetPosition;
    std::vector<bool> miHands;  // the newest last; a row shows as many of them as it has dots
    int miHandsSinceWin = 0;
    std::vector<std::shared_ptr<stage::Sprite>> miHistoryWinSpriteList;
    stage::Vec2 miFirstDot;
    float miDotDistanceX = 0;
    stage::Text* miHistoryWinText = nullptr;
  };
  bool HasAllPastHands() const;                    // the newest here is the one before the room's
  void UpdateZhuomianLudanUI(bool aiNeedDotAnim);  // draws the history of every cell

  const Table& miTable;
  std::vector<Strip> miStrips;
  std::optional<std::int64_t> miHandId;  // the newest here; none, before an answer, is less than any
  bool miIsToAsk = false;  // in the next Update: until then a new view may get the hands by TakeOver
};

}  // namespace tableclient::cowboy
