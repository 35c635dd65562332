// The hands and eyes of a player at a practice table who does what a seed says: it finds what a finger can
// reach, touches it, keeps a diary, and looks whether the table is in order. Who derives from it decides what
// to do next.
#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include <SDL.h>

#include "desktop/dialogs.h"
#include "stage/touches.h"
#include "support/dice.h"
#include "support/practicetable.h"

namespace tableclient {

struct KindOfTable {
  std::string miName;
  std::string miGame;
  RoomKind miRoom;
};
const std::vector<KindOfTable>& GetKindsOfTables();

class TablePlayer {
 public:
  virtual ~TablePlayer() = default;

 protected:
  static constexpr int SECOND = 1000;

  using RoomMaker = TableOptions (*)(const KindOfTable& aiKind, Dice& aiDice);
  TablePlayer(const KindOfTable& aiKind, std::uint32_t aiSeed, RoomMaker aiMakeRoom,
              std::size_t aiDiaryLines = 40);

  stage::Vec2 RollShares() { return {miDice.Roll(1000) / 1000.0f, miDice.Roll(1000) / 1000.0f}; }
  void Note(const std::string& aiWhat);
  void Wait(int aiMilliseconds, bool aiIsAsleep = false);
  // Called as these things happen, for who derives from it.
  virtual void OnFrame() {}
  virtual void OnScreen(const std::string& /*aiName*/) {}  // a screen has opened
  virtual void OnLog(std::string_view /*aiLine*/) {}
  // The client has logged a fault of its own.
  virtual void OnComplaint(const std::string& aiLine) { throw std::runtime_error("logged: " + aiLine); }
  virtual void OnTouch() {}  // the finger is about to lift

  void Disconnect();
  void Reconnect();
  void SleepFor(int aiMilliseconds);  // in the background

  struct Aim {
    std::string miLabel;
    stage::Vec2 miPlace;
  };
  std::optional<Aim> TakeAim();  // at a widget, the more likely the less it has been touched
  void TouchWidget();
  // A tap, or a drag that takes some frames.
  void TouchFrom(stage::Vec2 aiPlace, const std::string& aiWhat, bool aiIsDrag);
  stage::Vec2 RollPlace();
  bool TapToPlay();        // among the heads and the menus, the way to a hand would seldom be met in time
  bool PlaceCard();        // blind drags would hardly ever fill a pineapple board
  virtual void LetGo() {}  // of what another finger holds, before the table is checked

  // Closes all dialogs. Ends with a std::runtime_error when one stays, or the table doesn't come in order.
  void CheckTable();
  virtual std::string FindDisorder();

  const OwnPreferences miPreferences;
  const KindOfTable& miKind;
  Dice miDice;

  std::int64_t miNow = PracticeTable::START;
  std::deque<std::string> miDiary;
  Dealer::Progress miProgress;  // for the diary; who derives keeps it in OnFrame
  int miTouchCount = 0;
  std::map<std::string, int> miTouches;  // by label
  std::string miLastTouched;
  std::set<std::string> miClosed;  // the dialogs that a tap was seen to close

 private:
  void ReadLog(std::string_view aiLine);

  const std::size_t miDiaryLines;
  std::string miComplaint;

 protected:
  PracticeTable miTable;  // it logs from its first to its last moment
  PracticeHost& miHost = miTable.miHost;
  stage::Touches& miFingers = stage::Touches::instance();
};

}  // namespace tableclient
