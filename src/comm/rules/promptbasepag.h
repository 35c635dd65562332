// What the rules pages share: a panel that comes down at the left edge, and closes at a tap beside it.
#pragma once

#include "comm/screen/tablepag.h"
#include "stage/controls.h"

namespace tableclient {

// What a game's rules pages differ in.
struct PromptTerms {
  // Whose layouts, rules and events; null: the desk's game. Given: the cowboy table has Caribbean stud's.
  const TableGame* miGame = nullptr;
  bool miMakesWay = false;  // dormant events may hide or close the page
  float miShiftOnP20 = 0;   // given: how far to the right the panel stands on a Huawei P20
};

class promptbasepag : public tablepag {
 public:
  promptbasepag(gamedeskbase& aiDesk, const PromptTerms& aiTerms)
      : tablepag(aiDesk), miTerms(aiTerms), miGame(aiTerms.miGame ? *aiTerms.miGame : miGameDesk.GetGame()) {}
  void OnOpen(const EventData& aiData) override;

 protected:
  void Build(std::string_view aiLayout, Callbacks aiCallbacks = {});
  std::shared_ptr<stage::WebView> CreateWebView(stage::Size aiSize) const;  // with the rules document

  const PromptTerms miTerms;
  const TableGame& miGame;

 private:
  std::optional<SlideWay> GetSlide() const override;
  void OnHideVisible(const ShowOrHide& aiShow);
};

}  // namespace tableclient
