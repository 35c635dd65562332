// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat.
// It has three nodes, for another player, for the own one and for the dealer, and shows the one that fits.
// The base is Caribbean stud's seat, which is the dealer's if it is the first, and hears all events by
// itself. Here whoever makes the seat tells the place, the user, and whether he is the dealer, calls
// UpdateNodeState, which draws the seat, and passes on the events that the seat doesn't listen to.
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
  // Both end the seat: from then on it hears no events, even if it is opened again.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }

  // Whose seat it is, and where. Given: most of these functions write a line to the log.
  void SetRelativePos(int aiPos);           // the place in the room's list of users; -1 until this is called
  void SetPlayerUuid(std::int64_t aiUuid);  // 0: nobody
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  void SetPlayerDealer(bool aiIsDealer);  // drawn at the next UpdateNodeState
  bool GetPlayerDealer() const { return miIsDealer; }

  // A node state tells what a seat shows: a free seat, another player, the own one, or the dealer.
  void UpdateNodeState() override;                      // draws the state that fits now
  int GetNodeState() const { return FindNodeState(); }  // that state; the one drawn last is miNodeState
  bool GetIsNeedUpdate() const;                         // given: always
  void UpdatePlayerData() const;                        // given: only adds to the log
  Place GetHeadPositionForBetChip() const;              // on the screen; none while no player is shown

  // The events that the maker passes on. Somebody has come or gone at a place:
  void OnSystemGamePush(const EventData& aiData);
  // For the node on show, whichever that is:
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
  // For the node on show, unless that is the own player's:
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

  // The events that the seat listens to.
  void OnUpdateNodeState(const EventData&);               // anybody may have come or gone
  void OnUpdateNodeStateByUuid(const EventData& aiData);  // the user whom the event names may have
  void OnUpdateAllowBuyin(const ChangedUser& aiUser);     // that user's chips have changed
  void OnUpdateBackToForeground(const EventData& aiData) {
    Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData);
  }
  void OnGameResultAction(const EventData& aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }

  void ReadAnew();  // reads who sits here, and draws the seat
  void End(std::string_view aiName);
  // Both log the handler's name, and hand the event to the node on show: ToOther not to the own player's.
  void Pass(std::string_view aiName, Handler aiHandler, const EventData& aiData, bool aiIsForSelf = true);
  void ToOther(std::string_view aiName, Handler aiHandler, const EventData& aiData) {
    Pass(aiName, aiHandler, aiData, /*aiIsForSelf=*/false);
  }

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
