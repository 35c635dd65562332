// Dormant: a seat for a cowboy table at which one of the users is the dealer. It has a node for another
// player, for the own one and for the dealer, and shows the one that fits. Its base, Caribbean stud's seat,
// hears the room's events by itself. This one is led by its holder, the code that would make it (only tests
// do): that sets its place, its user and whether he deals, has it drawn, and hands most events over.
#pragma once

#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"
#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

class playerpag final : public crb::playerpag {
  using seat = crb::playerpag;  // seat::OnOpen and its like are stud's

 public:
  explicit playerpag(gamedeskbase& aiDesk) : seat(aiDesk, -1) { miPagName = "playerpag"; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  // Either ends the seat: from then on it hears no events, even if it is opened again.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }

  // Whose seat it is, and where. Given: this and most of what follows leaves a line in the log.
  void SetRelativePos(int aiPos);           // its place in the room's list; before, it is -1
  void SetPlayerUuid(std::int64_t aiUuid);  // 0: nobody
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  void SetPlayerDealer(bool aiIsDealer);
  bool GetPlayerDealer() const { return miIsDealer; }

  void UpdateNodeState() override;                      // only draws; stud's also reads who sits here
  int GetNodeState() const { return FindNodeState(); }  // that fits now; stud's tells the one drawn last
  bool GetIsNeedUpdate() const;                         // given: always
  void UpdatePlayerData() const;                        // given: only adds to the log
  Place GetHeadPositionForBetChip() const;              // on the screen; none while no player is shown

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
    ToOther(__func__, &seatnode::OnGameFlipCardsAction, aiData);
  }
  void OnPlayFaceItem(const EventData& aiData) { ToOther(__func__, &seatnode::OnPlayFaceItem, aiData); }
  void OnPlayAudioVoice(const EventData& aiData) { ToOther(__func__, &seatnode::OnPlayAudioVoice, aiData); }
  void OnFinishPlayAudioVoice(const EventData& aiData) {
    ToOther(__func__, &seatnode::OnFinishPlayAudioVoice, aiData);
  }
  void OnUpdateUserNickName(const EventData& aiData) {
    ToOther(__func__, &seatnode::OnUpdateUserNickName, aiData);
  }
  void OnUpdateShowVoiceState(const EventData& aiData) {
    ToOther(__func__, &seatnode::OnUpdateShowVoiceState, aiData);
  }

 private:
  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }

  // The events that the seat hears by itself.
  void OnUpdateNodeState(const EventData&);               // anybody may have come or gone,
  void OnUpdateNodeStateByUuid(const EventData& aiData);  // or that user
  void OnUpdateAllowBuyin(const ChangedUser& aiUser);     // whose chips have changed
  void OnUpdateBackToForeground(const EventData& aiData) {
    Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData);
  }
  void OnGameResultAction(const EventData& aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }

  void ReadAnew();  // who sits here; and draws the seat
  void End(std::string_view aiName);
  // Log the handler's name, and hand the event to the node on show; ToOther not to the own player's.
  void Pass(std::string_view aiName, Handler aiHandler, const EventData& aiData, bool aiIsForSelf = true);
  void ToOther(std::string_view aiName, Handler aiHandler, const EventData& aiData) {
    Pass(aiName, aiHandler, aiData, /*aiIsForSelf=*/false);
  }

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
