// Tables of servers that decide otherwise than the practice club.
#pragma once

#include "comm/buyin/fixture.h"

namespace tableclient {

class OtherServers : public BuyTable, public testing::WithParamInterface<BuyGame> {
 protected:
  std::int64_t Stack() { return Desk().GetGameRoom()->GetRemainStackByUuid(); }
  void CloseError() {
    const uibase* tError = Desk().GetUiMgr()->GetUiObj("errorpag");
    ASSERT_TRUE(tError);
    TapAt(MiddleOf(*tError->GetRootNode()->find("cancelbutton")));
    Frames(3);
  }
};

class SeatedServers : public OtherServers {
 protected:
  const bool miIsStud = GetParam().miType == GAME_TYPE_CRB;

  int GetPrice() const { return miIsStud ? 230 : 30'000; }
  // Of a hand. Both games number its states alike up to the payout.
  enum HandState { Wait = 1, Start, Playing, Payout };
  std::string In(HandState aiState) const {  // as a room says it
    const int tPayout = miIsStud ? 5 : 8;
    return fmt::format(" {}: {}", miIsStud ? "eCrbRoomGameState" : "eOfcRoomGameState",
                       aiState == Payout ? tPayout : int{aiState});
  }
  void PushState(HandState aiState, const std::string& aiRoom) {
    Hear(miIsStud ? "SCCrbGameRoomStateChange" : "SCOfcGameRoomStateChange",
         fmt::format("st{} {{ {} {} }}", GetParam().miRoomMessage, aiRoom, In(aiState)));
  }
  // The client asks for the whole room, and hears it. Gives the dialogs that are open then.
  std::string See(HandState aiState, const std::string& aiSeat = {}) {
    Desk().ResetGameRoomInfo();
    Whole(aiSeat, 0, In(aiState));
    Frames(3);
    return OpenNames();
  }
};

}  // namespace tableclient
