// Brings a finger's touch to the widgets under it, and keeps it with them until it ends.
//
// It goes to the topmost widget that takes touches, and through what doesn't swallow it to those beneath.
// Only one finger at a time holds a widget.
//
// A list or a page that the finger moves takes it over from the widgets in there. While one moves, nothing in
// it takes a touch.
//
// A finger means what its owner has seen when it came down. What has just opened or been shown is too new for
// it, unless a finger has brought it, and so is whatever lay beneath something that took touches until a
// moment ago. What it can't mean still keeps it from what lies beneath. Nobody sees what a redraw hides and
// shows again in the same frame.
#pragma once

#include <memory>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "stage/stage.h"

namespace tableclient::stage {

class Touches {
 public:
  static Touches& instance();

  void touch(int finger, Touch phase, Vec2 screen, double seconds = Stage::seconds());
  // The finger of who has looked long enough, however soon it comes.
  static constexpr int patientFinger = -1;
  // Whether it would come down on the widget at that place.
  bool reaches(const Widget& widget, Vec2 screen) const;
  // A tap in the middle of the first shown widget of that name; false when a player could not tap it there.
  bool tap(std::string_view name);
  // It comes down, goes to the other place and lifts there; to the same place it is a tap.
  void drag(Vec2 from, Vec2 to);
  void cancel();  // every touch that is under way, and what the last ones have left
  void check();   // a widget that was hidden or disabled under a finger loses the touch
  void show();    // the player sees what the last frames have changed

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
    std::vector<std::shared_ptr<Widget>> movers = {};  // those that may claim it, from the inside out
    bool claimed = false;                              // by the one mover that is left
    // What it moves, or has stopped. Whatever lies in there takes no touch meanwhile, of no finger.
    const Widget* list = nullptr;
  };

  using Widgets = std::vector<std::shared_ptr<Widget>>;
  // Where a widget took touches: the last one tapped, and all that close or are hidden.
  struct Trace {
    std::weak_ptr<Widget> widget;
    Affine toLocal;
    Size size;
    double seconds;
    bool tapped;
  };
  struct Opened {
    std::weak_ptr<Node> node;
    float readingTime;
  };
  struct Appeared {
    std::weak_ptr<Node> node;
    bool expected;  // by the finger that has brought it
  };

  void begin(int id, Vec2 screen);
  void move(int id, Vec2 screen);
  void claim(int id, std::shared_ptr<Widget> mover, Vec2 screen);
  void end(int id, Touch phase, Vec2 screen);
  Finger* find(int id);
  bool held(const Widget& widget) const;
  static double hearsFrom(const Node& node);  // with all that it is part of
  bool isMeant(const Widget& taker, const Finger& finger) const;
  void leaveTrace(Widget& widget, bool tapped);
  void leaveTraces(Node& node);
  void comeDown(Finger& finger) const;  // finds its widgets
  // Collects the widgets that take a touch at that point; true when one of them keeps it from all beneath the
  // node.
  bool collect(Node& node, Vec2 screen, Widgets& takers) const;
  void release(int id, const std::shared_ptr<Widget>& taker);  // cancels its part of the touch
  void tellTakers(int id, Touch phase, Vec2 screen);
  static void tell(Widget& widget, Touch phase, Vec2 screen, bool click = false);
  void forget(Widget& widget);  // its touch is cancelled
  void hearAfter(Node& node, float seconds);
  void hearNothing(Node& node);
  void appear(Node& node);                    // it is about to be shown
  void vanish(Node& node);                    // or hidden
  float readingTime(const Node& node) const;  // that of the screen that it is part of
  void silence(const Node& node);             // takes off every finger

  std::vector<Finger> fingers_;
  double now_ = 0;  // when the device felt the last touch
  std::vector<Trace> traces_;
  std::vector<Opened> opened_;  // and not closed since
  bool touching_ = false;       // what happens now is a finger's doing
  // Since the last frame.
  std::vector<Appeared> appeared_;
  std::unordered_set<const Node*> vanished_;
};

}  // namespace tableclient::stage
