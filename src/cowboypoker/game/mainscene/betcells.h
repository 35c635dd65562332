// The bet cells: their odds, all users' total and the own amount, as the server has told them.
#pragma once

#include "cowboypoker/game/mainscene/table.h"
#include "cowboypoker/game/mainscene/tablefit.h"

namespace tableclient::cowboy {

// Its points are in the lower panel's coordinates, as those of the coins and heads are.
class BetCell {
 public:
  BetCell(const Table& aiTable, std::size_t aiIndex, stage::Rect aiPlace,
          const stage::CallbackProvider& aiProvider);

  std::size_t Index() const { return miIndex; }
  const BetAreaConfig& Config() const { return LOCAL_BetAreaConfig[miIndex]; }
  int Position() const { return Config().betposition; }  // a BET_POSITION; -1: a header, as "Either Hand"
  bool IsHeader() const { return Config().historyshowtype == LOCAL_BETAREA_HISTORY_SHOW_TYPE::SPECIAL; }
  std::int64_t Odds() const { return miOdds; }                 // the win on a hundred
  std::int64_t UpperLimit() const { return miBetUpperLimit; }  // for the bets of one user
  stage::Button& Button() const { return *miButton; }
  stage::Vec2 Centre() const { return miCentre; }
  stage::Vec2 RandomCoinPoint() const;

  void RaiseTotal(std::int64_t aiTotal);  // ignores a lower one: it is older, as a hand's total only grows
  std::int64_t MyAmount() const { return miMyAmount; }
  void ShowMyAmount(std::int64_t aiAmount);  // also a lower one: OwnBetting leaves out what is older
  void HideMyAmount() { miMyBetNode->setVisible(false); }  // as the payout begins
  void Clear();

 private:
  void Arrange(const stage::Layout& aiLayout);  // what is inside the cell
  void PutOn(const Table& aiTable, const stage::Layout& aiLayout, stage::Rect aiPlace);

  std::size_t miIndex;
  std::int64_t miOdds = 0;
  std::int64_t miBetUpperLimit = 0;
  stage::Vec2 miCentre;
  stage::Rect miSizeInfo;  // where coins land, measured from miCentre
  std::int64_t miTotal = 0;
  std::int64_t miMyAmount = 0;
  stage::Button* miButton = nullptr;
  stage::Text* miAllBetNum = nullptr;
  stage::Node* miMyBetNode = nullptr;
  stage::Text* miMyBetNum = nullptr;
};

class BetCells {
 public:
  BetCells(const Table& aiTable, const TableFit& aiFit, const std::function<void(const BetCell&)>& aiOnTap);

  auto begin() { return miBetAreaObjArray.begin(); }
  auto end() { return miBetAreaObjArray.end(); }
  BetCell* Find(int aiBetPosition);  // null for a position that takes no bets here
  void UpdateAllBetNum();
  void Clear();

 private:
  const Table& miTable;
  std::vector<BetCell> miBetAreaObjArray;
};

}  // namespace tableclient::cowboy
