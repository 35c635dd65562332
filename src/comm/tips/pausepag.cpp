// At 00:00 the screen stays, as the server ends a pause. PauseGameRsp opens it again if a resume is refused.
#include "comm/tips/pausepag.h"

#include "comm/room/timeleft.h"
#include "comm/screen/blocking.h"

namespace tableclient {

constexpr int Local_Pause_Max_Time = 600;  // seconds

void pausepag::Init() {
  const auto tResume = [this] {
    CloseSelf();
    miGameDesk.GetRequests().Pause(false);
  };
  miPagObj = LoadLayout("PAUSENODE", Provide({{"OnStartButton", tResume}}));
  SetCaptions(miPagObj, miThemeTables, {{"tipstext", "STR_TEXT_PAUSE_TIPS_TEXT"}});
}

void pausepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  Cover(true);
  miPagObj.get("startbutton").setVisible(miGameRoom.GetIsCreateUser());
  miPagObj.get("tipsimage").setVisible(!miGameRoom.GetIsCreateUser());
  SetText(miPagObj, "waittext", "");
}

void pausepag::OnClose() {
  tablepag::OnClose();
  Cover(false);
  // Who entered during the pause got this screen in place of the wait tip for a purchase. The tip opens now.
  if (!IsDue() && miGameRoom.GetIsWaitingBuyinConfirmation())
    miEventMgr.NextDispatch({GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG});
}

void pausepag::Cover(bool aiIsCovered) {
  miEventMgr.NextDispatch({GAME_MSG_VISIBLE_WAITTING_PAG_MSG, {}, ShowOrHide{!aiIsCovered}});
  LiftMenuBar(miGameDesk, aiIsCovered);  // the player can always leave
}

void pausepag::OnUpdate(float) {
  const std::int64_t tLeft =
      SecondsLeft(Local_Pause_Max_Time, SecondsSince(miGameRoom, miGameRoom.GetGamePauseTime().value_or(0)));
  SetText(miPagObj, "waittext",
          FormatText(miThemeTables.Text("STR_TEXT_PAUSE_WAITTING"),
                     fmt::format("{:02}:{:02}", tLeft / 60 % 60, tLeft % 60)));
}

}  // namespace tableclient
