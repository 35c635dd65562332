// The countdown ends a second early, as a bet that is sent in the last second would come too late. Given: one
// that begins in that second has no end, so the cells take bets until the result.
#include "cowboypoker/game/mainscene/bettingclock.h"

#include "comm/room/amount.h"
#include "cowboypoker/cowboygameglobal.h"
#include "hub.h"
#include "stage/sprite.h"

namespace tableclient::cowboy {

constexpr std::int64_t Local_UsualBetDuration = 15000;  // milliseconds
constexpr float Local_NotchSpace = 90;                  // by which an upright phone's clock moves down
constexpr int Local_LastOfSign = 6;                     // the last picture, counted from 0
constexpr float Local_Linger = 0.8f;                    // seconds that a sign or the run-out countdown stays

BettingClock::BettingClock(const Table& aiTable)
    : miTable(aiTable),
      miTimerNode(aiTable.miPagObj.get("timer_node")),
      miProgressNode(aiTable.miPagObj.get("progress_node")),
      miCountdownText(aiTable.miPagObj.get<stage::Text>("countdown_text")),
      miAnimationNode(aiTable.miPagObj.get("animation_node")),
      miStartSign(FilmAhead(aiTable, aiTable.Text("COWBOY_ANIM_START_BETTING"), 0, Local_LastOfSign, 0.15f)),
      miStopSign(FilmAhead(aiTable, aiTable.Text("COWBOY_ANIM_STOP_BETTING"), 0, Local_LastOfSign, 0.15f)) {
  if (!aiTable.miIsLandscape && G_Hub->GamegLobal->GetIsIphoneXPlatform())
    miTimerNode.setY(miTimerNode.position().y - Local_NotchSpace);
}

void BettingClock::ShowSign(stage::Animation aiSign) {
  miAnimationNode.removeAllChildren();
  const auto tSprite = stage::Sprite::create();
  miAnimationNode.addChild(tSprite);
  tSprite->run(
      stage::sequence(stage::animate(std::move(aiSign)), stage::delay(Local_Linger), stage::removeSelf()));
}

void BettingClock::ShowBettingStart() {
  ShowSign(Frames(miTable.Text("COWBOY_ANIM_START_BETTING"), Local_LastOfSign, Local_LastOfSign, 0));
}

// Rounded down: 0 as soon as less than a second is left.
std::int64_t BettingClock::GetRemainTime() const {
  return static_cast<std::int64_t>(cowboy::GetSurplusAndAllTime(miTurn).GetLeft());
}

void BettingClock::ShowSeconds(std::int64_t aiSeconds) {
  if (stage::assign(miShownSeconds, aiSeconds)) miCountdownText.setText(std::to_string(aiSeconds) + "s");
}

void BettingClock::StartCountdown() {
  miHandId = miTable.Room().ihandid();
  miAnimationNode.removeAllChildren();
  UpdateBettingCountDownTimerData();
  miTimerNode.stopActions();
  miTimerNode.setVisible(true);
}

void BettingClock::UpdateBettingCountDownTimerData() {
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  const std::int64_t tDuration = tRoom.GetBetDuration() > 0 ? tRoom.GetBetDuration() : Local_UsualBetDuration;
  // A TurnTime lasts whole seconds. So 15.5 s from 8:00:00.0 become 15 s from 8:00:00.5, with the same end.
  miTurn = {.miInterval = tDuration / 1000,
            .miActionTime = Amount(Exact{tRoom.GetBetStartTime()} + tDuration % 1000),
            .miDelayTime = 0,
            .miDifference = tRoom.GetTimeDifference()};  // seconds from this clock to the server's
  CreateCountdownEffect(miProgressNode, {.miIcon = miTable.Text("COWBOY_TIME_PROGRESS_ICON")},
                        cowboy::GetSurplusAndAllTime(miTurn), false, miTable.miGameDesk.GetThemeTables());
  miIsBettingRemainTimeZero = GetRemainTime() == 0;
  ShowSeconds(GetRemainTime());
}

bool BettingClock::Update() {
  if (miIsBettingRemainTimeZero || !miTable.miGameRoom.GetIsCanBet()) return false;
  ShowSeconds(GetRemainTime());
  if (miShownSeconds > 0) return false;
  PlayStopBettingAnimation();
  return true;
}

void BettingClock::PlayStopBettingAnimation() {
  if (std::exchange(miIsBettingRemainTimeZero, true)) return;  // no second end sign
  miProgressNode.removeAllChildren();
  ShowSeconds(0);
  miTimerNode.stopActions();
  miTimerNode.run(stage::sequence(stage::delay(Local_Linger), stage::hide()));
  ShowSign(miStopSign());
}

void BettingClock::HideCountdown() {
  miTimerNode.stopActions();
  miTimerNode.setVisible(false);
  miProgressNode.removeAllChildren();
}

void BettingClock::Clear() {
  HideCountdown();
  miAnimationNode.removeAllChildren();
}

}  // namespace tableclient::cowboy
