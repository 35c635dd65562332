// Opens a table of any game and lets mutated traffic at it: messages change field by field, so that they
// still parse and reach the handlers. The fuzzer's library calls the functions named LLVMFuzzer.
#include <algorithm>
#include <cstdio>
#include <random>

#include <SDL.h>

#include "fuzz/replay.h"
#include "globaldefine.h"
#include "log.h"
#include "stage/audio.h"

namespace tableclient {

// The library defines this. It changes the bytes in place and returns their new count, at most
// aiMaxSize.
extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* aiData, std::size_t aiSize, std::size_t aiMaxSize);

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

constexpr int FRAMES_AT_MOST = 600;  // of all steps together

// Makes one change to a recorded traffic for each call of Change. Messages are parsed, changed
// through protobuf reflection and written back, so it needs no code for a single message type. The
// choices come from the seed, but LLVMFuzzerMutate has its own source of chance.
class Mutator {
 public:
  explicit Mutator(unsigned aiSeed) : miRandom(aiSeed) {}

  // The first ways change steps or the setting, all others a message: a scene whose steps have changed seldom
  // comes to its screen any more.
  void Change(Traffic& aiTraffic) {
    std::vector<Step>& tSteps = aiTraffic.miSteps;
    // Of 64 ways, 0 to 3 insert a step, 4 to 10 do one thing each, and the other 53 change a
    // message. Without steps the way must be 0, since everything below picks one.
    const int tWay = tSteps.empty() ? 0 : Pick(64);
    if (tWay < 4) return Insert(tSteps);
    const auto tStep = tSteps.begin() + Pick(tSteps.size());
    switch (tWay) {
      case 4: tSteps.erase(tStep); return;
      case 5: {
        // Copied first, because the insertion moves the steps and may leave tStep invalid.
        Step tCopy = *tStep;
        tSteps.insert(tSteps.begin() + Pick(tSteps.size() + 1), std::move(tCopy));
        return;
      }
      case 6: return std::swap(*tStep, tSteps[Pick(tSteps.size())]);
      // Three times in four a short wait of 0 to 7 frames, otherwise up to 199.
      case 7: tStep->miFrames = Pick(4) ? Pick(8) : Pick(200); return;
      case 8:
        // Changes the raw bytes of a packet, which may then no longer parse, unlike those from
        // ChangeBody.
        if (tStep->miWhat > 0) ChangeBytes(tStep->miBody);
        return;
      case 9: aiTraffic.miSetting.miLanguage = G_LANGUAGE_CHINESE_CN + Pick(5); return;
      case 10: aiTraffic.miSetting.miIsLandscape = Pick(2); return;
    }
    // Takes the first packet from the picked step onwards. If only calls and touches follow, the
    // first step is changed instead.
    const auto tPacket =
        std::find_if(tStep, tSteps.end(), [](const Step& aiStep) { return aiStep.miWhat > 0; });
    ChangeBody(tPacket == tSteps.end() ? tSteps.front() : *tPacket);
  }

  // Gives 0 to aiCount - 1. aiCount must not be 0, as the remainder would then be undefined;
  // callers check for empty lists or add 1.
  std::size_t Pick(std::size_t aiCount) { return miRandom() % aiCount; }

 private:
  // After the first step, which brings the table.
  void Insert(std::vector<Step>& aiSteps) {
    Step tStep{.miNumber = static_cast<std::int64_t>(Pick(200)), .miFrames = static_cast<int>(Pick(30))};
    // Of eight ways, 0 makes a call, 1 to 5 a touch and 6 and 7 a packet. Only way 1 gives the
    // touch a body.
    const int tWay = Pick(8);
    if (tWay == 0) {
      tStep.miWhat = Step::CALL;
    } else if (tWay < 6) {
      tStep.miWhat = Step::TOUCH;
      if (tWay == 1) tStep.miBody = {static_cast<char>(miRandom()), static_cast<char>(miRandom())};
    } else {
      tStep.miWhat = ServerCommands()[Pick(ServerCommands().size())];
      // A new packet has an empty body, so it takes several rounds until some of its fields are
      // set.
      for (int i = 0; i < 12; ++i) ChangeBody(tStep);
    }
    // Pick stays below the size, so the place is never the beginning: with three steps it is 1, 2
    // or 3. An empty list is handled apart, as Pick(0) is not allowed.
    aiSteps.insert(aiSteps.empty() ? aiSteps.end() : aiSteps.end() - Pick(aiSteps.size()), std::move(tStep));
  }

  void ChangeBody(Step& aiStep) {
    // Without a message for the step there is nothing to change, and its body stays as it is.
    const auto tMessage = MessageOf(aiStep);
    if (!tMessage) return;
    // Half of the time, one number in 2, 4 or 8 goes to an extreme. The ordinary changes come
    // afterwards and may replace it.
    if (Pick(2) == 0) Exaggerate(*tMessage, 2 << Pick(3));
    for (std::size_t tChanges = 1 + Pick(2); tChanges > 0; --tChanges) ChangeMessage(*tMessage);
    aiStep.miBody = tMessage->SerializeAsString();
  }

  // Sends one number in so many to an end of its range, as an overflow often takes two or three there at
  // once. Those that bring the message to its screen stay.
  void Exaggerate(Message& aiMessage, std::size_t aiOneIn) {
    const auto& tReflection = *aiMessage.GetReflection();
    for (int i = 0; i < aiMessage.GetDescriptor()->field_count(); ++i) {
      const FieldDescriptor* tField = aiMessage.GetDescriptor()->field(i);
      const auto tNames = [&](const char* aiPart) {
        return tField->lowercase_name().find(aiPart) != std::string::npos;
      };
      // Matches parts of names, so "lcrbgameroomid" is spared for its "roomid". A submessage with
      // such a name is still entered, since only its own numbers count.
      if (std::ranges::any_of(std::array{"roomid", "uuid", "errcode", "state", "messagetype"}, tNames) &&
          !tField->message_type())
        continue;
      if (tField->is_repeated()) {
        // Only lists of messages are entered. For a list of numbers message_type() is null and the
        // loop ends at once.
        for (int tAt = 0; tField->message_type() && tAt < tReflection.FieldSize(aiMessage, tField); ++tAt)
          Exaggerate(*tReflection.MutableRepeatedMessage(&aiMessage, tField, tAt), aiOneIn);
      } else if (tField->message_type()) {
        // MutableMessage would create an absent submessage, and with a type that contains itself
        // this would never end.
        if (tReflection.HasField(aiMessage, tField))
          Exaggerate(*tReflection.MutableMessage(&aiMessage, tField), aiOneIn);
      } else if (Pick(aiOneIn) != 0) {
        continue;
      } else if (tField->cpp_type() == FieldDescriptor::CPPTYPE_INT64) {
        tReflection.SetInt64(&aiMessage, tField, Pick(2) ? INT64_MAX : INT64_MIN);
      } else if (tField->cpp_type() == FieldDescriptor::CPPTYPE_INT32) {
        tReflection.SetInt32(&aiMessage, tField, Pick(2) ? INT32_MAX : INT32_MIN);
      }
    }
  }

  // Picks among all fields of the schema, set or not, and goes down through submessages until it
  // reaches a value, a list or an empty type.
  void ChangeMessage(Message& aiMessage) {
    const int tCount = aiMessage.GetDescriptor()->field_count();
    if (tCount == 0) return;
    const FieldDescriptor* tField = aiMessage.GetDescriptor()->field(Pick(tCount));
    const auto& tReflection = *aiMessage.GetReflection();
    const bool tIsMessage = tField->cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE;
    if (!tField->is_repeated()) {
      if (Pick(8) == 0) return tReflection.ClearField(&aiMessage, tField);
      // Creates the submessage if it is absent, so this is also how optional parts come into a
      // message.
      return tIsMessage ? ChangeMessage(*tReflection.MutableMessage(&aiMessage, tField))
                        : SetValue(aiMessage, tField);
    }
    const int tSize = tReflection.FieldSize(aiMessage, tField);
    // An empty list can only grow. In a list of messages, ways 3 to 15 change an element from
    // within; in a list of values, 3 and 4 replace one.
    const int tWay = tSize == 0 ? 0 : Pick(tIsMessage ? 16 : 5);
    const int tAt = tSize == 0 ? 0 : Pick(tSize);
    if (tWay == 0) {
      if (!tIsMessage) return AddValue(aiMessage, tField);
      Message& tNew = *tReflection.AddMessage(&aiMessage, tField);
      // Copies an element that is already there, which gives lists with duplicates, such as the
      // same player in two seats.
      if (tSize > 0) tNew.CopyFrom(tReflection.GetRepeatedMessage(aiMessage, tField, tAt));
    } else if (tWay == 1) {
      // Reflection removes only the last element, so the picked one is swapped there first. The
      // former last takes its place.
      tReflection.SwapElements(&aiMessage, tField, tAt, tSize - 1);
      tReflection.RemoveLast(&aiMessage, tField);
    } else if (tWay == 2) {
      tReflection.SwapElements(&aiMessage, tField, tAt, Pick(tSize));
    } else if (tIsMessage) {
      ChangeMessage(*tReflection.MutableRepeatedMessage(&aiMessage, tField, tAt));
    } else {
      // Replaces by adding, swapping and removing: 7 8 9 with a new 4 for the first becomes 7 8 9
      // 4, then 4 8 9 7, then 4 8 9. tSize is the index of the added value, so AddValue must have
      // a case for each type of list that the schemas use.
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
        // Number gives 64 bits and the field keeps the lower 32: INT64_MAX arrives as -1 and
        // INT64_MIN as 0.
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
    static const std::int64_t USUAL[] = {Club::ROOM_ID,
                                         Club::CLUB_ID,
                                         TableOptions().miUuid,
                                         Club::FIRST_UUID,
                                         Club::FIRST_UUID + 1,
                                         Club::FIRST_UUID + 2,
                                         Replay::START,
                                         -1,
                                         INT64_MAX,
                                         INT64_MIN,
                                         INT32_MAX,
                                         INT32_MIN,
                                         UINT32_MAX,
                                         1'000'000,
                                         52,
                                         255};
    // Two times in six the result is a small number from 0 to 19, which often fits a seat, a count
    // or an enum.
    switch (Pick(6)) {
      // Counted without a sign, because signed overflow is undefined. INT64_MAX plus 1 wraps to
      // INT64_MIN here.
      case 0: return static_cast<std::int64_t>(static_cast<std::uint64_t>(aiOld) + 1);
      case 1: return static_cast<std::int64_t>(static_cast<std::uint64_t>(aiOld) - 1);
      case 2: return static_cast<std::int64_t>(miRandom()) - (1LL << 31);
      case 3: return USUAL[Pick(std::size(USUAL))];
      default: return static_cast<std::int64_t>(Pick(20));
    }
  }

  void ChangeBytes(std::string& aiBytes) {
    // Now and then a very long text, which mutation by a few bytes would hardly reach.
    if (Pick(32) == 0) {
      aiBytes.assign(5000, 'W');
      return;
    }
    const std::size_t tSize = aiBytes.size();
    // Leaves room to grow by up to 16 bytes, also for an empty text. Three bytes get a buffer of
    // 19; if the mutation returns 7, the text is cut to 7.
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
  // Drops steps from the end until the text fits, so the first step, which opens the table, goes
  // last. The traffic is taken by value for this. If not even the setting fits, the result is 0
  // bytes.
  std::string tText = WriteTraffic(aiTraffic);
  for (; tText.size() > aiMaxSize; tText = WriteTraffic(aiTraffic)) {
    if (aiTraffic.miSteps.empty()) return 0;
    aiTraffic.miSteps.pop_back();
  }
  std::ranges::copy(tText, aiOut);
  return tText.size();
}

}  // namespace

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* aiData, std::size_t aiSize,
                                               std::size_t aiMaxSize, unsigned aiSeed) {
  Mutator tMutator(aiSeed);
  // ToText copies the input, so Give can later write the result over the same buffer.
  Traffic tTraffic = ReadTraffic(ToText(aiData, aiSize));
  tMutator.Change(tTraffic);  // the fuzzer stacks several
  return Give(std::move(tTraffic), aiData, aiMaxSize);
}

// Now and then the beginning of one and the end of the other, of one game. The fuzzer asks every other time.
extern "C" std::size_t LLVMFuzzerCustomCrossOver(const std::uint8_t* aiOne, std::size_t aiOneSize,
                                                 const std::uint8_t* aiOther, std::size_t aiOtherSize,
                                                 std::uint8_t* aiOut, std::size_t aiMaxSize,
                                                 unsigned aiSeed) {
  Mutator tMutator(aiSeed);
  Traffic tTraffic = ReadTraffic(ToText(aiOne, aiOneSize));
  const Traffic tOther = ReadTraffic(ToText(aiOther, aiOtherSize));
  auto& tSteps = tTraffic.miSteps;
  const auto& tEnd = tOther.miSteps;
  // Steps of another game would bring packets that this table has no use for. If the two are not
  // joined, the second input is ignored and the first is changed as usual.
  if (tTraffic.miSetting.miGame == tOther.miSetting.miGame && tMutator.Pick(8) == 0) {
    // Cuts off at most all but one step, so the one that brings the table stays: of 5 steps 1 to 5
    // remain. The max keeps Pick from getting 0 for an empty list.
    tSteps.resize(tSteps.size() - tMutator.Pick(std::max<std::size_t>(tSteps.size(), 1)));
    // The + 1 allows an empty end, and makes the call valid when the other has no steps.
    tSteps.insert(tSteps.end(), tEnd.begin() + tMutator.Pick(tEnd.size() + 1), tEnd.end());
  } else {
    tMutator.Change(tTraffic);
  }
  return Give(std::move(tTraffic), aiOut, aiMaxSize);
}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  // What a frame or a packet's handler throws is caught and logged by the client. Here it is a fault.
  logging::SetSink([](std::string_view aiLine) {
    if (!aiLine.starts_with("SCRP ERROR")) return;
    // A string_view need not end in a zero, so the length is passed along.
    std::fprintf(stderr, "%.*s\n", static_cast<int>(aiLine.size()), aiLine.data());
    std::abort();
  });
  return 0;
}

// One stage serves all runs and exists before the table, while each run gets a new Replay with the
// setting of its own input.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* aiData, std::size_t aiSize) {
  static stage::Stage tStage({.frame = Replay::FRAME});
  const Traffic tTraffic = ReadTraffic(ToText(aiData, aiSize));
  Replay tTable(tTraffic.miSetting);
  int tFramesLeft = FRAMES_AT_MOST;
  for (const Step& tStep : tTraffic.miSteps) {
    // The count comes from the input and may be negative or huge. Steps of 300, 250 and 200 frames
    // run for 300, 250 and 50; later ones are still taken, but without frames.
    const int tFrames = std::clamp(tStep.miFrames, 0, tFramesLeft);
    tTable.Take(tStep);
    tTable.Frames(tFrames);
    tFramesLeft -= tFrames;
  }
  if (aiSize % 8 == 0) tStage.draw();  // for some inputs only: it takes as long as a hundred frames
  stage::awaitEffects();               // a thread that has hardly begun looks like a leak
  return 0;
}

}  // namespace tableclient
