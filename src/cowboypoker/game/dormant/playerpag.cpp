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

// In place of seatcontainer's, which would listen to all events of the table, and load layouts for an empty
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
  loggedseat* const tBase = this;  // whose functions hear the other three events
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG, tBase, &loggedseat::OnUpdateBackToForeground);
  miEventMgr.Listen(GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tBase, &loggedseat::OnUpdateAllowBuyin);
  // The dealer's node sends this event once his cards lie open: with stud's number, as its base is stud's.
  miEventMgr.Listen(CrbTableGame.GameEvent(GAME_MSG_ACTION_GAME_RESULT_MSG), tBase,
                    &loggedseat::OnGameResultAction);
}

// No other seat is ever opened, so the bases don't open the nodes.
void playerpag::OnOpen(const EventData& aiData) {
  studseat::OnOpen(aiData);
  miPlayerOtherObj->OnOpen(aiData);
  miPlayerSelfObj->OnOpen(aiData);
  miPlayerDealerObj->OnOpen(aiData);
  const bool tWasDrawn = miNodeState != LOCAL_PAG_NONE;
  miNodeState = LOCAL_PAG_NONE;  // else ShowNodeState wouldn't hang in the node that the seat's end took out
  if (tWasDrawn) ShowNodeState();
  Trace("OnOpen", "success");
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

void playerpag::OnUpdateNodeState(const EventData&) {
  UpdatePlayerUuid();
  Trace("OnUpdateNodeState", "GetIsNeedUpdate=[{}] time=[{}]", GetIsNeedUpdate(), Hub::GetTestShowTime());
  UpdateNodeState();
}

// Stud's function of this name hears only events that name a user. The cowboy table's name nobody, and so may
// mean anybody.
void playerpag::OnUpdateNodeStateByUuid(const EventData& aiData) {
  const auto* tUser = aiData.as<ChangedUser>();
  Trace("OnUpdateNodeStateByUuid", "uuid=[{}]", tUser ? tUser->miUuid : 0);
  Trace("OnUpdateNodeStateByUuid", "miUuid=[{}] time=[{}]", GetPlayerUuid(), Hub::GetTestShowTime());
  const bool tMayBeMeant = !tUser || IsMeant(tUser->miUuid);  // an empty seat is meant by everybody
  if (!tMayBeMeant) return;
  UpdatePlayerUuid();
  UpdateNodeState();
}

}  // namespace tableclient::cowboy
