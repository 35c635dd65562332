// One open cowboy table. Turning it makes a new one.
#pragma once

#include <memory>

#include "comm/buyin/buymgr.h"
#include "comm/desk/tabledesk.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/ownrecord.h"
#include "cowboypoker/game/roomstate/roomstatemgr.h"

namespace tableclient {

class gamedeskcowboy final : public tabledeskof<gameroomcowboy> {
 public:
  gamedeskcowboy();
  void Init() override;
  // True while a result is still to play, or pushes wait: the hand state machine then calls EndGame later.
  bool DeferEnd();
  void EndGame() override;  // says that the room is closed, unless the scene tells of a bust bank
  void ShowRoomClosed(const char* aiReasonKey = nullptr);  // without one: the last that was given
  cowboy::roomstatemgr* GetRoomStateMgr() const {
    return static_cast<cowboy::roomstatemgr*>(miRoomStateMgr.get());
  }
  // The protocol centre shows it each record of the room before the table takes that.
  cowboy::ownrecord miOwnRecord{*this};
  tableroombase::Order miShownAt = 0;  // when the newest push came, or the newest room was asked for
  // The table that turning has made takes over these, and what the former room knew beside its record.
  void GoOnFrom(const gamedeskcowboy& aiFormer);

 private:
  std::string GetBackdrop() const override { return cowboy::GetBackdropFile(cowboy::GetBackdrop()); }

  std::unique_ptr<buymgr> miCowboyBuyMgr;
  const char* miEndReasonKey = "STR_TEXT_ROOM_CLOSED";
};

}  // namespace tableclient
