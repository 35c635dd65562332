// What other users have written, as it reaches the screens.
#include "oneline.h"

#include <gtest/gtest.h>

#include "comm/room/playernames.h"
#include "proto/TavorinCRB.pb.h"

namespace tableclient {

namespace {

// Each run of line breaks, escapes and direction marks ends as one space: the three characters in
// "a\r\n\tb" give "a b". Text that merely shares bytes with them stays, such as U+2020, which
// begins with E2 80 as U+2028 does, and a character cut off at the end is kept as it came.
TEST(OneLine, HasNoCharactersThatControlHowItIsShown) {
  const std::pair<const char*, const char*> tCases[] = {
      {"Ann\nSYSTEM: table closed", "Ann SYSTEM: table closed"},
      {"a\r\n\tb", "a b"},
      {"a\x1B\x7F"
       "b",
       "a b"},
      {"a\u0085b", "a b"},
      {"a\u2028b\u2029c", "a b c"},
      {"a\u202Eb\u2066c\u200Fd\u061Ce", "a b c d e"},
      {"Zoë… ’×¡’ 好牌 📝\u00A0\u2020", "Zoë… ’×¡’ 好牌 📝\u00A0\u2020"},
      {"cut \xE2\x80", "cut \xE2\x80"}};
  for (const auto& [tText, tLine] : tCases) {
    EXPECT_EQ(OneLine(tText), tLine);
    playernames tNames;
    tNames.AddOrUpdateUserBaseInfo(1, {{"name", tText}});
    // A stored name comes back just as OneLine gives it.
    EXPECT_EQ(tNames.GetUserBaseInfoByUuidAndKey(1, "name"), tLine);
  }
}

// The same packet is built with line breaks and with spaces, so a text missed at any depth shows
// up in the comparison.
TEST(OneLine, IsEachTextOfAPacket) {
  const auto tPush = [](const std::string& aiSeparator) {
    TavorinCRB_pb::SCSystemCrbGameRoomMsg tMessage;
    auto& tMsg = *tMessage.add_vmsgs();
    tMsg.set_sclubname("Owls" + aiSeparator + "SYSTEM");
    auto& tRoom = *tMsg.mutable_stcrbgameroominfo();
    tRoom.mutable_stcrbgameroombaseinfo()->set_sroomname("Ante" + aiSeparator + "1");
    for (const char* tName : {"Ann", "Bea"})
      tRoom.add_vcrbusergameinfonet()->mutable_stuserinfo()->set_strnick(tName + aiSeparator + "x");
    return tMessage;
  };
  auto tMessage = tPush("\n");
  KeepOnOneLine(tMessage);
  EXPECT_EQ(tMessage.DebugString(), tPush(" ").DebugString());
}

}  // namespace

}  // namespace tableclient
