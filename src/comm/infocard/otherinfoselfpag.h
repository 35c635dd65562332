// The own card: head, name, ID, balances, and a button that plays the own voice message again.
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
  void OnUpdateChildrenUI(const InfoPagUser&) override {  // the record has come
    OnUpdataDataInfo(GetRecord()->strnick(), GetRecord()->igender());
  }
  void OnUpdataDataInfo(std::string_view aiName, int aiGender);
  void ShowNobody();  // who is neither listed nor seated; given: dashes for the own balances, too
};

}  // namespace tableclient
