// The hand state machine. The server tells of a hand faster than a table can show it: its snapshots of the
// room wait here and are played one at a time, each for as long as its state takes.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "comm/room/roomstatebase.h"

namespace tableclient {

class tabledesk;

class roomstatemgrbase {
 public:
  using Snapshot = roomstatebase::Snapshot;

  // When more snapshots wait than a game can bear, it jumps to the newest.
  explicit roomstatemgrbase(tabledesk& aiDesk, std::size_t aiMostWaiting = SIZE_MAX)
      : miGameDesk(aiDesk), miMostWaiting(aiMostWaiting) {}
  virtual ~roomstatemgrbase() = default;

  void AddGameRoomState(std::shared_ptr<roomstatebase> aiState);  // a push: it waits for its turn
  // How many wait; the one that is being played is not counted.
  int GetGameRoomStateChangeListNum() const { return static_cast<int>(miGameRoomStateChangeList.size()); }
  bool IsPlaying() const { return miRoomStateObj || !miGameRoomStateChangeList.empty(); }
  void Update(float aiSeconds);

  void StateChange(const Snapshot& aiRoomInfo);      // the room model takes it at once, and the table redraws
  void ReconnectUpdate(const Snapshot& aiRoomInfo);  // drops all that plays or waits, then does the same
  // A whole room is on its way, or was asked for in the last ten seconds: its answer may come once more.
  static bool IsRoomUnderWay();
  // After ReconnectUpdate, whose room may be older than some pushes: queues those again that are ahead of it.
  void PlayAgain(const std::function<bool(const roomstatebase& aiState)>& aiIsAhead);
  void ClearGameRoomState();            // drops the state that is being played, and what it was about to show
  void ClearGameRoomStateChangeList();  // likewise, and drops the states that wait

  // The room record of the state that is being played, then those that wait. Each is or becomes the model's,
  // so a change of the room has to reach them all: see UpdateSeats and UpdateGameRoomBaseInfo of tabledeskof.
  void ForEachSnapshot(const std::function<void(const Snapshot& aiRoomInfo)>& aiWork) const;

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
  void BlockageDisposal();

  tabledesk& miGameDesk;
  const std::size_t miMostWaiting;
  std::deque<std::shared_ptr<roomstatebase>> miGameRoomStateChangeList;
  struct Pushed {
    std::int64_t miOrder;  // see openrequests
    std::shared_ptr<roomstatebase> miState;
  };
  // The pushes since a whole room was asked for. They play as they come, until the room does and drops them;
  // then PlayAgain queues those that the room lacks. They are kept after that, as the room may come twice.
  std::vector<Pushed> miPushesSinceAsked;
  std::shared_ptr<roomstatebase> miRoomStateObj;  // none between two states
  bool miChangeGameState = false;
  int miOldGameRoomGameState = -1;
};

}  // namespace tableclient
