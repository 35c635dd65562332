// A command's message is found by its name.
#include "line/answers.h"

#include <map>
#include <stdexcept>

#include <google/protobuf/descriptor.h>

#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

// A message is named as its command is, but for these.
const std::map<int, const char*> OTHER_NAMES = {
    {Cmd_SCCancelOfcGame, "SCCancelOfcGameRsp"},
    {Cmd_SCGetOfcStandByInfoListRsp, "SCGetOfcStandByListRsp"},
    {Cmd_SCJoinCowBoyGameRsp, "SCJoinCowBoyGameRoomRsp"},
    {Cmd_SCBuyChipsInCowBoyGameRoomRsp, "SCBuyChipInCowBoyGameRoomRsp"},
    {Cmd_SCBetInCowBoyGameRoomRsp, "SCBetInCowBoyGameRoom"}};

}  // namespace

// Cuts the name after its first underscore: "Cmd_CSCrbBuyBuyIn" gives "CSCrbBuyBuyIn". A number
// that the schema doesn't know comes back as its digits, so that error texts can still name it.
std::string NameOfCommand(int aiCommand) {
  const std::string tName = Cmd_IsValid(aiCommand) ? Cmd_Name(static_cast<Cmd>(aiCommand)) : "";
  return tName.empty() ? std::to_string(aiCommand) : tName.substr(tName.find('_') + 1);
}

// Takes the number of the request. Who holds an answer has to put it through RequestOf first.
bool IsPurchase(int aiRequest) {
  return aiRequest == Cmd_CSCrbBuyBuyIn || aiRequest == Cmd_CSOfcBuyBuyIn ||
         aiRequest == Cmd_CSBuyChipsInCowBoyGameRoom;
}

bool IsWholeRoom(int aiAnswer) {
  return aiAnswer == Cmd_SCGetCrbGameRoomInfoByRoomIdRsp || aiAnswer == Cmd_SCGetOfcGameRoomInfoByRoomIdRsp ||
         aiAnswer == Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp;
}

bool IsNewsOfRoom(int aiCommand) {
  return aiCommand == Cmd_SCCrbGameRoomStateChange || aiCommand == Cmd_SCSystemCrbGameRoomMsg ||
         aiCommand == Cmd_SCOfcGameRoomStateChange || aiCommand == Cmd_SCSystemOfcGameRoomMsg ||
         aiCommand == Cmd_SCCowBoyGameRoomStateChange || aiCommand == Cmd_SCSystemCowBoyGameRoomMsg;
}

// Tries the name in one schema's package after another, and the first that has it wins.
std::unique_ptr<google::protobuf::Message> MakeMessage(int aiCommand) {
  const auto tOther = OTHER_NAMES.find(aiCommand);
  const std::string tName = tOther == OTHER_NAMES.end() ? NameOfCommand(aiCommand) : tOther->second;
  for (const char* tSchema :
       {"Tavorin", "TavorinCRB", "TavorinOFC", "TavorinCowBoy", "TavorinHttp", "TavorinHttpBillCRB",
        "TavorinHttpBillOFC", "TavorinHttpBillCowBoy", "TavorinHttpClub", "TavorinHttpUser"}) {
    // Types are looked up by their full name, such as "TavorinCRB_pb." and the message's name.
    const auto* tType = google::protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName(
        std::string(tSchema) + "_pb." + tName);
    // The prototype belongs to the factory and is shared. New makes a separate message, which the
    // caller owns.
    if (tType)
      return std::unique_ptr<google::protobuf::Message>(
          google::protobuf::MessageFactory::generated_factory()->GetPrototype(tType)->New());
  }
  // A number without a name ends here too, since no message is called by digits.
  return nullptr;
}

// Has three outcomes: null for a command without a message, an exception for bytes that don't
// parse, and otherwise the message. Callers that dereference the result must know that the command
// has one.
std::unique_ptr<google::protobuf::Message> ReadAnswer(int aiCommand, const std::string& aiBytes) {
  std::unique_ptr<google::protobuf::Message> tMessage = MakeMessage(aiCommand);
  if (tMessage && !tMessage->ParseFromString(aiBytes))
    throw std::runtime_error("damaged: " + NameOfCommand(aiCommand));
  return tMessage;
}

// Uses reflection, since the answers share no base class with this field. A message that lacks the
// field counts as no error, just as one that holds 0. The field has to be a plain int32: GetInt32
// doesn't read enums.
int GetError(const google::protobuf::Message& aiAnswer) {
  const auto* tError = aiAnswer.GetDescriptor()->FindFieldByName("eErrCode");
  return tError ? aiAnswer.GetReflection()->GetInt32(aiAnswer, tError) : 0;
}

}  // namespace tableclient
