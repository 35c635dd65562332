// One open cowboy table. When the player turns it, a new one takes its place.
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
  // Both tell the player that the room is over, but only after a result and pushes that have still to play.
  // Where the bank is bust, EndGame leaves the telling to the scene.
  void EndGame() override { End(!GetGameRoom()->GetIsDealerBoom()); }
  void ShowRoomClosed() { End(/*aiIsToTell=*/true); }
  void SetEndReason(const char* aiTextKey) { miEndReasonKey = aiTextKey; }  // if it isn't merely closed
  void AskForFirstChips();               // who has joined without any is asked to buy some
  void RemoveUser(std::int64_t aiUuid);  // who has left: from the table, and from every push that waits
  void ShowTip(const char* aiTextKey);
  cowboy::roomstatemgr* GetRoomStateMgr() const {
    return static_cast<cowboy::roomstatemgr*>(miRoomStateMgr.get());
  }
  // The protocol centre shows it each record of the room before the table takes that.
  cowboy::ownrecord miOwnRecord{*this};
  // The table that turning has made takes over what the former one knew beside the room's record.
  void GoOnFrom(const gamedeskcowboy& aiFormer);

 private:
  void End(bool aiIsToTell);
  std::string GetBackdrop() const override { return cowboy::GetBackdropFile(cowboy::GetBackdrop()); }

  std::unique_ptr<buymgr> miCowboyBuyMgr;
  const char* miEndReasonKey = "STR_TEXT_ROOM_CLOSED";
};

}  // namespace tableclient
