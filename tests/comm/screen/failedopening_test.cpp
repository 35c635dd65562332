// A screen that an error keeps from opening, or from closing.
#include <stdexcept>
#include <utility>

#include "comm/screen/tablepag.h"
#include "support/anytable.h"

namespace tableclient {

namespace {

// As a screen that asks the app for something, which fails the first time.
class FailingPag final : public tablepag {
 public:
  using tablepag::tablepag;
  void Init() override { miPagObj.root = stage::Node::create(); }
  // Fails after the base class has opened the page, so that the manager has to undo an opening
  // that is well under way.
  void OnOpen(const EventData& aiData) override {
    tablepag::OnOpen(aiData);
    FailIfDue();
  }
  // Fails before the base class gets its turn, so that its part of the closing is left undone.
  void OnClose() override {
    FailIfDue();
    tablepag::OnClose();
  }
  Blocking GetBlocking() const override { return Blocking::Table; }
  // Static, because the manager makes the page itself and the test has no object to set it on
  // beforehand.
  static inline bool miHasToFail = false;

 private:
  static void FailIfDue() {
    // The flag is cleared before the throw, so only one call fails and the next attempt goes
    // through.
    if (std::exchange(miHasToFail, false)) throw std::runtime_error("on purpose");
  }
};

class FailedOpening : public AnyTable {};

TEST_F(FailedOpening, BlocksNothingAndTheNextOneIsSeen) {
  Open(GAME_TYPE_CRB, {});
  miDesk->GetUiMgr()->Register<FailingPag>("failingpag");
  // The second round repeats it with a page that was opened and removed before.
  for (const bool tIsCached : {false, true}) {
    FailingPag::miHasToFail = true;
    EXPECT_THROW(Popup("failingpag"), std::runtime_error);
    // The page asks to block the table; a failed opening must not leave that block behind.
    EXPECT_EQ(miDesk->GetUiMgr()->GetBlocking(), uibase::Blocking::Nothing);
    Popup("failingpag");
    ASSERT_TRUE(IsOpen("failingpag"));
    EXPECT_TRUE(miDesk->GetUiMgr()->GetUiObj("failingpag")->GetRootNode()->running()) << tIsCached;
    miDesk->GetUiMgr()->RemoveUi("failingpag");
  }
}

TEST_F(FailedOpening, LeavesNothingOnTheTableIfItIsClosingThatFails) {
  Open(GAME_TYPE_CRB, {});
  miDesk->GetUiMgr()->Register<FailingPag>("failingpag");
  Popup("failingpag");
  // Keeps the node alive beyond the removal, so that it can still be asked whether it is on the
  // stage.
  const auto tShown = miDesk->GetUiMgr()->GetUiObj("failingpag")->GetRootNode()->shared_from_this();
  FailingPag::miHasToFail = true;
  EXPECT_THROW(miDesk->GetUiMgr()->RemoveUi("failingpag"), std::runtime_error);
  EXPECT_FALSE(tShown->running());
  Popup("failingpag");
  EXPECT_TRUE(miDesk->GetUiMgr()->GetUiObj("failingpag")->GetRootNode()->running());
}

}  // namespace

}  // namespace tableclient
