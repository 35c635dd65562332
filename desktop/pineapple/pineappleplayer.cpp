// Each new state of the hand drops the steps that are left, but a fantasy turn outlasts its round. So the
// cards are planned anew then, and what lies right already is left alone.
#include "desktop/pineapple/pineappleplayer.h"

#include <algorithm>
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
const std::string AREAS[] = {"top", "mid", "end"};

std::int64_t PointsOf(const OfcRowScoreInfo& aiRow) { return aiRow.lrowscores() + aiRow.lrowsuitescores(); }

std::int64_t PointsOf(const OfcUserGameInfoNet& aiSeat) {
  std::int64_t tPoints = aiSeat.iscoreinvictory();
  for (const OfcRowScoreInfo& tRow : aiSeat.stofcrowscoreinfo()) tPoints += PointsOf(tRow);
  return tPoints;
}

// The result of a seat in words: as the dealer has it, and as the table shows it.
std::string Scored(const OfcUserGameInfoNet& aiSeat, std::int64_t aiPointValue) {
  std::string tText;
  for (const int tRow : pineapple::ROWS) {
    const OfcRowScoreInfo& tScore = aiSeat.stofcrowscoreinfo(tRow);
    tText += fmt::format("{} {} {:+}, ", fmt::join(aiSeat.vofcrowcardinfo(tRow).vrowcards(), " "),
                         PofcThemeTables.Text("POKER_CT_NAME", tScore.epatterntype()), PointsOf(tScore));
  }
  return tText + fmt::format("{:+} worth {}{}", PointsOf(aiSeat),
                             ConvertSocreToString(static_cast<double>(PointsOf(aiSeat) * aiPointValue)),
                             aiSeat.bfoul()               ? " foul"
                             : aiSeat.bnextenterfantasy() ? " fantasy"
                                                          : "");
}

std::string Shown(const SeatView& aiSeat) {
  std::string tText;
  for (const std::string& tRow : AREAS) {
    tText += fmt::format("{} {} {}, ", fmt::join(aiSeat.GetCards(tRow), " "),
                         aiSeat.GetText(tRow + "typetext"), aiSeat.GetText(tRow + "scoretext"));
  }
  tText += fmt::format("{} worth {}", aiSeat.GetText("victoryscoretext"), aiSeat.GetText("typescoretext"));
  if (const auto* tMark = dynamic_cast<stage::Sprite*>(aiSeat.Find("animsprite"))) {
    const auto Is = [&](const char* aiKey) {
      return tMark->frame().texture == stage::loadFrame(PofcThemeTables.Text(aiKey)).texture;
    };
    tText += Is("POFC_CARD_BROKEN_IMAGE") ? " foul" : Is("POFC_CARD_FANTASY_IMAGE") ? " fantasy" : " marked";
  }
  return tText;
}

}  // namespace

AutoPlayer::Shot PineapplePlayer::GetShot(int aiRoomState) const {
  static constexpr Shot SHOTS[] = {{"", 0},          {"wait", 1300},   {"start", 900},   {"round1", 1400},
                                   {"round2", 2800}, {"round3", 2000}, {"round4", 2000}, {"round5", 2000},
                                   {"result", 1500}, {"over", 800}};
  return SHOTS[aiRoomState];
}

bool PineapplePlayer::IsOwnTurn() const {
  const auto* tOwn = GetDealer().GetOwnSeat();
  return tOwn && tOwn->eofcusergamestate() == OFC_USER_GAME_STATE_PLACING;
}

// Not before the boards are checked: new chips redraw the own seat, which then drops its totals.
bool PineapplePlayer::MayBuyIn() const {
  const bool tIsOver = GetDealer().GetProgress().miRoomState == OFC_ROOM_GAME_STATE_GAME_OVER;
  return AutoPlayer::MayBuyIn() && (!tIsOver || miIsDecided);
}

void PineapplePlayer::Decide() {
  if (miIsDecided) return;
  const bool tIsOver = GetDealer().GetProgress().miRoomState == OFC_ROOM_GAME_STATE_GAME_OVER;
  miIsDecided = tIsOver || IsOwnTurn();
  if (tIsOver) CheckBoards();
  if (IsOwnTurn()) PlaceCards();
}

void PineapplePlayer::PlaceCards() {
  const PineappleDealer::Seat& tOwn = *GetDealer().GetOwnSeat();
  const PineappleDealer::Hand& tHand = GetDealer().GetOwnHand();
  if (tOwn.bindelegate()) Tap("delegatebutton");
  const pineapple::Board tPlan = tOwn.bcurrentinfantasy() ? pineapple::Arrange(tHand.miDealt)
                                                          : pineapple::Place(tHand.miBoard, tHand.miDealt);
  for (const pineapple::Row tRow : pineapple::ROWS) {
    for (const int tCard : tPlan[tRow]) Drag(tCard, AREAS[tRow]);
  }
  Do("a tap on OK", [this] { return !IsOwnTurn() || stage::Stage::current().tap("okbutton"); });
  Do("the placement to the dealer", [this] { return !IsOwnTurn(); });
}

void PineapplePlayer::Drag(int aiCard, const std::string& aiArea) {
  Do(fmt::format("a drag of card {} to the {} row", aiCard, aiArea), [=, this] {
    if (!IsOwnTurn()) return true;
    if (miClub.GetClock() < miNextDrag) return false;
    const SeatView tSeat(miClub.GetOptions().miNick);
    const auto IsThere = [&] { return std::ranges::count(tSeat.GetCards(aiArea), aiCard) > 0; };
    if (IsThere()) return true;
    if (!tSeat.Drag(aiCard, aiArea)) return false;  // the deal is still being shown
    miNextDrag = miClub.GetClock() + BETWEEN_DRAGS;
    return false;
  });
}

void PineapplePlayer::CheckBoards() const {
  const OfcGameRoomInfo& tRoom = GetDealer().GetRoom();
  for (const OfcUserGameInfoNet& tSeat : tRoom.vofcusergameinfonet()) {
    if (tSeat.stofcrowscoreinfo().empty()) continue;
    const std::string& tName = tSeat.stuserinfo().strnick();
    const std::string tScored = Scored(tSeat, tRoom.stofcgameroombaseinfo().lpoint() / miClub.GetChipUnit());
    if (const std::string tShown = Shown(SeatView(tName)); tShown != tScored) {
      throw std::runtime_error(
          fmt::format("hand {}: the board of {} shows\n  {}\nbut the dealer scored\n  {}",
                      tRoom.lgamehandid(), tName, tShown, tScored));
    }
  }
  std::int64_t tSum = 0;
  if (const auto* tHand = GetDealer().GetHand(tRoom.lgamehandid())) {
    for (const auto& tUser : tHand->vpokerofcresultuserinfo()) tSum += tUser.iscore();
  }
  if (tSum != 0)
    throw std::runtime_error(fmt::format("hand {}: {} points are left over", tRoom.lgamehandid(), tSum));
}

std::string PineapplePlayer::Describe(std::int64_t aiHandId) const { return GetDealer().Describe(aiHandId); }

}  // namespace tableclient
