// The hand state machine. The server tells of a hand faster than a table can show it. So its pushes wait here
// as states (roomstatebase.h): each has a snapshot, a new record of the room, and takes its time to play.
//
// A whole room is the server's answer with all that the table shows. It takes the place of what plays or
// waits, but a push that came before it may be newer. At the games with seats such a push plays again:
//
//     the client asks for the room      IsRoomUnderWay is true from now on
//     a push comes: Ann has folded      AddGameRoomState queues it, and keeps it in miPushesSinceAsked
//     the room comes: Ann has to act    ReconnectUpdate drops the push, and shows the room
//                                       PlayAgain queues the push once more: Ann folds
#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "comm/room/roomstatebase.h"

namespace tableclient {

class tabledesk;

class roomstatemgrbase {
 public:
  using Snapshot = roomstatebase::Snapshot;

  // When more than aiMostWaiting wait, only the newest is played.
  explicit roomstatemgrbase(tabledesk& aiDesk, std::size_t aiMostWaiting = SIZE_MAX)
      : miGameDesk(aiDesk), miMostWaiting(aiMostWaiting) {}
  virtual ~roomstatemgrbase() = default;

  void AddGameRoomState(std::shared_ptr<roomstatebase> aiState);  // a push: it waits for its turn
  // How many wait; the one that is being played is not counted.
  int GetGameRoomStateChangeListNum() const { return static_cast<int>(miGameRoomStateChangeList.size()); }
  bool IsPlaying() const { return miRoomStateObj || !miGameRoomStateChangeList.empty(); }
  void Update(float aiSeconds);  // in every frame

  static bool IsRoomUnderWay();                      // a whole room may come, for the first or a second time
  void ReconnectUpdate(const Snapshot& aiRoomInfo);  // it has come
  // ShowWholeRoom (wholeroom.h) calls this next. aiIsAhead: whether a push is newer than the room.
  void PlayAgain(const std::function<bool(const roomstatebase& aiState)>& aiIsAhead);
  void ClearGameRoomState();            // drops the state that is being played, and the events it has queued
  void ClearGameRoomStateChangeList();  // likewise, and drops the states that wait

  // The room record of the state that is being played, then those that wait. Each is or becomes the model's,
  // so a change of the room has to reach them all: see UpdateSeats and UpdateGameRoomBaseInfo of tabledeskof.
  void ForEachSnapshot(const std::function<void(const Snapshot& aiRoomInfo)>& aiWork) const;
  Snapshot GetLastSnapshot() const;  // of these; null: nothing plays or waits

  // An animation that the state being played may wait for has begun, or has ended.
  void AddAnimationNum(const AnimateData& aiData);
  void DelAnimationNum(const AnimateData& aiData);
  int GetAnimationNum() const { return miRoomStateObj ? miRoomStateObj->GetAnimationNum() : 0; }

  bool GetChangeGameState() const { return miChangeGameState; }  // dormant: IsStateChange of the last state
  int GetOldGameRoomGameState() const { return miOldGameRoomGameState; }  // dormant: the last that was shown
  void SetOldGameRoomGameState(int aiRoomState) { miOldGameRoomGameState = aiRoomState; }

 private:
  void LeaveState();
  void BeginNextState();
  void BlockageDisposal();                       // when too many wait, drops all but the newest
  void StateChange(const Snapshot& aiRoomInfo);  // the room model takes it at once, and the table redraws

  tabledesk& miGameDesk;
  const std::size_t miMostWaiting;
  std::deque<std::shared_ptr<roomstatebase>> miGameRoomStateChangeList;
  struct Pushed {
    std::int64_t miOrder;  // when it came: the higher, the later
    std::shared_ptr<roomstatebase> miState;
  };
  // For PlayAgain. As the room may come twice, they are kept until a push comes while no room is under way.
  std::vector<Pushed> miPushesSinceAsked;
  std::shared_ptr<roomstatebase> miRoomStateObj;  // none between two states
  bool miChangeGameState = false;
  int miOldGameRoomGameState = -1;
};

}  // namespace tableclient
