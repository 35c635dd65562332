// Messages and their text form, alike in every version of protobuf.
#pragma once

#include <string>

#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

namespace tableclient {

// On one line. It can be read again, unlike the text that a message gives itself for a log.
inline std::string ProtoText(const google::protobuf::Message& aiMessage) {
  google::protobuf::TextFormat::Printer tPrinter;
  tPrinter.SetSingleLineMode(true);
  std::string tText;
  EXPECT_TRUE(tPrinter.PrintToString(aiMessage, &tText));
  if (tText.ends_with(' ')) tText.pop_back();
  return tText;
}

// Lists grow, all else is replaced.
inline void AddText(google::protobuf::Message& aiMessage, const std::string& aiText) {
  EXPECT_TRUE(google::protobuf::TextFormat::MergeFromString(aiText, &aiMessage)) << aiText;
}

}  // namespace tableclient
