// The ring that runs down while a player has to act, with sparks on its end.
#pragma once

#include "comm/theme/themetables.h"
#include "stage/node.h"

namespace tableclient {

// How far a countdown has come, in seconds.
struct CountdownTime {
  double miUsed = 0;
  double miAll = 0;
  double GetLeft() const { return miAll - miUsed; }
  friend bool operator==(const CountdownTime&, const CountdownTime&) = default;
};

// What the server says of a turn, by the server's clock. A countdown needs all the optionals.
struct TurnTime {
  bool miIsPause = false;
  std::optional<std::int64_t> miInterval;    // seconds to act
  std::optional<std::int64_t> miActionTime;  // when the turn began, in milliseconds
  std::optional<std::int64_t> miDelayTime;   // seconds bought beside the interval
  std::int64_t miDifference = 0;             // seconds that the server's clock is ahead
  std::int64_t miPauseTime = 0;              // when the pause began, in milliseconds
};
enum class CountdownStep { WholeSeconds, Fractions };  // given: the cowboy game alone has fractions
// Once the player has bought time, the countdown starts full again, over all that is left.
CountdownTime GetSurplusAndAllTime(const TurnTime& aiTurn,
                                   CountdownStep aiStep = CountdownStep::WholeSeconds);

struct CountdownLook {
  std::string miIcon;
  bool miIsWidget = false;   // the node has a size, and the ring stands in its middle
  float miEffectPosOff = 8;  // how far inside the ring's edge the sparks fly
};
// Takes the place of the node's last countdown. A paused one stands still.
void CreateCountdownEffect(stage::Node& aiNode, const CountdownLook& aiLook, const CountdownTime& aiTime,
                           bool aiIsPause, const ThemeTables& aiThemeTables);
// The same for a turn, in whole seconds. If the turn lacks a value, the last countdown stays.
void CreateCountdownEffect(stage::Node& aiNode, const CountdownLook& aiLook, const TurnTime& aiTurn,
                           const ThemeTables& aiThemeTables);

}  // namespace tableclient
