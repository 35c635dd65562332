// One open cowboy table. When the player turns it, to landscape or back, a new desk takes its place.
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
  // The room is over. ShowRoomClosed tells the player. EndGame does so too, unless the bank is bust: that the
  // scene tells, after an animation. While a result or pushes have still to play, both only take a note, by
  // which the hand state machine calls EndGame in each frame until they have played.
  void ShowRoomClosed() { End(/*aiIsToTell=*/true); }
  void EndGame() override { End(/*aiIsToTell=*/!GetGameRoom()->GetIsDealerBoom()); }
  void SetEndReason(const char* aiTextKey) { miEndReasonKey = aiTextKey; }  // if it isn't merely closed
  void AskForFirstChips();               // who has joined without any is asked to buy some
  void RemoveUser(std::int64_t aiUuid);  // who has left: from the table, and from every push that waits
  void ShowTip(const char* aiTextKey);
  cowboy::roomstatemgr* GetRoomStateMgr() const {
    return static_cast<cowboy::roomstatemgr*>(miRoomStateMgr.get());
  }
  // The newest that the server has said of the own user. An older record of the room gets that put into it.
  cowboy::ownrecord miOwnRecord{*this};
  // On the new desk, when the table has turned: takes over what the former knew beside the room's record.
  void GoOnFrom(const gamedeskcowboy& aiFormer);

 private:
  void End(bool aiIsToTell);
  std::string GetBackdrop() const override { return cowboy::GetBackdropFile(cowboy::GetBackdrop()); }

  std::unique_ptr<buymgr> miCowboyBuyMgr;
  const char* miEndReasonKey = "STR_TEXT_ROOM_CLOSED";
};

}  // namespace tableclient
