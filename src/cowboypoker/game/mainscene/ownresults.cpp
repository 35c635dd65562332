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

// Mostly an event has told the last result. But say hand 6 was counted last, he has bet in hand 7, and the
// app was away as that ended. If its result is still on show, the room's record tells what he has won. If
// hand 8 is on show, nothing tells it any more.
bool OwnResults::BeforeClearing(gameroomcowboy& aiRoom, std::int64_t aiBetHandId) {
  if (miCountedHandId < aiBetHandId && IsResultOnShow(aiRoom, aiBetHandId)) {
    const auto tWin = aiRoom.miOwnWin.GetWin(aiRoom, aiRoom.GetGameRoomInfo());
    Count(aiRoom, {.miMyWinChips = tWin ? tWin->miChips : -1});  // -1: he has left the game; ends the streak
  }
  if (IsResultOnShow(aiRoom, miCountedHandId)) return false;  // a redraw, which begins the payout anew

  // The last result is done with. A new scene in the midst of a result comes here too, as it draws itself
  // before it takes over what the former has counted: his chips show the win at once, and then the payout
  // plays anew. That gives nothing away, since the new scene shows all cards at once.
  miShownResult.reset();
  aiRoom.miOwnWin.PayOut();  // his chips show the win from now on, even if its coins have not flown
  const bool tHasMissedResult = miCountedHandId < aiBetHandId && aiBetHandId < aiRoom.GetGameHandId();
  if (tHasMissedResult) miContinousWinCount = 0;
  return tHasMissedResult;
}

}  // namespace tableclient::cowboy
