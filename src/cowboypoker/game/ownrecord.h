// The own user's record at a cowboy table: whether he is in, his chips, and his accepted bets. Every record
// of the room holds one: that on show, and those of the pushes that wait to be played. What the server has
// written of him last goes into all of them at once, so the table shows it at once. For that the protocol
// centre brings here each push, whole room and answer that tells of him.
//
// What comes last need not have been written last, as an answer may overtake a push:
//
//   the server writes    a push: he has 1000      the answer to his bet: 900, and a bet of 100
//   the client gets      the answer: 900          the push: 1000, which mustn't undo the bet
//
// Such a push is outdated. TakePush finds that out, and corrects the push before it is queued. It is harder
// to tell when he leaves, and perhaps joins again, within one moment of the game (hand, state, all bets):
//
//   the server writes    push A: in    answer: he has left    push B: out    answer: he is in    push C: in
//   the client gets      the first answer, then A and B: A is outdated, and B confirms that he has left
//               or       both answers, then A, B and C: A looks like C, so all three count as outdated
//
// So a push that agrees can confirm that he has joined or left once, but not that he has done both. Then only
// the first push from a later moment than the answers tells whether he is in, as that one is surely newer.
#pragma once

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient {

class gamedeskcowboy;

namespace cowboy {

class ownrecord {
 public:
  using RoomInfo = std::shared_ptr<playercowboy::RoomInfo>;
  using Order = std::int64_t;  // numbers all that goes out and comes in: the higher, the later

  explicit ownrecord(gamedeskcowboy& aiDesk) : miDesk(aiDesk) {}
  void GoOnFrom(const ownrecord& aiOld) { miMemory = aiOld.miMemory; }  // as the player turns the table

  // Call these before the table takes a push or a whole room: they correct what is outdated in it.
  bool TakePush(const RoomInfo& aiPush);                   // false: it was outdated
  void TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt);  // the table then begins anew from that room
  // For a whole room that the table doesn't take, as pushes have led further: it may still have news of him.
  void TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  bool TakeAnswer(const RoomInfo& aiAnswer);  // to joining, buying or betting; false: it lacks his record
  void TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt);  // from an answer about the bank
  void LeaveByAnswer();                                                // he has asked to stand up
  void LeaveByPush();                                                  // the server has made him stand up

 private:
  void BeginFrom(const RoomInfo& aiRoom, Order aiAskedAt);  // a whole room that is newer than all answers
  // For an answer or a whole room, before it changes the records, by which this sees whether he has joined or
  // left: whether he is in by it, and up to which moment it may have overtaken pushes.
  void NoteAnswer(bool aiIsIn, const Moment& aiLastOvertaken);
  void Spread(const playercowboy& aiNews);  // into all room records but those that have more
  void TakeOut();                           // of all room records

  gamedeskcowboy& miDesk;
  struct Memory {
    Order miHeardAt = 0;     // for whole rooms: those that were asked for before this may lack news of him
    Moment miLastOvertaken;  // for pushes: answers may have overtaken those up to this moment, no later ones
    // How often he has joined or left, as answers and whole rooms told, and no push has confirmed it yet.
    int miUnconfirmedSwitches = 0;
  };
  Memory miMemory;
};

}  // namespace cowboy
}  // namespace tableclient
