// A field for typed text. It takes no line breaks, but wraps the text if it is high enough for two lines.
// While it is open, the stage hands it what is typed, and what an input method (for Chinese) still composes.
#pragma once

#include "stage/widget.h"

namespace tableclient::stage {

enum class EditKey;

class TextField : public Widget {
 public:
  static std::shared_ptr<TextField> create(Size size = {}, std::string_view placeholder = {});
  TextField();
  ~TextField() override;
  const std::string& text() const { return text_; }
  void setText(std::string_view text);          // the caret goes to its end; onChange isn't called
  std::size_t caret() const { return caret_; }  // how many characters stand before it
  void setPlaceholder(std::string_view text, Color color = {150, 150, 150});
  int maxLength() const { return maxLength_; }
  void setMaxLength(int characters);                     // 0: any
  void setNumeric(bool numeric) { numeric_ = numeric; }  // takes digits only
  float fontSize() const { return font_.size(); }
  void setFontSize(float size);
  void setTextColor(Color color) { setLook(textColor_, color); }
  void setBackground(std::string_view file);
  void setSize(Size size) override;
  void open();   // take the keyboard
  void close();  // give it back
  void onChange(std::function<void(TextField&)> handler) { change_ = std::move(handler); }
  void onReturn(std::function<void(TextField&)> handler) { return_ = std::move(handler); }
  bool answers() const override { return true; }  // a tap on it does something, also without a handler

 protected:
  friend class Stage;  // which calls typed, composed and pressed
  void touched(Touch phase, Vec2 screen) override;
  void draw(Canvas& canvas) const override;
  void leave() override;  // it is taken out of the scene, and so closes
  void typed(std::string_view text);
  void composed(std::string_view text);
  void pressed(EditKey key);

 private:
  bool insert(std::string_view text);  // false when nothing of it was taken
  void erase(std::size_t character);
  void moveCaret(std::size_t to);
  void arrange();                  // finds the lines anew, after any change
  void scrollToCaret(float room);  // the width that a line has
  bool isOpen() const;
  bool hasLines() const { return size().height >= 2 * font_.lineHeight(); }  // room for several
  float margin() const { return fontSize() / 4; }
  // A place is a point in the field's space, midway up its line. An offset counts the bytes of shown_.
  Vec2 placeOf(std::size_t offset) const;
  std::size_t characterAt(Vec2 place) const;  // the nearest; not while something is composed

  std::string text_;
  std::size_t caret_ = 0;
  std::string composing_;  // shown before the caret, but not yet part of the text
  std::string placeholder_;
  Font font_;
  Color textColor_;
  Color placeholderColor_{150, 150, 150};
  int maxLength_ = 0;
  bool numeric_ = false;
  Frame background_;
  std::function<void(TextField&)> change_;
  std::function<void(TextField&)> return_;

  std::string shown_;  // the text, with what is composed in it; the placeholder when both are empty
  std::size_t shownCaret_ = 0;
  std::vector<TextLine> lines_;  // of shown_; also an empty text has one
  Vec2 scroll_;                  // how far the text is moved left and up, so that the caret is in view
};

}  // namespace tableclient::stage
