#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

#include "support/fulltable.h"

namespace {
int allocations = 0;
}

void* operator new(std::size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

TEST(IdleFrame, AllocatesNothing) {
  FullTable tTable(SOURCE_DIR);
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

}  // namespace
