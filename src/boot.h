// The first step of the client's start: chooses between the packaged files and a newer downloaded copy.
#pragma once

#include <filesystem>

namespace tableclient {

inline double GPackageVersion = 0;  // of the files in use

// Sets the search paths and GPackageVersion. Deletes a copy that isn't newer. After stage::setWritablePath.
void Boot(const std::filesystem::path& aiPackage);

}  // namespace tableclient
