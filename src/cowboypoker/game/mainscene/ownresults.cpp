#include "cowboypoker/game/mainscene/ownresults.h"

namespace tableclient::cowboy {

static bool IsResultOnShow(const gameroomcowboy& aiRoom, std::int64_t aiHandId) {
  const bool tIsResult = aiRoom.GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_RESULT;
  return tIsResult && aiRoom.GetGameHandId() == aiHandId;
}

void OwnResults::Count(const gameroomcowboy& aiRoom, const GameResult& aiResult) {
  miShownResult = aiResult;
  const std::int64_t tHandId = aiRoom.GetGameHandId();
  if (std::exchange(miCountedHandId, tHandId) == tHandId) return;  // counted already, as by CountUntold
  // miMyWinChips is what he was paid less his bets, and -1 for a spectator. So a spectator's streak ends, but
  // that of a user who has joined outlasts a hand in which he doesn't bet.
  const bool tHasSatOut = aiResult.miMyWinChips == 0 && aiRoom.GetMyBetInfos().empty();
  if (!tHasSatOut) miContinousWinCount = aiResult.miMyWinChips > 0 ? miContinousWinCount + 1 : 0;
}

bool OwnResults::CountUntold(const gameroomcowboy& aiRoom, std::int64_t aiBetHandId) {
  if (miCountedHandId >= aiBetHandId) return false;  // as a rule; but the app may have been away
  if (IsResultOnShow(aiRoom, aiBetHandId)) {
    const auto tWin = aiRoom.miOwnWin.GetWin(aiRoom, aiRoom.GetGameRoomInfo());  // none for a spectator
    Count(aiRoom, {.miMyWinChips = tWin ? tWin->miChips : -1});
  }
  const bool tIsTooLate = aiRoom.GetGameHandId() > aiBetHandId;  // the room tells only of a later hand
  if (tIsTooLate) miContinousWinCount = 0;
  return tIsTooLate;
}

void OwnResults::EndShown(gameroomcowboy& aiRoom) {
  if (IsResultOnShow(aiRoom, miCountedHandId)) return;
  miShownResult.reset();
  aiRoom.miOwnWin.PayOut();  // the own chips show the win from now on, even if its coins have not flown
}

}  // namespace tableclient::cowboy
