// Until the server's record comes, the card shows what the live standings or the own seat tell, else dashes.
#include "comm/infocard/otherinfoselfpag.h"

#include "host/record.h"
#include "hub.h"

namespace tableclient {

constexpr int Local_FromStandings = 1;  // as UserCard's miType: the card was opened from there

void otherinfoselfpag::Init() {
  CreateLayout("OTHERINFONODE_SELF", miTerms.miOwnHoldTime);  // of a press that copies the ID
  SetCaptions(miPagObj, miThemeTables, {{"repeatbutton", "STR_OTHERINFONODE_NEW_VOICETEXT"}});
  GetRootNode()->addChild(GetCreateBackButton());
}

void otherinfoselfpag::OnInitNoDataUI(const UserCard& aiCard) {
  if (aiCard.miType == Local_FromStandings && aiCard.miUserInfo) {
    OnUpdataDataInfo(aiCard.miUserInfo->strnick(), aiCard.miUserInfo->igender());
  } else if (miGameRoom.GetStateStandby(uuid)) {
    OnUpdataDataInfo(miGameRoom.GetNameByUuid(uuid), miGameRoom.GetGenderByUuid(uuid));
  } else {
    ShowUnknown();
  }
}

void otherinfoselfpag::OnUpdataDataInfo(std::string_view aiName, int aiGender) {
  SetName(aiName);
  SetGender(aiGender);
  // Given: unlike in ShowBaseInfo the host is asked anew, and an ID that it doesn't know stays empty.
  SetShowId(RecordText(Host().GetUserBaseInfoData(uuid), "sShowId"));
  SetText(miPagObj, "diamondtext", G_Hub->GamegLobal->GetDiamond());
  SetText(miPagObj, "cointext", G_Hub->GamegLobal->GetCoin());
  EnableButton(miPagObj.get<stage::Button>("repeatbutton"), Host().IsHaveRecord(uuid));
}

void otherinfoselfpag::ShowUnknown() {
  SetName(Local_Unknown);
  SetGender(std::nullopt);
  for (const char* tBalance : {"diamondtext", "cointext"}) SetText(miPagObj, tBalance, Local_Unknown);
  EnableButton(miPagObj.get<stage::Button>("repeatbutton"), false);
}

}  // namespace tableclient
