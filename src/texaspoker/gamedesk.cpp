// Opens the screens of each kind of room, and asks for the room again.
#include "texaspoker/gamedesk.h"

#include "comm/requests/roomrequests.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/files.h"
#include "texaspoker/uimgr.h"

namespace tableclient {

namespace {
// The texts that belong to no game: hold'em shows only the frame here. A shell's screens read them too.
const ThemeTables Local_Tables("theme", "tavorin_");
const TableGame Local_Game{MSG_TYPE_BASE_TEXAS, "", Local_Tables};
}  // namespace

gamedesk::gamedesk() : tabledeskof(Local_Game) {}

void gamedesk::Init() {
  miGameRoom = std::make_unique<gameroom>();
  miRequests = std::make_unique<tablerequests>(*GetGameRoom());
  miUiMgr = std::make_unique<uimgr>(*this);
  miRoomStateMgr = std::make_unique<roomstatemgrbase>(*this);
  tabledeskof::Init();
}

bool gamedesk::HasSquidEntrance() const {
  return GetGameRoom()->GetISquidGame() > 0 && stage::preference("showsquidenter", "true") != "false";
}

void gamedesk::OpenFirstPags() {
  const bool tIsTournament = GetGameRoom()->IsTournamentTable();
  const bool tIsSNG = GetGameRoom()->GetGameRoomType() == TavorinCommon_pb::GAME_ROOM_SNG;
  const char* tMainScene = tIsSNG ? "sngmainscenepag" : tIsTournament ? "mttmainscenepag" : "mainscenepag";
  miEventMgr.NextDispatch({GAME_MSG_SCENE_POPUP_PAG, tMainScene});
  miEventMgr.NextDispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});
  miEventMgr.NextDispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  if (!tIsTournament) {
    // Given: the notice of buy-ins opens at once, ahead of all that is queued here.
    miEventMgr.Dispatch({GAME_MSG_POPUP_PAG, "sngcontrolbuyinmsgpag"});
    miEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG});
    miEventMgr.NextDispatch({GAME_MSG_START_SYSTEM_BULLET_SCREEN_PAG_MSG, "bulletscreenpag"});
    if (!tIsSNG && HasSquidEntrance()) miEventMgr.NextDispatch({GAME_MSG_POPUP_PAG, "squidenterpag"});
  }
  miEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_START_SYSTEM_NOTIFY_PAG_MSG});
}

// Follows a notice that moves the player to another table, if one still waits as the room is asked for.
void gamedesk::EnterTournamentAgain() {
  const gameroom& tRoom = *GetGameRoom();
  if (!tRoom.IsTournamentTable() || tRoom.GetIsStandBy()) return;
  for (const gameroom::DelayedMessage& tWaiting : tRoom.GetMttDelayDispatch()) {
    const auto* tNotice = dynamic_cast<const TavorinMTT_pb::MTTGameRoomMsg*>(tWaiting.miMessageData.get());
    const bool tIsMove = tWaiting.miMessageType == TavorinCmd_pb::Cmd_SCSystemMTTGameRoomMsg && tNotice &&
                         tNotice->emttgamemessagetype() == TavorinMTT_pb::MTT_GAME_ROOM_MESSAGE_MTT_MOVETABLE;
    if (!tIsMove) continue;
    TavorinMTT_pb::CSEnterMTTGameRoom tRequest;
    tRequest.set_uuid(tRoom.GetUuid());
    tRequest.set_lmttgameroomid(tRoom.GetMTTGameRoomId());
    tRequest.set_lgamneroomid(tRoom.GetGameRoomId());
    tRequest.set_ifromchannel(0);
    SendPacket(TavorinCmd_pb::Cmd_CSEnterMTTGameRoom, Asked::Freely, tRequest);
  }
}

void gamedesk::ResetGameRoomInfo() {
  EnterTournamentAgain();
  // Freely: the answer is for a shell's centre. If that doesn't take it, an open request would be repeated.
  SendPacket(TavorinCmd_pb::Cmd_CSGetGameRoomInfoByRoomID, Asked::Freely,
             RequestOfRoom(*GetGameRoom(), &Tavorin_pb::CSGetGameRoomInfoByRoomID::set_lroomid));
}

}  // namespace tableclient
