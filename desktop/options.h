// The command line of ./play.
#pragma once

#include <map>
#include <span>
#include <stdexcept>
#include <string>

#include "desktop/club/tableoptions.h"
#include "host/cclientplatform.h"
#include "stage/types.h"

namespace tableclient {

struct DeviceKind {
  CClientPlatform::Platform miPlatform;
  stage::Size miFrame;
  bool IsNotched() const;
};
extern const std::map<std::string, DeviceKind> DEVICES;
extern const std::map<std::string, int> LANGUAGES;

struct Options {
  // "" and 0: not given. Then the last language and theme stay, the frame is the device's, the cards are new.
  TableOptions miTable{.miSeed = 0, .miStakesUser = false, .miBuyIns = 3};  // the player buys in himself
  std::string miLanguage;
  std::string miOrientation;
  std::string miDevice = "desktop";
  stage::Size miFrame{};
  int miTheme = 0;
  int miHands = 0;
  std::string miShots;
};

class UsageError : public std::runtime_error {
  using std::runtime_error::runtime_error;
};

Options ReadOptions(std::span<char* const> aiArguments);  // those after the program's name
std::string GetUsage();

}  // namespace tableclient
