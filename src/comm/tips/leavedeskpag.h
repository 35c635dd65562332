// Tells the player that their seat is marked away, and offers to sit down again. It is opened with a
// Question, and stays until the answer to that closes it.
#pragma once

#include "comm/screen/tablepag.h"

class leavedeskpag final : public tablepag {
 public:
  explicit leavedeskpag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 18; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnExit() override;
  Blocking GetBlocking() const override { return Blocking::TableAndMenuBar; }

 private:
  void OnOkButton();

  std::function<void()> miFunCall;
  std::string miFromPag;
};
