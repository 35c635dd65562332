#include "crbpoker/game/mainscene/chippiles.h"

#include <algorithm>

#include "comm/table/actionutil.h"
#include "comm/table/sounds.h"
#include "crbpoker/crbtheme.h"
#include "globaldefine.h"
#include "stage/audio.h"

namespace tableclient::crb {
namespace {
constexpr float LOCAL_MOVE_CARD_TIME = 0.3f;     // of chips, to a pile
constexpr float Local_Chip_XPos = 8;             // a step to the left
constexpr float Local_Chip_YPos = 4;             // a step down
constexpr std::int64_t Local_HighestStack = 10;  // of chips of one type, however many the amount has
constexpr int Local_DeepestPile = 12;            // chips; the next ones begin at the top again
// Given: where in a pile the chips of each type begin, in the order of Local_Chip_Type.
constexpr stage::Vec2 Local_Chip_PosArr[chippiles::Local_Chip_Type.size()] = {
    {20, 0},  {0, 20}, {20, 20}, {40, 0},  {0, 40}, {60, 0}, {0, 60},
    {60, 60}, {65, 0}, {0, 65},  {40, 40}, {50, 0}, {0, 50}, {50, 50}};

struct PileNodes {       // by their names in the table's layout
  const char* miPile;    // the chips that lie
  const char* miFlight;  // the chips that fly, and end at this node's place
};
PileNodes Nodes(Pile aiPile) {
  if (aiPile == Pile::Ante) return {"betchipnode", "betactnode"};
  if (aiPile == Pile::Raise) return {"rebetchipnode", "rebetactnode"};
  return {"jackpotchipnode", "jackpotactnode"};
}
}  // namespace

chippiles::ChipItem chippiles::GetChipItem(std::int64_t aiAmount) {
  ChipItem tItem{};
  std::int64_t tRest = std::max<std::int64_t>(aiAmount, 0);
  for (std::size_t tType = 0; tType < tItem.size(); ++tType) {
    tItem[tType] = tRest / Local_Chip_Type[tType];
    tRest %= Local_Chip_Type[tType];
  }
  return tItem;
}

// A chip lies at the place of its type, moved some steps to the left and down. Each further chip of a type
// lies one step more to the left and down. A smaller type begins lower, and so does what comes to a pile with
// chips: on 5 chips by 5 steps. On 12 chips the next begin at the top again, so the pile stays on its mark.
void chippiles::PoolNodeAddItem(stage::Node& aiNode, std::int64_t aiAmount) {
  const ChipItem tItem = GetChipItem(aiAmount);
  const int tLying = static_cast<int>(aiNode.children().size() % Local_DeepestPile);
  for (int tType = static_cast<int>(tItem.size()) - 1; tType >= 0; --tType) {  // so the largest lie on top
    for (int tChip = 1; tChip <= std::min(tItem[tType], Local_HighestStack); ++tChip) {
      const auto tSprite = stage::Sprite::create(
          FormatText(CrbThemeTables.Text("STR_TEXT_CHIP_PATH"), Local_Chip_Type[tType]));
      tSprite->setScale(G_Android_Scale_Ratio);
      const int tStepsDown = tLying + (tType + 1) + tChip;
      tSprite->setPosition(Local_Chip_PosArr[tType] -
                           stage::Vec2{(tChip + 1) * Local_Chip_XPos, tStepsDown * Local_Chip_YPos});
      aiNode.addChild(tSprite);
    }
  }
}

void chippiles::Add(Pile aiPile, std::int64_t aiAmount) {
  PoolNodeAddItem(miTable.get(Nodes(aiPile).miPile), aiAmount);
}

void chippiles::Fly(Pile aiPile, std::int64_t aiAmount, stage::Vec2 aiFrom) {
  stage::Node& tTarget = miTable.get(Nodes(aiPile).miFlight);
  const auto tFlight = stage::Node::create();
  tFlight->setPosition(tTarget.toLocal(aiFrom));
  PoolNodeAddItem(*tFlight, aiAmount);
  tTarget.addChild(tFlight);
  tFlight->run(stage::sequence(stage::moveTo(LOCAL_MOVE_CARD_TIME, {}),
                               stage::call([=, this, tFlight = tFlight.get()] {
                                 tFlight->removeFromParent();
                                 Add(aiPile, aiAmount);
                                 // A side bet lands with its ante, which is heard.
                                 if (aiPile != Pile::Jackpot) stage::playEffect(SOUND_FILE_KEY_CHIPS_TO_POT);
                               })));
}

void chippiles::PlayJackpotChipEffect() {
  constexpr int tCount = 9, tTimes = 5;  // a second each time
  const std::string& tFiles = CrbThemeTables.Text("STR_TEXT_CHIP_JACKPOT_PATH");
  const auto tPictures = NumberedPictures(tFiles, tCount, 1.0f / tCount, tTimes);
  auto& tEffect = miTable.get("jackpotchipeffectnode");
  tEffect.stopActions();
  tEffect.run(stage::sequence(stage::show(), stage::animate(tPictures), stage::hide()));
}

void chippiles::RemoveAllBetChipAction() {
  for (const Pile tPile : {Pile::Ante, Pile::Raise, Pile::Jackpot}) {
    miTable.get(Nodes(tPile).miPile).removeAllChildren();
    miTable.get(Nodes(tPile).miFlight).removeAllChildren();
  }
}

}  // namespace tableclient::crb
