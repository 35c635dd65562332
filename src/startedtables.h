// Which table is open, and which ones the host has started since. A start waits for its answer: the table is
// entered or refused. Until then the open table stays open, but the last start is the current one: the
// packets go to its game, and its language and view count.
//
//                    open   starts   current
//   Start(7)         -      7        7
//   Enter(7)         7      -        7
//   Start(8)         7      8        8
//   RefuseCurrent()  7      -        7
//
// - If the last start's answer is lost, GameDeskMgr::GetAllGameRoomInfo asks for that table's room instead.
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

  // Its miRoomId is 0 if no table is open or started, and after a server has opened one by itself.
  const Table& GetCurrent() const { return miStarts.empty() ? miOpen : miStarts.back(); }
  const Table* GetAwaited() const { return IsCurrentOpen() ? nullptr : &GetCurrent(); }

  // aiOpen: the open table, with the hub's present game, language and club. Those are the open table's only
  // as long as no start waits, so later starts don't take it.
  void Start(const Table& aiTable, const Table& aiOpen) {
    if (miStarts.empty()) miOpen = aiOpen;
    miStarts.push_back(aiTable);
  }

  // What was started before it is forgotten, what was started after it still waits.
  void Enter(std::int64_t aiRoomId) {
    // Of two starts of a room the last counts: the answer to the first may have been lost.
    const auto tAt = std::ranges::find(miStarts.rbegin(), miStarts.rend(), aiRoomId, &Table::miRoomId);
    if (tAt != miStarts.rend()) {
      miOpen = *tAt;
      miStarts.erase(miStarts.begin(), tAt.base());
    } else if (miOpen.miRoomId != aiRoomId) {
      *this = {};  // a server has opened it by itself: the next Start says what is open
    }
  }

  // An error broke the opening of the current table, and its desk has gone: the table is awaited once more.
  void BeginAgain() {
    if (miStarts.empty()) miStarts.push_back(miOpen);  // it had been entered already
    if (IsCurrentOpen()) miOpen = {};                  // it is open no more
  }

  void RefuseCurrent() { miStarts.pop_back(); }  // the awaited one: there has to be one

  // A refusal to enter doesn't name its table. It is one of the current game, as no other's answers are
  // heard, and of these probably the oldest start, as answers keep the order.
  int CountStarts() const {  // of the current game
    return static_cast<int>(std::ranges::count(miStarts, GetCurrent().miGameType, &Table::miGameType));
  }
  void RefuseOldest() {  // of the current game; CountStarts() has to be above 0
    const auto tRefused = std::ranges::find(miStarts, GetCurrent().miGameType, &Table::miGameType);
    // Table 7 is open. The player starts 8, of another game, then 7 again. If the server refuses 7, he still
    // stays there, as it is open. The start of 8 is forgotten, too: else 8 would now be the current table.
    const bool tStaysAtOpen = tRefused->miRoomId == miOpen.miRoomId;
    miStarts.erase(tStaysAtOpen ? miStarts.begin() : tRefused, std::next(tRefused));
  }

 private:
  bool IsCurrentOpen() const { return GetCurrent().miRoomId == miOpen.miRoomId; }

  Table miOpen;
  std::vector<Table> miStarts;  // that wait for an answer, the oldest first
};

}  // namespace tableclient
