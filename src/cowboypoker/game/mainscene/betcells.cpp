/*
 * Builds the table's bet cells from the fixed cell list and puts the room model's totals on them.
 * BetCells makes one BetCell per entry, in the list's order, and the index decides a cell's place,
 * pictures and tap callback. A cell arranges its inside and then joins the scene in two layers,
 * one under the coins and one over them. During a hand UpdateAllBetNum carries the totals to the
 * cells, where they only rise, so Clear has to come before the totals of another hand.
 */
#include "cowboypoker/game/mainscene/betcells.h"

#include <algorithm>

#include <fmt/format.h>

#include "comm/screen/callbacks.h"
#include "comm/theme/tabletexts.h"

namespace tableclient::cowboy {
namespace {
using enum LOCAL_BETAREA_HISTORY_SHOW_TYPE;
constexpr float Local_TopSpace = 66;      // for the total
constexpr float Local_TotalMiddle = 34;   // from the top
constexpr float Local_HistorySpace = 36;  // at the bottom
constexpr float Local_OddsOverHistory = 8, Local_OddsOverEdge = 25;
constexpr float Local_HalfCoin = 33;
constexpr float Local_OddsHeight = 52;
constexpr float Local_CaptionMargin = 10;
constexpr float Local_CaptionShift = 4;  // above the middle between odds and total
}  // namespace

BetCell::BetCell(const Table& aiTable, std::size_t aiIndex, stage::Rect aiPlace,
                 const stage::CallbackProvider& aiProvider)
    : miIndex(aiIndex) {
  const stage::Layout tLayout = aiTable.LoadLayout("MAINSCENE_BETAREANODE", aiProvider);
  const int tNumber = static_cast<int>(aiIndex) + 1;
  miButton = &tLayout.get<stage::Button>("betbutton");
  miAllBetNum = &tLayout.get<stage::Text>("allbetnum");
  miMyBetNode = &tLayout.get("mybetnode");
  miMyBetNum = &tLayout.get<stage::Text>("mybetnum");

  // Read once: a cell keeps these odds and this limit until it is built anew. Odds of 250 stand
  // for 2.5 times the stake.
  const auto [tOdds, tLimit] = aiTable.miGameRoom.GetCowBoyOddsAndLimitInfosByBetPostion(Position());
  miOdds = tOdds;
  miBetUpperLimit = tLimit;
  tLayout.get<stage::Text>("betrate").setText(HundredthsText(miOdds) + "x");
  tLayout.get("betrate").setVisible(!IsHeader());
  auto& tCaption = tLayout.get<stage::Image>("wincardnotice");
  tCaption.setFile(aiTable.Text("BETAREA_CARDTYPE_IMAGE", tNumber));
  // Only shrinks: a picture 300 wide in a cell 200 wide gets (200 - 20) / 300 = 0.6, while a
  // narrow one stays at 1.
  tCaption.setScale(std::min(1.0f, (aiPlace.size.width - 2 * Local_CaptionMargin) / tCaption.size().width));
  // These pictures are numbered from 0, the captions above from 1.
  miButton->setPictures(FormatText(aiTable.Text("BETAREA_BG_IMAGE_PATH"), tNumber - 1));
  miButton->setTouchable(!IsHeader());
  // Must come before Arrange, which takes the cell's measures from the button.
  miButton->setSize(aiPlace.size);
  Arrange(tLayout);
  PutOn(aiTable, tLayout, aiPlace);
}

void BetCell::Arrange(const stage::Layout& aiLayout) {
  const auto [tWidth, tHeight] = miButton->size();
  const bool tHasHistory = Config().historyshowtype != NOT_SHOW;  // of the last hands
  const float tBottomSpace = tHasHistory ? Local_HistorySpace : 0;
  const float tLeft = Local_HalfCoin, tRight = tWidth - Local_HalfCoin;
  const float tBottom = tBottomSpace + Local_HalfCoin, tTop = tHeight - Local_TopSpace - Local_HalfCoin;
  // Relative to the cell's middle, half a coin inside the free space. A cell of 300 by 240 with a
  // history gives the origin (-117, -51) and the size 234 by 72. With a history the height must
  // exceed 168, without one 132, or the area's height is no longer positive.
  miSizeInfo = {{tLeft - tWidth / 2, tBottom - tHeight / 2}, {tRight - tLeft, tTop - tBottom}};
  if (IsHeader()) return;  // its caption stays in the middle

  // From the top: all users' total, the caption midway, and the odds, which the own amount covers.
  const float tOddsBottom = tHasHistory ? Local_HistorySpace + Local_OddsOverHistory : Local_OddsOverEdge;
  const float tOddsMiddle = tOddsBottom + Local_OddsHeight / 2, tOddsTop = tOddsBottom + Local_OddsHeight;
  miAllBetNum->setY(tHeight - Local_TotalMiddle);
  // In a cell 240 high with a history the odds end at 96 and the total's space begins at 174, so
  // the caption's middle is at 139.
  aiLayout.get("wincardnotice").setY((tHeight - Local_TopSpace + tOddsTop) / 2 + Local_CaptionShift);
  aiLayout.get("betrate").setY(tOddsMiddle);
  miMyBetNode->setY(tOddsMiddle);
}

// The cell's face lies under the coins and its labels over them, so that no heap hides what it is bet on.
void BetCell::PutOn(const Table& aiTable, const stage::Layout& aiLayout, stage::Rect aiPlace) {
  stage::Node& tArea = aiTable.miPagObj.get("betarea_node");
  aiLayout.root->setName(fmt::format("betarea{}", miIndex + 1));
  aiLayout.root->setPosition(aiPlace.origin + stage::Vec2{aiPlace.size.width, aiPlace.size.height} * 0.5f);
  tArea.addChild(aiLayout.root);
  // The cell's position counts from the bet area, so the area's own is added to reach the panel
  // that coins share.
  miCentre = tArea.position() + aiLayout.root->position();

  const auto tLabels = stage::Node::create();
  tLabels->setName(fmt::format("betlabels{}", miIndex + 1));
  tLabels->setAnchor({0.5f, 0.5f});
  // With the cell's size and middle, the labels keep their places over the face though they hang
  // under another parent.
  tLabels->setSize(aiPlace.size);
  tLabels->setPosition(miCentre);
  tLabels->addChild(aiLayout.get("labelpanel").shared_from_this());
  aiTable.miPagObj.get("mybetnum_node").addChild(tLabels);
}

stage::Vec2 BetCell::RandomCoinPoint() const {
  const auto tAlong = [](float aiLength) {
    return static_cast<float>(RandomBetween(0, static_cast<int>(aiLength)));
  };
  return miCentre + miSizeInfo.origin +
         stage::Vec2{tAlong(miSizeInfo.size.width), tAlong(miSizeInfo.size.height)};
}

// After 5000 a late 3000 changes nothing. As the count starts at 0, a total of 0 is never shown.
void BetCell::RaiseTotal(std::int64_t aiTotal) {
  if (aiTotal <= miTotal) return;
  miTotal = aiTotal;
  miAllBetNum->setText(HundredthsText(aiTotal));
  miAllBetNum->setVisible(true);
}

void BetCell::ShowMyAmount(std::int64_t aiAmount) {
  miMyAmount = aiAmount;
  miMyBetNum->setText(HundredthsText(aiAmount));
  miMyBetNode->setVisible(aiAmount > 0);
}

// The total is reset directly, since RaiseTotal would refuse to lower it and then ignore the next
// hand's smaller sums.
void BetCell::Clear() {
  miTotal = 0;
  miAllBetNum->setVisible(false);
  ShowMyAmount(0);
}

BetCells::BetCells(const Table& aiTable, const TableFit& aiFit,
                   const std::function<void(const BetCell&)>& aiOnTap)
    : miTable(aiTable) {
  for (std::size_t i = 0; i < BET_AREA_NUM; ++i) {
    // Holds the index, not the cell, because the growing vector may move its cells. It also holds
    // this object's address, so BetCells must stay where it was built.
    const auto tTap = [this, i, aiOnTap] { aiOnTap(miBetAreaObjArray[i]); };
    miBetAreaObjArray.emplace_back(aiTable, i, aiFit.miCells[i], Provide({{"OnBetButton", tTap}}));
  }
}

BetCell* BetCells::Find(int aiBetPosition) {
  const auto tCell = std::ranges::find(miBetAreaObjArray, aiBetPosition, &BetCell::Position);
  // Headers share the position -1, so a search for -1 does find one, and it is turned into null
  // here.
  return tCell == miBetAreaObjArray.end() || tCell->IsHeader() ? nullptr : &*tCell;
}

void BetCells::UpdateAllBetNum() {
  for (const auto& tTotal : miTable.miGameRoom.GetCowBoyBetInfos()) {
    if (BetCell* tCell = Find(tTotal.ebetposition())) tCell->RaiseTotal(tTotal.lbet());
  }
}

void BetCells::Clear() {
  for (BetCell& tCell : miBetAreaObjArray) tCell.Clear();
}

}  // namespace tableclient::cowboy
