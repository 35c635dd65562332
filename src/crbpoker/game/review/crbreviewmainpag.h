// The hand review of Caribbean stud: everybody's five cards, stakes and result, the dealer first.
#pragma once

#include "comm/records/reviewmainpag.h"
#include "proto/TavorinHttp.pb.h"

namespace tableclient {

class crbreviewmainpag final : public reviewmainpag {
 public:
  explicit crbreviewmainpag(gamedeskbase& aiDesk);
  static void SendProtocalPokerResultByHandID(const gameroombase& aiRoom, std::int64_t aiHand);

 private:
  using Hand = TavorinHttp_pb::PokerCrbHandResult;
  using Record = TavorinHttp_pb::PokerCrbResultUserInfo;

  // Fills one row per record in the order of SortPlayersList, and stops when the rows run out.
  void OnUpdateAllUI(const EventData& aiData) override;
  // The pointers lead into aiHand, which must outlive them.
  std::vector<const Record*> SortPlayersList(const Hand& aiHand) const;
  void UpdateChildUI(const stage::Layout& aiRow, const Record& aiRecord, int aiDealerShowCard) const;
  void SetUserHandAndFoldCard(const stage::Layout& aiRow, const Record& aiRecord, int aiDealerShowCard) const;
  // The jackpot text shows lwinpotnum less the side bet: with 500 won on a bet of 100 it is 400,
  // with nothing won -100, before InChips.
  void SetUserWinAndTypeText(const stage::Layout& aiRow, const Record& aiRecord) const;
  void ShowBetDetailInfo(const stage::Layout& aiRow, const Record& aiRecord) const;
};

}  // namespace tableclient
