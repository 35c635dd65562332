// Whether the table is right is asked of another client: the process forks, and the child opens the same
// table anew, while the parent goes on. From then on both see the same packets and do the same touches.
#include "line/visit.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/ranges.h>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "crbpoker/game/gameroomcrb.h"
#include "desktop/cowboy/cowboydealer.h"
#include "desktop/hands.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/pineapple/seatview.h"
#include "desktop/stud/studdealer.h"
#include "gameglobal.h"
#include "line/answers.h"
#include "line/books.h"
#include "line/excuses.h"
#include "line/interpreter.h"
#include "line/looks.h"
#include "line/sternclub.h"
#include "net/protocolcenter.h"
#include "net/send.h"
#include "pofcpoker/game/gameroompofc.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

constexpr std::size_t DIARY_LINES = 60, WAY_LINES = 25;
// Looks that follow each other tell what moves from what stands. Together they take longer than a state waits
// for the one before it.
constexpr int LOOKS = 5, BETWEEN_LOOKS = 300;  // milliseconds
constexpr int LONGEST_WRONG = 2500;
constexpr int TURNING = 1000;      // what the cowboys' cards take at least until they lie open
constexpr int CATCHING_UP = 8000;  // what the cowboy table takes to show all that has come
constexpr int OPENING = 2000;      // what a new table takes to draw a running hand
constexpr int SETTLING = 70'000;   // enough for the slowest wallet, and for what is asked for again

TableOptions MakeRoom(const KindOfTable& aiKind, Dice& aiDice) {
  return {.miGame = aiKind.miGame,
          .miSeed = aiDice.Draw(),
          .miPastHands = 5 + aiDice.Roll(20),
          .miRole = aiDice.OneIn(aiKind.miGame == "cowboy" ? 8 : 2) ? Role::Creator : Role::Guest,
          .miStakesUser = false,
          .miRoom = aiKind.miRoom,
          .miSeats = 2 + aiDice.Roll(2),
          .miDealsByTurn = aiDice.OneIn(2),
          .miFirstFantasy = aiKind.miGame == "pineapple" && aiDice.OneIn(3) ? 14 + aiDice.Roll(4) : 0};
}

// Plays while the line is bad, heals it, and compares the table with a new one: at once, and through the next
// hands.
class Visit : public TablePlayer {
 public:
  Visit(const KindOfTable& aiKind, std::uint32_t aiSeed)
      : TablePlayer(aiKind, aiSeed, MakeRoom, DIARY_LINES),
        miBooks(miHost),
        miExcuses(miHost, aiKind.miGame),
        miClub(miHost, aiKind.miGame, aiSeed),
        miServer(miHost, DrawDialect(aiSeed), aiSeed) {
    miServer.miOnKeptBack = [this](int aiCommand) { miBooks.OnKeptBack(aiCommand); };
    miHost.miLine.emplace(aiSeed);
    if (miDice.OneIn(4)) miHost.miLine->Heal();  // then only the club is difficult
    miHost.miOnRequest = [this](const PracticeHost::Request& aiRequest) {
      Note(fmt::format("  -> {} as {}{}", NameOfCommand(aiRequest.miCommand), aiRequest.miSeqNo,
                       aiRequest.miIsLost ? ", lost" : ""));
      if (aiRequest.miCommand == Cmd_CSSetTableTheme || aiRequest.miCommand == Cmd_CSSetChattingMute)
        miChoices.emplace(aiRequest.miCommand + 1, aiRequest.miSeqNo);
      miExcuses.OnRequest(aiRequest.miCommand);
      miRequests.push_back(NameOfCommand(aiRequest.miCommand));
      Check([&] { miBooks.OnRequest(aiRequest); });
    };
    miHost.miAnswerFirst = [this, tClubs = miHost.miAnswerFirst](const PracticeHost::Request& aiRequest) {
      auto tAnswer = tClubs(aiRequest);
      if (tAnswer) Note("the club refuses " + NameOfCommand(aiRequest.miCommand));
      return tAnswer;
    };
    miHost.miOnPacket = [this](const TavorinCommon_pb::Package& aiPackage) {
      Note(fmt::format("  <- {}{}", NameOfCommand(aiPackage.ecmd()),
                       aiPackage.iseqno() > 0 ? fmt::format(" to {}", aiPackage.iseqno()) : ""));
      const auto tChoice = miChoices.find(aiPackage.ecmd());
      if (!miIsAsleep && miChoices.count(aiPackage.ecmd()) == 1 && tChoice->second == aiPackage.iseqno())
        miChoices.erase(tChoice);
      miBooks.OnPacket(aiPackage);
      miExcuses.OnPacket(aiPackage.ecmd());
    };
  }

  int Run() {
    try {
      if (miHost.miClockLead != 0) miTable.OpenAnew(G_LANGUAGE_ENGLISH);  // it was opened by another clock
      Wait(1000);
      const std::int64_t tEnd = miNow + (20 + miDice.Roll(60)) * SECOND;
      while (miNow < tEnd) Act();
      Heal();
      CompareThroughHands();
      CheckTable();
      CheckFarewell();
      CheckIdling();
      if (!miBroken.empty()) throw std::runtime_error("");
      return miComparisons;
    } catch (const std::exception& tError) {
      throw std::runtime_error(fmt::format("{}{}\nuntil the first broken rule:\n{}\nat last:\n{}", miBroken,
                                           tError.what(), fmt::join(miWayThere, "\n"),
                                           fmt::join(miDiary, "\n")));
    }
  }

 private:
  // The client catches what is thrown inside its handlers. A broken rule is noted, and the visit goes on.
  void Check(const std::function<void()>& aiRule) {
    try {
      aiRule();
    } catch (const std::exception& tError) {
      const std::string tBroken = fmt::format("! {}\n", tError.what());
      if (miBroken.find(tBroken) != miBroken.npos) return;
      miBroken += tBroken;
      Note(fmt::format("! {}", tError.what()));
      if (miWayThere.empty())
        miWayThere.assign(miDiary.end() - std::min(miDiary.size(), WAY_LINES), miDiary.end());
    }
  }
  // TablePlayer calls these as things happen.
  void OnScreen(const std::string& aiName) override {
    Check([&] { miBooks.OnScreen(aiName); });
  }
  void OnLog(std::string_view aiLine) override {
    Check([&] { miBooks.OnLog(aiLine); });
  }
  void OnComplaint(const std::string& aiLine) override {
    Check([&] { TablePlayer::OnComplaint(aiLine); });
  }
  void OnTouch() override { miBooks.OnTouch(); }
  void OnFrame() override {
    miExcuses.OnFrame(miNow);
    miProgress = miHost.GetDealer().GetProgress();
    if (!miIsAsleep) Check([&] { miBooks.OnFrame(); });
    if (miKind.miGame == "cowboy") WatchResult();
    WatchStack();
  }
  // The own chips don't tell a win before the cards do. What was bought or bet may come to light meanwhile.
  void WatchResult() {
    if (!miHost.IsTableOpen() || !GetPracticeDesk()) return;
    const auto& tRoom = dynamic_cast<const gameroomcowboy&>(*GetPracticeDesk()->GetGameRoom());
    const std::int64_t tShown = tRoom.GetShownChips();
    const bool tIsTurning =
        miExcuses.IsCowboyAt(TavorinCowBoy_pb::GAME_STATE_RESULT) && miExcuses.GetStateTime() < TURNING;
    if (!tIsTurning || !miHost.miLine->IsHealed() || miExcuses.HasNewChips() ||
        miBooks.IsPurchaseUnderWay() || miIsAsleep || miExcuses.IsCowboyLate()) {
      miShownBefore = tShown;
      return;
    }
    const auto& tCells =
        miHost.GetDealer<CowboyDealer>().GetPast().GetHands().back().miReview.vcowboyresultinfo();
    const bool tHasWon = std::ranges::any_of(tCells, [](const auto& aiCell) { return aiCell.lwin() > 0; });
    if (tHasWon && tShown > miShownBefore && tShown == miHost.GetDealer().GetStacks(miHost.GetUuid()))
      Check([] { throw std::runtime_error("the own chips tell the result before the cards do"); });
  }
  // Where packets come at once, the own chips are the dealer's, unless a result plays. What was on its way
  // when the line healed still takes its time.
  void WatchStack() {
    const bool tIsSure = miHost.miLine->IsHealed() && miHost.miLine->IsEmpty() && miHost.miIsConnected &&
                         !miServer.IsWithholding() && !miIsAsleep && miHost.IsTableOpen() &&
                         GetPracticeDesk() && !Excuses::IsPaused() &&
                         miExcuses.GetStateTime() > Excuses::DEALING && MayDecide();
    const std::int64_t tDealers = miHost.GetDealer().GetStacks(miHost.GetUuid());
    const std::int64_t tClients =
        tIsSure ? GetPracticeDesk()->GetGameRoom()->GetRemainStackByUuid() : tDealers;
    const bool tIsRight = tClients == tDealers || IsAboutToShow(tDealers);
    miWrongTime = tIsRight ? 0 : miWrongTime + PracticeTable::FRAME_MILLISECONDS;
    if (miWrongTime != LONGEST_WRONG) return;
    Check([&] {
      throw std::runtime_error(
          fmt::format("the dealer counts {} chips for the player, the client {}", tDealers, tClients));
    });
  }
  // After a bad line several states of the hand wait for their turn, and may have brought the chips.
  bool IsAboutToShow(std::int64_t aiStacks) const {
    const auto tShows = [=](tableroombase&& aiRoom, const roomstatemgrbase::Snapshot& aiSnapshot) {
      return aiRoom.StoreGameRoomInfo(aiSnapshot) && aiRoom.GetRemainStackByUuid() == aiStacks;
    };
    bool tIsAbout = false;
    GetPracticeDesk()->GetRoomStateMgr()->ForEachSnapshot([&](const auto& aiSnapshot) {
      tIsAbout |= tShows(gameroomcrb(), aiSnapshot) || tShows(gameroompofc(), aiSnapshot);
    });
    return tIsAbout;
  }
  bool MayDecide() const {
    const int tState = miProgress.miRoomState;
    if (miKind.miGame == "cowboy") return tState == TavorinCowBoy_pb::GAME_STATE_BETTING;
    if (miKind.miGame == "stud")
      return tState == TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_BET ||
             tState == TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_CHECK;
    return tState >= TavorinOFC_pb::OFC_ROOM_GAME_STATE_ROUND_ONE &&
           tState <= TavorinOFC_pb::OFC_ROOM_GAME_STATE_ROUND_FIVE;
  }

  // --- While the line is bad

  void Act() {
    if (!miHost.miIsConnected && miNow >= miReconnectTime) Reconnect();
    if (!miHost.IsTableOpen()) return ComeBack();
    if (const std::string tAct = miClub.Act(); !tAct.empty()) Note("the club " + tAct);
    // Mostly the player touches something. A few times in a hundred the line, the view or the host does more.
    const int tRoll = miDice.Roll(100);
    if (tRoll == 99 && miHost.miIsConnected) {
      Note("the host starts the open room again");
      EnterTable();
      return Wait(miDice.Roll(1000));
    }
    if (tRoll >= 96 && tRoll < 99 && miHost.miIsConnected) return StartAnotherInVain();
    if (tRoll == 95) return ChangeView();
    if (tRoll < 3) {
      const int tLength = miDice.Roll(miDice.OneIn(4) ? 8 * SECOND : 2 * SECOND);
      miBooks.OnLoss();
      if (miDice.OneIn(2)) return GoAway(tLength);
      if (miHost.miIsConnected) Disconnect();
      miReconnectTime = miNow + tLength;
    } else if (tRoll >= 60 || !(PlaceCard() || TapToPlay())) {
      TouchWidget();
    }
    Wait(miDice.OneIn(3) ? miDice.Roll(3) * PracticeTable::FRAME_MILLISECONDS : 100 + miDice.Roll(700));
  }

  // The table lies as it did: whoever opens it anew turns it as the player has chosen.
  void ChangeView() {
    static const std::vector<stage::Size> SHAPES{{180, 320}, {160, 320}, {150, 330}, {240, 320}};
    const auto [tWidth, tHeight] = miTable.miStage.frameSize();
    const stage::Size tView = miDice.Pick(SHAPES);
    Note(fmt::format("the view becomes one of {} x {}", tView.width, tView.height));
    miExcuses.OnRedraw();
    miTable.miStage.setFrameSize(tWidth > tHeight ? stage::Size{tView.height, tView.width} : tView);
    Wait(miDice.Roll(400));
  }

  void GoAway(int aiMilliseconds) {
    miIsAsleep = true;
    SleepFor(aiMilliseconds);
    miIsAsleep = false;
  }

  // Until the refusal nobody takes this table's packets, if the other one's game is another.
  void StartAnotherInVain() {
    constexpr std::pair<int, int> tStarts[] = {{GAME_TYPE_CRB, Cmd_SCEnterCrbGameRoomRsp},
                                               {GAME_TYPE_POFC, Cmd_SCEnterOfcGameRoomRsp},
                                               {GAME_TYPE_COWBOY, Cmd_SCEnterCowBoyGameRoomRsp}};
    const auto [tGame, tAnswer] = tStarts[miDice.Roll(3)];
    Note(fmt::format("the host starts a table of game {}", tGame));
    miHost.Call("StartGamehandler", {std::int64_t{tGame}, std::int64_t{G_LANGUAGE_ENGLISH}, std::int64_t{0},
                                     SternClub::OTHER_ROOM_ID, std::string("Club"), Club::CLUB_ID});
    miBooks.OnLoss();
    miExcuses.OnRedraw();
    miIsAsleep = true;
    for (int tLeft = miDice.Roll(4); tLeft > 0 && miHost.IsTableOpen(); --tLeft) {
      TouchWidget();
      Wait(miDice.Roll(600));
    }
    miIsAsleep = false;
    miBooks.OnLoss();
    if (!miHost.IsTableOpen()) return;
    Note("which is refused");
    miHost.Push(tAnswer, TavorinCRB_pb::SCEnterCrbGameRoomRsp());  // without a room
  }

  void ComeBack() {
    Wait(miDice.Roll(2 * SECOND));
    if (!miHost.miIsConnected) Reconnect();
    Note("comes back");
    EnterTable();
    Wait(1000);
  }

  void EnterTable() {
    miBooks.OnLoss();  // the room that is entered shows what came of all that was under way
    miHost.OpenTable(G_LANGUAGE_ENGLISH);
  }

  // --- When it has healed

  std::string FindDisorder() override { return miServer.IsWithholding() ? "" : TablePlayer::FindDisorder(); }

  void Heal() {
    Note("THE LINE HEALS");
    miHost.miLine->Heal();
    miClub.Relent();
    miServer.SetBusy(false);
    LetGo();
    if (!miHost.miIsConnected) Reconnect();
    miHost.GetDealer().Pause(false);
    CompareAtOnce();
    Wait(SECOND);
    CheckTable();
    if (!miHost.IsTableOpen()) ComeBack();
    Wait(2 * SECOND);
    CheckTable();
  }

  // Before the next push of the room puts right what is wrong. The dialogs that are open don't count.
  void CompareAtOnce() {
    Wait(PracticeTable::FRAME_MILLISECONDS);  // only then does the client hear that the connection is back
    for (int tLeft = SETTLING; tLeft > 0 && IsAnythingUnderWay(); tLeft -= PracticeTable::FRAME_MILLISECONDS)
      Wait(PracticeTable::FRAME_MILLISECONDS);
    ChooseAgain();
    for (int tLeft = 8 * SECOND; tLeft > 0 && miExcuses.IsPassing();
         tLeft -= PracticeTable::FRAME_MILLISECONDS)
      Wait(PracticeTable::FRAME_MILLISECONDS);
    if (!miHost.IsTableOpen() || IsRoomOver() || miExcuses.IsAny() || miServer.IsWithholding()) return;
    // To look round is the end of a table: so for this one, too, another process does it.
    const auto tLookAround = [this] { return WithRules([this] { return LookAround(); }); };
    CompareWithNewClient([&] { return FarLooks(tLookAround).Join(); });
  }
  // No answer says that a choice of the settings was lost on the way: the player, who sees it, makes it
  // again.
  void ChooseAgain() {
    const auto tUuid = miHost.GetUuid();
    if (miChoices.contains(Cmd_SCSetTableThemeRsp)) {
      TavorinHttpUser_pb::CSSetTableTheme tRequest;
      tRequest.set_uuid(tUuid);
      tRequest.set_iordinal(G_Hub->GamegLobal->GetThemeSetting());
      SendHttpPacket(Cmd_CSSetTableTheme, Asked::Freely, tRequest);
    }
    if (miChoices.contains(Cmd_SCSetChattingMuteRsp)) {
      TavorinHttpUser_pb::CSSetChattingMute tRequest;
      tRequest.set_uuid(tUuid);
      tRequest.set_ienabled(G_Hub->GamegLobal->GetChattingMuteSetting());
      SendHttpPacket(Cmd_CSSetChattingMute, Asked::Mute, tRequest);
    }
  }
  bool IsAnythingUnderWay() const {
    return !miHost.miLine->IsEmpty() || miHost.IsThinking() || IsCatchingUp() || IsUnsettled(Asked::Room) ||
           IsUnsettled(Asked::Seat) || IsUnsettled(Asked::Purchase) || IsUnsettled(Asked::StandUp) ||
           IsUnsettled(Asked::Bet) || IsUnsettled(Asked::Decision) || IsWaitShown();
  }
  // For an arrangement that was paid on a dead line, for example.
  bool IsWaitShown() const {
    const stage::Node* tWaits = miTable.miStage.scene()->find("lodingnode");
    return tWaits && std::ranges::any_of(tWaits->children(), &stage::Node::visible);
  }
  // The seated games play one state of a hand after the other, and show what has come of it then.
  bool IsCatchingUp() const {
    bool tIsPlaying = false;
    if (miKind.miGame != "cowboy" && GetPracticeDesk())
      GetPracticeDesk()->GetRoomStateMgr()->ForEachSnapshot([&](const auto&) { tIsPlaying = true; });
    return tIsPlaying;
  }
  void CompareThroughHands() {
    const int tTries = (miKind.miGame == "cowboy" ? 100 : 40) * SECOND / PracticeTable::FRAME_MILLISECONDS;
    for (int tTry = 0; tTry == 0 || miExcuses.IsAnyFromHere(); ++tTry) {
      if (!miHost.IsTableOpen() || IsRoomOver()) return;
      if (tTry == tTries && miExcuses.IsCowboyLate()) throw std::runtime_error("the table never catches up");
      if (tTry == tTries) return Note("the dealer waits for other players");
      // A new client asks at once who sits there with too few chips to buy in, this one before or after it.
      if (miExcuses.LacksChips() && miHost.GetClub().IsPlaying(miHost.GetUuid()))
        miHost.GetDealer().StandUp(miHost.GetUuid());
      Wait(PracticeTable::FRAME_MILLISECONDS);
      PlayOn();
    }
    CloseNews();
    CompareWithNewClient([this] { return FollowHands(); });
  }

  // In another process: what is noted there would be lost.
  Looks WithRules(const std::function<Looks()>& aiTakeLooks) {
    miBroken.clear();
    Looks tLooks = aiTakeLooks();
    if (!miBroken.empty()) throw std::runtime_error("in a client beside this one:\n" + miBroken);
    return tLooks;
  }

  void CompareWithNewClient(const std::function<Looks()>& aiTakeLooks) {
    Note("ANOTHER CLIENT OPENS THE TABLE");
    const FarLooks tNewClient([&] {
      miTable.OpenAnew(G_LANGUAGE_ENGLISH);
      miBooks.OnLoss();
      return WithRules(aiTakeLooks);
    });
    Looks tFound;
    std::string tError;
    try {
      tFound = aiTakeLooks();
    } catch (const std::exception& aiError) {
      tError = aiError.what();
    }
    const Looks tExpected = tNewClient.Join();
    if (!tError.empty()) throw std::runtime_error(tError);
    Compare(tExpected, tFound);
    if (!tFound.empty()) ++miComparisons;
  }

  // Whoever is told so leaves through that.
  void CheckFarewell() {
    for (int tTime = 0; HasRoomClosed() && miHost.IsTableOpen(); ++tTime) {
      if (tTime == 10) throw std::runtime_error("the room has closed, and nothing says so");
      Wait(SECOND);
      CheckTable();
    }
  }
  // A good server hears nothing of a client that nobody touches. Another one hears little more.
  void CheckIdling() {
    if (!miHost.IsTableOpen() || IsRoomOver()) return;
    miServer.SetBusy(true);
    GoAway(SECOND);     // back from another app, it asks for the whole room
    Wait(60 * SECOND);  // until that has been told, and a silent server is asked more seldom
    miRequests.clear();
    Wait(60 * SECOND);
    std::erase(miRequests, "CSAutoPlaceCards");  // at the end of each turn, as on a good line
    if (miRequests.size() > 1)
      throw std::runtime_error(fmt::format("an idle client asks {}", fmt::join(miRequests, ", ")));
  }
  bool HasRoomClosed() {
    if (miKind.miGame == "stud") return miHost.GetDealer<StudDealer>().GetBase().bclosedgame() > 0;
    if (miKind.miGame == "pineapple") return miHost.GetDealer<PineappleDealer>().GetBase().bclosedgame() > 0;
    return miHost.GetDealer<CowboyDealer>().GetRoom().stcowboygameroombaseinfo().eroomstate() ==
           TavorinCommon_pb::ROOM_STATE_OVER;
  }
  bool IsRoomOver() { return !GetPracticeDesk() || HasRoomClosed(); }

  Look TakeLook(LeftOut aiLeftOut = {}) const {
    const std::string tMoment = fmt::format("hand {}, state {}", miProgress.miHandId, miProgress.miRoomState);
    if (miExcuses.IsFoldingInTurn()) return {tMoment, {"the cards leave"}};
    miExcuses.LeaveOut(aiLeftOut);
    return {tMoment, DescribeScene(*miTable.miStage.scene(), aiLeftOut)};
  }

  // The table as it is. The dealer of the seated games waits, the cowboy's may go on: then there is nothing
  // to compare. This is the end of it.
  Looks LookAround() {
    const Dealer::Progress tBefore = miProgress;
    if (miKind.miGame == "cowboy") {
      // Bets come in every second, and what has come in a burst is shown one after the other.
      miHost.GetDealer().Pause(true);
      Wait(CATCHING_UP);
    } else {
      miHost.miDealersClock = miNow;
    }
    for (int tWaited = 0; tWaited < OPENING; tWaited += BETWEEN_LOOKS) {
      CloseDialogs();
      miTable.miStage.tap("btn_hide");  // the player may have unfolded the tracker, which covers cards
      TakeCardsBack();
      miTable.miStage.tap("btnmin");  // and the ante that was about to be bet
      Wait(BETWEEN_LOOKS);
    }
    const std::vector<Dialog> tDialogs = GetDialogs();
    LeftOut tTable;
    for (const Dialog& tDialog : tDialogs) tTable.miNodes.push_back(tDialog.miRoot.get());
    // These are drawn as a hand begins, and the win when it is paid.
    tTable.miNames.insert({"otherplayers_container", "shensuanzinode", "dafuhaonode", "winnode"});
    Looks tLooks;
    for (int tLeft = LOOKS; tLeft > 0; --tLeft) {
      Wait(BETWEEN_LOOKS);
      tLooks.push_back(TakeLook(tTable));
    }
    return miProgress == tBefore ? tLooks : Looks{};
  }
  // Not as a player would, who has to answer some. They go without a trace, also on the menu.
  static void CloseDialogs() {
    tabledesk* tDesk = GetPracticeDesk();
    if (!tDesk) return;
    for (const Dialog& tDialog : GetDialogs()) {
      const bool tIsOfClient = tDesk->GetUiMgr()->GetUiObj(tDialog.miName);
      if (!tIsOfClient) tDialog.miRoot->removeFromParent();  // a page of the host
      if (tIsOfClient) tDesk->GetEventMgr().Dispatch({GAME_MSG_CLOSE_PAG, tDialog.miName});
    }
    CloseNews();
  }
  // That a new client has not heard.
  static void CloseNews() {
    tabledesk* tDesk = GetPracticeDesk();
    for (const std::string& tNews : {std::string("graytipspag"), std::string("commontippag"),
                                     tDesk->PagName("weaktipspag"), tDesk->PagName("paomadengpag")})
      tDesk->GetEventMgr().Dispatch({GAME_MSG_CLOSE_PAG, tNews});
  }
  // What the player was about to place. The first five cards are dealt to the bottom row.
  void TakeCardsBack() {
    if (miKind.miGame != "pineapple") return;
    const auto* tOwn = miHost.GetDealer<PineappleDealer>().GetOwnSeat();
    if (tOwn && tOwn->bcurrentinfantasy()) {
      for (const char* tButton : {"valuesortbutton", "topcheckbox", "midcheckbox", "endcheckbox"})
        miTable.miStage.tap(tButton);
      return;
    }
    const SeatView tSeat(miHost.GetClub().GetOptions().miNick);
    const bool tIsFirst = miProgress.miRoomState == TavorinOFC_pb::OFC_ROOM_GAME_STATE_ROUND_ONE;
    const std::string tArea = tIsFirst ? "end" : "choose";
    const std::vector<int> tDealt = tSeat.GetCards(tArea);
    for (const int tCard : tSeat.GetMovableCards()) {
      if (std::ranges::find(tDealt, tCard) != tDealt.end()) continue;
      tSeat.Drag(tCard, tArea);
      return;  // one card a call
    }
  }

  // Each state of a hand's length, once at rest. The player does the same at both tables.
  Looks FollowHands() {
    const Hands& tHands = GetHands(miKind.miGame);
    Looks tLooks;
    miTable.miStage.tap("btn_hide");
    TakeCardsBack();  // a fantasy turn outlasts a round
    for (const std::int64_t tEnd = miNow + 25 * SECOND; miNow < tEnd;) {
      Wait(PracticeTable::FRAME_MILLISECONDS);
      const auto tRest = tHands.miRests.find(miProgress.miRoomState);
      const int tLeft = tRest == tHands.miRests.end() ? -1 : tRest->second - miExcuses.GetStateTime();
      const bool tIsTime = tLeft >= 0 && tLeft < LOOKS * BETWEEN_LOOKS && tLeft % BETWEEN_LOOKS == 0;
      // Who has just come to the cowboys has no deal to wait for.
      if (tIsTime && !miExcuses.IsCowboyAt(TavorinCowBoy_pb::GAME_STATE_PREFLOP))
        tLooks.push_back(TakeLook());
      PlayOn();
    }
    return tLooks;
  }
  void PlayOn() {
    const int tTime = miExcuses.GetStateTime() - DECISION;
    if (tTime == 0) miTable.miStage.tap("betgear1/betgear_button");  // the last choice may differ
    if (tTime >= 0 && tTime % BETWEEN_TOUCHES == 0)
      GetHands(miKind.miGame).miPlay(miTable, miProgress.miRoomState, tTime / BETWEEN_TOUCHES);
  }

  Books miBooks;
  Excuses miExcuses;
  SternClub miClub;      // refuses, and acts on the user
  Interpreter miServer;  // says in its dialect what the club says
  std::string miBroken;
  std::vector<std::string> miWayThere;  // the diary's end when a rule was first broken
  // That no answer has come to, or that may have overtaken each other: sequence numbers by the answer's
  // command.
  std::multimap<int, std::int64_t> miChoices;
  int miWrongTime = 0;
  std::int64_t miShownBefore = 0;       // of the own chips, before a result
  std::vector<std::string> miRequests;  // by name
  bool miIsAsleep = false;  // in the background, or at another table: the client hears nothing of this one
  std::int64_t miReconnectTime = 0;
  int miComparisons = 0;
};

}  // namespace

int VisitOnABadLine(const KindOfTable& aiKind, std::uint32_t aiSeed) { return Visit(aiKind, aiSeed).Run(); }

}  // namespace tableclient
