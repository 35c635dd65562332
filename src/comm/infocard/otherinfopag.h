// Another player's card: who they are, the own alias and tag for them, and what can be done to them.
#pragma once

#include "comm/infocard/facestrip.h"
#include "comm/infocard/infocardpag.h"

class otherinfopag final : public infocardpag {
 public:
  otherinfopag(gamedeskbase& aiDesk, const InfoCardTerms& aiTerms) : infocardpag(aiDesk, aiTerms) {
    miZOrder = 19;
  }
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // an opener that knows the distance gives an InfoPagUser

 private:
  void BindButtons();
  void BindTag();

  void ShowWaiting(const UserCard& aiCard) override;
  void ShowAnswer(const InfoPagUser& aiAnswer) override;
  void ShowBaseInfo() override;
  void ShowAll(bool aiIsAnswered);
  void ShowName();
  void ShowTag();
  void ShowButtons(bool aiIsAnswered);
  void ShowMute();
  void OnUpdateRemarkText(const EventData& aiData);
  void OnCloseInput(const EventData& aiData);

  void OnRemarkButton();
  void OnMaskVoiceEvent();
  void OnAddFriendButton(stage::Button& aiButton);
  void OnStandButton();
  void OnKickButton();
  void OnFaceButton(const GameItem& aiItem);

  std::int64_t miGPSPos = -1;  // metres to the player; below 0 unknown
  std::optional<FaceStrip> miFaceStrip;
};

std::string GetPosAcronym(std::int64_t aiMetres);  // "999m", "1km", "12.34km": cut, not rounded
