// Dormant: Caribbean stud's seat with functions for its maker, which write to the log. The lines are given.
#pragma once

#include "crbpoker/game/player/playerpag.h"
#include "log.h"

namespace tableclient::cowboy {

class loggedseat : public crb::playerpag {
  using seat = crb::playerpag;
  using Data = const EventData&;  // of an event that only passes through

 public:
  explicit loggedseat(gamedeskbase& aiDesk) : seat(aiDesk, -1) { miPagName = "playerpag"; }

  // The base has functions of these names, and they do the same: these log the call first.
  void SetRelativePos(int aiPos);           // the place in the room's list of users; -1 until this is called
  void SetPlayerUuid(std::int64_t aiUuid);  // whose seat it is; 0: nobody's
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  void OnUpdateAllowBuyin(const ChangedUser& aiUser);  // that user's chips have changed
  Place GetHeadPositionForBetChip() const;             // on the screen; none while no player is shown

  // These do nothing else than log. The first answers true.
  bool GetIsNeedUpdate() const;
  void UpdatePlayerData() const;

  // Events for the node on show, whichever that is.
  void OnUpdateBackToForeground(Data aiData) { Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData); }
  void OnGameResultAction(Data aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }
  void OnGameStartDealCardsAction(Data aiData) {
    Pass(__func__, &seatnode::OnGameStartDealCardsAction, aiData);
  }
  void OnFoldCardFlyAction(Data aiData) { Pass(__func__, &seatnode::OnFoldCardFlyAction, aiData); }
  void OnUpdatePauseAndResume(Data aiData) { Pass(__func__, &seatnode::OnUpdatePauseAndResume, aiData); }
  void OnUpdateDelayTime(Data aiData) { Pass(__func__, &seatnode::OnUpdateDelayTime, aiData); }
  // For the node on show, unless that is the own player's.
  void OnGameFlipCardsAction(Data aiData) { ToOther(__func__, &seatnode::OnGameFlipCardsAction, aiData); }
  void OnPlayFaceItem(Data aiData) { ToOther(__func__, &seatnode::OnPlayFaceItem, aiData); }
  void OnPlayAudioVoice(Data aiData) { ToOther(__func__, &seatnode::OnPlayAudioVoice, aiData); }
  void OnFinishPlayAudioVoice(Data aiData) { ToOther(__func__, &seatnode::OnFinishPlayAudioVoice, aiData); }
  void OnUpdateUserNickName(Data aiData) { ToOther(__func__, &seatnode::OnUpdateUserNickName, aiData); }
  void OnUpdateShowVoiceState(Data aiData) { ToOther(__func__, &seatnode::OnUpdateShowVoiceState, aiData); }

 protected:
  template <class... Values>
  static void Trace(std::string_view aiFunction, fmt::format_string<Values...> aiText, Values&&... aiValues) {
    logging::Line(" file=[playerpag] fun=[{}]; {}", aiFunction,
                  fmt::format(aiText, std::forward<Values>(aiValues)...));
  }

 private:
  void Pass(std::string_view aiName, Handler aiHandler, Data aiData, bool aiIsForSelf = true);
  void ToOther(std::string_view aiName, Handler aiHandler, Data aiData) {
    Pass(aiName, aiHandler, aiData, /*aiIsForSelf=*/false);
  }
};

}  // namespace tableclient::cowboy
