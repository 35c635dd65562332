// The hand review of pineapple: everybody's board, discards and points, the own player last. The base,
// reviewmainpag, has the frame with the arrows to other hands, and asks the server for the hand.
#pragma once

#include "comm/records/reviewmainpag.h"
#include "proto/TavorinHttp.pb.h"

namespace tableclient {

class pofcreviewmainpag final : public reviewmainpag {
 public:
  explicit pofcreviewmainpag(gamedeskbase& aiDesk);

 private:
  using Hand = TavorinHttp_pb::PokerOfcHandResult;
  using Record = TavorinHttp_pb::PokerOfcResultUserInfo;

  void OnUpdateAllUI(const EventData& aiData) override;
  std::vector<const Record*> SortPlayersList(const Hand& aiHand) const;
  void UpdateChildUI(const stage::Layout& aiRow, const Record& aiRecord) const;
  void SetFantastyNode(const stage::Layout& aiRow, int aiCount) const;  // of fantasy hands in a row
  void SetUserHandAndFoldCard(const stage::Layout& aiRow, const Record& aiRecord) const;
  void SetUserWinAndTypeText(const stage::Layout& aiRow, const Record& aiRecord) const;
};

}  // namespace tableclient
