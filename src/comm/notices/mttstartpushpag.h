// Notices from hold'em: a tournament is about to start or was cancelled, a table is full and ready to play.
#pragma once

#include "comm/notices/pushlistpag.h"

namespace tableclient {

class mttstartpushpag final : public pushlistpag {
 public:
  explicit mttstartpushpag(gamedeskbase& aiDesk) : mttstartpushpag(aiDesk, GameOf(aiDesk)) {}
  // The cowboy table has no layouts and texts for these notices, and gives Caribbean stud as aiGame.
  mttstartpushpag(gamedeskbase& aiDesk, const TableGame& aiGame)
      : pushlistpag(aiDesk, aiGame, "MTT_STARTPUSHNODE", "MTT_STARTPUSHCHILDNODE") {}

 private:
  std::optional<Notice> Read(const RoomNotice& aiRspData) const override;
  std::optional<Notice> ReadTournament(const google::protobuf::Message* aiPush) const;
  std::optional<Notice> ReadFullTable(const google::protobuf::Message* aiPush) const;
};

}  // namespace tableclient
