// The editor sends and closes; the card and the seats hear of the new notes from the server's answer.
#include "comm/infocard/commoninputpag.h"

#include "comm/infocard/infocardpag.h"
#include "gameglobal.h"
#include "host/record.h"
#include "hub.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/textfield.h"

namespace {
constexpr stage::Color Local_PlaceholderColor{148, 151, 154};

// Unless the host counts, everything beyond ASCII is two wide.
int GetTextLength(const std::string& aiText) {
  if (aiText.empty()) return 0;
  if (const auto tWidth = CClientPlatform::sharedClientPlatform().GetRemarksStrLength(aiText, 0))
    return *tWidth;
  int tWidth = 0;
  for (std::string_view tRest = aiText; !tRest.empty();) tWidth += stage::takeCharacter(tRest) < 0x80 ? 1 : 2;
  return tWidth;
}
}  // namespace

void commoninputpag::Init() {
  miPagObj = LoadLayout("COMMONINPUTNODE");
  SetCaptions(miPagObj, miThemeTables,
              {{"remarkstr", "STR_COMMONINPUTNODE_NEW_REMARKSTR"},
               {"tagstr", "STR_COMMONINPUTNODE_NEW_TAGSTR"},
               {"canceltext", "STR_COMMONINPUTNODE_NEW_CANCELTEXT"},
               {"savetext", "STR_COMMONINPUTNODE_NEW_SAVETEXT"}});
  Bind(miAlias, "remark", "STR_COMMONINPUTNODE_PLACEHODER_REMARK_TEXT");
  Bind(miTag, "tag", "STR_COMMONINPUTNODE_PLACEHODER_TAG_TEXT");
  OnClick(miPagObj, "cancelbutton", [this] { OnCancelButton(); });
  OnClick(miPagObj, "savebutton", [this] { OnSaveButton(); });
  miGameDesk.Listen(GAME_MSG_DELAY_OPEN_IME_MSG, this, &commoninputpag::OnDelayOpenIME);
}

void commoninputpag::Bind(Note& aiNote, const std::string& aiName, std::string_view aiPlaceholder) {
  aiNote.miCounter = &miPagObj.get<stage::Text>(aiName + "numtext");
  aiNote.miEditBox = &miPagObj.get<stage::TextField>(aiName + "textfield");
  aiNote.miEditBox->setBackground(miThemeTables.Text("EDITBOX_BG_IMAGE"));
  aiNote.miEditBox->setPlaceholder(miThemeTables.Text(aiPlaceholder), Local_PlaceholderColor);
  aiNote.miEditBox->onChange([this, &aiNote](stage::TextField&) {
    aiNote.miIsEdited = true;
    Refresh();
  });
}

void commoninputpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tGiven = aiData.as<RemarkInput>();
  const RemarkInput tInput = tGiven && tGiven->uuid != 0 ? *tGiven : RemarkInput{};
  miOtherUuid = tInput.uuid;
  miIsNormal = tInput.miIsNormal;
  for (const auto& [tNote, tText] : {std::pair{&miAlias, tInput.miAliasText}, {&miTag, tInput.miText}}) {
    tNote->miEditBox->setText(tText);
    tNote->miOpeningText = tNote->miEditBox->text();
    tNote->miIsEdited = false;
  }
  Refresh();
  // The keyboard needs the box in the picture, where it is not yet.
  if (miOtherUuid != 0) miEventMgr.NextDispatch({miGameDesk.GameEvent(GAME_MSG_DELAY_OPEN_IME_MSG)});
}

void commoninputpag::OnDelayOpenIME(const EventData&) { miAlias.miEditBox->open(); }

void commoninputpag::Refresh() {
  bool tCanSave = !miIsNormal;
  for (const Note* tNote : {&miAlias, &miTag}) {
    const std::string& tText = tNote->miEditBox->text();
    tNote->miCounter->setText(fmt::format("( {}/{} )", GetTextLength(tText), tNote->miLimit));
    tCanSave = tCanSave || tText != tNote->miOpeningText;
  }
  tCanSave = tCanSave && miOtherUuid != 0;
  miPagObj.get<stage::Button>("savebutton").setEnabled(tCanSave);
  miPagObj.get("savetext").setColor(ControlColor(tCanSave));
}

void commoninputpag::OnSaveButton() {
  const std::string& tTag = miTag.miEditBox->text();
  std::string tAlias = miAlias.miEditBox->text();
  // The box of a player without an alias opens with their name. Untouched, that is none, however long it is.
  if (miTag.miIsEdited && !miAlias.miIsEdited &&
      tAlias == RecordText(G_Hub->GamegLobal->GetUserBaseInfoByUuid(miOtherUuid), "name")) {
    tAlias.clear();
  }
  if (GetTextLength(tTag) > miTag.miLimit || GetTextLength(tAlias) > miAlias.miLimit) {
    return NextPopupPag(miGameDesk.PagName("weaktipspag"),
                        WeakTips{miThemeTables.Text("STR_TEXT_REMARK_TIPS"),
                                 miThemeTables.Text("USER_STATE_IMAGE", "WEAK_TIPS_WARNING_ICON")});
  }
  TavorinHttpUser_pb::CSRemarkUserNickName tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_remarkuuid(miOtherUuid);
  tRequest.set_sremarcontent(tTag);
  tRequest.set_lgameroomid(miGameRoom.GetGameRoomId());
  tRequest.set_salias(tAlias);
  SendHttpPacket(TavorinCmd_pb::Cmd_CSRemarkUserNickName, tRequest);
  NotifyClose();
  CloseSelf();
}

void commoninputpag::OnCancelButton() {
  CloseSelf();
  NotifyClose();
}

void commoninputpag::NotifyClose() {
  miPagObj.get<stage::Button>("savebutton").setEnabled(false);  // one opening sends once
  miEventMgr.Dispatch({miGameDesk.GameEvent(GAME_MSG_NOTIFY_CLOSE_INPUT_MSG), {}, ChangedUser{miOtherUuid}});
}

void commoninputpag::OnClose() {
  tablepag::OnClose();
  if (miTerms.miUnsavedTagEvent) {
    miEventMgr.Dispatch({*miTerms.miUnsavedTagEvent, {}, InputText{miTag.miEditBox->text()}});
  }
}
