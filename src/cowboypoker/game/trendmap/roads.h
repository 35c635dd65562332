// Where the marks of the trend roads go. Nothing here draws.
#pragma once

#include <optional>
#include <set>
#include <utility>
#include <vector>

namespace tableclient::cowboy {

// Cells in a column, as its layout and its picture have them.
inline constexpr int ROAD_ROWS = 6, BEAD_ROWS = 6;
inline constexpr int ROAD_COLUMNS = 15, BEAD_COLUMNS = 10;  // on show

// Columns count from the left and rows from the top, both from 0.
struct RoadMark {
  int miColumn = 0;
  int miRow = 0;
  int miValue = 0;  // a side, or a colour
  int miTies = 0;   // that followed it
  friend bool operator==(const RoadMark&, const RoadMark&) = default;
};

// A run goes down its column; at the bottom, or above an earlier run's tail, it turns to the right.
// After a run of eight, which ends in row 5 of column 2, the next run turns in row 4.
class Road {
 public:
  using Runs = std::vector<std::vector<int>>;  // as the server cuts them: equal results, with ties among them

  // A tie takes no cell: it is counted on the mark before it.
  explicit Road(const Runs& aiRuns = {}, std::optional<int> aiTie = {});
  void Add(int aiValue);  // one more result, which goes on with the last run or begins the next
  const std::vector<RoadMark>& GetMarks() const { return miMarks; }

 private:
  void BeginRun(int aiColumn, int aiValue);
  void Extend(int aiValue);
  void Place(const RoadMark& aiMark);
  void CountTie();

  std::optional<int> miTie;
  std::vector<RoadMark> miMarks;
  std::set<std::pair<int, int>> miTaken;
  int miNextColumn = 0;      // the first behind all marks of the top row
  bool miHasTurned = false;  // the last run goes to the right by now
};

// The bead plate's first hand, from 0. Given: the last ninety fill columns, whose last BEAD_COLUMNS show.
int FirstBead(int aiHands);  // of 61 hands, which fill eleven columns, it is hand 6

}  // namespace tableclient::cowboy
