// The dialog owns its two pages; the screen manager never sees them.
#include "comm/settings/settingpag.h"

namespace tableclient {

static stage::Color TabColor(bool aiIsShown) {
  return aiIsShown ? stage::Color{255, 255, 255} : stage::Color{131, 131, 131};
}

void settingpag::Init() {
  miPagObj =
      LoadLayout("SETTINGNODE", Provide({{"OnBackButton", [this] { CloseSelf(); }},
                                         {"OnCloseButton", [this] { CloseSelf(); }},
                                         {"OnSelfButton", [this] { ChangeSelectUI(Tab::Personal); }},
                                         {"OnAdvanceButton", [this] { ChangeSelectUI(Tab::Creator); }}}));
  OnInitText();
  // The pages aren't registered as screens, so nobody else calls their Init. Their layouts are
  // built once here and hung into the dialog at each opening.
  miSelfPag.Init();
  miAdvancePag.Init();
}

void settingpag::OnInitText() {
  const std::string& tPersonal = miThemeTables.Text("STR_SETTING_SELFTITLE_TEXT");
  const std::string& tCreator = miThemeTables.Text("STR_SETTING_ADVANCETITLE_TEXT");
  SetText(miPagObj, "normalselftext", tPersonal);  // the title where there are no tabs
  SetText(miPagObj, "selftext", tPersonal);
  SetText(miPagObj, "advancetext", tCreator);
  // Given: if both titles together are too long, the first tab's keeps its size, and the two others shrink.
  const std::size_t tBytes = tPersonal.size() + tCreator.size();
  // Sizes are in bytes, so a character that takes three bytes in UTF-8 counts as three. With a
  // limit of 30 and titles of 20 and 16 bytes, the scale is 30 / 36, about 0.83. Without a limit
  // nothing shrinks.
  if (!miTerms.miTitleBytes || tBytes <= *miTerms.miTitleBytes) return;
  for (const char* tTitle : {"normalselftext", "advancetext"})
    miPagObj.get(tTitle).setScale(static_cast<float>(*miTerms.miTitleBytes) / static_cast<float>(tBytes));
}

void settingpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  OnInitOpenUI();
}

void settingpag::OnInitOpenUI() {
  // Asked at every opening, since a cached dialog may reopen after the room's state has changed.
  const bool tIsCreator = miGameRoom.GetIsCreateUser();
  miPagObj.get("advancenode").setVisible(tIsCreator);
  miPagObj.get("normalnode").setVisible(!tIsCreator);
  stage::Node& tPages = miPagObj.get("pageview");
  // A reopened dialog still holds the pages of its last opening. They are taken out first, so that
  // none is added twice and the creator's page doesn't stay for somebody who isn't the creator.
  // Each page keeps its own root alive meanwhile.
  tPages.removeAllChildren();
  tPages.addChild(miSelfPag.GetRootNode()->shared_from_this());
  miSelfPag.OnInitOpenUI();  // shows the stored settings
  if (tIsCreator) {
    tPages.addChild(miAdvancePag.GetRootNode()->shared_from_this());
    miAdvancePag.OnInitOpenUI();
  }
  // This also hides the creator's page. It works for other players too, whose tree lacks that
  // page, because the page's root exists since Init.
  ChangeSelectUI(Tab::Personal);
}

void settingpag::ChangeSelectUI(Tab aiTab) {
  const bool tIsPersonal = aiTab == Tab::Personal;
  miPagObj.get("selftext").setColor(TabColor(tIsPersonal));
  miPagObj.get("advancetext").setColor(TabColor(!tIsPersonal));
  miPagObj.get("tabmark").setX(miPagObj.get(tIsPersonal ? "selfbutton" : "advancebutton").position().x);
  SetSelfPagStatus(tIsPersonal);
  SetAdvancePagStatus(!tIsPersonal);
}

void settingpag::OnExit() {
  // The manager exits only the dialog, so the call is passed on by hand; otherwise the personal
  // page would go on listening until it is destroyed.
  miSelfPag.OnExit();
  miAdvancePag.OnExit();
  tablepag::OnExit();
}

}  // namespace tableclient
