// The hand review of the cowboy table: a past hand's cards, and the own bet and win on each bet area. The
// panel asks the server as it opens. The one answer holds all the past hands, and each hand is a page.
#pragma once

#include "comm/records/sidepag.h"
#include "cowboypoker/cowboyeventdata.h"

namespace tableclient {

class cowboyreviewmainpag final : public sidepag {
 public:
  using sidepag::sidepag;
  void Init() override;
  void AdaptResolution() override;
  void OnOpen(const EventData& aiData) override;
  bool FitView() override { return false; }  // a changed view gets a new panel, which takes over
  void TakeOver(uibase& aiFormer) override;

 private:
  using Hand = TavorinCowBoy_pb::CowBoyUpperBoardReview;

  std::optional<SlideWay> GetSlide() const override {
    return SlideWay{RIGHT_TOP_TO_LEFT, miPagObj.get("bg_Image").size().width};
  }
  void OnInitText();
  void AddRows();
  void OnRequestReviewHistory();
  void OnReconnectUpdate(const EventData&);
  void OnUpdateAllUI(const cowboy::Review& aiAnswer);
  int GetPageCount() const;
  void TurnTo(int aiPageNo);
  void UpdateOneHandInfo(const Hand& aiHand);

  std::vector<stage::Layout> miPokerItemInfoChildPagList;  // a row for each bet area
  std::int64_t miAskedHandId = 0;                          // up to which hand the last request asks
  std::int64_t miCurrentHandId = 0;  // up to which hand miHistoryData tells; 0: there is no answer yet
  cowboy::Review miHistoryData;
  int miCurPageNo = 0;  // the newest hand has the highest
};

}  // namespace tableclient
