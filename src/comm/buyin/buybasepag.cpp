// The blocks hang from their upper left corners, one below the other; on a low screen the clubs stand beside
// the others.
#include "comm/buyin/buybasepag.h"

#include <algorithm>
#include <cmath>

#include "comm/buyin/buytexts.h"
#include "numbertexts.h"
#include "stage/controls.h"
#include "stage/stage.h"

namespace {

constexpr float Local_Edge = 50;
constexpr float Local_Gap = 30;
constexpr float Local_TitleHeight = 140;
constexpr float Local_BlockWidth = 900;
constexpr float Local_FiguresHeight = 200;
constexpr float Local_SliderHeight = 110;

// Returns where the next one would begin.
float Stack(const stage::Layout& aiLayout, std::initializer_list<const char*> aiNames, float aiX) {
  float tY = -Local_TitleHeight;
  for (const char* tName : aiNames) {
    stage::Node& tBlock = aiLayout.get(tName);
    if (!tBlock.visible()) continue;
    tBlock.setPosition({aiX, tY});
    tY -= tBlock.size().height + Local_Gap;
  }
  return tY;
}

}  // namespace

buybasepag::buybasepag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = Local_ZOrder; }

void buybasepag::Build(std::string_view aiFrame, const std::optional<ClubRule>& aiClubs) {
  miPagObj = LoadLayout(aiFrame);
  Mount("buyindatanode", miGameDesk.LayoutModule("BUYINDATANODE"));
  Mount("coinsnode", miGameDesk.LayoutModule("BUYINCOINSUNIONNODE"));
  miPagObj.get<stage::Slider>("buyslider").onChange([this](stage::Slider&, float) { OnBuySlider(); });
  if (!aiClubs) return;
  Mount("unionnode", miGameDesk.LayoutModule("BUYINUNIONNODE"));
  miClubs =
      std::make_unique<clubpicker>(miGameDesk, miPagObj.get<stage::ListView>("listview"), *aiClubs, [this] {
        ForgetCredit();
        OnClubChosen();
      });
}

void buybasepag::Mount(std::string_view aiHolder, std::string_view aiBlock) {
  const stage::Layout tBlock = stage::loadLayout(aiBlock);
  stage::Node& tHolder = miPagObj.get(aiHolder);
  tHolder.addChild(tBlock.root);
  tHolder.setSize(tBlock.root->size());
  tHolder.setVisible(true);
}

void buybasepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  miIsDone = false;
  ForgetCredit();
  ResetSlider();
}

void buybasepag::Arrange() {
  stage::Node& tButtons = miPagObj.get("buttonnode");
  const float tFoot = tButtons.size().height + Local_Edge;
  float tWidth = Local_BlockWidth + 2 * Local_Edge;
  float tY = Stack(miPagObj, {"text1", "buyindatanode", "unionnode", "coinsnode"}, Local_Edge);
  if (miClubs && tFoot - tY > stage::Stage::current().visibleSize().height - 2 * Local_Edge) {
    tY = std::min(Stack(miPagObj, {"text1", "buyindatanode", "coinsnode"}, Local_Edge),
                  Stack(miPagObj, {"unionnode"}, tWidth));
    tWidth += Local_BlockWidth + Local_Edge;
  }
  tButtons.setPosition({tWidth / 2, tY});
  miPagObj.get("roomname").setX(tWidth / 2);
  miPagObj.get("cornernode").setX(tWidth);
  miPagObj.get("Image_2").setSize({tWidth, tFoot - tY});
  miPagObj.get("contentnode").setY(tFoot - tY);
}

void buybasepag::OnLastClick(std::string_view aiWidget, std::function<void()> aiAction) {
  OnClick(miPagObj, aiWidget, [this, tAction = std::move(aiAction)] {
    if (!std::exchange(miIsDone, true)) tAction();
  });
}

void buybasepag::SetCaption(std::string_view aiWidget, std::string_view aiKey) {
  SetText(miPagObj, aiWidget, BuyText(miGameDesk, aiKey));
}

void buybasepag::ShowAmountBlock(bool aiHasStakes, bool aiHasSlider) {
  miPagObj.get("pointnode").setVisible(aiHasStakes);
  miPagObj.get("amountnode").setX(Local_BlockWidth * (aiHasStakes ? 0.75f : 0.5f));
  miPagObj.get("buyinstr").setSize({Local_BlockWidth / (aiHasStakes ? 2 : 1) - 2 * Local_Gap, 0});
  miPagObj.get("sld_bg").setVisible(aiHasSlider);
  const stage::Size tSize{Local_BlockWidth, Local_FiguresHeight + (aiHasSlider ? Local_SliderHeight : 0)};
  miPagObj.get("im_bg").setSize(tSize);
  miPagObj.get("buyindatanode").setSize(tSize);
}

int buybasepag::GetPercent() const {
  return static_cast<int>(std::lround(miPagObj.get<stage::Slider>("buyslider").percent()));
}

void buybasepag::ResetSlider() { miPagObj.get<stage::Slider>("buyslider").setPercent(0); }

std::optional<std::int64_t> buybasepag::GetClubId() const {
  return miClubs ? miClubs->GetSelectedClubID() : std::nullopt;
}

std::int64_t buybasepag::GetBalance(Purse aiPurse) const {
  const bool tIsAnswered = aiPurse == Purse::LeagueCoins && miCredit && miCredit->miClubId == GetClubId();
  return tIsAnswered ? miCredit->miCoin : BalanceOf(aiPurse, GetClubId());
}

void buybasepag::ShowBalance(Purse aiPurse) {
  ShowPurseIcon("coinsicon", aiPurse);
  SetText(miPagObj, "coinstext", Global_ConversionNumToStrEx(static_cast<double>(GetBalance(aiPurse)) / 100));
}

void buybasepag::ShowPurseIcon(std::string_view aiWidget, Purse aiPurse) {
  miPagObj.get<stage::Image>(aiWidget).setFile(
      BuyText(miGameDesk, aiPurse == Purse::Coins         ? "PURSE_COIN_IMAGE"
                          : aiPurse == Purse::LeagueCoins ? "PURSE_LEAGUE_COIN_IMAGE"
                                                          : "PURSE_LUCKY_COIN_IMAGE"));
}

bool buybasepag::TakeCredit(const EventData& aiData) {
  const auto* tCredit = aiData.as<LeagueCredit>();
  if (!tCredit) return true;  // news that the host has too
  if (tCredit->miClubId != GetClubId()) return false;
  miCredit = *tCredit;
  return true;
}
