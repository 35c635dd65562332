#include "comm/theme/tabletexts.h"

#include <cstdlib>

#include "numbertexts.h"

namespace tableclient {

std::string ConvertSocreToString(std::optional<double> aiScore) {
  if (!aiScore) return "+0";
  return (*aiScore >= 0 ? "+" : "") + Global_ConversionNumToStr(*aiScore);
}

// A royal flush, the best of ten hand types, has the number 10, but comes first in the list.
std::string ConvertTypeToString(const ThemeTables& aiThemeTables, int aiType) {
  const nlohmann::json* tNames = aiThemeTables.Find("STR_PROMPT_RULES_TEXT_LIST");
  if (!tNames || aiType < 1) return "";
  return aiThemeTables.Text("STR_PROMPT_RULES_TEXT_LIST",
                            static_cast<std::int64_t>(tNames->size()) + 1 - aiType);
}

std::string HundredthsText(std::int64_t aiHundredths) {
  std::string tText = fmt::format("{}{}.{:02}", aiHundredths < 0 ? "-" : "", std::abs(aiHundredths / 100),
                                  std::abs(aiHundredths % 100));
  tText.erase(tText.find_last_not_of('0') + 1);
  if (tText.back() == '.') tText.pop_back();
  return tText;
}

std::string FormatNumberThousands(std::int64_t aiNumber) {
  std::string tText = std::to_string(aiNumber);
  const int tFirst = aiNumber < 0 ? 2 : 1;  // no comma before the first digit
  for (int tAt = static_cast<int>(tText.size()) - 3; tAt >= tFirst; tAt -= 3) tText.insert(tAt, ",");
  return tText;
}

}  // namespace tableclient
