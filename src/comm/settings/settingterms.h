// What a game's settings dialog differs in.
#pragma once

#include <cstddef>
#include <optional>

#include "comm/desk/roomrequests.h"

namespace tableclient {

struct SettingTerms {
  std::optional<std::size_t> miTitleBytes;  // two titles longer than this together shrink
  bool miLocksApprovalOnCredit = true;      // the creator of a credit room can't switch the approval
  bool miInvites = true;                    // the creator can call friends to the free seats
  // The creator's requests.
  void (*miSetBuyinControl)(const gameroombase& aiRoom, bool aiIsOn) = nullptr;
  void (*miPause)(const gameroombase& aiRoom) = nullptr;
  void (*miDismiss)(const gameroombase& aiRoom) = nullptr;
};

// The games' requests have the same fields, each in a message of its own.
template <class Request, int Command>
void SendBuyinControl(const gameroombase& aiRoom, bool aiIsOn) {
  auto tRequest = RequestOfRoom<Request>(aiRoom);
  tRequest.set_bbuyincontrol(aiIsOn);
  SendPacket(Command, tRequest);
}

template <class Request, int Command>
void SendDismiss(const gameroombase& aiRoom) {
  SendOfRoom<Request>(Command, aiRoom);
}

}  // namespace tableclient
