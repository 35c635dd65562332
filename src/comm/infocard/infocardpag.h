// The card of a player, which a tap on his head opens: what the own one and another player's have alike. Who
// opens a card also asks the server for its record of the user, which the room model keeps (GetRecord). Until
// that comes, the card shows what the client knows, and most of its buttons do nothing.
#pragma once

#include "comm/infocard/infocardterms.h"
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
  // Both draw all but the head: the first as the card opens, when GetRecord() may still give null, the second
  // when the record has come, and again with each news of the user.
  virtual void OnInitNoDataUI(const UserCard& aiCard) = 0;
  virtual void OnUpdateChildrenUI(const InfoPagUser& aiAnswer) = 0;
  virtual void ShowBaseInfo();  // the ID, from the host's data of the user

  const UserRecord* GetRecord() const;  // null until the answer about the card's user has come
  // Whether the card is that user's, and has the record: before that it draws no news.
  bool HasRecordOf(std::int64_t aiUuid) const { return aiUuid == uuid && GetRecord(); }
  std::string BaseInfo(std::string_view aiKey) const;  // a text out of the host's data of the user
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
  void OnCopyID(stage::Touch aiPhase);  // notes since when the ID is pressed: OnUpdate copies it

  std::string miShowID;
  std::optional<std::int64_t> miHoldTime;             // milliseconds; none: the ID can't be copied
  std::optional<std::int64_t> miLongTouchCopyIDTime;  // of the clock, when the press on the ID began
};

stage::Color ControlColor(bool aiIsEnabled);  // of a caption that can be tapped
void EnableButton(stage::Button& aiButton, bool aiIsEnabled);

}  // namespace tableclient
