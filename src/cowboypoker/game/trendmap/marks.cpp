// The cowboy is blue, the cowgirl red, a tie green.
#include "cowboypoker/game/trendmap/marks.h"

#include "cowboypoker/cowboygameglobal.h"
#include "proto/TavorinCowBoy.pb.h"
#include "stage/sprite.h"
#include "stage/widget.h"

namespace tableclient::cowboy {
namespace {
using TavorinCowBoy_pb::COW_BOY_WIN;
using TavorinCowBoy_pb::COW_WIN;

// Compared with small road values alone. The winner codes COW_BOY_WIN and COW_WIN serve the big
// road and the beads.
constexpr int Local_Red = 1;

stage::NodePtr Mark(const char* aiKey) { return stage::Sprite::create(CowboyThemeTables.Text(aiKey)); }
}  // namespace

stage::NodePtr CreateRoadDotSprite(int aiWinState, bool aiIsBigRoad) {
  // The small road is settled first, since the same number is a colour here and a winner code
  // below.
  if (!aiIsBigRoad) {
    return Mark(aiWinState == Local_Red ? "COWBOY_TRENDMAP_DOT_PATH_GIRL_WIN"
                                        : "COWBOY_TRENDMAP_DOT_PATH_BOY_WIN");
  }
  if (aiWinState == COW_BOY_WIN) return Mark("COWBOY_TRENDMAP_DOT_ROAD_BOY_WIN");
  // Any value but the two sides ends as null, so test the result before adding it to a node.
  return aiWinState == COW_WIN ? Mark("COWBOY_TRENDMAP_DOT_ROAD_GIRL_WIN") : nullptr;
}

stage::NodePtr CreateBeadDotItem(int aiWinState, std::string_view aiLabel, float aiFontSize) {
  // Unlike the big road, whatever is neither win gets the tie's bead.
  const stage::NodePtr tBead = Mark(aiWinState == COW_BOY_WIN ? "COWBOY_TRENDMAP_DOT_BEAD_BOY_WIN"
                                    : aiWinState == COW_WIN   ? "COWBOY_TRENDMAP_DOT_BEAD_GIRL_WIN"
                                                              : "COWBOY_TRENDMAP_DOT_BEAD_DEUCE");
  const auto tLabel = stage::Text::create(aiLabel, aiFontSize);
  // Measured inside the bead, its parent: in one of 40 by 40 the label sits at 20, 20.
  tLabel->setPosition({tBead->size().width / 2, tBead->size().height / 2});
  tBead->addChild(tLabel);
  return tBead;
}

}  // namespace tableclient::cowboy
