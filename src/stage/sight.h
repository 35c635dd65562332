// What the player has seen in the last moments, and so what a finger of his can mean.
//
// - If another widget that answers taps lay there just before, the finger was for that one.
// - If none did, it may be as quick as it likes.
// - What a finger has changed, its owner expects. Only a second tap that follows at once is for what lay
//   there at the first one: within a fingertip of that, or anywhere on a screen that the first one has
//   closed.
// - A screen that has opened also wants its time to be read (Node::hearAfter). That has to stay well below
//   the 0.9 seconds for which looks reach back, or it would not end while anything moves.
// - After the view has turned, or got another size, no finger means anything for a moment.
//
// This is about taps. A finger that can't mean what it touches may still drag the list that holds it.
//
// A look is kept when a place has changed where a widget takes touches. It says which changes are expected:
// what a finger's handlers did, and then, from look to look, how the widgets that were there before move on,
// each until it first rests. What moves later is a surprise.
#pragma once

#include <functional>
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

  const Places& places() const;  // as they are now
  // Whether a finger that came down there at that time can mean what lies there now.
  bool means(const Place& aim, Vec2 there, double came) const;

  // In a frame come the touches, then the step, then the look.
  void touch(const std::function<void()>& handlers);  // runs them; what they change is expected
  // A touch has done something: what the next step changes is expected too, as that may first show it.
  void answered() { answered_ = true; }
  void step(const std::function<void()>& motion);  // runs it
  void tap(Vec2 there, double ended);              // remembered for a second tap that follows at once
  void look();                                     // at what the player is shown now
  static void change() { changed_ = true; }        // of the scene

 private:
  // What was shown from that time on.
  struct Look {
    double seconds;
    Places places;
    Places expected;  // that a finger has changed since the look before, as they were and as they are
  };
  using Numbers = std::unordered_set<std::uint32_t>;

  static void collect(Node& node, Part part, Places& places);
  bool isSecondTap(const Place& aim, Vec2 there) const;
  // What a finger was for there: the aim, or what else answers; null: neither.
  static const Place* meets(const Look& look, Vec2 there, const Place& aim);
  double seenSince(std::uint32_t opening, double seconds) const;
  Numbers expectChanges(const Places& before, const Numbers* among = nullptr);

  static inline bool changed_ = true;  // since the places were collected
  mutable Places places_;
  std::vector<Look> looks_;  // the oldest first
  double lookedAt_ = -1;
  Size view_;
  double turned_ = -1;     // when it got that size
  bool answered_ = false;  // a finger, since the last step
  Places expected_;        // for the next look
  Numbers moving_;         // the widgets that a finger has changed, as long as they go on changing
  Vec2 tapped_;            // where the last tap was
  double tappedAt_ = -1;
};

}  // namespace tableclient::stage
