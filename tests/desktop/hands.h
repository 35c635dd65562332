// What the table of each game shows in a hand: when a state has come to rest, what of it is left to chance,
// and a player who always does the same.
#pragma once

#include <map>
#include <set>
#include <string>

#include "stage/node.h"

namespace tableclient {

class PracticeTable;

struct Hands {
  std::map<int, int> miRests;  // by state: so many milliseconds after it began, in whole frames
  // Does one of the touches that a player would in that state; false when the table doesn't take it.
  bool (*miPlay)(PracticeTable&, int aiState, int aiTouch);
  // Who comes to the table in one of them sees something else until they are over.
  std::set<int> miChangedStates;
};
const Hands& GetHands(const std::string& aiGame);

constexpr int DECISION = 4000;  // milliseconds into a state, when the player begins to act
constexpr int BETWEEN_TOUCHES = 400;

// What moves by chance or by the time of day; and the rings of the countdowns, which start anew at a whole
// second.
bool IsLeftToChance(const stage::Node& aiNode);
// Its chips lie in the order in which they came. Their number is not left to chance.
inline bool IsPileOfChips(const stage::Node& aiNode) { return aiNode.name().ends_with("chipnode"); }

}  // namespace tableclient
