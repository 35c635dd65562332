// The protocol centre of a game takes the server's packets while that game is played, and applies each to the
// open table. Its constructor names a handler for each command: here for those that every game hears, in
// protocolcenterseated for those of the games with seats, and in a game's centre for its own.
//
//   On(Cmd_SCPlaceCardsRsp, &Centre::SCPlaceCardsRsp);  // hears every message of that command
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
    On(Cmd_SCReconnectRsp, &Centre::ReconnectRsp, Key::Fixed);  // by which the host deciphers its body
    On(Cmd_SCPushMsg, &Centre::PushMsg);
    On(Cmd_SCSendMsgRsp, &Centre::SCSendMsgRsp);
    On(Cmd_SCSystemMTTGameRoomMsg, &Centre::SCSystemMTTGameRoomMsg);
    On(Cmd_SCEnterMTTGameRoomRsp, &Centre::SCEnterMTTGameRoomRsp);
  }
  virtual ~protocolcenterbase() = default;

 protected:
  using Callback = std::function<void()>;

  // On, for the answer to a request about a room, which one of its fields names. The handler hears successes
  // alone, and gets the room's open desk; an error becomes a tip there. Without a handler success changes
  // nothing, because what was asked for arrives as a push.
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

  // Whether an answer's own seat is out of date: the user has asked to stand up since, or newer chips came.
  static bool IsSeatOutdated(const tableroombase& aiRoom, const Answered& aiRequest) {
    return GetOpenRequests().HasLater(Asked::StandUp, aiRequest) ||
           (aiRoom.GetStateStandby() && GetPurchases().HasNewsSince(aiRequest.miOrder));
  }
  // Whether the purchase was for a former seat: the player has asked for another one since. In doubt false:
  // over the socket an answer counts for the oldest purchase that expects one. If a whole room has settled
  // that purchase already, the answer may in truth be a later purchase's, for the new seat.
  static bool IsOfFormerSeat(const Answered& aiPurchase) {
    const bool tMayBeOfLaterOne = aiPurchase.miSeqNo == 0 && aiPurchase.miIsExpected && !aiPurchase.miIsOpen;
    return !tMayBeOfLaterOne && GetOpenRequests().HasLater(Asked::Seat, aiPurchase);
  }

  // Given: a user's place among a message's seats, counted from 1, and the seat; 0 and null for who has none.
  template <class Seats>
  static std::pair<int, const typename Seats::Seat*> GetPosIdAndUserGameInfoNet(std::int64_t aiUuid,
                                                                                const Seats& aiSeats) {
    const int tPos = aiSeats.GetUserPosByUuid(aiUuid);
    if (tPos < 0) My_Scrp_log(" file=[protocolcenter] fun=[getposidandusergameinfonet]; no seat of", aiUuid);
    return {tPos + 1, aiSeats.GetUserGameInfoByPos(tPos)};
  }

  // Refusals (protocolerrors.cpp). Shows the error. Once it is read, aiGiveBack gives up the seat.
  virtual void ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveBack = {});
  // A purchase was refused. Who lacks chips may lose his seat: the game names the errors that cost it.
  void RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase, bool aiMayCostSeat = true);
  virtual bool CostsSeat(int aiErrCode) const = 0;
  // True: while the room demands chips, none of those errors costs the seat: the player is asked once more.
  virtual bool IsForcedBuyinAskedAgain() const { return false; }
  void RefuseRoom(tabledesk& aiDesk, int aiErrCode);  // the client asked for the whole room, in vain

  void SendToAllDesks(GAME_MSG_TYPE_ENUM aiEvent, const std::string& aiPagName = {},
                      EventData aiData = {}) const {
    G_Hub->SendEventToAllGameDesk({miEventBase + aiEvent, aiPagName, std::move(aiData)});
  }

  // The answer to the host's reconnection: every open desk asks for its room again.
  void ReconnectRsp(const Received<Tavorin_pb::SCReconnectRsp>& aiRsp) {
    if (aiRsp->eerrcode() != 0)
      return My_Scrp_log(" file=[protocolcenter] fun=[reconnectrsp]; error", aiRsp->eerrcode());
    GetOpenRequests().Lose(openrequests::Loss::Connection);  // the old connection's answers won't come
    G_Hub->GetGameDeskMgr().GetAllGameRoomInfo();
  }

  // Chat, items, other users, the own settings and the records: protocolsocial.cpp.
  void PushMsg(const Received<Tavorin_pb::SCPushMsg>& aiPush);
  virtual bool ShowsBareComments() const { return false; }  // players' comments that name no style
  void SCSendMsgRsp(const Received<Tavorin_pb::SCSendMsgRsp>& aiRsp);
  void UseItemRsp(const Received<Tavorin_pb::SCUseItemRsp>& aiRsp);
  void UseItemPushMsg(const Received<Tavorin_pb::SCUseItemPushMsg>& aiPush);
  void RemarkUserNickNameRsp(tabledesk& aiDesk,
                             const Received<TavorinHttpUser_pb::SCRemarkUserNickNameRsp>& aiRsp);
  void SCSetChattingMuteRsp(const Received<TavorinHttpUser_pb::SCSetChattingMuteRsp>& aiRsp);
  void SCSetTableThemeRsp(const Received<TavorinHttpUser_pb::SCSetTableThemeRsp>& aiRsp);
  void SCUserApplyLeagueCreditCoinRsp(
      const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp);
  static void ShowStandings(tabledesk& aiDesk, int aiUpdateIndex);  // a StandingsUpdate's
  static void ShowStatistics(tabledesk& aiDesk);                    // the final bill has arrived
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
  bool LosesSeat(const tableroombase& aiRoom, int aiErrCode) const;
  void SystemGameRoomMsgDispose(const Received<const Tavorin_pb::GameRoomMsg>& aiMsg) const;
  void SystemMTTGameRoomMsgDispose(const Received<const TavorinMTT_pb::MTTGameRoomMsg>& aiMsg) const;

  const int miEventBase;  // the game's events are numbered from it
};

}  // namespace tableclient
