// Many hands and many tables in one process: what the client takes, it gives back. The full run:
//   HANDS=2000 TABLES=200 test_desktop --gtest_filter='Endurance*'
#include <filesystem>
#include <iterator>

#include <gtest/gtest.h>
#include <malloc.h>

#include "desktop/dialogs.h"
#include "stage/audio.h"
#include "support/environment.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

constexpr stage::Size FRAME{108, 192};  // small, since it is drawn without a graphics card

struct Holdings {
  Holdings() {
    const auto tMemory = mallinfo2();
    miBytes = tMemory.uordblks + tMemory.hblkhd;
    const std::filesystem::directory_iterator tHandles("/proc/self/fd");
    miHandles = std::distance(begin(tHandles), end(tHandles));
  }

  std::size_t miBytes;
  long miHandles;
};

// What is held once the table has settled is held at the end. Every picture has to have been loaded by then.
void ExpectNoGrowth(int aiRounds, int aiToSettle, const std::function<void(int aiRound)>& aiRound) {
  ASSERT_GT(aiRounds, aiToSettle);
  int tRound = 0;
  while (tRound < aiToSettle) aiRound(tRound++);
  const Holdings tEarly;
  while (tRound < aiRounds) aiRound(tRound++);
  const Holdings tLate;
  fmt::print("{} bytes and {} handles after {}, {} and {} after {}: {:+.2f} %\n", tEarly.miBytes,
             tEarly.miHandles, aiToSettle, tLate.miBytes, tLate.miHandles, aiRounds,
             100.0 * tLate.miBytes / tEarly.miBytes - 100);
  EXPECT_LE(tLate.miBytes, tEarly.miBytes + tEarly.miBytes / 50);
  EXPECT_EQ(tLate.miHandles, tEarly.miHandles);
}

void OpenDialog(PracticeTable& aiTable, int aiTurn) {
  const auto& tWays = GetWaysToDialogs(aiTable.miHost.GetClub().GetOptions().miGame);
  tWays[aiTurn % tWays.size()].Go(WaitAt(aiTable));
  aiTable.Wait(300);
  aiTable.miStage.draw();
}

void PlayHand(PracticeTable& aiTable, AutoPlayer& aiPlayer) {
  do {
    aiTable.Frame();
    aiPlayer.Play();
    if (aiTable.miClock % 10'000 == 0) aiTable.miStage.draw();
  } while (aiPlayer.TakeReport().empty());
}

class Endurance : public testing::TestWithParam<const char*> {
  const OwnPreferences miPreferences;
};

TEST_P(Endurance, HandsAndDialogsLeaveNothingBehind) {
  const int tHands = NumberFromEnvironment("HANDS", 300);
  PracticeTable tTable(FRAME, {.miGame = GetParam(), .miMinutes = 10 * tHands});
  const auto tPlayer = tTable.miHost.MakePlayer();
  // Pineapple's table needs up to 1500 hands; by the fewer ones of a short run it grows by less than counts.
  ExpectNoGrowth(tHands, std::min(tHands * 3 / 4, 1500), [&](int aiHand) {
    PlayHand(tTable, *tPlayer);
    OpenDialog(tTable, aiHand);
    DialogCloser().CloseAll(WaitAt(tTable));
  });
}

TEST_P(Endurance, TheHostIsAskedOnceForEachHead) {
  PracticeTable tTable(FRAME, {.miGame = GetParam()});
  int tAsked = 0;
  tTable.miHost.miMakeHead = [&](int aiWidth, int aiHeight) {
    ++tAsked;
    const std::vector<std::uint8_t> tPixels(static_cast<std::size_t>(4 * aiWidth * aiHeight), 255);
    return stage::makeFrame(aiWidth, aiHeight, tPixels.data());
  };
  const auto tPlayer = tTable.miHost.MakePlayer();
  for (int tHand = 1; tHand <= 10; ++tHand) PlayHand(tTable, *tPlayer);
  EXPECT_GT(tAsked, 0);
  EXPECT_LE(tAsked, std::ssize(tTable.miHost.GetClub().GetMembers()) + 1);
}

INSTANTIATE_TEST_SUITE_P(, Endurance, testing::Values("stud", "pineapple", "cowboy"),
                         [](const auto& aiInfo) { return aiInfo.param; });

// By the menu, or kicked out from under a dialog.
void Leave(PracticeTable& aiTable, bool aiIsKicked) {
  stage::stopEffects();  // the mixer keeps real time, and is far behind
  if (aiIsKicked) {
    aiTable.miHost.Call("KickOutPushScrpHandler", {std::int64_t{1}});
  } else {
    DialogCloser().CloseAll(WaitAt(aiTable));
    aiTable.Wait(1000);  // the cowboy's menu button rests after a tap
    EXPECT_TRUE(aiTable.miStage.tap("operationbutton"));
    aiTable.Wait(240);
    EXPECT_TRUE(aiTable.miStage.tap("backhallrow/blankbutton"));
    aiTable.Wait(100);
    aiTable.miStage.tap("okbutton");  // where it asks
  }
  aiTable.Wait(500);
  EXPECT_FALSE(aiTable.miHost.IsTableOpen());
}

// A round is a hand of each game, and ends between two tables.
TEST(EnduranceOfTheApp, ChangesOfTableLeaveNothingBehind) {
  const OwnPreferences tPreferences;
  PracticeTable tTable(FRAME);
  tTable.Wait(500);
  Leave(tTable, true);
  std::uint32_t tSeed = 1;
  const int tRounds = (NumberFromEnvironment("TABLES", 36) + 2) / 3;
  ExpectNoGrowth(tRounds, std::max(tRounds / 10, 6), [&](int aiRound) {
    for (const char* tGame : {"pineapple", "cowboy", "stud"}) {
      tTable.MoveTo({.miGame = tGame, .miSeed = ++tSeed, .miPastHands = 60});
      PlayHand(tTable, *tTable.miHost.MakePlayer());
      OpenDialog(tTable, aiRound);
      Leave(tTable, tSeed % 2 == 0);
    }
  });
}

}  // namespace

}  // namespace tableclient
