/*
 * Gives the screen manager of a hold'em table its list of known names. The table of names is fixed
 * at compile time, and the constructor hands each entry to the base class, which does everything
 * else. Nothing here creates or shows a screen.
 */
#include "texaspoker/uimgr.h"

namespace tableclient {

// A screen is found by its exact name, so an entry must match the spelling its callers use, odd
// ones included. Variants for short deck, union or match tables are full names of their own:
// "sitdownbuypag" doesn't cover "sitdownbuyunionpag". The grouping serves the reader only.
constexpr const char* Local_Pags[] = {
    // The table and its menus.
    "mainscenepag",
    "sngmainscenepag",
    "mttmainscenepag",
    "mainmenupag",
    "sngmainmenupag",
    "operationnpag",
    "operationnresetpag",
    "promptpag",
    "bulletscreenpag",
    "microimagepag",
    // Buying in and cashing out.
    "buypag",
    "sitdownbuypag",
    "sitdownbuyshortduckpag",
    "buyunionpag",
    "sitdownbuyunionpag",
    "sitdownbuyunionshortduckpag",
    "buyunioncoinpag",
    "cashoutpag",
    // Records.
    "realtimesituationmainpag",
    "matchstatisticsmainpag",
    "reviewmainpag",
    "pokertextinfopag",
    "pokertextinfoshortduckpag",
    "roommsglogpag",
    // Players and settings.
    "facepag",
    "otherinfopag",
    "commoninputpag",
    "otherinfoselfpag",
    "settingpag",
    "tipdealermainpag",
    // Tips.
    "waitpag",
    "checkpromptpag",
    "timetipspag",
    "weaktipspag",
    "adstipspag",
    "buyincontrolinvitetipspag",
    "pausepag",
    "kickouttipspag",
    "dismisstipspag",
    "gotoshoppag",
    "errorpag",
    // Sit-and-gos and tournaments.
    "sngoperationnpag",
    "sngrulesdetailspag",
    "sngleavepag",
    "sngfinishpag",
    "sngeliminatepag",
    "sngcontrolbuyinmsgpag",
    "sngrealtimesituationmainpag",
    "mttfinishpag",
    "mttwatchdeskfinishpag",
    "mttwatchfinishpag",
    "mttgameoverpag",
    "mttoperationpag",
    "mttexittipspag",
    "mttstartpushpag",
    "mttsignuppag",
    "mttsignupunionpag",
    "mttbuyunioncoinpag",
    "mttreentrytipspag",
    "mttgobackpag",
    "mttrealtimesituationmainpag",
    // Insurance and side games.
    "insuranceinfomainpag",
    "insurancebuyinpag",
    "insurancebuyintipspag",
    "wildinsuranceentrancepag",
    "wildinsurancemainpag",
    "wildinsurancepailupag",
    "wildinsurancebuyclubpag",
    "wildinsuranceinfomainpag",
    "wildinsurancenewguidenewpag",
    "squidresultwinpag",
    "squidresultlosepag",
    "squidenterpag",
    "squidexittipspag",
    "squidlimittipspag",
    "squidstartanipag",
    "templegodmainpag",
};

// Registration is done when the constructor returns, so an app's own screens come after these
// entries and can replace them.
uimgr::uimgr(gamedeskbase& aiDesk) : uimgrbase(aiDesk, "uimgr") {
  for (const char* tName : Local_Pags) Register(tName);
}

}  // namespace tableclient
