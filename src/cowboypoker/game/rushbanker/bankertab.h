// Dormant: a tab of cowboyrushbankerpag, the queue or the bankers. Hidden until its first list comes.
#pragma once

#include <initializer_list>

#include "cowboypoker/cowboypag.h"

namespace tableclient::cowboy {

class bankertab : public cowboypag {
 public:
  using cowboypag::cowboypag;

 protected:
  // The own user's row has an arrow, and its texts (aiTexts, by name) are yellow; all others' are white.
  stage::Layout MakeRow(const std::string& aiModule, bool aiIsOwn,
                        std::initializer_list<const char*> aiTexts) const;
  void ShowRows(const std::vector<stage::Layout>& aiRows, std::string_view aiCountText,
                std::string_view aiCountKey) const;  // writes "Waiting: 2" into the text aiCountText
};

}  // namespace tableclient::cowboy
