// Glyphs: their widths, where they are drawn, and UTF-8.
#include <string>

#include "draw_fixture.h"
#include "stage/font.h"
#include "stage/layout.h"

namespace tableclient {

using namespace stage;

namespace {

class Line : public Node {
 public:
  // These fields are written directly, which tells the painter nothing. After a first look, a test
  // must also call a setter of the node, such as setX() or setColor(), or the old picture stays.
  std::string text;
  float size = 40;
  float outline = 0;

 protected:
  void draw(Canvas& canvas) const override { Font({}, size).draw(canvas, text, {20, 40}, color(), outline); }
};

class TextDrawTest : public DrawTest {
 protected:
  TextDrawTest() {
    start({400, 100});
    scene->addChild(line);
  }
  // The box round all that is lit.
  SDL_Rect lit() {
    look();
    // Starts empty, and SDL_UnionRect takes the other rectangle whole when one is empty. A black
    // screen gives a box of no width.
    SDL_Rect box{};
    for (int y = 0; y < picture->h; ++y) {
      for (int x = 0; x < picture->w; ++x) {
        const SDL_Rect pixel{x, y, 1, 1};
        if (at(x, y) != 0) SDL_UnionRect(&box, &pixel, &box);
      }
    }
    return box;
  }
  std::shared_ptr<Line> line = std::make_shared<Line>();
};

TEST_F(TextDrawTest, ALineIsAsWideAsItSays) {
  for (const char* text : {"HOLDEM", "下注筹码", "コール", "AÇÃO"}) {
    line->text = text;
    // Switches between 0 and 1; the one unit is well within the tolerance for box.x below.
    line->setX(line->position().x == 0 ? 1 : 0);  // so that it is drawn anew
    const SDL_Rect box = lit();
    const float width = Font({}, line->size).width(text);
    EXPECT_NEAR(static_cast<float>(box.w), width, 12) << text;
    EXPECT_NEAR(box.x, 20, 7) << text;
    EXPECT_GT(box.h, 25) << text;
  }
}

TEST_F(TextDrawTest, LettersStandOnTheBaseline) {
  line->text = "HEH";
  const SDL_Rect box = lit();
  // The baseline is 40 units above the bottom of a 100 pixel frame, so the letters end at row 60.
  // H and E have flat feet, so nothing hangs below it.
  EXPECT_EQ(box.y + box.h, 60);
  line->outline = 3;
  line->setColor({255, 0, 0});
  const SDL_Rect thick = lit();
  // An outline of 3 adds 3 on each side: the box starts 3 earlier and grows by 6 both ways.
  EXPECT_NEAR(thick.x, box.x - 3, 1);
  EXPECT_NEAR(thick.w, box.w + 6, 2);
  EXPECT_NEAR(thick.h, box.h + 6, 2);
}

TEST_F(TextDrawTest, WidthsDoNotDependOnTheFrame) {
  const float before = Font({}, 17).width("1,234 筹码");
  line->text = "1";
  look();
  theStage->setFrameSize({40, 10});
  look();
  // Exact equality is meant: a frame ten times smaller must not shift a width by rounding, or
  // lines would break differently after a resize.
  EXPECT_EQ(Font({}, 17).width("1,234 筹码"), before);
  EXPECT_FLOAT_EQ(Font({}, 34).width("1,234 筹码"), 2 * before);
}

TEST(Utf8, BadBytesAreTakenOneByOne) {
  // Takes characters off the front until nothing is left, so takeCharacter() has to consume at
  // least one byte even of bad input.
  const auto decode = [](std::string_view text) {
    std::u32string all;
    while (!text.empty()) all += takeCharacter(text);
    return all;
  };
  EXPECT_EQ(decode("aé注🂡"), U"aé注🂡");
  // These are the first two bytes of a three-byte character, and each gives its own replacement
  // mark.
  EXPECT_EQ(decode("\xe6\xb3"), U"\uFFFD\uFFFD");
  // The literal is split because a hex escape takes in every hex digit that follows, and a is one.
  EXPECT_EQ(decode("\xff"
                   "a\x80"),
            U"\uFFFDa\uFFFD");
  // A lead byte without its follower must not swallow the bracket after it.
  EXPECT_EQ(decode("\xc3("), U"\uFFFD(");
}

// The picture holds two cells of 10 by 10 starting at 4, so 4 is red and 5 is blue. For 5964 the 9
// and the 6 fall beyond the cells but still take up their width, which puts the red 4 at x 30 to
// 40.
TEST_F(DrawTest, PictureDigitsAreCutByTheirCodeAndOthersLeaveAGap) {
  write("digits.svg",
        "<svg width='20' height='10'><rect width='10' height='10' fill='#ff0000'/>"
        "<rect x='10' width='10' height='10' fill='#0000ff'/></svg>");
  write("digits.xml",
        R"(<Layout><Digits src="digits.png" glyph="10 10" first="4" text="5964" anchor="0 0"/></Layout>)");
  scene->addChild(stage::loadLayout("digits").root);
  look();
  EXPECT_EQ((std::vector{at(5, 95), at(15, 95), at(25, 95), at(35, 95), at(45, 95)}),
            (std::vector{Blue, Black, Black, Red, Black}));
}

}  // namespace

}  // namespace tableclient
