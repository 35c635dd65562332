// The one log of the stage and of what runs on it. Errors in handlers of widgets and actions end up in it.
#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

namespace tableclient::stage {

// Where the lines go: to SDL, and so to the device's log, until somebody says otherwise. None: nowhere.
using LogSink = std::function<void(std::string_view line)>;
void setLogSink(LogSink sink);
bool isLogging();
void writeLog(std::string_view line);    // as it is
void log(const std::string& complaint);  // the stage's own: "stage: no such picture: ..."

// Where the errors of handlers go instead of the log.
void onError(std::function<void(const std::string& error)> listener);
void reportError(const std::string& error);

// Calls a copy of a handler, if there is one: it may replace itself. What it throws ends it alone.
template <class... Parameters, class... Values>
void handle(std::function<void(Parameters...)> handler, Values&&... values) {
  if (!handler) return;
  try {
    handler(std::forward<Values>(values)...);
  } catch (const std::exception& error) {
    reportError(error.what());
  }
}

}  // namespace tableclient::stage
