// The host has each request thought over here (Think), and in each frame what the club says (Translate).
#include "line/interpreter.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "desktop/club/cipher.h"
#include "desktop/club/readmessage.h"
#include "desktop/cowboy/cowboydealer.h"
#include "line/answers.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace Tavorin_pb;
using google::protobuf::Message;

namespace {

// Puts a dialect's habits between the practice host and the client: requests are given a time to
// wait, and packets are reworded, dropped, delayed or put in another order. Think notes by
// sequence number when a slow web answer is due, and Say looks that up when the answer comes.
// Translate runs each packet through Say, adds what was held back and is now due, and returns what
// Send has gathered in miSent.
constexpr int QUICKEST_PURCHASE = 400, SLOWEST_PURCHASE = 20'000, WEB_TIME = 6000;  // milliseconds
constexpr int OLDEST_ROOM = 1000, LATEST_WORD = 5000;
// After hands that begin anew, from the last result on: a client that has just asked for the whole room takes
// the new hands for old ones at first.
constexpr int LONGEST_DOUBT = 30'000;
constexpr int LARGEST_LEAD = 3'600'000;

// The code is read before Clear wipes it. The answers are of many types, so the field is found by
// its name: aiAnswer must have an int32 eErrCode.
void KeepErrorAlone(Message& aiAnswer) {
  const int tError = GetError(aiAnswer);
  aiAnswer.Clear();
  aiAnswer.GetReflection()->SetInt32(&aiAnswer, aiAnswer.GetDescriptor()->FindFieldByName("eErrCode"),
                                     tError);
}

// The own record is in two places, in a field of its own and among all users, and has to go from
// both.
void HideOwnRecord(TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoom, std::int64_t aiUuid) {
  aiRoom.clear_stselfcowboyusergameinfonet();
  auto& tUsers = *aiRoom.mutable_vcowboyusergameinfonet();
  const auto tOwn = std::ranges::find_if(
      tUsers, [=](const auto& aiUser) { return aiUser.stuserbaseinfonet().uuid() == aiUuid; });
  if (tOwn != tUsers.end()) tUsers.erase(tOwn);
}

// The seat has the approved chips, and waits for the word.
void LetWait(TavorinCRB_pb::CrbGameRoomInfo& aiRoom, std::int64_t aiUuid, std::int64_t aiBuyinTime) {
  for (auto& tSeat : *aiRoom.mutable_vcrbusergameinfonet()) {
    if (tSeat.stuserinfo().uuid() != aiUuid) continue;
    tSeat.set_bwaitingbuyinconfirmation(1);
    tSeat.set_lbuyintime(aiBuyinTime);
  }
}

// Of a table with seats: what happened there, and to whom, if that matters.
template <class News>
bool IsOf(const Message& aiMessage, int aiKind, std::optional<std::int64_t> aiUuid) {
  const auto* tNews = dynamic_cast<const News*>(&aiMessage);
  return tNews && std::ranges::any_of(tNews->vmsgs(), [=](const auto& aiMsg) {
           // One message may carry several pieces of news, and a single match is enough. Without a
           // uuid it counts for whomever it happened to.
           return aiMsg.egamemessagetype() == aiKind &&
                  (!aiUuid || aiMsg.stfromuser().stuserinfo().uuid() == aiUuid);
         });
}
bool IsNewsOf(const Message& aiMessage, int aiKind, std::optional<std::int64_t> aiUuid = {}) {
  return IsOf<TavorinCRB_pb::SCSystemCrbGameRoomMsg>(aiMessage, aiKind, aiUuid) ||
         IsOf<TavorinOFC_pb::SCSystemOfcGameRoomMsg>(aiMessage, aiKind, aiUuid);
}

}  // namespace

// The host's hooks keep a pointer to this object, so it must not move, and must live as long as
// the host may call them.
Interpreter::Interpreter(PracticeHost& aiHost, const Dialect& aiDialect, std::uint32_t aiSeed)
    : miHost(aiHost), miDialect(aiDialect), miDice(aiSeed + 3) {
  miHost.miNumbersSocket = miDialect.miNumbersSocket;
  // The lead may be negative, which puts the clock behind: a roll of 1'000'000 gives -2'600'000.
  if (miDialect.miHasOwnClock) miHost.miClockLead = miDice.Roll(2 * LARGEST_LEAD) - LARGEST_LEAD;
  miHost.miThink = [this](const PracticeHost::Request& aiRequest) { return Think(aiRequest); };
  miHost.miTranslate = [this](Packets aiPackets) { return Translate(std::move(aiPackets)); };
}

int Interpreter::Think(const PracticeHost::Request& aiRequest) {
  // Leaving is done at once: done late, it would throw out a player who has come back since, and who then
  // hears nothing.
  if (!miIsBusy || aiRequest.miCommand == Cmd_CSLeaveCowBoyRoom) return 0;
  const bool tIsHttp = aiRequest.miSeqNo > 0 && aiRequest.miSeqNo < BadLine::FIRST_SOCKET_NUMBER;
  const bool tIsSlow = miDialect.miHasSlowWeb && tIsHttp;
  // The due time counts from the request, not from when the host gets to it. Asked at 10'000 with
  // a roll of 2500 below, it is dealt with at 12'500, and its answer is held until 16'000.
  if (tIsSlow) miWebTimes[aiRequest.miSeqNo] = miHost.GetLocationMilliTime() + WEB_TIME;
  // This comes before the web's wait, so a slow wallet's longer time holds for a purchase over
  // HTTP too.
  if (miDialect.miHasSlowWallet && IsPurchase(aiRequest.miCommand))
    return QUICKEST_PURCHASE + miDice.Roll(SLOWEST_PURCHASE - QUICKEST_PURCHASE);
  return tIsSlow ? miDice.Roll(WEB_TIME) : 0;
}

Interpreter::Packets Interpreter::Translate(Packets aiPackets) {
  const std::int64_t tNow = miHost.GetLocationMilliTime();
  // The last frame's packets are gone from miSent. If their kind were still remembered, the first
  // packet now could be told to cross one that isn't there, and Send would insert before the
  // beginning.
  miLastSent = Kind::Other;
  OnCowboyResult();
  for (const std::string& tPacket : aiPackets) {
    Say(ReadMessage<TavorinCommon_pb::Package>(tPacket));
  }
  if (tNow >= miWaitingEnd) SendWhatWaits();
  // The earliest comes first, so the loop can stop at one that isn't due. When the server isn't
  // busy, all of them go out at once.
  while (!miLate.empty() && (!miIsBusy || miLate.begin()->first <= tNow))
    Send(std::move(miLate.extract(miLate.begin()).mapped()), Kind::Other);
  return std::exchange(miSent, {});
}

void Interpreter::OnCowboyResult() {
  auto* tCowboys = dynamic_cast<CowboyDealer*>(&miHost.GetDealer());
  const Dealer::Progress tProgress = miHost.GetDealer().GetProgress();
  // The progress is stored as it is compared, so what follows happens once for each result, not in
  // every frame of it.
  if (!tCowboys || std::exchange(miProgress, tProgress) == tProgress ||
      tProgress.miRoomState != TavorinCowBoy_pb::GAME_STATE_RESULT)
    return;
  // Clearing the flag in our own copy of the dialect is what limits this to one time.
  if (std::exchange(miDialect.miRestarts, false)) {
    tCowboys->BeginAnew();
    miDoubtEnd = miHost.GetLocationMilliTime() + LONGEST_DOUBT;
  }
  if (!miDialect.miIsCrowded) return;
  for (const std::int64_t tUuid : tCowboys->GetPlayers()) {
    // Only the first player who isn't the user gets up, and the loop ends there.
    if (tUuid != miHost.GetUuid()) return tCowboys->StandUp(tUuid);
  }
}

// A packet is never said (IsKeptBack), said at a later time (miLate), held until the next news of the room
// (miWaiting), or said now.
void Interpreter::Say(const TavorinCommon_pb::Package& aiPackage) {
  const int tCommand = aiPackage.ecmd();
  std::unique_ptr<Message> tMessage;
  if (tCommand == Cmd_SCReconnectRsp)
    miWaiting.clear();  // it went with the last connection
  else
    tMessage = ReadAnswer(tCommand, Cipher(aiPackage.body(), miHost.GetClub().GetKeys().miKey));
  // What isn't read as an answer goes on with its bytes unchanged, and no habit but the order
  // applies to what follows it.
  if (!tMessage) return Send(aiPackage.SerializeAsString(), Kind::Other);
  if (IsKeptBack(tCommand, *tMessage)) {
    // The client now knows less than the host, until a whole room or a state change gets past the
    // checks below.
    miHidesNews = true;
    return miOnKeptBack(tCommand);
  }
  miHidesNews |= tCommand == Cmd_SCBetInCowBoyGameRoomRsp && miDialect.miHidesOwnBets;
  // This must come before SendWhatWaits: a state of the hand is marked as waiting for the word
  // only while that word is still held.
  Rephrase(*tMessage);
  // The sequence number is kept, or the client couldn't match the answer to its request.
  std::string tPacket = miHost.GetClub().Wrap(tCommand, tMessage->SerializeAsString(), aiPackage.iseqno());
  if (const auto tWebTime = miWebTimes.extract(aiPackage.iseqno()))
    return SayAt(tWebTime.mapped(), std::move(tPacket));
  if (miDialect.miStartsLate && IsNewsOf(*tMessage, GAME_ROOM_MESSAGE_START))
    return SayAt(miHost.GetLocationMilliTime() + miDice.Roll(LATEST_WORD), std::move(tPacket));

  const bool tIsNews = IsNewsOfRoom(tCommand);
  if (IsWholeRoom(tCommand) || NameOfCommand(tCommand).ends_with("StateChange")) miHidesNews = false;
  if (!tIsNews) SendWhatWaits();  // the answers keep their order
  if (WaitsForNews(tCommand, *tMessage)) {
    miWaiting = std::move(tPacket);
    const auto* tWord = dynamic_cast<const SCBuyinControlMsg*>(tMessage.get());
    // Zero for a whole room, so that Rephrase marks no seat as waiting for a word when it is a
    // room that is held.
    miBuyinTime = tWord ? tWord->stbuyincontrolmsg().lbuyintime() : 0;
    // Without news it doesn't wait forever: held at 50'000, a room goes out by 51'000 and a word
    // by 55'000.
    miWaitingEnd = miHost.GetLocationMilliTime() + (IsWholeRoom(tCommand) ? OLDEST_ROOM : LATEST_WORD);
    return;
  }
  // Nothing crosses the answer that brings the table.
  const bool tBegins = tCommand == Cmd_SCEnterCrbGameRoomRsp || tCommand == Cmd_SCEnterOfcGameRoomRsp ||
                       tCommand == Cmd_SCEnterCowBoyGameRoomRsp;
  Send(std::move(tPacket), tIsNews ? Kind::News : tBegins ? Kind::Other : Kind::Answer);
  // The held packet goes behind the news, so an old room arrives after the push that is newer than
  // it.
  if (tIsNews) SendWhatWaits();
  if (miDialect.miTellsHost) TellHost(*tMessage);
}

void Interpreter::TellHost(const Message& aiNews) {
  const auto* tNews = dynamic_cast<const TavorinCRB_pb::SCSystemCrbGameRoomMsg*>(&aiNews);
  if (!tNews) return;
  for (const auto& tMsg : tNews->vmsgs()) {
    const auto& tBase = tMsg.stcrbgameroominfo().stcrbgameroombaseinfo();
    // Only buy-ins at a table that the user has created are told.
    if (tMsg.egamemessagetype() != GAME_ROOM_MESSAGE_BUYIN ||
        tBase.stcreateuserbaseinfo().uuid() != miHost.GetUuid())
      continue;
    SCBuyinControlMsg tPush;
    auto& tWord = *tPush.mutable_stbuyincontrolmsg();
    tWord.set_ebuyincontrolmessagetypedeny(BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT);
    *tWord.mutable_stfromuser() = tMsg.stfromuser().stuserinfo();
    tWord.set_lactionuuid(miHost.GetUuid());
    tWord.set_lbuystacks(tMsg.stfromuser().lremainstacks());
    *tWord.mutable_stcrbgameroombaseinfo() = tBase;
    Send(miHost.GetClub().Wrap(Cmd_SCBuyinControlMsg, tPush.SerializeAsString()), Kind::Other);
  }
}

bool Interpreter::IsKeptBack(int aiCommand, const Message& aiMessage) {
  if (miDialect.miHidesStandUps && IsNewsOf(aiMessage, GAME_ROOM_MESSAGE_STANDUP, miHost.GetUuid()))
    return true;
  if (!miDialect.miIsSilent || GetError(aiMessage) != 0) return false;
  // The first purchase that succeeds sets miHasBought and gets no answer; later ones do. Refusals
  // have returned above, so they are told and don't count as the first.
  return aiCommand == Cmd_SCJoinCowBoyGameRsp ||
         (aiCommand == Cmd_SCBuyChipsInCowBoyGameRoomRsp && !std::exchange(miHasBought, true));
}

bool Interpreter::WaitsForNews(int aiCommand, const Message& aiMessage) const {
  if (IsWholeRoom(aiCommand)) return miDialect.miSendsOldRooms;
  const auto* tWord = dynamic_cast<const SCBuyinControlMsg*>(&aiMessage);
  // A denial, or a word without the table's record, is not held.
  return miDialect.miPaysBeforeWord && tWord && tWord->stbuyincontrolmsg().has_stcrbgameroombaseinfo() &&
         tWord->stbuyincontrolmsg().ebuyincontrolmessagetypedeny() == BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT;
}

void Interpreter::Rephrase(Message& aiMessage) const {
  if (miDialect.miIsTerse && GetError(aiMessage) != 0) KeepErrorAlone(aiMessage);
  // miBuyinTime keeps its value after the word has gone out, so it takes miWaiting as well to tell
  // that the seat still waits.
  if (auto* tState = dynamic_cast<TavorinCRB_pb::SCCrbGameRoomStateChange*>(&aiMessage);
      tState && miBuyinTime > 0 && !miWaiting.empty())
    LetWait(*tState->mutable_stcrbgameroominfo(), miHost.GetUuid(), miBuyinTime);
  if (auto* tBet = dynamic_cast<TavorinCowBoy_pb::SCBetInCowBoyGameRoom*>(&aiMessage);
      tBet && miDialect.miHidesOwnBets)
    HideOwnRecord(*tBet->mutable_stcowboygameroominfo(), miHost.GetUuid());
}

void Interpreter::Send(std::string aiPacket, Kind aiKind) {
  const bool tIsBesideOther = std::pair(miLastSent, aiKind) == std::pair(Kind::Answer, Kind::News) ||
                              std::pair(miLastSent, aiKind) == std::pair(Kind::News, Kind::Answer);
  const bool tCrosses = miDialect.miCrosses && tIsBesideOther;
  // To cross is to go in before the last packet: after an answer A, news N makes the order N, A.
  miSent.insert(miSent.end() - (tCrosses ? 1 : 0), std::move(aiPacket));
  // After a swap the last packet counts as neither kind, so a second piece of news lands behind A
  // and doesn't cross it too.
  miLastSent = tCrosses ? Kind::Other : aiKind;
}

void Interpreter::SendWhatWaits() {
  // Sent as Other, so that it never swaps places with its neighbours and stays where Say has put
  // it.
  if (!miWaiting.empty()) Send(std::exchange(miWaiting, {}), Kind::Other);
}

}  // namespace tableclient
