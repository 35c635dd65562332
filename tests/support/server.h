// The server of a table with seats, for tests: it sends messages by name, written as text, and tells what
// each did to the table.
#pragma once

#include <algorithm>
#include <iterator>
#include <string>
#include <utility>
#include <vector>

#include <fmt/ranges.h>
#include <google/protobuf/text_format.h>

#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "hub.h"
#include "proto/TavorinCmd.pb.h"
#include "support/testclient.h"

namespace tableclient {

// Drives a table from the server's side and turns the outcome into one line of text that a test
// can compare. SetUp starts the client and waits for the hub to announce a desk; Listen then
// subscribes to the desk's events, which add short phrases to miHeard. Effect builds a protobuf
// message from text, hands it to the client, and gathers phrases, requests and host calls through
// Take. A fixture for one game derives from this and supplies its own event names and details.
// Client must bring Start, Receive, Frames and a miHost with the two lists that Take empties.
template <class Client>
class Server : public Client {
 protected:
  using MessagePtr = std::unique_ptr<google::protobuf::Message>;
  using Names = std::vector<std::pair<EventType, std::string>>;

  // Starts the client, and listens at every desk that it opens.
  void SetUp() override {
    this->Start();
    G_Hub->GetHubEvent().AddListen(
        SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG,
        [this](Event& aiEvent) { return Listen(*aiEvent.miData.as<OpenedDesk>()->miGameDesk), 0; }, 1);
  }
  // What the game calls its own events, and says of their data.
  virtual Names GetNames() const = 0;
  // Detail asks this last, when none of its own types fits. An empty string adds nothing to the
  // line.
  virtual std::string OwnDetail(const EventData& aiData) const = 0;
  // Called after the subscriptions are made, so events that a game causes here are heard.
  virtual void OnDeskOpened(gamedeskbase& aiDesk) = 0;

  // An unknown name fails the test and gives null. A text that doesn't parse fails it too, yet the
  // message still comes back, since EXPECT_TRUE doesn't stop the test.
  static MessagePtr Make(const std::string& aiName, const std::string& aiText = {}) {
    // The first schema that knows the name wins, so the order matters where two of them share one.
    for (const char* tSchema :
         {"TavorinCRB_pb", "TavorinOFC_pb", "Tavorin_pb", "TavorinMTT_pb", "TavorinHttpUser_pb",
          "TavorinHttpClub_pb", "TavorinHttpBillCRB_pb", "TavorinHttpBillOFC_pb", "TavorinHttp_pb"}) {
      const auto* tType = google::protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName(
          std::string(tSchema) + "." + aiName);
      if (!tType) continue;
      // The factory keeps the prototype; New makes a fresh message, which the pointer owns.
      MessagePtr tMessage(google::protobuf::MessageFactory::generated_factory()->GetPrototype(tType)->New());
      EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(aiText, tMessage.get())) << aiText;
      return tMessage;
    }
    ADD_FAILURE() << "no message " << aiName;
    return nullptr;
  }
  static int Command(const std::string& aiName) {
    TavorinCmd_pb::Cmd tCommand{};
    EXPECT_TRUE(TavorinCmd_pb::Cmd_Parse("Cmd_" + aiName, &tCommand)) << aiName;
    return tCommand;
  }
  void Send(const std::string& aiName, const std::string& aiText) {
    // One name serves both for the command, where Cmd_ is put before it, and for the message type.
    // The message lives until Receive has returned.
    this->Receive(Command(aiName), *Make(aiName, aiText));
  }

  // What a message led to: the desk's events, then requests and calls to the host; behind the bar those of
  // the next frame.
  std::string Effect(const std::string& aiName, const std::string& aiText) {
    // Empties what earlier steps left, so that it isn't taken for an effect of this message.
    Take();
    Send(aiName, aiText);
    const std::string tNow = Take();
    this->Frames();
    const std::string tNext = Take();
    // With "turn" at once and "host CancelQueue" in the next frame this gives "turn | host
    // CancelQueue"; without the first, "| host CancelQueue"; without the second, "turn" and no
    // bar.
    return tNext.empty() ? tNow : tNow + (tNow.empty() ? "| " : " | ") + tNext;
  }
  // Events come first, then requests, then host calls, whatever their order in time was. Both
  // lists of the host are emptied, so a test that wants a request as a message must fetch it
  // beforehand.
  std::string Take() {
    for (const auto& tRequest : this->miHost.miRequests) {
      miHeard.push_back(
          ">" + TavorinCmd_pb::Cmd_Name(static_cast<TavorinCmd_pb::Cmd>(tRequest.miCommand)).substr(4));
    }
    for (const std::string& tCall : this->miHost.miCalls) miHeard.push_back("host " + tCall);
    this->miHost.miRequests.clear();
    this->miHost.miCalls.clear();
    return fmt::format("{}", fmt::join(std::exchange(miHeard, {}), ", "));
  }

  // Outlasts Take, and changes with the next event named open.
  EventData miLastOpened;  // what the last screen was opened with

 private:
  void Listen(gamedeskbase& aiDesk) {
    Names tNames{
        {GAME_MSG_POPUP_PAG, "open"},
        {GAME_MSG_CLOSE_PAG, "close"},
        {GAME_MSG_ENTER_GAME_ROOM_MSG, "room"},
        {GAME_MSG_SYSTEM_GAME_ROOM_PUSH_MSG, "place"},
        {GAME_MSG_UPDATE_USER_STATE_MSG, "seats"},
        {GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, "seat"},
        {GAME_MSG_SITDOWN_NOTIFY_MSG, "turn"},
        {GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG, "tips"},
        {GAME_MSG_NOTIFY_SETTING_GAMETHEME_MSG, "theme"},
        {GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG, "card of"},
        {GAME_MSG_UPDATE_FRIEND_FACE_ITEM_PAG, "paid"},
        {GAME_MSG_NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG, "mute"},
        {GAME_MSG_ADD_BULLET_DATA_MSG, "comment"},
        {GAME_MSG_NOTYFY_CLUB_BUYIN_MSG, "clubs"},
        {GAME_MSG_CHANGE_SOUND_STATE, "sound"},
        {GAME_MSG_PAUSE_UPDATE_PAG_MSG, "menu"},
        {GAME_MSG_UPDATE_REALTIMESITUATIONMAIN_DATA_PAG, "standings"},
        {GAME_MSG_COLLECTION_SUCCESS_PAG, "saved"},
        {GAME_MSG_REMOVE_COLLECTION_SUCCESS_PAG, "removed"},
        {GAME_MSG_RECONNECT_UPDATE_MSG, "anew"},
        {GAME_MSG_ACTION_GAME_PAUSE_AND_RESUME_MSG, "countdowns"},
        {GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, "stack"},
        {GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG, "control on"},
        {GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG, "control off"},
        {GAME_MSG_FREE_FACE_MSG, "face"},
        {GAME_MSG_DELAY_ITEM_UPDATE_MSG, "delay"},
        {PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG, "own face"},
        {PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, "remark"},
        {PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, "buy in"},
    };
    std::ranges::move(GetNames(), std::back_inserter(tNames));
    for (const auto& [tType, tName] : tNames) {
      // tName is copied into the handler, because tNames ends with Listen while the handler is
      // still to be called later.
      aiDesk.GetEventMgr().AddListen(
          tType,
          [this, tName = tName](Event& aiEvent) {
            if (tName == "open") miLastOpened = aiEvent.miData;
            std::string tLine = tName;
            // Page name and detail follow the event's name where there are any: seat with a
            // ChangedUser 1001 and no page reads "seat 1001".
            for (const std::string& tWord : {aiEvent.miPagName, Detail(aiEvent.miData)}) {
              if (!tWord.empty()) tLine += " " + tWord;
            }
            miHeard.push_back(tLine);
            return 0;
          },
          1, this);  // before the client's own, which may keep an event from later ones
    }
    OnDeskOpened(aiDesk);
  }
  std::string Detail(const EventData& aiData) const {
    // as gives null for data of another type, so the first match decides.
    if (const auto* t = aiData.as<ChangedUser>()) return std::to_string(t->miUuid);
    if (const auto* t = aiData.as<ChangedSeat>()) return std::to_string(t->miPos);
    if (const auto* t = aiData.as<OpenBuyin>()) return std::to_string(t->mibuyType);
    if (const auto* t = aiData.as<StandingsUpdate>()) return std::to_string(t->miUpdateIndex);
    if (const auto* t = aiData.as<LeagueCredit>()) return std::to_string(t->miCoin);
    // The word back shows that a callback is attached: code 12 reads "12 back" with one and "12"
    // without.
    if (const auto* t = aiData.as<ErrorTip>())
      return std::to_string(t->miErrCode) + (t->miFunCall ? " back" : "");
    if (const auto* t = aiData.as<ShopPrompt>())
      return std::to_string(t->miBuyType) + (t->miCallfFun ? " back" : "");
    if (const auto* t = aiData.as<RoomNotice>()) return std::to_string(t->miType);
    if (const auto* t = aiData.as<WaitMode>()) return std::to_string(t->miType);
    if (const auto* t = aiData.as<WeakTips>()) return "'" + t->miStr + "'";
    if (const auto* t = aiData.as<TextLine>()) return "'" + t->miTipsText + "'";
    if (const auto* t = aiData.as<Question>()) return "'" + t->aiText + "'";
    // A user without a position reads as "1001 at -1".
    if (const auto* t = aiData.as<InfoPagUser>())
      return fmt::format("{} at {}", t->uuid, t->miGPSPos.value_or(-1));
    if (const auto* t = aiData.as<PlayerFace>()) return fmt::format("{} {}", t->uuid, t->sMsg);
    if (const auto* t = aiData.as<FreeFace>()) return t->sMsg;
    if (const auto* t = aiData.as<BulletData>()) return fmt::format("{} {}", t->miNameText, t->miText);
    return OwnDetail(aiData);
  }

  std::vector<std::string> miHeard;
};

}  // namespace tableclient
