// Hands each packet from the servers to the function that handles its command. Every game's protocol centre
// derives from commandtable, and its constructor names the handlers: On(Cmd_SCPushMsg, &Centre::PushMsg). A
// handler gets the parsed message, and the request that it answers. It isn't called for a body that can't be
// parsed, for an answer about another user, or for a success that a newer one has overtaken (KeepNewest).
#pragma once

#include <initializer_list>
#include <unordered_map>

#include "comm/desk/tabledesk.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/screen/lodingpag.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "oneline.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

// A message, and the request that it answers, which tells its age. A push has none: there IsAsked() is false.
template <class Message>
struct Received : std::shared_ptr<Message> {
  Received() = default;
  Received(std::shared_ptr<Message> aiMessage, openrequests::Answered aiRequest)
      : std::shared_ptr<Message>(std::move(aiMessage)), miRequest(std::move(aiRequest)) {}
  template <class Whole>
  Received(const Received<Whole>& aiWhole, Message* aiPart)  // keeps the whole message alive
      : std::shared_ptr<Message>(aiWhole, aiPart), miRequest(aiWhole.miRequest) {}

  openrequests::Answered miRequest;
};

class commandtable {
 public:
  commandtable(std::string aiName, int aiGameType) : miName(std::move(aiName)), miGameType(aiGameType) {
    G_Hub->GetHubEvent().Listen(SYSTEM_MSG_TYPE_ENUM_PROTO_DISTRIBUTE, this,
                                &commandtable::OnProtoDistribute);
  }

 protected:
  ~commandtable() = default;
  using Answered = openrequests::Answered;
  enum class Key { Regular, Fixed };  // by which the host deciphers a body; Fixed: a reconnection's answer

  // Names a command's handler: a member function of the centre, or any other that takes the message.
  template <class Message, class Centre>
  void On(int aiCommand, void (Centre::*aiHandler)(const Received<Message>&), Key aiKey = Key::Regular) {
    On<Message>(aiCommand, std::bind_front(aiHandler, static_cast<Centre*>(this)), aiKey);
  }
  template <class Message, class Handler>
  void On(int aiCommand, const Handler& aiHandler, Key aiKey = Key::Regular) {
    miProtoPacketCallFun[aiCommand] = [=, this](const TavorinCommon_pb::Package& aiPackage,
                                                const Answered& aiRequest) {
      if (const auto tMessage = Parse<Message>(aiPackage, aiRequest, aiKey)) aiHandler(tMessage);
    };
  }
  template <class Message>  // for an answer that changes nothing here
  void OnLogged(int aiCommand) {
    On<Message>(aiCommand, &LogAnswer<Message>);
  }
  template <class Message>
  static void LogAnswer(const Received<Message>& aiRsp) {
    My_Scrp_log(" file=[protocolcenter] fun=[loganswer];", Message::descriptor()->name(), aiRsp->eerrcode());
  }

  // HTTP answers overtake each other. Of these commands, a success older than the last one is dropped.
  void KeepNewest(std::initializer_list<int> aiCommands) {
    for (const int tCommand : aiCommands) miNewest[tCommand] = 0;
  }
  // Called for a success. False: it is to be dropped. True: it counts as the newest from now on.
  bool TakeNewest(int aiCommand, const Answered& aiRequest) {
    const auto tNewest = miNewest.find(aiCommand);
    if (tNewest == miNewest.end() || !aiRequest.IsAsked()) return true;
    if (aiRequest.miOrder < tNewest->second) {
      logging::Line(" file=[{}] fun=[isovertaken]; a newer answer was taken, eCmd=[{}]", miName, aiCommand);
      return false;
    }
    tNewest->second = aiRequest.miOrder;
    return true;
  }

  // For whoever debugs a game against its server.
  bool miIsDecrypt = true;      // off: bodies are parsed as they come
  bool miNeedPrintRsp = false;  // every message goes to the log; not for a game with hidden cards
  void PrintRsp(const google::protobuf::Message& aiMessage) const {
    if (!logging::IsOn()) return;
    logging::Line(" file=[{}] fun=[printrsp]; {} {}", miName, aiMessage.GetTypeName(),
                  aiMessage.ShortDebugString());
  }

 private:
  void OnProtoDistribute(const ServerPacket& aiPacket) {  // every game's centre hears every packet
    const gameglobal& tGlobal = *G_Hub->GamegLobal;
    if (tGlobal.GetGameType() != miGameType) return;  // the last started table is another game's
    if (!tGlobal.GetIsOpenGmaeState() || tGlobal.GetIsEnterBackground()) return Miss(*aiPacket.miPackage);
    ProtoCallFun(*aiPacket.miPackage);
    ShowLoading(false);  // the page that covers a table until the next packet
  }

  // Drops what comes while no table has started, or the app is away: the whole room settles the requests. But
  // it may show bought chips only with the next hand: a purchase is noted, or the table offers it again.
  void Miss(const TavorinCommon_pb::Package& aiPackage) const {
    const Answered tRequest = GetOpenRequests().Answer(aiPackage, /*aiIsTaken=*/false);
    const auto* tDesk = dynamic_cast<tabledesk*>(G_Hub->GetGameDesk(tRequest.miRoomId));
    if (tDesk && tRequest.miKind == Asked::Purchase && IsSuccess(aiPackage))
      GetPurchases().OnAccepted(*tDesk->GetGameRoom());
    const bool tIsToEnter = TavorinCmd_pb::Cmd_Name(aiPackage.ecmd()).starts_with("Cmd_SCEnter");
    if (tIsToEnter && !tRequest.IsAsked()) G_Hub->miArrivals.OnEntryMissed();  // the host has asked
  }
  bool IsSuccess(const TavorinCommon_pb::Package& aiAnswer) const {
    Tavorin_pb::SCStandUpRsp tAnyAnswer;  // reads any answer: field 1 of each is the error code
    return tAnyAnswer.ParseFromString(GetDecryptProtoBuff(aiAnswer.body())) && tAnyAnswer.eerrcode() == 0;
  }

  void ProtoCallFun(const TavorinCommon_pb::Package& aiPackage) const {
    const auto tFound = miProtoPacketCallFun.find(aiPackage.ecmd());
    const bool tIsKnown = tFound != miProtoPacketCallFun.end();
    logging::Line(" file=[{}] fun=[protocallfun]; {}eCmd=[{}]", miName, tIsKnown ? "" : "no handler, ",
                  aiPackage.ecmd());
    // While this game's table is awaited, another game's may still be open. Its answers have no handler here:
    // so their requests stay open.
    const Answered tRequest = GetOpenRequests().Answer(aiPackage, /*aiIsTaken=*/tIsKnown);
    if (tIsKnown) tFound->second(aiPackage, tRequest);
  }

  std::string GetDecryptProtoBuff(const std::string& aiBody, Key aiKey = Key::Regular) const {
    if (!miIsDecrypt) return aiBody;
    return aiKey == Key::Fixed ? Host().StaticTeadeCode(aiBody) : Host().TeadeCode(aiBody);
  }

  template <class Message>  // gives null if the handler isn't to be called
  Received<Message> Parse(const TavorinCommon_pb::Package& aiPackage, const Answered& aiRequest, Key aiKey) {
    auto tMessage = std::make_shared<Message>();
    if (!aiPackage.has_body() || !tMessage->ParseFromString(GetDecryptProtoBuff(aiPackage.body(), aiKey))) {
      My_Scrp_log(" file=[protocolcenter] fun=[parse]; the body is no", Message::descriptor()->name());
      GetOpenRequests().Reopen(aiRequest);  // nothing tells yet what came of that request
      return {};
    }
    // Users' names lose their line breaks. That is slow, and many states of a hand are never played: so in a
    // state's push the hand state machine does it, once it plays the state.
    constexpr bool tIsHandState = requires { tMessage->vuuid(); };  // only such pushes list who has acted
    if constexpr (!tIsHandState) KeepOnOneLine(*tMessage);
    if (miNeedPrintRsp) PrintRsp(*tMessage);
    if constexpr (requires { tMessage->eerrcode(); }) {  // an answer
      if (IsForAnother(UserOf(*tMessage), aiRequest)) return {};
      if (tMessage->eerrcode() == 0 && !TakeNewest(aiPackage.ecmd(), aiRequest)) return {};
      if (tMessage->eerrcode() == 0) GetOpenRequests().Accept(aiRequest);
    }
    return {std::move(tMessage), aiRequest};
  }

  // Whom an answer is about, as the one whose purse it tells. 0: the answer names nobody.
  template <class Answer>
  static std::int64_t UserOf(const Answer& aiRsp) {
    if constexpr (requires { aiRsp.stuserbaseinfonet(); }) return aiRsp.stuserbaseinfonet().uuid();
    if constexpr (requires { aiRsp.stselfcowboyusergameinfonet(); })
      return aiRsp.stselfcowboyusergameinfonet().stuserbaseinfonet().uuid();
    if constexpr (requires { aiRsp.uuid(); }) return aiRsp.uuid();
    return 0;
  }
  // Such an answer tells nothing of what was asked for here: the request is open again.
  bool IsForAnother(std::int64_t aiUuid, const Answered& aiRequest) const {
    if (aiUuid == 0 || aiUuid == Host().GetUuid()) return false;
    logging::Line(" file=[{}] fun=[isforanother]; dropped, of uuid=[{}]", miName, aiUuid);
    GetOpenRequests().Reopen(aiRequest);
    return true;
  }

  const std::string miName;  // in the log
  const int miGameType;
  std::unordered_map<int, openrequests::Order> miNewest;  // the last success taken, by command
  std::unordered_map<int, std::function<void(const TavorinCommon_pb::Package&, const Answered&)>>
      miProtoPacketCallFun;

 public:
  // Dormant: for answers that come as a bare command and body. The hosts wrap each in an envelope.
  void HttpRequestPacket(int aiCommand, const std::string& aiBody) const {
    if (aiCommand != 0) HttpProtoCallFun(aiCommand, aiBody);
  }
  void HttpProtoCallFun(int aiCommand, const std::string& aiBody) const {
    const auto tFound = miHttpProtoPacketCallFun.find(aiCommand);
    if (tFound != miHttpProtoPacketCallFun.end()) return tFound->second(aiBody);
    logging::Line(" file=[{}] fun=[httpprotocallfun]; no handler, eCmd=[{}]", miName, aiCommand);
  }
  std::unordered_map<int, std::function<void(const std::string& aiBody)>> miHttpProtoPacketCallFun;
};

}  // namespace tableclient
