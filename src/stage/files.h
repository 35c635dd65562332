// Where files are found: an ordered list of search paths, and the one folder that may be written.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tableclient::stage {

void setSearchPaths(std::vector<std::filesystem::path> paths);
void addSearchPath(std::filesystem::path path);
const std::vector<std::filesystem::path>& searchPaths();

// The first search path that holds the file. A name that leaves the search paths (absolute, or with "..") is
// not found.
std::optional<std::filesystem::path> findFile(std::string_view name);
std::optional<std::string> readFile(const std::filesystem::path& path);

// Empty until the host has set it.
void setWritablePath(std::filesystem::path path);
const std::filesystem::path& writablePath();

// The preference store: texts by key, kept in the writable folder.
std::string preference(std::string_view key, std::string_view otherwise = {});
void setPreference(std::string_view key, std::string_view value);

}  // namespace tableclient::stage
