// Dormant: what the maker of a seat calls, to tell it its place and its user, and to pass events on. Each
// function writes a given line to the log, and leaves the work to the bases, which go on calling their own.
// The seat itself is cowboypoker/game/dormant/playerpag.h.
#pragma once

#include "crbpoker/game/player/playerpag.h"
#include "log.h"

namespace tableclient::cowboy {

class loggedseat : public crb::playerpag {
  using studseat = crb::playerpag;
  using Data = const EventData&;

 public:
  using studseat::studseat;

  // Stud's seat has the next four too, but keeps them for itself, or doesn't log them.
  void SetRelativePos(int aiPos) {  // the place in the room's list of users; -1 until this is called
    Trace(__func__, "aiPos=[{}]", aiPos);
    studseat::SetRelativePos(aiPos);
  }
  void SetPlayerUuid(std::int64_t aiUuid) {  // whose seat it is; 0: nobody's
    Trace(__func__, "uuid=[{}]", aiUuid);
    studseat::SetPlayerUuid(aiUuid);
  }
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  Place GetHeadPositionForBetChip() const {  // on the screen; none while no player is shown
    Trace(__func__, "miNodeState=[{}] miSignPos=[{}] miRelativePos=[{}]", miNodeState, GetSignPos(),
          GetRelativePos());
    return studseat::GetHeadPositionForBetChip();
  }

  // Given: these do nothing else than log, and the first answers true.
  bool GetIsNeedUpdate() const {
    if (GetPlayerUuid() != miGameRoom.GetUuid())
      Trace(__func__, "miUuid=[{}] own=[{}]", GetPlayerUuid(), miGameRoom.GetUuid());
    return true;
  }
  void UpdatePlayerData() const { Trace(__func__, ""); }

  // Events that the maker passes on to the node on show, if there is one.
  void OnUpdateBackToForeground(Data aiData) { Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData); }
  void OnGameResultAction(Data aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }
  void OnGameStartDealCardsAction(Data aiData) {
    Pass(__func__, &seatnode::OnGameStartDealCardsAction, aiData);
  }
  void OnFoldCardFlyAction(Data aiData) { Pass(__func__, &seatnode::OnFoldCardFlyAction, aiData); }
  void OnUpdatePauseAndResume(Data aiData) { Pass(__func__, &seatnode::OnUpdatePauseAndResume, aiData); }
  void OnUpdateDelayTime(Data aiData) { Pass(__func__, &seatnode::OnUpdateDelayTime, aiData); }
  void OnUpdateAllowBuyin(const ChangedUser& aiUser) {  // that user's chips have changed
    Trace(__func__, "");
    studseat::OnUpdateAllowBuyin(aiUser);
  }

  // The node for the own player doesn't get these.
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
  void Pass(std::string_view aiName, Handler aiHandler, Data aiData, bool aiIsForSelf = true) {
    Trace(aiName, "");
    Forward(aiHandler, aiData, aiIsForSelf);
  }
  void ToOther(std::string_view aiName, Handler aiHandler, Data aiData) {
    Pass(aiName, aiHandler, aiData, /*aiIsForSelf=*/false);
  }
};

}  // namespace tableclient::cowboy
