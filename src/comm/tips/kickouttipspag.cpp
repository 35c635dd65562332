// The card has checked that the user may kick the player. He may have stood up since: the server decides.
#include "comm/tips/kickouttipspag.h"

#include "comm/requests/roomrequests.h"
#include "hub.h"

namespace tableclient {

constexpr stage::Color Local_CaptionColor{236, 239, 244};
constexpr stage::Color Local_DisabledColor{148, 151, 158};

void kickouttipspag::Init() {
  miPagObj = LoadLayout("KICKOUTTIPSNODE", Provide({{"OnCloseButton", [this] { CloseSelf(); }},
                                                    {"OnPauseButton", [this] { OnPauseButton(); }},
                                                    {"OnKickButton", [this] { OnKickButton(); }}}));
  SetCaptions(miPagObj, G_Hub->GamegLobal->miThemeTables,
              {{"tipstext01", "STR_KICKOUTTIPSNODE_TIPSTEXT01"},
               {"tipstext02", "STR_KICKOUTTIPSNODE_TIPSTEXT02"},
               {"pausetext", "STR_KICKOUTTIPSNODE_PAUSETBUTTON"},
               {"kicktext", "STR_KICKOUTTIPSNODE_KICKBUTTON"}});
}

void kickouttipspag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tTarget = aiData.as<KickTarget>();
  miTargetUuid = tTarget ? tTarget->uuid : 0;
  const bool tIsPaused = miGameRoom.GetIsGamePause();
  miPagObj.get<stage::Widget>("pausebutton").setEnabled(!tIsPaused);
  miPagObj.get("pausetext").setColor(tIsPaused ? Local_DisabledColor : Local_CaptionColor);
}

void kickouttipspag::OnKickButton() {
  // Given: without the user's record the button does nothing. Closing the user's card drops that record.
  if (miTargetUuid == 0 || !miGameRoom.GetOtherUserBaseInfo()) return;
  SendKick(miGameRoom, miTargetUuid);
  CloseWithCard();
}

void kickouttipspag::OnPauseButton() {
  SendPauseGame(miGameRoom);
  CloseWithCard();
}

void kickouttipspag::CloseWithCard() {
  CloseSelf();
  miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, miGameDesk.PagName("otherinfopag")});
}

}  // namespace tableclient
