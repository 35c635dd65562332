// One open cowboy table: it owns the room model, the screens, and the hand state machine, which plays the
// server's pushes. When the player turns the table, to landscape or back, a new desk takes its place.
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
  // The room is over: the player is told why. While a result or pushes have still to play, the table goes on,
  // and the hand state machine calls EndGame in each frame until the table has ended.
  void ShowRoomClosed() { End(/*aiIsToTell=*/true); }
  void EndGame() override {  // if the bank is bust, the table's scene tells the player, after an animation
    End(/*aiIsToTell=*/!GetGameRoom()->GetIsDealerBoom());
  }
  void SetEndReason(const char* aiTextKey) { miEndReasonKey = aiTextKey; }  // what the player is told then

  void AskForFirstChips();               // who has joined without any is asked to buy some
  void RemoveUser(std::int64_t aiUuid);  // who has left: from the table, and from every push that waits
  void ShowTip(const char* aiTextKey);
  cowboy::roomstatemgr* GetRoomStateMgr() const {
    return static_cast<cowboy::roomstatemgr*>(miRoomStateMgr.get());
  }
  // What the server has said last of the own user: his chips, his bets, and whether he is in.
  cowboy::ownrecord miOwnRecord{*this};
  // For a new desk, when the table turns: takes what the former one knew beside the room's record.
  void GoOnFrom(const gamedeskcowboy& aiFormer);

 private:
  void End(bool aiIsToTell);
  std::string GetBackdrop() const override { return cowboy::GetBackdropFile(cowboy::GetBackdrop()); }

  std::unique_ptr<buymgr> miCowboyBuyMgr;
  const char* miEndReasonKey = "STR_TEXT_ROOM_CLOSED";
};

}  // namespace tableclient
