// Where the room's creator approves purchases of chips: his client is told who waits for his word, the others
// what that was, and everybody when he begins or ceases to approve.
#pragma once

#include "comm/centre/protocolcenterbase.h"
#include "comm/room/amount.h"

namespace tableclient {

// Whose purchase a push is about. The buyer asks; the creator's word is addressed to him, by lActionUuid. But
// some servers send the creator a copy, addressed to himself: there the buyer is the sender.
template <class Room>
std::int64_t BuyerOf(const Tavorin_pb::BuyinControlMsg& aiMsg, const Room& aiRoom) {
  const int tWhat = aiMsg.ebuyincontrolmessagetypedeny();
  if (tWhat == Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE) return aiMsg.stfromuser().uuid();
  const bool tIsCopy = aiRoom.GetIsCreateUser() && aiMsg.lactionuuid() == aiRoom.GetUuid();
  return tIsCopy ? aiMsg.stfromuser().uuid() : aiMsg.lactionuuid();
}

// A purchase waits for the creator's word. Only his client hears it.
template <class Room>
void BeginWait(tabledeskof<Room>& aiDesk, std::int64_t aiBuyer, std::int64_t aiBuyinTime) {
  if (!aiDesk.GetGameRoom()->GetStateStandby(aiBuyer)) return;
  aiDesk.UpdateSeats([=](typename Room::Seats& aiSeats) {
    auto* tSeat = aiSeats.GetUserGameInfoByUuid(aiBuyer);
    if (!tSeat) return;
    tSeat->set_bwaitingbuyinconfirmation(1);
    tSeat->set_lbuyintime(aiBuyinTime);
  });
  TellOfUser(aiDesk, GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, aiBuyer);
}

// His word has come: a grant, or null for a refusal.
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
  if (aiGrant) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, aiBuyer);
  if (tIsOwn) ClosePag(aiDesk, aiDesk.PagName("waitpag"));
}

// A push about approval. It has the room's base info.
template <class Room>
void TakeBuyinControl(tabledeskof<Room>& aiDesk,
                      const std::shared_ptr<const Tavorin_pb::BuyinControlMsg>& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const auto& tBase = *Room::Records::BaseOf(*aiMsg);
  const std::int64_t tBuyer = BuyerOf(*aiMsg, tRoom);
  EventMgr& tEvents = aiDesk.GetEventMgr();
  switch (aiMsg->ebuyincontrolmessagetypedeny()) {
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:  // given: the creator is whom the push names
      if (tBase.stcreateuserbaseinfo().uuid() == tRoom.GetUuid())
        BeginWait(aiDesk, tBuyer, aiMsg->lbuyintime());
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:  // another's chips come with GAME_ROOM_MESSAGE_BUYIN
      if (aiMsg->lactionuuid() == tRoom.GetUuid()) EndWait(aiDesk, tBuyer, aiMsg.get());
      return;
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
