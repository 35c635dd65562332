// Brings a finger's touch to the widgets under it, and keeps it with them until it ends.
#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "stage/stage.h"

namespace tableclient::stage {

class Touches {
 public:
  static Touches& instance();

  void touch(int finger, Touch phase, Vec2 screen, double seconds = Stage::seconds());
  // A tap in the middle of the first shown widget of that name; false when a player could not tap it there.
  bool tap(std::string_view name);
  // Whether a finger at that place would come down on the widget.
  bool reaches(const Widget& widget, Vec2 screen) const;
  // A finger comes down, goes to the other place and lifts there; to the same place it is a tap.
  void drag(Vec2 from, Vec2 to);
  void cancel();                 // every touch that is under way, and what the last ones have left
  void endFrame(float seconds);  // what has opened can be seen, and touched, from here on

 private:
  friend class Node;
  friend class Widget;
  // A touch under way. Its widgets are kept alive while their handlers run, whatever these remove.
  struct Finger {
    int id;
    Vec2 start;
    double began;                                 // in seconds
    Size view;                                    // the visible area in which it began
    std::vector<std::shared_ptr<Widget>> takers;  // from the top down
    std::vector<std::shared_ptr<Widget>> movers;  // those that may claim it, from the inside out
    bool claimed = false;                         // by the one mover that is left
    // What it moves, or has stopped. Whatever lies in there takes no touch meanwhile, of no finger.
    const Widget* list = nullptr;
  };

  using Widgets = std::vector<std::shared_ptr<Widget>>;

  void check();  // a widget that was hidden or disabled under a finger loses the touch
  void begin(int id, Vec2 screen);
  void move(int id, Vec2 screen);
  void end(int id, Touch phase, Vec2 screen);
  Finger* find(int id);
  bool held(const Widget& widget) const;
  // The second tap of an impatient thumb, whose first one the screen has answered that lay there: it is not
  // for what has come to light beneath.
  bool repeats(const Finger& finger) const;
  void comeDown(Finger& finger) const;  // finds its widgets
  // Collects the widgets that take a touch at that point; true when one of them keeps it from all beneath the
  // node.
  bool collect(Node& node, Vec2 screen, Widgets& takers) const;
  void release(int id, const std::shared_ptr<Widget>& taker);  // cancels its part of the touch
  static void tell(Widget& widget, Touch phase, Vec2 screen, bool click = false);
  void forget(Widget& widget);  // its touch is cancelled
  void setDeaf(Node& node, bool deaf);

  std::vector<Finger> fingers_;
  double now_ = 0;          // when the device felt the last touch
  std::int64_t frame_ = 1;  // a node that was never opened hears from 0 on
  double seconds_ = 0;      // that the frames have taken
  bool telling_ = false;    // a touch is being answered
  struct Tap {
    Vec2 place;
    std::int64_t frame;
    double seconds;
    std::weak_ptr<Node> screen;    // that has opened, and may have closed since
    std::weak_ptr<Widget> widget;  // in it, which may have made way for another
  };
  std::optional<Tap> tap_;  // the last one, if it was for such a screen
};

}  // namespace tableclient::stage
