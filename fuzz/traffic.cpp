// Keeps traffic as protobuf's delimited messages, and finds the message of a command by its name.
#include "fuzz/traffic.h"

#include <algorithm>
#include <map>
#include <sstream>

#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <google/protobuf/util/delimited_message_util.h>

#include "desktop/practicegames.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using google::protobuf::DescriptorPool;
using google::protobuf::Message;
using google::protobuf::MessageFactory;

namespace {

// Each is a proto package without its "_pb" ending. FindPrototype tries them in this order, so a
// message name found in two packages resolves to the earlier one.
constexpr const char* SCHEMAS[] = {
    "Tavorin",         "TavorinCRB",         "TavorinOFC",         "TavorinCowBoy",         "TavorinHttp",
    "TavorinHttpBill", "TavorinHttpBillCRB", "TavorinHttpBillOFC", "TavorinHttpBillCowBoy", "TavorinHttpClub",
    "TavorinHttpUser", "TavorinMTT"};

// Returns null if no package has the message. The generated factory owns the prototype, so callers
// must not delete it.
const Message* FindPrototype(std::string aiCommand) {
  // Commands whose message name isn't simply the command's own. SCCancelOfcGame, for one, is
  // searched as Tavorin_pb.SCCancelOfcGameRsp, then as TavorinCRB_pb.SCCancelOfcGameRsp, and so
  // on.
  static const std::map<std::string, std::string> tNamedOtherwise{
      {"SCCancelOfcGame", "SCCancelOfcGameRsp"},
      {"SCGetOfcStandByInfoListRsp", "SCGetOfcStandByListRsp"},
      {"SCJoinCowBoyGameRsp", "SCJoinCowBoyGameRoomRsp"},
      {"SCBuyChipsInCowBoyGameRoomRsp", "SCBuyChipInCowBoyGameRoomRsp"},
      {"SCBetInCowBoyGameRoomRsp", "SCBetInCowBoyGameRoom"}};
  if (tNamedOtherwise.contains(aiCommand)) aiCommand = tNamedOtherwise.at(aiCommand);
  for (const std::string tSchema : SCHEMAS) {
    const auto* tType = DescriptorPool::generated_pool()->FindMessageTypeByName(tSchema + "_pb." + aiCommand);
    if (tType) return MessageFactory::generated_factory()->GetPrototype(tType);
  }
  return nullptr;
}

// Built at the first call and kept, so references to it and iterators into it stay valid.
const std::map<int, const Message*>& Prototypes() {
  static const auto tPrototypes = [] {
    std::map<int, const Message*> tFound;
    const auto& tCommands = *TavorinCmd_pb::Cmd_descriptor();
    for (int i = 0; i < tCommands.value_count(); ++i) {
      const std::string tName(tCommands.value(i)->name().substr(4));  // without Cmd_
      // A command whose message isn't found still gets an entry, with null: ServerCommands lists
      // it, and MessageOf gives null for it.
      if (tName.starts_with("SC")) tFound[tCommands.value(i)->number()] = FindPrototype(tName);
    }
    return tFound;
  }();
  return tPrototypes;
}

// The envelope has room for a step. The setting stands before the first one, written as if it were a step:
// its game as what is done, two bytes for the orientation and the room, the language, and the time as frames.
using Record = TavorinCommon_pb::Package;

// The length goes before each record, which is how ReadTraffic tells where one ends and the next
// begins.
void Write(std::ostream& aiText, const Step& aiStep) {
  Record tRecord;
  tRecord.set_ecmd(aiStep.miWhat);
  tRecord.set_body(aiStep.miBody);
  tRecord.set_iseqno(aiStep.miNumber);
  tRecord.set_uuid(aiStep.miFrames);
  google::protobuf::util::SerializeDelimitedToOstream(tRecord, &aiText);
}

}  // namespace

Traffic ReadTraffic(const std::string& aiText) {
  google::protobuf::io::ArrayInputStream tStream(aiText.data(), static_cast<int>(aiText.size()));
  Traffic tTraffic;
  auto& tSteps = tTraffic.miSteps;
  // The loop ends alike at the end of the text and at a broken record; the steps read before that
  // are kept.
  for (Record tRecord;
       google::protobuf::util::ParseDelimitedFromZeroCopyStream(&tRecord, &tStream, nullptr);) {
    tSteps.push_back({tRecord.ecmd(), tRecord.body(), tRecord.iseqno(), static_cast<int>(tRecord.uuid())});
  }
  if (tSteps.empty()) return tTraffic;
  // The added zeros make both bytes readable below even if the body is empty or has only one.
  const std::string tKinds = tSteps[0].miBody + std::string(2, '\0');
  // Out of range values are pulled to the nearest valid one, so any bytes give a usable setting: a
  // room byte of 7 becomes 2.
  tTraffic.miSetting = {.miGame = std::clamp<int>(tSteps[0].miWhat, 0, PracticeGames().size() - 1),
                        .miLanguage = static_cast<int>(tSteps[0].miNumber),
                        .miIsLandscape = tKinds[0] != 0,
                        .miRoom = static_cast<RoomKind>(std::clamp<int>(tKinds[1], 0, 2)),
                        .miTime = tSteps[0].miFrames};
  // The first record was the setting, and must not be played as a step.
  tSteps.erase(tSteps.begin());
  return tTraffic;
}

std::string WriteTraffic(const Traffic& aiTraffic) {
  std::ostringstream tText;
  const Setting& tSetting = aiTraffic.miSetting;
  // The braces make a string of these two characters: landscape in a room of kind 2 gives the
  // bytes 1 and 2.
  const std::string tKinds{tSetting.miIsLandscape, static_cast<char>(tSetting.miRoom)};
  Write(tText, {tSetting.miGame, tKinds, tSetting.miLanguage, tSetting.miTime});
  for (const Step& tStep : aiTraffic.miSteps) Write(tText, tStep);
  return std::move(tText).str();
}

// In ascending order, as the map's keys are sorted.
const std::vector<int>& ServerCommands() {
  static const auto tCommands = [] {
    std::vector<int> tNumbers;
    for (const auto& [tNumber, tMessage] : Prototypes()) tNumbers.push_back(tNumber);
    return tNumbers;
  }();
  return tCommands;
}

std::unique_ptr<Message> MessageOf(const Step& aiStep) {
  const auto tAt = Prototypes().find(aiStep.miWhat);
  if (tAt == Prototypes().end() || !tAt->second) return nullptr;
  // A new, empty message that the caller owns; the shared prototype stays untouched.
  std::unique_ptr<Message> tMessage(tAt->second->New());
  // The result is dropped on purpose: a damaged body still yields a message, with the fields
  // parsed before the damage.
  static_cast<void>(tMessage->ParseFromString(aiStep.miBody));  // as much as can be read
  return tMessage;
}

}  // namespace tableclient
