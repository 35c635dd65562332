// Plays a table by itself, by taps on the widgets that a player would use.
#pragma once

#include <deque>
#include <filesystem>
#include <string>

#include "desktop/desktophost.h"

class AutoPlayer {
 public:
  // With a folder: a picture of every state of each hand goes there.
  AutoPlayer(DesktopHost& aiHost, std::filesystem::path aiPictures);

  // After every frame. Ends with a std::runtime_error when the table doesn't take a tap.
  void Play();
  // What became of the last finished hand, in a line; empty until there is another one.
  std::string TakeReport();

 private:
  void Decide();
  void Tap();
  std::string Describe(const TavorinHttp_pb::PokerCrbHandResult& aiHand) const;

  DesktopHost& miHost;
  std::filesystem::path miPictures;
  int miRoomState = 0;
  std::int64_t miHandId = 0;
  std::int64_t miStateTime = 0;
  bool miIsPictured = false;
  bool miIsDecided = false;
  std::deque<std::string> miTaps;  // still to come
  std::int64_t miTapTime = 0;
  std::string miReport;
};
