// A desk opens its frame when the scene root asks for that, and closes every screen before it goes.
#include "comm/desk/tabledesk.h"

#include <cctype>

#include "comm/centre/openrequests.h"
#include "comm/desk/gamedeskmain.h"
#include "comm/requests/userrequests.h"
#include "hub.h"
#include "log.h"
#include "stage/texture.h"

namespace tableclient {

constexpr int Local_TransitionFrames = 2;  // given: for so many a new desk stands still on Android
constexpr int Local_UntilClosed = 100000;  // seconds

tabledesk::tabledesk(const TableGame& aiGame) : gamedeskbase(aiGame.miEventBase), miGame(aiGame) {}
tabledesk::~tabledesk() = default;

const std::string& TableGame::LayoutModule(std::string_view aiName) const {
  std::string tKey = "SCREENDEF_UI_" + miPrefix + "_";
  for (char& tLetter : tKey) tLetter = static_cast<char>(std::toupper(static_cast<unsigned char>(tLetter)));
  return miThemeTables.Text(tKey.append(aiName));
}

void tabledesk::Init() {
  miEventMgr.Listen(SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_PAG, this, &tabledesk::OnFrameworkPag);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG, this,
                    &tabledesk::OnUpdateUserBaseInfo);
}

void tabledesk::OnFrameworkPag(const EventData&) {
  if (IsAndroid()) miTransitionCount = Local_TransitionFrames;
  stage::loadFrame(GetBackdrop());                         // the largest picture, made while the frame opens
  miGameDeskMain = std::make_unique<gamedeskmain>(*this);  // the frame: it shows the screens that events name
  OpenFirstPags();
}

void tabledesk::FitView() {
  if (miGameDeskMain) miGameDeskMain->FitView();
}

void tabledesk::OpenFirstPags() {
  miEventMgr.NextDispatch({GAME_MSG_SCENE_POPUP_PAG, PagName("mainscenepag")});
  miEventMgr.NextDispatch({GAME_MSG_POPUP_PAG, PagName("mainmenupag")});
  // The badges for buy-ins that wait for the user's approval. Given: they open at once, before the table.
  miEventMgr.Dispatch({GAME_MSG_POPUP_PAG, PagName("controlbuyinmsgpag")});
  miEventMgr.NextDispatch({GAME_MSG_START_SYSTEM_BULLET_SCREEN_PAG_MSG, "bulletscreenpag"});
  // The badges ask the host how many buy-ins wait.
  miEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG});
  if (GetGameRoom()->GetIsGameStart()) WaitForOthers();
}

void tabledesk::EndGame() {
  GetGameRoom()->miDelayMessageOverPag = false;
  GetRequests().AskForFinalBill();
  G_Hub->GamegLobal->SetIsOverGmaeState(true);                        // no buy-in is due any more
  GetGameRoom()->SetSituationPag(PagName("matchstatisticsmainpag"));  // lets the bill's answer open it
}

void tabledesk::GiveSeatBack(tableroombase::Order aiAskedAt) const {
  if (GetGameRoom()->IsBuyinDue(BUY_TYPE_SITDOWN, aiAskedAt)) GetRequests().StandUp();
}

void tabledesk::NextOpenBuyin(BUY_TYPE aiKind) {
  miEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, {}, OpenBuyin{aiKind, NextOrder()}});
}

void tabledesk::WaitForOthers(When aiWhen) {
  if (!GetGameRoom()->IsWaitingForOthers()) return;
  Event tOpen{GAME_MSG_POPUP_PAG, "waitingotherpag",
              TextLine{LOCAL_INSERT_TYPE_MANDATORY, Local_UntilClosed,
                       GetThemeTables().Text("STR_TEXT_WAIT_LEAVETABLE")}};
  if (aiWhen == When::Now) return miEventMgr.Dispatch(tOpen);
  miEventMgr.NextDispatch(std::move(tOpen));
}

void tabledesk::ShowWeakTips(std::string_view aiIcon, const std::string& aiText) {
  miEventMgr.NextDispatch({GAME_MSG_POPUP_PAG, PagName("weaktipspag"),
                           WeakTips{aiText, GetThemeTables().Text("USER_STATE_IMAGE", aiIcon)}});
}

void tabledesk::OnExit() {
  miEventMgr.Dispatch({GAME_MSG_CLOSE_EXIT_ALL_PAG});
  gamedeskbase::OnExit();
}

void tabledesk::OnUpdateUserBaseInfo(const ChangedUser& aiUser) {
  My_Scrp_log(" file=[tabledesk] fun=[OnUpdateUserBaseInfo];", aiUser.miUuid);
  RefreshUserBaseInfo(aiUser.miUuid);  // reads it anew from the host
  miEventMgr.NextDispatch({GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, {}, ChangedUser{aiUser.miUuid}});
  miEventMgr.NextDispatch({GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG, {}, InfoPagUser{aiUser.miUuid}});
}

// The player may have bought coins. On Android the return to the foreground asks for the room.
void tabledesk::ShopToGame() {
  if (!IsAndroid()) ResetGameRoomInfo();
}

}  // namespace tableclient
