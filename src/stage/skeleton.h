// A skeletal animation: pictures on bones, moved by named animations that play on numbered tracks.
#pragma once

#include <functional>
#include <string_view>

#include "stage/node.h"

namespace stage {

class Skeleton : public Node {
 public:
  static std::shared_ptr<Skeleton> create(std::string_view file);
  ~Skeleton() override;
  bool play(int track, std::string_view animation, bool loop);   // in place of what the track plays
  bool queue(int track, std::string_view animation, bool loop);  // after it
  void clearTracks();
  void onEnd(std::function<void(int track, std::string_view animation)> handler);

 protected:
  void draw(Canvas& canvas) const override;
  void enter() override;
  void leave() override;

 private:
  struct Rig;
  std::unique_ptr<Rig> rig_;
};

}  // namespace stage
