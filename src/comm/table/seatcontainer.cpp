// All trees of a seat are built with it; a change of state only hangs another one into its slot.
#include "comm/table/seatcontainer.h"

#include "comm/centre/openrequests.h"

namespace tableclient {

// It is compared with std::string::size(), so it counts bytes and not letters: a caption whose
// letters take several bytes each reaches the limit sooner.
constexpr std::size_t Local_CaptionBytes = 5;  // given; a longer one shrinks to this length

// Only the offered seat gets a button handler; the vacancy layout is loaded without one. Nothing
// hangs in rootnode after this: miNodeState is still LOCAL_PAG_NONE until the first ShowNodeState.
void seatcontainer::Init() {
  miPagObj = stage::loadLayout(miGameDesk.LayoutModule("PLAYERROOT_NODE"));
  miVacancyPag = stage::loadLayout(miGameDesk.LayoutModule("PLAYER_VACANCY_NODE"));
  miSitDownPag =
      LoadLayout("PLAYER_SITDOWN_NODE", Provide({{"OnSitDownButton", [this] { OnSitDownButton(); }}}));
  DressEmptySeat(miVacancyPag, miThemeTables);
  DressEmptySeat(miSitDownPag, miThemeTables);
  // CreateNodes is pure virtual, so it runs from here and not from the constructor, where the
  // derived part would not exist yet.
  CreateNodes();

  // The container handles these four itself, because they may concern an empty seat or change who
  // sits here. What goes through Route below is lost on an empty seat.
  miEventMgr.Listen(GAME_MSG_SYSTEM_GAME_ROOM_PUSH_MSG, this, &seatcontainer::OnSystemGamePush);
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, this,
                    &seatcontainer::OnUpdateNodeStateByUuid);
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_MSG, this, &seatcontainer::OnUpdateNodeState);
  miEventMgr.Listen(GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, this, &seatcontainer::OnUpdateAllowBuyin);

  Route(GAME_MSG_RECONNECT_UPDATE_MSG, &seatnode::OnReconnectUpdate);
  Route(GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG, &seatnode::OnGameStartDealCardsAction);
  Route(GAME_MSG_ACTION_GAME_FLIP_CARDS_MSG, &seatnode::OnGameFlipCardsAction);
  Route(GAME_MSG_ACTION_GAME_RESULT_MSG, &seatnode::OnGameResultAction);
  Route(GAME_MSG_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG, &seatnode::OnFoldCardFlyAction);
  Route(GAME_MSG_ACTION_GAME_PAUSE_AND_RESUME_MSG, &seatnode::OnUpdatePauseAndResume);
  Route(GAME_MSG_DELAY_ITEM_UPDATE_MSG, &seatnode::OnUpdateDelayTime);
  Route(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, &seatnode::OnUpdateHeadImg);
  Route(PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG, &seatnode::OnUpdateBackToForeground);

  RouteToOthers(GAME_MSG_FREE_FACE_MSG, &seatnode::OnPlayFaceItem);
  RouteToOthers(GAME_MSG_NOTYFY_SHOW_VOICESTATE_MSG, &seatnode::OnUpdateShowVoiceState);
  RouteToOthers(PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_MSG, &seatnode::OnPlayAudioVoice);
  RouteToOthers(PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG, &seatnode::OnFinishPlayAudioVoice);
  RouteToOthers(PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, &seatnode::OnUpdateUserNickName);
}

// The lambda keeps the handler but not a node. Forward looks the node up when the event comes, so
// a change of state needs no new registration. The last argument ties the listener to this
// container, by which OnClose removes it.
void seatcontainer::Route(EventType aiType, Handler aiHandler, bool aiIsForSelf) {
  miEventMgr.AddListen(
      aiType,
      [=, this](Event& aiEvent) {
        Forward(aiHandler, aiEvent.miData, aiIsForSelf);
        return 0;
      },
      5, this);  // the usual priority
}

void seatcontainer::Forward(Handler aiHandler, const EventData& aiData, bool aiIsForSelf) {
  seatnode* tNode = GetShownNode();
  // The call goes through a member pointer, so a virtual handler still reaches the derived node's
  // override.
  if (tNode && (aiIsForSelf || tNode != miPlayerSelfObj)) (tNode->*aiHandler)(aiData);
}

void seatcontainer::DressEmptySeat(const stage::Layout& aiLayout, const ThemeTables& aiThemeTables) {
  if (auto* tVacancy = aiLayout.find<stage::Text>("vacancytext"))
    tVacancy->setText(aiThemeTables.Text("STR_PLAYER_EMPTY_TITLE_TEXT"));
  if (auto* tSitDown = aiLayout.find<stage::Text>("sitdowntext")) {
    const std::string& tCaption = aiThemeTables.Text("STR_PLAYER_OPEN_TITLE_TEXT");
    tSitDown->setText(tCaption);
    // The cast keeps the division from being done in integers, which would give 0. A caption of 8
    // bytes is scaled to 5 / 8 = 0.625; one of 5 or fewer keeps its scale.
    if (tCaption.size() > Local_CaptionBytes)
      tSitDown->setScale(static_cast<float>(Local_CaptionBytes) / tCaption.size());
  }
}

void seatcontainer::OnClose() {
  tablepag::OnClose();
  // Every node is told of the end, also those not on show. They stay in miNodes until the
  // container is destroyed.
  for (const auto& tNode : miNodes) tNode->OnExit();
  miEventMgr.RemoveListenFromObj(this);
}

void seatcontainer::OnUpdate(float aiSeconds) {
  // A node that is not on show gets no frames, so its time displays stand still until it is shown
  // again.
  if (seatnode* tNode = GetShownNode()) tNode->OnUpdate(aiSeconds);
}

void seatcontainer::SetSignPos(int aiPos) {
  miSignPos = aiPos;
  for (const auto& tNode : miNodes) tNode->SetSignPos(aiPos);
}

int seatcontainer::FindNodeState() const {
  // Any uuid of 0 or below counts as an empty seat. Only then does the standby state decide
  // between a plain vacancy and the offer to sit down.
  if (miUuid <= 0) return miGameRoom.GetStateStandby() ? LOCAL_PAG_NODE_VACANCY : LOCAL_PAG_NODE_SITDOWN;
  return miUuid == miGameRoom.GetUuid() ? LOCAL_PAG_NODE_SELF : LOCAL_PAG_NODE_OTHER;
}

stage::NodePtr seatcontainer::ChooseTree(int aiState) {
  if (aiState == LOCAL_PAG_NODE_VACANCY) return miVacancyPag.root;
  if (aiState == LOCAL_PAG_NODE_SITDOWN) return miSitDownPag.root;
  // For a player's state, miNodeState must already hold that state: GetShownNode goes by it and
  // not by aiState, and would return null for a seat that was empty before. shared_from_this gives
  // the slot a shared hold on the tree that the node already owns.
  return GetShownNode()->GetRootNode()->shared_from_this();
}

// This follows the state drawn last, not miUuid. Between SetPlayerUuid and ShowNodeState it still
// returns the former node.
seatnode* seatcontainer::GetShownNode() const {
  if (miNodeState == LOCAL_PAG_NODE_OTHER) return miPlayerOtherObj;
  return miNodeState == LOCAL_PAG_NODE_SELF ? miPlayerSelfObj : nullptr;
}

void seatcontainer::SetPlayerUuid(std::int64_t aiUuid) {
  miUuid = aiUuid;
  for (const auto& tNode : miNodes) tNode->SetPlayerUuid(aiUuid);
}

// The uuid has to be read first, since FindNodeState derives the state from it.
void seatcontainer::UpdateNodeState() {
  UpdatePlayerUuid();
  ShowNodeState();
}

void seatcontainer::ShowNodeState() {
  // When one foreign player replaces another, the state stays LOCAL_PAG_NODE_OTHER and the tree is
  // left hanging; only its contents are drawn anew below.
  if (const int tState = FindNodeState(); tState != miNodeState) {
    miNodeState = tState;  // first: by it ChooseTree finds the node
    auto& tSlot = miPagObj.get("rootnode");
    // This only unhooks the old tree. The layouts and nodes hold their own roots, so it can be
    // hung here again later.
    tSlot.removeAllChildren();
    if (const stage::NodePtr tTree = ChooseTree(tState)) tSlot.addChild(tTree);
  }
  // It runs even if the state is the same, because the player or his data may have changed.
  if (seatnode* tNode = GetShownNode()) tNode->UpdateGameState();
}

void seatcontainer::OnSystemGamePush(const ChangedSeat& aiSeat) {
  // The event names the place in the room's list, so it is compared with miRelativePos and not
  // with the anchor in miSignPos.
  if (aiSeat.miPos == miRelativePos) UpdateNodeState();
}

void seatcontainer::OnUpdateNodeStateByUuid(const ChangedUser& aiUser) {
  // By default this matches the user the seat knew so far. Someone who has just sat down here is
  // not recognised by it, since miUuid is only renewed in UpdateNodeState.
  if (IsMeant(aiUser.miUuid)) UpdateNodeState();
}

void seatcontainer::OnUpdateAllowBuyin(const ChangedUser& aiUser) {
  seatnode* tNode = GetShownNode();
  if (tNode && aiUser.miUuid == miUuid) tNode->UpdateStack();
}

// The explicit Place gives both branches one type, so that an empty seat yields nullopt instead of
// a false position.
seatcontainer::Place seatcontainer::PlaceOf(stage::Vec2 (seatnode::*aiPart)() const) const {
  const seatnode* tNode = GetShownNode();
  return tNode ? Place((tNode->*aiPart)()) : std::nullopt;
}

void seatcontainer::OnSitDownButton() {
  if (miGameRoom.GetIsGPSLimit() && !Host().IsOpenGPS()) return;  // given: no text says why
  // While an earlier request for a seat is unsettled, another tap sends nothing.
  if (!IsUnsettled(Asked::Seat)) SendSitDown();                   // the seat changes with the answer
}

}  // namespace tableclient
