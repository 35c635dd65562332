// What a game's info cards and its editor of aliases and tags differ in.
#pragma once

#include <cstdint>
#include <optional>

namespace tableclient {

struct InfoCardTerms {
  // How many milliseconds the ID is held before it is copied; none: it can't be.
  std::optional<std::int64_t> miOtherHoldTime = {};
  std::optional<std::int64_t> miOwnHoldTime = {};
  std::optional<std::int64_t> miFaceItemTime = {};  // between two throws: given as 0 or none
  bool miHasHeadFrame = true;
  bool miHonoursKickRight = false;            // those whom the host lets kick get the creator's buttons too
  bool miStandUpWaits = true;                 // false: its button looks enabled before the record has come
  std::optional<int> miUnsavedTagEvent = {};  // dormant, unheard: the closing editor sends it
};

}  // namespace tableclient
