// Whatever a packet holds, the table goes on: every command of the three centres, cut at any byte and with
// any number in it replaced, comes to the screen that shows it.
#include <limits>

#include <gtest/gtest.h>

#include "comm/desk/tabledesk.h"
#include "fuzz/scenes.h"
#include "hub.h"
#include "log.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

struct Number {
  Message* miIn;
  const FieldDescriptor* miField;
  int miAt;  // in a list

  std::int64_t Get() const {
    const auto& tReflection = *miIn->GetReflection();
    if (miField->cpp_type() == FieldDescriptor::CPPTYPE_INT64) {
      return miField->is_repeated() ? tReflection.GetRepeatedInt64(*miIn, miField, miAt)
                                    : tReflection.GetInt64(*miIn, miField);
    }
    return miField->is_repeated() ? tReflection.GetRepeatedInt32(*miIn, miField, miAt)
                                  : tReflection.GetInt32(*miIn, miField);
  }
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
    const std::string tPath = fmt::format("{}.{}", aiPath, tField->name());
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

// An entrance that is refused or leads to another game's table, news of the room, its final bill, and the
// whole room.
bool MayEndTable(int aiCommand) {
  const std::string& tName = TavorinCmd_pb::Cmd_Name(aiCommand);
  return tName.starts_with("Cmd_SCEnter") || tName.ends_with("GameRoomMsg") ||
         tName.find("BillInfoByBillID") != tName.npos || tName.find("RoomInfoByRoomId") != tName.npos;
}

// Plays one scene again and again. A table takes longer to build than a scene to play, so it serves for as
// long as it comes to the same screens.
class Rehearsal {
 public:
  // The step at this place is the one that goes wrong.
  Rehearsal(const Scene& aiScene, std::size_t aiPlace)
      : miTraffic(aiScene.miTraffic),
        miPlace(aiPlace),
        miOpensTable(aiPlace == 0 && aiScene.miScreen == "mainscenepag") {
    Build();
    Approach();
    miScreens = GetOpenScreens();
    miHasTable = IsAtItsTable();
  }

  void Play(const std::string& aiBody, int aiFrames) {
    Prepare();
    Hear(aiBody);
    miTable->Frames(miTraffic.miSteps[miPlace].miFrames);
    for (const Step& tStep : std::span(miTraffic.miSteps).subspan(miPlace + 1)) miTable->Play(tStep);
    miTable->Frames(aiFrames);
    miIsPrepared = false;
  }
  // A reconnection makes it ask for its room. A table that the packet has ended can't.
  bool StillAnswers() {
    if (!IsAtItsTable()) return MayEndTable(miTraffic.miSteps[miPlace].miWhat);
    bool tHasAsked = false;
    miTable->OnRequest([&](int, const std::string&, std::int64_t) { tHasAsked = true; });
    miTable->Take({TavorinCmd_pb::Cmd_SCReconnectRsp});
    miTable->OnRequest({});
    return tHasAsked;
  }
  // Enough for a body that is no message: it leaves the table as it is, for the next one.
  void Hear(const std::string& aiBody) {
    Prepare();
    Step tStep = miTraffic.miSteps[miPlace];
    tStep.miBody = aiBody;
    miTable->Take(tStep);
  }
  // Whatever the command, no such body opens or ends a table.
  bool HasStayed() {
    miTable->Frames(1);
    miIsPrepared = IsAtItsTable() == miHasTable;
    return miIsPrepared;
  }

 private:
  static std::set<std::string> GetOpenScreens() {
    std::set<std::string> tOpen;
    const tabledesk* tDesk = Replay::GetDesk();
    if (!tDesk) return tOpen;
    for (const auto& [tName, tMake] : tDesk->GetUiMgr()->GetRegistered()) {
      if (tDesk->GetUiMgr()->GetUiObj(tName)) tOpen.insert(tName);
    }
    return tOpen;
  }
  void Build() {
    miTable.reset();
    miTable.emplace(miTraffic.miSetting);
    if (!miOpensTable) miTable->Play(miTraffic.miSteps.front());
    miFirstScreens = GetOpenScreens();
    miView = stage::Stage::current().visibleSize();
  }
  bool IsAtItsTable() const {
    const gameglobal& tGlobal = *G_Hub->GamegLobal;
    return Replay::GetDesk() && tGlobal.GetIsOpenGmaeState() && !tGlobal.GetIsOverGmaeState() &&
           tGlobal.GetGameType() == PracticeGames()[miTraffic.miSetting.miGame].miType;
  }
  // Brings the table that is there back to its first step; false: it has to be built anew.
  bool Rewind() {
    if (miOpensTable || !IsAtItsTable() || stage::Stage::current().visibleSize() != miView) return false;
    for (const std::string& tName : GetOpenScreens()) {
      if (!miFirstScreens.contains(tName)) Replay::GetDesk()->GetUiMgr()->RemoveUi(tName);
    }
    miTable->CountRequestsAnew();
    miTable->Play(miTraffic.miSteps.front());
    return true;
  }
  // Plays up to the step that goes wrong.
  void Approach() {
    for (std::size_t tAt = 1; tAt < miPlace; ++tAt) miTable->Play(miTraffic.miSteps[tAt]);
  }
  void Prepare() {
    if (std::exchange(miIsPrepared, true)) return;
    if (Rewind()) {
      Approach();
      if (GetOpenScreens() == miScreens) return;
    }
    Build();
    Approach();
  }

  const Traffic& miTraffic;
  const std::size_t miPlace;
  const bool miOpensTable;  // otherwise a wrong entrance comes to a table that is there
  std::optional<Replay> miTable;
  std::set<std::string> miFirstScreens, miScreens;  // on coming in, and when the step comes
  stage::Size miView;
  bool miHasTable;  // when the step comes: not before the entrance, nor with the final bill
  bool miIsPrepared = true;
};

class HostilePackets : public testing::TestWithParam<const char*> {
 protected:
  static constexpr int MOMENT = 3;         // frames
  static constexpr int WHOLE_STATE = 200;  // likewise: until a state of the hand has been shown

  HostilePackets() { logging::SetSink({}); }
  ~HostilePackets() override { logging::SetSink({}); }

  void Try(const std::vector<Scene>& aiScenes) {
    logging::SetSink([this](std::string_view aiLine) {
      if (aiLine.starts_with("SCRP ERROR")) ADD_FAILURE() << miCase << ": " << aiLine;
    });
    for (const Scene& tScene : aiScenes) {
      const auto& tSteps = tScene.miTraffic.miSteps;
      const bool tIsLandscape = tScene.miTraffic.miSetting.miIsLandscape;
      const std::string tOccasion =
          tScene.miIsOfLastPacket ? tScene.miName : tScene.miScreen + (tIsLandscape ? " turned" : "");
      if (!tScene.miIsOfLastPacket) ExpectScreen(tScene);
      for (std::size_t tAt = tScene.miIsOfLastPacket ? tSteps.size() - 1 : 0; tAt < tSteps.size(); ++tAt) {
        if (tSteps[tAt].miWhat > 0) TryPacket(tScene, tAt, tOccasion);
      }
    }
    RecordProperty("scenes played", miPlayed);
  }

  const stage::Stage miStage{{.frame = Replay::FRAME}};

 private:
  // The table itself is always open: there the requests tell whether the scene has gone its way.
  static void ExpectScreen(const Scene& aiScene) {
    Replay tTable(aiScene.miTraffic.miSetting);
    std::vector<int> tRequests;
    tTable.OnRequest([&](int aiCommand, const auto&, auto) { tRequests.push_back(aiCommand); });
    for (const Step& tStep : aiScene.miTraffic.miSteps) {
      EXPECT_TRUE(tTable.Take(tStep)) << aiScene.miName << ": no widget for " << tStep.miBody;
      tTable.Frames(tStep.miFrames);
    }
    EXPECT_TRUE(Replay::IsOpen(aiScene.miScreen)) << aiScene.miName;
    EXPECT_EQ(tRequests, aiScene.miRequests) << aiScene.miName;
  }

  // Each number of a command is replaced by itself once. On every occasion, a state of the hand, a kind of
  // message or a dialog, all numbers of a field are replaced together, which sums and orders mind more. No
  // trial is made twice: a cut counts once for each command and occasion, a single number once for each
  // command.
  void TryPacket(const Scene& aiScene, std::size_t aiPlace, const std::string& aiOccasion) {
    const Step& tStep = aiScene.miTraffic.miSteps[aiPlace];
    const std::string& tCommand = TavorinCmd_pb::Cmd_Name(tStep.miWhat);
    const bool tIsState = tCommand.ends_with("StateChange");
    if (tIsState && aiOccasion != aiScene.miName) return;  // the states have scenes of their own
    Rehearsal tRehearsal(aiScene, aiPlace);
    const auto tPlay = [&](const std::string& aiBody, int aiFrames) {
      tRehearsal.Play(aiBody, aiFrames);
      EXPECT_TRUE(tRehearsal.StillAnswers()) << miCase;
      ++miPlayed;
    };
    const auto tMessage = MessageOf(tStep);

    // The entrance, which is the first step, is the same on all occasions.
    std::vector<std::string> tShorter;  // that are messages still
    for (std::size_t tLength = 0; tLength <= tStep.miBody.size(); ++tLength) {
      if (!IsNew(fmt::format("{} {} cut to {}", tCommand, aiPlace == 0 ? "" : aiOccasion, tLength))) continue;
      miCase = fmt::format("{}: {} cut to {} bytes", aiScene.miName, tCommand, tLength);
      const std::string tCut = tStep.miBody.substr(0, tLength);
      tMessage->ParseFromString(tCut) ? tShorter.push_back(tCut) : tRehearsal.Hear(tCut);
    }
    EXPECT_TRUE(tRehearsal.HasStayed()) << aiScene.miName << ": " << tCommand << " cut within a field";
    for (const std::string& tCut : tShorter) {
      miCase = fmt::format("{}: {} cut to {} bytes", aiScene.miName, tCommand, tCut.size());
      tPlay(tCut, MOMENT);
    }

    ASSERT_TRUE(tMessage->ParseFromString(tStep.miBody));
    Numbers tNumbers;
    Collect(*tMessage, tCommand, tNumbers);
    for (const auto& [tPath, tField] : tNumbers) {
      const auto tReplace = [&, &tPath = tPath](std::span<const Number> aiSome, int aiFrames) {
        std::vector<std::int64_t> tOld;
        for (const Number& tNumber : aiSome) tOld.push_back(tNumber.Get());
        for (const std::int64_t tValue :
             {std::int64_t{-1}, std::int64_t{0}, std::numeric_limits<std::int64_t>::max()}) {
          if (std::ranges::count(tOld, tValue) == std::ssize(tOld)) continue;
          miCase = fmt::format("{}: {} of {} as {}", aiScene.miName, aiSome.size(), tPath, tValue);
          for (const Number& tNumber : aiSome) tNumber.Set(tValue);
          tPlay(tMessage->SerializeAsString(), aiFrames);
        }
        for (std::size_t tAt = 0; tAt < aiSome.size(); ++tAt) aiSome[tAt].Set(tOld[tAt]);
      };
      // Many commands carry the room along. A state shows it, and a dialog its terms.
      const bool tIsOfRoom = tPath.find("GameRoomInfo.") != std::string::npos;
      const bool tIsShown =
          aiPlace == 0 ? tPath.find("RoomBaseInfo.") != std::string::npos : tIsState || !tIsOfRoom;
      if (IsNew(tIsShown ? tPath + aiOccasion : tPath)) tReplace(tField, tIsState ? WHOLE_STATE : MOMENT);
      for (std::size_t tAt = 0; tField.size() > 1 && tAt < tField.size(); ++tAt) {
        if (IsNew(fmt::format("{} {}", tPath, tAt))) tReplace({&tField[tAt], 1}, MOMENT);
      }
    }
  }
  bool IsNew(std::string aiTrial) { return miTried.insert(std::move(aiTrial)).second; }

  std::set<std::string> miTried;
  std::string miCase;
  int miPlayed = 0;
};

TEST_P(HostilePackets, OfThePracticeClubLeaveTheTableRunning) { Try(RecordScenes(GetParam())); }
TEST_P(HostilePackets, WithEveryFieldLeaveTheTableRunning) { Try(MakeSamples(RecordScenes(GetParam()))); }

INSTANTIATE_TEST_SUITE_P(Games, HostilePackets, testing::Values("stud", "pineapple", "cowboy"),
                         [](const auto& aiInfo) { return std::string(aiInfo.param); });

}  // namespace

}  // namespace tableclient
