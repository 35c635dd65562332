// Plays the practice table by itself, as in `./play --hands 200`: it touches the widgets, as a player would.
//
// The game's dealer takes each hand through numbered states, as betting and result. In each state the player
// waits until the table has shown all that the state brings, takes a picture, and then decides what to touch.
// Each game derives its own player from this class, as StudPlayer, which makes those decisions.
#pragma once

#include <deque>
#include <filesystem>
#include <functional>
#include <string>

#include "desktop/club/buyer.h"
#include "desktop/club/club.h"

namespace tableclient {

class AutoPlayer {
 public:
  explicit AutoPlayer(Club& aiClub) : miClub(aiClub), miBuyer(aiClub) {}
  virtual ~AutoPlayer() = default;

  // From now on a picture of every state goes to this folder. Without a call no pictures are taken.
  void TakePictures(std::filesystem::path aiFolder);
  // To be called after every frame. Throws a std::runtime_error when the table doesn't take a touch.
  void Play();
  // A line on the hand that has just finished. Each line is given once; empty: no other hand has finished.
  std::string TakeReport();

 protected:
  static constexpr std::int64_t PATIENCE = 3000;  // milliseconds that a step may be tried

  struct Shot {  // the picture of a state
    const char* miName;
    std::int64_t miTime;  // milliseconds after the state began: by then all that it brings is on show
  };
  // What a game's player answers. Play calls these in the order in which they stand here.
  virtual std::string Describe(std::int64_t aiHandId) const = 0;  // a finished hand, once the next has begun
  virtual void OnNewState() {}                                    // the dealer has gone on to another state
  virtual bool MayBuyIn() const { return !IsBusy(); }  // false: miBuyer has to wait, and the hand goes on
  virtual const char* GetSeatWidget() const { return "sitdownbutton"; }  // the button of a free seat
  virtual Shot GetShot(int aiRoomState) const = 0;
  virtual void Decide() = 0;  // in every frame from the time of the state's picture on; calls Tap or Do

  // Adds a step, as a tap: aiStep is called in every frame until it gives true. Then, after a short rest, the
  // next step has its turn. When the dealer goes on to another state, all steps that are left are dropped.
  // aiWhat names the step in the error that Play throws if aiStep never gives true.
  void Do(std::string aiWhat, std::function<bool()> aiStep);
  void Tap(const std::string& aiWidget);
  bool IsBusy() const { return !miSteps.empty(); }
  int GetHandNumber() const { return miHandsPlayed + 1; }  // the first hand that this player sees is 1
  std::int64_t GetStateTime() const { return miClub.GetClock() - miStateTime; }  // since the state began
  // Milliseconds since the rest after the last step has ended; below 0 while the player still rests.
  std::int64_t GetRestTime() const { return miClub.GetClock() - miNextStepAt; }

  Club& miClub;
  Buyer miBuyer;  // takes a seat and buys chips, through the same dialogs as a player

 private:
  struct Step {
    std::string miWhat;
    std::function<bool()> miTry;
  };
  void FollowState();
  void TakeStep();

  std::filesystem::path miPictures;  // the folder; empty: none are taken
  Dealer::Progress miProgress;       // the hand and its state, as they were in the last frame
  std::int64_t miStateTime = 0;      // when that state began
  bool miIsPictured = false;         // that state's picture was due already
  std::deque<Step> miSteps;          // still to come
  std::int64_t miNextStepAt = 0;     // when the first of them may go
  int miHandsPlayed = 0;
  std::string miReport;
};

}  // namespace tableclient
