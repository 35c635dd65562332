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
  std::span<const Place> GetPlaces() const override;         // of the room's data, the logo and the like
  SeatLayer GetSeatLayer() const override;                   // the names of the nodes that hold the seats
  std::span<const DeskPos> GetDeskPosData() const override;  // of the seats' anchors, in percent
  std::span<const int> GetTurnOrder() const override;        // the anchors between which the seats turn
  std::unique_ptr<seatcontainer> CreateSeat(int aiPos) override;
  void OnInitText() override;
  std::string GetDeskDataNode() const override { return OfTableSize("gamedeskdatanode"); }
  void PrintDeskData() override;  // the room's data, line by line on the cloth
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
  const int miMaxUserNums;  // 2 or 3; 0 for a room of another size, which gets no seats
};

}  // namespace tableclient
