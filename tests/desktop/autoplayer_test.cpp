#include <algorithm>

#include <gtest/gtest.h>

#include "desktop/checkout.h"
#include "desktop/desktophost.h"
#include "desktop/stud/studplayer.h"
#include "globaldefine.h"
#include "log.h"
#include "stage/stage.h"
#include "tableclient.h"

namespace tableclient {

namespace {

// Twenty hands, in lines; with the errors that the client logged on the way.
std::vector<std::string> PlayTwentyHands(std::uint32_t aiSeed) {
  std::vector<std::string> tLines;
  logging::SetSink([&](std::string_view aiLine) {
    if (aiLine.starts_with("SCRP ERROR")) tLines.emplace_back(aiLine);
  });
  {
    stage::Stage tStage({.frame = {1080, 1920}});
    DesktopHost tHost({.miTable = {.miSeed = aiSeed}});
    const TableClient tClient(InCheckout(), aiSeed);
    StudPlayer tPlayer(tHost.GetClub());
    tHost.OpenTable(G_LANGUAGE_ENGLISH);
    for (std::int64_t tFrame = 1; tLines.size() < 20; ++tFrame) {
      tHost.Advance(tFrame * 1000 / 60);
      tStage.step(1 / 60.0f);
      tPlayer.Play();
      if (const auto tReport = tPlayer.TakeReport(); !tReport.empty()) tLines.push_back(tReport);
    }
  }
  logging::SetSink({});
  return tLines;
}

TEST(AutoPlayer, PlaysHandsByTapsAndTheSameOnesForASeed) {
  const auto tLines = PlayTwentyHands(7);
  for (const auto& tLine : tLines) EXPECT_TRUE(tLine.starts_with("hand ")) << tLine;
  const auto tHas = [&](std::string_view aiText) {
    return std::ranges::any_of(tLines,
                               [&](const auto& aiLine) { return aiLine.find(aiText) != std::string::npos; });
  };
  EXPECT_TRUE(tHas("raise 60") && tHas("raise 600") && tHas("folded") && tHas("no ante"));
  EXPECT_EQ(PlayTwentyHands(7), tLines);
  EXPECT_NE(PlayTwentyHands(8), tLines);
}

}  // namespace

}  // namespace tableclient
