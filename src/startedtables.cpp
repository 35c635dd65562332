// A room may be awaited twice, and the open one too: the player goes back and forth before the answers come.
#include "startedtables.h"

#include <algorithm>
#include <iterator>

namespace tableclient {

void startedtables::Start(const Table& aiTable, const Table& aiOpen) {
  if (miAwaited.empty()) miOpen = aiOpen;
  miAwaited.push_back(aiTable);
}

void startedtables::Enter(std::int64_t aiRoomId) {
  // Of two starts of a room the last counts: the answer to the first may have been lost.
  const auto tAt = std::ranges::find(miAwaited.rbegin(), miAwaited.rend(), aiRoomId, &Table::miRoomId);
  if (tAt != miAwaited.rend()) {
    miOpen = *tAt;
    miAwaited.erase(miAwaited.begin(), tAt.base());
  } else if (miOpen.miRoomId != aiRoomId) {
    *this = {};
  }
}

void startedtables::Refuse(const Table& aiTable) {
  const auto tAt = std::ranges::find(miAwaited, &aiTable, [](const Table& aiOther) { return &aiOther; });
  if (tAt == miAwaited.end()) return;
  // Whoever was refused the way back to the open table stays there, not at the one that he turned back from.
  const bool tIsOpen = aiTable.miRoomId == miOpen.miRoomId;
  miAwaited.erase(tIsOpen ? miAwaited.begin() : tAt, std::next(tAt));
}

void startedtables::BeginAgain() {
  if (miAwaited.empty()) miAwaited.push_back(miOpen);
  if (GetCurrent().miRoomId == miOpen.miRoomId) miOpen = {};  // its desk has gone: it mustn't pass for open
}

const startedtables::Table* startedtables::GetAwaited() const {
  return GetCurrent().miRoomId == miOpen.miRoomId ? nullptr : &GetCurrent();
}

const startedtables::Table* startedtables::GetOldest() const {
  const auto tAt = std::ranges::find(miAwaited, GetCurrent().miGameType, &Table::miGameType);
  return tAt == miAwaited.end() ? nullptr : &*tAt;
}

}  // namespace tableclient
