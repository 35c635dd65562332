// Brings a finger's touch to the widgets under it, and keeps it with them until it ends.
//
// A touch goes to the topmost widget that takes touches, and if that doesn't swallow it, to those beneath,
// too. Only one finger at a time holds a widget. On a button in a list
//
//     a finger comes down       the button takes it, and the list may yet claim it
//     it moves 20 units         the list claims it, and becomes its mover; the button's touch is cancelled
//     it moves on, then lifts   the list follows, and glides on; whoever touches it now only stops it
//
// A finger means what its owner saw when he sent it (sight.h). A widget that it can't mean doesn't hear it,
// but still keeps it from what lies beneath, and moves with its list.
#pragma once

#include <string_view>

#include "stage/sight.h"
#include "stage/stage.h"

namespace tableclient::stage {

class Touches {
 public:
  static Touches& instance();

  void touch(int finger, Touch phase, Vec2 screen, double seconds = Stage::seconds());
  // The finger of tap, drag and tests. It always means what lies there now, however soon it comes (sight.h).
  static constexpr int patientFinger = -1;
  static constexpr float dragDistance = 20;  // a finger that moved less is still tapping
  // Whether a finger that comes down at that place now is heard by the widget.
  bool reaches(const Widget& widget, Vec2 screen, int finger = patientFinger) const;
  bool tap(std::string_view name);  // as Stage::tap says
  void drag(Vec2 from, Vec2 to);    // to the same place it is a tap
  void cancel();                    // every touch that is under way
  void check();  // in every step and touch: a widget that was hidden or disabled under a finger loses it
  Sight& sight() { return sight_; }

 private:
  friend class Node;
  friend class Widget;
  // Kept alive while their handlers run, whatever these remove.
  using Widgets = std::vector<std::shared_ptr<Widget>>;
  struct Finger {
    int id;
    Vec2 start;
    double began;         // in seconds
    Widgets takers = {};  // who hear it, from the top down
    // Who may yet claim it (Widget::claims): the widgets under it, and what they lie in. From the inside out.
    Widgets claimants = {};
    std::shared_ptr<Widget> mover = {};  // who has claimed it: then there are no more claimants
    // The list that it moves, or has stopped as it glided. Nothing in there takes a touch, of any finger.
    const Widget* heldList = nullptr;
  };

  void begin(int id, Vec2 screen);
  void move(int id, Vec2 screen);
  void end(int id, Touch phase, Vec2 screen);
  Finger* find(int id);
  bool isHeld(const Widget& widget) const;
  void findWidgets(Finger& finger) const;  // its takers and claimants, by where it came down
  void findClaimants(Finger& finger, Widget& touched) const;
  const Widget* findMoving(Widget& touched) const;
  void claim(int id, std::shared_ptr<Widget> mover, Vec2 screen);  // takes it from all others
  void tellTakers(int id, Touch phase, Vec2 screen);
  void tell(Widget& widget, Touch phase, Vec2 screen, bool click = false);
  void forgetIf(const std::function<bool(const Widget&)>& isLost);
  void forget(Widget& widget);      // it hears and moves no more, as when it leaves the scene
  void cancelTouch(Widget& taker);  // it hears no more, but may still move
  void silence(const Node& node);   // forgets every widget from that node down

  std::vector<Finger> fingers_;
  Size view_;       // the visible area in which they came down
  double now_ = 0;  // when the device felt the last touch
  Sight sight_;
};

}  // namespace tableclient::stage
