// The hand review of a table with seats, opened from the menu bar: one finished hand, a row for each player.
// Arrows lead to the room's other hands. A hand can be shared, or kept as a favourite. A game fills the rows.
#pragma once

#include "comm/records/reviewrow.h"
#include "comm/records/reviewstar.h"
#include "comm/records/sidepag.h"
#include "stage/controls.h"

namespace tableclient {

struct ReviewTerms {
  int miResultEvent;  // the event that brings a hand, as the server has answered
  int miShareType;    // the host's number for a shared hand of this game
};

class reviewmainpag : public sidepag {
 public:
  reviewmainpag(gamedeskbase& aiDesk, ReviewTerms aiTerms) : sidepag(aiDesk), miTerms(aiTerms) {}
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // shows the last finished hand, whose number is in aiData
  void OnUpdate(float aiSeconds) override;
  void AdaptResolution() override;
  bool FitView() override;

 protected:
  // The server has sent a hand. The game calls BeginHand, then AddRow for each player, from the top down.
  virtual void OnUpdateAllUI(const EventData& aiData) = 0;
  bool BeginHand(std::int64_t aiHand);  // false: the player has gone on to another hand, so nothing is shown
  // Gives the row's layout, for the game to fill in cards and results; null: the room has no more seats.
  const stage::Layout* AddRow(std::int64_t aiUuid, bool aiIsDealer);

 private:
  // A button that takes no second tap for a moment.
  struct Guarded {
    stage::Button* miButton = nullptr;
    std::optional<std::int64_t> miBeginTime = {};
  };
  struct Press {  // a finger that lies on an arrow
    std::int64_t miStartTime;
    bool miIsNext;
    bool miIsTouched = false;  // for a second: so it has jumped to the first hand or the last
  };

  std::optional<SlideWay> GetSlide() const override;
  void SetCurHandid(std::int64_t aiHand);
  void GoToHand(std::int64_t aiHand);
  void DropOtherRows();
  void OnReconnectUpdate(const EventData&);
  void UpdateHandNumText();  // and the buttons beside it
  void OnArrow(bool aiIsNext, stage::Touch aiPhase);
  void AddWidgetClickInterval(Guarded& aiGuarded);  // the moment without taps begins
  void UpdateWidgetClickInterval();                 // in every frame: ends the moments that are over

  void OnCollectionSuccess(const EventData&) { miStar.UpdateCollectionData(); }
  void OnShareButton();

  reviewrow* GetChildNodeByUuid(std::int64_t aiUuid);
  void OnUpdateBillUserBaseInfo(const ChangedUser& aiUser);
  void OnUpdateHeadImg(const ChangedUser& aiUser);

  const ReviewTerms miTerms;
  stage::ListView* miListView = nullptr;
  Guarded miPrevious, miNext, miShare;
  reviewstar miStar{miGameRoom, miPagObj};
  std::int64_t miCurHandid = 0;   // the hand that the player wants to see, from 1; 0 while no hand has ended
  std::int64_t miMaxHandid = 0;   // the last one that had ended as the review opened
  std::int64_t miRowsHandid = 0;  // the hand whose rows are shown; 0: none
  std::optional<Press> miLongTouchData;
  std::vector<reviewrow> miPokerUserInfoChildPagList;  // all rows made so far: the next hand uses them again
};

}  // namespace tableclient
