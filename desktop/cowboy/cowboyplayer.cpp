// A simple player: it goes round the cells and the gears that it can afford, repeats now and then, and sits
// out every tenth hand.
#include "desktop/cowboy/cowboyplayer.h"

#include <stdexcept>

#include <fmt/format.h>

#include "cowboypoker/game/gamedeskcowboy.h"
#include "desktop/cowboy/cowboydealer.h"
#include "hub.h"
#include "numbertexts.h"
#include "stage/stage.h"

namespace tableclient {

using namespace TavorinCowBoy_pb;

namespace {
// The numbers of the widgets named betarea. 1 is the cowboy, 3 the cowgirl; 4 and 8 are headings.
constexpr int SIDE_CELLS[] = {2, 5, 6, 7, 9, 10, 11, 12, 13};
constexpr int GEARS = 4;                    // of the amounts to bet the cheapest ones, so that the chips last
constexpr std::int64_t PAYOUT_TIME = 3500;  // milliseconds after the result began: by then all is paid

// A widget in a group of the scene; null unless it shows.
template <class Widget>
Widget* Shown(std::string_view aiGroup, std::string_view aiName) {
  const stage::Node* tGroup = stage::Stage::current().scene()->find(aiGroup);
  auto* tWidget = tGroup ? tGroup->find<Widget>(aiName) : nullptr;
  return tWidget && tWidget->shown() ? tWidget : nullptr;
}
}  // namespace

AutoPlayer::Shot CowboyPlayer::GetShot(int aiRoomState) const {
  // By the state's number, from 1 on. The result's picture shows the cards turning, before anything is paid.
  static constexpr Shot SHOTS[] = {{"", 0},           {"wait", 500},    {"preflop", 1100},
                                   {"betting", 5000}, {"result", 1480}, {"over", 500}};
  return SHOTS[aiRoomState];
}

void CowboyPlayer::OnNewState() {
  miIsDecided = false;
  miBalance.clear();
}

void CowboyPlayer::Decide() {
  const auto [tHandId, tState] = miClub.GetDealer().GetProgress();
  if (miIsDecided || (tState == GAME_STATE_RESULT && GetStateTime() < PAYOUT_TIME)) return;
  miIsDecided = true;
  if (tState == GAME_STATE_BETTING) {
    Bet(tHandId);
  } else if (tState == GAME_STATE_RESULT) {
    ReadBalance();
    const Dealer& tDealer = miClub.GetDealer();
    if (tDealer.GetStacks(miClub.GetUuid()) < tDealer.GetBuyInLimits().miLeast / 2) miBuyer.TopUp();
  }
}

void CowboyPlayer::Bet(std::int64_t aiHandId) {
  if (aiHandId % 10 == 0) return;  // sits it out
  if (aiHandId % 4 == 0 && Shown<stage::Button>("selfseat", "btn_repeatbet")) return Tap("btn_repeatbet");
  // The hand's number chooses the cells: one chip on the cowboy or the cowgirl, then two on one other cell,
  // and one more on the same or another.
  ChooseGear(1 + aiHandId % GEARS);
  Tap(aiHandId % 2 ? "betarea1/betbutton" : "betarea3/betbutton");
  ChooseGear(2);
  for (const std::int64_t tTurn : {aiHandId, aiHandId, 2 * aiHandId + 1}) {
    Tap(fmt::format("betarea{}/betbutton", SIDE_CELLS[tTurn % std::ssize(SIDE_CELLS)]));
  }
}

// A gear that the chips don't cover can't be tapped: the next bets take the one that is chosen already.
void CowboyPlayer::ChooseGear(std::int64_t aiNumber) {
  const std::string tGear = fmt::format("betgear{}", aiNumber);
  Do("a tap on " + tGear, [tGear] {  // called in every frame until it gives true
    const auto* tButton = Shown<stage::Widget>(tGear, "betgear_button");
    return tButton && (!tButton->enabled() || stage::Stage::current().tap(tGear + "/betgear_button"));
  });
}

// The screen shortens large amounts, so the client's exact number is compared with the dealer's, too.
void CowboyPlayer::ReadBalance() {
  const std::int64_t tDealers = miClub.GetDealer().GetStacks(miClub.GetUuid());
  const std::int64_t tClients =
      dynamic_cast<gamedeskcowboy&>(*G_Hub->GetGameDesk(Club::ROOM_ID)).GetGameRoom()->GetMyRemainChip();
  const auto* tStack = Shown<stage::Text>("selfseat", "stacktext");
  miBalance = tStack ? tStack->text() : "nothing";
  if (tClients != tDealers || miBalance != Global_ConversionNumToStr(static_cast<double>(tDealers) / 100)) {
    throw std::runtime_error(fmt::format("hand {}: the screen shows {} for {} hundredths, the dealer has {}",
                                         GetHandNumber(), miBalance, tClients, tDealers));
  }
}

std::string CowboyPlayer::Describe(std::int64_t aiHandId) const {
  const std::string tHand = miClub.GetDealer<CowboyDealer>().GetPast().Describe(aiHandId);
  return miBalance.empty() ? tHand : tHand + "; balance " + miBalance;
}

}  // namespace tableclient
