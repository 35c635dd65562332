// The box, and the sending of what is written there, are the host's.
#include "comm/chat/bulletscreenbuttonpag.h"

#include "comm/table/actionutil.h"
#include "host/record.h"
#include "hub.h"

namespace tableclient {

constexpr int Local_FaceTag = 1;
constexpr float Local_TurnAway = 0.45f;  // seconds in which the button turns away, like a card
constexpr float Local_TurnIn = 0.2f;     // and the face in; when it has played, the button is back

void bulletscreenbuttonpag::Init() {
  menubutton::Init();
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG, this, &bulletscreenbuttonpag::OnSelfPlayFace);
}

void bulletscreenbuttonpag::OnTap() {
  CClientPlatform& tHost = Host();
  std::int64_t tClub = 0;
  if (miGameRoom.GetIsLeagueID()) {
    tClub = miGameRoom.GetBuyinClubID();
    if (tClub <= 0) tClub = RecordInteger(tHost.GetChatData(), "clubId");  // the club that he came from
  }
  constexpr bool tTakesComments = true;
  tHost.OpenComment(OffersFaces(), tTakesComments, tClub, miGameRoom.GetRoomCreateUserUuid());
}

void bulletscreenbuttonpag::OnSelfPlayFace(const FreeFace& aiMessage) {
  if (!miGameRoom.GetStateStandby()) return;
  const GameFace* tFace = FindFace(aiMessage.sMsg, G_Hub->GamegLobal->GetCurrentLanguage());
  if (!tFace) return;
  auto& tSprite = miPagObj.get<stage::Sprite>(
      tFace->animatesprite == "magicfacesprite" ? "magicanimationsprite" : "facesanimationsprite");
  StopFace();  // an earlier one may still play
  miButton->run(CreateTurnToFace(tSprite, *tFace, Local_TurnAway, Local_TurnIn), Local_FaceTag);
}

void bulletscreenbuttonpag::StopFace() {
  miButton->stopAction(Local_FaceTag);
  miButton->setTurn(0);
  miButton->setVisible(true);
  for (const char* tName : {"facesanimationsprite", "magicanimationsprite"})
    miPagObj.get(tName).setVisible(false);
}

void resettablebulletbuttonpag::Init() {
  bulletscreenbuttonpag::Init();
  miEventMgr.Listen(GAME_MSG_VISIBLE_FACE_BUTTON_MSG, this, &resettablebulletbuttonpag::OnVisibleFaceButton);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG, this,
                    &resettablebulletbuttonpag::OnStandResetUi);
}

}  // namespace tableclient
