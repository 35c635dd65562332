// A side seat of the landscape table: a user's head, chips and title, and for a moment what he has won.
#pragma once

#include "cowboypoker/cowboypag.h"
#include "cowboypoker/game/drawing/heads.h"

namespace tableclient::cowboy {

enum class Title { None, Dafuhao, Shensuanzi };  // the top bettor, the best predictor

class playerotherpag : public cowboypag {
 public:
  explicit playerotherpag(gamedeskbase& aiDesk);

  std::int64_t GetUuid() const { return miUuid; }  // 0 while it is empty
  void UpdateInfo(const TavorinCowBoy_pb::CowBoyUserGameInfoNet* aiUser, Title aiTitle = Title::None);
  void ShowWinChips(std::int64_t aiWinChips);

  stage::Node& GetHeadNode() const { return *miHeadNode; }                                 // dormant
  stage::Vec2 HeadPoint() const { return miHeadNode->parent()->toScreen(miOriginalPos); }  // when at rest
  void Shake(int aiTimes);  // once for each wave of coins; the waves of two bets fly at the same time
  void StopShaking();

 private:
  void NextShake();
  void OnUpdateHeadImg(const ChangedUser& aiUser) { miPicture->OnUpdateHeadImg(aiUser.miUuid); }

  std::int64_t miUuid = 0;
  std::optional<HeadPicture> miPicture;
  stage::Node* miHeadNode = nullptr;
  stage::Vec2 miOriginalPos;
  int miWaitingThrowCoinNum = 0;  // waves of coins that it has still to shake for
};

}  // namespace tableclient::cowboy
