// Whatever interrupts a hand, at whichever table and in whichever state, with a dialog open or without: soon
// after, the table looks as if nothing had happened. Who was kicked has left it, and may come back.
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <set>

#include <gtest/gtest.h>
#include <unistd.h>

#include "comm/event/eventdata.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "desktop/dialogs.h"
#include "desktop/hands.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/stud/studdealer.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/files.h"
#include "support/practicetable.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;
using namespace TavorinCRB_pb;
using namespace TavorinOFC_pb;

namespace {

constexpr int FAULT_HAND = 2;
constexpr int FAULT_BEGIN = 300;    // milliseconds into the state, in the middle of what it shows
constexpr int FAULT_LENGTH = 2000;  // the lights that run without end are then where they would be
constexpr int RECOVERY = 1000;

// --- The faults

struct Fault {
  const char* miName;
  std::function<void(PracticeTable&)> miBegin;
  std::function<void(PracticeTable&)> miEnd = [](PracticeTable&) {};
  bool miIsAsleep = false;              // meanwhile the app doesn't run
  const char* miTheme = "1";            // that the table has afterwards
  std::set<std::string> miTraces = {};  // the widgets that may look otherwise afterwards
};

template <class Request, int Command>
Fault Pause() {
  const auto tSend = [](bool aiIsPaused, PracticeTable& aiTable) {
    Request tRequest;
    tRequest.set_uuid(aiTable.miHost.GetUuid());
    tRequest.set_lgameroomid(Club::ROOM_ID);
    tRequest.set_bpausegame(aiIsPaused);
    aiTable.miHost.SendPacket(Command, tRequest.SerializeAsString());
  };
  return {"RoomPauses", std::bind_front(tSend, true), std::bind_front(tSend, false)};
}

void SetTheme(PracticeTable& aiTable) {
  TavorinHttpUser_pb::CSSetTableTheme tRequest;
  tRequest.set_uuid(aiTable.miHost.GetUuid());
  tRequest.set_iordinal(THEMESTYLE_BLUE);
  aiTable.miHost.SendHttpPacket(Cmd_CSSetTableTheme, tRequest.SerializeAsString());
}

void KickOutOfStud(PracticeTable& aiTable) {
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

void Turn(PracticeTable&) {
  auto& tRoom = static_cast<gameroomcowboy&>(*GetPracticeDesk()->GetGameRoom());
  tRoom.SetRotationRequest(cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(tRoom));
}

const Fault CONNECTION{"ConnectionDrops",
                       [](PracticeTable& aiTable) {
                         aiTable.miHost.miIsConnected = false;
                         aiTable.miHost.Call("NoConnecthandler");
                       },
                       [](PracticeTable& aiTable) {
                         aiTable.miHost.miIsConnected = true;
                         aiTable.miHost.GetClub().Reconnect();
                       }};
const Fault BACKGROUND{
    .miName = "AppGoesToTheBackground",
    .miBegin = [](PracticeTable& aiTable) { aiTable.miHost.Call("DidEnterBackgroundHandler"); },
    .miEnd = [](PracticeTable& aiTable) { aiTable.miHost.Call("WillEnterForegroundHandler"); },
    .miIsAsleep = true};
const Fault THEME{.miName = "ThemeChanges", .miBegin = SetTheme, .miTheme = "3"};
const Fault TURN{"TableTurnsAndTurnsBack", Turn, Turn};
// A light that begins anew, and a button for the last ante, which who comes back no longer knows.
const std::set<std::string> TRACES_OF_A_KICK = {"topjackpotactnode", "btnrebet"};
const Fault STUD_KICK{.miName = "RoomKicksThePlayer",
                      .miBegin = KickOutOfStud,
                      .miEnd = EnterAgain,
                      .miTraces = TRACES_OF_A_KICK};
const Fault APP_KICK{
    .miName = "AppKicksThePlayer",
    .miBegin =
        [](PracticeTable& aiTable) { aiTable.miHost.Call("KickOutPushScrpHandler", {std::int64_t{1}}); },
    .miEnd = EnterAgain,
    .miTraces = TRACES_OF_A_KICK};

// --- The games

struct Game {
  std::string miName;
  std::vector<Fault> miFaults;
  const Hands& miHands = GetHands(miName);
};

const Game GAMES[] = {
    {"stud",
     {CONNECTION, BACKGROUND, Pause<CSPauseCrbGame, Cmd_CSPauseCrbGame>(), THEME, STUD_KICK, APP_KICK}},
    {"pineapple", {CONNECTION, BACKGROUND, Pause<CSPauseOfcGame, Cmd_CSPauseOfcGame>(), THEME, APP_KICK}},
    {"cowboy", {CONNECTION, BACKGROUND, TURN, APP_KICK}},
};

// --- What the table looks like

// Gives the number of chips instead of their places.
int HideWhatVaries(const stage::Node& aiNode, const std::set<std::string>& aiTraces) {
  int tChips = 0;
  for (const auto& tChild : aiNode.children()) {
    const bool tIsPile = IsPileOfChips(*tChild);
    if (tIsPile) tChips += static_cast<int>(tChild->children().size());
    if (tIsPile || IsLeftToChance(*tChild) || aiTraces.contains(tChild->name())) tChild->setVisible(false);
    tChips += HideWhatVaries(*tChild, aiTraces);
  }
  return tChips;
}

struct Look {
  std::string miPicture;  // what a PNG file of it holds
  int miChips = 0;
};

Look TakeLook(PracticeTable& aiTable, const Fault& aiFault) {
  const int tChips = HideWhatVaries(*aiTable.miStage.scene(), aiFault.miTraces);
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

// --- Some hands at a table

using Moment = std::pair<int, int>;  // hand, counted from the first that the player sees, and state
using Looks = std::map<Moment, Look>;

class Sitting {
 public:
  Sitting(const Game& aiGame, const Fault& aiFault)
      : miGame(aiGame), miFault(aiFault), miTable({270, 480}, {.miGame = aiGame.miName, .miPastHands = 30}) {
    // The club's players throw things by the clock, which a pause moves against the hand.
    const auto tDropThrows = [](Event& aiEvent) {
      const bool tIsThrow = aiEvent.miData.as<ServerPacket>()->miPackage->ecmd() == Cmd_SCUseItemPushMsg;
      return tIsThrow ? EventMgr::StopDelivery : 0;
    };
    G_Hub->GetHubEvent().AddListen(SYSTEM_MSG_TYPE_ENUM_PROTO_DISTRIBUTE, tDropThrows, 1, this);
  }

  void GoTo(Moment aiMoment) {
    while (miMoment != aiMoment) Frame();
  }

  // From the beginning of a state until the table has had the time to recover.
  void Suffer(const WayToDialog* aiDialog) {
    const Wait tWait = [this](int aiMilliseconds) { Pass(aiMilliseconds); };
    if (aiDialog) aiDialog->Go(tWait);
    Pass(FAULT_BEGIN - miTime);
    miFault.miBegin(miTable);
    Pass(FAULT_LENGTH, miFault.miIsAsleep);
    miFault.miEnd(miTable);
    const std::int64_t tEnd = miTable.miClock + RECOVERY;
    Pass(100);
    if (aiDialog) DialogCloser().CloseAll(tWait);
    Pass(static_cast<int>(tEnd - miTable.miClock));
  }

  // Looks at each state up to this one, and at this one too.
  Looks LookUntil(Moment aiLast) {
    Looks tLooks;
    for (; miMoment <= aiLast; Frame()) {
      if (miTime == miGame.miHands.miRests.at(miMoment.second)) tLooks[miMoment] = TakeLook(miTable, miFault);
    }
    return tLooks;
  }

 private:
  void Pass(int aiMilliseconds, bool aiIsAsleep = false) {
    for (; aiMilliseconds > 0; aiMilliseconds -= PracticeTable::FRAME_MILLISECONDS) Frame(aiIsAsleep);
  }

  void Frame(bool aiIsAsleep = false) {
    miTable.Frame(aiIsAsleep);
    if (!IsPaused()) miTime += PracticeTable::FRAME_MILLISECONDS;
    const auto [tHandId, tState] = miTable.miHost.GetDealer().GetProgress();
    const Moment tNow{tHandId - miFirstHandId + 1, tState};
    if (std::exchange(miMoment, tNow) != tNow) miTime = 0;
    if (miTime >= DECISION && (miTime - DECISION) % BETWEEN_TOUCHES == 0) {
      EXPECT_TRUE(miGame.miHands.miPlay(miTable, tState, (miTime - DECISION) / BETWEEN_TOUCHES));
    }
  }

  bool IsPaused() const { return GetPracticeDesk() && GetPracticeDesk()->GetGameRoom()->GetIsGamePause(); }

  const Game& miGame;
  const Fault& miFault;
  PracticeTable miTable;
  const std::int64_t miFirstHandId = miTable.miHost.GetDealer().GetProgress().miHandId;
  Moment miMoment;
  int miTime = 0;  // in the state, without a pause
};

struct Case {
  const Game* miGame;
  int miFault;
  bool miHasDialog;
};

std::vector<Case> GetCases() {
  std::vector<Case> tCases;
  for (const Game& tGame : GAMES) {
    for (int tFault = 0; tFault < std::ssize(tGame.miFaults); ++tFault)
      tCases.insert(tCases.end(), {{&tGame, tFault, false}, {&tGame, tFault, true}});
  }
  return tCases;
}

std::string NameOf(const Case& aiCase) {
  return fmt::format("{}_{}{}", aiCase.miGame->miName, aiCase.miGame->miFaults[aiCase.miFault].miName,
                     aiCase.miHasDialog ? "_WithADialogOpen" : "");
}

void PrintTo(const Case& aiCase, std::ostream* aiOut) { *aiOut << NameOf(aiCase); }

// What there is to see without the fault, but with the theme that it leaves.
Looks LookUndisturbed(const Game& aiGame, const Fault& aiFault) {
  const OwnPreferences tPreferences;
  stage::setPreference("theme", aiFault.miTheme);
  Sitting tSitting(aiGame, aiFault);
  tSitting.GoTo({FAULT_HAND, aiGame.miHands.miRests.begin()->first});
  return tSitting.LookUntil({FAULT_HAND + 1, aiGame.miHands.miRests.rbegin()->first});
}

class Faults : public testing::TestWithParam<Case> {};

TEST_P(Faults, LeaveNoTrace) {
  const Game& tGame = *GetParam().miGame;
  const Fault& tFault = tGame.miFaults[GetParam().miFault];
  const auto& tDialogs = GetWaysToDialogs(tGame.miName);
  const Looks tUndisturbed = LookUndisturbed(tGame, tFault);
  ASSERT_EQ(tUndisturbed.size(), 2 * tGame.miHands.miRests.size());
  for (const auto& [tState, tRest] : tGame.miHands.miRests) {
    // The dialogs take turns, and begin with another one for each fault.
    const WayToDialog& tDialog = tDialogs[(tState + GetParam().miFault) % tDialogs.size()];
    SCOPED_TRACE(fmt::format("state {} {}", tState, GetParam().miHasDialog ? tDialog.miScreen : ""));
    const OwnPreferences tPreferences;
    Sitting tSitting(tGame, tFault);
    tSitting.GoTo({FAULT_HAND, tState});
    tSitting.Suffer(GetParam().miHasDialog ? &tDialog : nullptr);
    const Looks tLooks = tSitting.LookUntil({FAULT_HAND + 1, tState});
    EXPECT_GE(tLooks.size(), tGame.miHands.miRests.size() - 2);  // short states pass during the fault
    // Who has come back in such a state sees something else until the first one that isn't.
    bool tIsChanged = tGame.miHands.miChangedStates.contains(tState);
    for (const auto& [tMoment, tLook] : tLooks) {
      tIsChanged = tIsChanged && tGame.miHands.miChangedStates.contains(tMoment.second);
      if (tIsChanged) continue;
      const Look& tExpected = tUndisturbed.at(tMoment);
      const std::string tName =
          fmt::format("{}{}-{}-{}", NameOf(GetParam()), tState, tMoment.first, tMoment.second);
      EXPECT_EQ(tLook.miChips, tExpected.miChips) << tName;
      EXPECT_TRUE(tLook.miPicture == tExpected.miPicture)
          << Keep(tName, tLook) << " differs from " << Keep(tName + "-expected", tExpected);
    }
  }
}

INSTANTIATE_TEST_SUITE_P(, Faults, testing::ValuesIn(GetCases()),
                         [](const auto& aiInfo) { return NameOf(aiInfo.param); });

TEST(Kick, TakesTheCommentBoxAwayWithTheTable) {
  PracticeTable tTable({270, 480});
  tTable.Wait(1000);
  ASSERT_TRUE(tTable.miStage.tap("bulletbutton"));
  tTable.Wait(100);
  ASSERT_TRUE(GetTopDialog());
  APP_KICK.miBegin(tTable);
  tTable.Wait(100);
  EXPECT_FALSE(GetTopDialog());
}

TEST(LostAnswer, ToAPaidArrangementLeavesTheFantasyBoardFree) {
  PracticeTable tTable({270, 480}, {.miGame = "pineapple", .miFirstFantasy = 14});
  const auto& tHand = tTable.miHost.GetDealer<PineappleDealer>().GetOwnHand();
  ASSERT_TRUE(tTable.Within(60'000, [&] { return !tHand.miDealt.empty(); }));
  tTable.Wait(5000);
  CONNECTION.miBegin(tTable);
  ASSERT_TRUE(tTable.miStage.tap("maxtypebutton"));
  tTable.Wait(1000);
  EXPECT_FALSE(CanReachMenu());
  CONNECTION.miEnd(tTable);
  tTable.Wait(5000);
  EXPECT_TRUE(tTable.miStage.tap("maxtypebutton"));
}

}  // namespace

}  // namespace tableclient
