// Keeps traffic as protobuf's delimited messages, and finds the message of a command by its name.
#include "fuzz/traffic.h"

#include <map>
#include <sstream>

#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <google/protobuf/util/delimited_message_util.h>

#include "proto/TavorinCmd.pb.h"

using google::protobuf::DescriptorPool;
using google::protobuf::Message;
using google::protobuf::MessageFactory;

namespace {

constexpr const char* SCHEMAS[] = {"Tavorin",         "TavorinCRB",         "TavorinHttp",
                                   "TavorinHttpBill", "TavorinHttpBillCRB", "TavorinHttpClub",
                                   "TavorinHttpUser", "TavorinMTT"};

const std::map<int, const Message*>& Prototypes() {
  static const auto tPrototypes = [] {
    std::map<int, const Message*> tFound;
    const auto& tCommands = *TavorinCmd_pb::Cmd_descriptor();
    for (int i = 0; i < tCommands.value_count(); ++i) {
      const std::string tName = tCommands.value(i)->name().substr(4);  // without Cmd_
      if (!tName.starts_with("SC")) continue;
      for (const std::string tSchema : SCHEMAS) {
        const auto* tType = DescriptorPool::generated_pool()->FindMessageTypeByName(tSchema + "_pb." + tName);
        if (!tType) continue;
        tFound[tCommands.value(i)->number()] = MessageFactory::generated_factory()->GetPrototype(tType);
      }
    }
    return tFound;
  }();
  return tPrototypes;
}

}  // namespace

Traffic ReadTraffic(const std::string& aiText) {
  google::protobuf::io::ArrayInputStream tStream(aiText.data(), static_cast<int>(aiText.size()));
  Traffic tTraffic;
  bool tIsEnd = false;
  for (Step tStep; google::protobuf::util::ParseDelimitedFromZeroCopyStream(&tStep, &tStream, &tIsEnd);) {
    tTraffic.push_back(tStep);
  }
  return tTraffic;
}

std::string WriteTraffic(const Traffic& aiTraffic) {
  std::ostringstream tText;
  for (const Step& tStep : aiTraffic) google::protobuf::util::SerializeDelimitedToOstream(tStep, &tText);
  return std::move(tText).str();
}

const std::vector<int>& ServerCommands() {
  static const auto tCommands = [] {
    std::vector<int> tNumbers;
    for (const auto& [tNumber, tMessage] : Prototypes()) tNumbers.push_back(tNumber);
    return tNumbers;
  }();
  return tCommands;
}

std::unique_ptr<Message> NewMessage(int aiCommand) {
  const auto tAt = Prototypes().find(aiCommand);
  return std::unique_ptr<Message>(tAt == Prototypes().end() ? nullptr : tAt->second->New());
}
