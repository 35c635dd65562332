/*
 * Looks up relative names in an ordered list of folders and keeps a small map of texts in a JSON
 * file. Both rest on one shared state, which lives as long as the program. A lookup walks the
 * folders in order and lets the caller's check turn a candidate down, upon which the next folder
 * is tried. The map is read on first use, and each changed value writes the whole file anew,
 * provided a writable folder is set.
 */
#include "stage/files.h"

#include <algorithm>
#include <fstream>
#include <map>

#include <nlohmann/json.hpp>

#include "stage/log.h"

namespace tableclient::stage {
namespace {
namespace fs = std::filesystem;

struct Places {
  std::vector<fs::path> search;
  fs::path writable;
  std::optional<std::map<std::string, std::string, std::less<>>> preferences;  // read when first asked for
};

Places& places() {
  static Places all;
  return all;
}

fs::path preferenceFile() { return places().writable / "preferences.json"; }

auto& preferences() {
  auto& store = places().preferences;
  if (store) return *store;
  // Filled before anything is read, so a missing or damaged file leaves an empty map and is not
  // read again until setWritablePath resets it.
  store.emplace();
  if (places().writable.empty()) return *store;
  const auto text = readFile(preferenceFile());
  if (!text) return *store;
  // With false, a syntax error gives a discarded value in place of an exception, and the test for
  // an object catches that too.
  const auto json = nlohmann::json::parse(*text, nullptr, false);
  if (!json.is_object()) {
    log("preferences are damaged and start anew");
    return *store;
  }
  for (const auto& [key, value] : json.items()) {
    if (value.is_string()) store->emplace(key, value.get<std::string>());
  }
  return *store;
}

// If the app ends midway, the old file is still whole.
bool writeWhole(const fs::path& path, const std::string& text) {
  // The draft lies in the same folder, so the rename stays within one file system.
  fs::path draft = path;
  draft += ".new";
  std::error_code error;
  fs::create_directories(path.parent_path(), error);
  std::ofstream out(draft, std::ios::binary | std::ios::trunc);
  out << text;
  // Closing flushes what is still buffered, so a full disk shows in the test below, before the old
  // file is replaced.
  out.close();
  if (!out) return false;
  fs::rename(draft, path, error);
  return !error;
}
}  // namespace

void setSearchPaths(std::vector<fs::path> paths) { places().search = std::move(paths); }
void addSearchPath(fs::path path) { places().search.push_back(std::move(path)); }
const std::vector<fs::path>& searchPaths() { return places().search; }

std::optional<fs::path> findFile(std::string_view name, const std::function<bool(const fs::path&)>& open) {
  const fs::path relative(name);
  // Compares whole parts of the path: "a/../b" is refused, "a..b" is not.
  if (relative.empty() || relative.is_absolute() || std::ranges::find(relative, "..") != relative.end())
    return {};
  for (const fs::path& folder : places().search) {
    const fs::path path = folder / relative;
    std::error_code error;
    const auto length = fs::file_size(path, error);  // only a regular file has one
    if (error) continue;
    if (length > 0 && (!open || open(path))) return path;
    log("a damaged file: " + path.string());
  }
  return {};
}

bool loadFile(std::string_view name, const std::function<bool(std::string)>& read) {
  const auto path = findFile(name, [&](const fs::path& found) {
    try {
      auto text = readFile(found);
      return text && read(std::move(*text));
    } catch (const std::exception& error) {
      // An exception counts as a refusal, so findFile goes on to the next folder.
      log(error.what());
      return false;
    }
  });
  return path.has_value();
}

std::optional<std::string> readFile(const fs::path& path) {
  std::error_code error;
  const auto length = fs::file_size(path, error);
  if (error) return {};
  std::string text(length, '\0');
  std::ifstream in(path, std::ios::binary);
  // Fails too if the file has become shorter since it was measured.
  if (!in.read(text.data(), static_cast<std::streamsize>(length))) return {};
  return text;
}

void setWritablePath(fs::path path) {
  places().writable = std::move(path);
  places().preferences.reset();
}

const fs::path& writablePath() { return places().writable; }

std::string preference(std::string_view key, std::string_view otherwise) {
  const auto& store = preferences();
  const auto at = store.find(key);
  return at == store.end() ? std::string(otherwise) : at->second;
}

void setPreference(std::string_view key, std::string_view value) {
  auto& store = preferences();
  const auto at = store.find(key);
  if (at != store.end() && at->second == value) return;
  // Memory changes first, so the value holds for this run even if writing fails.
  store.insert_or_assign(std::string(key), std::string(value));
  if (places().writable.empty()) return;
  // Invalid UTF-8 is replaced in the file, as dump would otherwise throw.
  const auto text = nlohmann::json(store).dump(2, ' ', false, nlohmann::json::error_handler_t::replace);
  if (!writeWhole(preferenceFile(), text)) log("preferences could not be written");
}

}  // namespace tableclient::stage
