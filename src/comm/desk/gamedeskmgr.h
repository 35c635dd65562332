// The open desks by room id. Given for any number of them, though a new one takes the place of every other.
#pragma once

#include <map>

#include "comm/desk/gamedeskbase.h"

namespace tableclient {

struct NewDesk {  // the names of its members are given
  std::int64_t aiGameRoomId = 0;
  std::shared_ptr<google::protobuf::Message> aiGameRoomInfo;  // of the enter answer
  std::int64_t aiMttGameRoomId = 0;  // hold'em: the tournament, 0 for a table of its own
};

class GameDeskMgr {
 public:
  using Desks = std::map<std::int64_t, std::shared_ptr<gamedeskbase>>;

  // None for a game that the client does not have. An open desk of that room is returned as it is.
  gamedeskbase* CreateGameDesk(int aiGameType, const NewDesk& aiData);
  // A tournament moves its player to another table: the desk stays, its room changes.
  gamedeskbase* ChangeMTTGameRoomIDSocietyGameRoomId(
      std::int64_t aiMttGameRoomId, std::int64_t aiNewRoomId,
      const std::shared_ptr<google::protobuf::Message>& aiRoomInfo);
  void RemoveGameDesk(std::int64_t aiRoomId);
  void RemoveALLGameDesk();

  gamedeskbase* GetGameDesk(std::int64_t aiRoomId) const;
  gamedeskbase* GetGameDeskFromMTTGameRoomId(std::int64_t aiMttGameRoomId) const;
  const Desks& GetAllGameDesk() const { return miDeskList; }  // dormant
  std::int64_t GetCurGameRoomId() const;  // of the open table, not of one that is awaited; 0: none
  bool GetIsExitAllGameRoom() const { return miDeskList.empty(); }
  int OnGetIsSitDown() const;  // for the host; 1: the user has a seat at every open table, or none is open
  void OnCloseComment();       // dormant: closes the host's comment box, where comments are on

  void Update(float aiSeconds);
  void FitView();
  void SendEventToAllGameDesk(Event&& aiEvent);
  void SendEventToAppointGameDesk(std::int64_t aiRoomId, Event aiEvent);
  void ShopToGame();  // the player came back from the shop

  // Asks the server anew for the room of the table that is awaited, or else of every open desk.
  void GetAllGameRoomInfo();
  // What the app's background and foreground ask of every open desk.
  void SendAllDelayFoldData();  // the folds that hold'em players have chosen, and that are not sent yet
  void SetDelayFoldData();      // forgets them
  void EmptyWinOddsDataList();
  void ClearAllGameRoomStateChangeList();  // drops the hand state that is being played, and those that wait
  void ClearAllGameRoomState();            // dormant: drops the first alone
  void NotifyClubBuyinMsg();               // at league tables, for hold'em's screens, which an app would add

 private:
  template <class Work>
  void ForEachDesk(Work aiWork);

  Desks miDeskList;
  std::map<std::int64_t, std::int64_t> miMttDeskList;  // tournament to room
  int miZOrder = 100;  // given: puts a desk that is entered again in front, though it is the only one
};

}  // namespace tableclient
