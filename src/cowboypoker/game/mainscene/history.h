// The past hands on the table: the ten dots of the road summary, and in each cell when it last won.
#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "cowboypoker/game/mainscene/betcells.h"
#include "stage/sprite.h"

namespace tableclient::cowboy {

class History {
 public:
  History(const Table& aiTable, BetCells& aiCells);

  void TakeOver(const History& aiFormer);  // with the results since the server's answer
  void UpdatePailuNode();
  void Update();     // sends what is to be asked for, once a new view has taken over the former one's hands
  void OnNewHand();  // makes up for a result that never came
  void OnRecvNHandsHistory(const HandHistory& aiHands);
  // Adds the room's hand; asks the server when hands before it are missing.
  void UpdateNHandResultEveryRound();

 private:
  class Strip {
   public:
    explicit Strip(const BetCell& aiCell);
    int Position() const { return miBetPosition; }
    void Clear();
    void Add(bool aiHasWon, bool aiGetsDot = true);
    void AddLast(const Strip& aiFormer, std::int64_t aiHands);
    void Draw(const Table& aiTable, bool aiNeedDotAnim);

   private:
    void DrawDots(bool aiNeedDotAnim);
    stage::Vec2 DotPlace(float aiPlace) const {
      return miFirstDot + stage::Vec2{aiPlace * miDotDistanceX, 0};
    }

    int miBetPosition;
    std::deque<bool> miHands;  // the newest last: those that show, and the one that has just left
    int miHandsSinceWin = 0;
    std::vector<std::shared_ptr<stage::Sprite>> miHistoryWinSpriteList;
    stage::Vec2 miFirstDot;
    float miDotDistanceX = 0;
    stage::Text* miHistoryWinText = nullptr;
  };
  bool LacksHands() const;                         // between those it has and the room's
  void UpdateZhuomianLudanUI(bool aiNeedDotAnim);  // draws the history of every cell

  const Table& miTable;
  std::vector<Strip> miStrips;
  std::optional<std::int64_t> miHandId;  // the newest that the strips hold
  bool miIsToAsk = false;                // the server for the hands that are missing
};

}  // namespace tableclient::cowboy
