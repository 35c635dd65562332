// The past hands on the cowboy table. A row of ten dots tells who won the last ten. Eight bet cells have a
// history of their own: five a dot for each of the last hands, three a text on how long ago they last won.
#pragma once

#include <optional>

#include "cowboypoker/game/mainscene/betcells.h"
#include "stage/sprite.h"

namespace tableclient::cowboy {

class History {
 public:
  History(const Table& aiTable, BetCells& aiCells);

  void TakeOver(const History& aiFormer);  // the hands of the scene before this one, if newer
  void UpdatePailuNode();                  // draws the ten dots
  void OnNewHand();                        // draws the ten dots, and finds out whether a result was missed
  void UpdateNHandResultEveryRound();      // adds the result that the room shows
  void OnRecvNHandsHistory(const HandHistory& aiHands);  // the server's answer: takes the place of all hands
  void Update();  // in every frame: asks the server for all past hands, if some were found missing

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
  bool HasAllPastHands() const;                    // up to the one before the room's hand
  void UpdateZhuomianLudanUI(bool aiNeedDotAnim);  // draws the history of every cell

  const Table& miTable;
  std::vector<Strip> miStrips;
  std::optional<std::int64_t> miHandId;  // the newest hand's; none before the first answer: less than any
  // Hands are missing: the next Update asks for all, unless a new scene gets them by TakeOver before. (The
  // protocol centre asks, too, with each whole room.) Whether any are missing is looked up
  //
  //   at a deal     once there was an answer: until then the centre's request is under way, and brings them
  //   at a result   always: an answer that is still under way may be too old to have this result
  bool miIsToAsk = false;
};

}  // namespace tableclient::cowboy
