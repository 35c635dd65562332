// The confirmation, the error dialog, the short tip and the kick tip.
#include "gallery/gallery.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

namespace {

// Looks up a text in the tables of the desk's current theme. The sub-key is for entries that hold
// a group of texts, such as one for each error code.
const std::string& TextOf(Visit& aiVisit, ThemeKey aiKey, ThemeKey aiSubKey = {}) {
  return aiVisit.GetDesk().GetThemeTables().Text(aiKey, aiSubKey);
}

// The three tips that need a full sentence share this one, so they can be compared.
const std::string& Notice(Visit& aiVisit) {
  return TextOf(aiVisit, "ERROR_TEXT_TYPE_ENUM", TavorinCommon_pb::ERROR_CODE_TYPE_USER_HAS_BEAN_FROZEN);
}

void Confirmation(Visit& aiVisit) {
  aiVisit.Open("commontippag", Question{2, TextOf(aiVisit, "STR_DISMISSTIPSPAG_TIPSTEXT")});
  aiVisit.Show();
  aiVisit.Open("commontippag", Question{1, Notice(aiVisit)});
  aiVisit.Show("notice");
}

void Error(Visit& aiVisit) {
  aiVisit.Open("errorpag", ErrorTip{TavorinCommon_pb::ERROR_CODE_TYPE_ROOM_NO_ENTRY});
  aiVisit.Show();
  // A number given here in place of a named code, to show what the dialog says when it does not
  // know the error.
  aiVisit.Open("errorpag", ErrorTip{9999});
  aiVisit.Show("unknown");
}

void ShortTip(Visit& aiVisit) {
  // The tables give the icon by name just as they give texts. Strip passes none and so shows the
  // tip without it.
  const std::string& tIcon = TextOf(aiVisit, "USER_STATE_IMAGE", "WEAK_TIPS_WARNING_ICON");
  aiVisit.Open("*weaktipspag", WeakTips{Notice(aiVisit), tIcon});
}

void Strip(Visit& aiVisit) { aiVisit.Open("*weaktipspag", WeakTips{Notice(aiVisit)}); }

void KickTip(Visit& aiVisit) {
  aiVisit.Open("kickouttipspag");
  aiVisit.Show();
  // The tip is opened once while the game runs and once while it is paused. The wait lets the
  // pause reach the table, so that the second tip is opened in the new state.
  aiVisit.GetClub().GetDealer().Pause(true);
  aiVisit.Wait(500);
  aiVisit.Open("kickouttipspag");
  aiVisit.Show("paused");
}

const gallery::Screens Local_Screens({"stud", "pineapple", "cowboy"},
                                     {{"commontippag", Confirmation}, {"errorpag", Error}});
// The short tip is registered apart for cowboy, because there it is opened without the icon.
const gallery::Screens Local_SeatedScreens({"stud", "pineapple"}, {{"*weaktipspag", ShortTip}});
const gallery::Screens Local_CowboyScreens({"cowboy"}, {{"*weaktipspag", Strip}});
const gallery::Screens Local_StudScreens({"stud"}, {{"kickouttipspag", KickTip}});

}  // namespace

}  // namespace tableclient
