// Both sides of a quick finger at the practice tables. A player sees something and aims at it, and a quarter
// of a second later his finger would come down. If his aim still lies there, it has to hear him; and if it
// has gone, nothing else should. No such touch is sent: who would hear it is only asked, so that the game
// goes on as if there were no quick fingers. For longer, and beginning with another visit:
//   FINGERS=3000000 SEED=1000 test_desktop --gtest_filter='QuickFingers*'
// Each kind of finger that went wrong is listed, and of its first one the visit's seed, the second, and what
// the player had done or met by then.
#include <cmath>

#include <gtest/gtest.h>

#include "desktop/pineapple/seatview.h"
#include "desktop/tableplayer.h"
#include "support/environment.h"

namespace tableclient {

namespace {

using stage::Vec2;
using stage::Widget;

constexpr int NOTICED = 100, REACTION = 260;  // milliseconds
constexpr int AIMS = 3;                       // one in so many frames, at each thing in sight
constexpr int QUICK = 1;                      // the finger
constexpr int VISIT = 120'000;                // milliseconds, unless the player leaves
constexpr std::size_t SHOWN_KINDS = 15;

TableOptions MakeRoom(const KindOfTable& aiKind, Dice& aiDice) {
  return {.miGame = aiKind.miGame,
          .miSeed = aiDice.Draw(),
          .miPastHands = aiDice.Roll(70),
          .miRole = aiDice.OneIn(2) ? Role::Creator : Role::Guest,
          .miSeats = 2 + aiDice.Roll(2),
          .miDealsByTurn = aiDice.OneIn(2),
          .miFirstFantasy = aiDice.OneIn(4) ? 14 + aiDice.Roll(4) : 0};
}

std::string WordsOn(const stage::Node& aiNode) {
  if (!aiNode.visible()) return "";
  const auto* tText = dynamic_cast<const stage::Text*>(&aiNode);
  std::string tWords = tText ? tText->text() + "\n" : "";
  for (const auto& tChild : aiNode.children()) tWords += WordsOn(*tChild);
  return tWords;
}

struct Count {
  struct Kind {
    int miTimes = 0;
    std::string miFirst;
  };
  int miFingers = 0;
  int miLost = 0;   // though their aim still lay there
  int miTaken = 0;  // by something else
  std::map<std::string, Kind> miKinds;

  std::string Describe() const {
    std::multimap<int, std::string, std::greater<>> tOrder;
    for (const auto& [tName, tKind] : miKinds)
      tOrder.emplace(tKind.miTimes, fmt::format("{:6} {}; {}\n", tKind.miTimes, tName, tKind.miFirst));
    std::string tText =
        fmt::format("{} fingers: {} lost, {} heard by something else\n", miFingers, miLost, miTaken);
    std::size_t tShown = 0;
    for (const auto& [tTimes, tLine] : tOrder) tText += ++tShown <= SHOWN_KINDS ? tLine : "";
    return tText;
  }
};

class QuickPlayer : public TablePlayer {
 public:
  QuickPlayer(const KindOfTable& aiKind, std::uint32_t aiSeed, Count& aiCount)
      : TablePlayer(aiKind, aiSeed, MakeRoom, 100'000), miSeed(aiSeed), miAimDice(aiSeed), miCount(aiCount) {
    miHost.miOnRequest = [this](const auto& aiRequest) {
      Note(fmt::format("asks {} {}", aiRequest.miCommand, testing::PrintToString(aiRequest.miBytes)));
    };
  }

  void Play() {
    while (miHost.IsTableOpen() && miNow < PracticeTable::START + VISIT) {
      Wait(100 + miDice.Roll(900));
      if (miHost.IsTableOpen()) Act();
    }
  }

 private:
  // His own taps come after a long look: what quick fingers may do must not change the game.
  void Act() {
    if (miDice.OneIn(60)) {
      Disconnect();
      Wait(miDice.Roll(3 * SECOND));
      Reconnect();
    } else if (GetTopDialog() && miDice.OneIn(3)) {
      CheckTable();
    } else if (GetTopDialog() || miDice.OneIn(15)) {
      const auto tAim = TakeAim();
      if (!tAim) return;
      ++miTouches[tAim->miLabel];
      Note("taps " + tAim->miLabel);
      miFingers.drag(tAim->miPlace, tAim->miPlace);
    } else if (miDice.OneIn(4) || !DragCard()) {
      TapOfTheGame();
    }
  }
  bool DragCard() {
    const SeatView tSeat(miHost.GetClub().GetOptions().miNick);
    std::vector<int> tCards = tSeat.GetCards("choose");
    if (tCards.empty()) tCards = tSeat.GetMovableCards();
    if (tCards.empty()) return false;
    std::ranges::sort(tCards);
    static const std::string AREAS[] = {"top", "mid", "mid", "end", "end"};
    const int tCard = miDice.Pick(tCards);
    const std::string& tArea = miDice.Pick(AREAS);
    Note(fmt::format("drags card {} to {}", tCard, tArea));
    return tSeat.Drag(tCard, tArea);
  }
  void TapOfTheGame() {
    std::vector<std::string> tWidgets = {"btnmin",  "btnmax",   "btnrebet", "btnchip",       "btnjackpot",
                                         "btndeal", "btnraise", "btnfold",  "btn_repeatbet", "okbutton"};
    for (int tCell = 1; tCell <= 13; ++tCell) tWidgets.push_back(fmt::format("betarea{}/betbutton", tCell));
    for (int tGear = 1; tGear <= 4; ++tGear)
      tWidgets.push_back(fmt::format("betgear{}/betgear_button", tGear));
    std::ranges::shuffle(tWidgets, miDice.GetRandom());
    const auto tTapped =
        std::ranges::find_if(tWidgets, [this](const auto& aiName) { return miTable.miStage.tap(aiName); });
    if (tTapped != tWidgets.end()) Note("taps " + *tTapped);
  }

  // A widget that he has in sight.
  struct Seen {
    std::int64_t miSince;
    Vec2 miShares;  // where on the widget he would tap
    std::string miLabel = {};
  };
  // A finger on its way: to where its aim lay, and what that looked like.
  struct Sent {
    std::int64_t miTime;
    std::weak_ptr<Widget> miAim;
    std::string miLabel, miWords;
    Vec2 miPlace, miOnAim;
  };

  void OnFrame() override {
    miProgress = miHost.GetDealer().GetProgress();
    miWidgets = GetWidgets(*miTable.miStage.scene());
    std::erase_if(miWidgets, [](const auto& aiWidget) { return !aiWidget->answers(); });
    for (; !miSent.empty() && miSent.front().miTime + REACTION <= miNow; miSent.pop_front())
      ComeDown(miSent.front());
    LookRound();
  }

  void LookRound() {
    decltype(miSeen) tSeen;
    for (const auto& tWidget : miWidgets) {
      const auto tBefore = miSeen.find(tWidget);
      Seen tNow = tBefore != miSeen.end()
                      ? std::move(tBefore->second)
                      : Seen{miNow, {miAimDice.Roll(1000) / 1000.0f, miAimDice.Roll(1000) / 1000.0f}};
      const Vec2 tPlace = GetPlace(*tWidget, tNow.miShares);
      if (!miFingers.reaches(*tWidget, tPlace)) continue;
      if (tNow.miLabel.empty()) tNow.miLabel = Describe(*tWidget);
      if (miNow >= tNow.miSince + NOTICED && miAimDice.OneIn(AIMS))
        miSent.push_back({miNow, tWidget, tNow.miLabel, WordsOn(*tWidget), tPlace, tWidget->toLocal(tPlace)});
      tSeen.emplace(tWidget, std::move(tNow));
    }
    miSeen = std::move(tSeen);
  }
  static std::string Describe(const Widget& aiWidget) {
    for (const stage::Node* tNode = &aiWidget; tNode; tNode = tNode->parent()) {
      for (const Dialog& tDialog : GetDialogs()) {
        if (tDialog.miRoot.get() == tNode) return tDialog.miName + " " + GetLabel(aiWidget);
      }
    }
    return GetLabel(aiWidget);
  }

  void ComeDown(const Sent& aiSent) {
    ++miCount.miFingers;
    const auto tAim = FindAim(aiSent);
    if (tAim && Hears(*tAim, aiSent.miPlace)) return;
    if (tAim) {
      ++miCount.miLost;
      Add(aiSent.miLabel + " lost");
    }
    const auto tHearer = std::ranges::find_if(miWidgets, [&](const auto& aiWidget) {
      return aiWidget->hit(aiSent.miPlace) && Hears(*aiWidget, aiSent.miPlace);
    });
    if (tHearer == miWidgets.end() || *tHearer == aiSent.miAim.lock()) return;  // it may have moved a little
    ++miCount.miTaken;
    Add(aiSent.miLabel + " heard by " + Describe(**tHearer));
  }
  // The aim, if a patient finger would tap it there now. It may have been made anew meanwhile.
  std::shared_ptr<Widget> FindAim(const Sent& aiSent) const {
    const auto tBefore = aiSent.miAim.lock();
    const auto tIsIt = [&](const auto& aiWidget) {
      const Vec2 tMoved = aiWidget->toLocal(aiSent.miPlace) - aiSent.miOnAim;
      return std::hypot(tMoved.x, tMoved.y) < 1 && miFingers.reaches(*aiWidget, aiSent.miPlace) &&
             (aiWidget == tBefore ||
              (Describe(*aiWidget) == aiSent.miLabel && WordsOn(*aiWidget) == aiSent.miWords));
    };
    if (tBefore && tBefore->running() && tIsIt(tBefore)) return tBefore;
    const auto tNow = std::ranges::find_if(miWidgets, tIsIt);
    return tNow == miWidgets.end() ? nullptr : *tNow;
  }
  void Add(const std::string& aiKind) {
    Count::Kind& tKind = miCount.miKinds[aiKind];
    if (tKind.miTimes++ > 0) return;
    std::string tDeed;  // the last one, or a screen that has opened
    for (const std::string& tLine : miDiary) {
      if (tLine.find(": asks ") == tLine.npos) tDeed = tLine.substr(tLine.find_first_not_of(' '));
    }
    tKind.miFirst = fmt::format("SEED={} at {:.2f} s, after \"{}\"", miSeed,
                                (miNow - PracticeTable::START) / 1000.0, tDeed);
  }

  bool Hears(const Widget& aiWidget, Vec2 aiPlace) const {
    return miFingers.reaches(aiWidget, aiPlace, QUICK);
  }

  const std::uint32_t miSeed;
  Dice miAimDice;
  Count& miCount;
  Widgets miWidgets;  // that answer
  std::map<std::weak_ptr<Widget>, Seen, std::owner_less<>> miSeen;
  std::deque<Sent> miSent;
};

struct Case {
  KindOfTable miTable;
  int miMostLost, miMostTaken;  // of 100,000 fingers
};
void PrintTo(const Case& aiCase, std::ostream* aiOut) { *aiOut << aiCase.miTable.miName; }

class QuickFingers : public testing::TestWithParam<Case> {};

TEST_P(QuickFingers, AreHeardByTheirAimAndByNothingElse) {
  Count tCount;
  const int tFingers = NumberFromEnvironment("FINGERS", 100'000);
  for (int tSeed = NumberFromEnvironment("SEED", 1); tCount.miFingers < tFingers; ++tSeed)
    QuickPlayer(GetParam().miTable, tSeed, tCount).Play();
  std::puts(tCount.Describe().c_str());
  EXPECT_LE(tCount.miLost * 1e5 / tCount.miFingers, GetParam().miMostLost);
  EXPECT_LE(tCount.miTaken * 1e5 / tCount.miFingers, GetParam().miMostTaken);
}

// The seeds decide the counts: from others, as from any change of the game, come more or less.
// Stud has the close limits: it fails without the rule for second taps, or if no change counts as expected.
INSTANTIATE_TEST_SUITE_P(, QuickFingers,
                         testing::Values(Case{{"stud", "stud", RoomKind::Plain}, 390, 240},
                                         Case{{"pineapple", "pineapple", RoomKind::Plain}, 250, 1050},
                                         Case{{"cowboy", "cowboy", RoomKind::Plain}, 130, 150}),
                         [](const auto& aiInfo) { return aiInfo.param.miTable.miName; });

}  // namespace

}  // namespace tableclient
