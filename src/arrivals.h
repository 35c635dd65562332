// How the player comes to a table. The host starts it, and asks the server to let him in. The table is
// awaited until the answer comes; meanwhile the last one stays open. Then
//
//   he is let in      a desk is made for the table, and the one of the last table closes
//   he is refused     he goes back to the table before: that is still open, or still awaited
//   an error comes    the table is opened anew, but only once, and no more when it has opened
//
// The host may start further tables before an answer comes, also the same or the open one again. The table
// that was started last is the current one: packets go to its game, and its language, club and view count. If
// an earlier one lets the player in meanwhile, it shows until the current one does.
//
// An answer may be lost, as while the app is in the background. So the client then asks for the awaited
// table's room itself (GameDeskMgr::GetAllGameRoomInfo). That answer, too, lets the player in or refuses him.
#pragma once

#include <cstdint>
#include <map>
#include <vector>

namespace tableclient {

class arrivals {
 public:
  struct Table {
    int miGameType = 0;
    int miLanguage = 0;
    std::int64_t miRoomId = 0;
    std::int64_t miClubId = 0;
  };

  void Start(const Table& aiTable);
  const Table* GetAwaited() const;  // the current table, as long as it has no desk; null: none is awaited

  void OnEntered(std::int64_t aiRoomId);  // the player is let in, perhaps where he was already
  void OnEntryRefused();                  // the answer to the host's request; it doesn't name the table
  void OnEntryMissed();                   // that answer, whatever it said, came while the app was away
  void OnRoomRefused();                   // the answer to the client's, for the awaited table's room
  // The open desk is that room's from now on. Also for tables that the host hasn't started, as when a notice
  // or a tournament leads the player there.
  void SetOpen(std::int64_t aiRoomId);
  void Forget() { *this = {}; }  // all tables close

  void Update();                               // in every frame
  void OnError();                              // a callback or a frame has failed
  void AllowRetry() { miIsRetryLeft = true; }  // the current table opens or turns: see OnError

 private:
  void TakeUpCurrent();  // its game hears the packets, and the screen turns as it needs
  void BeginCurrent();   // the same for a table that has yet to open: drops the old one's packets and lists
  void GoBack();         // to the table that is current after a refusal
  void GiveUp();         // the only table that is awaited: the app gets the screen back

  // OnEntryRefused can only count, as such an answer names no table:       miTables   miAnswersDue
  //   Start            while O is open, for A and B of one game            O A B      2
  //   OnEntryRefused   for A or for B: the client asks for B's room        O A B      1
  //   OnRoomRefused    for B: the client asks for A's room                 O A        1
  //   OnEntryRefused   for the other one: the player goes back to O        O          0
  //   or OnEntered     for A, as the first refusal was B's                 A          0
  std::vector<Table> miTables;      // the open one, if there is one; then what was started since
  std::map<int, int> miAnswersDue;  // by game: how many of the host's requests to enter are still unanswered
  int miAnswersMissed = 0;          // so many of them won't come
  // The only table's room was refused. But the client may have asked before the server let the player in, so
  // until this time (steady milliseconds) the answer to entering may still come. 0: no such wait.
  std::int64_t miGiveUpAt = 0;
  bool miIsRetryLeft = false;
};

}  // namespace tableclient
