// One state of a hand: a snapshot of the room, which the table takes its time to show. It becomes the room
// model's record when the state ends, at the cowboy table when it begins. The state machine
// (roomstatemgrbase.h) enters each, asks in every frame whether it is over, and ends it.
#pragma once

#include "comm/event/eventdata.h"

namespace tableclient {

class roomstatebase {
 public:
  using Snapshot = std::shared_ptr<google::protobuf::Message>;
  struct Length {
    int miMilliseconds = 0;
    bool miUntilAnimationsEnd = false;  // the time is then the longest that the state waits for them
  };

  roomstatebase(AnimateData aiAnimateData, Length aiLength)
      : miAnimateData(aiAnimateData), miLength(aiLength) {}
  virtual ~roomstatebase() = default;

  virtual Snapshot GetSnapshot() const = 0;
  void Enter();
  virtual void OnExit() = 0;
  bool IsOver() const;

  // Only animations of this room and kind of state count: one that began in another may end late.
  void AddAnimationNum(const AnimateData& aiData);
  void DelAnimationNum(const AnimateData& aiData);
  int GetAnimationNum() const { return miAnimationNum; }
  void ClearAnimationNum() { miAnimationNum = 0; }  // before the state is played again

  int GetRoomStateType() const { return miAnimateData.miRoomStateType; }
  // True: this snapshot takes the hand to another state. False: only news within a state; at stud always.
  virtual bool IsStateChange() const { return false; }

 protected:
  virtual void OnEnter() {}

  const AnimateData miAnimateData;  // goes out with every animation that the state starts

 private:
  bool IsOwn(const AnimateData& aiData) const;

  const Length miLength;
  std::int64_t miProtectBeginTime = 0;
  int miAnimationNum = 0;
};

}  // namespace tableclient
