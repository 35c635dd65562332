// Each redraw wipes the board, with whatever an animation has left there, and draws the cards of the seat.
#include "pofcpoker/game/board/boardpag.h"

#include "comm/cards/playingcard.h"
#include "comm/room/amount.h"
#include "comm/table/actionutil.h"
#include "comm/table/sounds.h"
#include "comm/theme/tabletexts.h"
#include "hub.h"
#include "log.h"
#include "pofcpoker/game/data/animatedata.h"
#include "pofcpoker/game/player/playernode.h"
#include "stage/audio.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

// The count has two images, one for each digit.
constexpr std::int64_t Local_MostFantasyTimes = 99;
constexpr stage::Color Local_WonColor{27, 132, 72};
constexpr stage::Color Local_LostColor{190, 44, 62};
constexpr stage::Color Local_EvenColor{70, 81, 98};

boardpag::boardpag(gamedeskbase& aiDesk, playernode& aiSeat, const char* aiModule)
    : pofcpag(aiDesk), miModule(aiModule), miSeat(aiSeat), miPlayerData(aiSeat.GetPlayerData()) {}

// The seat's rows must have their full size by now, as it decides how many slots each row gets,
// and DrawRow later accepts only that number. Anchors count from 1, as in "topnode1".
void boardpag::CreateBoard(std::string_view aiLayout, std::string_view aiSlotLayout, Callbacks aiCallbacks) {
  miPagObj = LoadLayout(aiLayout, Provide(Logged(miModule, std::move(aiCallbacks))));
  for (const POFC_ROW_ENUM tRow : ROWS) {
    for (int tIndex = 1; tIndex <= std::ssize(miPlayerData.GetCards(tRow)); ++tIndex)
      miSlots[tRow].push_back(CreateBackCard(aiSlotLayout, Named(tRow, "node") + std::to_string(tIndex)));
  }
}

// Each slot is a layout of its own, hung under the anchor. The caller keeps it, to find the slot's
// widgets by name.
stage::Layout boardpag::CreateBackCard(std::string_view aiLayout, std::string_view aiAnchor) {
  stage::Layout tSlot = LoadLayout(aiLayout);
  miPagObj.get(aiAnchor).addChild(tSlot.root);
  return tSlot;
}

// The row's enum value is the index into NAMES, so the order here must follow the enum; the empty
// text fills place 0.
std::string boardpag::Named(POFC_ROW_ENUM aiRow, std::string_view aiWidget) {
  constexpr const char* NAMES[] = {"", "top", "mid", "end", "choose"};
  return std::string(NAMES[aiRow]).append(aiWidget);
}

// Also brings back an image that SetBackCardMask has hidden. A number that is no card hides the
// image and leaves its file alone.
void boardpag::SetCardFace(stage::Image& aiImage, int aiCard) {
  aiImage.setVisible(IsCard(aiCard));
  if (IsCard(aiCard)) aiImage.setFile(GetCardFace(aiCard));
}

// A negative value is a gap and gets the empty look. Any other number that is no card is logged,
// and the slot keeps what it shows.
void boardpag::SetBackCardValue(const stage::Layout& aiSlot, int aiCard) const {
  if (aiCard < 0) return SetBackCardMask(aiSlot);
  if (!IsCard(aiCard))
    return logging::Line(" file=[{}] fun=[SetBackCardValue]; aiCardValue invalid", miModule);
  SetCardFace(aiSlot.get<stage::Image>("cardimage"), aiCard);
}

// In a slot of an own board the empty look lies beneath the card; any other slot has one picture for both.
void boardpag::SetBackCardMask(const stage::Layout& aiSlot) const {
  auto& tCard = aiSlot.get<stage::Image>("cardimage");
  if (aiSlot.find("maskimage")) return tCard.setVisible(false);
  tCard.setFile(miThemeTables.Text("PLAYER_CARD_GRAY_MASK_IMAGE"));
}

void boardpag::OnResetUi() {
  // This comes first, because clearing the nodes and stopping their actions can drop the call that
  // would have ended the animation, and the room would go on counting it.
  miEndAnimation();
  miPagObj.get("actionnode").removeAllChildren();
  // A score sequence left running would show the lower badges again after the loop below has
  // hidden them.
  for (const char* tAnimated : {"scorenode", "animsprite"}) miPagObj.get(tAnimated).stopActions();
  Show("effectnode", false);
  Show("fantasytimesnode", false);
  for (const POFC_ROW_ENUM tRow : ROWS) {
    Show(Named(tRow, "typeimage"), false);
    Show(Named(tRow, "scoreimage"), false);
  }
  ResetAllCardsUI();
}

void boardpag::ResetAllCardsUI() {
  for (const auto& tSlots : miSlots) {
    for (const stage::Layout& tSlot : tSlots) SetBackCardMask(tSlot);
  }
}

// Starts from a wiped board in every state. An unknown room state counts as waiting, and during a
// round a seat that takes no part stays empty.
void boardpag::UpdateGameState() {
  OnResetUi();
  const int tState = miGameRoom.GetGameRoomState().value_or(OFC_ROOM_GAME_STATE_GAME_WAIT);
  logging::Line(" file=[{}] fun=[UpdateGameState]; room state {}, user state {}", miModule, tState,
                miSeat.GetUserState().value_or(0));
  if (tState == OFC_ROOM_GAME_STATE_GAME_WAIT) {
    GameRoomStateWait();
  } else if (tState == OFC_ROOM_GAME_STATE_GAME_RESULT || tState == OFC_ROOM_GAME_STATE_GAME_OVER) {
    GameRoomStateResult();  // given: a result shows the rows in the server's order, unsorted
  } else if (miSeat.IsInRound()) {
    // Sorts the seat's own cards, so it has to come before the round is drawn.
    miPlayerData.SortThreeRowCards();  // aces first; jokers and then gaps last
    GameRoomStateRoundOneToFive(tState);
  }
}

// Card i goes to slot i, and a negative value empties its slot, so gaps keep their place.
void boardpag::DrawRow(POFC_ROW_ENUM aiRow, const std::vector<int>& aiCards) {
  if (aiCards.size() != miSlots[aiRow].size()) return;  // the record lacks the row, or miscounts it
  for (std::size_t i = 0; i < aiCards.size(); ++i) SetBackCardValue(miSlots[aiRow][i], aiCards[i]);
}

void boardpag::UpdatePlacedCard() {
  for (const POFC_ROW_ENUM tRow : ROWS) DrawRow(tRow, miPlayerData.GetCards(tRow));
}

void boardpag::ShowRowCardType(POFC_ROW_ENUM aiRow, std::optional<CARD_TYPE_ENUM> aiType) {
  Show(Named(aiRow, "typeimage"), aiType.has_value());
  if (aiType) SetText(miPagObj, Named(aiRow, "typetext"), miThemeTables.Text("POKER_CT_NAME", *aiType));
}

// Fills the badge without showing it: UpdateResultRowScore shows all badges at once,
// ShowScoresInTurn one after another.
void boardpag::SetRowScore(POFC_ROW_ENUM aiRow, std::int64_t aiScore) {
  SetText(miPagObj, Named(aiRow, "scoretext"), ConvertSocreToString(static_cast<double>(aiScore)));
  auto& tBadge = miPagObj.get(Named(aiRow, "scoreimage"));
  tBadge.setColor(aiScore > 0 ? Local_WonColor : aiScore < 0 ? Local_LostColor : Local_EvenColor);
}

// The still picture of a result, from the seat's cards. RevealResult plays it instead, from the
// event's record.
void boardpag::GameRoomStateResult() {
  logging::Line(" file=[{}] fun=[GameRoomStateResult];", miModule);
  UpdatePlacedCard();
  UpdateResultRowCardType();
  UpdateResultRowScore();
  UpdateEffectUI();
}

void boardpag::UpdateResultRowCardType() {
  for (const POFC_ROW_ENUM tRow : ROWS) ShowRowCardType(tRow, miPlayerData.GetResultCardTypeByRow(tRow));
}

void boardpag::UpdateResultRowScore() {
  for (const POFC_ROW_ENUM tRow : ROWS) {
    SetRowScore(tRow, miPlayerData.GetResultScoresByRow(tRow));
    Show(Named(tRow, "scoreimage"));
  }
}

void boardpag::UpdateEffectUI() {
  const bool tIsBroken = miPlayerData.GetResultIsBroken();
  if (!tIsBroken && !miPlayerData.GetResultIsNextFantasy()) return;
  // Broken goes before fantasy if both are set. With neither, the return above leaves the effect
  // hidden, as OnResetUi left it.
  miPagObj.get<stage::Sprite>("animsprite")
      .setFile(miThemeTables.Text(tIsBroken ? "POFC_CARD_BROKEN_IMAGE" : "POFC_CARD_FANTASY_IMAGE"));
  Show("effectnode");
}

// Counts one animation with the room state manager and returns the call that takes it off again.
// One still under way is ended first, so the board has at most one counted. miEndAnimation and the
// returned call share one flag: whichever runs first ends it. The data is copied, but aiName is
// kept as a pointer, so it should be a literal.
boardpag::Done boardpag::BeginAnimation(const char* aiName, const AnimateData& aiData) {
  miEndAnimation();
  logging::Line(" file=[{}] fun=[{}]; begins in room state {}", miModule, aiName, aiData.miRoomStateType);
  miGameDesk.GetRoomStateMgr()->AddAnimationNum(aiData);
  const auto tIsUnderWay = std::make_shared<bool>(true);  // so that a later call can't end it twice
  miEndAnimation = [=, this] {
    // The flag falls before DelAnimationNum is called, so a reset that this sets off finds the
    // animation ended already.
    if (!std::exchange(*tIsUnderWay, false)) return;
    logging::Line(" file=[{}] fun=[{}]; ends", miModule, aiName);
    miGameDesk.GetRoomStateMgr()->DelAnimationNum(aiData);
  };
  return miEndAnimation;
}

stage::Vec2 boardpag::GetPlace(std::string_view aiWidget) const {
  const stage::Node* tWidget = miPagObj.find(aiWidget);
  if (!tWidget) return {};  // the server sent more cards than the row has slots: the rest turn in the middle
  // A position counts from the widget's parent, so it goes by way of the screen into the
  // coordinates of "actionnode", where the cards are animated.
  return miPagObj.get("actionnode").toLocal(tWidget->parent()->toScreen(tWidget->position()));
}

void boardpag::FlyInCard(float aiScale, Done aiArrived) {
  auto& tLayer = miPagObj.get("actionnode");
  tLayer.removeAllChildren();
  CardFlyAction(tLayer, aiScale, tLayer.toScreen({}), LOCAL_MOVE_CARD_TIME, std::move(aiArrived));
}

// The cards turn one after another: the third waits for two times LOCAL_FLIP_CARD_TIME. Only the
// last one carries aiDone, so it is called once. An empty list calls it at once, or the caller
// would wait for good.
void boardpag::TurnUpCards(const std::vector<Flip>& aiFlips, float aiScale, Done aiDone) {
  if (aiFlips.empty()) return aiDone();
  for (std::size_t i = 0; i < aiFlips.size(); ++i) {
    const bool tIsLast = i + 1 == aiFlips.size();
    FlipCardAction(miPagObj.get("actionnode"), GetPlace(aiFlips[i].miSlot),
                   LOCAL_FLIP_CARD_TIME * static_cast<float>(i), LOCAL_FLIP_CARD_TIME, aiFlips[i].miCard,
                   aiScale, tIsLast ? aiDone : Done());
  }
}

// Returns false, with nothing drawn or counted, if the result has no record of this seat's player.
// Otherwise the total is shown after the last badge, and the animation ends with the mark, or with
// the scores if there is none.
bool boardpag::RevealResult(const GameResult& aiResult, std::function<void(std::int64_t)> aiShowTotal) {
  const auto& tSeats = aiResult.miUserGameInfos;
  const auto tRecord = std::ranges::find(tSeats, miSeat.GetPlayerUuid(),
                                         [](const auto& aiSeat) { return aiSeat.stuserinfo().uuid(); });
  if (tRecord == tSeats.end()) return false;
  const Done tEnd = BeginAnimation("OnGameResultAction", aiResult.miAnimateData);
  const std::int64_t tTotal = DrawResult(*tRecord);

  // Scores and mark play together, and the mark takes longer: if there is one, the hand waits for it.
  const bool tIsBroken = tRecord->bfoul() > 0;
  // A broken hand gets no fantasy mark even if the record has both, so tEnd goes to one mark at
  // most.
  const bool tIsNextFantasy = !tIsBroken && tRecord->bnextenterfantasy() > 0;
  if (tIsBroken) PlayBrokenAnimation(tEnd);
  if (tIsNextFantasy) PlayFantasyAnimation(tRecord->ltimesremaininfantasy(), tEnd);
  // Captures by value, as the call runs after this method has returned and its parameters are
  // gone.
  ShowScoresInTurn([=] {
    aiShowTotal(tTotal);
    if (!tIsBroken && !tIsNextFantasy) tEnd();
  });
  return true;
}

// Reads the event's record, as the room model and the seat's cards take it only once the result has played.
std::int64_t boardpag::DrawResult(const OfcUserGameInfoNet& aiRecord) {
  playerdata tResult;
  tResult.SetCustomData(&aiRecord);
  Exact tTotal = tResult.GetResultVictoryScore();  // for a sweep of all rows
  for (const POFC_ROW_ENUM tRow : ROWS) {
    // The server has its own row types, so the row is translated. If the number of cards is wrong,
    // DrawRow leaves the row alone, but its score still counts.
    DrawRow(tRow, GetRowCards(aiRecord.vofcrowcardinfo(), GetServRowType(tRow)));
    SetRowScore(tRow, tResult.GetResultScoresByRow(tRow));
    tTotal += tResult.GetResultScoresByRow(tRow);
  }
  // The sum is converted only here: a victory score of 3 and rows of 1, -2 and 4 make 6 before
  // that.
  return Amount(tTotal);
}

// The top badge shows at once, the middle one after 0.2 seconds, the last after 0.4, and aiDone
// follows at 0.5. All of it runs on "scorenode", where OnResetUi can stop it.
void boardpag::ShowScoresInTurn(Done aiDone) {
  for (const POFC_ROW_ENUM tRow : ROWS) Show(Named(tRow, "scoreimage"), tRow == TOP_ROW);
  miPagObj.get("scorenode")
      .run(stage::sequence(stage::delay(0.2f), stage::call([this] { Show("midscoreimage"); }),
                           stage::delay(0.2f), stage::call([this] { Show("endscoreimage"); }),
                           stage::delay(0.1f), stage::call(std::move(aiDone))));
}

void boardpag::PlayBrokenAnimation(Done aiDone) {
  PlayMark(GetCardBrokenData, POFC_SOUND_FILE_KEY_CARD_BROKEN, std::move(aiDone));
}

void boardpag::PlayFantasyAnimation(std::int64_t aiTimes, Done aiDone) {
  PlayMark(GetFantasyData, POFC_SOUND_FILE_KEY_FANTASY, std::move(aiDone));
  ShowFantasyTimes(aiTimes);
}

void boardpag::PlayMark(FramesByLanguage aiFrames, const char* aiSound, Done aiDone) {
  if (AreMarksHeard()) stage::playEffect(aiSound);
  auto& tSprite = miPagObj.get<stage::Sprite>("animsprite");
  tSprite.setFrame({});  // the last hand's mark must not flash up before the first frame
  // Without frames for the language an empty animation takes their place, so that the sequence
  // still goes on to aiDone.
  const auto tFrames = aiFrames(G_Hub->GamegLobal->GetCurrentLanguage()).value_or(SheetAnimation{});
  tSprite.run(stage::sequence(CreateAnimate(tFrames), stage::call(std::move(aiDone))));
  Show("effectnode");
}

// Shows nothing for a count of 1 or less. 12 fills both images with 1 and 2, 5 only the first, and
// 150 is shown as 99.
void boardpag::ShowFantasyTimes(std::int64_t aiTimes) {
  Show("fantasytimesnode", aiTimes > 1);
  if (aiTimes <= 1) return;
  const std::string tDigits = std::to_string(std::min(aiTimes, Local_MostFantasyTimes));
  for (std::size_t i = 0; i < 2; ++i) {
    auto& tImage = miPagObj.get<stage::Image>("timesimage" + std::to_string(i + 1));
    tImage.setVisible(i < tDigits.size());
    if (tImage.visible())
      tImage.setFile(miThemeTables.Text("FANTASY_TIMES_NUMBER_IMAGE_LIST", tDigits[i] - '0'));
  }
}

}  // namespace tableclient::pofc
