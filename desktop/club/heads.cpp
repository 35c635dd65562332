// An address is compared with those of the pictures; none ever becomes part of a path.
#include "desktop/club/heads.h"

#include <map>

#include <fmt/format.h>

namespace tableclient {
namespace {
constexpr int HEADS_A_GENDER = 16;  // from man0 and woman0 on; man16 is the user's
constexpr const char* SERVER = "https://club.invalid/";

// In res/ the heads are .svg: the stage shows those where a .png is missing.
std::string File(bool aiIsMan, int aiNumber) {
  return fmt::format("practice/heads/{}{}.png", aiIsMan ? "man" : "woman", aiNumber);
}
}  // namespace

std::string GetMemberHeadUrl(int aiGender, int aiNumber) {
  return SERVER + File(aiGender == 1, aiNumber % HEADS_A_GENDER);
}

std::string GetUserHeadUrl() { return SERVER + File(true, HEADS_A_GENDER); }

std::optional<std::string> FindHeadFile(const std::string& aiUrl) {
  static const auto tFiles = [] {
    std::map<std::string, std::string> tByUrl = {{GetUserHeadUrl(), File(true, HEADS_A_GENDER)}};
    for (int tNumber = 0; tNumber < HEADS_A_GENDER; ++tNumber) {
      for (const bool tIsMan : {false, true}) tByUrl[SERVER + File(tIsMan, tNumber)] = File(tIsMan, tNumber);
    }
    return tByUrl;
  }();
  const auto tAt = tFiles.find(aiUrl);
  return tAt == tFiles.end() ? std::nullopt : std::optional(tAt->second);
}

}  // namespace tableclient
