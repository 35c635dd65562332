// A new question takes the place of the one on show, whose action is dropped.
#include "comm/tips/commontippag.h"

#include <utility>

#include "comm/screen/callbacks.h"

void commontippag::Init() {
  miPagObj = LoadLayout("COMMONTIPNODE", Provide({{"OnCancelButton", [this] { OnCancelButton(); }},
                                                  {"OnOkButton", [this] { OnOkButton(); }},
                                                  {"OnOk01Button", [this] { OnOkButton(); }}}));
  SetCaptions(miPagObj, miThemeTables,
              {{"tipstext", "STR_DISMISSTIPSPAG_TIPSTEXT"},
               {"canceltext", "STR_CANCELBUTTON_STR"},
               {"oktext", "STR_OKBUTTON_STR"},
               {"ok1text", "STR_OKBUTTON_STR"}});
}

void commontippag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tGiven = aiData.as<Question>();
  const Question tQuestion = tGiven ? *tGiven : Question{0, {}};
  if (tQuestion.aiBtnNum == 1 || tQuestion.aiBtnNum == 2) {
    miPagObj.get("onenode").setVisible(tQuestion.aiBtnNum == 1);
    miPagObj.get("twonode").setVisible(tQuestion.aiBtnNum == 2);
  }
  if (!tQuestion.aiText.empty()) SetText(miPagObj, "tipstext", tQuestion.aiText);
  miFunCall = tQuestion.aiFunc;
  miFromPag = tQuestion.aiFromPag;
}

// The tip stays for another frame, in which a second finger must not answer again.
void commontippag::OnOkButton() {
  const std::string tFromPag = std::exchange(miFromPag, {});
  if (const auto tAction = std::exchange(miFunCall, {})) tAction();
  CloseSelf();
  if (!tFromPag.empty()) miEventMgr.NextDispatch({miGameDesk.GameEvent(GAME_MSG_CLOSE_PAG), tFromPag});
}

void commontippag::OnCancelButton() {
  miFunCall = {};
  miFromPag.clear();
  CloseSelf();
}
