// Another player's card, which a tap on his head opens: his name, the alias and the tag that the own user has
// given him, and what can be done to him, as to mute him, to throw something at him, or to make him stand up.
#pragma once

#include "comm/infocard/facestrip.h"
#include "comm/infocard/infocardpag.h"

namespace tableclient {

class otherinfopag final : public infocardpag {
 public:
  otherinfopag(gamedeskbase& aiDesk, const InfoCardTerms& aiTerms) : infocardpag(aiDesk, aiTerms) {
    miZOrder = 19;
  }
  void Init() override;
  void OnUpdate(float aiSeconds) override;
  void OnOpen(const EventData& aiData) override;  // with a UserCard; dormant: with an InfoPagUser

 private:
  void OnInitText();                                              // the captions
  void OnInitNoDataUI(const UserCard& aiCard) override;           // as the card opens, often without a record
  void OnUpdateChildrenUI(const InfoPagUser& aiAnswer) override;  // with the record, and with later news
  void OnUpdateRemarkText(const ChangedUser& aiUser);             // BaseInfo has a new alias or tag
  void OnCloseInput(const ChangedUser& aiUser);                   // the editor of both has closed

  void OnUpdataDataInfo();         // all but the head and the mark of the sex, by the functions that follow
  void ShowBaseInfo() override;    // the ID and the names
  void OnSetNickNameAndSexIcon();  // the names, and where the mark of the sex stands beside them
  std::string Name() const;        // the player's own
  void ShowTag();
  void ShowButtons();              // for a manager the row with "Stand up", else the plain one (names ...01)
  void ShowFriendButton();         // off for who is a friend already
  void UpdateButtonEnable();       // the notes, standing up and kicking: as a rule they wait for the record
  void OnUpdatePlayVoiceButton();  // the one that plays the player's voice message again
  void ShowMuteMark();
  // Leaves out those that the game's layout lacks.
  void EnableButtons(std::initializer_list<std::string_view> aiNames, bool aiIsEnabled);

  void OnRemarkButton(stage::Touch aiPhase);
  void OpenEditor();
  void OnMaskVoiceEvent();
  void OnAddFriendButton(std::string_view aiButton);
  void OnStandButton();
  void OnKickButton() { PopupPag("kickouttipspag", KickTarget{uuid}); }
  void OnFaceButton(const GameItem& aiItem);

  std::int64_t miGPSPos = -1;             // metres to the player; below 0 unknown
  std::int64_t miFaceTouchBeginTime = 0;  // of the steady clock: when an item was thrown, or the card opened
  FaceStrip miFaceStrip{miThemeTables};
};

std::string GetPosAcronym(std::int64_t aiMetres);  // "999m", "1km", "12.34km": cut, not rounded

}  // namespace tableclient
