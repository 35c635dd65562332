// Screens while the view changes.
#include "support/anytable.h"

namespace tableclient {

namespace {

// One that is built anew for another view.
class ScreenInAView : public AnyTable {
 protected:
  // Each test starts with the page fully open on a notched phone; the second of waiting lets it
  // come to rest.
  ScreenInAView() {
    miHost.miPlatform = CClientPlatform::Platform::Iphone;
    miHost.miIsNotched = true;
    Start({1125, 2436});
    Open(GAME_TYPE_CRB, {});
    Popup(miPag);
    Seconds(1);
  }
  void TapBeside() {
    const stage::Size tVisible = miStage->visibleSize();
    TapAt({tVisible.width - 10, tVisible.height / 2});
  }
  const std::string miPag = "crbrealtimesituationmainpag";
};

TEST_F(ScreenInAView, ClosesThoughTheViewChangesBeforeItHas) {
  TapBeside();
  // Changed before any frame has passed since the tap, so that the closing and the new view meet
  // in the same frame.
  miStage->setFrameSize({1125, 2300});
  Frames(2);
  EXPECT_FALSE(IsOpen(miPag));
}

TEST_F(ScreenInAView, OpensAgainForTheViewThatThereIs) {
  const float tHeight = In(miPag, "scrollview").size().height;
  TapBeside();
  Frames(2);
  miStage->setFrameSize({1125, 2300});
  Frames();
  Popup(miPag);
  // The new frame is 136 shorter, so a page kept from the old view would give itself away by its
  // unchanged height.
  EXPECT_LT(In(miPag, "scrollview").size().height, tHeight);
}

}  // namespace

}  // namespace tableclient
