// Opens a Caribbean stud table and lets mutated traffic at it: messages change field by field, so that they
// still parse and reach the handlers, and travel ciphered and enveloped as a server's do.
#include <algorithm>
#include <cstdio>
#include <random>

#include <SDL.h>

#include "desktop/desktophost.h"
#include "fuzz/traffic.h"
#include "globaldefine.h"
#include "log.h"
#include "stage/stage.h"
#include "tableclient.h"

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* aiData, std::size_t aiSize, std::size_t aiMaxSize);

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

constexpr int FRAMES_AT_MOST = 600;  // of all steps together
constexpr stage::Size FRAME{108, 192};

// The host takes requests and answers none: all that comes in is in the traffic.
class FuzzHost : public DesktopHost {
 public:
  FuzzHost() : DesktopHost({.miTable = {.miClock = START}}) {}
  std::int64_t SendPacket(int, const std::string&) override { return ++miSequence; }
  std::int64_t GetLocationMilliTime() override { return miClock; }
  void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) override {
    miHandlers[aiName] = std::move(aiHandler);
  }
  void Call(const std::string& aiName, const HostArguments& aiArguments = {}) {
    miHandlers.at(aiName)(aiArguments);
  }
  std::int64_t miClock = START;

 private:
  std::map<std::string, HostHandler> miHandlers;
  std::int64_t miSequence = 0;
};

// --- Running

void Play(const Traffic& aiTraffic, FuzzHost& aiHost, stage::Stage& aiStage) {
  int tFrames = 0;
  for (const Step& tStep : aiTraffic) {
    const std::string& tBody = tStep.body();
    if (tStep.ecmd() > 0) {
      aiHost.Call("Requestscrphandler", {aiHost.GetClub().Wrap(tStep.ecmd(), tBody)});
    } else if (tStep.ecmd() == TOUCH && tBody.size() == 2) {
      const stage::Vec2 tPlace{static_cast<std::uint8_t>(tBody[0]) * FRAME.width / 256,
                               static_cast<std::uint8_t>(tBody[1]) * FRAME.height / 256};
      aiStage.touch(0, stage::Touch::Began, tPlace);
      aiStage.touch(0, stage::Touch::Ended, tPlace);
    } else if (tStep.ecmd() < 0 && tStep.ecmd() >= -static_cast<int>(std::size(HOST_CALLS))) {
      aiHost.Call(HOST_CALLS[-tStep.ecmd() - 1]);
    }
    const auto tEnd = tFrames + std::clamp<std::int64_t>(tStep.iseqno(), 0, FRAMES_AT_MOST - tFrames);
    for (; tFrames < tEnd; ++tFrames) {
      aiHost.miClock = START + tFrames * 1000 / 60;
      aiStage.step(1 / 60.0f);
    }
  }
}

// --- Mutation

class Mutator {
 public:
  explicit Mutator(unsigned aiSeed) : miRandom(aiSeed) {}

  void Change(Traffic& aiTraffic) {
    const int tWay = aiTraffic.empty() ? 0 : Pick(16);
    if (tWay == 0) return Insert(aiTraffic);
    Step& tStep = aiTraffic[Pick(aiTraffic.size())];
    switch (tWay) {
      case 1: aiTraffic.erase(aiTraffic.begin() + (&tStep - aiTraffic.data())); return;
      case 2: {
        Step tCopy = tStep;
        aiTraffic.insert(aiTraffic.begin() + Pick(aiTraffic.size() + 1), std::move(tCopy));
        return;
      }
      case 3: return std::swap(tStep, aiTraffic[Pick(aiTraffic.size())]);
      case 4: return tStep.set_iseqno(Pick(4) ? Pick(8) : Pick(200));
      case 5: return ChangeBytes(*tStep.mutable_body());
      default: return ChangeBody(tStep);
    }
  }

  std::size_t Pick(std::size_t aiCount) { return miRandom() % aiCount; }

 private:
  void Insert(Traffic& aiTraffic) {
    Step tStep;
    const int tWay = Pick(8);
    if (tWay == 0) {
      tStep.set_ecmd(-1 - static_cast<int>(Pick(std::size(HOST_CALLS))));
    } else if (tWay < 4) {
      tStep.set_ecmd(TOUCH);
      tStep.set_body({static_cast<char>(miRandom()), static_cast<char>(miRandom())});
    } else {
      tStep.set_ecmd(ServerCommands()[Pick(ServerCommands().size())]);
      for (int i = 0; i < 12; ++i) ChangeBody(tStep);
    }
    tStep.set_iseqno(Pick(30));
    aiTraffic.insert(aiTraffic.begin() + Pick(aiTraffic.size() + 1), std::move(tStep));
  }

  void ChangeBody(Step& aiStep) {
    const auto tMessage = NewMessage(aiStep.ecmd());
    if (!tMessage) return;
    tMessage->ParseFromString(aiStep.body());
    ChangeMessage(*tMessage);
    aiStep.set_body(tMessage->SerializeAsString());
  }

  void ChangeMessage(Message& aiMessage) {
    const int tCount = aiMessage.GetDescriptor()->field_count();
    if (tCount == 0) return;
    const FieldDescriptor* tField = aiMessage.GetDescriptor()->field(Pick(tCount));
    const auto& tReflection = *aiMessage.GetReflection();
    const bool tIsMessage = tField->cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE;
    if (!tField->is_repeated()) {
      if (Pick(8) == 0) return tReflection.ClearField(&aiMessage, tField);
      return tIsMessage ? ChangeMessage(*tReflection.MutableMessage(&aiMessage, tField))
                        : SetValue(aiMessage, tField);
    }
    const int tSize = tReflection.FieldSize(aiMessage, tField);
    const int tWay = tSize == 0 ? 0 : Pick(tIsMessage ? 16 : 5);
    const int tAt = tSize == 0 ? 0 : Pick(tSize);
    if (tWay == 0) {
      if (!tIsMessage) return AddValue(aiMessage, tField);
      Message& tNew = *tReflection.AddMessage(&aiMessage, tField);
      if (tSize > 0) tNew.CopyFrom(tReflection.GetRepeatedMessage(aiMessage, tField, tAt));
    } else if (tWay == 1) {
      tReflection.SwapElements(&aiMessage, tField, tAt, tSize - 1);
      tReflection.RemoveLast(&aiMessage, tField);
    } else if (tWay == 2) {
      tReflection.SwapElements(&aiMessage, tField, tAt, Pick(tSize));
    } else if (tIsMessage) {
      ChangeMessage(*tReflection.MutableRepeatedMessage(&aiMessage, tField, tAt));
    } else {
      AddValue(aiMessage, tField);
      tReflection.SwapElements(&aiMessage, tField, tAt, tSize);
      tReflection.RemoveLast(&aiMessage, tField);
    }
  }

  // The schemas know whole numbers, texts and bytes.
  void SetValue(Message& aiMessage, const FieldDescriptor* aiField) {
    const auto& tReflection = *aiMessage.GetReflection();
    switch (aiField->cpp_type()) {
      case FieldDescriptor::CPPTYPE_INT32:
        return tReflection.SetInt32(&aiMessage, aiField, Number(tReflection.GetInt32(aiMessage, aiField)));
      case FieldDescriptor::CPPTYPE_INT64:
        return tReflection.SetInt64(&aiMessage, aiField, Number(tReflection.GetInt64(aiMessage, aiField)));
      case FieldDescriptor::CPPTYPE_STRING: {
        std::string tText = tReflection.GetString(aiMessage, aiField);
        ChangeBytes(tText);
        return tReflection.SetString(&aiMessage, aiField, std::move(tText));
      }
      default: return;
    }
  }
  void AddValue(Message& aiMessage, const FieldDescriptor* aiField) {
    const auto& tReflection = *aiMessage.GetReflection();
    switch (aiField->cpp_type()) {
      case FieldDescriptor::CPPTYPE_INT32: return tReflection.AddInt32(&aiMessage, aiField, Number(0));
      case FieldDescriptor::CPPTYPE_INT64: return tReflection.AddInt64(&aiMessage, aiField, Number(0));
      case FieldDescriptor::CPPTYPE_STRING: return tReflection.AddString(&aiMessage, aiField, "text");
      default: return;
    }
  }

  // Mostly what means something at the table, or lies at the edge of a range.
  std::int64_t Number(std::int64_t aiOld) {
    static constexpr std::int64_t USUAL[] = {
        Club::ROOM_ID, Club::CLUB_ID, 880001,    660000,    660001,     660002,    START, -1,
        INT64_MAX,     INT64_MIN,     INT32_MAX, INT32_MIN, UINT32_MAX, 1'000'000, 52,    255};
    switch (Pick(6)) {
      case 0: return static_cast<std::int64_t>(static_cast<std::uint64_t>(aiOld) + 1);
      case 1: return static_cast<std::int64_t>(static_cast<std::uint64_t>(aiOld) - 1);
      case 2: return static_cast<std::int64_t>(miRandom()) - (1LL << 31);
      case 3: return USUAL[Pick(std::size(USUAL))];
      default: return static_cast<std::int64_t>(Pick(20));
    }
  }

  void ChangeBytes(std::string& aiBytes) {
    if (Pick(32) == 0) {
      aiBytes.assign(5000, 'W');
      return;
    }
    const std::size_t tSize = aiBytes.size();
    aiBytes.resize(tSize + 16);
    aiBytes.resize(LLVMFuzzerMutate(reinterpret_cast<std::uint8_t*>(aiBytes.data()), tSize, aiBytes.size()));
  }

  std::minstd_rand miRandom;
};

std::string ToText(const std::uint8_t* aiData, std::size_t aiSize) {
  return {reinterpret_cast<const char*>(aiData), aiSize};
}

// As much of it as there is room for.
std::size_t Give(Traffic aiTraffic, std::uint8_t* aiOut, std::size_t aiMaxSize) {
  std::string tText = WriteTraffic(aiTraffic);
  for (; tText.size() > aiMaxSize; tText = WriteTraffic(aiTraffic)) aiTraffic.pop_back();
  std::ranges::copy(tText, aiOut);
  return tText.size();
}

}  // namespace

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* aiData, std::size_t aiSize,
                                               std::size_t aiMaxSize, unsigned aiSeed) {
  Mutator tMutator(aiSeed);
  Traffic tTraffic = ReadTraffic(ToText(aiData, aiSize));
  for (std::size_t tChanges = 1 + tMutator.Pick(4); tChanges > 0; --tChanges) tMutator.Change(tTraffic);
  return Give(std::move(tTraffic), aiData, aiMaxSize);
}

// The beginning of one and the end of the other.
extern "C" std::size_t LLVMFuzzerCustomCrossOver(const std::uint8_t* aiOne, std::size_t aiOneSize,
                                                 const std::uint8_t* aiOther, std::size_t aiOtherSize,
                                                 std::uint8_t* aiOut, std::size_t aiMaxSize,
                                                 unsigned aiSeed) {
  Mutator tMutator(aiSeed);
  Traffic tTraffic = ReadTraffic(ToText(aiOne, aiOneSize));
  const Traffic tOther = ReadTraffic(ToText(aiOther, aiOtherSize));
  tTraffic.resize(tMutator.Pick(tTraffic.size() + 1));
  tTraffic.insert(tTraffic.end(), tOther.begin() + tMutator.Pick(tOther.size() + 1), tOther.end());
  return Give(std::move(tTraffic), aiOut, aiMaxSize);
}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  // What a frame or a packet's handler throws is caught and logged by the client. Here it is a fault.
  logging::SetSink([](std::string_view aiLine) {
    if (!aiLine.starts_with("SCRP ERROR")) return;
    std::fprintf(stderr, "%.*s\n", static_cast<int>(aiLine.size()), aiLine.data());
    std::abort();
  });
  return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* aiData, std::size_t aiSize) {
  static stage::Stage tStage({.frame = FRAME});
  FuzzHost tHost;
  const TableClient tClient(PACKAGE_DIR, 1);
  tHost.Call("StartGamehandler",
             {std::int64_t{GAME_TYPE_CRB}, std::int64_t{G_LANGUAGE_ENGLISH}, std::int64_t{0}, Club::ROOM_ID,
              std::string(Club::CLUB_NAME), Club::CLUB_ID});
  Play(ReadTraffic(ToText(aiData, aiSize)), tHost, tStage);
  if (aiSize % 8 == 0) tStage.draw();  // takes as long as a hundred frames
  return 0;
}
