// The older rules page, with three tabs: the hands, the rules document and the royalties. No table opens it.
#pragma once

#include <span>

#include "comm/prompt/calruledata.h"
#include "comm/prompt/promptbasepag.h"

class promptpag : public promptbasepag {
 public:
  using promptbasepag::promptbasepag;
  void Init() override;
  void AdaptResolution() override;
  void OnOpen(const EventData& aiData) override;
  void OnSelectBtnAtIndex(int aiIndex);  // 1 to 3

 private:
  struct Column {
    const char* miTitle;  // null: it goes on with the column before
    std::span<const calruledata::Line> miLines;
  };
  void OnSlidOut() override { RemoveContents(); }
  void RemoveContents();
  stage::NodePtr CreateChildPag(int aiIndex) const;
  stage::NodePtr CreateChildOfType() const;
  stage::NodePtr CreateCalruleNode(const Column& aiLeft, const Column& aiRight) const;
};
