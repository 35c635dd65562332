// Many hands in one process: what a table takes, it gives back. HANDS=10000 test_endurance plays for hours of
// the table's time, in some minutes.
#include <cstdlib>
#include <filesystem>
#include <iterator>

#include <gtest/gtest.h>
#include <malloc.h>

#include "desktop/stud/studplayer.h"
#include "support/practicetable.h"

namespace {

constexpr std::size_t SLACK = 64 * 1024;  // of some 20 megabytes

std::size_t GetMemory() {
  const auto tMemory = mallinfo2();
  return tMemory.uordblks + tMemory.hblkhd;
}

long CountHandles() {
  const std::filesystem::directory_iterator tHandles("/proc/self/fd");
  return std::distance(begin(tHandles), end(tHandles));
}

TEST(Endurance, MemoryAndHandlesStayTheSame) {
  const char* tWanted = std::getenv("HANDS");
  const int tHands = tWanted ? std::atoi(tWanted) : 300;
  ASSERT_GE(tHands, 10);
  PracticeTable tTable({108, 192}, {.miMinutes = 10 * tHands});
  StudPlayer tPlayer(tTable.miHost.GetClub());
  std::size_t tMemory = 0;
  long tHandles = 0;
  for (int tHand = 0; tHand < tHands;) {
    tTable.Frame();
    tPlayer.Play();
    if (tPlayer.TakeReport().empty()) continue;
    tTable.miStage.draw();
    // By then every picture has been loaded, and the dealer remembers as many hands as it ever does.
    if (++tHand == std::min(1000, tHands / 2)) {
      tMemory = GetMemory();
      tHandles = CountHandles();
    }
    if (tHand % 500 == 0) std::printf("hand %d: %zu bytes\n", tHand, GetMemory());
  }
  EXPECT_LE(GetMemory(), tMemory + SLACK);
  EXPECT_EQ(CountHandles(), tHandles);
}

}  // namespace
