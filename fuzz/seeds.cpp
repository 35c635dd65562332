// Makes what the fuzzers start from: the practice dealer's traffic, the client's data files and their words.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <regex>
#include <set>

#include <fmt/format.h>

#include "desktop/club/cipher.h"
#include "desktop/practicegames.h"
#include "desktop/stud/studdealer.h"
#include "fuzz/datafiles.h"
#include "fuzz/traffic.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/files.h"

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
namespace fs = std::filesystem;

namespace {

constexpr std::int64_t UUID = 880001;
constexpr std::int64_t OTHER_UUID = 660001;  // at the dealer's table too
constexpr const char* KEY = "key";

void Write(const fs::path& aiFile, const std::string& aiText) {
  std::ofstream(aiFile, std::ios::binary) << aiText;
}

// A user at the dealer's table, and all that it is told.
class Player {
 public:
  Traffic miTraffic;
  const CrbGameRoomInfo& GetRoom() const { return miClub.GetDealer<StudDealer>().GetRoom(); }

  // All requests have the user in the same place, and most need no more.
  void Send(int aiCommand, CSCrbGameAction aiRequest = {}) {
    aiRequest.set_uuid(UUID);
    miClub.Request(aiCommand, aiRequest.SerializeAsString());
    Take();
  }
  void PlayHand(bool aiIsRaise) {
    Send(Cmd_CSEnterCrbGameRoom);
    const std::int64_t tHandId = miClub.GetDealer<StudDealer>().GetRoom().lgamehandid();
    while (miClub.GetDealer<StudDealer>().GetRoom().lgamehandid() == tHandId) {
      miClock += 100;
      // The table plays on what it was told early, so a run needn't wait for the dealer's own pace.
      if (!miTraffic.empty())
        miTraffic.back().set_iseqno(std::min<std::int64_t>(miTraffic.back().iseqno() + 6, 42));
      Take();
      Decide(aiIsRaise);
    }
  }

 private:
  void Decide(bool aiIsRaise) {
    for (const auto& tSeat : miClub.GetDealer<StudDealer>().GetRoom().vcrbusergameinfonet()) {
      if (tSeat.stuserinfo().uuid() != UUID) continue;
      CSCrbGameAction tAction;
      tAction.set_lbettingid(tSeat.lbettingid());
      if (tSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_BETTING) {
        tAction.set_egameacttype(CRB_GAME_ACT_TYPE_BET);
        tAction.set_lstacks(20);
        tAction.set_lpotante(5);
      } else if (tSeat.ecrbusergamestate() == CRB_USER_GAME_STATE_CHECK) {
        tAction.set_egameacttype(aiIsRaise ? CRB_GAME_ACT_TYPE_RAISE : CRB_GAME_ACT_TYPE_FOLD);
        tAction.set_lstacks(3 * tSeat.lbetstacks());
      } else {
        return;
      }
      return Send(Cmd_CSCrbGameAction, tAction);
    }
  }
  void Take() {
    for (const std::string& tBytes : miClub.Update(miClock)) {
      Step& tStep = miTraffic.emplace_back();
      tStep.ParseFromString(tBytes);
      tStep.set_body(Cipher(tStep.body(), KEY));
    }
  }

  Club miClub{{.miClock = START, .miUuid = UUID}, {KEY, KEY}, GetPracticeGame("stud").miMakeDealer};
  std::int64_t miClock = START;
};

// Every field has a value; what names a room or a user names one that is there, and a room is the dealer's.
// Messages that tell of different things are of the type given.
void Fill(Message& aiMessage, const CrbGameRoomInfo& aiRoom, int aiType) {
  if (aiMessage.GetDescriptor() == aiRoom.GetDescriptor()) return aiMessage.CopyFrom(aiRoom);
  const auto& tReflection = *aiMessage.GetReflection();
  for (int i = 0; i < aiMessage.GetDescriptor()->field_count(); ++i) {
    const FieldDescriptor* tField = aiMessage.GetDescriptor()->field(i);
    const std::string& tName = tField->lowercase_name();
    const auto tNames = [&](std::string_view aiPart) { return tName.find(aiPart) != std::string::npos; };
    const std::int64_t tValue = tNames("roomid")        ? Club::ROOM_ID
                                : tNames("clubid")      ? Club::CLUB_ID
                                : tNames("touuid")      ? OTHER_UUID
                                : tNames("uuid")        ? UUID
                                : tNames("errcode")     ? 0
                                : tNames("messagetype") ? aiType
                                                        : 1;
    const char* tText = tName == "smsg" ? "animate#face1" : tName == "sextra" ? "animateItem#item15" : "1";
    const bool tIsList = tField->is_repeated();
    switch (tField->cpp_type()) {
      case FieldDescriptor::CPPTYPE_MESSAGE:
        Fill(tIsList ? *tReflection.AddMessage(&aiMessage, tField)
                     : *tReflection.MutableMessage(&aiMessage, tField),
             aiRoom, aiType);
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

// Each push of a hand by itself, for a player who comes in just before it: a whole hand takes many frames.
void WritePushes(const fs::path& aiFolder, const Traffic& aiHand) {
  SCEnterCrbGameRoomRsp tEntrance;
  tEntrance.set_eerrcode(0);
  int tCount = 0;
  for (Step tPush : aiHand) {
    SCCrbGameRoomStateChange tMessage;
    if (tPush.ecmd() != Cmd_SCCrbGameRoomStateChange || !tMessage.ParseFromString(tPush.body())) continue;
    if (tEntrance.has_stcrbgameroominfo()) {
      Step tEnter;
      tEnter.set_ecmd(Cmd_SCEnterCrbGameRoomRsp);
      tEnter.set_body(tEntrance.SerializeAsString());
      tEnter.set_iseqno(2);
      tPush.set_iseqno(100);
      Write(aiFolder / fmt::format("push{}-{}", tMessage.stcrbgameroominfo().ecrbroomgamestate(), ++tCount),
            WriteTraffic({tEnter, tPush}));
    }
    *tEntrance.mutable_stcrbgameroominfo() = tMessage.stcrbgameroominfo();
  }
}

void WriteTraffics(const fs::path& aiFolder) {
  for (const bool tIsRaise : {false, true}) {
    Player tPlayer;
    tPlayer.PlayHand(tIsRaise);
    Write(aiFolder / (tIsRaise ? "raise" : "fold"), WriteTraffic(tPlayer.miTraffic));
    if (tIsRaise) WritePushes(aiFolder, tPlayer.miTraffic);
  }
  const auto& tCommands = *Cmd_descriptor();
  for (int i = 0; i < tCommands.value_count(); ++i) {
    const int tCommand = tCommands.value(i)->number();
    const std::string& tName = tCommands.value(i)->name();
    Player tGuest;
    tGuest.Send(Cmd_CSEnterCrbGameRoom);
    const Traffic tEntrance = tGuest.miTraffic;
    if (tName.starts_with("Cmd_CS")) {
      tGuest.Send(tCommand);
      tGuest.miTraffic.back().set_iseqno(30);
      if (tGuest.miTraffic.size() > tEntrance.size()) Write(aiFolder / tName, WriteTraffic(tGuest.miTraffic));
      continue;
    }
    std::string tLast;
    const int tTypes = tCommand == Cmd_SCSystemCrbGameRoomMsg ? 20 : 5;  // no other message has as many
    for (int tType = 1; tType <= tTypes; ++tType) {
      const auto tMessage = NewMessage(tCommand);
      if (!tMessage) break;
      Fill(*tMessage, tGuest.GetRoom(), tType);
      Step tStep;
      tStep.set_ecmd(tCommand);
      tStep.set_body(tMessage->SerializeAsString());
      tStep.set_iseqno(30);
      if (std::exchange(tLast, tStep.body()) == tStep.body()) break;  // there is only one type
      Traffic tTraffic = tEntrance;
      tTraffic.push_back(tStep);
      Write(aiFolder / fmt::format("{}{}", tName, tType), WriteTraffic(tTraffic));
    }
  }
}

// Data files as the fuzzer reads them, and the words that stand before a value or in a tag.
void WriteData(const fs::path& aiFolder, const fs::path& aiWords) {
  const std::regex tWord(R"re(</?(\w+)|(\w+)="|"(\w+)":|<key>(\w+))re");
  // Numbers at the edges, which changed bytes seldom spell.
  std::set<std::string> tWords{"100000", "-100000", "2147483647", "1e9", "1e38", "1e-45", "inf", "nan"};
  int tCount = 0;
  for (const char* tPart : {"src", "res"}) {
    for (const auto& tEntry : fs::recursive_directory_iterator(fs::path(PACKAGE_DIR) / tPart)) {
      const auto tKind = KindOf(tEntry.path());
      const auto tText = tKind ? stage::readFile(tEntry.path()) : std::nullopt;
      if (!tText) continue;
      Write(aiFolder / std::to_string(tCount++), static_cast<char>(*tKind) + *tText);
      for (std::sregex_iterator tAt(tText->begin(), tText->end(), tWord), tEnd; tAt != tEnd; ++tAt) {
        for (std::size_t i = 1; i < tAt->size(); ++i) {
          if ((*tAt)[i].matched) tWords.insert((*tAt)[i]);
        }
      }
    }
  }
  Write(aiFolder / "layout", static_cast<char>(DataFile::Layout) + std::string(LAYOUT));
  Write(aiFolder / "sheet", static_cast<char>(DataFile::Sheet) + std::string(SHEET));
  Write(aiFolder / "skeleton", static_cast<char>(DataFile::Skeleton) + std::string(SKELETON));
  std::ofstream tOut(aiWords);
  for (const std::string& tText : tWords) tOut << '"' << tText << "\"\n";
}

}  // namespace

int main(int aiCount, char** aiArguments) {
  if (aiCount != 2) return std::cerr << "usage: fuzz_seeds FOLDER\n", 2;
  const fs::path tFolder = aiArguments[1];
  fs::create_directories(tFolder / "packets");
  fs::create_directories(tFolder / "files");
  WriteTraffics(tFolder / "packets");
  WriteData(tFolder / "files", tFolder / "words.dict");
}
