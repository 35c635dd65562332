// Hands the log's lines to their sink, and the errors of handlers to whoever listens.
#include "stage/log.h"

#include <SDL.h>

namespace tableclient::stage {
namespace {
LogSink& logSink() {
  static LogSink sink = [](std::string_view line) {
    SDL_Log("%.*s", static_cast<int>(line.size()), line.data());
  };
  return sink;
}

std::function<void(const std::string&)>& listener() {
  static std::function<void(const std::string&)> listener;
  return listener;
}
}  // namespace

void setLogSink(LogSink sink) { logSink() = std::move(sink); }
bool isLogging() { return static_cast<bool>(logSink()); }
void writeLog(std::string_view line) {
  if (const LogSink sink = logSink()) sink(line);  // a copy, as it may set another one
}

void log(const std::string& complaint) { writeLog("stage: " + complaint); }

void onError(std::function<void(const std::string&)> newListener) { listener() = std::move(newListener); }

void reportError(const std::string& error) {
  const auto own = listener();  // a copy, as above
  own ? own(error) : log("a handler failed: " + error);
}

}  // namespace tableclient::stage
