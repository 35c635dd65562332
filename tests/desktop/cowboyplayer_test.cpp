// The cowboy table against its practice dealer, also when the answers to the bets go astray.
#include <gtest/gtest.h>

#include <random>

#include "cowboypoker/cowboygameglobal.h"
#include "desktop/cowboy/cowboydealer.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

using namespace TavorinCommon_pb;

constexpr int WIN_IS_SHOWN = 3400;  // milliseconds into the result

// How the dealer's answers to bets go wrong in one run. With the defaults they come at once, and
// none is lost or refused.
struct Weather {
  const char* miName;
  int miMostDelay = 0;  // of an answer, in milliseconds; each has its own, so they overtake each other
  int miLostPercent = 0;
  int miRefusedPercent = 0;
  bool miIsLandscape = false;
};

// The own win as the screen shows it, and as the dealer has booked it.
void ExpectTheDealersWin(PracticeTable& aiTable, const CowboyDealer& aiDealer) {
  // The sum over all cells of the last hand, so a win on one cell can be eaten up by losses on
  // others. Zero or less must show no win at all, and a hidden text is read as an empty one.
  std::int64_t tNet = 0;
  for (const auto& tCell : aiDealer.GetPast().GetHands().back().miReview.vcowboyresultinfo())
    tNet += tCell.lwin();
  const auto& tWin = *aiTable.miStage.scene()->find("selfseat")->find<stage::Text>("wintext");
  EXPECT_EQ(tWin.shown() ? tWin.text() : "", tNet > 0 ? cowboy::ConvertSocreToString(tNet) : "")
      << "hand " << aiDealer.GetPast().GetHands().size();
}

// The player itself ends the game when the balance on the screen is not the dealer's.
std::vector<std::string> Play(std::size_t aiHands, const Weather& aiWeather) {
  // Must be set before the table is built, and is set back at the end because it is shared by all
  // tests of the process.
  cowboy::SetCowBoyIsLandscape(aiWeather.miIsLandscape);
  PracticeTable tTable({1080, 1920}, {.miGame = "cowboy", .miSeed = 7});
  auto& tDealer = tTable.miHost.GetDealer<CowboyDealer>();
  // Fixed seeds for the table and for the fates make each run repeat itself.
  std::mt19937 tRandom(5);
  const auto tRoll = [&](int aiSides) { return static_cast<int>(tRandom() % aiSides); };
  tDealer.miBetFate = [&] {
    constexpr int tRefusals[] = {ERROR_CODE_TYPE_BEYOND_THE_LIMIT, ERROR_CODE_TYPE_BET_TIMEOUT_FAIL,
                                 ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY};
    // The rolls are drawn in the order of the fields. A percentage of 40 refuses on rolls 0 to 39
    // of 100, so 0 never strikes and 100 always does.
    return CowboyDealer::Fate{.miDelay = tRoll(aiWeather.miMostDelay + 1),
                              .miRefusal = tRoll(100) < aiWeather.miRefusedPercent ? tRefusals[tRoll(3)] : 0,
                              .miIsLost = tRoll(100) < aiWeather.miLostPercent};
  };
  const auto tPlayer = tTable.miHost.MakePlayer();
  std::vector<std::string> tLines;
  for (int tResultFrames = 0; tLines.size() < aiHands;) {
    tTable.Frame();
    tTable.miStage.tap("cancelbutton");  // of a refusal's dialog
    // Counts the frames in a row that the result has lasted and falls back to zero in any other
    // state, so the win is compared once a hand, at a moment when it is on the screen.
    tResultFrames =
        tDealer.GetProgress().miRoomState == TavorinCowBoy_pb::GAME_STATE_RESULT ? tResultFrames + 1 : 0;
    if (tResultFrames == WIN_IS_SHOWN / PracticeTable::FRAME_MILLISECONDS)
      ExpectTheDealersWin(tTable, tDealer);
    tPlayer->Play();
    if (const auto tLine = tPlayer->TakeReport(); !tLine.empty()) tLines.push_back(tLine);
  }
  EXPECT_EQ(tTable.miStage.scene()->find("sideseat1") != nullptr, aiWeather.miIsLandscape);
  // A report without a balance means that the player has stopped the game.
  for (const auto& tLine : tLines) EXPECT_NE(tLine.find("; balance "), std::string::npos) << tLine;
  cowboy::SetCowBoyIsLandscape(false);
  return tLines;
}

class CowboyAnswers : public testing::TestWithParam<Weather> {};
// The names become part of the tests' names, so they must be unique and without spaces or hyphens.
INSTANTIATE_TEST_SUITE_P(Astray, CowboyAnswers,
                         testing::Values(Weather{.miName = "OutOfOrder", .miMostDelay = 1500},
                                         Weather{.miName = "AsLateAsTheNextHand", .miMostDelay = 30000},
                                         Weather{.miName = "Lost", .miLostPercent = 100},
                                         Weather{
                                             .miName = "Refused", .miMostDelay = 300, .miRefusedPercent = 40},
                                         Weather{.miName = "AllOfThatInLandscape",
                                                 .miMostDelay = 22000,
                                                 .miLostPercent = 25,
                                                 .miRefusedPercent = 25,
                                                 .miIsLandscape = true}),
                         [](const auto& aiCase) { return aiCase.param.miName; });

TEST_P(CowboyAnswers, LeaveTheBalanceAndTheWinTheDealers) {
  // The comparison of wins is made inside Play, during the sixteen hands. The check below makes
  // sure that at least one of them was won, or only empty texts would have been compared.
  const auto tLines = Play(16, GetParam());
  const auto tIsWin = [](const std::string& aiLine) {
    return aiLine.find("won ") != std::string::npos && aiLine.find("won 0;") == std::string::npos;
  };
  EXPECT_TRUE(std::ranges::any_of(tLines, tIsWin));
}

}  // namespace

}  // namespace tableclient
