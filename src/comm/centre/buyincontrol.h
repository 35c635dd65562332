// Where the room's creator approves purchases of chips: his client is told who waits for his word, the others
// what that was, and everybody when he begins or ceases to approve.
#pragma once

#include "comm/centre/protocolcenterbase.h"
#include "comm/room/amount.h"

namespace tableclient {

// The creator's word on a purchase has come: a grant, or null for a refusal.
template <class Room>
void EndWait(tabledeskof<Room>& aiDesk, std::int64_t aiBuyer, const Tavorin_pb::BuyinControlMsg* aiGrant) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const bool tIsOwn = aiBuyer == tRoom.GetUuid();
  if (tIsOwn) GetPurchases().OnCreatorsWord(tRoom, aiGrant != nullptr);  // whether the seat waits or not
  if (!tRoom.GetIsWaitingBuyinConfirmation(aiBuyer)) return;  // it came twice, or before the seat waits
  aiDesk.UpdateSeats([=](typename Room::Seats& aiSeats) {     // the model's, and of rooms that play or wait
    auto* tSeat = aiSeats.GetUserGameInfoByUuid(aiBuyer);
    if (!tSeat || !tSeat->bwaitingbuyinconfirmation()) return;
    if (aiGrant && Room::Records::SHOWS_GRANTED_CHIPS)  // now, not with the next room
      tSeat->set_lremainstacks(Amount(Exact{tSeat->lremainstacks()} + aiGrant->lbuystacks()));
    tSeat->set_bwaitingbuyinconfirmation(0);
  });
  EventMgr& tEvents = aiDesk.GetEventMgr();
  if (aiGrant) tEvents.Dispatch({GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, {}, ChangedUser{aiBuyer}});
  if (tIsOwn) tEvents.Dispatch({GAME_MSG_CLOSE_PAG, aiDesk.PagName("waitpag")});
}

// A push about approval. It has the room's base info.
template <class Room>
void TakeBuyinControl(tabledeskof<Room>& aiDesk,
                      const std::shared_ptr<const Tavorin_pb::BuyinControlMsg>& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const auto& tBase = *Room::Records::BaseOf(*aiMsg);
  const int tWhat = aiMsg->ebuyincontrolmessagetypedeny();
  // The creator is asked by the buyer. His word names the buyer in lActionUuid, but for his own copy, which
  // some servers send: that comes from the buyer, too.
  const bool tIsToSelf = aiMsg->lactionuuid() == tRoom.GetUuid();
  const bool tIsFromBuyer =
      tWhat == Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE || (tIsToSelf && tRoom.GetIsCreateUser());
  const std::int64_t tBuyer = tIsFromBuyer ? aiMsg->stfromuser().uuid() : aiMsg->lactionuuid();
  EventMgr& tEvents = aiDesk.GetEventMgr();
  switch (tWhat) {
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:  // a purchase waits for the creator's word
      if (tBase.stcreateuserbaseinfo().uuid() != tRoom.GetUuid() || !tRoom.GetStateStandby(tBuyer)) return;
      aiDesk.UpdateSeats([&](typename Room::Seats& aiSeats) {
        auto* tSeat = aiSeats.GetUserGameInfoByUuid(tBuyer);
        if (!tSeat) return;
        tSeat->set_bwaitingbuyinconfirmation(1);
        tSeat->set_lbuyintime(aiMsg->lbuyintime());
      });
      return tEvents.Dispatch({GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, {}, ChangedUser{tBuyer}});
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:
      if (!tIsToSelf) return;  // another buyer's chips come with GAME_ROOM_MESSAGE_BUYIN
      return EndWait(aiDesk, tBuyer, aiMsg.get());
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY:
      EndWait(aiDesk, tBuyer, nullptr);
      if (tBuyer != tRoom.GetUuid()) return;
      aiDesk.ShowWeakTips("WEAK_TIPS_WARNING_ICON",
                          aiDesk.GetThemeTables().Text("STR_TEXT_CONTROL_DENY_TIPS"));
      if (tRoom.GetUserbInForcedBuyIn()) aiDesk.NextOpenBuyin(BUY_TYPE_FORCED);
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ENABLE:
      aiDesk.UpdateGameRoomBaseInfo(tBase);
      return tEvents.Dispatch({GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG, {}, BuyinControl{aiMsg}});
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DISABLE:
      aiDesk.UpdateGameRoomBaseInfo(tBase);
      return tEvents.Dispatch({GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG, {}, BuyinControl{aiMsg}});
  }
}

}  // namespace tableclient
