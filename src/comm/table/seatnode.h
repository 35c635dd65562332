// What a taken seat shows in the games with seats: the player's head, name and stack, the waits for a buy-in,
// the countdown of a turn, faces and voice. Each game derives a node for the own user and one for another
// player, and stud one for the dealer's seat. A seatcontainer shows the one that fits, and hands it events.
#pragma once

#include <initializer_list>
#include <string_view>
#include <utility>

#include "comm/screen/countdown.h"
#include "comm/screen/tablepag.h"

namespace tableclient {

class seatnode : public tablepag {
 public:
  explicit seatnode(gamedeskbase& aiDesk) : tablepag(aiDesk), miGame(miGameDesk.GetGame()) {}
  // With the looks, screens and events of that game: the cowboy game's dormant seats are those of stud.
  seatnode(gamedeskbase& aiDesk, const TableGame& aiGame) : tablepag(aiDesk), miGame(aiGame) {}

  // Whose seat it is and where, as the container tells before it has the seat drawn.
  virtual void SetPlayerUuid(std::int64_t aiUuid) {
    if (std::exchange(miUuid, aiUuid) != aiUuid) BeginAnew();
  }
  virtual void SetSignPos(int aiPos) { miSignPos = aiPos; }
  void OnOpen(const EventData& aiData) override;  // dormant: a table's seats are never opened
  void OnUpdate(float) override;

  virtual void UpdateGameState() = 0;  // draws everything anew from the room model
  virtual void UpdateStack();

  // On the screen.
  virtual stage::Vec2 GetCardCenterPos() const { return miPagObj.root->toScreen({}); }  // dormant
  stage::Vec2 GetHeadPostion() const;
  virtual stage::Vec2 GetHeadPositionForBetChip() const { return GetHeadPostion(); }

  // The events of a shown seat. Each goes to all seats: if it is about one player, they look who is meant.
  virtual void OnGameStartDealCardsAction(const EventData&) {}
  virtual void OnGameFlipCardsAction(const EventData&) {}
  virtual void OnGameResultAction(const EventData&) {}
  virtual void OnFoldCardFlyAction(const EventData&) {}
  virtual void OnReconnectUpdate(const EventData&) {}
  virtual void OnUpdateBackToForeground(const EventData&) {}
  virtual void OnUpdateDelayTime(const EventData&) {}
  virtual void OnUpdatePauseAndResume(const EventData&);
  void OnUpdateHeadImg(const EventData& aiData);
  // The container keeps the next five events from the own seat, which shows no faces, voice or remarks.
  void OnPlayFaceItem(const EventData& aiData);
  void OnPlayAudioVoice(const EventData& aiData);
  void OnFinishPlayAudioVoice(const EventData&) { ShowVoice(false); }
  void OnUpdateUserNickName(const EventData& aiData);
  void OnUpdateShowVoiceState(const EventData& aiData);

  std::function<void()> miOnSitDown;  // set by the container: the dealer's layout has the empty seat's button

 protected:
  // Drops what the seat has from its last user: what moves or plays there, and what only the seat remembers.
  // One that shows faces and voice calls StopFaceAndVoice. The room model tells what is drawn next.
  virtual void BeginAnew() {}

  // Builds the seat's layout; a tap on its head calls OnHeadIconButton.
  void CreateLayout(std::string_view aiName);
  virtual void OnHeadIconButton() { OpenInfoCard("otherinfopag"); }
  // Opens the player's card, and asks the server for what the card shows. Given: an event without effect
  // names the card, too. At the stud dealer's seat that may be another one: aiNamedInEvent.
  void OpenInfoCard(std::string_view aiCard, std::string_view aiNamedInEvent = {});
  virtual int GetInfoCardRoomType() const { return miGameRoom.GetInfoCardRoomType(); }

  void SetBasicShowUI();  // draws head, name and stack, and hides what stands beside them
  void ShowStack(std::int64_t aiStack);
  void StopFaceAndVoice();
  void UpdateHead();
  virtual bool HasHeadFrame() const { return true; }  // false for a dormant seat alone
  std::string ScoreText(std::int64_t aiScore) const;  // an amount of money, with its sign
  void Show(std::initializer_list<std::string_view> aiWidgets, bool aiIsShown = true);

  // Draws the seconds left for the creator's word on a purchase, for a purchase that the room demands, and
  // for a turn. OnUpdate calls it once a second, but not at the own seat.
  void UpdateTimes();
  virtual bool IsBuyinWaitShown() const { return true; }  // while the creator decides, in place of the stack
  // The mark on a player from whom the room demands chips, as a rule with the seconds left. None: no mark.
  virtual std::optional<std::string> ForcedBuyinText(int aiSeconds) const;

  virtual bool IsCountdownStatus() const { return false; }  // the player has to act
  virtual TurnTime GetTurnTime() const;
  void UpdateCountdownEffect();  // starts the ring round the head, which runs down by itself; or hides it

  const TableGame& miGame;
  const ThemeTables& miThemeTables = miGame.miThemeTables;
  int miSignPos = -1;       // the table's anchor at which the seat is drawn now, from 0
  std::int64_t miUuid = 0;  // 0: nobody

 private:
  void UpdateName();
  // By how many seconds the server's clock is ahead. The host tells much else with it: so read once a second.
  std::int64_t GetTimeDifference() const;
  void SetBuyInTime();  // takes the room's two times for a buy-in; where it names none, the last ones stay
  void UpdateCountdownText(const CountdownTime& aiTime);  // the turn's seconds
  void ShowVoice(bool aiIsShown);
  void StopFace();

  std::int64_t miTimesDrawnAt = -1;  // the second in which UpdateTimes last ran; -1: it is due
  int miApprovalSeconds = 150;       // so long the room's creator has to allow a purchase
  int miForcedSeconds = 300;         // so long a player without chips has to buy some
  mutable std::int64_t miDifference = 0, miDifferenceReadAt = -1;  // what GetTimeDifference has read, when
};

}  // namespace tableclient
