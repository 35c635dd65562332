// At the games with seats a room's creator can have each purchase of chips wait for his word. The server
// pushes what comes of that to everybody in the room:
//
//   type              tells that            is heeded by
//   INVITE            a purchase waits      the creator
//   ACCEPT            he has granted it     the buyer and the creator; another push tells the others
//   DENY              he has refused it     all: nothing else tells them
//   ENABLE, DISABLE   approval is on, off   all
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

inline bool IsGrant(const Tavorin_pb::BuyinControlMsg& aiWord) {
  return aiWord.ebuyincontrolmessagetypedeny() == Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT;
}

// Whose purchase the creator's word is on. The push differs by who gets it:
//
//   who gets it                          lActionUuid   stFromUser
//   the buyer, and after a refusal all   the buyer     the buyer or the creator
//   the creator, as a receipt            the creator   the buyer: himself, if he has bought the chips
template <class Room>
std::int64_t BuyerOf(const Room& aiRoom, const Tavorin_pb::BuyinControlMsg& aiWord) {
  const bool tIsReceipt = aiRoom.GetIsCreateUser() && aiWord.lactionuuid() == aiRoom.GetUuid();
  return tIsReceipt ? aiWord.stfromuser().uuid() : aiWord.lactionuuid();
}

// The buyer's seat no longer waits. Pineapple adds the granted chips at once, stud with the next record.
template <class Room>
void EndWait(tabledeskof<Room>& aiDesk, const Tavorin_pb::BuyinControlMsg& aiWord, std::int64_t aiBuyer) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  if (!tRoom.GetIsWaitingBuyinConfirmation(aiBuyer)) return;  // the word came twice, or before the seat waits
  const bool tAddsChips = IsGrant(aiWord) && Room::Records::SHOWS_GRANTED_CHIPS;
  aiDesk.UpdateSeats([&](typename Room::Seats& aiSeats) {
    auto* tSeat = aiSeats.GetUserGameInfoByUuid(aiBuyer);
    if (!tSeat || !tSeat->bwaitingbuyinconfirmation()) return;  // a waiting record may know the word already
    tSeat->set_bwaitingbuyinconfirmation(0);
    if (tAddsChips) tSeat->set_lremainstacks(Amount(Exact{tSeat->lremainstacks()} + aiWord.lbuystacks()));
  });
  // Only other players' seats show the wait. After a refusal they redraw themselves within a second.
  if (IsGrant(aiWord)) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, aiBuyer);
  if (aiBuyer == tRoom.GetUuid()) ClosePag(aiDesk, aiDesk.PagName("waitpag"));
}

// The creator has granted or refused a purchase.
template <class Room>
void TakeWord(tabledeskof<Room>& aiDesk, const Tavorin_pb::BuyinControlMsg& aiWord) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const std::int64_t tBuyer = BuyerOf(tRoom, aiWord);
  if (tBuyer != tRoom.GetUuid()) return EndWait(aiDesk, aiWord, tBuyer);
  const bool tIsNew = GetPurchases().OnCreatorsWord(tRoom, IsGrant(aiWord));  // reads whether the seat waits
  EndWait(aiDesk, aiWord, tBuyer);
  if (IsGrant(aiWord) || !tIsNew) return;
  aiDesk.ShowWeakTips("WEAK_TIPS_WARNING_ICON", aiDesk.GetThemeTables().Text("STR_TEXT_CONTROL_DENY_TIPS"));
  if (tRoom.GetUserbInForcedBuyIn()) aiDesk.NextOpenBuyin(BUY_TYPE_FORCED);
}

// Called for each such push by protocolcenterseated.h, which has found the desk by the push's base info.
template <class Room>
void TakeBuyinControl(tabledeskof<Room>& aiDesk,
                      const std::shared_ptr<const Tavorin_pb::BuyinControlMsg>& aiMsg) {
  const std::int64_t tOwnUuid = aiDesk.GetGameRoom()->GetUuid();
  const auto& tBase = *Room::Records::BaseOf(*aiMsg);
  EventMgr& tEvents = aiDesk.GetEventMgr();
  switch (aiMsg->ebuyincontrolmessagetypedeny()) {
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:
      if (tBase.stcreateuserbaseinfo().uuid() == tOwnUuid)  // given: asks the push, not GetIsCreateUser
        BeginWait(aiDesk, aiMsg->stfromuser().uuid(), aiMsg->lbuyintime());
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:
      if (aiMsg->lactionuuid() == tOwnUuid) TakeWord(aiDesk, *aiMsg);  // he has bought, or gets a receipt
      return;
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY: return TakeWord(aiDesk, *aiMsg);
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ENABLE:
      aiDesk.UpdateGameRoomBaseInfo(tBase);
      return tEvents.Dispatch({GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG, {}, BuyinControl{aiMsg}});
    case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DISABLE:
      aiDesk.UpdateGameRoomBaseInfo(tBase);
      return tEvents.Dispatch({GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG, {}, BuyinControl{aiMsg}});
  }
}

}  // namespace tableclient
