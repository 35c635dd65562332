// Stud's sounds and pineapple's (POFC_). The cowboy table's are in its theme, thrown items' in their data.
#pragma once

namespace tableclient {

inline constexpr const char* SOUND_FILE_KEY_CHIPS_TO_POT = "audio/chips_to_pot.wav";
inline constexpr const char* SOUND_FILE_KEY_CHIPS_TO_TABLE = "audio/chips_to_table.wav";
inline constexpr const char* SOUND_FILE_KEY_CARD_TURNING = "audio/card_turning.wav";
inline constexpr const char* SOUND_FILE_KEY_TIMEOUT = "audio/timeout.wav";
inline constexpr const char* SOUND_FILE_KEY_PFOLD = "audio/fold.wav";
inline constexpr const char* POFC_SOUND_FILE_KEY_DEAL_CARD = "audio/pofc_deal_card.wav";  // at stud too
inline constexpr const char* POFC_SOUND_FILE_KEY_FLIP_CARD = "audio/pofc_flip_card.wav";
inline constexpr const char* POFC_SOUND_FILE_KEY_CARD_BROKEN = "audio/pofc_card_broken.wav";
inline constexpr const char* POFC_SOUND_FILE_KEY_FANTASY = "audio/pofc_fantasy.wav";
inline constexpr const char* POFC_SOUND_FILE_KEY_TIMEOUT = "audio/pofc_timeout.wav";

}  // namespace tableclient
