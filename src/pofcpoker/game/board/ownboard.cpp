// The turn on an own board. Its countdown holds no timer: each frame reads it from the room model.
#include "pofcpoker/game/board/ownboard.h"

#include "globaldefine.h"
#include "log.h"
#include "net/send.h"
#include "pofcpoker/game/player/playernode.h"
#include "proto/TavorinCmd.pb.h"

namespace pofc {

using namespace TavorinOFC_pb;

namespace {
constexpr double LOCAL_COUNT_DOWN_AUDIO_TIME = 7;  // seconds left
constexpr double LOCAL_AUDI_SEND_PROTO_TIME = 0.3;
}  // namespace

void ownboard::CreateOwnBoard(std::string_view aiLayout, const std::string& aiHolder,
                              std::string_view aiChooseSlotLayout, int aiChooseSlots,
                              std::size_t aiMostCards) {
  CreateBoard(aiLayout, "PLAYER_SELFBACKCARD_NODE");
  for (int tIndex = 1; tIndex <= aiChooseSlots; ++tIndex) {
    miSlots[CHOOSE_ROW].push_back(CreateBackCard(aiChooseSlotLayout, aiHolder + std::to_string(tIndex)));
  }
  stage::Node& tHolder = miPagObj.get(aiHolder);
  for (std::size_t tRow = 0; tRow < miSlots.size(); ++tRow) {
    for (const stage::Layout& tSlot : miSlots[tRow]) {
      miSlotPositions[tRow].push_back(tHolder.toLocal(tSlot.root->toScreen({})));
    }
  }
  for (std::size_t i = 0; i < aiMostCards; ++i) {
    const stage::Layout& tCard = miMoveCards.emplace_back(LoadLayout("PLAYER_MOVECARD_NODE"));
    tCard.get<stage::Image>("cardimage")
        .onTouch([this, i](stage::Widget&, stage::Touch aiPhase, stage::Vec2 aiAt) {
          OnMoveCardEvent(i, aiPhase, aiAt);
        });
    tHolder.addChild(tCard.root);
  }
  SetCaptions(miPagObj, miThemeTables, {{"delegatebutton", "STR_PLAYER_SELF_BACK_TEXT"}});
  OnClick(miPagObj, "okbutton", [this] { OnOkButton(); });
  OnClick(miPagObj, "delegatebutton", [this] { OnDelegateButton(); });
}

void ownboard::OnExit() {
  miTouch.reset();
  StopCountdownSound(false);
  boardpag::OnExit();
}

void ownboard::OnResetUi() {
  boardpag::OnResetUi();
  ResetChooseCardsUI();
  miPagObj.get("okbutton").removeAllChildren();  // the ring
  Show("buttonnode");
  Show("okbutton", false);
  Show("delegatemaskimage", false);
  StopCountdownSound(false);
  miIsAutoPlacedCardProto = false;
}

void ownboard::OnUpdate(float) {
  // The board that is not in use has no cards, and must not run out of the other one's time.
  if (miPlacement.GetCards().empty() || !miSeat.IsPlacing()) {
    if (miCountdownSoundEffectId) StopCountdownSound(false);
    return;
  }
  const CountdownTime tTime = GetSurplusAndAllTime(miSeat.GetTurnTime());
  const double tLeft = tTime.miAll - tTime.miSurplus;
  if (tLeft > LOCAL_COUNT_DOWN_AUDIO_TIME) {
    if (miCountdownSoundEffectId) StopCountdownSound(false);
  } else if (miIsNeedCountdownSoundEffect && !miCountdownSoundEffectId) {
    miCountdownSoundEffectId = stage::playEffect(POFC_SOUND_FILE_KEY_TIMEOUT);
  }
  if (tLeft <= LOCAL_AUDI_SEND_PROTO_TIME && !miIsAutoPlacedCardProto) SendAutoPlacedCardProto();
}

void ownboard::StartCountdown() {
  UpdateCountdownEffect();
  StopCountdownSound(true);
}

void ownboard::UpdateCountdownEffect() {
  if (!miSeat.IsPlacing()) return;
  CreateCountdownEffect(
      miPagObj.get("okbutton"), {.miIcon = miThemeTables.Text("TIME_PROGRESS_ICON"), .miIsWidget = true},
      GetSurplusAndAllTime(miSeat.GetTurnTime()), miGameRoom.GetIsGamePause(), miThemeTables);
}

void ownboard::StopCountdownSound(bool aiIsArmed) {
  if (miCountdownSoundEffectId) stage::stopEffect(*std::exchange(miCountdownSoundEffectId, std::nullopt));
  miIsNeedCountdownSoundEffect = aiIsArmed;
}

void ownboard::OnUpdateBackToForeground() {
  UpdateCountdownEffect();
  if (miCountdownSoundEffectId) StopCountdownSound(true);
}

void ownboard::OnUpdateDelegateOrCancel() { Show("delegatemaskimage", miSeat.IsDelegated()); }

// OK stays as it is until the server's next state redraws the board.
void ownboard::OnOkButton() {
  StopCountdownSound(false);
  SendPlacement<CSPlaceCards>(TavorinCmd_pb::Cmd_CSPlaceCards);
  miIsAutoPlacedCardProto = true;
}

// What is incomplete is left to the server. A drop makes it try again.
void ownboard::SendAutoPlacedCardProto() {
  if (miPlacement.IsComplete()) SendPlacement<CSAutoPlaceCards>(TavorinCmd_pb::Cmd_CSAutoPlaceCards);
  // A first-round card that is in the air will land in a row, whatever becomes of its drag.
  miIsAutoPlacedCardProto = !(miPlacement.GetDeal() == placement::Deal::FIRST && miPlacement.IsLifting());
}

void ownboard::SendClientAutoPlaceCards() const {
  SendPlacement<CSClientAutoPlaceCards>(TavorinCmd_pb::Cmd_CSClientAutoPlaceCards);
}

// Only the cards of this deal, in its order. What lies in no row is discarded, which a fantasy hand leaves
// unsaid.
template <class Request>
void ownboard::SendPlacement(int aiCommand) const {
  Request tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_lroomid(miGameRoom.GetGameRoomId());
  tRequest.set_lbettingid(miSeat.GetBettingId());
  const auto AddRow = [&](POFC_ROW_ENUM aiRow) {
    OfcRowCardInfo& tRow = *tRequest.add_vofcrowcardinfo();
    tRow.set_eofcrowtype(GetServRowType(aiRow));
    for (const int tCard : miPlacement.GetCards()) {
      const POFC_ROW_ENUM tPlace = miPlacement.Find(tCard).miRowType;
      if ((tPlace == NONE ? CHOOSE_ROW : tPlace) == aiRow) tRow.add_vrowcards(tCard);
    }
  };
  for (const POFC_ROW_ENUM tRow : ROWS) AddRow(tRow);
  if (miPlacement.GetDeal() != placement::Deal::FANTASY) AddRow(CHOOSE_ROW);
  SendPacket(aiCommand, tRequest);
  My_Scrp_log(" file=[ownboard] fun=[SendPlacement]; command", aiCommand);
  miPlayerData.PrintCardsData();
}

void ownboard::OnDelegateButton() {
  CSCancelDelegateOfcGameRoom tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_lofcgameroomid(miGameRoom.GetGameRoomId());
  SendPacket(TavorinCmd_pb::Cmd_CSCancelDelegateOfcGameRoom, tRequest);
}

bool ownboard::RevealOwnResult(const GameResult& aiResult) {
  ResetChooseCardsUI();
  Show("buttonnode", false);
  return RevealResult(aiResult, [this](std::int64_t aiTotal) {
    miEventMgr.NextDispatch(
        {MSG_TYPE_ENUM_POFC_ACTION_GAME_RESULT_TOTAL_SCORE_SHOW_MSG, {}, TotalScore{aiTotal}});
  });
}

void ownboard::OnMarked(bool aiIsBroken, std::int64_t) {
  stage::playEffect(aiIsBroken ? POFC_SOUND_FILE_KEY_CARD_BROKEN : POFC_SOUND_FILE_KEY_FANTASY);
}

}  // namespace pofc
