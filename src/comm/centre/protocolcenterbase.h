// The protocol centre of a game takes the server's packets while that game is played, and applies each to the
// open table. The commands that every game hears are named in the constructor here, those of the games with
// seats in that of protocolcenterseated, and a game's own in its own.
//
//   On(Cmd_SCPlaceCardsRsp, &Centre::SCPlaceCardsRsp);
//   OnAnswer(Cmd_SCGetUserInfoV4Rsp, &SCGetUserInfoV4Rsp::lgameroomid, &Centre::GetUserInfoV4Rsp);
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>

#include "comm/centre/messagedesk.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCommon.pb.h"
#include "proto/TavorinHttpClub.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "proto/TavorinMTT.pb.h"

namespace tableclient {

class protocolcenterbase : public commandtable {
 public:
  protocolcenterbase(std::string aiName, int aiGameType, int aiEventBase)
      : commandtable(std::move(aiName), aiGameType), miEventBase(aiEventBase) {
    using namespace TavorinCmd_pb;
    using Centre = protocolcenterbase;
    On(Cmd_SCReconnectRsp, &Centre::ReconnectRsp, Key::Fixed);
    On(Cmd_SCPushMsg, &Centre::PushMsg);
    On(Cmd_SCSendMsgRsp, &Centre::SCSendMsgRsp);
    On(Cmd_SCSystemMTTGameRoomMsg, &Centre::SCSystemMTTGameRoomMsg);
    On(Cmd_SCEnterMTTGameRoomRsp, &Centre::SCEnterMTTGameRoomRsp);
  }
  virtual ~protocolcenterbase() = default;

 protected:
  using Callback = std::function<void()>;

  // On, for the answer to a request about a room. The handler runs when the request succeeded and the room's
  // desk is open; an error becomes a tip on that desk. Without a handler success changes nothing, because
  // what was asked for arrives as a push.
  template <class Message, class Centre = protocolcenterbase, class Desk = tabledesk>
  void OnAnswer(int aiCommand, std::int64_t (Message::*aiRoomId)() const,
                void (Centre::*aiHandler)(Desk&, const Received<Message>&) = nullptr) {
    On<Message>(aiCommand, [=, this](const Received<Message>& aiRsp) {
      Desk* tDesk = FindDesk<Desk>(aiRsp, (*aiRsp.*aiRoomId)());
      if (!tDesk) return;
      if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
      aiHandler ? (static_cast<Centre*>(this)->*aiHandler)(*tDesk, aiRsp) : LogAnswer(aiRsp);
    });
  }

  // Whether the own seat, as the answer to that request to sit down or to join shows it, is out of date.
  static bool IsSeatOutdated(const tableroombase& aiRoom, const Answered& aiRequest) {
    return GetOpenRequests().HasLater(Asked::StandUp, aiRequest) ||
           (aiRoom.GetStateStandby() && GetPurchases().HasNewsSince(aiRequest.miOrder));
  }
  // Whether the player has asked for another seat since that purchase.
  static bool IsOfFormerSeat(const Answered& aiPurchase) {
    return aiPurchase.miIsOpen && GetOpenRequests().HasLater(Asked::Seat, aiPurchase);
  }

  // A user's place among a message's seats, counted from 1, and the seat; 0 and null for who has none.
  template <class Seats>
  static std::pair<int, const typename Seats::Seat*> GetPosIdAndUserGameInfoNet(std::int64_t aiUuid,
                                                                                const Seats& aiSeats) {
    const int tPos = aiSeats.GetUserPosByUuid(aiUuid);
    if (tPos < 0) My_Scrp_log(" file=[protocolcenter] fun=[getposidandusergameinfonet]; no seat of", aiUuid);
    return {tPos + 1, aiSeats.GetUserGameInfoByPos(tPos)};
  }

  // What a server's error code means to the player. If his seat hangs on what was refused, aiGiveUp gives it
  // back, once he has read the error.
  virtual void ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveUp = {}) {
    logging::Line(" file=[protocolcenter] fun=[errortips]; ErrorId=[{}]", aiErrCode);
    if (!aiDesk) return My_Scrp_log(" file=[protocolcenter] fun=[errortips]; gameroom Not Exist");
    const Callback tNext = WhatFollows(aiErrCode, aiGiveUp, AskAgain(*aiDesk));
    switch (aiErrCode) {
      case TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM: return aiDesk->EndGame();
      case TavorinCommon_pb::ERROR_CODE_TYPE_SECURITY_PROTECT:
        Host().GoToShop(SHOP_OF_SECURITY);
        if (tNext) tNext();  // for when the player is back
        return;
      // The servers call diamonds coins, and coins popularity.
      case TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_COIN:
        return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_DIAMONDS, tNext});
      case TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY:
        return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_COINS, tNext});
      default: return PopupPag(*aiDesk, "errorpag", ErrorTip{aiErrCode, tNext});
    }
  }
  // Whether an error that only opens a dialog costs the seat too. If the room demands chips, a game may have
  // the player asked for them again instead.
  virtual bool HasErrorCallback(int aiErrCode) const = 0;
  virtual bool IsForcedBuyinAskedAgain() const { return false; }

  // A purchase was refused. If the seat hangs on it, a player who doesn't get what is missing gives it back.
  void RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase, bool aiCostsSeat = true) {
    ++aiDesk.miLastWayOut;  // an earlier refusal's, whose dialog may still be open, counts no more
    // If other news have settled this purchase, its own answer was lost, and this one refuses the next.
    if (!aiPurchase.miIsOpen) GetOpenRequests().Settle(Asked::Purchase);
    if (IsOfFormerSeat(aiPurchase)) {
      aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);  // the new seat's, put off while this purchase was open
      return ErrorTips(aiErrCode, &aiDesk);
    }
    const bool tIsTopUp = !aiDesk.GetGameRoom()->LacksChips();
    if (tIsTopUp || !aiCostsSeat) return ErrorTips(aiErrCode, &aiDesk);
    ErrorTips(aiErrCode, &aiDesk, [tRoomId = aiDesk.GetGameRoomId(), tBoughtAt = aiPurchase.miOrder] {
      if (const tabledesk* tDesk = FindDesk(tRoomId)) tDesk->GiveSeatBack(tBoughtAt);
    });
  }

  // The whole room was refused. While open requests make the client ask again, the player needn't hear of
  // that; while a seat that waits does, he hears of it once.
  void RefuseRoom(tabledesk& aiDesk, int aiErrCode) {
    if (aiErrCode == TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM ||
        (!GetOpenRequests().IsRoomNeeded() && GetPurchases().TakeRefusal(*aiDesk.GetGameRoom())))
      ErrorTips(aiErrCode, &aiDesk);
  }

  void SendToAllDesks(GAME_MSG_TYPE_ENUM aiEvent, const std::string& aiPagName = {},
                      EventData aiData = {}) const {
    G_Hub->SendEventToAllGameDesk({miEventBase + aiEvent, aiPagName, std::move(aiData)});
  }

  // The answer to the host's reconnection: every open desk asks for its room again.
  void ReconnectRsp(const Received<Tavorin_pb::SCReconnectRsp>& aiRsp) {
    if (aiRsp->eerrcode() != 0)
      return My_Scrp_log(" file=[protocolcenter] fun=[reconnectrsp]; error", aiRsp->eerrcode());
    GetOpenRequests().Lose(openrequests::Loss::Connection);  // its answers won't come, but for a purchase's
    G_Hub->GetGameDeskMgr().GetAllGameRoomInfo();
  }

  // Chat, items, other users, the own settings and the records: protocolsocial.cpp.
  void PushMsg(const Received<Tavorin_pb::SCPushMsg>& aiPush);
  virtual bool ShowsBareComments() const { return false; }  // those that name no style
  void SCSendMsgRsp(const Received<Tavorin_pb::SCSendMsgRsp>& aiRsp);
  void UseItemRsp(const Received<Tavorin_pb::SCUseItemRsp>& aiRsp);
  void UseItemPushMsg(const Received<Tavorin_pb::SCUseItemPushMsg>& aiPush);
  void RemarkUserNickNameRsp(tabledesk& aiDesk,
                             const Received<TavorinHttpUser_pb::SCRemarkUserNickNameRsp>& aiRsp);
  void SCSetChattingMuteRsp(const Received<TavorinHttpUser_pb::SCSetChattingMuteRsp>& aiRsp);
  void SCSetTableThemeRsp(const Received<TavorinHttpUser_pb::SCSetTableThemeRsp>& aiRsp);
  void SCUserApplyLeagueCreditCoinRsp(
      const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp);
  static void ShowStandings(tabledesk& aiDesk, int aiUpdateIndex);  // a StandingsUpdate has arrived
  static void ShowStatistics(tabledesk& aiDesk);                    // the final bill has
  static void ShowWeakTips(tabledesk& aiDesk, const char* aiIcon, const char* aiText) {
    aiDesk.ShowWeakTips(aiIcon, aiDesk.GetThemeTables().Text(aiText));
  }

  // Notices of other tables, and the way to a hold'em table or a tournament: protocoltexas.cpp.
  void SCSystemGameRoomMsg(const Received<Tavorin_pb::SCSystemGameRoomMsg>& aiPush);
  void SCSystemMTTGameRoomMsg(const Received<TavorinMTT_pb::SCSystemMTTGameRoomMsg>& aiPush);
  void SCEnterGameRoomRsp(const Received<Tavorin_pb::SCEnterGameRoomRsp>& aiRsp);
  void SCEnterMTTGameRoomRsp(const Received<TavorinMTT_pb::SCEnterMTTGameRoomRsp>& aiRsp);
  virtual void OnEnteredTournament(std::int64_t /*aiUuid*/, std::int64_t /*aiRoomId*/) {}  // its desk is open

 private:
  static constexpr int SHOP_OF_SECURITY = 2;  // a tab of the host's shop

  // What opens the forced buy-in again; none if the table opens no such.
  static Callback AskAgain(const tabledesk& aiDesk) {
    if (!aiDesk.GetGameRoom()->OpensForcedBuyin()) return {};
    return [tRoomId = aiDesk.GetGameRoomId()] {
      if (tabledesk* tDesk = FindDesk(tRoomId)) tDesk->NextOpenBuyin(BUY_TYPE_FORCED);
    };
  }
  // Once the error has been read, the player gives the seat back, or is asked again for the chips that the
  // room demands. Where both could follow, the error and the game decide.
  Callback WhatFollows(int aiErrCode, const Callback& aiGiveUp, const Callback& aiAskAgain) const {
    const Callback& tRatherGiveUp = aiGiveUp ? aiGiveUp : aiAskAgain;
    const Callback& tRatherAskAgain = aiAskAgain ? aiAskAgain : aiGiveUp;
    switch (aiErrCode) {
      case TavorinCommon_pb::ERROR_CODE_TYPE_SECURITY_PROTECT: return aiAskAgain;
      case TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_COIN: return tRatherGiveUp;
      case TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY: return tRatherAskAgain;
      default:
        if (!HasErrorCallback(aiErrCode)) return aiAskAgain;  // it doesn't cost the seat
        return IsForcedBuyinAskedAgain() ? tRatherAskAgain : tRatherGiveUp;
    }
  }

  void SystemGameRoomMsgDispose(const Received<const Tavorin_pb::GameRoomMsg>& aiMsg) const;
  void SystemMTTGameRoomMsgDispose(const Received<const TavorinMTT_pb::MTTGameRoomMsg>& aiMsg) const;

  const int miEventBase;
};

}  // namespace tableclient
