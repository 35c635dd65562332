// What a finger can have been for, by what its owner had seen when he sent it.
#include "stage/action.h"
#include "touch_fixture.h"

namespace tableclient::stage {
namespace {

// A dialog over a table that has long been there. Two times of sight.cpp decide: a finger may be for what lay
// there up to 0.4 seconds ago, and a second tap within 0.35 is for what the first one met. So 0.3 seconds
// after a change a finger is too early, and after 0.45 it is not.
class SeenTest : public TouchTest {
 protected:
  // The yes button lies exactly where bet does, but its dialog is not in the scene until open().
  // The dialog is already made here, since members are initialized before the constructor's body
  // runs. The second at the end makes bet and fold old enough to be tapped at once.
  SeenTest() {
    button({500, 500}, "bet");
    button({800, 500}, "fold");
    dialog->setSize({1000, 1000});
    button({500, 500}, "yes", dialog.get());
    wait(1);
  }
  // Also takes back the hearNothing() of an earlier close(), so the same dialog can be opened
  // again and again.
  void open(float readingTime = 0.4f) {
    scene->addChild(dialog);
    dialog->hearAfter(readingTime);
  }
  // The fixture keeps its own pointer, so the dialog and its button live on outside the scene.
  void close() {
    dialog->hearNothing();
    dialog->removeFromParent();
  }
  void wait(float seconds) {  // on a fast display
    // Rounds up to whole frames: 0.02 seconds are 2.4 frames and take three.
    for (int frame = 0; frame < seconds * 120; ++frame) theStage->step(1 / 120.0f);
  }
  const NodePtr dialog = Node::create();
};

TEST_F(SeenTest, WhatOpensIsNotTappedBeforeAPersonHasReadIt) {
  for (const float readingTime : {0.4f, 0.2f}) {
    open(readingTime);
    // A tap takes one frame of 1/60 and the wait four of 1/120, together the 0.05 by which passed
    // grows. The loop stops short of the reading time so that rounding cannot let a tap through.
    for (float passed = 0; passed < readingTime - 0.05f; passed += 0.05f) {
      EXPECT_EQ(tapped({500, 500}), "") << "after " << passed;
      wait(0.03f);
    }
    wait(0.1f);
    EXPECT_EQ(tapped({500, 500}), "yes ");
    close();
    wait(1);
  }
}

TEST_F(SeenTest, AFingerCountsFromWhenItCameDown) {
  open();
  wait(0.3f);
  // Comes down 0.3 seconds after the opening, which is too early, and is lifted a second later.
  // The long hold must not make up for that.
  theStage->touch(1, Touch::Began, {500, 500});
  wait(1);
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(heard, "");
  // 1.3 seconds have passed since the opening, so this finger came down at about 0.4, although it
  // is handed in only now. Its own time counts, not that of its arrival.
  const double early = Stage::seconds() - 0.9;  // it reaches us late
  theStage->touch(1, Touch::Began, {500, 500}, early);
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(heard, "");
  EXPECT_EQ(tapped({500, 500}), "yes ");
}

TEST_F(SeenTest, WhatAClosingDialogUncoversIsNotTappedAtOnce) {
  open();
  wait(1);
  theStage->touch(1, Touch::Began, {500, 500});
  close();  // a server's word
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(tapped({500, 500}), "");
  wait(0.2f);
  EXPECT_EQ(tapped({500, 500}), "");
  EXPECT_EQ(tapped({800, 500}), "fold ") << "nothing lay over it";
  // Two waits of 0.2 and three taps of a frame each make 0.45 seconds since the closing, just past
  // the 0.4.
  wait(0.2f);
  EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, WhatShowsOrHidesItselfIsNewToTheFinger) {
  const NodePtr panel = Node::create();
  scene->addChild(panel);
  button({500, 500}, "raise", panel.get());
  wait(1);
  for (const char* next : {"bet ", "raise "}) {
    // The first round hides the panel and uncovers bet, the second shows it again with raise on
    // top. Both ways the place has something new to offer and has to wait.
    panel->setVisible(!panel->visible());
    EXPECT_EQ(tapped({500, 500}), "");
    wait(0.3f);
    EXPECT_EQ(tapped({500, 500}), "") << next;
    EXPECT_EQ(tapped({800, 500}), "fold ") << "it has long been seen";
    wait(0.15f);
    EXPECT_EQ(tapped({500, 500}), next);
    wait(1);
  }
  // There is no frame between the two calls, so nobody can have seen a change and the button
  // answers at once.
  panel->setVisible(false);  // a redraw
  panel->setVisible(true);
  EXPECT_EQ(tapped({500, 500}), "raise ");
}

TEST_F(SeenTest, AFingerFindsWhatHasMovedUnseen) {
  const NodePtr panel = Node::create();
  scene->addChild(panel);
  const auto raise = button({200, 200}, "raise", panel.get());
  wait(1);
  panel->setVisible(false);
  wait(1);
  // Moved while it is hidden, so no frame has ever shown it here. The finger has to go by the
  // place it has now.
  raise->setPosition({200, 500});
  panel->setVisible(true);
  EXPECT_EQ(tappedLater({200, 500}), "raise ");
}

TEST_F(SeenTest, WhatComesWhereNothingAnsweredIsHeardAtOnce) {
  // The panel takes touches but has nothing to do with them. No earlier finger can have been meant
  // for something here, so the new button need not wait.
  put(Panel::create(), {500, 800}, {400, 200})->setTouchable(true);
  wait(1);
  button({500, 800}, "deal");
  wait(0.02f);
  EXPECT_EQ(tapped({500, 800}), "deal ");
}

TEST_F(SeenTest, NobodySeesWhatGoesWithinTheFrame) {
  // Without a step in between, the dialog was never drawn. The 0.1 seconds that follow would be
  // too short if its closing counted as a change.
  open();
  close();
  wait(0.1f);
  EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, AFingerMayHaveBeenForAllThatLayThereAMomentAgo) {
  const auto raise = button({500, 500}, "raise");
  wait(0.3f);
  // When raise goes after 0.3 seconds, both it and the bet beneath may have been meant, so neither
  // is heard until the place has been the same for long enough.
  raise->setVisible(false);
  EXPECT_EQ(tapped({500, 500}), "");
  wait(0.3f);
  EXPECT_EQ(tapped({500, 500}), "");
  wait(0.15f);
  EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, AfterATurnEverythingIsNew) {
  // One unit less in height hardly moves anything, yet a new design size makes all of the stage
  // new, even the buttons that have long been there.
  theStage->setDesignSize({1000, 999}, Fit::Height);
  for (const char* expected : {"", "bet "}) {
    EXPECT_EQ(tapped({500, 500}), expected);
    wait(0.45f);
  }
}

TEST_F(SeenTest, WhatAFingerHasSetInMotionIsExpectedWhereverItGoes) {
  const NodePtr drawer = Node::create();
  drawer->setPosition({-1000, 0});
  scene->addChild(drawer);
  button({500, 500}, "row", drawer.get());
  // Where the next tap sends the drawer: first to 0, which brings row over bet, and from then on
  // back to -1000.
  float to = 0;
  button({500, 800}, "")->onClick([&](Widget&) {
    drawer->setX(drawer->position().x + 1);
    drawer->run(moveTo(0.2f, {std::exchange(to, -1000.0f), 0}));
  });
  wait(1);
  for (const char* expected : {"row ", "bet "}) {
    tapped({500, 800});
    // The drawer needs 0.2 seconds and has only just arrived. A finger started it, so whatever it
    // brings or uncovers is heard without the usual wait.
    wait(0.22f);
    EXPECT_EQ(tapped({500, 500}), expected);
    wait(1);
  }
}

TEST_F(SeenTest, WhatAFingerHasBroughtAnswersAtOnceButWhereItWas) {
  const auto minimum = button({500, 800}, "");
  const NodePtr panel = Node::create();
  panel->setVisible(false);
  scene->addChild(panel);
  button({500, 800}, "slider", panel.get());
  button({800, 800}, "deal", panel.get());
  minimum->onClick([&](Widget&) { panel->setVisible(true); });
  tapped({500, 800});
  wait(0.02f);
  // The slider appeared where the finger had just tapped, so a quick second tap there still
  // belongs to the first button. The deal button came by the same tap but lies elsewhere and
  // answers at once.
  EXPECT_EQ(tapped({500, 800}), "");
  EXPECT_EQ(tapped({800, 800}), "deal ");
}

TEST_F(SeenTest, TwoTapsOnNeighboursAreForBoth) {
  button({600, 500}, "next");
  wait(1);
  // The two buttons meet at 550. The taps are only 20 units and a moment apart, but each falls on
  // a button of its own, so the second is not taken for a repeat of the first.
  EXPECT_EQ(tapped({540, 500}), "bet ");
  wait(0.1f);
  EXPECT_EQ(tapped({560, 500}), "next ");
}

TEST_F(SeenTest, WhatAFingerHasBroughtGoesByItselfLater) {
  const NodePtr panel = Node::create();
  panel->setPosition({1000, 0});
  scene->addChild(panel);
  button({500, 500}, "row", panel.get());
  button({500, 800}, "")->onClick([&](Widget&) { panel->setPosition({}); });
  const auto other = button({200, 200}, "");
  for (const bool isAtRest : {true, false}) {  // the rest of the scene
    // Nine seconds outlast both rounds of the inner loop, so something else is in motion the whole
    // time.
    if (!isAtRest) other->run(moveTo(9, {300, 200}));
    for (const float seconds : {0.0f, 0.05f}) {  // that the panel needs to leave
      wait(1);
      tapped({500, 800});
      wait(1);
      // The panel came by a finger but leaves without one, by a jump or by a slide. The earlier
      // tap must not excuse this, so bet is too new after 0.1 seconds.
      seconds > 0 ? panel->run(moveTo(seconds, {1000, 0})) : panel->setPosition({1000, 0});
      wait(0.1f);
      EXPECT_EQ(tapped({500, 500}), "") << isAtRest << seconds;
    }
  }
}

TEST_F(SeenTest, ATouchOnNothingSetsNothingInMotion) {
  const NodePtr panel = Node::create();
  panel->setPosition({1000, 0});
  scene->addChild(panel);
  button({500, 500}, "row", panel.get());
  put(Panel::create(), {500, 200}, {200, 200})->setTouchable(true);
  wait(1);
  panel->run(moveTo(0.2f, {}));  // a server's word
  wait(0.1f);
  // One touch meets nothing at all and the other a panel that does nothing with it. Neither may
  // count as the cause of the motion that is already under way.
  tapped({500, 900});
  tapped({500, 200});
  // By now about 0.25 seconds have passed, so the panel has arrived and row lies over bet, but too
  // recently to be tapped.
  wait(0.12f);
  EXPECT_EQ(tapped({500, 500}), "");
}

TEST_F(SeenTest, WhatChangesBeneathADialogTakesNothingFromIt) {
  Node& bet = *scene->find("bet");
  open(0.2f);
  // Both changes happen under the open dialog, where a finger could not have been meant for bet
  // anyway. They must not make yes wait any longer than its own 0.2 seconds.
  bet.setVisible(false);
  bet.setVisible(true);
  wait(0.25f);
  EXPECT_EQ(tapped({500, 500}), "yes ");
  wait(1);
  bet.setVisible(false);
  EXPECT_EQ(tapped({500, 500}), "yes ");
}

TEST_F(SeenTest, WhatHasClosedKeepsFingersFromWhatLiesBeneath) {
  open();
  wait(1);
  // It no longer answers but is still in the scene, and as long as it is there it also keeps bet
  // from hearing, however long one waits.
  dialog->hearNothing();  // it may still slide out
  wait(1);
  EXPECT_EQ(tapped({500, 500}), "");
}

TEST_F(SeenTest, AListBeneathADialogIsNeverDragged) {
  const auto list = shop();
  const auto mask = put(Panel::create(), {500, 500}, {1000, 1000}, dialog.get());
  mask->setTouchable(true);
  const float top = list->inner().position().y;
  // Says how far the list is from where it stood at first, so a drag that slips through in one
  // step would show in the later ones too.
  const auto drag = [&] {
    swipe({{500, 500}, {500, 530}, {500, 550}});
    return list->inner().position().y - top;
  };
  open();
  EXPECT_EQ(drag(), 0) << "before it can be read";
  wait(1);
  EXPECT_EQ(drag(), 0);
  dialog->hearNothing();  // it may still slide out
  EXPECT_EQ(drag(), 0);
  dialog->removeFromParent();
  // Once the dialog is out of the scene the list follows the finger at once and for the whole way
  // from 500 to 550.
  EXPECT_FLOAT_EQ(drag(), 50);
}

TEST_F(SeenTest, ASecondTapIsForTheSameButton) {
  const auto over = button({500, 500}, "");
  wait(1);
  const auto hide = [&] { over->setVisible(false); };
  const auto disable = [&] { over->setEnabled(false); };
  // This can run inside the button's own click. The test's pointer keeps the button alive and lets
  // it be added again below.
  const auto remove = [&] { over->removeFromParent(); };
  const auto cover = [&] { open(0); };
  // The first element names its type because the list's type is deduced from it; the others are
  // converted to it.
  for (const std::function<void()>& change : {std::function<void()>(hide), {disable}, {cover}, {remove}}) {
    for (const bool isByTap : {true, false}) {  // or from outside, as by a packet
      over->onClick([&](Widget&) { heard += "once "; });
      // The first tap changes nothing and the second follows at once: two quick taps on one button
      // are both heard. Only the second one brings the change.
      EXPECT_EQ(tapped({500, 500}), "once ");
      over->onClick([&](Widget&) {
        heard += "once ";
        if (isByTap) change();
      });
      EXPECT_EQ(tapped({500, 500}), "once ");
      if (!isByTap) change();
      wait(0.3f);
      // About 0.3 seconds after the last tap and a little beside it, this is still taken for the
      // button that was there. The fold button was not touched by the change and answers.
      EXPECT_EQ(tapped({520, 480}), "");
      EXPECT_EQ(tapped({800, 500}), "fold ");
      wait(0.15f);
      // Who answers depends on the change: yes when the dialog covers the place, and bet when the
      // button was hidden or removed.
      EXPECT_NE(tapped({500, 500}), "");
      // Undoes whichever of the four changes was made, so that each round begins with the button
      // shown, enabled and on top, and the dialog closed.
      over->setVisible(true);
      over->setEnabled(true);
      if (!over->running()) scene->addChild(over);
      if (dialog->running()) close();
      wait(1);
    }
  }
}

TEST_F(SeenTest, WhatLetsTouchesThroughHasCoveredNothing) {
  const auto over = button({500, 500}, "");
  // Both buttons hear the same tap, so bet was never out of a finger's reach. When the upper one
  // is disabled nothing is uncovered, and the second tap needs no wait.
  over->setSwallow(false);
  over->onClick([&](Widget&) { over->setEnabled(false); });
  for (int time = 0; time < 2; ++time) EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, WhatFollowsAFingerCoversNothingWhereItIsDropped) {
  const auto card = button({200, 500}, "card");
  card->onTouch([&](Widget&, Touch phase, Vec2 at) {
    if (phase == Touch::Moved) card->setPosition(at);
    // At 540 the card reaches down to 490 and lies over the place that is tapped next. At 620 it
    // ends at 570 and leaves it free, and bet must answer at once although the card has only just
    // gone.
    if (phase == Touch::Ended) card->setPosition({500, 620});  // it glides to its row
  });
  swipe({{200, 500}, {500, 540}});
  ASSERT_EQ(card->position().y, 620);
  EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, ATapByNameComesAfterALongLook) {
  open();
  EXPECT_TRUE(theStage->tap("yes"));
  close();
  EXPECT_TRUE(theStage->tap("bet"));
  // Nothing clears the string between the two, and there is no wait after opening or closing: a
  // tap by name is not held back by either.
  EXPECT_EQ(heard, "yes bet ");
}

}  // namespace
}  // namespace tableclient::stage
