#include "log.h"

#include <exception>

#include "stage/log.h"

namespace tableclient::logging {

constexpr std::size_t Local_SliceLength = 1000;

// How many bytes the next line takes. It ends between two characters of UTF-8.
static std::size_t EndOfSlice(std::string_view aiText) {
  if (aiText.size() <= Local_SliceLength) return aiText.size();
  constexpr std::size_t tLongestCharacter = 4;
  for (std::size_t tEnd = Local_SliceLength; tEnd > Local_SliceLength - tLongestCharacter; --tEnd) {
    if ((aiText[tEnd] & 0xc0) != 0x80) return tEnd;
  }
  return Local_SliceLength;  // it is no UTF-8
}

void SetSink(Sink aiSink) { stage::setLogSink(std::move(aiSink)); }
bool IsOn() { return stage::isLogging(); }

void Write(std::string_view aiText) {
  while (!aiText.empty()) {
    const std::size_t tEnd = EndOfSlice(aiText);
    stage::writeLog(aiText.substr(0, tEnd));
    aiText.remove_prefix(tEnd);
  }
}

std::string ToText(const nlohmann::json& aiRecord) {
  return aiRecord.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace tableclient::logging

namespace tableclient {

// The lines are given. Those round the error say "enter" and "end".
void LogError(std::string_view aiPlace, std::string_view aiMessage) {
  const std::string tDashes(40, '-');
  My_Scrp_log("进入ScrpError" + tDashes);
  logging::Line("SCRP ERROR: {} (in {})", aiMessage, aiPlace);
  My_Scrp_log("结束ScrpError" + tDashes);
}

bool RunProtected(std::string_view aiName, const std::function<void()>& aiRun) {
  try {
    aiRun();
    return true;
  } catch (const std::exception& tError) {
    LogError(aiName, tError.what());
  } catch (...) {
    LogError(aiName, "unknown");
  }
  return false;
}

}  // namespace tableclient
