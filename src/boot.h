// The first step of the client's start: chooses between the packaged files and a newer downloaded copy.
#pragma once

#include <filesystem>

namespace tableclient {

// The version of the files in use.
inline double GPackageVersion = 0;

// Sets the search paths and GPackageVersion, and deletes an old copy. stage::setWritablePath comes first.
void Boot(const std::filesystem::path& aiPackage);

}  // namespace tableclient
