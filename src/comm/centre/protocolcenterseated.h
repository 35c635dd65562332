// What the centres share of games whose players sit: answers and pushes about a room and its seats, over the
// game's own records.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>

#include "comm/centre/protocolcenterbase.h"
#include "comm/requests/roomrequests.h"
#include "comm/room/amount.h"
#include "comm/room/seatlist.h"
#include "gameglobal.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

template <class Desk>
class protocolcenterseated : public protocolcenterbase {
 protected:
  using Room = typename std::remove_pointer_t<decltype(std::declval<Desk>().GetGameRoom())>;
  using Records = typename Room::Records;
  using Seats = typename Room::Seats;
  using Seat = typename Room::Seat;
  using RoomInfo = std::shared_ptr<typename Room::RoomInfo>;
  using BaseInfo = typename Room::BaseInfo;

  // Takes the commands that these games have in common; a game may name one again.
  protocolcenterseated(std::string aiName, int aiGameType, int aiEventBase)
      : protocolcenterbase(std::move(aiName), aiGameType, aiEventBase) {
    using namespace TavorinCmd_pb;
    using namespace TavorinHttpUser_pb;
    using namespace Tavorin_pb;
    using Centre = protocolcenterseated;

    // The room, and what its creator controls.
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

  bool HasErrorCallback(int aiErrCode) const override {
    switch (aiErrCode) {
      case TavorinCommon_pb::ERROR_CODE_TYPE_LEAGUE_CREDIT_NOT_ENOUGH_BUYIN:
      case TavorinCommon_pb::ERROR_CODE_TYPE_CLUB_HAS_BEAN_FROZEN:
      case TavorinCommon_pb::ERROR_CODE_TYPE_USER_HAS_BEAN_FROZEN:
      case TavorinCommon_pb::ERROR_CODE_TYPE_ROOM_NO_ENTRY: return true;
      default: return false;
    }
  }

  // The room that a message carries; null when there is none.
  template <class Message>
  static RoomInfo RoomOf(const Received<Message>& aiMessage) {
    return RoomInfo(aiMessage, Records::RoomOf(*aiMessage));
  }

  template <class Message>
  static std::int64_t RoomIdOf(const Received<Message>& aiMessage) {  // 0: it carries none
    const RoomInfo tRoomInfo = RoomOf(aiMessage);
    return tRoomInfo && Records::HasBase(*tRoomInfo) ? Records::RoomId(Records::Base(*tRoomInfo)) : 0;
  }

  // The desk of the room that was entered, made for it unless it is open, which keeps the room that it has;
  // null when the entry failed, or the room has closed meanwhile.
  template <class Message>
  Desk* EnterRoom(int aiGameType, const Received<Message>& aiRsp) {
    const std::int64_t tRoomId = RoomIdOf(aiRsp);
    if (aiRsp->eerrcode() != 0 || tRoomId < 1) {
      My_Scrp_log(" file=[protocolcenter] fun=[enterroom]; no room", tRoomId, "error", aiRsp->eerrcode());
      RefuseTable(aiRsp);
      return nullptr;
    }
    GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
    if (!tDesks.GetGameDesk(tRoomId)) {
      GetOpenRequests().TakeRoom(aiRsp.miRequest);
      tDesks.CreateGameDesk(aiGameType, {tRoomId, RoomOf(aiRsp)});
    }
    Desk* tDesk = FindDesk<Desk>(tRoomId);
    if (!tDesk) return nullptr;
    G_Hub->OnTableEntered(tRoomId);
    if (Records::Base(*RoomOf(aiRsp)).bclosedgame() > 0) return tDesk->EndGame(), nullptr;
    // This room may have been written before a state of the hand that has come since the table was started.
    const openrequests::Order tStateAt = std::exchange(miLastStateAt, 0);
    if (tStateAt > 0 && GetOpenRequests().IsSinceEntry(tStateAt)) tDesk->ResetGameRoomInfo();
    return tDesk;
  }
  // The desk that a state of the hand is for; null before the table has opened.
  Desk* FindDeskOfState(std::int64_t aiRoomId) {
    if (aiRoomId == G_Hub->GamegLobal->GetCurGameRoomId()) miLastStateAt = NextOrder();
    return FindDesk<Desk>(aiRoomId);
  }
  // A state without the own seat may have been written before the user sat down: the whole room tells.
  static void DoubtLostSeat(Desk& aiDesk, RoomInfo aiState) {
    constexpr std::int64_t tLatest = 10'000;  // milliseconds
    const auto* tSeat = GetOpenRequests().GetLast(Asked::Seat);
    if (!tSeat || Hub::GetSteadyMilliTime() - tSeat->miTime > tLatest) return;
    const bool tIsLost =
        aiDesk.GetGameRoom()->GetStateStandby() && !Seats(std::move(aiState)).GetStateStandby();
    if (tIsLost && !IsUnsettled(Asked::Room)) aiDesk.GetRequests().AskForRoom();
  }

  // The table missed something, and begins anew from the whole room, which counts also when it comes with an
  // error. Null: it did, or didn't come at all, or the game is over, or another one is needed.
  template <class Message>
  Desk* TakeWholeRoom(const Received<Message>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
    if (!tDesk) return nullptr;
    const RoomInfo tRoomInfo = RoomOf(aiRsp);
    const bool tIsError = aiRsp->eerrcode() != 0;
    const bool tHasBase = tRoomInfo && Records::HasBase(*tRoomInfo);
    const Answered& tRequest = aiRsp.miRequest;
    const bool tIsAwaited = tRequest.IsAsked() && !tRequest.miIsAnswered;
    const auto tHasLater = [&](Asked aiWhat) { return GetOpenRequests().HasLater(aiWhat, tRequest); };
    // One from before a decision, or before time was bought, would have that done twice. And one that nobody
    // waits for may have been written before what has been pushed since.
    const bool tIsOlder = tIsAwaited && (tHasLater(Asked::Decision) || tHasLater(Asked::Time));
    const bool tIsTaken = (tIsError ? tHasBase : tRoomInfo != nullptr) && !tIsOlder &&
                          (tIsAwaited || !IsOutdated(*tDesk, tRoomInfo));
    if (tIsTaken) GetOpenRequests().TakeRoom(tRequest);
    if (tHasBase && Records::Base(*tRoomInfo).bclosedgame() > 0) {
      tDesk->GetGameRoom()->StoreGameRoomInfo(tRoomInfo);
      tDesk->EndGame();
      return nullptr;
    }
    // A seat that has been taken since it was asked for, or chips that have been bought, may be missing in
    // it, and in what was pushed meanwhile: the next one tells.
    const bool tIsBehind =
        tRequest.IsAsked() && (GetPurchases().HasAcceptedSince(tRequest.miOrder) || tHasLater(Asked::Seat));
    if (tIsTaken && !tIsAwaited) DoubtLostSeat(*tDesk, tRoomInfo);
    if (tIsTaken) tDesk->GetRoomStateMgr()->ReconnectUpdate(tRoomInfo);
    if (tIsTaken && !tIsBehind && tRequest.IsAsked()) {
      tDesk->GetRoomStateMgr()->PlayAgain([&](const roomstatebase& aiState) {
        return IsAhead(ModelOf(aiState.GetSnapshot()), *tDesk->GetGameRoom());
      });
    }
    if (tIsError) return RefuseRoom(*tDesk, aiRsp->eerrcode()), nullptr;
    if ((tIsOlder || (tIsTaken && tIsBehind)) && !IsUnsettled(Asked::Room)) tDesk->ResetGameRoomInfo();
    return tIsTaken && !tIsBehind ? tDesk : nullptr;
  }

  static Room ModelOf(const roomstatemgrbase::Snapshot& aiSnapshot) {
    Room tRoom;
    tRoom.SetGameRoomInfo(std::static_pointer_cast<typename Room::RoomInfo>(aiSnapshot));
    return tRoom;
  }
  static auto ProgressOf(const Room& aiRoom) {
    return std::pair(aiRoom.GetGameHandId(), aiRoom.GetGameRoomState());
  }
  // What the user does in that state of the hand, and since when. The end of a pause moves the beginning.
  static auto TurnOf(const Room& aiRoom, std::int64_t aiUuid) {
    return std::pair(aiRoom.GetUserGameStateByUuid(aiUuid), aiRoom.GetUserActionTime(aiUuid));
  }
  // Since the other room was written the hand has gone on, or been paused, the own user is to buy chips, or
  // somebody who sits in both has acted.
  static bool IsAhead(const Room& aiRoom, const Room& aiOther) {
    if (ProgressOf(aiRoom) != ProgressOf(aiOther)) return ProgressOf(aiRoom) > ProgressOf(aiOther);
    if (aiRoom.GetGamePauseTime().value_or(0) > aiOther.GetGamePauseTime().value_or(0)) return true;
    const bool tIsToBuy = aiRoom.GetUserbInForcedBuyIn() && !aiOther.GetUserbInForcedBuyIn();
    if (tIsToBuy && aiOther.GetStateStandby()) return true;
    for (int tPos = 0; tPos < aiRoom.GetSeatNum(); ++tPos) {
      const std::int64_t tUuid = aiRoom.GetUserUuidByPos(tPos);
      if (aiOther.GetStateStandby(tUuid) && TurnOf(aiRoom, tUuid) > TurnOf(aiOther, tUuid)) return true;
    }
    return false;
  }
  // The table shows, or is about to show, what has happened since that room was written.
  static bool IsOutdated(const Desk& aiDesk, const RoomInfo& aiRoomInfo) {
    const Room tRoom = ModelOf(aiRoomInfo);
    bool tIsOutdated = IsAhead(*aiDesk.GetGameRoom(), tRoom);
    aiDesk.GetRoomStateMgr()->ForEachSnapshot([&](const roomstatemgrbase::Snapshot& aiSnapshot) {
      tIsOutdated |= IsAhead(ModelOf(aiSnapshot), tRoom);
    });
    return tIsOutdated;
  }

  // Takes the own seat, and no other, out of an answer's room. False: the own user has none there.
  static bool TakeOwnSeat(Desk& aiDesk, RoomInfo aiRoomInfo) {
    const Seats tSeats(std::move(aiRoomInfo));
    const auto tOwn = GetPosIdAndUserGameInfoNet(aiDesk.GetGameRoom()->GetUuid(), tSeats);
    if (!tOwn.second) return false;
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateUserInfoByPos(tOwn.first - 1, *tOwn.second); });
    return true;
  }
  // The same out of the answer to sitting down. Where it lacks the seat, the whole room will tell.
  static bool TakeNewSeat(Desk& aiDesk, RoomInfo aiRoomInfo, const Answered& aiRequest) {
    if (IsSeatOutdated(*aiDesk.GetGameRoom(), aiRequest)) return false;
    const bool tHasSeat = TakeOwnSeat(aiDesk, std::move(aiRoomInfo));
    if (!tHasSeat) GetOpenRequests().Reopen(aiRequest);
    return tHasSeat;
  }
  // The same out of the answer to a purchase. Who has sat down again may have left with the chips, or get
  // them now: the whole room tells.
  static bool TakePurchase(Desk& aiDesk, RoomInfo aiRoomInfo, const Answered& aiPurchase) {
    if (IsOfLastSeat(aiPurchase)) return aiDesk.GetRequests().AskForRoom(), false;
    GetPurchases().Accept(*aiDesk.GetGameRoom());
    return TakeOwnSeat(aiDesk, std::move(aiRoomInfo));
  }
  static void TellOfUser(Desk& aiDesk, GAME_MSG_TYPE_ENUM aiEvent, std::int64_t aiUuid) {
    aiDesk.GetEventMgr().Dispatch({aiEvent, {}, ChangedUser{aiUuid}});
  }

  void SCStartGameRsp(const Received<Tavorin_pb::SCStartGameRsp>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lroomid());
    if (!tDesk) return;
    if (aiRsp->eerrcode() != 0) {
      tDesk->GetEventMgr().Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});  // the button comes back
      return ErrorTips(aiRsp->eerrcode(), tDesk);
    }
    ShowStarted(*tDesk, *aiRsp);
  }
  template <class News>
  static void ShowStarted(Desk& aiDesk, const News& aiNews) {
    BaseInfo tStarted;
    tStarted.set_bstartedgame(1);
    if (aiNews.has_lstarttime()) tStarted.set_lstarttime(aiNews.lstarttime());
    aiDesk.UpdateGameRoomBaseInfo(tStarted);
    RedrawRoom(aiDesk);
  }

  // The creator's tap took the pause screen away; if the pause stays, it is the only way to try again.
  template <class Message>
  void PauseGameRsp(const Received<Message>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
    if (!tDesk || aiRsp->eerrcode() == 0) return;
    if (tDesk->GetGameRoom()->GetIsGamePause()) NextPopupPag(*tDesk, tDesk->PagName("pausepag"));
    ErrorTips(aiRsp->eerrcode(), tDesk);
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
    if (!aiDesk.GetGameRoom()->GetStateStandby(aiRsp->stuserbaseinfonet().uuid())) {
      My_Scrp_log(" file=[protocolcenter] fun=[usedelayitemrsp]; no seat of",
                  aiRsp->stuserbaseinfonet().uuid());
      return;
    }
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

  template <int Refresh>  // the game's event for it
  void SCGetUserLeagueCreditInfoRsp(const Received<TavorinHttpClub_pb::SCGetUserLeagueCreditInfoRsp>& aiRsp) {
    tabledesk* tDesk = CurDesk();
    if (!tDesk) return;
    if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
    if (!aiRsp->stclubusercrditinfo().has_lcreditbalance()) return;
    tDesk->GetEventMgr().NextDispatch({Refresh,
                                       {},
                                       LeagueCredit{aiRsp->stclubusercrditinfo().lcreditbalance(),
                                                    aiRsp.miRequest.miAbout, aiRsp.miRequest.miIsOpen}});
  }

  // Records.
  template <class Message>
  void TakeFinalBill(const Received<Message>& aiRsp, std::int64_t aiBillId, typename Room::Bill aiBill) {
    const int tErrCode = aiRsp->eerrcode();
    // It goes by the room's id. A refusal may lack that, but only a closed table has asked.
    const bool tIsClosed = G_Hub->GamegLobal->GetIsOverGmaeState();
    const bool tIsNameless = tIsClosed && tErrCode != 0 && aiBillId == 0;
    Desk* tDesk = FindDesk<Desk>(aiRsp, tIsNameless ? G_Hub->GetGameDeskMgr().GetCurGameRoomId() : aiBillId);
    if (!tDesk) return;
    // Whoever reads the statistics has the bill, and a way out.
    if (tErrCode != 0 && tDesk->GetUiMgr()->GetUiObj(tDesk->PagName("matchstatisticsmainpag"))) return;
    if (tErrCode == TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM || (tIsClosed && tErrCode != 0)) {
      // Nothing else tells the player that the table has closed.
      return PopupPag(*tDesk, "errorpag", ErrorTip{.miErrCode = tErrCode, .miIsFarewell = true});
    }
    if (tErrCode != 0) return ErrorTips(tErrCode, tDesk);
    tDesk->GetGameRoom()->SetFinalBill(std::move(aiBill));
    ShowStatistics(*tDesk);
  }
  template <class Message>
  void GetStandByInfoListRsp(Desk& aiDesk, const Received<Message>& aiRsp) {
    aiDesk.GetGameRoom()->SetGetStandbyInfos(aiRsp);
    ShowStandings(aiDesk, 1);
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

  // Buy-ins that wait for the creator's consent. A push may name the creator as its sender.
  void BuyinControlPushMsg(const Received<Tavorin_pb::SCBuyinControlMsg>& aiPush) {
    const Tavorin_pb::BuyinControlMsg& tMsg = aiPush->stbuyincontrolmsg();
    const BaseInfo* tBase = Records::BaseOf(tMsg);
    Desk* tDesk = tBase ? FindDesk<Desk>(Records::RoomId(*tBase)) : nullptr;
    if (!tDesk) return;
    const Room& tRoom = *tDesk->GetGameRoom();
    const std::int64_t tApplicant = tMsg.stfromuser().uuid();
    const bool tIsForSelf = tMsg.lactionuuid() == tRoom.GetUuid();
    // The creator hears of others, and others may be told that the word is the creator's.
    const std::int64_t tBuyer = tIsForSelf && tRoom.GetIsCreateUser() ? tApplicant : tMsg.lactionuuid();
    logging::Line(" file=[protocolcenter] fun=[buyincontrolpushmsg]; lBuyStacks=[{}]", tMsg.lbuystacks());
    switch (tMsg.ebuyincontrolmessagetypedeny()) {
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:
        if (tBase->stcreateuserbaseinfo().uuid() != tRoom.GetUuid() || !tRoom.GetStateStandby(tApplicant))
          return;
        tDesk->UpdateSeats([&](Seats& aiSeats) {
          if (Seat* tSeat = aiSeats.GetUserGameInfoByUuid(tApplicant)) {
            tSeat->set_bwaitingbuyinconfirmation(1);
            tSeat->set_lbuyintime(tMsg.lbuyintime());
          }
        });
        return TellOfUser(*tDesk, GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, tApplicant);
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:
        return tIsForSelf ? EndWait(*tDesk, tBuyer, &tMsg) : void();
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY:
        EndWait(*tDesk, tBuyer, nullptr);
        if (!tIsForSelf) return;
        ShowWeakTips(*tDesk, "WEAK_TIPS_WARNING_ICON", "STR_TEXT_CONTROL_DENY_TIPS");
        if (const Callback tAskAgain = AskAgain(*tDesk)) tAskAgain();
        return;
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ENABLE:
        return SwitchBuyinControl(*tDesk, *tBase, GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG, {aiPush, &tMsg});
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DISABLE:
        return SwitchBuyinControl(*tDesk, *tBase, GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG, {aiPush, &tMsg});
      default: return;
    }
  }

  // Things that happened in the open room. They change the room model and every snapshot that waits.

  // Calls back with the open desk, each message that has a room, and whether that is the desk's.
  template <class Push, class Work>
  static void ForEachRoomMsg(const Received<Push>& aiPush, const Work& aiWork) {
    for (auto& tEntry : *aiPush->mutable_vmsgs()) {
      const Received<std::decay_t<decltype(tEntry)>> tMsg(aiPush, &tEntry);
      if (!RoomOf(tMsg)) continue;
      // Asked for each message: one before it may have ended the table.
      Desk* tDesk = FindDesk<Desk>(G_Hub->GetGameDeskMgr().GetCurGameRoomId());
      if (!tDesk) return;
      aiWork(*tDesk, tMsg, RoomIdOf(tMsg) == tDesk->GetGameRoomId());
    }
  }

  // The seat that a message is about takes the place of the stored one; null: the message has none.
  template <class Message>
  static const Seat* TakeSeat(Desk& aiDesk, const Received<Message>& aiMsg) {
    const Seat* tSeat = Seats(RoomOf(aiMsg)).GetUserGameInfoByPos(aiMsg->ipos());
    if (tSeat) {
      aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateUserInfoByPos(aiMsg->ipos(), *tSeat); });
    }
    return tSeat;
  }

  // Who has sat down. Late news of the own seat know nothing of the hand that is played there by now.
  template <class Message>
  static const Seat* TakeNewcomer(Desk& aiDesk, const Received<Message>& aiMsg) {
    const Room& tRoom = *aiDesk.GetGameRoom();
    const bool tIsOwn = Seats(RoomOf(aiMsg)).GetUserUuidByPos(aiMsg->ipos()) == tRoom.GetUuid();
    if (tIsOwn && tRoom.GetStateStandby() && IsOutdated(aiDesk, RoomOf(aiMsg))) return nullptr;
    return TakeSeat(aiDesk, aiMsg);
  }

  template <class Message>
  void SystemGameRoomMsgBuyin(Desk& aiDesk, const Received<Message>& aiMsg) {
    const std::int64_t tUuid = aiMsg->stfromuser().stuserinfo().uuid();
    if (tUuid == aiDesk.GetGameRoom()->GetUuid()) return;  // the answer to the buy-in came with it
    if (TakeSeat(aiDesk, aiMsg)) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tUuid);
  }

  // Its room may have been written before the hand that is played already. The seats that wait stay.
  template <class Message>
  void SystemGameRoomMsgStart(Desk& aiDesk, const Received<Message>& aiMsg) {
    const RoomInfo tRoomInfo = RoomOf(aiMsg);
    if (!IsOutdated(aiDesk, tRoomInfo)) {
      DoubtLostSeat(aiDesk, tRoomInfo);
      aiDesk.GetGameRoom()->SetGameRoomInfo(tRoomInfo);
    }
    ShowStarted(aiDesk, Records::Base(*tRoomInfo));
  }

  template <class Message>
  void SystemGameRoomMsgPauseAndResume(Desk& aiDesk, const Received<Message>& aiMsg) {
    const RoomInfo tRoomInfo = RoomOf(aiMsg);
    if (Records::HasBase(*tRoomInfo)) aiDesk.UpdateGameRoomBaseInfo(Records::Base(*tRoomInfo));
    // The countdowns that run go on from the server's new beginning.
    aiDesk.UpdateSeats([&](Seats& aiSeats) {
      for (const Seat& tSeat : Records::Seats(*tRoomInfo)) {
        const std::int64_t tUuid = tSeat.stuserinfo().uuid();
        if (aiSeats.GetUserbInForcedBuyIn(tUuid) && tSeat.has_lforcedbuyinentertime()) {
          aiSeats.UpdateUserForcedBuyInEnterTime(tUuid, tSeat.lforcedbuyinentertime());
        }
        if (tSeat.has_lplacingentertime()) aiSeats.UpdateUserActionTime(tUuid, tSeat.lplacingentertime());
      }
    });
    EventMgr& tEventMgr = aiDesk.GetEventMgr();
    tEventMgr.NextDispatch({GAME_MSG_ACTION_GAME_PAUSE_AND_RESUME_MSG});
    tEventMgr.Dispatch({GAME_MSG_PAUSE_UPDATE_PAG_MSG});
    if (aiDesk.GetGameRoom()->GetIsGamePause()) {
      NextPopupPag(aiDesk, aiDesk.PagName("pausepag"));
    } else {
      NextClosePag(aiDesk, aiDesk.PagName("pausepag"));
    }
  }

  // Another player bought time.
  template <class Message>
  static void SystemGameRoomMsgDelayTime(Desk& aiDesk, const Received<Message>& aiMsg) {
    if (aiMsg->stfromuser().stuserinfo().uuid() == aiDesk.GetGameRoom()->GetUuid()) return;
    const Seat* tSeat = Seats(RoomOf(aiMsg)).GetUserGameInfoByPos(aiMsg->ipos());
    if (!tSeat) return;
    aiDesk.UpdateSeats([&](Seats& aiSeats) {
      Seat* tStored = aiSeats.GetUserGameInfoByUuid(tSeat->stuserinfo().uuid());
      if (tStored) tStored->set_idelayduration(tSeat->idelayduration());
    });
    aiDesk.GetEventMgr().Dispatch({GAME_MSG_SYSTEM_GAME_ROOM_PUSH_MSG, {}, ChangedSeat{aiMsg->ipos()}});
  }

  // The own user had to stand up, for the reason under that key.
  static void TellOfOwnForcedStandup(Desk& aiDesk, const char* aiWhy) {
    NextPopupPag(aiDesk, "commontippag", Question{1, aiDesk.GetThemeTables().Text(aiWhy)});
    if (Host().GetCommentOnOff(G_Hub->GamegLobal->GetCurClubId(), aiDesk.GetGameRoomId()) > 0)
      Host().CloseComment();
  }
  // Another player had to.
  static void TellOfForcedStandup(Desk& aiDesk, const TavorinCommon_pb::UserBaseInfoNet& aiUser) {
    if (aiUser.uuid() <= 0 || !aiDesk.GetGameRoom()->GetStateStandby()) return;
    const std::string& tText = aiDesk.GetThemeTables().Text("FORCE_STANDUP_OTHERS_TEXT");
    PopupPag(aiDesk, "graytipspag", TextLine{2, 4, DisplayName(aiUser.uuid(), aiUser.strnick()) + tText});
  }

  void SystemGameRoomMsgOver(Desk& aiDesk) {
    // While snapshots wait, the hand state machine ends the game.
    if (aiDesk.GetRoomStateMgr()->GetGameRoomStateChangeListNum() > 0) {
      aiDesk.GetGameRoom()->miDelayMessageOverPag = true;
    } else {
      aiDesk.EndGame();
    }
  }

  // Also for a room that isn't open.
  template <class Message>
  void SystemGameRoomMsgFullTable(const Received<Message>& aiMsg) {
    const RoomInfo tRoomInfo = RoomOf(aiMsg);
    if (!tRoomInfo || !Records::HasBase(*tRoomInfo)) return;
    SendToAllDesks(GAME_MSG_POPUP_PAG, "gamefullpushpag", RoomNotice{2, aiMsg});
  }

 private:
  openrequests::Order miLastStateAt = 0;  // when the last state of the started table's hand came; 0: none

  static void TellOfFavorite(tabledesk* aiDesk, int aiErrCode, GAME_MSG_TYPE_ENUM aiEvent, const char* aiDone,
                             const char* aiFailed) {
    if (!aiDesk) return;
    G_Hub->miNetMgr->miOpenFavorites.Answer(aiErrCode != 0);
    if (aiErrCode != 0) return ShowWeakTips(*aiDesk, "WEAK_TIPS_WRONG_ICON", aiFailed);
    aiDesk->GetEventMgr().NextDispatch({aiEvent});
    ShowWeakTips(*aiDesk, "WEAK_TIPS_CONFORM_ICON", aiDone);
  }
  // The creator's word, with what he has granted, counts for a seat that waits for one. What became of the
  // own purchase, the whole room tells.
  static void EndWait(Desk& aiDesk, std::int64_t aiBuyer, const Tavorin_pb::BuyinControlMsg* aiGrant) {
    const Room& tRoom = *aiDesk.GetGameRoom();
    const bool tWaited = tRoom.GetIsWaitingBuyinConfirmation(aiBuyer);
    if (aiBuyer == tRoom.GetUuid()) GetPurchases().Decide(tRoom, aiGrant != nullptr);
    if (!tWaited) return;
    aiDesk.UpdateSeats([=](Seats& aiSeats) {
      Seat* tSeat = aiSeats.GetUserGameInfoByUuid(aiBuyer);
      if (!tSeat || !tSeat->bwaitingbuyinconfirmation()) return;
      if (aiGrant && Records::SHOWS_GRANTED_CHIPS)
        tSeat->set_lremainstacks(Amount(Exact{tSeat->lremainstacks()} + aiGrant->lbuystacks()));
      tSeat->set_bwaitingbuyinconfirmation(0);
    });
    if (aiGrant) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, aiBuyer);
    if (aiBuyer == tRoom.GetUuid()) ClosePag(aiDesk, aiDesk.PagName("waitpag"));
  }
  static void SwitchBuyinControl(Desk& aiDesk, const BaseInfo& aiBase, GAME_MSG_TYPE_ENUM aiEvent,
                                 std::shared_ptr<const Tavorin_pb::BuyinControlMsg> aiMsg) {
    aiDesk.UpdateGameRoomBaseInfo(aiBase);
    aiDesk.GetEventMgr().Dispatch({aiEvent, {}, BuyinControl{std::move(aiMsg)}});
  }
};

}  // namespace tableclient
