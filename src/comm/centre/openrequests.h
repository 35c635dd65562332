// What the client has asked of the servers and not been told yet. One record serves every game: it stands
// where packets arrive, and outlives a desk that is built anew.
//
// A request is open until something tells what came of it:
// - its answer, whatever that says;
// - the own seat, or other news that leave no doubt;
// - a whole room that was asked for so much later that it has to show it.
// In doubt it stays open: that costs seconds, and to ask twice may cost chips. While a request is open, no
// screen sends another one of its kind, and none asks the player for what the answer may make needless:
//
//   if (IsUnanswered(Asked::Purchase)) return;  // the chips are on their way
#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>

namespace TavorinCommon_pb {
class Package;
}

namespace tableclient {

class tableroombase;

// What a table acts on, whatever the game calls it.
enum class Asked {
  Room,      // the whole of it
  Seat,      // to sit down, or to join
  Purchase,  // of chips
  StandUp,
  GiveUp,    // a forced purchase: no answer comes, only the seat tells
  Bet,       // at the cowboy table
  Decision,  // in a hand: an ante, a raise, a fold, placed cards
  Time,      // more of it for a decision
  Bill,      // the last one, of a table that has closed
  Balance,   // of league coins
  Hand,      // to review it
  Notes,     // on another player
  Mute,      // of the chat
  Queue,     // for the bank at the cowboy table: to join it, or to leave it
  Other
};

class openrequests {
 public:
  using Order = std::int64_t;  // a place among all that went out: what is newer is higher
  // What the sender will want to know of its request.
  struct Subject {
    std::int64_t miId = 0;     // the club that is named, or the other player
    std::int64_t miChips = 0;  // of the own seat, once a purchase has been paid
  };
  struct Request {
    int miCommand = 0;
    std::int64_t miSeqNo = 0;  // 0: over the socket
    std::string miBytes = {};
    Subject miSubject = {};
    // The rest is filled in here.
    Asked miKind = Asked::Other;
    Order miOrder = 0;
    std::int64_t miTime = 0;
    std::int64_t miRoomId = 0;  // of the table that was open
    bool miIsOpen = true;
    bool miIsAnswered = false;  // or nobody waits any more for its answer
    bool HasPaid(std::int64_t aiStack) const { return miSubject.miChips > 0 && aiStack >= miSubject.miChips; }
  };

  void Add(Request aiRequest);  // it goes out now
  void BeginTable();            // the host asks for the room by itself: what it gets is as old as this
  bool IsOfThisTable(Order aiMoment) const { return aiMoment > miEntry.miOrder; }
  Order TakeMoment() { return ++miLastOrder; }  // what goes out from now on is newer

  // What tells what came of requests.
  void Answer(const TavorinCommon_pb::Package& aiPackage, bool aiIsTaken);  // comes before it is handled
  void TakeRoom();            // the answer at hand is a whole room
  void Settle(Asked aiWhat);  // other news leave no doubt
  void SettleEarlier();       // the answer at hand counts for what went out before it about the same
  void Update();              // the own seat; and asks for the room, or the last bill, when an answer is late
  void Lose();                // the socket was cut, and with it went the answers that it still had to bring

  bool Has(Asked aiWhat) const;  // an open one
  bool IsRoomNeeded() const;     // there are some that the next room will tell of
  const Request* GetLast(Asked aiWhat) const;  // open or not; null: none
  const Request* GetLastOpen(Asked aiWhat, std::int64_t aiId) const;  // about that
  // What asked the player for chips before he has bought some is out of date.
  void NotePurchase() { miPurchasedAt = TakeMoment(); }
  bool HasPurchasedSince(Order aiMoment) const { return miPurchasedAt > aiMoment; }

  // The answer at hand is as old as its request. One that nobody has asked for here is as old as the table.
  const Request& GetRequest() const { return miRequest; }
  Order GetOrder() const { return miRequest.miOrder; }
  bool IsAsked() const { return miRequest.miCommand != 0; }
  bool HasLater(Asked aiWhat) const;                // such a request has gone out since
  bool IsOvertakenBy(Asked aiWhat) const;           // and has been answered before
  bool IsLikeLast() const { return miIsLikeLast; }  // of its command: it may be that one once more

 private:
  static constexpr std::int64_t LONGEST_ANSWER = 5000;  // milliseconds

  Request* Find(const TavorinCommon_pb::Package& aiAnswer);
  std::int64_t GetLongest(const Request& aiRequest) const;
  void ReadSeat(const tableroombase& aiRoom);
  void Forget(std::int64_t aiUntil);

  std::deque<Request> miRequests;  // the oldest first; what is closed stays for a while
  Order miLastOrder = 0;
  Order miPurchasedAt = 0;
  Request miEntry;                           // the host's own, for the table
  Request miRequest;                         // that the packet at hand answers
  bool miIsLikeLast = false;                 // the packet at hand
  std::map<int, std::string> miLastBodies;   // by command
  std::int64_t miPatience = LONGEST_ANSWER;  // with a late answer; longer each time that it ends
};

bool IsUnanswered(Asked aiWhat);
openrequests::Order TakeMoment();

}  // namespace tableclient
