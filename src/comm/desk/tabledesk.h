// A desk is one open table, with its room model, event bus and screens. tabledesk is what the desks of all
// games share: the frame and the first screens in it, the dialogs for chips, and the room's end.
#pragma once

#include <functional>

#include "comm/desk/gamedeskbase.h"
#include "comm/requests/tablerequests.h"
#include "comm/room/tableroombase.h"
#include "comm/theme/themetables.h"

namespace tableclient {

class gamedeskmain;

// What shared code has to know of a game.
struct TableGame {
  int miEventBase = 0;               // see comm/event/events.h
  std::string miPrefix;              // of its own screens' names: "crb" makes "crbmainscenepag"
  const ThemeTables& miThemeTables;  // its texts, pictures and layouts
  bool miWaitsForAnswers = false;    // a loading page lies over the table while some answers are awaited

  // The number that a shared event has at this game. On its own desk's bus GAME_MSG_... finds that by itself.
  // But a screen that may open at another game's table, as stud's rules page at the cowboy table, asks here.
  int GameEvent(GAME_MSG_TYPE_ENUM aiEvent) const { return miEventBase + aiEvent; }
  std::string PagName(std::string_view aiName) const { return miPrefix + std::string(aiName); }
  // The module of a layout that each game has: "MAINSCENE" is found under "SCREENDEF_UI_CRB_MAINSCENE".
  const std::string& LayoutModule(std::string_view aiName) const;
};

class tabledesk : public gamedeskbase {
 public:
  explicit tabledesk(const TableGame& aiGame);
  ~tabledesk() override;
  void Init() override;  // after the game has built its members
  void OnExit() override;
  void FitView() override;
  void ResetGameRoomInfo() override { GetRequests().AskForRoom(); }
  void ShopToGame() override;  // the player is back from the app's shop

  // The room has closed: asks for the final bill, whose answer opens the statistics. If states of the hand
  // wait as that news comes, the hand state machine calls this once all have played.
  virtual void EndGame();
  // Who buys no chips, or is refused them, stands up; unless some came since aiAskedAt, or are on their way.
  void GiveSeatBack(tableroombase::Order aiAskedAt) const;
  // Queues the buy-in dialog, which opens if it is still due then. BUY_TYPE_CLOSE_ALL closes any instead.
  void NextOpenBuyin(BUY_TYPE aiKind);

  // Tells the player that others are away, if they are and the player isn't.
  enum class When { Now, NextFrame };  // given: pineapple's answers open the notice at once
  void WaitForOthers(When aiWhen = When::NextFrame);
  // Queues a short word over the table, under one of the game's small icons. The cowboy table shows no icon.
  void ShowWeakTips(std::string_view aiIcon, const std::string& aiText);

  const TableGame& GetGame() const { return miGame; }
  const ThemeTables& GetThemeTables() const { return miGame.miThemeTables; }
  std::string PagName(std::string_view aiName) const { return miGame.PagName(aiName); }
  const std::string& LayoutModule(std::string_view aiName) const { return miGame.LayoutModule(aiName); }
  tableroombase* GetGameRoom() const { return static_cast<tableroombase*>(miGameRoom.get()); }
  tablerequests& GetRequests() const { return *miRequests; }

  // A message to the player may have a way out: what follows once he has read it, as "purchase refused" gives
  // his seat back. Each gets the next number as its message opens, and only the last one is followed.
  int miLastWayOut = 0;
  void CancelWayOut() { ++miLastWayOut; }  // a message that is open now will only close

 protected:
  virtual void OpenFirstPags();  // once the frame is there
  virtual std::string GetBackdrop() const { return GetThemeTables().Text("MAINSCENE_BG_IMAGE"); }

  std::unique_ptr<tablerequests> miRequests;  // made by the game, after its room

 private:
  void OnFrameworkPag(const EventData& aiData);
  void OnUpdateUserBaseInfo(const ChangedUser& aiUser);

  const TableGame& miGame;
  std::unique_ptr<gamedeskmain> miGameDeskMain;  // the frame; none until the scene root asks for it
};

// The same with the game's own room model.
template <class Room>
class tabledeskof : public tabledesk {
 public:
  using tabledesk::tabledesk;
  Room* GetGameRoom() const { return static_cast<Room*>(miGameRoom.get()); }

  // What changes at a seat, or in the room's base info, has to change in the room model's record and in every
  // snapshot: a newer record, which takes its place when a state of the hand ends, and would undo the change.
  //
  //   tDesk->UpdateSeats([&](auto& aiSeats) { aiSeats.UpdateUserInfoByPos(tPos, tUserInfo); });
  void UpdateSeats(const std::function<void(typename Room::Seats& aiSeats)>& aiChange) {
    aiChange(*GetGameRoom());
    ForEachSnapshot([&](std::shared_ptr<typename Room::RoomInfo> aiRoomInfo) {
      typename Room::Seats tSeats(std::move(aiRoomInfo));
      aiChange(tSeats);
    });
  }
  // What the update names changes, the rest stays.
  void UpdateGameRoomBaseInfo(const typename Room::BaseInfo& aiUpdate) {
    GetGameRoom()->SetGameRoomBaseInfo(aiUpdate);
    ForEachSnapshot([&](const std::shared_ptr<typename Room::RoomInfo>& aiRoomInfo) {
      if (Room::Records::HasBase(*aiRoomInfo)) Room::Records::Base(*aiRoomInfo).MergeFrom(aiUpdate);
    });
  }

 private:
  template <class Work>
  void ForEachSnapshot(const Work& aiWork) {
    if (!miRoomStateMgr) return;
    miRoomStateMgr->ForEachSnapshot([&](const roomstatemgrbase::Snapshot& aiSnapshot) {
      auto tRoomInfo = std::dynamic_pointer_cast<typename Room::RoomInfo>(aiSnapshot);
      if (tRoomInfo) aiWork(std::move(tRoomInfo));
    });
  }
};

}  // namespace tableclient
