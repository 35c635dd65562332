// What a game's info cards and its editor of aliases and tags differ in.
#pragma once

#include <cstdint>
#include <optional>

#include "comm/desk/roomrequests.h"

namespace tableclient {

struct InfoCardTerms {
  // How many milliseconds the ID is held before it is copied; none: it can't be.
  std::optional<std::int64_t> miOtherHoldTime;
  std::optional<std::int64_t> miOwnHoldTime;
  std::optional<std::int64_t> miFaceItemTime = {};  // milliseconds that must lie between two throws
  bool miHasHeadFrame = true;
  bool miHonoursKickRight = false;  // those whom the host lets kick get the creator's buttons too
  // Whether the stand-up button is enabled, before the server's answer about the player and after it.
  bool (*miCanStandUp)(const tableroombase& aiRoom, bool aiIsAnswered) = nullptr;
  void (*miForceStandUp)(const gameroombase& aiRoom, std::int64_t aiTarget) = nullptr;
  std::optional<int> miUnsavedTagEvent = {};  // the editor sends it with an InputText when it closes
};

// The games' requests have the same fields, each in a message of its own.
template <class Request, int Command>
void SendForceStandUp(const gameroombase& aiRoom, std::int64_t aiTarget) {
  auto tRequest = RequestOfRoom<Request>(aiRoom);
  tRequest.set_lforcestandupuuid(aiTarget);
  SendPacket(Command, tRequest);
}

}  // namespace tableclient
