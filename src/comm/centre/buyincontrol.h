// At the games with seats a room's creator can have each purchase of chips wait for his approval. The server
// pushes what comes of that. By the push's type, these clients heed it, in TakeBuyinControl:
//
//   INVITE            a purchase waits       the creator's
//   ACCEPT            he has granted it      the buyer's and the creator's; the others get the seat in a push
//   DENY              he has refused it      all: nothing else tells them
//   ENABLE, DISABLE   approval is on, off    all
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

// The buyer is in lActionUuid. But in a push for the creator that is the creator, and stFromUser the buyer.
template <class Room>
std::int64_t BuyerOf(const Tavorin_pb::BuyinControlMsg& aiMsg, const Room& aiRoom) {
  const bool tIsToCreator = aiRoom.GetIsCreateUser() && aiMsg.lactionuuid() == aiRoom.GetUuid();
  return tIsToCreator ? aiMsg.stfromuser().uuid() : aiMsg.lactionuuid();
}

// The creator has granted or refused a purchase.
template <class Room>
void EndWait(tabledeskof<Room>& aiDesk, const Tavorin_pb::BuyinControlMsg& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const std::int64_t tBuyer = BuyerOf(aiMsg, tRoom);
  const bool tIsOwn = tBuyer == tRoom.GetUuid();
  const bool tIsGrant = aiMsg.ebuyincontrolmessagetypedeny() == Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT;
  if (tIsOwn) GetPurchases().OnCreatorsWord(tRoom, tIsGrant);  // first: it reads whether the seat waits
  if (!tRoom.GetIsWaitingBuyinConfirmation(tBuyer)) return;  // the push came twice, or before the seat waits
  aiDesk.UpdateSeats([&](typename Room::Seats& aiSeats) {
    auto* tSeat = aiSeats.GetUserGameInfoByUuid(tBuyer);
    if (!tSeat || !tSeat->bwaitingbuyinconfirmation()) return;  // a waiting record may know the word already
    tSeat->set_bwaitingbuyinconfirmation(0);
    if (tIsGrant && Room::Records::SHOWS_GRANTED_CHIPS)  // pineapple; at stud the next room brings them
      tSeat->set_lremainstacks(Amount(Exact{tSeat->lremainstacks()} + aiMsg.lbuystacks()));
  });
  // After a refusal the seat redraws itself within a second.
  if (tIsGrant) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tBuyer);
  if (tIsOwn) ClosePag(aiDesk, aiDesk.PagName("waitpag"));
}

// Called for each such push by protocolcenterseated.h, which has found the desk by the push's base info.
template <class Room>
void TakeBuyinControl(tabledeskof<Room>& aiDesk,
                      const std::shared_ptr<const Tavorin_pb::BuyinControlMsg>& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const auto& tBase = *Room::Records::BaseOf(*aiMsg);
  EventMgr& tEvents = aiDesk.GetEventMgr();
  switch (aiMsg->ebuyincontrolmessagetypedeny()) {
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:
      if (tBase.stcreateuserbaseinfo().uuid() == tRoom.GetUuid())  // given: not as the room model has it
        BeginWait(aiDesk, aiMsg->stfromuser().uuid(), aiMsg->lbuyintime());
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:
      if (aiMsg->lactionuuid() == tRoom.GetUuid()) EndWait(aiDesk, *aiMsg);
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY:
      EndWait(aiDesk, *aiMsg);
      if (BuyerOf(*aiMsg, tRoom) != tRoom.GetUuid()) return;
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
