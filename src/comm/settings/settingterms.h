// What the games' settings dialogs (settingpag.h) differ in. Only the room's creator has a second tab there.
#pragma once

#include <cstddef>
#include <optional>

namespace tableclient {

struct SettingTerms {
  // The most bytes that the titles of both tabs may have together; none: no limit. Beyond that the second one
  // shrinks, or the dialog's only title for who has no tabs.
  std::optional<std::size_t> miTitleBytes = {};
  bool miLocksApprovalOnCredit = true;  // the creator of a credit room can't switch the approval of buy-ins
  bool miInvites = true;                // the creator can call friends to the free seats
};

}  // namespace tableclient
