// Compares what goes out and comes in with what the player saw, and with what the dealer has.
#include "line/books.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <set>

#include "desktop/club/cipher.h"
#include "desktop/club/readmessage.h"
#include "desktop/cowboy/cowboydealer.h"
#include "desktop/dialogs.h"
#include "line/answers.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinOFC.pb.h"
#include "stage/controls.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

constexpr int TELLING = 1000;  // milliseconds in which a refusal has to be told
// Requests for a seat. Each sets miSeatTime, which parts what was asked for an earlier seat from
// what concerns this one.
const std::set<int> SEATS = {Cmd_CSJoinCowBoyGame, Cmd_CSSitDownCrbGameRoom, Cmd_CSSitDownOfcGameRoom};
// Requests that CheckStandUp looks at before they count as sent.
const std::set<int> WAYS_OUT = {Cmd_CSStandUp, Cmd_CSStandUpCowBoyGameRoom, Cmd_CSDismissAddonBuyin,
                                Cmd_CSLeaveCowBoyRoom};
// Those that must not go out again before they are answered.
const std::set<int> SINGLE = {
    Cmd_CSBuyChipsInCowBoyGameRoom, Cmd_CSCrbBuyBuyIn,        Cmd_CSOfcBuyBuyIn,   Cmd_CSJoinCowBoyGame,
    Cmd_CSSitDownCrbGameRoom,       Cmd_CSSitDownOfcGameRoom, Cmd_CSCrbGameAction, Cmd_CSRemarkUserNickName};

// Expects a purchase: any command but the first two is read as the cowboy's. The amount is in the
// units of the wire, which CheckPrice divides into those of the dialog.
std::int64_t GetAmount(const PracticeHost::Request& aiRequest) {
  switch (aiRequest.miCommand) {
    case Cmd_CSCrbBuyBuyIn: return ReadMessage<TavorinCRB_pb::CSCrbBuyBuyIn>(aiRequest.miBytes).lstacks();
    case Cmd_CSOfcBuyBuyIn: return ReadMessage<TavorinOFC_pb::CSOfcBuyBuyIn>(aiRequest.miBytes).lpoints();
    default: break;
  }
  const auto tCowboys = ReadMessage<TavorinCowBoy_pb::CSBuyChipInCowBoyGameRoom>(aiRequest.miBytes);
  return tCowboys.has_lchips() ? tCowboys.lchips() : tCowboys.lstacks();
}

// "12.3K"
double ReadNumber(const std::string& aiText) {
  // stod stops at the first character that isn't part of the number. For "12.3K" tRead is 4, the
  // letter there is K, and the result is 12300. A text that doesn't begin with a number throws.
  std::size_t tRead = 0;
  const double tNumber = std::stod(aiText, &tRead);
  const char tLetter = tRead < aiText.size() ? aiText[tRead] : ' ';
  return tNumber * (tLetter == 'K' || tLetter == 'k' ? 1e3 : tLetter == 'M' ? 1e6 : 1);
}

// The name includes its opening bracket: "win=[" in "win=[-1]" leads to "-1]", and stoll stops at
// the bracket. Empty if the name isn't in the line.
std::optional<std::int64_t> FindNumber(std::string_view aiLine, std::string_view aiName) {
  const std::size_t tAt = aiLine.find(aiName);
  if (tAt == aiLine.npos) return {};
  return std::stoll(std::string(aiLine.substr(tAt + aiName.size())));
}

}  // namespace

bool Books::IsPurchaseUnderWay() const {
  return std::ranges::any_of(miUnanswered, [](const auto& aiRequest) { return IsPurchase(aiRequest.first); });
}

// Whether the client knows of chips at the own seat, or of some that wait for approval.
bool Books::HasBought() const {
  if (!GetPracticeDesk()) return false;
  const auto& tRoom = *GetPracticeDesk()->GetGameRoom();
  return tRoom.GetRemainStackByUuid() > 0 || tRoom.GetIsWaitingBuyinConfirmation();
}

// Checks a request against the state before it, then records it. An exception from a check
// therefore leaves the request out of miUnanswered.
void Books::OnRequest(const PracticeHost::Request& aiRequest) {
  // A lost request gets no answer. If it were recorded, sending it again would count as a repeat.
  if (aiRequest.miIsLost) return;
  if (WAYS_OUT.contains(aiRequest.miCommand)) CheckStandUp(aiRequest.miCommand);
  if (IsPurchase(aiRequest.miCommand)) {
    CheckPrice(aiRequest);
    // OnFrame needs both values to see that a purchase has gone through when its answer is lost.
    // With 500 chips at the seat and 2000 bought, it waits for a stack of 2500.
    miIsFirstPurchase = !HasBought();
    miPaidStack = GetPracticeDesk()->GetGameRoom()->GetRemainStackByUuid() + GetAmount(aiRequest);
  }
  if (aiRequest.miCommand == Cmd_CSBetInCowBoyGameRoom) CheckBet(aiRequest);
  if (SEATS.contains(aiRequest.miCommand)) miSeatTime = miHost.GetLocationMilliTime();
  // Who stands up was in, whether an answer has said so or not.
  if (aiRequest.miCommand == Cmd_CSStandUpCowBoyGameRoom) miUnanswered.erase(Cmd_CSJoinCowBoyGame);
  // try_emplace keeps an entry that is there and reports false, which means that the earlier
  // request is still open. The time is kept for IsRefusalToTell to compare with miSeatTime.
  if (SINGLE.contains(aiRequest.miCommand) &&
      !miUnanswered.try_emplace(aiRequest.miCommand, miHost.GetLocationMilliTime()).second)
    throw std::runtime_error(NameOfCommand(aiRequest.miCommand) + " goes out again before it is answered");
}

bool Books::IsSeated() const {
  return miHost.IsTableOpen() && GetPracticeDesk() && GetPracticeDesk()->GetGameRoom()->GetStateStandby();
}

// A refused purchase or ante has to be told. Not to a player who has left the seat since asking, even for a
// new one; nor while another error is open.
bool Books::IsRefusalToTell(const TavorinCommon_pb::Package& aiPackage) const {
  // An answer's number is one above its request's. A purchase sent at 4000 with a seat asked for
  // at 5000 belongs to the old seat, so its refusal needn't be told.
  const int tRequest = RequestOf(aiPackage.ecmd());
  const auto tSent = miUnanswered.find(tRequest);
  if (!IsSeated() || tSent == miUnanswered.end() || tSent->second < miSeatTime ||
      !(IsPurchase(tRequest) || tRequest == Cmd_CSCrbGameAction))
    return false;
  for (const std::string& tPag : {std::string("errorpag"), GetPracticeDesk()->PagName("weaktipspag"),
                                  GetPracticeDesk()->PagName("gotoshoppag")}) {
    if (GetPracticeDesk()->GetUiMgr()->GetUiObj(tPag)) return false;
  }
  // The body is enciphered with the club's key, and is read only now that the request is known to
  // be one whose answer has a message.
  return GetError(
             *ReadAnswer(aiPackage.ecmd(), Cipher(aiPackage.body(), miHost.GetClub().GetKeys().miKey))) != 0;
}

void Books::OnPacket(const TavorinCommon_pb::Package& aiPackage) {
  // Has to come before the erasing, because it looks up when the request was sent.
  if (IsRefusalToTell(aiPackage)) miRefusalTime = miHost.GetLocationMilliTime();
  miUnanswered.erase(RequestOf(aiPackage.ecmd()));
  if (IsWholeRoom(aiPackage.ecmd())) miUnanswered.erase(Cmd_CSJoinCowBoyGame);  // or it has no answer
  // Bets are told apart by sequence number, as several may be open at once. The others are kept by
  // command, one of each.
  miUnansweredBets.erase(aiPackage.iseqno());
}

void Books::OnFrame() {
  if (!IsSeated()) miRefusalTime.reset();  // who has left needn't hear of it, even in a new seat
  // The seat has told what the answer, which may be lost, was to tell.
  const bool tIsPaid = IsSeated() && GetPracticeDesk()->GetGameRoom()->GetRemainStackByUuid() == miPaidStack;
  if ((miIsFirstPurchase && HasBought()) || tIsPaid)
    std::erase_if(miUnanswered, [](const auto& aiRequest) { return IsPurchase(aiRequest.first); });
  // Compares for equality: a refusal at 5000 is reported by the frame at 6000, unless OnScreen or
  // leaving the seat has cleared it before.
  if (miRefusalTime && miHost.GetLocationMilliTime() == *miRefusalTime + TELLING)
    throw std::runtime_error("a purchase or an ante is refused, and nothing says so");
}

// An error dialog settles a refusal that waits to be told. A dialog for buying must have a reason
// to open: no purchase under way, and too few chips at the seat.
void Books::OnScreen(const std::string& aiName) {
  if (aiName == "errorpag" || aiName.ends_with("gotoshoppag") || aiName.ends_with("weaktipspag"))
    miRefusalTime.reset();
  const bool tIsFirst = aiName.find("sitdownbuy") != aiName.npos;
  if (!tIsFirst && aiName.find("popbuy") == aiName.npos) return;
  if (IsPurchaseUnderWay()) throw std::runtime_error(aiName + " opens while a purchase is under way");
  const tableroombase& tRoom = *GetPracticeDesk()->GetGameRoom();
  // At least 1, so that an empty stack is never taken for enough when the room demands nothing.
  const std::int64_t tNeeded = std::max<std::int64_t>(tRoom.GetlMinCoinToContinue(), 1);
  if (tIsFirst && (tRoom.GetRemainStackByUuid() >= tNeeded || tRoom.GetIsWaitingBuyinConfirmation()))
    throw std::runtime_error(aiName + " opens, and the player has chips");
  // The cowboy's club demands chips until the push after the win that brought them.
  if (miHost.GetClub().GetOptions().miGame == "cowboy" && tRoom.GetUserbInForcedBuyIn()) return;
  if (tRoom.GetRemainStackByUuid() >= miHost.GetDealer().GetBuyInLimits().miLeast)
    throw std::runtime_error(aiName + " opens, and the player has enough chips");
}

// Learns from the client's log what no packet tells. The searched words must match the log's
// wording exactly; a result line without its hand or win makes value() throw.
void Books::OnLog(std::string_view aiLine) {
  const auto tSays = [aiLine](const char* aiWords) { return aiLine.find(aiWords) != aiLine.npos; };
  if (tSays("fun=[OnStandButton]") || tSays("fun=[OnBackHallButton]"))
    miLeaveTime = miHost.GetLocationMilliTime();
  if (tSays("fun=[OnNotifyGameResultMsg]"))
    CheckWin(FindNumber(aiLine, "hand=[").value(), FindNumber(aiLine, "win=[").value());
}

// Notes the price while the finger is on the dialog, for CheckPrice to use when the request goes
// out. A touch with no such dialog open clears it, so a purchase after that counts as one that
// nobody tapped.
void Books::OnTouch() {
  // Whatever has opened over a purchase, a finger may still hold its button.
  const std::vector<Dialog> tDialogs = GetDialogs();
  const auto tDialog = std::find_if(tDialogs.rbegin(), tDialogs.rend(), [](const Dialog& aiDialog) {
    return aiDialog.miName.find("buy") != std::string::npos && !aiDialog.miName.ends_with("buyunioncoinpag");
  });
  miPrice.reset();
  if (tDialog == tDialogs.rend()) return;
  for (const char* tFigure : {"buyintext", "dealerbuyintext"}) {
    const auto* tText = tDialog->miRoot->find<stage::Text>(tFigure);
    // If both figures are shown, the second one counts.
    if (tText && tText->shown() && !tText->text().empty()) miPrice = ReadNumber(tText->text());
  }
}

// Texts are cut to some digits.
void Books::CheckPrice(const PracticeHost::Request& aiRequest) const {
  const bool tIsCowboy = aiRequest.miCommand == Cmd_CSBuyChipsInCowBoyGameRoom;
  const std::int64_t tUnit = tIsCowboy ? 100 : miHost.GetClub().GetChipUnit();
  const double tAmount = static_cast<double>(GetAmount(aiRequest)) / static_cast<double>(tUnit);
  if (!miPrice) throw std::runtime_error(fmt::format("{} chips are bought, which nobody tapped", tAmount));
  // For 12345 chips the dialog may show "12.3K", read as 12300. The difference of 45 is within the
  // hundredth allowed, 123.45.
  if (std::abs(tAmount - *miPrice) > 0.01 * tAmount)
    throw std::runtime_error(fmt::format("{} chips are bought, the dialog showed {}", tAmount, *miPrice));
}

// Rejects two ways of leaving: with own cowboy bets on the table while betting is open, and
// without a tap while the player has chips. A forced purchase excuses the second.
void Books::CheckStandUp(int aiCommand) const {
  if (!GetPracticeDesk()) return;
  if (aiCommand == Cmd_CSStandUpCowBoyGameRoom || aiCommand == Cmd_CSLeaveCowBoyRoom) {
    const auto& tDealer = miHost.GetDealer<CowboyDealer>();
    const auto* tOwn = tDealer.GetPlayer(miHost.GetUuid());
    if (tOwn && tOwn->stcowboybetinfos().vcowboybetinfo_size() > 0 &&
        tDealer.GetProgress().miRoomState == TavorinCowBoy_pb::GAME_STATE_BETTING)
      throw std::runtime_error(NameOfCommand(aiCommand) + " goes out while bets are on the table");
  }
  // The button's log line and the request have to fall on the same millisecond of the host's
  // clock.
  const bool tIsAsked = miLeaveTime == miHost.GetLocationMilliTime();
  if (!tIsAsked && HasBought() && !GetPracticeDesk()->GetGameRoom()->GetUserbInForcedBuyIn())
    throw std::runtime_error(NameOfCommand(aiCommand) +
                             " goes out, which nobody tapped, for a player with chips");
}

// One tap bets one chip. More of them are a repeat.
void Books::CheckBet(const PracticeHost::Request& aiRequest) {
  const auto tCells =
      ReadMessage<TavorinCowBoy_pb::CSBetInCowBoyGameRoom>(aiRequest.miBytes).stcowboybetinfos();
  int tChips = 0;
  for (const auto& tCell : tCells.vcowboybetinfo()) tChips += tCell.vbets_size();
  // Decided before this bet is added, which would otherwise count as an unanswered one itself.
  // Single chips may follow each other without waiting.
  const bool tIsTooEarly = tChips > 1 && !miUnansweredBets.empty();
  miUnansweredBets.insert(aiRequest.miSeqNo);
  if (tIsTooEarly) throw std::runtime_error("bets are repeated while another bet is unanswered");
}

// Adds up the wins of all cells in the dealer's review: 300 and -100 make 200, which the client
// must have logged. A hand that the dealer's past doesn't hold isn't checked.
void Books::CheckWin(std::int64_t aiHandId, std::int64_t aiWin) const {
  const cowboy::Hand* tHand = miHost.GetDealer<CowboyDealer>().GetPast().GetHand(aiHandId);
  if (!tHand) return;
  std::int64_t tExpected = 0;
  for (const auto& tCell : tHand->miReview.vcowboyresultinfo()) tExpected += tCell.lwin();
  // With no results in the review the sum is 0, but the client may also log -1.
  const bool tIsSpectator = tHand->miReview.vcowboyresultinfo().empty() && aiWin == -1;
  if (aiWin != tExpected && !tIsSpectator)
    throw std::runtime_error(
        fmt::format("hand {}: the player is told of {}, the dealer paid {}", aiHandId, aiWin, tExpected));
}

}  // namespace tableclient
