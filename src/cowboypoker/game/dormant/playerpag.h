// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat.
// It has three nodes, for another player, for the own one and for the dealer, and shows the one that fits.
//
// The base is Caribbean stud's seat. Its FindNodeState chooses what to show, by the user who sits here.
// ShowNodeState hangs that node's tree in, and redraws the node. Forward hands an event to the node on show.
//
// Stud's seat is the dealer's if it is the first, and hears all events by itself. Here whoever makes the seat
// tells the place, the user, and whether he is the dealer, calls UpdateNodeState, which draws the seat, and
// passes on the events that the seat doesn't listen to.
#pragma once

#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"
#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

class playerpag final : public crb::playerpag {
  using seat = crb::playerpag;    // seat::OnOpen and its like are the base's
  using Data = const EventData&;  // of an event that only passes through

 public:
  explicit playerpag(gamedeskbase& aiDesk) : seat(aiDesk, -1) { miPagName = "playerpag"; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  // Both end the seat. Given: whoever made it may open it again, but it never again hears an event by itself.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }

  void SetPlayerDealer(bool aiIsDealer);  // drawn at the next UpdateNodeState
  bool GetPlayerDealer() const { return miIsDealer; }
  void UpdateNodeState() override;  // draws the seat; the base's first reads who sits there

  // These hide functions of the base, which aren't virtual. The first four do something else than those.
  // The base's tells the state that was drawn last, this one the state that fits now:
  int GetNodeState() const { return FindNodeState(); }
  // The base's leave it to UpdateNodeState to read who sits here, these handlers read that themselves:
  void OnSystemGamePush(const EventData& aiData);         // one place has changed; the maker passes this on
  void OnUpdateNodeState(const EventData&);               // anybody may have come or gone
  void OnUpdateNodeStateByUuid(const EventData& aiData);  // the user whom the event names may have
  // These do the same, and write to the log besides (its lines are given):
  void SetRelativePos(int aiPos);           // the place in the room's list of users; -1 until this is called
  void SetPlayerUuid(std::int64_t aiUuid);  // whose seat it is; 0: nobody's
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  void OnUpdateAllowBuyin(const ChangedUser& aiUser);  // that user's chips have changed
  Place GetHeadPositionForBetChip() const;             // on the screen; none while no player is shown
  // The base lacks these two. Given: they only write to the log; the first answers true.
  bool GetIsNeedUpdate() const;
  void UpdatePlayerData() const;

  // Events for the node on show, whichever that is. The seat itself listens to the first two.
  void OnUpdateBackToForeground(Data aiData) { Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData); }
  void OnGameResultAction(Data aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }
  void OnGameStartDealCardsAction(Data aiData) {
    Pass(__func__, &seatnode::OnGameStartDealCardsAction, aiData);
  }
  void OnFoldCardFlyAction(Data aiData) { Pass(__func__, &seatnode::OnFoldCardFlyAction, aiData); }
  void OnUpdatePauseAndResume(Data aiData) { Pass(__func__, &seatnode::OnUpdatePauseAndResume, aiData); }
  void OnUpdateDelayTime(Data aiData) { Pass(__func__, &seatnode::OnUpdateDelayTime, aiData); }
  // For the node on show, unless that is the own player's:
  void OnGameFlipCardsAction(Data aiData) { ToOther(__func__, &seatnode::OnGameFlipCardsAction, aiData); }
  void OnPlayFaceItem(Data aiData) { ToOther(__func__, &seatnode::OnPlayFaceItem, aiData); }
  void OnPlayAudioVoice(Data aiData) { ToOther(__func__, &seatnode::OnPlayAudioVoice, aiData); }
  void OnFinishPlayAudioVoice(Data aiData) { ToOther(__func__, &seatnode::OnFinishPlayAudioVoice, aiData); }
  void OnUpdateUserNickName(Data aiData) { ToOther(__func__, &seatnode::OnUpdateUserNickName, aiData); }
  void OnUpdateShowVoiceState(Data aiData) { ToOther(__func__, &seatnode::OnUpdateShowVoiceState, aiData); }

 private:
  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }  // given: stud's

  void ShowAgain();  // after the seat was closed
  void End(std::string_view aiName);
  void ReadAnew();  // reads who sits here, and draws the seat
  // Both log the handler's name, and hand the event to the node on show: ToOther not to the own player's.
  void Pass(std::string_view aiName, Handler aiHandler, const EventData& aiData, bool aiIsForSelf = true);
  void ToOther(std::string_view aiName, Handler aiHandler, const EventData& aiData) {
    Pass(aiName, aiHandler, aiData, /*aiIsForSelf=*/false);
  }

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
