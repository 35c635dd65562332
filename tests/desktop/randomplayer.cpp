// Most touches aim at a widget, the more likely the less it has been touched. Every now and then the player
// closes all dialogs and looks whether the table is in order.
#include "desktop/randomplayer.h"

#include <algorithm>
#include <deque>
#include <random>

#include <fmt/ranges.h>

#include "desktop/dialogs.h"
#include "desktop/pineapple/seatview.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/touches.h"
#include "support/notices.h"
#include "support/practicetable.h"

namespace {

using stage::Touch;
using stage::Vec2;

constexpr int SECOND = 1000;
constexpr int PATIENCE = 10 * SECOND;        // with a table that is not in order
constexpr int LONGEST_HAND = 3600 * SECOND;  // with all the pauses that the player makes
constexpr int HELD_FINGER = 1;
constexpr int PRICE_OF_LEAVING = 20;  // in touches: without it no visit would last a hand
constexpr std::size_t DIARY_LINES = 40;

constexpr const char* TYPED[] = {
    "7",  "250",      "99999999999999999999", "-1",       "0.5",          " ", "\b", "\b\b\b\b", "\n",
    "Al", "%s%n{}\\", "老王の🂡ação",          "\xff\xfe", "<b>&\"'|;/../"};
// What the client logs of a fault of its own, beside an error that ends a handler.
constexpr std::string_view COMPLAINTS[] = {"error no pag",     "no such key", "missing or damaged",
                                           "fun=[FormatText]", "error type",  "no such slot",
                                           "a time is missing"};

// Small, since it is drawn without a graphics card.
DeviceKind GetDevice(std::uint32_t aiSeed) {
  DeviceKind tDevice = std::next(DEVICES.begin(), aiSeed % DEVICES.size())->second;
  tDevice.miFrame = {std::floor(tDevice.miFrame.width / 6), std::floor(tDevice.miFrame.height / 6)};
  return tDevice;
}

class RandomPlayer {
 public:
  RandomPlayer(const KindOfTable& aiKind, std::uint32_t aiSeed)
      : miKind(aiKind),
        miRandom(aiSeed),
        miTable(GetDevice(aiSeed), MakeRoom(), G_LANGUAGE_ENGLISH,
                [this](std::string_view aiLine) { ReadLog(aiLine); }) {
    // The stage logs nothing but what it misses.
    SDL_LogGetOutputFunction(&miStageLog, &miStageLogData);
    SDL_LogSetOutputFunction(
        [](void* aiPlayer, int, SDL_LogPriority, const char* aiLine) {
          static_cast<RandomPlayer*>(aiPlayer)->miComplaint = aiLine;
        },
        this);
  }
  ~RandomPlayer() {
    LetGo();
    SDL_LogSetOutputFunction(miStageLog, miStageLogData);
  }

  RandomPlay Play(int aiHands) {
    try {
      BeginVisit();
      while (miPlay.miHands < aiHands) {
        for (int tLeft = 5 + Roll(60); tLeft > 0; --tLeft) Act();
        if (miHost.miIsConnected) CheckTable();
      }
      if (!miHost.miIsConnected) Reconnect();
      CheckTable();
    } catch (const std::exception& tError) {
      throw std::runtime_error(fmt::format("{}\nafter {} hands, and at last:\n{}", tError.what(),
                                           miPlay.miHands, fmt::join(miDiary, "\n")));
    }
    std::erase_if(miPlay.miNotOpened,
                  [this](const auto& aiName) { return miPlay.miOpened.contains(aiName); });
    return miPlay;
  }

 private:
  // --- Chance, time and the diary

  int Roll(int aiSides) { return static_cast<int>(miRandom() % aiSides); }
  bool OneIn(int aiTimes) { return Roll(aiTimes) == 0; }
  Vec2 RollShares() { return {Roll(1000) / 1000.0f, Roll(1000) / 1000.0f}; }
  const auto& Pick(const auto& aiChoices) {
    return *std::next(std::begin(aiChoices), Roll(static_cast<int>(std::size(aiChoices))));
  }

  void Note(std::string aiWhat) {
    miDiary.push_back(fmt::format("{:9.2f} s, hand {}, state {}: {}", (miNow - PracticeTable::START) / 1000.0,
                                  miProgress.miHandId, miProgress.miRoomState, aiWhat));
    if (miDiary.size() > DIARY_LINES) miDiary.pop_front();
  }

  void ReadLog(std::string_view aiLine) {
    if (const auto tScreen = OpenedScreen(aiLine)) Note(*miPlay.miOpened.insert(*tScreen).first + " opens");
    for (const std::string_view tWords : COMPLAINTS) {
      if (aiLine.find(tWords) != aiLine.npos) miComplaint = aiLine;
    }
  }

  void Wait(int aiMilliseconds, bool aiIsAsleep = false) {
    for (const std::int64_t tEnd = miNow + aiMilliseconds; miNow < tEnd;) {
      miNow += PracticeTable::FRAME_MILLISECONDS;
      miTable.Frame(aiIsAsleep);
      if (!miComplaint.empty()) throw std::runtime_error("logged: " + miComplaint);
      FollowHand();
    }
  }

  // No bets are out when a hand begins.
  void FollowHand() {
    const Dealer::Progress tLast = std::exchange(miProgress, miHost.GetDealer().GetProgress());
    if (miProgress.miHandId == tLast.miHandId) {
      if (miNow > miHandTime + LONGEST_HAND) throw std::runtime_error("the table stands still");
      return;
    }
    miHost.GetClub().Audit();
    miHandTime = miNow;
    ++miPlay.miHands;
    const std::int64_t tChips = GetChipsWon();
    miPlay.miStakedHands += std::exchange(miChipsWon, tChips) != tChips;
  }

  std::int64_t GetChipsWon() {
    const auto& tAccounts = miHost.GetClub().GetWallets().GetAccounts();
    const auto tOwn = tAccounts.find(miHost.GetUuid());
    if (tOwn == tAccounts.end()) return 0;
    return miHost.GetDealer().GetStacks(tOwn->first) + tOwn->second.miTaken - tOwn->second.miBought;
  }

  // --- Coming and going

  TableOptions MakeRoom() {
    const bool tIsStaked = OneIn(2);  // without a look at the wallet, which then has to hold plenty
    return {.miGame = miKind.miGame,
            .miSeed = static_cast<std::uint32_t>(miRandom()),
            .miMinutes = OneIn(5) ? 1 + Roll(5) : 600,
            .miPastHands = Roll(70),
            .miRole = OneIn(miKind.miGame == "cowboy" ? 4 : 2) ? Role::Creator : Role::Guest,
            .miStakesUser = tIsStaked,
            .miRoom = miKind.miRoom,
            .miBuyIns = !tIsStaked && OneIn(2) ? std::optional(Roll(3)) : std::nullopt,
            .miSeats = 2 + Roll(2),
            .miHasJokers = OneIn(2),
            .miDealsByTurn = OneIn(2),
            .miFirstFantasy = OneIn(4) ? 14 + Roll(4) : 0};
  }

  void BeginVisit() {
    ++miPlay.miVisits;
    miProgress = miHost.GetDealer().GetProgress();
    miHandTime = miNow;
    miChipsWon = GetChipsWon();
    miIsLandscape = IsLandscape();
    Wait(200);
    if (!GetPracticeDesk()) return;  // the room has closed
    for (const auto& [tName, tMake] : GetPracticeDesk()->GetUiMgr()->GetRegistered()) {
      if (tMake) miPlay.miNotOpened.insert(tName);
    }
  }

  // To the same room, which may have been dismissed, or to a new one.
  void ComeBack() {
    if (!miLastTouched.empty()) miTouches[std::exchange(miLastTouched, {})] += PRICE_OF_LEAVING;
    LetGo();
    Wait(Roll(3 * SECOND));
    if (!miHost.miIsConnected) Reconnect();
    const int tLanguage = Pick(LANGUAGES).second;
    if (OneIn(2)) {
      Note("comes back");
      miHost.OpenTable(tLanguage);
    } else {
      const TableOptions tRoom = MakeRoom();
      Note(tRoom.miRole == Role::Creator ? "makes a new room" : "goes to another room");
      miTable.MoveTo(tRoom, tLanguage);
    }
    BeginVisit();
  }

  bool IsLandscape() const { return miTable.miStage.frameSize().width > miTable.miStage.frameSize().height; }

  // --- What happens

  void Act() {
    if (!miHost.IsTableOpen()) return ComeBack();
    if (!miHost.miIsConnected && miNow >= miReconnectTime) Reconnect();
    const int tRoll = Roll(100);
    if (stage::Stage::keyboard() && tRoll < 70) {
      Type();
    } else if (tRoll < 2) {
      Disturb();
    } else if (tRoll == 2 && OneIn(4)) {
      HearOfAnotherGame();
    } else if (tRoll < 5) {
      Hold();
    } else if (tRoll < 12) {
      TouchAnywhere();
    } else if (tRoll >= 55 || !(PlaceCard() || TapToPlay())) {
      TouchWidget();
    }
    // Also twice in one frame, and in the middle of a slide.
    Wait(OneIn(4) ? Roll(3) * PracticeTable::FRAME_MILLISECONDS : 100 + Roll(500));
    miPlay.miTurns += std::exchange(miIsLandscape, IsLandscape()) != IsLandscape();
  }

  void Disturb() {
    ++miPlay.miFaults;
    const int tLength = Roll(OneIn(5) ? 60 * SECOND : 4 * SECOND);
    if (const int tRoll = Roll(20); tRoll < 7) {
      Note("the connection drops");
      miHost.miIsConnected = false;
      miHost.Call("NoConnecthandler");
      miReconnectTime = miNow + tLength;
    } else if (tRoll < 14) {
      Note(fmt::format("goes to the background for {} ms", tLength));
      miHost.Call("DidEnterBackgroundHandler");
      Wait(tLength, true);
      miHost.Call("WillEnterForegroundHandler");
    } else if (tRoll < 19) {
      Note("the theme changes");
      TavorinHttpUser_pb::CSSetTableTheme tRequest;
      tRequest.set_uuid(miHost.GetUuid());
      tRequest.set_iordinal(1 + Roll(4));
      miHost.SendHttpPacket(TavorinCmd_pb::Cmd_CSSetTableTheme, tRequest.SerializeAsString());
    } else {
      Note("is kicked out of the app");
      miLastTouched.clear();
      miHost.Call("KickOutPushScrpHandler", {std::int64_t{1}});
    }
  }

  // The practice club has no other games, so it sends no such notices itself.
  void HearOfAnotherGame() {
    using namespace TavorinCmd_pb;
    Note("hears of another game");
    if (OneIn(2)) return miHost.Push(Cmd_SCSystemMTTGameRoomMsg, TournamentPush("Turbo 500", OneIn(2)));
    // Only the game at the table takes its own.
    miHost.Push(Cmd_SCSystemCrbGameRoomMsg,
                FullTablePush<TavorinCRB_pb::SCSystemCrbGameRoomMsg>("Harbour", 61));
    miHost.Push(Cmd_SCSystemOfcGameRoomMsg,
                FullTablePush<TavorinOFC_pb::SCSystemOfcGameRoomMsg>("Harbour", 61));
  }

  void Reconnect() {
    Note("the connection is back");
    miHost.miIsConnected = true;
    miHost.GetClub().Reconnect();
  }

  // --- What the player does

  Vec2 RollPlace() {
    const Vec2 tShares = RollShares();
    const stage::Size tVisible = miTable.miStage.visibleSize();
    return {tShares.x * tVisible.width, tShares.y * tVisible.height};
  }

  // A tap, or a drag that takes some frames.
  void TouchFrom(Vec2 aiPlace, const std::string& aiWhat, bool aiIsDrag) {
    ++miPlay.miTouches;
    Note(fmt::format("{} {} at {:.0f} {:.0f}", aiIsDrag ? "drags" : "taps", aiWhat, aiPlace.x, aiPlace.y));
    const Vec2 tEnd = aiIsDrag ? aiPlace + (RollPlace() - aiPlace) * RollShares().x : aiPlace;
    miFingers.touch(0, Touch::Began, aiPlace);
    for (int tStep = 1; aiIsDrag && tStep <= 3; ++tStep) {
      Wait(Roll(60));
      miFingers.touch(0, Touch::Moved, aiPlace + (tEnd - aiPlace) * (tStep / 3.0f));
    }
    miFingers.touch(0, OneIn(50) ? Touch::Cancelled : Touch::Ended, tEnd);
  }

  void TouchAnywhere() {
    const Vec2 tPlace = RollPlace();
    TouchFrom(tPlace, "anywhere", OneIn(2));
  }

  struct Aim {
    std::string miLabel;
    Vec2 miPlace;
  };
  std::optional<Aim> TakeAim() {
    const auto tDialog = OneIn(10) ? std::nullopt : GetTopDialog();
    const std::string tScreen = tDialog ? tDialog->miName + " " : "";
    const Widgets tWidgets = GetWidgets(tDialog ? *tDialog->miRoot : *miTable.miStage.scene());
    // Widgets of one name, as the cells or the faces are, share their chances.
    std::map<std::string, int> tNamesakes;
    for (const auto& tWidget : tWidgets) ++tNamesakes[tWidget->name()];
    std::multimap<float, const stage::Widget*> tOrder;
    for (const auto& tWidget : tWidgets) {
      const float tCost =
          std::sqrt((1.0f + miTouches[tScreen + GetLabel(*tWidget)]) * tNamesakes[tWidget->name()]);
      tOrder.emplace(-std::log(1 - RollShares().x) * tCost, tWidget.get());
    }
    for (const auto& [tRank, tWidget] : tOrder) {
      for (const Vec2 tShares : {RollShares(), Vec2{0.5f, 0.5f}}) {
        const Vec2 tPlace = GetPlace(*tWidget, tShares);
        if (miFingers.reaches(*tWidget, tPlace)) return Aim{tScreen + GetLabel(*tWidget), tPlace};
      }
    }
    return {};
  }

  void TouchWidget() {
    const std::optional<Aim> tAim = TakeAim();
    if (!tAim) return;
    ++miTouches[miLastTouched = tAim->miLabel];
    TouchFrom(tAim->miPlace, tAim->miLabel, OneIn(6));
  }

  // A second finger, which stays down while the first goes on.
  void Hold() {
    if (miHeldPlace) return LetGo();
    const std::optional<Aim> tAim = TakeAim();
    if (!tAim) return;
    Note("holds " + tAim->miLabel);
    miHeldPlace = tAim->miPlace;
    miFingers.touch(HELD_FINGER, Touch::Began, *miHeldPlace);
  }

  void LetGo() {
    if (!miHeldPlace) return;
    Note("lets go");
    miFingers.touch(HELD_FINGER, Touch::Ended, *std::exchange(miHeldPlace, {}));
  }

  // Among the heads and the menus, these would seldom be met in time.
  bool TapToPlay() {
    std::vector<const char*> tWidgets = {"sitdownbutton", "btn_join", "buybutton",
                                         "btnchip",       "btndeal",  "btnraise"};
    std::ranges::shuffle(tWidgets, miRandom);
    const auto tTapped =
        std::ranges::find_if(tWidgets, [this](auto aiName) { return miTable.miStage.tap(aiName); });
    if (tTapped == tWidgets.end()) return false;
    ++miPlay.miTouches;
    Note(fmt::format("has tapped {}", *tTapped));
    return true;
  }

  // Blind drags would hardly ever fill a pineapple board.
  bool PlaceCard() {
    if (miKind.miGame != "pineapple" || GetTopDialog()) return false;
    const SeatView tSeat(miHost.GetClub().GetOptions().miNick);
    std::vector<int> tCards = tSeat.GetCards("choose");
    if (tCards.empty() || OneIn(5)) tCards = tSeat.GetMovableCards();
    if (tCards.empty()) return false;
    ++miPlay.miTouches;
    if (OneIn(3) && miTable.miStage.tap("okbutton")) return Note("taps OK"), true;
    static const std::string AREAS[] = {"top", "mid", "mid", "end", "end", "choose"};
    const int tCard = Pick(tCards);
    const std::string& tArea = Pick(AREAS);
    Note(fmt::format("drags card {} to {}", tCard, tArea));
    return tSeat.Drag(tCard, tArea);
  }

  void Type() {
    ++miPlay.miTypings;
    const std::string tText = Pick(TYPED);
    Note("types");
    if (const int tRoll = Roll(6); tRoll == 0) {
      miTable.miStage.compose(tText);
    } else if (tRoll == 1) {
      miTable.miStage.setClipboard(tText);
      miTable.miStage.press(static_cast<stage::EditKey>(Roll(static_cast<int>(stage::EditKey::Return) + 1)));
    } else {
      for (int tLeft = OneIn(8) ? 40 : 1; tLeft > 0; --tLeft) miTable.miStage.type(tText);
    }
  }

  // --- What must hold

  std::string FindDisorder() {
    if (!GetPracticeDesk()) return "the app shows a table that has no desk";
    if (!CanReachMenu()) return "something covers the menu";
    const std::int64_t tClients = GetPracticeDesk()->GetGameRoom()->GetRemainStackByUuid();
    const std::int64_t tDealers = miHost.GetDealer().GetStacks(miHost.GetUuid());
    if (tClients == tDealers) return {};
    return fmt::format("the client counts {} chips for the user, the dealer {}", tClients, tDealers);
  }

  void CheckTable() {
    if (OneIn(4)) miTable.miStage.draw();
    LetGo();
    DialogCloser tCloser;
    for (int tWaited = 0; miHost.IsTableOpen();) {
      if (const auto tDialog = GetTopDialog()) {
        Note("tries to close " + tDialog->miName);
        miLastTouched.clear();
        tCloser.Tap(*tDialog);
        Wait(400);
        if (!tDialog->miRoot->running()) miPlay.miClosed.insert(tDialog->miName);
      } else if (const std::string tDisorder = FindDisorder(); tDisorder.empty()) {
        return;
      } else if (tWaited >= PATIENCE) {
        throw std::runtime_error(tDisorder);
      } else {
        Wait(100);
        tWaited += 100;
      }
    }
  }

  const OwnPreferences miPreferences;
  const KindOfTable& miKind;
  std::mt19937 miRandom;
  RandomPlay miPlay;
  std::deque<std::string> miDiary;
  std::string miComplaint;
  SDL_LogOutputFunction miStageLog = nullptr;
  void* miStageLogData = nullptr;

  std::int64_t miNow = PracticeTable::START;
  Dealer::Progress miProgress;
  std::int64_t miHandTime = 0;
  std::int64_t miChipsWon = 0;
  std::int64_t miReconnectTime = 0;
  bool miIsLandscape = false;

  std::map<std::string, int> miTouches;  // by label
  std::string miLastTouched;
  std::optional<Vec2> miHeldPlace;

  PracticeTable miTable;  // it logs from its first to its last moment
  PracticeHost& miHost = miTable.miHost;
  stage::Touches& miFingers = stage::Touches::instance();
};

}  // namespace

const std::vector<KindOfTable>& GetKindsOfTables() {
  static const std::vector<KindOfTable> KINDS = {{"stud", "stud", RoomKind::Plain},
                                                 {"studleague", "stud", RoomKind::League},
                                                 {"pineapple", "pineapple", RoomKind::Plain},
                                                 {"pineappleleague", "pineapple", RoomKind::League},
                                                 {"cowboy", "cowboy", RoomKind::Plain},
                                                 {"cowboyleague", "cowboy", RoomKind::League},
                                                 {"cowboyplatform", "cowboy", RoomKind::Platform}};
  return KINDS;
}

std::string RandomPlay::Describe() const {
  return fmt::format(
      "{} hands, {} of them for chips, in {} visits; {} touches, {} typings, {} turns, {} faults\n"
      "  opened: {}\n  closed by a tap: {}\n  not opened: {}",
      miHands, miStakedHands, miVisits, miTouches, miTypings, miTurns, miFaults, fmt::join(miOpened, " "),
      fmt::join(miClosed, " "), fmt::join(miNotOpened, " "));
}

RandomPlay PlayAtRandom(const KindOfTable& aiKind, std::uint32_t aiSeed, int aiHands) {
  return RandomPlayer(aiKind, aiSeed).Play(aiHands);
}
