// Amounts and hand types as the tables show them. numbertexts.h says which amount has which text.
#pragma once

#include <optional>

#include "comm/theme/themetables.h"

namespace tableclient {

std::string ConvertSocreToString(std::optional<double> aiScore);  // "+12.3K", but "-12345"; 0 or none: "+0"
// The name of a hand type; 0 has none.
std::string ConvertTypeToString(const ThemeTables& aiThemeTables, int aiType);
std::string HundredthsText(std::int64_t aiHundredths);     // exact: "12", "12.5", "-0.05"
std::string FormatNumberThousands(std::int64_t aiNumber);  // "1,234,567"

}  // namespace tableclient
