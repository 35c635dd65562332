// The server of a Caribbean stud table, for tests: it sends messages by name, written as text, and tells what
// each did to the table.
#pragma once

#include <map>
#include <string>

#include <google/protobuf/text_format.h>

#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "gameglobal.h"
#include "hub.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinMTT.pb.h"
#include "support/crbtable.h"

class CrbServer : public TestClient {
 protected:
  using RoomInfo = TavorinCRB_pb::CrbGameRoomInfo;
  using MessagePtr = std::unique_ptr<google::protobuf::Message>;
  static constexpr std::int64_t Local_RoomId = 5000;
  static constexpr int Local_Self = 1001;   // sits at 1
  static constexpr int Local_Other = 1002;  // sits at 2

  void SetUp() override {
    Start();
    StartGame(GAME_TYPE_CRB, Local_RoomId);
    G_Hub->GetHubEvent().AddListen(
        SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG,
        [this](Event& aiEvent) { return Listen(*aiEvent.miData.as<OpenedDesk>()->miGameDesk), 0; }, 1);
  }

  // Everybody has bet, and the own user is asked to raise.
  static RoomInfo Room() {
    RoomInfo tRoom;
    google::protobuf::TextFormat::ParseFromString(R"(
      stCrbGameRoomBaseInfo {
        lCrbGameRoomId: 5000 sRoomName: "Room" stCreateUserBaseInfo { uuid: 1002 } IRoomSeat: 6
        bStartedGame: 1 lBaseBuyin: 200 iMinBuyInMultiple: 10 iMaxBuyInMultiple: 50
        lMinDealerMinBuyin: 5000 lMaxDealerMinBuyin: 9000 lMinBet: 10 lMaxBet: 100 iThinkingInterval: 15
      }
      stCrbPoolInfo { uuid: 7 iPotType: 1 lPotAnte: 5 lPotNum: 4000 }
      vCrbUserGameInfoNet {
        stUserInfo { uuid: 1000 strNick: "Dealer" } bGameRoleDealer: 1 lRemainStacks: 6000
        eCrbUserGameState: 4 vCurrentHands: [ 3, -1, -1, -1, -1 ] iShowDealCard: 3
      }
      vCrbUserGameInfoNet {
        stUserInfo { uuid: 1001 strNick: "Self" } lRemainStacks: 500 eCrbUserGameState: 5 lBetStacks: 20
        lPotAnteNum: 5 lBettingId: 77 lActTime: 1800000000000 vCurrentHands: [ 0, 13, 26, 39, 12 ]
        ePokerPatternType: 8
      }
      vCrbUserGameInfoNet {
        stUserInfo { uuid: 1002 strNick: "Other" } lRemainStacks: 300 eCrbUserGameState: 6 lBetStacks: 30
        lRaiseStacks: 60 vCurrentHands: [ -1, -1, -1, -1, -1 ]
      }
      vCrbUserGameInfoNet {} vCrbUserGameInfoNet {} vCrbUserGameInfoNet {}
      eCrbRoomGameState: 4 lGameHandId: 31 bStateChange: 1)",
                                                  &tRoom);
    return tRoom;
  }
  static std::string In(const RoomInfo& aiRoom) {
    return "stCrbGameRoomInfo { " + aiRoom.ShortDebugString() + " } ";
  }
  void Enter(const RoomInfo& aiRoom = Room()) {
    Send("SCEnterCrbGameRoomRsp", In(aiRoom));
    Frames();
  }
  static gamedeskcrb& Desk() { return dynamic_cast<gamedeskcrb&>(*G_Hub->GetGameDesk(Local_RoomId)); }
  static gameroomcrb& Model() { return *Desk().GetGameRoom(); }

  static MessagePtr Make(const std::string& aiName, const std::string& aiText = {}) {
    for (const char* tSchema : {"TavorinCRB_pb", "Tavorin_pb", "TavorinMTT_pb", "TavorinHttpUser_pb",
                                "TavorinHttpClub_pb", "TavorinHttpBillCRB_pb", "TavorinHttp_pb"}) {
      const auto* tType = google::protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName(
          std::string(tSchema) + "." + aiName);
      if (!tType) continue;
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
    Receive(Command(aiName), *Make(aiName, aiText));
  }

  // What a message led to: the desk's events, then requests and calls to the host; behind the bar those of
  // the next frame.
  std::string Effect(const std::string& aiName, const std::string& aiText) {
    Take();
    Send(aiName, aiText);
    const std::string tNow = Take();
    Frames();
    const std::string tNext = Take();
    return tNext.empty() ? tNow : tNow + (tNow.empty() ? "| " : " | ") + tNext;
  }
  std::string Take() {
    for (const auto& tRequest : miHost.miRequests) {
      miHeard.push_back(
          ">" + TavorinCmd_pb::Cmd_Name(static_cast<TavorinCmd_pb::Cmd>(tRequest.miCommand)).substr(4));
    }
    for (const std::string& tCall : miHost.miCalls) miHeard.push_back("host " + tCall);
    miHost.miRequests.clear();
    miHost.miCalls.clear();
    return fmt::format("{}", fmt::join(std::exchange(miHeard, {}), ", "));
  }

  EventData miLastOpened;  // what the last screen was opened with
  bool miIsDrawn = false;  // by its own screens, which ask for things too

 private:
  void Listen(gamedeskbase& aiDesk) {
    static const std::map<int, std::string> tNames{
        {MSG_TYPE_ENUM_CRB_POPUP_PAG, "open"},
        {MSG_TYPE_ENUM_CRB_CLOSE_PAG, "close"},
        {MSG_TYPE_ENUM_CRB_ENTER_GAME_ROOM_MSG, "room"},
        {MSG_TYPE_ENUM_CRB_SYSTEM_CRB_GAME_ROOM_PUSH_MSG, "place"},
        {MSG_TYPE_ENUM_CRB_UPDATE_USER_STATE_MSG, "seats"},
        {MSG_TYPE_ENUM_CRB_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, "seat"},
        {MSG_TYPE_ENUM_CRB_SITDOWN_NOTIFY_MSG, "turn"},
        {MSG_TYPE_ENUM_CRB_UPDATE_WAIT_PAG_PAUSE_PAG_MSG, "tips"},
        {MSG_TYPE_ENUM_CRB_UPDATE_POKER_HANDRESULT_BY_HAND_MSG, "hand"},
        {MSG_TYPE_ENUM_CRB_NOTIFY_SETTING_GAMETHEME_MSG, "theme"},
        {MSG_TYPE_ENUM_CRB_NOTYFY_UPDATE_INFOPAG_MSG, "card of"},
        {MSG_TYPE_ENUM_CRB_UPDATE_FRIEND_FACE_ITEM_PAG, "paid"},
        {MSG_TYPE_ENUM_CRB_NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG, "mute"},
        {MSG_TYPE_ENUM_CRB_ADD_BULLET_DATA_MSG, "comment"},
        {MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_BUYIN_MSG, "clubs"},
        {MSG_TYPE_ENUM_CRB_CHANGE_SOUND_STATE, "sound"},
        {MSG_TYPE_ENUM_CRB_PAUSE_UPDATE_PAG_MSG, "menu"},
        {MSG_TYPE_ENUM_CRB_UPDATE_REALTIMESITUATIONMAIN_DATA_PAG, "standings"},
        {MSG_TYPE_ENUM_CRB_COLLECTION_SUCCESS_PAG, "saved"},
        {MSG_TYPE_ENUM_CRB_REMOVE_COLLECTION_SUCCESS_PAG, "removed"},
        {MSG_TYPE_ENUM_CRB_GAME_ACTION_MSG, "action"},
        {MSG_TYPE_ENUM_CRB_RECONNECT_UPDATE_MSG, "anew"},
        {MSG_TYPE_ENUM_CRB_CLEAR_OPERATION_FLAG_MSG, "clear"},
        {MSG_TYPE_ENUM_CRB_ACTION_GAME_PAUSE_AND_RESUME_MSG, "countdowns"},
        {MSG_TYPE_ENUM_CRB_ACTION_GAME_WIN_JACKPOT_MSG, "jackpot"},
        {MSG_TYPE_ENUM_CRB_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, "stack"},
        {MSG_TYPE_ENUM_CRB_UPDATE_BUYIN_CONTROL_ENABLE_MSG, "control on"},
        {MSG_TYPE_ENUM_CRB_UPDATE_BUYIN_CONTROL_DISABLE_MSG, "control off"},
        {MSG_TYPE_ENUM_CRB_FREE_FACE_MSG, "face"},
        {MSG_TYPE_ENUM_CRB_DELAY_ITEM_UPDATE_MSG, "delay"},
        {MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG, "coin"},
        {MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG, "wallets"},
        {PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG, "own face"},
        {PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, "remark"},
        {PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, "buy in"},
    };
    if (!miIsDrawn) {
      for (const char* tPag : {"crbmainscenepag", "crbmainmenupag"}) {
        aiDesk.GetUiMgr()->Register<NotedPag>(tPag);
      }
    }
    for (const auto& [tType, tName] : tNames) {
      aiDesk.GetEventMgr().AddListen(
          tType,
          [this, &tName = tName](Event& aiEvent) {
            if (aiEvent.type == MSG_TYPE_ENUM_CRB_POPUP_PAG) miLastOpened = aiEvent.miData;
            std::string tLine = tName;
            for (const std::string& tWord : {aiEvent.miPagName, Detail(aiEvent.miData)}) {
              if (!tWord.empty()) tLine += " " + tWord;
            }
            miHeard.push_back(tLine);
            return 0;
          },
          1, this);
    }
  }
  static std::string Detail(const EventData& aiData) {
    if (const auto* t = aiData.as<ChangedUser>()) return std::to_string(t->miUuid);
    if (const auto* t = aiData.as<ChangedSeat>()) return std::to_string(t->miPos);
    if (const auto* t = aiData.as<OpenBuyin>()) return std::to_string(t->mibuyType);
    if (const auto* t = aiData.as<StandingsUpdate>()) return std::to_string(t->miUpdateIndex);
    if (const auto* t = aiData.as<LeagueCredit>()) return std::to_string(t->miCoin);
    if (const auto* t = aiData.as<ErrorTip>())
      return std::to_string(t->miErrCode) + (t->miFunCall ? " back" : "");
    if (const auto* t = aiData.as<ShopPrompt>())
      return std::to_string(t->miBuyType) + (t->miCallfFun ? " back" : "");
    if (const auto* t = aiData.as<RoomNotice>()) return std::to_string(t->miType);
    if (const auto* t = aiData.as<WaitMode>()) return std::to_string(t->miType);
    if (const auto* t = aiData.as<WeakTips>()) return "'" + t->miStr + "'";
    if (const auto* t = aiData.as<TextLine>()) return "'" + t->miTipsText + "'";
    if (const auto* t = aiData.as<Question>()) return "'" + t->aiText + "'";
    if (const auto* t = aiData.as<InfoPagUser>())
      return fmt::format("{} at {}", t->uuid, t->miGPSPos.value_or(-1));
    if (const auto* t = aiData.as<PlayerFace>()) return fmt::format("{} {}", t->uuid, t->sMsg);
    if (const auto* t = aiData.as<FreeFace>()) return t->sMsg;
    if (const auto* t = aiData.as<BulletData>()) return fmt::format("{} {}", t->miNameText, t->miText);
    if (const auto* t = aiData.as<crb::WinJackpot>()) return t->miWinnerList[0].snickname();
    if (const auto* t = aiData.as<crb::HandResult>()) return std::to_string(t->miHandResult->lhandid());
    if (const auto* t = aiData.as<crb::OwnAction>()) {
      return fmt::format("{} {} {} {}", t->miType, t->lStacks, t->lPotAnte, t->lRemainStacks);
    }
    return {};
  }

  std::vector<std::string> miHeard;
};
