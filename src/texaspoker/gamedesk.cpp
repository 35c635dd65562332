#include "texaspoker/gamedesk.h"

#include <algorithm>

#include "comm/requests/roomrequests.h"
#include "comm/requests/texasrequests.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/files.h"
#include "texaspoker/uimgr.h"

namespace tableclient {
namespace {
// The texts that all games share: the client has no others for hold'em. A shell's screens read them, too.
const ThemeTables Local_Tables("theme", "tavorin_");
const TableGame Local_Game{MSG_TYPE_BASE_TEXAS, "", Local_Tables};

// The notice by which a tournament moves the player to another of its tables.
bool IsTableMove(const gameroom::DelayedMessage& aiMessage) {
  if (aiMessage.miMessageType != TavorinCmd_pb::Cmd_SCSystemMTTGameRoomMsg) return false;
  const auto* tNotice = dynamic_cast<const TavorinMTT_pb::MTTGameRoomMsg*>(aiMessage.miMessageData.get());
  return tNotice && tNotice->emttgamemessagetype() == TavorinMTT_pb::MTT_GAME_ROOM_MESSAGE_MTT_MOVETABLE;
}
}  // namespace

gamedesk::gamedesk() : tabledeskof(Local_Game) {}

void gamedesk::Init() {
  miGameRoom = std::make_unique<gameroom>();
  miRequests = std::make_unique<tablerequests>(*GetGameRoom());
  miUiMgr = std::make_unique<uimgr>(*this);
  miRoomStateMgr = std::make_unique<roomstatemgrbase>(*this);
  tabledeskof::Init();
}

void gamedesk::OpenFirstPags() {
  const bool tIsTournament = GetGameRoom()->IsTournamentTable();  // of many tables: a sit-and-go is none
  const bool tIsSNG = GetGameRoom()->GetGameRoomType() == TavorinCommon_pb::GAME_ROOM_SNG;
  const char* tMainScene = tIsSNG ? "sngmainscenepag" : tIsTournament ? "mttmainscenepag" : "mainscenepag";
  // The table's scene opens. Then the scene and all seats draw the room's record.
  miEventMgr.NextDispatch({GAME_MSG_SCENE_POPUP_PAG, tMainScene});
  miEventMgr.NextDispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});
  miEventMgr.NextDispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  if (!tIsTournament) {
    // Given: the notice of buy-ins opens at once, ahead of all that is queued here.
    miEventMgr.Dispatch({GAME_MSG_POPUP_PAG, "sngcontrolbuyinmsgpag"});
    miEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG});
    miEventMgr.NextDispatch({GAME_MSG_START_SYSTEM_BULLET_SCREEN_PAG_MSG, "bulletscreenpag"});
    // Given: the preference is read, though nothing in the client writes it.
    const bool tHasSquidEntrance = !tIsSNG && GetGameRoom()->GetISquidGame() > 0 &&
                                   stage::preference("showsquidenter", "true") != "false";
    if (tHasSquidEntrance) miEventMgr.NextDispatch({GAME_MSG_POPUP_PAG, "squidenterpag"});
  }
  miEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_START_SYSTEM_NOTIFY_PAG_MSG});
}

// The tournament may have moved the player to another of its tables, and the shell have kept the notice for
// later (AddMttDelayDispatch). Then he enters the tournament anew, which leads him to the new table.
void gamedesk::FollowKeptTableMove() {
  const gameroom& tRoom = *GetGameRoom();
  if (!tRoom.IsTournamentTable() || tRoom.GetIsStandBy()) return;  // who only watches isn't moved
  if (std::ranges::any_of(tRoom.GetMttDelayDispatch(), IsTableMove))
    EnterTournament(tRoom, tRoom.GetMTTGameRoomId(), /*aiFromChannel=*/0);  // 0: not by a tap
}

void gamedesk::ResetGameRoomInfo() {
  FollowKeptTableMove();  // given: this table's room is asked for even so
  // Freely, as the shell's centre may ignore the answer: a request of another kind would then be sent again.
  SendPacket(TavorinCmd_pb::Cmd_CSGetGameRoomInfoByRoomID, Asked::Freely,
             RequestOfRoom(*GetGameRoom(), &Tavorin_pb::CSGetGameRoomInfoByRoomID::set_lroomid));
}

}  // namespace tableclient
