// The server of a pineapple table, for tests. No screen opens: only what the table asks for is heard.
#pragma once

#include <fmt/ranges.h>

#include "gameglobal.h"
#include "proto/TavorinHttp.pb.h"
#include "support/pofctable.h"
#include "support/server.h"

namespace tableclient {

// Turns the events of a pineapple table into short text that tests can compare whole, and builds
// the room messages that cause them. GetNames gives an event type its word and OwnDetail adds what
// its payload says. Words the tests expect but that are not listed here, such as "room" or "open",
// come from Server. Changing a word or a detail format here breaks the expected strings of the
// tests that use it.
class PofcServer : public Server<PofcTable> {
 protected:
  static std::string In(const RoomInfo& aiRoom) { return "stOfcGameRoomInfo { " + ProtoText(aiRoom) + " } "; }
  // The room's only message, of the user at a position.
  std::string Told(int aiType, RoomInfo aiRoom, int aiPos) {
    // The sender is the seat at aiPos of the same room, so a test describes both by editing that
    // seat. Doubled braces are fmt's way to write a literal one.
    return Effect("SCSystemOfcGameRoomMsg",
                  fmt::format("vMsgs {{ eGameMessageType: {} iPos: {} stFromUser {{ {} }} {} }}", aiType,
                              aiPos, ProtoText(SeatAt(aiRoom, aiPos)), In(aiRoom)));
  }

 private:
  Names GetNames() const override {
    return {{MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG, "used"},
            {MSG_TYPE_ENUM_POFC_POKER_DATA_RESET_MSG, "unused"},
            {MSG_TYPE_ENUM_POFC_POKER_DATA_HIDE_MSG, "fold tracker"},
            {MSG_TYPE_ENUM_POFC_NOTIFY_HIDE_OR_SHOW_DESK_LOGO_MSG, "logo"},
            {MSG_TYPE_ENUM_POFC_UPDATE_POKER_HANDRESULT_BY_HAND_MSG, "hand"},
            {MSG_TYPE_ENUM_POFC_ACTION_GAME_SWITCH_NORMAL_AND_FANTASY_MSG, "begin"},
            {GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG, "deal"},
            {GAME_MSG_ACTION_GAME_FLIP_CARDS_MSG, "flip"},
            {GAME_MSG_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG, "discard"},
            {GAME_MSG_ACTION_GAME_RESULT_MSG, "result"},
            {MSG_TYPE_ENUM_POFC_ACTION_GAME_UPDATE_SELF_PRE_TO_PLACING_MSG, "own turn"},
            {MSG_TYPE_ENUM_POFC_ACTION_GAME_DELEGATE_OR_CANCEL_MSG, "back"},
            {MSG_TYPE_ENUM_NOTYFY_CLUB_COIN_REFRESH_MSG, "coin"},
            {MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_MSG, "arrange"},
            {MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_PROTO_MSG, "answered"}};
  }
  std::string OwnDetail(const EventData& aiData) const override {
    // as gives null for a payload of another type, so the kinds are tried in turn, and an event of
    // none of them gets an empty detail.
    if (const auto* t = aiData.as<pofc::DeskLogo>()) return t->miIsFantasy ? "off" : "on";
    if (const auto* t = aiData.as<pofc::SwitchFantasy>()) return t->miIsSelfFantasy ? "fantasy" : "normal";
    if (const auto* t = aiData.as<pofc::HandResult>()) return std::to_string(t->miHandResult->lhandid());
    if (const auto* t = aiData.as<pofc::AutoPlace>()) return std::to_string(t->vOfcRowCardInfo.size());
    if (const auto* t = aiData.as<pofc::FoldCard>()) return std::to_string(t->miFoldCardValue);
    if (const auto* t = aiData.as<pofc::DealCards>())
      return fmt::format("{} ({})", t->miUuid, fmt::join(t->miPlayingCardList, " "));
    // A flip lists row.slot=card after the user: "1002 1.1=12" is card 12 in the first slot of the
    // top row. The row is an enum and is made an int so that fmt prints its number.
    const auto* tFlip = aiData.as<pofc::FlipCards>();
    if (!tFlip) return {};
    std::string tText = std::to_string(tFlip->miUuid);
    for (const auto& [tRow, tSlot, tCard] : tFlip->miCardData)
      tText += fmt::format(" {}.{}={}", int{tRow}, tSlot, tCard);
    return tText;
  }
  void OnDeskOpened(gamedeskbase& aiDesk) override {
    for (const EventType tOpen : std::initializer_list<EventType>{
             GAME_MSG_SCENE_POPUP_PAG, GAME_MSG_POPUP_PAG, GAME_MSG_START_SYSTEM_BULLET_SCREEN_PAG_MSG,
             PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG}) {
      // StopDelivery keeps the event from the listeners that would open a screen. The request to
      // open still shows in the tests' text, as in "open errorpag 10".
      aiDesk.GetEventMgr().AddListen(
          tOpen, [](Event&) { return EventMgr::StopDelivery; }, 2);
    }
  }
};

}  // namespace tableclient
