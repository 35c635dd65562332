// What a game's settings dialog differs in.
#pragma once

#include <cstddef>
#include <optional>

namespace tableclient {

struct SettingTerms {
  // What the titles of the dialog's two tabs may take together; beyond it some shrink. None: any length.
  std::optional<std::size_t> miTitleBytes = {};
  bool miLocksApprovalOnCredit = true;  // the creator of a credit room can't switch the approval
  bool miInvites = true;                // the creator can call friends to the free seats
};

}  // namespace tableclient
