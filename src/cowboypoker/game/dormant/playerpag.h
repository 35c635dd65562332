// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat. It
// has three nodes, for another player, for the own one and for the dealer, and shows the one that fits. That
// is how Caribbean stud's seat works, its base; but here any user may be the dealer, not only the first.
//
// Its maker
//   tells it the place (SetRelativePos), and whether the user there is the dealer (SetPlayerDealer);
//   has it look up that user (UpdatePlayerUuid), or tells who he is (SetPlayerUuid);
//   has it drawn (UpdateNodeState);
//   and passes events on: by itself the seat hears only the five that Init lists.
#pragma once

#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"
#include "crbpoker/game/player/playerpag.h"
#include "log.h"

namespace tableclient::cowboy {

class playerpag final : public crb::playerpag {
  using studseat = crb::playerpag;
  using Data = const EventData&;

 public:
  explicit playerpag(gamedeskbase& aiDesk) : studseat(aiDesk, -1) { miPagName = "playerpag"; }
  void Init() override;
  void OnOpen(Data aiData) override;
  // Both end the seat. Given: whoever made it may open it again, but it never again hears an event by itself.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }

  void SetPlayerDealer(bool aiIsDealer);  // drawn by the next UpdateNodeState
  bool GetPlayerDealer() const { return miIsDealer; }
  using studseat::UpdatePlayerUuid;
  void UpdateNodeState() override;
  int GetNodeState() const override { return FindNodeState(); }  // given: that fits now, drawn or not

  // Events after which the seat looks up its user, and draws him.
  void OnSystemGamePush(const ChangedSeat& aiSeat) override;  // one place has changed; the maker passes it on
  void OnUpdateNodeState(Data) override;                      // anybody may have come or gone
  void OnUpdateNodeStateByUuid(Data aiData);                  // so may the user whom the event names

  // All below is stud's. Given: a line goes to the log before each call.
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

  // Given: these only log, and the first answers true.
  bool GetIsNeedUpdate() const {
    if (GetPlayerUuid() != miGameRoom.GetUuid())
      Trace(__func__, "miUuid=[{}] own=[{}]", GetPlayerUuid(), miGameRoom.GetUuid());
    return true;
  }
  void UpdatePlayerData() const { Trace(__func__, ""); }

 private:
  bool IsDealer() const override { return miIsDealer; }  // by this stud's seat chooses the node
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }  // given: stud's
  void End(std::string_view aiName);

  template <class... Values>
  static void Trace(std::string_view aiFunction, fmt::format_string<Values...> aiText, Values&&... aiValues) {
    logging::Line(" file=[playerpag] fun=[{}]; {}", aiFunction,
                  fmt::format(aiText, std::forward<Values>(aiValues)...));
  }
  void Pass(std::string_view aiName, Handler aiHandler, Data aiData, bool aiIsForSelf = true) {
    Trace(aiName, "");
    Forward(aiHandler, aiData, aiIsForSelf);
  }
  void ToOther(std::string_view aiName, Handler aiHandler, Data aiData) {
    Pass(aiName, aiHandler, aiData, /*aiIsForSelf=*/false);
  }

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
