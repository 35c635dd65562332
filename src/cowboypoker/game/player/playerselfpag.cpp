// The creator of a room holds its bank, or a share in it, and never bets: his button to join stays closed.
#include "cowboypoker/game/player/playerselfpag.h"

#include "comm/centre/openrequests.h"
#include "numbertexts.h"
#include "stage/digits.h"
#include "stage/stage.h"

namespace tableclient::cowboy {

playerselfpag::playerselfpag(const Table& aiTable, const TableFit& aiFit)
    : cowboypag(aiTable.miGameDesk), miTable(aiTable), miOperatePag(aiTable, aiFit) {
  // The two orientations have layouts of their own, but the nodes looked up below must exist in
  // both under the same names.
  miPagObj = stage::loadLayout(
      miGameDesk.LayoutModule("PLAYERSELF_NODE") + (aiTable.miIsLandscape ? "_landscape" : ""),
      Provide({{"OnJoinButton", [this] { OnJoinButton(); }}}));
  miPagObj.root->setName("selfseat");
  miHeadNode = &miPagObj.get("headnode");
  miContinousWinNode = &miPagObj.get("continouswinnode");
  miJoinButton = &miPagObj.get<stage::Button>("btn_join");
  miSelfHeadNode.emplace(miPagObj.get<stage::Sprite>("headiconimage"), miPagObj.get("headbutton").size());
  miPagObj.get<stage::Sprite>("continouswinsp").setFile(miThemeTables.Text("COWBOY_LIANSHENG_IMAGE"));
  // From here on the panel shows and hides with operatenode, which UpdateNodeState switches.
  miPagObj.get("operatenode").addChild(miOperatePag.GetRootNode()->shared_from_this());
  Arrange(aiFit);
  // These three events lead to a full redraw, whatever has changed; the buy-in event below touches
  // only the stack.
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_MSG, this, &playerselfpag::OnUserState);
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, this, &playerselfpag::OnUserState);
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &playerselfpag::OnUserState);
  miEventMgr.Listen(GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, this, &playerselfpag::OnUpdateBuyinStack);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, this, &playerselfpag::OnUpdateHeadImg);
}

void playerselfpag::Arrange(const TableFit& aiFit) {
  const float tWidth = stage::Stage::current().visibleSize().width;
  const float tLeft = aiFit.miBottomPanelLeftX;
  miPagObj.root->setY(aiFit.miSelfPagMiddleY);
  miJoinButton->setX(tWidth / 2);
  // In landscape 900 of a width of 2000; upright the button fills the panel from end to end.
  miJoinButton->setSize({miTable.miIsLandscape ? 0.45f * tWidth : aiFit.miBottomPanelRightX - tLeft,
                         miJoinButton->size().height});
  // If the panel begins at 150 in landscape, 150 - 100 = 50 would be too near the edge, so the
  // head stands at 70.
  constexpr float tHeadRoom = 70;  // from the middle of the head to the edge of the screen
  // Upright the head stands in the panel's left end, in landscape beside it.
  miHeadNode->setPosition(miTable.miIsLandscape ? stage::Vec2{std::max(tLeft - 100, tHeadRoom), 0}
                                                : stage::Vec2{tLeft + 50, 22});
}

void playerselfpag::SetPlayerUuid(std::int64_t aiUuid) {
  miUuid = aiUuid;
  miOperatePag.SetPlayerUuid(aiUuid);
}

void playerselfpag::Update() {
  // An open request for a seat closes the button too, so that a second tap can't send another.
  const bool tCanJoin = !miGameRoom.GetIsCreateUser() && !IsFull() && !IsUnsettled(Asked::Seat);
  // Runs in every frame, so button and title are touched only when the answer changes.
  if (miJoinButton->enabled() != tCanJoin) {
    miJoinButton->setEnabled(tCanJoin);
    ShowJoinTitle();
  }
  if (miOperatePag.Update()) ShowStack();  // the chips have changed, and no event has told of it
}

void playerselfpag::UpdateSelfGameState() {
  // Head, name and stack come first, then which half of the seat is visible, and last the panel's
  // gears and buttons, even if the panel is hidden.
  SetBasicShowUI();
  UpdateNodeState();
  miOperatePag.ResetOperateButtons();
}

void playerselfpag::SetBasicShowUI() {
  // The room model may have no record of him; then head and name stay as they were, and only the
  // stack is drawn.
  if (const auto* tOwn = miGameRoom.GetUserGameInfoByUuid(miUuid)) {
    miSelfHeadNode->Show(tOwn->stuserbaseinfonet());
    SetText(miPagObj, "nametext", tOwn->stuserbaseinfonet().strnick());
  }
  ShowStack();
}

void playerselfpag::UpdateNodeState() {
  // The creator gets the closed join button even if the room model has him standing by.
  const bool tIsPlaying = !miGameRoom.GetIsCreateUser() && miGameRoom.GetStateStandby();
  miHeadNode->setVisible(tIsPlaying);
  miPagObj.get("operatenode").setVisible(tIsPlaying);
  miJoinButton->setVisible(!tIsPlaying);
  // Needed besides Update, which sets the title only when the button opens or closes.
  ShowJoinTitle();
  miPagObj.root->setVisible(true);  // the layout hides it until now
  Update();
}

void playerselfpag::ShowJoinTitle() {
  // The creator's title goes before that of a full room, as his button stays closed either way.
  miJoinButton->setTitle(miThemeTables.Text(miGameRoom.GetIsCreateUser() ? "STR_TEXT_GAME_IN_PROGRESS"
                                            : IsFull()                   ? "STR_TEXT_ROOM_FULL"
                                                                         : "STR_TEXT_JOIN_GAME"));
}

void playerselfpag::OnJoinButton() {
  miGameDesk.GetRequests().SitDown(0);  // joins: there are no seats
  // Closes the button at once if the request is open by now, without waiting for the next frame.
  Update();
}

void playerselfpag::ShowStack() {
  const double tChips = static_cast<double>(miGameRoom.GetShownChips()) / 100;
  SetText(miPagObj, "stacktext", Global_ConversionNumToStr(tChips));
}

void playerselfpag::UpdateMySelfShensuanziOrDafuhao() {
  const bool tIsShensuanzi = miGameRoom.IsShensuanzi(miGameRoom.GetUuid());
  auto& tBadge = miPagObj.get<stage::Sprite>("shensuanzinode");
  tBadge.setVisible(tIsShensuanzi || miGameRoom.IsDafuhao(miGameRoom.GetUuid()));
  // Who holds both titles gets the Shensuanzi badge. With neither, the file is set as well, but
  // the badge is hidden.
  tBadge.setFile(miThemeTables.Text(tIsShensuanzi ? "COWBOY_SHENSUANZI_IMAGE" : "COWBOY_DAFUHAO_IMAGE"));
}

void playerselfpag::ShowMyWinChipsAnimation(std::int64_t aiAmount) {
  constexpr float tLeastPlate = 184;  // so wide that it covers the name in landscape
  constexpr float tGap = 10;          // between icon and text
  // The text goes in first, since all the places below follow from its width.
  SetText(miPagObj, "wintext", cowboy::ConvertSocreToString(aiAmount));
  stage::Node& tText = miPagObj.get("wintext");
  stage::Node& tIcon = miPagObj.get("winimg");
  // Both lie in the plate's middle. The icon hangs from its right end, and the text from its left.
  tIcon.setX((tIcon.size().width - tGap - tText.size().width) / 2);
  // With an icon 40 wide and a text of 100, the icon's right end is at (40 - 10 - 100) / 2 = -35
  // and its left at -75. The text runs from -25 to 75, so the pair is centred.
  tText.setX(tIcon.position().x + tGap);
  stage::Node& tPlate = miPagObj.get("winbg");
  // Three gaps: one between the two and one at each end. The same widths need 40 + 30 + 100 = 170,
  // so the least width of 184 holds; a text of 130 makes it 200.
  tPlate.setSize(
      {std::max(tLeastPlate, tIcon.size().width + 3 * tGap + tText.size().width), tPlate.size().height});
  miPagObj.get("winnode").setVisible(true);
}

void playerselfpag::ShowContinousWinAnimation(int aiCount) {
  miPagObj.get<stage::Digits>("continouswinnum").setText(std::to_string(aiCount));
  // Comes before the early return, because a streak that was cleared and is shown again with the
  // same number must reappear.
  miContinousWinNode->setVisible(true);
  if (!stage::assign(miCurrentWinNum, aiCount)) return;
  // A slide still under way would pull against the new one.
  miContinousWinNode->stopActions();
  miContinousWinNode->setPosition({0, -36});
  miContinousWinNode->run(stage::moveTo(0.2f, {84, 0}));
}

void playerselfpag::KeepStreak(const playerselfpag& aiFormer) {
  // Only a streak still on show is taken over. On a seat that has shown none yet, miCurrentWinNum
  // is -1, so the number slides in again.
  if (aiFormer.miContinousWinNode->visible()) ShowContinousWinAnimation(aiFormer.miCurrentWinNum);
}

void playerselfpag::ClearContinousWinAnimation() {
  miContinousWinNode->stopActions();
  // miCurrentWinNum is kept, so that the same number won't slide in again.
  miContinousWinNode->setVisible(false);
}

}  // namespace tableclient::cowboy
