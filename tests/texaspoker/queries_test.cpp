// Every question that a hold'em table asks of its room: on a full record, without one, and on hostile ones.
#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <span>

#include "texasroom.h"

namespace tableclient {

namespace {

// In seat order: a raiser, the own user on the big blind, nobody, one who waits, and one on the straddle.
const char* const Local_Room = R"(
  eGameRoomType: 2 lGameHandID: 70 eGameState: 1 lEffectiveRaise: 20 bAllAllin: 1
  vCurrentCards: [1, 2, 3] vPotInfos {} vCurrentPots: [100, 40, 10] vBeginStacks: [900, 800] eInsuranceStatus: 3
  stGameRoomBaseInfo {
    lGameRoomId: 5000 strRoomName: "Club" stCreateUserBaseInfo { uuid: 1001 } eCreateRoomType: 1
    lLeagueID: 9 iGameRoomUserMaxNums: 4 lCreateTime: 11 lDuration: 12 bStarted: 1 lStartTime: 13
    bGamePause: 1 lGamePauseTime: 14 lSmallBlinds: 5 lBigBlinds: 10 iAnte: 2 iThinkingInterval: 12
    bStraddle: 1 bNoLimitBet: 1 bFiveCardsOmaha: 1 bSimultAction: 1 eGameRoomSeniorType: 2
    bBuyinControl: 1 iSeatFeeRate: 250 bHiddenDecimal: 1 bLeagueCurrencyPattern: 1 bIPLimit: 1 bGPSLimit: 1
    bIosLimit: 1 iVPIPlimit: 30 iHandsLimit: 31 bVoice: 1 bStraightBig: 1 bTwiceAnte: 1 bFullAllIn: 1
    bForceShowCard: 1
    bUnloadable: 1 iMinRemainRatio: 150 iUnloadRatio: 160 bLookCardTurn: 1 iShowTableCardsValue: 32
    iShowTableCardsType: 33 iCardTipDiamond: 34 bAdsRoom: 1 iSquidGame: 2
    stSquidGameBaseInfo { eGameType: 2 iGameStartNum: 3 iSquidPrice: 40 lSquidDeposit: 41 iSquidCount: 42
                          iRemainSquid: 43 iRoundOver: 0 iGameRound: 4 vGameUserInfos {} }
  }
  vUserGameInfos { stUserInfo { uuid: 7 iVoiceRecognition: 1 } eGameState: 8 lBetStacks: 30 lRemainStacks: 870
                   vCurrentHands: [4, 5] vFoldCards: 6 iSquidCount: 2 lUnloadStacks: 50 lBuyinClubID: 51
                   bTemporarilyLeave: 0 }
  vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: 5 eGameRole: 3 lBetStacks: 10 lRemainStacks: 790
                   vCurrentHands: [7, 8] lBettingID: 60 ePreAction: 61 iDelayCost: 62 iDelaySingleTime: 63
                   bBuyin: 1 lBuyinStacks: 64 lBuyinTime: 65 lBuyinClubID: 66
                   bWaitingBuyinConfirmation: 1 bUnloadingStacks: 1 lUnloadStacks: 67
                   bDelegate: 1 bTemporarilyLeave: 1 lSquidDeposit: 68 iSquidCount: 3 }
  vUserGameInfos { stUserInfo { uuid: 0 } }
  vUserGameInfos { stUserInfo { uuid: 8 } eGameState: 2 }
  vUserGameInfos { stUserInfo { uuid: 9 } eGameState: 6 eGameRole: 4 vCurrentHands: [-1, -1] }
  vInsuranceInfos {
    vInsuranceUserInfos { uuid: 7 }
    vInsuranceUserInfos {
      uuid: 1001 eInsuranceBetStatus: 2 lInsuranceStartTime: 80 lInsuranceActDuration: 81
      iInsuranceDelayCost: 82 iInsuranceDelayLong: 83
      vInsurancePotInfos { lNoLosses: 100 lMaxStacks: 300 lBetStacks: 50 lSysStacks: 0 }
      vInsurancePotInfos { lNoLosses: 40 lMaxStacks: 120 lBetStacks: 20 lSysStacks: 10 lGetStacks: 1 }
    }
    vNoOutsUuids: 7 vNoPotsUuids: 8
  })";

// A question, and the text of its answer in two situations. Answers are kept as gtest prints them,
// so that numbers, flags, lists and optionals fit into one table: an unset optional is
// "(nullopt)", one that holds 9 is "(9)", a string has its quotes, and a list reads "{ 1, 2, 3 }".
// Queries::Expect walks through such a table, asks the room and compares the text with one of the
// two columns.
struct Query {
  const char* miName;
  std::function<std::string(gameroom&)> miAsk;
  const char* miWithoutRecord;
  const char* miAnswer;
};
// Fills the first two members of a Query from one piece of source text: its spelling becomes the
// name, and a function calls it on the room. The text is pasted behind "r.", so it may go on after
// the call, as in "GetPotInfos().size()", and may name the class whose version is meant, as in
// "gameroominfo::IsLeagueCurrencyPattern()". A comma outside parentheses would split it into two
// arguments.
#define ASK(call) #call, [](gameroom & r) { return testing::PrintToString(r.call); }

// What each answers in a room without a record, and in the one above.
const Query Local_Queries[] = {
    // The room.
    {ASK(GetGameRoomType()), "1", "2"},
    {ASK(GetGameRoomName()), "\"\"", "\"Club\""},
    {ASK(GetCreateRoomType()), "(nullopt)", "(1)"},
    {ASK(GetRoomCreateUserUuid()), "-1", "1001"},
    {ASK(GetIsCreateUser()), "false", "true"},
    {ASK(GetGameRoomCreateTime()), "0", "11"},
    {ASK(GetGameRoomStartTime()), "0", "13"},
    {ASK(GetGameRoomDuration()), "0", "12"},
    {ASK(GetIsStarted()), "false", "true"},
    {ASK(GetIsGamePause()), "false", "true"},
    {ASK(GetGamePauseTime()), "(0)", "(14)"},
    {ASK(GetGameRoomUserMaxNums()), "0", "4"},
    {ASK(GetCurUserNums()), "0", "3"},  // of the first four seats
    {ASK(GetLeagueID()), "(nullopt)", "(9)"},
    {ASK(GetIsLeagueID()), "false", "true"},
    {ASK(GetGetUserInfoGameRoomType()), "1", "1"},

    // The hand.
    {ASK(GetGameHandId()), "0", "70"},
    {ASK(GetGameState()), "(nullopt)", "(1)"},
    {ASK(GetPublicCurrentCards()), "{}", "{ 1, 2, 3 }"},
    {ASK(GetPotInfos().size()), "0", "1"},
    {ASK(GetIsAllAllinState()), "false", "true"},
    {ASK(GetBeginStacks()), "0", "800"},
    {ASK(GetCurrentPots()), "0", "150"},
    {ASK(GetCurAllBetStack()), "0", "40"},
    {ASK(GetCurrentPots(*Parse<Tavorin_pb::GameRoomInfo>("vCurrentPots: [3, 4]"))), "7", "7"},
    {ASK(GetCurAllBetStack(*Parse<Tavorin_pb::GameRoomInfo>("vUserGameInfos { lBetStacks: 6 }"))), "6", "6"},
    {ASK(GetMaxPokerType(7).has_value()), "false", "true"},

    // Betting.
    {ASK(GetSmallBlinds()), "0", "5"},
    {ASK(GetBigBlinds()), "0", "10"},
    {ASK(GetAnte()), "0", "2"},
    {ASK(GetCashin()), "0", "10"},
    {ASK(EffectiveOperation()), "false", "true"},
    {ASK(EffectiveOperationFormUuid(7)), "false", "true"},
    {ASK(EffectiveOperationFormUuid(1001)), "false", "false"},
    {ASK(GetSelfBet()), "0", "10"},
    {ASK(GetEffectiveRaise()), "0", "20"},
    {ASK(GetSlideEffectiveRaise()), "0", "20"},
    {ASK(GetMaxBet()), "0", "30"},
    {ASK(GetIsFreeRaise()), "true", "true"},
    {ASK(GetShortDeckSlideEffectiveRaise()), "0", "20"},
    {ASK(GetShortDeckMaxBet()), "0", "30"},
    {ASK(GetShortDeckIsFreeRaise()), "true", "true"},
    {ASK(GetMinRaise().has_value()), "false", "true"},
    {ASK(GetIsSetStraddle()), "false", "true"},
    {ASK(GetIsRealStraddle()), "false", "true"},
    {ASK(GetIsStraddleByUuid(9)), "false", "true"},
    {ASK(GetIsStraddleByUuid(7)), "false", "false"},
    {ASK(GetThinkingInterval()), "15", "12"},

    // Buying in, and what the room allows and offers.
    {ASK(GetBuyinRatioData().value_or(gameroom::BuyinRatio()).maxratio), "0", "40"},
    {ASK(GetMaxBuy(4)), "0", "4000"},
    {ASK(GetIsMinBuyCoin()), "true", "true"},
    {ASK(GetIsBuyinControl()), "false", "true"},
    {ASK(GetIsIPLimit()), "false", "true"},
    {ASK(GetIsGPSLimit()), "false", "true"},
    {ASK(GetiVPIPlimit()), "0", "30"},
    {ASK(GetHandsLimit()), "0", "31"},
    {ASK(IsIosLimitRoom()), "false", "true"},
    {ASK(IsCreditRoom()), "false", "false"},
    {ASK(IsHideDecimal()), "0", "0"},
    {ASK(IsOmaha5Room()), "false", "true"},
    {ASK(gameroominfo::IsLeagueCurrencyPattern()), "0", "1"},
    {ASK(IsOpneLookCardTurn()), "0", "1"},
    {ASK(IsRoomOpneVoice()), "0", "1"},
    {ASK(GetSimultAction()), "0", "1"},
    {ASK(IsNoLimitBetRoom()), "false", "true"},
    {ASK(IsFullAllInRoom()), "false", "true"},
    {ASK(IsForceShowCardRoom()), "false", "true"},
    {ASK(GetIsAdsRoom()), "false", "true"},
    {ASK(GetSeatFeeRate()), "0", "0.025"},
    {ASK(GetTurnLookFee()), "30", "32"},
    {ASK(GetTurnLookCoinType()), "0", "33"},
    {ASK(GetTurnLookHandFee()), "-1", "34"},
    {ASK(GetGameRoomShortDeckStraightBig()), "0", "1"},
    {ASK(GetGameRoomShortDeckTwiceAnte()), "0", "1"},
    {ASK(GetGameRoomShortDeckUnloadable()), "0", "1"},
    {ASK(GetGameRoomShortDeckMinRemainRatio()), "0", "150"},
    {ASK(GetGameRoomShortDeckUnloadRatio()), "0", "160"},

    // The squid game.
    {ASK(GetISquidGame()), "0", "2"},
    {ASK(GetSquidGameType()), "1", "2"},
    {ASK(GetIGameStartNum()), "0", "3"},
    {ASK(GetISquidPrice()), "0", "40"},
    {ASK(GetSquidDeposit()), "0", "41"},
    {ASK(GetISquidCount()), "0", "42"},
    {ASK(GetRemainSquid()), "0", "43"},
    {ASK(GetIRoundOver()), "1", "0"},
    {ASK(GetIGameRound()), "1", "4"},
    {ASK(GetSquidGameUserInfo().size()), "0", "1"},
    {ASK(GetMyLeftSquidDeposit()), "0", "68"},
    {ASK(GetMySquidNum()), "0", "3"},
    {ASK(GetMySquidNum(7)), "0", "2"},

    // The seats.
    {ASK(GetUserPosFromUuid(1001)), "-1", "1"},
    {ASK(GetUserPosFromUuid(0)), "-1", "-1"},  // nobody, and not the empty seat
    {ASK(GetUserGameInfoNetFromPagPosID(4) != nullptr), "false", "true"},
    {ASK(GetUserGameInfoNetFromPagPosID(5) != nullptr), "false", "false"},
    {ASK(GetUserGameInfoNetFromPagPosID(-1) != nullptr), "false", "false"},
    {ASK(GetUserGameInfoNetFromPagPosID(2147483647) != nullptr), "false", "false"},
    {ASK(GetIsInCurDesk()), "false", "true"},
    {ASK(GetStatePlayer(8)), "0", "2"},
    {ASK(GetStateStandby(8)), "false", "true"},
    {ASK(GetStateIsPlaying(8)), "false", "false"},
    {ASK(GetStateIsPlaying()), "false", "true"},
    {ASK(SelfIsDelegate()), "false", "true"},
    {ASK(SelfIsTemporarilyLeave()), "false", "true"},
    {ASK(GetNotTemporarilyLeaveNums()), "0", "1"},
    {ASK(IsUserOpneVoice(7)), "0", "1"},
    {ASK(GetBettingID()), "0", "60"},
    {ASK(GetDelayCost()), "0", "62"},
    {ASK(GetDelaySingleTime()), "0", "63"},
    {ASK(GetPreActionState()), "(nullopt)", "(61)"},
    {ASK(GetUserRemainStacks()), "100000000", "790"},
    {ASK(GetUserBuyinStacks()), "0", "64"},
    {ASK(GetUserBBuyin()), "0", "1"},
    {ASK(GetBuyinTime()), "0", "65"},
    {ASK(GetIsWaitingBuyinConfirmation()), "false", "true"},
    {ASK(GetBuyinClubID()), "0", "66"},
    {ASK(GetBuyinClubIDFromUuid(7)), "0", "51"},
    {ASK(GetUserbUnloadingStacks()), "false", "true"},
    {ASK(GetUnloadStacks()), "0", "67"},
    {ASK(GetUnloadStacks(7)), "0", "50"},
    {ASK(SelfNoFoldUserNum()), "0", "3"},
    {ASK(GetAllUserCurrentHands().size()), "0",
     "1"},  // the own user is still to bet, the others' cards are hidden
    {ASK(GetUserCurrentHandsFromUuid(7)), "{}", "{ 4, 5 }"},

    // Insurance.
    {ASK(IsInsuranceRoom()), "false", "true"},
    {ASK(GetGameRoomInsuranceInfos() != nullptr), "false", "true"},
    {ASK(GetInsuranceStatus()), "(nullopt)", "(3)"},
    {ASK(GetInsuranceUserInfo(7) != nullptr), "false", "true"},
    {ASK(GetInsuranceBetStatus(1001)), "(nullopt)", "(2)"},
    {ASK(GetInsurancePotInfos(1001).size()), "0", "2"},
    {ASK(GetInsurancePotInfosNoLosses(1001)), "0", "100"},
    {ASK(GetInsurancePotInfosAllMax(1001)), "0", "300"},
    {ASK(GetInsurancePotInfosBetStacks(1001)), "0", "70"},
    {ASK(GetIsTotalGetStacks(1001)), "false", "true"},
    {ASK(GetIsTotalGetStacks(7)), "false", "false"},
    {ASK(GetInsuranceStartTime(1001)), "0", "80"},
    {ASK(GetInsuranceActDuration(1001)), "0", "81"},
    {ASK(GetInsuranceDelayCost()), "0", "82"},
    {ASK(GetInsuranceDelaySingleTime()), "0", "83"},
    {ASK(GetNotifyUuids()), "{}", "{ 7 }"},
    {ASK(GetNotifyPotUuids()), "{}", "{ 8 }"},
};

// The own user has withdrawn, and the hand is over.
const char* const Local_SitAndGo = R"(
  eGameRoomType: 3 eGameState: 10
  stSNGGameRoomBaseInfo { iGameRoomUserMaxNums: 6 eSNGRoomtype: 2 iCurrentLevel: 3 iBlindInterval: 180
                          lPrepareTime: 5 }
  vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: 13 lRemainStacks: 500 }
  vUserGameInfos { stUserInfo { uuid: 7 } eGameState: 7 lRemainStacks: 900 })";

// Two of the six seats are taken, so 2 have signed up and 4 remain. The shares 1800 and 1200 add
// up to the 3000 of GetSNGWinLadder. The first column has to hold for a room with a record of
// another kind too, because ExpectNoMatch asks these questions there as well.
const Query Local_SitAndGoQueries[] = {
    {ASK(GetIsRoomGameOverState()), "false", "true"},
    {ASK(GetSNGBlindInterval()), "0", "180"},
    {ASK(GetSNGCurrentLevel()), "0", "3"},
    {ASK(GetSNGPrepareTime()), "0", "5"},
    {ASK(GetSNGWinLadder()), "0", "3000"},
    {ASK(GetWinLadderDistribution()), "{}", "{ 1800, 1200 }"},
    {ASK(GetSNGSignUpNum()), "0", "2"},
    {ASK(GetSNGRemainingNum()), "0", "4"},
    {ASK(GetSNGUserIsStandby()), "true", "false"},
    {ASK(GetSNGUserIsDeadState()), "false", "false"},
    {ASK(GetSNGUserIsOutState()), "false", "true"},
    {ASK(GetSNGRanking(1001)), "0", "2"},
};

// Apart from the flags and the fee, the values run from 3 to 13 without a repeat, so an answer
// read from the wrong field is noticed. They come from several records, which the test sets one by
// one. The qualified GetMTTSelfTableIndex asks gameroominfo's version, which takes the 11 from the
// table's record and gives -1 without it.
const Query Local_TournamentQueries[] = {
    {ASK(GetMttStartTime()), "(nullopt)", "(3)"},
    {ASK(GetMttDelayTime()), "(nullopt)", "(4)"},
    {ASK(GetMttDelayLevel()), "(nullopt)", "(5)"},
    {ASK(GetIsAllowReentry()), "false", "true"},
    {ASK(GetMttReentryTimes()), "(nullopt)", "(6)"},
    {ASK(IsMttTypeSngRoom()), "false", "true"},
    {ASK(IsMttCreditRoom()), "false", "true"},
    {ASK(GetMttSeatFeeRate()), "0", "0.025"},
    {ASK(GetPlayingUserNums()), "0", "7"},
    {ASK(GetSignUpClubID()), "0", "8"},
    {ASK(GetIsStandBy()), "false", "true"},
    {ASK(GetIsBystander()), "false", "true"},
    {ASK(GetIsSignupNotInGame()), "false", "false"},
    {ASK(GetMttNextBlindTime()), "(nullopt)", "(9)"},
    {ASK(GetCurrentBlindLevelInfos() != nullptr), "false", "true"},
    {ASK(GetCurrentBlindLevel()), "0", "10"},
    {ASK(gameroominfo::GetMTTSelfTableIndex()), "-1", "11"},
    {ASK(GetSelfCurrentUserinfo() != nullptr), "false", "true"},
    {ASK(GetCurrentRemainUsers()), "(nullopt)", "(12)"},
    {ASK(GetMTTBonusLimit()), "(nullopt)", "(13)"},
};

class Queries : public TexasRoom {
 protected:
  // aiAnswer is a pointer to a member and chooses the column. The question's name is added to a
  // failure, because the check itself is the same for the whole table and would not tell which
  // entry went wrong.
  void Expect(std::span<const Query> aiQueries, const char* Query::*aiAnswer) {
    for (const Query& tQuery : aiQueries) EXPECT_EQ(tQuery.miAsk(miRoom), tQuery.*aiAnswer) << tQuery.miName;
  }
  // The questions about a match must get the answers of an empty room wherever the room is not a
  // match, be it for want of a record or because the record is of another kind.
  void ExpectNoMatch() {
    Expect(Local_SitAndGoQueries, &Query::miWithoutRecord);
    Expect(Local_TournamentQueries, &Query::miWithoutRecord);
  }
};

TEST_F(Queries, AreAnsweredFromTheRecordAndWithoutOne) {
  // The empty room is asked first: once Store has run, the room has a record, and this column no
  // longer applies.
  Expect(Local_Queries, &Query::miWithoutRecord);
  ExpectNoMatch();
  Store(Local_Room);
  // Several answers are worked out from Local_Room. The pots 100, 40 and 10 make 150, the bets 30
  // and 10 make 40, and the insurance bets 50 and 20 make 70. The insurance limits are not summed:
  // 300 and 120 give 300. The seat fee 250 becomes 0.025. Three users are counted, since the third
  // seat is empty and the fifth lies beyond iGameRoomUserMaxNums, which is 4.
  Expect(Local_Queries, &Query::miAnswer);
  ExpectNoMatch();
}

TEST_F(Queries, OfAMatchAreAnsweredFromItsRecords) {
  using namespace TavorinMTT_pb;
  Store(Local_SitAndGo);
  Expect(Local_SitAndGoQueries, &Query::miAnswer);

  // Replaces the sit-and-go record and tells nothing but the type. The answers come from the six
  // records set after it, so a question added to the tournament's table may need its value in one
  // of those.
  Store("eGameRoomType: 5");
  // The fee is kept in ten-thousandths: 250 / 10000 is the 0.025 that is expected.
  miRoom.SetMTTGameRoomBaseInfo(Parse<MTTGameRoomBaseInfo>(R"(
      lStartTime: 3 lDelayTime: 4 iDelayLevel: 5 bReentry: 1 iReentryableNum: 6 iMatchType: 1 iCreditType: 1
      iSeatFeeRate: 250 iCurrentSigupNums: 7 lSignUpClubID: 8)"));
  // The empty braces make the blind level present without any content. That is enough, as its
  // question asks merely whether it is there.
  miRoom.SetMTTRealtimeInfos(
      Parse<MTTGameRoomRealtimeInfo>("lNextBlindTime: 9 stCurrentMTTBlindLevelInfo {}"));
  miRoom.SetMTTBlindLevelInfos(Parse<MTTBlindLevelInfos>("iCurrentBlindLevel: 10"));
  miRoom.SetMTTTableInfos(Parse<MTTTableInfos>("iTableIndex: 11"));
  miRoom.SetMTTUserInfos(Parse<MTTRanking>("stMTTUserInfos { stMTTUserInfo {} iMTTRemainUsers: 12 }"));
  miRoom.SetMTTBonusInfos(Parse<MTTBonusLevelInfos>("stMTTBonusInfo { iBounsLimit: 13 }"));
  Expect(Local_TournamentQueries, &Query::miAnswer);
}

TEST_F(Queries, ASeatWithoutAStateDoesNotPlay) {
  // The seat names the own user but gives no eGameState. Having a seat must not pass for playing.
  Store("vUserGameInfos { stUserInfo { uuid: 1001 } }");
  EXPECT_FALSE(miRoom.GetStateIsPlaying());
}

TEST_F(Queries, TellWhetherTheOwnUserWaitsOrIsAllIn) {
  using namespace Tavorin_pb;
  // The loop variable is an int, so that to_string can write the state as a number into the
  // record's text. Either state must get a yes to its own question and a no to the other.
  for (const int tState : {USER_GAME_STATE_WAIT, USER_GAME_STATE_ALLIN}) {
    Store("vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: " + std::to_string(tState) + " }");
    EXPECT_EQ(miRoom.GetIsUserWaitState(), tState == USER_GAME_STATE_WAIT);
    EXPECT_EQ(miRoom.GetIsUserAllinState(), tState == USER_GAME_STATE_ALLIN);
  }
}

// All numbers of a record and of the records in it, each as a function that sets it.
using SetNumber = std::function<void(std::int64_t)>;
// Works by reflection. ListFields returns the fields that are set, in the order of their numbers,
// so a copy of a record yields the same setters at the same places, and an index found for one
// serves for the other. The setters refer to the record itself: they must not outlive it, nor be
// used after a list in it has shrunk. Fields that are neither integers nor records, such as
// strings, are passed over.
std::vector<SetNumber> Numbers(google::protobuf::Message& aiMessage) {
  using Field = google::protobuf::FieldDescriptor;
  const auto* tOf = aiMessage.GetReflection();
  std::vector<const Field*> tFields;
  tOf->ListFields(aiMessage, &tFields);
  std::vector<SetNumber> tNumbers;
  for (const Field* tField : tFields) {
    const bool tIsList = tField->is_repeated();
    // A single field gets one turn and a list one for each entry, so vCurrentPots with 100, 40 and
    // 10 gives three setters.
    for (int tAt = 0; tAt < (tIsList ? tOf->FieldSize(aiMessage, tField) : 1); ++tAt) {
      if (tField->cpp_type() == Field::CPPTYPE_INT64) {
        // The field and the position are captured by value, because they belong to the loops,
        // which are over when the setter is called. The record is captured by reference, since it
        // is the one to be changed.
        tNumbers.push_back([=, &aiMessage](std::int64_t aiValue) {
          tIsList ? tOf->SetRepeatedInt64(&aiMessage, tField, tAt, aiValue)
                  : tOf->SetInt64(&aiMessage, tField, aiValue);
        });
      } else if (tField->cpp_type() == Field::CPPTYPE_INT32) {
        tNumbers.push_back([=, &aiMessage](std::int64_t aiValue) {
          // A plain cast would cut off the upper half and turn INT64_MAX into -1 and INT64_MIN
          // into 0, values that are tried anyway. Clamped, they become the extremes of 32 bits.
          const auto tValue =
              static_cast<std::int32_t>(std::clamp<std::int64_t>(aiValue, INT32_MIN, INT32_MAX));
          tIsList ? tOf->SetRepeatedInt32(&aiMessage, tField, tAt, tValue)
                  : tOf->SetInt32(&aiMessage, tField, tValue);
        });
      } else if (tField->cpp_type() == Field::CPPTYPE_MESSAGE) {
        // The mutable accessors return the inner record in its place and not a copy, so the
        // setters found in there change the outer record as well.
        std::ranges::copy(Numbers(tIsList ? *tOf->MutableRepeatedMessage(&aiMessage, tField, tAt)
                                          : *tOf->MutableMessage(&aiMessage, tField)),
                          std::back_inserter(tNumbers));
      }
    }
  }
  return tNumbers;
}

TEST_F(Queries, StandHostileNumbers) {
  auto tRecord = Parse<Tavorin_pb::GameRoomInfo>(Local_Room);
  // Local_Room lacks this part. With it the sit-and-go questions, too, have numbers that can go
  // wrong.
  tRecord->mutable_stsnggameroombaseinfo()->MergeFrom(*Parse<Tavorin_pb::SNGGameRoomBaseInfo>(
      "iGameRoomUserMaxNums: 6 lPrepareTime: 1 eSNGRoomtype: 1 lSmallBlinds: 5 lBigBlinds: 10 iAnte: 2"));
  // Counted once for all the copies below. Changing the type does not alter the count, as
  // Local_Room already has that field set.
  const std::size_t tCount = Numbers(*tRecord).size();
  // The answers depend on the kind of room, so the whole sweep is run for a sit-and-go and for two
  // kinds with insurance.
  for (const int tType : {TavorinCommon_pb::GAME_ROOM_SNG, TavorinCommon_pb::GAME_ROOM_OMAHA_INSURANCE,
                          TavorinCommon_pb::GAME_ROOM_SHORT_DECK_INSURANCE}) {
    tRecord->set_egameroomtype(tType);
    for (std::size_t tNumber = 0; tNumber < tCount; ++tNumber) {
      // Zero is bad for a divisor, -1 for an index or a count, and the extremes for sums and
      // products, which they can make overflow.
      for (const std::int64_t tValue : {std::int64_t{0}, std::int64_t{-1}, INT64_MIN, INT64_MAX}) {
        // A new copy for each value leaves one number wrong at a time, so a failure points to its
        // cause. The setters are then collected from this copy, since those of another record
        // would change that one.
        const auto tHostile = std::make_shared<Tavorin_pb::GameRoomInfo>(*tRecord);
        Numbers(*tHostile)[tNumber](tValue);
        miRoom.SetGameRoomInfo(tHostile);
        for (const auto tQueries : {std::span<const Query>(Local_Queries), {Local_SitAndGoQueries}}) {
          // The answers are dropped: what counts is that each question returns. The limits below
          // are for results that have to make sense whatever number was changed.
          for (const Query& tQuery : tQueries) tQuery.miAsk(miRoom);
        }
        // The record has five seats, so there cannot be more users, however large
        // iGameRoomUserMaxNums claims to be.
        EXPECT_LE(miRoom.GetCurUserNums(), 5) << tHostile->ShortDebugString();
        EXPECT_GE(miRoom.GetMinRaise()->miMaxBetStacks, 0) << tHostile->ShortDebugString();
        // The seats that remain are what is left of the maximum after those signed up. With a
        // maximum of -1 a plain subtraction would fall below zero.
        EXPECT_GE(miRoom.GetSNGRemainingNum(), 0) << tHostile->ShortDebugString();
      }
    }
  }
}

}  // namespace

}  // namespace tableclient
