// The Caribbean stud table: the dealer, up to five players, and between them the chip piles and the jackpot.
#pragma once

#include "comm/table/mainscenepag.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "crbpoker/game/mainscene/chippiles.h"
#include "crbpoker/game/mainscene/jackpotbanner.h"

namespace tableclient {

class crbmainscenepag final : public mainscenepag {
 public:
  // The room is kept as a reference, so the desk must be a gamedeskcrb whose Init has already made
  // the room.
  explicit crbmainscenepag(gamedeskbase& aiDesk)
      : mainscenepag(aiDesk), miGameRoom(*static_cast<gamedeskcrb&>(aiDesk).GetGameRoom()) {}
  void Init() override;
  void OnUpdate(float aiSeconds) override;

 private:
  std::span<const Place> GetPlaces() const override;
  SeatLayer GetSeatLayer() const override {
    return {.miRoot = "posrootnode", .miPlayers = "posnodeplayer", .miAnchor = "posnode"};
  }
  std::span<const DeskPos> GetDeskPosData() const override;
  std::span<const int> GetTurnOrder() const override;
  std::unique_ptr<seatcontainer> CreateSeat(int aiPos) override;
  void OnInitText() override;
  void AdaptResolution() override;
  void UpdateDeskData() override;
  void PrintDeskData() override;
  void ShowWaitingTip();

  // Clears the piles only if the room is waiting; in any other state the chips stay.
  void OnRoomUpdate(const EventData&);
  void OnBetChipAction(const crb::BetChip& aiBet);
  void OnRemoveBetChipAction(const crb::GameOver& aiOver);
  // Only queues the line. OnUpdate starts it once the line before it has scrolled through.
  void OnShowJackPotWinner(const crb::WinJackpot& aiWinners) { miJackpotBanner.AddWinners(aiWinners); }
  void OnReconnectUpdate(const EventData&);

  // Divides without rounding: in a credit room 1250 gives 12 and 99 gives 0. Other rooms get the
  // amount unchanged.
  std::int64_t WholeChips(std::int64_t aiAmount) const;
  // Empty if no player's seat has this user; OnBetChipAction then logs it and lets no chips fly.
  std::optional<stage::Vec2> GetChipStart(std::int64_t aiUuid) const;

  gameroomcrb& miGameRoom;
  // Piles and banner both keep a reference to miPagObj, so they must not outlive this page.
  crb::chippiles miChipPiles{miPagObj};
  crb::jackpotbanner miJackpotBanner{miPagObj};
};

}  // namespace tableclient
