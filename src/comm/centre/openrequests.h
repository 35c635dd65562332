// What the client has asked of the servers, and doesn't know the outcome of yet. One list serves every game:
// it stands where packets arrive, and outlives a desk.
//
// A request is open until something tells what came of it, which settles it. Until then no screen sends again
// what would cost something twice. Mostly the answer tells. Here that gets lost, and a whole room tells:
//
//   0 s   the request goes out, and is open: IsUnsettled(Asked::Seat)
//   5 s   its answer is late: the client asks for the whole room; if none comes, again at 15, 35 and 75 s
//   6 s   the room comes, and shows whether the player has the seat: the request is settled
//
// A whole room settles all requests that are surely older, also those of which it shows nothing, as a note on
// another player, or a seat at another table: their answers would have come by then, so they are lost, and
// the player may ask again. In doubt a request stays open: to wait costs seconds, to ask twice costs chips.
//
// An answer is expected as long as it may still come. Over the socket it names no request, and counts for
// the oldest of its command that expects one. Most requests are both open and expected, or neither; but:
//
//   open, not expected   the answer was lost with the connection, or didn't say: a whole room will tell
//   expected, not open   a room was quicker: the answer isn't to be taken for the next request's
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

// What a request is for: who sends it says so. By its group the client acts when the answer is late.
enum class Asked {
  // The client asks again, until an answer comes.
  Room,  // the whole one
  Bill,  // the last one, of a table that has closed
  // The client asks for the whole room, which shows what came of these.
  Seat,      // to sit down, or to join
  Purchase,  // of chips
  StandUp,
  Bet,       // at the cowboy table
  Decision,  // in a hand: an ante, a raise, a fold, placed cards
  Time,      // more of it for a decision
  // The client does nothing: this one has no answer, and is settled when the own seat shows it.
  GiveUp,  // to decline demanded chips at pineapple
  // The request counts as settled, and the player may ask again: only the answer would have told.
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
    std::int64_t miSeqNo = 0;  // the host's number for an HTTP request; 0: over the socket
    std::string miBytes = {};  // the message itself, for answers that don't repeat what was asked
    std::int64_t miAbout = 0;  // a club, another player, another table or a turn; 0: nothing of these
    // The rest is filled in here.
    Order miOrder = 0;
    std::int64_t miTime = 0;
    std::int64_t miRoomId = 0;
    bool miIsOpen = true;       // false: settled
    bool miIsExpected = true;   // its answer may still come, or a slow wallet still pay
    bool miIsAnswered = false;  // a handler has taken its answer: if that comes again, it isn't news
    bool miIsAccepted = false;  // and that answer had no error
  };

  // The request that a message answers, as it stood before that. A push has none, and counts as asked for at
  // BeginTable: so the answer to any later request is newer.
  struct Answered : Request {
    bool miIsLikeLast = false;  // the message has the same body as the last of its command: perhaps a repeat
    bool IsAsked() const { return miCommand != 0; }                      // no push
    bool IsFirstAnswer() const { return IsAsked() && !miIsAnswered; }    // and not the same answer once more
    bool IsOfFormerVisit() const { return !IsAsked() && miSeqNo != 0; }  // asked for, and forgotten since
    // An answer over the socket names no request, and counts for the oldest that expects one. For example:
    //   the player buys chips                    the answer gets lost
    //   his seat waits for the creator's word    so the server has accepted the purchase: that settles it
    //   he buys again, and an answer comes       it counts for the first purchase, but is the second's
    bool MayBeOfLaterRequest() const { return miSeqNo == 0 && !miIsOpen && miIsExpected; }
  };

  // What goes out.
  void Add(Request aiRequest);
  Order NextOrder() { return ++miLastOrder; }  // what goes out from now on is newer
  void Update();                               // in every frame: sees to what is late
  // The entry: the host asks to enter that room. If refused, the open table goes on.
  void BeginTable(std::int64_t aiRoomId);
  // Whether a push of that moment belongs to this visit to the open table, and not to a former one. If the
  // last entry was to another table, nobody can tell: then it counts as one of this visit.
  bool IsSinceEntry(Order aiOrder) const;

  // What comes in comes here first, and settles the request that it answers; not if no handler takes it.
  Answered Answer(const TavorinCommon_pb::Package& aiPackage, bool aiIsTaken);
  void Accept(const Answered& aiRequest);         // its answer has no error
  void SettleByRoom(const Answered& aiRoom);      // a whole room has come: all that are surely older
  void Reopen(const Answered& aiRequest);         // its answer says nothing: as open as before that
  void Settle(Asked aiWhat);                      // all of that kind at this table: other news leave no doubt
  void SettleEarlier(const Answered& aiRequest);  // older ones of its kind, about the same
  // The connection was lost, or the app away: the socket's earlier answers won't come, except to purchases.
  enum class Loss { Connection, Background };
  void Lose(Loss aiLoss);

  // What screens and handlers have to know.
  bool IsUnsettled(Asked aiWhat) const;        // one of that kind is open
  bool IsRoomNeeded() const;                   // one is open for which the client asks for the whole room
  const Request* GetLast(Asked aiWhat) const;  // at this table, open or not; null: none
  const Request* GetLastOpen(Asked aiWhat, std::int64_t aiAbout) const;  // at any table
  bool HasLater(Asked aiWhat, const Answered& aiRequest) const;  // one of that kind has gone out since
  Order GetRoomOrder() const { return miRoomOrder; }  // when the newest room that has come was asked for

 private:
  Request* Find(const TavorinCommon_pb::Package& aiAnswer);
  bool IsSurelyShown(const Request& aiRequest, const Answered& aiRoom) const;
  static void StopWaiting(Request& aiRequest);
  void StopWaitingForWallet(Request& aiPurchase);
  void AskIfLate();  // for the room, or a closed table's bill
  void ForgetTable();

  std::deque<Request> miRequests;  // the oldest first; what is settled stays for a while
  Order miLastOrder = 0;
  Order miRoomOrder = 0;
  Request miEntry;                          // the host's last one, to enter a table
  std::map<int, std::size_t> miLastBodies;  // the hash of the last answer's body, by command
  // How long the client waits for an answer until it asks for the room: after each question twice as long.
  // It is short again once answers are in time, a connection or table is new, or a slow wallet's time is up.
  std::int64_t miPatience = LONGEST_ANSWER;
  void ResetPatience() { miPatience = LONGEST_ANSWER; }
};

openrequests& GetOpenRequests();
bool IsUnsettled(Asked aiWhat);
openrequests::Order NextOrder();

}  // namespace tableclient
