#include "cowboypoker/game/mainscene/ownresults.h"

namespace tableclient::cowboy {
namespace {
bool IsResultOnShow(const gameroomcowboy& aiRoom, std::int64_t aiHandId) {
  const bool tIsResult = aiRoom.GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_RESULT;
  return tIsResult && aiRoom.GetGameHandId() == aiHandId;
}
}  // namespace

void OwnResults::Count(const gameroomcowboy& aiRoom, const GameResult& aiResult) {
  miShownResult = aiResult;
  const std::int64_t tHandId = aiRoom.GetGameHandId();
  if (std::exchange(miCountedHandId, tHandId) == tHandId) return;  // a redraw has counted it already
  const bool tHasSatOut = aiResult.miMyWinChips == 0 && aiRoom.GetMyBetInfos().empty();
  if (!tHasSatOut) miContinousWinCount = aiResult.miMyWinChips > 0 ? miContinousWinCount + 1 : 0;
}

// As a rule an event tells each result, and Count has counted it. But the app may have been away. Say hand 6
// was counted last, and he has bet in hand 7. What happens hangs on what the room shows now:
//
//   the betting of hand 7   the result of hand 6 is done with
//   the result of hand 7    is counted here, from the room's record, and stays on show
//   hand 8                  nothing tells the result of hand 7 any more: the streak ends
bool OwnResults::BeforeClearing(gameroomcowboy& aiRoom, std::int64_t aiBetHandId) {
  if (miCountedHandId < aiBetHandId && IsResultOnShow(aiRoom, aiBetHandId)) {
    const auto tWin = aiRoom.miOwnWin.GetWin(aiRoom, aiRoom.GetGameRoomInfo());
    Count(aiRoom, {.miMyWinChips = tWin ? tWin->miChips : -1});  // -1: he has left the game; ends the streak
  }
  if (IsResultOnShow(aiRoom, miCountedHandId)) return false;  // a redraw, which begins the payout anew

  miShownResult.reset();
  aiRoom.miOwnWin.PayOut();  // his chips show the win from now on, even if its coins have not flown
  const bool tHasMissedResult = miCountedHandId < aiBetHandId && aiBetHandId < aiRoom.GetGameHandId();
  if (tHasMissedResult) miContinousWinCount = 0;
  return tHasMissedResult;
}

}  // namespace tableclient::cowboy
