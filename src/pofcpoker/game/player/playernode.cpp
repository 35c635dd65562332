// What the own seat and the others read alike from the room model.
#include "pofcpoker/game/player/playernode.h"

#include <utility>

#include "comm/room/amount.h"
#include "comm/theme/tabletexts.h"
#include "hub.h"

namespace tableclient::pofc {
namespace {
constexpr int LOCAL_FANTASY_OPERATE_INTERVAL = 120;  // seconds, whatever the room allows for a round
}

playernode::playernode(gamedeskbase& aiDesk, playerdata& aiPlayerData)
    : seatnode(aiDesk),
      miGameDesk(static_cast<gamedeskpofc&>(aiDesk)),
      miGameRoom(*miGameDesk.GetGameRoom()),
      miPlayerData(aiPlayerData) {}

void playernode::CreateSeat(std::string_view aiLayout) {
  CreateLayout(aiLayout);
  SetCaptions(miPagObj, miThemeTables, {{"delegatetext", "STR_PLAYER_DELEGATE_TEXT"}});
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_ACTION_GAME_START_MSG, this, &playernode::OnGameStart);
}

void playernode::AddBoard(std::string_view aiAnchor, uibase& aiBoard) {
  aiBoard.Init();
  miPagObj.get(aiAnchor).addChild(aiBoard.GetRootNode()->shared_from_this());
}

void playernode::OnGameStart(const EventData&) {
  if (miGameRoom.GetIsGameRoomFullSeat() && miGameRoom.GetIsGameStart()) OnGameStartAction();
}

TurnTime playernode::GetTurnTime() const {
  // The own board asks in every frame, and the host tells the difference only with all of the player's data.
  const std::int64_t tSecond = Hub::GetLocationMilliTime() / 1000;
  if (std::exchange(miDifferenceSecond, tSecond) != tSecond) miDifference = miGameRoom.GetTimeDifference();
  return {.miIsPause = miGameRoom.GetIsGamePause(),
          .miInterval = IsFantasy() ? LOCAL_FANTASY_OPERATE_INTERVAL : miGameRoom.GetGamePlacingInterval(),
          .miActionTime = miGameRoom.GetUserActionTime(miUuid),
          .miDelayTime = miGameRoom.GetUserDelayTime(miUuid),
          .miDifference = miDifference,
          .miPauseTime = miGameRoom.GetGamePauseTime().value_or(0)};
}

// Points are whole in every room; only their worth is in hundredths in a credit room.
void playernode::SetTotalScoreUI(std::optional<std::int64_t> aiPoints) {
  Show({"victoryscoretext", "typescoretext"}, aiPoints.has_value());
  if (!aiPoints) return;
  SetText(miPagObj, "victoryscoretext", ConvertSocreToString(static_cast<double>(*aiPoints)));
  SetText(miPagObj, "typescoretext", ScoreText(Amount(Exact{*aiPoints} * miGameRoom.GetGameRoomPoint())));
}

// The room model still holds the last hand.
bool playernode::IsSwitch(const SwitchFantasy* aiNews) const {
  return aiNews && aiNews->miIsSelfFantasy != miGameRoom.GetIsFantasyState();
}

}  // namespace tableclient::pofc
