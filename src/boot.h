// The first step of the client's start: chooses between the packaged files and a newer downloaded copy.
#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

namespace tableclient {

// The version of the files in use.
inline double GPackageVersion = 0;

// Sets the search paths and GPackageVersion, and deletes an old copy. stage::setWritablePath comes first.
void Boot(const std::filesystem::path& aiPackage);

void LogError(std::string_view aiPlace, std::string_view aiMessage);
// Runs a callback or a frame. An error in it is logged and ends this run only; false then.
bool RunProtected(std::string_view aiName, const std::function<void()>& aiRun);

}  // namespace tableclient
