#include "cowboypoker/game/mainscene/ownresults.h"

namespace tableclient::cowboy {

void OwnResults::Count(const gameroomcowboy& aiRoom, const GameResult& aiResult) {
  miResult = aiResult;
  const std::int64_t tHandId = aiRoom.GetGameHandId();
  if (std::exchange(miCountedHandId, tHandId) == tHandId) return;  // counted already, as by CountMissed
  // miMyWinChips is what he was paid less his bets, and -1 for a spectator. So a spectator's streak ends, but
  // that of a user who has joined outlasts a hand in which he doesn't bet.
  const bool tHasSatOut = aiResult.miMyWinChips == 0 && aiRoom.GetMyBetInfos().empty();
  if (!tHasSatOut) miContinousWinCount = aiResult.miMyWinChips > 0 ? miContinousWinCount + 1 : 0;
}

bool OwnResults::CountMissed(const gameroomcowboy& aiRoom, std::int64_t aiBetHandId) {
  if (miCountedHandId >= aiBetHandId) return false;  // nothing was missed
  if (aiRoom.GetGameHandId() > aiBetHandId) {        // nothing tells that result any more
    miContinousWinCount = 0;
    return true;
  }
  if (aiRoom.GetGameHandId() == aiBetHandId && aiRoom.IsResultOnShow()) {
    const auto tWin = aiRoom.miOwnWin.GetWin(aiRoom, aiRoom.GetGameRoomInfo());  // none for a spectator
    Count(aiRoom, {.miMyWinChips = tWin ? tWin->miChips : -1});
  }
  return false;
}

}  // namespace tableclient::cowboy
