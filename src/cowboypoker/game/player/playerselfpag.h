// The own seat, along the cowboy table's lower edge: a button to join, or the own head and the bet panel.
#pragma once

#include "cowboypoker/game/drawing/heads.h"
#include "cowboypoker/game/player/playerselfoperatepag.h"

namespace tableclient::cowboy {

class playerselfpag : public cowboypag {
 public:
  playerselfpag(const Table& aiTable, const TableFit& aiFit);

  playerselfoperatepag& GetOperatePag() { return miOperatePag; }
  stage::Node& GetHeadNode() const { return *miHeadNode; }
  void SetPlayerUuid(std::int64_t aiUuid);               // always the own user
  std::int64_t GetPlayerUuid() const { return miUuid; }  // dormant

  void UpdateSelfGameState();  // draws everything anew
  void Update();               // in every frame: opens or closes what can be tapped
  void OnRefreshAfterBetSuccess() { miOperatePag.OnRefreshAfterBetSuccess(); }  // dormant
  // On the own head: the badge of who wins most often, or else has bet most; a hand's win; a streak of wins.
  void UpdateMySelfShensuanziOrDafuhao();
  void ShowMyWinChipsAnimation(std::int64_t aiAmount);
  void ClearMyWinChipsAnimation() { miPagObj.get("winnode").setVisible(false); }
  void ShowContinousWinAnimation(int aiCount);
  void ClearContinousWinAnimation();
  void KeepStreak(const playerselfpag& aiFormer);  // of the former scene, when the window has changed

 private:
  void Arrange(const TableFit& aiFit);
  bool IsFull() const { return miGameRoom.GetJoinPlayersNum() >= miGameRoom.GetMaxJoinPlayersNum(); }
  void SetBasicShowUI();   // head, name and stack
  void UpdateNodeState();  // shows the button to join, or the head and the panel
  void ShowJoinTitle();
  void OnJoinButton();
  void OnUserState(const EventData&) { UpdateSelfGameState(); }
  void ShowStack();  // without a win that the table hasn't paid out yet
  void OnUpdateBuyinStack(const EventData&) { ShowStack(); }
  void OnUpdateHeadImg(const ChangedUser& aiUser) { miSelfHeadNode->OnUpdateHeadImg(aiUser.miUuid); }

  const Table& miTable;
  playerselfoperatepag miOperatePag;
  std::int64_t miUuid = 0;
  stage::Node* miHeadNode = nullptr;
  stage::Node* miContinousWinNode = nullptr;
  stage::Button* miJoinButton = nullptr;
  std::optional<HeadPicture> miSelfHeadNode;
  int miCurrentWinNum = -1;  // the last streak shown. Given: the same number doesn't slide in again
};

}  // namespace tableclient::cowboy
