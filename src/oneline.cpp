// Nearly every text is clean, and is only looked at. Where a kind of message has texts is found out once.
#include "oneline.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

namespace {

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

// The bytes of the control character that the text begins with; 0: it begins with another one.
std::size_t ControlLength(std::string_view aiText) {
  const auto tByte = [&](std::size_t aiAt) {
    return aiAt < aiText.size() ? static_cast<unsigned char>(aiText[aiAt]) : 0;
  };
  const auto tIsIn = [](int aiByte, int aiFirst, int aiLast) {
    return aiByte >= aiFirst && aiByte <= aiLast;
  };
  const int tFirst = tByte(0), tSecond = tByte(1), tThird = tByte(2);
  if (tFirst < 0x20 || tFirst == 0x7F) return 1;
  if (tFirst == 0xC2 && tIsIn(tSecond, 0x80, 0x9F)) return 2;  // U+0085 is a line break
  if (tFirst == 0xD8 && tSecond == 0x9C) return 2;  // this and the rest turn the writing's direction
  if (tFirst == 0xE2 && tSecond == 0x80 && (tIsIn(tThird, 0x8E, 0x8F) || tIsIn(tThird, 0xA8, 0xAE))) return 3;
  if (tFirst == 0xE2 && tSecond == 0x81 && tIsIn(tThird, 0xA6, 0xA9)) return 3;
  return 0;
}

bool IsOnOneLine(std::string_view aiText) {
  for (std::size_t tAt = 0; tAt < aiText.size(); ++tAt) {
    const bool tIsPlain = aiText[tAt] >= ' ' && aiText[tAt] < 0x7F;
    if (!tIsPlain && ControlLength(aiText.substr(tAt)) > 0) return false;
  }
  return true;
}

// Where a kind of record has texts, and which of its parts have any.
struct Texts {
  struct Part {
    const FieldDescriptor* miField;
    const Texts* miTexts;
  };
  const Reflection* miFields = nullptr;
  std::vector<const FieldDescriptor*> miOwn = {};
  std::vector<Part> miParts = {};
  bool (*miAreSeatsClean)(const Message&) = nullptr;  // of a room
};

// Through reflection a look at the seats takes a quarter of the time that parsing them does.
template <class Room, class Seat, const google::protobuf::RepeatedPtrField<Seat>& (Room::*GetSeats)() const,
          const TavorinCommon_pb::UserBaseInfoNet& (Seat::*GetUser)() const>
bool AreSeatsClean(const Message& aiRoom) {
  const auto& tSeats = (static_cast<const Room&>(aiRoom).*GetSeats)();
  return std::ranges::all_of(tSeats,
                             [](const Seat& aiSeat) { return IsOnOneLine((aiSeat.*GetUser)().strnick()); });
}

const Texts& TextsOf(const Message& aiMessage) {
  using namespace TavorinCRB_pb;
  using namespace TavorinOFC_pb;
  using namespace TavorinCowBoy_pb;
  static const std::map<const Descriptor*, bool (*)(const Message&)> tRooms{
      {CrbGameRoomInfo::descriptor(),
       AreSeatsClean<CrbGameRoomInfo, CrbUserGameInfoNet, &CrbGameRoomInfo::vcrbusergameinfonet,
                     &CrbUserGameInfoNet::stuserinfo>},
      {OfcGameRoomInfo::descriptor(),
       AreSeatsClean<OfcGameRoomInfo, OfcUserGameInfoNet, &OfcGameRoomInfo::vofcusergameinfonet,
                     &OfcUserGameInfoNet::stuserinfo>},
      {CowBoyGameRoomInfo::descriptor(),
       AreSeatsClean<CowBoyGameRoomInfo, CowBoyUserGameInfoNet, &CowBoyGameRoomInfo::vcowboyusergameinfonet,
                     &CowBoyUserGameInfoNet::stuserbaseinfonet>}};
  static std::map<const Descriptor*, Texts> tKnown;
  const Descriptor* tKind = aiMessage.GetDescriptor();
  const auto [tAt, tIsNew] = tKnown.try_emplace(tKind);
  Texts& tTexts = tAt->second;
  if (!tIsNew) return tTexts;
  tTexts.miFields = aiMessage.GetReflection();
  if (const auto tRoom = tRooms.find(tKind); tRoom != tRooms.end()) tTexts.miAreSeatsClean = tRoom->second;
  for (int i = 0; i < tKind->field_count(); ++i) {
    const FieldDescriptor* tField = tKind->field(i);
    if (tField->type() == FieldDescriptor::TYPE_STRING && !tField->is_repeated())
      tTexts.miOwn.push_back(tField);
    if (tField->type() != FieldDescriptor::TYPE_MESSAGE) continue;
    const Texts& tPart = TextsOf(*tTexts.miFields->GetMessageFactory()->GetPrototype(tField->message_type()));
    if (!tPart.miOwn.empty() || !tPart.miParts.empty()) tTexts.miParts.push_back({tField, &tPart});
  }
  return tTexts;
}

bool IsOnOneLine(const Message& aiMessage, const Texts& aiTexts) {
  if (aiTexts.miAreSeatsClean && !aiTexts.miAreSeatsClean(aiMessage)) return false;
  const Reflection& tFields = *aiTexts.miFields;
  static std::string tUnused;
  for (const FieldDescriptor* tField : aiTexts.miOwn) {
    if (!IsOnOneLine(tFields.GetStringReference(aiMessage, tField, &tUnused))) return false;
  }
  for (const auto& [tField, tTexts] : aiTexts.miParts) {
    if (tField->is_repeated()) {
      if (aiTexts.miAreSeatsClean) continue;  // a room has no other list of users
      for (int i = 0; i < tFields.FieldSize(aiMessage, tField); ++i)
        if (!IsOnOneLine(tFields.GetRepeatedMessage(aiMessage, tField, i), *tTexts)) return false;
    } else if (tFields.HasField(aiMessage, tField) &&
               !IsOnOneLine(tFields.GetMessage(aiMessage, tField), *tTexts)) {
      return false;
    }
  }
  return true;
}

void Clean(Message& aiMessage, const Texts& aiTexts) {
  const Reflection& tFields = *aiTexts.miFields;
  for (const FieldDescriptor* tField : aiTexts.miOwn) {
    if (tFields.HasField(aiMessage, tField))
      tFields.SetString(&aiMessage, tField, OneLine(tFields.GetString(aiMessage, tField)));
  }
  for (const auto& [tField, tTexts] : aiTexts.miParts) {
    if (tField->is_repeated()) {
      for (int i = 0; i < tFields.FieldSize(aiMessage, tField); ++i)
        Clean(*tFields.MutableRepeatedMessage(&aiMessage, tField, i), *tTexts);
    } else if (tFields.HasField(aiMessage, tField)) {
      Clean(*tFields.MutableMessage(&aiMessage, tField), *tTexts);
    }
  }
}

}  // namespace

std::string OneLine(std::string aiText) {
  if (IsOnOneLine(aiText)) return aiText;
  std::string tLine;
  for (std::size_t tAt = 0; tAt < aiText.size();) {
    const std::size_t tControl = ControlLength(std::string_view(aiText).substr(tAt));
    if (tControl == 0) {
      tLine += aiText[tAt++];
    } else {
      if (!tLine.ends_with(' ')) tLine += ' ';
      tAt += tControl;
    }
  }
  return tLine;
}

void KeepOnOneLine(Message& aiMessage) {
  const Texts& tTexts = TextsOf(aiMessage);
  if (!IsOnOneLine(aiMessage, tTexts)) Clean(aiMessage, tTexts);
}

std::string_view FirstLetters(std::string_view aiText, std::size_t aiLetters) {
  for (std::size_t tAt = 0; tAt < aiText.size(); ++tAt) {
    const bool tBeginsLetter = (aiText[tAt] & 0xC0) != 0x80;
    if (tBeginsLetter && aiLetters-- == 0) return aiText.substr(0, tAt);
  }
  return aiText;
}

}  // namespace tableclient
