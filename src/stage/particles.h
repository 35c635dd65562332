// A particle system read from its description file: sparks, smoke, glitter.
//
// The file is a property list with the keys that particle designers write. A texture embedded in it is not
// read: the picture named by textureFileName lies beside the file. Chance comes from stage/random.h.
#pragma once

#include "stage/node.h"

namespace tableclient::stage {

class Particles : public Node {
 public:
  // A file that is missing or does not parse is logged and gives a system without particles.
  static std::shared_ptr<Particles> create(std::string_view file);
  Particles();
  ~Particles() override;
  void setEmissionRate(float particlesPerSecond);
  // Particles stay where they were born (true, as they start) or move with the emitter (false). Dormant.
  void setFree(bool free);
  int count() const;  // alive now

 protected:
  void draw(Canvas& canvas) const override;
  void enter() override;
  void leave() override;

 private:
  struct System;
  std::unique_ptr<System> system_;
  int task_ = 0;
};

}  // namespace tableclient::stage
