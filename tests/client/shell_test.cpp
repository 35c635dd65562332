// What a shell may do wrong with the client, at tables where a hand is under way. The fuzzers' build has this
// test too: the sanitizers see what a lucky run hides.
#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include <gtest/gtest.h>

#include "comm/desk/gamedeskbase.h"
#include "desktop/checkout.h"
#include "desktop/desktophost.h"
#include "globaldefine.h"
#include "hub.h"
#include "log.h"
#include "stage/files.h"
#include "stage/stage.h"
#include "support/folder.h"
#include "tableclient.h"

namespace tableclient {

namespace {

// The host's clock and miClock both start at this millisecond, so that the first Advance moves the
// host on by one frame and not by a leap.
constexpr std::int64_t Local_Clock = 1'800'000'000'000;

// Keeps outside the host what a test needs after the host has gone: the callbacks, the packets and
// the log. Make builds stage, host and client in that order, and the tests then drive them frame
// by frame, end them in any order or let the host fail at a chosen answer.
class Shell : public testing::Test {
 protected:
  // The client's callbacks outlive this host, as where an app has bound them elsewhere.
  class Host : public DesktopHost {
   public:
    Host(const std::string& aiGame, Shell& aiShell)
        : DesktopHost({.miTable = {.miGame = aiGame, .miClock = Local_Clock}}), miShell(aiShell) {}
    // The copy goes to the fixture before the host takes the callback for itself, so it can still
    // be called when the host is gone.
    void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) override {
      miShell.miCallbacks[aiName] = aiHandler;
      DesktopHost::SetBingscrphandler(aiName, std::move(aiHandler));
    }
    // The packets pass unchanged; the fixture only notes them, to hand them over again later.
    std::vector<std::string> Carry(std::vector<std::string> aiPackets) override {
      miShell.miPackets.insert(miShell.miPackets.end(), aiPackets.begin(), aiPackets.end());
      return aiPackets;
    }

    // With 2, two answers are given and the third throws. That leaves -1, and further answers only
    // count down from there, so there is one error in a round and a negative number afterwards
    // tells that it has happened.
    int miAnswersUntilError = -1;  // none fails
    std::string TeadeCode(const std::string& aiBody) override {
      // The count comes before the answer, so a failing call has no effect in the host beneath.
      return CountAnswer(), DesktopHost::TeadeCode(aiBody);
    }
    std::int64_t GetUuid() override { return CountAnswer(), DesktopHost::GetUuid(); }
    HostRecord GetChatData() override { return CountAnswer(), DesktopHost::GetChatData(); }
    HostRecord GetGameGlobalSetting() override { return CountAnswer(), DesktopHost::GetGameGlobalSetting(); }
    HostRecord GetBatteryLevelAndCharge() override {
      return CountAnswer(), DesktopHost::GetBatteryLevelAndCharge();
    }
    HostRecord GetUserBaseInfoData(std::int64_t aiUuid) override {
      return CountAnswer(), DesktopHost::GetUserBaseInfoData(aiUuid);
    }
    stage::Frame GetHeadTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender, float aiWidth,
                                float aiHeight) override {
      return CountAnswer(), DesktopHost::GetHeadTexture(aiUuid, aiUrl, aiGender, aiWidth, aiHeight);
    }
    // These two give no answer, yet they count as well: a call that only tells the app something
    // can fail too.
    void ChangeGameRoomId(std::int64_t, std::int64_t) override { CountAnswer(); }
    void SetOrientation(int) override { CountAnswer(); }

   private:
    void CountAnswer() {
      if (miAnswersUntilError-- == 0) throw std::runtime_error("on purpose");
    }
    Shell& miShell;
  };

  Shell() {
    // Lines are joined with line breaks, so a text searched for can't be found across two of them.
    logging::SetSink([this](std::string_view aiLine) { miLog.append(aiLine) += '\n'; });
  }
  // The client goes first, while the sink can still write its last lines to miLog. The sink holds
  // this fixture and has to be taken away before it ends. The preference outlives the stage, and
  // the next test expects an upright table.
  ~Shell() override {
    miClient.reset();
    logging::SetSink({});
    stage::setPreference("cowboyrotation", "portrait");
  }

  // A client looks for its host and its stage when it is made, so both have to stand before it.
  void Make(const std::string& aiGame = "stud") {
    MakeStage();
    miHost = std::make_unique<Host>(aiGame, *this);
    miClient = MakeClient();
  }
  void MakeStage(const std::string& aiFont = {}) {
    miStage = std::make_unique<stage::Stage>(stage::StageOptions{.frame = {1080, 1920}, .font = aiFont});
  }
  static std::unique_ptr<TableClient> MakeClient(const std::filesystem::path& aiPackage = InCheckout()) {
    return std::make_unique<TableClient>(aiPackage, 1);
  }
  // The host's clock and the stage move by the same 16 milliseconds. Nobody plays here, unlike in
  // PlayForSeconds.
  void WaitForFrames(int aiFrames) {
    for (int tFrame = 0; tFrame < aiFrames; ++tFrame) {
      miHost->Advance(miClock += 16);
      miStage->step(0.016f);
    }
  }
  // What the player sees, or none.
  static std::vector<std::string> GetScreens() {
    // A screen counts if it has been created and its root node runs in the scene. The names keep
    // the order of the registry, so two lists can be compared directly.
    std::vector<std::string> tNames;
    const gamedeskbase* tDesk = G_Hub->GetGameDesk(Club::ROOM_ID);
    if (!tDesk) return tNames;
    for (const auto& [tName, tCreate] : tDesk->GetUiMgr()->GetRegistered()) {
      const uibase* tPag = tDesk->GetUiMgr()->GetUiObj(tName);
      if (tPag && tPag->GetRootNode()->running()) tNames.push_back(tName);
    }
    return tNames;
  }
  void PlayForSeconds(int aiSeconds) {
    const auto tPlayer = miHost->MakePlayer();
    // A second is 60 frames of 16 milliseconds: 8 seconds are 480 frames, or 7.68 seconds on the
    // clock.
    for (int tFrame = 0; tFrame < aiSeconds * 60; ++tFrame) {
      miHost->Advance(miClock += 16);
      miStage->step(0.016f);
      tPlayer->Play();
    }
  }
  // A grid 120 apart over the frame of 1080 by 1920: 9 columns from 60 to 1020 and 16 rows from 60
  // to 1860, so 144 taps.
  void TouchEverywhere() const {
    for (float tX = 60; tX < 1080; tX += 120) {
      for (float tY = 60; tY < 1920; tY += 120) {
        miStage->touch(0, stage::Touch::Began, {tX, tY});
        miStage->touch(0, stage::Touch::Ended, {tX, tY});
      }
    }
  }
  // The hub is asked about first, as it may be gone together with the client.
  static bool HasTable() { return G_Hub && G_Hub->GetGameDesk(Club::ROOM_ID); }
  // Whether the log has said it since the last time.
  bool Logged(std::string_view aiText) { return std::exchange(miLog, {}).find(aiText) != std::string::npos; }

  std::string miLog;
  std::int64_t miClock = Local_Clock;
  std::map<std::string, HostHandler> miCallbacks;
  std::vector<std::string> miPackets;  // that have reached the client
  std::unique_ptr<stage::Stage> miStage;
  std::unique_ptr<Host> miHost;
  std::unique_ptr<TableClient> miClient;
};

TEST_F(Shell, EndsItsPartsInAnyOrderAndStillCalls) {
  for (const char* tGame : {"stud", "pineapple", "cowboy"}) {
    // The letters have to start in alphabetical order: next_permutation then goes through all six
    // orders and reports the end when it comes round to this one.
    std::string tOrder = "chs";  // client, host, stage
    do {
      SCOPED_TRACE(tGame + (" " + tOrder));
      Make(tGame);
      miHost->OpenTable(G_LANGUAGE_ENGLISH);
      PlayForSeconds(8);
      ASSERT_TRUE(HasTable());
      EXPECT_FALSE(Logged("SCRP ERROR"));
      for (const char tPart : tOrder) {
        if (tPart == 'c') miClient.reset();
        if (tPart == 'h') miHost.reset();
        if (tPart == 's') miStage.reset();
        // As long as there is a stage, touches and a whole second reach whatever the ended part
        // has left on it.
        if (miStage) {
          TouchEverywhere();
          miStage->step(1);
        }
        // The table needs the client and the stage, but not the host: in the order "hcs" it is
        // still there after the first step and gone after the second.
        const bool tIsOver = !miClient || !miStage;
        EXPECT_EQ(HasTable(), !tIsOver);
        for (const auto& [tName, tCallback] : miCallbacks) {
          // While the table lives, only a packet: other callbacks would end it, or have an answer.
          if (!tIsOver && tName != "Requestscrphandler") continue;
          // The callbacks are the fixture's copies and are called even when the client has ended.
          // They have to return the empty value then, and neither throw nor write an error.
          EXPECT_EQ(tCallback({miPackets.back()}), HostValue()) << tName;
        }
      }
      EXPECT_FALSE(Logged("SCRP ERROR"));
    } while (std::ranges::next_permutation(tOrder).found);
  }
}

// The second client is turned away with an error, and its end must not take the first one's table
// along.
TEST_F(Shell, MakesASecondClientOverALivingOne) {
  Make();
  miHost->OpenTable(G_LANGUAGE_ENGLISH);
  PlayForSeconds(2);
  auto tSecond = MakeClient();
  EXPECT_TRUE(Logged("SCRP ERROR: there is a table client already"));
  tSecond.reset();
  // Logged has emptied the log, so the check below sees only what the end of the second client and
  // these two seconds have written.
  PlayForSeconds(2);
  EXPECT_TRUE(HasTable());
  EXPECT_FALSE(Logged("SCRP ERROR"));

  // The old client has to go before the new one is made. The assignment alone would make the new
  // one while the old one still lived, and it would be refused as above.
  miClient.reset();
  miClient = MakeClient();
  EXPECT_FALSE(HasTable());
  miHost->OpenTable(G_LANGUAGE_ENGLISH);
  PlayForSeconds(2);
  EXPECT_TRUE(HasTable());
}

TEST_F(Shell, HandsPacketsOverOnAThreadOfItsOwn) {
  Make();
  miHost->OpenTable(G_LANGUAGE_ENGLISH);
  PlayForSeconds(8);
  ASSERT_GT(miPackets.size(), 5u);
  miLog.clear();
  // The callback is copied into the thread, which therefore doesn't look into miCallbacks while
  // the main thread works.
  std::thread tNetwork([this, tHandOver = miCallbacks.at("Requestscrphandler")] {
    for (int tTime = 0; tTime < 50; ++tTime) {
      for (const std::string& tPacket : miPackets) tHandOver({tPacket});
    }
  });
  // The main thread keeps drawing meanwhile, so that a packet handled on the wrong thread would
  // meet a running frame.
  for (int tFrame = 0; tFrame < 60; ++tFrame) miStage->step(0.016f);
  tNetwork.join();
  // One more frame after the thread has ended, for anything that it may have left to the main
  // thread.
  miStage->step(0.016f);
  // This searches miLog directly because Logged would empty it, and the next line needs the same
  // text.
  EXPECT_EQ(miLog.find("fun=[RequestPacket]"), std::string::npos);
  EXPECT_TRUE(Logged("SCRP ERROR: refused: it came from another thread"));
}

TEST_F(Shell, FailsToAnswerOnceWhileATableOpensOrTurns) {
  for (const auto& [tGame, tTurns] :
       {std::pair{"stud", false}, {"pineapple", false}, {"cowboy", false}, {"cowboy", true}}) {
    // Round -1 fails nowhere, and notes which screens a whole table has. Round n fails after n answers. The
    // first in which nothing was left to fail is the last.
    std::vector<std::string> tWhole;
    bool tHasFailed = true;
    // If opening asks for five answers, rounds 0 to 4 fail at one of them each. Round 5 gives all
    // five and ends with 0 left, which is not negative, so the loop ends.
    for (int tAnswers = -1; tHasFailed; ++tAnswers) {
      SCOPED_TRACE(fmt::format("{}, after {} answers", tGame, tAnswers));
      // Both are ended here because Make would otherwise build the new stage while the old one
      // still stood.
      miClient.reset();
      miStage.reset();
      // An earlier round may have turned the table, and the preference would carry that into this
      // one.
      stage::setPreference("cowboyrotation", "portrait");
      Make(tGame);
      const auto tOpen = [this] { miHost->OpenTable(G_LANGUAGE_ENGLISH); };
      if (tTurns) {
        tOpen();
        WaitForFrames(30);
        ASSERT_TRUE(miStage->tap("operationbutton"));
        WaitForFrames(30);
      }
      // The count starts only now, so where the table turns, the answers given while it opened are
      // not among those that fail.
      miHost->miAnswersUntilError = tAnswers;
      if (tTurns) {
        ASSERT_TRUE(miStage->tap("rotaterow/blankbutton"));
      } else {
        tOpen();
      }
      WaitForFrames(3);
      // Putting back -1 ends the failures. In the frames that follow, the table has to complete
      // itself with a host that answers again.
      tHasFailed = std::exchange(miHost->miAnswersUntilError, -1) < 0;
      WaitForFrames(20);
      const bool tIsLying = miStage->visibleSize().width > miStage->visibleSize().height;
      if (tAnswers < 0) {
        tWhole = GetScreens();
        EXPECT_EQ(tIsLying, tTurns);
      }
      // After a failure the table may stand or lie: as it will at the next start.
      EXPECT_EQ(tIsLying, stage::preference("cowboyrotation") == "landscape");
      // Without this, a table with no screens at all would match an empty list in each round.
      ASSERT_FALSE(tWhole.empty());
      EXPECT_EQ(GetScreens(), tWhole);
    }
  }
}

TEST_F(Shell, FailsToAnswerOnceWhileTheWindowChangesItsSize) {
  std::vector<std::string> tWhole;
  bool tHasFailed = true;
  for (int tAnswers = -1; tHasFailed; ++tAnswers) {  // -1: all are given
    miClient.reset();
    miStage.reset();
    Make();
    miHost->OpenTable(G_LANGUAGE_ENGLISH);
    WaitForFrames(30);
    miHost->miAnswersUntilError = tAnswers;
    // Only the height grows, from 1920 to 2400, so the table has to be laid out anew while it
    // stays upright.
    miStage->setFrameSize({1080, 2400});
    WaitForFrames(1);
    // The rounds run as in the test above: the first one that ends with answers left over is the
    // last.
    tHasFailed = std::exchange(miHost->miAnswersUntilError, -1) < 0;
    WaitForFrames(30);
    if (tAnswers < 0) tWhole = GetScreens();
    ASSERT_FALSE(tWhole.empty());
    EXPECT_EQ(GetScreens(), tWhole) << "after " << tAnswers << " answers";
  }
}

TEST_F(Shell, FailsToAnswerOnceWhileATableCloses) {
  bool tHasFailed = true;
  // It starts at 0, as there is no list of screens to note first: the table has to be closed in
  // each round, with or without an error.
  for (int tAnswers = 0; tHasFailed; ++tAnswers) {
    miClient.reset();
    miStage.reset();
    Make();
    miHost->OpenTable(G_LANGUAGE_ENGLISH);
    WaitForFrames(3);
    miHost->miAnswersUntilError = tAnswers;
    miCallbacks.at("KickOutPushScrpHandler")({std::int64_t{1}});
    WaitForFrames(2);
    tHasFailed = miHost->miAnswersUntilError < 0;
    EXPECT_FALSE(miHost->IsTableOpen()) << "after " << tAnswers << " answers";
  }
}

// Each step supplies what the last error asked for, so the errors come in the order in which the
// client checks: host, stage, font, package folder, and then what the package holds.
TEST_F(Shell, ForgetsWhatTheClientNeeds) {
  miClient = MakeClient();
  EXPECT_TRUE(Logged("SCRP ERROR: no host is installed"));
  miHost = std::make_unique<Host>("stud", *this);
  miClient = MakeClient();
  EXPECT_TRUE(Logged("SCRP ERROR: there is no stage"));
  MakeStage("missing.ttf");
  miClient = MakeClient();
  EXPECT_TRUE(Logged("SCRP ERROR: the stage's font can't be opened"));
  // The stage without its font has to end before the next one is made.
  miStage.reset();
  MakeStage();
  miClient = MakeClient(InCheckout("/src"));
  EXPECT_TRUE(Logged("SCRP ERROR: the package folder has to hold the client's src/ and res/"));
  Folder tPackage;
  // With this file the folder gets past the check before, and the error names the next thing it
  // lacks by its full path.
  tPackage.Write("src/versionInfo/version.json", "{}");
  miClient = MakeClient(tPackage.path);
  EXPECT_TRUE(Logged("there is no " + (tPackage.path / "res/game").string()));
  miClient = MakeClient();

  // This replaces the client's own callback with one that does nothing. The host opens its table,
  // but the client never hears of the start, and what comes after it finds no table.
  miHost->SetBingscrphandler("StartGamehandler", [](const HostArguments&) { return HostValue(); });
  miHost->OpenTable(G_LANGUAGE_ENGLISH);
  PlayForSeconds(1);
  EXPECT_TRUE(Logged("reaches no table: StartGamehandler comes first"));
  EXPECT_FALSE(HasTable());
}

}  // namespace

}  // namespace tableclient
