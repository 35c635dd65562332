// What the client has asked of the servers, and doesn't know the outcome of yet. One list serves every game:
// it stands where packets arrive, and outlives a desk. When the answer to sitting down gets lost, say:
//
//   the request goes out    it is open: IsUnsettled(Asked::Seat), so no screen sends another one
//   five seconds pass       the client asks for the whole room, and then more and more seldom until it comes
//   the room comes          it shows whether the player has the seat: the request is settled
//
// In doubt a request stays open: to wait costs seconds, with a slow wallet half a minute; to ask twice,
// chips.
#pragma once

#include <algorithm>
#include <cstdint>
#include <deque>
#include <map>
#include <string>

namespace TavorinCommon_pb {
class Package;
}

namespace tableclient {

// What hangs on a request: who sends it says so. The groups stand together: the code compares by order.
enum class Asked {
  // The client asks for these until they come.
  Room,  // the whole one
  Bill,  // the last one, of a table that has closed
  // A whole room shows what came of these.
  Seat,      // to sit down, or to join
  Purchase,  // of chips
  StandUp,
  Bet,       // at the cowboy table
  Decision,  // in a hand: an ante, a raise, a fold, placed cards
  Time,      // more of it for a decision
  // The own seat shows this one, which has no answer.
  GiveUp,  // to decline demanded chips at pineapple
  // Only the answer shows these. When that is late, the request ends, and the player may ask again.
  Application,  // to a club, for league coins
  Hand,         // to review it
  Notes,        // on another player
  Mute,         // of the chat
  Queue,        // for the bank at the cowboy table: to join it, or to leave it
  Table,        // to enter another one, which a notice has named: the answer says nothing of the open one
  Freely        // it may go out again at any time, or the screen that sends it sees to it that it doesn't
};

class openrequests {
 public:
  static constexpr std::int64_t LONGEST_ANSWER = 5000;  // milliseconds; then it is late
  using Order = std::int64_t;  // of one counter, which dates what goes out and what comes in
  struct Request {
    int miCommand = 0;
    Asked miKind = Asked::Freely;
    std::int64_t miSeqNo = 0;  // 0: over the socket
    std::string miBytes = {};
    std::int64_t miAbout = 0;  // a club, another player, another table or a turn; 0: nothing of these
    // The rest is filled in here.
    Order miOrder = 0;
    std::int64_t miTime = 0;
    std::int64_t miRoomId = 0;
    // Open: the client doesn't know yet what came of it. Expected: its answer may still come.
    //   open and expected       it has just gone out
    //   open, not expected      the answer was lost, or didn't say: other news will
    //   expected, not open      other news have said it. Its answer isn't to count for the next request
    //   neither                 all is known
    bool miIsOpen = true;
    bool miIsExpected = true;
    bool miIsAnswered = false;  // if its answer comes again, that isn't news
  };

  // The request that a message answers, as it stood before; for a push, as if asked for at the table's entry.
  struct Answered : Request {
    bool miIsLikeLast = false;  // the message has the same body as the last of its command: perhaps a repeat
    bool IsAsked() const { return miCommand != 0; }
    bool IsFirstAnswer() const { return IsAsked() && !miIsAnswered; }
  };

  // What goes out.
  void Add(Request aiRequest);
  Order NextOrder() { return ++miLastOrder; }  // what goes out from now on is newer
  // The host asks to enter that room: what comes counts as asked for now. If refused, the open table goes on.
  void BeginTable(std::int64_t aiRoomId);
  bool IsSinceEntry(Order aiOrder) const;  // always, if another table is open than the entered one
  bool HasAskedSinceEntry() const;         // the client itself, for the room, because the table didn't open
  void Update();                           // in every frame: asks again for what is late

  // What comes in, and what that says of requests. Each message comes here first. If nobody takes an answer,
  // as while another game's table is awaited, its request stays open.
  Answered Answer(const TavorinCommon_pb::Package& aiPackage, bool aiIsTaken);
  void SettleByRoom(const Answered& aiRoom);      // a whole room has come, and shows what came of others
  void Reopen(const Answered& aiRequest);         // its answer says nothing: as open as before that
  void Settle(Asked aiWhat);                      // all of that kind at this table: other news leave no doubt
  void SettleEarlier(const Answered& aiRequest);  // older ones of its kind, about the same
  // The connection was lost, or the app away: the socket's answers won't come any more, but for purchases'.
  enum class Loss { Connection, Background };
  void Lose(Loss aiLoss);

  // What screens and handlers have to know.
  bool IsUnsettled(Asked aiWhat) const;        // one of that kind is open
  bool IsRoomNeeded() const;                   // some are open that a room would settle
  const Request* GetLast(Asked aiWhat) const;  // at this table, open or not; null: none
  const Request* GetLastOpen(Asked aiWhat, std::int64_t aiAbout) const;  // at any table
  bool HasLater(Asked aiWhat, const Answered& aiRequest) const;  // one of that kind has gone out since
  // Of all whole rooms that have come, the one that was asked for last: when that was.
  Order GetRoomOrder() const { return miRoomOrder; }

 private:
  Request* Find(const TavorinCommon_pb::Package& aiAnswer);
  bool IsShownBy(const Answered& aiRoom, const Request& aiRequest) const;
  // How late answers have been: half of the patience, as that doubles when one is missed.
  std::int64_t GetLongestDelay() const { return std::max(LONGEST_ANSWER, miPatience / 2); }
  void StopWaiting();
  void ForgetTable();
  void AskIfLate();

  std::deque<Request> miRequests;  // the oldest first; what is settled stays for a while
  Order miLastOrder = 0;
  Order miRoomOrder = 0;
  Request miEntry;                           // the host's own, for the table
  std::map<int, std::size_t> miLastBodies;   // their hashes, by command
  std::int64_t miPatience = LONGEST_ANSWER;  // until the client asks for the room; then it doubles
};

openrequests& GetOpenRequests();
bool IsUnsettled(Asked aiWhat);
openrequests::Order NextOrder();

}  // namespace tableclient
