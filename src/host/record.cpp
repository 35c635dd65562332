// A text is a number only as a whole: "12abc" is none. Where an integer is asked for, 12.7 is 12.
#include "host/record.h"

#include <charconv>
#include <cmath>

#include "stage/decimal.h"

namespace tableclient {
namespace {
std::optional<double> ParseDecimal(std::string_view aiText) {
  // takeDecimal shortens aiText itself, so the test for a remainder has to come after it.
  const auto tValue = stage::takeDecimal(aiText);  // cuts the number off the text
  return aiText.empty() ? tValue : std::nullopt;
}

std::int64_t ToInteger(double aiValue) {
  // The limit lies just below 2^63, about 9.223e18, since converting a double outside the
  // integer's range is undefined. What doesn't fit becomes 0, and -12.7 becomes -12.
  const bool tFits = std::abs(aiValue) < 9.2e18;  // also false for what is no number
  return tFits ? static_cast<std::int64_t>(aiValue) : 0;
}

std::optional<std::int64_t> ParseInteger(std::string_view aiText) {
  std::int64_t tWhole = 0;
  // Integers are tried first because a double is exact only up to 2^53: 9007199254740993 would
  // come back as 9007199254740992. With "12.7" this stops at the point, and the decimal path gives
  // 12.
  const auto [tEnd, tError] = std::from_chars(aiText.data(), aiText.data() + aiText.size(), tWhole);
  if (tError == std::errc() && tEnd == aiText.data() + aiText.size()) return tWhole;
  if (auto tValue = ParseDecimal(aiText)) return ToInteger(*tValue);
  return std::nullopt;
}

// Points into the record, so the result holds only while the record lives unchanged. A record that
// is null or a list counts as one without the key.
const HostRecord* Find(const HostRecord& aiRecord, std::string_view aiKey) {
  if (!aiRecord.is_object()) return nullptr;
  const auto tAt = aiRecord.find(aiKey);
  return tAt == aiRecord.end() ? nullptr : &*tAt;
}
}  // namespace

std::optional<double> RecordNumber(const HostRecord& aiRecord, std::string_view aiKey) {
  const HostRecord* tValue = Find(aiRecord, aiKey);
  if (!tValue) return std::nullopt;
  // JSON's true and false are no numbers here: they give nothing, as null does.
  if (tValue->is_number()) return tValue->get<double>();
  if (tValue->is_string()) return ParseDecimal(tValue->get_ref<const std::string&>());
  return std::nullopt;
}

// aiOtherwise stands for a missing key, an unreadable text, or a value that is neither number nor
// text. A JSON number out of range gives 0 instead.
std::int64_t RecordInteger(const HostRecord& aiRecord, std::string_view aiKey, std::int64_t aiOtherwise) {
  const HostRecord* tValue = Find(aiRecord, aiKey);
  if (!tValue) return aiOtherwise;
  // Reading an unsigned value above INT64_MAX as signed would turn it negative. It takes the path
  // through double, where ToInteger makes it 0.
  const bool tIsTooLarge = tValue->is_number_unsigned() && tValue->get<std::uint64_t>() > INT64_MAX;
  if (tValue->is_number_integer() && !tIsTooLarge) return tValue->get<std::int64_t>();
  if (tValue->is_number()) return ToInteger(tValue->get<double>());
  if (tValue->is_string()) return ParseInteger(tValue->get_ref<const std::string&>()).value_or(aiOtherwise);
  return aiOtherwise;
}

std::string RecordText(const HostRecord& aiRecord, std::string_view aiKey) {
  const HostRecord* tValue = Find(aiRecord, aiKey);
  if (!tValue || tValue->is_null()) return {};
  // A text comes without quotes, other values as JSON: 5 gives "5", a list "[1,2]". By default
  // dump throws on invalid UTF-8 inside a list or object; with replace it puts a substitute
  // character there.
  return tValue->is_string() ? tValue->get<std::string>()
                             : tValue->dump(-1, ' ', false, HostRecord::error_handler_t::replace);
}

std::int64_t ArgumentInteger(const HostArguments& aiArguments, std::size_t aiIndex) {
  // A missing argument reads as 0, so callers can't tell it from a real 0.
  if (aiIndex >= aiArguments.size()) return 0;
  const HostValue& tValue = aiArguments[aiIndex];
  if (const auto* tWhole = std::get_if<std::int64_t>(&tValue)) return *tWhole;
  if (const auto* tNumber = std::get_if<double>(&tValue)) return ToInteger(*tNumber);
  if (const auto* tText = std::get_if<std::string>(&tValue)) return ParseInteger(*tText).value_or(0);
  return 0;
}

std::string ArgumentText(const HostArguments& aiArguments, std::size_t aiIndex) {
  if (aiIndex >= aiArguments.size()) return {};
  const HostValue& tValue = aiArguments[aiIndex];
  if (const auto* tText = std::get_if<std::string>(&tValue)) return *tText;
  // Integers turn into decimal text, so an id may arrive in either form.
  if (const auto* tWhole = std::get_if<std::int64_t>(&tValue)) return std::to_string(*tWhole);
  return {};
}

}  // namespace tableclient
