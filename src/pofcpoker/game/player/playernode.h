// A taken seat of the pineapple table, whoever holds it.
#pragma once

#include "comm/table/seatnode.h"
#include "pofcpoker/game/data/playerdata.h"
#include "pofcpoker/game/gamedeskpofc.h"
#include "pofcpoker/pofceventdata.h"

namespace tableclient::pofc {

class playernode : public seatnode {
 public:
  playernode(gamedeskbase& aiDesk, playerdata& aiPlayerData);
  void SetPlayerRelativePos(int aiPos) { miRelativePos = aiPos; }  // the seat's number, to come back to it

  // The events that only this game's seats have.
  virtual void OnSwitchNormalAndFantasyAction(const EventData&) = 0;
  virtual void OnUpdateSelfNormalPreToPlacing(const EventData&) {}
  virtual void OnUpdateDelegateOrCancel(const EventData&) { UpdateDelegateImage(); }

  // What its boards ask of it. The betting id is the turn's, and goes out with the cards that are placed.
  std::int64_t GetPlayerUuid() const { return miUuid; }
  playerdata& GetPlayerData() const { return miPlayerData; }
  std::optional<int> GetUserState() const { return miGameRoom.GetUserGameStateByUuid(miUuid); }
  bool IsPlacing() const { return GetUserState() == TavorinOFC_pb::OFC_USER_GAME_STATE_PLACING; }
  bool IsInRound() const;        // the table is in one of the five rounds in which cards are placed
  bool HasCardsToPlace() const;  // in its turn, or while it waits for that
  bool IsFantasy() const { return miGameRoom.GetIsFantasyState(miUuid); }
  bool IsDelegated() const { return miGameRoom.GetUserIsDelegateByUuid(miUuid); }  // the server plays for him
  std::int64_t GetBettingId() const { return miGameRoom.GetUserBettingIdByUuid(miUuid).value_or(0); }
  TurnTime GetTurnTime() const override;
  void SetTotalScoreUI(std::optional<std::int64_t> aiPoints);  // a hand's points, and what they are worth

 protected:
  void CreateSeat(std::string_view aiLayout);
  void AddBoard(std::string_view aiAnchor, uibase& aiBoard);
  void UpdateDealImage() { Show({"dealimage"}, miGameRoom.GetUserIsDeal(miUuid)); }
  void UpdateDelegateImage() { Show({"delegateimage"}, IsDelegated()); }
  bool ChangesOwnFantasy(const SwitchFantasy* aiNews) const;  // the own user enters fantasy, or leaves it
  virtual void OnGameStartAction() = 0;  // dormant: the table is full, and its game begins

  gamedeskpofc& miGameDesk;  // the base's, as this game's own type
  gameroompofc& miGameRoom;  // likewise
  int miRelativePos = -1;

 private:
  void OnGameStart(const EventData&);

  playerdata& miPlayerData;  // the container's
};

}  // namespace tableclient::pofc
