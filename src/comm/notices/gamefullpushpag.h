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

namespace tableclient {

template <class Terms>
class gamefullpushpag final : public pushlistpag {
 public:
  explicit gamefullpushpag(gamedeskbase& aiDesk)
      : pushlistpag(aiDesk, nullptr, "GAMEFULLPUSHNODE", "GAMEFULLPUSHCHILDNODE") {}

 private:
  std::optional<Notice> Read(const RoomNotice& aiRspData) const override {
    const auto tPush = std::dynamic_pointer_cast<const typename Terms::Push>(aiRspData.miData);
    if (!tPush) return std::nullopt;
    const auto& tTable = Terms::Table(*tPush);
    return Notice{.miTitle = tTable.sroomname(),
                  .lGameRoomID = tTable.has_sroomname() ? (tTable.*Terms::GetRoomId)() : 0,
                  .miEnter = [this, tPush] { OnSendBackFullGameProtocal(*tPush); }};
  }
  void OnSendBackFullGameProtocal(const typename Terms::Push& aiPush) const {
    typename Terms::Request tRequest;
    tRequest.set_uuid(miGameRoom.GetUuid());
    (tRequest.*Terms::SetRoomId)((Terms::Table(aiPush).*Terms::GetRoomId)());
    tRequest.set_lclubid(aiPush.lclubid());
    tRequest.set_sclubname(aiPush.sclubname());
    SendPacket(Terms::Command, tRequest);
  }
};

}  // namespace tableclient
