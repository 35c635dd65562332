// The app goes away and comes back: the tables are covered until a packet comes, for five seconds at most.
#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/requests/userrequests.h"
#include "comm/screen/lodingpag.h"
#include "comm/table/playanimationmgr.h"
#include "gameglobal.h"
#include "hub.h"
#include "net/protocolcenter.h"
#include "net/send.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/stage.h"

namespace tableclient {

namespace {
constexpr std::int64_t Local_MiniGameRoomId = 1;  // the app's mini-game always has this one
}  // namespace

void Hub::OnApplicationDidEnterBackground() {
  stage::Stage::current().cancelTouches();
  miEventMgr->Dispatch({SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERBACKGROUND_MSG});
  if (!GamegLobal->GetIsOpenGmaeState()) return;
  miGameDeskMgr->SendAllDelayFoldData();  // hold'em's: folds that are chosen, but not sent yet
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_TRANSITION_VISIBLE_MSG, {}, ShowOrHide{false}});
  GamegLobal->SetIsEnterBackground(true);
  Host().CancelQueue();  // drops the voice messages that wait
}

void Hub::OnApplicationWillEnterForeground() {
  miEventMgr->Dispatch({SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERFOREGROUND_MSG});
  if (!GamegLobal->GetIsOpenGmaeState()) return;
  miGameDeskMgr->SetDelayFoldData();  // hold'em's, as the next; the folds were sent when the app left
  miGameDeskMgr->EmptyWinOddsDataList();
  GamegLobal->SetIsEnterBackground(false);
  GamegLobal->SetIsStopSendPake(true);  // dormant: nobody reads it
  // The room as it is now comes from the server; what was being played is out of date.
  miNetMgr->miOpenRequests.Lose(openrequests::Loss::Background);  // most socket answers won't come now
  miGameDeskMgr->GetAllGameRoomInfo();
  miGameDeskMgr->ClearAllGameRoomState();
  miGameDeskMgr->ClearAllGameRoomStateChangeList();
  ShowLoading(true);
  const std::int64_t tRoomId = miGameDeskMgr->GetCurGameRoomId();
  // The badges ask the host how many buy-ins wait. Android's knows; others learn it here, and then say so.
  if (IsAndroid()) {
    SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG});
  } else {
    Tavorin_pb::CSGetAllBuyinControls tRequest;
    tRequest.set_uuid(Host().GetUuid());
    tRequest.set_lgameroomid(tRoomId);
    SendHttpPacket(TavorinCmd_pb::Cmd_CSGetAllBuyinControls, Asked::Freely, tRequest);
  }
  GamegLobal->EmptyPushSystemMsgList();
  // Nobody here hears this one and the next: they are for screens that an app adds.
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_START_SYSTEM_NOTIFY_PAG_MSG});
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_TRANSITION_VISIBLE_MSG, {}, ShowOrHide{false}});
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG});
  miGameDeskMgr->NotifyClubBuyinMsg();  // for hold'em's screens
  // The answer brings the player's coins, which no seat there shows.
  if (tRoomId == Local_MiniGameRoomId)
    AskForInfoCard(tRoomId, Host().GetUuid(), TavorinCommon_pb::GAME_ROOM_NORMAL);
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_NOTIFY_CLEAR_BULLET_DATA_MSG});
  miPlayAnimateMgr->OnInitItemList();  // takes away the thrown items that still fly
}

}  // namespace tableclient
