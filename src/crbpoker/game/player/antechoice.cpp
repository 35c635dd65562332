#include "crbpoker/game/player/antechoice.h"

#include "comm/screen/widgets.h"
#include "comm/theme/tabletexts.h"
#include "crbpoker/game/player/anterange.h"
#include "hub.h"
#include "stage/action.h"
#include "stage/controls.h"
#include "stage/sprite.h"

namespace tableclient::crb {

constexpr int Local_JackpotTag = 1;  // of the glow that runs on the button
constexpr int Local_JackpotFrames = 10;
constexpr std::int64_t Local_ExactInDouble = 1'000'000'000'000'000;  // above, a double may lose digits

void antechoice::Begin() {
  bJackPot = true;
  CloseSlider();
}

antechoice::Ante antechoice::Take() {
  lLastChip = lChip;
  bLastJackpot = bJackPot;
  return {lChip, bJackPot ? miGameRoom.GetPotAnte() : 0};
}

void antechoice::StageBetShowOperation() {
  const anterange tAntes(miGameRoom);  // which antes the room and the own stack allow
  // A button offers what the stack covers of its ante. If that is none, it is grey and shows the whole ante.
  const auto SetButton = [&](std::string_view aiButton, std::int64_t aiChip) {
    const std::int64_t tCovered = tAntes.ChipLimitCheck(aiChip);
    SetAmount(aiButton, tCovered > 0 ? tCovered : aiChip);
    miPagObj.get<stage::Button>(aiButton).setEnabled(tCovered > 0);
  };
  SetButton("btnmax", tAntes.GetRoomMax());
  SetButton("btnrebet", lLastChip);
  miPagObj.get("btnrebet").setVisible(lLastChip > 0);  // hidden until the first ante
  SetAmount("btnmin", tAntes.GetRoomMin());            // given: never grey
  SetText(miPagObj, "textchipmaxnew", SliderAmount(tAntes.GetChipBetMaxChip()));
  miPagObj.get("btnjackpot").setVisible(miGameRoom.IsJackpotPoolOpen());
  ChooseJackpot(bJackPot);
  if (miPagObj.get("chipsliderpanelnew").visible()) ShowSliderPercentByChip(tAntes.NearestOnSlider(lChip));
}

void antechoice::CloseSlider() {
  miPagObj.get("chipsliderpanelnew").setVisible(false);
  miPagObj.get("btndeal").setVisible(false);
  miPagObj.get<stage::Button>("btnchip").setEnabled(true);
}

void antechoice::OnShowSlider() { OpenSlider(anterange(miGameRoom).NearestOnSlider(lChip)); }
void antechoice::OnDealMinButton() { OpenSlider(anterange(miGameRoom).GetRoomMin()); }

void antechoice::OpenSlider(std::int64_t aiChip) {
  miPagObj.get("chipsliderpanelnew").setVisible(true);
  miPagObj.get("btndeal").setVisible(true);
  miPagObj.get<stage::Button>("btnchip").setEnabled(false);  // lies over Deal, and would take its taps
  ShowSliderPercentByChip(aiChip);
}

void antechoice::ShowSliderPercentByChip(std::int64_t aiChip) {
  lChip = aiChip;
  auto& tSlider = miPagObj.get<stage::Slider>("sldnew");  // stands upright: its width is its height
  const auto tShare = static_cast<float>(anterange(miGameRoom).ComputeSliderShare(aiChip));
  tSlider.setPercent(100 * tShare);
  miPagObj.get("textchipimgnew").setY(tSlider.position().y + tSlider.size().width * tShare);
  SetText(miPagObj, "textchipnew", SliderAmount(aiChip));
}

void antechoice::OnScrollSlider(stage::Touch aiPhase, stage::Vec2 aiPoint) {
  const stage::Node& tThumb = miPagObj.get("textchipimgnew");  // shows the ante beside the bar
  const float tFinger = tThumb.parent()->toLocal(aiPoint).y;
  if (aiPhase == stage::Touch::Began) miThumbGrip = tThumb.position().y - tFinger;
  if (aiPhase != stage::Touch::Moved) return;
  const stage::Node& tSlider = miPagObj.get("sldnew");
  const float tShare = (tFinger + miThumbGrip - tSlider.position().y) / tSlider.size().width;
  ShowSliderPercentByChip(anterange(miGameRoom).ChipAtShare(std::clamp(tShare, 0.0f, 1.0f)));
}

void antechoice::OnDealMaxButton() {
  const anterange tAntes(miGameRoom);
  if (const std::int64_t tChip = tAntes.ChipLimitCheck(tAntes.GetRoomMax()); tChip > 0) OpenSlider(tChip);
}

void antechoice::OnRebetButton() {
  const std::int64_t tChip = anterange(miGameRoom).ChipLimitCheck(lLastChip);
  if (tChip <= 0) return;
  ChooseJackpot(bLastJackpot);
  OpenSlider(tChip);
}

void antechoice::ChooseJackpot(bool aiIsChosen) {
  bJackPot = aiIsChosen;
  PlayJackpotBtnAni(aiIsChosen);
}

void antechoice::PlayJackpotBtnAni(bool aiIsGlowing) {
  const std::string& tPath = miGameDesk.GetThemeTables().Text("STR_TEXT_BTN_JACKPOT_PATH");
  auto& tSprite = miPagObj.get<stage::Sprite>("btnjackpotactnode");
  if (!aiIsGlowing) {
    tSprite.stopAction(Local_JackpotTag);
    tSprite.setFile(FormatText(tPath, 1));
  } else if (!tSprite.hasAction(Local_JackpotTag)) {
    stage::Animation tGlow{.secondsPerFrame = 0.1f};
    for (int tFrame = 2; tFrame <= Local_JackpotFrames; ++tFrame) {  // the first one says "not chosen"
      tGlow.frames.push_back(stage::loadFrame(FormatText(tPath, tFrame)));
    }
    tSprite.run(stage::forever(stage::animate(std::move(tGlow))), Local_JackpotTag);
  }
}

// A button shows just what it bets, in one line however long.
void antechoice::SetAmount(std::string_view aiButton, std::int64_t aiChip) {
  // "1.25K" only where two decimals tell all.
  const bool tIsInThousands = !miGameRoom.IsCreditRoom() && aiChip % 10 == 0 && aiChip < Local_ExactInDouble;
  auto& tButton = miPagObj.get<stage::Button>(aiButton);
  stage::Text& tTitle = tButton.title();
  tTitle.setBox({});  // no width at which it breaks
  tTitle.setText(tIsInThousands ? G_Hub->GamegLobal->int64CoinToStr(aiChip) : SliderAmount(aiChip));
  tTitle.setScale(std::min(1.0f, 0.9f * tButton.size().width / tTitle.size().width));
}

std::string antechoice::SliderAmount(std::int64_t aiChip) const {
  return miGameRoom.IsCreditRoom() ? HundredthsText(aiChip) : std::to_string(aiChip);
}

}  // namespace tableclient::crb
