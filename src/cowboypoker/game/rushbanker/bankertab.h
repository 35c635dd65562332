// Dormant, as the dialog is: a tab of the rush for banker, which is hidden until its first list comes.
#pragma once

#include <initializer_list>

#include "cowboypoker/cowboypag.h"

namespace tableclient::cowboy {

class bankertab : public cowboypag {
 public:
  using cowboypag::cowboypag;

 protected:
  // With the arrow and in yellow for the own user, otherwise in white.
  stage::Layout MakeRow(const std::string& aiModule, bool aiIsOwn,
                        std::initializer_list<const char*> aiTexts) const;
  void ShowRows(const std::vector<stage::Layout>& aiRows, std::string_view aiCountText,
                std::string_view aiCountKey) const;  // the key's text and their number go into aiCountText
};

}  // namespace tableclient::cowboy
