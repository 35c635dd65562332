// Laying a whole road and adding one result follow the same two steps: begin a run, or extend it.
#include "cowboypoker/game/trendmap/roads.h"

#include <algorithm>

namespace tableclient::cowboy {

Road::Road(const Runs& aiRuns, std::optional<int> aiTie) : miTie(aiTie) {
  int tColumn = -1;
  for (const std::vector<int>& tRun : aiRuns) {
    // miNextColumn is the greater when the run before has gone right along the top row.
    tColumn = std::max(tColumn + 1, miNextColumn);  // given: a run of ties alone leaves its column empty
    bool tHasMark = false;
    for (const int tValue : tRun) {
      // Without a tie value the optional is empty and equals no number, so every result gets a
      // mark.
      if (tValue == miTie) {
        CountTie();
      } else if (tHasMark) {
        Extend(tValue);
      } else {
        BeginRun(tColumn, tValue);
        tHasMark = true;
      }
    }
  }
}

void Road::Add(int aiValue) {
  if (aiValue == miTie) return CountTie();
  // Ties leave no mark, so the same side before and after a tie stays one run.
  if (!miMarks.empty() && miMarks.back().miValue == aiValue) return Extend(aiValue);
  BeginRun(miNextColumn, aiValue);
}

void Road::BeginRun(int aiColumn, int aiValue) {
  miHasTurned = false;
  Place({aiColumn, 0, aiValue});
}

void Road::Extend(int aiValue) {
  const int tColumn = miMarks.back().miColumn, tRow = miMarks.back().miRow;
  // Once turned, a run never goes down again. After a run of eight, the next one's sixth mark is
  // in column 2, row 4, and its seventh in column 3, row 4, though row 5 is free there.
  miHasTurned = miHasTurned || tRow + 1 == ROAD_ROWS || miTaken.contains({tColumn, tRow + 1});
  Place(miHasTurned ? RoadMark{tColumn + 1, tRow, aiValue} : RoadMark{tColumn, tRow + 1, aiValue});
}

void Road::Place(const RoadMark& aiMark) {
  miMarks.push_back(aiMark);
  miTaken.emplace(aiMark.miColumn, aiMark.miRow);
  // Tails lower down don't count: after that run of eight the next column is 1, beneath which the
  // tail lies.
  if (aiMark.miRow == 0) miNextColumn = aiMark.miColumn + 1;
}

void Road::CountTie() {
  // Ties before the first mark are dropped.
  if (!miMarks.empty()) ++miMarks.back().miTies;
}

int FirstBead(int aiHands) {
  constexpr int tMostHands = 90;
  const int tHands = std::min(aiHands, tMostHands);
  const int tColumns = (tHands + BEAD_ROWS - 1) / BEAD_ROWS;
  // Of 100 hands, 90 fill 15 columns; skipping 10 hands and 5 columns gives 40.
  return aiHands - tHands + std::max(tColumns - BEAD_COLUMNS, 0) * BEAD_ROWS;
}

}  // namespace tableclient::cowboy
