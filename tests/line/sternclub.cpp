// The answer to any request is found by its command's name in the wire schemas.
#include "line/sternclub.h"

#include <algorithm>
#include <map>
#include <memory>
#include <set>

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "desktop/cowboy/cowboydealer.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/stud/studdealer.h"
#include "line/answers.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace {

// The whole room of each game. There is none but the practice table's.
const std::map<std::string, int> ROOM_REQUESTS = {{"stud", Cmd_CSGetCrbGameRoomInfoByRoomId},
                                                  {"pineapple", Cmd_CSGetOfcGameRoomInfoByRoomId},
                                                  {"cowboy", Cmd_CSGetCowBoyGameRoomInfoByRoomID}};
// Chances, one of so many: that a request is refused, that the club acts, and that it then closes the room.
constexpr int ONE_REFUSED_OF = 12, ONE_ACT_OF = 60, ONE_CLOSED_OF = 12;
constexpr int ERRORS[] = {ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY, ERROR_CODE_TYPE_BEYOND_THE_LIMIT,
                          ERROR_CODE_TYPE_THE_ILLEGAL_BUYING, ERROR_CODE_TYPE_BET_TIMEOUT_FAIL};
// Who isn't let in has no table, and who asks for the whole room has to get it. The host keeps what the
// settings send, whatever the answer says.
const std::set<int> NEVER_REFUSED = {Cmd_CSEnterCrbGameRoom,
                                     Cmd_CSEnterOfcGameRoom,
                                     Cmd_CSEnterGameRoom,
                                     Cmd_CSGetCrbGameRoomInfoByRoomId,
                                     Cmd_CSGetOfcGameRoomInfoByRoomId,
                                     Cmd_CSGetCowBoyGameRoomInfoByRoomID,
                                     Cmd_CSSetTableTheme,
                                     Cmd_CSSetChattingMute,
                                     Cmd_CSGetCowBoyLastNHandResult};  // asked for once a hand

const FieldDescriptor* FindField(const Message& aiMessage, const auto& aiIsIt) {
  for (int tAt = 0; tAt < aiMessage.GetDescriptor()->field_count(); ++tAt) {
    if (aiIsIt(*aiMessage.GetDescriptor()->field(tAt))) return aiMessage.GetDescriptor()->field(tAt);
  }
  return nullptr;
}

std::unique_ptr<Message> CopyRoom(PracticeHost& aiHost, const std::string& aiGame) {
  const auto tCopy = [](const Message& aiRoom) {
    std::unique_ptr<Message> tRoom(aiRoom.New());
    tRoom->CopyFrom(aiRoom);
    return tRoom;
  };
  if (aiGame == "stud") return tCopy(aiHost.GetDealer<StudDealer>().GetRoom());
  if (aiGame == "pineapple") return tCopy(aiHost.GetDealer<PineappleDealer>().GetRoom());
  return tCopy(aiHost.GetDealer<CowboyDealer>().GetRoom());
}

// The host's decision names the host as its sender.
template <class Wire>
bool RefuseBuyIn(Club& aiClub, SeatedDealer<Wire>& aiDealer) {
  auto* tSeat = aiDealer.GetOwnSeat();
  if (!tSeat || !tSeat->bwaitingbuyinconfirmation()) return false;
  tSeat->set_bwaitingbuyinconfirmation(0);
  Tavorin_pb::SCBuyinControlMsg tPush;
  auto& tMsg = *tPush.mutable_stbuyincontrolmsg();
  tMsg.set_ebuyincontrolmessagetypedeny(Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY);
  *tMsg.mutable_stfromuser() = aiDealer.GetBase().stcreateuserbaseinfo();
  tMsg.set_lactionuuid(aiClub.GetUuid());
  Wire::BaseIn(tMsg) = aiDealer.GetBase();
  aiClub.Push(Cmd_SCBuyinControlMsg, tPush);
  return true;
}

// The word alone: the seat goes when the hand is over.
template <class Wire>
void SendAway(Club& aiClub, const SeatedDealer<Wire>& aiDealer) {
  typename Wire::RoomPush tPush;
  auto& tMsg = *tPush.add_vmsgs();
  tMsg.set_egamemessagetype(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP);
  *tMsg.mutable_stfromuser() = *aiDealer.GetOwnSeat();
  Wire::RoomIn(tMsg) = aiDealer.GetRoom();
  aiClub.Push(Wire::RoomPushCommand, tPush);
}

void MakeStandUp(PracticeHost& aiHost, const std::string& aiGame) {
  const std::int64_t tUuid = aiHost.GetUuid();
  if (aiGame == "cowboy") {
    auto& tDealer = aiHost.GetDealer<CowboyDealer>();
    TavorinCowBoy_pb::SCSystemCowBoyGameRoomMsg tPush;
    auto& tMsg = *tPush.add_vmsgs();
    tMsg.set_egamemessagetype(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP);
    *tMsg.mutable_stfromuser() = *tDealer.GetPlayer(tUuid);
    *tMsg.mutable_stcowboygameroominfo() = tDealer.GetRoom();
    aiHost.GetClub().Push(Cmd_SCSystemCowBoyGameRoomMsg, tPush);
  }
  aiHost.GetDealer().Remove(tUuid, false);
}

// The next push of the room tells of it.
template <class Record>
bool AskForChips(Record* aiOwn, std::int64_t aiClock) {
  if (!aiOwn) return false;
  if constexpr (requires { aiOwn->set_binprebuyin(1); }) {
    aiOwn->set_binprebuyin(1);
  } else {
    aiOwn->set_binforcedbuyin(1);
  }
  aiOwn->set_lforcedbuyinentertime(aiClock);
  return true;
}

}  // namespace

SternClub::SternClub(PracticeHost& aiHost, std::string aiGame, std::uint32_t aiSeed)
    : miHost(aiHost), miGame(std::move(aiGame)), miDice(aiSeed + 1) {
  miHost.miAnswerFirst = [this](const PracticeHost::Request& aiRequest) { return Refuse(aiRequest); };
}

std::optional<std::string> SternClub::Refuse(const PracticeHost::Request& aiRequest) {
  const bool tIsElsewhere = std::ranges::any_of(ROOM_REQUESTS, [&](const auto& aiGame) {
    return aiGame.second == aiRequest.miCommand && aiGame.first != miGame;
  });
  if (!tIsElsewhere &&
      (!miIsStern || NEVER_REFUSED.contains(aiRequest.miCommand) || !miDice.OneIn(ONE_REFUSED_OF)))
    return {};
  const std::unique_ptr<Message> tAnswer = MakeMessage(aiRequest.miCommand + 1);
  if (!tAnswer) return {};
  const auto& tFields = *tAnswer->GetReflection();
  const FieldDescriptor* tError = tAnswer->GetDescriptor()->FindFieldByName("eErrCode");
  if (!tError) return {};
  tFields.SetInt32(tAnswer.get(), tError,
                   tIsElsewhere ? TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM : miDice.Pick(ERRORS));
  if (const auto* tId = FindField(*tAnswer, [](const FieldDescriptor& aiField) {
        return aiField.lowercase_name() == "lroomid" || aiField.lowercase_name() == "lgameroomid";
      }))
    tFields.SetInt64(tAnswer.get(), tId, tIsElsewhere ? OTHER_ROOM_ID : Club::ROOM_ID);
  const std::unique_ptr<Message> tRoom = CopyRoom(miHost, miGame);
  const auto* tRecord = FindField(*tAnswer, [&](const FieldDescriptor& aiField) {
    return aiField.message_type() == tRoom->GetDescriptor();
  });
  if (tRecord && miDice.OneIn(2)) tFields.MutableMessage(tAnswer.get(), tRecord)->CopyFrom(*tRoom);
  return miHost.GetClub().Wrap(aiRequest.miCommand + 1, tAnswer->SerializeAsString(), aiRequest.miSeqNo);
}

bool SternClub::IsHandOver() const {
  const int tState = miHost.GetDealer().GetProgress().miRoomState;
  if (miGame == "stud") return tState == TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_OVER;
  return miGame != "pineapple" || tState == TavorinOFC_pb::OFC_ROOM_GAME_STATE_GAME_OVER;
}

std::string SternClub::Act() {
  Club& tClub = miHost.GetClub();
  const std::int64_t tUuid = tClub.GetUuid();
  if (miGame == "cowboy") {
    auto* tOwn = miHost.GetDealer<CowboyDealer>().GetPlayer(tUuid);
    if (tOwn && tOwn->stcowboybetinfos().vcowboybetinfo_size() > 0) return {};  // it waits for the result
    // Who has won enough needn't buy in any more.
    if (tOwn && tOwn->lremainchip() >= miHost.GetDealer().GetBuyInLimits().miLeast) tOwn->clear_binprebuyin();
  }
  const auto tRefusesBuyIn = [&] {
    if (miGame == "stud") return RefuseBuyIn(tClub, miHost.GetDealer<StudDealer>());
    return miGame == "pineapple" && RefuseBuyIn(tClub, miHost.GetDealer<PineappleDealer>());
  };
  // More often than the others: the approval is given after three seconds.
  if (miDice.OneIn(ONE_ACT_OF / 6) && tRefusesBuyIn()) return "refuses the buy-in";
  if (miIsSentAway && IsHandOver()) {
    miIsSentAway = false;
    if (tClub.IsPlaying(tUuid)) return MakeStandUp(miHost, miGame), "frees the seat";
  }
  if (miIsClosed || !miDice.OneIn(ONE_ACT_OF) || !tClub.IsPlaying(tUuid)) return {};
  miIsClosed = miDice.OneIn(ONE_CLOSED_OF);
  if (miIsClosed) return miHost.GetDealer().Dismiss(), "closes the room";
  if (miHost.GetDealer().GetStacks(tUuid) >= miHost.GetDealer().GetBuyInLimits().miLeast) {
    miIsSentAway = miGame != "cowboy" && miDice.OneIn(2);
    if (!miIsSentAway) return MakeStandUp(miHost, miGame), "makes the user stand up";
    if (miGame == "stud") SendAway(tClub, miHost.GetDealer<StudDealer>());
    if (miGame == "pineapple") SendAway(tClub, miHost.GetDealer<PineappleDealer>());
    return "tells the user to stand up";
  }
  if (miHost.GetDealer().GetStacks(tUuid) == 0) return {};  // who has just come is still asked for the first
  if (!IsHandOver()) return {};                             // the push of the next hand's wait tells of it
  if (miHost.GetDealer().GetOpenStake(tUuid) > 0) return {};  // bought in the hand, for the next one
  const bool tIsAsked =
      miGame == "stud" ? AskForChips(miHost.GetDealer<StudDealer>().GetOwnSeat(), tClub.GetClock())
      : miGame == "pineapple"
          ? AskForChips(miHost.GetDealer<PineappleDealer>().GetOwnSeat(), tClub.GetClock())
          : AskForChips(miHost.GetDealer<CowboyDealer>().GetPlayer(tUuid), tClub.GetClock());
  return tIsAsked ? "forces a buy-in" : "";
}

}  // namespace tableclient
