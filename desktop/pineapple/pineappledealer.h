// The practice dealer of pineapple: one club table of two or three seats, with players of its own. The record
// of the room, the seats, their chips and the pushes are the base's.
#pragma once

#include <map>
#include <optional>
#include <random>

#include "desktop/club/seateddealer.h"
#include "desktop/pineapple/rules/rules.h"
#include "pofcpoker/game/playerpofc.h"
#include "proto/TavorinHttp.pb.h"

namespace tableclient {

struct PineappleWire {  // what the base and the cashier need to know of the game's messages
  using Records = OfcRecords;
  using StateChange = TavorinOFC_pb::SCOfcGameRoomStateChange;
  using RoomPush = TavorinOFC_pb::SCSystemOfcGameRoomMsg;
  static constexpr int StateChangeCommand = TavorinCmd_pb::Cmd_SCOfcGameRoomStateChange;
  static constexpr int RoomPushCommand = TavorinCmd_pb::Cmd_SCSystemOfcGameRoomMsg;
  static auto& RoomIn(auto& aiMessage) { return *aiMessage.mutable_stofcgameroominfo(); }
  static auto& BaseIn(auto& aiMessage) { return *aiMessage.mutable_stofcgameroombaseinfo(); }
};

class PineappleDealer : public SeatedDealer<PineappleWire> {
 public:
  // What a seat has in the current hand. The seat's record, which the client gets, tells only some of it.
  struct Hand {
    bool miIsDealtIn = false;
    std::vector<int> miStock;       // the cards that the seat gets later in this hand
    std::vector<int> miDealt = {};  // those that it has to place now
    pineapple::Board miBoard = {};
    std::vector<int> miDiscards = {};
  };

  explicit PineappleDealer(Club& aiClub);

  Request GetEnterRequest() const override;
  void Update() override;
  Progress GetProgress() const override { return {miRoom.lgamehandid(), miRoom.eofcroomgamestate()}; }
  Limits GetBuyInLimits() const override { return {GetStake(), GetStake()}; }
  void BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) override;
  void StandUp(std::int64_t aiUuid) override;
  bool CanRemove(std::int64_t aiUuid) const override { return GetPos(aiUuid) >= 0; }
  void Remove(std::int64_t aiUuid, bool aiIsKick) override;

  bool IsInHand(std::int64_t aiUuid) const override { return miHands.at(GetPos(aiUuid)).miIsDealtIn; }
  const Hand& GetOwnHand() const { return miHands.at(GetPos(miClub.GetUuid())); }
  std::int64_t GetMaxWin() const { return miMaxWin; }
  // One of the last hands that were played to their end; null for any other.
  const TavorinHttp_pb::PokerOfcHandResult* GetHand(std::int64_t aiHandId) const;
  std::string Describe(std::int64_t aiHandId) const;  // in a line: "You +12 fantasy, Anders -12 foul"

 private:
  using Rows = google::protobuf::RepeatedPtrField<TavorinOFC_pb::OfcRowCardInfo>;

  // The hand, in its order.
  void NextState();
  void Enter(int aiRoomState, std::int64_t aiMilliseconds, const UuidList& aiUuids = {});
  void NewHand();
  void Shuffle();
  void NextRound();
  void Deal(int aiRound);
  void ShowCardsToUser(const std::vector<int>& aiCards);
  void StartTurn(int aiPos);
  void Decide();
  void LayDown(int aiPos, const pineapple::Board& aiAdded);
  // Where players place by turn: if nobody has the turn, the next one's begins. Gives that player, or 0.
  std::int64_t PassTurn();
  void ShowResult();
  void KeepResult(int aiPos, const pineapple::Rating& aiRating, const pineapple::Score& aiScore);
  void Settle(int aiPos, const pineapple::Rating& aiRating, const pineapple::Score& aiScore);
  void EndHand();

  // Seats.
  void SitDown(int aiPos, const Club::User& aiUser) override;
  bool IsDeciding(const Seat& aiSeat) const override;
  bool IsUser(int aiPos) const { return GetSeat(aiPos).stuserinfo().uuid() == miClub.GetUuid(); }
  bool IsInFantasy(int aiPos) const { return GetSeat(aiPos).bcurrentinfantasy(); }
  bool CanPlay(const Seat& aiSeat) const;
  std::vector<int> GetDealtIn() const;  // their positions in turn, from the dealer button's left
  bool IsDue(int aiPos) const;          // the dealer places for this seat now
  std::int64_t GetStake() const;        // what everybody buys in for
  void FreeSeatOfLateBuyer();

  // Requests: pineapplerequests.cpp.
  void Listen();
  template <class Message, class Rsp>
  void ServePlacement(int aiCommand);
  std::optional<pineapple::Board> ReadPlacement(const Rows& aiRows) const;  // none: not the user's to make
  void OnArrange(const TavorinOFC_pb::CSCheckClientAutoPlaceFee& aiRequest);
  void OnCancelDelegate(const TavorinOFC_pb::CSCancelDelegateOfcGameRoom&);
  void OnDismiss(const TavorinOFC_pb::CSCancelOfcGame&);
  void OnForceStandUp(const TavorinOFC_pb::CSOfcForceStandup& aiRequest);
  static void AddRow(Rows& aiRows, int aiRowType, const std::vector<int>& aiCards);
  static Rows ToRows(const pineapple::Board& aiBoard);

  std::mt19937 miRandom;
  std::vector<Hand> miHands;  // by seat position
  // By seat position: how many cards a seat gets in fantasy; 0: it isn't in fantasy. The result of a hand
  // sets that for the next one.
  std::vector<int> miFantasyCards;
  int miButton = 0;                                                     // the position of the dealer button
  bool miHasUserMetFantasy = false;                                     // until then Shuffle helps him there
  std::map<std::int64_t, TavorinHttp_pb::PokerOfcHandResult> miPlayed;  // the last hands, by id
  std::int64_t miMaxWin = 0;
};

}  // namespace tableclient
