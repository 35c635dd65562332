// Brings a finger's touch to the widgets under it, and keeps it with them until it ends.
//
// It goes to the topmost widget that takes touches, and through what doesn't swallow it to those beneath.
// Only one finger at a time holds a widget.
//
// A list or a page that the finger moves takes it over from the widgets in there. While one moves, nothing in
// it takes a touch.
//
// A finger means what its owner saw when he sent it. So what was shown in the last moments is kept:
// - If another widget that answers taps lay there meanwhile, the finger was for that one. It does nothing, and
//   what lies beneath gets nothing.
// - If none did, it may be as quick as it likes.
// - What a finger's own handler has changed, its owner expects at once. Only a second tap within a fingertip of
//   the first is for what the first one met.
// - What opens by itself also wants its time to be read (Node::hearAfter).
// - When the view has turned, or has another size, everything is new.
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
  // Whether a finger that comes down at that place now is heard by the widget.
  bool reaches(const Widget& widget, Vec2 screen, int finger = patientFinger) const;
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
  // Where a widget takes touches.
  struct Place {
    Widget* widget = nullptr;  // which may have gone
    std::uint32_t number = 0;
    Area area = {};
    Rect clip = {};             // on the screen
    std::uint32_t opening = 0;  // of the screen that it is part of
    float readingTime = 0;
    bool enabled = false, swallows = false, answers = false, closed = false;
    bool contains(Vec2 screen) const { return clip.contains(screen) && area.contains(screen); }
    friend bool operator==(const Place&, const Place&) = default;
  };
  using Places = std::vector<Place>;  // from the top down
  // What was shown from that time on.
  struct Look {
    double seconds;
    Places places;
    Places own;  // that a finger has changed since the look before, as they were and as they are
  };
  enum class Met { Nothing, Taker, Another };

  void begin(int id, Vec2 screen);
  void move(int id, Vec2 screen);
  void claim(int id, std::shared_ptr<Widget> mover, Vec2 screen);
  void end(int id, Touch phase, Vec2 screen);
  Finger* find(int id);
  bool held(const Widget& widget) const;
  void comeDown(Finger& finger) const;  // finds its widgets
  bool isMeant(const Place& taker, const Finger& finger) const;
  double seenSince(std::uint32_t opening, double seconds) const;
  static Met meets(const Look& look, Vec2 screen, const Place& taker);
  const Places& places() const;  // as they are now
  static void collect(Node& node, Place outer, Places& places);
  // Calls it for each place that isn't in the others.
  template <class Note>
  static void compare(const Places& some, const Places& others, Note note);
  void release(int id, const std::shared_ptr<Widget>& taker);  // cancels its part of the touch
  void tellTakers(int id, Touch phase, Vec2 screen);
  static void tell(Widget& widget, Touch phase, Vec2 screen, bool click = false);
  void forget(Widget& widget);  // its touch is cancelled
  void hearAfter(Node& node, float seconds);
  void hearNothing(Node& node);
  void silence(const Node& node);  // takes off every finger

  std::vector<Finger> fingers_;
  double now_ = 0;  // when the device felt the last touch
  static inline bool outdated_ = true;  // the scene has changed
  mutable Places places_;
  std::vector<Look> looks_;  // the oldest first
  Size view_;
  double turned_ = -1;  // when it got that size
  Places own_;         // since the last look
  std::unordered_set<std::uint32_t> moving_;  // what a finger has changed, and what goes on moving from that
  // The last tap.
  Vec2 tapped_;
  double tappedAt_ = -1;
};

}  // namespace tableclient::stage
