// Whatever a packet holds, the table goes on: every command of the three centres, cut at any byte and with any
// number in it replaced, comes to the screen that shows it.
#include <ctime>
#include <limits>

#include <gtest/gtest.h>

#include "comm/desk/tabledesk.h"
#include "fuzz/scenes.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "proto/TavorinCmd.pb.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

struct Number {
  Message* miIn;
  const FieldDescriptor* miField;
  int miAt;  // in a list

  void Set(std::int64_t aiValue) const {
    const auto& tReflection = *miIn->GetReflection();
    if (miField->cpp_type() == FieldDescriptor::CPPTYPE_INT64) {
      return miField->is_repeated() ? tReflection.SetRepeatedInt64(miIn, miField, miAt, aiValue)
                                    : tReflection.SetInt64(miIn, miField, aiValue);
    }
    const int tValue = static_cast<int>(std::min<std::int64_t>(aiValue, std::numeric_limits<int>::max()));
    miField->is_repeated() ? tReflection.SetRepeatedInt32(miIn, miField, miAt, tValue)
                           : tReflection.SetInt32(miIn, miField, tValue);
  }
};

// By the path of their field: the stacks of all seats are one entry.
using Numbers = std::map<std::string, std::vector<Number>>;
void Collect(Message& aiMessage, const std::string& aiPath, Numbers& aiNumbers) {
  const auto& tReflection = *aiMessage.GetReflection();
  std::vector<const FieldDescriptor*> tFields;
  tReflection.ListFields(aiMessage, &tFields);
  for (const FieldDescriptor* tField : tFields) {
    if (tField->cpp_type() == FieldDescriptor::CPPTYPE_STRING) continue;
    const std::string tPath = aiPath + "." + tField->name();
    const bool tIsList = tField->is_repeated();
    for (int tAt = 0; tAt < (tIsList ? tReflection.FieldSize(aiMessage, tField) : 1); ++tAt) {
      if (!tField->message_type()) {
        aiNumbers[tPath].push_back({&aiMessage, tField, tAt});
      } else {
        Collect(tIsList ? *tReflection.MutableRepeatedMessage(&aiMessage, tField, tAt)
                        : *tReflection.MutableMessage(&aiMessage, tField),
                tPath, aiNumbers);
      }
    }
  }
}

}  // namespace
