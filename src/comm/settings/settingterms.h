// What a game's settings dialog differs in. Whether it offers the invitation is up to its creator's layout.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>

#include "net/send.h"

struct SettingTerms {
  std::optional<std::size_t> miTitleBytes;  // two titles longer than this together shrink
  bool miLocksApprovalOnCredit = true;      // the creator of a credit room can't switch the approval
  // The creator's requests, each for a user and a room.
  void (*miSetBuyinControl)(std::int64_t aiUuid, std::int64_t aiRoomId, bool aiIsOn) = nullptr;
  void (*miPause)(std::int64_t aiUuid, std::int64_t aiRoomId) = nullptr;
  void (*miDismiss)(std::int64_t aiUuid, std::int64_t aiRoomId) = nullptr;
};

// The games' requests have the same fields, each in a message of its own.
template <class Request>
Request CreatorsRequest(std::int64_t aiUuid, std::int64_t aiRoomId) {
  Request tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_lgameroomid(aiRoomId);
  return tRequest;
}

template <class Request, int Command>
void SendBuyinControl(std::int64_t aiUuid, std::int64_t aiRoomId, bool aiIsOn) {
  auto tRequest = CreatorsRequest<Request>(aiUuid, aiRoomId);
  tRequest.set_bbuyincontrol(aiIsOn);
  SendPacket(Command, tRequest);
}

template <class Request, int Command>
void SendPause(std::int64_t aiUuid, std::int64_t aiRoomId) {
  auto tRequest = CreatorsRequest<Request>(aiUuid, aiRoomId);
  tRequest.set_bpausegame(1);
  SendPacket(Command, tRequest);
}

template <class Request, int Command>
void SendDismiss(std::int64_t aiUuid, std::int64_t aiRoomId) {
  SendPacket(Command, CreatorsRequest<Request>(aiUuid, aiRoomId));
}
