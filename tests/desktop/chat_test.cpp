// Writing a comment and showing a face at the practice tables, by touches and keys.
#include <gtest/gtest.h>

#include "desktop/checkout.h"
#include "desktop/club/chat.h"
#include "stage/controls.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

class PracticeChat : public testing::TestWithParam<const char*> {
 protected:
  PracticeChat() { Wait(2000); }
  void Wait(int aiMilliseconds) {
    for (int tLeft = aiMilliseconds; tLeft > 0; tLeft -= PracticeTable::FRAME_MILLISECONDS) miTable.Frame();
  }
  void Tap(const char* aiWidget) {
    ASSERT_TRUE(miTable.miStage.tap(aiWidget)) << aiWidget;
    Wait(1000);
  }
  template <class Node = stage::Node>
  Node* Find(const char* aiName) {
    return miTable.miStage.scene()->find<Node>(aiName);
  }
  bool HasSeats() const { return GetParam() != std::string_view("cowboy"); }

  PracticeTable miTable{{1080, 1920}, {.miGame = GetParam(), .miPastHands = 3}};
};

TEST_P(PracticeChat, ATypedLineCrossesAndAFacePlays) {
  Tap("bulletbutton");
  EXPECT_EQ(Find("animate#face1") != nullptr, HasSeats());
  miTable.miStage.type("Hello 100%");
  miTable.miStage.press(stage::EditKey::Return);
  Wait(1000);
  EXPECT_FALSE(Find("commentbox"));
  const auto* tComment = Find("bulletscreennode")->find<stage::Text>("contenttext");
  ASSERT_TRUE(tComment && tComment->shown());
  EXPECT_EQ(tComment->text(), "You: Hello 100%");
  if (!HasSeats()) return;
  Tap("bulletbutton");
  Tap("animate#face1");
  EXPECT_TRUE(Find("facesanimationsprite")->shown());
}

TEST_P(PracticeChat, TheClubsPlayersTalk) {
  miTable.miHost.GetClub().GetService<Chat>().LetPlayersTalk();
  for (int tSecond = 0; tSecond < 40 && !Find("bulletscreennode")->find("contenttext"); ++tSecond) {
    miTable.miClock += 1000;
    Wait(40);
  }
  const auto* tComment = Find("bulletscreennode")->find<stage::Text>("contenttext");
  ASSERT_TRUE(tComment);
  EXPECT_FALSE(tComment->text().starts_with("You"));
}

TEST(PracticeDocument, IsKeptOutOfTheSceneAndReadAgainByAReload) {
  PracticeTable tTable{{1080, 1920}, {.miGame = "stud"}};
  const auto tView = stage::WebView::create({1000, 1000});
  tView->load(InCheckout("/res/crbpoker/rules/eng.html"));
  tTable.miStage.scene()->addChild(tView);
  const stage::NodePtr tPage = tView->children().at(0);
  tView->removeFromParent();
  tTable.miStage.scene()->addChild(tView);
  EXPECT_EQ(tView->children().at(0), tPage);
  tView->reload();
  EXPECT_NE(tView->children().at(0), tPage);
}

INSTANTIATE_TEST_SUITE_P(, PracticeChat, testing::Values("stud", "pineapple", "cowboy"));

}  // namespace

}  // namespace tableclient
