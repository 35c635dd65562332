// Where the room's creator approves purchases of chips. His client is told who waits for his word. A grant is
// for the buyer, a refusal for everybody, as is the news that he begins or ceases to approve.
#pragma once

#include "comm/centre/protocolcenterbase.h"
#include "comm/room/amount.h"

namespace tableclient {

// A purchase waits for the creator's word.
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

// Whose purchase the creator's word is about: lActionUuid's. In the creator's own copy it is the sender's.
template <class Room>
std::int64_t BuyerOf(const Tavorin_pb::BuyinControlMsg& aiWord, const Room& aiRoom) {
  const bool tIsCreatorsCopy = aiRoom.GetIsCreateUser() && aiWord.lactionuuid() == aiRoom.GetUuid();
  return tIsCreatorsCopy ? aiWord.stfromuser().uuid() : aiWord.lactionuuid();
}

// The creator's word has come: a grant or a refusal.
template <class Room>
void EndWait(tabledeskof<Room>& aiDesk, const Tavorin_pb::BuyinControlMsg& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const std::int64_t tBuyer = BuyerOf(aiMsg, tRoom);
  const bool tIsOwn = tBuyer == tRoom.GetUuid();
  const bool tIsGrant = aiMsg.ebuyincontrolmessagetypedeny() == Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT;
  if (tIsOwn) GetPurchases().OnCreatorsWord(tRoom, tIsGrant);  // reads the seat as it was
  if (!tRoom.GetIsWaitingBuyinConfirmation(tBuyer)) return;    // it came twice, or before the seat waits
  aiDesk.UpdateSeats([&](typename Room::Seats& aiSeats) {      // the model's, and of rooms that play or wait
    auto* tSeat = aiSeats.GetUserGameInfoByUuid(tBuyer);
    if (!tSeat || !tSeat->bwaitingbuyinconfirmation()) return;
    tSeat->set_bwaitingbuyinconfirmation(0);
    if (tIsGrant && Room::Records::SHOWS_GRANTED_CHIPS)  // now, not with the next room
      tSeat->set_lremainstacks(Amount(Exact{tSeat->lremainstacks()} + aiMsg.lbuystacks()));
  });
  if (tIsGrant) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tBuyer);
  if (tIsOwn) ClosePag(aiDesk, aiDesk.PagName("waitpag"));
}

inline void TellOfOwnRefusal(tabledesk& aiDesk) {
  aiDesk.ShowWeakTips("WEAK_TIPS_WARNING_ICON", aiDesk.GetThemeTables().Text("STR_TEXT_CONTROL_DENY_TIPS"));
  if (aiDesk.GetGameRoom()->GetUserbInForcedBuyIn()) aiDesk.NextOpenBuyin(BUY_TYPE_FORCED);
}

// A push about approval. It has the room's base info.
template <class Room>
void TakeBuyinControl(tabledeskof<Room>& aiDesk,
                      const std::shared_ptr<const Tavorin_pb::BuyinControlMsg>& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const auto& tBase = *Room::Records::BaseOf(*aiMsg);
  EventMgr& tEvents = aiDesk.GetEventMgr();
  switch (aiMsg->ebuyincontrolmessagetypedeny()) {
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:  // given: the creator is whom the push names
      if (tBase.stcreateuserbaseinfo().uuid() == tRoom.GetUuid())
        BeginWait(aiDesk, aiMsg->stfromuser().uuid(), aiMsg->lbuyintime());
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:  // the others get the seat by GAME_ROOM_MESSAGE_BUYIN
      if (aiMsg->lactionuuid() == tRoom.GetUuid()) EndWait(aiDesk, *aiMsg);  // as buyer, or in a copy
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY:  // nothing else tells the others
      EndWait(aiDesk, *aiMsg);
      if (BuyerOf(*aiMsg, tRoom) == tRoom.GetUuid()) TellOfOwnRefusal(aiDesk);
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
