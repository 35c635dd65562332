// Editing in a text field: the caret, the clipboard and an input method.
#include "widget_fixture.h"

namespace tableclient::stage {
namespace {

class TextFieldTest : public WidgetTest {
 protected:
  // The text is set before the change handler, so a test counts in changes just what happens after
  // the field is open.
  std::shared_ptr<TextField> open(std::string_view text, Size size = {400, 40}) {
    auto field = put(TextField::create(size), {500, 500});
    field->setText(text);
    field->onChange([this](TextField&) { ++changes; });
    field->open();
    return field;
  }
  void press(std::initializer_list<EditKey> keys) {
    for (const EditKey key : keys) theStage->press(key);
  }
  int changes = 0;
};

TEST_F(TextFieldTest, KeysMoveAndDeleteByWholeCharacters) {
  using enum EditKey;
  const auto field = open("aé德😀z");
  // The caret starts at the end: Left passes z, and Erase takes the whole emoji, four bytes in
  // UTF-8.
  press({Left, Erase});
  EXPECT_EQ(field->text(), "aé德z");
  press({Left, Left, Delete});
  EXPECT_EQ(field->text(), "a德z");
  theStage->type("州");
  EXPECT_EQ(field->text(), "a州德z");
  EXPECT_EQ(changes, 3);
  press({Home, Left, Erase, End, Right, Delete});  // nothing lies beyond the ends
  EXPECT_EQ(changes, 3);
  // The caret counts characters, not bytes: the text has 4 of them in 8 bytes.
  EXPECT_EQ(field->caret(), 4u);
}

TEST_F(TextFieldTest, APasteGoesToTheCaretAsFarAsThereIsRoom) {
  const auto field = open("ab");
  field->setMaxLength(6);
  theStage->setClipboard("德\n州\xff扑克");
  // Of the 6 places 2 are taken. The line break uses none, the byte that isn't UTF-8 becomes
  // U+FFFD, and so 扑 is the last to fit.
  press({EditKey::Left, EditKey::Paste});
  EXPECT_EQ(field->text(), "a德州\uFFFD扑b");
  EXPECT_EQ(Stage::keyboard(), field.get()) << "a pasted line break is no return key";
}

TEST_F(TextFieldTest, AnInputMethodChangesTheTextOnlyWithWhatIsChosen) {
  const auto field = open("老");
  theStage->compose("wang");
  press({EditKey::Erase, EditKey::Return});
  EXPECT_EQ(field->text(), "老");
  EXPECT_EQ(changes, 0);
  theStage->type("王");
  EXPECT_EQ(field->text(), "老王");
  theStage->compose("ba");
  field->close();
  field->open();
  // Closing has dropped "ba". Were it still being composed, Erase would leave 王 alone, as it left
  // 老 above.
  press({EditKey::Erase});
  EXPECT_EQ(field->text(), "老");
}

// Ideographs are as wide as the font's size, 20, and the text begins 5 inside the field.
TEST_F(TextFieldTest, ATapPutsTheCaretBetweenTheCharactersThatShow) {
  const auto field = open("一二三四五六七八九十", {110, 40});
  // The tap is 42 into the text, nearest to the edge at 2 * 20 = 40. Five characters are scrolled
  // away, so the caret is at 5 + 2 = 7.
  swipe({{445 + 5 + 42, 500}});
  EXPECT_EQ(field->caret(), 7u) << "the last five are in view";
  press({EditKey::Home});
  swipe({{445 + 5 + 42, 500}});
  EXPECT_EQ(field->caret(), 2u);
}

TEST_F(TextFieldTest, AHighFieldWrapsAndTheCaretGoesFromLineToLine) {
  const auto field = open("一二三四五六七八九十百千", {112, 100});
  // Five characters fit on a line, so twelve make lines of 5, 5 and 2. From 12, Up keeps the
  // column: 5 + 2 = 7.
  press({EditKey::Up});
  EXPECT_EQ(field->caret(), 7u);
  press({EditKey::Up, EditKey::Right, EditKey::Down});
  EXPECT_EQ(field->caret(), 8u);
}

}  // namespace
}  // namespace tableclient::stage
