// A seat, as seatcontainer.h explains it, of a table with a dealer, on a cowboy desk. Its holder says where
// it is and whether it is the dealer's, and hands it the animations. An empty plain seat shows nothing.
// Given: most calls leave a line in the log. One that the base has too does the same here, but for two.
#pragma once

#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"
#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

class playerpag final : public crb::playerpag {
 public:
  explicit playerpag(gamedeskbase& aiDesk) : crb::playerpag(aiDesk, -1) { miPagName = "playerpag"; }
  void Init() override;
  // After a close it hears nothing: its holder's calls drive it.
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnExit() override;

  // The holder says whose seat it is, and has it drawn.
  void SetRelativePos(int aiPos);  // the seat's place in the room's list; before, -1
  void SetPlayerDealer(bool aiIsDealer);
  void SetPlayerUuid(std::int64_t aiUuid);
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  void UpdateNodeState() override;  // for that user; the base's first asks the room who sits here

  bool GetPlayerDealer() const { return miIsDealer; }
  int GetNodeState() const { return FindNodeState(); }  // what fits now; the base's tells what was drawn
  Place GetHeadPositionForBetChip() const;
  bool GetIsNeedUpdate() const;   // given: always
  void UpdatePlayerData() const;  // given: only adds to the log

  // The holder hands on what happens at the table.
  void OnSystemGamePush(const EventData& aiData);
  void OnGameStartDealCardsAction(const EventData& aiData) {
    Pass(__func__, &seatnode::OnGameStartDealCardsAction, aiData);
  }
  void OnFoldCardFlyAction(const EventData& aiData) {
    Pass(__func__, &seatnode::OnFoldCardFlyAction, aiData);
  }
  void OnUpdatePauseAndResume(const EventData& aiData) {
    Pass(__func__, &seatnode::OnUpdatePauseAndResume, aiData);
  }
  void OnUpdateDelayTime(const EventData& aiData) { Pass(__func__, &seatnode::OnUpdateDelayTime, aiData); }
  // These don't reach the own seat.
  void OnGameFlipCardsAction(const EventData& aiData) {
    Pass(__func__, &seatnode::OnGameFlipCardsAction, aiData, false);
  }
  void OnPlayFaceItem(const EventData& aiData) { Pass(__func__, &seatnode::OnPlayFaceItem, aiData, false); }
  void OnPlayAudioVoice(const EventData& aiData) {
    Pass(__func__, &seatnode::OnPlayAudioVoice, aiData, false);
  }
  void OnFinishPlayAudioVoice(const EventData& aiData) {
    Pass(__func__, &seatnode::OnFinishPlayAudioVoice, aiData, false);
  }
  void OnUpdateUserNickName(const EventData& aiData) {
    Pass(__func__, &seatnode::OnUpdateUserNickName, aiData, false);
  }
  void OnUpdateShowVoiceState(const EventData& aiData) {
    Pass(__func__, &seatnode::OnUpdateShowVoiceState, aiData, false);
  }

 private:
  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }
  void OnUpdateUser();  // somebody may have come or gone here
  void OnUpdateNodeState(const EventData&);
  void OnUpdateNodeStateByUuid(const EventData& aiData);
  void OnUpdateBackToForeground(const EventData& aiData) {
    Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData);
  }
  void OnGameResultAction(const EventData& aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }
  void OnUpdateAllowBuyin(const ChangedUser& aiUser);
  // Logs the handler's name and hands the event to the node that is shown.
  void Pass(std::string_view aiName, Handler aiHandler, const EventData& aiData, bool aiIsForSelf = true);

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
