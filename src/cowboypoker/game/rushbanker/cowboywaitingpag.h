// Who queues for a share of the bank, and the own user's button to join or leave the queue. In a league room
// he chooses the club whose league coins he stakes. It is a tab of the dormant dialog cowboyrushbankerpag.
#pragma once

#include "comm/buyin/clubpicker.h"
#include "comm/buyin/prices.h"
#include "comm/centre/openrequests.h"
#include "cowboypoker/game/rushbanker/bankertab.h"

namespace tableclient::cowboy {

// Tells the next such dialog which club was chosen: after an application for coins, or in a changed view.
struct FormerClub {
  std::optional<std::int64_t> miClubId;
};

class cowboywaitingpag final : public bankertab {
 public:
  using bankertab::bankertab;
  void Init() override;
  void SetFormerClub(const FormerClub& aiClub) { miFormerClub = aiClub.miClubId; }
  void OnUpdateWaitingList(const Bankers& aiData, bool aiIsInBanker);  // the dialog brings each list
  void OnLeagueClubs();  // the server's answer about the user's clubs has come
  // The club chosen so far; before the first list that of the former dialog.
  std::optional<std::int64_t> GetWantedClub() const { return GetClubId() ? GetClubId() : miFormerClub; }

 private:
  enum class PLAYER_CUR_STATUS {
    NoBuyIn = 1,  // given name: may join the queue
    IsWaiting,    // is in the queue, and may leave it
    IsBanker,     // holds the bank, or has created the room
    NoEnough,     // may not join: lacks the coins for the stake
    NoBuyOver,    // given name: may not join, as he has bet in too few hands
  };

  void OnInitText();
  std::int64_t GetStake() const { return miGameRoom.GetMinBankChips() / 5; }  // given: a fifth
  stage::Layout SetWaitingItemInfor(const TavorinCowBoy_pb::CowBoyQueuedBankInfo& aiEntry, bool aiIsOwn,
                                    std::size_t aiPosition) const;
  void ChooseClub(std::optional<std::int64_t> aiQueuedClub);
  std::optional<std::int64_t> GetClubId() const {
    return miClubs ? miClubs->GetSelectedClubID() : std::nullopt;
  }
  std::int64_t GetLeagueCoin() const { return BalanceOf(Purse::LeagueCoins, GetClubId()); }  // hundredths
  void UpdateLeagueCoin();
  PLAYER_CUR_STATUS GetStatus(bool aiIsWaiting, bool aiIsInBanker) const;
  PLAYER_CUR_STATUS judgeIfEnoughBuyIn() const;  // NoBuyIn or NoEnough. Given: outside leagues all may try
  void SetCurStatusData(PLAYER_CUR_STATUS aiStatus);
  bool MayJoin() const { return curstatus == PLAYER_CUR_STATUS::NoBuyIn; }

  void OnChoosePanel();
  void OnBuyOrDownBack();
  void OnApplayButton();   // to apply for league coins
  void OnRefreshButton();  // to ask for their balance anew
  void PushRefreshCoinInfo(const EventData&) { UpdateLeagueCoin(); }
  // The server has refused a request: the last one, or an earlier one, whose answer was late.
  void ResetButtonStatus(const EventData&) { canBuyIn = !IsUnsettled(Asked::Queue); }

  std::optional<clubpicker> miClubs;         // the list of the user's clubs; none outside league rooms
  std::optional<std::int64_t> miFormerClub;  // chosen in the dialog before
  std::optional<PLAYER_CUR_STATUS> curstatus;
  bool canBuyIn = true;    // given name: since the last tap a list has come, or a refusal
  int miBetTimes = 0;      // in how many hands the own user has bet
  bool isRefresh = false;  // the refresh button was tapped: a tip will tell that the answer has come
};

}  // namespace tableclient::cowboy
