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

  // aiHoldTime: the milliseconds until a press copies the ID. aiCallbacks: those that only this card has.
  void CreateLayout(std::string_view aiName, std::optional<std::int64_t> aiHoldTime,
                    Callbacks aiCallbacks = {});
  // Both draw all but the head: the first as the card opens, the second with each record or news of the host.
  virtual void OnInitNoDataUI(const UserCard& aiCard) = 0;
  virtual void OnUpdateChildrenUI(const InfoPagUser& aiAnswer) = 0;
  virtual void ShowBaseInfo();  // the ID, from the host's data of the user

  const UserRecord* GetRecord() const;  // null until the answer about the card's user has come
  // Whether news of that user are for this card, which only draws them once it has the record.
  bool HasRecordOf(std::int64_t aiUuid) const { return aiUuid == uuid && GetRecord(); }
  std::string BaseInfo(std::string_view aiKey) const;  // of the host's data
  void OnBackButton() override;

  void SetName(std::string_view aiName);
  void SetGender(std::optional<int> aiGender);
  void SetShowId(std::string aiShowId);  // the one that players know, never the uuid
  const std::string& Icon(std::string_view aiKey) const;

  const InfoCardTerms& miTerms;  // what the games' cards differ in
  std::int64_t uuid = 0;         // of the card's user; 0 while it is closed

 private:
  void NotifyToUpdateUI(const InfoPagUser& aiAnswer);  // draws the head, and calls OnUpdateChildrenUI
  void OnUpdateLocalUserInfo(const ChangedUser& aiUser);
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
