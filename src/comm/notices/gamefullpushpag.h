// The notice that a table of the same game has filled and is ready to play, with a button that leads there. A
// game names its push:
//
//   struct Terms {
//     using Push = ...;                              // an element of its room push
//     static const auto& Table(const Push& aiPush);  // the base info of the room that is full
//     static constexpr auto GetRoomId = ...;         // the getter of the room's id in that info
//   };
#pragma once

#include "comm/notices/pushlistpag.h"

namespace tableclient {

template <class Terms>
class gamefullpushpag final : public pushlistpag {
 public:
  explicit gamefullpushpag(gamedeskbase& aiDesk)
      : pushlistpag(aiDesk, GameOf(aiDesk), "GAMEFULLPUSHNODE", "GAMEFULLPUSHCHILDNODE") {}

 private:
  std::optional<Notice> Read(const RoomNotice& aiRspData) const override {
    const auto tPush = std::dynamic_pointer_cast<const typename Terms::Push>(aiRspData.miData);
    if (!tPush) return std::nullopt;
    const auto& tTable = Terms::Table(*tPush);
    // Given: where the push lacks the table's name, the button does nothing.
    return Notice{.miTitle = tTable.sroomname(),
                  .miText = "MTT_START_FULL_TABLE_PUSH_TEXT",
                  .miCaption = "MTT_START_PUSH_BACK",
                  .lGameRoomID = tTable.has_sroomname() ? (tTable.*Terms::GetRoomId)() : 0,
                  .miEnter = [this, tPush] { OnSendBackFullGameProtocal(*tPush); }};
  }
  void OnSendBackFullGameProtocal(const typename Terms::Push& aiPush) const {
    miGameDesk.GetRequests().EnterRoom((Terms::Table(aiPush).*Terms::GetRoomId)(), aiPush.lclubid(),
                                       aiPush.sclubname());
  }
};

}  // namespace tableclient
