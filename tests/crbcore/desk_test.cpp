// The desk and its frame: created, replaced and removed, with screens that open, wait in the cache and go.
#include "table.h"

namespace {

using Log = std::vector<std::string>;

class CrbDesk : public CrbTable {
 protected:
  void SetUp() override { NotedPag::Log.clear(); }
  // A table whose opening screens are noted; they are registered before the queued events bring them.
  gamedeskcrb& EnterNoted() {
    gamedeskcrb& tDesk = Enter();
    for (const char* tName : {"crbmainscenepag", "crbmainmenupag", "bulletscreenpag", "crbweaktipspag"}) {
      tDesk.GetUiMgr()->Register<NotedPag>(tName);
    }
    return tDesk;
  }
  static Log Take() { return std::exchange(NotedPag::Log, {}); }
  static void Send(gamedeskcrb& aiDesk, int aiType, const std::string& aiPagName = {},
                   EventData aiData = {}) {
    aiDesk.GetEventMgr().Dispatch({aiType, aiPagName, std::move(aiData)});
  }
};

TEST_F(CrbDesk, OpensItsScreensInOrderOnTheNextFrame) {
  Start();
  EnterNoted();
  EXPECT_EQ(Take(), Log());
  Frames();
  EXPECT_EQ(Take(), (Log{"crbmainscenepag init", "crbmainscenepag open", "crbmainmenupag init",
                         "crbmainmenupag open", "bulletscreenpag init", "bulletscreenpag open"}));
}

}  // namespace
