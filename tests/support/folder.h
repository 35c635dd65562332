// A folder for one test, gone with it.
#pragma once

#include <filesystem>
#include <fstream>
#include <string>

#include <fmt/format.h>
#include <unistd.h>

namespace tableclient {

// Makes an empty directory under the system's temporary path, and deletes it with all it holds on
// destruction.
class Folder {
 public:
  Folder() {
    // Process ids recur, so an earlier run that died may have left this name behind.
    std::filesystem::remove_all(path);
    std::filesystem::create_directories(path);
  }
  ~Folder() { std::filesystem::remove_all(path); }

  void Write(const std::filesystem::path& aiFile, const std::string& aiText) const {
    // An ofstream creates no folders, so those within aiFile come first.
    std::filesystem::create_directories((path / aiFile).parent_path());
    std::ofstream(path / aiFile) << aiText;
  }
  bool Has(const std::filesystem::path& aiFile) const { return std::filesystem::exists(path / aiFile); }

  static inline int miLast = 0;  // of this process
  const std::filesystem::path path =
      std::filesystem::temp_directory_path() / fmt::format("test-{}-{}", getpid(), ++miLast);
};

}  // namespace tableclient
