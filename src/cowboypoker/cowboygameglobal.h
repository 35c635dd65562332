// What every part of the cowboy game looks up: its tables, its orientation, and a few texts and times.
#pragma once

#include "comm/screen/countdown.h"
#include "comm/theme/themetables.h"
#include "stage/layout.h"

namespace tableclient {

inline const ThemeTables CowboyThemeTables("cowboypoker/theme", "cowboy_", ThemeTables::Reach::Few);

namespace cowboy {

bool GetCowBoyIsLandscape();                    // as the table lies now
void SetCowBoyIsLandscape(bool aiIsLandscape);  // turns nothing: the hub opens the next table so
// The portrait module is the one that the theme tables name for the player's language. All languages share
// the landscape layout, which is named by its place in uiscrp/chinese/.
stage::Layout LoadTurnedLayout(const std::string& aiPortraitModule, const std::string& aiLandscapeName,
                               const stage::CallbackProvider& aiProvider = {});

// The picture behind the table, in the two colours that the player chooses from.
enum class Backdrop { Green, Red };
Backdrop GetBackdrop();
void SetBackdrop(Backdrop aiBackdrop);
std::string GetBackdropFile(Backdrop aiBackdrop);  // for the table as it is turned now

bool IsChinese();                                                            // in either script
std::string ConvertSocreToString(std::optional<std::int64_t> aiHundredths);  // "+2.5"; none: "+0"
CountdownTime GetSurplusAndAllTime(const TurnTime& aiTurn);                  // with fractions of a second

// Dormant: texts by their characters, not their bytes.
std::size_t utf8_len(std::string_view aiText);
std::string_view utf8_sub(std::string_view aiText, std::size_t aiCharacters);  // the first ones
// Shows the text, or as much of it as is allowed with "..." behind it.
void setLabelTextLimit(stage::Text& aiLabel, std::string_view aiText, std::size_t aiMostCharacters,
                       std::optional<float> aiMostWidth = {});

}  // namespace cowboy
}  // namespace tableclient
