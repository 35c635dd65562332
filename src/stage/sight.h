// What the player has seen in the last moments, and so what a finger of his can mean.
//
// - If another widget that answers taps lay there meanwhile, the finger was for that one.
// - If none did, it may be as quick as it likes.
// - What a finger's own handler has changed, and what goes on moving from that, its owner expects. Only a
//   second tap that follows at once is for what lay there at the first one: within a fingertip of that, or
//   anywhere on a screen that the first one has closed.
// - A screen that has opened also wants its time to be read (Node::hearAfter).
// - When the view has turned, or has another size, everything is new.
#pragma once

#include <functional>
#include <unordered_set>
#include <vector>

#include "stage/widget.h"

namespace tableclient::stage {

class Sight {
 public:
  // What a widget has from all that it is part of.
  struct Part {
    Rect clip = {};             // on the screen
    std::uint32_t opening = 0;  // of its screen
    float readingTime = 0;
    bool closed = false;
    friend bool operator==(const Part&, const Part&) = default;
  };
  // Where a widget takes touches.
  struct Place {
    Part part = {};
    Widget* widget = nullptr;  // which may have gone
    std::uint32_t number = 0;  // that no other one ever has
    Area area = {};
    bool enabled = false, swallows = false, answers = false;
    bool contains(Vec2 screen) const { return part.clip.contains(screen) && area.contains(screen); }
    bool is(const Place& other) const { return number == other.number && part.opening == other.part.opening; }
    friend bool operator==(const Place&, const Place&) = default;
  };
  using Places = std::vector<Place>;  // from the top down

  const Places& places() const;  // as they are now
  // A finger that came down there at that time can mean what lies there now.
  bool means(const Place& aim, Vec2 there, double came) const;

  // What happens meanwhile: the handlers that answer a finger, and a step of all that moves, as they may have
  // set something in motion.
  void own(const std::function<void()>& handlers);
  void move(const std::function<void()>& step);
  void tap(Vec2 there, double ended);
  void show();                               // the player sees what the last frames have changed
  static void change() { changed_ = true; }  // of the scene

 private:
  // What was shown from that time on.
  struct Look {
    double seconds;
    Places places;
    Places own;  // that a finger has changed since the look before, as they were and as they are
  };
  using Numbers = std::unordered_set<std::uint32_t>;

  static void collect(Node& node, Part part, Places& places);
  bool isSecondTap(const Place& aim, Vec2 there) const;
  // What a finger was for there: the aim, or what else answers; null: neither.
  static const Place* meets(const Look& look, Vec2 there, const Place& aim);
  double seenSince(std::uint32_t opening, double seconds) const;
  Numbers noteOwn(const Places& before, const Numbers* among);

  static inline bool changed_ = true;  // since the places were collected; of any node, on the stage or not
  mutable Places places_;
  std::vector<Look> looks_;  // the oldest first
  double lookedAt_ = -1;
  Size view_;
  double turned_ = -1;  // when it got that size
  // A finger's doing: what differs after its handlers and the step that follows them. With the next look it
  // joins that one's own, and is followed from look to look until it rests.
  bool handled_ = false;  // something has answered a finger since the last step
  Places own_;            // since the last look
  Numbers moving_;        // what a finger has changed, as long as it goes on moving
  Vec2 tapped_;           // where the last tap was
  double tappedAt_ = -1;
};

}  // namespace tableclient::stage
