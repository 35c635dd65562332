// The one log of the stage and of what runs on it. Errors in handlers of widgets and actions end up in it.
#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

namespace tableclient::stage {

// Takes every line of the log. The first sink is SDL's, the device's own log; an empty one drops all lines.
using LogSink = std::function<void(std::string_view line)>;
void setLogSink(LogSink sink);
bool isLogging();                        // false: the sink is empty
void writeLog(std::string_view line);    // as it is
void log(const std::string& complaint);  // the stage's own: "stage: no such picture: ..."

// Where the errors of handlers go instead of the log.
void onError(std::function<void(const std::string& error)> listener);
void reportError(const std::string& error);

// Calls a copy of a handler, as a handler may replace itself while it runs. An exception ends only that call.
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
