// The cashier of the games whose players sit. The base checks an order and sells; here it may have to wait
// for the approval of the room's creator. In another player's room the user's buy-in is approved after a
// moment, but never during a hand: Pineapple's client would put the chips on the stack at once, the dealer
// only for the next hand. In his own room the user may switch approval on; then the club's players ask him.
#pragma once

#include "desktop/club/cashier.h"
#include "desktop/club/petitions.h"
#include "desktop/club/seateddealer.h"

namespace tableclient {

template <class Wire>
class SeatedCashier : public Cashier {
 public:
  SeatedCashier(Club& aiClub, SeatedDealer<Wire>& aiDealer, std::int64_t aiPlainClubId)
      : Cashier(aiClub, aiDealer,
                {.miPlainClubId = aiPlainClubId,  // that a request names in a plain room
                 .miShortOfCredit = TavorinCommon_pb::ERROR_CODE_TYPE_LEAGUE_CREDIT_NOT_ENOUGH_BUYIN}),
        miDealer(aiDealer) {
    auto& tBase = miDealer.GetBase();
    if (!IsUsersRoom()) tBase.set_bbuyincontrol(1);
    if (miClub.GetOptions().miRoom != RoomKind::League) return;
    tBase.set_lsyncedleagueid(LEAGUE_ID);
    tBase.set_bcredit(1);
    tBase.set_iseatfeerate(SEAT_FEE_RATE);
  }

  void Update() override {
    if (IsControlled() && IsUsersRoom()) miClub.GetService<Petitions>().LetAskForBuyIn();
    if (IsAnswerDue()) AnswerUser();
  }

 protected:
  int Buy(std::int64_t aiStacks, std::int64_t aiClubId) {  // gives the error code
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
    if (aiOrder.miClubId > 0) miDealer.GetOwnSeat()->set_lbuyinclubid(aiOrder.miClubId);
  }

  Order miAwaitingApproval;  // counts while the own seat has bwaitingbuyinconfirmation
};

}  // namespace tableclient
