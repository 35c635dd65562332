// Answers to changes of the settings that come in another order than they were asked for.
#include "gameglobal.h"
#include "proto/TavorinHttpUser.pb.h"
#include "support/anytable.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

class Settings : public EveryTable {
 protected:
  // Taps the controls one after the other, and gives the numbers of their requests.
  std::vector<std::int64_t> Change(int aiCommand, std::initializer_list<const char*> aiControls) {
    Open({});
    Popup(Pag());
    for (const char* tControl : aiControls) Tap(In(Pag(), tControl));
    return miHost.SeqNosOf(aiCommand);
  }
  std::string Pag() const { return miDesk->PagName("settingpag"); }
  template <class Answer>
  static Answer Own(int aiError) {
    Answer tAnswer;
    tAnswer.set_uuid(Local_Self);
    tAnswer.set_eerrcode(aiError);
    return tAnswer;
  }
};
INSTANTIATE_TEST_SUITE_P(Games, Settings, SeatedGames);

TEST_P(Settings, TheLastThemeThatTheServerStoredStays) {
  struct Answer {
    int miRequest;
    int miError = 0;
  };
  // The answers as they come, then the theme that stays. Request 0 asked for theme 3, request 1 for theme 4.
  const std::pair<std::vector<Answer>, int> tCases[] = {
      {{{0}, {1}}, 4}, {{{1}, {0}}, 4}, {{{1}, {0}, {0}}, 4}, {{{0}, {1, 10}}, 3}, {{{1, 10}, {0}}, 3}};
  for (const auto& [tAnswers, tTheme] : tCases) {
    const auto tAsked = Change(Cmd_CSSetTableTheme, {"themeimage3", "themeimage4"});
    ASSERT_EQ(tAsked.size(), 2u);
    for (const auto& [tRequest, tError] : tAnswers) {
      auto tAnswer = Own<TavorinHttpUser_pb::SCSetTableThemeRsp>(tError);
      tAnswer.set_iordinal(3 + tRequest);
      Receive(Cmd_SCSetTableThemeRsp, tAnswer, tAsked[tRequest]);
    }
    EXPECT_EQ(G_Hub->GamegLobal->GetThemeSetting(), tTheme);
  }
}

TEST_P(Settings, TheChatsMuteStaysWhereItWasSwitchedLast) {
  for (const std::vector<int>& tOrder : {std::vector{0, 1}, {1, 0}}) {
    const auto tAsked = Change(Cmd_CSSetChattingMute, {"talkmutecheckbox", "talkmutecheckbox"});
    ASSERT_EQ(tAsked.size(), 2u);
    for (const int tRequest : tOrder) {
      auto tAnswer = Own<TavorinHttpUser_pb::SCSetChattingMuteRsp>(0);
      tAnswer.set_ienabled(1 - tRequest);
      Receive(Cmd_SCSetChattingMuteRsp, tAnswer, tAsked[tRequest]);
      EXPECT_EQ(G_Hub->GamegLobal->GetChattingMuteSetting(), 0);
      EXPECT_FALSE(In<stage::CheckBox>(Pag(), "talkmutecheckbox").selected());
    }
  }
}

}  // namespace

}  // namespace tableclient
