// A downloaded copy lies in the writable area: "src/" and "res/" as in the package, and the marker
// "updatefile", which is written last, when the copy is whole.
#include "boot.h"

#include <cmath>

#include <nlohmann/json.hpp>

#include "host/record.h"
#include "log.h"
#include "stage/files.h"

namespace tableclient {
namespace {
namespace fs = std::filesystem;

constexpr const char* Local_Marker = "updatefile";
constexpr const char* Local_Version = "src/versionInfo/version.json";
// Given, as all lines of this log.
constexpr const char* Local_CopyIsUsed = "tUpdatePackageVersion ============= 2222222222222222222";
constexpr const char* Local_NoNewerCopy = "tUpdatePackageVersion ============= 3333333333333333";
constexpr const char* Local_CopyLacksVersion = "tUpdatePackageVersion ============= 11111111111111111111";
// Given: the package lacks some of them, and an update may bring them.
constexpr const char* Local_Folders[] = {"src", "res", "res/nunu", "res/tt", "src/uiscrp", "src/proto"};

bool IsExistsFile(const fs::path& aiPath) {
  std::error_code tError;
  return fs::is_regular_file(aiPath, tError);
}

std::optional<double> ReadVersion(const fs::path& aiFolder) {
  const auto tText = stage::readFile(aiFolder / Local_Version);
  if (!tText) return std::nullopt;
  const auto tVersion = RecordNumber(nlohmann::json::parse(*tText, nullptr, false), "Version");
  return tVersion && std::isfinite(*tVersion) ? tVersion : std::nullopt;
}

void AddFolders(const fs::path& aiRoot) {
  for (const char* tFolder : Local_Folders) stage::addSearchPath(aiRoot / tFolder);
}

// Whether the inner place is the outer folder, or lies in it at any depth. Asks the file system, so that
// links and the spelling of names don't matter. aiInner is free of links.
bool Holds(const fs::path& aiOuter, fs::path aiInner) {
  for (std::error_code tError;; aiInner = aiInner.parent_path()) {
    if (fs::equivalent(aiOuter, aiInner, tError)) return true;
    if (!aiInner.has_relative_path()) return false;
  }
}

// Whether files in the writable area may be deleted: never when some of them may be the package's own.
bool IsApartFromPackage(const fs::path& aiArea, const fs::path& aiPackage) {
  std::error_code tError;
  for (const fs::path& tPart : {aiPackage, aiPackage / "src", aiPackage / "res"}) {
    const fs::path tPlace = fs::weakly_canonical(fs::current_path(tError) / tPart, tError);
    if (tError || Holds(aiArea, tPlace)) return false;
    // The area may lie in the package's folder, but not in its src/ or res/.
    if (tPart != aiPackage && Holds(tPlace, aiArea)) return false;
  }
  return true;
}

void RemoveCopy(const fs::path& aiWritable, const fs::path& aiPackage) {
  std::error_code tError;
  const fs::path tArea = fs::canonical(aiWritable, tError);
  if (tError || !tArea.has_relative_path() || !IsApartFromPackage(tArea, aiPackage)) return;
  for (const char* tName : {"src", "res", Local_Marker}) {
    fs::remove_all(tArea / tName, tError);  // of a link only the link itself
    if (tError) My_Scrp_log(" file=[boot] fun=[RemoveCopy];", tName, tError.message());
  }
}
}  // namespace

void Boot(const fs::path& aiPackage) {
  const fs::path tWritable = stage::writablePath();
  const auto tPackaged = ReadVersion(aiPackage);
  GPackageVersion = tPackaged.value_or(0);
  My_Scrp_log("tAppPackageVersion =============", GPackageVersion);

  const bool tHasCopy = !tWritable.empty() && IsExistsFile(tWritable / Local_Marker);
  const auto tCopy = tHasCopy ? ReadVersion(tWritable) : std::nullopt;
  if (tCopy) My_Scrp_log("tUpdatePackageVersion =============", *tCopy);

  // Given: the writable folder itself is searched too, first with a copy in use, and last without.
  stage::setSearchPaths({});
  if (tCopy && *tCopy > GPackageVersion) {
    GPackageVersion = *tCopy;
    stage::addSearchPath(tWritable);
    AddFolders(tWritable);
    AddFolders(aiPackage);
    return My_Scrp_log(Local_CopyIsUsed);
  }
  AddFolders(aiPackage);
  My_Scrp_log(tHasCopy && !tCopy ? Local_CopyLacksVersion : Local_NoNewerCopy);
  if (tWritable.empty()) return;
  stage::addSearchPath(tWritable);
  RemoveCopy(tWritable, aiPackage);
}

}  // namespace tableclient
