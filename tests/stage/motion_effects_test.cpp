// Particles and skeletons: what they draw as time goes on, and what a bad file does.
#include <gtest/gtest.h>

#include <cmath>
#include <sstream>
#include <string>

#include "stage/canvas.h"
#include "stage/files.h"
#include "stage/particles.h"
#include "stage/random.h"
#include "stage/skeleton.h"
#include "stage/stage.h"
#include "support/folder.h"

namespace tableclient::stage {
namespace {

// Keeps what is drawn on it.
class Sheet : public Canvas {
 public:
  float scale() const override { return 1; }
  // Later pictures take their place and opacity from here, as frame is not told them.
  void enter(const Affine& toScreen, float opacity) override {
    place = toScreen;
    alpha = opacity;
  }
  void frame(const Frame& frame, Rect, Color color) override {
    pictures.push_back({place, alpha, frame, color});
  }
  // Neither this nor fill leaves a trace, so an empty sheet means only that no frames and shapes
  // were drawn.
  void part(const Texture&, Rect, Rect, Color) override {}
  void fill(Rect, Color, std::uint8_t) override {}
  // The corners of all batches are strung together, and the order in which they are joined is
  // dropped.
  void shapes(const Texture*, std::span<const Corner> more, std::size_t, bool) override {
    ++batches;
    corners.insert(corners.end(), more.begin(), more.end());
  }
  void pushClip(Rect) override {}
  void popClip() override {}

  struct Picture {
    Affine place;
    float alpha;
    Frame frame;
    Color color;
  };
  Affine place;
  float alpha = 0;
  std::vector<Picture> pictures;
  std::vector<Corner> corners;
  int batches = 0;
};

// Calls the node's draw directly, without the stage, and each time on a fresh sheet, so that
// nothing piles up between two looks. The pointer taken through Open belongs to the class that
// declares draw, so it works on a node that is no Open.
template <class T>
Sheet drawn(const T& node) {
  struct Open : T {  // draw is protected, but a class below may name it
    using T::draw;
  };
  Sheet sheet;
  (node.*&Open::draw)(sheet);
  return sheet;
}

class Effects : public ::testing::Test {
 protected:
  Effects() {
    setSearchPaths({folder.path});
    stage.runScene(scene);
  }
  // The search paths are not part of the fixture and would otherwise still name this test's folder
  // in the next one.
  ~Effects() override { setSearchPaths({}); }

  // Every text goes under the same name, so tests that call this repeatedly count on create
  // reading the file anew.
  const char* file(const std::string& text) {
    folder.Write("effect.txt", text);
    return "effect.txt";
  }

  Folder folder;
  Stage stage{{}};
  NodePtr scene = Node::create();
};

class ParticlesTest : public Effects {
 protected:
  // From keys and their values.
  std::shared_ptr<Particles> make(const char* settings) {
    std::string text = "<?xml version=\"1.0\"?><plist version=\"1.0\"><dict>";
    std::istringstream words(settings);
    // Words are taken in pairs and copied as they are, so values such as nan or 1e30 reach the
    // reader of the file unchanged.
    for (std::string key, value; words >> key >> value;) {
      text += "<key>" + key + "</key><real>" + value + "</real>";
    }
    auto particles = Particles::create(file(text + "</dict></plist>"));
    scene->addChild(particles);
    return particles;
  }
  // A particle has four corners in a row, and the first and third lie opposite each other, so half
  // their sum is its centre.
  static Vec2 middle(const Sheet& sheet, std::size_t particle = 0) {
    return (sheet.corners.at(particle * 4).at + sheet.corners.at(particle * 4 + 2).at) * 0.5f;
  }
};

TEST_F(ParticlesTest, FlyAndFadeAsDescribedInOneBatch) {
  const auto sparks = make(
      "maxParticles 2 particleLifespan 2 duration -1 angle 90 speed 100 gravityx 10 "
      "startParticleSize 20 finishParticleSize 10 startColorRed 1 startColorAlpha 1");
  // Two particles that live 2 seconds make one birth a second, the first after a full second.
  stage.step(1.01f);
  EXPECT_EQ(sparks->count(), 1);  // as many as keep the system full
  stage.step(1);
  EXPECT_EQ(sparks->count(), 2);
  const Sheet sheet = drawn(*sparks);
  EXPECT_EQ(sheet.batches, 1);
  // The first particle is now about 1 second old, half its life. Gravity has moved it by half of
  // 10 times 1 squared, its speed by 100; its size is midway between 20 and 10, and red and
  // opacity have halved.
  EXPECT_NEAR(middle(sheet).x, 5, 0.2f);
  EXPECT_NEAR(middle(sheet).y, 100, 3);
  EXPECT_NEAR(sheet.corners[2].at.x - sheet.corners[1].at.x, 15, 0.2f);
  EXPECT_NEAR(sheet.corners[0].opacity, 128, 3);
  EXPECT_NEAR(sheet.corners[0].color.r, 128, 3);
  sparks->setEmissionRate(0);
  // Without births, the longest life of 2 seconds is over by then.
  stage.step(3);
  EXPECT_EQ(sparks->count(), 0);
}

TEST_F(ParticlesTest, SpiralTowardsTheEmitter) {
  const auto ring = make(
      "maxParticles 1 particleLifespan 4 duration -1 emitterType 1 maxRadius 40 "
      "minRadius 0 rotatePerSecond 90");
  // At its own rate, one in 4 seconds, the particle would be born far too late; now it comes in
  // the first millisecond, and its age at the check is close to 2 seconds.
  ring->setEmissionRate(1000);
  stage.step(0.001f);
  stage.step(2);
  EXPECT_NEAR(middle(drawn(*ring)).x, 20, 0.1f);  // half a turn from where it was born, halfway in
  EXPECT_NEAR(middle(drawn(*ring)).y, 0, 0.1f);
}

TEST_F(ParticlesTest, StayWhereTheyWereBornUnlessTheyAreBound) {
  const auto spark = make("maxParticles 1 particleLifespan 9 duration -1");
  spark->setEmissionRate(1000);
  stage.step(0.1f);
  scene->setRotation(90);
  spark->setPosition({30, 0});
  // The emitter went 30 along the turned scene's axis while the particle stayed at the origin.
  // Seen from the emitter that is 30 back, whatever the rotation.
  const Vec2 free = middle(drawn(*spark));
  EXPECT_NEAR(free.x, -30, 0.01f);
  EXPECT_NEAR(free.y, 0, 0.01f);
  // Bound, it goes along with the emitter, and having no speed it sits right on it.
  spark->setFree(false);
  EXPECT_EQ(middle(drawn(*spark)), Vec2{});
}

TEST_F(ParticlesTest, AreNoMoreThanAFrameCanDraw) {
  const auto sparks = make("maxParticles 100000 particleLifespan 9 duration -1");
  // A hundred times the limit would be born in this second, and the file allows as many.
  sparks->setEmissionRate(100000);
  stage.step(1);
  EXPECT_EQ(sparks->count(), 1000);
}

TEST_F(ParticlesTest, RepeatThemselvesWithTheSeed) {
  const auto run = [&](std::uint32_t seed) {
    // Seeded before the emitter exists, so that whatever it draws comes from the same start.
    seedRandom(seed);
    const auto sparks = make(
        "maxParticles 50 particleLifespan 1 particleLifespanVariance 0.5 duration -1 "
        "angleVariance 180 speed 50 speedVariance 20");
    stage.step(0.7f);
    std::vector<float> places;
    for (const auto& corner : drawn(*sparks).corners) places.push_back(corner.at.x);
    // Left in the scene, it would take random numbers during the next run and change its result.
    sparks->removeFromParent();
    return places;
  };
  // Two empty lists would be equal too. Some 35 births with four corners each give about 140
  // numbers, less those of the few that have died.
  EXPECT_GT(run(1).size(), 100u);
  EXPECT_EQ(run(1), run(1));
  EXPECT_NE(run(1), run(2));
}

TEST_F(ParticlesTest, OfABadFileShowNothingAndStayBounded) {
  // In turn no text, no XML, a list in place of the dictionary, and a key without a value in a
  // file that breaks off.
  for (const char* text :
       {"", "no list", "<plist><array/></plist>", "<plist><dict><key>maxParticles</key></dict>"}) {
    const auto none = Particles::create(file(text));
    scene->addChild(none);
    stage.step(0.1f);
    EXPECT_EQ(drawn(*none).batches, 0) << text;
  }
  EXPECT_EQ(drawn(*Particles::create("nowhere.plist")).batches, 0);
  const auto wild = make(
      "maxParticles 1e30 particleLifespan 1e-30 duration -1 speed nan startColorRed -7 "
      "startColorAlpha inf");
  stage.step(0.1f);
  EXPECT_LE(wild->count(), 1000);
  // Nothing is expected of the picture; drawing such numbers just has to come to an end.
  drawn(*wild);
}

class SkeletonTest : public Effects {
 protected:
  // The arm begins 10 above the body and is turned by 90 degrees, with the hand 5 along it. The
  // hat has no picture, so the hand is the only one drawn. Walk and blink last 1 second and wave
  // half a second, up to their last keys.
  std::shared_ptr<Skeleton> make() {
    auto puppet = Skeleton::create(file(R"({
      "bones": [{"name": "body", "pos": [100, 0]},
                {"name": "arm", "parent": "body", "pos": [0, 10], "rotation": 90}],
      "slots": [{"name": "hand", "bone": "arm", "picture": "open.png", "pos": [0, 5]},
                {"name": "hat", "bone": "body"}],
      "animations": {
        "walk": [{"bone": "body", "pos": [[0, 0, 0], [1, 10, 0]]},
                 {"bone": "arm", "rotation": [[0, 0], [1, 90]]}],
        "wave": [{"bone": "arm", "rotation": [[0, 180], [0.5, 180]]}],
        "blink": [{"slot": "hand", "picture": [[0, "open.png"], [0.5, ""]],
                   "color": [[0, 255, 255, 255, 255], [1, 255, 55, 255, 0]]}]}})"));
    scene->addChild(puppet);
    puppet->onEnd([this](int track, std::string_view animation) {
      ends += std::to_string(track) + std::string(animation) + " ";
    });
    return puppet;
  }
  // The place to which the hand's own origin is drawn; it throws if no picture is there.
  static Vec2 hand(const Skeleton& puppet) { return drawn(puppet).pictures.at(0).place({}); }
  static void expectNear(Vec2 a, Vec2 b) {
    EXPECT_NEAR(a.x, b.x, 0.01f);
    EXPECT_NEAR(a.y, b.y, 0.01f);
  }

  std::string ends;
};

TEST_F(SkeletonTest, PlaysTracksOverEachOtherAndHoldsTheLastPose) {
  const auto puppet = make();
  expectNear(hand(*puppet), {105, 10});  // turned clockwise, the arm points to the right
  EXPECT_TRUE(puppet->play(0, "walk", false));
  // An unknown name is refused and leaves the walk playing, as the next pose shows.
  EXPECT_FALSE(puppet->play(0, "fly", false));
  stage.step(0.5f);
  // Keys replace the pose of the file instead of adding to it: halfway the body is at 5, not 105,
  // and the arm at 45 degrees.
  expectNear(hand(*puppet), {5 + 5 * std::sqrt(0.5f), 10 + 5 * std::sqrt(0.5f)});
  puppet->play(3, "wave", true);
  // The higher track wins only where it has keys. It turns the arm to 180 degrees, so the hand
  // hangs 5 below 10, while the body still follows the walk.
  expectNear(hand(*puppet), {5, 5});
  stage.step(2);
  // The wave has gone round several times by now, but a repeated animation reports no end.
  EXPECT_EQ(ends, "0walk ");
  expectNear(hand(*puppet), {10, 5});
  puppet->clearTracks();
  expectNear(hand(*puppet), {105, 10});
}

TEST_F(SkeletonTest, ChangesPicturesAtTheirKeyAndColoursBetween) {
  const auto puppet = make();
  // 51 of 255 is a fifth. A quarter of the way the key's own opacity is down to three quarters,
  // and together they give 0.15; green has lost a quarter of its 200.
  puppet->setOpacity(51);
  puppet->play(0, "blink", false);
  stage.step(0.25f);
  const auto hand = drawn(*puppet).pictures.at(0);
  EXPECT_NEAR(hand.color.g, 205, 1);
  EXPECT_NEAR(hand.alpha, 0.15f, 0.01f);
  stage.step(0.3f);
  // The empty name at 0.5 takes the picture away, although the colour has not faded out yet.
  EXPECT_TRUE(drawn(*puppet).pictures.empty());
}

TEST_F(SkeletonTest, TakesLongerAtASmallerTimeScale) {
  const auto puppet = make();
  puppet->setTimeScale(0.5f);
  puppet->play(0, "walk", false);
  // At half speed the walk of 1 second takes 2, so 1.9 falls short of the end and 2.1 is past it.
  stage.step(1.9f);
  EXPECT_EQ(ends, "");
  stage.step(0.2f);
  EXPECT_EQ(ends, "0walk ");
}

TEST_F(SkeletonTest, QueuesWithoutLosingTime) {
  const auto puppet = make();
  // On an empty track a queued animation starts at once.
  puppet->queue(0, "walk", true);
  stage.step(1.25f);
  EXPECT_EQ(ends, "");
  // The repeated walk finishes its current round before it gives way, and only then is its end
  // reported.
  puppet->queue(0, "wave", false);
  puppet->queue(0, "walk", false);
  stage.step(1.5f);  // the round's last 0.75 seconds, 0.5 of the wave, 0.25 of the next walk
  EXPECT_EQ(ends, "0walk 0wave ");
  // A quarter of the walk puts the body at 2.5 and the arm at 22.5 degrees.
  EXPECT_NEAR(hand(*puppet).x, 2.5f + 5 * std::sin(22.5f * 3.14159f / 180), 0.05f);
}

TEST_F(SkeletonTest, MayBeReplayedOrRemovedByItsEndHandler) {
  const auto puppet = make();
  int rounds = 0;
  // The handler takes a plain pointer, as a shared one kept inside the puppet would make it own
  // itself.
  puppet->onEnd([&, self = puppet.get()](int, std::string_view) {
    if (++rounds < 3) {
      self->play(0, "wave", false);
    } else {
      // The handler is dropped while it is being called, so it may use its captures no more once
      // this has destroyed them; the order here needs the puppet to see that call through.
      self->onEnd(nullptr);
      self->removeFromParent();
    }
  });
  puppet->play(0, "wave", false);
  stage.step(5);
  EXPECT_EQ(rounds, 3);
  EXPECT_FALSE(puppet->running());
}

TEST_F(SkeletonTest, OfABadFileShowsAndPlaysNothing) {
  // Besides broken text there are bones that are no list, a bone that is its own parent, two keys
  // at the same time, and a position with one number. Most of these still have a picture and an
  // animation that could be taken, so the checks show that one fault makes the whole file count
  // for nothing.
  const char* bad[] = {
      "",
      "[]",
      "{",
      R"({"bones": 3, "slots": [{"name": "s", "picture": "p.png"}], "animations": {"a": []}})",
      R"({"bones": [{"name": "a", "parent": "a"}], "slots": [{"name": "s", "picture": "p.png"}],
                                                   "animations": {"a": []}})",
      R"({"bones": [], "slots": [{"name": "s", "picture": "p.png"}],
                           "animations": {"a": [{"slot": "s", "pos": [[1, 0, 0], [1, 2, 2]]}]}})",
      R"({"bones": [], "slots": [{"name": "s", "picture": "p.png", "pos": [1]}], "animations": {}})"};
  for (const char* text : bad) {
    const auto none = Skeleton::create(file(text));
    scene->addChild(none);
    EXPECT_FALSE(none->play(0, "a", true)) << text;
    stage.step(0.1f);
    EXPECT_TRUE(drawn(*none).pictures.empty()) << text;
  }
}

}  // namespace
}  // namespace tableclient::stage
