// The own card, which a tap on the own head opens: name, ID, balances, a replay of the own voice message.
#pragma once

#include "comm/infocard/infocardpag.h"

namespace tableclient {

class otherinfoselfpag final : public infocardpag {
 public:
  otherinfoselfpag(gamedeskbase& aiDesk, const InfoCardTerms& aiTerms) : infocardpag(aiDesk, aiTerms) {
    miZOrder = 200;
  }
  void Init() override;

 private:
  void OnInitNoDataUI(const UserCard& aiCard) override;   // as the card opens
  void OnUpdateChildrenUI(const InfoPagUser&) override {  // the server's record has come, or news of the user
    OnUpdataDataInfo(GetRecord()->strnick(), GetRecord()->igender());
  }
  void OnUpdataDataInfo(std::string_view aiName, int aiGender);  // fills all but the head
  void ShowUnknown();  // given: dashes for the balances, too, though they are known; the ID stays as it was
};

}  // namespace tableclient
