/*
 * Replaces control characters, line breaks and marks of writing direction by spaces, in one string
 * or throughout a protobuf message. KeepOnOneLine walks the message by reflection and gives its
 * texts to OneLine, which asks ControlLength at each position how many bytes to drop.
 */
#include "oneline.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <algorithm>
#include <utility>
#include <vector>

namespace tableclient {
namespace {
using google::protobuf::FieldDescriptor;

// The bytes of the control character that the text begins with; 0: it begins with none.
std::size_t ControlLength(std::string_view aiText) {
  // Past the end this gives 0, which matches no second or third byte below, so a sequence that is
  // cut off counts as no control character.
  const auto tByte = [&](std::size_t aiAt) {
    return aiAt < aiText.size() ? static_cast<unsigned char>(aiText[aiAt]) : 0;
  };
  const auto tIsIn = [](int aiByte, int aiFirst, int aiLast) {
    return aiByte >= aiFirst && aiByte <= aiLast;
  };
  const int tFirst = tByte(0), tSecond = tByte(1), tThird = tByte(2);
  if (tFirst < 0x20 || tFirst == 0x7F) return 1;
  if (tFirst < 0x7F) return 0;
  if (tFirst == 0xC2 && tIsIn(tSecond, 0x80, 0x9F)) return 2;  // U+0085 is a line break
  // The rest turn the writing's direction, but for U+2028 and U+2029, which break the line.
  if (tFirst == 0xD8 && tSecond == 0x9C) return 2;
  if (tFirst == 0xE2 && tSecond == 0x80 && (tIsIn(tThird, 0x8E, 0x8F) || tIsIn(tThird, 0xA8, 0xAE))) return 3;
  if (tFirst == 0xE2 && tSecond == 0x81 && tIsIn(tThird, 0xA6, 0xA9)) return 3;
  return 0;
}
}  // namespace

std::string OneLine(std::string_view aiText) {
  std::string tLine;
  while (!aiText.empty()) {
    const std::size_t tControl = ControlLength(aiText);
    if (tControl == 0) {
      // Longer UTF-8 characters pass byte by byte; their later bytes are never taken for the start
      // of a control character.
      tLine += aiText.front();
    } else if (!tLine.ends_with(' ')) {
      // A run gives one space: "A\r\nB" becomes "A B".
      tLine += ' ';
    }
    // At least one byte must go, or the loop would not end.
    aiText.remove_prefix(std::max<std::size_t>(tControl, 1));
  }
  return tLine;
}

void KeepOnOneLine(google::protobuf::Message& aiMessage) {
  const google::protobuf::Reflection& tRecord = *aiMessage.GetReflection();
  std::vector<const FieldDescriptor*> tFields;
  tRecord.ListFields(aiMessage, &tFields);  // those that are set
  for (const FieldDescriptor* tField : tFields) {
    const bool tIsMessage = tField->type() == FieldDescriptor::TYPE_MESSAGE;
    if (tField->type() == FieldDescriptor::TYPE_STRING && !tField->is_repeated()) {
      const std::string tText = tRecord.GetString(aiMessage, tField);
      if (std::string tLine = OneLine(tText); tLine != tText)
        tRecord.SetString(&aiMessage, tField, std::move(tLine));
    } else if (tIsMessage && tField->is_repeated()) {
      for (int i = 0; i < tRecord.FieldSize(aiMessage, tField); ++i)
        KeepOnOneLine(*tRecord.MutableRepeatedMessage(&aiMessage, tField, i));
    } else if (tIsMessage) {
      // MutableMessage would create an unset field, but ListFields gives only set ones.
      KeepOnOneLine(*tRecord.MutableMessage(&aiMessage, tField));
    }
  }
}

}  // namespace tableclient
