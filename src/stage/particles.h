// A particle system read from its description file: sparks, smoke, glitter.
#pragma once

#include <string_view>

#include "stage/node.h"
#include "stage/texture.h"

namespace stage {

class Particles : public Node {
 public:
  static std::shared_ptr<Particles> create(std::string_view file);
  ~Particles() override;
  void setEmissionRate(float particlesPerSecond);
  // Particles stay where they were born (true) or move with the emitter (false).
  void setFree(bool free);

 protected:
  void draw(Canvas& canvas) const override;
  void enter() override;
  void leave() override;

 private:
  struct System;
  std::unique_ptr<System> system_;
};

}  // namespace stage
