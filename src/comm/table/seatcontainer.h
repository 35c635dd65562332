// A seat of the table. It shows one of several trees: empty, empty and offered to the own user, another
// player's, or his own. The table scene makes a container for each seat, places it and closes it.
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

  // A seat has a place in the room's list for good, and hangs at one of the table's anchors, counted from 0.
  // Those change as the table turns, which brings the own seat to the front.
  int GetRelativePos() const { return miRelativePos; }
  int GetSignPos() const { return miSignPos; }
  void SetSignPos(int aiPos);
  std::int64_t GetPlayerUuid() const { return miUuid; }     // 0: nobody
  virtual int GetNodeState() const { return miNodeState; }  // as the seat is drawn

  virtual void UpdateNodeState();  // reads anew who sits here, and draws the seat

  // On the screen; none while no player is shown.
  using Place = std::optional<stage::Vec2>;
  virtual Place GetCardCenterPos() const { return PlaceOf(&seatnode::GetCardCenterPos); }  // dormant
  Place GetHeadPostion() const { return PlaceOf(&seatnode::GetHeadPostion); }
  virtual Place GetHeadPositionForBetChip() const { return PlaceOf(&seatnode::GetHeadPositionForBetChip); }

 protected:
  // Makes by AddNode what may show the seat's player: as a rule miPlayerOtherObj and miPlayerSelfObj.
  virtual void CreateNodes() = 0;
  // A seat with yet another node overrides these, too.
  virtual int FindNodeState() const;               // the state that fits now
  virtual stage::NodePtr ChooseTree(int aiState);  // what hangs in the seat from now on; null: nothing
  virtual seatnode* GetShownNode() const;          // in the state drawn last; null while the seat is empty
  virtual bool IsMeant(std::int64_t aiUuid) const { return aiUuid == miUuid; }  // whose news redraw the seat
  virtual void SendSitDown() { miGameDesk.GetRequests().SitDown(miRelativePos); }

  // All nodes hear of their user, their place and their end, but of events only the one on show.
  template <class Node, class... Shared>
  Node* AddNode(Shared&... aiShared) {  // what a seat's nodes share, as pineapple's playerdata
    auto tNode = std::make_unique<Node>(miGameDesk, aiShared...);
    Node* tAdded = tNode.get();
    tNode->miOnSitDown = [this] { OnSitDownButton(); };
    tNode->Init();
    miNodes.push_back(std::move(tNode));
    return tAdded;
  }
  virtual void SetRelativePos(int aiPos) { miRelativePos = aiPos; }  // for a dormant seat alone
  virtual void SetPlayerUuid(std::int64_t aiUuid);
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(miRelativePos)); }
  void ShowNodeState();
  static void DressEmptySeat(const stage::Layout& aiLayout, const ThemeTables& aiThemeTables);  // captions

  using Handler = void (seatnode::*)(const EventData&);
  // Hand an event, or each of a type, to the node on show. miPlayerSelfObj can't show faces or a voice.
  void Forward(Handler aiHandler, const EventData& aiData, bool aiIsForSelf = true);
  void Route(EventType aiType, Handler aiHandler, bool aiIsForSelf = true);
  void RouteToOthers(EventType aiType, Handler aiHandler) { Route(aiType, aiHandler, false); }
  virtual void OnUpdateNodeState(const EventData&) { UpdateNodeState(); }  // the news for all seats
  virtual void OnSystemGamePush(const ChangedSeat& aiSeat);
  void OnUpdateNodeStateByUuid(const ChangedUser& aiUser);
  virtual void OnUpdateAllowBuyin(const ChangedUser& aiUser);

  seatnode* miPlayerOtherObj = nullptr;  // for another player
  seatnode* miPlayerSelfObj = nullptr;   // for the own one
  int miNodeState = LOCAL_PAG_NONE;      // that was drawn last

 private:
  Place PlaceOf(stage::Vec2 (seatnode::*aiPart)() const) const;
  void OnSitDownButton();

  int miRelativePos;
  int miSignPos = -1;
  std::int64_t miUuid = 0;
  std::vector<std::unique_ptr<seatnode>> miNodes;
  stage::Layout miVacancyPag;
  stage::Layout miSitDownPag;
};

}  // namespace tableclient
