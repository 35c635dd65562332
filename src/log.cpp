// Where the log's lines go: to the device's own log, until a host says otherwise.
#include "log.h"

#include <utility>

#include "stage/log.h"

namespace tableclient::logging {
namespace {
constexpr std::size_t Local_SliceLength = 1000;
Sink& TheSink() {
  static Sink tSink = [](std::string_view aiLine) { stage::log(std::string(aiLine)); };
  return tSink;
}
}  // namespace

void SetSink(Sink aiSink) { TheSink() = std::move(aiSink); }
bool IsOn() { return static_cast<bool>(TheSink()); }

void Write(std::string_view aiText) {
  for (; !aiText.empty(); aiText.remove_prefix(std::min(aiText.size(), Local_SliceLength))) {
    TheSink()(aiText.substr(0, Local_SliceLength));
  }
}

void WriteFormatted(fmt::string_view aiFormat, fmt::format_args aiValues) {
  Write(fmt::vformat(aiFormat, aiValues));
}

std::string ToText(const nlohmann::json& aiRecord) {
  return aiRecord.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace tableclient::logging
