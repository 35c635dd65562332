// Touches as a device reports them, at places on the screen.
#pragma once

#include "stage/controls.h"
#include "stage/touches.h"

namespace tableclient {

constexpr int HastyFinger = 0;  // it doesn't wait until its owner has seen what it taps

inline stage::Vec2 MiddleOf(const stage::Node& aiNode) {
  return aiNode.toScreen({aiNode.size().width / 2, aiNode.size().height / 2});
}

inline void TouchAt(stage::Touch aiPhase, stage::Vec2 aiScreen,
                    int aiFinger = stage::Touches::patientFinger) {
  stage::Stage& tStage = stage::Stage::current();
  const float tScale = tStage.frameSize().width / tStage.visibleSize().width;
  tStage.touch(aiFinger, aiPhase, {aiScreen.x * tScale, tStage.frameSize().height - aiScreen.y * tScale});
}

inline void TapAt(stage::Vec2 aiScreen, int aiFinger = stage::Touches::patientFinger) {
  TouchAt(stage::Touch::Began, aiScreen, aiFinger);
  TouchAt(stage::Touch::Ended, aiScreen, aiFinger);
}

// Drags the ball from where it stands.
inline void SlideTo(const stage::Slider& aiSlider, int aiPercent) {
  const auto tAt = [&](float aiShare) {
    return aiSlider.toScreen({aiSlider.size().width * aiShare / 100, aiSlider.size().height / 2});
  };
  TouchAt(stage::Touch::Began, tAt(aiSlider.percent()));
  TouchAt(stage::Touch::Moved, tAt(static_cast<float>(aiPercent)));
  TouchAt(stage::Touch::Ended, tAt(static_cast<float>(aiPercent)));
}

}  // namespace tableclient
