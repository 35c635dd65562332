// Who gets a touch, who takes it over, and what happens when widgets go while a finger is on them.
#include "touch_fixture.h"

namespace tableclient::stage {
namespace {

// Both buttons lie on the same spot, so each change to one of them shows in who hears the tap.
// With equal z-orders the one added later is on top.
TEST_F(TouchTest, GoesToTheTopmostWidgetThatTakesIt) {
  auto low = button({500, 500}, "low");
  auto high = button({500, 500}, "high");
  EXPECT_EQ(tapped({500, 500}), "high ");
  EXPECT_EQ(tapped({560, 500}), "");
  low->setZOrder(1);
  EXPECT_EQ(tappedLater({500, 500}), "low ");
  low->setZOrder(-1);
  high->setEnabled(false);
  EXPECT_EQ(tappedLater({500, 500}), "low ");
  high->setEnabled(true);
  high->setVisible(false);
  EXPECT_EQ(tappedLater({500, 500}), "low ");
  high->setVisible(true);
  // A widget that doesn't swallow hears the tap and lets it through to the one beneath, the upper
  // one first.
  high->setSwallow(false);
  EXPECT_EQ(tappedLater({500, 500}), "high low ");
  high->setSwallow(true);
  high->setScale(0);
  EXPECT_EQ(tappedLater({500, 500}), "low ");
}

TEST_F(TouchTest, WhatIsClippedAwayTakesNothing) {
  button({500, 500}, "beneath");
  auto panel = put(Panel::create(), {300, 500}, {300, 300});
  // The panel covers 150 to 450 across, and the button's middle is at 150 + 350 = 500 on the
  // screen, right above "beneath". A tap at 480 is thus on the button but outside the panel, which
  // matters once the panel clips.
  button({350, 150}, "inside", panel.get());  // its right part sticks out
  EXPECT_EQ(tapped({480, 500}), "inside ");
  panel->setClipping(true);
  EXPECT_EQ(tappedLater({480, 500}), "beneath ");
  EXPECT_EQ(tapped({449, 500}), "");  // left of what lies beneath, and at the panel's edge
}

TEST_F(TouchTest, AClickEndsWhereItBegan) {
  button({500, 500}, "yes");
  swipe({{500, 500}, {700, 500}});
  EXPECT_EQ(heard, "");
  // Leaving the button doesn't spoil the press. What counts is where the finger is let go, and 520
  // is on the button again.
  swipe({{500, 500}, {700, 500}, {520, 500}});
  EXPECT_EQ(heard, "yes ");
  theStage->touch(1, Touch::Began, {500, 500});
  // A cancelled touch clicks nothing, even though it ends on the button.
  theStage->touch(1, Touch::Cancelled, {500, 500});
  EXPECT_EQ(heard, "yes ");
}

TEST_F(TouchTest, OnlyAReleaseOnTheWidgetEndsItsTouch) {
  auto widget = button({500, 500}, "ok");
  std::vector<Touch> phases;
  widget->onTouch([&](Widget&, Touch phase, Vec2) { phases.push_back(phase); });
  swipe({{500, 500}, {700, 500}});
  // The exchange empties phases as it compares them, so the next swipe starts with an empty list.
  EXPECT_EQ(std::exchange(phases, {}), (std::vector{Touch::Began, Touch::Moved, Touch::EndedElsewhere}));
  swipe({{500, 500}, {700, 500}, {520, 500}});
  EXPECT_EQ(std::exchange(phases, {}), (std::vector{Touch::Began, Touch::Moved, Touch::Moved, Touch::Ended}));

  theStage->touch(1, Touch::Began, {500, 500});
  // The widget hears of its removal as one Cancelled. The release that follows, though at the same
  // spot, adds no Ended.
  widget->removeFromParent();
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(phases, (std::vector{Touch::Began, Touch::Cancelled}));
}

TEST_F(TouchTest, ATouchWhoseEndIsLostIsCancelled) {
  auto widget = button({500, 500}, "ok");
  std::vector<Touch> phases;
  widget->onTouch([&](Widget&, Touch phase, Vec2) { phases.push_back(phase); });
  theStage->touch(1, Touch::Began, {500, 500});
  // A second Began with the same id shows that the release was lost, so the old touch is cancelled
  // first. The new one starts away from the button, which therefore hears nothing of it.
  theStage->touch(1, Touch::Began, {900, 900});  // the same finger, and no release between
  EXPECT_EQ(std::exchange(phases, {}), (std::vector{Touch::Began, Touch::Cancelled}));

  theStage->touch(1, Touch::Began, {500, 500});
  theStage->cancelTouches();
  // After cancelTouches the finger has no touch left to end, so its release brings neither a
  // second phase nor a click.
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(phases, (std::vector{Touch::Began, Touch::Cancelled}));
  EXPECT_EQ(heard, "");
}

TEST_F(TouchTest, AFingerThatStopsAGlidingListTapsNothing) {
  auto list = shop();
  list->scrollTo(0, 50);
  // The finger is still moving when it lets go, which sets the list gliding.
  swipe({{500, 420}, {500, 460}, {500, 500}, {500, 540}});
  theStage->step(0.1f);
  const float gliding = list->inner().position().y;
  theStage->step(0.1f);
  // The rest of the test means something only if the list is really under way, here by more than
  // 50 in a tenth of a second. Hence an assertion that ends the test.
  ASSERT_GT(list->inner().position().y, gliding + 50);

  const float stopped = list->inner().position().y;
  // A tap by name is refused while the list glides and leaves it gliding. The tap by position on
  // the next line is what stops it.
  EXPECT_FALSE(theStage->tap("buy"));
  EXPECT_EQ(tapped({500, 500}), "");
  theStage->step(1);
  // Compared exactly: a list that was stopped must not creep on, not even over a whole second.
  EXPECT_EQ(list->inner().position().y, stopped);
  EXPECT_EQ(tapped({500, 500}), "buy ");

  theStage->step(1);
  swipe({{500, 420}, {500, 460}, {500, 500}, {500, 540}});
  theStage->step(0.1f);
  const float caught = list->inner().position().y;
  swipe({{500, 500}, {500, 470}, {500, 450}});  // it can go on from where it stopped the list
  EXPECT_EQ(heard, "buy ");
  // From 500 to 450 the finger goes 50, and the list follows by all of it, with nothing lost to
  // the catching. That heard still holds the one "buy " shows that this drag clicked nothing.
  EXPECT_FLOAT_EQ(list->inner().position().y, caught - 50);
}

TEST_F(TouchTest, AListThatHasJustChangedIsDraggedButNotTapped) {
  const auto list = shop();
  // Gives how far the list went for a finger that moves 50. It is measured at once, without a
  // frame between, so no glide gets into the number.
  const auto drag = [&] {
    const float before = list->inner().position().y;
    swipe({{500, 500}, {500, 530}, {500, 550}});
    return list->inner().position().y - before;
  };
  for (const float seconds : {0.0f, 0.1f, 0.3f}) {
    // Two seconds let the glide from the previous round's drag run out, so that the removal alone
    // can be what silences the tap.
    theStage->step(2);
    // The items after a removed one shift, so a tap could land on a button that wasn't there when
    // the finger was aimed.
    list->removeItem(0);
    theStage->step(seconds);
    EXPECT_EQ(tapped({500, 500}), "") << seconds;
    EXPECT_FLOAT_EQ(drag(), 50) << seconds;
  }
  theStage->step(2);
  swipe({{500, 420}, {500, 460}, {500, 500}, {500, 540}});
  theStage->step(0.1f);  // it glides on by itself
  // A drag that catches a gliding list also moves it by exactly the finger's way. The glide adds
  // nothing.
  EXPECT_FLOAT_EQ(drag(), 50);
  EXPECT_EQ(heard, "");
}

TEST_F(TouchTest, TwoFingersOnAListTapNothing) {
  auto list = shop();
  const auto finger = [&](int id, Touch phase, float y) { theStage->touch(id, phase, pixel({500, y})); };
  const auto tap = [&](int id) {
    finger(id, Touch::Began, 560);
    finger(id, Touch::Ended, 560);
  };
  finger(1, Touch::Began, 420);
  finger(2, Touch::Began, 520);  // the item stays under it, since the list moves with them
  // Both fingers go the same way at the same pace, finger 1 from 420 to 500 and finger 2 from 520
  // to 600, a frame for each move.
  for (const float y : {440, 470, 500}) {
    finger(1, Touch::Moved, y);
    finger(2, Touch::Moved, y + 100);
    theStage->step(1 / 60.0f);
  }
  // A third finger, down and up in one place while the other two hold the list, is no tap either.
  tap(3);
  finger(2, Touch::Ended, 600);
  finger(1, Touch::Ended, 500);
  EXPECT_EQ(heard, "");

  ASSERT_FALSE(theStage->tap("buy")) << "it glides";
  theStage->step(0.1f);
  // This finger stops the glide and stays down. As long as it rests there the tap of another
  // finger is silent, and once it is lifted the same tap counts.
  finger(1, Touch::Began, 420);
  tap(2);
  EXPECT_EQ(heard, "");
  finger(1, Touch::Ended, 420);
  tap(2);
  EXPECT_EQ(heard, "buy ");
}

TEST_F(TouchTest, AFingerThatStopsATurningPageTapsNothing) {
  auto pages = put(PageView::create(), {500, 500}, {400, 400});
  for (const char* name : {"first", "second"}) {
    pages->addPage(Node::create());
    // Each button fills its page, so a tap in the middle would hit one of them wherever the
    // turning page happens to stand.
    button({200, 200}, name, pages->pages().back().get())->setSize({400, 400});
  }
  swipe({{600, 500}, {400, 500}});
  theStage->step(0.1f);
  EXPECT_EQ(tapped({500, 500}), "");
  // The finger that came down during the turn has not kept the second page from arriving.
  theStage->step(1);
  EXPECT_EQ(tapped({500, 500}), "second ");
}

TEST_F(TouchTest, AListTakesOverWhatBeganOnItsButtons) {
  auto list = put(ListView::create(), {500, 500}, {200, 200});
  for (int i = 0; i < 6; ++i) list->addItem(Node::create());
  for (const NodePtr& item : list->items()) item->setSize({200, 100});
  // The items got their sizes after they were added, so the list has to lay them out again.
  list->arrange();
  auto first = button({100, 50}, "first", list->items()[0].get());
  std::vector<Touch> phases;
  first->onTouch([&](Widget&, Touch phase, Vec2) { phases.push_back(phase); });

  // Ten units are too few for the list to take the touch over, so the button gets its click.
  swipe({{500, 550}, {500, 560}});
  EXPECT_EQ(heard, "first ");
  phases.clear();
  const float before = list->inner().position().y;
  // At the first move, of 50, the list takes over, so the button hears Cancelled and not even one
  // Moved. Coming back over the button doesn't return the touch to it. The list ends 580 - 550 =
  // 30 from where it was.
  swipe({{500, 550}, {500, 600}, {500, 630}, {500, 580}});
  EXPECT_EQ(heard, "first ");
  EXPECT_EQ(phases, (std::vector{Touch::Began, Touch::Cancelled}));
  EXPECT_FLOAT_EQ(list->inner().position().y, before + 30);
  theStage->step(5);
  EXPECT_LE(list->inner().position().y, 0);
  // Six items of 100 make 600 in a window of 200, so the inner node may rest between 200 - 600 =
  // -400 and 0.
  EXPECT_GE(list->inner().position().y, -400);
}

TEST_F(TouchTest, AListInAPageTakesOnlyItsOwnDirection) {
  auto pages = put(PageView::create(), {500, 500}, {400, 400});
  auto list = ListView::create({400, 400});
  for (int i = 0; i < 6; ++i) {
    auto item = Node::create();
    item->setSize({400, 100});
    list->addItem(item);
  }
  pages->addPage(list);
  pages->addPage(Node::create());
  const float top = list->inner().position().y;
  swipe({{500, 500}, {500, 600}});
  EXPECT_EQ(pages->currentPage(), 0);
  const float scrolled = list->inner().position().y;
  EXPECT_FLOAT_EQ(scrolled, top + 100);
  // The way is mostly sideways, so the page takes it, and the list ignores even the 20 that the
  // finger drifts upward. No frame has passed since the first swipe, so the list hasn't glided and
  // its position can be compared exactly.
  swipe({{600, 500}, {500, 510}, {400, 520}});
  EXPECT_EQ(pages->currentPage(), 1);
  EXPECT_EQ(list->inner().position().y, scrolled);
  theStage->step(1);
  // A page of 400 in the middle of the screen has its corner at 500 - 200 = 300 both ways, so the
  // second page has come fully to rest.
  EXPECT_EQ(pages->pages()[1]->toScreen({}), (Vec2{300, 300}));
}

TEST_F(TouchTest, AWidgetThatGoesUnderAFingerEndsCleanly) {
  auto widget = button({500, 500}, "bet");
  const auto hide = [&] { widget->setVisible(false); };
  const auto disable = [&] { widget->setEnabled(false); };
  const auto remove = [&] { widget->removeFromParent(); };
  const auto turn = [&] { theStage->setDesignSize({500, 500}, Fit::Width); };
  // Each round takes the button away in one of four ways while the finger is down, and then puts
  // it back before the finger is lifted.
  for (const std::function<void()>& go : {std::function<void()>(hide), {disable}, {remove}, {turn}}) {
    theStage->touch(1, Touch::Began, {500, 500});
    go();
    theStage->step(0.1f);
    // This undoes all four ways alike, whichever was used. The button has to be back in its old
    // place, or the release would miss it anyway and prove nothing.
    widget->setVisible(true);
    widget->setEnabled(true);
    if (!widget->parent()) scene->addChild(widget);
    theStage->setDesignSize({1000, 1000}, Fit::Width);
    theStage->touch(1, Touch::Moved, {500, 500});
    theStage->touch(1, Touch::Ended, {500, 500});
    EXPECT_EQ(heard, "");  // it stands there again, but this is not the press that it was shown for
    EXPECT_EQ(tappedLater({500, 500}), "bet ");
    // The next round again expects to have heard nothing.
    heard.clear();
  }
}

// The handlers here destroy what they run on: the widget, the handler itself and, at the end, the
// whole scene.
TEST_F(TouchTest, AHandlerMayRemoveWhatItRunsOn) {
  struct Screen {
    explicit Screen(Node& parent) {
      auto button = Button::create();
      button->setSize({1000, 1000});
      button->setPosition({500, 500});
      button->onTouch([this, &parent](Widget&, Touch phase, Vec2) {
        // Removes the button at the very start of the touch, so the move and the release that
        // follow find no widget and no click comes.
        if (phase == Touch::Began && removeEarly) parent.removeAllChildren();
      });
      button->onClick([this, &parent](Widget& widget) {
        // Drops the handler while it is running, and the next line removes its widget. Counting a
        // click after that still needs the captured this, so the running handler must outlive
        // both.
        widget.onClick(nullptr);
        parent.removeAllChildren();
        ++clicks;  // what the handler has captured is still there
      });
      parent.addChild(button);
    }
    bool removeEarly = false;
    int clicks = 0;
  };
  auto screen = std::make_unique<Screen>(*scene);
  EXPECT_EQ(scene->children().size(), 1u);
  swipe({{500, 500}});
  EXPECT_EQ(screen->clicks, 1);
  EXPECT_TRUE(scene->children().empty());

  // The new Screen is built before the old one is destroyed. The old button, whose handlers point
  // to the old Screen, left the scene with the click above.
  screen = std::make_unique<Screen>(*scene);
  screen->removeEarly = true;
  theStage->step(1);
  swipe({{500, 500}, {510, 500}});
  EXPECT_EQ(screen->clicks, 0);

  theStage->step(1);
  auto last = button({500, 500}, "scene");
  // Here the scene under the button is replaced from within the button's own click.
  last->onClick([&](Widget&) { theStage->runScene(Node::create()); });
  swipe({{500, 500}});
  EXPECT_NE(theStage->scene(), scene.get());
}

TEST_F(TouchTest, AHandlerMayEndTheTouchThatAListClaims) {
  // A panel that claims any touch with some upward or downward movement and notes the phases it is
  // then given.
  struct List : Panel {
    bool claims(Vec2 way) const override { return way.y != 0; }
    void dragged(Touch phase, Vec2, double) override { phases.push_back(phase); }
    std::vector<Touch> phases;
  };
  const std::function<void(List&)> ends[] = {[&](List&) { theStage->cancelTouches(); },
                                             [](List& list) { list.removeFromParent(); }};
  for (const auto& end : ends) {
    const auto list = put(std::make_shared<List>(), {500, 500}, {200, 200});
    list->setTouchable(true);
    button({100, 100}, "buy", list.get())->onTouch([&](Widget&, Touch phase, Vec2) {
      // The button hears Cancelled because the list is claiming its touch, so end runs in the
      // middle of the claim. Either way the list must still get a closed pair, Began and
      // Cancelled.
      if (phase == Touch::Cancelled) end(*list);
    });
    theStage->step(1);
    swipe({{500, 500}, {500, 600}});
    EXPECT_EQ(list->phases, (std::vector{Touch::Began, Touch::Cancelled}));
    // After cancelTouches the list is still on the scene and would lie under the next round's.
    list->removeFromParent();
  }
}

TEST_F(TouchTest, ASecondFingerDoesNothingToAHeldButton) {
  const auto table = put(Panel::create(), {500, 500}, {1000, 1000});
  // The table takes touches too, so a second finger that the held button turns away could have
  // gone to it.
  table->setTouchable(true);
  button({500, 500}, "bet", table.get());
  button({200, 500}, "fold");
  theStage->touch(1, Touch::Began, {500, 500});
  theStage->touch(2, Touch::Began, {500, 500});
  theStage->touch(2, Touch::Ended, {500, 500});
  EXPECT_EQ(heard, "");
  theStage->touch(3, Touch::Began, {200, 500});
  theStage->touch(3, Touch::Ended, {200, 500});
  // The first press has outlasted both other fingers. Clicks come in the order of release, so
  // "fold" is heard before "bet".
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(heard, "fold bet ");
}

TEST_F(TouchTest, ATapByNameIsWhatAPlayerCouldDo) {
  auto low = button({500, 500}, "low");
  EXPECT_TRUE(theStage->tap("low"));
  EXPECT_FALSE(theStage->tap("nothing"));
  // This button covers the middle of "low" at 500, though not all of it. A tap by name is refused
  // when something else would get it.
  auto high = button({520, 500}, "high");
  EXPECT_FALSE(theStage->tap("low"));
  high->setVisible(false);
  EXPECT_FALSE(theStage->tap("high"));
  EXPECT_TRUE(theStage->tap("low"));
  // At 1200 the button lies beyond the scene, which is 1000 wide, where no finger could reach it.
  low->setPosition({1200, 500});
  EXPECT_FALSE(theStage->tap("low"));
  EXPECT_EQ(heard, "low low ");
}

}  // namespace
}  // namespace tableclient::stage
