// The cashier of the games whose players sit, with the approval of buy-ins: a guest's is given after a
// moment, and in the user's own room the club's players ask the user for theirs. A guest's waits for the end
// of the hand, as Pineapple's client adds approved chips at once.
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
    if (!IsCreator()) tBase.set_bbuyincontrol(1);
    if (miClub.GetOptions().miRoom != RoomKind::League) return;
    tBase.set_lsyncedleagueid(LEAGUE_ID);
    tBase.set_bcredit(1);
    tBase.set_iseatfeerate(SEAT_FEE_RATE);
  }

  void Update() override {
    if (IsCreator() && miDealer.GetBase().bbuyincontrol()) miClub.GetService<Petitions>().LetAskForBuyIn();
    if (IsApprovalDue()) Approve();
  }

 protected:
  int Buy(std::int64_t aiStacks, std::int64_t aiClubId) {  // gives the error code
    auto* tSeat = miDealer.GetOwnSeat();
    if (!tSeat || tSeat->bwaitingbuyinconfirmation())
      return TavorinCommon_pb::ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
    const Order tOrder{aiStacks, aiClubId, tSeat->lbuyinclubid()};  // the last: his club until now
    if (const int tError = Check(tOrder)) return tError;            // it can't be sold
    if (IsCreator() || !miDealer.GetBase().bbuyincontrol()) {
      SellAtSeat(tOrder);
    } else {
      miWaiting = tOrder;
      tSeat->set_bwaitingbuyinconfirmation(1);
      tSeat->set_lbuyintime(miClub.GetClock());
    }
    return 0;
  }

  SeatedDealer<Wire>& miDealer;

 private:
  static constexpr std::int64_t APPROVAL = 3000;  // milliseconds

  bool IsApprovalDue() const {
    const auto* tSeat = miDealer.GetOwnSeat();
    return tSeat && tSeat->bwaitingbuyinconfirmation() &&
           miClub.GetClock() >= tSeat->lbuyintime() + APPROVAL && !miDealer.IsInHand(miClub.GetUuid());
  }
  void Approve() {
    auto* tSeat = miDealer.GetOwnSeat();
    tSeat->set_bwaitingbuyinconfirmation(0);
    const std::int64_t tBuyinTime = tSeat->lbuyintime();  // selling sets another
    const bool tIsGranted = Check(miWaiting) == 0;        // the wallet may have changed meanwhile
    if (tIsGranted) SellAtSeat(miWaiting);

    Tavorin_pb::SCBuyinControlMsg tPush;
    auto& tMsg = *tPush.mutable_stbuyincontrolmsg();
    tMsg.set_ebuyincontrolmessagetypedeny(tIsGranted ? Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT
                                                     : Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY);
    *tMsg.mutable_stfromuser() = *miClub.GetUser(miClub.GetUuid());
    tMsg.set_lactionuuid(miClub.GetUuid());
    tMsg.set_lbuyintime(tBuyinTime);
    tMsg.set_lbuystacks(miWaiting.miStacks);
    Wire::BaseIn(tMsg) = miDealer.GetBase();  // this game's field for the room's base info
    miClub.Push(TavorinCmd_pb::Cmd_SCBuyinControlMsg, tPush);
  }

  bool IsCreator() const { return miDealer.GetBase().stcreateuserbaseinfo().uuid() == miClub.GetUuid(); }
  void SellAtSeat(const Order& aiOrder) {
    Sell(aiOrder);
    if (aiOrder.miClubId > 0) miDealer.GetOwnSeat()->set_lbuyinclubid(aiOrder.miClubId);
  }

  Order miWaiting;  // for the approval
};

}  // namespace tableclient
