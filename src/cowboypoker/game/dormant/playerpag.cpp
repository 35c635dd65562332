// All three of its nodes are built with it, because any seat may become the dealer's.
#include "cowboypoker/game/dormant/playerpag.h"

#include "cowboypoker/game/dormant/playerdealerpag.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace cowboy {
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
    SetBasicShowUI();
    UpdateTimes();
  }

 private:
  void OnHeadIconButton() override {}  // the cowboy table has no info cards
};

}  // namespace

void playerpag::Init() {
  miPagObj = LoadLayout("PLAYERROOT_NODE");
  CreateNodes();
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, this,
                    &playerpag::OnUpdateNodeStateByUuid);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_UPDATE_USER_STATE_MSG, this, &playerpag::OnUpdateNodeState);
  Route(PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG, &seatnode::OnUpdateBackToForeground);
  Route(MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_MSG, &seatnode::OnGameResultAction);
  miEventMgr.Listen<seatcontainer>(MSG_TYPE_ENUM_COWBOY_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, this,
                                   &playerpag::OnUpdateAllowBuyin);
}

void playerpag::OnOpen(const EventData& aiData) {
  crb::playerpag::OnOpen(aiData);
  // A close takes the shown node off, and only a change of state would hang one in again.
  stage::Node& tSlot = miPagObj.get("rootnode");
  const seatnode* tNode =
      GetNodeState() >= crb::LOCAL_PAG_NODE_VACANCY_DEALER ? miPlayerDealerObj : GetShownNode();
  if (tNode && tSlot.children().empty()) tSlot.addChild(tNode->GetRootNode()->shared_from_this());
}

void playerpag::CreateNodes() {
  miPlayerOtherObj = AddNode<userseat>();
  miPlayerSelfObj = AddNode<userseat>();
  miPlayerDealerObj = AddNode<playerdealerpag>(*dynamic_cast<gamedeskcowboy&>(miGameDesk).GetGameRoom());
  DressEmptySeat(miPlayerDealerObj->GetLayout(), CrbTableGame.miThemeTables);
}

void playerpag::OnUpdateUser() {
  UpdatePlayerUuid();
  ShowNodeState();
}

// The cowboy table's own push names nobody, and so may mean anybody.
void playerpag::OnUpdateNodeStateByUuid(const EventData& aiData) {
  if (aiData.as<ChangedUser>()) return seatcontainer::OnUpdateNodeStateByUuid(aiData);
  OnUpdateUser();
}

}  // namespace cowboy
