// Writes the log through SDL, and hands the errors of handlers to whoever listens.
#include "stage/log.h"

#include <utility>

#include <SDL.h>

namespace tableclient::stage {
namespace {

std::function<void(const std::string&)>& listener() {
  static std::function<void(const std::string&)> listener;
  return listener;
}

}  // namespace

void log(const std::string& line) { SDL_Log("%s", line.c_str()); }

void onError(std::function<void(const std::string&)> newListener) { listener() = std::move(newListener); }

void reportError(const std::string& error) {
  listener() ? listener()(error) : log("a handler failed: " + error);
}

}  // namespace tableclient::stage
