// mainscenepag runs the table. The layout has the seats' places and the room's data once for each table size.
#include "pofcpoker/game/mainscene/pofcmainscenepag.h"

#include <fmt/format.h>

#include "comm/table/actionutil.h"
#include "hub.h"
#include "numbertexts.h"
#include "pofcpoker/game/data/animatedata.h"
#include "pofcpoker/game/player/playerpag.h"
#include "stage/sprite.h"

namespace tableclient {

using namespace TavorinCommon_pb;

namespace {
constexpr int Local_ShareRoom = 4;           // as the host numbers what can be shared
constexpr std::size_t Local_TitleBytes = 9;  // three Chinese characters: a longer title is drawn smaller

// Keys of the tables; none for what this client doesn't know.
ThemeKey DealText(std::optional<int> aiType) {
  // An optional without a value equals no type, so a room whose base info is missing falls through
  // to the empty key as well.
  if (aiType == OFC_DEAL_CARDS_TYPE_IN_SYNC) return "STR_TEXT_ROOM_DEAL_CARD_SYNC";
  return aiType == OFC_DEAL_CARDS_TYPE_BY_TURN ? "STR_TEXT_ROOM_DEAL_CARD_TURN" : ThemeKey();
}

ThemeKey ModeText(std::optional<int> aiMode) {
  if (aiMode == OFC_PROGRESSIVE_MODE_NONE) return "STR_TEXT_ROOM_MODE_NORMAL";
  if (aiMode == OFC_PROGRESSIVE_MODE_SINGLE) return "STR_TEXT_ROOM_MODE_SINGLE";
  return aiMode == OFC_PROGRESSIVE_MODE_MULTIPLE ? "STR_TEXT_ROOM_MODE_MULTIPLE" : ThemeKey();
}
}  // namespace

std::span<const mainscenepag::Place> pofcmainscenepag::GetPlaces() const {
  // Static, because the returned span only points at the array and has to outlive the call.
  static constexpr Place Local_Places[] = {{"gamedeskdatanode3", {50, 90.3}},
                                           {"gamedeskdatanode2", {79.9, 90.3}},
                                           {"gamelogosprite", {50, 47.1}},
                                           {"startnode", {50, 65}},
                                           {"othervoicenode", {50, 1.36}}};
  return Local_Places;
}

mainscenepag::SeatLayer pofcmainscenepag::GetSeatLayer() const {
  // Players and anchor share one node, the one made for this table size. Init shows it only if the
  // size is known.
  return {.miRoot = "posrootnode", .miPlayers = OfTableSize("posnode"), .miAnchor = OfTableSize("posnode")};
}

std::span<const mainscenepag::DeskPos> pofcmainscenepag::GetDeskPosData() const {
  static constexpr DeskPos Local_Two[] = {{50, 40}, {50, 85.4}};
  static constexpr DeskPos Local_Three[] = {{50, 40}, {25.2, 85.4}, {74.5, 85.4}};
  // The list has one place for each seat of the table size. Any other size, such as the 0 that
  // GetMaxUserNum gives for a room it can't show, gets no places.
  if (miMaxUserNums == 2) return Local_Two;
  return miMaxUserNums == 3 ? Local_Three : std::span<const DeskPos>();
}

std::span<const int> pofcmainscenepag::GetTurnOrder() const {
  static constexpr int Local_Order[] = {0, 1, 2};
  // Two seats give the order 0, 1. The count must not exceed the three entries of the array, which
  // first requires.
  return std::span(Local_Order).first(GetSeats().size());
}

std::unique_ptr<seatcontainer> pofcmainscenepag::CreateSeat(int aiPos) {
  return std::make_unique<pofc::playerpag>(miGameDesk, aiPos);
}

void pofcmainscenepag::Init() {
  mainscenepag::Init();
  // The function is called with the marks 0 and 1: 0 loads the fantasy mark, 1 the one for a
  // broken hand. Both have an animation, chosen by language, and a still picture.
  LoadAhead(*miPagObj.root, 2, [this](int aiMark) {  // once the table stands: the marks of a result
    const bool tIsFantasy = aiMark == 0;
    const int tLanguage = G_Hub->GamegLobal->GetCurrentLanguage();
    const auto tMark = tIsFantasy ? pofc::GetFantasyData(tLanguage) : pofc::GetCardBrokenData(tLanguage);
    // There may be no animation for the language; the still picture is loaded either way.
    if (tMark) CreateAnimate(*tMark);  // only to load its pictures
    stage::loadFrame(miThemeTables.Text(tIsFantasy ? "POFC_CARD_FANTASY_IMAGE" : "POFC_CARD_BROKEN_IMAGE"));
  });
  miPagObj.get(OfTableSize("posnode")).setVisible(miMaxUserNums > 0);
  // Both events lead to the same handler, which ignores what they carry and asks the room. It
  // therefore doesn't matter which comes first or whether one is repeated.
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_NOTIFY_HIDE_OR_SHOW_DESK_LOGO_MSG, this,
                    &pofcmainscenepag::UpdateGamelogoVisible);
  miEventMgr.Listen(GAME_MSG_UPDATE_USER_STATE_MSG, this, &pofcmainscenepag::UpdateGamelogoVisible);
}

void pofcmainscenepag::OnShareButton() { Host().Share(Local_ShareRoom, {miGameRoom.GetGameRoomId()}); }

void pofcmainscenepag::OnInitText() {
  mainscenepag::OnInitText();
  const std::string& tShare = miThemeTables.Text("MAINSCENE_SHARE_BUTTON_TEXT");
  auto& tButton = miPagObj.get<stage::Button>("sharebutton");
  tButton.setTitle(tShare);
  // The length is in bytes, three for each of these characters in UTF-8. A title of 12 bytes at
  // font size 24 shrinks to 24 * 9 / 12 = 18. The multiplication has to come first: 9 / 12 alone
  // is a division of whole numbers and gives 0.
  if (tShare.size() > Local_TitleBytes)
    tButton.title().setFontSize(tButton.title().fontSize() * Local_TitleBytes / tShare.size());
  miPagObj.get<stage::Sprite>("gamelogosprite").setFile(miThemeTables.Text("POFC_GAMEDESK_GAMELOGO"));
}

void pofcmainscenepag::ShowStartButtons(bool aiIsShown) {
  mainscenepag::ShowStartButtons(aiIsShown);
  // The share button follows the start buttons, but appears only in a quick room. It is set on
  // hiding too, so it goes away with them.
  miPagObj.get("sharebutton").setVisible(aiIsShown && IsQuickRoom());
}

// Hidden behind the own fantasy board. The room tells: the seat may have been left since the event was sent.
void pofcmainscenepag::UpdateGamelogoVisible(const EventData&) {
  miPagObj.get("gamelogosprite").setVisible(!miGameRoom.GetIsFantasyState());
}

void pofcmainscenepag::PrintDeskData() {
  PrintLine(FormatText(miThemeTables.Text("STR_TEXT_ROOM_NAME"), miGameRoom.GetGameRoomName()));
  // Room 1234 in its hand 5 reads "#1234-5".
  PrintLine(fmt::format("#{}-{}", miGameRoom.GetGameRoomId(), miGameRoom.GetGameHandId()),
            GAME_NUMBER_FONT_NAME);
  // A room that isn't quick shows the name of its club here. A quick room shows its invitation
  // code instead, and without a code the line is left out.
  if (!IsQuickRoom()) {
    PrintLine(G_Hub->GamegLobal->GetClubNameByGameRoomId(miGameRoom.GetGameRoomId()));
  } else if (const auto tCode = miGameRoom.GetCryptCode()) {
    PrintLine({Words{miThemeTables.Text("STR_TEXT_ROOM_INVITE")}, Words{*tCode, GAME_NUMBER_FONT_NAME}});
  }
  PrintRules();
  PrintLimits();
}

void pofcmainscenepag::PrintRules() {
  const std::int64_t tPoint = miGameRoom.GetGameRoomPoint();
  // In a credit room the point's value is kept in hundredths, so 150 has to be shown as 1.5 chips;
  // elsewhere it is a whole number of chips already.
  const std::string tValue =
      miGameRoom.IsCreditRoom() ? NumberText(miGameRoom.InChips(tPoint)) : std::to_string(tPoint);
  PrintLine({Words{miThemeTables.Text("STR_TEXT_ROOM_POINT_VALUE")}, Words{tValue, GAME_NUMBER_FONT_NAME},
             Words{miThemeTables.Text(DealText(miGameRoom.GetGameRoomDealCardsType()))}});
  std::string tMode = miThemeTables.Text(ModeText(miGameRoom.GetGameModeType()));
  // Added to the text of the mode, so that both stand on one line.
  if (miGameRoom.GetGameIsJoker()) tMode += miThemeTables.Text("STR_TEXT_ROOM_MODE_JOKER");
  PrintLine(tMode);
}

void pofcmainscenepag::PrintLimits() {
  std::string tLimits;
  // Each text brings its own leading space, so the limits can be joined in any combination without
  // asking which comes first.
  const auto tAdd = [&](const char* aiKey) { tLimits += " " + miThemeTables.Text(aiKey); };
  // Both limits together have a text of their own, so that case is decided before GPS alone is
  // considered.
  if (miGameRoom.GetIsIPLimit()) {
    tAdd(miGameRoom.GetIsGPSLimit() ? "IP_AND_GPS_LIMIT_TEXT" : "IP_LIMIT_TEXT");
  } else if (miGameRoom.GetIsGPSLimit()) {
    tAdd("GPS_LIMIT_TEXT");
  }
  if (miGameRoom.GetIsBuyinControl()) tAdd("STR_TEXT_ROOM_CONTROLINTO");
  // A room without these limits gets no blank line. The two permissions that follow are printed on
  // lines of their own.
  if (!tLimits.empty()) PrintLine(tLimits);
  if (miGameRoom.GetIsAllowExitAnytime()) PrintLine(miThemeTables.Text("STR_TEXT_ROOM_ALLOW_EXIT_ANYTIME"));
  if (miGameRoom.IsIosLimitRoom())  // this text stands in the tables that all games share
    PrintLine(G_Hub->GamegLobal->miThemeTables.Text("STR_TEXT_ROOM_DEVICE_IOS"));
}

}  // namespace tableclient
