// Plays a table by itself, by touches on the widgets that a player would use. A game's player says what to
// touch, and what became of a hand.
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

  // A picture of every state of each hand goes to this folder.
  void TakePictures(std::filesystem::path aiFolder);
  // After every frame. Ends with a std::runtime_error when the table doesn't take a touch.
  void Play();
  // What became of the last finished hand, in a line; empty until there is another one.
  std::string TakeReport();

 protected:
  static constexpr std::int64_t PATIENCE = 3000;  // milliseconds that a step may be tried

  struct Shot {  // the picture of a state
    const char* miName;
    std::int64_t miTime;  // milliseconds after the state began: by then all that it brings is on show
  };
  // Play asks these in every frame, GetShot and Decide only while miBuyer has nothing to do.
  virtual Shot GetShot(int aiRoomState) const = 0;
  virtual const char* GetSeatWidget() const { return "sitdownbutton"; }  // the button of a free seat
  virtual bool MayBuyIn() const { return !IsBusy(); }
  virtual void Decide() = 0;  // from the time of the state's picture on
  // And these when the dealer has gone on to another state.
  virtual void OnNewState() {}
  virtual std::string Describe(std::int64_t aiHandId) const = 0;  // once the next hand has begun

  // Steps follow each other at a player's pace, each tried until it gives true. A new state drops them.
  void Do(std::string aiWhat, std::function<bool()> aiStep);
  void Tap(const std::string& aiWidget);
  int GetHandNumber() const { return miHandsPlayed + 1; }  // of those that it has seen, from 1
  bool IsBusy() const { return !miSteps.empty(); }
  std::int64_t GetStateTime() const { return miClub.GetClock() - miStateTime; }
  std::int64_t GetRestTime() const { return miClub.GetClock() - miStepTime; }  // since another step could go

  Club& miClub;
  Buyer miBuyer;  // gets a seat and chips before anything is played, unless the dealer gives the user both

 private:
  struct Step {
    std::string miWhat;
    std::function<bool()> miTry;
  };
  void FollowState();
  void TakeStep();

  std::filesystem::path miPictures;
  Dealer::Progress miProgress;
  std::int64_t miStateTime = 0;
  bool miIsPictured = false;
  std::deque<Step> miSteps;     // still to come
  std::int64_t miStepTime = 0;  // when the first of them is due; if all are done, when another could go
  int miHandsPlayed = 0;
  std::string miReport;
};

}  // namespace tableclient
