// The older rules page, which nothing opens. Its tabs: the hands, the rules document and the royalties.
#pragma once

#include <span>

#include "comm/dormant/calruledata.h"
#include "comm/rules/promptbasepag.h"

namespace tableclient {

class promptpag : public promptbasepag {
 public:
  using promptbasepag::promptbasepag;
  void Init() override;
  void AdaptResolution() override;
  void OnOpen(const EventData& aiData) override;
  bool FitView() override { return false; }
  void OnSelectBtnAtIndex(int aiIndex);  // 1 to 3
  void SetWebViewVisible(bool aiIsShown);

 private:
  struct Column {
    const char* miTitle;  // null: it goes on with the column before
    std::span<const calruledata::Line> miLines;
  };
  void FitPageView();
  void RemoveContents();
  stage::NodePtr CreateChildPag(std::initializer_list<stage::NodePtr> aiItems) const;
  stage::NodePtr CreateChildOfType() const;
  stage::NodePtr CreateChildOfBaserule();
  stage::NodePtr CreateChildOfCalrule() const;
  stage::NodePtr CreateCalruleNodeTop(const calruledata& aiData) const;
  stage::NodePtr CreateCalruleNodeMiddleAndBottom(const calruledata& aiData) const;
  stage::NodePtr CreateCalruleNode(const Column& aiLeft, const Column& aiRight) const;
  stage::Layout CreateCalruleCellNode() const;

  std::shared_ptr<stage::WebView> miWebView;  // none until the second tab is chosen
};

}  // namespace tableclient
