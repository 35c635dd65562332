// All three nodes are built with the seat, because any seat may become the dealer's.
#include "cowboypoker/game/dormant/playerpag.h"

#include "cowboypoker/game/dormant/playerdealerpag.h"
#include "hub.h"

namespace tableclient::cowboy {
namespace {
// A user who is not the dealer holds no cards in this game: the seat is a head with its name and chips.
class userseat final : public seatnode {
 public:
  explicit userseat(gamedeskbase& aiDesk) : seatnode(aiDesk, CrbTableGame) {}
  void Init() override {
    CreateLayout("PLAYEROTHER_NODE");
    Show({"betinfonode", "betinfonode_r", "settlementtext"}, false);
  }
  void UpdateGameState() override {
    SetBasicShowUI();  // head, name and stack
    UpdateTimes();     // the seconds left for a buy-in
  }

 private:
  void BeginAnew() override { StopFaceAndVoice(); }
  void OnHeadIconButton() override {}  // the cowboy table has no info cards
};
}  // namespace

// Replaces the base's Init, which would listen to all events of the table.
void playerpag::Init() {
  miPagObj = LoadLayout("PLAYERROOT_NODE");
  Trace("Init", "begin");
  CreateNodes();
  Trace("Init", "end");
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, this, &playerpag::OnUpdateNodeStateByUuid);
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_MSG, this, &playerpag::OnUpdateNodeState);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG, this, &playerpag::OnUpdateBackToForeground);
  miEventMgr.Listen(GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, this, &playerpag::OnUpdateAllowBuyin);
  // The dealer's node sends this event once his cards lie open: with stud's number, as its base is stud's.
  miEventMgr.Listen(CrbTableGame.GameEvent(GAME_MSG_ACTION_GAME_RESULT_MSG), this,
                    &playerpag::OnGameResultAction);
}

void playerpag::CreateNodes() {
  miPlayerOtherObj = AddNode<userseat>();
  miPlayerSelfObj = AddNode<userseat>();
  miPlayerDealerObj = AddNode<playerdealerpag>();
  // An empty dealer's seat shows the dealer's node, with these captions. Any other shows nothing: the base's
  // layouts for an empty seat, which its Init loads, aren't there.
  DressEmptySeat(miPlayerDealerObj->GetLayout(), CrbTableGame.miThemeTables);
}

void playerpag::OnOpen(const EventData& aiData) {
  studseat::OnOpen(aiData);
  miPlayerOtherObj->OnOpen(aiData);
  miPlayerSelfObj->OnOpen(aiData);
  miPlayerDealerObj->OnOpen(aiData);
  if (miNodeState != LOCAL_PAG_NONE) {  // the seat was drawn and closed, which took the node's tree out
    miNodeState = LOCAL_PAG_NONE;       // else ShowNodeState would see no change, and hang none in
    ShowNodeState();
  }
  Trace("OnOpen", "success");
}

void playerpag::End(std::string_view aiName) {
  studseat::OnClose();
  Trace(aiName, "success");
}

void playerpag::SetPlayerDealer(bool aiIsDealer) {
  const bool tShowsAnotherNode = std::exchange(miIsDealer, aiIsDealer) != aiIsDealer;
  if (tShowsAnotherNode) BeginNodesAnew();
}

// A node that gets another user drops the faces, voices and cards that it was playing. So all nodes get
// nobody, and then the player again: by the base's function, which logs nothing.
void playerpag::BeginNodesAnew() {
  const std::int64_t tUuid = GetPlayerUuid();
  studseat::SetPlayerUuid(0);
  studseat::SetPlayerUuid(tUuid);
}

void playerpag::UpdateNodeState() {
  const int tState = FindNodeState();
  Trace("UpdateNodeState", "state=[{}] miIsDealer=[{}] time=[{}]", tState, miIsDealer,
        Hub::GetTestShowTime());
  Trace("UpdateNodeState", "miNodeState=[{}]", miNodeState);
  // Given: the dealer's node is told the state each time. ShowNodeState alone tells only a change.
  if (miIsDealer) miPlayerDealerObj->SetDealerStatus(tState);
  ShowNodeState();
}

void playerpag::ReadAnew() {
  UpdatePlayerUuid();
  UpdateNodeState();
}

void playerpag::OnUpdateNodeState(const EventData&) {
  UpdatePlayerUuid();
  Trace("OnUpdateNodeState", "GetIsNeedUpdate=[{}] time=[{}]", GetIsNeedUpdate(), Hub::GetTestShowTime());
  UpdateNodeState();
}

// Not an override: the base's hears only events that name a user. The cowboy table's own event of this type
// names nobody, and so may mean anybody.
void playerpag::OnUpdateNodeStateByUuid(const EventData& aiData) {
  const auto* tUser = aiData.as<ChangedUser>();
  Trace("OnUpdateNodeStateByUuid", "uuid=[{}]", tUser ? tUser->miUuid : 0);
  Trace("OnUpdateNodeStateByUuid", "miUuid=[{}] time=[{}]", GetPlayerUuid(), Hub::GetTestShowTime());
  if (!tUser || IsMeant(tUser->miUuid)) ReadAnew();  // at an empty seat IsMeant is true for everybody
}

void playerpag::OnSystemGamePush(const ChangedSeat& aiSeat) {
  Trace("OnSystemGamePush", "miRelativePos=[{}] miPos=[{}] miUuid=[{}]", GetRelativePos(), aiSeat.miPos,
        GetPlayerUuid());
  if (aiSeat.miPos == GetRelativePos()) ReadAnew();
}

}  // namespace tableclient::cowboy
