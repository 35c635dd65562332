// Time passes in Wait alone: there the player meets what was logged, and who derives from it each frame.
#include "desktop/tableplayer.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "desktop/pineapple/seatview.h"

namespace tableclient {

using stage::Touch;
using stage::Vec2;

namespace {

// Drives a practice table by touches, drawn from one seeded dice, and watches what the client
// logs. The touching methods write to a diary and end in touches on the stage; Wait draws the
// frames, and a complaint that ReadLog has stored goes to OnComplaint once a frame is done.
// CheckTable brings the table back to rest: it closes the dialogs and gives the client and the
// dealer up to PATIENCE to agree on the chips.
constexpr int PATIENCE = 10'000;  // milliseconds, with a table that is not in order

// What the client logs of a fault of its own, beside an error that ends a handler.
constexpr std::string_view COMPLAINTS[] = {"error no pag",      "no such key", "missing or damaged",
                                           "fun=[FormatText]",  "error type",  "the card isn't in slot",
                                           "a time is missing", "stage: "};

// Small, since it is drawn without a graphics card.
DeviceKind GetDevice(std::uint32_t aiSeed) {
  DeviceKind tDevice = std::next(DEVICES.begin(), aiSeed % DEVICES.size())->second;
  // A sixth in whole pixels: a width of 1125 gives 187.5 and so 187.
  tDevice.miFrame = {std::floor(tDevice.miFrame.width / 6), std::floor(tDevice.miFrame.height / 6)};
  return tDevice;
}

}  // namespace

const std::vector<KindOfTable>& GetKindsOfTables() {
  static const std::vector<KindOfTable> KINDS = {{"stud", "stud", RoomKind::Plain},
                                                 {"studleague", "stud", RoomKind::League},
                                                 {"pineapple", "pineapple", RoomKind::Plain},
                                                 {"pineappleleague", "pineapple", RoomKind::League},
                                                 {"cowboy", "cowboy", RoomKind::Plain},
                                                 {"cowboyleague", "cowboy", RoomKind::League},
                                                 {"cowboyplatform", "cowboy", RoomKind::Platform}};
  return KINDS;
}

// The dice are used to make the room, so they must be declared before miTable; the seed fixes the
// device and the dice alike.
TablePlayer::TablePlayer(const KindOfTable& aiKind, std::uint32_t aiSeed, RoomMaker aiMakeRoom,
                         std::size_t aiDiaryLines)
    : miKind(aiKind),
      miDice(aiSeed),
      miDiaryLines(aiDiaryLines),
      miTable(GetDevice(aiSeed), aiMakeRoom(aiKind, miDice), G_LANGUAGE_ENGLISH,
              [this](std::string_view aiLine) { ReadLog(aiLine); }) {}

// --- Time and the diary

void TablePlayer::Note(const std::string& aiWhat) {
  miDiary.push_back(fmt::format("{:9.2f} s, hand {}, state {}: {}", (miNow - PracticeTable::START) / 1000.0,
                                miProgress.miHandId, miProgress.miRoomState, aiWhat));
  if (miDiary.size() > miDiaryLines) miDiary.pop_front();
}

void TablePlayer::ReadLog(std::string_view aiLine) {
  if (const auto tScreen = OpenedScreen(aiLine)) {
    Note(*tScreen + " opens");
    OnScreen(*tScreen);
  }
  OnLog(aiLine);
  // Must come before the loop, since "stage: " is itself among the complaints.
  if (aiLine.starts_with("stage: no sound:")) return;  // a visit on a bad line (tests/line) has none
  for (const std::string_view tWords : COMPLAINTS) {
    // Kept for Wait rather than thrown here, in the middle of the client's logging; a later
    // complaint in the same frame replaces it.
    if (aiLine.find(tWords) != aiLine.npos) miComplaint = aiLine;
  }
}

void TablePlayer::Wait(int aiMilliseconds, bool aiIsAsleep) {
  // Rounds up to whole frames: with frames of 16 ms, a wait of 40 ms takes three of them and 48 ms
  // pass.
  for (const std::int64_t tEnd = miNow + aiMilliseconds; miNow < tEnd;) {
    miNow += PracticeTable::FRAME_MILLISECONDS;
    miTable.Frame(aiIsAsleep);
    // Emptied before the call, so a complaint is reported once even if OnComplaint throws or
    // waits.
    if (!miComplaint.empty()) OnComplaint(std::exchange(miComplaint, {}));
    OnFrame();
  }
}

// --- The connection

void TablePlayer::Disconnect() {
  Note("the connection drops");
  // Set before the call, so that the handler already finds the line down.
  miHost.miIsConnected = false;
  miHost.Call("NoConnecthandler");
}

void TablePlayer::Reconnect() {
  Note("the connection is back");
  miHost.miIsConnected = true;
  miHost.GetClub().Reconnect();
}

void TablePlayer::SleepFor(int aiMilliseconds) {
  Note(fmt::format("goes to the background for {} ms", aiMilliseconds));
  miHost.Call("DidEnterBackgroundHandler");
  Wait(aiMilliseconds, true);
  miHost.Call("WillEnterForegroundHandler");
}

// --- Touches

Vec2 TablePlayer::RollPlace() {
  const Vec2 tShares = RollShares();
  const stage::Size tVisible = miTable.miStage.visibleSize();
  return {tShares.x * tVisible.width, tShares.y * tVisible.height};
}

void TablePlayer::TouchFrom(Vec2 aiPlace, const std::string& aiWhat, bool aiIsDrag) {
  ++miTouchCount;
  Note(fmt::format("{} {} at {:.0f} {:.0f}", aiIsDrag ? "drags" : "taps", aiWhat, aiPlace.x, aiPlace.y));
  // A drag goes part of the way to a random place: from 10 towards 110 with a share of 0.5 it ends
  // at 60.
  const Vec2 tEnd = aiIsDrag ? aiPlace + (RollPlace() - aiPlace) * RollShares().x : aiPlace;
  miFingers.touch(0, Touch::Began, aiPlace);
  const std::optional<Aim> tSecond = miDice.OneIn(12) ? TakeAim() : std::nullopt;
  if (tSecond) {
    Note("a second finger touches " + tSecond->miLabel);
    miFingers.touch(1, Touch::Began, tSecond->miPlace);
  }
  // A tap skips this loop and its waits; a drag moves by thirds, with time passing before each
  // step.
  for (int tStep = 1; aiIsDrag && tStep <= 3; ++tStep) {
    Wait(miDice.Roll(60));
    miFingers.touch(0, Touch::Moved, aiPlace + (tEnd - aiPlace) * (tStep / 3.0f));
  }
  OnTouch();
  if (tSecond) {
    miFingers.touch(1, Touch::Ended, tSecond->miPlace);
    OnTouch();  // it may have changed what the first one is about to tap
  }
  miFingers.touch(0, miDice.OneIn(50) ? Touch::Cancelled : Touch::Ended, tEnd);
}

std::optional<TablePlayer::Aim> TablePlayer::TakeAim() {
  // One time in ten the dialog is ignored and the whole scene is aimed at, also what lies behind
  // the dialog.
  const auto tDialog = miDice.OneIn(10) ? std::nullopt : GetTopDialog();
  const std::string tScreen = tDialog ? tDialog->miName + " " : "";
  const Widgets tWidgets = GetWidgets(tDialog ? *tDialog->miRoot : *miTable.miStage.scene());
  // Widgets of one name, as the cells or the faces are, share their chances.
  std::map<std::string, int> tNamesakes;
  for (const auto& tWidget : tWidgets) ++tNamesakes[tWidget->name()];
  // Who comes first is drawn: one of half the cost twice as often.
  std::multimap<float, const stage::Widget*> tOrder;
  for (const auto& tWidget : tWidgets) {
    // An untouched single widget costs 1, one touched three times sqrt(4) = 2, and so does each of
    // four untouched namesakes.
    const float tCost =
        std::sqrt((1.0f + miTouches[tScreen + GetLabel(*tWidget)]) * tNamesakes[tWidget->name()]);
    // An exponential draw with the cost as its mean; 1 - x keeps the logarithm finite when the
    // roll is 0.
    tOrder.emplace(-std::log(1 - RollShares().x) * tCost, tWidget.get());
  }
  for (const auto& [tRank, tWidget] : tOrder) {
    // The centre is a second try for a widget that can't be reached at the rolled point.
    for (const Vec2 tShares : {RollShares(), Vec2{0.5f, 0.5f}}) {
      const Vec2 tPlace = GetPlace(*tWidget, tShares);
      if (miFingers.reaches(*tWidget, tPlace)) return Aim{tScreen + GetLabel(*tWidget), tPlace};
    }
  }
  return {};
}

void TablePlayer::TouchWidget() {
  const std::optional<Aim> tAim = TakeAim();
  if (!tAim) return;
  miLastTouched = tAim->miLabel;
  ++miTouches[miLastTouched];
  TouchFrom(tAim->miPlace, tAim->miLabel, miDice.OneIn(6));
}

bool TablePlayer::TapToPlay() {
  std::vector<const char*> tWidgets = {"sitdownbutton", "btn_join", "buybutton",
                                       "btnchip",       "btndeal",  "btnraise"};
  std::ranges::shuffle(tWidgets, miDice.GetRandom());
  OnTouch();
  // The search itself taps: it stops at the first widget that takes the tap, so at most one is
  // pressed.
  const auto tTapped =
      std::ranges::find_if(tWidgets, [this](auto aiName) { return miTable.miStage.tap(aiName); });
  if (tTapped == tWidgets.end()) return false;
  ++miTouchCount;
  Note(fmt::format("has tapped {}", *tTapped));
  return true;
}

bool TablePlayer::PlaceCard() {
  if (miKind.miGame != "pineapple" || GetTopDialog()) return false;
  const SeatView tSeat(miHost.GetClub().GetOptions().miNick);
  std::vector<int> tCards = tSeat.GetCards("choose");
  // Cards in "choose" come first; one time in five, or when none is there, the movable cards are
  // drawn from instead.
  if (tCards.empty() || miDice.OneIn(5)) tCards = tSeat.GetMovableCards();
  if (tCards.empty()) return false;
  ++miTouchCount;
  if (miDice.OneIn(3) && miTable.miStage.tap("okbutton")) return Note("taps OK"), true;
  static const std::string AREAS[] = {"top", "mid", "mid", "end", "end", "choose"};
  const int tCard = miDice.Pick(tCards);
  const std::string& tArea = miDice.Pick(AREAS);
  Note(fmt::format("drags card {} to {}", tCard, tArea));
  return tSeat.Drag(tCard, tArea);
}

// --- What must hold

std::string TablePlayer::FindDisorder() {
  // Comes first because the desk is dereferenced below.
  if (!GetPracticeDesk()) return "the app shows a table that has no desk";
  if (!CanReachMenu()) return "something covers the menu";
  const std::int64_t tClients = GetPracticeDesk()->GetGameRoom()->GetRemainStackByUuid();
  const std::int64_t tDealers = miHost.GetDealer().GetStacks(miHost.GetUuid());
  if (tClients == tDealers) return {};
  return fmt::format("the client counts {} chips for the user, the dealer {}", tClients, tDealers);
}

void TablePlayer::CheckTable() {
  LetGo();
  DialogCloser tCloser;
  // Counts just the waits for disorder to pass, not the time spent on dialogs, and isn't reset
  // when a dialog comes between.
  for (int tWaited = 0; miHost.IsTableOpen();) {
    if (const auto tDialog = GetTopDialog()) {
      Note("tries to close " + tDialog->miName);
      miLastTouched.clear();
      OnTouch();
      tCloser.Tap(*tDialog);
      Wait(400);
      // Checked after the wait, when the tap has had 400 ms to take the dialog off the stage.
      if (!tDialog->miRoot->running()) miClosed.insert(tDialog->miName);
    } else if (const std::string tDisorder = FindDisorder(); tDisorder.empty()) {
      return;
    } else if (tWaited >= PATIENCE) {
      throw std::runtime_error(tDisorder);
    } else {
      Wait(100);
      tWaited += 100;
    }
  }
}

}  // namespace tableclient
