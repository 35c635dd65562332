// What stands beside the head is in the layout twice, once for each side.
#include "crbpoker/game/player/playerotherpag.h"

#include <cmath>

#include "comm/table/sounds.h"
#include "numbertexts.h"
#include "stage/audio.h"

namespace tableclient::crb {

using namespace TavorinCRB_pb;

void playerotherpag::Init() {
  CreateLayouts("PLAYEROTHER_NODE", "PLAYEROTHER_OPERATE_NODE");
  miPagObj.get("cardoperatenode").setScale(0.6f);
  // Given, without effect: before the text shows, UpdateBetInfoNode writes what the player does.
  miPagObj.get<stage::Text>("betinfostatustext").setText(miThemeTables.Text("STR_PLAYER_OTHER_BETTING_TEXT"));
  // CreateLayouts has done the same for the widgets without "_r".
  miPagObj.get<stage::Text>("delaytext_r").setText(miThemeTables.Text("STR_PLAYER_OTHER_DELAY_TIME_TEXT"));
  Show({"betinfonode_r"}, false);
}

void playerotherpag::SetSignPos(int aiPos) {
  if (aiPos == miSignPos) return;
  playercardnode::SetSignPos(aiPos);
  if (miUuid > 0) UpdateBesideHead();  // may have changed sides
}

void playerotherpag::UpdateGameState() {
  SetBasicShowUI();
  UpdateCards();
  UpdateBesideHead();
  UpdateCountdownEffect();
  UpdateTimes();
}

std::string playerotherpag::OnSide(std::string_view aiWidget) const {
  return std::string(aiWidget) + (IsBetInfoInRight() ? "_r" : "");
}

void playerotherpag::UpdateBesideHead() {
  stage::Node& tCountdown = miPagObj.get("operatingtimeeffectnode");
  tCountdown.setX(std::abs(tCountdown.position().x) * (IsBetInfoInRight() ? -1.0f : 1.0f));
  for (const std::string tSide : {"", "_r"}) {
    Show({"betinfonode" + tSide, "delayimage" + tSide, "victoryscoretext" + tSide, "typescoretext" + tSide},
         false);
  }
  switch (miGameRoom.GetGameRoomState().value_or(CRB_ROOM_GAME_STATE_GAME_WAIT)) {
    case CRB_ROOM_GAME_STATE_GAME_BET:
    case CRB_ROOM_GAME_STATE_GAME_CHECK: UpdateBetInfoNode(); break;
    case CRB_ROOM_GAME_STATE_GAME_RESULT:
      SetTotalScoreUI(miGameRoom, OnSide("victoryscoretext"), OnSide("typescoretext"));
      break;
    default: break;
  }
}

void playerotherpag::UpdateBetInfoNode() {
  const auto tBets = miGameRoom.GetUserBetInfoByUuid(miUuid);
  const BetBadge tBadge = BadgeOf(tBets.miUserState);
  if (!tBadge.miText) return;  // no part in this hand
  miPagObj.get<stage::Text>(OnSide("betinfostatustext")).setText(miThemeTables.Text(tBadge.miText));
  miPagObj.get<stage::Image>(OnSide("betstatustextbg")).setFile(miThemeTables.Text(tBadge.miImage));

  // The ante, on a chip. Given: it is shown only until the cards are dealt.
  SetText(miPagObj, OnSide("betchipnowinfotext"), NumberText(miGameRoom.InChips(tBets.miBetStacks)));
  Show({OnSide("betchipimg")}, miGameRoom.GetGameRoomState() == CRB_ROOM_GAME_STATE_GAME_BET &&
                                   tBets.miUserState == CRB_USER_GAME_STATE_BETED);
  Show({OnSide("jackpotimg")}, tBets.miPotAnteNum > 0);  // the side bet
  Show({OnSide("betinfonode")});
  Show({OnSide("delayimage")}, miGameRoom.GetUserDelayTime(miUuid) > 0);  // has bought time
}

// Where the player's chips start to fly. Given: the points at the right edge don't mirror the left ones.
stage::Vec2 playerotherpag::GetHeadPositionForBetChip() const {
  const stage::Size tIcon = miPagObj.get("headiconimage").size();
  stage::Vec2 tOff{tIcon.width, tIcon.height / 2};
  if (miSignPos == UpperRight) tOff = {tIcon.width / 2, 0};
  if (miSignPos == LowerRight) tOff = {0, tIcon.height / 2};
  return miPagObj.root->toScreen(miPagObj.get("headnode").position() + tOff);
}

bool playerotherpag::IsCountdownStatus() const {
  const auto tUserState = miGameRoom.GetUserGameStateByUuid(miUuid);
  switch (miGameRoom.GetGameRoomState().value_or(CRB_ROOM_GAME_STATE_GAME_WAIT)) {
    case CRB_ROOM_GAME_STATE_GAME_BET: return tUserState == CRB_USER_GAME_STATE_BETTING;
    case CRB_ROOM_GAME_STATE_GAME_CHECK: return tUserState == CRB_USER_GAME_STATE_CHECK;
    default: return false;
  }
}

std::optional<std::string> playerotherpag::ForcedBuyinText(int) const {
  return miThemeTables.Text("STR_PLAYER_OTHER_BUYIN_TEXT");
}

bool playerotherpag::IsDealtTo() const {
  const auto tBets = miGameRoom.GetUserBetInfoByUuid(miUuid);
  const int tState = tBets.miUserState;
  const bool tFoldedCards = tState == CRB_USER_GAME_STATE_FOLD && tBets.miBetStacks > 0;  // not at the ante
  return tState == CRB_USER_GAME_STATE_CHECK || tState == CRB_USER_GAME_STATE_RAISE || tFoldedCards;
}

bool playerotherpag::IsHandShown() const {
  return miGameRoom.GetUserGameStateByUuid(miUuid) == CRB_USER_GAME_STATE_RAISE;
}

void playerotherpag::OnFlipped(const FlipCards&) { stage::playEffect(SOUND_FILE_KEY_CARD_TURNING); }

}  // namespace tableclient::crb
