// The hand review of a table with seats: one finished hand at a time, a row for each player. The player steps
// through the room's hands, keeps one as a favourite, or shares it. A game orders and fills the rows.
#pragma once

#include <optional>
#include <vector>

#include "comm/records/reviewrow.h"
#include "comm/records/reviewstar.h"
#include "comm/records/sidepag.h"
#include "stage/controls.h"

namespace tableclient {

struct ReviewTerms {
  int miResultEvent;  // that brings the answer
  int miShareType;    // as the host numbers what can be shared
};

class reviewmainpag : public sidepag {
 public:
  reviewmainpag(gamedeskbase& aiDesk, ReviewTerms aiTerms) : sidepag(aiDesk), miTerms(aiTerms) {}
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // on the last hand, which the data name
  void OnUpdate(float aiSeconds) override;
  void AdaptResolution() override;
  bool FitView() override;

 protected:
  // An answer came: the game calls BeginHand, then AddRow for each player, in the order that it shows.
  virtual void OnUpdateAllUI(const EventData& aiData) = 0;
  bool BeginHand(std::int64_t aiHand);  // false: the player has gone on to another hand
  // Gives the layout that the game fills, until the next row; null: the room has no more seats.
  const stage::Layout* AddRow(std::int64_t aiUuid, bool aiIsDealer);

 private:
  // A button that takes no second tap for a moment.
  struct Guarded {
    stage::Button* miButton = nullptr;
    std::optional<std::int64_t> miBeginTime = {};
  };
  struct Press {
    std::int64_t miStartTime;
    bool miIsNext;
    bool miIsTouched = false;  // it has jumped to the first hand or the last
  };

  std::optional<SlideWay> GetSlide() const override;
  void SetCurHandid(std::int64_t aiHand);
  void GoToHand(std::int64_t aiHand);
  void DropOtherRows();
  void OnReconnectUpdate(const EventData&);
  void UpdateHandNumText();  // and the buttons beside it
  void OnArrow(bool aiIsNext, stage::Touch aiPhase);
  void AddWidgetClickInterval(Guarded& aiGuarded);  // the moment begins
  void UpdateWidgetClickInterval();                 // every frame: ends those that are over

  void OnCollectionSuccess(const EventData&) { miStar.UpdateCollectionData(); }
  void OnShareButton();

  reviewrow* GetChildNodeByUuid(std::int64_t aiUuid);
  void OnUpdateBillUserBaseInfo(const ChangedUser& aiUser);
  void OnUpdateHeadImg(const ChangedUser& aiUser);

  const ReviewTerms miTerms;
  stage::ListView* miListView = nullptr;
  Guarded miPrevious, miNext, miShare;
  reviewstar miStar{miGameRoom, miPagObj};
  std::int64_t miCurHandid = 0;  // from 1; 0 while no hand has ended
  std::int64_t miMaxHandid = 0;
  std::int64_t miRowsHandid = 0;  // whose rows are shown; 0: none
  std::optional<Press> miLongTouchData;
  std::vector<reviewrow> miPokerUserInfoChildPagList;  // as many as were ever needed
};

}  // namespace tableclient
