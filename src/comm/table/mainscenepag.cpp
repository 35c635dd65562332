// Seats are built with the first room that has any. Each keeps its place in the room's list, and only moves.
#include "comm/table/mainscenepag.h"

#include "comm/requests/roomrequests.h"
#include "comm/table/actionutil.h"
#include "comm/table/playanimationmgr.h"
#include "comm/table/turnedanchor.h"
#include "hub.h"
#include "log.h"
#include "stage/stage.h"

namespace tableclient {

constexpr float Local_TurnTime = 0.5f;
constexpr int Local_ItemsEveryFrame = 10;    // thrown items handed to playanimationmgr, which starts fewer
constexpr int Local_OverPopUps = 2;          // as mainframework.xml stacks them
constexpr float Local_LongestSpeaker = 440;  // fits between the menu bar's buttons

// Of the room's data on the cloth.
constexpr float Local_FontSize = 38;
constexpr float Local_FirstLine = 20;
constexpr float Local_LineHeight = 50;

static stage::Vec2 ScreenPos(const auto& aiDeskPos) {
  using enum PHONE_DIRECTION_CONSTRAINT;
  const auto& tDevice = *G_Hub->GamegLobal;
  return {tDevice.GetPhoneSizePosByDirection(LEFT, aiDeskPos.leftPercent / 100, /*aiIsConstraint=*/true),
          tDevice.GetPhoneSizePosByDirection(DOWN, aiDeskPos.downPercent / 100, /*aiIsConstraint=*/true)};
}

void mainscenepag::Init() {
  const auto tProvider = Provide(
      {{"OnStartButton", [this] { OnStartButton(); }}, {"OnShareButton", [this] { OnShareButton(); }}});
  const auto tAdd = [&](const char* aiLayout, std::string_view aiNode) {
    miPagObj.get(aiNode).addChild(LoadLayout(aiLayout, tProvider).root);
  };
  miPagObj = stage::loadLayout(miGameDesk.LayoutModule("MAINSCENE"));
  tAdd("MAINSCENE_STARTNODE", "startnode");
  tAdd("MAINSCENE_DESKDATANODE", GetDeskDataNode());
  tAdd("MAINSCENE_OTHERVOICENODE", "othervoicenode");
  miPagObj.get("othervoicenode").setVisible(false);

  miSignalTimePag.Init();
  miPagObj.get("signaltimenode").addChild(miSignalTimePag.GetRootNode()->shared_from_this());

  OnInitText();
  OnInitThemeInfo();
  AdaptResolution();
  OnEnterGameRoom({});
  LoadTableAhead(*miPagObj.root);  // the cards and the thrown items' sounds, one each frame

  miEventMgr.Listen(GAME_MSG_ENTER_GAME_ROOM_MSG, this, &mainscenepag::OnEnterGameRoom);
  miEventMgr.Listen(GAME_MSG_SITDOWN_NOTIFY_MSG, this, &mainscenepag::OnSitdownUpdate);
  miEventMgr.Listen(GAME_MSG_NOTIFY_SETTING_GAMETHEME_MSG, this, &mainscenepag::OnUpdateGameTheme);
  miEventMgr.Listen(GAME_MSG_SELF_ITEM_FACE_MSG, this, &mainscenepag::OnPlayItemAnimation);
  miEventMgr.Listen(GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG, this,
                    &mainscenepag::OnUpdateBuyinControlEnable);
  miEventMgr.Listen(GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG, this, &mainscenepag::OnBuyinControlDisable);
  miEventMgr.Listen(GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG, this, &mainscenepag::OnUpdateWaitPagPausePag);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_STAND_PLAYER_PLAY_AUDIO_MSG, this,
                    &mainscenepag::StandPlayerPlayAudio);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG, this,
                    &mainscenepag::StandPlayerFinishAudio);
}

void mainscenepag::OnInitText() {
  miPagObj.get<stage::Button>("startbutton").setTitle(miThemeTables.Text("MAINSCENE_START_BUTTON_TEXT"));
}

void mainscenepag::OnInitThemeInfo() {
  miPagObj.get<stage::Image>("backgroundimage").setFile(miThemeTables.Text("MAINSCENE_BG_IMAGE"));
}

void mainscenepag::AdaptResolution() {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  stage::Node& tPanel = miPagObj.get("rootpanel");
  tPanel.setSize(tVisible);
  miPagObj.get("backgroundimage").setSize(tVisible);
  miPagObj.get("signaltimenode").setY(tVisible.height);
  miSignalTimePag.AdaptResolution();
  for (const auto& [tNode, tPos] : GetPlaces()) miPagObj.get(tNode).setPosition(ScreenPos(tPos));
  stage::Node& tSeats = miPagObj.get(GetSeatLayer().miRoot);
  tSeats.setPosition({tVisible.width / 2, tVisible.height / 2});
  int tAnchor = 0;
  for (const DeskPos& tPos : GetDeskPosData())
    Anchor(tAnchor++).setPosition(tSeats.toLocal(tPanel.toScreen(ScreenPos(tPos))));
}

bool mainscenepag::FitView() {
  AdaptResolution();
  for (const auto& tSeat : miSeats) MoveSeat(*tSeat, tSeat->GetSignPos(), true);
  return tablepag::FitView();
}

stage::Node& mainscenepag::Anchor(int aiAnchor) const {
  return miPagObj.get(GetSeatLayer().miAnchor + std::to_string(aiAnchor + 1));
}

void mainscenepag::OnEnterGameRoom(const EventData&) {
  const bool tIsFirst = miSeats.empty();
  if (tIsFirst) CreatePlayerNode();
  UpdatePosFly(tIsFirst);  // the answer to the own sit-down may have been missed
  UpdateDeskData();
  ShowStartButtons(!miGameRoom.GetIsGameStart() && miGameRoom.GetIsCreateUser());
  OnUpdateWaitPagPausePag({});
}

void mainscenepag::CreatePlayerNode() {
  stage::Node& tPlayers = miPagObj.get(GetSeatLayer().miPlayers);
  const int tSeats = std::min(miGameRoom.GetMaxUserNum(), static_cast<int>(GetDeskPosData().size()));
  for (int tPos = 0; tPos < tSeats; ++tPos) {
    auto tSeat = CreateSeat(tPos);
    tSeat->Init();
    MoveSeat(*tSeat, tPos, true);  // to the anchor of its own number
    tPlayers.addChild(tSeat->GetRootNode()->shared_from_this());
    tSeat->UpdateNodeState();
    miSeats.push_back(std::move(tSeat));
  }
}

void mainscenepag::MoveSeat(seatcontainer& aiSeat, int aiAnchor, bool aiIsAtOnce) {
  const stage::Vec2 tPlace = Anchor(aiAnchor).position();
  aiSeat.GetRootNode()->stopActions();
  if (aiIsAtOnce) {
    aiSeat.ChangePos(tPlace);
  } else {
    aiSeat.GetRootNode()->run(stage::moveTo(Local_TurnTime, tPlace));
  }
  aiSeat.SetSignPos(aiAnchor);
}

// Turns the seats until the own one is at the order's first anchor. Nothing turns for who has no seat, or is
// stud's dealer, whose place the order lacks.
void mainscenepag::UpdatePosFly(bool aiIsAtOnce) {
  const std::span<const int> tOrder = GetTurnOrder();
  const int tOwnPos = miGameRoom.GetUserPosByUuid();
  if (std::ranges::find(tOrder, tOwnPos) == tOrder.end()) return;
  if (miSeats.at(tOwnPos)->GetSignPos() == tOrder.front()) return;
  for (const int tPos : tOrder) MoveSeat(*miSeats.at(tPos), TurnedAnchor(tOrder, tPos, tOwnPos), aiIsAtOnce);
}

void mainscenepag::UpdateDeskData() {
  miPagObj.get("datapanel").removeAllChildren();
  miLines = 0;
  PrintDeskData();
}

void mainscenepag::PrintLine(std::initializer_list<Words> aiLine) {
  constexpr const char* OPACITY = "MAINSCENE_BG_TEXT_OPACITY";
  const auto tOpacity =
      static_cast<std::uint8_t>(miThemeTables.Find(OPACITY) ? miThemeTables.Number(OPACITY) : 255);
  std::vector<std::shared_ptr<stage::Text>> tTexts;
  float tWidth = 0;
  for (const Words& tWords : aiLine) {
    const auto& tText =
        tTexts.emplace_back(stage::Text::create(tWords.miText, Local_FontSize, tWords.miFont));
    tText->setColor(miThemeTables.Color("MAINSCENE_BG_TEXT_COLOR"));
    tText->setOpacity(tOpacity);
    tWidth += tText->size().width;
  }

  stage::Node& tPanel = miPagObj.get("datapanel");
  const float tScale = tWidth > tPanel.size().width ? tPanel.size().width / tWidth : 1;
  const float tY = tPanel.size().height - Local_FirstLine - Local_LineHeight * miLines;
  ++miLines;
  float tLeft = (tPanel.size().width - tWidth * tScale) / 2;
  for (const auto& tText : tTexts) {
    tText->setScale(tScale);
    tText->setPosition({tLeft + tText->size().width * tScale / 2, tY});
    tLeft += tText->size().width * tScale;
    tPanel.addChild(tText);
  }
}

void mainscenepag::OnUpdateGameTheme(const EventData&) {
  OnInitThemeInfo();
  UpdateDeskData();
}

void mainscenepag::ShowStartButtons(bool aiIsShown) { miPagObj.get("startbutton").setVisible(aiIsShown); }

void mainscenepag::OnStartButton() {
  SendStartGame(miGameRoom);
  ShowStartButtons(false);
}

void mainscenepag::OnUpdateWaitPagPausePag(const EventData&) {
  if (miGameRoom.GetIsGamePause()) {
    NextPopupPag(miGameDesk.PagName("pausepag"));  // given: a frame later than the others
  } else if (miGameRoom.GetIsWaitingBuyinConfirmation()) {
    PopupPag(miGameDesk.PagName("waitpag"), WaitMode{LOCAL_CONTROL_ENABLE_WAITTING_TYPE});
  } else if (!miGameRoom.GetIsGameStart() && !miGameRoom.GetIsCreateUser() &&
             !miGameRoom.GetIsGameRoomFullSeat()) {
    PopupPag(miGameDesk.PagName("waitpag"), WaitMode{LOCAL_STARTED_WAITTING_TYPE});
  }
}

// Buy-ins need approval from now on, or no more. The room's creator has switched that, and needs no notice.
void mainscenepag::OnBuyinControl(const char* aiText) {
  if (!miGameRoom.GetStateStandby() || miGameRoom.GetIsCreateUser()) return;
  miGameDesk.ShowWeakTips("WEAK_TIPS_WARNING_ICON", miThemeTables.Text(aiText));
}

void mainscenepag::OnUpdateBuyinControlEnable(const EventData&) {
  OnBuyinControl("STR_TEXT_CONTROL_ENABLE_TIPS");
  UpdateDeskData();
}

void mainscenepag::OnBuyinControlDisable(const EventData&) {
  OnBuyinControl("STR_TEXT_CONTROL_DISABLE_TIPS");
  if (miGameRoom.GetIsWaitingBuyinConfirmation())
    miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, miGameDesk.PagName("waitpag")});
  UpdateDeskData();
}

// Centres the name with the icon, which hangs in the name, and returns the width of both.
static float CentreSpeaker(stage::Text& aiName, stage::Sprite& aiIcon) {
  const stage::Size tName = aiName.size();
  const float tIconLeft = tName.width * 1.1f;  // from the left end of the name, with a gap behind it
  const float tWidth = tIconLeft + aiIcon.size().width;
  aiIcon.setPosition({tIconLeft, tName.height / 2});
  aiName.setX(-tWidth / 2 + tName.width);  // the layout places the name by its right edge
  return tWidth;
}

// Somebody speaks who only watches, and so has no seat that could show it.
void mainscenepag::StandPlayerPlayAudio(const VoiceMessage& aiVoice) {
  auto& tName = miPagObj.get<stage::Text>("othernametext");
  auto& tIcon = miPagObj.get<stage::Sprite>("Sprite_2");
  tName.setText(aiVoice.name);
  const float tWidth = CentreSpeaker(tName, tIcon);
  auto& tSpeaker = miPagObj.get("othervoicenode");
  tSpeaker.setScale(std::min(1.0f, Local_LongestSpeaker / tWidth));
  tSpeaker.setVisible(true);
  tIcon.stopActions();
  tIcon.run(stage::forever(
      stage::animate(NumberedPictures(miThemeTables.Text("STAND_PLAYER_PLAY_SOUND_IMAGE"), 3, 0.3f))));
}

void mainscenepag::OnUpdateUseItem() {
  for (int tTaken = 0; tTaken < Local_ItemsEveryFrame; ++tTaken) {
    const auto tItem = miGameRoom.GetUseItemData();  // the oldest that a push has brought
    if (!tItem) return;
    OnPlayItemAnimation(*tItem);
  }
}

// From head to head. The own player's throw flies over the pop-ups: the card that he throws from stays open.
void mainscenepag::OnPlayItemAnimation(const PaidItem& aiItem) {
  std::optional<stage::Vec2> tFrom;
  std::optional<stage::Vec2> tTo;
  for (const auto& tSeat : miSeats) {
    if (tSeat->GetPlayerUuid() == aiItem.lFromUuid) {
      tFrom = tSeat->GetHeadPostion();
    } else if (tSeat->GetPlayerUuid() == aiItem.lToUuid) {
      tTo = tSeat->GetHeadPostion();
    }
  }
  const stage::Node* tLayer = GetRootNode()->parent();  // of the desk's screens; null: not shown yet
  stage::Node* tFrame = tLayer ? tLayer->parent() : nullptr;
  if (!tFrom || !tTo || !tFrame)
    return My_Scrp_log(" file=[mainscenepag] fun=[OnPlayItemAnimation]; error pos no have user",
                       aiItem.lFromUuid, aiItem.lToUuid);
  const bool tIsOwn = aiItem.lFromUuid == miGameRoom.GetUuid();
  G_Hub->miPlayAnimateMgr->AddAnimateData({.miParentNode = tFrame->weak_from_this(),
                                           .miFromPos = tFrame->toLocal(*tFrom),
                                           .miToPos = tFrame->toLocal(*tTo),
                                           .miData = aiItem,
                                           .miZOrder = tIsOwn ? Local_OverPopUps : 0});
}

void mainscenepag::OnUpdate(float aiSeconds) {
  OnUpdateUseItem();
  miSignalTimePag.OnUpdate(aiSeconds);
  for (const auto& tSeat : miSeats) tSeat->OnUpdate(aiSeconds);
}

void mainscenepag::OnClose() {
  miSignalTimePag.OnClose();
  tablepag::OnClose();
}

void mainscenepag::OnExit() {
  miSignalTimePag.OnExit();
  for (const auto& tSeat : miSeats) tSeat->OnClose();
  tablepag::OnExit();
}

}  // namespace tableclient
