// mainscenepag asks here for what only stud has. Credit rooms count hundredths: chips show the whole part.
#include "crbpoker/game/mainscene/crbmainscenepag.h"

#include <fmt/format.h>

#include <cstdlib>

#include "comm/table/sounds.h"
#include "comm/theme/tabletexts.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/mainscene/turnorder.h"
#include "crbpoker/game/player/playerpag.h"
#include "globaldefine.h"
#include "log.h"
#include "numbertexts.h"
#include "stage/audio.h"
#include "stage/sprite.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
using namespace TavorinCRB_pb;

constexpr int Local_HundredthsOfCredit = 100;

// The game's thousands, and hundredths only where there are any: "12,345.67".
std::string PoolText(std::int64_t aiAmount, bool aiIsCredit) {
  if (!aiIsCredit) return FormatNumberThousands(aiAmount);
  const std::string tRest = HundredthsText(std::abs(aiAmount % Local_HundredthsOfCredit));  // "0.67", or "0"
  return FormatNumberThousands(aiAmount / Local_HundredthsOfCredit) + tRest.substr(1);
}

std::string BetText(std::int64_t aiAmount, bool aiIsCredit) {
  return aiIsCredit ? GetPreciseDecimal(static_cast<double>(aiAmount) / Local_HundredthsOfCredit, 2)
                    : std::to_string(aiAmount);
}
}  // namespace

std::span<const mainscenepag::Place> crbmainscenepag::GetPlaces() const {
  // In percent from the lower left. startcardnode is the shoe, endcardnode the rack, hezinode the chip tray.
  static constexpr Place Local_Places[] = {{"betshowpanel", {50.41, 57.59}}, {"gamelogosprite", {50, 60}},
                                           {"gamedeskdatanode", {50, 70}},   {"startnode", {50, 50}},
                                           {"othervoicenode", {50, 4.5}},    {"waitingtipnode", {50, 4.5}},
                                           {"gamebottomnode", {50, 3.25}},   {"startcardnode", {92, 87}},
                                           {"endcardnode", {10, 87}},        {"hezinode", {50.28, 99}}};
  return Local_Places;
}

std::span<const mainscenepag::DeskPos> crbmainscenepag::GetDeskPosData() const {
  // In percent from the lower left: the dealer's, the one at the bottom, an upper and a lower pair.
  static constexpr DeskPos Local_Seats[] = {{50, 84}, {50, 22}, {10, 65.4}, {90, 65.4}, {10, 38}, {90, 38}};
  return Local_Seats;
}

std::span<const int> crbmainscenepag::GetTurnOrder() const { return crb::GetTurnOrder(GetSeats().size()); }

std::unique_ptr<seatcontainer> crbmainscenepag::CreateSeat(int aiPos) {
  return std::make_unique<crb::playerpag>(miGameDesk, aiPos);
}

void crbmainscenepag::Init() {
  mainscenepag::Init();
  miJackpotBanner.InitPageAni();
  ShowWaitingTip();
  miEventMgr.Listen(GAME_MSG_ENTER_GAME_ROOM_MSG, this, &crbmainscenepag::OnRoomUpdate);
  // BET_CHIP and GAME_OVER have the same number, as given: the struct tells which one has come.
  miEventMgr.Listen(MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG, this, &crbmainscenepag::OnBetChipAction);
  miEventMgr.Listen(MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG, this, &crbmainscenepag::OnRemoveBetChipAction);
  miEventMgr.Listen(MSG_TYPE_ENUM_CRB_ACTION_GAME_WIN_JACKPOT_MSG, this,
                    &crbmainscenepag::OnShowJackPotWinner);
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &crbmainscenepag::OnReconnectUpdate);
}

void crbmainscenepag::OnInitText() {
  mainscenepag::OnInitText();
  miPagObj.get<stage::Text>("waitingtip").setText(miThemeTables.Text("MAINSCENE_WAITING_TIP_TEXT"));
  miPagObj.get<stage::Sprite>("gamelogosprite").setFile(miThemeTables.Text("CRB_GAMEDESK_GAMELOGO"));
  miPagObj.get<stage::Image>("betbgimg").setFile(miThemeTables.Text("CRB_GAMEDESK_ANTELLOGO"));
  miPagObj.get<stage::Image>("rebetbgimg").setFile(miThemeTables.Text("CRB_GAMEDESK_BETLOGO"));
}

void crbmainscenepag::AdaptResolution() {
  mainscenepag::AdaptResolution();
  auto& tEdge = miPagObj.get("gamebottomimg");
  tEdge.setSize({stage::Stage::current().visibleSize().width, tEdge.size().height});
}

void crbmainscenepag::UpdateDeskData() {
  mainscenepag::UpdateDeskData();
  miJackpotBanner.UpdateJackpotPoolData(miGameRoom.IsJackpotPoolOpen(),
                                        PoolText(miGameRoom.GetJackpotPool(), miGameRoom.IsCreditRoom()));
}

void crbmainscenepag::PrintDeskData() {  // on the cloth, line by line
  const bool tIsCredit = miGameRoom.IsCreditRoom();
  const auto [tMin, tMax] = miGameRoom.GetRoomBetRange();
  PrintLine(FormatText(miThemeTables.Text("STR_TEXT_ROOM_NAME"), miGameRoom.GetGameRoomName()));
  PrintLine(fmt::format("#{}-{}", miGameRoom.GetGameRoomId(), miGameRoom.GetGameHandId()),
            GAME_NUMBER_FONT_NAME);
  PrintLine(FormatText(miThemeTables.Text("STR_TEXT_ROOM_MINMAX_BET"), BetText(tMin, tIsCredit),
                       BetText(tMax, tIsCredit)));
  if (miGameRoom.IsJackpotPoolOpen()) {
    PrintLine(
        FormatText(miThemeTables.Text("STR_TEXT_ROOM_JACKPOT"), BetText(miGameRoom.GetPotAnte(), tIsCredit)));
  }
}

// The tip gives way to the name of a spectator who speaks, which has the same place.
void crbmainscenepag::ShowWaitingTip() {
  miPagObj.get("waitingtipnode")
      .setVisible(!miGameRoom.GetIsGameStart() && !miPagObj.get("othervoicenode").visible());
}

void crbmainscenepag::OnUpdate(float aiSeconds) {
  mainscenepag::OnUpdate(aiSeconds);
  miJackpotBanner.OnUpdate();
  ShowWaitingTip();
}

std::int64_t crbmainscenepag::WholeChips(std::int64_t aiAmount) const {
  return miGameRoom.IsCreditRoom() ? aiAmount / Local_HundredthsOfCredit : aiAmount;
}

// From the player's head, or else from the anchor of the seat. None for the dealer, at 0, who bets nothing.
std::optional<stage::Vec2> crbmainscenepag::GetChipStart(std::int64_t aiUuid) const {
  for (const auto& tSeat : GetSeats()) {
    if (aiUuid <= 0 || tSeat->GetPlayerUuid() != aiUuid || tSeat->GetSignPos() < 1) continue;
    const auto tStart = tSeat->GetHeadPositionForBetChip();
    return tStart ? *tStart : Anchor(tSeat->GetSignPos()).toScreen({});
  }
  return std::nullopt;
}

void crbmainscenepag::OnBetChipAction(const crb::BetChip& aiBet) {
  const auto tStart = GetChipStart(aiBet.miUuid);
  if (!tStart)
    return My_Scrp_log(" file=[crbmainscenepag] fun=[OnBetChipAction]; no seat of user", aiBet.miUuid);
  if (aiBet.tBetStacks < 1 && aiBet.tRaiseStacks < 1) return;
  if (aiBet.miRoomStateType == CRB_ROOM_GAME_STATE_GAME_CHECK) {  // the players raise or fold
    miChipPiles.Fly(crb::Pile::Raise, WholeChips(aiBet.tRaiseStacks), *tStart);
  } else if (aiBet.miRoomStateType == CRB_ROOM_GAME_STATE_GAME_BET) {
    miChipPiles.Fly(crb::Pile::Ante, WholeChips(aiBet.tBetStacks), *tStart);
    if (aiBet.tPotAnteNum <= 0) return;
    miChipPiles.Fly(crb::Pile::Jackpot, WholeChips(aiBet.tPotAnteNum), *tStart);
    miChipPiles.PlayJackpotChipEffect();
  } else {
    My_Scrp_log(" file=[crbmainscenepag] fun=[OnBetChipAction]; no bets in state", aiBet.miRoomStateType);
  }
}

void crbmainscenepag::OnRemoveBetChipAction(const crb::GameOver& aiOver) {
  if (aiOver.miRoomStateType != CRB_ROOM_GAME_STATE_GAME_OVER) return;  // given: no other state is sent
  miChipPiles.RemoveAllBetChipAction();
  stage::playEffect(SOUND_FILE_KEY_CHIPS_TO_TABLE);
}

// The chips of a hand that ended early, because nobody was left in it, still lie there.
void crbmainscenepag::OnRoomUpdate(const EventData&) {
  if (miGameRoom.GetGameRoomState() == CRB_ROOM_GAME_STATE_GAME_WAIT) miChipPiles.RemoveAllBetChipAction();
}

void crbmainscenepag::OnReconnectUpdate(const EventData&) {  // the table begins anew from a whole room
  miChipPiles.RemoveAllBetChipAction();
  const int tState = miGameRoom.GetGameRoomState().value_or(CRB_ROOM_GAME_STATE_GAME_WAIT);
  // The bets of a hand that is over have been swept: laid out again, they would stay through the next hand.
  if (tState < CRB_ROOM_GAME_STATE_GAME_BET || tState > CRB_ROOM_GAME_STATE_GAME_RESULT) return;
  // The seats as played, not as they are now: the chips of later bets are still to fly.
  const playercrb& tSeats = miGameRoom.GetPlayedSeats();
  for (int tPos = 0; tPos < tSeats.GetSeatNum(); ++tPos) {
    const std::int64_t tUuid = tSeats.GetUserUuidByPos(tPos);
    if (tUuid <= 0) continue;
    const auto tBets = tSeats.GetUserBetInfoByUuid(tUuid);
    miChipPiles.Add(crb::Pile::Ante, WholeChips(tBets.miBetStacks));
    miChipPiles.Add(crb::Pile::Jackpot, WholeChips(tBets.miPotAnteNum));
    miChipPiles.Add(crb::Pile::Raise, WholeChips(tBets.miRaiseStacks));
  }
}

}  // namespace tableclient
