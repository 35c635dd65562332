// Dormant, as its dialog is: the tab of the bankers, with their stakes, their gains and their time in office.
#pragma once

#include "cowboypoker/game/rushbanker/bankertab.h"

namespace tableclient::cowboy {

class cowboybankerlistpag final : public bankertab {
 public:
  using bankertab::bankertab;
  void Init() override;
  bool OnUpdateBankerList(const TavorinCowBoy_pb::CowBoyGameRoomBankInfos& aiBank);  // is the own user one?

 private:
  stage::Layout SetBankerItemInfor(const TavorinCowBoy_pb::PlayerBankInfo& aiBanker, bool aiIsOwn) const;
};

}  // namespace tableclient::cowboy
