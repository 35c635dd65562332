// What the client has asked of the servers and not been told yet. One record serves every game: it stands
// where packets arrive, and outlives a desk that is built anew.
//
// A request is unanswered until its answer comes, success or error, or a whole room that was asked for after
// it; chips bought over HTTP, and the queue for the bank, wait for their answer alone, while it may still
// come. As long as something is unanswered, no screen acts on a picture of the table that lacks it:
//
//   if (IsUnanswered(Asked::Purchase)) return;  // the chips are on their way
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace TavorinCommon_pb {
class Package;
}

namespace tableclient {

// What a table acts on, whatever the game calls it.
enum class Asked {
  Room,      // the whole of it
  Seat,      // to sit down, or to join
  Purchase,  // of chips
  StandUp,
  Bet,       // at the cowboy table
  Decision,  // in a hand: an ante, a raise, a fold, placed cards
  Time,      // more of it for a decision
  Queue,     // for the bank at the cowboy table: to join it, or to leave it
  Other
};

class openrequests {
 public:
  // The order is the request's place among all that went out.
  using Order = std::int64_t;

  void AddSocket(int aiCommand) { Add(aiCommand, 0, {}); }
  void AddHttp(int aiCommand, std::int64_t aiSeqNo, std::string aiBytes) {
    Add(aiCommand, aiSeqNo, std::move(aiBytes));
  }
  void BeginTable() { miTableBegin = TakeMoment(); }  // the host is about to ask for its room
  bool IsOfThisTable(Order aiMoment) const { return aiMoment > miTableBegin; }
  void Lose();    // the socket was cut, and with it went the answers that it still had to bring
  void Update();  // asks for the room again when an answer is overdue, or for a closed one's final bill

  bool Has(Asked aiWhat) const;
  bool IsRoomNeeded() const;  // something is unanswered that the next room will show
  // The HTTP requests of a command whose answers are awaited, the oldest first: each as it was serialized.
  std::vector<std::string> GetAwaited(int aiCommand) const;
  // The answer at hand stands also for the earlier requests of the command that are meant.
  void AnswerEarlier(int aiCommand, const std::function<bool(const std::string& aiBytes)>& aiIsMeant);
  // It is known what came of it, whatever the answers will say.
  void Foresee(Asked aiWhat);
  Order TakeMoment() { return ++miLastOrder; }  // a place of its own: what goes out from now on is newer

  // A packet is about to be handled. HTTP answers are known by their sequence number, those of the socket by
  // their command, the oldest request first.
  void Answer(const TavorinCommon_pb::Package& aiPackage);
  void Miss(const TavorinCommon_pb::Package& aiPackage);  // has come, but nobody takes it
  // Of the answer at hand: of two answers the one with the higher order is newer, whatever the channel. What
  // the host asked for itself is as old as the table.
  Order GetOrder() const { return miOrder; }
  struct Asking {
    std::string miBytes;    // over HTTP
    bool miIsOpen = false;  // nothing had told yet what came of it
  };
  static const Asking& GetRequest();  // that the answer at hand is for
  bool IsAsked() const { return miOrder != miTableBegin; }  // by this client
  // Of the table that was open when it was asked for. Where it wasn't, of the one that is open.
  std::int64_t GetRoomId() const;
  bool IsOvertakenBy(Asked aiWhat) const;  // a later request of that kind has been answered before
  // Such a request has gone out since, whatever came of it.
  bool HasLater(int aiCommand) const;
  bool HasLater(Asked aiWhat) const;
  void TakeRoom();  // it is the whole room, in which all that was asked before it shows

 private:
  enum class State {
    Open,
    Lost,
    Foreseen,  // still to come, but it tells nothing: a room like the last one, chips of a seat that was left
    Shown,
    Answered
  };
  struct Request {
    int miCommand;
    std::int64_t miSeqNo;  // 0: over the socket
    Order miOrder;
    std::int64_t miRoomId;  // of the table that was open
    std::int64_t miTime;
    std::string miBytes;  // over HTTP
    State miState = State::Open;
    bool IsUnanswered() const { return miState == State::Open || miState == State::Lost; }
    bool IsToCome() const { return miState == State::Open || miState == State::Foreseen; }
    bool IsAwaited() const;  // over HTTP, whatever a room has shown
    void Lose();             // its answer won't come any more
    void Foresee();          // its answer tells nothing any more
  };
  void Add(int aiCommand, std::int64_t aiSeqNo, std::string aiBytes);
  template <class Meant>
  bool AnyLater(const Meant& aiIsMeant) const;  // than the request that the answer at hand is for
  Request* Find(const TavorinCommon_pb::Package& aiAnswer);  // that it answers
  bool IsTooEarlyFor(const Request& aiRoom) const;
  bool IsBillOverdue() const;

  std::deque<Request> miRequests;  // the oldest first; what was answered stays for a while
  Order miLastOrder = 0;
  Order miTableBegin = 0;
  Order miOrder = 0;       // of the request that the packet at hand answers
  std::string miLastRoom;  // over the socket, as it came
};

bool IsUnanswered(Asked aiWhat);
openrequests::Order TakeMoment();

}  // namespace tableclient
