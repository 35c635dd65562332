// The cashier of the tables with seats. Caribbean stud and Pineapple each derive a class from this one, which
// hands the user's order for chips to Buy. The base (cashier.h) checks the order, and sells. Before that, the
// room's creator may have to approve the order:
//
//   another player's room   He always has to, and does so after three seconds, but never while the user is in
//                           a hand: Pineapple's client shows approved chips at once, and this dealer would
//                           hold them back until the next hand.
//   the user's own room     The user's orders need no approval. If he switches approval on, the practice
//                           club's players ask him for theirs (petitions.h).
#pragma once

#include "desktop/club/cashier.h"
#include "desktop/club/petitions.h"
#include "desktop/club/seateddealer.h"

namespace tableclient {

template <class Wire>  // the messages of the game (seateddealer.h)
class SeatedCashier : public Cashier {
 public:
  SeatedCashier(Club& aiClub, SeatedDealer<Wire>& aiDealer, std::int64_t aiPlainClubId)
      : Cashier(aiClub, aiDealer,
                {.miPlainClubId = aiPlainClubId,  // that a request names where no club pays
                 .miShortOfCredit = TavorinCommon_pb::ERROR_CODE_TYPE_LEAGUE_CREDIT_NOT_ENOUGH_BUYIN}),
        miDealer(aiDealer) {
    auto& tBase = miDealer.GetBase();
    if (!IsUsersRoom()) tBase.set_bbuyincontrol(1);
    if (miClub.GetOptions().miRoom != RoomKind::League) return;
    tBase.set_lsyncedleagueid(LEAGUE_ID);
    tBase.set_bcredit(1);
    tBase.set_iseatfeerate(SEAT_FEE_RATE);
  }

  void Update() override {  // whenever time has passed
    if (IsControlled() && IsUsersRoom()) miClub.GetService<Petitions>().LetAskForBuyIn();
    if (IsAnswerDue()) AnswerUser();
  }

 protected:
  int Buy(std::int64_t aiStacks, std::int64_t aiClubId) {  // gives the error code; 0: sold, or to be approved
    auto* tSeat = miDealer.GetOwnSeat();
    if (!tSeat || tSeat->bwaitingbuyinconfirmation())
      return TavorinCommon_pb::ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
    const Order tOrder{.miStacks = aiStacks, .miClubId = aiClubId, .miEarlierClubId = tSeat->lbuyinclubid()};
    if (const int tError = Check(tOrder)) return tError;
    if (IsControlled() && !IsUsersRoom()) {
      miAwaitingApproval = tOrder;
      tSeat->set_bwaitingbuyinconfirmation(1);
      tSeat->set_lbuyintime(miClub.GetClock());
    } else {
      SellAtSeat(tOrder);
    }
    return 0;
  }

  SeatedDealer<Wire>& miDealer;

 private:
  static constexpr std::int64_t ANSWER_TIME = 3000;  // milliseconds

  bool IsAnswerDue() const {
    const auto* tSeat = miDealer.GetOwnSeat();
    return tSeat && tSeat->bwaitingbuyinconfirmation() &&
           miClub.GetClock() >= tSeat->lbuyintime() + ANSWER_TIME && !miDealer.IsInHand(miClub.GetUuid());
  }
  void AnswerUser() {
    auto* tSeat = miDealer.GetOwnSeat();
    tSeat->set_bwaitingbuyinconfirmation(0);
    const std::int64_t tBuyinTime = tSeat->lbuyintime();     // selling sets another
    const bool tIsGranted = Check(miAwaitingApproval) == 0;  // the wallet may have changed meanwhile
    if (tIsGranted) SellAtSeat(miAwaitingApproval);

    Tavorin_pb::SCBuyinControlMsg tPush;
    auto& tMsg = *tPush.mutable_stbuyincontrolmsg();
    tMsg.set_ebuyincontrolmessagetypedeny(tIsGranted ? Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT
                                                     : Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY);
    *tMsg.mutable_stfromuser() = *miClub.GetUser(miClub.GetUuid());
    tMsg.set_lactionuuid(miClub.GetUuid());
    tMsg.set_lbuyintime(tBuyinTime);
    tMsg.set_lbuystacks(miAwaitingApproval.miStacks);
    Wire::BaseIn(tMsg) = miDealer.GetBase();  // this game's field for the room's base info
    miClub.Push(TavorinCmd_pb::Cmd_SCBuyinControlMsg, tPush);
  }

  bool IsControlled() const { return miDealer.GetBase().bbuyincontrol(); }  // the creator approves buy-ins
  bool IsUsersRoom() const { return miDealer.GetBase().stcreateuserbaseinfo().uuid() == miClub.GetUuid(); }
  void SellAtSeat(const Order& aiOrder) {
    Sell(aiOrder);
    // The next order at this seat has to name the same club.
    if (aiOrder.miClubId > 0) miDealer.GetOwnSeat()->set_lbuyinclubid(aiOrder.miClubId);
  }

  Order miAwaitingApproval;  // counts while the own seat has bwaitingbuyinconfirmation
};

}  // namespace tableclient
