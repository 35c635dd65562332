// The notice that a table of the same game is full. A game names its messages:
//
//   struct Terms {
//     using Push = ...;     // an element of its room push
//     using Request = ...;  // that enters a room
//     static constexpr int Command = ...;
//     static const auto& Table(const Push& aiPush);  // the base info of the room that it names
//     static constexpr auto GetRoomId = ..., SetRoomId = ...;  // of that base info, and of the request
//   };
#pragma once

#include "comm/notices/pushlistpag.h"
#include "net/send.h"

template <class Terms>
class gamefullpushpag final : public pushlistpag {
 public:
  explicit gamefullpushpag(gamedeskbase& aiDesk)
      : pushlistpag(aiDesk, nullptr, "GAMEFULLPUSHNODE", "GAMEFULLPUSHCHILDNODE") {}

 private:
  std::optional<Notice> Read(const google::protobuf::Message& aiPush) const override {
    const auto* tPush = dynamic_cast<const typename Terms::Push*>(&aiPush);
    if (!tPush) return std::nullopt;
    const auto& tTable = Terms::Table(*tPush);
    const std::int64_t tRoomId = tTable.has_sroomname() ? (tTable.*Terms::GetRoomId)() : 0;
    typename Terms::Request tRequest;
    tRequest.set_uuid(miGameRoom.GetUuid());
    (tRequest.*Terms::SetRoomId)(tRoomId);
    tRequest.set_lclubid(tPush->lclubid());
    tRequest.set_sclubname(tPush->sclubname());
    return Notice{.miTitle = tTable.sroomname(), .lGameRoomID = tRoomId, .miEnter = [tRequest] {
                    SendPacket(Terms::Command, tRequest);
                  }};
  }
};
