#include "cowboypoker/game/mainscene/history.h"

#include <algorithm>
#include <utility>

#include "cowboypoker/game/net/cowboyrequests.h"
#include "hub.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;
using enum LOCAL_BETAREA_HISTORY_SHOW_TYPE;

constexpr float Local_DotSize = 24;
constexpr float Local_DotStep = 28;  // at the least
constexpr int Local_MostHands = 500;
constexpr std::size_t Local_MostPastDots = 31;  // given: of an answer's hands only the newest get dots

// A past hand tells what was dealt, but not, as the room does at a result, which cells won by that.
bool HasWon(int aiPosition, const CowBoyHandResultInfo& aiHand) {
  const auto tHole = [&](auto... aiTypes) {
    return std::ranges::any_of(aiHand.ehandcardtype(),
                               [=](int aiType) { return ((aiType == aiTypes) || ...); });
  };
  const auto tWinner = [&](auto... aiTypes) { return ((aiHand.ewincardtype() == aiTypes) || ...); };
  switch (aiPosition) {
    case BET_POSITION_HAND_CARD_FLUSH_OR_STRAIGHT_OR_FLUSH_STRAIGHT:
      return tHole(HAND_CARD_TYPE_FLUSH, HAND_CARD_TYPE_STRAIGHT, HAND_CARD_TYPE_FLUSH_STRAIGHT);
    case BET_POSITION_HAND_CARD_ONE_PAIR: return tHole(HAND_CARD_TYPE_PAIR);
    case BET_POSITION_HAND_CARD_DOUBLE_ACE: return tHole(HAND_CARD_TYPE_PAIR_ACE);
    case BET_POSITION_WIN_CARD_HIGH_CARD_OR_ONE_PAIR: return tWinner(CARD_TYPE_HIGH_CARD, CARD_TYPE_ONE_PAIR);
    case BET_POSITION_WIN_CARD_TWO_PAIR: return tWinner(CARD_TYPE_TWO_PAIR);
    case BET_POSITION_WIN_CARD_THREE_OF_A_KIND_OR_STRAIGHT_OR_FLUSH:
      return tWinner(CARD_TYPE_THREE_OF_A_KIND, CARD_TYPE_STRAIGHT, CARD_TYPE_FLUSH);
    case BET_POSITION_WIN_CARD_FULL_HOUSE: return tWinner(CARD_TYPE_FULL_HOUSE);
    case BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH:
      return tWinner(CARD_TYPE_FOUR_OF_A_KIND, CARD_TYPE_STRAIGHT_FLUSH, CARD_TYPE_ROYAL_FLUSH);
    default: return false;
  }
}

std::string DotKey(int aiWinState) {
  switch (aiWinState) {
    case COW_BOY_WIN: return "COWBOY_TRENDMAP_DOT_BOY_WIN";
    case COW_WIN: return "COWBOY_TRENDMAP_DOT_GIRL_WIN";
    case DEUCE: return "COWBOY_TRENDMAP_DOT_DEUCE";
    default: return "COWBOY_TRENDMAP_DOT_GRAY";
  }
}

const char* DotFile(bool aiHasWon) {
  return aiHasWon ? "cowboypoker/common/dot_win.png" : "cowboypoker/common/dot_lose.png";
}
}  // namespace

History::Strip::Strip(const BetCell& aiCell) : miBetPosition(aiCell.Position()) {
  if (aiCell.Config().historyshowtype == SHOW_TEXT) {
    miHistoryWinText = aiCell.Button().find<stage::Text>("handresult_text");
    miHistoryWinText->setY(miHistoryWinText->position().y + aiCell.Config().paddingInfo.bottom);
    miHistoryWinText->setVisible(true);
    return;
  }
  stage::Node& tView = *aiCell.Button().find("handresult_scrollview");
  tView.setVisible(true);
  const auto [tLeft, tBottom, tRight] = aiCell.Config().paddingInfo;
  const float tWidth = tView.size().width - tLeft - tRight;
  const int tCount = static_cast<int>(tWidth / Local_DotStep);
  if (tCount <= 0) return;
  miDotDistanceX = tWidth / static_cast<float>(tCount);
  miFirstDot = {tLeft + miDotDistanceX / 2, tBottom + Local_DotSize / 2};
  for (int i = 0; i < tCount; ++i)
    tView.addChild(miHistoryWinSpriteList.emplace_back(stage::Sprite::create()));
  DrawDots(false);
}

void History::Strip::Add(bool aiHasWon, bool aiGetsDot) {
  miHandsSinceWin = aiHasWon ? 0 : miHandsSinceWin + 1;
  if (aiGetsDot) miHands.push_back(aiHasWon);
}

void History::Strip::TakeHands(const Strip& aiFormer) {
  miHands = aiFormer.miHands;
  miHandsSinceWin = aiFormer.miHandsSinceWin;
}

void History::Strip::Draw(const Table& aiTable, bool aiNeedDotAnim) {
  if (!miHistoryWinText) return DrawDots(aiNeedDotAnim);
  if (miHands.empty()) return miHistoryWinText->setText("");
  // "12 hands without"; only simplified Chinese has no blanks between the three parts.
  const char* tBlank = G_Hub->GamegLobal->GetCurrentLanguage() == G_LANGUAGE_CHINESE_CN ? "" : " ";
  const char* tUnit = miHandsSinceWin == 1 ? "STR_COWBOY_TRENDMAP_ONE_HAND" : "STR_COWBOY_TRENDMAP_HAND";
  miHistoryWinText->setText(fmt::format("{1}{2}{0}{3}{0}{4}", tBlank,
                                        std::min(miHandsSinceWin, Local_MostHands),
                                        miHandsSinceWin > Local_MostHands ? "+" : "", aiTable.Text(tUnit),
                                        aiTable.Text("STR_COWBOY_TRENDMAP_VACANT")));
}

void History::Strip::DrawDots(bool aiNeedDotAnim) {
  const std::size_t tCount = miHistoryWinSpriteList.size();
  const std::size_t tGone = miHands.size() - std::min(miHands.size(), tCount);  // no longer in the row
  for (std::size_t i = 0; i < tCount; ++i) {
    stage::Sprite& tDot = *miHistoryWinSpriteList[i];
    tDot.stopActions();
    tDot.setScale(1);
    tDot.setPosition(DotPlace(i));
    tDot.setVisible(i < miHands.size());
    if (tDot.visible()) tDot.setFile(DotFile(miHands[tGone + i]));
  }
  if (aiNeedDotAnim && tGone > 0 && tCount > 0) PlayShift(miHands[tGone - 1]);
}

// The full row moves up by one. Its oldest dot leaves on the left, and comes back on the right as the newest.
void History::Strip::PlayShift(bool aiOldest) {
  using namespace stage;
  const std::size_t tLast = miHistoryWinSpriteList.size() - 1;
  for (std::size_t i = 0; i < tLast; ++i) {
    miHistoryWinSpriteList[i]->setPosition(DotPlace(i + 1));
    miHistoryWinSpriteList[i]->run(moveTo(0.3f, DotPlace(i)));
  }
  Sprite& tDot = *miHistoryWinSpriteList[tLast];
  tDot.setFile(DotFile(aiOldest));
  tDot.setPosition(DotPlace(0));
  tDot.run(
      sequence(moveTo(0.3f, DotPlace(0) - Vec2{miDotDistanceX, 0}), scaleTo(0, 0), place(DotPlace(tLast)),
               call([&tDot, tFile = DotFile(miHands.back())] { tDot.setFile(tFile); }), scaleTo(0.3f, 1)));
}

History::History(const Table& aiTable, BetCells& aiCells) : miTable(aiTable) {
  for (const BetCell& tCell : aiCells) {
    const auto tType = tCell.Config().historyshowtype;
    if (tType == SHOW_DOT || tType == SHOW_TEXT) miStrips.emplace_back(tCell);
  }
  if (const auto& tHands = aiTable.miGameRoom.GetNHandResult()) OnRecvNHandsHistory(*tHands);
}

void History::TakeOver(const History& aiFormer) {
  if (aiFormer.miHandId <= miHandId) return;  // this one has them already
  miHandId = aiFormer.miHandId;
  miIsToAsk = aiFormer.miIsToAsk;
  for (std::size_t tAt = 0; tAt < miStrips.size(); ++tAt) miStrips[tAt].TakeHands(aiFormer.miStrips[tAt]);
  UpdateZhuomianLudanUI(false);
}

void History::UpdatePailuNode() {
  const auto& tHands = miTable.Room().vlasttencowboyhandresultinfo();
  for (int i = 0; i < 10; ++i) {
    const std::string tKey = DotKey(i < tHands.size() ? tHands[tHands.size() - 1 - i].ewinstate() : 0);
    miTable.miPagObj.get<stage::Image>(fmt::format("dot{}", i))
        .setFile(miTable.Text(miTable.miIsLandscape ? tKey + "_LANDSCAPE" : tKey));
  }
}

// Exact is a wider number: the highest id has no successor in 64 bits.
bool History::HasAllPastHands() const { return miHandId && Exact{*miHandId} + 1 == miTable.Room().ihandid(); }

void History::OnNewHand() {
  UpdatePailuNode();
  miIsToAsk = miHandId && !HasAllPastHands();  // no id: there was no answer yet
}

void History::Update() {
  if (std::exchange(miIsToAsk, false)) SendCSGetCowboyLastNHandResult(miTable.miGameRoom);
}

void History::OnRecvNHandsHistory(const HandHistory& aiHands) {
  const auto& tHands = aiHands.miCowBoyHandResultInfo;  // the oldest first
  const std::int64_t tLast = tHands.empty() ? 0 : tHands.back().lhandid();
  const bool tIsCountedAnew = miHandId > miTable.Room().ihandid();  // the server has begun again at 1
  if (miHandId > tLast && !tIsCountedAnew) return;                  // a result was faster than this answer
  miHandId = tLast;
  for (Strip& tStrip : miStrips) tStrip.Clear();
  for (std::size_t tAt = 0; tAt < tHands.size(); ++tAt) {
    const bool tGetsDot = tHands.size() - tAt <= Local_MostPastDots;
    for (Strip& tStrip : miStrips) tStrip.Add(HasWon(tStrip.Position(), tHands[tAt]), tGetsDot);
  }
  UpdateZhuomianLudanUI(false);
}

void History::UpdateNHandResultEveryRound() {
  if (miHandId >= miTable.Room().ihandid()) return;  // a redraw brings it again
  // Where hands are missing before this one, the answer to a new request brings them, and this one too.
  miIsToAsk = !HasAllPastHands();
  if (miIsToAsk) return;
  miHandId = miTable.Room().ihandid();
  for (Strip& tStrip : miStrips) tStrip.Add(miTable.miGameRoom.GetIsWinArea(tStrip.Position()));
  UpdateZhuomianLudanUI(true);
}

void History::UpdateZhuomianLudanUI(bool aiNeedDotAnim) {
  for (Strip& tStrip : miStrips) tStrip.Draw(miTable, aiNeedDotAnim);
}

}  // namespace tableclient::cowboy
