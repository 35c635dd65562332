// After a send the panel says so for a moment and closes itself; after a cancel the button closes it.
#include "comm/chat/microimagepag.h"

#include <cmath>

#include "gameglobal.h"
#include "stage/action.h"

namespace tableclient {

// Shows how a voice recording goes: a tip, a time and an image for the loudness. Opening puts all
// three back to their start. From then on two events change the tip and the time, while OnUpdate
// asks the host for the volume and swaps the image. A send leaves an action running on
// "voicenode", which the next opening has to stop.
constexpr double LOCAL_RECORD_VOLUME_MAX_VALUE = 100;
constexpr int LOCAL_RECORD_VOLUME_FRAME = 6;  // between two readings
constexpr int Local_Levels = 4;
constexpr float Local_Delay_Stay_Time = 0.5f;  // seconds
constexpr stage::Color Local_SendColor{125, 125, 125};
constexpr stage::Color Local_CancelColor{144, 88, 88};

// Rounds up to a level from 1 to Local_Levels: a volume of 25 gives 1, 26 gives 2 and 100 gives 4.
// Zero, a negative value or one above the maximum gives 1.
static int GetRecordVolumeLevel() {
  const double tVolume = Host().GetRecordingVoiceVolume();
  const bool tIsOnScale = tVolume > 0 && tVolume <= LOCAL_RECORD_VOLUME_MAX_VALUE;
  return tIsOnScale ? static_cast<int>(std::ceil(tVolume * Local_Levels / LOCAL_RECORD_VOLUME_MAX_VALUE)) : 1;
}

void microimagepag::Init() {
  miPagObj = LoadLayout("MICROIMAGENODE");
  miPagObj.get<stage::Text>("timetext").setFont(GAME_NUMBER_FONT_NAME);
  miEventMgr.Listen(GAME_MSG_NOTYFY_MICROPHONE_CHANGEIMAGE_MSG, this, &microimagepag::OnUpdateState);
  miEventMgr.Listen(GAME_MSG_NOTYFY_MICROPHONE_UPDATETIMETEXT_MSG, this, &microimagepag::OnUpdateTimeText);
}

void microimagepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  OnUpdateStartState();
  miFrame = 0;
  miOldVolumeLevel = GetRecordVolumeLevel();
}

void microimagepag::OnUpdateStartState() {
  stage::Node& tPanel = miPagObj.get("voicenode");
  tPanel.stopActions();  // the last message's notice would close it
  // The action after a send hides this node, so a panel that opens again would stay unseen.
  tPanel.setVisible(true);
  OnUpdateTimeText(VoiceTime{LOCAL_MAX_VOICE_TIME});
  OnChangeBackImage(true);
  OnUpdateImageByRecordVolumeLevel(1);  // given: until the level changes, however loud it is
}

void microimagepag::OnUpdate(float) {
  // After opening, the seventh call takes the first reading; as miFrame then goes from 0 to 1 at
  // once, each later one follows six calls after the last.
  if (miFrame >= LOCAL_RECORD_VOLUME_FRAME) {
    const int tLevel = GetRecordVolumeLevel();
    if (std::exchange(miOldVolumeLevel, tLevel) != tLevel) OnUpdateImageByRecordVolumeLevel(tLevel);
    miFrame = 0;
  }
  ++miFrame;
}

void microimagepag::OnUpdateState(const MicrophoneState& aiState) {
  switch (aiState.miStateIndex) {
    case MICROPHONE_CANCELLED: return OnUpdateCancelState();
    case MICROPHONE_SENT: return OnUpdateSendState();
    case MICROPHONE_MOVED: return OnChangeBackImage(aiState.miIsHit);
  }
}

// The close event comes last, once the notice has stayed its half second and is hidden.
void microimagepag::OnUpdateSendState() {
  ShowTip("STR_MICROPHONEPAG_SENDED_TIPSTEXT", Local_SendColor);
  const auto tClose = [this] { miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, GetPagName()}); };
  miPagObj.get("voicenode")
      .run(stage::sequence(stage::delay(Local_Delay_Stay_Time), stage::hide(), stage::call(tClose)));
}

void microimagepag::OnChangeBackImage(bool aiIsHit) {
  if (aiIsHit) return ShowTip("STR_MICROPHONEPAG_SEND_TIPSTEXT", Local_SendColor);
  ShowTip("STR_MICROPHONEPAG_CANCEL_TIPSTEXT", Local_CancelColor);
}

void microimagepag::ShowTip(const char* aiKey, stage::Color aiColor) {
  SetText(miPagObj, "tipstext", miThemeTables.Text(aiKey));
  miPagObj.get("tipstext").setColor(aiColor);
}

// Rounds up, so 3.2 shows as 4, and 0 doesn't appear while some time remains. Other data leaves
// the text as it is.
void microimagepag::OnUpdateTimeText(const EventData& aiData) {
  const auto* tTime = aiData.as<VoiceTime>();
  if (!tTime) return;
  const int tSeconds = static_cast<int>(std::ceil(tTime->miVoiceTime));
  SetText(miPagObj, "timetext", FormatText(miThemeTables.Text("STR_TEXT_FORMAT_D"), tSeconds));
}

void microimagepag::OnUpdateImageByRecordVolumeLevel(int aiLevel) {
  miPagObj.get<stage::Image>("voicechangimage")
      .setFile(FormatText(miThemeTables.Text("USER_STATE_IMAGE", "MICROPHONE_PRESSED_VOICE_ICON"), aiLevel));
}

}  // namespace tableclient
