/*
 * Shows a text by cutting one cell for each character out of a single picture; setText sizes the
 * node by the same cell width that draw steps by.
 */
#include "stage/digits.h"

#include "stage/canvas.h"

namespace tableclient::stage {

std::shared_ptr<Digits> Digits::create(std::string_view file, Size character, char first) {
  auto digits = std::make_shared<Digits>();
  digits->setAnchor({0.5f, 0.5f});
  digits->frame_ = loadFrame(file);
  digits->character_ = character;
  digits->first_ = first;
  return digits;
}

void Digits::setText(std::string_view text) {
  if (!assign(text_, text)) return;
  setSize({character_.width * static_cast<float>(text_.size()), character_.height});
  changed();
}

void Digits::draw(Canvas& canvas) const {
  if (!frame_.texture || character_.height > frame_.size.height) return;
  float x = 0;
  for (const char character : text_) {
    // With '0' first and cells 20 wide, '3' starts at 60. A '-' comes before '0' and gives -60, so
    // nothing is drawn, yet x moves on.
    const float left = static_cast<float>(character - first_) * character_.width;
    if (left >= 0 && left + character_.width <= frame_.size.width)
      canvas.part(*frame_.texture, {{left, 0}, character_}, {{x, 0}, character_}, color());
    x += character_.width;
  }
}

}  // namespace tableclient::stage
