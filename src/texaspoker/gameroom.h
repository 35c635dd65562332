// What only this client knows of a hold'em table, beside the server's records. An app's hold'em screens write
// and read it; the client has none of its own.
#pragma once

#include <map>
#include <utility>

#include "texaspoker/gameroominfo.h"

namespace tableclient {

class gameroom final : public gameroominfo {
 public:
  using Answer = std::shared_ptr<const google::protobuf::Message>;  // kept as it came, for its screens

  void OnNewTable() override;

  // What the own user is doing.
  void SetIsExit(bool aiIsExit) { miIsExit = aiIsExit; }
  bool GetIsExit() const { return miIsExit; }                            // leaves the room, not just the seat
  void SetOldSitDownState(int aiState) { miOldSitDownState = aiState; }  // a code of hold'em's
  int GetOldSitDownState() const { return miOldSitDownState; }  // how the user last sat down or stood up
  void SetButtonSitTime(std::int64_t aiTime) { miButtonSitTime = aiTime; }  // pressed to sit down; 0: never
  std::int64_t GetButtonSitTime() const { return miButtonSitTime; }
  void SetIsSitDownBuy(bool aiIsSitDownBuy) { miIsSitDownBuy = aiIsSitDownBuy; }
  bool GetIsSitDownBuy() const { return miIsSitDownBuy; }  // buys in to sit down, not to go on
  void SetBuywayPag(const std::string& aiPagName) override { miBuywayPag = aiPagName; }
  const std::string& GetBuywayPag() const { return miBuywayPag; }  // the buy-in dialog that was opened last
  void SetIsOpenOtherInfoPag(bool aiIsOpen) { miIsOpenOtherInfoPag = aiIsOpen; }
  bool GetIsOpenOtherInfoPag() const { return miIsOpenOtherInfoPag; }  // another player's card is to open
  void SetDefaultInsurance(int aiIsOn) { miInsuranceOffonSetting = aiIsOn; }
  bool GetDefaultInsurance() const { return miInsuranceOffonSetting > 0; }
  // A fold whose effect is still being shown; it goes out at once when the app leaves the screen.
  void SetDelayFoldData(std::optional<DelayFold> aiFold) override { miDelayFoldData = aiFold; }
  std::optional<DelayFold> GetDelayFoldData() const override { return miDelayFoldData; }

  // The server's answers for the records and the statistics.
  void SetGetBillInfoByRoom(Answer aiBill) { miGetBillInfoByRoom = std::move(aiBill); }
  const Answer& GetGetBillInfoByRoom() const { return miGetBillInfoByRoom; }
  void SetGetStandbyInfos(Answer aiStandbys) { miGetStandbyInfos = std::move(aiStandbys); }
  const Answer& GetGetStandbyInfos() const { return miGetStandbyInfos; }
  void SetOldGameHandId(std::int64_t aiHandId) { miOldGameHandId = aiHandId; }
  std::int64_t GetOldGameHandId() const { return miOldGameHandId; }  // when the standings last opened

  // The creator paused the room, as its base info says. Hold'em's countdowns are to leave that time out.
  void AddPauseDataList(const BaseInfo& aiBaseInfo) {
    if (aiBaseInfo.bgamepause() > 0) AddPause(aiBaseInfo.lgamepausetime());
  }

  // How likely each player wins an all-in; the second value tells whether nobody's odds are better.
  std::pair<double, bool> GetWinOddsforUuid(std::int64_t aiUuid) const;
  void EmptyWinOddsDataList() override { miWinOddsDataList.clear(); }
  std::map<std::int64_t, double> miWinOddsDataList;  // by user; a shell's protocol centre writes it

  // Club managers whose voiceprint is checked.
  void SetOpneVoiceClubMembers(std::vector<std::int64_t> aiUuids) {
    miOpenVoiceClubMembers = std::move(aiUuids);
  }
  bool IsOpneVoiceClubMember(std::int64_t aiUuid) const;

  // The sit-and-go.
  void SetSNGIsSngDead(bool aiIsDead) { miSngDead = aiIsDead; }
  bool GetSNGIsSngDead() const { return miSngDead; }  // the own user is out already

  // The tournament. CurTable: the one there that is on the screen. SelfTable: where the own user plays.
  void SetMTTGameRoomId(std::int64_t aiMTTGameRoomId) { miMTTGameRoomId = aiMTTGameRoomId; }
  std::int64_t GetMTTGameRoomId() const { return miMTTGameRoomId; }
  void SetMTTCurTableIndex(int aiIndex) { miCurTableIndex = aiIndex; }
  int GetMTTCurTableIndex() const { return miCurTableIndex; }
  void SetMTTSelfTableIndex(int aiIndex) { miSelfRealTableIndex = aiIndex; }
  // Given: what a screen has noted. It hides gameroominfo::GetMTTSelfTableIndex(), the server's word.
  int GetMTTSelfTableIndex() const { return miSelfRealTableIndex; }
  void SetMTTGameBillInfo(Answer aiBill) { miMTTGameBillInfo = std::move(aiBill); }
  const Answer& GetMTTGameBillInfo() const { return miMTTGameBillInfo; }
  void SetMTTSetting(bool aiIsReentry) { miMttSetting = aiIsReentry; }
  bool GetMTTSetting() const { return miMttSetting; }  // re-enters by itself
  // Each of these is false while an all-in plays, and holds something back until that is over.
  void SetMTTIsAllinOver(bool aiIsOver) { miMttIsAllinOver = aiIsOver; }
  bool GetMTTIsAllinOver() const { return miMttIsAllinOver; }                // the offer to re-enter
  void SetMTTIsAllinOverForRank(bool aiIsOver, std::optional<int> aiRank) {  // the final rank
    miMttIsAllinOverForRank = {aiIsOver, aiRank};
  }
  std::pair<bool, std::optional<int>> GetMTTIsAllinOverForRank() const { return miMttIsAllinOverForRank; }
  void SetMTTIsAllinOverForNoDesk(bool aiIsOver) { miMttIsAllinOverForNoDesk = aiIsOver; }
  bool GetMTTIsAllinOverForNoDesk() const { return miMttIsAllinOverForNoDesk; }  // news of a closed table
  void SetMTTIsAllinOverForChangeDesk(bool aiIsOver) { miMttIsAllinOverForChangeDesk = aiIsOver; }
  bool GetMTTIsAllinOverForChangeDesk() const { return miMttIsAllinOverForChangeDesk; }  // a change of table
  // The own user is on the way to another table, with what the tip says of it.
  void SetMTTIsMoveTable(bool aiIsMove, std::optional<std::string> aiTipsText) {
    miMttIsMoveTable = {aiIsMove, std::move(aiTipsText)};
  }
  const std::pair<bool, std::optional<std::string>>& GetMTTIsMoveTable() const { return miMttIsMoveTable; }
  void AddMTTStandupList(const Seat& aiSeat) { miMttStandUpList.push_back(aiSeat); }  // who stood up
  void EmptyMTTStandupList() { miMttStandUpList.clear(); }
  const std::vector<Seat>& GetMTTStandupList() const { return miMttStandUpList; }
  // Messages that wait until the table may follow them.
  struct DelayedMessage {
    int miMessageType = 0;  // TavorinCmd_pb.Cmd
    Answer miMessageData;
  };
  void AddMttDelayDispatch(DelayedMessage aiMessage) { miMttDelayDispatch.push_back(std::move(aiMessage)); }
  void EmptyMttDelayDispatch() { miMttDelayDispatch.clear(); }
  const std::vector<DelayedMessage>& GetMttDelayDispatch() const { return miMttDelayDispatch; }

  // Wild insurance: a bet on the flop.
  struct WildInsurance {
    Tavorin_pb::FlopLottoGameInfo mistFlopLottoGameInfo;
    std::int64_t miBuyinClubId = 0;  // the club that the own user pays through
    int miIsChoosePanel = 0;         // not 0: with league coins
    int miChooseBetgearIndex = 1;    // counted from 1
  };
  struct WildInsuranceResult {
    std::int64_t miBetNum = 0;
    std::int64_t miWinNum = 0;
    std::int64_t miHandId = 0;
  };
  // Two things, in spite of their names: the room has wild insurance; its dialog is to pop up.
  void SetOpneWildInsurance(int aiIsOn) { miIsOpneWildInsurance = aiIsOn; }
  int IsOpneWildInsurance() const { return miIsOpneWildInsurance; }
  void SetIsOpenWildInsurance(bool aiIsOpen) { miIsOpenWildInsurance = aiIsOpen; }
  bool GetIsOpenWildInsurance() const { return miIsOpenWildInsurance; }
  WildInsurance& GetWildInsuranceData() { return miWildInsuranceData; }
  // Given: for wild insurance alone. It hides gameroominfo::IsLeagueCurrencyPattern(), the room's answer.
  int IsLeagueCurrencyPattern() const {
    return miWildInsuranceData.mistFlopLottoGameInfo.benableleaguecredit();
  }
  void SetWildInsuranceResults(const WildInsuranceResult& aiResults) { miWildInsuranceResults = aiResults; }
  const WildInsuranceResult& GetWildInsuranceResults() const { return miWildInsuranceResults; }

  void SetPrayGodDiamond(int aiAmount) { prayGodDiamond = aiAmount; }  // kept for hold'em's prayer screen
  int GetPrayGodDiamond() const { return prayGodDiamond; }
  void SetPrayGodDiamondID(std::int64_t aiId) { prayGodDiamondID = aiId; }
  std::int64_t GetPrayGodDiamondID() const { return prayGodDiamondID; }

  // Given, though not about the table: the app's official domains, for hold'em's screens.
  static std::vector<std::string> GetOfficialDomains();
  static std::vector<std::string> splitString(std::string_view aiText);  // at every ";", without empty parts

 private:
  bool miIsExit = false;
  int miOldSitDownState = -1;
  std::int64_t miButtonSitTime = 0;
  bool miIsSitDownBuy = false;
  std::string miBuywayPag = "buypag";
  bool miIsOpenOtherInfoPag = false;
  int miInsuranceOffonSetting = 0;
  std::optional<DelayFold> miDelayFoldData;
  Answer miGetBillInfoByRoom;
  Answer miGetStandbyInfos;
  std::int64_t miOldGameHandId = -1;
  std::vector<std::int64_t> miOpenVoiceClubMembers;
  bool miSngDead = false;

  std::int64_t miMTTGameRoomId = 0;
  int miCurTableIndex = 0;
  int miSelfRealTableIndex = 0;
  Answer miMTTGameBillInfo;
  bool miMttSetting = false;
  bool miMttIsAllinOver = true;
  std::pair<bool, std::optional<int>> miMttIsAllinOverForRank = {true, {}};
  bool miMttIsAllinOverForNoDesk = true;
  bool miMttIsAllinOverForChangeDesk = true;
  std::pair<bool, std::optional<std::string>> miMttIsMoveTable = {false, {}};
  std::vector<Seat> miMttStandUpList;
  std::vector<DelayedMessage> miMttDelayDispatch;

  int miIsOpneWildInsurance = 0;
  bool miIsOpenWildInsurance = false;
  WildInsurance miWildInsuranceData;
  WildInsuranceResult miWildInsuranceResults;
  int prayGodDiamond = 0;
  std::int64_t prayGodDiamondID = 0;
};

}  // namespace tableclient
