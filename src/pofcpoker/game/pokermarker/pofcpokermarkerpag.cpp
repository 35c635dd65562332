// A tap beside the drawer parks it, and reaches the table as well: only the drawer's buttons keep a touch.
#include "pofcpoker/game/pokermarker/pofcpokermarkerpag.h"

#include "hub.h"
#include "log.h"
#include "stage/action.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
// Runs a sliding drawer that marks seen cards suit by suit. Init loads the layout, hangs one row
// per suit into it, measures the two resting places and subscribes to the table's events. Card ids
// from the room go into miPofcpokermarkersdata, and from there the rows get their tints and
// counts. Taps slide the drawer through PlayMoveAction, while opening, the hide event and a tap
// beside it go through Park, which jumps. Both end in SetShowBtnVisible, which sets miIsShow.
constexpr float Poker_Root_Distance_Height = 390;  // from the bottom of the screen
constexpr float Poker_Width_Show = 1096;           // so much of its width is on the screen, pulled out
constexpr float Poker_Width_Hide = 134;            // and parked
constexpr float Move_Time_Show = 0.1f;
constexpr float Move_Time_Hide = 0.1f;
constexpr int Local_MoveTag = 1;
constexpr stage::Color Poker_Color_UnUsed{255, 255, 255};
constexpr stage::Color Poker_Color_Used{55, 55, 55};

const char* GetIconKey(CARD_COLOR_ENUM aiColor) {
  switch (aiColor) {
    case CARD_COLOR_ENUM::BLACK: return "TYPE_PATH_BLACK";  // spades
    case CARD_COLOR_ENUM::RED: return "TYPE_PATH_RED";      // hearts
    case CARD_COLOR_ENUM::CLUB: return "TYPE_PATH_CLUB";
    default: return "TYPE_PATH_SQUARE";  // diamonds
  }
}

void Log(const char* aiHandler) { logging::Line(" file=[pofcpokermarkerpag] fun=[{}];", aiHandler); }
}  // namespace

void pofcpokermarkerpag::Init() {
  Log("Init");
  // The layout must come first, since the captions, the suit rows and Measure all look up nodes in
  // miPagObj.
  miPagObj = LoadLayout(
      "POKERMARKERNODE",
      Provide(Logged("pofcpokermarkerpag", {{"OnBackCloseButton", [this] { Park(); }},
                                            {"OnButtonLeftsideClick", [this] { PlayMoveAction(!miIsShow); }},
                                            {"OnShowButton", [this] { PlayMoveAction(true); }},
                                            {"OnHideButton", [this] { PlayMoveAction(false); }}})));
  SetCaptions(miPagObj, miThemeTables, {{"text_title", "STR_REMEMBER_POKER"}});
  AddPokerValueNodes();
  Measure();

  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG, this, &pofcpokermarkerpag::OnUpDateUI);
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_POKER_DATA_RESET_MSG, this, &pofcpokermarkerpag::OnResetUI);
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_POKER_DATA_HIDE_MSG, this, &pofcpokermarkerpag::OnHideVisible);
}

void pofcpokermarkerpag::AddPokerValueNodes() {
  for (const CARD_COLOR_ENUM tColor : pofcpokersmarkerdata::Poker_Color_Sort) {
    // The row is stored before the map's size is read, so spades go to node_type_1 and diamonds to
    // node_type_4. A second call would find the size stuck at 4.
    const stage::Layout& tRow = miTypePag[tColor] = CreateTypeValueNode(tColor);
    miPagObj.get(fmt::format("node_type_{}", miTypePag.size())).addChild(tRow.root);
  }
}

stage::Layout pofcpokermarkerpag::CreateTypeValueNode(CARD_COLOR_ENUM aiColor) const {
  const stage::Layout tRow = stage::loadLayout("pofcpoker.uiscrp.chinese.pokermarker.pokermarkerchildnode");
  tRow.get<stage::Image>("ic_type").setFile(miThemeTables.Text(GetIconKey(aiColor)));
  return tRow;
}

void pofcpokermarkerpag::Measure() {
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  const stage::Size tPanel = miPagObj.get("im_listbg").size();
  // With a screen 1242 wide and a panel of 1200, xPosMin is 621 + 600 - 1096 = 125 and xPosMax is
  // 125 + 1096 - 134 = 1087. The panel's left edge then lies 1096 or 134 short of the screen's
  // right edge.
  xPosMin = stage::Stage::current().visibleSize().width / 2 + tPanel.width / 2 - Poker_Width_Show;
  xPosMax = xPosMin + Poker_Width_Show - Poker_Width_Hide;
  yPos = tPanel.height / 2 + Poker_Root_Distance_Height;
  if (tGlobal.GetIsIphoneXPlatform())  // up by the home bar's height: there the screen's free part begins
    yPos += tGlobal.GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::DOWN, /*aiPercent=*/0,
                                               /*aiIsConstraint=*/true);
}

bool pofcpokermarkerpag::FitView() {
  Measure();
  // A running move still aims at the old coordinates, so it is stopped before the new ones apply.
  // miIsShow changes at a move's end, so a drawer caught halfway returns to where it started.
  GetRootNode()->stopAction(Local_MoveTag);
  GetRootNode()->setPosition({miIsShow ? xPosMin : xPosMax, yPos});
  return true;
}

void pofcpokermarkerpag::OnOpen(const EventData& aiData) {
  Log("OnOpen");
  pofcpag::OnOpen(aiData);
  // Marks from an earlier opening are cleared before the drawer shows.
  OnResetUI();
  Park();
}

// A card that has been seen stays dark, also when it leaves the table.
void pofcpokermarkerpag::OnUpDateUI(const EventData&) {
  Log("OnUpDateUI");
  miPofcpokermarkersdata.OnUsedPoker(miGameRoom.GetAllUsedCards());
  // Darkens the whole list again, not just the new cards, which changes nothing for those already
  // dark.
  TintUsed(Poker_Color_Used);
  UpdateUnuseNumText();
}

void pofcpokermarkerpag::OnResetUI(const EventData&) {
  Log("OnResetUI");
  TintUsed(Poker_Color_UnUsed);  // before the data forgets which cards were dark
  miPofcpokermarkersdata.OnResetPokersData();
  UpdateUnuseNumText();
}

void pofcpokermarkerpag::TintUsed(stage::Color aiTint) {
  for (const auto& [tColor, tRow] : miTypePag) {
    // GetUsed throws for an unknown suit, but the rows and the data are both keyed from
    // Poker_Color_Sort.
    for (const CardInfo& tCard : miPofcpokermarkersdata.GetUsed(tColor))
      tRow.get(fmt::format("ic_value_{}", tCard.miCardId)).setColor(aiTint);
  }
}

void pofcpokermarkerpag::UpdateUnuseNumText() {
  // Runs after the data has changed: with three spades seen, their row shows 13 - 3 = 10.
  for (const auto& [tColor, tRow] : miTypePag)
    SetText(tRow, "text_type_count", std::to_string(miPofcpokermarkersdata.GetUnUseCountByColorType(tColor)));
}

void pofcpokermarkerpag::OnHideVisible(const EventData&) {
  Log("OnHideVisible");
  Park();
}

void pofcpokermarkerpag::PlayMoveAction(bool aiIsShow) {
  if (miGameRoom.GetIsGamePause() || GetRootNode()->hasAction(Local_MoveTag)) return;
  // Shown before the move, so that the title slides in with the drawer instead of popping up at
  // the end.
  miPagObj.get("text_title").setVisible(true);
  stage::ActionPtr tMove = aiIsShow ? stage::moveTo(Move_Time_Show, {xPosMin, yPos})
                                    : stage::moveTo(Move_Time_Hide, {xPosMax, yPos});
  // The tag lets Park and FitView stop the move, and makes a further tap wait until it is over.
  GetRootNode()->run(
      stage::sequence(std::move(tMove), stage::call([this, aiIsShow] { SetShowBtnVisible(aiIsShow); })),
      Local_MoveTag);
}

void pofcpokermarkerpag::Park() {
  GetRootNode()->stopAction(Local_MoveTag);
  GetRootNode()->setPosition({xPosMax, yPos});
  SetShowBtnVisible(false);
}

void pofcpokermarkerpag::SetShowBtnVisible(bool aiIsShow) {
  miIsShow = aiIsShow;
  miPagObj.get("btn_show").setVisible(!miIsShow);
  miPagObj.get("btn_hide").setVisible(miIsShow);
  miPagObj.get("text_title").setVisible(miIsShow);  // it lies beyond the screen's edge otherwise
  miPagObj.get<stage::Widget>("btn_backclose").setEnabled(miIsShow);  // a tap beside the drawer parks it
}

}  // namespace tableclient
