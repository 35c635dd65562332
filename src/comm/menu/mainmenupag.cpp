/*
 * Builds the bar and keeps its z-order and buttons in step with the screens around it. Init loads
 * the layout, has the game's subclass fill the slots through AddButton, and places the slots;
 * FitView places them again for the device. The buttons live in miNormalDataList, from where the
 * bar passes frames and the exit on to them. Later, events raise or lower the bar, enable or
 * disable buttons, and show or hide the microphone.
 */
#include "comm/menu/mainmenupag.h"

#include "hub.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
using enum PHONE_DIRECTION_CONSTRAINT;
}

void mainmenupag::Init() {
  miPagObj = stage::loadLayout(miGameDesk.LayoutModule("MAINMENUNODE"));
  // Needs the loaded layout, as TakeButton hangs each button into one of its nodes. The next call
  // moves those nodes, and the buttons go along as their children.
  AddButtonPagByGameType();
  AdaptResolutionNormal();

  miEventMgr.Listen(GAME_MSG_CHANGE_SOUND_STATE, this, &mainmenupag::OnChangeSoundState);
  miEventMgr.Listen(GAME_MSG_SET_MAINMENU_ZORDER_MSG, this, &mainmenupag::OnSetZOrder);
  miEventMgr.Listen(GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE, this, &mainmenupag::OnChangeMenuTouchState);
}

std::span<const mainmenupag::Place> mainmenupag::GetPlaces(bool aiIsNotched) const {
  static constexpr Place Local_Normal[] = {{"operationnode", 0, UP, 0.029},
                                           {"notenode", 0, DOWN, 0},
                                           {"reviewnode", 0.18, DOWN, 0},
                                           {"microphonenode", 0.66, DOWN, 0},
                                           {"bulletnode", 0.84, DOWN, 0}};
  // Screens with a notch also have round corners: the buttons keep away from them.
  static constexpr Place Local_Notched[] = {{"operationnode", 0.0862, UP, 0.0545},
                                            {"notenode", 0.0782, DOWN, 0.0399},
                                            {"reviewnode", 0.2572, DOWN, 0.0399},
                                            {"microphonenode", 1 - 0.2572, DOWN, 0.0399},
                                            {"bulletnode", 1 - 0.0782, DOWN, 0.0399}};
  // Both tables are static, so the span stays valid after the return; an override must ensure the
  // same.
  return aiIsNotched ? Local_Notched : Local_Normal;
}

void mainmenupag::PlaceButtons(bool aiIsNotched) {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  constexpr bool tIsInset = true;  // counted from the notch and the home bar, not from the screen's edges
  miPagObj.get("rootpanel").setSize(tVisible);
  for (const Place& tPlace : GetPlaces(aiIsNotched)) {
    const float tFromEdge = tGlobal.GetPhoneSizePosByDirection(tPlace.miEdge, tPlace.miFromEdge, tIsInset);
    // y grows upwards, so a distance from the upper edge is taken from the height: at a height of
    // 1000 and a distance of 29 an UP node stands at 971, a DOWN node at 29.
    miPagObj.get(tPlace.miNode)
        .setPosition({tGlobal.GetPhoneSizePosByDirection(LEFT, tPlace.miLeft, tIsInset),
                      tPlace.miEdge == UP ? tVisible.height - tFromEdge : tFromEdge});
  }
}

bool mainmenupag::FitView() {
  PlaceButtons(G_Hub->GamegLobal->GetIsIphoneXPlatform());
  return tablepag::FitView();
}

void mainmenupag::TakeButton(ALL_MENU_KEY_LIST aiKey, std::string_view aiNode,
                             std::unique_ptr<menubutton> aiButton) {
  aiButton->Init();
  miPagObj.get(aiNode).addChild(aiButton->GetRootNode()->shared_from_this());
  miNormalDataList[aiKey] = std::move(aiButton);
}

menubutton* mainmenupag::GetButtonPagByType(int aiKey) const {
  // Uses find, not []: a lookup must not leave a null entry, which OnUpdate and OnExit would call
  // through.
  const auto tButton = miNormalDataList.find(aiKey);
  return tButton == miNormalDataList.end() ? nullptr : tButton->second.get();
}

void mainmenupag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  OnChangeSoundState({});
  // A dialog that opened before the bar did has called LiftMenuBar and EnableMenuBar in vain.
  const Blocking tBlocking = miGameDesk.GetUiMgr()->GetBlocking();
  if (tBlocking != Blocking::Nothing) SetZOrder(MenuBarAbove);
  if (tBlocking == Blocking::TableAndMenuBar) EnableButtons(false);
}

// Given: a player who mutes the voices of others has no microphone either.
void mainmenupag::OnChangeSoundState(const EventData&) {
  // Without a microphone button the host's voice setting isn't touched either.
  menubutton* tMicrophone = GetButtonPagByType(Microphone);
  if (!tMicrophone) return;
  const bool tIsOn = G_Hub->GamegLobal->GetChattingMuteSetting() != 1;
  tMicrophone->SetRootVisible(tIsOn);
  Host().SetEnableVoice(tIsOn);
}

// A screen that closes lets the bar down. The bar stays up if another open screen still blocks the table.
void mainmenupag::OnSetZOrder(const DeskZOrder& aiOrder) {
  // Judged by the bar's present level: a request to rise, or to stay, passes even while the table
  // is blocked.
  const bool tSinks = aiOrder.miZOrder < miZOrder;
  if (tSinks && miGameDesk.GetUiMgr()->GetBlocking() != Blocking::Nothing) return;
  SetZOrder(aiOrder.miZOrder);
}

void mainmenupag::OnChangeMenuTouchState(const MenuTouch& aiTouch) {
  // Disabling is obeyed at once; enabling is ignored while a screen still blocks table and bar
  // alike. One that blocks the table alone doesn't stop it.
  if (aiTouch.bTouch && miGameDesk.GetUiMgr()->GetBlocking() == Blocking::TableAndMenuBar) return;
  EnableButtons(aiTouch.bTouch);
}

void mainmenupag::SetZOrder(int aiZOrder) {
  miZOrder = aiZOrder;
  GetRootNode()->setZOrder(miZOrder);
}

void mainmenupag::EnableButtons(bool aiIsEnabled) {
  // All but Operation, which opens the in-table menu.
  constexpr ALL_MENU_KEY_LIST All_MENU_TOUCH_CHANGE[] = {Microphone, Review, Note, Bullet, TrendMap};
  for (const ALL_MENU_KEY_LIST tKey : All_MENU_TOUCH_CHANGE) {
    // A game needn't have all of these: seatedmenupag adds no TrendMap, so that key yields null.
    if (menubutton* tButton = GetButtonPagByType(tKey)) tButton->SetBtnTouchEabled(aiIsEnabled);
  }
}

void mainmenupag::OnUpdate(float aiSeconds) {
  // A button's rest runs out through this call, in which menubutton compares the clock with the
  // rest's end. Without it a tapped button would stay disabled until the bar enabled it.
  for (const auto& [tKey, tButton] : miNormalDataList) tButton->OnUpdate(aiSeconds);
}

void mainmenupag::OnExit() {
  for (const auto& [tKey, tButton] : miNormalDataList) tButton->OnExit();
  tablepag::OnExit();
}

}  // namespace tableclient
