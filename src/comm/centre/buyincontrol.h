// At the games with seats a room's creator can have each purchase of chips wait for his approval. The server
// pushes what comes of that. What lActionUuid and stFromUser hold depends on the push:
//
//   type              tells that            lActionUuid    stFromUser    is heeded by
//   INVITE            a purchase waits      -              the buyer     the creator
//   ACCEPT            he has granted it     the buyer      -             the buyer; a push tells the others
//   DENY              he has refused it     the buyer      -             all: nothing else tells them
//   ACCEPT or DENY, to the creator          the creator    the buyer     the creator
//   ENABLE, DISABLE   approval is on, off   -              -             all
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

// The creator has granted or refused a purchase.
template <class Room>
void EndWait(tabledeskof<Room>& aiDesk, const Tavorin_pb::BuyinControlMsg& aiMsg, std::int64_t aiBuyer) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const bool tIsOwn = aiBuyer == tRoom.GetUuid();
  const bool tIsGrant = aiMsg.ebuyincontrolmessagetypedeny() == Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT;
  if (tIsOwn) GetPurchases().OnCreatorsWord(tRoom, tIsGrant);  // first: it reads whether the seat waits
  if (!tRoom.GetIsWaitingBuyinConfirmation(aiBuyer)) return;  // the push came twice, or before the seat waits
  aiDesk.UpdateSeats([&](typename Room::Seats& aiSeats) {
    auto* tSeat = aiSeats.GetUserGameInfoByUuid(aiBuyer);
    if (!tSeat || !tSeat->bwaitingbuyinconfirmation()) return;  // a waiting record may know the word already
    tSeat->set_bwaitingbuyinconfirmation(0);
    if (tIsGrant && Room::Records::SHOWS_GRANTED_CHIPS)  // pineapple; at stud the next room brings them
      tSeat->set_lremainstacks(Amount(Exact{tSeat->lremainstacks()} + aiMsg.lbuystacks()));
  });
  // Only other players' seats show the wait. After a refusal they redraw themselves within a second.
  if (tIsGrant) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, aiBuyer);
  if (tIsOwn) ClosePag(aiDesk, aiDesk.PagName("waitpag"));
}

// Called for each such push by protocolcenterseated.h, which has found the desk by the push's base info.
template <class Room>
void TakeBuyinControl(tabledeskof<Room>& aiDesk,
                      const std::shared_ptr<const Tavorin_pb::BuyinControlMsg>& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const auto& tBase = *Room::Records::BaseOf(*aiMsg);
  EventMgr& tEvents = aiDesk.GetEventMgr();
  const int tType = aiMsg->ebuyincontrolmessagetypedeny();
  const bool tIsToCreator = tRoom.GetIsCreateUser() && aiMsg->lactionuuid() == tRoom.GetUuid();
  const bool tIsFromBuyer = tType == Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE || tIsToCreator;
  const std::int64_t tBuyer = tIsFromBuyer ? aiMsg->stfromuser().uuid() : aiMsg->lactionuuid();
  switch (tType) {
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:
      if (tBase.stcreateuserbaseinfo().uuid() == tRoom.GetUuid())  // given: not as the room model has it
        BeginWait(aiDesk, tBuyer, aiMsg->lbuyintime());
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:
      if (aiMsg->lactionuuid() == tRoom.GetUuid())  // the buyer's own push, or the creator's
        EndWait(aiDesk, *aiMsg, tBuyer);
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY:
      EndWait(aiDesk, *aiMsg, tBuyer);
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
