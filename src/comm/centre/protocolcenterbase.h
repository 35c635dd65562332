// The protocol centre of a game takes the server's packets while that game is played, and applies each to the
// open table, its desk. Its constructor names a handler for each command, in one of two ways:
//
//   On(Cmd_SCPlaceCardsRsp, &Centre::SCPlaceCardsRsp);  // hears every message of that command
//   OnAnswer(Cmd_SCStandUpRsp, &SCStandUpRsp::lgameroomid, &Centre::SCStandUpRsp);  // hears successes alone
//
// The constructor here names the handlers of what every game hears. The other handlers below are for the
// games with seats: protocolcenterseated, their base, names those.
#pragma once

#include <functional>

#include "comm/centre/messagedesk.h"
#include "comm/centre/ownseat.h"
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
    On(Cmd_SCReconnectRsp, &Centre::ReconnectRsp, Key::Fixed);  // the host deciphers its body by another key
    On(Cmd_SCPushMsg, &Centre::PushMsg);
    On(Cmd_SCSendMsgRsp, &Centre::SCSendMsgRsp);
    On(Cmd_SCSystemMTTGameRoomMsg, &Centre::SCSystemMTTGameRoomMsg);
    On(Cmd_SCEnterMTTGameRoomRsp, &Centre::SCEnterMTTGameRoomRsp);
  }
  virtual ~protocolcenterbase() = default;

 protected:
  using Callback = std::function<void()>;

  // Names the handler of an answer about a room, whose id is in the field aiRoomId. The handler hears
  // successes alone, and gets the room's open desk; ErrorTips shows the player an error. Where no handler is
  // named, success changes nothing here: a push brings what was asked for.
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

  // Where games differ. A player who lacks chips, and is refused some with this error, loses his seat.
  virtual bool CostsSeat(int aiErrCode) const = 0;
  // But while the room demands chips of him he keeps it, and the dialog that sells them opens again.
  virtual bool IsForcedBuyinAskedAgain() const { return false; }
  virtual bool ShowsBareComments() const { return false; }  // also players' comments that name no style
  virtual bool LeavesTournaments() const { return false; }  // who enters one is taken out of it at once

  // The server has refused something: protocolerrors.cpp. ErrorTips tells the player why. Once he has read
  // that, aiNext runs: it gives up his seat, or is AskAgain's. Without it the error changes nothing.
  virtual void ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiNext = {});
  static Callback AskAgain(const tabledesk& aiDesk);  // for the chips that the room demands; null: for none
  // aiMayCostSeat is false for some purchases at the cowboy table, on which no seat hangs.
  void RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase, bool aiMayCostSeat = true);
  void RefuseRoom(tabledesk& aiDesk, int aiErrCode);  // the client has asked for the whole room in vain

  // Only this game's tables hear the event: while one of them is awaited, another game's may still be open.
  void SendToAllDesks(GAME_MSG_TYPE_ENUM aiEvent, const std::string& aiPagName = {},
                      EventData aiData = {}) const {
    G_Hub->SendEventToAllGameDesk({miEventBase + aiEvent, aiPagName, std::move(aiData)});
  }

  // The answer to the host's reconnection: asks for the awaited table's room, or else for the open ones'.
  void ReconnectRsp(const Received<Tavorin_pb::SCReconnectRsp>& aiRsp) {
    if (aiRsp->eerrcode() != 0) return LogAnswer(aiRsp);
    GetOpenRequests().Lose(openrequests::Loss::Connection);  // the old connection's answers won't come
    G_Hub->GetGameDeskMgr().GetAllGameRoomInfo();
  }

  // Chat, items, other users, the own settings and the records: protocolsocial.cpp.
  void PushMsg(const Received<Tavorin_pb::SCPushMsg>& aiPush);
  void SCSendMsgRsp(const Received<Tavorin_pb::SCSendMsgRsp>& aiRsp);
  void UseItemRsp(const Received<Tavorin_pb::SCUseItemRsp>& aiRsp);
  void UseItemPushMsg(const Received<Tavorin_pb::SCUseItemPushMsg>& aiPush);
  void RemarkUserNickNameRsp(tabledesk& aiDesk,
                             const Received<TavorinHttpUser_pb::SCRemarkUserNickNameRsp>& aiRsp);
  void SCSetChattingMuteRsp(const Received<TavorinHttpUser_pb::SCSetChattingMuteRsp>& aiRsp);
  void SCSetTableThemeRsp(const Received<TavorinHttpUser_pb::SCSetTableThemeRsp>& aiRsp);
  void SCUserApplyLeagueCreditCoinRsp(
      const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp);
  static void ShowStandings(tabledesk& aiDesk, int aiUpdateIndex);  // StandingsUpdate::PLAYERS or SPECTATORS
  static void ShowStatistics(tabledesk& aiDesk);                    // the final bill has arrived
  static void ShowWeakTips(tabledesk& aiDesk, const char* aiIcon, const char* aiText) {
    aiDesk.ShowWeakTips(aiIcon, aiDesk.GetThemeTables().Text(aiText));
  }

  // Notices of other tables, and the way to a hold'em table or a tournament: protocoltexas.cpp.
  void SCSystemGameRoomMsg(const Received<Tavorin_pb::SCSystemGameRoomMsg>& aiPush);
  void SCSystemMTTGameRoomMsg(const Received<TavorinMTT_pb::SCSystemMTTGameRoomMsg>& aiPush);
  void SCEnterGameRoomRsp(const Received<Tavorin_pb::SCEnterGameRoomRsp>& aiRsp);
  void SCEnterMTTGameRoomRsp(const Received<TavorinMTT_pb::SCEnterMTTGameRoomRsp>& aiRsp);

 private:
  bool LosesSeat(const tableroombase& aiRoom, int aiErrCode) const;
  void SystemGameRoomMsgDispose(const Received<const Tavorin_pb::GameRoomMsg>& aiMsg) const;
  void SystemMTTGameRoomMsgDispose(const Received<const TavorinMTT_pb::MTTGameRoomMsg>& aiMsg) const;

  const int miEventBase;  // where the numbers of this game's events begin
};

}  // namespace tableclient
