// A tab of the dormant dialog cowboyrushbankerpag: who queues for the bank, with the own user's way into the
// queue and out of it. In a league room one of the user's clubs backs the stake.
#pragma once

#include <optional>

#include "comm/buyin/clubpicker.h"
#include "cowboypoker/game/rushbanker/bankertab.h"

namespace tableclient::cowboy {

// Upright an application for coins takes the dialog's place. Then the dialog opens again, with this club.
struct ClubAppliedTo {
  std::optional<std::int64_t> miClubId;
};

class cowboywaitingpag final : public bankertab {
 public:
  using bankertab::bankertab;
  void Init() override;
  void OnUpdateWaitingList(const Bankers& aiData, bool aiIsInBanker);  // the dialog brings each list
  void OnLeagueClubs();                                                // their answer has come
  std::optional<std::int64_t> GetClubId() const {
    return miClubs ? miClubs->GetSelectedClubID() : std::nullopt;
  }
  void ComeBackTo(const ClubAppliedTo& aiClub) { miFirstChoice = aiClub.miClubId; }

 private:
  enum class PLAYER_CUR_STATUS {
    NoBuyIn = 1,  // isn't in the queue, and may join it
    IsWaiting,    // is in it
    IsBanker,     // or has created the room
    NoEnough,     // lacks the coins for the stake
    NoBuyOver,    // has bet in too few hands to join
  };

  void OnInitText();
  std::int64_t GetStake() const { return miGameRoom.GetMinBankChips() / 5; }  // given: to join the queue
  stage::Layout SetWaitingItemInfor(const TavorinCowBoy_pb::CowBoyQueuedBankInfo& aiEntry, bool aiIsOwn,
                                    std::size_t aiPosition) const;
  void UpdateLeagueCoin();
  PLAYER_CUR_STATUS GetStatus(bool aiIsWaiting, bool aiIsInBanker) const;
  PLAYER_CUR_STATUS judgeIfEnoughBuyIn() const;  // given: out of league rooms anybody may try
  void SetCurStatusData(PLAYER_CUR_STATUS aiStatus);

  void OnChoosePanel();
  void OnBuyOrDownBack();
  void OnApplayButton();
  void OnRefreshButton();
  void PushRefreshCoinInfo(const EventData&) { UpdateLeagueCoin(); }

  std::optional<clubpicker> miClubs;
  std::optional<std::int64_t> miFirstChoice;  // from ComeBackTo: counts while no club is chosen
  std::optional<PLAYER_CUR_STATUS> curstatus;
  int miBetTimes = 0;       // in how many hands the own user has bet
  double miLeagueCoin = 0;  // the chosen club's balance when it was last shown; in hundredths
  bool isRefresh = false;   // a tap on refresh still owes its tip
};

}  // namespace tableclient::cowboy
