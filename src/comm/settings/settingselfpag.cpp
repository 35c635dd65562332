// The mutes act at once; the theme changes only when the server has stored it.
#include "comm/settings/settingselfpag.h"

#include "comm/requests/userrequests.h"
#include "hub.h"
#include "stage/controls.h"

namespace tableclient {
namespace {
// Tiles carry the theme's own number: theme 2 is looked up as "themeimage2".
std::string TileOf(int aiTheme) { return "themeimage" + std::to_string(aiTheme); }
// The cast is to a reference, so it throws if the layout gives one of these callbacks to a widget
// that isn't a check box.
bool IsOn(const stage::Widget& aiSwitch) { return dynamic_cast<const stage::CheckBox&>(aiSwitch).selected(); }
}  // namespace

void settingselfpag::Init() {
  // Makes one click handler for each theme. The number is captured by value, as the parameter is
  // gone by the time of the tap.
  const auto tTile = [this](int aiTheme) { return [this, aiTheme] { OnDealThemeChooseAction(aiTheme); }; };
  miPagObj = LoadLayout(
      "SETTINGSELFNODE",
      Provide({{"OnThemeEvent01", tTile(THEMESTYLE_ORIGINALIMAGE)},
               {"OnThemeEvent02", tTile(THEMESTYLE_GRINDBLACK)},
               {"OnThemeEvent03", tTile(THEMESTYLE_BLUE)},
               {"OnThemeEvent04", tTile(THEMESTYLE_GREEN)},
               {"OnMuteCheckBox", [this](stage::Widget& aiBox) { OnMuteCheckBox(IsOn(aiBox)); }},
               {"OnTalkmuteCheckBox", [this](stage::Widget& aiBox) { OnTalkmuteCheckBox(IsOn(aiBox)); }}}));
  OnInitText();
  // Listening starts with Init and not with an opening, so the page follows changes even while the
  // dialog is closed and cached. It ends with OnExit, which settingpag passes on.
  miEventMgr.Listen(GAME_MSG_NOTIFY_SETTING_GAMETHEME_MSG, this, &settingselfpag::OnUpdateGameTheme);
  miEventMgr.Listen(GAME_MSG_NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG, this,
                    &settingselfpag::OnChatMuteOffOnUpdate);
}

void settingselfpag::OnInitText() {
  SetCaptions(miPagObj, miThemeTables,
              {{"cardstr", "STR_SETTING_SELF_CARDSTR_TEXT"},
               {"mutestr", "STR_SETTING_SELF_MUTE_TEXT"},
               {"talkmutestr", "STR_SETTING_SELF_TALK_MUTE_TEXT"},
               {"themetext1", "SETTING_SELF_TABLECOLOR01_STR"},
               {"themetext2", "SETTING_SELF_TABLECOLOR02_STR"},
               {"themetext3", "SETTING_SELF_TABLECOLOR03_STR"},
               {"themetext4", "SETTING_SELF_TABLECOLOR04_STR"}});
  // Given, but not shown: the tiles are told apart by their pictures.
  for (const char* tCaption : {"themetext1", "themetext2", "themetext3", "themetext4"})
    miPagObj.get(tCaption).setVisible(false);
}

void settingselfpag::OnInitOpenUI() {
  // The two handlers ignore their event and read the stored settings, so an empty one will do.
  // Opening the dialog and hearing a notice thus show the same state.
  OnUpdateGameTheme({});
  OnChatMuteOffOnUpdate({});
  // No event refreshes this box, so a change made elsewhere shows at the next opening. Any stored
  // value but 1 shows as not muted.
  miPagObj.get<stage::CheckBox>("mutecheckbox").setSelected(G_Hub->GamegLobal->GetGameMuteSetting() == 1);
}

void settingselfpag::OnUpdateGameTheme(const EventData&) {
  OnChangeThemeChooseUI(G_Hub->GamegLobal->GetThemeSetting());
}

void settingselfpag::OnChatMuteOffOnUpdate(const EventData&) {
  miPagObj.get<stage::CheckBox>("talkmutecheckbox")
      .setSelected(G_Hub->GamegLobal->GetChattingMuteSetting() == 1);
}

void settingselfpag::OnChangeThemeChooseUI(int aiTheme) {
  // A theme without a tile in this layout is no error: find gives null, and the mark stays where
  // it was.
  if (const stage::Node* tTile = miPagObj.find(TileOf(aiTheme)))
    miPagObj.get("thememaskimage").setPosition(tTile->position());
}

// A theme that the server refuses stays marked until the dialog is opened again.
void settingselfpag::OnDealThemeChooseAction(int aiTheme) {
  // Only the mark moves now, as an answer to the tap. The stored theme isn't touched here;
  // OnUpdateGameTheme reads it again when the notice comes.
  OnChangeThemeChooseUI(aiTheme);
  SendTableTheme(miGameRoom.GetUuid(), aiTheme);
}

void settingselfpag::OnMuteCheckBox(bool aiIsMuted) {
  G_Hub->GamegLobal->SetGameMuteSetting(aiIsMuted);
  SendGamingMute(miGameRoom.GetUuid(), aiIsMuted);
}

void settingselfpag::OnTalkmuteCheckBox(bool aiIsMuted) {
  // Must come before the event: Dispatch reaches its listeners at once, and whoever reads the
  // setting there has to find the new value.
  G_Hub->GamegLobal->SetChattingMuteSetting(aiIsMuted);
  miEventMgr.Dispatch({GAME_MSG_CHANGE_SOUND_STATE});  // the menu shows its microphone, or hides it
  SendChattingMute(miGameRoom.GetUuid(), aiIsMuted);
}

}  // namespace tableclient
