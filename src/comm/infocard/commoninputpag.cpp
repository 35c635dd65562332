// The editor sends and closes; the card and the seats hear of the new notes from the server's answer.
#include "comm/infocard/commoninputpag.h"

#include "comm/infocard/infocardpag.h"
#include "comm/requests/userrequests.h"
#include "host/record.h"
#include "hub.h"

namespace tableclient {
namespace {
constexpr stage::Color GRAY_PLACEHODEL_COLOR{148, 151, 154};

// A character is known by its first byte, and everything beyond ASCII is two wide.
int GetStringLength(std::string_view aiText) {
  int tWidth = 0;
  for (const unsigned char tByte : aiText) {
    if (tByte >= 1 && tByte <= 127) tWidth += 1;
    if (tByte >= 192 && tByte <= 247) tWidth += 2;
  }
  return tWidth;
}

int GetTextLength(const std::string& aiText) {
  if (aiText.empty()) return 0;
  return Host().GetRemarksStrLength(aiText, 0).value_or(GetStringLength(aiText));  // 0: the only type
}
}  // namespace

void commoninputpag::Init() {
  miPagObj = LoadLayout("COMMONINPUTNODE", Provide({{"OnCancelButton", [this] { OnCancelButton(); }},
                                                    {"OnSaveButton", [this] { OnSaveButton(); }}}));
  SetCaptions(miPagObj, miThemeTables,
              {{"remarkstr", "STR_COMMONINPUTNODE_NEW_REMARKSTR"},
               {"tagstr", "STR_COMMONINPUTNODE_NEW_TAGSTR"},
               {"canceltext", "STR_COMMONINPUTNODE_NEW_CANCELTEXT"},
               {"savetext", "STR_COMMONINPUTNODE_NEW_SAVETEXT"}});
  // In the layout "remark" is the alias; in the host's record and in the request it is the tag.
  Bind(miAlias, "remark", "STR_COMMONINPUTNODE_PLACEHODER_REMARK_TEXT");
  Bind(miTag, "tag", "STR_COMMONINPUTNODE_PLACEHODER_TAG_TEXT");
  miEventMgr.Listen(GAME_MSG_DELAY_OPEN_IME_MSG, this, &commoninputpag::OnDelayOpenIME);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, this, &commoninputpag::OnRemarkChanged);
  miEventMgr.Listen(GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, this, &commoninputpag::OnRemarkChanged);
}

void commoninputpag::Bind(Note& aiNote, const std::string& aiName, std::string_view aiPlaceholder) {
  aiNote.miCounter = &miPagObj.get<stage::Text>(aiName + "numtext");
  aiNote.miEditBox = &miPagObj.get<stage::TextField>(aiName + "textfield");
  aiNote.miEditBox->setBackground(miThemeTables.Text("EDITBOX_BG_IMAGE"));
  aiNote.miEditBox->setPlaceholder(miThemeTables.Text(aiPlaceholder), GRAY_PLACEHODEL_COLOR);
  aiNote.miEditBox->onChange([this, &aiNote](stage::TextField&) {
    aiNote.OnEdit();
    UpdateSaveButton();
  });
}

void commoninputpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tGiven = aiData.as<RemarkInput>();
  const RemarkInput tInput = tGiven ? *tGiven : RemarkInput{};
  miOtherUuid = tInput.uuid;
  isOpenNormal = tInput.miIsNormal;
  if (miOtherUuid != 0) InitEditBoxUI(tInput);
  UpdateSaveButton();
}

void commoninputpag::InitEditBoxUI(const RemarkInput& aiInput) {
  // For a player without an alias, his card hands over his name as the alias.
  miAlias.Fill(aiInput.miAliasText == Name() ? "" : aiInput.miAliasText, Name());
  miTag.Fill(aiInput.miText);
  // The keyboard opens in the next frame: it needs a box that is on the screen, and this one isn't yet.
  miEventMgr.NextDispatch({GAME_MSG_DELAY_OPEN_IME_MSG});
}

void commoninputpag::Note::Fill(std::string aiKept, const std::string& aiName) {
  miKept = std::move(aiKept);
  miEditCount = 0;
  miIsEdited = false;
  miEditBox->setText(miKept.empty() ? aiName : miKept);
  miOpeningText = miEditBox->text();
  ShowLength();
}

void commoninputpag::Note::OnEdit() {
  // Given: a text that is changed back still counts as edited, except by the third edit. No reason is known.
  const bool tMayUndo = ++miEditCount == 3;
  if (HasNewText() || tMayUndo) miIsEdited = HasNewText();
  ShowLength();
}

void commoninputpag::Note::ShowLength() const {
  miCounter->setText(fmt::format("( {}/{} )", GetTextLength(miEditBox->text()), miLimit));
}

// The notes have changed elsewhere. What the player is writing here stays.
void commoninputpag::OnRemarkChanged(const ChangedUser& aiUser) {
  if (aiUser.miUuid != miOtherUuid || miOtherUuid == 0) return;
  const UserNotes tNotes = GetNotes(miOtherUuid);
  if (!miAlias.HasNewText()) miAlias.Fill(tNotes.miAlias, Name());
  if (!miTag.HasNewText()) miTag.Fill(tNotes.miTag);
  UpdateSaveButton();
}

std::string commoninputpag::Name() const {
  return RecordText(G_Hub->GamegLobal->GetUserBaseInfoByUuid(miOtherUuid), "name");
}

void commoninputpag::OnDelayOpenIME(const EventData&) {
  // Given so: on Android the tag's box opens as well, and at once makes way for the alias's.
  if (Host().GetPlatform() == CClientPlatform::Platform::Android) miTag.miEditBox->open();
  miAlias.miEditBox->open();
}

void commoninputpag::UpdateSaveButton() {
  const bool tCanSave = miOtherUuid != 0 && (!isOpenNormal || miAlias.HasNewText() || miTag.HasNewText());
  miPagObj.get<stage::Button>("savebutton").setEnabled(tCanSave);
  miPagObj.get("savetext").setColor(ControlColor(tCanSave));
}

void commoninputpag::OnSaveButton() {
  const std::string &tTag = miTag.GetTextToSave(), &tAlias = miAlias.GetTextToSave();
  if (GetTextLength(tTag) > miTag.miLimit || GetTextLength(tAlias) > miAlias.miLimit)
    return miGameDesk.ShowWeakTips("WEAK_TIPS_WARNING_ICON", miThemeTables.Text("STR_TEXT_REMARK_TIPS"));
  SendNotes(miGameRoom, miOtherUuid, {tAlias, tTag});
  NotifyClose();  // given: here the card closes before the editor, after Cancel the editor before the card
  CloseSelf();
}

void commoninputpag::OnCancelButton() {
  CloseSelf();
  NotifyClose();
}

void commoninputpag::NotifyClose() {
  miEventMgr.Dispatch({GAME_MSG_NOTIFY_CLOSE_INPUT_MSG, {}, ChangedUser{miOtherUuid}});
}

void commoninputpag::OnClose() {
  tablepag::OnClose();
  if (miTerms.miUnsavedTagEvent) {  // dormant: nobody hears it
    miEventMgr.Dispatch({*miTerms.miUnsavedTagEvent, {}, InputText{miTag.miEditBox->text()}});
  }
}

}  // namespace tableclient
