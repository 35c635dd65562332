// At the games with seats a room's creator can have each purchase of chips wait for his approval. Here are
// the pushes about that:
//
//   a purchase waits       heeded by the creator
//   he has granted it      heeded by the buyer and the creator
//   he has refused it      heeded by all
//   approval is on, off    heeded by all
#pragma once

#include "comm/centre/protocolcenterbase.h"
#include "comm/room/amount.h"

namespace tableclient {

// On the creator's client: somebody's purchase waits for his word.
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

// lActionUuid is whom the push is for: the buyer or the creator. To the creator, stFromUser names the buyer.
template <class Room>
std::int64_t BuyerOf(const Tavorin_pb::BuyinControlMsg& aiWord, const Room& aiRoom) {
  const bool tIsToCreator = aiRoom.GetIsCreateUser() && aiWord.lactionuuid() == aiRoom.GetUuid();
  return tIsToCreator ? aiWord.stfromuser().uuid() : aiWord.lactionuuid();
}

// The creator's word has come: a grant or a refusal.
template <class Room>
void EndWait(tabledeskof<Room>& aiDesk, const Tavorin_pb::BuyinControlMsg& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const std::int64_t tBuyer = BuyerOf(aiMsg, tRoom);
  const bool tIsOwn = tBuyer == tRoom.GetUuid();
  const bool tIsGrant = aiMsg.ebuyincontrolmessagetypedeny() == Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT;
  if (tIsOwn) GetPurchases().OnCreatorsWord(tRoom, tIsGrant);  // reads the seat as it was
  if (!tRoom.GetIsWaitingBuyinConfirmation(tBuyer)) return;  // the push came twice, or before the seat waits
  aiDesk.UpdateSeats([&](typename Room::Seats& aiSeats) {
    auto* tSeat = aiSeats.GetUserGameInfoByUuid(tBuyer);
    if (!tSeat || !tSeat->bwaitingbuyinconfirmation()) return;  // a later record may know the decision
    tSeat->set_bwaitingbuyinconfirmation(0);
    if (tIsGrant && Room::Records::SHOWS_GRANTED_CHIPS)  // pineapple; at stud the next room brings them
      tSeat->set_lremainstacks(Amount(Exact{tSeat->lremainstacks()} + aiMsg.lbuystacks()));
  });
  // After a refusal the seat redraws itself within a second.
  if (tIsGrant) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tBuyer);
  if (tIsOwn) ClosePag(aiDesk, aiDesk.PagName("waitpag"));
}

// A push about approval. It has the room's base info.
template <class Room>
void TakeBuyinControl(tabledeskof<Room>& aiDesk,
                      const std::shared_ptr<const Tavorin_pb::BuyinControlMsg>& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const auto& tBase = *Room::Records::BaseOf(*aiMsg);
  EventMgr& tEvents = aiDesk.GetEventMgr();
  switch (aiMsg->ebuyincontrolmessagetypedeny()) {
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:  // a purchase waits: the creator alone is to know
      if (tBase.stcreateuserbaseinfo().uuid() == tRoom.GetUuid())  // given: the push says who he is
        BeginWait(aiDesk, aiMsg->stfromuser().uuid(), aiMsg->lbuyintime());
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:  // the others get the seat by GAME_ROOM_MESSAGE_BUYIN
      if (aiMsg->lactionuuid() == tRoom.GetUuid()) EndWait(aiDesk, *aiMsg);  // he bought, or is the creator
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY:  // heeded by all: nothing else tells them
      EndWait(aiDesk, *aiMsg);
      if (BuyerOf(*aiMsg, tRoom) != tRoom.GetUuid()) return;
      aiDesk.ShowWeakTips("WEAK_TIPS_WARNING_ICON",
                          aiDesk.GetThemeTables().Text("STR_TEXT_CONTROL_DENY_TIPS"));
      if (tRoom.GetUserbInForcedBuyIn()) aiDesk.NextOpenBuyin(BUY_TYPE_FORCED);
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ENABLE:  // the creator approves purchases from now on
      aiDesk.UpdateGameRoomBaseInfo(tBase);
      return tEvents.Dispatch({GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG, {}, BuyinControl{aiMsg}});
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DISABLE:  // and no longer does
      aiDesk.UpdateGameRoomBaseInfo(tBase);
      return tEvents.Dispatch({GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG, {}, BuyinControl{aiMsg}});
  }
}

}  // namespace tableclient
