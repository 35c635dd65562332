// Pictures: where they come from, how they lie in their sheets, and what survives a purge.
#include <array>
#include <chrono>
#include <cmath>
#include <random>
#include <string>
#include <vector>

#include <malloc.h>

#include "draw_fixture.h"
#include "stage/atlas.h"
#include "stage/sprite.h"
#include "stage/widget.h"

namespace tableclient {

using namespace stage;

namespace {

// From the colour of each pixel, as 0xrrggbb.
template <class Color>
Frame paintedFrame(int width, int height, const Color& colorAt) {
  std::vector<std::uint8_t> pixels;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const int color = colorAt(x, y);
      // The cast keeps the low byte of each shifted value, and 255 makes the pixel opaque.
      for (const int part : {color >> 16, color >> 8, color, 255})
        pixels.push_back(static_cast<std::uint8_t>(part));
    }
  }
  return makeFrame(width, height, pixels.data());
}

Frame greyFrame(int side, int grey) {
  // Repeats the grey in all three colours: 5 becomes 0x050505.
  return paintedFrame(side, side, [=](int, int) { return grey * 0x010101; });
}

TEST_F(DrawTest, ADrawingServesForThePictureAndIsSharpAtTheFramesScale) {
  // Four stripes, one unit wide each.
  write("stripes.svg",
        "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 4 4'><path d='M0 0h1v4h-1z' fill='#f00'/>"
        "<path d='M2 0h1v4h-1z' fill='#00f'/></svg>");
  theStage->setDesignSize({4, 4}, Fit::Height);  // 25 pixels a unit
  // There is only stripes.svg, so the name of the picture has to lead to the drawing.
  const auto sprite = Sprite::create("stripes.png");
  EXPECT_EQ(sprite->size(), (Size{4, 4}));
  sprite->setPosition({2, 2});
  scene->addChild(sprite);
  look();
  // The stripes change at the pixels 25, 50 and 75. The places lie two pixels beside such a line,
  // where a picture of 4 x 4 pixels scaled up would be blurred.
  EXPECT_EQ(at(23, 50), Red);
  EXPECT_EQ(at(27, 50), Black);
  EXPECT_EQ(at(48, 50), Black);
  EXPECT_EQ(at(52, 50), Blue);
}

TEST_F(DrawTest, ANinePatchKeepsItsColourWhereItsMiddleIsThinnerThanAPixel) {
  paint("pill.svg", 90, 90, "#f00");
  theStage->setDesignSize({250, 250}, Fit::Height);  // 0.4 pixels a unit
  const auto image = Image::create("pill.png");
  // The middle is 2 units wide and so 0.8 pixels at this scale. Rounded down to nothing, it would
  // leave a gap where it should be stretched.
  image->setNinePatch(Rect{{44, 45}, {2, 2}});
  image->setSize({150, 90});
  image->setPosition({125, 125});
  scene->addChild(image);
  look();
  // The image is 60 x 36 pixels around the middle of the screen, so these rows lie within it and
  // cross the stretched part.
  for (int y = 35; y < 65; ++y) EXPECT_EQ(at(50, y), Red) << y;
}

TEST_F(DrawTest, AMissingPictureIsAPanelAndSaidOnce) {
  const auto sprite = Sprite::create("none.png");
  Sprite::create("none.png");
  EXPECT_EQ(logged.size(), 1u);
  sprite->setSize({40, 40});
  scene->addChild(sprite);
  // The panel has its middle in the lower left corner, so it shows 20 pixels each way: (10, 90) is
  // inside, (30, 90) outside.
  look();
  EXPECT_NE(at(10, 90), Black);
  EXPECT_EQ(at(30, 90), Black);
}

// A sheet of 8 x 8 pixels with two frames of the same picture, red left and green right: one as it is, one
// turned clockwise, trimmed out of a larger one.
class SheetTest : public DrawTest {
 protected:
  SheetTest() {
    std::shared_ptr<SDL_Surface> sheet(SDL_CreateRGBSurfaceWithFormat(0, 8, 8, 32, SDL_PIXELFORMAT_RGBA32),
                                       SDL_FreeSurface);
    const auto fill = [&](SDL_Rect area, int r, int g, int b) {
      SDL_FillRect(
          sheet.get(), &area,
          SDL_MapRGB(sheet->format, static_cast<Uint8>(r), static_cast<Uint8>(g), static_cast<Uint8>(b)));
    };
    fill({0, 0, 2, 2}, 255, 0, 0);
    fill({2, 0, 2, 2}, 0, 255, 0);
    // The turned picture takes 2 x 4 pixels on the sheet, although its rectangle below says {4,2},
    // the size before the turn.
    fill({4, 0, 2, 2}, 255, 0, 0);  // turned: the left end is up
    fill({4, 2, 2, 2}, 0, 255, 0);
    IMG_SavePNG(sheet.get(), (folder / "sheet.png").string().c_str());
    // The two frames use different sets of keys for the same things, and both have to be
    // understood.
    write("sheet.plist", R"(<?xml version="1.0" encoding="UTF-8"?>
<plist version="1.0"><dict>
  <key>frames</key><dict>
    <key>plain.png</key><dict>
      <key>frame</key><string>{{0,0},{4,2}}</string><key>offset</key><string>{0,0}</string>
      <key>rotated</key><false/><key>sourceSize</key><string>{4,2}</string>
    </dict>
    <key>turned.png</key><dict>
      <key>textureRect</key><string>{{4,0},{4,2}}</string><key>spriteOffset</key><string>{2,-3}</string>
      <key>textureRotated</key><true/><key>spriteSourceSize</key><string>{10,10}</string>
    </dict>
  </dict>
  <key>metadata</key><dict><key>format</key><integer>2</integer></dict>
</dict></plist>)");
  }
};

TEST_F(SheetTest, ADescriptionWithoutFramesIsNoSheet) {
  write("empty.plist", "<plist><dict/></plist>");
  // The second try must fail as well: a sheet that was refused must not count as loaded.
  for (int time = 0; time < 2; ++time) EXPECT_FALSE(loadSheet("empty.plist", "sheet.png")) << time;
}

TEST_F(SheetTest, FramesAreTurnedBackAndKeepTheirPlace) {
  ASSERT_TRUE(loadSheet("sheet.plist", "sheet.png"));
  theStage->setDesignSize({10, 10}, Fit::Height);  // ten pixels a unit
  const auto sprite = Sprite::create();
  // With the anchor in the corner the frame begins at the origin. At ten pixels a unit it covers
  // 40 x 20 pixels, red up to 20 and green from there.
  sprite->setAnchor({});
  scene->addChild(sprite);
  sprite->setFrame(sheetFrame("plain.png"));
  look();
  EXPECT_EQ(at(10, 90), Red);
  EXPECT_EQ(at(30, 90), Green);
  EXPECT_EQ(at(50, 90), Black);
  EXPECT_EQ(at(10, 70), Black);
  // Mirrored about its anchor the frame would lie left of the screen, so it is moved right by its
  // width of 4.
  sprite->setScale(-1, 1);
  sprite->setPosition({4, 0});
  look();
  EXPECT_EQ(at(5, 90), Green);
  EXPECT_EQ(at(35, 90), Red);
  // Upside down it would lie below the screen, so it is moved up by its height of 2. Left and
  // right stay as they were.
  sprite->setScale(1, -1);
  sprite->setPosition({0, 2});
  look();
  EXPECT_EQ(at(10, 90), Red);
  EXPECT_EQ(at(30, 90), Green);
  sprite->setScale(1);
  sprite->setPosition({});
  // The trimmed part's middle is 2 right of and 3 below that of the picture: 5 to 9 across, 1 to 3 up.
  sprite->setFrame(sheetFrame("turned.png"));
  look();
  EXPECT_EQ(sprite->size(), (Size{10, 10}));
  // In pixels the trimmed part goes from 50 to 90 across and from 70 to 90 down. Red and green are
  // looked for inside it, black to the left, above and below.
  EXPECT_EQ(at(60, 80), Red);
  EXPECT_EQ(at(80, 80), Green);
  EXPECT_EQ(at(40, 80), Black);
  EXPECT_EQ(at(60, 60), Black);
  EXPECT_EQ(at(60, 95), Black);
}

TEST_F(SheetTest, EveryFrameTurnsWithItsNode) {
  ASSERT_TRUE(loadSheet("sheet.plist", "sheet.png"));
  theStage->setDesignSize({10, 10}, Fit::Height);  // ten pixels a unit
  const auto sprite = Sprite::create();
  sprite->setPosition({5, 5});
  scene->addChild(sprite);
  for (const char* name : {"plain.png", "turned.png"}) {
    Frame frame = sheetFrame(name);
    // Gives both frames the same size and no offset, so that one list of places serves for the
    // trimmed one too.
    frame.size = {4, 2};
    frame.offset = {};
    sprite->setFrame(frame);
    // Turning goes clockwise and y counts downwards: after one quarter the left end is up, at (0,
    // -10).
    constexpr int Ways[4][2] = {{-10, 0}, {0, -10}, {10, 0}, {0, 10}};  // of the left end, in pixels
    for (int quarters = 0; quarters < 8; ++quarters) {
      const auto [x, y] = Ways[quarters % 4];
      // Goes from -360 to 270 degrees, so angles below zero are covered: the second step is -270,
      // which looks like 90.
      sprite->setRotation(static_cast<float>(90 * quarters - 360));
      look();
      EXPECT_EQ(at(50 + x, 50 + y), Red) << name << quarters;
      EXPECT_EQ(at(50 - x, 50 - y), Green) << name << quarters;
    }
  }
}

TEST_F(SheetTest, PurgingSparesWhatIsShown) {
  paint("shown.svg", 10, 10, "#0000ff");
  paint("unseen.svg", 10, 10, "#00ff00");
  paint("twin.svg", 10, 10, "#00ff00");
  loadSheet("sheet.plist", "sheet.png");
  auto fromSheet = Sprite::create();
  fromSheet->setFrame(sheetFrame("plain.png"));
  fromSheet->setAnchor({});
  scene->addChild(fromSheet);
  const auto sprite = Sprite::create("shown.png");
  sprite->setPosition({50, 50});
  scene->addChild(sprite);
  EXPECT_EQ(loadFrame("unseen.png").texture, loadFrame("twin.png").texture);  // one drawing, one picture
  look();
  // The files change behind the textures. A width of 20 now tells that a file was read again, a
  // width of 10 that the old texture still serves.
  for (const char* name : {"shown.svg", "unseen.svg", "twin.svg"}) paint(name, 20, 20, "#ffffff");

  purgeFrames();
  purgeTextures();
  look();
  EXPECT_EQ(at(50, 50), Blue);
  // One pixel a unit here, so the frame from the sheet is only 4 x 2 pixels in the lower left
  // corner.
  EXPECT_EQ(at(1, 99), Red);
  EXPECT_FALSE(sheetFrame("turned.png").missing);  // its sheet is shown
  EXPECT_EQ(loadFrame("shown.png").size.width, 10);
  EXPECT_EQ(loadFrame("unseen.png").size.width, 20);  // read anew
  EXPECT_EQ(loadFrame("twin.png").size.width, 20);

  // Unlike a purge, this also drops a name whose picture is shown.
  forgetTexture("shown.png");
  EXPECT_EQ(loadFrame("shown.png").size.width, 20);
  // Nothing shows the sheet any more, so the next purge may take it, and the frame that was never
  // shown goes with it.
  fromSheet->setFrame({});
  purgeFrames();
  EXPECT_TRUE(sheetFrame("turned.png").missing);
}

TEST_F(DrawTest, TheFramesOfALargeDrawnSheetAreDrawnOneByOne) {
  // Ten pixels make one unit of the view box, which begins at 10. The frame at {1000,200}
  // therefore shows 110 to 120 across and 20 to 30 down, and the blue part fills its left half.
  write("large.svg",
        "<svg xmlns='http://www.w3.org/2000/svg' width='2000' height='1000' viewBox='10 0 200 100'>"
        "<path d='M10 0h200v100h-200z' fill='#f00'/><path d='M110 20h5v10h-5z' fill='#00f'/></svg>");
  write("large.plist", R"(<plist><dict><key>frames</key><dict>
    <key>first</key><dict><key>frame</key><string>{{0,0},{100,100}}</string></dict>
    <key>second</key><dict><key>frame</key><string>{{1000,200},{100,100}}</string></dict>
    <key>again</key><dict><key>frame</key><string>{{1000,200},{100,100}}</string></dict>
  </dict></dict></plist>)");
  ASSERT_TRUE(loadSheet("large.plist", "large.png"));
  EXPECT_NE(sheetFrame("first").texture, sheetFrame("second").texture);
  // The same part of the sheet is drawn once and shared.
  EXPECT_EQ(sheetFrame("again").texture, sheetFrame("second").texture);
  const auto sprite = Sprite::create();
  sprite->setAnchor({});
  sprite->setFrame(sheetFrame("second"));
  scene->addChild(sprite);
  look();
  EXPECT_EQ(at(48, 50), Blue);
  EXPECT_EQ(at(52, 50), Red);

  purgeFrames();
  // A sheet stays whole while one of its frames is shown, even though its frames have textures of
  // their own.
  EXPECT_FALSE(sheetFrame("first").missing);
  sprite->setFrame({});
  purgeFrames();
  EXPECT_TRUE(sheetFrame("first").missing);
}

// Its lines would be drawn dash by dash for minutes.
TEST_F(DrawTest, ADrawingThatNamesAShareInsteadOfASizeHasThatOfItsViewBox) {
  int number = 0;
  // Once one side is a share or is not given, the number on the other side does not count either:
  // the result is 30 x 20 and not 96 x 64.
  for (const char* size : {"width='100%' height='64'", "width='64' height='100%'", "width='64'", ""}) {
    const std::string name = "share" + std::to_string(++number) + ".svg";
    write(name, std::string("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 30 20' ") + size + "/>");
    EXPECT_EQ(loadFrame(name).size, (Size{30, 20})) << size;
  }
}

TEST_F(DrawTest, ADrawingOfMillionsOfDashesIsDamaged) {
  int number = 0;
  // The count of dashes matters, not the attribute: a line of 10 units in pieces of 0.00001 has a
  // million of them, and so many come from a very long line with ordinary dashes too. The style
  // has to be read as well as the attribute.
  for (const auto& [line, damaged] : {std::pair{"d='M0 5h10' stroke-dasharray='3 .5'", false},
                                      {"d='M0 5h10' fill='#999999' stroke-dasharray='none'", false},
                                      {"d='M0 5h10' stroke-dasharray='0.00001'", true},
                                      {"d='M0 5h10' style='stroke-dasharray: 1e-5, 0'", true},
                                      {"d='M0 5h100000000' stroke-dasharray='3'", true}}) {
    const std::string name = "dashes" + std::to_string(++number) + ".svg";
    write(name,
          std::string("<svg xmlns='http://www.w3.org/2000/svg' width='10' height='10'><path stroke='#f00' ") +
              line + "/></svg>");
    EXPECT_EQ(loadFrame(name).missing, damaged) << line;
  }
}

TEST_F(DrawTest, TheSearchForDashesReadsALargeFileOnce) {
  std::string text;
  // The words are in a comment of the drawing and have no value, so the file is good. A search
  // that read the rest of the text anew at each of them would take time by the square of their
  // number.
  for (int i = 0; i < 100'000; ++i) text += "stroke-dasharray ";
  write("many.svg",
        "<svg xmlns='http://www.w3.org/2000/svg' width='10' height='10'><!--" + text + "--></svg>");
  const auto start = std::chrono::steady_clock::now();
  EXPECT_FALSE(loadFrame("many.svg").missing);
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));  // not minutes
}

TEST_F(DrawTest, ClearEdgesDoNotDarken) {
  // White beside clear, on white: where the two are mixed, no dark line may show.
  std::vector<std::uint8_t> pixels;
  // Four bytes a pixel: the left two of each row are black with no opacity, the right two white
  // and opaque. Mixing their colours without regard to opacity would bring the black into the
  // edge.
  for (int i = 0; i < 16; ++i) pixels.insert(pixels.end(), 4, i % 4 < 2 ? 0 : 255);
  paint("white.svg", 100, 100, "#ffffff");
  const auto back = Sprite::create("white.png");
  back->setPosition({50, 50});
  scene->addChild(back);
  const auto sprite = Sprite::create();
  sprite->setFrame(makeFrame(4, 4, pixels.data()));
  sprite->setScale(20);
  sprite->setPosition({50, 50});
  scene->addChild(sprite);
  look();
  // The sprite covers the pixels 10 to 90, so this passes over the whole line between clear and
  // white. A little is allowed for rounding.
  for (int x = 12; x < 88; ++x) EXPECT_GE(at(x, 50), 0xf8f8f8) << x;
}

TEST_F(DrawTest, EveryFrameOfALargeSheetShowsItsOwnPixels) {
  constexpr int Width = 700;
  // Each column has a colour of its own: x goes into green and, above 255, into red, so column 699
  // is 0x02bb80.
  const Frame sheet = paintedFrame(Width, 3, [](int x, int) { return x << 8 | 128; });
  start({Width, 2});
  for (int x = 0; x < Width; ++x) {
    Frame column = sheet;
    // Column 5 asks for nine rows of a sheet that has three, and must still show its own colour
    // and none from elsewhere.
    column.part = {{static_cast<float>(x), 0}, {1, x == 5 ? 9.0f : 3.0f}};  // one says more than there is
    column.size = {1, 2};
    const auto sprite = Sprite::create();
    sprite->setAnchor({});
    sprite->setPosition({static_cast<float>(x), 0});
    sprite->setFrame(column);
    scene->addChild(sprite);
  }
  look();
  for (int x = 0; x < Width; ++x) EXPECT_EQ(at(x, 0), x << 8 | 128);
}

TEST_F(DrawTest, ATallPictureKeepsEveryRow) {
  constexpr int Height = 700;
  start({1, Height});
  const auto sprite = Sprite::create();
  sprite->setAnchor({});
  // The colour tells the row, so a row that is lost or doubled where the picture is divided shows
  // at once.
  sprite->setFrame(paintedFrame(1, Height, [](int, int y) { return y << 8 | 128; }));
  scene->addChild(sprite);
  look();
  for (int y = 0; y < Height; ++y) EXPECT_EQ(at(0, y), y << 8 | 128);
}

TEST_F(DrawTest, PicturesThatFillSeveralPagesKeepTheirOwnPixels) {
  constexpr int Count = 50;
  // Goes from 5 to 250, so the greys all differ and none is the black of the background.
  const auto grey = [](int i) { return 5 * i + 5; };
  for (int i = 0; i < Count; ++i) {
    const int side = i % 2 == 0 ? 500 : 20 + i;  // the small ones find room on earlier pages
    const auto sprite = Sprite::create();
    sprite->setFrame(greyFrame(side, grey(i)));
    sprite->setAnchor({});
    // Each sprite covers the one before except for its first two columns, so picture i can be seen
    // at 2 * i.
    sprite->setX(static_cast<float>(2 * i));
    scene->addChild(sprite);
  }
  look();
  for (int i = 0; i < Count; ++i) EXPECT_EQ(at(2 * i, 99), grey(i) * 0x010101) << i;
}

// As heads do, with every player who comes and goes.
TEST_F(DrawTest, PicturesThatGoMakeRoomForOthers) {
  constexpr int Shown = 40, Rounds = 1000;
  // A fixed seed, so that a failure can be repeated.
  std::mt19937 random(1);
  std::array<std::shared_ptr<Sprite>, Shown> sprites;
  std::array<int, Shown> greys{};
  std::size_t early = 0;
  for (int round = 0; round < Rounds; ++round) {
    const std::size_t place = random() % Shown;
    const int side = round % 50 == 0 ? 700 : 10 + static_cast<int>(random() % 300);
    // Starts at 1, because 0 in greys stands for a place that nobody has taken yet, where the
    // screen is black.
    greys[place] = 1 + static_cast<int>(random() % 255);
    if (!sprites[place]) {
      scene->addChild(sprites[place] = Sprite::create());
      sprites[place]->setAnchor({});
      sprites[place]->setX(static_cast<float>(2 * place));
    }
    // The frame that the sprite had goes here. The size is set after it, so that each place keeps
    // to its two columns whatever the side of the picture.
    sprites[place]->setFrame(greyFrame(side, greys[place]));
    sprites[place]->setSize({2, 2});
    theStage->draw();
    // Taken after a tenth of the rounds, when the places are in use and the first pages are there.
    // It adds the blocks that malloc maps on their own to those in its heap.
    if (round == Rounds / 10) early = mallinfo2().hblkhd + mallinfo2().uordblks;
    if (round % 50 != 0) continue;
    look();
    for (int i = 0; i < Shown; ++i) ASSERT_EQ(at(2 * i, 99), greys[i] * 0x010101) << round << ' ' << i;
  }
  // A few pages more. All pictures that went would take many times that.
  EXPECT_LT(mallinfo2().hblkhd + mallinfo2().uordblks, early + 20'000'000);
}

TEST_F(DrawTest, PicturesThatStayAreJoinedWhereOthersHaveGone) {
  // A surface of one pixel, just so that there is a renderer. It is declared first and so outlives
  // the renderer that draws on it.
  const SurfacePtr canvas(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
  const std::unique_ptr<SDL_Renderer, Destroyer<SDL_DestroyRenderer>> renderer(
      SDL_CreateSoftwareRenderer(canvas.get()));
  Atlas atlas(renderer.get(), 1);
  const std::vector<std::uint8_t> pixels(20 * 250 * 4);
  const auto picture = [&] { return makeFrame(20, 250, pixels.data()).texture; };
  std::vector<std::shared_ptr<const Texture>> staying;
  for (int round = 0; round < 10; ++round) {
    staying.push_back(picture());
    // What stays has to be moved together with the first one, or ten pictures would end up spread
    // over the pages that the others passed through.
    EXPECT_EQ(atlas.place(*staying.back()).page, atlas.place(*staying.front()).page) << round;
    for (int i = 0; i < 50; ++i) {
      // The texture is held by nothing after this statement, so freeRoom can take its place back
      // at once.
      atlas.place(*picture());
      atlas.freeRoom();
    }
  }
}

TEST_F(DrawTest, AFrameBeyondItsSheetShowsTheEdge) {
  paint("sheet.svg", 600, 600, "#ff0000");
  const auto sprite = Sprite::create();
  sprite->setPosition({50, 50});
  scene->addChild(sprite);
  // The first begins just where the sheet ends. The others are too large to be turned into a pixel
  // number without a limit, the last one not even being finite.
  for (const float beyond : {600.0f, 1e6f, INFINITY}) {
    Frame frame = loadFrame("sheet.png");
    frame.part = {{beyond, beyond}, {40, 40}};
    frame.size = {40, 40};
    frame.rotated = true;
    sprite->setFrame(frame);
    look();
    EXPECT_EQ(at(50, 50), Red) << beyond;
  }
}

// Red on the left and blue on the right, of any size; the line between them is in the middle of the screen.
class LargeTest : public DrawTest {
 protected:
  LargeTest() {
    write("halves.svg",
          "<svg xmlns='http://www.w3.org/2000/svg' width='100' height='100'>"
          "<rect width='50' height='100' fill='#f00'/><rect x='50' width='50' height='100' "
          "fill='#00f'/></svg>");
  }
  // Takes the former node away first, so that just one is judged, with its anchor in the middle of
  // the screen.
  void show(const NodePtr& node) {
    scene->removeAllChildren();
    node->setPosition({50, 50});
    scene->addChild(node);
    look();
  }
};

// As the mask behind a dialog is.
TEST_F(LargeTest, APictureOfMillionsOfPixelsCoversTheScreen) {
  const auto sprite = Sprite::create("halves.png");
  // The drawing is 100 units wide, so it becomes 3000 pixels and then ten million, far more than a
  // texture could be made for.
  for (const float scale : {30.0f, 1e5f}) {
    // The anchor puts the middle of one half on the middle of the screen, and that half is wide
    // enough to fill it.
    for (const auto& [anchor, color] : {std::pair{0.25f, Red}, {0.75f, Blue}}) {
      sprite->setAnchor({anchor, 0.5f});
      sprite->setScale(scale);
      show(sprite);
      for (const int place : {0, 50, 99}) EXPECT_EQ(at(place, place), color) << scale << ' ' << place;
    }
  }
  sprite->setAnchor({0.5f, 0.5f});
  // Mirrored about the line between the halves, blue comes to the left.
  sprite->setScale(-30, 30);
  show(sprite);
  EXPECT_EQ(at(30, 50), Blue);
  EXPECT_EQ(at(70, 50), Red);
}

TEST_F(LargeTest, ARingLargerThanTheScreenIsWhole) {
  const auto ring = ProgressRing::create("halves.png");
  // Three quarters, clockwise from the top: the upper left one stays empty, as the last check
  // says.
  ring->setPercent(75);
  // The ring is 10000 pixels wide, so its outline lies far off the screen and has to be cut to it
  // without losing a corner.
  ring->setScale(100);
  show(ring);
  for (int y = 55; y < 100; ++y) ASSERT_EQ(at(95, y), Blue) << y;
  EXPECT_NE(at(5, 95), Black);
  EXPECT_EQ(at(5, 5), Black);
}

TEST_F(LargeTest, WhatIsTurnedAndEndlessIsLeftOut) {
  const auto ring = ProgressRing::create("halves.png");
  ring->setPercent(100);
  for (const NodePtr& node : {NodePtr(ring), NodePtr(Sprite::create("halves.png"))}) {
    for (const float scale : {1e5f, 1e10f, 1e38f, INFINITY}) {
      node->setRotation(30);
      const auto stretched = Node::create();
      // Stretching one way over a turned child gives a slanted shape that is no longer a
      // rectangle. At these scales nothing is drawn, instead of something wrong or without end.
      stretched->setScale(scale, 1);
      stretched->addChild(node);
      show(stretched);
      EXPECT_EQ(at(50, 50), Black) << scale;
      // The node is used again in the next round, under a new parent.
      node->removeFromParent();
    }
  }
}

TEST_F(DrawTest, TheRingFillsFromTwelveOClock) {
  paint("ring.svg", 100, 100, "#ff0000");
  const auto ring = ProgressRing::create("ring.png");
  ring->setPosition({50, 50});
  scene->addChild(ring);
  struct Case {
    float percent;
    bool reverse;
    const char* filled;  // the eighths, clockwise
  };
  // Each eighth is 12.5 percent, so 62.5 fills five. In reverse the ring fills the other way from
  // the top, and 25 percent are the last two eighths.
  const Case cases[] = {{0, false, "00000000"},     {12.5f, false, "10000000"}, {50, false, "11110000"},
                        {62.5f, false, "11111000"}, {100, false, "11111111"},   {25, true, "00000011"}};
  for (const Case& one : cases) {
    ring->setPercent(one.percent);
    ring->setReverse(one.reverse);
    look();
    // One place within each eighth, clockwise from the top, and away from the lines between them.
    constexpr int Places[8][2] = {{65, 10}, {90, 35}, {90, 65}, {65, 90},
                                  {35, 90}, {10, 65}, {10, 35}, {35, 10}};
    std::string filled;
    for (const auto& [x, y] : Places) filled += at(x, y) == Red ? '1' : '0';
    EXPECT_EQ(filled, one.filled) << one.percent;
  }
}

}  // namespace

}  // namespace tableclient
