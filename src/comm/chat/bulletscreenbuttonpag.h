// The button that opens the host's box for comments and faces. The own face plays in its place.
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

class bulletscreenbuttonpag : public menubutton {
 public:
  explicit bulletscreenbuttonpag(gamedeskbase& aiDesk)
      : menubutton(aiDesk, "BULLETSCREEN_BUTTON_NODE", "bulletbutton", "OnBulletButton") {}
  void Init() override;

 protected:
  void StopFace();  // the button is back

 private:
  void OnTap() override;  // the button then rests for up to a second
  // The box always takes comments, and faces only if this says so.
  virtual bool OffersFaces() const { return miGameRoom.GetStateStandby(); }
  void OnSelfPlayFace(const FreeFace& aiMessage);
};

// The same, which two events can bring back from behind a face. Both events are dormant: nothing sends them.
class resettablebulletbuttonpag : public bulletscreenbuttonpag {
 public:
  using bulletscreenbuttonpag::bulletscreenbuttonpag;
  void Init() override;

 private:
  void OnVisibleFaceButton(const EventData&) { miButton->setVisible(true); }
  void OnStandResetUi(const EventData&) { StopFace(); }
};

}  // namespace tableclient
