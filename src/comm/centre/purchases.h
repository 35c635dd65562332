// The last purchase of chips, followed until they are on the own seat, so that nobody is asked to pay twice.
// No message tells when they arrive: that is read from the seat, in every frame. The seat has 50, say, the
// room demands more, and the player buys 200:
//
//   under way   until the server accepts the purchase, and then the room's creator, where he approves them
//   coming      the purchase is paid, but the seat still has 50
//   arrived     the seat has 250
//   missed      or else the next hand has begun at 50; the chips may come later
//
// Under way, no dialog for chips opens; coming, only one that the player wants himself. Later the table asks
// him again when the seat lacks chips, but not for the demand that is paid: an older record may repeat that.
// Only if the demand goes on for ten seconds, and no chips arrive, the payment is in doubt: the client asks
// for the whole room, whose answer opens the dialog after all.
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
  void Update();  // in every frame

  bool IsUnderWay(const tableroombase& aiRoom) const;
  // What the seat lacks is paid already: the table doesn't ask for that again.
  bool IsPaid(const tableroombase& aiRoom) const { return IsCovered(aiRoom) && !IsDoubted(aiRoom); }
  // True: a whole room or a dialog that was asked for at that moment may lack news of the last purchase.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }
  // The server has refused the whole room. True: the player is to hear that. While his seat waits for the
  // creator, the client keeps asking by itself, so he hears only the first refusal since the last news.
  bool TakeRoomRefusal(const tableroombase& aiRoom);

 private:
  openrequests::Order miNewsAt = 0;  // the last news

  // Have the paid chips arrived?
  enum class Chips { Coming, Arrived, Missed };
  struct Payment {  // of a purchase that was accepted, also by the creator, where he has a say
    std::int64_t miRoomId = 0;
    std::int64_t miDemand = 0;           // when the room's demand began that it paid; 0: there was none
    std::int64_t miTime = 0;             // of the steady clock, in milliseconds
    std::int64_t miStackOnComeback = 0;  // a copy of miLowestStack: another table may be open meanwhile
    Chips miChips = Chips::Coming;
    int miHighestState = 0;  // that the room has reached since; a lower one is the next hand's
  };
  bool HasPayment(const tableroombase& aiRoom) const;
  bool AreComing(const tableroombase& aiRoom) const {
    return HasPayment(aiRoom) && miPayment->miChips == Chips::Coming;
  }
  void FollowChips(const tableroombase& aiRoom);
  void FollowHand(const tableroombase& aiRoom);
  bool IsCovered(const tableroombase& aiRoom) const;
  bool IsDoubted(const tableroombase& aiRoom) const;
  std::optional<Payment> miPayment;  // the last one
  std::int64_t miLowestStack = 0;    // the own seat's since chips were asked for; else that of the last frame
  std::int64_t miStackRoomId = 0;    // the open table, at which that seat is
  bool miWasDoubted = false;         // in the last frame

  // What has the room's creator decided, and does the seat show it?
  enum class Word { None, Granted, Refused };
  Word GetCreatorsWord(const tableroombase& aiRoom) const;
  bool IsDecided(const tableroombase& aiRoom) const;
  void AskForOutcome(const tabledesk& aiDesk);
  Word miWord = Word::None;  // the last one
  std::int64_t miWordRoomId = 0;
  openrequests::Order miWordAt = 0;
  std::int64_t miPatience = openrequests::LONGEST_ANSWER;  // until the room is asked for once more
  openrequests::Order miRoomRefusedAt = 0;                 // the last time, while the seat waited
};

purchases& GetPurchases();

}  // namespace tableclient
