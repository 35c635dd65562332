// Messages with a value in every field, also those that no practice dealer sends.
#include <algorithm>

#include <fmt/format.h>

#include "fuzz/scenes.h"
#include "log.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace {

constexpr std::int64_t OTHER_UUID = Club::FIRST_UUID + 1;  // is at every table
constexpr std::int64_t HOLDEM_ROOM_ID = 6000;

// What names a room or a user names one that is there, and a room or a part of it is the dealer's.
class Filler {
 public:
  explicit Filler(const Step& aiEntrance) : miEntrance(MessageOf(aiEntrance)) { Learn(*miEntrance); }

  // A message that tells of different things is of the kind given.
  void Fill(Message& aiMessage, int aiKind, std::int64_t aiRoomId = Club::ROOM_ID) const {
    const auto& tType = *aiMessage.GetDescriptor();
    if (miParts.contains(&tType)) return aiMessage.CopyFrom(*miParts.at(&tType));
    if (&tType == Tavorin_pb::GameRoomInfo::descriptor()) aiRoomId = HOLDEM_ROOM_ID;
    const auto& tReflection = *aiMessage.GetReflection();
    for (int i = 0; i < tType.field_count(); ++i) {
      const FieldDescriptor* tField = tType.field(i);
      const std::string_view tName = tField->lowercase_name();
      const std::int64_t tValue = GetNumber(tName, aiKind, aiRoomId);
      const char* tText = tName == "smsg" ? "animate#face1" : tName == "sextra" ? "animateItem#item15" : "1";
      const bool tIsList = tField->is_repeated();
      switch (tField->cpp_type()) {
        case FieldDescriptor::CPPTYPE_MESSAGE:
          Fill(tIsList ? *tReflection.AddMessage(&aiMessage, tField)
                       : *tReflection.MutableMessage(&aiMessage, tField),
               aiKind, aiRoomId);
          break;
        case FieldDescriptor::CPPTYPE_INT64:
          tIsList ? tReflection.AddInt64(&aiMessage, tField, tValue)
                  : tReflection.SetInt64(&aiMessage, tField, tValue);
          break;
        case FieldDescriptor::CPPTYPE_INT32:
          tIsList ? tReflection.AddInt32(&aiMessage, tField, static_cast<int>(tValue))
                  : tReflection.SetInt32(&aiMessage, tField, static_cast<int>(tValue));
          break;
        default:
          tIsList ? tReflection.AddString(&aiMessage, tField, tText)
                  : tReflection.SetString(&aiMessage, tField, tText);
      }
    }
  }

 private:
  // By the first of these parts that the field's name has.
  static std::int64_t GetNumber(std::string_view aiField, int aiKind, std::int64_t aiRoomId) {
    const std::pair<std::string_view, std::int64_t> tMeanings[] = {
        {"roomid", aiRoomId},   {"talkwith", aiRoomId},
        {"billid", aiRoomId},   {"clubid", Club::CLUB_ID},
        {"touuid", OTHER_UUID}, {"uuid", TableOptions().miUuid},
        {"errcode", 0},         {"messagetype", aiKind}};
    for (const auto& [tPart, tNumber] : tMeanings) {
      if (aiField.find(tPart) != aiField.npos) return tNumber;
    }
    return 1;
  }

  // The dealer's room, and each part of it, by its type.
  void Learn(const Message& aiMessage) {
    std::vector<const FieldDescriptor*> tFields;
    aiMessage.GetReflection()->ListFields(aiMessage, &tFields);
    for (const FieldDescriptor* tField : tFields) {
      if (tField->is_repeated() || !tField->message_type()) continue;
      if (tField->message_type()->name().find("Room") == std::string::npos) continue;
      Learn(*(miParts[tField->message_type()] = &aiMessage.GetReflection()->GetMessage(aiMessage, tField)));
    }
  }

  std::unique_ptr<Message> miEntrance;
  std::map<const google::protobuf::Descriptor*, const Message*> miParts;
};

// The client tells the log of a command that the game's centre doesn't know.
std::vector<int> GetTakenCommands(const Setting& aiSetting) {
  bool tIsUnknown = false;
  Replay tTable(aiSetting);
  logging::SetSink([&](std::string_view aiLine) { tIsUnknown |= aiLine.find("no handler") != aiLine.npos; });
  std::vector<int> tCommands = ServerCommands();
  std::erase_if(tCommands, [&](int aiCommand) {
    tTable.Take({aiCommand, "no message"});
    return std::exchange(tIsUnknown, false);
  });
  logging::SetSink({});
  return tCommands;
}

// The dialog's scene in which this command answered a request, up to that answer, with the request's number
// in aiSeqNo. Where none has it: the table as the player comes in.
Scene FindPlace(const std::vector<Scene>& aiRecorded, int aiCommand, std::int64_t& aiSeqNo) {
  for (Scene tScene : aiRecorded) {
    auto& tSteps = tScene.miTraffic.miSteps;
    const auto tAt = std::ranges::find(tSteps.rbegin(), tSteps.rend(), aiCommand, &Step::miWhat);
    if (tScene.miScreen == "mainscenepag" || tAt == tSteps.rend() || tAt->miNumber == 0) continue;
    aiSeqNo = tAt->miNumber;
    tSteps.erase(tAt.base() - 1, tSteps.end());
    return tScene;
  }
  Scene tScene = aiRecorded.front();
  tScene.miTraffic.miSteps.resize(1);
  return tScene;
}

}  // namespace

std::vector<Scene> MakeSamples(const std::vector<Scene>& aiRecorded) {
  std::vector<Scene> tSamples;
  const Setting& tSetting = aiRecorded.front().miTraffic.miSetting;
  for (const int tCommand : GetTakenCommands(tSetting)) {
    const std::string tName = TavorinCmd_pb::Cmd_Name(tCommand).substr(4);
    Step tStep{tCommand};
    const Scene tPlace = FindPlace(aiRecorded, tCommand, tStep.miNumber);
    const Filler tFiller(tPlace.miTraffic.miSteps.front());
    // No other message has as many kinds as that of the room.
    const bool tIsOfRoom = tName.starts_with("SCSystem") && tName != "SCSystemMTTGameRoomMsg";
    for (int tKind = 1; tKind <= (tIsOfRoom ? Tavorin_pb::GAME_ROOM_MESSAGE_TYPE_MAX : 5); ++tKind) {
      const auto tMessage = MessageOf({tCommand});
      if (!tMessage) throw std::runtime_error("there is no message of the name " + tName);
      tFiller.Fill(*tMessage, tKind);
      if (tStep.miBody == tMessage->SerializeAsString()) break;  // it has no kinds
      tStep.miBody = tMessage->SerializeAsString();
      Scene& tSample = tSamples.emplace_back(tPlace);
      tSample.miName = fmt::format("{}-{}{}", PracticeGames()[tSetting.miGame].miName, tName, tKind);
      tSample.miTraffic.miSteps.push_back(tStep);
      tSample.miIsOfLastPacket = true;
    }
  }
  return tSamples;
}

}  // namespace tableclient
