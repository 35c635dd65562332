// Who gets a touch, who takes it over, and what happens when widgets go while a finger is on them.
#include "stage/action.h"
#include "widget_fixture.h"

namespace tableclient::stage {
namespace {

class TouchTest : public WidgetTest {
 protected:
  std::shared_ptr<Button> button(Vec2 position, const std::string& name, Node* parent = nullptr) {
    auto result = put(Button::create(), position, {100, 100}, parent);
    result->setName(name);
    result->onClick([this, name](Widget&) { heard += name + " "; });
    return result;
  }
  std::shared_ptr<ListView> shop() {  // each item can be bought
    auto list = put(ListView::create(), {500, 500}, {200, 200});
    for (int i = 0; i < 30; ++i) {
      auto item = Node::create();
      item->setSize({200, 100});
      list->addItem(item);
      button({100, 50}, "buy", item.get());
    }
    return list;
  }
  std::string tapped(Vec2 place) {
    heard.clear();
    swipe({place});
    return heard;
  }
  std::string tappedLater(Vec2 place) {  // by who has seen what has changed
    theStage->step(1);
    return tapped(place);
  }
  std::string heard;
};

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
  high->setSwallow(false);
  EXPECT_EQ(tappedLater({500, 500}), "high low ");
  high->setSwallow(true);
  high->setScale(0);
  EXPECT_EQ(tappedLater({500, 500}), "low ");
}

TEST_F(TouchTest, WhatIsClippedAwayTakesNothing) {
  button({500, 500}, "beneath");
  auto panel = put(Panel::create(), {300, 500}, {300, 300});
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
  swipe({{500, 500}, {700, 500}, {520, 500}});
  EXPECT_EQ(heard, "yes ");
  theStage->touch(1, Touch::Began, {500, 500});
  theStage->touch(1, Touch::Cancelled, {500, 500});
  EXPECT_EQ(heard, "yes ");
}

TEST_F(TouchTest, OnlyAReleaseOnTheWidgetEndsItsTouch) {
  auto widget = button({500, 500}, "ok");
  std::vector<Touch> phases;
  widget->onTouch([&](Widget&, Touch phase, Vec2) { phases.push_back(phase); });
  swipe({{500, 500}, {700, 500}});
  EXPECT_EQ(std::exchange(phases, {}), (std::vector{Touch::Began, Touch::Moved, Touch::EndedElsewhere}));
  swipe({{500, 500}, {700, 500}, {520, 500}});
  EXPECT_EQ(std::exchange(phases, {}), (std::vector{Touch::Began, Touch::Moved, Touch::Moved, Touch::Ended}));

  theStage->touch(1, Touch::Began, {500, 500});
  widget->removeFromParent();
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(phases, (std::vector{Touch::Began, Touch::Cancelled}));
}

TEST_F(TouchTest, ATouchWhoseEndIsLostIsCancelled) {
  auto widget = button({500, 500}, "ok");
  std::vector<Touch> phases;
  widget->onTouch([&](Widget&, Touch phase, Vec2) { phases.push_back(phase); });
  theStage->touch(1, Touch::Began, {500, 500});
  theStage->touch(1, Touch::Began, {900, 900});  // the same finger, and no release between
  EXPECT_EQ(std::exchange(phases, {}), (std::vector{Touch::Began, Touch::Cancelled}));

  theStage->touch(1, Touch::Began, {500, 500});
  theStage->cancelTouches();
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(phases, (std::vector{Touch::Began, Touch::Cancelled}));
  EXPECT_EQ(heard, "");
}

TEST_F(TouchTest, AFingerThatStopsAGlidingListTapsNothing) {
  auto list = shop();
  list->scrollTo(0, 50);
  swipe({{500, 420}, {500, 460}, {500, 500}, {500, 540}});
  theStage->step(0.1f);
  const float gliding = list->inner().position().y;
  theStage->step(0.1f);
  ASSERT_GT(list->inner().position().y, gliding + 50);

  const float stopped = list->inner().position().y;
  EXPECT_FALSE(theStage->tap("buy"));
  EXPECT_EQ(tapped({500, 500}), "");
  theStage->step(1);
  EXPECT_EQ(list->inner().position().y, stopped);
  EXPECT_EQ(tapped({500, 500}), "buy ");

  list->scrollTo(0, 0, 1);
  theStage->step(0.1f);
  swipe({{500, 500}, {500, 470}, {500, 450}});  // it can go on from where it stopped the list
  EXPECT_EQ(heard, "buy ");
  EXPECT_NE(list->inner().position().y, stopped);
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
  for (const float y : {440, 470, 500}) {
    finger(1, Touch::Moved, y);
    finger(2, Touch::Moved, y + 100);
    theStage->step(1 / 60.0f);
  }
  tap(3);
  finger(2, Touch::Ended, 600);
  finger(1, Touch::Ended, 500);
  EXPECT_EQ(heard, "");

  ASSERT_FALSE(theStage->tap("buy")) << "it glides";
  list->scrollTo(0, 0, 1);
  theStage->step(0.1f);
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
    button({200, 200}, name, pages->pages().back().get())->setSize({400, 400});
  }
  swipe({{600, 500}, {400, 500}});
  theStage->step(0.1f);
  EXPECT_EQ(tapped({500, 500}), "");
  theStage->step(1);
  EXPECT_EQ(tapped({500, 500}), "second ");
}

// A dialog over a table that has long been there. A finger that comes down later than the others were, and at
// another place, is the next tap of a player who has looked.
class SeenTest : public TouchTest {
 protected:
  SeenTest() {
    button({500, 500}, "bet");
    button({800, 500}, "fold");
    dialog->setSize({1000, 1000});
    button({500, 500}, "yes", dialog.get());
    wait(1);
  }
  void open(float readingTime = 0.4f) {
    scene->addChild(dialog);
    dialog->hearAfter(readingTime);
  }
  void close() {
    dialog->hearNothing();
    dialog->removeFromParent();
  }
  void wait(float seconds) {  // on a fast display
    for (int frame = 0; frame < seconds * 120; ++frame) theStage->step(1 / 120.0f);
  }
  const NodePtr dialog = Node::create();
};

TEST_F(SeenTest, WhatOpensIsNotTappedBeforeAPersonHasReadIt) {
  for (const float readingTime : {0.4f, 0.2f}) {
    open(readingTime);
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
  theStage->touch(1, Touch::Began, {500, 500});
  wait(1);
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(heard, "");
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
  wait(0.2f);
  EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, WhatShowsOrHidesItselfIsNewToTheFinger) {
  const NodePtr panel = Node::create();
  scene->addChild(panel);
  button({500, 500}, "raise", panel.get());
  wait(1);
  for (const char* next : {"bet ", "raise "}) {
    panel->setVisible(!panel->visible());
    EXPECT_EQ(tapped({500, 500}), "");
    wait(0.3f);
    EXPECT_EQ(tapped({500, 500}), "") << next;
    EXPECT_EQ(tapped({800, 500}), "fold ") << "it has long been seen";
    wait(0.15f);
    EXPECT_EQ(tapped({500, 500}), next);
    wait(1);
  }
  panel->setVisible(false);  // a redraw
  panel->setVisible(true);
  EXPECT_EQ(tapped({500, 500}), "raise ");
}

TEST_F(SeenTest, WhatComesWhereNothingAnsweredIsHeardAtOnce) {
  put(Panel::create(), {500, 800}, {400, 200})->setTouchable(true);
  wait(1);
  button({500, 800}, "deal");
  wait(0.02f);
  EXPECT_EQ(tapped({500, 800}), "deal ");
}

TEST_F(SeenTest, NobodySeesWhatGoesWithinTheFrame) {
  open();
  close();
  wait(0.1f);
  EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, AFingerMayHaveBeenForAllThatLayThereAMomentAgo) {
  const auto raise = button({500, 500}, "raise");
  wait(0.3f);
  raise->setVisible(false);
  EXPECT_EQ(tapped({500, 500}), "");
  wait(0.3f);
  EXPECT_EQ(tapped({500, 500}), "");
  wait(0.15f);
  EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, AfterATurnEverythingIsNew) {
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
  float to = 0;
  button({500, 800}, "")->onClick([&](Widget&) {
    drawer->setX(drawer->position().x + 1);
    drawer->run(moveTo(0.2f, {std::exchange(to, -1000.0f), 0}));
  });
  wait(1);
  for (const char* expected : {"row ", "bet "}) {
    tapped({500, 800});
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
  EXPECT_EQ(tapped({500, 800}), "");
  EXPECT_EQ(tapped({800, 800}), "deal ");
}

TEST_F(SeenTest, TwoTapsOnNeighboursAreForBoth) {
  button({600, 500}, "next");
  wait(1);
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
    if (!isAtRest) other->run(moveTo(9, {300, 200}));
    for (const float seconds : {0.0f, 0.05f}) {  // that the panel needs to leave
      wait(1);
      tapped({500, 800});
      wait(1);
      seconds > 0 ? panel->run(moveTo(seconds, {1000, 0})) : panel->setPosition({1000, 0});
      wait(0.1f);
      EXPECT_EQ(tapped({500, 500}), "") << isAtRest << seconds;
    }
  }
}

TEST_F(SeenTest, WhatChangesBeneathADialogTakesNothingFromIt) {
  Node& bet = *scene->find("bet");
  open(0.2f);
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
  dialog->hearNothing();  // it may still slide out
  wait(1);
  EXPECT_EQ(tapped({500, 500}), "");
}

TEST_F(SeenTest, ASecondTapIsForTheSameButton) {
  const auto over = button({500, 500}, "");
  wait(1);
  const auto hide = [&] { over->setVisible(false); };
  const auto disable = [&] { over->setEnabled(false); };
  const auto remove = [&] { over->removeFromParent(); };
  const auto cover = [&] { open(0); };
  for (const std::function<void()>& change : {std::function<void()>(hide), {disable}, {cover}, {remove}}) {
    over->onClick([&](Widget&) { heard += "once "; });
    EXPECT_EQ(tapped({500, 500}), "once ");
    EXPECT_EQ(tapped({500, 500}), "once ");
    change();
    wait(0.3f);
    EXPECT_EQ(tapped({520, 480}), "");
    EXPECT_EQ(tapped({800, 500}), "fold ");
    wait(0.15f);
    EXPECT_NE(tapped({500, 500}), "");
    over->setVisible(true);
    over->setEnabled(true);
    if (dialog->running()) close();
    wait(1);
  }
}

TEST_F(SeenTest, WhatLetsTouchesThroughHasCoveredNothing) {
  const auto over = button({500, 500}, "");
  over->setSwallow(false);
  over->onClick([&](Widget&) { over->setEnabled(false); });
  for (int time = 0; time < 2; ++time) EXPECT_EQ(tapped({500, 500}), "bet ");
}

TEST_F(SeenTest, WhatFollowsAFingerCoversNothingWhereItIsDropped) {
  const auto card = button({200, 500}, "card");
  card->onTouch([&](Widget&, Touch phase, Vec2 at) {
    card->setPosition(phase == Touch::Moved ? at : Vec2{500, 620});  // it glides to its row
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
  EXPECT_EQ(heard, "yes bet ");
}

TEST_F(TouchTest, AListTakesOverWhatBeganOnItsButtons) {
  auto list = put(ListView::create(), {500, 500}, {200, 200});
  for (int i = 0; i < 6; ++i) list->addItem(Node::create());
  for (const NodePtr& item : list->items()) item->setSize({200, 100});
  list->arrange();
  auto first = button({100, 50}, "first", list->items()[0].get());
  std::vector<Touch> phases;
  first->onTouch([&](Widget&, Touch phase, Vec2) { phases.push_back(phase); });

  swipe({{500, 550}, {500, 560}});
  EXPECT_EQ(heard, "first ");
  phases.clear();
  const float before = list->inner().position().y;
  swipe({{500, 550}, {500, 600}, {500, 630}, {500, 580}});
  EXPECT_EQ(heard, "first ");
  EXPECT_EQ(phases, (std::vector{Touch::Began, Touch::Cancelled}));
  EXPECT_FLOAT_EQ(list->inner().position().y, before + 30);
  theStage->step(5);
  EXPECT_LE(list->inner().position().y, 0);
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
  swipe({{500, 500}, {500, 600}});
  EXPECT_EQ(pages->currentPage(), 0);
  const float scrolled = list->inner().position().y;
  swipe({{600, 500}, {500, 510}, {400, 520}});
  EXPECT_EQ(pages->currentPage(), 1);
  EXPECT_EQ(list->inner().position().y, scrolled);
  theStage->step(1);
  EXPECT_EQ(pages->pages()[1]->toScreen({}), (Vec2{300, 300}));
}

TEST_F(TouchTest, AWidgetThatGoesUnderAFingerEndsCleanly) {
  auto widget = button({500, 500}, "bet");
  const auto hide = [&] { widget->setVisible(false); };
  const auto disable = [&] { widget->setEnabled(false); };
  const auto remove = [&] { widget->removeFromParent(); };
  const auto turn = [&] { theStage->setDesignSize({500, 500}, Fit::Width); };
  for (const std::function<void()>& go : {std::function<void()>(hide), {disable}, {remove}, {turn}}) {
    theStage->touch(1, Touch::Began, {500, 500});
    go();
    theStage->step(0.1f);
    widget->setVisible(true);
    widget->setEnabled(true);
    if (!widget->parent()) scene->addChild(widget);
    theStage->setDesignSize({1000, 1000}, Fit::Width);
    theStage->touch(1, Touch::Moved, {500, 500});
    theStage->touch(1, Touch::Ended, {500, 500});
    EXPECT_EQ(heard, "");  // it stands there again, but this is not the press that it was shown for
    EXPECT_EQ(tappedLater({500, 500}), "bet ");
    heard.clear();
  }
}

TEST_F(TouchTest, AHandlerMayRemoveWhatItRunsOn) {
  struct Screen {
    explicit Screen(Node& parent, std::weak_ptr<Screen>& self) {
      auto button = Button::create();
      button->setSize({1000, 1000});
      button->setPosition({500, 500});
      button->onTouch([this, &parent](Widget&, Touch phase, Vec2) {
        if (phase == Touch::Began && removeEarly) parent.removeAllChildren();
      });
      button->onClick([this, &parent, &self](Widget& widget) {
        widget.onClick(nullptr);
        parent.removeAllChildren();
        EXPECT_FALSE(self.expired());
        ++clicks;
      });
      parent.addChild(button);
    }
    bool removeEarly = false;
    int clicks = 0;
  };
  std::weak_ptr<Screen> self;
  auto screen = std::make_shared<Screen>(*scene, self);
  self = screen;
  EXPECT_EQ(scene->children().size(), 1u);
  swipe({{500, 500}});
  EXPECT_EQ(screen->clicks, 1);
  EXPECT_TRUE(scene->children().empty());

  screen = std::make_shared<Screen>(*scene, self);
  screen->removeEarly = true;
  theStage->step(1);
  swipe({{500, 500}, {510, 500}});
  EXPECT_EQ(screen->clicks, 0);

  theStage->step(1);
  auto last = button({500, 500}, "scene");
  last->onClick([&](Widget&) { theStage->runScene(Node::create()); });
  swipe({{500, 500}});
  EXPECT_NE(theStage->scene(), scene.get());
}

TEST_F(TouchTest, ASecondFingerDoesNothingToAHeldButton) {
  const auto table = put(Panel::create(), {500, 500}, {1000, 1000});
  table->setTouchable(true);
  button({500, 500}, "bet", table.get());
  button({200, 500}, "fold");
  theStage->touch(1, Touch::Began, {500, 500});
  theStage->touch(2, Touch::Began, {500, 500});
  theStage->touch(2, Touch::Ended, {500, 500});
  EXPECT_EQ(heard, "");
  theStage->touch(3, Touch::Began, {200, 500});
  theStage->touch(3, Touch::Ended, {200, 500});
  theStage->touch(1, Touch::Ended, {500, 500});
  EXPECT_EQ(heard, "fold bet ");
}

TEST_F(TouchTest, ATapByNameIsWhatAPlayerCouldDo) {
  auto low = button({500, 500}, "low");
  EXPECT_TRUE(theStage->tap("low"));
  EXPECT_FALSE(theStage->tap("nothing"));
  auto high = button({520, 500}, "high");
  EXPECT_FALSE(theStage->tap("low"));
  high->setVisible(false);
  EXPECT_FALSE(theStage->tap("high"));
  EXPECT_TRUE(theStage->tap("low"));
  low->setPosition({1200, 500});
  EXPECT_FALSE(theStage->tap("low"));
  EXPECT_EQ(heard, "low low ");
}

}  // namespace
}  // namespace tableclient::stage
