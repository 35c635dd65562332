// The own card: head, name, ID and balances.
#pragma once

#include "comm/infocard/infocardpag.h"

class otherinfoselfpag final : public infocardpag {
 public:
  otherinfoselfpag(gamedeskbase& aiDesk, const InfoCardTerms& aiTerms) : infocardpag(aiDesk, aiTerms) {
    miZOrder = 200;
  }
  void Init() override;

 private:
  void ShowWaiting(const UserCard& aiCard) override;
  void ShowAnswer(const InfoPagUser&) override { ShowUser(GetRecord()->strnick(), GetRecord()->igender()); }
  void ShowUser(std::string_view aiName, int aiGender);
  void ShowNobody();
};
