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

// Doesn't run the base's Init, which would listen to all events of the table, and load layouts for an empty
// seat. So here an empty seat shows nothing, unless it is the dealer's.
void playerpag::Init() {
  miPagObj = LoadLayout("PLAYERROOT_NODE");
  Trace("Init", "begin");
  miPlayerOtherObj = AddNode<userseat>();
  miPlayerSelfObj = AddNode<userseat>();
  miPlayerDealerObj = AddNode<playerdealerpag>();  // any seat may become the dealer's
  DressEmptySeat(miPlayerDealerObj->GetLayout(), CrbTableGame.miThemeTables);  // captions
  Trace("Init", "end");
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, this, &playerpag::OnUpdateNodeStateByUuid);
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_MSG, this, &playerpag::OnUpdateNodeState);
  miEventMgr.Listen(GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, this, &playerpag::OnUpdateAllowBuyin);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG, this, &playerpag::OnUpdateBackToForeground);
  // The dealer's node sends this event once his cards lie open: with stud's number, as its base is stud's.
  miEventMgr.Listen(CrbTableGame.GameEvent(GAME_MSG_ACTION_GAME_RESULT_MSG), this,
                    &playerpag::OnGameResultAction);
}

void playerpag::End(const char* aiName) {
  studseat::OnClose();  // takes the nodes out, and removes the listeners, which only Init adds
  Trace(aiName, "success");
}

// The base doesn't open the nodes, as stud never opens a seat.
void playerpag::OnOpen(Data aiData) {
  studseat::OnOpen(aiData);
  miPlayerOtherObj->OnOpen(aiData);
  miPlayerSelfObj->OnOpen(aiData);
  miPlayerDealerObj->OnOpen(aiData);
  const bool tWasDrawn = miNodeState != LOCAL_PAG_NONE;
  miNodeState = LOCAL_PAG_NONE;  // no node hangs here since End, so ShowNodeState has to hang one in
  if (tWasDrawn) ShowNodeState();
  Trace("OnOpen", "success");
}

void playerpag::SetRelativePos(int aiPos) {
  Trace("SetRelativePos", "aiPos=[{}]", aiPos);
  studseat::SetRelativePos(aiPos);
}

void playerpag::SetPlayerUuid(std::int64_t aiUuid) {
  Trace("SetPlayerUuid", "uuid=[{}]", aiUuid);
  studseat::SetPlayerUuid(aiUuid);
}

void playerpag::SetPlayerDealer(bool aiIsDealer) {
  if (std::exchange(miIsDealer, aiIsDealer) == aiIsDealer) return;
  // Another node will be on show. None may go on with the faces, voices and cards that it was playing, and a
  // node drops those with its user. So all get nobody, and then the user again: by stud's function, unlogged.
  const std::int64_t tUuid = GetPlayerUuid();
  studseat::SetPlayerUuid(0);
  studseat::SetPlayerUuid(tUuid);
}

void playerpag::UpdateNodeState() {
  Trace("UpdateNodeState", "state=[{}] miIsDealer=[{}] time=[{}]", FindNodeState(), miIsDealer,
        Hub::GetTestShowTime());
  Trace("UpdateNodeState", "miNodeState=[{}]", miNodeState);
  ShowNodeState();  // chooses the node that fits now, and draws it
}

void playerpag::OnSystemGamePush(const ChangedSeat& aiSeat) {
  Trace("OnSystemGamePush", "miRelativePos=[{}] miPos=[{}] miUuid=[{}]", GetRelativePos(), aiSeat.miPos,
        GetPlayerUuid());
  if (aiSeat.miPos != GetRelativePos()) return;
  UpdatePlayerUuid();
  UpdateNodeState();
}

void playerpag::OnUpdateNodeState(Data) {
  UpdatePlayerUuid();
  // Given: GetIsNeedUpdate always answers true, and decides nothing.
  Trace("OnUpdateNodeState", "GetIsNeedUpdate=[{}] time=[{}]", GetIsNeedUpdate(), Hub::GetTestShowTime());
  UpdateNodeState();
}

// Stud's function of this name hears only events that name a user. The cowboy table's name nobody, and so may
// mean anybody.
void playerpag::OnUpdateNodeStateByUuid(Data aiData) {
  const auto* tUser = aiData.as<ChangedUser>();
  Trace("OnUpdateNodeStateByUuid", "uuid=[{}]", tUser ? tUser->miUuid : 0);
  Trace("OnUpdateNodeStateByUuid", "miUuid=[{}] time=[{}]", GetPlayerUuid(), Hub::GetTestShowTime());
  const bool tMayBeMeant = !tUser || IsMeant(tUser->miUuid);  // an empty seat is meant by everybody
  if (!tMayBeMeant) return;
  UpdatePlayerUuid();
  UpdateNodeState();
}

bool playerpag::GetIsNeedUpdate() const {
  if (GetPlayerUuid() != miGameRoom.GetUuid())
    Trace("GetIsNeedUpdate", "miUuid=[{}] own=[{}]", GetPlayerUuid(), miGameRoom.GetUuid());
  return true;
}

playerpag::Place playerpag::GetHeadPositionForBetChip() const {
  Trace("GetHeadPositionForBetChip", "miNodeState=[{}] miSignPos=[{}] miRelativePos=[{}]", miNodeState,
        GetSignPos(), GetRelativePos());
  return studseat::GetHeadPositionForBetChip();
}

void playerpag::OnUpdateAllowBuyin(const ChangedUser& aiUser) {
  Trace("OnUpdateAllowBuyin", "");
  studseat::OnUpdateAllowBuyin(aiUser);
}

}  // namespace tableclient::cowboy
