// The list of the cowboy table's bankers, with their stakes, their gains and how many hands they have held
// the bank. It is a tab of the dialog cowboyrushbankerpag, which is dormant: its button is hidden.
#pragma once

#include "cowboypoker/game/rushbanker/bankertab.h"

namespace tableclient::cowboy {

class cowboybankerlistpag final : public bankertab {
 public:
  using bankertab::bankertab;
  void Init() override;
  // Lists the bankers anew, for each answer that the dialog gets. True: the own user is one of them.
  bool OnUpdateBankerList(const TavorinCowBoy_pb::CowBoyGameRoomBankInfos& aiBank);

 private:
  stage::Layout SetBankerItemInfor(const TavorinCowBoy_pb::PlayerBankInfo& aiBanker, bool aiIsOwn) const;
};

}  // namespace tableclient::cowboy
