// The hand state machine as its desk sees it: a queue of room snapshots, played one after the other.
#pragma once

#include <functional>
#include <memory>

namespace google::protobuf {
class Message;
}
struct AnimateData;

class roomstatemgrbase {
 public:
  virtual ~roomstatemgrbase() = default;
  virtual void Update(float aiSeconds) = 0;
  virtual void ClearGameRoomState() = 0;            // drops the state that is being played
  virtual void ClearGameRoomStateChangeList() = 0;  // and what waits behind it

  // The room record of the state that is being played, then those that wait. Each becomes the room model's
  // record when its state ends, so what changes in the room meanwhile has to change in all of them: see
  // tabledeskof::UpdateSeats.
  using Snapshot = std::shared_ptr<google::protobuf::Message>;
  virtual void ForEachSnapshot(const std::function<void(const Snapshot& aiRoomInfo)>&) {}

  // An animation that the state being played may wait for has begun, or has ended.
  virtual void AddAnimationNum(const AnimateData&) {}
  virtual void DelAnimationNum(const AnimateData&) {}
};
