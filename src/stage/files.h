// Where files are found: an ordered list of search paths, and the one folder that may be written.
#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tableclient::stage {

void setSearchPaths(std::vector<std::filesystem::path> paths);
void addSearchPath(std::filesystem::path path);
const std::vector<std::filesystem::path>& searchPaths();

// The file in the first search path that has it, and not empty. A name that leaves the search paths
// (absolute, or with "..") is not found. Whoever knows how to open such a file says whether one is good: a
// damaged one of an update gives way to the package's own.
std::optional<std::filesystem::path> findFile(
    std::string_view name, const std::function<bool(const std::filesystem::path&)>& open = {});
// The same for one that is read as a whole. False: there is no good one. If `read` throws, the file is none.
bool loadFile(std::string_view name, const std::function<bool(std::string text)>& read);
std::optional<std::string> readFile(const std::filesystem::path& path);

// Empty until the host has set it.
void setWritablePath(std::filesystem::path path);
const std::filesystem::path& writablePath();

// The preference store: texts by key, kept in the writable folder.
std::string preference(std::string_view key, std::string_view otherwise = {});
void setPreference(std::string_view key, std::string_view value);

}  // namespace tableclient::stage
