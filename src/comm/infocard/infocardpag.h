// What the own card and another player's have alike: head, name and ID, the replay of a voice message, and
// the wait for the server's record of the user. A card opens with a UserCard and shows what the client knows;
// its buttons act once the record has come. Who opens it asks for that, as seatnode::OpenInfoCard does.
#pragma once

#include "comm/infocard/infocardterms.h"
#include "comm/screen/callbacks.h"
#include "comm/screen/tablepag.h"

namespace tableclient {

class infocardpag : public tablepag {
 public:
  infocardpag(gamedeskbase& aiDesk, const InfoCardTerms& aiTerms) : tablepag(aiDesk), miTerms(aiTerms) {}
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnUpdate(float) override;

 protected:
  using UserRecord = TavorinCommon_pb::UserBaseInfoNet;
  static constexpr const char* Local_Unknown = "--";

  // Answers the callbacks that both cards have, and those given.
  void CreateLayout(std::string_view aiName, std::optional<std::int64_t> aiHoldTime,
                    Callbacks aiCallbacks = {});
  virtual void OnInitNoDataUI(const UserCard& aiCard) = 0;           // the card opens, without the record
  virtual void OnUpdateChildrenUI(const InfoPagUser& aiAnswer) = 0;  // the record has come
  virtual void ShowBaseInfo();                                       // the host's data of the user changed

  const UserRecord* GetRecord() const;             // null until the answer about this user has come
  bool Concerns(const ChangedUser& aiUser) const;  // the card's own user, whose record is there
  std::string BaseInfo(std::string_view aiKey) const;
  void OnBackButton() override;

  void SetName(std::string_view aiName);
  void SetGender(std::optional<int> aiGender);
  void SetShowId(std::string aiShowId);  // the one that players know, never the uuid
  const std::string& Icon(std::string_view aiKey) const;

  const InfoCardTerms& miTerms;  // what the games' cards differ in
  std::int64_t uuid = 0;         // none while the card is closed

 private:
  void NotifyToUpdateUI(const InfoPagUser& aiAnswer);     // the record has come, or the user has changed
  void OnUpdateLocalUserInfo(const ChangedUser& aiUser);  // the host's data of the user have changed
  void OnUpdateHeadImg(const ChangedUser& aiUser);
  void OnReconnectUpdate(const EventData&);
  void SetUserHeadImg();
  void OnRepeatButton();
  void OnCopyID(stage::Touch aiPhase);

  std::string miShowID;
  std::optional<std::int64_t> miHoldTime;             // milliseconds; none: the ID can't be copied
  std::optional<std::int64_t> miLongTouchCopyIDTime;  // of the clock, when the press on the ID began
};

// The colour of a caption that can be tapped now, or can't.
stage::Color ControlColor(bool aiIsEnabled);
void EnableButton(stage::Button& aiButton, bool aiIsEnabled);

}  // namespace tableclient
