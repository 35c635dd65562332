/*
 * Turns an error code into a text and shows it until the player taps. Init keeps the layout's font
 * size, because Show may shrink the text and must be able to restore it. GetWayOut and IsFarewell
 * read from the ErrorTip what the tap will do, and OnCancelButton carries it out.
 */
#include "comm/tips/errorpag.h"

#include "comm/requests/roomrequests.h"
#include "hub.h"

namespace tableclient {

constexpr int Local_MostLargeLines = 3;
constexpr float Local_SmallFontSize = 32;

std::string ErrorText(const ThemeTables& aiThemeTables, int aiErrCode) {
  const std::string& tText = aiThemeTables.Text("ERROR_TEXT_TYPE_ENUM", aiErrCode);
  // An entry with an empty text is treated like an unknown code.
  return tText.empty() ? FormatText(aiThemeTables.Text("STR_ERRORNODE_UNKNOWN"), aiErrCode) : tText;
}

void errorpag::Init() {
  miPagObj = LoadLayout("ERRORNODE", Provide({{"OnCancelButton", [this] { OnCancelButton(); }}}));
  miFontSize = miPagObj.get<stage::Text>("tipstext").fontSize();
  SetText(miPagObj, "tipsstr", miThemeTables.Text("STR_ERRORNODE_TIPSSTR"));
}

void errorpag::Show(const EventData& aiData) {
  const auto* tError = aiData.as<ErrorTip>();
  if (!tError) return;
  const std::string tMessage = ErrorText(miThemeTables, tError->miErrCode);
  auto& tText = miPagObj.get<stage::Text>("tipstext");
  // Set at every showing, or a long text would leave the next one small: three lines keep the
  // layout's size, four get 32.
  tText.setFontSize(getStringLineNum(tMessage) > Local_MostLargeLines ? Local_SmallFontSize : miFontSize);
  tText.setText(tMessage);
  const std::string& tOwnCaption = tError->miErrBtnCode;
  SetText(miPagObj, "cancelstr",
          tOwnCaption.empty() ? miThemeTables.Text("STR_ERRORNODE_CANCELSTR") : tOwnCaption);
}

std::function<void()> errorpag::GetWayOut(const EventData& aiData) const {
  const auto* tError = aiData.as<ErrorTip>();
  return tError ? tError->miFunCall : nullptr;
}

bool errorpag::IsFarewell(const EventData& aiData) const {
  const auto* tError = aiData.as<ErrorTip>();
  return tError && tError->miIsFarewell;
}

void errorpag::OnCancelButton() {
  Answer();  // closes the error, and brings back an unread message
  IsFarewellShown() ? CloseTable(miGameRoom.GetGameRoomId()) : FollowWayOut();
}

}  // namespace tableclient
