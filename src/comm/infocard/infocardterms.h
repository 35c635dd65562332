// What a game's info cards and its editor of aliases and tags differ in.
#pragma once

#include <cstdint>
#include <optional>

namespace tableclient {

struct InfoCardTerms {
  // How many milliseconds a press on the ID lasts until that is copied; none: it can't be.
  std::optional<std::int64_t> miOtherHoldTime = {};  // on another player's card
  std::optional<std::int64_t> miOwnHoldTime = {};    // on the own one
  std::optional<std::int64_t> miFaceItemTime = {};   // milliseconds between thrown items; no game waits
  bool miHasHeadFrame = true;       // round the head; only the dormant cards of the cowboy game have none
  bool miHonoursKickRight = false;  // those whom the host lets kick get the creator's buttons too
  bool miStandUpWaits = true;  // "Stand up" is grey, not just without effect, until the user's record comes
  std::optional<int> miUnsavedTagEvent = {};  // dormant: the editor sends it as it closes, but nobody listens
};

}  // namespace tableclient
