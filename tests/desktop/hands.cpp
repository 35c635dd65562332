// A state counts as at rest shortly before the dealer ends it or one of the players acts.
#include "desktop/hands.h"

#include <algorithm>
#include <vector>

#include "desktop/pineapple/pineappledealer.h"
#include "desktop/pineapple/rules/placing.h"
#include "desktop/pineapple/seatview.h"
#include "desktop/stud/studdealer.h"
#include "proto/TavorinCowBoy.pb.h"
#include "stage/particles.h"
#include "stage/sprite.h"
#include "support/practicetable.h"

namespace tableclient {

using namespace TavorinCowBoy_pb;
using namespace TavorinCRB_pb;
using namespace TavorinOFC_pb;

namespace {

bool Tap(PracticeTable& aiTable, const std::vector<const char*>& aiWidgets) {
  return std::ranges::count_if(aiWidgets, [&](const char* aiName) { return aiTable.miStage.tap(aiName); }) ==
         std::ssize(aiWidgets);
}

bool PlayStud(PracticeTable& aiTable, int aiState, int aiTouch) {
  if (aiTouch > 0) return true;
  if (aiState == CRB_ROOM_GAME_STATE_GAME_BET) return Tap(aiTable, {"btnmin", "btndeal"});
  return aiState != CRB_ROOM_GAME_STATE_GAME_CHECK || Tap(aiTable, {"btnraise"});
}

// The first touches drag a planned card each, the next one taps OK, and later ones do nothing.
bool PlayPineapple(PracticeTable& aiTable, int, int aiTouch) {
  const auto& tDealer = aiTable.miHost.GetDealer<PineappleDealer>();
  const auto* tSeat = tDealer.GetOwnSeat();
  if (!tSeat || tSeat->eofcusergamestate() != OFC_USER_GAME_STATE_PLACING) return true;
  const auto& tHand = tDealer.GetOwnHand();
  const auto tPlan = tSeat->bcurrentinfantasy() ? pineapple::Arrange(tHand.miDealt)
                                                : pineapple::Place(tHand.miBoard, tHand.miDealt);
  const std::string tAreas[] = {"top", "mid", "end"};
  for (const pineapple::Row tRow : pineapple::ROWS) {
    for (const int tCard : tPlan[tRow]) {
      if (aiTouch-- == 0) return SeatView("You").Drag(tCard, tAreas[tRow]);
    }
  }
  return aiTouch != 0 || Tap(aiTable, {"okbutton"});
}

bool PlayCowboy(PracticeTable& aiTable, int aiState, int aiTouch) {
  return aiState != GAME_STATE_BETTING || aiTouch != 0 ||
         Tap(aiTable, {"betarea1/betbutton", "betarea6/betbutton"});
}

}  // namespace

const Hands& GetHands(const std::string& aiGame) {
  static const std::map<std::string, Hands> GAMES = {
      {"stud",
       {.miRests = {{CRB_ROOM_GAME_STATE_GAME_WAIT, 900},
                    {CRB_ROOM_GAME_STATE_GAME_START, 900},
                    {CRB_ROOM_GAME_STATE_GAME_BET, 3400},
                    {CRB_ROOM_GAME_STATE_GAME_CHECK, 3400},
                    {CRB_ROOM_GAME_STATE_GAME_RESULT, 4500},
                    {CRB_ROOM_GAME_STATE_GAME_OVER, 2500}},
        .miPlay = PlayStud,
        // Whoever comes back to an open hand no longer sees the backs of those who folded.
        .miChangedStates = {CRB_ROOM_GAME_STATE_GAME_RESULT}}},
      {"pineapple",
       {.miRests = {{OFC_ROOM_GAME_STATE_GAME_WAIT, 1800},
                    {OFC_ROOM_GAME_STATE_GAME_START, 1800},
                    {OFC_ROOM_GAME_STATE_ROUND_ONE, 3900},
                    {OFC_ROOM_GAME_STATE_ROUND_TWO, 3900},
                    {OFC_ROOM_GAME_STATE_ROUND_THREE, 3900},
                    {OFC_ROOM_GAME_STATE_ROUND_FOUR, 3900},
                    {OFC_ROOM_GAME_STATE_ROUND_FIVE, 3900},
                    {OFC_ROOM_GAME_STATE_GAME_RESULT, 2800},
                    {OFC_ROOM_GAME_STATE_GAME_OVER, 900}},
        .miPlay = PlayPineapple,
        // The table shows the end of a hand for longer than the dealer waits, and catches up during a fault.
        .miChangedStates = {OFC_ROOM_GAME_STATE_GAME_RESULT, OFC_ROOM_GAME_STATE_GAME_OVER,
                            OFC_ROOM_GAME_STATE_GAME_WAIT}}},
      {"cowboy",
       {.miRests = {{GAME_STATE_PREFLOP, 2800}, {GAME_STATE_BETTING, 9900}, {GAME_STATE_RESULT, 4900}},
        .miPlay = PlayCowboy,
        .miChangedStates = {}}}};
  return GAMES.at(aiGame);
}

bool IsLeftToChance(const stage::Node& aiNode) {
  static const std::set<std::string> VARYING = {"signaltext",      "btnjackpotactnode",
                                                "flycoin_node",    "otherplayersbet_node",
                                                "betgear_pointer", "bulletscreennode"};
  return VARYING.contains(aiNode.name()) || dynamic_cast<const stage::Particles*>(&aiNode) ||
         dynamic_cast<const stage::ProgressRing*>(&aiNode);
}

}  // namespace tableclient
