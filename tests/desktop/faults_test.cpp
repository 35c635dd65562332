// Whatever interrupts a hand, and in whichever state: soon after, the table looks as if nothing had happened.
// Who was kicked has left it, and may come back.
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <optional>

#include <gtest/gtest.h>
#include <unistd.h>

#include "desktop/stud/studdealer.h"
#include "hub.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/files.h"
#include "stage/particles.h"
#include "stage/sprite.h"
#include "support/practicetable.h"

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;

namespace {

constexpr std::int64_t FAULT_HAND = 2;
constexpr std::int64_t LAST_HAND = 4;
constexpr int FAULT_BEGIN = 300;    // milliseconds into the state, in the middle of what it shows
constexpr int FAULT_LENGTH = 2000;  // the lights that run without end are then where they would be
constexpr int RECOVERY = 1000;
constexpr int DECISION = 4000;  // when the player bets and raises

struct Fault {
  const char* miName;
  bool miIsAsleep;  // meanwhile the app doesn't run
  std::function<void(PracticeTable&)> miBegin;
  std::function<void(PracticeTable&)> miEnd;
  const char* miTheme = "1";  // that the table has afterwards
};
using Faults = std::vector<Fault>;

void SendPause(PracticeTable& aiTable, bool aiIsPaused) {
  CSPauseCrbGame tRequest;
  tRequest.set_uuid(aiTable.miHost.GetUuid());
  tRequest.set_lgameroomid(Club::ROOM_ID);
  tRequest.set_bpausegame(aiIsPaused);
  aiTable.miHost.SendPacket(Cmd_CSPauseCrbGame, tRequest.SerializeAsString());
}

void SetTheme(PracticeTable& aiTable) {
  TavorinHttpUser_pb::CSSetTableTheme tRequest;
  tRequest.set_uuid(aiTable.miHost.GetUuid());
  tRequest.set_iordinal(THEMESTYLE_BLUE);
  aiTable.miHost.SendHttpPacket(Cmd_CSSetTableTheme, tRequest.SerializeAsString());
}

void KickOut(PracticeTable& aiTable) {
  TavorinCRB_pb::SCSystemCrbGameRoomMsg tPush;
  auto& tMsg = *tPush.add_vmsgs();
  tMsg.set_egamemessagetype(Tavorin_pb::GAME_ROOM_MESSAGE_KICK);
  *tMsg.mutable_stcrbgameroominfo() = aiTable.GetRoom<StudDealer>();
  tMsg.mutable_stfromuser()->mutable_stuserinfo()->set_uuid(aiTable.miHost.GetUuid());
  aiTable.miHost.Call("Requestscrphandler",
                      {aiTable.miHost.GetClub().Wrap(Cmd_SCSystemCrbGameRoomMsg, tPush.SerializeAsString())});
}

void EnterAgain(PracticeTable& aiTable) {
  EXPECT_FALSE(aiTable.miHost.IsTableOpen());
  EXPECT_FALSE(G_Hub->GetGameDesk(Club::ROOM_ID));
  aiTable.miHost.OpenTable(G_LANGUAGE_ENGLISH);
}

const Faults INTERRUPTIONS = {
    {"ConnectionDrops", false,
     [](PracticeTable& aiTable) {
       aiTable.miHost.miIsConnected = false;
       aiTable.miHost.Call("NoConnecthandler");
     },
     [](PracticeTable& aiTable) {
       aiTable.miHost.miIsConnected = true;
       aiTable.miHost.GetClub().Reconnect();
     }},
    {"AppGoesToTheBackground", true,
     [](PracticeTable& aiTable) { aiTable.miHost.Call("DidEnterBackgroundHandler"); },
     [](PracticeTable& aiTable) { aiTable.miHost.Call("WillEnterForegroundHandler"); }},
    {"RoomPauses", false, [](PracticeTable& aiTable) { SendPause(aiTable, true); },
     [](PracticeTable& aiTable) { SendPause(aiTable, false); }},
    {"ThemeChanges", false, SetTheme, [](PracticeTable&) {}, "3"},
};

const Faults KICKS = {
    {"RoomKicksThePlayer", false, KickOut, EnterAgain},
    {"AppKicksThePlayer", false,
     [](PracticeTable& aiTable) { aiTable.miHost.Call("KickOutPushScrpHandler", {std::int64_t{1}}); },
     EnterAgain},
};

// Leaves out what moves by chance or by the time of day; the rings of the countdowns, which start anew at a
// whole second; and the chips, which lie in the order in which they came. Gives the number of chips instead.
int HideWhatVaries(const stage::Node& aiNode) {
  int tChips = 0;
  for (const auto& tChild : aiNode.children()) {
    const bool tIsPile = tChild->name().ends_with("chipnode");
    if (tIsPile) tChips += static_cast<int>(tChild->children().size());
    if (tIsPile || tChild->name() == "signaltext" || tChild->name() == "btnjackpotactnode" ||
        dynamic_cast<stage::Particles*>(tChild.get()) || dynamic_cast<stage::ProgressRing*>(tChild.get())) {
      tChild->setVisible(false);
    }
    tChips += HideWhatVaries(*tChild);
  }
  return tChips;
}

struct Look {
  std::string miPicture;  // what a PNG file of it holds
  int miChips = 0;
};

Look TakeLook(PracticeTable& aiTable) {
  const int tChips = HideWhatVaries(*aiTable.miStage.scene());
  const std::string tFile = fmt::format("{}look-{}.png", testing::TempDir(), getpid());
  EXPECT_TRUE(aiTable.miStage.savePng(tFile));
  Look tLook{stage::readFile(tFile).value_or(""), tChips};
  std::filesystem::remove(tFile);
  return tLook;
}

// For whoever has to find the difference.
std::string Keep(const std::string& aiName, const Look& aiLook) {
  const std::string tFile = testing::TempDir() + aiName + ".png";
  std::ofstream(tFile, std::ios::binary) << aiLook.miPicture;
  return tFile;
}

void Decide(PracticeTable& aiTable, int aiRoomState) {
  if (aiRoomState == CRB_ROOM_GAME_STATE_GAME_BET) {
    EXPECT_TRUE(aiTable.miStage.tap("btnmin"));
    EXPECT_TRUE(aiTable.miStage.tap("btndeal"));
  } else if (aiRoomState == CRB_ROOM_GAME_STATE_GAME_CHECK) {
    EXPECT_TRUE(aiTable.miStage.tap("btnraise"));
  }
}

using Moment = std::pair<std::int64_t, int>;  // hand and state
// When a state has come to rest.
constexpr int REST[] = {0, 900, 900, 3400, 3400, 4500, 2500};

// Plays some hands, with a fault in one of them, and looks at each state after it.
std::map<Moment, Look> Play(const Fault* aiFault, int aiFaultState) {
  std::map<Moment, Look> tLooks;
  PracticeTable tTable({270, 480});
  Moment tMoment;
  int tTime = 0;  // in the state, without a pause
  std::optional<int> tSinceFault;
  while (tTable.GetRoom<StudDealer>().lgamehandid() < LAST_HAND) {
    tTable.Frame(tSinceFault && *tSinceFault < FAULT_LENGTH && aiFault->miIsAsleep);
    const Moment tNow{tTable.GetRoom<StudDealer>().lgamehandid(),
                      tTable.GetRoom<StudDealer>().ecrbroomgamestate()};
    if (!tTable.GetRoom<StudDealer>().stcrbgameroombaseinfo().bpausedgame())
      tTime += PracticeTable::FRAME_MILLISECONDS;
    if (std::exchange(tMoment, tNow) != tNow) tTime = 0;
    if (tSinceFault) {
      *tSinceFault += PracticeTable::FRAME_MILLISECONDS;
      if (tSinceFault == FAULT_LENGTH) aiFault->miEnd(tTable);
    } else if (aiFault && tNow == Moment(FAULT_HAND, aiFaultState) && tTime == FAULT_BEGIN) {
      tSinceFault = 0;
      aiFault->miBegin(tTable);
    }
    if (tTime == DECISION) Decide(tTable, tNow.second);
    if (tTime != REST[tNow.second] || (aiFault && tSinceFault < FAULT_LENGTH + RECOVERY)) continue;
    tLooks[tNow] = TakeLook(tTable);
  }
  return tLooks;
}

std::string Name(const testing::TestParamInfo<Fault>& aiInfo) { return aiInfo.param.miName; }

class Interruption : public testing::TestWithParam<Fault> {
 protected:
  ~Interruption() override { stage::setPreference("theme", "1"); }
};

TEST_P(Interruption, LeavesNoTrace) {
  const Fault& tFault = GetParam();
  stage::setPreference("theme", tFault.miTheme);
  const auto tUndisturbed = Play(nullptr, 0);
  for (int tState = CRB_ROOM_GAME_STATE_GAME_WAIT; tState <= CRB_ROOM_GAME_STATE_GAME_OVER; ++tState) {
    stage::setPreference("theme", "1");
    const auto tDisturbed = Play(&tFault, tState);
    EXPECT_GE(tDisturbed.size(), 6u);
    for (const auto& [tMoment, tLook] : tDisturbed) {
      // Whoever comes back to an open hand no longer sees the backs of those who folded.
      if (tMoment == Moment(FAULT_HAND, CRB_ROOM_GAME_STATE_GAME_RESULT) && tMoment.second == tState)
        continue;
      const Look& tExpected = tUndisturbed.at(tMoment);
      const std::string tName =
          fmt::format("{}{}-{}-{}", tFault.miName, tState, tMoment.first, tMoment.second);
      EXPECT_EQ(tLook.miChips, tExpected.miChips) << tName;
      EXPECT_TRUE(tLook.miPicture == tExpected.miPicture)
          << Keep(tName, tLook) << " differs from " << Keep(tName + "-expected", tExpected);
    }
  }
}

INSTANTIATE_TEST_SUITE_P(, Interruption, testing::ValuesIn(INTERRUPTIONS), Name);

class Kick : public testing::TestWithParam<Fault> {};

TEST_P(Kick, LeavesATableThatCanBeEnteredAgain) {
  for (int tState = CRB_ROOM_GAME_STATE_GAME_WAIT; tState <= CRB_ROOM_GAME_STATE_GAME_OVER; ++tState) {
    EXPECT_GE(Play(&GetParam(), tState).size(), 6u);
  }
}

INSTANTIATE_TEST_SUITE_P(, Kick, testing::ValuesIn(KICKS), Name);

}  // namespace
