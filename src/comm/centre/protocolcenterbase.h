// The protocol centre of a game takes the server's packets while that game is played, and applies each to the
// open table. The commands that every game hears are named in the constructor here, those of the games with
// seats in that of protocolcenterseated, and a game's own in its own. Handlers that several games share lie
// by topic: protocolsocial.cpp and protocoltexas.cpp.
//
//   On(Cmd_SCPlaceCardsRsp, &Centre::SCPlaceCardsRsp);
//   OnAnswer(Cmd_SCGetUserInfoV4Rsp, &SCGetUserInfoV4Rsp::lgameroomid, &Centre::GetUserInfoV4Rsp);
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <unordered_map>
#include <utility>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "oneline.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCommon.pb.h"
#include "proto/TavorinHttpClub.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "proto/TavorinMTT.pb.h"

namespace tableclient {

class protocolcenterbase {
 public:
  protocolcenterbase(std::string aiName, int aiGameType, int aiEventBase);
  virtual ~protocolcenterbase() = default;

  // The entry for an answer that comes as a bare command and body. The hosts wrap every answer in an
  // envelope, so no game names a command for it.
  void HttpRequestPacket(int aiCommand, const std::string& aiBody);  // dormant

 protected:
  using Answered = openrequests::Answered;
  // A message as it was parsed, and the request that it answers, which tells how old it is. Whoever keeps a
  // part of it shares the whole: nothing is copied.
  template <class Message>
  struct Received : std::shared_ptr<Message> {
    Received() = default;
    Received(std::shared_ptr<Message> aiMessage, Answered aiRequest)
        : std::shared_ptr<Message>(std::move(aiMessage)), miRequest(std::move(aiRequest)) {}
    template <class Whole>
    Received(const Received<Whole>& aiWhole, Message* aiPart)
        : std::shared_ptr<Message>(aiWhole, aiPart), miRequest(aiWhole.miRequest) {}

    Answered miRequest;
  };
  using Callback = std::function<void()>;
  enum class Key { Regular, Fixed };  // the host's, to decipher a body

  // Names a command's handler, which takes the parsed message. A body that is none is logged and dropped.
  template <class Message, class Centre>
  void On(int aiCommand, void (Centre::*aiHandler)(const Received<Message>&), Key aiKey = Key::Regular) {
    miProtoPacketCallFun[aiCommand] = [=, this](const TavorinCommon_pb::Package& aiPackage,
                                                const Answered& aiRequest) {
      const auto tMessage = Parse<Message>(aiPackage, aiRequest, aiKey);
      if (tMessage) (static_cast<Centre*>(this)->*aiHandler)(tMessage);
    };
  }
  // The answer to a request about a room. The handler runs when the request succeeded and the room's desk is
  // open; an error becomes a tip on that desk.
  template <class Message, class Centre, class Desk>
  void OnAnswer(int aiCommand, std::int64_t (Message::*aiRoomId)() const,
                void (Centre::*aiHandler)(Desk&, const Received<Message>&)) {
    miProtoPacketCallFun[aiCommand] = [=, this](const TavorinCommon_pb::Package& aiPackage,
                                                const Answered& aiRequest) {
      const auto tMessage = Parse<Message>(aiPackage, aiRequest);
      Desk* tDesk = tMessage ? FindDesk<Desk>(tMessage, (*tMessage.*aiRoomId)()) : nullptr;
      if (!tDesk) return;
      if (tMessage->eerrcode() != 0) return ErrorTips(tMessage->eerrcode(), tDesk);
      (static_cast<Centre*>(this)->*aiHandler)(*tDesk, tMessage);
    };
  }
  // The same where success changes nothing, because what was asked for arrives as a push.
  template <class Message>
  void OnAnswer(int aiCommand, std::int64_t (Message::*aiRoomId)() const) {
    OnAnswer(aiCommand, aiRoomId, &protocolcenterbase::LogSuccess<tabledesk, Message>);
  }
  // An answer that is only logged.
  template <class Message>
  void OnLogged(int aiCommand) {
    On(aiCommand, &protocolcenterbase::LogAnswer<Message>);
  }

  // HTTP answers overtake each other. Of these commands a success is dropped once a newer one was taken.
  void KeepNewest(std::initializer_list<int> aiCommands) {
    for (const int tCommand : aiCommands) miNewest[tCommand] = 0;
  }
  // Whether the success that answers this request is to be dropped so. If not, it is the newest by now.
  bool IsOvertaken(int aiCommand, const Answered& aiRequest);

  // The handlers of HttpRequestPacket: dormant, as that is.
  std::unordered_map<int, std::function<void(const std::string& aiBody)>> miHttpProtoPacketCallFun;

  // For whoever debugs a game against its server.
  bool miIsDecrypt = true;      // off: bodies are parsed as they come
  bool miNeedPrintRsp = false;  // every message goes to the log; not for a game with hidden cards
  void PrintRsp(const google::protobuf::Message& aiMessage) const;

  // The open desk of a room; null, and a line in the log, when there is none of this kind.
  template <class Desk = tabledesk>
  static Desk* FindDesk(std::int64_t aiRoomId) {
    auto* tDesk = dynamic_cast<Desk*>(G_Hub->GetGameDesk(aiRoomId));
    if (!tDesk) My_Scrp_log(" file=[protocolcenter] fun=[finddesk]; error no exist, lGameRoomId=", aiRoomId);
    return tDesk;
  }
  // The desk that an answer is about. If it names no room, as a refusal may do, that is its request's.
  template <class Desk = tabledesk, class Message>
  static Desk* FindDesk(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
    return FindDesk<Desk>(aiRoomId != 0 ? aiRoomId : aiRsp.miRequest.miRoomId);
  }
  // The desk that an answer to joining or leaving a seat is about. Null also if the player has left that
  // table since, and perhaps come back.
  template <class Desk, class Message>
  static Desk* FindDeskOfSeat(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
    if (aiRsp.miRequest.IsAsked()) return FindDesk<Desk>(aiRsp, aiRoomId);
    if (aiRsp.miRequest.miSeqNo != 0) return nullptr;  // its request was forgotten with the table
    return FindDesk<Desk>(aiRoomId != 0 ? aiRoomId : G_Hub->GetGameDeskMgr().GetCurGameRoomId());
  }
  static tabledesk* CurDesk() { return FindDesk(G_Hub->GetGameDeskMgr().GetCurGameRoomId()); }
  // Whether the own seat, as the answer to that request to sit down or to join shows it, is out of date.
  static bool IsSeatOutdated(const tableroombase& aiRoom, const Answered& aiRequest);
  static bool IsOfFormerSeat(const Answered& aiPurchase);  // the player has asked for another seat since

  // Whether a whole room is that of a table which the host has started, but which hasn't opened yet. The
  // answer to entering it was missed, so GameDeskMgr::GetAllGameRoomInfo asked for the room instead. While no
  // table is open, an answer that names no room counts as that one's.
  template <class Message>
  static bool IsAwaited(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
    const auto* tAwaited = G_Hub->GetAwaitedTable();
    const bool tIsNameless = aiRoomId == 0 && G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom();
    if (aiRoomId == 0) aiRoomId = aiRsp.miRequest.miRoomId;
    return tAwaited && (tAwaited->miRoomId == aiRoomId || tIsNameless);
  }
  // A table that the host has started is refused: by the answer to entering it, which doesn't name the table,
  // or by that to asking for its room, which does.
  template <class Message>
  static void RefuseTable(const Received<Message>& aiRsp) {
    constexpr bool tIsNamed = requires { aiRsp->lgameroomid(); };
    tIsNamed ? G_Hub->OnRoomRefused() : G_Hub->OnEntryRefused();
    // The host hasn't heard that the room is gone, and shows the stage. After another error it may yet open.
    if (tIsNamed && aiRsp->eerrcode() == TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM) LeaveEmptyStage();
  }
  static void LeaveEmptyStage();  // unless a table is open or another one awaited

  // A user's place among a message's seats, counted from 1, and the seat; 0 and null for who has none.
  template <class Seats>
  static std::pair<int, const typename Seats::Seat*> GetPosIdAndUserGameInfoNet(std::int64_t aiUuid,
                                                                                const Seats& aiSeats) {
    const int tPos = aiSeats.GetUserPosByUuid(aiUuid);
    if (tPos < 0) My_Scrp_log(" file=[protocolcenter] fun=[getposidandusergameinfonet]; no seat of", aiUuid);
    return {tPos + 1, aiSeats.GetUserGameInfoByPos(tPos)};
  }

  // What a server's error code means to the player. Some of the screens call back when the player gives up:
  // the shop prompt, and for some codes the error dialog.
  virtual void ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiCallback = {});
  virtual bool HasErrorCallback(int aiErrCode) const = 0;         // whether the error dialog does
  virtual bool IsForcedBuyinAskedAgain() const { return false; }  // by that dialog, rather than call back
  // A purchase was refused. If the seat hangs on it, a player who doesn't get what is missing gives it back.
  void RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase, bool aiCostsSeat = true);
  // The whole room was refused. While open requests make the client ask again, the player needn't hear of
  // that; while a seat that waits does, he hears of it once.
  void RefuseRoom(tabledesk& aiDesk, int aiErrCode);
  // What opens the forced buy-in again once an error has been read; none if the table opens no such.
  static Callback AskAgain(const tabledesk& aiDesk);

  // On one desk.
  static void PopupPag(tabledesk& aiDesk, const std::string& aiPagName, EventData aiData = {}) {
    aiDesk.GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, aiPagName, std::move(aiData)});
  }
  static void ClosePag(tabledesk& aiDesk, const std::string& aiPagName) {
    aiDesk.GetEventMgr().Dispatch({GAME_MSG_CLOSE_PAG, aiPagName});
  }
  static void NextPopupPag(tabledesk& aiDesk, const std::string& aiPagName, EventData aiData = {}) {
    aiDesk.GetEventMgr().NextDispatch({GAME_MSG_POPUP_PAG, aiPagName, std::move(aiData)});
  }
  static void NextClosePag(tabledesk& aiDesk, const std::string& aiPagName) {
    aiDesk.GetEventMgr().NextDispatch({GAME_MSG_CLOSE_PAG, aiPagName});
  }
  static void RedrawRoom(tabledesk& aiDesk);  // the table scene, then every seat
  // On every one.
  void SendToAllDesks(GAME_MSG_TYPE_ENUM aiEvent, const std::string& aiPagName = {},
                      EventData aiData = {}) const;

  // The answer to the host's reconnection: every open desk asks for its room again.
  void ReconnectRsp(const Received<Tavorin_pb::SCReconnectRsp>& aiRsp);

  // Chat, items, other users, the own settings and the records.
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

  // Notices of other tables, and the way there: to a hold'em table or a tournament.
  void SCSystemGameRoomMsg(const Received<Tavorin_pb::SCSystemGameRoomMsg>& aiPush);
  void SCSystemMTTGameRoomMsg(const Received<TavorinMTT_pb::SCSystemMTTGameRoomMsg>& aiPush);
  void SCEnterGameRoomRsp(const Received<Tavorin_pb::SCEnterGameRoomRsp>& aiRsp);
  void SCEnterMTTGameRoomRsp(const Received<TavorinMTT_pb::SCEnterMTTGameRoomRsp>& aiRsp);
  virtual void OnEnteredTournament(std::int64_t /*aiUuid*/, std::int64_t /*aiRoomId*/) {}  // its desk is open

 private:
  void OnProtoDistribute(const EventData& aiData);  // every packet, of every game
  void Miss(const TavorinCommon_pb::Package& aiPackage);
  void ProtoCallFun(const TavorinCommon_pb::Package& aiPackage);
  void HttpProtoCallFun(int aiCommand, const std::string& aiBody);
  std::string GetDecryptProtoBuff(const std::string& aiBody, Key aiKey = Key::Regular) const;
  void SystemGameRoomMsgDispose(const Received<const Tavorin_pb::GameRoomMsg>& aiMsg) const;
  void SystemMTTGameRoomMsgDispose(const Received<const TavorinMTT_pb::MTTGameRoomMsg>& aiMsg) const;

  // Null for a body that is no such message, for another user's answer, and for one that is overtaken.
  template <class Message>
  Received<Message> Parse(const TavorinCommon_pb::Package& aiPackage, const Answered& aiRequest,
                          Key aiKey = Key::Regular) {
    auto tMessage = std::make_shared<Message>();
    if (!aiPackage.has_body() || !tMessage->ParseFromString(GetDecryptProtoBuff(aiPackage.body(), aiKey))) {
      My_Scrp_log(" file=[protocolcenter] fun=[parse]; the body is no", Message::descriptor()->name());
      return {};
    }
    // Cleans the names in it. A state of the hand, which alone has vuuid, is cleaned as it plays, if it does.
    if constexpr (!requires { tMessage->vuuid(); }) KeepOnOneLine(*tMessage);
    if (miNeedPrintRsp) PrintRsp(*tMessage);
    if constexpr (requires { tMessage->eerrcode(); }) {
      if (IsForAnother(UserOf(*tMessage), aiRequest)) return {};
      if (tMessage->eerrcode() == 0 && IsOvertaken(aiPackage.ecmd(), aiRequest)) return {};
    }
    return {std::move(tMessage), aiRequest};
  }
  // The user whose purse, time or setting an answer tells; 0: it doesn't say.
  template <class Answer>
  static std::int64_t UserOf(const Answer& aiRsp) {
    if constexpr (requires { aiRsp.stuserbaseinfonet(); }) return aiRsp.stuserbaseinfonet().uuid();
    if constexpr (requires { aiRsp.stselfcowboyusergameinfonet(); })
      return aiRsp.stselfcowboyusergameinfonet().stuserbaseinfonet().uuid();
    if constexpr (requires { aiRsp.uuid(); }) return aiRsp.uuid();
    return 0;
  }
  bool IsForAnother(std::int64_t aiUuid, const Answered& aiRequest) const;  // if so, the request stays open
  template <class Desk, class Message>
  void LogSuccess(Desk&, const Received<Message>& aiRsp) {
    LogAnswer(aiRsp);
  }
  template <class Message>
  void LogAnswer(const Received<Message>& aiRsp) {
    My_Scrp_log(" file=[protocolcenter] fun=[loganswer];", Message::descriptor()->name(), aiRsp->eerrcode());
  }

  const std::string miName;  // in the log
  const int miGameType;
  const int miEventBase;
  std::unordered_map<int, openrequests::Order> miNewest;  // the last success taken, by command
  std::unordered_map<int, std::function<void(const TavorinCommon_pb::Package&, const Answered&)>>
      miProtoPacketCallFun;
};

}  // namespace tableclient
