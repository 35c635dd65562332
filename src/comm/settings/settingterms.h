// What a game's settings dialog differs in.
#pragma once

#include <cstddef>
#include <optional>

namespace tableclient {

struct SettingTerms {
  // The most bytes that the titles of both tabs may have together before they shrink; none: no limit.
  std::optional<std::size_t> miTitleBytes = {};
  bool miLocksApprovalOnCredit = true;  // the creator of a credit room can't switch the approval of buy-ins
  bool miInvites = true;                // the creator can call friends to the free seats
};

}  // namespace tableclient
