// The mutes act at once; the theme changes only when the server has stored it.
#include "comm/settings/settingselfpag.h"

#include "gameglobal.h"
#include "hub.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/controls.h"

namespace {
std::string TileOf(int aiTheme) { return "themeimage" + std::to_string(aiTheme); }

template <class Request>
void SendMute(int aiCommand, std::int64_t aiUuid, bool aiIsMuted) {
  Request tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_ienabled(aiIsMuted);
  SendHttpPacket(aiCommand, tRequest);
}
}  // namespace

void settingselfpag::Init() {
  miPagObj = LoadLayout("SETTINGSELFNODE");
  SetCaptions(miPagObj, miThemeTables,
              {{"cardstr", "STR_SETTING_SELF_CARDSTR_TEXT"},
               {"mutestr", "STR_SETTING_SELF_MUTE_TEXT"},
               {"talkmutestr", "STR_SETTING_SELF_TALK_MUTE_TEXT"},
               {"themetext1", "SETTING_SELF_TABLECOLOR01_STR"},
               {"themetext2", "SETTING_SELF_TABLECOLOR02_STR"},
               {"themetext3", "SETTING_SELF_TABLECOLOR03_STR"},
               {"themetext4", "SETTING_SELF_TABLECOLOR04_STR"}});
  for (int tTheme = THEMESTYLE_ORIGINALIMAGE; tTheme <= THEMESTYLE_GREEN; ++tTheme) {
    OnClick(miPagObj, TileOf(tTheme), [this, tTheme] { OnDealThemeChooseAction(tTheme); });
  }
  miPagObj.get<stage::CheckBox>("mutecheckbox").onChange([this](auto&, bool aiIsOn) {
    OnMuteCheckBox(aiIsOn);
  });
  miPagObj.get<stage::CheckBox>("talkmutecheckbox").onChange([this](auto&, bool aiIsOn) {
    OnTalkmuteCheckBox(aiIsOn);
  });
  miGameDesk.Listen(GAME_MSG_NOTIFY_SETTING_GAMETHEME_MSG, this, &settingselfpag::OnUpdateGameTheme);
  miGameDesk.Listen(GAME_MSG_NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG, this,
                    &settingselfpag::OnChatMuteOffOnUpdate);
}

void settingselfpag::OnInitOpenUI() {
  OnUpdateGameTheme({});
  OnChatMuteOffOnUpdate({});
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
  if (const stage::Node* tTile = miPagObj.find(TileOf(aiTheme))) {
    miPagObj.get("thememaskimage").setPosition(tTile->position());
  }
}

void settingselfpag::OnDealThemeChooseAction(int aiTheme) {
  OnChangeThemeChooseUI(aiTheme);
  TavorinHttpUser_pb::CSSetTableTheme tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_iordinal(aiTheme);
  SendHttpPacket(TavorinCmd_pb::Cmd_CSSetTableTheme, tRequest);
}

void settingselfpag::OnMuteCheckBox(bool aiIsMuted) {
  G_Hub->GamegLobal->SetGameMuteSetting(aiIsMuted);
  SendMute<TavorinHttpUser_pb::CSSetGamingMute>(TavorinCmd_pb::Cmd_CSSetGamingMute, miGameRoom.GetUuid(),
                                                aiIsMuted);
}

void settingselfpag::OnTalkmuteCheckBox(bool aiIsMuted) {
  G_Hub->GamegLobal->SetChattingMuteSetting(aiIsMuted);
  miEventMgr.Dispatch({miGameDesk.GameEvent(GAME_MSG_CHANGE_SOUND_STATE)});
  SendMute<TavorinHttpUser_pb::CSSetChattingMute>(TavorinCmd_pb::Cmd_CSSetChattingMute, miGameRoom.GetUuid(),
                                                  aiIsMuted);
}
