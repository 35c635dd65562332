// The own purchases of chips: may the player be asked for more?
//
//   the seat has 50, and buys 200    under way: no dialog opens, and "Add chips" tells why
//   the server accepts it            paid: what the room demands isn't shown, though the seat still has 50
//   the next hand begins with 250    whatever is lacking from now on is to be bought again
//
// Where the room's creator approves purchases, an accepted one is under way until his word: a grant makes it
// paid. If the room goes on demanding chips that are paid, the server doesn't count on them: after ten
// seconds the client asks for the room, which opens the dialog.
#pragma once

#include "comm/centre/openrequests.h"

namespace tableclient {

class tabledesk;
class tableroombase;

// What the room's creator has said, where he approves purchases.
class creatorsword {
 public:
  void Take(bool aiIsGranted);
  bool IsGiven() const;  // on the last purchase
  bool IsGranted() const { return miIsGranted && IsGiven(); }
  // The seat still waits, though he has spoken, or his 150 seconds are over. Then the client goes on asking
  // for the whole room, which shows what he has decided.
  bool IsMissed(const tableroombase& aiRoom) const;
  void AskIfMissed(const tabledesk& aiDesk) const;

 private:
  openrequests::Order miGivenAt = 0;  // 0: not at this table
  bool miIsGranted = false;
};

class purchases {
 public:
  // News of the last purchase. They read the seat: call them before the room takes what the message brings.
  void OnAccepted(const tableroombase& aiRoom);  // by the server
  void OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted);
  void Update();  // in every frame: reads the own seat, and asks for the whole room where that doesn't tell

  bool IsUnderWay(const tableroombase& aiRoom) const;  // its answer may still come, or the creator's word
  bool IsPaid(const tableroombase& aiRoom) const;      // the last purchase covers what the seat lacks
  // What was asked for at that moment, a whole room or a dialog, is out of date.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }
  const creatorsword& GetCreatorsWord() const { return miCreatorsWord; }

 private:
  enum class Chips {
    None,      // none are paid: the last purchase isn't accepted or granted, or has brought none
    ToCome,    // paid: they come with the next hand at the latest
    Demanded,  // the same, but the room goes on demanding them: the server may not count on them
    Come       // the stack has risen
  };

  bool AreToCome() const { return miChips == Chips::ToCome || miChips == Chips::Demanded; }
  Chips FollowChips(const tableroombase& aiRoom);  // what has become of them by now
  bool HaveCome(const tableroombase& aiRoom) const;
  bool SeesNextHand(const tableroombase& aiRoom);  // it compares with what it saw in the frame before
  bool IsDemandedOn(const tableroombase& aiRoom) const;

  creatorsword miCreatorsWord;
  openrequests::Order miNewsAt = 0;  // when one was last accepted, or the creator gave his word
  Chips miChips = Chips::None;
  std::int64_t miPaidDemand = 0;    // the room's demand for chips that they pay, by when it began; 0: none
  std::int64_t miAcceptedTime = 0;  // of the steady clock, in milliseconds
  std::int64_t miLowestStack = 0;   // of the own seat since the request went out
  int miHandState = 0;              // the last one that was played since it was accepted
};

purchases& GetPurchases();

}  // namespace tableclient
