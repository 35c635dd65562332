// A seat of a table with a dealer, on a cowboy desk. No table has one. Its holder says where it is and
// whether it is the dealer's, and hands it the hand's animations; an empty plain seat shows nothing.
#pragma once

#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/player/playerpag.h"

namespace cowboy {

class playerpag final : public crb::playerpag {
 public:
  explicit playerpag(gamedeskbase& aiDesk) : crb::playerpag(aiDesk, -1) {}
  void Init() override;
  void OnOpen(
      const EventData& aiData) override;  // after a close it hears nothing: its holder's calls drive it
  void OnExit() override { OnClose(); }

  using seatcontainer::SetPlayerUuid;
  using seatcontainer::SetRelativePos;
  using seatcontainer::UpdatePlayerUuid;
  void SetPlayerDealer(bool aiIsDealer) { miIsDealer = aiIsDealer; }
  bool GetPlayerDealer() const { return miIsDealer; }
  void UpdateNodeState() override { ShowNodeState(); }  // for the user that it was given

  using seatcontainer::OnSystemGamePush;
  void OnGameStartDealCardsAction(const EventData& aiData) {
    Forward(&seatnode::OnGameStartDealCardsAction, aiData);
  }
  void OnFoldCardFlyAction(const EventData& aiData) { Forward(&seatnode::OnFoldCardFlyAction, aiData); }
  void OnUpdatePauseAndResume(const EventData& aiData) { Forward(&seatnode::OnUpdatePauseAndResume, aiData); }
  void OnUpdateDelayTime(const EventData& aiData) { Forward(&seatnode::OnUpdateDelayTime, aiData); }
  // These don't reach the own seat.
  void OnGameFlipCardsAction(const EventData& aiData) { ToOthers(&seatnode::OnGameFlipCardsAction, aiData); }
  void OnPlayFaceItem(const EventData& aiData) { ToOthers(&seatnode::OnPlayFaceItem, aiData); }
  void OnPlayAudioVoice(const EventData& aiData) { ToOthers(&seatnode::OnPlayAudioVoice, aiData); }
  void OnFinishPlayAudioVoice(const EventData& aiData) {
    ToOthers(&seatnode::OnFinishPlayAudioVoice, aiData);
  }
  void OnUpdateUserNickName(const EventData& aiData) { ToOthers(&seatnode::OnUpdateUserNickName, aiData); }
  void OnUpdateShowVoiceState(const EventData& aiData) {
    ToOthers(&seatnode::OnUpdateShowVoiceState, aiData);
  }

 private:
  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void OnUpdateUser() override;
  void OnUpdateNodeState(const EventData&) override { OnUpdateUser(); }
  void OnUpdateNodeStateByUuid(const EventData& aiData);
  void ToOthers(Handler aiHandler, const EventData& aiData) { Forward(aiHandler, aiData, false); }

  bool miIsDealer = false;
};

}  // namespace cowboy
