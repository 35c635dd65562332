// Dormant: the base of playerpag, beside this file. It adds to Caribbean stud's seat a function for each
// event that the seat's maker may pass on. Each function writes a given line to the log, and hands its event
// to the node on show, if there is one.
#pragma once

#include "crbpoker/game/player/playerpag.h"
#include "log.h"

namespace tableclient::cowboy {

class forwardingseat : public crb::playerpag {
  using Data = const EventData&;

 public:
  using crb::playerpag::playerpag;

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
    crb::playerpag::OnUpdateAllowBuyin(aiUser);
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
