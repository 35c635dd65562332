// A pineapple table, opened and played by packets as the server sends them.
#pragma once

#include <string>
#include <vector>

#include "hub.h"
#include "pofcpoker/pofcpag.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "support/notation.h"
#include "support/prototext.h"
#include "support/testclient.h"

namespace tableclient {

class PofcTable : public TestClient {
 protected:
  using RoomInfo = TavorinOFC_pb::OfcGameRoomInfo;
  using Seat = TavorinOFC_pb::OfcUserGameInfoNet;
  static constexpr std::int64_t Local_RoomId = 5000;
  static constexpr std::int64_t Local_Self = 1001;   // sits at 0
  static constexpr std::int64_t Local_Other = 1002;  // sits at 1, and created the room

  // A started room of hand 31, before the deal. A third seat is empty.
  static RoomInfo Room(int aiSeats = 3) {
    RoomInfo tRoom;
    AddText(tRoom, R"(
      stOfcGameRoomBaseInfo {
        lOfcGameRoomId: 5000 sRoomName: "Room" stCreateUserBaseInfo { uuid: 1002 } bStartedGame: 1 lPoint: 10
        lBuyInMultiple: 100 lMinimumToContinue: 20 iPlacingTimeUpperLimit: 30 eOfcDealCardsType: 1
      }
      vOfcUserGameInfoNet { stUserInfo { uuid: 1001 strNick: "Self" } lRemainStacks: 1000 eOfcUserGameState: 1 }
      vOfcUserGameInfoNet { stUserInfo { uuid: 1002 strNick: "Other" } lRemainStacks: 800 eOfcUserGameState: 1 }
      eOfcRoomGameState: 2 lGameHandId: 31)");
    Base(tRoom).set_iroomseats(aiSeats);
    while (tRoom.vofcusergameinfonet_size() < aiSeats) tRoom.add_vofcusergameinfonet()->mutable_stuserinfo();
    return tRoom;
  }
  static TavorinOFC_pb::OfcGameRoomBaseInfo& Base(RoomInfo& aiRoom) {
    return *aiRoom.mutable_stofcgameroombaseinfo();
  }
  static Seat& SeatAt(RoomInfo& aiRoom, int aiPos) { return *aiRoom.mutable_vofcusergameinfonet(aiPos); }

  // Cards are written as in support/notation.h.
  static void SetRows(Seat& aiSeat, const std::string& aiTop, const std::string& aiMiddle,
                      const std::string& aiBottom, const std::string& aiDiscards = {}) {
    aiSeat.clear_vofcrowcardinfo();
    for (const std::string& tCards : {aiTop, aiMiddle, aiBottom, aiDiscards}) {
      auto& tRow = *aiSeat.add_vofcrowcardinfo();
      tRow.set_eofcrowtype(aiSeat.vofcrowcardinfo_size());
      for (const int tCard : Ids(tCards)) tRow.add_vrowcards(tCard);
    }
  }
  // The own cards to place, ciphered so that only the host can read them.
  void Deal(Seat& aiSeat, const std::string& aiCards) {
    const std::vector<int> tCards = Ids(aiCards);
    auto& tNumbers = miHost.miHandCards[aiCards];
    tNumbers.assign(tCards.begin(), tCards.end());
    tNumbers.insert(tNumbers.end(), {Local_Self, Local_RoomId, 31});
    aiSeat.clear_vcurrentplacingcardsbyte();
    aiSeat.add_vcurrentplacingcardsbyte(aiCards);
    aiSeat.set_eofcusergamestate(TavorinOFC_pb::OFC_USER_GAME_STATE_PLACING);
    aiSeat.set_lplacingentertime(miHost.miClock);
  }

  // Starts the client, unless the test has, on a device of its choice. The opening screens are there
  // afterwards.
  gamedeskpofc& Enter(const RoomInfo& aiRoom = Room(), int aiLanguage = G_LANGUAGE_ENGLISH) {
    if (!miClient) Start();
    StartGame(GAME_TYPE_POFC, Local_RoomId, aiLanguage);
    TavorinOFC_pb::SCEnterOfcGameRoomRsp tRsp;
    *tRsp.mutable_stofcgameroominfo() = aiRoom;
    Receive(TavorinCmd_pb::Cmd_SCEnterOfcGameRoomRsp, tRsp);
    Frames();
    return Desk();
  }
  static gamedeskpofc& Desk() { return dynamic_cast<gamedeskpofc&>(*G_Hub->GetGameDesk(Local_RoomId)); }
  static gameroompofc& Model() { return *Desk().GetGameRoom(); }

  // A step of the hand, with the users who acted; it is played from the next frame on.
  void Push(RoomInfo aiRoom, int aiState, const std::vector<std::int64_t>& aiActing = {}) {
    TavorinOFC_pb::SCOfcGameRoomStateChange tPush;
    aiRoom.set_eofcroomgamestate(aiState);
    *tPush.mutable_stofcgameroominfo() = std::move(aiRoom);
    tPush.mutable_vuuid()->Add(aiActing.begin(), aiActing.end());
    Receive(TavorinCmd_pb::Cmd_SCOfcGameRoomStateChange, tPush);
  }
  // Something that the user at a position did, a GAME_ROOM_MESSAGE_TYPE.
  void Tell(int aiType, const RoomInfo& aiRoom, int aiPos = 0) {
    TavorinOFC_pb::SCSystemOfcGameRoomMsg tPush;
    auto& tMsg = *tPush.add_vmsgs();
    tMsg.set_egamemessagetype(aiType);
    tMsg.set_ipos(aiPos);
    *tMsg.mutable_stofcgameroominfo() = aiRoom;
    if (aiPos >= 0 && aiPos < aiRoom.vofcusergameinfonet_size())
      *tMsg.mutable_stfromuser() = aiRoom.vofcusergameinfonet(aiPos);
    Receive(TavorinCmd_pb::Cmd_SCSystemOfcGameRoomMsg, tPush);
  }
  // The whole room, as after a reconnect.
  void Refresh(const RoomInfo& aiRoom, int aiErrCode = 0) {
    TavorinOFC_pb::SCGetOfcGameRoomInfoByRoomIdRsp tRsp;
    tRsp.set_eerrcode(aiErrCode);
    tRsp.set_lgameroomid(Local_RoomId);
    *tRsp.mutable_stofcgameroominfo() = aiRoom;
    Receive(TavorinCmd_pb::Cmd_SCGetOfcGameRoomInfoByRoomIdRsp, tRsp);
  }
};

}  // namespace tableclient
