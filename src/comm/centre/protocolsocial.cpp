// Answers and pushes that aren't about the hand: chat, thrown items, notes on users, settings and records.
// A handler that gets its desk is called for successes alone (OnAnswer); the others see to errors themselves.
#include "comm/centre/protocolcenterbase.h"
#include "comm/requests/userrequests.h"

namespace tableclient {

void protocolcenterbase::PushMsg(const Received<Tavorin_pb::SCPushMsg>& aiPush) {
  for (const Tavorin_pb::ChatMsg& tMsg : aiPush->vmsgs()) {
    tabledesk* tDesk = tMsg.lgameroomid() != 0 ? FindDesk(tMsg.lgameroomid()) : nullptr;
    if (!tDesk) continue;
    const std::int64_t tUuid = tMsg.stfromuser().uuid();
    logging::Line(" file=[protocolcenter] fun=[pushmsg]; uuid=[{}] lDuration=[{}]", tUuid, tMsg.lduration());
    if (tMsg.etalktype() == Tavorin_pb::CHAT_TYPE_GROUP &&
        tMsg.echatmessagetype() == Tavorin_pb::CHAT_MESSAGE_TYPE_TEXT) {
      // At a table the text is the id of a face, which is shown for the sender.
      if (tUuid == tDesk->GetGameRoom()->GetUuid()) {
        tDesk->GetEventMgr().Dispatch({PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG, {}, FreeFace{tMsg.smsg()}});
      } else {
        tDesk->GetEventMgr().Dispatch({GAME_MSG_FREE_FACE_MSG, {}, PlayerFace{tUuid, tMsg.smsg()}});
      }
    } else if (tMsg.echatmessagetype() == Tavorin_pb::CHAT_MESSAGE_TYPE_BARRAGE &&
               (tMsg.has_ebarragetype() || ShowsBareComments())) {  // without a style: stud alone
      const BulletData tComment{tMsg.stfromuser().strnick(), tUuid, tMsg.smsg(), tMsg.ebarragetype()};
      tDesk->GetEventMgr().NextDispatch({GAME_MSG_ADD_BULLET_DATA_MSG, {}, tComment});
    }
  }
}

void protocolcenterbase::SCSendMsgRsp(const Received<Tavorin_pb::SCSendMsgRsp>& aiRsp) {
  tabledesk* tDesk = FindDesk(aiRsp, aiRsp->ltalkwith());  // the room that he wrote to
  if (!tDesk) return;
  switch (aiRsp->eerrcode()) {  // given: the player hears of two errors alone
    case TavorinCommon_pb::ERROR_CODE_TYPE_CAN_NOT_SPEAK_NO_LEAGUECOIN:
    case TavorinCommon_pb::ERROR_CODE_TYPE_USER_HAS_BEAN_FROZEN: return ErrorTips(aiRsp->eerrcode(), tDesk);
    default: My_Scrp_log(" file=[protocolcenter] fun=[scsendmsgrsp];", aiRsp->eerrcode());
  }
}

void protocolcenterbase::UseItemRsp(const Received<Tavorin_pb::SCUseItemRsp>& aiRsp) {
  tabledesk* tDesk = FindDesk(aiRsp, aiRsp->lroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) ErrorTips(aiRsp->eerrcode(), tDesk);
  tDesk->GetEventMgr().Dispatch({GAME_MSG_UPDATE_FRIEND_FACE_ITEM_PAG});  // dormant: nobody listens
}

void protocolcenterbase::UseItemPushMsg(const Received<Tavorin_pb::SCUseItemPushMsg>& aiPush) {
  for (const Tavorin_pb::UseItemMsg& tMsg : aiPush->vmsgs()) {  // thrown items: the table scene shows them
    if (tabledesk* tDesk = FindDesk(tMsg.lroomid()))
      tDesk->GetGameRoom()->AddUseItemList({tMsg.lfromuuid(), tMsg.ltouuid(), tMsg.sextra(), tMsg.lmsgid()});
  }
}

void protocolcenterbase::RemarkUserNickNameRsp(
    tabledesk& aiDesk, const Received<TavorinHttpUser_pb::SCRemarkUserNickNameRsp>& aiRsp) {
  const std::int64_t tUuid = aiRsp->remarkuuid();
  GetOpenRequests().SettleEarlier(aiRsp.miRequest);  // each brings alias and tag, so the newest counts
  RefreshUserBaseInfo(tUuid);                        // from the host, which keeps the notes
  aiDesk.GetEventMgr().NextDispatch({PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, {}, ChangedUser{tUuid}});
}

void protocolcenterbase::SCSetChattingMuteRsp(
    const Received<TavorinHttpUser_pb::SCSetChattingMuteRsp>& aiRsp) {
  if (aiRsp->eerrcode() != 0) return LogAnswer(aiRsp);  // given: the player isn't told
  // The switch has changed the mute at once. If it was tapped again since, this answer is out of date.
  if (GetOpenRequests().HasLater(Asked::Mute, aiRsp.miRequest)) return;
  if (aiRsp->has_ienabled()) G_Hub->GamegLobal->SetChattingMuteSetting(aiRsp->ienabled());
  SendToAllDesks(GAME_MSG_CHANGE_SOUND_STATE);
  SendToAllDesks(GAME_MSG_NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG);
}

void protocolcenterbase::SCSetTableThemeRsp(const Received<TavorinHttpUser_pb::SCSetTableThemeRsp>& aiRsp) {
  if (aiRsp->eerrcode() != 0) return LogAnswer(aiRsp);  // given, as above
  // Unlike the mute, the theme changes only now. KeepNewest has dropped an answer that a later one overtook.
  if (aiRsp->has_iordinal()) G_Hub->GamegLobal->SetThemeSetting(aiRsp->iordinal());
  SendToAllDesks(GAME_MSG_NOTIFY_SETTING_GAMETHEME_MSG);
}

void protocolcenterbase::SCUserApplyLeagueCreditCoinRsp(
    const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp) {
  tabledesk* tDesk = CurDesk();
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  const std::string& tText = G_Hub->GamegLobal->miThemeTables.Text("STR_BUYUNIONCOIN_APPLY_SUCCESS");
  NextPopupPag(*tDesk, tDesk->PagName("weaktipspag"), WeakTips{.miStr = tText, .miExistTime = 500});
}

void protocolcenterbase::ShowStandings(tabledesk& aiDesk, int aiUpdateIndex) {
  aiDesk.GetEventMgr().Dispatch(
      {GAME_MSG_UPDATE_REALTIMESITUATIONMAIN_DATA_PAG, {}, StandingsUpdate{aiUpdateIndex}});
}

void protocolcenterbase::ShowStatistics(tabledesk& aiDesk) {
  const std::string tStatistics = aiDesk.PagName("matchstatisticsmainpag");
  // EndGame puts the statistics' name into the room. Until then the table goes on, and a bill opens nothing.
  if (aiDesk.GetGameRoom()->GetSituationPag() != tStatistics) return;
  ClosePag(aiDesk, aiDesk.PagName("promptpagnew"));  // the rules
  PopupPag(aiDesk, tStatistics);
}

}  // namespace tableclient
