// The own purchases of chips: may the player be asked for more?
//
//   the seat has 50, and buys 200    under way: no dialog opens, and "Add chips" tells why
//   the server accepts it            paid: what the room demands isn't shown, though the seat still has 50
//   the next hand begins with 250    whatever is lacking from now on is to be bought again
//
// Where the room's creator approves purchases, an accepted one is under way until his word: a grant makes it
// paid. If the room goes on demanding chips that are paid, they are in doubt: after ten seconds the client
// asks for the room, which opens the dialog.
#pragma once

#include <optional>

#include "comm/centre/openrequests.h"

namespace tableclient {

class tabledesk;
class tableroombase;

class purchases {
 public:
  // News of the last purchase. They read the seat: call them before the room takes what the message brings.
  void OnAccepted(const tableroombase& aiRoom);  // by the server
  void OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted);
  void Update();  // in every frame: reads the own seat, and asks for the whole room where that doesn't tell

  bool IsUnderWay(const tableroombase& aiRoom) const;  // its answer may still come, or the creator's word
  // The last purchase pays for what the seat lacks, and the room hasn't gone on demanding it for ten seconds.
  bool IsPaid(const tableroombase& aiRoom) const { return IsCovered(aiRoom) && !IsDoubted(aiRoom); }
  // The whole room was refused: whether the player is to hear it. For a seat that waits the client asks again
  // and again by itself, so then it is only the first refusal since the last news.
  bool TakeRefusal(const tableroombase& aiRoom);
  // What was asked for at that moment, a whole room or a dialog, may lack what came of a purchase since.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }

 private:
  openrequests::Order miNewsAt = 0;  // when one was last accepted, or the room's creator gave his word

  // Have the chips come that are paid?
  enum class Chips {
    Coming,   // with the next hand at the latest
    Arrived,  // the stack has risen
    Missed    // that hand has begun without them; a later rise is still theirs
  };
  struct Payment {  // of a purchase that was accepted, also by the creator, where he has a say
    std::int64_t miRoomId = 0;
    std::int64_t miDemand = 0;       // the room's demand for chips that it meets, by when that began; 0: none
    std::int64_t miTime = 0;         // when it was accepted: of the steady clock, in milliseconds
    std::int64_t miLowestStack = 0;  // of the seat there, kept for who comes back to it
    Chips miChips = Chips::Coming;
    int miHandState = 0;  // the last one that was played since
  };
  bool IsPaymentOf(const tableroombase& aiRoom) const;  // the last one was made there
  bool AreComing(const tableroombase& aiRoom) const {
    return IsPaymentOf(aiRoom) && miPaid->miChips == Chips::Coming;
  }
  void FollowChips(const tableroombase& aiRoom);
  bool NoteHandState(const tableroombase& aiRoom);  // true: a next hand has begun
  bool IsCovered(const tableroombase& aiRoom) const;
  bool IsDoubted(const tableroombase& aiRoom) const;
  std::optional<Payment> miPaid;   // the last one
  std::int64_t miLowestStack = 0;  // of the own seat while a purchase is on its way, or its chips
  std::int64_t miStackRoomId = 0;  // where that seat is
  bool miWasDoubted = false;       // in the last frame

  // What has the room's creator decided?
  enum class Word { None, Granted, Refused };
  Word GetCreatorsWord(const tableroombase& aiRoom) const;  // on the last purchase there
  bool IsDecided(const tableroombase& aiRoom) const;
  void AskForOutcome(const tabledesk& aiDesk);
  Word miWord = Word::None;  // the last one
  std::int64_t miWordRoomId = 0;
  openrequests::Order miWordAt = 0;
  std::int64_t miPatience = openrequests::LONGEST_ANSWER;  // until the room is asked for once more
  openrequests::Order miRefusedAt = 0;                     // when that was refused, while the seat waited
};

purchases& GetPurchases();

}  // namespace tableclient
