// Nodes that show a picture: the sprite, and the ring that fills round its centre.
#pragma once

#include "stage/node.h"
#include "stage/texture.h"

namespace tableclient::stage {

// Takes its size from its picture; the anchor starts in the middle.
class Sprite : public Node {
 public:
  static std::shared_ptr<Sprite> create(std::string_view file = {});
  Sprite() { setAnchor({0.5f, 0.5f}); }
  void setFile(std::string_view file) { setFrame(loadFrame(file)); }
  void setFrame(Frame frame);
  const Frame& frame() const { return frame_; }

 protected:
  void draw(Canvas& canvas) const override;

 private:
  Frame frame_;
};

// Shows a percentage of its picture, which must not be trimmed in its sheet, as an arc from 12 o'clock.
class ProgressRing : public Sprite {
 public:
  static std::shared_ptr<ProgressRing> create(std::string_view file);
  float percent() const { return percent_; }
  void setPercent(float percent);
  void setReverse(bool counterClockwise) { setLook(reverse_, counterClockwise); }

 protected:
  void draw(Canvas& canvas) const override;

 private:
  float percent_ = 0;
  bool reverse_ = false;
};

}  // namespace tableclient::stage
