// The pineapple table: the own seat in the middle, and one or two others above it.
#pragma once

#include "comm/table/mainscenepag.h"
#include "pofcpoker/game/gamedeskpofc.h"

namespace tableclient {

class pofcmainscenepag final : public mainscenepag {
 public:
  explicit pofcmainscenepag(gamedeskbase& aiDesk)
      : mainscenepag(aiDesk),
        miGameRoom(*static_cast<gamedeskpofc&>(aiDesk).GetGameRoom()),
        miMaxUserNums(miGameRoom.GetMaxUserNum()) {}
  void Init() override;

 private:
  std::span<const Place> GetPlaces() const override;
  SeatLayer GetSeatLayer() const override;
  std::span<const DeskPos> GetDeskPosData() const override;
  std::span<const int> GetTurnOrder() const override;
  std::unique_ptr<seatcontainer> CreateSeat(int aiPos) override;
  void OnInitText() override;
  std::string GetDeskDataNode() const override { return OfTableSize("gamedeskdatanode"); }
  void PrintDeskData() override;
  void ShowStartButtons(bool aiIsShown) override;
  void OnShareButton() override;

  std::string OfTableSize(const std::string& aiNode) const {
    return aiNode + (miMaxUserNums == 2 ? "2" : "3");
  }
  bool IsQuickRoom() const { return miGameRoom.GetCreateRoomType() == TavorinCommon_pb::QUICK_GAME_ROOM; }
  void PrintRules();
  void PrintLimits();
  void UpdateGamelogoVisible(const EventData&);

  gameroompofc& miGameRoom;
  const int miMaxUserNums;  // 0: the room can't be shown, and has no seats here
};

}  // namespace tableclient
