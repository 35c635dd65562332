// The table of a game with seats: the cloth with the room's data printed on it, the seats, which turn until
// the own one is at the bottom, and what the players throw. It asks for the pause and wait screens.
#pragma once

#include <initializer_list>
#include <span>
#include <string_view>

#include "comm/table/seatcontainer.h"
#include "comm/table/signaltimepag.h"

namespace tableclient {

class mainscenepag : public tablepag {
 public:
  using tablepag::tablepag;
  void Init() override;
  bool IsCacheUi() const override { return false; }
  void OnClose() override;
  void OnExit() override;
  void OnUpdate(float aiSeconds) override;
  void AdaptResolution() override;
  bool FitView() override;

 protected:
  // A point of what notch and home bar leave of the screen, in percent from the lower left.
  struct DeskPos {
    double leftPercent;
    double downPercent;
  };
  struct Place {
    std::string_view miNode;
    DeskPos miPos;
  };
  // Names in the layout. The root stands in the middle of the screen. In it hangs the players' node, which
  // holds the seats and their anchors; those have this name and a number from 1 on.
  struct SeatLayer {
    std::string miRoot;
    std::string miPlayers;
    std::string miAnchor;
  };

  virtual std::span<const Place> GetPlaces() const = 0;
  virtual SeatLayer GetSeatLayer() const = 0;
  virtual std::span<const DeskPos> GetDeskPosData() const = 0;  // of the seats' anchors
  // The anchors between which the seats turn, the own seat's first. Empty as long as there are no seats.
  virtual std::span<const int> GetTurnOrder() const = 0;
  virtual std::unique_ptr<seatcontainer> CreateSeat(int aiPos) = 0;
  virtual void PrintDeskData() = 0;  // line by line

  virtual void OnInitText();  // and the pictures with words; the layout is there, the seats are not
  virtual void UpdateDeskData();
  virtual std::string GetDeskDataNode() const { return "gamedeskdatanode"; }
  struct Words {
    std::string_view miText;
    std::string_view miFont = {};
  };
  void PrintLine(std::initializer_list<Words> aiLine);
  void PrintLine(std::string_view aiText, std::string_view aiFont = {}) {
    PrintLine({Words{aiText, aiFont}});
  }
  virtual void ShowStartButtons(bool aiIsShown);
  virtual void OnShareButton() {}  // where a game has one beside the start button

  stage::Node& Anchor(int aiAnchor) const;  // counted from 0, as a seat's GetSignPos() and the room's list
  // In the order of the room's list.
  const std::vector<std::unique_ptr<seatcontainer>>& GetSeats() const { return miSeats; }

 private:
  void OnInitThemeInfo();
  void CreatePlayerNode();
  void MoveSeat(seatcontainer& aiSeat, int aiAnchor, bool aiIsAtOnce);
  void UpdatePosFly(bool aiIsAtOnce);
  void OnStartButton();
  void OnBuyinControl(const char* aiText);
  void OnUpdateUseItem();
  void OnPlayItemAnimation(const PaidItem& aiItem);

  void OnEnterGameRoom(const EventData&);
  void OnSitdownUpdate(const EventData&) { UpdatePosFly(false); }
  void OnUpdateGameTheme(const EventData&);
  void OnUpdateBuyinControlEnable(const EventData&);
  void OnBuyinControlDisable(const EventData&);
  void OnUpdateWaitPagPausePag(const EventData&);
  void StandPlayerPlayAudio(const VoiceMessage& aiVoice);
  void StandPlayerFinishAudio(const EventData&) { miPagObj.get("othervoicenode").setVisible(false); }

  signaltimepag miSignalTimePag{miGameDesk};
  std::vector<std::unique_ptr<seatcontainer>> miSeats;
  int miLines = 0;  // printed on the cloth
};

}  // namespace tableclient
