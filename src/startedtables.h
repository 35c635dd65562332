// The Hub's list of tables: which one is open, and which ones the host has started since. A started table
// waits until the server lets the player in (Enter) or refuses him; until then the open table stays open. The
// table that was started last is the current one: packets go to its game, and its language and view count.
//
//                    open   starts   current   awaited
//   Start(7)         -      7        7         7
//   Enter(7)         7      -        7         -
//   Start(8)         7      8        8         8
//   RefuseCurrent()  7      -        7         -
//   BeginAgain()     -      7        7         7         opening it has failed
//
// - If the server's answer is lost, GameDeskMgr::GetAllGameRoomInfo asks for the awaited table's room.
// - A player may go back and forth before answers come: a room may wait twice, and the open one too.
#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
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

  // miRoomId is 0 if no table is open or started, or if a server has opened one that the host hadn't started.
  const Table& GetCurrent() const { return miStarts.empty() ? miOpen : miStarts.back(); }
  const Table* GetAwaited() const {  // the current table, as long as it isn't open; null: none
    return GetCurrent().miRoomId == miOpen.miRoomId ? nullptr : &GetCurrent();
  }

  bool HasStarts() const { return !miStarts.empty(); }  // at least one waits for an answer
  // Only if !HasStarts(). The Hub tells the open table, as Enter keeps none that the host hadn't started.
  void SetOpen(const Table& aiOpen) { miOpen = aiOpen; }
  void Start(const Table& aiTable) { miStarts.push_back(aiTable); }

  // The player is in that room. Tables that were started before it are forgotten, later ones still wait.
  void Enter(std::int64_t aiRoomId) {
    // Of two starts of a room the last counts: the answer to the first may have been lost.
    const auto tAt = std::ranges::find(miStarts.rbegin(), miStarts.rend(), aiRoomId, &Table::miRoomId);
    if (tAt != miStarts.rend()) {
      miOpen = *tAt;
      miStarts.erase(miStarts.begin(), tAt.base());
    } else if (miOpen.miRoomId != aiRoomId) {
      // The host hadn't started that room, as when a notice at the open table led there. So nothing tells
      // which starts are older than this entry: all are forgotten.
      *this = {};
    }
  }

  // An error broke the opening of the current table, and its desk has gone: the table is awaited once more.
  void BeginAgain() {
    if (GetAwaited()) return;                          // it hadn't been entered yet
    if (miStarts.empty()) miStarts.push_back(miOpen);  // else the host has started the open table again
    miOpen = {};
  }

  void RefuseCurrent() { miStarts.pop_back(); }  // only if GetAwaited() gives a table

  // A refusal to let the player in doesn't name the table. It is one of the current game, as only that game's
  // answers are heard, and probably the one that was started first, as answers keep their order.
  int CountStarts() const {  // of the current game
    return static_cast<int>(std::ranges::count(miStarts, GetCurrent().miGameType, &Table::miGameType));
  }
  void RefuseOldest() {  // of the current game; only if HasStarts()
    const auto tRefused = std::ranges::find(miStarts, GetCurrent().miGameType, &Table::miGameType);
    if (tRefused->miRoomId != miOpen.miRoomId) {
      miStarts.erase(tRefused);
    } else {
      // Table 7 is open. The player has started 8, of another game, then 7 again. The server refuses 7, but
      // he stays there, as it is open. So the start of 8 goes, too: else 8 would now be the current table.
      miStarts.erase(miStarts.begin(), std::next(tRefused));
    }
  }

 private:
  Table miOpen;
  std::vector<Table> miStarts;  // that wait for an answer, the oldest first
};

}  // namespace tableclient
