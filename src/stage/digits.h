// A text whose characters lie in one picture: side by side, equally wide, in the order of their codes.
#pragma once

#include "stage/node.h"
#include "stage/texture.h"

namespace tableclient::stage {

// As large as its characters; the anchor starts in the middle. A character not in the picture leaves a gap.
class Digits : public Node {
 public:
  static std::shared_ptr<Digits> create(std::string_view file, Size character, char first);
  const std::string& text() const { return text_; }
  void setText(std::string_view text);

 protected:
  void draw(Canvas& canvas) const override;

 private:
  Frame frame_;
  Size character_;
  char first_ = '0';
  std::string text_;
};

}  // namespace tableclient::stage
