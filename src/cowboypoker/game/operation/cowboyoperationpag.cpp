// Turning the table and leaving a joined game only send requests here: their answers carry them out.
#include "cowboypoker/game/operation/cowboyoperationpag.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "hub.h"
#include "log.h"
#include "stage/files.h"

namespace tableclient {
namespace {
// These numbers are keys into totalChilders, next to keys declared elsewhere such as BUY_IN. A new
// one must differ from all of those, or its row would replace another.
enum : int { CANCEL_GAME = 19, SWITCH_BG = 20, ROTATE_SCREEN = 21, REVIEW_HAND = 22 };  // the last: dormant
constexpr const char* Local_RulesAddress = "https://static.tavorin.example";  // unless a preference names one

// Gives the suffix of the rules page's file name, so English leads to cowboy_en.html. Portuguese
// shares the English page, and a language without a case here gets the "cn" one.
const char* PageLanguage() {
  switch (G_Hub->GamegLobal->GetCurrentLanguage()) {
    case G_LANGUAGE_ENGLISH:
    case G_LANGUAGE_PORTUGUES: return "en";
    case G_LANGUAGE_CHINESE_CNS: return "tw";
    case G_LANGUAGE_JAPANESE: return "jp";
    default: return "cn";
  }
}

int DeviceType() {  // for the server's log: 1 is an iPhone or iPad
  using enum CClientPlatform::Platform;
  const auto tPlatform = Host().GetPlatform();
  // Whatever is neither Android nor Other counts as 1, so a platform added to the enum needs its
  // own case here.
  return tPlatform == Android ? 2 : tPlatform == Other ? 0 : 1;
}
}  // namespace

// The cast is unchecked: this page may only be built for a desk whose room is a gameroomcowboy.
// The member of the same name hides the base's, hence the qualified name. The rows' functions
// capture this page and mustn't be called after it is gone.
cowboyoperationpag::cowboyoperationpag(gamedeskbase& aiDesk)
    : operationpag(aiDesk), miGameRoom(static_cast<gameroomcowboy&>(tablepag::miGameRoom)) {
  miNotchIndent = 35;
  // Each row: its name, caption, whether it leads to a page, what a tap does, and when it is enabled.
  // RefreshPokerHandsHints: the rules' row is grey for who is away or must buy in.
  totalChilders[POKER_HANDS_HINTS] = {"promptrow", "STR_OPERATION_TEXT_GAME_RULE", LEADS_ON,
                                      [this] { OnPromptButton(); },
                                      [this] { return RefreshPokerHandsHints(); }};
  totalChilders[BUY_IN] = {"supplementrow", "STR_OPERATION_TEXT_BUY_IN_CHIPS", LEADS_ON,
                           [this] { OnSupplementButton(); },
                           [this] { return !miGameRoom.GetIsCreateUser() && miGameRoom.GetStateStandby(); }};
  totalChilders[CANCEL_GAME] = {"cancelrow", "STR_OPERATION_TEXT_CANCEL_GAME", ACTS,
                                [this] { OnCancelButton(); },
                                [this] { return miGameRoom.GetIsCreateUser(); }};
  totalChilders[BACK_HALL] = {"backhallrow", "STR_OPERATION_TEXT_QUIT_GAME", ACTS,
                              [this] { OnBackHallButton(); }};
  totalChilders[REVIEW_HAND] = {"reviewrow", "STR_OPERATION_TEXT_REVICE_HAND", LEADS_ON,
                                [this] { PopupPag("cowboyreviewmainpag"); }};
  totalChilders[SWITCH_BG] = {"switchbgrow", "STR_OPERATION_TEXT_SWITCH_BG", ACTS,
                              [this] { OnSwitchBgButton(); }};
  if (GAME_COWBOY_ENABLE_LANDSCAPE)
    totalChilders[ROTATE_SCREEN] = {"rotaterow", "STR_OPERATION_TEXT_ROTATE_SCREEN", ACTS,
                                    [this] { OnRotateScreenButton(); }};
}

// The lists are built once, but the choice between them is made on each call. The creator gets the
// row that cancels the game where the others get the one for buying in.
operationpag::List cowboyoperationpag::GetList() const {  // ROTATE_SCREEN is skipped if it has no row
  static const List CHILDREN_LSIT_CREATOR{POKER_HANDS_HINTS, SWITCH_BG, ROTATE_SCREEN, CANCEL_GAME,
                                          BACK_HALL};
  static const List CHILDREN_LSIT_COMMON{POKER_HANDS_HINTS, BUY_IN, SWITCH_BG, ROTATE_SCREEN, BACK_HALL};
  return miGameRoom.GetIsCreateUser() ? CHILDREN_LSIT_CREATOR : CHILDREN_LSIT_COMMON;
}

void cowboyoperationpag::OnPromptButton() {
  My_Scrp_log(" file=[cowboyoperationpag] fun=[OnPromptButton];");
  const bool tIsPlatform = miGameRoom.IsPlatformRoom();
  // In chips. Given: the page for platform rooms takes half of them.
  const double tLimit = static_cast<double>(miGameRoom.GetLimitRed()) / (tIsPlatform ? 200 : 100);
  // The page's version and the limit's divisor both hang on tIsPlatform and must change together.
  // A limit of 2500 gives v3 and limitred=25 in an ordinary room, v4 and limitred=12.5 in a
  // platform room. The format drops trailing zeros.
  Host().OpenWebPage(fmt::format("{}/web/cowboy/v{}/cowboy_{}.html?limitred={:.14g}",
                                 stage::preference("cowboyrulesaddress", Local_RulesAddress),
                                 tIsPlatform ? 4 : 3, PageLanguage(), tLimit));
}

void cowboyoperationpag::OnSwitchBgButton() {
  My_Scrp_log(" file=[cowboyoperationpag] fun=[OnSwitchBgButton];");
  miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_SWITCH_BG_MSG});
}

void cowboyoperationpag::OnRotateScreenButton() {
  My_Scrp_log(" file=[cowboyoperationpag] fun=[OnRotateScreenButton];");
  // The request's number is kept in the room. When a room answer comes, protocolcentercowboy hands
  // its number to TakeRotationRequest, and turns the table only if that accepts it and the game
  // isn't over. So answers to other requests for the room just refresh the table.
  miGameRoom.SetRotationRequest(cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(miGameRoom));
  // The table turns only with the answer, so this logs the orientation at the time of the tap.
  cowboy::SendCSCowboyHorizontalScreenLog(miGameRoom, DeviceType(), cowboy::GetCowBoyIsLandscape());
}

void cowboyoperationpag::OnCancelButton() {
  My_Scrp_log(" file=[cowboyoperationpag] fun=[OnCancelButton];");
  // Holds the room rather than this page, so it doesn't need the page when the dialog calls it.
  // Nothing is sent before that.
  const auto tCancel = [&tRoom = miGameRoom] { cowboy::SendCSCancelCowBoyGame(tRoom); };
  NextPopupPag("commontippag", Question{.aiBtnNum = 2,
                                        .aiText = miThemeTables.Text("STR_DISMISSTIPSPAG_TIPSTEXT"),
                                        .aiFunc = tCancel});
}

void cowboyoperationpag::OnBackHallButton() {
  My_Scrp_log(" file=[cowboyoperationpag] fun=[OnBackHallButton];");
  // A bet that is sent but not yet answered counts like an accepted one, as the server may have
  // taken it already.
  if (miGameRoom.HaveIBetInThisHand() || IsUnsettled(Asked::Bet))
    return NextPopupPag("cowboyweaktipspag", WeakTips{miThemeTables.Text("STR_HAVE_BET_DONT_LEAVE")});
  // Who has no seat can leave at once. A seated player first asks to stand up, and that request is
  // noted as one to exit, which sets it apart from merely standing up.
  if (!miGameRoom.GetStateStandby()) return cowboy::LeaveCowBoyRoom(miGameRoom);
  miGameRoom.AddExitRequest(cowboy::SendCSStandUpCowBoyGameRoom(miGameRoom));
}

}  // namespace tableclient
