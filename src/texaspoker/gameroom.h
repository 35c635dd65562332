// What only this client knows of a hold'em table, beside the server's records. An app's hold'em screens write
// and read it; the client has none of its own. What a value means stands at its getter.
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
  bool GetIsExit() const { return miIsExit; }  // leaves the room, not just the seat
  void SetOldSitDownState(int aiState) { miOldSitDownState = aiState; }
  int GetOldSitDownState() const { return miOldSitDownState; }  // how he last sat down or stood up; -1: never
  void SetButtonSitTime(std::int64_t aiTime) { miButtonSitTime = aiTime; }
  std::int64_t GetButtonSitTime() const { return miButtonSitTime; }  // last pressed to sit down; 0: never
  void SetIsSitDownBuy(bool aiIsSitDownBuy) { miIsSitDownBuy = aiIsSitDownBuy; }
  bool GetIsSitDownBuy() const { return miIsSitDownBuy; }  // buys in to sit down, not to go on
  void SetBuywayPag(const std::string& aiPagName) override { miBuywayPag = aiPagName; }
  const std::string& GetBuywayPag() const { return miBuywayPag; }  // the buy-in dialog that was opened last
  void SetIsOpenOtherInfoPag(bool aiIsOpen) { miIsOpenOtherInfoPag = aiIsOpen; }
  bool GetIsOpenOtherInfoPag() const { return miIsOpenOtherInfoPag; }  // another player's card is to open
  void SetDefaultInsurance(int aiIsOn) { miInsuranceOffonSetting = aiIsOn; }
  bool GetDefaultInsurance() const { return miInsuranceOffonSetting > 0; }  // insures himself by default
  void SetDelayFoldData(std::optional<DelayFold> aiFold) override { miDelayFoldData = aiFold; }
  // A fold that is still being shown, and not sent yet. It goes out at once when the app leaves the screen.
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
  void SetOpneVoiceClubMembers(std::vector<std::int64_t> aiIds) { miOpenVoiceClubMembers = std::move(aiIds); }
  bool IsOpneVoiceClubMember(std::int64_t aiUuid) const;

  // The sit-and-go.
  void SetSNGIsSngDead(bool aiIsDead) { miSngDead = aiIsDead; }
  bool GetSNGIsSngDead() const { return miSngDead; }  // the own user is out already

  // The tournament, and its tables.
  void SetMTTGameRoomId(std::int64_t aiMTTGameRoomId) { miMTTGameRoomId = aiMTTGameRoomId; }
  std::int64_t GetMTTGameRoomId() const { return miMTTGameRoomId; }  // the tournament's, not the table's
  void SetMTTCurTableIndex(int aiIndex) { miCurTableIndex = aiIndex; }
  int GetMTTCurTableIndex() const { return miCurTableIndex; }  // the table on the screen
  void SetMTTSelfTableIndex(int aiIndex) { miSelfRealTableIndex = aiIndex; }
  // The own user's table, as a screen has noted it. Given: it hides the base's, which is the server's word.
  int GetMTTSelfTableIndex() const { return miSelfRealTableIndex; }
  void SetMTTGameBillInfo(Answer aiBill) { miMTTGameBillInfo = std::move(aiBill); }
  const Answer& GetMTTGameBillInfo() const { return miMTTGameBillInfo; }
  void SetMTTSetting(bool aiIsReentry) { miMttSetting = aiIsReentry; }
  bool GetMTTSetting() const { return miMttSetting; }  // re-enters by itself
  void SetMTTIsMoveTable(bool aiIsMove, std::optional<std::string> aiTipsText) {
    miMttIsMoveTable = {aiIsMove, std::move(aiTipsText)};
  }
  // Whether the own user is on the way to another table, and what the tip says of that.
  const std::pair<bool, std::optional<std::string>>& GetMTTIsMoveTable() const { return miMttIsMoveTable; }
  void AddMTTStandupList(const Seat& aiSeat) { miMttStandUpList.push_back(aiSeat); }
  void EmptyMTTStandupList() { miMttStandUpList.clear(); }
  const std::vector<Seat>& GetMTTStandupList() const { return miMttStandUpList; }  // who stood up
  struct DelayedMessage {
    int miMessageType = 0;  // TavorinCmd_pb.Cmd
    Answer miMessageData;
  };
  void AddMttDelayDispatch(DelayedMessage aiMessage) { miMttDelayDispatch.push_back(std::move(aiMessage)); }
  void EmptyMttDelayDispatch() { miMttDelayDispatch.clear(); }
  // The server's messages that wait until the table may follow them.
  const std::vector<DelayedMessage>& GetMttDelayDispatch() const { return miMttDelayDispatch; }

  // The tournament's all-ins. While one plays, each flag is false, and holds back what its getter names.
  void SetMTTIsAllinOver(bool aiIsOver) { miMttIsAllinOver = aiIsOver; }
  bool GetMTTIsAllinOver() const { return miMttIsAllinOver; }  // the offer to re-enter
  void SetMTTIsAllinOverForNoDesk(bool aiIsOver) { miMttIsAllinOverForNoDesk = aiIsOver; }
  bool GetMTTIsAllinOverForNoDesk() const { return miMttIsAllinOverForNoDesk; }  // that the table has closed
  void SetMTTIsAllinOverForChangeDesk(bool aiIsOver) { miMttIsAllinOverForChangeDesk = aiIsOver; }
  bool GetMTTIsAllinOverForChangeDesk() const { return miMttIsAllinOverForChangeDesk; }  // a change of table
  void SetMTTIsAllinOverForRank(bool aiIsOver, std::optional<int> aiRank) {
    miMttIsAllinOverForRank = {aiIsOver, aiRank};
  }
  // The final rank, which is the second value.
  std::pair<bool, std::optional<int>> GetMTTIsAllinOverForRank() const { return miMttIsAllinOverForRank; }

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
  void SetOpneWildInsurance(int aiIsOn) { miIsOpneWildInsurance = aiIsOn; }
  int IsOpneWildInsurance() const { return miIsOpneWildInsurance; }  // not 0: the room has it
  void SetIsOpenWildInsurance(bool aiIsOpen) { miIsOpenWildInsurance = aiIsOpen; }
  bool GetIsOpenWildInsurance() const { return miIsOpenWildInsurance; }  // its dialog is to pop up
  WildInsurance& GetWildInsuranceData() { return miWildInsuranceData; }
  // Given: for wild insurance alone. It hides gameroominfo::IsLeagueCurrencyPattern(), the room's answer.
  int IsLeagueCurrencyPattern() const {
    return miWildInsuranceData.mistFlopLottoGameInfo.benableleaguecredit();
  }
  void SetWildInsuranceResults(const WildInsuranceResult& aiResults) { miWildInsuranceResults = aiResults; }
  const WildInsuranceResult& GetWildInsuranceResults() const { return miWildInsuranceResults; }

  void SetPrayGodDiamond(int aiAmount) { prayGodDiamond = aiAmount; }
  int GetPrayGodDiamond() const { return prayGodDiamond; }  // for hold'em's prayer screen, as the id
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
  std::pair<bool, std::optional<std::string>> miMttIsMoveTable = {false, {}};
  std::vector<Seat> miMttStandUpList;
  std::vector<DelayedMessage> miMttDelayDispatch;
  bool miMttIsAllinOver = true;
  bool miMttIsAllinOverForNoDesk = true;
  bool miMttIsAllinOverForChangeDesk = true;
  std::pair<bool, std::optional<int>> miMttIsAllinOverForRank = {true, {}};

  int miIsOpneWildInsurance = 0;
  bool miIsOpenWildInsurance = false;
  WildInsurance miWildInsuranceData;
  WildInsuranceResult miWildInsuranceResults;
  int prayGodDiamond = 0;
  std::int64_t prayGodDiamondID = 0;
};

}  // namespace tableclient
