// Who queues to be a banker, and the own user's button to join the queue or to leave it. In a league room he
// chooses the club whose league coins he stakes. It is a tab of the dormant dialog cowboyrushbankerpag.
#pragma once

#include "comm/buyin/clubpicker.h"
#include "cowboypoker/game/rushbanker/bankertab.h"

namespace tableclient::cowboy {

// Upright, the dialog closes for an application for league coins, then opens again with this club chosen.
struct ClubAppliedTo {
  std::optional<std::int64_t> miClubId;
};

class cowboywaitingpag final : public bankertab {
 public:
  using bankertab::bankertab;
  void Init() override;
  void OnUpdateWaitingList(const Bankers& aiData, bool aiIsInBanker);  // the dialog brings each list
  void OnLeagueClubs();  // the server's answer about the user's clubs has come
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
  std::int64_t GetStake() const { return miGameRoom.GetMinBankChips() / 5; }  // given: a fifth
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
  std::optional<std::int64_t> miFirstChoice;  // the club of ComeBackTo: chosen when the next list comes
  std::optional<PLAYER_CUR_STATUS> curstatus;
  int miBetTimes = 0;       // in how many hands the own user has bet
  double miLeagueCoin = 0;  // the chosen club's balance when it was last shown; in hundredths
  bool isRefresh = false;   // the refresh button was tapped: a tip will tell that the answer has come
};

}  // namespace tableclient::cowboy
