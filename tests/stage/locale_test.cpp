// An app may have set its user's locale, in which numbers have a comma.
#include <clocale>
#include <cstdlib>

#include "draw_fixture.h"
#include "stage/sprite.h"

namespace tableclient {

namespace {

class CommaLocale : public DrawTest {
 protected:
  void SetUp() override {
    write("comma", "LC_NUMERIC\ndecimal_point \",\"\nthousands_sep \".\"\ngrouping 3\nEND LC_NUMERIC\n");
    const std::string make = "localedef -c -i " + (folder / "comma").string() + " " +
                             (folder / "comma_XX").string() + " >/dev/null 2>&1";
    [[maybe_unused]] const int warnings = std::system(make.c_str());
    setenv("LOCPATH", folder.c_str(), 1);
    if (!std::setlocale(LC_NUMERIC, "comma_XX")) GTEST_SKIP() << "localedef makes no locale here";
    ASSERT_EQ(std::strtod("1,5", nullptr), 1.5);
  }
  void TearDown() override {
    std::setlocale(LC_NUMERIC, "C");
    unsetenv("LOCPATH");
  }
};

TEST_F(CommaLocale, ChangesNoPicture) {
  write("sized.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='10.5' height='20.25'/>");
  write("boxed.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0,0 10.5 20.25'/>");
  for (const char* name : {"sized.svg", "boxed.svg"})
    EXPECT_EQ(stage::loadFrame(name).size, (stage::Size{10.5f, 20.25f})) << name;

  // So large that its frames are cut out of it, each a drawing of its own: here the edge of a red half.
  write("sheet.svg",
        "<svg xmlns='http://www.w3.org/2000/svg' width='2000' height='1000' viewBox='0 0 1000.5 500.25'>"
        "<rect width='500.25' height='500.25' fill='#ff0000'/></svg>");
  write("sheet.plist",
        "<plist><dict><key>frames</key><dict><key>edge</key><dict>"
        "<key>frame</key><string>{{950.5,0},{99.5,99.5}}</string></dict></dict></dict></plist>");
  ASSERT_TRUE(stage::loadSheet("sheet.plist", "sheet.svg"));
  const auto sprite = stage::Sprite::create();
  sprite->setFrame(stage::sheetFrame("edge"));
  EXPECT_EQ(sprite->size(), (stage::Size{99.5f, 99.5f}));
  sprite->setPosition({50, 50});
  scene->addChild(sprite);
  look();
  EXPECT_EQ(at(45, 50), Red);
  EXPECT_EQ(at(55, 50), Black);
}

}  // namespace

}  // namespace tableclient
