// Most touches aim at a widget, the more likely the less it has been touched. Every now and then the player
// closes all dialogs and looks whether the table is in order.
#include "desktop/randomplayer.h"

#include <fmt/ranges.h>

#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "support/notices.h"

namespace tableclient {

namespace {

using stage::Touch;
using stage::Vec2;

constexpr std::int64_t LONGEST_HAND = 3'600'000;  // milliseconds, with all the pauses that the player makes
constexpr int HELD_FINGER = 1;
constexpr int PRICE_OF_LEAVING = 20;  // in touches: without it no visit would last a hand

// Among them are a number beyond 64 bits, a negative one and a fraction, keys that delete more
// than is there, format and markup signs, and bytes that are not UTF-8.
constexpr const char* TYPED[] = {
    "7",  "250",      "99999999999999999999", "-1",       "0.5",          " ", "\b", "\b\b\b\b", "\n",
    "Al", "%s%n{}\\", "老王の🂡ação",          "\xff\xfe", "<b>&\"'|;/../"};

// The braces evaluate the rolls in the order written, so a seed makes the same room again; a roll
// added in between shifts all that follow. Buy-ins are set only in rooms without a stake.
TableOptions MakeRoom(const KindOfTable& aiKind, Dice& aiDice) {
  const bool tIsStaked = aiDice.OneIn(2);  // without a look at the wallet, which then has to hold plenty
  return {.miGame = aiKind.miGame,
          .miSeed = aiDice.Draw(),
          .miMinutes = aiDice.OneIn(5) ? 1 + aiDice.Roll(5) : 600,
          .miPastHands = aiDice.Roll(70),
          .miRole = aiDice.OneIn(aiKind.miGame == "cowboy" ? 4 : 2) ? Role::Creator : Role::Guest,
          .miStakesUser = tIsStaked,
          .miRoom = aiKind.miRoom,
          .miBuyIns = !tIsStaked && aiDice.OneIn(2) ? std::optional(aiDice.Roll(3)) : std::nullopt,
          .miSeats = 2 + aiDice.Roll(2),
          .miHasJokers = aiDice.OneIn(2),
          .miDealsByTurn = aiDice.OneIn(2),
          .miFirstFantasy = aiDice.OneIn(4) ? 14 + aiDice.Roll(4) : 0};
}

// Play acts in rounds, while hands are counted in OnFrame, which runs as Wait lets time pass. An
// action that did not wait would bring the visit no nearer to its end.
class RandomPlayer : public TablePlayer {
 public:
  RandomPlayer(const KindOfTable& aiKind, std::uint32_t aiSeed) : TablePlayer(aiKind, aiSeed, MakeRoom) {}
  // Lifts a finger still held while the stage and the base class are alive; in the destructor the
  // call reaches this class's own LetGo.
  ~RandomPlayer() override { LetGo(); }

  RandomPlay Play(int aiHands) {
    try {
      BeginVisit();
      while (miPlay.miHands < aiHands) {
        for (int tLeft = 5 + miDice.Roll(60); tLeft > 0; --tLeft) Act();
        if (miDice.OneIn(4)) miTable.miStage.draw();
        // While cut off, the client cannot know what the dealer has done since, so the comparison
        // would fail without a fault.
        if (miHost.miIsConnected) CheckTable();
      }
      // The last hand may end while the player is cut off; the final check needs the connection
      // back.
      if (!miHost.miIsConnected) Reconnect();
      CheckTable();
    } catch (const std::exception& tError) {
      // The diary is what tells how the visit came to this point, so it goes into the message
      // along with the first cause.
      throw std::runtime_error(fmt::format("{}\nafter {} hands, and at last:\n{}", tError.what(),
                                           miPlay.miHands, fmt::join(miDiary, "\n")));
    }
    miPlay.miTouches = miTouchCount;
    miPlay.miClosed = miClosed;
    // BeginVisit adds every screen it could open, on each visit; only at the end is it known which
    // of them never came.
    std::erase_if(miPlay.miNotOpened,
                  [this](const auto& aiName) { return miPlay.miOpened.contains(aiName); });
    return miPlay;
  }

 private:
  void OnScreen(const std::string& aiName) override { miPlay.miOpened.insert(aiName); }

  // No bets are out when a hand begins.
  void OnFrame() override {
    // The old progress is kept for the comparison, and the new one is stored before anything below
    // can return or throw.
    const Dealer::Progress tLast = std::exchange(miProgress, miHost.GetDealer().GetProgress());
    if (miProgress.miHandId == tLast.miHandId) {
      if (miNow > miHandTime + LONGEST_HAND) throw std::runtime_error("the table stands still");
      return;
    }
    miHost.GetClub().Audit();
    miHandTime = miNow;
    ++miPlay.miHands;
    const std::int64_t tChips = GetChipsWon();
    // Counts the hand when the balance differs from that at the last count: 200 and then 150 adds
    // one, 200 twice adds none.
    miPlay.miStakedHands += std::exchange(miChipsWon, tChips) != tChips;
  }

  // What lies at the table plus what was taken away, less what was bought. With 1000 bought and
  // 1200 at the table that is 200, and still 200 once the 1200 are taken away, so coming and going
  // is no win.
  std::int64_t GetChipsWon() {
    const auto& tAccounts = miHost.GetClub().GetWallets().GetAccounts();
    const auto tOwn = tAccounts.find(miHost.GetUuid());
    if (tOwn == tAccounts.end()) return 0;
    return miHost.GetDealer().GetStacks(tOwn->first) + tOwn->second.miTaken - tOwn->second.miBought;
  }

  // --- Coming and going

  void BeginVisit() {
    ++miPlay.miVisits;
    // Starts from the room's present hand, balance and orientation. Otherwise the change of room
    // would itself look like a new hand, a win or a turn.
    miProgress = miHost.GetDealer().GetProgress();
    miHandTime = miNow;
    miChipsWon = GetChipsWon();
    miIsLandscape = IsLandscape();
    Wait(200);
    if (!GetPracticeDesk()) return;  // the room has closed
    for (const auto& [tName, tMake] : GetPracticeDesk()->GetUiMgr()->GetRegistered()) {
      // A name registered without a maker cannot be opened, so it is not listed as missed.
      if (tMake) miPlay.miNotOpened.insert(tName);
    }
  }

  // To the same room, which may have been dismissed, or to a new one.
  void ComeBack() {
    // The widget touched last is held to be the one that led out, and 20 touches make it a rarer
    // choice. The exchange empties the name, so it pays once for each leaving.
    if (!miLastTouched.empty()) miTouches[std::exchange(miLastTouched, {})] += PRICE_OF_LEAVING;
    // The held finger belongs to the screen that is going, so it is lifted before another table
    // opens.
    LetGo();
    Wait(miDice.Roll(3 * SECOND));
    if (!miHost.miIsConnected) Reconnect();
    const int tLanguage = miDice.Pick(LANGUAGES).second;
    if (miDice.OneIn(2)) {
      Note("comes back");
      miHost.OpenTable(tLanguage);
    } else {
      const TableOptions tRoom = MakeRoom(miKind, miDice);
      Note(tRoom.miRole == Role::Creator ? "makes a new room" : "goes to another room");
      miTable.MoveTo(tRoom, tLanguage);
    }
    BeginVisit();
  }

  bool IsLandscape() const { return miTable.miStage.frameSize().width > miTable.miStage.frameSize().height; }

  // --- What happens

  void Act() {
    if (!miHost.IsTableOpen()) return ComeBack();
    // While the cut lasts the player goes on touching; only the time set in Disturb brings the
    // connection back.
    if (!miHost.miIsConnected && miNow >= miReconnectTime) Reconnect();
    // One roll serves the whole chain, so the order of the branches sets their shares. With the
    // keyboard up, rolls under 70 type and the others all end at TouchWidget.
    const int tRoll = miDice.Roll(100);
    if (stage::Stage::keyboard() && tRoll < 70) {
      Type();
    } else if (tRoll < 2) {
      Disturb();
    } else if (tRoll == 2 && miDice.OneIn(4)) {
      HearOfAnotherGame();
    } else if (tRoll < 5) {
      Hold();
    } else if (tRoll < 12) {
      const Vec2 tPlace = RollPlace();
      TouchFrom(tPlace, "anywhere", miDice.OneIn(2));
    } else if (tRoll >= 55 || !(PlaceCard() || TapToPlay())) {
      // Reached by rolls from 55 up, and by those from 12 to 54 when there was neither a card to
      // place nor a play to tap.
      TouchWidget();
    }
    // Also twice in one frame, and in the middle of a slide.
    Wait(miDice.OneIn(4) ? miDice.Roll(3) * PracticeTable::FRAME_MILLISECONDS : 100 + miDice.Roll(500));
    // The exchange stores the present orientation and gives back the former, so each turn counts
    // once.
    miPlay.miTurns += std::exchange(miIsLandscape, IsLandscape()) != IsLandscape();
  }

  void Disturb() {
    ++miPlay.miFaults;
    // In milliseconds: mostly under four seconds, now and then up to a minute.
    const int tLength = miDice.Roll(miDice.OneIn(5) ? 60 * SECOND : 4 * SECOND);
    if (const int tRoll = miDice.Roll(20); tRoll < 7) {
      Disconnect();
      // Only notes the time, unlike the sleep below, so that the player keeps acting without a
      // connection.
      miReconnectTime = miNow + tLength;
    } else if (tRoll < 14) {
      SleepFor(tLength);
    } else if (tRoll < 19) {
      Note("the theme changes");
      TavorinHttpUser_pb::CSSetTableTheme tRequest;
      tRequest.set_uuid(miHost.GetUuid());
      tRequest.set_iordinal(1 + miDice.Roll(4));
      miHost.SendHttpPacket(TavorinCmd_pb::Cmd_CSSetTableTheme, tRequest.SerializeAsString());
    } else {
      Note("is kicked out of the app");
      // No widget led out this time, so ComeBack must not charge the last one for it.
      miLastTouched.clear();
      miHost.Call("KickOutPushScrpHandler", {std::int64_t{1}});
    }
  }

  // The practice club has no other games, so it sends no such notices itself.
  void HearOfAnotherGame() {
    using namespace TavorinCmd_pb;
    Note("hears of another game");
    if (miDice.OneIn(2))
      return miHost.Push(Cmd_SCSystemMTTGameRoomMsg, TournamentPush("Turbo 500", miDice.OneIn(2)));
    // Only the game at the table takes its own.
    miHost.Push(Cmd_SCSystemCrbGameRoomMsg,
                FullTablePush<TavorinCRB_pb::SCSystemCrbGameRoomMsg>("Harbour", 61));
    miHost.Push(Cmd_SCSystemOfcGameRoomMsg,
                FullTablePush<TavorinOFC_pb::SCSystemOfcGameRoomMsg>("Harbour", 61));
  }

  // --- What the player does

  // A second finger, which stays down while the first goes on.
  void Hold() {
    // Every second call ends what the one before began, so at most one finger is held.
    if (miHeldPlace) return LetGo();
    const std::optional<Aim> tAim = TakeAim();
    if (!tAim) return;
    Note("holds " + tAim->miLabel);
    // Remembered because the touch has to end with the same finger at the same place, even if the
    // widget has gone by then.
    miHeldPlace = tAim->miPlace;
    miFingers.touch(HELD_FINGER, Touch::Began, *miHeldPlace);
  }

  void LetGo() override {
    if (!miHeldPlace) return;
    Note("lets go");
    // The exchange empties the place as it is read, so a further call does nothing.
    miFingers.touch(HELD_FINGER, Touch::Ended, *std::exchange(miHeldPlace, {}));
  }

  void Type() {
    ++miPlay.miTypings;
    const std::string tText = miDice.Pick(TYPED);
    Note("types");
    // One roll in six composes the text, one puts it on the clipboard and presses an edit key, and
    // the other four type it.
    if (const int tRoll = miDice.Roll(6); tRoll == 0) {
      miTable.miStage.compose(tText);
    } else if (tRoll == 1) {
      miTable.miStage.setClipboard(tText);
      // The roll reaches up to Return; a key declared after it would not be pressed.
      miTable.miStage.press(
          static_cast<stage::EditKey>(miDice.Roll(static_cast<int>(stage::EditKey::Return) + 1)));
    } else {
      // One time in eight the text comes 40 times over, so that the number of 20 digits grows to
      // 800.
      for (int tLeft = miDice.OneIn(8) ? 40 : 1; tLeft > 0; --tLeft) miTable.miStage.type(tText);
    }
  }

  RandomPlay miPlay;
  std::int64_t miHandTime = 0;
  std::int64_t miChipsWon = 0;
  // Has a meaning only while the connection is cut.
  std::int64_t miReconnectTime = 0;
  bool miIsLandscape = false;
  // Where the second finger is down; empty when none is.
  std::optional<Vec2> miHeldPlace;
};

}  // namespace

std::string RandomPlay::Describe() const {
  return fmt::format(
      "{} hands, {} of them for chips, in {} visits; {} touches, {} typings, {} turns, {} faults\n"
      "  opened: {}\n  closed by a tap: {}\n  not opened: {}",
      miHands, miStakedHands, miVisits, miTouches, miTypings, miTurns, miFaults, fmt::join(miOpened, " "),
      fmt::join(miClosed, " "), fmt::join(miNotOpened, " "));
}

RandomPlay PlayAtRandom(const KindOfTable& aiKind, std::uint32_t aiSeed, int aiHands) {
  // The player lives only for this line, so Play returns its record by value.
  return RandomPlayer(aiKind, aiSeed).Play(aiHands);
}

}  // namespace tableclient
