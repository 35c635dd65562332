// A skeletal animation: pictures on bones, moved by named animations that play on numbered tracks.
//
// Its file is JSON. Places are in the space of the parent bone, angles in degrees clockwise, colours red,
// green, blue and opacity from 0 to 255; the three lists, the names and a timeline's bone or slot have to
// be there. Parents come before their children, slots in drawing order, pictures lie beside the file.
//
//   {
//     "bones": [{"name": "body"},
//               {"name": "arm", "parent": "body", "pos": [20, 8], "rotation": 15, "scale": [1, 1]}],
//     "slots": [{"name": "hand", "bone": "arm", "picture": "open.png", "color": [255, 255, 255, 255]}],
//     "animations": {"wave": [
//       {"bone": "arm", "rotation": [[0, 15], [0.5, 60], [1, 15]], "pos": [[0, 20, 8], [1, 24, 8]]},
//       {"slot": "hand", "picture": [[0, "open.png"], [0.5, ""]]}
//     ]}
//   }
//
// A timeline's key is a time in seconds and the value that then stands in place of the bone's or slot's own;
// values between two keys are in between, pictures change at their key. An animation is as long as its last
// key. Slots take and change whatever bones do, and a picture's middle lies on its slot's place.
#pragma once

#include <functional>

#include "stage/node.h"

namespace tableclient::stage {

class Skeleton : public Node {
 public:
  // The file is read when it first plays, shows or is told to load. A bad one is logged, and nothing shows.
  static std::shared_ptr<Skeleton> create(std::string_view file);
  void load() const;
  Skeleton();
  ~Skeleton() override;
  // What a higher track says of a bone or slot holds over a lower one. An animation that has ended keeps its
  // last pose until its track is given another or cleared. False when there is no such animation.
  bool play(int track, std::string_view animation, bool loop);   // in place of what the track plays
  bool queue(int track, std::string_view animation, bool loop);  // after it; a loop ends with its round
  void clearTracks();                                            // back to the bones' own places
  void setTimeScale(float scale) { timeScale_ = scale; }         // below 1 all its tracks play slower
  // Told after a step in which an animation came to its end; a loop without another behind it has none.
  void onEnd(std::function<void(int track, std::string_view animation)> handler);

 protected:
  void draw(Canvas& canvas) const override;
  void enter() override;
  void leave() override;

 private:
  void step(float seconds);
  struct Rig;
  mutable std::string file_;  // none once it was read
  std::unique_ptr<Rig> rig_;
  float timeScale_ = 1;
  int task_ = 0;
};

}  // namespace tableclient::stage
