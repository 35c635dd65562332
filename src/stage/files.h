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

// The first good file of that name, in the order of the search paths: not empty, and `open` gives true for
// it. So the package's own is found where an update's is damaged. A name that leaves the search paths
// (absolute, or with "..") is not found.
std::optional<std::filesystem::path> findFile(
    std::string_view name, const std::function<bool(const std::filesystem::path&)>& open = {});
// Reads such a file: it is good if `read` gives true, and doesn't throw. False: there is no good one.
bool loadFile(std::string_view name, const std::function<bool(std::string text)>& read);
std::optional<std::string> readFile(const std::filesystem::path& path);

// Empty until the host has set it.
void setWritablePath(std::filesystem::path path);
const std::filesystem::path& writablePath();

// The preference store: texts by key, kept in the writable folder.
std::string preference(std::string_view key, std::string_view otherwise = {});
void setPreference(std::string_view key, std::string_view value);

}  // namespace tableclient::stage
