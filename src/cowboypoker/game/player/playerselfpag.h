// The own seat, along the table's lower edge: a button to join, or the own head beside the bet panel.
#pragma once

#include "cowboypoker/game/drawing/heads.h"
#include "cowboypoker/game/player/playerselfoperatepag.h"

namespace cowboy {

class playerselfpag : public cowboypag {
 public:
  playerselfpag(const Table& aiTable, const TableFit& aiFit);

  playerselfoperatepag& GetOperatePag() { return miOperatePag; }
  stage::Vec2 HeadPoint() const { return miHeadNode->toScreen({}); }
  void UpdateSelfGameState();
  void UpdateMySelfShensuanziOrDafuhao();
  void ShowMyWinChipsAnimation(std::int64_t aiAmount);
  void ClearMyWinChipsAnimation() { miPagObj.get("winnode").setVisible(false); }
  void ShowContinousWinAnimation(int aiCount);
  void ClearContinousWinAnimation();

 private:
  void Arrange(const TableFit& aiFit);
  void UpdateNodeState();
  void OnJoinButton();
  void OnUserState(const EventData&) { UpdateSelfGameState(); }
  void OnUpdateBuyinStack(const EventData&);
  void OnUpdateHeadImg(const EventData& aiData);

  const Table& miTable;
  playerselfoperatepag miOperatePag;
  stage::Node* miHeadNode = nullptr;
  stage::Button* miJoinButton = nullptr;
  std::optional<HeadPicture> miPicture;
  int miCurrentWinNum = -1;  // the streak that was shown last
};

}  // namespace cowboy
