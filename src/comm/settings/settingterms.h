// What a game's settings dialog differs in.
#pragma once

#include <cstddef>
#include <optional>

namespace tableclient {

struct SettingTerms {
  std::optional<std::size_t> miTitleBytes = {};  // both titles together; beyond it some shrink; none: never
  bool miLocksApprovalOnCredit = true;           // the creator of a credit room can't switch the approval
  bool miInvites = true;                         // the creator can call friends to the free seats
};

}  // namespace tableclient
