// Actions alone and in chains: what they do to their node, in time, and what stops them.
#include "stage/action.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

#include "stage/retire.h"
#include "stage/runner.h"
#include "stage/sprite.h"
#include "stage/stage.h"

namespace tableclient::stage {
namespace {

// Puts one node into a running scene, starts actions on it, moves time on by hand and compares
// what became of the node. Tests build chains from actions and from note, whose letters gather in
// notes, so that one string tells which callbacks ran and in what order. Time passes only through
// step, which advances the actions and then frees the nodes that were taken away meanwhile.
class Actions : public ::testing::Test {
 protected:
  Actions() {
    stage.runScene(scene);
    scene->addChild(node);
  }
  // Removed nodes stay alive until releaseRetired, so it must come after the actions have run; the
  // test of a node that removes itself relies on it.
  void step(float seconds) {  // in one piece: Stage::step would cut it into frames
    runner::step(seconds);
    releaseRetired();
  }
  // The action keeps the pointer and reads the word only when it runs, so pass string literals or
  // text that lives as long.
  ActionPtr note(const char* word) {
    return call([this, word] { notes += word; });
  }

  Stage stage{{}};
  NodePtr scene = Node::create();
  NodePtr node = Node::create();
  std::string notes;
};

// Half the time to the power of 2 is a quarter of the way, hence 25. The end must be exactly 100,
// and the note follows in the same step.
TEST_F(Actions, EaseInByAPowerOfTheTimeAndEndOnTime) {
  node->run(sequence(easeIn(2, moveTo(1, {100, 0})), note("landed")));
  step(0.5f);
  EXPECT_FLOAT_EQ(node->position().x, 25);
  step(0.5f);
  EXPECT_EQ(node->position().x, 100);
  EXPECT_EQ(notes, "landed");
}

TEST_F(Actions, KeepTheClocksTimeWhateverTheFrameRate) {
  // One step of 2 seconds must carry its rest through the whole chain: 0.3 for the first move, 3
  // times 0.3 for the rounds, 0.8 for the last move. That makes x 30 + 80 and y 3 times 10. All
  // three frame lengths add up to 2 without rounding.
  for (const float frame : {2.0f, 0.25f, 0.0625f}) {
    node->setPosition({});
    node->run(sequence(moveBy(0.3f, {30, 0}), repeat(3, sequence(moveBy(0.2f, {0, 10}), delay(0.1f))),
                       moveBy(1, {100, 0})));
    for (float time = 0; time < 2; time += frame) step(frame);  // 0.8 of the last move's second
    EXPECT_NEAR(node->position().x, 110, 0.01f) << frame;
    EXPECT_NEAR(node->position().y, 30, 0.01f) << frame;
    // The last move still has 0.2 seconds to go and would push the node on in the next round.
    node->stopActions();
  }
}

TEST_F(Actions, OfNoLengthAreDoneInTheFirstStep) {
  node->run(sequence(moveTo(0, {3, 4}), moveBy(0, {1, 1}), rotateTo(0, 30), rotateBy(0, 15), scaleTo(0, 2, 3),
                     fadeTo(0, 7), orbit(0, 90, -30), hide(), delay(0), sequence(std::vector<ActionPtr>{}),
                     repeat(0, note("never")), repeat(2, note("x")), together(note("a"), note("b")),
                     note("!")));
  // Even a step of zero seconds goes through the whole chain, each action building on the one
  // before: 30 and 15 degrees make 45, a turn of 90 less 30 makes 60.
  step(0);
  EXPECT_EQ(node->position(), (Vec2{4, 5}));
  EXPECT_EQ(node->rotation(), 45);
  EXPECT_EQ(node->scaleX(), 2);
  EXPECT_EQ(node->scaleY(), 3);
  EXPECT_EQ(node->opacity(), 7);
  EXPECT_EQ(node->turn(), 60);
  EXPECT_FALSE(node->visible());
  EXPECT_EQ(notes, "xxab!");
  EXPECT_FALSE(node->hasAction(0));
}

// Such a round uses up no time, so without this limit a single step would never return.
TEST_F(Actions, AnEndlessOneOfNoLengthTakesOneRoundAStep) {
  node->run(forever(note("x")));
  step(1);
  step(1);
  EXPECT_EQ(notes, "xx");
}

TEST_F(Actions, AnEndlessOneMakesUpEveryRoundOfALongStep) {
  node->run(forever(sequence(delay(0.25f), note("x"))));
  // 1.1 seconds hold four rounds of 0.25 and leave 0.1, which with the next 0.2 completes a fifth.
  step(1.1f);
  EXPECT_EQ(notes, "xxxx");
  step(0.2f);
  EXPECT_EQ(notes, "xxxxx");
}

TEST_F(Actions, TogetherEndsWithItsLongestAndHandsOnTheRest) {
  node->run(sequence(together(moveBy(0.5f, {5, 0}), rotateBy(1, 90)), fadeTo(1, 55)));
  step(0.75f);
  EXPECT_EQ(node->position(), (Vec2{5, 0}));
  EXPECT_EQ(node->rotation(), 67.5f);
  // The first 0.25 ends the turn, and the other 0.5 goes to the fade: halfway from 255 to 55 is
  // 155.
  step(0.75f);
  EXPECT_EQ(node->opacity(), 155);
}

// Whatever a callback takes away stops at once, the rest of its own chain too.
TEST_F(Actions, StopFromInsideTheirOwnCallback) {
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"node", [this] { node->removeFromParent(); }},
      {"parent", [this] { scene->removeAllChildren(); }},
      {"scene", [this] { stage.runScene(Node::create()); }},
      {"tag", [this] { node->stopAction(5); }},
      {"all", [this] { node->stopActions(); }},
      {"anew", [this] {
         node->stopAction(5);
         // The new action bears the tag of the one that is just running, and the end of the old
         // one must not take it along.
         node->run(note("new"), 5);
       }}};
  // Some ways leave the node or the scene detached, so each round puts both back first.
  for (const auto& [name, way] : ways) {
    stage.runScene(scene);
    scene->addChild(node);
    notes.clear();
    // The callback lies inside every kind of wrapper, and each has something to do after it. A
    // dash in notes shows that one of them went on after the stop.
    const auto wrapped = [&](ActionPtr action) {
      return forever(sequence(together(on(Node::create(), std::move(action)), note("-")), note("-")));
    };
    node->run(wrapped(call(way)), 5);
    step(1);
    // This holds for the action started anew as well: it waits for the next step.
    EXPECT_EQ(notes, "") << name;
    step(1);
    EXPECT_EQ(notes, std::string(name) == "anew" ? "new" : "") << name;
    EXPECT_FALSE(node->hasAction(5)) << name;
  }
}

TEST_F(Actions, StopWithWhateverAnotherNodesCallbackRemoves) {
  const NodePtr other = Node::create();
  scene->addChild(other);
  // Both actions are due in the same step, and this one, started first, removes the other node
  // before its turn comes.
  node->run(call([&] { other->removeFromParent(); }));
  other->run(note("other"));
  step(1);
  EXPECT_EQ(notes, "");
}

TEST_F(Actions, GoOnWhileHiddenAndWaitOutsideTheScene) {
  node->setVisible(false);
  node->run(moveBy(1, {10, 0}));
  const NodePtr group = Node::create();
  const NodePtr card = Node::create();
  card->run(moveBy(1, {10, 0}));
  group->addChild(card);
  step(0.5f);
  EXPECT_EQ(node->position().x, 5);
  // The card has a parent, but that one is not in the scene yet, so its time stands still and
  // loses nothing.
  EXPECT_EQ(card->position().x, 0);
  scene->addChild(group);
  step(0.5f);
  EXPECT_EQ(card->position().x, 5);
  scene->addChild(card);  // from one parent to another, in flight
  step(0.5f);
  EXPECT_EQ(card->position().x, 10);
}

TEST_F(Actions, BegunInAStepMoveFromTheNextOneOn) {
  const NodePtr later = Node::create();
  scene->addChild(later);
  // One of the two nodes is in the middle of its turn, the other was added after it; neither may
  // use up any of the current step.
  node->run(call([&] {
    for (const NodePtr& each : {node, later}) each->run(moveBy(1, {10, 0}));
  }));
  step(0.5f);
  EXPECT_EQ(later->position().x, 0);
  EXPECT_EQ(node->position().x, 0);
  step(0.5f);
  EXPECT_EQ(later->position().x, 5);
  EXPECT_EQ(node->position().x, 5);
}

// The tags are out of order on purpose, so that sorting by them would show. Those that end at
// once, a and c, must not upset the order of the two that remain for e and f.
TEST_F(Actions, OfOneNodeRunInTheOrderInWhichTheyWereStarted) {
  node->run(note("a"), 2);
  node->run(sequence(note("b"), delay(0.5f), note("e")), 1);
  node->run(note("c"), 3);
  node->run(sequence(note("d"), delay(0.5f), note("f")), 0);
  step(0.1f);
  step(0.5f);
  EXPECT_EQ(notes, "abcdef");
}

// The exception must not leave step, and it costs neither the rest of its chain nor the node's
// other action.
TEST_F(Actions, SurviveACallbackThatFails) {
  node->run(sequence(call([] { throw std::runtime_error("on purpose"); }), note("a")));
  node->run(note("b"));
  step(1);
  EXPECT_EQ(notes, "ab");
}

TEST_F(Actions, AimedAtAnotherNodeEndWithTheirOwn) {
  const NodePtr other = Node::create();
  node->run(on(other, moveBy(1, {10, 0})));
  step(0.5f);
  // The action belongs to the node that runs it, so the other one stays at half its way although
  // it is still there.
  node->removeFromParent();
  step(0.5f);
  EXPECT_EQ(other->position().x, 5);
}

TEST_F(Actions, MovesByAWayAddUp) {
  node->run(moveBy(1, {10, 0}));
  node->run(moveBy(1, {0, 20}));
  step(0.5f);
  // A move adds its share in each step instead of setting a place counted from its start, so 100
  // gains the remaining 5.
  node->setX(100);
  step(0.5f);
  EXPECT_EQ(node->position(), (Vec2{105, 20}));
}

TEST_F(Actions, RemovingItselfFreesTheNodeAfterTheFrame) {
  scene->addChild(Node::create(), 0, 9);
  // A plain pointer, for a shared one would keep the node alive and spoil the check. It must not
  // be used after the step.
  Node* flying = scene->childByTag(9);
  const std::weak_ptr<Node> gone = flying->weak_from_this();
  flying->run(sequence(moveTo(0.1f, {1, 1}), removeSelf(), note("never")));
  step(1);
  EXPECT_TRUE(gone.expired());
  EXPECT_EQ(notes, "");
}

TEST_F(Actions, ShowFramesAndFillRings) {
  const auto sprite = Sprite::create();
  const auto image = Image::create();
  const auto ring = std::make_shared<ProgressRing>();
  Animation animation{.frames = std::vector<Frame>(3), .secondsPerFrame = 0.1f, .loops = 2};
  // The widths 1, 2 and 3 serve as names by which the frames are told apart below.
  for (float width = 0; Frame & frame : animation.frames) frame.size = {++width, 1};
  ring->setPercent(80);
  for (const NodePtr& each : {NodePtr(sprite), NodePtr(image), NodePtr(ring)}) scene->addChild(each);
  sprite->run(sequence(animate(animation), hide()));
  image->run(animate(animation));
  ring->run(progressTo(0.8f, 0));
  std::string shown;
  for (int i = 0; i < 7; ++i) {
    // The step of zero length shows the first frame at once. Six more make 0.6 seconds, just the
    // two loops of three frames, and the last frame stays. The ring has then lost 60 of its 80
    // percent.
    step(i == 0 ? 0 : 0.1f);
    shown += std::to_string(static_cast<int>(sprite->frame().size.width));
    EXPECT_EQ(sprite->frame().size, image->frame().size);
  }
  EXPECT_EQ(shown, "1231233");
  EXPECT_FALSE(sprite->visible());
  EXPECT_NEAR(ring->percent(), 20, 0.01f);
}

}  // namespace
}  // namespace tableclient::stage
