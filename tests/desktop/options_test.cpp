// The command line of ./play.
#include "desktop/options.h"

#include <gtest/gtest.h>

namespace tableclient {

namespace {

Options Read(std::vector<std::string> aiWords) {
  std::vector<char*> tArguments;
  for (std::string& tWord : aiWords) tArguments.push_back(tWord.data());
  return ReadOptions(tArguments);
}

TEST(Options, TakeNoSeedThatMeansNone) {
  EXPECT_EQ(Read({"--seed", "1"}).miTable.miSeed, 1u);
  EXPECT_THROW(Read({"--seed", "0"}), UsageError);
}

}  // namespace

}  // namespace tableclient
