// The commands that the games with seats, stud and pineapple, have in common, and their handlers. A game's
// protocol centre derives from protocolcenterrooms, which adds to this class what takes the room's records.
#pragma once

#include "comm/centre/buyincontrol.h"
#include "comm/centre/protocolcenterbase.h"
#include "comm/centre/roomnews.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

template <class Desk>
class protocolcenterseated : public protocolcenterbase {
 protected:
  using Room = typename std::remove_pointer_t<decltype(std::declval<Desk>().GetGameRoom())>;
  using Records = typename Room::Records;  // finds the room, the seats and so on in this game's messages
  using Seats = typename Room::Seats;
  using BaseInfo = typename Room::BaseInfo;

  // Names the handlers of the commands that these games have in common; a game may then name another one.
  protocolcenterseated(std::string aiName, int aiGameType, int aiEventBase)
      : protocolcenterbase(std::move(aiName), aiGameType, aiEventBase) {
    using namespace TavorinCmd_pb;
    using namespace TavorinHttpUser_pb;
    using namespace Tavorin_pb;
    using Centre = protocolcenterseated;

    // The room, and what its creator controls. Where no handler is named, a push tells of the success.
    On(Cmd_SCStandUpRsp, &Centre::StandUpRsp);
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

  // Handlers that the constructor names. Those that aren't here are in protocolcenterbase.

  // "Give up" has closed the dialog for demanded chips: who is refused gets it again.
  void StandUpRsp(const Received<Tavorin_pb::SCStandUpRsp>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
    if (tDesk && aiRsp->eerrcode() != 0) ErrorTips(aiRsp->eerrcode(), tDesk, AskAgain(*tDesk));
  }

  void SCStartGameRsp(const Received<Tavorin_pb::SCStartGameRsp>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lroomid());
    if (!tDesk) return;
    if (aiRsp->eerrcode() != 0) {
      tDesk->GetEventMgr().Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});  // the scene redraws the start button
      return ErrorTips(aiRsp->eerrcode(), tDesk);
    }
    ShowStarted(*tDesk, *aiRsp);  // roomnews.h: notes the start in the room model, and redraws the table
  }

  void BuyinControlPushMsg(const Received<Tavorin_pb::SCBuyinControlMsg>& aiPush) {
    const Tavorin_pb::BuyinControlMsg& tMsg = aiPush->stbuyincontrolmsg();
    const BaseInfo* tBase = Records::BaseOf(tMsg);
    Desk* tDesk = tBase ? FindDesk<Desk>(Records::RoomId(*tBase)) : nullptr;
    if (!tDesk) return;
    logging::Line(" file=[protocolcenter] fun=[buyincontrolpushmsg]; lBuyStacks=[{}]", tMsg.lbuystacks());
    TakeBuyinControl(*tDesk, {aiPush, &tMsg});  // buyincontrol.h: the creator approves purchases
  }

  void GetUserInfoV4Rsp(Desk& aiDesk, const Received<TavorinHttpUser_pb::SCGetUserInfoV4Rsp>& aiRsp) {
    if (!aiRsp->stuserinfonetv4().has_stbaseinfo()) return;
    const TavorinCommon_pb::UserBaseInfoNet& tUser = aiRsp->stuserinfonetv4().stbaseinfo();
    aiDesk.GetGameRoom()->SetOtherUserBaseInfo({aiRsp, &tUser});
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateUserBaseInfoByUuid(tUser.uuid(), tUser); });
    aiDesk.GetEventMgr().NextDispatch(
        {GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG, {}, InfoPagUser{tUser.uuid(), aiRsp->ldistance()}});
  }

  // Handlers that each game's constructor names, most of them for a message of its own.
  template <class Message>
  void UseDelayItemRsp(Desk& aiDesk, const Received<Message>& aiRsp) {  // the player has bought time to act
    const std::int64_t tUuid = aiRsp->stuserbaseinfonet().uuid();
    if (!aiDesk.GetGameRoom()->GetStateStandby(tUuid))
      return My_Scrp_log(" file=[protocolcenter] fun=[usedelayitemrsp]; no seat of", tUuid);
    const DelayData tDelay{aiRsp->idelaytotaltimes(), aiRsp->lacttime(), aiRsp->idelaylong(),
                           aiRsp->idelaycost(), aiRsp->idelaysingletime()};
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateSelfDelayData(tDelay); });
    aiDesk.GetEventMgr().NextDispatch({GAME_MSG_CHANGE_CONTINUE});  // dormant: nobody listens
    aiDesk.GetEventMgr().NextDispatch({GAME_MSG_DELAY_ITEM_UPDATE_MSG});
  }

  // The room's creator wants to pause the game, or to go on. His tap has closed the pause screen. If he is
  // refused, and the game is still paused, that screen opens again: he may try once more.
  template <class Message>
  void PauseGameRsp(const Received<Message>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
    if (!tDesk || aiRsp->eerrcode() == 0) return;
    if (tDesk->GetGameRoom()->GetIsGamePause()) NextPopupPag(*tDesk, tDesk->PagName("pausepag"));
    ErrorTips(aiRsp->eerrcode(), tDesk);
  }

  template <class Message>
  void GetGameRoomLeagueClubsRsp(Desk& aiDesk, const Received<Message>& aiRsp) {
    const auto& tClubs = aiRsp->vclubbaseinfos();
    aiDesk.GetGameRoom()->SetClubBaseInfoTable({tClubs.begin(), tClubs.end()});
    aiDesk.GetEventMgr().Dispatch({GAME_MSG_NOTYFY_CLUB_BUYIN_MSG});
  }

  // Whether the own league coins have changed since then. Only Caribbean stud hears the push that tells it.
  virtual bool HaveCoinsMovedSince(openrequests::Order /*aiOrder*/) const { return false; }

  // The own league coins in a club. The answer doesn't name that club, but miAbout of its request does.
  template <int Refresh>  // the game's event that brings the balance to its screens
  void SCGetUserLeagueCreditInfoRsp(const Received<TavorinHttpClub_pb::SCGetUserLeagueCreditInfoRsp>& aiRsp) {
    tabledesk* tDesk = CurDesk();
    if (!tDesk) return;
    if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
    const auto& tCredit = aiRsp->stclubusercrditinfo();
    if (!tCredit.has_lcreditbalance()) return;
    const bool tIsNews = !HaveCoinsMovedSince(aiRsp.miRequest.miOrder);
    const LeagueCredit tNews{tCredit.lcreditbalance(), aiRsp.miRequest.miAbout, tIsNews};
    tDesk->GetEventMgr().NextDispatch({Refresh, {}, tNews});
  }

  template <class Message>
  void GetStandByInfoListRsp(Desk& aiDesk, const Received<Message>& aiRsp) {
    aiDesk.GetGameRoom()->SetGetStandbyInfos(aiRsp);
    ShowStandings(aiDesk, StandingsUpdate::SPECTATORS);
  }

  // The player has tapped a played hand's star, to make the hand a favourite or to take it off that list.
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
  static void TellOfFavorite(tabledesk* aiDesk, int aiErrCode, GAME_MSG_TYPE_ENUM aiEvent, const char* aiDone,
                             const char* aiFailed) {
    if (!aiDesk) return;
    G_Hub->miNetMgr->miOpenFavorites.Answer(/*aiIsRefused=*/aiErrCode != 0);  // the answer names no hand
    if (aiErrCode != 0) return ShowWeakTips(*aiDesk, "WEAK_TIPS_WRONG_ICON", aiFailed);
    aiDesk->GetEventMgr().NextDispatch({aiEvent});
    ShowWeakTips(*aiDesk, "WEAK_TIPS_CONFORM_ICON", aiDone);
  }
};

}  // namespace tableclient
