// Decides whether a finger can mean the widget under it: the screen may change while it is on its way. So
// what was shown in the last 0.9 seconds is kept (the looks), and searched back. A widget doesn't hear it
//
// - for a moment after the view has turned, or got another size;
// - if this is a second tap that follows at once, and the widget didn't lie there at the first one: within a
//   fingertip of that, or anywhere on a screen that the first one has closed;
// - if its screen has opened, and the time to read it isn't over (Node::hearAfter);
// - if another one that answers taps lay there just before. Where none did, a finger may be as quick as any.
//
// The last rule leaves out what a touch itself has changed, and its motion until it rests: that is expected.
#pragma once

#include <deque>
#include <functional>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "stage/widget.h"

namespace tableclient::stage {

class Sight {
 public:
  // What a widget has from the nodes that it hangs in.
  struct Part {
    Rect clip = {};             // on the screen
    std::uint32_t opening = 0;  // which opening of its screen, by a running number; 0: none
    float readingTime = 0;      // as Node::hearAfter was told
    bool closed = false;        // by Node::hearNothing
    friend bool operator==(const Part&, const Part&) = default;
  };
  // A widget that takes touches, as it was at one moment.
  struct Place {
    Part part = {};
    Widget* widget = nullptr;  // which may have gone since
    std::uint32_t number = 0;  // that no other one ever has
    Area area = {};
    bool enabled = false, swallows = false, answers = false;  // answers: a tap does something
    bool contains(Vec2 screen) const { return part.clip.contains(screen) && area.contains(screen); }
    bool is(const Place& other) const { return number == other.number && part.opening == other.part.opening; }
    friend bool operator==(const Place&, const Place&) = default;
  };
  using Places = std::vector<Place>;  // from the top down

  const Places& places() const;                        // as they are now
  static void outdatePlaces() { isOutdated_ = true; }  // the scene has changed
  // Whether a finger that came down there at that time can mean what lies there now.
  bool means(const Place& aim, Vec2 there, double came) const;

  // In a frame come the touches, then the step, then the look.
  void expectChangesOf(const std::function<void()>& touch);  // runs it: what it changes is expected
  // What a touch sets off may show only in the next step: that step's changes are expected too.
  void expectNextStep() { expectsStep_ = true; }
  void step(const std::function<void()>& motion);  // runs it
  void look();                                     // at what the player is shown now
  // A second tap that follows at once is compared with it.
  void tap(Vec2 there, double ended) { tapped_ = there, tappedAt_ = ended; }

 private:
  // What was shown from that time until the next look.
  struct Look {
    double seconds;
    Places places;
    Places expected = {};  // what a finger has changed meanwhile: as it was, and as it became
    bool expects(Vec2 there) const;
    bool shows(std::uint32_t opening) const;
    // What a finger met there: the aim, or else the lowest that answers and isn't covered; null: neither.
    const Place* meets(Vec2 there, const Place& aim) const;
  };
  using Looks = std::deque<Look>;
  struct Change {  // null: it wasn't there
    const Place *was = nullptr, *is = nullptr;
  };
  using Changes = std::unordered_map<std::uint32_t, Change>;  // by the widget's number

  static void collect(Node& node, Part part, Places& places);
  bool isSecondTap(const Place& aim, Vec2 there) const;
  bool isForAnother(const Place& aim, Vec2 there, double from, double came) const;
  bool isClosed(std::uint32_t opening) const;
  double seenSince(std::uint32_t opening, double seconds) const;
  Looks::const_iterator shownAt(double seconds) const;  // end(): that was before all looks
  static Changes difference(const Places& before, const Places& now);
  void noteExpected(std::uint32_t widget, const Change& change);  // a finger has changed it
  void followMotion();

  static inline bool isOutdated_ = true;  // the places: the scene has changed since they were collected
  mutable Places places_;
  Looks looks_;  // the newest first
  double lookedAt_ = -1;
  Size view_;
  double turned_ = -1;  // when it got that size
  bool expectsStep_ = false;
  // The widgets that a finger has set in motion, each until a look finds it unmoved.
  std::unordered_set<std::uint32_t> moving_;
  Vec2 tapped_;  // where the last tap was
  double tappedAt_ = -1;
};

}  // namespace tableclient::stage
