// Hands each kind of step to the client as a host or a finger would.
#include "fuzz/replay.h"

#include "comm/desk/tabledesk.h"
#include "desktop/checkout.h"
#include "desktop/club/cipher.h"
#include "hub.h"
#include "stage/files.h"
#include "stage/touches.h"

namespace tableclient {

namespace {

// A hidden node hides all below it, while one that is merely disabled is still searched. A parent
// comes before its children, and this order matters, as a touch names its widget by position.
void CollectTouchables(const stage::Node& aiBelow, std::vector<const stage::Widget*>& aiFound) {
  for (const stage::NodePtr& tChild : aiBelow.children()) {
    if (!tChild->visible()) continue;
    const auto* tWidget = dynamic_cast<const stage::Widget*>(tChild.get());
    if (tWidget && tWidget->touchable() && tWidget->enabled()) aiFound.push_back(tWidget);
    CollectTouchables(*tChild, aiFound);
  }
}

// Any number finds a widget: 17 among 5 gives the one at 2. The empty list must be ruled out
// first, as there is no remainder by zero. A target of two bytes is where the drag ends, in shares
// of the view: 128 and 64 are half its width and a quarter of its height. Any other length ends it
// where it began.
bool Touch(std::size_t aiNumber, const std::string& aiTarget) {
  const auto tWidgets = Replay::GetTouchables();
  if (tWidgets.empty()) return false;
  const stage::Widget& tWidget = *tWidgets[aiNumber % tWidgets.size()];
  const stage::Vec2 tFrom = tWidget.toScreen({tWidget.size().width / 2, tWidget.size().height / 2});
  const stage::Size tView = stage::Stage::current().visibleSize();
  // Without the unsigned cast, a byte above 127 could become a negative share.
  const auto tShare = [&](int aiAt) { return static_cast<std::uint8_t>(aiTarget[aiAt]) / 256.0f; };
  stage::Touches::instance().drag(
      tFrom, aiTarget.size() == 2 ? stage::Vec2{tShare(0) * tView.width, tShare(1) * tView.height} : tFrom);
  return true;
}

}  // namespace

Replay::Host::Host(const Setting& aiSetting)
    : DesktopHost({.miTable = {.miGame = std::string(PracticeGames()[aiSetting.miGame].miName),
                               .miClock = START,
                               .miPastHands = 0,
                               .miRoom = aiSetting.miRoom}}),
      miClock(START + aiSetting.miTime) {
  // Nothing is left of the table before.
  stage::setWritablePath({});
  // The host is built before the client, so the client already finds this preference and the frame
  // size when it starts.
  stage::setPreference("cowboyrotation", aiSetting.miIsLandscape ? "landscape" : "portrait");
  stage::Stage::current().setFrameSize(FRAME);
}

// Numbers begin at 1 and advance even when nobody listens, so a replay gives its requests the
// numbers they had in the recording, and recorded answers still fit.
std::int64_t Replay::Host::SendPacket(int aiCommand, const std::string& aiBytes) {
  ++miSequence;
  if (miListener) miListener(aiCommand, aiBytes, miSequence);
  return miSequence;
}

std::vector<std::int64_t> Replay::Host::GetHandCardNum(const std::string& aiBytes, int) {
  return DecipherNumbers(aiBytes, KEY);
}

Replay::Replay(const Setting& aiSetting) : miHost(aiSetting), miClient(InCheckout(), 1) {
  // The handler is there only once the client has been built, and at() throws if it was not
  // registered.
  miHost.miHandlers.at("StartGamehandler")({std::int64_t{PracticeGames()[aiSetting.miGame].miType},
                                            std::int64_t{aiSetting.miLanguage}, std::int64_t{0},
                                            Club::ROOM_ID, std::string(Club::CLUB_NAME), Club::CLUB_ID});
}

bool Replay::Take(const Step& aiStep) {
  const auto tNumber = static_cast<std::size_t>(aiStep.miNumber);
  // What is none of the named kinds is a packet: it leaves the switch, and its kind is sent as the
  // command.
  switch (aiStep.miWhat) {
    case Step::TAP: return stage::Stage::current().tap(aiStep.miBody);
    case Step::TOUCH: return Touch(tNumber, aiStep.miBody);
    case Step::TYPE: return stage::Stage::current().type(aiStep.miBody), true;
    case Step::OPEN:
      // Once the room is left there is no desk to open a screen on; the step then counts as taken,
      // so nobody waits for it.
      if (tabledesk* tDesk = GetDesk())
        tDesk->GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, tDesk->PagName(aiStep.miBody)});
      return true;
    case Step::CALL:
      return miHost.miHandlers.at(HOST_CALLS[tNumber % std::size(HOST_CALLS)])({miHost.GetUuid()}), true;
  }
  TavorinCommon_pb::Package tPackage;
  tPackage.set_uuid(miHost.GetUuid());
  tPackage.set_ecmd(aiStep.miWhat);
  tPackage.set_body(aiStep.miBody);
  tPackage.set_iseqno(aiStep.miNumber);
  miHost.miHandlers.at("Requestscrphandler")({tPackage.SerializeAsString()});
  return true;
}

void Replay::Frames(int aiCount) {
  for (int tFrame = 0; tFrame < aiCount; ++tFrame) {
    // Three frames take 17 + 17 + 16 = 50 milliseconds. The count runs on between calls, so three
    // calls of one frame move the clock just as one call of three.
    miHost.miClock += ++miFrames % 3 == 0 ? 16 : 17;  // a sixtieth of a second, in whole milliseconds
    stage::Stage::current().step(1 / 60.0f);
  }
}

tabledesk* Replay::GetDesk() { return dynamic_cast<tabledesk*>(G_Hub->GetGameDesk(Club::ROOM_ID)); }

// Looks for the name with the game's prefix first, then as it stands.
bool Replay::IsOpen(const std::string& aiScreen) {
  const tabledesk* tDesk = GetDesk();
  return tDesk &&
         (tDesk->GetUiMgr()->GetUiObj(tDesk->PagName(aiScreen)) || tDesk->GetUiMgr()->GetUiObj(aiScreen));
}

std::vector<const stage::Widget*> Replay::GetTouchables() {
  std::vector<const stage::Widget*> tFound;
  if (const stage::Node* tScene = stage::Stage::current().scene()) CollectTouchables(*tScene, tFound);
  return tFound;
}

}  // namespace tableclient
