// Whether the table is right is asked of another client: the process forks, and the child opens the same
// table anew, while the parent goes on. From then on both see the same packets and do the same touches.
#include "line/visit.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/ranges.h>
#include <sys/wait.h>
#include <unistd.h>

#include "desktop/hands.h"
#include "line/books.h"
#include "line/scenetext.h"
#include "proto/TavorinCowBoy.pb.h"

namespace {

constexpr std::size_t DIARY_LINES = 60;
constexpr std::size_t SHOWN_DIFFERENCES = 16;

TableOptions MakeRoom(const KindOfTable& aiKind, Dice& aiDice) {
  return {.miGame = aiKind.miGame,
          .miSeed = aiDice.Draw(),
          .miPastHands = 5 + aiDice.Roll(20),
          .miRole = aiDice.OneIn(aiKind.miGame == "cowboy" ? 8 : 2) ? Role::Creator : Role::Guest,
          .miStakesUser = false,
          .miRoom = aiKind.miRoom,
          .miSeats = 2 + aiDice.Roll(2),
          .miDealsByTurn = aiDice.OneIn(2)};
}

// What the table showed, each time that it had come to rest.
struct Look {
  std::string miMoment;
  SceneText miText;
};
using Looks = std::vector<Look>;

class Visit : public TablePlayer {
 public:
  Visit(const KindOfTable& aiKind, std::uint32_t aiSeed)
      : TablePlayer(aiKind, aiSeed, MakeRoom, DIARY_LINES), miBooks(miHost) {
    miHost.miLine.emplace(aiSeed);
    miHost.miOnRequest = [this](const PracticeHost::Request& aiRequest) {
      Note(fmt::format("  -> {} as {}{}", NameOfCommand(aiRequest.miCommand), aiRequest.miSeqNo,
                       aiRequest.miIsLost ? ", lost" : ""));
      Check([&] { miBooks.OnRequest(aiRequest); });
    };
    miHost.miOnPacket = [this](const TavorinCommon_pb::Package& aiPackage) {
      Note(fmt::format("  <- {}{}", NameOfCommand(aiPackage.ecmd()),
                       aiPackage.iseqno() > 0 ? fmt::format(" to {}", aiPackage.iseqno()) : ""));
      miBooks.OnPacket(aiPackage);
    };
  }

  void Run() {
    try {
      Wait(1000);
      const std::int64_t tEnd = miNow + (20 + miDice.Roll(60)) * SECOND;
      while (miNow < tEnd) Act();
      Heal();
      CompareWithNewClient();
      CheckTable();
      if (!miBroken.empty()) throw std::runtime_error("");
    } catch (const std::exception& tError) {
      throw std::runtime_error(
          fmt::format("{}{}\nat last:\n{}", miBroken, tError.what(), fmt::join(miDiary, "\n")));
    }
  }

 private:
  // The client catches what is thrown inside its handlers. A broken rule is noted, and the visit goes on.
  void Check(const std::function<void()>& aiRule) {
    try {
      aiRule();
    } catch (const std::exception& tError) {
      const std::string tBroken = fmt::format("! {}\n", tError.what());
      if (miBroken.find(tBroken) != miBroken.npos) return;
      miBroken += tBroken;
      Note(fmt::format("! {}", tError.what()));
    }
  }
  void OnScreen(const std::string& aiName) override {
    Check([&] { miBooks.OnScreen(aiName); });
  }
  void OnFrame() override {
    const auto tProgress = miHost.GetDealer().GetProgress();
    miStateTime =
        tProgress == miProgress ? miStateTime + (IsPaused() ? 0 : PracticeTable::FRAME_MILLISECONDS) : 0;
    miProgress = tProgress;
  }
  static bool IsPaused() { return GetPracticeDesk() && GetPracticeDesk()->GetGameRoom()->GetIsGamePause(); }

  // --- While the line is bad

  void Act() {
    if (!miHost.miIsConnected && miNow >= miReconnectTime) Reconnect();
    if (!miHost.IsTableOpen()) return ComeBack();
    const int tRoll = miDice.Roll(100);
    if (tRoll < 3) {
      const int tLength = miDice.Roll(miDice.OneIn(4) ? 8 * SECOND : 2 * SECOND);
      miBooks.OnLoss();
      if (miDice.OneIn(2)) return SleepFor(tLength);
      if (miHost.miIsConnected) Disconnect();
      miReconnectTime = miNow + tLength;
    } else if (tRoll >= 60 || !(PlaceCard() || TapToPlay())) {
      TouchWidget();
    }
    Wait(miDice.OneIn(3) ? miDice.Roll(3) * PracticeTable::FRAME_MILLISECONDS : 100 + miDice.Roll(700));
  }

  void ComeBack() {
    Wait(miDice.Roll(2 * SECOND));
    if (!miHost.miIsConnected) Reconnect();
    Note("comes back");
    miHost.OpenTable(G_LANGUAGE_ENGLISH);
    Wait(1000);
  }

  // --- When it has healed

  void Heal() {
    Note("THE LINE HEALS");
    miHost.miLine->Heal();
    if (!miHost.miIsConnected) Reconnect();
    miHost.GetDealer().Pause(false);
    Wait(3 * SECOND);
    CheckTable();
    if (!miHost.IsTableOpen()) ComeBack();
    Wait(2 * SECOND);
    CheckTable();
  }

  void CompareWithNewClient() {
    const Hands& tHands = GetHands(miKind.miGame);
    const int tTries = 40 * SECOND / PracticeTable::FRAME_MILLISECONDS;
    const auto tIsBeginning = [&] {
      // Who comes while the cowboy's payout plays sees the others' chips as they are after it.
      const bool tIsPayout =
          miKind.miGame == "cowboy" && miProgress.miRoomState == TavorinCowBoy_pb::GAME_STATE_RESULT;
      return miStateTime == 0 && !tIsPayout && !tHands.miChangedStates.contains(miProgress.miRoomState);
    };
    for (int tTry = 0; tTry == 0 || !tIsBeginning(); ++tTry) {
      if (!miHost.IsTableOpen() || IsRoomOver()) return;
      if (tTry == tTries) throw std::runtime_error("the table stands still");
      Wait(PracticeTable::FRAME_MILLISECONDS);
    }
    Note("ANOTHER CLIENT OPENS THE TABLE");
    int tPipe[2];
    if (pipe(tPipe) != 0) throw std::runtime_error("no pipe");
    const pid_t tChild = fork();
    if (tChild == 0) {
      close(tPipe[0]);
      WriteLooks(tPipe[1]);
      _exit(0);
    }
    close(tPipe[1]);
    Looks tFound;
    std::string tError;
    try {
      tFound = TakeLooks();
    } catch (const std::exception& aiError) {
      tError = aiError.what();
    }
    const Looks tExpected = ReadLooks(tPipe[0]);
    int tStatus = 0;
    waitpid(tChild, &tStatus, 0);
    if (!tError.empty()) throw std::runtime_error(tError);
    if (tStatus != 0) throw std::runtime_error(fmt::format("the new client ended with {}", tStatus));
    Judge(tExpected, tFound);
  }

  bool IsRoomOver() const { return !GetPracticeDesk() || GetPracticeDesk()->GetGameRoom()->GetIsGameClose(); }

  // Each state of a hand's length, once at rest. The player does the same at both tables.
  Looks TakeLooks() {
    const Hands& tHands = GetHands(miKind.miGame);
    Looks tLooks;
    for (const std::int64_t tEnd = miNow + 25 * SECOND; miNow < tEnd;) {
      Wait(PracticeTable::FRAME_MILLISECONDS);
      const auto tRest = tHands.miRests.find(miProgress.miRoomState);
      if (tRest != tHands.miRests.end() && miStateTime == tRest->second) {
        tLooks.push_back({fmt::format("hand {}, state {}", miProgress.miHandId, miProgress.miRoomState),
                          DescribeScene(*miTable.miStage.scene())});
      }
      if (miStateTime == DECISION)
        miTable.miStage.tap("betgear1/betgear_button");  // the last choice may differ
      if (miStateTime >= DECISION && (miStateTime - DECISION) % BETWEEN_TOUCHES == 0)
        tHands.miPlay(miTable, miProgress.miRoomState, (miStateTime - DECISION) / BETWEEN_TOUCHES);
    }
    return tLooks;
  }

  void WriteLooks(int aiPipe) {
    std::string tText;
    try {
      miTable.OpenAnew(G_LANGUAGE_ENGLISH);
      for (const Look& tLook : TakeLooks())
        tText += fmt::format("\n{}\n{}\n", tLook.miMoment, fmt::join(tLook.miText, "\n"));
    } catch (const std::exception& tError) {
      tText = fmt::format("\nERROR {}\n", tError.what());
    }
    for (std::size_t tFrom = 0; tFrom < tText.size();) {
      const ssize_t tWritten = write(aiPipe, tText.data() + tFrom, tText.size() - tFrom);
      if (tWritten <= 0) _exit(1);
      tFrom += tWritten;
    }
  }

  static Looks ReadLooks(int aiPipe) {
    std::string tText;
    char tBuffer[65536];
    for (ssize_t tRead; (tRead = read(aiPipe, tBuffer, sizeof tBuffer)) > 0;) tText.append(tBuffer, tRead);
    close(aiPipe);
    Looks tLooks;
    std::istringstream tLines(tText);
    for (std::string tLine; std::getline(tLines, tLine);) {
      if (tLine.empty()) {
        std::getline(tLines, tLine);
        tLooks.push_back({tLine, {}});
      } else if (!tLooks.empty()) {
        tLooks.back().miText.push_back(tLine);
      }
    }
    return tLooks;
  }

  // What differs at one moment is named; what follows from it would only hide it.
  static void Judge(const Looks& aiExpected, const Looks& aiFound) {
    for (std::size_t tAt = 0; tAt < std::max(aiExpected.size(), aiFound.size()); ++tAt) {
      const std::string tExpected = tAt < aiExpected.size() ? aiExpected[tAt].miMoment : "nothing";
      const std::string tFound = tAt < aiFound.size() ? aiFound[tAt].miMoment : "nothing";
      if (tExpected != tFound) {
        throw std::runtime_error(
            fmt::format("the new client's hand went on to {}, this one's to {}", tExpected, tFound));
      }
      SceneText tDifferences = Compare(aiExpected[tAt].miText, aiFound[tAt].miText);
      if (tDifferences.empty()) continue;
      const std::size_t tCount = tDifferences.size();
      tDifferences.resize(std::min(tCount, SHOWN_DIFFERENCES));
      throw std::runtime_error(fmt::format("{}: the table differs from a new one in {} lines:\n{}", tExpected,
                                           tCount, fmt::join(tDifferences, "\n")));
    }
  }

  Books miBooks;
  std::string miBroken;
  int miStateTime = 0;
  std::int64_t miReconnectTime = 0;
};

}  // namespace

void VisitOnABadLine(const KindOfTable& aiKind, std::uint32_t aiSeed) { Visit(aiKind, aiSeed).Run(); }
