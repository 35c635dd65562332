// The recorded client is one that replays: so a scene goes the same way when it is played again.
#include "fuzz/recorder.h"

#include <algorithm>

#include <fmt/format.h>

#include "desktop/club/cipher.h"
#include "desktop/club/readmessage.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

namespace {

constexpr int PATIENCE = 60 * 600;  // frames: ten minutes
constexpr int SLIDE = 20;           // frames until a panel has come to rest

// The club's clock starts where a Replay's does, so a time in the club less START is what a new
// host needs to take up the same moment.
TableOptions AtStart(TableOptions aiOptions) {
  aiOptions.miClock = Replay::START;
  return aiOptions;
}

}  // namespace

// The game is kept as its index among PracticeGames, found by pointer difference, so
// GetPracticeGame has to give a reference into that very list. The scenes are added to the
// caller's vector, which must outlive the recorder.
Recorder::Recorder(std::string aiName, TableOptions aiOptions, bool aiIsLandscape,
                   std::vector<Scene>& aiScenes)
    : miName(std::move(aiName)),
      miScenes(aiScenes),
      miSetting{.miGame = static_cast<int>(&GetPracticeGame(aiOptions.miGame) - PracticeGames().data()),
                .miLanguage = G_LANGUAGE_ENGLISH,
                .miIsLandscape = aiIsLandscape,
                .miRoom = aiOptions.miRoom},
      miClub(AtStart(aiOptions), {Replay::KEY, Replay::KEY}, GetPracticeGame(aiOptions.miGame).miMakeDealer) {
  ComeIn();
}

// Takes what the club has to say up to the table's clock. The packages are stored with Cipher
// already applied, since a Replay hands bodies on unchanged.
std::vector<Step> Recorder::Hear() {
  std::vector<Step> tSteps;
  for (const std::string& tBytes : miClub.Update(miTable ? miTable->GetClock() : Replay::START)) {
    const auto tPackage = ReadMessage<TavorinCommon_pb::Package>(tBytes);
    tSteps.push_back({tPackage.ecmd(), Cipher(tPackage.body(), Replay::KEY), tPackage.iseqno()});
  }
  return tSteps;
}

// The time is set before the setting is copied into the traffic, so a replay begins at the moment
// of this answer.
Traffic Recorder::AskForRoom() {
  const Dealer::Request tRequest = miClub.GetDealer().GetEnterRequest();
  miClub.Request(tRequest.miCommand, tRequest.miBytes);
  miSetting.miTime = static_cast<int>(miClub.GetClock() - Replay::START);
  return {miSetting, Hear()};
}

void Recorder::ComeIn() {
  // Whatever is still waiting is dropped here, so that the answer about the room becomes the first
  // step. The old table must live until then, as Hear reads its clock.
  Hear();
  miTraffic = AskForRoom();
  miTable.reset();
  miTable.emplace(miSetting);
  miRequests.clear();
  // Set before the first step is taken, or what the client asks on seeing the room would never
  // reach the club. The client's own number goes along.
  miTable->OnRequest([this](int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) {
    miRequests.push_back(aiCommand);
    miClub.Request(aiCommand, aiBytes, aiSeqNo);
  });
  for (const Step& tStep : miTraffic.miSteps) miTable->Take(tStep);
  Wait(3);
}

// Each frame is counted to the latest step, so a replay pauses as long as the recording did. A
// packet followed by two quiet frames ends with 3; of two packets in one frame, only the second
// gets that frame.
std::vector<Step> Recorder::Frame() {
  const std::vector<Step> tSteps = Hear();
  for (const Step& tStep : tSteps) {
    miTable->Take(tStep);
    miTraffic.miSteps.push_back(tStep);
  }
  miTable->Frames(1);
  ++miTraffic.miSteps.back().miFrames;
  return tSteps;
}

void Recorder::Wait(int aiFrames) {
  for (int tFrame = 0; tFrame < aiFrames; ++tFrame) Frame();
}

// The condition is tested before each frame, so one that holds at once costs none. It may also
// act, as in Do, where each test is another try.
void Recorder::Until(const std::string& aiWhat, const std::function<bool()>& aiHolds) {
  for (int tFrame = 0; !aiHolds(); ++tFrame) {
    if (tFrame == PATIENCE)
      throw std::runtime_error(fmt::format("{}: waited in vain for {}", miName, aiWhat));
    Frame();
  }
}

// --- Hands

void Recorder::PlayUntil(const std::function<bool()>& aiHolds) {
  const auto tPlayer = PracticeGames()[miSetting.miGame].miMakePlayer(miClub);
  Until("the hand", [&] {
    if (aiHolds()) return true;
    tPlayer->Play();
    return false;
  });
}

// Every scene begins with the player coming in. So after each packet the room is asked for anew, and the next
// scenes begin with that answer.
void Recorder::PlayHands(int aiCount) {
  const Dealer& tDealer = miClub.GetDealer();
  const auto tPlayer = PracticeGames()[miSetting.miGame].miMakePlayer(miClub);
  // From hand 5, a count of 2 plays until the hand number is 7.
  const std::int64_t tEnd = tDealer.GetProgress().miHandId + aiCount;
  std::set<std::string> tKept;
  Traffic tBefore = AskForRoom();
  for (int tFrame = 0; tDealer.GetProgress().miHandId < tEnd; ++tFrame, tPlayer->Play()) {
    if (tFrame == PATIENCE) throw std::runtime_error(miName + ": the hand does not end");
    // Read before the frame, since hearing the club can move the hand on; the scene's name tells
    // both states.
    const int tState = tDealer.GetProgress().miRoomState;
    const std::vector<Step> tHeard = Frame();
    if (tHeard.empty()) continue;
    tBefore.miSteps.back().miFrames = 3;  // in which the room that was asked for is drawn
    for (const Step& tStep : tHeard) {
      tBefore.miSteps.push_back(tStep);
      const std::string tName = fmt::format("{}-{}to{}-{}", miName, tState, tDealer.GetProgress().miRoomState,
                                            TavorinCmd_pb::Cmd_Name(tStep.miWhat).substr(4));
      if (tKept.insert(tName).second) miScenes.push_back({tName, tBefore, "mainscenepag", true});
    }
    // What the client has asked on hearing this is answered first.
    while (!Frame().empty()) continue;
    tBefore = AskForRoom();
    // The recorded client is in the room already: it gets only what came beside the answer.
    for (const Step& tStep : std::span(tBefore.miSteps).subspan(1)) miTable->Take(tStep);
  }
}

// --- Dialogs

void Recorder::Do(const Step& aiStep) {
  // A tap is tried again each frame until its widget is there. The step is stored only then, so
  // the frames of waiting count to the step before it, and those of the slide to this one.
  Until(aiStep.miBody, [&] { return miTable->Take(aiStep); });
  miTraffic.miSteps.push_back(aiStep);
  Wait(SLIDE);
}

void Recorder::Tap(const std::string& aiWidget) { Do({Step::TAP, aiWidget}); }
void Recorder::Type(const std::string& aiText) { Do({Step::TYPE, aiText}); }
void Recorder::Open(const std::string& aiScreen) { Do({Step::OPEN, aiScreen}); }

// The own head is the lowest.
void Recorder::TapHead(bool aiIsOwn) {
  const auto tWidgets = Replay::GetTouchables();
  // Pairs compare by name first, so a head beats any other widget. For the own head the height is
  // negated: of 10 and 90, -10 is the greater.
  const auto tHead = std::ranges::max_element(tWidgets, {}, [&](const stage::Widget* aiWidget) {
    return std::pair(aiWidget->name() == "headbutton",
                     aiWidget->screenBounds().origin.y * (aiIsOwn ? -1 : 1));
  });
  Do({Step::TOUCH, {}, tHead - tWidgets.begin()});
}

// The scene gets copies, so the same visit can go on and be kept again under another name, with
// the longer way.
void Recorder::Keep(const std::string& aiName, const std::string& aiScreen) {
  Until(aiScreen, [&] { return Replay::IsOpen(aiScreen); });
  miScenes.push_back({miName + "-" + aiName, miTraffic, aiScreen, false, miRequests});
}

void Recorder::Visit(const std::string& aiName, std::initializer_list<const char*> aiTaps,
                     const std::string& aiScreen) {
  ComeIn();
  for (const char* tWidget : aiTaps) Tap(tWidget);
  Keep(aiName, aiScreen);
}

}  // namespace tableclient
