// The menu bar of a table: a layer that lets touches through, with the table's buttons at its edges. It lies
// over what blocks the table: over a pause all buttons work, over a dialog only that of the in-table menu.
#pragma once

#include <map>
#include <memory>
#include <span>

#include "comm/menu/menubutton.h"
#include "comm/screen/blocking.h"
#include "devicesizes.h"

namespace tableclient {

class mainmenupag : public tablepag {
 public:
  enum ALL_MENU_KEY_LIST : int {  // given; there is no 5
    Microphone = 1,
    Operation = 2,
    Review = 3,
    Note = 4,
    Bullet = 6,
    TrendMap = 7
  };

  explicit mainmenupag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = MenuBarBelow; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnExit() override;
  void OnUpdate(float aiSeconds) override;
  void AdaptResolutionNormal() { PlaceButtons(false); }
  void AdaptResolution() override { PlaceButtons(true); }  // on phones with a notch, after Init
  bool FitView() override;

  menubutton* GetButtonPagByType(int aiKey) const;  // null: the bar has no such button

 protected:
  // How far a button is from the left edge and from the upper or lower one, as shares of the screen.
  struct Place {
    std::string_view miNode;
    double miLeft;
    PHONE_DIRECTION_CONSTRAINT miEdge;
    double miFromEdge;
  };
  virtual std::span<const Place> GetPlaces(bool aiIsNotched) const;
  template <class Button, class... Terms>
  void AddButton(ALL_MENU_KEY_LIST aiKey, std::string_view aiNode, const Terms&... aiTerms) {
    TakeButton(aiKey, aiNode, std::make_unique<Button>(miGameDesk, aiTerms...));
  }
  virtual void AddButtonPagByGameType() = 0;  // adds the game's buttons, as the bar is built

 private:
  void PlaceButtons(bool aiIsNotched);
  void TakeButton(ALL_MENU_KEY_LIST aiKey, std::string_view aiNode, std::unique_ptr<menubutton> aiButton);
  void OnChangeSoundState(const EventData&);
  void OnSetZOrder(const DeskZOrder& aiOrder);
  void OnChangeMenuTouchState(const MenuTouch& aiTouch);
  void SetZOrder(int aiZOrder);
  void EnableButtons(bool aiIsEnabled);

  std::map<int, std::unique_ptr<menubutton>> miNormalDataList;  // by their keys
};

}  // namespace tableclient
