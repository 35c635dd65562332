// When a round ends, AutoPlayer drops the drags that are left, but a fantasy turn goes on in the next round.
// So each round plans the cards anew, and leaves those alone that lie right already.
#include "desktop/pineapple/pineappleplayer.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "comm/theme/tabletexts.h"
#include "desktop/pineapple/rules/placing.h"
#include "desktop/pineapple/seatview.h"
#include "pofcpoker/pofctheme.h"
#include "stage/sprite.h"
#include "stage/stage.h"

namespace tableclient {

using namespace TavorinOFC_pb;

namespace {
constexpr std::int64_t BETWEEN_DRAGS = 350;  // milliseconds; a board takes no quicker ones
// Indexed by pineapple::Row. The same word is the area a card is dragged to and the start of the
// names of a row's two texts, as in "toptypetext".
const std::string AREAS[] = {"top", "mid", "end"};

std::int64_t PointsOf(const OfcRowScoreInfo& aiRow) { return aiRow.lrowscores() + aiRow.lrowsuitescores(); }

// The seat's iscoreinsuite stays out: Settle makes it the sum of the rows' royalties, which
// PointsOf already counts row by row. Rows of +1, +1 and -1 with royalties of 0, 4 and 0 and no
// sweep give 1 + 5 - 1 = 5.
std::int64_t PointsOf(const OfcUserGameInfoNet& aiSeat) {
  std::int64_t tPoints = aiSeat.iscoreinvictory();  // for a sweep of all rows
  for (const OfcRowScoreInfo& tRow : aiSeat.stofcrowscoreinfo()) tPoints += PointsOf(tRow);
  return tPoints;
}

// A seat's board at the result, in words.
struct BoardTexts {
  struct RowTexts {
    std::vector<int> miCards;
    std::string miType, miPoints;
  };
  std::array<RowTexts, 3> miRows;  // by pineapple::Row
  std::string miTotal, miWorth;
  std::string miMark;  // of a foul or of fantasy

  // GetScored and GetShown fill the same struct, so that one comparison of strings covers a whole
  // board. The cards count in their order: the right cards in another order are a mismatch, too.
  std::string Join() const {
    std::string tText;
    for (const RowTexts& tRow : miRows)
      tText += fmt::format("{} {} {}, ", fmt::join(tRow.miCards, " "), tRow.miType, tRow.miPoints);
    return tText + fmt::format("{} worth {} {}", miTotal, miWorth, miMark);
  }
};

// Needs a card row and a score row for each of the three rows. The fourth card row that LayDown
// gives the user, the discards, isn't read.
BoardTexts GetScored(const OfcUserGameInfoNet& aiSeat, std::int64_t aiChipsPerPoint) {
  BoardTexts tTexts;
  for (const int tRow : pineapple::ROWS) {
    const auto& tCards = aiSeat.vofcrowcardinfo(tRow).vrowcards();
    const OfcRowScoreInfo& tScore = aiSeat.stofcrowscoreinfo(tRow);
    tTexts.miRows[tRow] = {{tCards.begin(), tCards.end()},
                           PofcThemeTables.Text("POKER_CT_NAME", tScore.epatterntype()),
                           fmt::format("{:+}", PointsOf(tScore))};
  }
  tTexts.miTotal = fmt::format("{:+}", PointsOf(aiSeat));
  tTexts.miWorth = ConvertSocreToString(static_cast<double>(PointsOf(aiSeat) * aiChipsPerPoint));
  // A seat has one mark, and a foul goes before fantasy.
  tTexts.miMark = aiSeat.bfoul() ? "foul" : aiSeat.bnextenterfantasy() ? "fantasy" : "unmarked";
  return tTexts;
}

BoardTexts GetShown(const SeatView& aiSeat) {
  BoardTexts tTexts;
  for (const int tRow : pineapple::ROWS) {
    tTexts.miRows[tRow] = {aiSeat.GetCards(AREAS[tRow]), aiSeat.GetText(AREAS[tRow] + "typetext"),
                           aiSeat.GetText(AREAS[tRow] + "scoretext")};
  }
  tTexts.miTotal = aiSeat.GetText("victoryscoretext");
  tTexts.miWorth = aiSeat.GetText("typescoretext");
  const auto* tMark = dynamic_cast<stage::Sprite*>(aiSeat.Find("animsprite"));
  // Dereferences tMark, so the test for null below has to come first. Tells a picture by its
  // texture.
  const auto Is = [&](const char* aiKey) {
    return tMark->frame().texture == stage::loadFrame(PofcThemeTables.Text(aiKey)).texture;
  };
  tTexts.miMark = !tMark                          ? "unmarked"
                  : Is("POFC_CARD_BROKEN_IMAGE")  ? "foul"
                  : Is("POFC_CARD_FANTASY_IMAGE") ? "fantasy"
                                                  : "an unknown mark";
  return tTexts;
}
}  // namespace

AutoPlayer::Shot PineapplePlayer::GetShot(int aiRoomState) const {
  // The state is the index, so the entries must keep the order of the states; the first only fills
  // place 0.
  static constexpr Shot SHOTS[] = {{"", 0},          {"wait", 1300},   {"start", 900},   {"round1", 1400},
                                   {"round2", 2800}, {"round3", 2000}, {"round4", 2000}, {"round5", 2000},
                                   {"result", 1500}, {"over", 800}};
  return SHOTS[aiRoomState];  // the states are numbered from 1
}

// StartTurn sets this state and LayDown ends it, also when the dealer places for a user whose time
// is up.
bool PineapplePlayer::IsOwnTurn() const {
  const auto* tOwn = GetDealer().GetOwnSeat();
  return tOwn && tOwn->eofcusergamestate() == OFC_USER_GAME_STATE_PLACING;
}

// The last state in which the seats still have their scores: NewHand clears them.
bool PineapplePlayer::IsHandOver() const {
  return GetDealer().GetProgress().miRoomState == OFC_ROOM_GAME_STATE_GAME_OVER;
}

// Not before the boards are checked: new chips redraw the own seat, which then drops its totals.
bool PineapplePlayer::MayBuyIn() const { return AutoPlayer::MayBuyIn() && (!IsHandOver() || miIsDecided); }

void PineapplePlayer::Decide() {
  if (miIsDecided) return;
  // While neither holds, this stays false and a later call looks again.
  miIsDecided = IsHandOver() || IsOwnTurn();
  if (IsHandOver()) CheckBoards();
  if (IsOwnTurn()) PlaceCards();
}

void PineapplePlayer::PlaceCards() {
  const PineappleDealer::Seat& tOwn = *GetDealer().GetOwnSeat();
  const PineappleDealer::Hand& tHand = GetDealer().GetOwnHand();
  if (tOwn.bindelegate()) Tap("delegatebutton");  // takes over again from the dealer, after a late turn
  const pineapple::Board tPlan = tOwn.bcurrentinfantasy() ? pineapple::Arrange(tHand.miDealt)
                                                          : pineapple::Place(tHand.miBoard, tHand.miDealt);
  for (const pineapple::Row tRow : pineapple::ROWS) {
    // The plan has only the cards to add. Of three dealt cards one is in no row and isn't dragged;
    // LayDown makes it a discard. So 5 cards and four times 2 fill the 13 places.
    for (const int tCard : tPlan[tRow]) Drag(tCard, AREAS[tRow]);
  }
  Do("a tap on OK", [this] { return !IsOwnTurn() || stage::Stage::current().tap("okbutton"); });
  // The tap alone proves nothing: this waits until the seat has left the state PLACING.
  Do("the placement to the dealer", [this] { return !IsOwnTurn(); });
}

// A step that gives false is tried again. It is done when the card is seen in its row, not when it
// was dragged: after a drag it waits 350 ms, looks, and drags again if the card isn't there. If
// the turn ends meanwhile, the step counts as done.
void PineapplePlayer::Drag(int aiCard, const std::string& aiArea) {
  Do(fmt::format("a drag of card {} to the {} row", aiCard, aiArea), [=, this] {
    if (!IsOwnTurn()) return true;
    if (miClub.GetClock() < miNextDrag) return false;
    const SeatView tSeat(miClub.GetOptions().miNick);
    if (std::ranges::count(tSeat.GetCards(aiArea), aiCard) > 0) return true;
    if (!tSeat.Drag(aiCard, aiArea)) return false;  // the deal is still being shown
    miNextDrag = miClub.GetClock() + BETWEEN_DRAGS;
    return false;
  });
}

void PineapplePlayer::CheckBoards() const {
  const OfcGameRoomInfo& tRoom = GetDealer().GetRoom();
  for (const OfcUserGameInfoNet& tSeat : tRoom.vofcusergameinfonet()) {
    // Without row scores the seat had no part in the result.
    if (tSeat.stofcrowscoreinfo().empty()) continue;
    const std::string& tName = tSeat.stuserinfo().strnick();
    // From the dealer's chips to those shown: with 1000 chips a point and a unit of 100, 5 points
    // are worth 50.
    const std::int64_t tChipsPerPoint = tRoom.stofcgameroombaseinfo().lpoint() / miClub.GetChipUnit();
    const std::string tScored = GetScored(tSeat, tChipsPerPoint).Join();
    const std::string tShown = GetShown(SeatView(tName)).Join();
    if (tShown != tScored) {
      throw std::runtime_error(
          fmt::format("hand {}: the board of {} shows\n  {}\nbut the dealer scored\n  {}",
                      tRoom.lgamehandid(), tName, tShown, tScored));
    }
  }
  std::int64_t tSum = 0;
  // What one player wins another loses, as in +12 and -12, so the sum must be 0. The kept result
  // still counts a player who stood up after it. Without one the sum stays 0 and the check passes.
  if (const auto* tHand = GetDealer().GetHand(tRoom.lgamehandid())) {
    for (const auto& tUser : tHand->vpokerofcresultuserinfo()) tSum += tUser.iscore();
  }
  if (tSum != 0)
    throw std::runtime_error(fmt::format("hand {}: {} points are left over", tRoom.lgamehandid(), tSum));
}

std::string PineapplePlayer::Describe(std::int64_t aiHandId) const { return GetDealer().Describe(aiHandId); }

}  // namespace tableclient
