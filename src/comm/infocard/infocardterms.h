// What a game's info cards and its editor of aliases and tags differ in.
#pragma once

#include <cstdint>
#include <optional>

namespace tableclient {

struct InfoCardTerms {
  // How many milliseconds a press on the ID lasts until that is copied; none: it can't be.
  std::optional<std::int64_t> miOtherHoldTime = {};  // on another player's card
  std::optional<std::int64_t> miOwnHoldTime = {};    // on the own one
  std::optional<std::int64_t> miFaceItemTime = {};   // milliseconds to wait between two thrown items
  bool miHasHeadFrame = true;
  bool miHonoursKickRight = false;  // those whom the host lets kick get the creator's buttons too
  bool miStandUpWaits = true;       // its button is grey until the record comes; false: it only ignores taps
  std::optional<int> miUnsavedTagEvent = {};  // dormant, unheard: the closing editor sends it
};

}  // namespace tableclient
