// A table at which nothing happens leaves the heap alone.
#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

#include "support/cowboytable.h"
#include "support/fulltable.h"

namespace {
int allocations = 0;
}

void* operator new(std::size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
// The sanitizers bring a form of their own for it, which would not fit the deletes below.
void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
  ++allocations;
  return std::malloc(size);
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace tableclient {

namespace {

class IdleFrame : public testing::TestWithParam<const char*> {};
INSTANTIATE_TEST_SUITE_P(Tables, IdleFrame, testing::Values("stud", "pineapple", "cowboy"));

TEST_P(IdleFrame, AllocatesNothing) {
  FullTable tTable(GetParam());
  const auto tCount = [&](int aiMilliseconds) {
    const int tBefore = allocations;
    for (int tFrame = 0; tFrame < 100; ++tFrame) {
      tTable.Frame(aiMilliseconds);
      tTable.miStage.draw();
    }
    return allocations - tBefore;
  };
  tTable.miStage.setFrameSize({108, 192});
  EXPECT_GT(tCount(16), 0);  // the seconds of the countdowns
  EXPECT_EQ(tCount(0), 0);
}

TEST_P(IdleFrame, WritesNothingToTheLog) {
  FullTable tTable(GetParam());
  std::string tLog;
  logging::SetSink([&](std::string_view aiLine) { tLog.append(aiLine).append("\n"); });
  for (int tFrame = 0; tFrame < 10; ++tFrame) tTable.Frame(0);
  logging::SetSink({});
  EXPECT_EQ(tLog, "");
}

TEST_F(CowboyTable, AFrameBetweenTwoSecondsOfTheCountdownAllocatesNothing) {
  for (const std::int64_t tUuid : {Local_Self, Local_Self + 1})
    Bet(tUuid, TavorinCommon_pb::BET_POSITION_MIN, 100);
  Enter(true);
  Push(TavorinCowBoy_pb::GAME_STATE_BETTING);
  Seconds(3.1f);
  AnswerRoomInfo();
  miStage->setFrameSize({192, 108});
  const auto tCount = [&](int aiFrames) {
    const int tBefore = allocations;
    for (int tFrame = 0; tFrame < aiFrames; ++tFrame) Frames(), miStage->draw();
    return allocations - tBefore;
  };
  EXPECT_GT(tCount(190), 0);  // until the sparks are as many as they get
  EXPECT_EQ(tCount(40), 0);   // from 6.2 seconds to 6.8 after the betting has begun
}

}  // namespace

}  // namespace tableclient
