// What the centres of the games with seats share, over each game's own records. Many messages carry a room:
//
//   EnterRoom        the table opens with it
//   TakeWholeRoom    the table begins anew from it; wholeroom.h tells when, as it may be out of date
//   TakeOwnSeat      only the own seat counts: the player has sat down, or bought chips
//   roomnews.h       only what the push is about; buyincontrol.h has the creator's word on purchases
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>

#include "comm/centre/buyincontrol.h"
#include "comm/centre/protocolcenterbase.h"
#include "comm/centre/roomnews.h"
#include "comm/centre/wholeroom.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

template <class Desk>
class protocolcenterseated : public protocolcenterbase {
 protected:
  using Room = typename std::remove_pointer_t<decltype(std::declval<Desk>().GetGameRoom())>;
  using Records = typename Room::Records;  // finds the room, the seats and so on in this game's messages
  using Seats = typename Room::Seats;
  using Seat = typename Room::Seat;
  using RoomInfo = std::shared_ptr<typename Room::RoomInfo>;
  using BaseInfo = typename Room::BaseInfo;

  // Takes the commands that these games have in common; a game may replace one.
  protocolcenterseated(std::string aiName, int aiGameType, int aiEventBase)
      : protocolcenterbase(std::move(aiName), aiGameType, aiEventBase) {
    using namespace TavorinCmd_pb;
    using namespace TavorinHttpUser_pb;
    using namespace Tavorin_pb;
    using Centre = protocolcenterseated;

    // The room, and what its creator controls. Where no handler is named, a push tells of the success.
    OnAnswer(Cmd_SCStandUpRsp, &SCStandUpRsp::lgameroomid);
    On(Cmd_SCStartGameRsp, &Centre::SCStartGameRsp);
    On(Cmd_SCBuyinControlMsg, &Centre::BuyinControlPushMsg);

    // Other players and items.
    OnAnswer(Cmd_SCGetUserInfoV4Rsp, &SCGetUserInfoV4Rsp::lgameroomid, &Centre::GetUserInfoV4Rsp);
    OnAnswer(Cmd_SCRemarkUserNickNameRsp, &SCRemarkUserNickNameRsp::lgameroomid,
             &Centre::RemarkUserNickNameRsp);
    On(Cmd_SCUseItemRsp, &Centre::UseItemRsp);
    On(Cmd_SCUseItemPushMsg, &Centre::UseItemPushMsg);

    // The own settings and balances.
    On(Cmd_SCSetChattingMuteRsp, &Centre::SCSetChattingMuteRsp);
    On(Cmd_SCSetTableThemeRsp, &Centre::SCSetTableThemeRsp);
    On(Cmd_SCUserApplyLeagueCreditCoinRsp, &Centre::SCUserApplyLeagueCreditCoinRsp);
    KeepNewest({Cmd_SCSetTableThemeRsp});

    // Other tables.
    On(Cmd_SCSystemGameRoomMsg, &Centre::SCSystemGameRoomMsg);
    On(Cmd_SCEnterGameRoomRsp, &Centre::SCEnterGameRoomRsp);
  }

  // Whether a player without chips loses his seat if his purchase is refused with this error.
  bool CostsSeat(int aiErrCode) const override {
    using namespace TavorinCommon_pb;
    return aiErrCode == ERROR_CODE_TYPE_LEAGUE_CREDIT_NOT_ENOUGH_BUYIN ||
           aiErrCode == ERROR_CODE_TYPE_CLUB_HAS_BEAN_FROZEN ||
           aiErrCode == ERROR_CODE_TYPE_USER_HAS_BEAN_FROZEN || aiErrCode == ERROR_CODE_TYPE_ROOM_NO_ENTRY;
  }

  template <class Message>
  static RoomInfo RoomOf(const Received<Message>& aiMessage) {  // null: it carries none
    return tableclient::RoomOf<Room>(aiMessage);
  }
  template <class Message>
  static std::int64_t RoomIdOf(const Received<Message>& aiMessage) {  // 0: it carries none
    const RoomInfo tRoomInfo = RoomOf(aiMessage);
    return HasBase(tRoomInfo) ? Records::RoomId(Records::Base(*tRoomInfo)) : 0;
  }
  static bool HasBase(const RoomInfo& aiRoomInfo) { return aiRoomInfo && Records::HasBase(*aiRoomInfo); }
  static bool IsClosed(const RoomInfo& aiRoomInfo) {
    return HasBase(aiRoomInfo) && Records::Base(*aiRoomInfo).bclosedgame() > 0;
  }

  // The answer to entering a room: its desk, or null when the entry failed or the room has closed meanwhile.
  // A new desk begins with the answer's room. One that was open still shows its own: the caller renews it.
  template <class Message>
  Desk* EnterRoom(int aiGameType, const Received<Message>& aiRsp) {
    const std::int64_t tRoomId = RoomIdOf(aiRsp);
    if (aiRsp->eerrcode() != 0 || tRoomId < 1) {
      My_Scrp_log(" file=[protocolcenter] fun=[enterroom]; no room", tRoomId, "error", aiRsp->eerrcode());
      RefuseTable(aiRsp);
      return nullptr;
    }
    Desk* tDesk = OpenDesk(aiGameType, tRoomId, aiRsp);
    if (!tDesk) return nullptr;
    G_Hub->OnTableEntered(tRoomId);
    if (IsClosed(RoomOf(aiRsp))) {
      tDesk->EndGame();  // asks for the final bill
      return nullptr;
    }
    if (TakeMissedState()) tDesk->GetRequests().AskForRoom();  // the answer's room may be older
    return tDesk;
  }
  template <class Message>
  Desk* OpenDesk(int aiGameType, std::int64_t aiRoomId, const Received<Message>& aiRsp) {
    if (!G_Hub->GetGameDesk(aiRoomId)) {
      GetOpenRequests().SettleByRoom(aiRsp.miRequest);  // the new desk shows what came of them
      G_Hub->GetGameDeskMgr().CreateGameDesk(aiGameType, {aiRoomId, RoomOf(aiRsp)});
    }
    return FindDesk<Desk>(aiRoomId);
  }

  // Once the host has started a table, a state of its hand may come before the answer that opens it. That
  // state finds no desk and is lost, and the answer's room may be older: so EnterRoom asks for another one.
  void NoteState(std::int64_t aiRoomId) {
    if (aiRoomId == G_Hub->GamegLobal->GetCurGameRoomId()) miLastStateAt = NextOrder();
  }
  bool TakeMissedState() {  // true: a state has come since the host started the table
    const openrequests::Order tStateAt = std::exchange(miLastStateAt, 0);
    return tStateAt > 0 && GetOpenRequests().IsSinceEntry(tStateAt);
  }
  openrequests::Order miLastStateAt = 0;  // 0: none has come

  // The answer to asking for the whole room. Gives the desk only if that room is Complete (wholeroom.h).
  template <class Message>
  Desk* TakeWholeRoom(const Received<Message>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
    if (!tDesk) return nullptr;
    const RoomInfo tRoomInfo = RoomOf(aiRsp);
    if (IsClosed(tRoomInfo)) {
      GetOpenRequests().SettleByRoom(aiRsp.miRequest);
      tDesk->GetGameRoom()->StoreGameRoomInfo(tRoomInfo);
      tDesk->EndGame();
      return nullptr;
    }
    if (aiRsp->eerrcode() != 0) {  // it may bring the room all the same
      if (HasBase(tRoomInfo)) ShowWholeRoom(*tDesk, tRoomInfo, aiRsp.miRequest);
      RefuseRoom(*tDesk, aiRsp->eerrcode());
      return nullptr;
    }
    const WholeRoom tShown = ShowWholeRoom(*tDesk, tRoomInfo, aiRsp.miRequest);
    // Incomplete: it lacks what the player has done since he asked for it, so another one has to come.
    if (tShown == WholeRoom::Incomplete && !IsUnsettled(Asked::Room)) tDesk->GetRequests().AskForRoom();
    return tShown == WholeRoom::Complete ? tDesk : nullptr;
  }

  // Gives the table the own seat out of an answer's room, and nothing else of that. False: the room lacks it.
  static bool TakeOwnSeat(Desk& aiDesk, RoomInfo aiRoomInfo) {
    const Seats tSeats(std::move(aiRoomInfo));
    const auto tOwn = GetPosIdAndUserGameInfoNet(aiDesk.GetGameRoom()->GetUuid(), tSeats);
    if (!tOwn.second) return false;
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateUserInfoByPos(tOwn.first - 1, *tOwn.second); });
    return true;
  }
  // The answer to sitting down: gives the table the own seat. If the answer has none, a whole room will tell.
  static bool TakeNewSeat(Desk& aiDesk, RoomInfo aiRoomInfo, const Answered& aiRequest) {
    if (IsSeatOutdated(*aiDesk.GetGameRoom(), aiRequest)) return false;
    const bool tHasSeat = TakeOwnSeat(aiDesk, std::move(aiRoomInfo));
    if (!tHasSeat) GetOpenRequests().Reopen(aiRequest);
    return tHasSeat;
  }
  // The answer to a purchase that was accepted: gives the table the own seat. If the player has changed seats
  // since, only a whole room shows whether the new one gets the chips.
  static bool TakePurchase(Desk& aiDesk, RoomInfo aiRoomInfo, const Answered& aiPurchase) {
    if (IsOfFormerSeat(aiPurchase)) {
      aiDesk.GetRequests().AskForRoom();
      return false;
    }
    GetPurchases().OnAccepted(*aiDesk.GetGameRoom());
    return TakeOwnSeat(aiDesk, std::move(aiRoomInfo));
  }

  void SCStartGameRsp(const Received<Tavorin_pb::SCStartGameRsp>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lroomid());
    if (!tDesk) return;
    if (aiRsp->eerrcode() != 0) {
      tDesk->GetEventMgr().Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});  // the start button comes back
      return ErrorTips(aiRsp->eerrcode(), tDesk);
    }
    ShowStarted(*tDesk, *aiRsp);
  }

  // The creator's tap has closed the pause screen. If the pause stays, it opens again: he may try once more.
  template <class Message>
  void PauseGameRsp(const Received<Message>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
    if (!tDesk || aiRsp->eerrcode() == 0) return;
    if (tDesk->GetGameRoom()->GetIsGamePause()) NextPopupPag(*tDesk, tDesk->PagName("pausepag"));
    ErrorTips(aiRsp->eerrcode(), tDesk);
  }

  void BuyinControlPushMsg(const Received<Tavorin_pb::SCBuyinControlMsg>& aiPush) {
    const Tavorin_pb::BuyinControlMsg& tMsg = aiPush->stbuyincontrolmsg();
    const BaseInfo* tBase = Records::BaseOf(tMsg);
    Desk* tDesk = tBase ? FindDesk<Desk>(Records::RoomId(*tBase)) : nullptr;
    if (!tDesk) return;
    logging::Line(" file=[protocolcenter] fun=[buyincontrolpushmsg]; lBuyStacks=[{}]", tMsg.lbuystacks());
    TakeBuyinControl(*tDesk, {aiPush, &tMsg});
  }

  void GetUserInfoV4Rsp(Desk& aiDesk, const Received<TavorinHttpUser_pb::SCGetUserInfoV4Rsp>& aiRsp) {
    if (!aiRsp->stuserinfonetv4().has_stbaseinfo()) return;
    const TavorinCommon_pb::UserBaseInfoNet& tUser = aiRsp->stuserinfonetv4().stbaseinfo();
    aiDesk.GetGameRoom()->SetOtherUserBaseInfo({aiRsp, &tUser});
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateUserBaseInfoByUuid(tUser.uuid(), tUser); });
    aiDesk.GetEventMgr().NextDispatch(
        {GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG, {}, InfoPagUser{tUser.uuid(), aiRsp->ldistance()}});
  }

  template <class Message>
  void UseDelayItemRsp(Desk& aiDesk, const Received<Message>& aiRsp) {
    const std::int64_t tUuid = aiRsp->stuserbaseinfonet().uuid();
    if (!aiDesk.GetGameRoom()->GetStateStandby(tUuid))
      return My_Scrp_log(" file=[protocolcenter] fun=[usedelayitemrsp]; no seat of", tUuid);
    const DelayData tDelay{aiRsp->idelaytotaltimes(), aiRsp->lacttime(), aiRsp->idelaylong(),
                           aiRsp->idelaycost(), aiRsp->idelaysingletime()};
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateSelfDelayData(tDelay); });
    aiDesk.GetEventMgr().NextDispatch({GAME_MSG_CHANGE_CONTINUE});
    aiDesk.GetEventMgr().NextDispatch({GAME_MSG_DELAY_ITEM_UPDATE_MSG});
  }

  template <class Message>
  void GetGameRoomLeagueClubsRsp(Desk& aiDesk, const Received<Message>& aiRsp) {
    const auto& tClubs = aiRsp->vclubbaseinfos();
    aiDesk.GetGameRoom()->SetClubBaseInfoTable({tClubs.begin(), tClubs.end()});
    aiDesk.GetEventMgr().Dispatch({GAME_MSG_NOTYFY_CLUB_BUYIN_MSG});
  }

  // The own league coins in a club. The answer names neither room nor club: miAbout is the one asked about.
  template <int Refresh>  // the game's event for it
  void SCGetUserLeagueCreditInfoRsp(const Received<TavorinHttpClub_pb::SCGetUserLeagueCreditInfoRsp>& aiRsp) {
    tabledesk* tDesk = CurDesk();
    if (!tDesk) return;
    if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
    const auto& tCredit = aiRsp->stclubusercrditinfo();
    if (!tCredit.has_lcreditbalance()) return;
    const bool tIsNews = aiRsp.miRequest.miOrder > miCoinsMovedAt;  // else the coins have changed since
    const LeagueCredit tNews{tCredit.lcreditbalance(), aiRsp.miRequest.miAbout, tIsNews};
    tDesk->GetEventMgr().NextDispatch({Refresh, {}, tNews});
  }
  openrequests::Order miCoinsMovedAt = 0;  // when a push last said that the own league coins have changed

  // The last bill of a table that has closed. aiBillId is the room's id.
  template <class Message>
  void TakeFinalBill(const Received<Message>& aiRsp, std::int64_t aiBillId, typename Room::Bill aiBill) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiBillId);
    if (!tDesk) return;
    if (aiRsp->eerrcode() != 0) return RefuseFinalBill(*tDesk, aiRsp->eerrcode());
    tDesk->GetGameRoom()->SetFinalBill(std::move(aiBill));
    ShowStatistics(*tDesk);
  }
  void RefuseFinalBill(Desk& aiDesk, int aiErrCode) {
    // Whoever reads the statistics has the bill, and a way out.
    if (aiDesk.GetUiMgr()->GetUiObj(aiDesk.PagName("matchstatisticsmainpag"))) return;
    const bool tIsClosed = aiErrCode == TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM ||
                           G_Hub->GamegLobal->GetIsOverGmaeState();
    if (!tIsClosed) return ErrorTips(aiErrCode, &aiDesk);
    // Nothing else tells the player that the table has closed.
    PopupPag(aiDesk, "errorpag", ErrorTip{.miErrCode = aiErrCode, .miIsFarewell = true});
  }

  template <class Message>
  void GetStandByInfoListRsp(Desk& aiDesk, const Received<Message>& aiRsp) {
    aiDesk.GetGameRoom()->SetGetStandbyInfos(aiRsp);
    ShowStandings(aiDesk, StandingsUpdate::SPECTATORS);
  }
  // The answer to a tap on a hand's star. It names no hand.
  static void TellOfFavorite(tabledesk* aiDesk, int aiErrCode, GAME_MSG_TYPE_ENUM aiEvent, const char* aiDone,
                             const char* aiFailed) {
    if (!aiDesk) return;
    G_Hub->miNetMgr->miOpenFavorites.Answer(aiErrCode != 0);
    if (aiErrCode != 0) return ShowWeakTips(*aiDesk, "WEAK_TIPS_WRONG_ICON", aiFailed);
    aiDesk->GetEventMgr().NextDispatch({aiEvent});
    ShowWeakTips(*aiDesk, "WEAK_TIPS_CONFORM_ICON", aiDone);
  }
  template <class Message>
  void SaveFavoriteRsp(const Received<Message>& aiRsp) {
    TellOfFavorite(FindDesk(aiRsp, aiRsp->lgameroomid()), aiRsp->eerrcode(), GAME_MSG_COLLECTION_SUCCESS_PAG,
                   "STR_TEXT_COLLECTION_TIPS", "STR_TEXT_COLLECTION_FAULT_TIPS");
  }
  template <class Message>
  void RemoveFavoriteRsp(const Received<Message>& aiRsp) {
    TellOfFavorite(FindDesk(aiRsp, aiRsp->lroomid()), aiRsp->eerrcode(),
                   GAME_MSG_REMOVE_COLLECTION_SUCCESS_PAG, "STR_TEXT_REMOVE_COLLECTION_TIPS",
                   "STR_TEXT_REMOVE_COLLECTION_FAULT_TIPS");
  }

  // Calls back for each message that has a room, with the open desk, and whether the room is that desk's.
  template <class Push, class Work>
  static void ForEachRoomMsg(const Received<Push>& aiPush, const Work& aiWork) {
    for (auto& tEntry : *aiPush->mutable_vmsgs()) {
      const Received<std::decay_t<decltype(tEntry)>> tMsg(aiPush, &tEntry);
      if (!RoomOf(tMsg)) continue;
      // Looked up for each message, as the one before it may have ended the table.
      Desk* tDesk = FindDesk<Desk>(G_Hub->GetGameDeskMgr().GetCurGameRoomId());
      if (!tDesk) return;
      aiWork(*tDesk, tMsg, RoomIdOf(tMsg) == tDesk->GetGameRoomId());
    }
  }

  template <class Message>
  void SystemGameRoomMsgFullTable(const Received<Message>& aiMsg) {  // of the open table, or of another one
    if (HasBase(RoomOf(aiMsg)))
      SendToAllDesks(GAME_MSG_POPUP_PAG, "gamefullpushpag", RoomNotice{LOCAL_POP_TYPE_GAME_FULL, aiMsg});
  }
};

}  // namespace tableclient
