// What the own seat and the others read alike from the room model.
#include "pofcpoker/game/player/playernode.h"

#include "comm/room/amount.h"
#include "comm/theme/tabletexts.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

constexpr int LOCAL_FANTASY_OPERATE_INTERVAL = 120;  // seconds, whatever the room allows for a round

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

bool playernode::IsInRound() const {
  const int tState = miGameRoom.GetGameRoomState().value_or(0);
  return tState >= OFC_ROOM_GAME_STATE_ROUND_ONE && tState <= OFC_ROOM_GAME_STATE_ROUND_FIVE;
}

bool playernode::HasCardsToPlace() const {
  return IsInRound() && (IsPlacing() || GetUserState() == OFC_USER_GAME_STATE_PRE_PLACING);
}

TurnTime playernode::GetTurnTime() const {
  TurnTime tTurn = seatnode::GetTurnTime();
  tTurn.miInterval = IsFantasy() ? LOCAL_FANTASY_OPERATE_INTERVAL : miGameRoom.GetGamePlacingInterval();
  return tTurn;
}

// Points are whole in every room; only their worth is in hundredths in a credit room.
void playernode::SetTotalScoreUI(std::optional<std::int64_t> aiPoints) {
  Show({"victoryscoretext", "typescoretext"}, aiPoints.has_value());
  if (!aiPoints) return;
  SetText(miPagObj, "victoryscoretext", ConvertSocreToString(static_cast<double>(*aiPoints)));
  SetText(miPagObj, "typescoretext", ScoreText(Amount(Exact{*aiPoints} * miGameRoom.GetGameRoomPoint())));
}

// The news is of the hand that begins; the room model still holds the last one.
bool playernode::ChangesOwnFantasy(const SwitchFantasy* aiNews) const {
  return aiNews && aiNews->miIsSelfFantasy != miGameRoom.GetIsFantasyState();
}

}  // namespace tableclient::pofc
