// A desk is one open table. In every frame its event bus, screens and hand state machine run, in that order.
#pragma once

#include "comm/event/eventmgr.h"
#include "comm/room/gameroombase.h"
#include "comm/room/roomstatemgrbase.h"
#include "comm/screen/uimgrbase.h"

namespace tableclient {

class gamedeskbase {
 public:
  // The numbers of the game's own events begin at aiEventBase.
  explicit gamedeskbase(int aiEventBase) : miEventMgr(aiEventBase) {}
  virtual ~gamedeskbase() = default;
  virtual void Init() = 0;  // builds the room, the screens and the hand state machine, in this order
  virtual void OnExit();

  void SetGameRoomId(std::int64_t aiRoomId) { miGameRoomId = aiRoomId; }
  std::int64_t GetGameRoomId() const { return miGameRoomId; }
  gameroombase* GetGameRoom() const { return miGameRoom.get(); }
  EventMgr& GetEventMgr() { return miEventMgr; }
  uimgrbase* GetUiMgr() const { return miUiMgr.get(); }
  roomstatemgrbase* GetRoomStateMgr() const { return miRoomStateMgr.get(); }

  void Update(float aiSeconds);
  virtual void FitView() {}            // the view has another size, or lies the other way
  virtual void ResetGameRoomInfo() {}  // asks the server for the whole room again
  virtual void ShopToGame() {}         // the player came back from the shop

  int miChildrenCount = 0;  // dormant: the number of the desk's page, which multideskscenepag sets

 protected:
  std::int64_t miGameRoomId = 0;
  std::unique_ptr<gameroombase> miGameRoom;
  EventMgr miEventMgr;
  std::unique_ptr<uimgrbase> miUiMgr;
  std::unique_ptr<roomstatemgrbase> miRoomStateMgr;
  int miTransitionCount = 0;  // given: the frames for which a new desk still rests on Android
};

}  // namespace tableclient
