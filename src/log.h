// The client's log. Most lines begin with their module and function: " file=[hub] fun=[Init]; ".
#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace tableclient {
namespace logging {

// Where every line goes, the stage's too: to SDL_Log, until a host takes them. None: nothing is logged.
using Sink = std::function<void(std::string_view aiLine)>;
void SetSink(Sink aiSink);
bool IsOn();
void Write(std::string_view aiText);  // in slices of at most 1000 bytes, a line each

// A line with values inside it: Line(" file=[{}] fun=[UpdatePag]; idx=[{}]", GetPagName(), tIndex).
template <class... Values>
void Line(fmt::format_string<Values...> aiFormat, Values&&... aiValues) {
  if (IsOn()) Write(fmt::format(aiFormat, std::forward<Values>(aiValues)...));
}

std::string ToText(const nlohmann::json& aiRecord);
template <class Value>
requires(!std::same_as<Value, nlohmann::json>) std::string ToText(const Value& aiValue) {
  return fmt::format("{}", aiValue);
}

}  // namespace logging

void LogError(std::string_view aiPlace, std::string_view aiMessage);
// Runs a callback or a frame. An error in it is logged, and ends this run only; false then.
bool RunProtected(std::string_view aiName, const std::function<void()>& aiRun);

// Joins its arguments with blanks; a record is written as JSON.
template <class First, class... Rest>
void My_Scrp_log(const First& aiFirst, const Rest&... aiRest) {
  if (!logging::IsOn()) return;
  std::string tLine = logging::ToText(aiFirst);
  ((tLine += ' ', tLine += logging::ToText(aiRest)), ...);
  logging::Write(tLine);
}

}  // namespace tableclient
