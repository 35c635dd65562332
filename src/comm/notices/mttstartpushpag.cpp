// What each push says on its card, and what its button asks for.
#include "comm/notices/mttstartpushpag.h"

#include "comm/requests/texasrequests.h"
#include "proto/TavorinMTT.pb.h"

namespace tableclient {

// The type picks the reader, and the reader's cast then checks that the data really is that
// message. Missing data and a message of another class both give none, and OnOpen then adds no
// card.
std::optional<pushlistpag::Notice> mttstartpushpag::Read(const RoomNotice& aiRspData) const {
  switch (aiRspData.miType) {
    case LOCAL_POP_TYPE_MTT: return ReadTournament(aiRspData.miData.get());
    case LOCAL_POP_TYPE_GAME_FULL: return ReadFullTable(aiRspData.miData.get());
    default: return std::nullopt;
  }
}

std::optional<pushlistpag::Notice> mttstartpushpag::ReadTournament(
    const google::protobuf::Message* aiPush) const {
  const auto* tPush = dynamic_cast<const TavorinMTT_pb::MTTGameRoomMsg*>(aiPush);
  if (!tPush) return std::nullopt;
  // A cancellation sets neither caption nor miEnter. AddChildData replaces the whole notice of the
  // card it renews, so that card also loses its enter button.
  if (tPush->emttgamemessagetype() == TavorinMTT_pb::MTT_GAME_ROOM_MESSAGE_MTT_CANCEL) {
    return Notice{.miTitle = tPush->smtttitle(),
                  .miText = "MTT_START_CANCEL_PUSH_TEXT",
                  .lGameRoomID = tPush->lmttgameroomid(),  // renews the card that told of the start
                  .miExistType = LOCAL_EXIST_FIFTEEN_SECONDS};
  }
  // Copied out of the push, because the button's callback runs long after this call and must not
  // hold aiPush.
  const std::int64_t tTournament = tPush->lmttgameroomid();
  // With an id of 0, IsSameNews goes by the titles, so starts without a title share one card.
  return Notice{
      .miTitle = tPush->smtttitle(),
      .miText = "MTT_START_PUSH_TEXT",
      .miCaption = "MTT_START_PUSH_ENTER",
      .lGameRoomID = tPush->has_smtttitle() ? tTournament : 0,  // given: without a title its button is idle
      .miEnter = [this, tTournament] { EnterTournament(miGameRoom, tTournament); }};
}

std::optional<pushlistpag::Notice> mttstartpushpag::ReadFullTable(
    const google::protobuf::Message* aiPush) const {
  const auto* tPush = dynamic_cast<const Tavorin_pb::GameRoomMsg*>(aiPush);
  if (!tPush) return std::nullopt;
  const auto& tTable = tPush->stgameroominfo().stgameroombaseinfo();
  // Id, club and club name are captured by value for the same reason: tPush and tTable are only
  // borrowed here.
  const auto tEnter = [this, tId = tTable.lgameroomid(), tClub = tPush->lclubid(),
                       tName = tPush->sclubname()] { EnterTexasRoom(miGameRoom, tId, tClub, tName); };
  return Notice{.miTitle = tTable.strroomname(),
                .miText = "MTT_START_FULL_TABLE_PUSH_TEXT",
                .miCaption = "MTT_START_PUSH_BACK",
                .lGameRoomID = tTable.has_strroomname() ? tTable.lgameroomid() : 0,  // given, as above
                .miEnter = tEnter};
}

}  // namespace tableclient
