// Decides whether a finger can mean the widget that it comes down on: Touches asks means(). The player sent
// the finger up to 0.4 seconds earlier, for what lay there then. So after each frame the stage calls look(),
// which notes where all widgets lay that take touches. Such looks are kept for at least 0.9 seconds.
//
//     1.0 s  the game goes on, and "Raise" takes the place of "Fold"
//     1.3 s  a finger comes down there: it may have been for "Fold", so "Raise" doesn't hear it
//     1.5 s  another one: it was for "Raise", which hears it
//
// "Raise" would hear both if nothing there had answered a tap before, or if the player expected the change.
// He expects what his own touch changes, as a menu that it opens: at once, or in the next step, when the
// actions begin that the touch has started. If a widget then moves on, he expects that too, until it rests.
//
// Whatever lay there, a widget doesn't hear a finger
// - for 0.4 seconds after the view has turned, or got another size;
// - right after a tap, if the widget has come since, near that tap or where a screen has closed;
// - until its screen has been shown for as long as it takes to read (Node::hearAfter).
#pragma once

#include <deque>
#include <unordered_map>
#include <unordered_set>

#include "stage/widget.h"

namespace tableclient::stage {

class Sight {
 public:
  // What a widget has from the nodes that it hangs in, as from its screen.
  struct Inherited {
    Rect clip = {};             // on the screen: the widget is seen only in there
    std::uint32_t opening = 0;  // each opening of a screen has a number of its own; 0: it lies in no screen
    float readingTime = 0;      // seconds, as the screen has told Node::hearAfter
    bool closed = false;        // the screen closes, and hears nothing any more (Node::hearNothing)
    friend bool operator==(const Inherited&, const Inherited&) = default;
  };
  // A widget that takes touches, as it was at one moment.
  struct Place {
    Inherited inherited = {};
    Widget* widget = nullptr;  // which may have gone since
    std::uint32_t number = 0;  // the widget's, which no other one ever has
    Area area = {};
    bool enabled = false, swallows = false, answers = false;  // answers: a tap does something
    bool contains(Vec2 screen) const { return inherited.clip.contains(screen) && area.contains(screen); }
    // Of the same widget; but once its screen has opened again, that counts as another one.
    bool isOfSame(const Place& other) const {
      return number == other.number && inherited.opening == other.inherited.opening;
    }
    friend bool operator==(const Place&, const Place&) = default;
  };
  using Places = std::vector<Place>;  // from the top down

  const Places& places() const;                        // as they are now
  static void outdatePlaces() { isOutdated_ = true; }  // the scene has changed
  static bool isOutdated() { return isOutdated_; }     // since the last call of places()

  // In a frame come the touches, then the step, then the look.
  void expectChangesOf(const std::function<void()>& touch);  // runs it: the player expects what it changes
  void expectNextStep() { expectsStep_ = true; }             // a touch may have started actions
  void step(const std::function<void()>& motion);            // runs the actions
  void look();                                               // notes what the player is shown from now on
  void tap(Vec2 there, double ended) { tapped_ = there, tappedAt_ = ended; }  // one was heard

  // Whether a finger that came down there at that time can mean what lies there now.
  bool means(const Place& aim, Vec2 there, double came) const;

 private:
  // What the player was shown, until the next look.
  struct Look {
    double from;
    Places places;
    Places expected;  // where he expected that it differs from the look before
    bool shows(std::uint32_t opening) const;
    // What a finger there was for: the aim if it lay there, enabled or not, or else what would have answered.
    // Of several that pass touches on it is the lowest: those above only listen in. Null: nothing answered.
    const Place* target(Vec2 there, const Place& aim) const;
  };
  using Looks = std::deque<Look>;
  struct Change {  // of a widget's place. Null: it wasn't there, or is gone
    const Place *before = nullptr, *now = nullptr;
  };
  using Changes = std::unordered_map<std::uint32_t, Change>;  // by the widget's number

  static void collect(Node& node, Inherited inherited, Places& places);
  static Changes changesBetween(const Places& before, const Places& now);
  static bool covers(const Places& places, Vec2 there);
  void expect(const Changes& changes);
  void followMotion();
  Looks::const_iterator shownAt(double seconds) const;  // end(): that was before all looks
  double readableSince(const Inherited& screen, double came) const;
  bool repeatsTap(const Place& aim, Vec2 there) const;
  bool isClosed(std::uint32_t opening) const;

  static inline bool isOutdated_ = true;  // the scene has changed since places_ were collected
  mutable Places places_;
  Looks looks_;  // the newest first
  double lookedAt_ = -1;
  Size view_;                 // the stage's visible size at the last look
  double turned_ = -1;        // when it got that size: a turned device changes it, too
  bool expectsStep_ = false;  // what the next step changes is expected
  // Of the widgets that a touch has changed, the former and the new places: for the next look.
  Places expected_;
  std::unordered_set<std::uint32_t> moving_;  // their numbers, each until a look finds the widget at rest
  Vec2 tapped_;                               // where the last tap was
  double tappedAt_ = -1;
};

}  // namespace tableclient::stage
