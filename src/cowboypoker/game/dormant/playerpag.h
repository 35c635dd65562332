// Dormant: a seat for a cowboy table where one user deals. It is Caribbean stud's seat, which has a node for
// another player, for the own one and for the dealer, and shows the one that fits. There the first seat is
// the dealer's, and all follow the room by themselves. Here a holder says where the seat is and whether it is
// the dealer's, has it drawn, and hands most events over. Given: most calls leave a line in the log.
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
  // Either ends the seat: from then on it hears no events, even if it is opened again.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }

  // These hide the base's functions of the same name. They do the same, and log it.
  void SetRelativePos(int aiPos);           // the seat's place in the room's list; before, it is -1
  void SetPlayerUuid(std::int64_t aiUuid);  // who sits here; 0: nobody
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  Place GetHeadPositionForBetChip() const;
  // And this one means something else: the state that fits now. The base's is the one that was drawn last.
  int GetNodeState() const { return FindNodeState(); }

  void SetPlayerDealer(bool aiIsDealer);
  bool GetPlayerDealer() const { return miIsDealer; }
  void UpdateNodeState() override;  // draws the seat, with the user whom it was told
  bool GetIsNeedUpdate() const;     // given: always
  void UpdatePlayerData() const;    // given: only adds to the log

  // The events that the holder hands over. This one says that somebody has come or gone at a place.
  void OnSystemGamePush(const EventData& aiData);
  // These go on to the node on show,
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
  // and these as well, unless it is the own player's.
  void OnGameFlipCardsAction(const EventData& aiData) {
    PassToOther(__func__, &seatnode::OnGameFlipCardsAction, aiData);
  }
  void OnPlayFaceItem(const EventData& aiData) { PassToOther(__func__, &seatnode::OnPlayFaceItem, aiData); }
  void OnPlayAudioVoice(const EventData& aiData) {
    PassToOther(__func__, &seatnode::OnPlayAudioVoice, aiData);
  }
  void OnFinishPlayAudioVoice(const EventData& aiData) {
    PassToOther(__func__, &seatnode::OnFinishPlayAudioVoice, aiData);
  }
  void OnUpdateUserNickName(const EventData& aiData) {
    PassToOther(__func__, &seatnode::OnUpdateUserNickName, aiData);
  }
  void OnUpdateShowVoiceState(const EventData& aiData) {
    PassToOther(__func__, &seatnode::OnUpdateShowVoiceState, aiData);
  }

 private:
  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }

  // The events that Init binds: to these, not to the base's of the same name.
  void OnUpdateNodeState(const EventData&);               // anybody may have come or gone,
  void OnUpdateNodeStateByUuid(const EventData& aiData);  // or that user
  void OnUpdateAllowBuyin(const ChangedUser& aiUser);
  void OnUpdateBackToForeground(const EventData& aiData) {
    Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData);
  }
  void OnGameResultAction(const EventData& aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }

  void ReadAnew();  // who sits here; and draws the seat
  void End(std::string_view aiName);
  // Log the handler's name, and hand the event to the node on show.
  void Pass(std::string_view aiName, Handler aiHandler, const EventData& aiData, bool aiIsForSelf = true);
  void PassToOther(std::string_view aiName, Handler aiHandler, const EventData& aiData) {
    Pass(aiName, aiHandler, aiData, /*aiIsForSelf=*/false);
  }

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
