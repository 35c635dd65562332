// A pineapple table at which the own player has cards, and the fingers that move them.
#pragma once

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
#include "desktop/pineapple/seatview.h"
#include "stage/touches.h"
#include "support/pofctable.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinOFC_pb;

// How the room deals, and the states of a seat that has cards.
inline constexpr int SYNC = TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_IN_SYNC,
                     TURN = TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_BY_TURN;
inline constexpr int PLACING = OFC_USER_GAME_STATE_PLACING, PRE = OFC_USER_GAME_STATE_PRE_PLACING;

// Fourteen cards, one more than the three rows hold (3 + 5 + 5). Three kings, two pairs and six
// hearts leave several ways to arrange them.
inline constexpr const char* FANTASY_DEAL = "2c Qs 9h Qd 4s Kc Kd Kh 7c 7d 3h 5h Jh Ah";

// Here miRoom is the server's side of the table. A test changes it through Own, Other and the
// helpers, but the client learns of that only when Open, Step or another message carries the room
// to it. The fingers then move cards on the stage, and Sent reads from the host what the client
// asked for.
class Boards : public PofcTable {
 protected:
  using Cards = std::vector<int>;
  using Rows = std::vector<Cards>;

  void TearDown() override {
    // The sink holds a pointer to this fixture, so it has to go before the fixture does.
    logging::SetSink({});
    EXPECT_EQ(miLog.find("SCRP ERROR"), std::string::npos) << miLog;
  }
  // Anew, if a table is open already.
  void Open() {
    if (!miClient) Start({1242, 2208});
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    // Set before the room is entered, so that script errors while the table is built fail the test
    // too. The log isn't emptied when a table opens anew: TearDown judges all of them together.
    logging::SetSink([this](std::string_view aiLine) { miLog.append(aiLine).append("\n"); });
    Enter(miRoom);
    Frames(3);
  }
  Seat& Own() { return SeatAt(miRoom, 0); }
  Seat& Other() { return SeatAt(miRoom, 1); }
  static SeatView Self() { return SeatView("Self"); }
  static SeatView Opponent() { return SeatView("Other"); }

  // The table opens in the middle of the own turn.
  void OpenAt(int aiRound, const std::string& aiCards) {
    miRoom.set_eofcroomgamestate(aiRound);
    // Not zero, so that Sent can tell an id the client passed on from a field left unset.
    Own().set_lbettingid(77);
    Deal(Own(), aiCards);
    Open();
  }
  void OpenRoundOne() { OpenAt(OFC_ROOM_GAME_STATE_ROUND_ONE, "7h As 7s 2c Kd"); }
  // Who waits for the turn may already arrange the cards, and confirm.
  void OpenBeforeTheTurn() {
    Base(miRoom).set_eofcdealcardstype(TURN);
    miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_ONE);
    Deal(Own(), "7h As 7s 2c Kd");
    Own().set_eofcusergamestate(PRE);
    Open();
  }
  void OpenRoundThree() {
    // Seven cards lie in the rows, as after five in round one and two in round two. That leaves
    // one place at the top, four in the middle and one at the bottom for the three cards dealt
    // now.
    SetRows(Own(), "Qc Qh", "3d", "7h As 7s 2c", "9d");
    OpenAt(OFC_ROOM_GAME_STATE_ROUND_THREE, "Td 4c Jh");
  }
  void OpenFantasy(const std::string& aiCards = FANTASY_DEAL) {
    // The flag and the fee have to be in the room before OpenAt enters it.
    Own().set_bcurrentinfantasy(1);
    Base(miRoom).set_bautoplacefee(250);
    OpenAt(OFC_ROOM_GAME_STATE_ROUND_FOUR, aiCards);
  }
  void Step(int aiState, const std::vector<std::int64_t>& aiActing = {}) {
    // Kept in miRoom as well, so that a later refresh doesn't take the client back to the state
    // before.
    miRoom.set_eofcroomgamestate(aiState);
    Push(miRoom, aiState, aiActing);
  }
  static void Score(Seat& aiSeat, int aiRowType, int aiPoints, int aiRoyalty, int aiPattern) {
    // Adds an entry and replaces none: scoring a row twice leaves two entries for it.
    auto& tScore = *aiSeat.add_stofcrowscoreinfo();
    tScore.set_eofcrowtype(aiRowType);
    tScore.set_lrowscores(aiPoints);
    tScore.set_lrowsuitescores(aiRoyalty);
    tScore.set_epatterntype(aiPattern);
  }
  static void Placed(Seat& aiSeat) {
    // The state and the cards in hand change together. The rows stay as they are, so a test that
    // wants the cards to lie there sets them itself.
    aiSeat.set_eofcusergamestate(OFC_USER_GAME_STATE_PLACED);
    aiSeat.clear_vcurrentplacingcardsbyte();
  }

  static stage::Vec2 At(const std::string& aiCard) { return Self().GetPlace(Ids(aiCard).at(0)).value(); }
  static stage::Vec2 Middle(const std::string& aiArea) {
    return Self().GetMiddle(aiArea + "rectimage").value();
  }
  // Of who has had the cards before his eyes for a second.
  static void Finger(stage::Touch aiPhase, stage::Vec2 aiAt, int aiFinger = 0) {
    stage::Touches::instance().touch(aiFinger, aiPhase, aiAt, stage::Stage::seconds() + 1);
  }
  void Drag(const std::string& aiCards, const std::string& aiArea) {
    for (const int tCard : Ids(aiCards)) {
      // A failed ASSERT leaves only this method, and the test itself goes on after the call.
      ASSERT_TRUE(Self().Drag(tCard, aiArea));
      // Time for the card to settle before the next one is looked up by its place.
      Seconds(0.3f);
    }
  }
  void DragTo(const std::string& aiCard, stage::Vec2 aiTo) {
    stage::Touches::instance().drag(At(aiCard), aiTo);
    Seconds(0.3f);
  }
  // Begins and ends at the card's own place, so the finger goes down and up without moving the
  // card.
  void Touch(const std::string& aiCard) { DragTo(aiCard, At(aiCard)); }
  // The finger stays down: the card hangs on it until the test ends the touch with Finger.
  void Lift(const std::string& aiCard, stage::Vec2 aiTo) {
    Finger(stage::Touch::Began, At(aiCard));
    Finger(stage::Touch::Moved, aiTo);
  }
  bool Tap(const char* aiWidget) { return miStage->tap(aiWidget); }
  static bool IsEnabled(const char* aiWidget) {
    // A widget that is missing, or a node that is no widget, counts as disabled too, so false
    // doesn't prove that the button is there.
    const auto* tWidget = dynamic_cast<stage::Widget*>(Self().Find(aiWidget));
    return tWidget && tWidget->enabled();
  }

  // In the order of Sent and Of, so that the three can be compared directly. The order of the
  // cards within a row counts as well.
  static Rows RowsOf(const SeatView& aiSeat) {
    return {aiSeat.GetCards("top"), aiSeat.GetCards("mid"), aiSeat.GetCards("end")};
  }
  // The rows of the next placement that went out; none if none did.
  template <class Request = CSPlaceCards>
  Rows Sent(int aiCommand = Cmd_CSPlaceCards) {
    Rows tRows;
    const std::optional<Request> tRequest = miHost.Take<Request>(aiCommand);
    if (!tRequest) return tRows;
    EXPECT_EQ(tRequest->uuid(), Local_Self);
    EXPECT_EQ(tRequest->lroomid(), Local_RoomId);
    // Compared with miRoom as it is now: call this before the test gives the seat another betting
    // id.
    EXPECT_EQ(tRequest->lbettingid(), Own().lbettingid());
    for (const OfcRowCardInfo& tRow : tRequest->vofcrowcardinfo()) {
      tRows.emplace_back(tRow.vrowcards().begin(), tRow.vrowcards().end());
      // The row was just added, so the size is its number from one: top has to be 1, middle 2 and
      // bottom 3.
      EXPECT_EQ(tRow.eofcrowtype(), static_cast<int>(tRows.size()));
    }
    return tRows;
  }
  Rows SentByTime() { return Sent<CSAutoPlaceCards>(Cmd_CSAutoPlaceCards); }
  // Only counts, and leaves the requests for Sent to take.
  int CountPlacements() {
    return static_cast<int>(std::ranges::count_if(miHost.miRequests, [](const auto& aiRequest) {
      return aiRequest.miCommand == Cmd_CSPlaceCards || aiRequest.miCommand == Cmd_CSAutoPlaceCards;
    }));
  }
  void AskForRoom() { Desk().ResetGameRoomInfo(); }
  // The client then asks for the whole room.
  void RefusePlacement() {
    SCPlaceCardsRsp tRefusal;
    tRefusal.set_lroomid(Local_RoomId);
    tRefusal.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT);
    Receive(Cmd_SCPlaceCardsRsp, tRefusal);
  }
  static Rows Of(std::initializer_list<const char*> aiRows) {
    Rows tRows;
    for (const char* tRow : aiRows) tRows.push_back(Ids(tRow));
    return tRows;
  }
  void Grant(const std::string& aiTop, const std::string& aiMiddle, const std::string& aiBottom) {
    // A seat of no room, needed only because SetRows writes to one. Its rows are copied into the
    // answer, and miRoom doesn't change.
    Seat tRows;
    SetRows(tRows, aiTop, aiMiddle, aiBottom);
    SCCheckClientAutoPlaceFeeRsp tRsp;
    tRsp.set_lroomid(Local_RoomId);
    *tRsp.mutable_vofcrowcardinfo() = tRows.vofcrowcardinfo();
    Receive(Cmd_SCCheckClientAutoPlaceFeeRsp, tRsp);
  }
  // The app sleeps meanwhile.
  void Skip(int aiSeconds) {
    // The clock leaps while no frame runs: after Skip(5) the client finds 5000 milliseconds gone
    // at once.
    miHost.miClock += aiSeconds * 1000;
    Frames();
  }

  RoomInfo miRoom = Room();
  std::string miLog;
};

}  // namespace tableclient
