// The habits that all wire schemas share.
#include <gtest/gtest.h>

#include <set>
#include <string>

#include "proto/Tavorin.pb.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "proto/TavorinHttp.pb.h"
#include "proto/TavorinHttpBill.pb.h"
#include "proto/TavorinHttpBillCRB.pb.h"
#include "proto/TavorinHttpBillCowBoy.pb.h"
#include "proto/TavorinHttpBillOFC.pb.h"
#include "proto/TavorinHttpClub.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "proto/TavorinMTT.pb.h"

namespace tableclient {

namespace {

// One message is enough to reach its schema, since its file descriptor lists the others. A new
// schema needs a line here, or the tests below don't look into it.
const google::protobuf::FileDescriptor* const Schemas[] = {
    Tavorin_pb::CSStandUp::descriptor()->file(),
    TavorinCRB_pb::CSCrbGameAction::descriptor()->file(),
    TavorinCommon_pb::Package::descriptor()->file(),
    TavorinCowBoy_pb::CSCallBank::descriptor()->file(),
    TavorinHttpBillCowBoy_pb::SCGetCowBoyBillInfoByRoomIDRsp::descriptor()->file(),
    TavorinHttp_pb::SCSaveCrbFavoriteRsp::descriptor()->file(),
    TavorinHttpBill_pb::CSGetBillInfoByRoomID::descriptor()->file(),
    TavorinHttpBillCRB_pb::CSGetCrbBillInfoByRoomID::descriptor()->file(),
    TavorinHttpBillOFC_pb::CSGetOfcBillInfoByRoomID::descriptor()->file(),
    TavorinHttpClub_pb::CSGetUserLeagueCreditInfo::descriptor()->file(),
    TavorinHttpUser_pb::CSGetUserInfoV4::descriptor()->file(),
    TavorinMTT_pb::CSEnterMTTGameRoom::descriptor()->file(),
    TavorinOFC_pb::OfcGameRoomBaseInfo::descriptor()->file(),
};

// The two sets are compared whole, so this fails both for a message without a command and for a
// command without a message.
TEST(Schemas, EveryRequestAnswerAndPushHasItsCommand) {
  std::set<std::string> tMessages;
  for (const auto* tFile : Schemas) {
    for (int i = 0; i < tFile->message_type_count(); ++i) {
      const std::string tName(tFile->message_type(i)->name());
      // CSStandUp, for instance, is looked for as Cmd_CSStandUp. Messages with other beginnings
      // are only parts of these or shared records, and are left out.
      if (tName.starts_with("CS") || tName.starts_with("SC")) tMessages.insert("Cmd_" + tName);
    }
  }
  // These travel under another name than their own, which the schema tells beside it.
  for (const auto& [tMessage, tCommand] :
       {std::pair{"Cmd_SCCancelOfcGameRsp", "Cmd_SCCancelOfcGame"},
        {"Cmd_CSJoinCowBoyGameRoom", "Cmd_CSJoinCowBoyGame"},
        {"Cmd_SCJoinCowBoyGameRoomRsp", "Cmd_SCJoinCowBoyGameRsp"},
        {"Cmd_CSBuyChipInCowBoyGameRoom", "Cmd_CSBuyChipsInCowBoyGameRoom"},
        {"Cmd_SCBuyChipInCowBoyGameRoomRsp", "Cmd_SCBuyChipsInCowBoyGameRoomRsp"},
        {"Cmd_SCBetInCowBoyGameRoom", "Cmd_SCBetInCowBoyGameRoomRsp"},
        {"Cmd_CSGetOfcStandByList", "Cmd_CSGetOfcStandByInfoList"},
        {"Cmd_SCGetOfcStandByListRsp", "Cmd_SCGetOfcStandByInfoListRsp"}}) {
    // The command goes in only if its message was there to be erased. If such a message disappears
    // from the schemas, its command is left without a partner and the comparison fails.
    if (tMessages.erase(tMessage)) tMessages.insert(tCommand);
  }
  std::set<std::string> tCommands;
  const auto* tCmd = TavorinCmd_pb::Cmd_descriptor();
  // Only the names are taken: the numbers of the commands and their order play no part here.
  for (int i = 0; i < tCmd->value_count(); ++i) tCommands.emplace(tCmd->value(i)->name());
  EXPECT_EQ(tMessages, tCommands);
}

// An enum field reads an unknown number as its default: an unknown error code would pass for success.
TEST(Schemas, CodesAndStatesArePlainIntegers) {
  // This covers the fields of top-level messages; messages declared inside others are not visited.
  for (const auto* tFile : Schemas) {
    for (int i = 0; i < tFile->message_type_count(); ++i) {
      const auto* tMessage = tFile->message_type(i);
      for (int j = 0; j < tMessage->field_count(); ++j) {
        // The descriptor gives an enum type only for an enum field, so null means that the field
        // is of another kind. The full name tells which field to change.
        EXPECT_EQ(tMessage->field(j)->enum_type(), nullptr) << tMessage->field(j)->full_name();
      }
    }
  }
}

}  // namespace

}  // namespace tableclient
