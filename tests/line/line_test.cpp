// A player on a bad line, at each table and in each kind of room: whatever was late, lost or came twice, once
// the line has healed the table shows what a new one shows. The long run:
//   SECONDS=600 test_line
// One visit alone: SEED=N KIND=studleague test_line. The long run takes several kinds: KIND=stud,studleague
// The seed draws the server's dialect (line/dialect.h) too, or DIALECT=terse,slowweb names its habits.
#include <algorithm>
#include <cctype>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <map>
#include <sstream>

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "desktop/checkout.h"
#include "line/dialect.h"
#include "line/scenetext.h"
#include "line/visit.h"
#include "stage/files.h"
#include "support/environment.h"

namespace tableclient {

namespace {

constexpr int SHORT_VISITS = 210;
constexpr unsigned LONGEST_VISIT = 120;  // seconds

struct Job {
  const KindOfTable* miKind;
  std::uint32_t miSeed;
  std::FILE* miReport;  // of the process that does it
};

// Runs in a process of its own, which has learnt the pictures and nothing else.
[[noreturn]] void Work(const Job& aiJob) {
  alarm(LONGEST_VISIT);
  try {
    std::fprintf(aiJob.miReport, "%d", VisitOnABadLine(*aiJob.miKind, aiJob.miSeed));
    std::fflush(aiJob.miReport);
  } catch (const std::exception& tError) {
    std::fputs(tError.what(), aiJob.miReport);
    std::fflush(aiJob.miReport);
    _exit(1);
  }
  _exit(0);
}

std::string ReadAll(std::FILE* aiFile) {
  std::string tText;
  std::rewind(aiFile);
  for (int tByte; (tByte = std::fgetc(aiFile)) != EOF;) tText += static_cast<char>(tByte);
  return tText;
}

// Visits that fail alike are told once, with the first of their seeds.
struct Finding {
  std::string miGist;
  Job miFirst;
  std::string miReport;
  int miTimes = 0;
};
// Every broken rule, and what is wrong in the end with the first place in which it shows, whatever the
// figures.
std::vector<std::string> GetGists(const Job& aiJob, const std::string& aiReport) {
  std::vector<std::string> tGists;
  std::istringstream tLines(aiReport);
  std::string tLine;
  while (std::getline(tLines, tLine) && tLine.starts_with("! ")) tGists.push_back(tLine);
  if (!tLine.empty()) {
    std::string tNext;
    std::getline(tLines, tNext);
    tGists.push_back(tLine + "\n" + (tNext.starts_with("until the first") ? "" : tNext));
  }
  for (std::string& tGist : tGists) {
    tGist = aiJob.miKind->miGame + ": " + tGist;
    std::erase_if(tGist, [](unsigned char aiLetter) { return std::isdigit(aiLetter); });
  }
  return tGists;
}

TEST(BadLine, LeavesNoTrace) {
  SDL_setenv("SDL_AUDIODRIVER", "none", 1);  // a fork takes no thread along, and so no mixer
  SDL_LogSetAllPriority(SDL_LOG_PRIORITY_CRITICAL);
  stage::setSearchPaths({InCheckout("/res")});
  LearnPictures();
  const char* tKind = std::getenv("KIND");
  std::vector<const KindOfTable*> tKinds;
  for (const KindOfTable& tAny : GetKindsOfTables()) {
    if (!tKind || fmt::format(",{},", tKind).find(fmt::format(",{},", tAny.miName)) != std::string::npos)
      tKinds.push_back(&tAny);
  }
  ASSERT_FALSE(tKinds.empty());

  const bool tIsAlone = std::getenv("SEED");
  const int tSeconds = NumberFromEnvironment("SECONDS", 0);
  const auto tFirst = static_cast<std::uint32_t>(NumberFromEnvironment(tIsAlone ? "SEED" : "FIRST", 1));
  const std::time_t tEnd = std::time(nullptr) + tSeconds;
  const std::size_t tWorkers =
      NumberFromEnvironment("WORKERS", static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN)));
  const std::size_t tCount = tIsAlone ? tKinds.size() : SHORT_VISITS;

  std::map<pid_t, Job> tJobs;
  std::map<std::string, Finding> tFindings;
  std::size_t tStarted = 0, tFailed = 0, tCompared = 0;
  // Each round starts a visit, or waits for one to end when all workers are busy or no more visits are due.
  for (;;) {
    const bool tIsDue = tSeconds > 0 ? std::time(nullptr) < tEnd : tStarted < tCount;
    if (tIsDue && tJobs.size() < tWorkers) {
      const Job tJob{tKinds[tStarted % tKinds.size()],
                     tFirst + static_cast<std::uint32_t>(tStarted / tKinds.size()), std::tmpfile()};
      ++tStarted;
      const pid_t tChild = fork();
      if (tChild == 0) Work(tJob);
      tJobs.emplace(tChild, tJob);
      continue;
    }
    if (tJobs.empty()) break;
    int tStatus = 0;
    const auto tDone = tJobs.extract(waitpid(-1, &tStatus, 0));
    if (!tDone) continue;
    const Job& tJob = tDone.mapped();
    if (tStatus != 0) {
      ++tFailed;
      std::string tReport =
          (WIFSIGNALED(tStatus) ? strsignal(WTERMSIG(tStatus)) : "") + ReadAll(tJob.miReport);
      // So a sanitizer ends a process, whose report stands further up.
      if (tReport.empty()) tReport = fmt::format("ends with status {}", WEXITSTATUS(tStatus));
      for (const std::string& tGist : GetGists(tJob, tReport))
        ++tFindings.try_emplace(tGist, Finding{tGist, tJob, tReport}).first->second.miTimes;
    } else {
      tCompared += std::stoi(ReadAll(tJob.miReport));
    }
    std::fclose(tJob.miReport);
  }
  std::vector<Finding> tByTimes;
  for (const auto& [tGist, tFinding] : tFindings) tByTimes.push_back(tFinding);
  std::ranges::stable_sort(tByTimes, std::greater(), &Finding::miTimes);
  for (const auto& [tGist, tJob, tReport, tTimes] : tByTimes) {
    ADD_FAILURE() << tTimes << " times, first with SEED=" << tJob.miSeed << " KIND=" << tJob.miKind->miName
                  << " DIALECT=" << NameOf(DrawDialect(tJob.miSeed)) << " test_line\n"
                  << tGist << "\n\n"
                  << tReport;
  }
  std::printf("%zu visits, %zu of them failed; %zu tables compared with new ones\n", tStarted, tFailed,
              tCompared);
  // A visit compares twice, at once and through the next hands: one of them alone never comes to as many.
  // Some kinds of table have less to compare than others.
  EXPECT_TRUE(tIsAlone || tKind || tCompared >= tStarted) << "under half of the comparisons took place";
}

}  // namespace

}  // namespace tableclient
