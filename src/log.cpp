// Puts the client's lines into the stage's log.
#include "log.h"

#include <utility>

#include "stage/log.h"

namespace tableclient::logging {
namespace {
constexpr std::size_t Local_SliceLength = 1000;
}  // namespace

void SetSink(Sink aiSink) { stage::setLogSink(std::move(aiSink)); }
bool IsOn() { return stage::isLogging(); }

void Write(std::string_view aiText) {
  for (; !aiText.empty(); aiText.remove_prefix(std::min(aiText.size(), Local_SliceLength))) {
    stage::log(aiText.substr(0, Local_SliceLength));
  }
}

void WriteFormatted(fmt::string_view aiFormat, fmt::format_args aiValues) {
  Write(fmt::vformat(aiFormat, aiValues));
}

std::string ToText(const nlohmann::json& aiRecord) {
  return aiRecord.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace tableclient::logging
