/*
 * Turns past hands into one win-or-loss flag per hand for a single bet cell, and shows the flags
 * as dots or as a count of hands since the last win. The constructor picks the form and, for dots,
 * makes a fixed row of sprites that later drawings reuse. TakeHands replaces the flags with those
 * that HasWon works out. Nothing redraws by itself, so Draw has to follow a change of the flags.
 * DrawDots first puts the row into its final state, and PlayShift then only animates towards that
 * state.
 */
#include "cowboypoker/game/mainscene/cellhistory.h"

#include <algorithm>

#include "hub.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

constexpr float Local_DotSize = 24;
constexpr float Local_DotStep = 28;             // at the least
constexpr std::size_t Local_MostPastDots = 31;  // given: of an answer's hands only the newest get dots

// A past hand tells what was dealt, but not, as the room does at a result, which cells won by that.
bool HasWon(int aiPosition, const CowBoyHandResultInfo& aiHand) {
  // The hole card types are a list, so one matching entry is enough; the winning type is a single
  // value, compared with each type that the cell covers.
  const auto tHole = [&](int aiType) { return std::ranges::count(aiHand.ehandcardtype(), aiType) > 0; };
  const auto tWinner = [&](auto... aiTypes) { return ((aiHand.ewincardtype() == aiTypes) || ...); };
  switch (aiPosition) {
    case BET_POSITION_HAND_CARD_FLUSH_OR_STRAIGHT_OR_FLUSH_STRAIGHT:
      return tHole(HAND_CARD_TYPE_FLUSH) || tHole(HAND_CARD_TYPE_STRAIGHT) ||
             tHole(HAND_CARD_TYPE_FLUSH_STRAIGHT);
    case BET_POSITION_HAND_CARD_ONE_PAIR: return tHole(HAND_CARD_TYPE_PAIR);
    case BET_POSITION_HAND_CARD_DOUBLE_ACE: return tHole(HAND_CARD_TYPE_PAIR_ACE);
    case BET_POSITION_WIN_CARD_HIGH_CARD_OR_ONE_PAIR: return tWinner(CARD_TYPE_HIGH_CARD, CARD_TYPE_ONE_PAIR);
    case BET_POSITION_WIN_CARD_TWO_PAIR: return tWinner(CARD_TYPE_TWO_PAIR);
    case BET_POSITION_WIN_CARD_THREE_OF_A_KIND_OR_STRAIGHT_OR_FLUSH:
      return tWinner(CARD_TYPE_THREE_OF_A_KIND, CARD_TYPE_STRAIGHT, CARD_TYPE_FLUSH);
    case BET_POSITION_WIN_CARD_FULL_HOUSE: return tWinner(CARD_TYPE_FULL_HOUSE);
    case BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH:
      return tWinner(CARD_TYPE_FOUR_OF_A_KIND, CARD_TYPE_STRAIGHT_FLUSH, CARD_TYPE_ROYAL_FLUSH);
    // A position without a case above counts as lost in each hand that TakeHands reads.
    default: return false;
  }
}

const char* DotFile(bool aiHasWon) {
  return aiHasWon ? "cowboypoker/common/dot_win.png" : "cowboypoker/common/dot_lose.png";
}
}  // namespace

CellHistory::CellHistory(const BetCell& aiCell) : miBetPosition(aiCell.Position()) {
  const stage::Layout tCell{aiCell.Button().shared_from_this(), "a bet cell"};
  if (aiCell.Config().historyshowtype == LOCAL_BETAREA_HISTORY_SHOW_TYPE::SHOW_TEXT) {
    miHistoryWinText = &tCell.get<stage::Text>("handresult_text");
    miHistoryWinText->setY(miHistoryWinText->position().y + aiCell.Config().paddingInfo.bottom);
    miHistoryWinText->setVisible(true);
    return;
  }
  stage::Node& tView = tCell.get("handresult_scrollview");
  tView.setVisible(true);
  const auto [tLeft, tBottom, tRight] = aiCell.Config().paddingInfo;
  const float tWidth = tView.size().width - tLeft - tRight;
  // Rounding down keeps the dots at least 28 apart. A width of 100 gives 3 dots, and the division
  // below then spreads them 33.3 apart, with the first centre 16.7 from the left padding.
  const int tCount = static_cast<int>(tWidth / Local_DotStep);
  // With no room for a dot the row stays empty, and the division below never sees a zero.
  if (tCount <= 0) return;
  miDotDistanceX = tWidth / static_cast<float>(tCount);
  miFirstDot = {tLeft + miDotDistanceX / 2, tBottom + Local_DotSize / 2};
  for (int i = 0; i < tCount; ++i)
    tView.addChild(miHistoryWinSpriteList.emplace_back(stage::Sprite::create()));
  DrawDots(false);
}

void CellHistory::TakeHands(const HandHistory& aiHands) {
  miHands.clear();
  for (const auto& tHand : aiHands.miCowBoyHandResultInfo) miHands.push_back(HasWon(miBetPosition, tHand));
  // A text cell keeps all hands, as its count may go far beyond 31. Of 40 hands a dot cell drops
  // the first 9.
  const bool tHasTooMany = !miHistoryWinText && miHands.size() > Local_MostPastDots;
  if (tHasTooMany) miHands.erase(miHands.begin(), miHands.end() - Local_MostPastDots);
}

void CellHistory::Draw(const Table& aiTable, bool aiNeedDotAnim) {
  if (!miHistoryWinText) return DrawDots(aiNeedDotAnim);
  if (miHands.empty()) return miHistoryWinText->setText("");
  // Counts back from the newest hand: lost, won, lost, lost gives 2. It is 0 if the newest hand
  // won, and the number of all known hands if none did.
  const auto tSinceWin = std::find(miHands.rbegin(), miHands.rend(), true) - miHands.rbegin();
  // "12 hands without"; only simplified Chinese has no blanks between the three parts.
  const char* tBlank = G_Hub->GamegLobal->GetCurrentLanguage() == G_LANGUAGE_CHINESE_CN ? "" : " ";
  const char* tUnit = tSinceWin == 1 ? "STR_COWBOY_TRENDMAP_ONE_HAND" : "STR_COWBOY_TRENDMAP_HAND";
  const std::string tNumber = tSinceWin > 500 ? "500+" : std::to_string(tSinceWin);
  miHistoryWinText->setText(fmt::format("{1}{0}{2}{0}{3}", tBlank, tNumber, aiTable.Text(tUnit),
                                        aiTable.Text("STR_COWBOY_TRENDMAP_VACANT")));
}

void CellHistory::DrawDots(bool aiNeedDotAnim) {
  const std::size_t tCount = miHistoryWinSpriteList.size();
  // With 10 dots and 12 hands this is 2, so dot 0 shows hand 2. With 4 hands it is 0, and the last
  // 6 dots are hidden. The min keeps the unsigned difference from wrapping.
  const std::size_t tGone = miHands.size() - std::min(miHands.size(), tCount);  // no longer in the row
  for (std::size_t i = 0; i < tCount; ++i) {
    stage::Sprite& tDot = *miHistoryWinSpriteList[i];
    // A shift may still be running from the last drawing; without this reset a dot could stay
    // shrunken or between two places.
    tDot.stopActions();
    tDot.setScale(1);
    tDot.setPosition(DotPlace(i));
    tDot.setVisible(i < miHands.size());
    if (tDot.visible()) tDot.setFile(DotFile(miHands[tGone + i]));
  }
  // Only a row that was already full shifts: the hand that fills the last free place leaves tGone
  // at 0. The test of tCount also protects PlayShift, which subtracts 1 from the number of dots.
  if (aiNeedDotAnim && tGone > 0 && tCount > 0) PlayShift(miHands[tGone - 1]);
}

// The full row moves up by one. Its oldest dot leaves on the left, and comes back on the right as the newest.
void CellHistory::PlayShift(bool aiOldest) {
  using namespace stage;
  const std::size_t tLast = miHistoryWinSpriteList.size() - 1;
  for (std::size_t i = 0; i < tLast; ++i) {
    // The dots already have their new faces, so each starts one place to the right, where its hand
    // was shown before.
    miHistoryWinSpriteList[i]->setPosition(DotPlace(i + 1));
    miHistoryWinSpriteList[i]->run(moveTo(0.3f, DotPlace(i)));
  }
  // The last sprite plays two parts: first the hand that leaves, then, after an unseen jump at
  // scale 0, the newest one. The newest face is chosen now, so a later change of miHands can't
  // alter it.
  Sprite& tDot = *miHistoryWinSpriteList[tLast];
  tDot.setFile(DotFile(aiOldest));
  tDot.setPosition(DotPlace(0));
  tDot.run(
      sequence(moveTo(0.3f, DotPlace(0) - Vec2{miDotDistanceX, 0}), scaleTo(0, 0), place(DotPlace(tLast)),
               call([&tDot, tFile = DotFile(miHands.back())] { tDot.setFile(tFile); }), scaleTo(0.3f, 1)));
}

}  // namespace tableclient::cowboy
