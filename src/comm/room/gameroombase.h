// The room model's common ground: the own user, and what the desk manager asks of every game's room.
#pragma once

#include <memory>

#include "comm/room/seatfacts.h"

namespace google::protobuf {
class Message;
}

namespace tableclient {

// A fold that a hold'em player has chosen, and that isn't sent yet: its effect is still being shown.
struct DelayFold {
  int miGameActType = 0;
  std::int64_t miStacks = 0;
  std::int64_t miBettingID = 0;
};

class gameroombase : public virtual seatfacts {  // virtual: a room model also has them from seatlist
 public:
  virtual void OnExit() {}  // given: called when the desk closes, though no room overrides it

  std::int64_t GetUuid() const { return GetSelfUuid(); }
  void SetUuid(std::int64_t) {}  // dormant: requests go out in the name of the host's user alone
  void SetGameRoomId(std::int64_t aiRoomId) { miGameRoomId = aiRoomId; }
  std::int64_t GetGameRoomId() const { return miGameRoomId; }

  // Stores the room record of the game's own schema; one of another schema is refused.
  virtual bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) = 0;
  // Whether the user holds a seat. (At hold'em GetStateStandby leaves out those who only watch from theirs.)
  virtual bool GetIsInCurDesk(UserId aiUuid = {}) const { return GetStateStandby(aiUuid); }
  virtual bool GetIsLeagueID() const = 0;  // given name: the room belongs to a league
  // The room's first record is stored, or a tournament moved the desk to another table.
  virtual void OnNewTable() {}

  // Only hold'em rooms override these, and cowboy rooms the last one.
  virtual bool IsTournamentTable() const { return false; }
  virtual std::optional<DelayFold> GetDelayFoldData() const { return std::nullopt; }
  virtual void SetDelayFoldData(std::optional<DelayFold>) {}
  virtual void EmptyWinOddsDataList() {}  // the odds at an all-in, when the app comes back to the front
  virtual void SetBuywayPag(const std::string& /*aiPagName*/) {}  // the buy-in dialog that was opened last

 protected:
  std::int64_t miGameRoomId = 0;
};

}  // namespace tableclient
