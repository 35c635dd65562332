// The hand state machine as its desk sees it: a queue of room snapshots, played one after the other.
#pragma once

class roomstatemgrbase {
 public:
  virtual ~roomstatemgrbase() = default;
  virtual void Update(float aiSeconds) = 0;
  virtual void ClearGameRoomState() = 0;            // drops the state that is being played
  virtual void ClearGameRoomStateChangeList() = 0;  // and what waits behind it
};
