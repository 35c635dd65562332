// Caribbean stud's seat on a cowboy desk. There its holder says where it is, whose, and whether it is the
// dealer's, has it drawn, and hands it what happens at the table. An empty plain seat shows nothing.
// Given: most calls leave a line in the log.
#pragma once

#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"
#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

class playerpag final : public crb::playerpag {
 public:
  explicit playerpag(gamedeskbase& aiDesk) : crb::playerpag(aiDesk, -1) { miPagName = "playerpag"; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override { End("OnClose"); }  // from then on it hears no events
  void OnExit() override { End("OnExit"); }

  void SetPlayerDealer(bool aiIsDealer);
  bool GetPlayerDealer() const { return miIsDealer; }
  bool GetIsNeedUpdate() const;   // given: always
  void UpdatePlayerData() const;  // given: only adds to the log

  // These two do something else than seatcontainer's.
  void UpdateNodeState() override;                      // draws the seat, but doesn't read anew who sits here
  int GetNodeState() const { return FindNodeState(); }  // that fits now, drawn or not

  // These do the same, and add to the log.
  void SetRelativePos(int aiPos);  // before, it is -1
  void SetPlayerUuid(std::int64_t aiUuid);
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  Place GetHeadPositionForBetChip() const;

  // What happens at the table.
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
  void End(std::string_view aiName);
  // Logs the handler's name and hands the event to the node that is shown.
  void Pass(std::string_view aiName, Handler aiHandler, const EventData& aiData, bool aiIsForSelf = true);

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
