/*
 * Shows a question with one or two buttons and runs its action when the player agrees. Init ties
 * both OK buttons to one handler, and Show stores the action and the screen name that this handler
 * uses later. Both answers go through Answer, but cancelling does nothing more.
 */
#include "comm/tips/commontippag.h"

namespace tableclient {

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

void commontippag::Show(const EventData& aiData) {
  // Given: opened without a Question, the box keeps the buttons and the text that it had.
  const auto* tGiven = aiData.as<Question>();
  const Question tQuestion = tGiven ? *tGiven : Question{.aiBtnNum = 0, .aiText = {}};
  if (tQuestion.aiBtnNum == 1 || tQuestion.aiBtnNum == 2) {
    miPagObj.get("onenode").setVisible(tQuestion.aiBtnNum == 1);
    miPagObj.get("twonode").setVisible(tQuestion.aiBtnNum == 2);
  }
  if (!tQuestion.aiText.empty()) SetText(miPagObj, "tipstext", tQuestion.aiText);
  // Replaced even when no Question came, so that an earlier question's action can't run for this
  // opening.
  miFunCall = tQuestion.aiFunc;
  miFromPag = tQuestion.aiFromPag;
}

bool commontippag::IsFarewell(const EventData& aiData) const {
  const auto* tQuestion = aiData.as<Question>();
  return tQuestion && tQuestion->miIsFarewell;
}

void commontippag::OnOkButton() {
  Answer();
  const std::string tFromPag = miFromPag;  // copied, as the action is: that may open another question
  if (const auto tAction = miFunCall) tAction();
  // Runs without an action too: the screen that asked is closed whenever it gave its name.
  if (!tFromPag.empty()) miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, tFromPag});
}

}  // namespace tableclient
