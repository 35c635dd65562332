// The past hands on the cowboy table. A row of ten dots tells who won the last ten, as the room's record
// says. Eight bet cells have histories of their own, of some 500 hands. The server tells them if it is asked,
// and each result on the table adds a hand. Who asks, and when:
//
//   a whole room comes   The protocol centre asks.
//   a deal was missed    The hand's state asks, as the betting comes (CatchUp in roomstate/roomstates.cpp).
//   a deal comes         History asks, unless the hand before is the newest on the cells. Before the first
//                        answer it doesn't ask: that answer is on its way, and brings all hands.
//   a result comes       History asks if the cells lack a hand before this one. Before the first answer it
//                        asks, too: that answer may be too old to have this result.
#pragma once

#include "cowboypoker/game/mainscene/cellhistory.h"

namespace tableclient::cowboy {

class History {
 public:
  History(const Table& aiTable, BetCells& aiCells);

  void TakeOver(const History& aiFormer);  // the cells' hands from the scene before this one, if newer
  void UpdatePailuNode();                  // draws the ten dots
  void OnNewHand();                        // at a deal
  void UpdateNHandResultEveryRound();      // at a result, also for each redraw of it
  void OnRecvNHandsHistory(const HandHistory& aiHands);  // the server's answer
  void Update();                                         // in every frame; asks the server

 private:
  bool IsRoomsHandNext() const;                    // after the newest one on the cells
  void UpdateZhuomianLudanUI(bool aiNeedDotAnim);  // draws the cells; true: a result was added

  const Table& miTable;
  std::vector<CellHistory> miCells;
  std::optional<std::int64_t> miHandId;  // the newest hand on the cells; none before the first answer
  bool miIsToAsk = false;                // the next Update asks the server for the hands
};

}  // namespace tableclient::cowboy
