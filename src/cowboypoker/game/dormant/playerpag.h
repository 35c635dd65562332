// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat. It
// has three nodes, for another player, for the own one and for the dealer, and shows the one that fits.
//
// Its maker tells it the place (SetRelativePos), the user (SetPlayerUuid or UpdatePlayerUuid) and whether he
// is the dealer (SetPlayerDealer), and passes events on: by itself the seat hears only the five that Init
// lists. Then UpdateNodeState draws it. All that is Caribbean stud's seat, its base, but here any user may be
// the dealer, and most functions first write a given line to the log.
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

  void SetRelativePos(int aiPos) override {  // the place in the room's list of users; -1 until this is called
    Trace(__func__, "aiPos=[{}]", aiPos);
    studseat::SetRelativePos(aiPos);
  }
  void SetPlayerUuid(std::int64_t aiUuid) override {  // whose seat it is; 0: nobody's
    Trace(__func__, "uuid=[{}]", aiUuid);
    studseat::SetPlayerUuid(aiUuid);
  }
  using studseat::UpdatePlayerUuid;  // SetPlayerUuid, with the user whom the room has at the seat's place
  void SetPlayerDealer(bool aiIsDealer);  // whether its user is the dealer: drawn by the next UpdateNodeState
  bool GetPlayerDealer() const { return miIsDealer; }
  void UpdateNodeState() override;
  int GetNodeState() const override { return FindNodeState(); }  // given: that fits now, drawn or not
  Place GetHeadPositionForBetChip() const override {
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

  // Events after which the seat reads anew who sits here, and draws him.
  void OnSystemGamePush(const ChangedSeat& aiSeat) override;  // one place has changed; the maker passes it on
  void OnUpdateNodeState(Data) override;                      // anybody may have come or gone
  void OnUpdateNodeStateByUuid(Data aiData);  // the user whom the event names may have; without one, anybody

  // Events for the node on show, if there is one.
  void OnUpdateAllowBuyin(const ChangedUser& aiUser) override {  // that user's chips have changed
    Trace(__func__, "");
    studseat::OnUpdateAllowBuyin(aiUser);
  }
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

 private:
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

  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }  // given: stud's

  void End(std::string_view aiName);
  void ReadAnew();
  void BeginNodesAnew();

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
