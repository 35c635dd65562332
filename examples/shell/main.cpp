// The smallest whole shell: a host, a table from a packet built by hand, a tap, and the request that it
// sends. With the argument "window" it then shows the table; without, it needs no display.
#include <chrono>
#include <iostream>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "globaldefine.h"
#include "host/cclientplatform.h"
#include "log.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCommon.pb.h"
#include "stage/stage.h"
#include "tableclient.h"

constexpr std::int64_t PLAYER = 1001, ROOM = 5000, CLUB = 7;

// What the app answers to the client. An app without a shop, voice or updates leaves their calls empty.
class Host : public tableclient::CClientPlatform {
 public:
  using Record = tableclient::HostRecord;

  // The last request. An app sends each to its server.
  int lastCommand = 0;
  std::string lastBytes;

  // A client that could not start has registered none, and its log says why.
  void call(const std::string& name, const tableclient::HostArguments& arguments) {
    if (const auto callback = callbacks.find(name); callback != callbacks.end()) callback->second(arguments);
  }
  // A packet as the server sends it. It reaches the client between two frames.
  void receive(int command, const google::protobuf::Message& message) {
    TavorinCommon_pb::Package package;
    package.set_uuid(PLAYER);
    package.set_ecmd(command);
    package.set_body(message.SerializeAsString());
    call("Requestscrphandler", {package.SerializeAsString()});
  }

  // Packets. This server doesn't cipher them.
  std::int64_t SendPacket(int command, const std::string& bytes) override {
    lastCommand = command;
    lastBytes = bytes;
    return ++sequence;
  }
  std::int64_t SendHttpPacket(int command, const std::string& bytes) override {
    return SendPacket(command, bytes);
  }
  std::string TeadeCode(const std::string& body) override { return body; }
  std::string StaticTeadeCode(const std::string& body) override { return body; }
  int ExecuteSpecialHandling() override { return 0; }
  void ExecuteCachedPackages() override {}
  void SetBingscrphandler(const std::string& name, tableclient::HostHandler handler) override {
    callbacks[name] = std::move(handler);
  }

  // The player, the club and the others.
  std::int64_t GetUuid() override { return PLAYER; }
  Record GetChatData() override {
    return {{"clubId", CLUB}, {"clubName", "Club"}, {"Popularity", 5000}, {"lCoin", 100}, {"luckyCoin", 0}};
  }
  Record GetUserBaseInfoData(std::int64_t) override { return {}; }
  Record GetFriendUserData(std::int64_t, int, int) override { return {}; }
  tableclient::stage::Frame GetHeadTexture(std::int64_t, const std::string&, int, float, float) override {
    return {};
  }
  double GetLeagueCoin(std::int64_t) override { return 0; }
  Record GetDynamicConfig(double) override { return {{"ServiceFee", 5}}; }
  void ChangeGameRoomId(std::int64_t, std::int64_t) override {}
  void StopGame(int, const std::string&) override {}  // the player has left the table

  // The device and its settings.
  std::int64_t GetLocationMilliTime() override {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
  }
  std::string GetTimeZoneId() override { return "UTC"; }
  int GetIsIphoneX() override { return 0; }
  std::string GetCurDeviceModel() override { return {}; }
  Platform GetPlatform() override { return Platform::Other; }
  Record GetBatteryLevelAndCharge() override { return {{"BatteryLevel", 1}, {"Charge", 0}}; }
  void SetOrientation(int) override {}
  Record GetGameGlobalSetting() override { return {}; }
  int GetSoundEffectOnOff() override { return 1; }

  // Voice and comments, the app's own pages, updates.
  int GetCommentOnOff(std::int64_t, std::int64_t) override { return 0; }
  std::vector<std::string> GetAllUserSoundOnOff(std::int64_t) override { return {}; }
  void CancelQueue() override {}
  void SetEnableVoice(bool) override {}
  void CloseComment() override {}
  int GetSNGControlBuyinMsgNum() override { return 0; }
  int GetCreditApplyMsgNum() override { return 0; }
  void GoToSNGControlBuyin() override {}
  void GoToCreditApplyPag() override {}
  void GoToShop(int) override {}
  void CompareUpdate(const Record&) override {}
  bool IsUpdateProceed() override { return false; }

 private:
  std::map<std::string, tableclient::HostHandler> callbacks;
  std::int64_t sequence = 0;
};

// The server's answer to entering: a Caribbean stud table with a dealer, a player and four free seats.
TavorinCRB_pb::SCEnterCrbGameRoomRsp makeAnswer() {
  TavorinCRB_pb::SCEnterCrbGameRoomRsp answer;
  auto& room = *answer.mutable_stcrbgameroominfo();
  room.set_ecrbroomgamestate(TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_WAIT);
  auto& facts = *room.mutable_stcrbgameroombaseinfo();
  facts.set_lcrbgameroomid(ROOM);
  facts.set_sroomname("Friday night");
  facts.set_iroomseat(6);
  facts.set_lminbet(10);
  facts.set_lmaxbet(100);
  for (const char* name : {"Ada", "Ben", "", "", "", ""}) {
    auto& seat = *room.add_vcrbusergameinfonet();
    const int position = room.vcrbusergameinfonet_size();
    seat.mutable_stuserinfo()->set_uuid(*name ? 2000 + position : 0);
    seat.mutable_stuserinfo()->set_strnick(name);
    seat.set_bgameroledealer(position == 1);
    seat.set_lremainstacks(*name ? 1000 : 0);
  }
  return answer;
}

int main(int count, char** arguments) {
  const bool window = count > 1 && std::string(arguments[1]) == "window";
  // Of the log this app wants the errors alone.
  tableclient::logging::SetSink([](std::string_view line) {
    if (line.starts_with("SCRP ERROR")) std::cerr << line << "\n";
  });

  Host host;
  tableclient::CClientPlatform::Install(&host);
  tableclient::stage::Stage stage({.frame = {1080, 1920}, .window = window, .title = "A table"});
  tableclient::TableClient client(PACKAGE, 1);  // the folder of src/ and res/, and the seed of chance

  // An app asks its server for the room with a CSEnterCrbGameRoom, whose answer opens the table.
  host.call("StartGamehandler",
            {std::int64_t{tableclient::GAME_TYPE_CRB}, std::int64_t{tableclient::G_LANGUAGE_ENGLISH},
             std::int64_t{0}, ROOM, std::string("Club"), CLUB});
  host.receive(TavorinCmd_pb::Cmd_SCEnterCrbGameRoomRsp, makeAnswer());
  for (int frame = 0; frame < 60; ++frame) stage.step(1 / 60.0f);

  if (!stage.tap("sitdownbutton")) {  // as a finger on the first free seat
    std::cerr << "There is no table with a free seat\n";
    return 1;
  }
  TavorinCRB_pb::CSSitDownCrbGameRoom request;
  if (host.lastCommand != TavorinCmd_pb::Cmd_CSSitDownCrbGameRoom ||
      !request.ParseFromString(host.lastBytes)) {
    std::cerr << "The tap has sent no request for the seat\n";
    return 1;
  }
  std::cout << "The tap asks for seat " << request.iseat() << " of room " << request.lcrbgameroomid() << "\n";

  using Clock = std::chrono::steady_clock;
  for (auto last = Clock::now(); window && stage.pollWindow();) {
    const auto now = Clock::now();
    stage.step(std::chrono::duration<float>(now - last).count());
    stage.draw();
    last = now;
  }
}
