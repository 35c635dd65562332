// Which table is open, and which ones the host has started since. Each of those is awaited until its answer
// says that it was entered or refused. Until then the open one stays, though the last start is current: its
// game takes the packets, in its language and view.
//
//                open   awaited   current
//   Start(7)     -      7         7
//   Enter(7)     7      -         7
//   Start(8)     7      8         8
//   Refuse(8)    7      -         7
//
// - When the answer to the last start is lost, its table stays awaited. GameDeskMgr::GetAllGameRoomInfo, as
//   after a reconnection, asks for the room of that one, and the answer says the same.
// - When the stage goes back to the app, all that was started is forgotten.
#pragma once

#include <cstdint>
#include <vector>

namespace tableclient {

class startedtables {
 public:
  struct Table {
    int miGameType = 0;
    int miLanguage = 0;
    std::int64_t miRoomId = 0;  // 0: there is none
    std::int64_t miClubId = 0;
  };

  void Start(const Table& aiTable, const Table& aiOpen);  // aiOpen counts only while nothing is awaited
  // What was started before it is forgotten, what was started after it still awaited. A room that was never
  // started, as a server may open one, ends all that is known here: the next Start says what is open.
  void Enter(std::int64_t aiRoomId);
  void Refuse(const Table& aiTable);  // itself, as GetAwaited or GetOldest gave it: no copy
  void BeginAgain();                  // the current one is awaited once more: an error broke its opening

  const Table& GetCurrent() const { return miAwaited.empty() ? miOpen : miAwaited.back(); }
  const Table* GetAwaited() const;  // the current one; null once it is open
  // The oldest that the current game awaits; null: none. When entering is refused, the answer names no table,
  // but probably means this one: answers keep the order of the starts, and only those of the current game are
  // heard. But one may have been lost, so Hub::OnTableRefused decides.
  const Table* GetOldest() const;

 private:
  Table miOpen;
  std::vector<Table> miAwaited;  // the oldest first; a player may have gone back to the open one
};

}  // namespace tableclient
