// While the screen is open, the menu bar lies over it, but only the bar's button for the in-table menu works.
#include "comm/tips/leavedeskpag.h"

#include "comm/screen/blocking.h"

namespace tableclient {

void leavedeskpag::Init() {
  miPagObj = LoadLayout("LEAVEDESKNODE", Provide({{"OnOk01Button", [this] { OnOkButton(); }}}));
  SetCaptions(miPagObj, miThemeTables,
              {{"tipstext", "STR_LONG_TIME_ACT_OF_LEAVE"}, {"ok1text", "STR_PLAYER_OPEN_TITLE_TEXT"}});
}

void leavedeskpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  LiftMenuBar(miGameDesk, true);
  EnableMenuBar(miGameDesk, false);
  const auto* tGiven = aiData.as<Question>();
  const Question tQuestion = tGiven ? *tGiven : Question{};
  if (!tQuestion.aiText.empty()) SetText(miPagObj, "tipstext", tQuestion.aiText);
  miFunCall = tQuestion.aiFunc;
  miFromPag = tQuestion.aiFromPag;
}

void leavedeskpag::OnOkButton() {
  if (const auto tAction = miFunCall) tAction();  // a copy: OnOpen, if called meanwhile, replaces miFunCall
  if (!miFromPag.empty()) miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, miFromPag});
}

void leavedeskpag::OnClose() {
  tablepag::OnClose();
  EnableMenuBar(miGameDesk, true);
}

void leavedeskpag::OnExit() {
  tablepag::OnExit();
  LiftMenuBar(miGameDesk, false);  // given: only now, a second or two after the screen has closed
}

}  // namespace tableclient
