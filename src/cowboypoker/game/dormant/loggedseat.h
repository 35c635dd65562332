// Dormant: what the cowboy table's seat (playerpag.h beside this file) leaves to Caribbean stud's, its base.
// Given: a line goes to the log before each call.
#pragma once

#include "crbpoker/game/player/playerpag.h"
#include "log.h"

namespace tableclient::cowboy {

class loggedseat : public crb::playerpag {
 public:
  using studseat = crb::playerpag;
  using Data = const EventData&;
  explicit loggedseat(gamedeskbase& aiDesk) : studseat(aiDesk, -1) {}
  // Both end the seat. Given: whoever made it may open it again, but it never again hears an event by itself.
  void OnClose() override { End(__func__); }
  void OnExit() override { End(__func__); }
  void SetRelativePos(int aiPos) override {  // the place in the room's list of users; -1 until this is called
    Trace(__func__, "aiPos=[{}]", aiPos);
    studseat::SetRelativePos(aiPos);
  }
  void SetPlayerUuid(std::int64_t aiUuid) override {  // whose seat it is; 0: nobody's
    Trace(__func__, "uuid=[{}]", aiUuid);
    studseat::SetPlayerUuid(aiUuid);
  }
  Place GetHeadPositionForBetChip() const override {
    Trace(__func__, "miNodeState=[{}] miSignPos=[{}] miRelativePos=[{}]", miNodeState, GetSignPos(),
          GetRelativePos());
    return studseat::GetHeadPositionForBetChip();
  }
  void OnUpdateAllowBuyin(const ChangedUser& aiUser) override {  // that user's chips have changed
    Trace(__func__, "");
    studseat::OnUpdateAllowBuyin(aiUser);
  }
  // Events for the node on show, if there is one.
  void OnUpdateBackToForeground(Data aiData) { Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData); }
  void OnGameResultAction(Data aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }
  void OnGameStartDealCardsAction(Data aiData) {
    Pass(__func__, &seatnode::OnGameStartDealCardsAction, aiData);
  }
  void OnFoldCardFlyAction(Data aiData) { Pass(__func__, &seatnode::OnFoldCardFlyAction, aiData); }
  void OnUpdatePauseAndResume(Data aiData) { Pass(__func__, &seatnode::OnUpdatePauseAndResume, aiData); }
  void OnUpdateDelayTime(Data aiData) { Pass(__func__, &seatnode::OnUpdateDelayTime, aiData); }
  // The node for the own player doesn't get these.
  void OnGameFlipCardsAction(Data aiData) { ToOther(__func__, &seatnode::OnGameFlipCardsAction, aiData); }
  void OnPlayFaceItem(Data aiData) { ToOther(__func__, &seatnode::OnPlayFaceItem, aiData); }
  void OnPlayAudioVoice(Data aiData) { ToOther(__func__, &seatnode::OnPlayAudioVoice, aiData); }
  void OnFinishPlayAudioVoice(Data aiData) { ToOther(__func__, &seatnode::OnFinishPlayAudioVoice, aiData); }
  void OnUpdateUserNickName(Data aiData) { ToOther(__func__, &seatnode::OnUpdateUserNickName, aiData); }
  void OnUpdateShowVoiceState(Data aiData) { ToOther(__func__, &seatnode::OnUpdateShowVoiceState, aiData); }

  // These only log, and the first answers true.
  bool GetIsNeedUpdate() const {
    if (GetPlayerUuid() != miGameRoom.GetUuid())
      Trace(__func__, "miUuid=[{}] own=[{}]", GetPlayerUuid(), miGameRoom.GetUuid());
    return true;
  }
  void UpdatePlayerData() const { Trace(__func__, ""); }

 protected:
  template <class... Values>
  static void Trace(std::string_view aiFunction, fmt::format_string<Values...> aiText, Values&&... aiValues) {
    logging::Line(" file=[playerpag] fun=[{}]; {}", aiFunction,
                  fmt::format(aiText, std::forward<Values>(aiValues)...));
  }

 private:
  void End(std::string_view aiName) {
    studseat::OnClose();
    Trace(aiName, "success");
  }
  void Pass(std::string_view aiName, Handler aiHandler, Data aiData, bool aiIsForSelf = true) {
    Trace(aiName, "");
    Forward(aiHandler, aiData, aiIsForSelf);
  }
  void ToOther(std::string_view aiName, Handler aiHandler, Data aiData) {
    Pass(aiName, aiHandler, aiData, /*aiIsForSelf=*/false);
  }
};

}  // namespace tableclient::cowboy
