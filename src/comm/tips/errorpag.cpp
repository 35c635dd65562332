// A new error takes the place of the one on show, whose callback is dropped.
#include "comm/tips/errorpag.h"

#include <utility>

#include "comm/screen/callbacks.h"
#include "gameglobal.h"
#include "hub.h"

namespace {
constexpr int Local_MostLargeLines = 3;
constexpr float Local_SmallFontSize = 32;
}  // namespace

std::string ErrorText(const ThemeTables& aiThemeTables, int aiErrCode) {
  const ThemeTables& tShared = G_Hub->GamegLobal->miThemeTables;
  for (const ThemeTables* tTables : {&aiThemeTables, &tShared}) {
    const std::string& tText = tTables->Text("ERROR_TEXT_TYPE_ENUM", aiErrCode);
    if (!tText.empty()) return tText;
  }
  return FormatText(tShared.Text("STR_ERRORNODE_UNKNOWN"), aiErrCode);
}

void errorpag::Init() {
  miPagObj = LoadLayout("ERRORNODE", Provide({{"OnCancelButton", [this] { OnCancelButton(); }}}));
  miFontSize = miPagObj.get<stage::Text>("tipstext").fontSize();
  SetCaptions(miPagObj, miThemeTables,
              {{"tipsstr", "STR_ERRORNODE_TIPSSTR"}, {"cancelstr", "STR_ERRORNODE_CANCELSTR"}});
}

void errorpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tError = aiData.as<ErrorTip>();
  if (!tError) return;
  miFunCall = tError->miFunCall;
  const std::string tMessage = ErrorText(miThemeTables, tError->miErrCode);
  auto& tText = miPagObj.get<stage::Text>("tipstext");
  tText.setFontSize(getStringLineNum(tMessage) > Local_MostLargeLines ? Local_SmallFontSize : miFontSize);
  tText.setText(tMessage);
  if (!tError->miErrBtnCode.empty()) SetText(miPagObj, "cancelstr", tError->miErrBtnCode);
}

void errorpag::OnCancelButton() {
  CloseSelf();
  if (const auto tCallback = std::exchange(miFunCall, {})) tCallback();
}
