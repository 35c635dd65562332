// The talk at the practice tables: a typed line and a face, by touches and keys, and what the others say.
#include <gtest/gtest.h>

#include "desktop/club/chat.h"
#include "stage/controls.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

// Sets up a practice table with three past hands for each of three games and lets it run for two
// seconds before a test begins. One test sends the user's own line and face through the stage's
// touches and keys, the other makes the club's players talk, and both read the result from the
// bullet screen's node.
class PracticeChat : public testing::TestWithParam<const char*> {
 protected:
  PracticeChat() { miTable.Wait(2000); }
  void Tap(const char* aiWidget) {
    ASSERT_TRUE(miTable.miStage.tap(aiWidget)) << aiWidget;
    miTable.Wait(1000);
  }
  template <class Node = stage::Node>
  Node* Find(const char* aiName) {
    return miTable.miStage.scene()->find<Node>(aiName);
  }
  // The cowboy table offers no faces, so its test ends after the typed line.
  bool HasSeats() const { return GetParam() != std::string_view("cowboy"); }

  PracticeTable miTable{{1080, 1920}, {.miGame = GetParam(), .miPastHands = 3}};
};

TEST_P(PracticeChat, ATypedLineCrossesAndAFacePlays) {
  Tap("bulletbutton");
  EXPECT_EQ(Find("animate#face1") != nullptr, HasSeats());
  // The percent sign would be lost or garbled if the line were ever used as a format string.
  miTable.miStage.type("Hello 100%");
  miTable.miStage.press(stage::EditKey::Return);
  miTable.Wait(1000);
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
  // Looked up at every call, as the text exists only once a comment has come.
  const auto tFindComment = [this] { return Find("bulletscreennode")->find<stage::Text>("contenttext"); };
  ASSERT_TRUE(miTable.Within(40'000, [&] { return tFindComment() != nullptr; }));
  // The user's own lines begin with "You", as in "You: Hello 100%", so this one is from somebody
  // else.
  EXPECT_FALSE(tFindComment()->text().starts_with("You"));
}

INSTANTIATE_TEST_SUITE_P(, PracticeChat, testing::Values("stud", "pineapple", "cowboy"));

}  // namespace

}  // namespace tableclient
