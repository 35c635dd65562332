// What a visit waits for, and what it says when that doesn't come.
#include "gallery/walk/visit.h"

#include <stdexcept>

#include "hub.h"

namespace tableclient::gallery {
namespace {
// Leads a practice table step by step: a step lets table time pass until something holds, or
// delivers a message or an event and runs one frame so that the screens can react. The waits rest
// on miTable.Within, whose false becomes an exception, so that no later step starts from a state
// that never came.
constexpr int TAP_PATIENCE = 5'000;  // milliseconds
constexpr int PLAY_PATIENCE = 30 * 60'000;
}  // namespace

Visit::Visit(const DeviceKind& aiDevice, const TableOptions& aiTable, int aiLanguage, logging::Sink aiLog,
             OnShow aiOnShow, bool aiHasWindow)
    : miTable(aiDevice, aiTable, aiLanguage, std::move(aiLog), aiHasWindow), miOnShow(std::move(aiOnShow)) {
  Wait(200);
}

void Visit::Show(const std::string& aiState, int aiMilliseconds) {
  Wait(aiMilliseconds);
  miOnShow(*this, aiState);
}

void Visit::WaitUntil(const std::function<bool()>& aiHolds, AutoPlayer* aiPlayer) {
  if (!miTable.Within(PLAY_PATIENCE, aiHolds, aiPlayer))
    throw std::runtime_error("what the visit waits for does not come");
}

void Visit::PlayUntil(const std::function<bool()>& aiHolds) {
  if (!miPlayer) miPlayer = miTable.miHost.MakePlayer();
  WaitUntil(aiHolds, miPlayer.get());
}

void Visit::PlayUntilState(int aiRoomState) {
  const Dealer& tDealer = GetClub().GetDealer();
  // The starting progress is captured by value. A dealer who is already in that room state thus
  // doesn't end the wait at once; the progress has to differ first.
  PlayUntil([&, tFrom = tDealer.GetProgress()] {
    return tDealer.GetProgress() != tFrom && tDealer.GetProgress().miRoomState == aiRoomState;
  });
}

void Visit::PlayHands(int aiCount) {
  const Dealer& tDealer = GetClub().GetDealer();
  // The goal is fixed before play begins: at hand 7 a count of 2 makes it 9, and a jump past 9
  // ends the wait too.
  PlayUntil([&, tLast = tDealer.GetProgress().miHandId + aiCount] {
    return tDealer.GetProgress().miHandId >= tLast;
  });
}

void Visit::Tap(const std::string& aiWidget) {
  // The tap is itself the condition: a refused one is tried again, and the first that is taken
  // ends the wait.
  if (!miTable.Within(TAP_PATIENCE, [&] { return miTable.miStage.tap(aiWidget); })) {
    throw std::runtime_error("no tap reaches " + aiWidget);
  }
  Wait(100);
}

void Visit::Receive(int aiCommand, const google::protobuf::MessageLite& aiMessage) {
  miTable.miHost.Push(aiCommand, aiMessage);
  miTable.Frame();
}

void Visit::Open(const std::string& aiScreen, EventData aiData) {
  tabledesk& tDesk = GetDesk();
  const std::string tName = aiScreen.starts_with('*') ? tDesk.PagName(aiScreen.substr(1)) : aiScreen;
  tDesk.GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, tName, std::move(aiData)});
  miTable.Frame();
}

std::vector<std::string> Visit::GetFreeTexts() {
  std::vector<std::string> tTexts = miFreeTexts;
  tTexts.push_back(GetClub().GetOptions().miNick);
  for (const Club::User& tMember : GetClub().GetMembers()) tTexts.push_back(tMember.strnick());
  return tTexts;
}

tabledesk& Visit::GetDesk() const {
  // The cast gives null for a missing desk and for one of another type, so both end in the same
  // exception.
  auto* tDesk = dynamic_cast<tabledesk*>(G_Hub->GetGameDesk(Club::ROOM_ID));
  if (!tDesk) throw std::runtime_error("the table is not open");
  return *tDesk;
}

}  // namespace tableclient::gallery
