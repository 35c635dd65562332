// The length of a message is counted by the table's frames; the host records it.
#include "comm/chat/microphonepag.h"

#include <algorithm>

#include "comm/chat/microimagepag.h"

namespace tableclient {

constexpr float Local_ShortestVoice = 1;              // seconds
constexpr std::int64_t Local_Delay_Click_Time = 300;  // milliseconds

void microphonepag::Init() {
  const auto tHold = [this](stage::Widget& aiButton, stage::Touch aiPhase, stage::Vec2 aiPoint) {
    OnMicrophoneButton(aiPhase, aiButton.hit(aiPoint));
  };
  CreateButton(Provide({{miCallback, tHold}}));
}

void microphonepag::OnMicrophoneButton(stage::Touch aiPhase, bool aiIsHit) {
  if (aiPhase == stage::Touch::Began) {
    OnStartRecord();
  } else if (aiPhase == stage::Touch::Moved) {
    if (miVoiceTime && miOldHitState != aiIsHit) {
      miOldHitState = aiIsHit;
      Notify(MICROPHONE_MOVED, aiIsHit);
    }
  } else {
    AddWidgetClickInterval(Local_Delay_Click_Time + 1);  // given: the button rests for more than 300 ms
    if (aiPhase != stage::Touch::Ended) {  // lifted beside the button, or the touch was cancelled
      CancelRecordEvent();                 // given so: also when the message has gone out by itself
    } else if (miVoiceTime) {
      const float tSeconds = LOCAL_MAX_VOICE_TIME - *miVoiceTime;
      tSeconds < Local_ShortestVoice ? CancelRecordEvent() : OnSendVoice(tSeconds);
    }
  }
}

void microphonepag::OnStartRecord() {
  if (miVoiceTime) CancelRecordEvent();
  miVoiceTime = LOCAL_MAX_VOICE_TIME;
  miOldHitState.reset();  // the last finger may have ended beside the button: leaving it would be no news
  miPagObj.get("pressedimage").setVisible(true);
  Popup("microimagepag");  // the panel that Notify tells
  Host().StartRecord();
}

void microphonepag::CancelRecordEvent() {
  miVoiceTime.reset();
  Notify(MICROPHONE_CANCELLED);
  miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, miGameDesk.PagName("microimagepag")});
  miPagObj.get("pressedimage").setVisible(false);
  Host().CanelRecordEvent();
}

void microphonepag::OnSendVoice(double aiSeconds) {
  miVoiceTime.reset();
  Host().SendVoice(aiSeconds);
  miPagObj.get("pressedimage").setVisible(false);
  Notify(MICROPHONE_SENT);  // the panel says so for a moment, and closes itself
}

void microphonepag::Notify(int aiStateIndex, bool aiIsHit) {
  miEventMgr.NextDispatch(
      {GAME_MSG_NOTYFY_MICROPHONE_CHANGEIMAGE_MSG, {}, MicrophoneState{aiStateIndex, aiIsHit}});
}

void microphonepag::OnUpdate(float aiSeconds) {
  menubutton::OnUpdate(aiSeconds);
  if (miVoiceTime) UpdateMicrophone(aiSeconds);
}

void microphonepag::UpdateMicrophone(float aiSeconds) {
  miVoiceTime = std::max(0.0f, *miVoiceTime - aiSeconds);
  miEventMgr.NextDispatch({GAME_MSG_NOTYFY_MICROPHONE_UPDATETIMETEXT_MSG, {}, VoiceTime{*miVoiceTime}});
  if (*miVoiceTime == 0) OnSendVoice(LOCAL_MAX_VOICE_TIME);
}

}  // namespace tableclient
