// The scenes that hostile packets start from: the hands and dialogs of every kind of room of the practice
// club, and a filled sample of every command that a game's centre takes.
#pragma once

#include <string_view>

#include "fuzz/recorder.h"

namespace tableclient {

std::vector<Scene> RecordScenes(std::string_view aiGame);  // needs a stage
// Each ends with its command, which comes to the screen that has asked for it, if one of the recorded has.
std::vector<Scene> MakeSamples(const std::vector<Scene>& aiRecorded);

}  // namespace tableclient
