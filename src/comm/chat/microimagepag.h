// The panel that shows while a voice message is recorded: the seconds left, the microphone's level, and what
// lifting the finger will do. The microphone button opens it and tells it all but the level.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

inline constexpr float LOCAL_MAX_VOICE_TIME = 10;  // seconds

class microimagepag final : public tablepag {
 public:
  using tablepag::tablepag;
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float aiSeconds) override;

 private:
  void OnUpdateState(const MicrophoneState& aiState);
  void OnUpdateStartState();
  void OnUpdateCancelState() { miPagObj.get("voicenode").setVisible(false); }
  void OnUpdateSendState();
  void OnChangeBackImage(bool aiIsHit);  // the tip alone: lifting the finger sends if aiIsHit, else cancels
  void OnUpdateTimeText(const EventData& aiData);
  void OnUpdateImageByRecordVolumeLevel(int aiLevel);
  void ShowTip(const char* aiKey, stage::Color aiColor);

  int miOldVolumeLevel = 1;
  int miFrame = 0;  // since the level was read
};

}  // namespace tableclient
