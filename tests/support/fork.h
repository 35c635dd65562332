// Work in a process of its own: it finds everything as it is here, and leaves it so.
#pragma once

#include <array>
#include <functional>
#include <stdexcept>
#include <string>

#include <sys/wait.h>
#include <unistd.h>

namespace tableclient {

class Fork {
 public:
  explicit Fork(const std::function<std::string()>& aiWork) {
    std::array<int, 2> tPipe;
    if (pipe(tPipe.data()) != 0) throw std::runtime_error("no pipe");
    miId = fork();
    if (miId == 0) _exit(Write(tPipe[1], Do(aiWork)) ? 0 : 1);
    close(tPipe[1]);
    miPipe = tPipe[0];
    if (miId < 0) throw std::runtime_error("no process");
  }

  // Waits for what the work gives. Ends with a std::runtime_error if the work does, or its process.
  std::string Join() const {
    std::string tText;
    std::array<char, 65536> tPart;
    for (ssize_t tRead; (tRead = read(miPipe, tPart.data(), tPart.size())) > 0;)
      tText.append(tPart.data(), static_cast<std::size_t>(tRead));
    close(miPipe);
    int tStatus = 0;
    waitpid(miId, &tStatus, 0);
    if (tStatus != 0 || tText.empty())
      throw std::runtime_error("a process ended with " + std::to_string(tStatus));
    if (tText.front() == ERROR) throw std::runtime_error(tText.substr(1));
    return tText.substr(1);
  }

 private:
  static constexpr char RESULT = '+', ERROR = '!';

  static std::string Do(const std::function<std::string()>& aiWork) {
    try {
      return RESULT + aiWork();
    } catch (const std::exception& tError) {
      return ERROR + std::string(tError.what());
    }
  }
  static bool Write(int aiPipe, const std::string& aiText) {
    for (std::size_t tFrom = 0; tFrom < aiText.size();) {
      const ssize_t tWritten = write(aiPipe, aiText.data() + tFrom, aiText.size() - tFrom);
      if (tWritten <= 0) return false;
      tFrom += static_cast<std::size_t>(tWritten);
    }
    return true;
  }

  pid_t miId;
  int miPipe;
};

}  // namespace tableclient
