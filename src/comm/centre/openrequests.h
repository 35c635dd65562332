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
#include <optional>
#include <string>
#include <vector>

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
  Notes,     // on another player
  Mute,      // of the chat
  Queue,     // for the bank at the cowboy table: to join it, or to leave it
  Other
};

class openrequests {
 public:
  using Order = std::int64_t;  // a request's place among all that went out
  struct Subject {
    std::int64_t miId = 0;     // the club that pays, the turn that is decided, or whatever the sender wants to know
    std::int64_t miChips = 0;  // that the own seat has once they are bought
  };
  struct Request {
    int miCommand = 0;
    std::int64_t miSeqNo = 0;  // 0: over the socket
    std::string miBytes = {};
    Subject miSubject = {};
    Asked miKind = Asked::Other;
    Order miOrder = 0;
    std::int64_t miTime = 0;
    std::int64_t miRoomId = 0;  // of the table that was open
    bool miIsOpen = true;
    bool miIsAnswered = false;  // or its answer won't come any more
    // Whether a purchase's chips are among those.
    bool IsIn(std::int64_t aiStack) const { return miSubject.miChips > 0 && aiStack >= miSubject.miChips; }
  };

  void Add(Request aiRequest);  // goes out now
  // The host is about to ask for its room: what it gets is as old as this.
  void BeginTable();
  bool IsOfThisTable(Order aiMoment) const { return aiMoment > miEntry.miOrder; }
  Order TakeMoment() { return ++miLastOrder; }  // what goes out from now on is newer

  // What tells.
  void Answer(const TavorinCommon_pb::Package& aiPackage, bool aiIsTaken);  // comes before it is handled
  void TakeRoom();              // the answer at hand is a whole room
  void Settle(Asked aiWhat);    // other news tell what came of it
  void NotePurchase() { miPurchasedAt = TakeMoment(); }  // one has succeeded
  void Lose();                  // the socket was cut, and with it went the answers that it still had to bring
  void Update();                // asks for the room when an answer is late, or for a closed one's final bill

  // What is open.
  bool Has(Asked aiWhat) const;
  bool IsRoomNeeded() const;                                 // it will show what came of something
  std::vector<std::string> GetAwaited(int aiCommand) const;  // each as it was serialized, the oldest first
  const Request* GetLast(Asked aiWhat, std::optional<std::int64_t> aiAbout = {}) const;  // open or not
  bool HasPurchasedSince(Order aiMoment) const { return miPurchasedAt > aiMoment; }

  // The answer at hand is as old as its request; one that nobody asked for here, as the table.
  const Request& GetRequest() const { return miRequest; }
  Order GetOrder() const { return miRequest.miOrder; }
  bool IsAsked() const { return miRequest.miCommand != 0; }
  bool HasLater(Asked aiWhat) const;       // such a request has gone out since, whatever came of it
  bool IsOvertakenBy(Asked aiWhat) const;  // and has been answered
  bool IsLikeLast() const { return miIsLikeLast; }  // of its command: it may be that one once more

 private:
  static constexpr std::int64_t LONGEST_ANSWER = 5000;  // milliseconds

  Request* Find(const TavorinCommon_pb::Package& aiAnswer);
  std::int64_t GetLongest(const Request& aiRequest) const;
  void ReadSeat(const tableroombase& aiRoom);
  void Forget(std::int64_t aiUntil);

  std::deque<Request> miRequests;  // the oldest first; what is closed stays for a while
  Order miLastOrder = 0;
  Request miEntry;    // the host's own
  Request miRequest;  // that the packet at hand answers
  Order miPurchasedAt = 0;
  std::int64_t miPatience = LONGEST_ANSWER;  // for one that is late; more each time that it ends
  std::map<int, std::string> miLastBodies;  // by command
  bool miIsLikeLast = false;
};

bool IsUnanswered(Asked aiWhat);
openrequests::Order TakeMoment();

}  // namespace tableclient
