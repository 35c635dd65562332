// A seat of the table. It shows one of several trees: the seat is vacant, or free for the own player, or
// taken by another player or by the own one. The table scene makes one a seat, places it and closes it.
//
//   auto tSeat = std::make_unique<crb::playerpag>(tDesk, tPos);
//   tSeat->Init();
//   tSeat->ChangePos(tAnchor->position());
//   tSeat->SetSignPos(tPos);
//   tLayer.addChild(tSeat->GetRootNode()->shared_from_this());
//   tSeat->UpdateNodeState();
#pragma once

#include <memory>
#include <vector>

#include "comm/table/seatnode.h"

namespace tableclient {

enum LOCAL_PAG_NODE_STATE : int {
  LOCAL_PAG_NONE = 0,          // nothing was drawn yet
  LOCAL_PAG_NODE_VACANCY = 1,  // empty, and the own user sits elsewhere
  LOCAL_PAG_NODE_SITDOWN = 2,  // empty, and the own user may sit down
  LOCAL_PAG_NODE_OTHER = 3,    // another player's
  LOCAL_PAG_NODE_SELF = 4,     // the own user's
};

class seatcontainer : public tablepag {
 public:
  seatcontainer(gamedeskbase& aiDesk, int aiRelativePos) : tablepag(aiDesk), miRelativePos(aiRelativePos) {}
  void Init() override;
  void OnUpdate(float aiSeconds) override;
  void OnClose() override;  // its end

  void SetSignPos(int aiPos);  // the table's anchor, from 0, at which the seat is drawn from now on
  int GetSignPos() const { return miSignPos; }
  int GetRelativePos() const { return miRelativePos; }
  std::int64_t GetPlayerUuid() const { return miUuid; }  // 0: nobody
  int GetNodeState() const { return miNodeState; }

  virtual void UpdateNodeState();  // reads anew who sits here, and draws the seat

  // On the screen; none while no player is shown.
  using Place = std::optional<stage::Vec2>;
  Place GetCardCenterPos() const { return PlaceOf(&seatnode::GetCardCenterPos); }  // dormant
  Place GetHeadPostion() const { return PlaceOf(&seatnode::GetHeadPostion); }
  Place GetHeadPositionForBetChip() const { return PlaceOf(&seatnode::GetHeadPositionForBetChip); }

 protected:
  // Makes a node that the seat may show. All hear the user, the place and the end; events the one on show.
  template <class Node, class... Shared>
  Node* AddNode(Shared&... aiShared) {
    auto tNode = std::make_unique<Node>(miGameDesk, aiShared...);
    Node* tAdded = tNode.get();
    tNode->miOnSitDown = [this] { OnSitDownButton(); };
    tNode->Init();
    miNodes.push_back(std::move(tNode));
    return tAdded;
  }
  void SetRelativePos(int aiPos) { miRelativePos = aiPos; }
  void SetPlayerUuid(std::int64_t aiUuid);
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(miRelativePos)); }
  void ShowNodeState();
  static void DressEmptySeat(const stage::Layout& aiLayout, const ThemeTables& aiThemeTables);  // captions

  virtual void CreateNodes() = 0;
  virtual void SendSitDown() { miGameDesk.GetRequests().SitDown(miRelativePos); }
  virtual int FindNodeState() const;
  virtual stage::NodePtr ChooseTree(int aiState);  // the seat comes into this state; null shows nothing
  virtual seatnode* GetShownNode() const;          // null while the seat is empty
  virtual bool IsMeant(std::int64_t aiUuid) const { return aiUuid == miUuid; }  // by news of a user
  void OnUpdateNodeState(const EventData&) { UpdateNodeState(); }               // the news for all seats

  // Hands an event to the node that is shown, whichever it is or only if it isn't miPlayerSelfObj.
  using Handler = void (seatnode::*)(const EventData&);
  void Route(EventType aiType, Handler aiHandler, bool aiIsForSelf = true);
  void Forward(Handler aiHandler, const EventData& aiData, bool aiIsForSelf = true);
  void OnSystemGamePush(const ChangedSeat& aiSeat);
  void OnUpdateNodeStateByUuid(const ChangedUser& aiUser);
  void OnUpdateAllowBuyin(const ChangedUser& aiUser);

  seatnode* miPlayerOtherObj = nullptr;  // CreateNodes sets both; the dealer's seat at stud has neither
  seatnode* miPlayerSelfObj = nullptr;
  int miNodeState = LOCAL_PAG_NONE;  // that was drawn last

 private:
  Place PlaceOf(stage::Vec2 (seatnode::*aiPart)() const) const;
  void OnSitDownButton();

  int miRelativePos;
  std::int64_t miUuid = 0;
  int miSignPos = -1;
  std::vector<std::unique_ptr<seatnode>> miNodes;
  stage::Layout miVacancyPag;
  stage::Layout miSitDownPag;
};

}  // namespace tableclient
