// What is done at each table.
#include "fuzz/scenes.h"

#include "desktop/pineapple/pineappledealer.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient {

namespace {

constexpr const char* MENU = "operationbutton";

// Leaves the club in the wanted state; the next visit then comes into the room at that point.
void PlayUntilState(Recorder& aiTable, int aiState) {
  aiTable.PlayUntil([&] { return aiTable.GetClub().GetDealer().GetProgress().miRoomState == aiState; });
}

// Sits down, buys in and tops up; in a league it applies for coins too.
void RecordBuying(std::vector<Scene>& aiScenes, const std::string& aiGame, RoomKind aiKind,
                  bool aiIsLandscape) {
  const bool tIsCowboy = aiGame == "cowboy", tIsLeague = aiKind == RoomKind::League;
  // Goes into both the table's name and the screens' names: a league waits for
  // "sitdownbuyunionpag", a plain room for "sitdownbuypag".
  const std::string tKind = tIsLeague ? "union" : aiKind == RoomKind::Platform ? "platform" : "";
  Recorder tTable(aiGame + tKind,
                  {.miGame = aiGame, .miPastHands = 0, .miStakesUser = false, .miRoom = aiKind},
                  aiIsLandscape, aiScenes);
  // The recorder has come in on being built, so the first taps need no visit.
  tTable.Tap(tIsCowboy ? "btn_join" : "sitdownbutton");
  tTable.Keep("sitdown", "sitdownbuy" + tKind + "pag");
  if (tIsLeague) tTable.Tap("choosepanel");
  tTable.Tap("buybutton");
  tTable.Keep("buy", "mainscenepag");
  // A new client comes in, but to the same club, where the player has bought in by now. The
  // league's taps below go on in the dialog that this opens.
  tTable.Visit("topup", {MENU, "supplementrow/blankbutton"}, "buy" + tKind + "pag");
  if (!tIsLeague) return;
  tTable.Tap(tIsCowboy ? "refreshbutton" : "bg_btnrefreshleaguecoin");
  tTable.Keep("refresh", "buyunionpag");
  tTable.Tap(tIsCowboy ? "applaybutton" : "bg_btnaddclubcoin");
  tTable.Keep("apply", tIsCowboy ? "applyleaguecoinpag" : "buyunioncoinpag");
}

// The review comes last and stays open, which RecordSeatedDialogs relies on for its next tap.
void RecordRecords(Recorder& aiTable) {
  aiTable.Visit("standings", {"notebutton"}, "realtimesituationmainpag");
  aiTable.Visit("review", {"reviewbutton"}, "reviewmainpag");
}

void RecordSeatedDialogs(Recorder& aiTable) {
  RecordRecords(aiTable);
  aiTable.Tap("collectcheckbox");
  aiTable.Keep("favorite", "reviewmainpag");
  // The other player's card comes first, and the remark is written in that open card; the own one
  // ends with its scene.
  for (const bool tIsOwn : {false, true}) {
    aiTable.ComeIn();
    aiTable.TapHead(tIsOwn);
    aiTable.Keep(tIsOwn ? "owncard" : "card", tIsOwn ? "otherinfoselfpag" : "otherinfopag");
    if (tIsOwn) continue;
    aiTable.Tap("remarkimage");
    // A backspace, then the letter b.
    aiTable.Type("\bb");
    aiTable.Tap("savebutton");
    aiTable.Keep("remark", "otherinfopag");
  }
  aiTable.Visit("settings", {MENU, "settingrow/blankbutton", "talkmutecheckbox", "themeimage2"},
                "settingpag");
  aiTable.Visit("pause", {MENU, "settingrow/blankbutton", "advancebutton", "pausebutton"}, "pausepag");
  // Has to follow the pause: the new client meets the room as the visit before left it.
  aiTable.Visit("resume", {"startbutton"}, "mainscenepag");
  // The client comes in before the room is dismissed, so that it is there to hear of it. This
  // stands at the end because the scenes above share the room.
  aiTable.ComeIn();
  aiTable.GetClub().GetDealer().Dismiss();
  aiTable.Keep("statistics", "matchstatisticsmainpag");
}

void RecordGuest(std::vector<Scene>& aiScenes, const std::string& aiGame) {
  Recorder tTable(aiGame + "guest", {.miGame = aiGame, .miRole = Role::Guest, .miStakesUser = false},
                  /*aiIsLandscape=*/false, aiScenes);
  tTable.Visit("approval", {"sitdownbutton", "buybutton"}, "waitpag");
}

void RecordStud(std::vector<Scene>& aiScenes) {
  Recorder tTable("stud", {.miGame = "stud"}, /*aiIsLandscape=*/false, aiScenes);
  tTable.PlayHands(2);
  PlayUntilState(tTable, TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_BET);
  tTable.Visit("ante", {"btnmin", "btndeal"}, "mainscenepag");
  RecordSeatedDialogs(tTable);
}

void RecordPineapple(std::vector<Scene>& aiScenes) {
  // Options are fixed for a recorder's whole life, so these rules need a table of their own. It is
  // gone after this statement, but its scenes stay in the caller's vector.
  Recorder(
      "fantasy",
      {.miGame = "pineapple", .miSeats = 2, .miHasJokers = true, .miDealsByTurn = true, .miFirstFantasy = 17},
      /*aiIsLandscape=*/false, aiScenes)
      .PlayHands(2);
  Recorder tTable("pineapple", {.miGame = "pineapple"}, /*aiIsLandscape=*/false, aiScenes);
  tTable.PlayHands(2);
  RecordSeatedDialogs(tTable);
}

void RecordCowboy(std::vector<Scene>& aiScenes, bool aiIsLandscape) {
  // The names must differ between the two layouts, as each scene is written to a file of its name:
  // "cowboy-bet" and "landscape-bet" would otherwise be one.
  Recorder tTable(aiIsLandscape ? "landscape" : "cowboy", {.miGame = "cowboy", .miPastHands = 8},
                  aiIsLandscape, aiScenes);
  tTable.PlayHands(2);
  // The bet's visit needs a room that is taking bets, and the hands played before may have ended
  // in another state.
  PlayUntilState(tTable, TavorinCowBoy_pb::GAME_STATE_BETTING);
  tTable.Visit("bet", {"betarea1/betbutton"}, "mainscenepag");
  RecordRecords(tTable);
  tTable.Visit("trends", {"btn_trendmap"}, "trendstatisticspag");
  if (!aiIsLandscape) tTable.Visit("statistics", {"btn_trendmap", "statisticsbutton"}, "trendstatisticspag");
  tTable.ComeIn();
  // Opened by message instead of by a tap; Keep then waits until the screen is really there.
  tTable.Open("rushbankerpag");
  tTable.Keep("waiting", "rushbankerpag");
  if (!aiIsLandscape) tTable.Tap("bankerslistbtn"), tTable.Keep("bankers", "rushbankerpag");
  tTable.Visit("turn", {MENU, "rotaterow/blankbutton"}, "mainscenepag");
}

}  // namespace

// The order counts: MakeSamples takes its setting from the first scene, and also its place for
// commands that answered no dialog. So the upright table is recorded before the landscape one.
std::vector<Scene> RecordScenes(std::string_view aiGame) {
  const std::string tGame(aiGame);
  std::vector<Scene> tScenes;
  if (tGame == "cowboy") {
    for (const bool tIsLandscape : {false, true}) RecordCowboy(tScenes, tIsLandscape);
    RecordBuying(tScenes, tGame, RoomKind::Platform, /*aiIsLandscape=*/true);
  } else {
    // Any name but cowboy and stud is recorded as pineapple.
    tGame == "stud" ? RecordStud(tScenes) : RecordPineapple(tScenes);
    RecordGuest(tScenes, tGame);
  }
  for (const RoomKind tKind : {RoomKind::Plain, RoomKind::League})
    RecordBuying(tScenes, tGame, tKind, /*aiIsLandscape=*/false);
  return tScenes;
}

}  // namespace tableclient
