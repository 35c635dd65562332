// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat.
//
// The seat has three nodes: for another player, for the own user and for the dealer. The one that fits hangs
// in the seat, draws its user and gets his events. An empty seat shows nothing, or at the dealer's place the
// dealer's node, which then looks empty. Its bases do most of that, seatcontainer.h and stud's playerpag.h:
//   UpdatePlayerUuid   looks up in the room who sits here, and tells the nodes
//   FindNodeState      tells by the user and by IsDealer which node fits
//   ShowNodeState      hangs it in, if another was drawn last (miNodeState), and has it draw
//   Forward            hands an event to the node that was drawn last
//   IsMeant            whether news of a user concern the seat; an empty one they always do
// Given, though nothing reads them: most calls first write a line to the log (Trace).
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
  // Both end the seat: the nodes are taken out, and it stops listening. Given: its maker may open it again.
  // Then the node on show hangs in again, but the seat hears only what its maker calls.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }
  void OnOpen(Data aiData) override;

  // The maker calls these four, in this order.
  void SetRelativePos(int aiPos) override;  // the seat's place in the room's list of users; -1 until then
  void SetPlayerDealer(bool aiIsDealer);    // whether the user there is the dealer
  using studseat::UpdatePlayerUuid;         // looks up who he is
  void UpdateNodeState() override;          // draws him; the base's looks him up, too

  void SetPlayerUuid(std::int64_t aiUuid) override;  // says who he is, in place of the look-up; 0: nobody
  bool GetPlayerDealer() const { return miIsDealer; }
  int GetNodeState() const override { return FindNodeState(); }  // given: that fits now, drawn or not
  Place GetHeadPositionForBetChip() const override;
  bool GetIsNeedUpdate() const;                           // given: always true
  void UpdatePlayerData() const { Trace(__func__, ""); }  // given: only writes to the log

  // Events after which the seat looks up its user, and draws him. It listens to the last two by itself.
  void OnSystemGamePush(const ChangedSeat& aiSeat) override;  // one place has changed
  void OnUpdateNodeState(Data) override;                      // anybody may have come or gone
  void OnUpdateNodeStateByUuid(Data aiData);                  // so may the user whom the event names

  // Events for the node on show. The seat listens to the first three by itself.
  void OnUpdateAllowBuyin(const ChangedUser& aiUser) override;  // that user's chips have changed
  void OnUpdateBackToForeground(Data aiData) { Pass(__func__, &seatnode::OnUpdateBackToForeground, aiData); }
  void OnGameResultAction(Data aiData) { Pass(__func__, &seatnode::OnGameResultAction, aiData); }
  void OnGameStartDealCardsAction(Data aiData) {
    Pass(__func__, &seatnode::OnGameStartDealCardsAction, aiData);
  }
  void OnFoldCardFlyAction(Data aiData) { Pass(__func__, &seatnode::OnFoldCardFlyAction, aiData); }
  void OnUpdatePauseAndResume(Data aiData) { Pass(__func__, &seatnode::OnUpdatePauseAndResume, aiData); }
  void OnUpdateDelayTime(Data aiData) { Pass(__func__, &seatnode::OnUpdateDelayTime, aiData); }
  // The own user's node doesn't get these.
  void OnGameFlipCardsAction(Data aiData) { ToOther(__func__, &seatnode::OnGameFlipCardsAction, aiData); }
  void OnPlayFaceItem(Data aiData) { ToOther(__func__, &seatnode::OnPlayFaceItem, aiData); }
  void OnPlayAudioVoice(Data aiData) { ToOther(__func__, &seatnode::OnPlayAudioVoice, aiData); }
  void OnFinishPlayAudioVoice(Data aiData) { ToOther(__func__, &seatnode::OnFinishPlayAudioVoice, aiData); }
  void OnUpdateUserNickName(Data aiData) { ToOther(__func__, &seatnode::OnUpdateUserNickName, aiData); }
  void OnUpdateShowVoiceState(Data aiData) { ToOther(__func__, &seatnode::OnUpdateShowVoiceState, aiData); }

 private:
  bool IsDealer() const override { return miIsDealer; }  // in stud only the first seat is the dealer's
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }  // given: stud's
  void End(const char* aiName);

  template <class... Values>
  static void Trace(std::string_view aiFunction, fmt::format_string<Values...> aiText, Values&&... aiValues) {
    logging::Line(" file=[playerpag] fun=[{}]; {}", aiFunction,
                  fmt::format(aiText, std::forward<Values>(aiValues)...));
  }
  void Pass(const char* aiName, Handler aiHandler, Data aiData, bool aiIsForSelf = true) {
    Trace(aiName, "");
    Forward(aiHandler, aiData, aiIsForSelf);
  }
  void ToOther(const char* aiName, Handler aiHandler, Data aiData) { Pass(aiName, aiHandler, aiData, false); }

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
