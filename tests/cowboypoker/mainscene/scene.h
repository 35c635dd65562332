// A cowboy table on the screen, a server of the test's own, and a finger.
#pragma once

#include "gameglobal.h"
#include "stage/sprite.h"
#include "support/cowboytable.h"
#include "support/notation.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

// The cells as they are numbered on the table, and what the server calls them.
enum Cell { BOY = 1, TIE, COW, SUITED = 5, PAIR, ACES, HIGH_CARD = 9, TWO_PAIR, TRIPS, FULL_HOUSE, QUADS };
inline constexpr Cell CELLS[] = {BOY,       TIE,      COW,   SUITED,     PAIR, ACES,
                                 HIGH_CARD, TWO_PAIR, TRIPS, FULL_HOUSE, QUADS};
int PositionOf(Cell aiCell);

inline const std::string BOY_WINS = "Ks 9h 7c 4d 2s Kh Qd 8s 3h";

class CowboyScene : public CowboyTable {
 protected:
  static constexpr std::int64_t ROOM = Local_RoomId, ME = Local_Self, LIMIT = 10000'00;
  using Names = std::initializer_list<std::string_view>;

  CowboyScene();

  // The server's record. It has the own user with 1000 chips and user 2, and all odds are 1.95.
  void Bet(std::int64_t aiUuid, Cell aiCell, std::int64_t aiAmount) {
    CowboyTable::Bet(aiUuid, PositionOf(aiCell), aiAmount);
  }
  void SetState(int aiState);
  void Settle(const std::string& aiCards, std::vector<Cell> aiWinners);  // the board, his two, her two

  void Enter(bool aiIsLandscape = false);
  void EnterBetting(bool aiIsLandscape = false) { SetState(GAME_STATE_BETTING), Enter(aiIsLandscape); }
  // The record as it stands, until its event has come.
  void Announce() { Push(miRoom.egamestate()), Frames(2); }
  void Batch() { PushBatch(), Frames(2); }
  void OtherJoins(std::int64_t aiUuid) {
    Pay(aiUuid, 1'00), Tell(Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, aiUuid);
  }
  void NextBetting();                                                    // the next hand, through its deal
  void Result(const std::string& aiCards, std::vector<Cell> aiWinners);  // until its event has come
  void GoAwayAndComeBack() {  // the whole app; then the client asks for the room
    for (const char* tCallback : {"DidEnterBackgroundHandler", "WillEnterForegroundHandler"})
      miHost.Callback(tCallback);
  }
  void SendHistory(const std::vector<CowBoyHandResultInfo>& aiHands);

  struct SentBet {
    std::int64_t miSeqNo;
    CSBetInCowBoyGameRoom miRequest = {};
  };
  std::vector<SentBet> SentBets() const;
  std::string LastBet() const;  // as "1:100+100 3:50": cells, and their single amounts in hundredths
  int CountSent(int aiCommand) const;
  void Book(const SentBet& aiBet);
  void Answer(const SentBet& aiBet, int aiError = 0) { AnswerBet(aiBet.miSeqNo, aiError); }
  void AcceptLast() { Book(SentBets().back()), Answer(SentBets().back()); }

  // Each name is looked for below the one before it.
  stage::Node* Find(Names aiNames) const;
  bool Shows(Names aiNames) const { return Find(aiNames) && Find(aiNames)->shown(); }
  std::string Text(Names aiNames) const;  // "-" for what is not shown
  bool HasPicture(Names aiNames, std::string_view aiFile) const;
  std::string Label(Cell aiCell, std::string_view aiWidget) const;
  std::string Tip(Cell aiCell) const;
  std::vector<stage::Node*> Coins() const;
  std::string ShownCards() const;  // his, the board, hers: b a back, F a face, d a dimmed face
  void Click(Names aiNames);
  void ClickCell(int aiCell) { Click({fmt::format("betarea{}", aiCell), "betbutton"}); }
  void ClickGear(int aiGear) { Click({fmt::format("betgear{}", aiGear), "betgear_button"}); }

  std::int64_t Ledger() { return Room().GetFreeChips(); }
  static std::string Word(std::string_view aiKey) { return CowboyThemeTables.Text(aiKey); }

  std::vector<Event> miOpened;  // the screens that were asked for
  std::string LastWeakTip();
};

}  // namespace tableclient
