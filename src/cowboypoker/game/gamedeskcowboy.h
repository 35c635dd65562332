// One open cowboy table: it owns the room model, the screens, and the hand state machine, which plays the
// server's pushes. When the player turns the table, to landscape or back, a new desk takes its place. When
// only the window's size changes, the desk stays, and gets a new scene.
#pragma once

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
  // The room is over. While a result plays, or pushes wait, both only note that. Once all has played, the
  // hand state machine calls EndGame, also if it was TellEnd that had to wait.
  void EndGame() override;  // tells the player why, but leaves a bust bank to the scene, which tells of it
  void TellEnd();           // given: tells him in any case; of a bust bank the scene tells besides
  bool IsPlayingOut() const { return GetGameRoom()->miDelayMessageOverPag; }
  void SetEndReason(const char* aiTextKey) { miEndReasonKey = aiTextKey; }  // what the player is told

  // A whole room shows at once, a push plays after those that wait.
  using RoomInfo = std::shared_ptr<playercowboy::RoomInfo>;
  void TakeWholeRoom(const RoomInfo& aiRoom, std::int64_t aiAskedAt);  // the order of the client's request
  void TakePush(const cowboy::StateChange& aiPush);
  // The player turns the table, to landscape or back: returns the new desk, which shows the same.
  gamedeskcowboy& Turn() const;

  void AskForFirstChips();               // the own user has joined: if he has no chips, a dialog sells some
  void RemoveUser(std::int64_t aiUuid);  // who has left: from the room model, and from every push that waits
  void ShowTip(const char* aiTextKey);   // a short word over the table
  cowboy::roomstatemgr* GetRoomStateMgr() const {
    return static_cast<cowboy::roomstatemgr*>(miRoomStateMgr.get());
  }
  // What the server has said last of the own user: his chips, his bets, and whether he is in.
  cowboy::ownrecord miOwnRecord{*this};

 private:
  void GoOnFrom(const gamedeskcowboy& aiFormer);  // takes what that one knew beside the room's record
  bool EndIfPlayedOut();                          // false: something still has to play
  std::string GetBackdrop() const override { return cowboy::GetBackdropFile(cowboy::GetBackdrop()); }

  std::unique_ptr<buymgr> miCowboyBuyMgr;
  const char* miEndReasonKey = "STR_TEXT_ROOM_CLOSED";
};

}  // namespace tableclient
