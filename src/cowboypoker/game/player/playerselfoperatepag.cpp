/*
 * Draws the own user's betting controls and keeps them in step with his free chips. The
 * constructor builds a gear for each value of the room's tier, and each later choice goes through
 * OnChooseBetGearByIndex, which redraws only if the index has moved. OfferGears enables what the
 * chips cover and may lower the choice; Update calls it again once the room model's chips differ
 * from those it saw last. Taps on the buttons end in the Actions, so SetActions has to come before
 * the first tap.
 */
#include "cowboypoker/game/player/playerselfoperatepag.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/player/betgears.h"
#include "log.h"
#include "stage/stage.h"

namespace tableclient::cowboy {

constexpr stage::Color BET_GEAR_ENABLE_COLOR{161, 78, 36};
constexpr stage::Color BET_GEAR_DISABLE_COLOR{88, 84, 82};
constexpr stage::Color Local_ShortColor{133, 133, 133};
// The sixth gear stands at -500 + 200 * 5 = 500. When chosen, its 180 grow by 1.1 to 198, half of
// which is 99, so it ends at 599.
constexpr float Local_LandscapeRowReach = 615;  // from the middle to beyond the sixth gear

playerselfoperatepag::playerselfoperatepag(const Table& aiTable, const TableFit& aiFit)
    : cowboypag(aiTable.miGameDesk), miTable(aiTable) {
  miPagObj = LoadLayout("PLAYERSELF_OPERATE_NODE",
                        Provide({{"OnRepeatBetButton", [this] { OnRepeatBetButton(); }},
                                 {"OnConfirmBetButton", [this] { OnConfirmBetButton(); }},
                                 {"OnCancelBetButton", [this] { OnCancelBetButton(); }}}));
  miRepeatButton = &miPagObj.get<stage::Button>("btn_repeatbet");
  miConfirmButton = &miPagObj.get<stage::Button>("btn_confirmbet");
  miCancelButton = &miPagObj.get<stage::Button>("btn_cancelbet");
  for (const int tValue :
       BetGearValues(miGameRoom.GetLimitRed(), miGameRoom.IsPlatformRoom(), aiTable.miIsLandscape))
    AddGear(tValue);
  // Needs the gears in the list. Called directly, because index 0 is chosen from the start and
  // OnChooseBetGearByIndex(0) would draw nothing.
  PointAtGear();
  Arrange(aiFit);
}

void playerselfoperatepag::AddGear(int aiValue) {
  const std::size_t tIndex = miBetGearSelectObjButtonList.size();
  // Keeps the index rather than a reference to the gear, as the list may move its elements while
  // it still grows.
  const auto tChoose = [this, tIndex] {
    // The tap has just switched the check box off, if it was the chosen one.
    miBetGearSelectObjButtonList[tIndex].miButton->setSelected(true);
    // For the gear already chosen this does nothing, hence the line above has to restore its look.
    OnChooseBetGearByIndex(tIndex);
  };
  const stage::Layout tLayout =
      LoadLayout("BETGEARBUTTONNODE", Provide({{"OnChooseBetGearButton", tChoose}}));
  // The amount is in hundredths, like the free chips: a gear of 50 holds 5000. The reference lasts
  // only until the next gear is added.
  const Gear& tGear = miBetGearSelectObjButtonList.emplace_back(
      Gear{std::int64_t{aiValue} * 100, &tLayout.get<stage::CheckBox>("betgear_button"),
           &tLayout.get<stage::Text>("betgearnum_text")});
  const bool tIsLandscape = miTable.miIsLandscape;
  if (tIsLandscape && aiValue >= 1000) {
    tGear.miButton->setPictures("cowboypoker/landscape/btn_betgear_2.png", {},
                                "cowboypoker/landscape/btn_betgear_2_disable.png");
    tGear.miButton->setSize({180, 130});
  }
  tGear.miLabel->setFontSize(!tIsLandscape ? 64 : aiValue >= 100 ? 56 : 72);
  tGear.miLabel->setText(BetGearLabel(aiValue, tIsLandscape));
  const auto tPlace = static_cast<float>(tIndex);
  // Upright the five gears stand from -286 to -286 + 156 * 4 = 338.
  tLayout.root->setPosition(tIsLandscape ? stage::Vec2{-500 + 200 * tPlace, 22}
                                         : stage::Vec2{-286 + 156 * tPlace, 0});
  tLayout.root->setName(fmt::format("betgear{}", tIndex + 1));
  // tLayout ends with this method, while the list keeps bare pointers: the gear has to live on in
  // the panel's tree.
  miPagObj.get("betgear_root").addChild(tLayout.root);
}

void playerselfoperatepag::Arrange(const TableFit& aiFit) {
  stage::Node& tRow = miPagObj.get("betgear_root");
  tRow.setX(stage::Stage::current().visibleSize().width / 2);
  if (miTable.miIsLandscape) {
    miRepeatButton->setPictures(miThemeTables.Text("COWBOY_BTN_REPEATBET_NORMAL_IMAGE"),
                                miThemeTables.Text("COWBOY_BTN_REPEATBET_PRESSED_IMAGE"));
    miRepeatButton->setSize({224, 93});
    // Size and position must be set before the row's room is measured from them.
    miRepeatButton->setPosition({aiFit.miBottomPanelRightX - 220, 14});
    // On a tablet the row shrinks, to end before the button.
    const float tRoom = miRepeatButton->position().x - miRepeatButton->size().width / 2 - tRow.position().x;
    // With the panel's right end at 1700 and the row's middle at 850, the button begins at 1480 -
    // 112 = 1368. That leaves 518, so the scale is 518 / 615, about 0.84. It never grows above 1.
    tRow.setScale(std::min(1.0f, tRoom / Local_LandscapeRowReach));
  } else {
    miRepeatButton->setX(aiFit.miBottomPanelRightX - miRepeatButton->size().width / 2 + 30);
  }
  miConfirmButton->setPosition(miRepeatButton->position());
  miCancelButton->setPosition(miRepeatButton->position() - stage::Vec2{220, 0});
}

void playerselfoperatepag::OnChooseBetGearByIndex(std::size_t aiIndex) {
  // An index beyond the row is ignored. Whether the chips cover the gear isn't asked here.
  if (aiIndex < miBetGearSelectObjButtonList.size() && stage::assign(miCurrentBetGearIndex, aiIndex))
    PointAtGear();
}

void playerselfoperatepag::ChooseGear(std::int64_t aiAmount) {
  // Only an exact amount in hundredths counts; otherwise the choice stays as it is.
  const auto tAt = std::ranges::find(miBetGearSelectObjButtonList, aiAmount, &Gear::miAmount);
  if (tAt != miBetGearSelectObjButtonList.end())
    OnChooseBetGearByIndex(static_cast<std::size_t>(tAt - miBetGearSelectObjButtonList.begin()));
}

void playerselfoperatepag::PointAtGear() {
  using namespace stage;
  const CheckBox& tChosen = *GetBetGearCurrentSelectNode().miButton;
  for (const Gear& tGear : miBetGearSelectObjButtonList) {
    // Set on every gear, as the check boxes know nothing of each other and the former choice has
    // to go off.
    tGear.miButton->setSelected(tGear.miButton == &tChosen);
    tGear.miButton->setScale(tGear.miButton == &tChosen && miTable.miIsLandscape ? 1.1f : 1);
  }
  Node& tPointer = miPagObj.get("betgear_pointer");
  // The old bobbing moves by steps relative to where the pointer is, so it must end before the new
  // place is set.
  tPointer.stopActions();
  // For a box 130 high this is 15 - 65 = -50, measured from the gear's own place in the row.
  tPointer.setPosition(tChosen.parent()->position() + Vec2{0, 15 - tChosen.size().height / 2});
  tPointer.run(forever(sequence(moveBy(1, {0, -10}), moveBy(1, {0, 10}))));
}

void playerselfoperatepag::OfferGears(std::int64_t aiChips) {
  // Update compares with this, so each call settles the difference that it looks for.
  miAffordableChips = aiChips;
  // Stays 0 if nothing is covered: then the lowest gear is the chosen one, though disabled.
  std::size_t tHighest = 0;  // that the chips cover
  for (std::size_t i = 0; i < miBetGearSelectObjButtonList.size(); ++i) {
    const auto& [tAmount, tButton, tLabel] = miBetGearSelectObjButtonList[i];
    const bool tIsCovered = tAmount <= aiChips;
    tButton->setEnabled(tIsCovered);
    const stage::Color tColor = tIsCovered ? BET_GEAR_ENABLE_COLOR : BET_GEAR_DISABLE_COLOR;
    tLabel->setColor(tColor);
    tLabel->setOutline(tColor, 1.5f);  // as bold as the coins' figures
    if (tIsCovered) tHighest = i;
  }
  // Lowers the choice but never raises it. With gears of 1, 10 and 100 and 1500 hundredths,
  // tHighest is 1: index 2 falls to 1, and index 0 stays. When the chips grow again, the lowered
  // choice remains.
  OnChooseBetGearByIndex(std::min(miCurrentBetGearIndex, tHighest));
}

// The free chips change without an event if the bank takes a stake, or a room tells of bets before their
// answers do. The gears follow until the result: so GetIsCanBet counts here, not miTable.IsBetting(), which
// ends with the countdown. The next betting's start draws them all.
bool playerselfoperatepag::Update() {
  // Asked in each frame, since open requests and the countdown decide on the button too.
  ShowRepeatButton();
  const std::int64_t tFree = miGameRoom.GetFreeChips();
  const bool tAreGearsOutdated = miGameRoom.GetIsCanBet() && tFree != miAffordableChips;
  if (tAreGearsOutdated) OfferGears(tFree);
  return tAreGearsOutdated;
}

bool playerselfoperatepag::CanRepeat() const {
  if (!miTable.IsBetting() || miAllMyHistoryBetNum <= 0) return false;
  const bool tHasBet = miGameRoom.HaveIBetInThisHand() || IsUnsettled(Asked::Bet);  // or one is on its way
  return !tHasBet && !IsUnsettled(Asked::StandUp);  // who is leaving would leave the bets behind
}

void playerselfoperatepag::ShowRepeatButton() {
  miRepeatButton->setVisible(CanRepeat());
  // A button that he can't pay for turns grey but stays enabled, so that a tap can tell him why.
  if (miRepeatButton->visible())
    miRepeatButton->setColor(IsShortForRepeat() ? Local_ShortColor : stage::Color{});
}

void playerselfoperatepag::ResetOperateButtons() {
  // Must come before EnableDormantButtons, which reads whether the repeat button is visible.
  ShowRepeatButton();
  EnableDormantButtons(false);
  OfferGears(miGameRoom.GetFreeChips());
}

void playerselfoperatepag::OnRepeatBetButton() {
  if (!miRepeatButton->visible())
    return My_Scrp_log(" file=[playerselfoperatepag] fun=[OnRepeatBetButton]; the button is hidden");
  // Chips that exactly equal the cost are enough.
  if (IsShortForRepeat()) return miTable.ShowWeakTip("STR_TEXT_NOT_ENOUGH_CHIP_FOR_REBET");
  miActions.OnDoRepeatBet();
  // Only after the bets have gone out, as CanRepeat asks for an open bet request to hide the
  // button.
  OnBetSomething();
}

void playerselfoperatepag::OnBetSomething() {
  ShowRepeatButton();
  EnableDormantButtons(true);
}

// Dormant from here on.
std::int64_t playerselfoperatepag::UpdateBetGearStatus(std::int64_t aiAffordableChips,
                                                       GearIndex aiForceSelectIndex, bool aiNeedChangeGear) {
  // OfferGears may lower the choice, so the former one is kept to restore it when no change is
  // wanted, even if the chips no longer cover it.
  const std::size_t tFormer = miCurrentBetGearIndex;
  OfferGears(aiAffordableChips);
  OnChooseBetGearByIndex(aiNeedChangeGear ? aiForceSelectIndex.value_or(miCurrentBetGearIndex) : tFormer);
  const bool tIsAnyCovered = miBetGearSelectObjButtonList.front().miAmount <= aiAffordableChips;
  // The condition is the whole "covered or forced". A forced index counts here even if
  // aiNeedChangeGear has kept it from being chosen.
  return tIsAnyCovered || aiForceSelectIndex ? GetBetGearCurrentSelectNode().miAmount / 100 : -1;
}

void playerselfoperatepag::EnableDormantButtons(bool aiIsEnabled) {
  miConfirmButton->setVisible(miShowConfirmBtn && !miRepeatButton->visible());  // they share a place
  miCancelButton->setVisible(miShowConfirmBtn);
  miConfirmButton->setEnabled(aiIsEnabled);
  miCancelButton->setEnabled(aiIsEnabled);
}

void playerselfoperatepag::OnConfirmBetButton() {
  if (!miConfirmButton->visible() || !miConfirmButton->enabled()) return;
  miActions.OnDoMyBet();
  EnableDormantButtons(false);
}

void playerselfoperatepag::OnCancelBetButton() {
  miActions.OnCancelMyBet();
  ResetOperateButtons();
}

}  // namespace tableclient::cowboy
