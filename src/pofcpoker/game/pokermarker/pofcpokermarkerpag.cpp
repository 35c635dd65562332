// Beside its own buttons the tracker lets every touch through, so it never blocks the table.
#include "pofcpoker/game/pokermarker/pofcpokermarkerpag.h"

#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "stage/action.h"
#include "stage/stage.h"

namespace {
constexpr float Poker_Root_Distance_Height = 390;  // from the bottom of the screen
constexpr float Poker_Width_Show = 1096;           // what is on the screen of it
constexpr float Poker_Width_Hide = 134;
constexpr float Local_MoveTime = 0.1f;
constexpr int Local_MoveTag = 1;
constexpr stage::Color Poker_Color_UnUsed{255, 255, 255};
constexpr stage::Color Poker_Color_Used{55, 55, 55};

constexpr std::pair<CARD_COLOR_ENUM, const char*> Poker_Color_Sort[] = {
    {CARD_COLOR_ENUM::BLACK, "TYPE_PATH_BLACK"},
    {CARD_COLOR_ENUM::RED, "TYPE_PATH_RED"},
    {CARD_COLOR_ENUM::CLUB, "TYPE_PATH_CLUB"},
    {CARD_COLOR_ENUM::SQUARE, "TYPE_PATH_SQUARE"}};
}  // namespace

void pofcpokermarkerpag::Init() {
  miPagObj = LoadLayout("POKERMARKERNODE");
  SetCaptions(miPagObj, miThemeTables, {{"text_title", "STR_REMEMBER_POKER"}});
  OnClick(miPagObj, "btn_backclose", [this] { OnHideVisible(); });
  OnClick(miPagObj, "btn_leftside", [this] { PlayMoveAction(!miIsShow); });
  OnClick(miPagObj, "btn_show", [this] { PlayMoveAction(true); });
  OnClick(miPagObj, "btn_hide", [this] { PlayMoveAction(false); });
  AddPokerValueNodes();

  const stage::Size tPanel = miPagObj.get("im_listbg").size();
  xPosMin = stage::Stage::current().visibleSize().width / 2 + tPanel.width / 2 - Poker_Width_Show;
  xPosMax = xPosMin + Poker_Width_Show - Poker_Width_Hide;
  yPos = tPanel.height / 2 + Poker_Root_Distance_Height;

  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG, this, &pofcpokermarkerpag::OnUpDateUI);
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_POKER_DATA_RESET_MSG, this, &pofcpokermarkerpag::OnResetUI);
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_POKER_DATA_HIDE_MSG, this, &pofcpokermarkerpag::OnHideVisible);
}

void pofcpokermarkerpag::AddPokerValueNodes() {
  for (const auto& [tColor, tIcon] : Poker_Color_Sort) {
    const stage::Layout& tRow = miTypePag[tColor] =
        stage::loadLayout("pofcpoker.uiscrp.chinese.pokermarker.pokermarkerchildnode");
    tRow.get<stage::Image>("ic_type").setFile(miThemeTables.Text(tIcon));
    miPagObj.get(fmt::format("node_type_{}", miTypePag.size())).addChild(tRow.root);
  }
}

void pofcpokermarkerpag::AdaptResolution() {
  yPos += G_Hub->GamegLobal->GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::DOWN, 0, true);
}

void pofcpokermarkerpag::OnOpen(const EventData& aiData) {
  pofcpag::OnOpen(aiData);
  OnResetUI();
  OnHideVisible();
}

// --- The cards

// A card that has been seen stays dark, also when it leaves the table.
void pofcpokermarkerpag::OnUpDateUI(const EventData&) {
  miPofcpokermarkersdata.OnUsedPoker(miGameRoom.GetAllUsedCards());
  My_Scrp_log(" file=[pofcpokermarkerpag] fun=[OnUpDateUI]; seen", miPofcpokermarkersdata.GetUsed().size());
  for (const CardInfo& tCard : miPofcpokermarkersdata.GetUsed()) Tint(tCard, Poker_Color_Used);
  UpdateUnuseNumText();
}

void pofcpokermarkerpag::OnResetUI(const EventData&) {
  My_Scrp_log(" file=[pofcpokermarkerpag] fun=[OnResetUI];");
  for (const CardInfo& tCard : miPofcpokermarkersdata.GetUsed()) Tint(tCard, Poker_Color_UnUsed);
  miPofcpokermarkersdata.OnResetPokersData();
  UpdateUnuseNumText();
}

void pofcpokermarkerpag::Tint(const CardInfo& aiCard, stage::Color aiColor) {
  miTypePag.at(aiCard.miCardColor).get(fmt::format("ic_value_{}", aiCard.miCardId)).setColor(aiColor);
}

void pofcpokermarkerpag::UpdateUnuseNumText() {
  for (const auto& [tColor, tRow] : miTypePag)
    SetText(tRow, "text_type_count", std::to_string(miPofcpokermarkersdata.GetUnUseCountByColorType(tColor)));
}

// --- The drawer

void pofcpokermarkerpag::PlayMoveAction(bool aiIsShow) {
  My_Scrp_log(" file=[pofcpokermarkerpag] fun=[PlayMoveAction];", aiIsShow);
  if (miGameRoom.GetIsGamePause() || GetRootNode()->hasAction(Local_MoveTag)) return;
  miPagObj.get("text_title").setVisible(true);
  GetRootNode()->run(stage::sequence(stage::moveTo(Local_MoveTime, {aiIsShow ? xPosMin : xPosMax, yPos}),
                                     stage::call([this, aiIsShow] { SetShowBtnVisible(aiIsShow); })),
                     Local_MoveTag);
}

void pofcpokermarkerpag::OnHideVisible(const EventData&) {
  My_Scrp_log(" file=[pofcpokermarkerpag] fun=[OnHideVisible];");
  GetRootNode()->stopAction(Local_MoveTag);
  GetRootNode()->setPosition({xPosMax, yPos});
  SetShowBtnVisible(false);
}

void pofcpokermarkerpag::SetShowBtnVisible(bool aiIsShow) {
  miIsShow = aiIsShow;
  miPagObj.get("btn_show").setVisible(!miIsShow);
  miPagObj.get("btn_hide").setVisible(miIsShow);
  miPagObj.get("text_title").setVisible(miIsShow);  // it lies beyond the screen's edge otherwise
  miPagObj.get<stage::Widget>("btn_backclose").setEnabled(miIsShow);
}
