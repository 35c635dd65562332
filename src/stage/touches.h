// Brings a finger's touch to the widgets under it, and keeps it with them until it ends.
//
// A touch goes to the topmost widget that takes touches, and if that doesn't swallow it, to those beneath,
// too. Only one finger at a time holds a widget. What a button and the list round it hear of a finger:
//
//                               the button     the list, by Widget::dragged
//     it comes down             Began          Began: a list that glides stops
//     it moves 20 units         Cancelled      Began again, then Moved: the list has claimed the finger
//     it moves on, then lifts   nothing        Moved, then Ended: the list may glide on
//
// If the finger lifts before the list claims it, the button is clicked, and the list hears Cancelled. A
// finger that comes down in a moving list has caught it, and taps nothing: it stops the list, or drags it on.
//
// A finger means what its owner saw when he sent it: Sight remembers that. A widget that has only just come
// there doesn't hear the finger, but still keeps it from what lies beneath, and moves with its list.
#pragma once

#include <string_view>

#include "stage/sight.h"
#include "stage/stage.h"

namespace tableclient::stage {

class Touches {
 public:
  static Touches& instance();

  void touch(int finger, Touch phase, Vec2 screen, double seconds = Stage::seconds());
  // The finger of tap, drag and tests. It always means what lies there now, however soon it comes.
  static constexpr int patientFinger = -1;
  static constexpr float dragDistance = 20;  // a finger that moved less is still tapping
  // Whether a finger that comes down at that place now is heard by the widget.
  bool reaches(const Widget& widget, Vec2 screen, int finger = patientFinger) const;
  // On the first shown widget of that name, or of "row/name". False: there is none, or it wouldn't hear.
  bool tap(std::string_view name);
  void drag(Vec2 from, Vec2 to);  // to the same place it is a tap
  void cancel();                  // every touch that is under way
  void check();  // in every step and touch: takes the fingers from widgets that were hidden or disabled
  Sight& sight() { return sight_; }

 private:
  friend class Node;
  friend class Widget;
  // Kept alive while their handlers run, whatever these remove.
  using Widgets = std::vector<std::shared_ptr<Widget>>;
  // A finger that                  claimants    takers                     caught      mover
  //   came down                    some         who hears it               none        none
  //   came down in a moving list   some         none                       the list    none
  //   was then claimed by a list   none         the list, if it was one    none        the list
  struct Finger {
    int id;
    Vec2 start;
    double began;            // in seconds
    Widgets claimants = {};  // the widgets under it and what they lie in: once it moves, one may claim it
    Widgets takers = {};     // who hear its touch, from the top down
    std::shared_ptr<Widget> caught = {};  // a list that this or an earlier finger has stopped
    std::shared_ptr<Widget> mover = {};   // has claimed the finger (Widget::claims), and moves with it
  };

  void begin(int id, Vec2 screen);
  void move(int id, Vec2 screen);
  void end(int id, Touch phase, Vec2 screen);
  Finger* find(int id);
  bool isHeld(const Widget& widget) const;       // is a finger's taker or mover
  bool canBeCaught(const Widget& widget) const;  // glides, or a finger moves it or has caught it
  void findWidgets(Finger& finger) const;        // its claimants, what it has caught, and its takers
  std::vector<const Sight::Place*> findPlaces(Vec2 screen) const;  // of widgets that a finger there reaches
  void findClaimants(Finger& finger, Widget& touched) const;       // and what it has caught
  void claim(int id, std::shared_ptr<Widget> mover, Vec2 screen);
  void tellTakers(int id, Touch phase, Vec2 screen);
  void tell(Widget& widget, Touch phase, Vec2 screen, bool click = false);
  void forgetIf(const std::function<bool(const Widget&)>& isLost);
  void forget(Widget& widget);      // has no finger any more, as when it leaves the scene
  void cancelTouch(Widget& taker);  // is no taker any more, but may stay or become a mover
  void silence(const Node& node);   // forgets every widget from that node down

  std::vector<Finger> fingers_;
  Size view_;       // the visible area in which they came down
  double now_ = 0;  // when the device felt the last touch
  Sight sight_;
};

}  // namespace tableclient::stage
