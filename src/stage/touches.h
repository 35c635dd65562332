// Brings a finger's touch to the widgets under it, and keeps it with them until it ends.
//
// It goes to the topmost widget that takes touches, and through what doesn't swallow it to those beneath.
// Only one finger at a time holds a widget.
//
// A list or a page that the finger moves takes it over from the widgets in there. While one moves, nothing in
// it takes a touch.
//
// A finger means what its owner saw when he sent it (sight.h). What it can't mean doesn't hear it, but still
// keeps it from what lies beneath, and moves with the list that holds it.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "stage/sight.h"
#include "stage/stage.h"

namespace tableclient::stage {

class Touches {
 public:
  static Touches& instance();

  void touch(int finger, Touch phase, Vec2 screen, double seconds = Stage::seconds());
  // The finger of who has looked long enough, however soon it comes.
  static constexpr int patientFinger = -1;
  static constexpr float dragDistance = 20;  // a finger that moved less is still tapping
  // Whether a finger that comes down at that place now is heard by the widget.
  bool reaches(const Widget& widget, Vec2 screen, int finger = patientFinger) const;
  // A tap in the middle of the first shown widget of that name; false when a player could not tap it there.
  bool tap(std::string_view name);
  // It comes down, goes to the other place and lifts there; to the same place it is a tap.
  void drag(Vec2 from, Vec2 to);
  void cancel();  // every touch that is under way
  void check();   // in every step and touch: a widget that was hidden or disabled under a finger loses it
  Sight& sight() { return sight_; }

 private:
  friend class Node;
  friend class Widget;
  // A touch under way. Its widgets are kept alive while their handlers run, whatever these remove.
  struct Finger {
    int id;
    Vec2 start;
    double began = 0;                                  // in seconds
    Size view = {};                                    // the visible area in which it began
    std::vector<std::shared_ptr<Widget>> takers = {};  // from the top down
    // What it touches and every widget round that: any may claim it. From the inside out.
    std::vector<std::shared_ptr<Widget>> movers = {};
    bool claimed = false;  // by the one mover that is left
    // What it moves, or has stopped. Whatever lies in there takes no touch meanwhile, of any finger.
    const Widget* list = nullptr;
  };

  using Widgets = std::vector<std::shared_ptr<Widget>>;

  void begin(int id, Vec2 screen);
  void move(int id, Vec2 screen);
  void claim(int id, std::shared_ptr<Widget> mover, Vec2 screen);
  void end(int id, Touch phase, Vec2 screen);
  Finger* find(int id);
  bool held(const Widget& widget) const;
  void comeDown(Finger& finger) const;                         // finds its widgets
  void release(int id, const std::shared_ptr<Widget>& taker);  // cancels its part of the touch
  void tellTakers(int id, Touch phase, Vec2 screen);
  void tell(Widget& widget, Touch phase, Vec2 screen, bool click = false);
  void forget(Widget& widget);     // cancels its touch, as when it leaves the scene
  void silence(const Node& node);  // the same for all widgets from that node down

  std::vector<Finger> fingers_;
  double now_ = 0;  // when the device felt the last touch
  Sight sight_;
};

}  // namespace tableclient::stage
