// The button that records a voice message while it is held. Lifting the finger beside it drops the message.
#pragma once

#include <optional>

#include "comm/menu/menubutton.h"

namespace tableclient {

class microphonepag final : public menubutton {
 public:
  explicit microphonepag(gamedeskbase& aiDesk)
      : menubutton(aiDesk, "MICROPHONENODE", "microphonebutton", "OnMicrophoneButton") {}
  void Init() override;
  void OnUpdate(float aiSeconds) override;

 private:
  void OnMicrophoneButton(stage::Touch aiPhase, bool aiIsHit);
  void OnStartRecord();
  void CancelRecordEvent();
  void OnSendVoice(double aiSeconds);
  void UpdateMicrophone(float aiSeconds);
  void Notify(int aiStateIndex, bool aiIsHit = false);

  std::optional<float> miVoiceTime;   // seconds left; none while nothing is recorded
  std::optional<bool> miOldHitState;  // whether the finger was on the button, as the panel heard last
};

}  // namespace tableclient
