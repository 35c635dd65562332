/*
 * Shows a result in two layers. MarkWinners fills win_anim_node with a frame and sparks for a
 * winning cell and a tip for a cell with an own stake, and ClearMarks empties that node again. The
 * rare wins and the own big win are skeletons that stay in the layout: PlayFullScreen shows them
 * and a delayed step hides them. The bust bank has sprites of its own on the scene's root, so
 * clearing the marks leaves them alone. Winners and stakes are read from the room model, which
 * must hold the result before a call.
 */
#include "cowboypoker/game/mainscene/settlement.h"

#include <utility>

#include "comm/room/amount.h"
#include "comm/theme/tabletexts.h"
#include "stage/digits.h"
#include "stage/sprite.h"
#include "stage/stage.h"

namespace tableclient::cowboy {
namespace {
using namespace stage;

constexpr float Local_UntilPicturesAreLoaded = 1.5f;    // seconds; then the animations load, one by one
// That is 2,000.00. ShowTip asks for more than this, so a win of exactly 2,000.00 still gets the
// small tip.
constexpr std::int64_t Local_Win_Big_Number = 2000'00;  // in hundredths, as all amounts
constexpr Color LOCAL_LOSE_CHIP_NUM_COLOR{146, 149, 147};
constexpr int Local_DoubleAce = TavorinCommon_pb::BET_POSITION_HAND_CARD_DOUBLE_ACE;
constexpr int Local_FourOfAKindOrBetter =
    TavorinCommon_pb::BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH;

bool IsRare(int aiPosition) {
  return aiPosition == Local_DoubleAce || aiPosition == Local_FourOfAKindOrBetter;
}

// Both write an amount on a cell's tip, and give the width that the dark plate behind the amount needs.
float WriteBig(const Layout& aiTip, std::int64_t aiAmount) {
  aiTip.get("bigwinnode").setVisible(true);
  auto& tDigits = aiTip.get<Digits>("bigwintext");
  tDigits.setText(HundredthsText(aiAmount));
  // The sign moves left with half the digits' width and 10 more: digits 180 wide put it at -100,
  // and the plate becomes 330 wide.
  aiTip.get("addimg").setX(-(tDigits.size().width + 20) / 2);
  return 150 + tDigits.size().width;
}

// A loss gets its minus as a picture, so the text carries no sign. With a text 100 wide and a
// minus 20 wide they go to -55 and 5: 60 apart, which is half of both widths together. The text
// must be set before its size is read.
float WriteSmall(const Layout& aiTip, std::int64_t aiAmount, bool aiHasWon) {
  aiTip.get("littlewinnode").setVisible(true);
  auto& tText = aiTip.get<Text>("numtext");
  tText.setText((aiHasWon ? "+" : "") + HundredthsText(aiAmount));
  if (!aiHasWon) {
    Node& tMinus = aiTip.get("reduceimg");
    tMinus.setVisible(true);
    tMinus.setX(-(tText.size().width + tMinus.size().width / 2) / 2);
    tText.setX(tMinus.size().width / 4);
    tText.setColor(LOCAL_LOSE_CHIP_NUM_COLOR);
  }
  return 100 + tText.size().width;
}
}  // namespace

Settlement::Settlement(const Table& aiTable, BetCells& aiCells)
    : miTable(aiTable),
      miCells(aiCells),
      miWinAnimNode(aiTable.miPagObj.get("win_anim_node")),
      miAnimDoubleAce(aiTable.miPagObj.get<Skeleton>("anim_doubleace")),
      miAnimBigWin248(aiTable.miPagObj.get<Skeleton>("anim_bigwin248")),
      miAnimMyBigWin(aiTable.miPagObj.get<Skeleton>("anim_mybigwin")),
      miSpecialWin(
          FilmAhead(aiTable, "cowboypoker/animations/anim_special_win/winsp_%02d.png", 0, 17, 0.1f)) {
  miAnimMyBigWin.setTimeScale(0.8f);
  const float tWidth = Stage::current().visibleSize().width;
  float tSeconds = Local_UntilPicturesAreLoaded;
  for (Skeleton* tAnimation : {&miAnimDoubleAce, &miAnimBigWin248, &miAnimMyBigWin}) {
    // tSeconds grows before it is used, so the three load after 1.6, 1.7 and 1.8 seconds, not in
    // the same frame.
    aiTable.miPagObj.root->run(After(tSeconds += 0.1f, [tAnimation] { tAnimation->load(); }));
    if (!aiTable.miIsLandscape) tAnimation->setScale(tWidth / 1242);  // they are drawn for this width
  }
  // Drawn for a width of 2208. Given: a wider screen moves it left by the rest; spare coins fill the gap.
  if (aiTable.miIsLandscape) miAnimMyBigWin.setX(2208 - tWidth);
}

void Settlement::MarkWinners() {
  ClearMarks();
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  for (const BetCell& tCell : miCells) {
    const bool tHasWon = !tCell.IsHeader() && tRoom.GetIsWinArea(tCell.Position());  // headers take no bets
    // Win and stake are independent: a winning cell lights up without an own bet, and a losing
    // cell with one still gets its tip.
    if (tHasWon) LightUp(tCell, IsRare(tCell.Position()));
    // Only what the record holds: a bet without an answer may have been refused.
    const std::int64_t tStake = tRoom.GetMyBetOn(tCell.Position()).lbet();
    if (tStake > 0) ShowTip(tCell, tStake, tHasWon);
  }
  // One sound serves the whole result, however many cells have won; a single rare one among them
  // decides which.
  const bool tIsAnyRare = std::ranges::any_of(miTable.Room().vwinbetposition(), IsRare);
  miTable.PlaySound(tIsAnyRare ? "COWBOY_AUDIO_BINGO" : "COWBOY_AUDIO_WIN");
}

void Settlement::PlayRareWins() {
  const bool tIsDoubleAce = miTable.miGameRoom.GetIsWinArea(Local_DoubleAce);
  if (tIsDoubleAce) PlayAnimDoubleAce();
  if (!miTable.miGameRoom.GetIsWinArea(Local_FourOfAKindOrBetter)) return;
  // Set on each showing, as the skeleton is kept from hand to hand and would otherwise keep its
  // last height. Both animations start together; on a screen 1000 high this one then stands 200
  // up.
  miAnimBigWin248.setY(tIsDoubleAce ? 0.2f * Stage::current().visibleSize().height : 0);  // above the aces
  PlayAnimBigWin248();
}

void Settlement::LightUp(const BetCell& aiCell, bool aiIsRare) {
  const auto tFrame = Image::create("cowboypoker/common/betarea/win_frame.png");
  tFrame->setName(fmt::format("winframe{}", aiCell.Index() + 1));
  tFrame->setNinePatch(Rect{{40, 40}, {40, 40}});
  tFrame->setSize(aiCell.Button().size());
  tFrame->setPosition(aiCell.Centre());
  miWinAnimNode.addChild(tFrame);

  NodePtr tSparks;
  if (aiIsRare) {
    // The film gives a new Animation on each call, so the loops set here do not reach another
    // cell's sparks.
    Animation tSpecialWin = miSpecialWin();
    tSpecialWin.loops = 10;  // given: 18 seconds, unless the next hand clears them before
    tSparks = Sprite::create();
    tSparks->run(animate(std::move(tSpecialWin)));
  } else {
    const auto tBurst = Skeleton::create("cowboypoker/animations/anim_normal_win_spine/win_normal.json");
    tBurst->play(0, "animation", false);
    tSparks = tBurst;
  }
  tSparks->setPosition(aiCell.Centre() + Vec2{0, -10});
  miWinAnimNode.addChild(tSparks);
}

void Settlement::ShowTip(const BetCell& aiCell, std::int64_t aiStake, bool aiHasWon) {
  const Layout tTip = miTable.LoadLayout("MAINSCENE_WINNUMBERTIP");
  // Odds are in hundredths as well: a stake of 5000 (50.00) at odds of 250 gives 12500, or 125.00.
  // This is the whole payout, with the stake not taken off. A loss shows just the stake.
  const std::int64_t tAmount = aiHasWon ? Amount(Exact{aiStake} * aiCell.Odds() / 100) : aiStake;
  const bool tIsBig = aiHasWon && tAmount > Local_Win_Big_Number;
  const float tWidth = tIsBig ? WriteBig(tTip, tAmount) : WriteSmall(tTip, tAmount, aiHasWon);
  tTip.get("black_bg").setSize({tWidth, 90});
  tTip.root->setName(fmt::format("wintip{}", aiCell.Index() + 1));
  tTip.root->setPosition(aiCell.Centre() + Vec2{0, aiCell.Button().size().height / 2 - 22});
  miWinAnimNode.addChild(tTip.root, 1);
  // A tip 400 wide on a cell 300 wide is scaled to 0.75; one of 250 would fit at 1.2, but stops at
  // 0.9. A win overshoots to 1.6 times this scale for a moment before it settles.
  const float tScale = std::min(0.9f, aiCell.Button().size().width / tWidth);  // clear of its neighbours
  tTip.root->run(aiHasWon ? sequence(scaleTo(0.4f, 1.6f * tScale), scaleTo(0.1f, tScale))
                          : scaleTo(0.5f, tScale));
}

void Settlement::PlayFullScreen(Skeleton& aiAnimation, float aiSeconds, std::string_view aiSound) const {
  aiAnimation.setVisible(true);
  aiAnimation.play(0, "animation", false);
  // Cancels the hide of an earlier showing, which HideFullScreen leaves pending. Without this, a
  // replay begun 2 seconds into a showing of 3 would vanish after 1 second.
  aiAnimation.stopActions();
  aiAnimation.run(sequence(delay(aiSeconds), hide()));
  miTable.PlaySound(aiSound);
}

void Settlement::CheckDealerBoom() {
  // The order matters: the flag is set only once the bank is bust. Were it exchanged first, the
  // first ordinary hand would use it up.
  if (!miTable.miGameRoom.GetIsDealerBoom() || std::exchange(miHasPlayedBoom, true)) return;
  const auto tBlast = Sprite::create();
  const auto tStamp = Sprite::create(miTable.Text("COWBOY_BANKRUPT_IMAGE"));
  for (const auto& tSprite : {tBlast, tStamp}) {
    tSprite->setY(Stage::current().visibleSize().height / 10);
    miTable.miPagObj.root->addChild(tSprite, 9999);
  }
  const auto tTell = [this] {
    const RoomClosed tClosed{miTable.Text("STR_TEXT_DEALER_DEAD")};
    miTable.miGameDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG, {}, tClosed});
  };
  // 1 second of waiting, 11 pictures of 0.15 seconds and 3 more seconds: the room is told to close
  // after about 5.65 seconds.
  tBlast->run(sequence(delay(1), animate(Frames(miTable.Text("COWBOY_ANIM_DEALER_DEAD"), 0, 10, 0.15f)),
                       After(3, tTell)));
  tBlast->setName("bankruptblast");
  tStamp->setName("bankruptstamp");
  tStamp->setVisible(false);
  tStamp->setScale(0.45f);
  // The stamp comes while the blast still plays, grows past its full size and is at rest at 2.5
  // seconds.
  tStamp->run(sequence(delay(2.05f), show(), scaleTo(0.15f, 1.24f), scaleTo(0.3f, 1)));
  miTable.PlaySound("COWBOY_AUDIO_BANKRUPT");
}

void Settlement::HideFullScreen() {
  for (Node* tAnimation : {&miAnimDoubleAce, &miAnimBigWin248, &miAnimMyBigWin})
    tAnimation->setVisible(false);
}

}  // namespace tableclient::cowboy
