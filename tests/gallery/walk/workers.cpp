// The workers count the jobs off in shared memory, and append their results to one file.
#include "gallery/walk/workers.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <thread>

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace tableclient::gallery {
namespace {
constexpr unsigned JOB_SECONDS = 300;  // a job that hangs ends its process
}

std::vector<nlohmann::json> RunOnAllCores(std::size_t aiJobs,
                                          const std::function<nlohmann::json(std::size_t)>& aiJob) {
  using Counter = std::atomic<std::size_t>;
  void* tShared = mmap(nullptr, sizeof(Counter), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  const int tFile = memfd_create("results", 0);
  if (tShared == MAP_FAILED || tFile < 0 || fcntl(tFile, F_SETFL, O_APPEND) != 0) {
    throw std::runtime_error("the workers have nothing to share");
  }
  Counter& tNext = *std::construct_at(static_cast<Counter*>(tShared), 0);

  const auto tWork = [&]() noexcept {
    for (std::size_t tJob; (tJob = tNext++) < aiJobs;) {
      alarm(JOB_SECONDS);
      const nlohmann::json tResult = nlohmann::json::array({tJob, aiJob(tJob)});
      const std::string tLine = tResult.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) + '\n';
      if (write(tFile, tLine.data(), tLine.size()) < 0) break;
    }
    _exit(0);
  };
  std::fflush(nullptr);
  const std::size_t tCores =
      std::clamp<std::size_t>(aiJobs, 1, std::max(1u, std::thread::hardware_concurrency()));
  // Each round waits for one worker to end. If a job has ended it, the next round starts another.
  for (std::size_t tRunning = 0; tRunning > 0 || tNext < aiJobs; --tRunning) {
    for (; tRunning < tCores && tNext < aiJobs; ++tRunning) {
      const pid_t tWorker = fork();
      if (tWorker < 0) throw std::runtime_error("no worker starts");
      if (tWorker == 0) tWork();
    }
    if (tRunning == 0 || wait(nullptr) < 0) break;
  }

  std::vector<nlohmann::json> tResults(aiJobs);
  std::ifstream tLines("/proc/self/fd/" + std::to_string(tFile));
  for (std::string tLine; std::getline(tLines, tLine);) {
    const auto tResult = nlohmann::json::parse(tLine);
    tResults[tResult[0]] = tResult[1];
  }
  close(tFile);
  munmap(tShared, sizeof(Counter));
  return tResults;
}

}  // namespace tableclient::gallery
