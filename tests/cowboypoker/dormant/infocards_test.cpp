// The older info cards, tried at the stud table that they were made for.
#include "comm/infocard/otherinfopag.h"
#include "cowboypoker/game/dormant/cowboyinfocards.h"
#include "crbpoker/otherinfo/fixture.h"

namespace tableclient {

namespace {

using OlderInfoCards = CrbCards;

// Opens the older info card at a stud table with the cowboy terms and checks what it leaves out:
// the frame around the head, the copying of the id and the creator's controls, which a right to
// kick does not bring.
TEST_F(OlderInfoCards, HaveNoFrameNoCopyAndOnlyTheCreatorManages) {
  miHost.miKickRights = {{0, Local_Ann}};
  Open(Seats()).GetUiMgr()->Register<otherinfopag>("crbotherinfopag", CowboyInfoCardTerms);
  Ask(Local_Ann);
  Answer(Local_Ann, -1, 1, "https://frames/1");
  // The id is held for two seconds, and still nothing is asked of the host.
  TouchAt(Card().Get("idtext"), stage::Touch::Began);
  Seconds(2);
  EXPECT_TRUE(Card().Get("headimage").children().at(0)->children().empty());
  EXPECT_FALSE(Card().Get("creatornode").visible());
  EXPECT_EQ(miHost.miCalls, Calls{});
  for (const std::string tLayout : {"otherinfonode", "otherinfonode_self"}) {
    EXPECT_FALSE(
        stage::loadLayout("cowboypoker.uiscrp.chinese.otherinfo." + tLayout).get("idtextcopy").visible());
  }
}

}  // namespace

}  // namespace tableclient
