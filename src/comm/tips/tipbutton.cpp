// Every press ends in a release or a cancellation, so a caption never stays dark.
#include "comm/tips/tipbutton.h"

#include "comm/screen/widgets.h"

void OnTipButton(const stage::Layout& aiLayout, std::string_view aiButton, std::string_view aiCaption,
                 std::function<void()> aiAction) {
  stage::Node* tCaption = &aiLayout.get(aiCaption);
  tCaption->setColor(BUTTON_TEXT_GOLD_COLOR);
  aiLayout.get<stage::Widget>(aiButton).onTouch(
      [tCaption](stage::Widget&, stage::Touch aiPhase, stage::Vec2) {
        const bool tIsDown = aiPhase == stage::Touch::Began || aiPhase == stage::Touch::Moved;
        tCaption->setColor(tIsDown ? BUTTON_TEXT_DRAK_COLOR : BUTTON_TEXT_GOLD_COLOR);
      });
  OnClick(aiLayout, aiButton, std::move(aiAction));
}
