// The events of every bus, in one place, because some cross the games. The comment beside an event names the
// struct that it carries, from comm/event/eventdata.h or its game's own. Strange numbers (20024, 4001378) are
// given. Dormant: neither sent nor heard in src/; "dormant, unsent": only heard; "unheard": only sent.
#pragma once

namespace tableclient {

// Of the app, and of the view in which the desks stand: on the client's bus, but 4, 5 and 8 on a desk's.
enum SYSTEM_MSG_TYPE_ENUM : int {
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_ADD_DESK_MSG = 1,    // DeskFrame: a desk's frame joins the view of all desks
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_DEL_DESK_MSG = 2,    // DeskFrame: a desk's frame leaves that view
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG = 3,   // OpenedDesk: a desk was made, as when a table turns
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_DESK_SCALE_MSG = 4,  // dormant, unsent. DeskScale: scale the desk frames
  SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_PAG = 5,         // the desk builds its frame, opens its screens
  SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT = 7,              // LeaveStage: hand the screen back to the host
  SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_ZORDER_MSG = 8,  // DeskZOrder: a desk frame's drawing order
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERBACKGROUND_MSG = 9,   // the app went to the background
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERFOREGROUND_MSG = 10,  // dormant, unheard: the app came back
  SYSTEM_MSG_TYPE_ENUM_PROTO_DISTRIBUTE = 11,  // ServerPacket: one server packet for the protocol centres
};

// Of all games: on the desks' buses, but 2011 on the client's.
enum PUBLIC_MSG_TYPE_ENUM : int {
  PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG = 2001,      // FreeFace: the own user sent a free face
  PUBLIC_MSG_TYPE_ENUM_TRANSITION_VISIBLE_MSG = 2002,  // dormant, unheard. ShowOrHide: the transition picture
  PUBLIC_MSG_TYPE_ENUM_UPDATE_SINGNAL_VALUE_MSG = 2003,  // SignalValue: new network signal value
  PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG = 2004,          // ShowOrHide: show or hide the loading screen
  PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG = 2005,       // dormant, unsent: reset the seats' display
  PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG = 2006,  // BuyinInvite, or none: pending buy-ins
  PUBLIC_MSG_TYPE_ENUM_START_SYSTEM_NOTIFY_PAG_MSG = 2007,   // dormant, unheard: the system notice screen
  PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG = 2008,  // a voice message finished playing
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_CLEAR_BULLET_DATA_MSG = 2009,  // the comments that wait are dropped
  PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG = 2010,        // ChangedUser: a remark on a user changed
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_REFRESH_COIN = 2011,  // RefreshCoin: the coin balance changed, after the shop
  PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG = 2012,  // ChangedUser: new base information
  PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG = 2013,    // ChangedUser: a user's head picture changed
  PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_MSG = 2014,  // VoiceMessage: a seated player's voice message starts
  PUBLIC_MSG_TYPE_ENUM_STAND_PLAYER_PLAY_AUDIO_MSG = 2015,  // VoiceMessage: the same of a spectator
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_PHONE_CHARGE_MSG = 2016,      // PhoneCharge: the phone's charging state
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_BULLET_ON_OFF_MSG = 2017,     // CommentsOnOff: switched for a room
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_HTTP_FAILED_MSG = 2018,       // dormant: an HTTP request failed
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG = 2019,      // OpenBuyin: open a buy-in dialog
  PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG = 2020,       // ShowOrHide: the waiting-for-answer screen
};

// Where the numbers of each game begin.
inline constexpr int MSG_TYPE_BASE_TEXAS = 100000;
inline constexpr int MSG_TYPE_BASE_POFC = 200000;
inline constexpr int MSG_TYPE_BASE_CRB = 300000;
inline constexpr int MSG_TYPE_BASE_COWBOY = 400000;

// What the games share is sent and heard by these names. Each desk's bus adds the base of its game: at a
// Pineapple table GAME_MSG_POPUP_PAG is 200003, which is also named MSG_TYPE_ENUM_POFC_POPUP_PAG.
enum class GAME_MSG_TYPE_ENUM {
  GAME_MSG_SCENE_POPUP_PAG = 1,       // shows a screen as the main page
  GAME_MSG_SCENE_CLOSE_PAG = 2,       // dormant, unsent: closes the main page, and all others into the cache
  GAME_MSG_POPUP_PAG = 3,             // opens a screen with that screen's data
  GAME_MSG_CLOSE_PAG = 4,             // closes a screen; with OwnClosing only if it hasn't been opened anew
  GAME_MSG_POPUP_ERROR_PAG = 5,       // dormant, unsent
  GAME_MSG_CLOSE_EXIT_ALL_PAG = 6,    // the desk goes, and every screen with it
  GAME_MSG_ENTER_GAME_ROOM_MSG = 11,  // the room has a new record: the table scene redraws
  GAME_MSG_SYSTEM_GAME_ROOM_PUSH_MSG = 12,             // ChangedSeat: that seat redraws
  GAME_MSG_UPDATE_USER_STATE_MSG = 13,                 // all seats redraw
  GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG = 14,    // ChangedUser, or none (cowboy): a seat redraws
  GAME_MSG_SITDOWN_NOTIFY_MSG = 15,                    // the own user sat down: the seats turn
  GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG = 16,         // opens the pause or the wait screen, if one is due
  GAME_MSG_CLOSE_ALL_HIDDEN_PAG_MSG = 18,              // OpeningPag. Given, but no screen is ever hidden
  GAME_MSG_NOTIFY_SETTING_GAMETHEME_MSG = 19,          // the table theme changed
  GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG = 20,             // InfoPagUser: his info card shows him anew
  GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG = 21,        // ChangedUser: records and info cards name him anew
  GAME_MSG_SELF_ITEM_FACE_MSG = 22,                    // PaidItem: the own user threw one
  GAME_MSG_UPDATE_FRIEND_FACE_ITEM_PAG = 23,           // dormant, unheard: a throw was answered
  GAME_MSG_NOTIFY_CLOSE_INPUT_MSG = 25,                // ChangedUser: the editor of his alias and tag closed
  GAME_MSG_DELAY_OPEN_IME_MSG = 26,                    // that editor asks for the keyboard
  GAME_MSG_NOTYFY_SHOW_VOICESTATE_MSG = 27,            // VoiceState: a player was muted or is heard again
  GAME_MSG_NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG = 29,    // the chat mute setting changed
  GAME_MSG_VISIBLE_FACE_BUTTON_MSG = 60,               // dormant, unsent
  GAME_MSG_START_SYSTEM_BULLET_SCREEN_PAG_MSG = 61,    // opens the comment lanes
  GAME_MSG_ADD_BULLET_DATA_MSG = 62,                   // BulletData: a comment
  GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE = 65,        // MenuTouch: the menu bar takes touches or not
  GAME_MSG_NOTYFY_CLUB_BUYIN_MSG = 66,                 // the league clubs arrived
  GAME_MSG_CHANGE_SOUND_STATE = 67,                    // the voice settings changed
  GAME_MSG_SET_MAINMENU_ZORDER_MSG = 68,               // DeskZOrder: of the menu bar, 30 or 15
  GAME_MSG_NOTYFY_MICROPHONE_CHANGEIMAGE_MSG = 69,     // MicrophoneState
  GAME_MSG_NOTYFY_MICROPHONE_UPDATETIMETEXT_MSG = 70,  // VoiceTime
  GAME_MSG_PAUSE_UPDATE_PAG_MSG = 71,  // the room was paused or goes on: for the in-table menu
  GAME_MSG_SHOW_HIDE_PART_PAG = 72,    // dormant, unsent. ShowOrHide
  GAME_MSG_INSURANCE_CLOSE_PAG = 73,   // dormant, unsent
  GAME_MSG_UPDATE_REALTIMESITUATIONMAIN_DATA_PAG = 74,  // StandingsUpdate
  GAME_MSG_VISIBLE_WAITTING_PAG_MSG = 75,               // ShowOrHide: of the wait tip, under the pause screen
  GAME_MSG_COLLECTION_SUCCESS_PAG = 76,                 // a hand was added to the favourites
  GAME_MSG_REMOVE_COLLECTION_SUCCESS_PAG = 77,          // a hand was taken off the favourites
  GAME_MSG_RECONNECT_UPDATE_MSG = 80,                   // screens begin anew from the room, or ask again
  GAME_MSG_ACTION_GAME_RESULT_MSG = 101,                // the game's GameResult
  GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG = 103,            // the game's DealCards
  GAME_MSG_ACTION_GAME_FLIP_CARDS_MSG = 104,            // the game's FlipCards
  GAME_MSG_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG = 106,  // crb::FoldCards or pofc::FoldCard
  GAME_MSG_ACTION_GAME_PAUSE_AND_RESUME_MSG = 108,      // the seats refresh their countdowns
  GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG = 124,  // ChangedUser, or none (cowboy): a stack redraws
  GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG = 125,       // BuyinControl: the creator approves purchases now
  GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG = 126,      // BuyinControl: he no longer does
  GAME_MSG_FREE_FACE_MSG = 127,                         // PlayerFace
  GAME_MSG_CHANGE_CONTINUE = 128,                       // dormant, unheard
  GAME_MSG_DELAY_ITEM_UPDATE_MSG = 129,  // the countdowns run anew, with the time that was bought
};

using enum GAME_MSG_TYPE_ENUM;
constexpr int operator+(int aiBase, GAME_MSG_TYPE_ENUM aiEvent) { return aiBase + static_cast<int>(aiEvent); }

// Hold'em. Its screens lie outside; they may hear the other shared events at this base, too.
enum MSG_TYPE_ENUM : int {
  MSG_TYPE_ENUM_SCENE_POPUP_PAG = MSG_TYPE_BASE_TEXAS + GAME_MSG_SCENE_POPUP_PAG,
  MSG_TYPE_ENUM_POPUP_PAG = MSG_TYPE_BASE_TEXAS + GAME_MSG_POPUP_PAG,
  MSG_TYPE_ENUM_CLOSE_PAG = MSG_TYPE_BASE_TEXAS + GAME_MSG_CLOSE_PAG,
  MSG_TYPE_ENUM_CLOSE_EXIT_ALL_PAG = MSG_TYPE_BASE_TEXAS + GAME_MSG_CLOSE_EXIT_ALL_PAG,
  MSG_TYPE_ENUM_ENTER_GAME_ROOM = MSG_TYPE_BASE_TEXAS + GAME_MSG_ENTER_GAME_ROOM_MSG,
  MSG_TYPE_ENUM_UPDAT_USER_STATE = MSG_TYPE_BASE_TEXAS + GAME_MSG_UPDATE_USER_STATE_MSG,
  MSG_TYPE_ENUM_NOTYFY_UPDATE_INFOPAG_MSG = MSG_TYPE_BASE_TEXAS + GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG,
  MSG_TYPE_ENUM_UPDATE_BILL_USER_BASE_INFO_PAG =
      MSG_TYPE_BASE_TEXAS + GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG,
  MSG_TYPE_ENUM_START_SYSTEM_BULLET_SCREEN_PAG_MSG =
      MSG_TYPE_BASE_TEXAS + GAME_MSG_START_SYSTEM_BULLET_SCREEN_PAG_MSG,
  MSG_TYPE_ENUM_NOTYFY_CLUB_BUYIN_MSG = MSG_TYPE_BASE_TEXAS + GAME_MSG_NOTYFY_CLUB_BUYIN_MSG,
  MSG_TYPE_ENUM_NOTIFY_MTT_UPDATE_BULLET_BUTTON_MSG = 100200,  // dormant, unheard
  MSG_TYPE_ENUM_NOTIFY_MTT_UPDATE_DESK_POS_MSG = 100201,       // dormant, unheard
};

// The next three games' given names for shared events, as MSG_TYPE_ENUM_CRB_POPUP_PAG. src/ seldom uses them.
// clang-format off
#define SHARED_EVENT(GAME, EVENT) MSG_TYPE_ENUM_##GAME##_##EVENT = MSG_TYPE_BASE_##GAME + GAME_MSG_##EVENT
#define SHARED_EVENTS(GAME) \
  SHARED_EVENT(GAME, SCENE_POPUP_PAG), \
  SHARED_EVENT(GAME, SCENE_CLOSE_PAG), \
  SHARED_EVENT(GAME, POPUP_PAG), \
  SHARED_EVENT(GAME, CLOSE_PAG), \
  SHARED_EVENT(GAME, POPUP_ERROR_PAG), \
  SHARED_EVENT(GAME, CLOSE_EXIT_ALL_PAG), \
  SHARED_EVENT(GAME, ENTER_GAME_ROOM_MSG), \
  MSG_TYPE_ENUM_##GAME##_SYSTEM_##GAME##_GAME_ROOM_PUSH_MSG = \
    MSG_TYPE_BASE_##GAME + GAME_MSG_SYSTEM_GAME_ROOM_PUSH_MSG, \
  SHARED_EVENT(GAME, UPDATE_USER_STATE_MSG), \
  SHARED_EVENT(GAME, UPDATE_USER_STATE_BY_UUID_PUSH_MSG), \
  SHARED_EVENT(GAME, SITDOWN_NOTIFY_MSG), \
  SHARED_EVENT(GAME, UPDATE_WAIT_PAG_PAUSE_PAG_MSG), \
  SHARED_EVENT(GAME, CLOSE_ALL_HIDDEN_PAG_MSG), \
  SHARED_EVENT(GAME, NOTIFY_SETTING_GAMETHEME_MSG), \
  SHARED_EVENT(GAME, NOTYFY_UPDATE_INFOPAG_MSG), \
  SHARED_EVENT(GAME, UPDATE_BILL_USER_BASE_INFO_PAG), \
  SHARED_EVENT(GAME, SELF_ITEM_FACE_MSG), \
  SHARED_EVENT(GAME, UPDATE_FRIEND_FACE_ITEM_PAG), \
  SHARED_EVENT(GAME, NOTIFY_CLOSE_INPUT_MSG), \
  SHARED_EVENT(GAME, DELAY_OPEN_IME_MSG), \
  SHARED_EVENT(GAME, NOTYFY_SHOW_VOICESTATE_MSG), \
  SHARED_EVENT(GAME, NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG), \
  SHARED_EVENT(GAME, VISIBLE_FACE_BUTTON_MSG), \
  SHARED_EVENT(GAME, START_SYSTEM_BULLET_SCREEN_PAG_MSG), \
  SHARED_EVENT(GAME, ADD_BULLET_DATA_MSG), \
  SHARED_EVENT(GAME, NOTIFY_BOTTOM_MENU_CLICK_FALSE), \
  SHARED_EVENT(GAME, NOTYFY_CLUB_BUYIN_MSG), \
  SHARED_EVENT(GAME, CHANGE_SOUND_STATE), \
  SHARED_EVENT(GAME, SET_MAINMENU_ZORDER_MSG), \
  SHARED_EVENT(GAME, NOTYFY_MICROPHONE_CHANGEIMAGE_MSG), \
  SHARED_EVENT(GAME, NOTYFY_MICROPHONE_UPDATETIMETEXT_MSG), \
  SHARED_EVENT(GAME, PAUSE_UPDATE_PAG_MSG), \
  SHARED_EVENT(GAME, SHOW_HIDE_PART_PAG), \
  SHARED_EVENT(GAME, INSURANCE_CLOSE_PAG), \
  SHARED_EVENT(GAME, UPDATE_REALTIMESITUATIONMAIN_DATA_PAG), \
  SHARED_EVENT(GAME, VISIBLE_WAITTING_PAG_MSG), \
  SHARED_EVENT(GAME, COLLECTION_SUCCESS_PAG), \
  SHARED_EVENT(GAME, REMOVE_COLLECTION_SUCCESS_PAG), \
  SHARED_EVENT(GAME, ACTION_GAME_FLIP_CARDS_MSG), \
  SHARED_EVENT(GAME, ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG), \
  SHARED_EVENT(GAME, ACTION_GAME_PAUSE_AND_RESUME_MSG), \
  SHARED_EVENT(GAME, NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG), \
  SHARED_EVENT(GAME, UPDATE_BUYIN_CONTROL_ENABLE_MSG), \
  SHARED_EVENT(GAME, UPDATE_BUYIN_CONTROL_DISABLE_MSG), \
  SHARED_EVENT(GAME, FREE_FACE_MSG), \
  SHARED_EVENT(GAME, CHANGE_CONTINUE), \
  SHARED_EVENT(GAME, DELAY_ITEM_UPDATE_MSG)
// clang-format on

// Pineapple.
enum MSG_TYPE_ENUM_POFC : int {
  SHARED_EVENTS(POFC),
  MSG_TYPE_ENUM_POFC_UPDATE_POKER_HANDRESULT_BY_HAND_MSG = 200017,  // pofc::HandResult
  MSG_TYPE_ENUM_POFC_GET_INPUT_LOCAL_TEXT_MSG = 20024,              // dormant, unheard. InputText
  MSG_TYPE_ENUM_POFC_NOTYFY_SETTING_GAMEMUTE_OFF_ON_MSG = 200028,   // dormant
  MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG = 200030,             // the card tracker greys the cards in sight
  MSG_TYPE_ENUM_POFC_POKER_DATA_RESET_MSG = 200031,            // it starts over
  MSG_TYPE_ENUM_POFC_POKER_DATA_HIDE_MSG = 200032,             // it folds away
  MSG_TYPE_ENUM_POFC_UPDATE_BUYIN_CONTROL_STATE_PAG = 200063,  // dormant
  MSG_TYPE_ENUM_POFC_NOTIFY_CLOSE_COMMENT_MSG = 200064,        // dormant
  MSG_TYPE_ENUM_POFC_ACTION_GAME_START_MSG = 200100,           // dormant, unsent
  MSG_TYPE_ENUM_POFC_ACTION_GAME_RESULT_MSG = MSG_TYPE_BASE_POFC + GAME_MSG_ACTION_GAME_RESULT_MSG,
  MSG_TYPE_ENUM_POFC_ACTION_GAME_RESULT_TOTAL_SCORE_SHOW_MSG = 200102,  // pofc::TotalScore
  MSG_TYPE_ENUM_POFC_ACTION_GAME_DEAL_CARDS_MSG = MSG_TYPE_BASE_POFC + GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG,
  MSG_TYPE_ENUM_POFC_ACTION_GAME_SWITCH_NORMAL_AND_FANTASY_MSG = 200105,   // pofc::SwitchFantasy
  MSG_TYPE_ENUM_POFC_ACTION_GAME_UPDATE_SELF_PRE_TO_PLACING_MSG = 200107,  // the own turn has come
  MSG_TYPE_ENUM_POFC_ACTION_GAME_DELEGATE_OR_CANCEL_MSG = 200109,          // ChangedUser: plays himself again
  MSG_TYPE_ENUM_POFC_NOTIFY_HIDE_OR_SHOW_DESK_LOGO_MSG = 200130,           // pofc::DeskLogo
  MSG_TYPE_ENUM_NOTYFY_CLUB_COIN_REFRESH_MSG = 200131,                     // LeagueCredit
  MSG_TYPE_ENUM_NOTYFY_PUSH_USER_REFRESH_MSG = 200132,                     // dormant
  MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_MSG = 200133,        // pofc::AutoPlace: the paid arrangement
  MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_PROTO_MSG = 200134,  // its request was answered, whichever way
};

// Caribbean stud. Two events, the twins, share a number: their listeners tell them apart by what they carry.
enum MSG_TYPE_ENUM_CRB : int {
  SHARED_EVENTS(CRB),
  MSG_TYPE_ENUM_CRB_UPDATE_POKER_HANDRESULT_BY_HAND_MSG = 300017,  // crb::HandResult: for the hand review
  MSG_TYPE_ENUM_CRB_GET_INPUT_LOCAL_TEXT_MSG = 30024,              // dormant
  MSG_TYPE_ENUM_CRB_NOTYFY_SETTING_GAMEMUTE_OFF_ON_MSG = 300028,   // dormant
  MSG_TYPE_ENUM_CRB_UPDATE_BUYIN_CONTROL_STATE_PAG = 300063,       // dormant
  MSG_TYPE_ENUM_CRB_NOTIFY_CLOSE_COMMENT_MSG = 300064,             // dormant
  MSG_TYPE_ENUM_CRB_GAME_ACTION_MSG = 300078,  // crb::OwnAction: the answer to the own ante, raise or fold
  MSG_TYPE_ENUM_CRB_GAME_ACTION_OPERATION_MSG = 300079,  // dormant, unsent. crb::OwnAction
  MSG_TYPE_ENUM_CRB_RECONNECT_UPDATE_MSG = MSG_TYPE_BASE_CRB + GAME_MSG_RECONNECT_UPDATE_MSG,
  MSG_TYPE_ENUM_CRB_HEAD_SHOW_MSG = 300081,             // ShowOrHide: the own head
  MSG_TYPE_ENUM_CRB_CLEAR_OPERATION_FLAG_MSG = 300082,  // the own user stood up, or has to
  MSG_TYPE_ENUM_CRB_ACTION_GAME_START_MSG = 300100,     // dormant
  MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_MSG = MSG_TYPE_BASE_CRB + GAME_MSG_ACTION_GAME_RESULT_MSG,
  MSG_TYPE_ENUM_CRB_ACTION_GAME_DEAL_CARDS_MSG = MSG_TYPE_BASE_CRB + GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG,
  MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG = 300105,     // a twin. crb::BetChip: chips fly to the piles
  MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG = 300105,         // a twin. crb::GameOver: the piles are collected
  MSG_TYPE_ENUM_CRB_ACTION_GAME_WIN_JACKPOT_MSG = 300109,  // crb::WinJackpot
  MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_WIN_LOST_SHOW_MSG = 300110,  // crb::WinOrLoss
  MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG = 30130,           // LeagueCredit
  MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG = 30131,           // read the league coins again
};

// The cowboy game. Its deal and its result have numbers of their own, not those of the shared events.
enum MSG_TYPE_ENUM_COWBOY : int {
  SHARED_EVENTS(COWBOY),
  MSG_TYPE_ENUM_COWBOY_UPDATE_POKER_HANDRESULT_BY_HAND_MSG = 400017,  // cowboy::Review
  MSG_TYPE_ENUM_COWBOY_GET_INPUT_LOCAL_TEXT_MSG = 40024,              // dormant
  MSG_TYPE_ENUM_COWBOY_NOTYFY_SETTING_GAMEMUTE_OFF_ON_MSG = 400028,   // dormant
  MSG_TYPE_ENUM_COWBOY_UPDATE_BUYIN_CONTROL_STATE_PAG = 400063,       // dormant
  MSG_TYPE_ENUM_COWBOY_NOTIFY_CLOSE_COMMENT_MSG = 400064,             // dormant, unheard
  MSG_TYPE_ENUM_COWBOY_GAME_ACTION_BETIN_MSG = 400078,                // cowboy::BetAnswer
  MSG_TYPE_ENUM_COWBOY_GAME_ACTION_OPERATION_MSG = 400079,            // dormant
  MSG_TYPE_ENUM_COWBOY_RECONNECT_UPDATE_MSG = MSG_TYPE_BASE_COWBOY + GAME_MSG_RECONNECT_UPDATE_MSG,
  MSG_TYPE_ENUM_COWBOY_HEAD_SHOW_MSG = 400081,                         // dormant
  MSG_TYPE_ENUM_COWBOY_CLEAR_OPERATION_FLAG_MSG = 400082,              // dormant, unheard
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_START_MSG = 400100,                 // dormant
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_CHIP_MSG = 400105,              // dormant, a twin
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_OVER_MSG = 400105,                  // dormant, a twin
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_WIN_JACKPOT_MSG = 400109,           // cowboy::Marquee
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_WIN_LOST_SHOW_MSG = 400110,  // dormant
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_DEAL_CARDS_MSG = 400130,            // cowboy::DealCards
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_START_MSG = 400131,             // cowboy::BetStart
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG = 400132,                // cowboy::GameResult
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_OTHER_MSG = 400133,             // cowboy::OthersBets
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_DOMYBET_MSG = 400134,               // dormant
  MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BETINFO_UPDATE_MSG = 400135,        // dormant
  MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG = 400136,     // cowboy::RoadMap; nobody hears a HandHistory
  MSG_TYPE_ENUM_COWBOY_REQUEST_ALL_HAND_HISTORY_MSG = 400137,  // open roads ask anew, as after each hand
  MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG = 4001378,         // cowboy::RoomClosed
  MSG_TYPE_ENUM_COWBOY_RECV_ALL_BANKER_MSG = 500002,           // cowboy::Bankers
  MSG_TYPE_ENUM_COWBOY_UPDATE_LEAGUE_CLUBS_COIN_MSG = 500003,  // the league clubs arrived
  MSG_TYPE_ENUM_COWBOY_CLOSE_APPLY_LEAGUE_CLUBS_COIN_MSG = 500004,  // an application was answered
  MSG_TYPE_ENUM_COWBOY_REFRESH_BANKER_PAGE_MSG = 500005,            // the own user is a banker now
  MSG_TYPE_ENUM_COWBOY_RESET_BUYIN_BUTTON_STATUS_MSG = 500006,      // the server refuses the request
  MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG = 500007,              // cowboy::UserRefresh
  MSG_TYPE_ENUM_COWBOY_RECV_N_HAND_HISTORY_MSG = 500008,            // cowboy::HandHistory
  MSG_TYPE_ENUM_COWBOY_SWITCH_BG_MSG = 500009,                      // a tap for another background
  MSG_TYPE_ENUM_COWBOY_REFRESH_REVIEW_PAG_MSG = 500010,             // dormant
  MSG_TYPE_ENUM_COWBOY_SHOW_FAKE_LOADING = 500011,                  // the table jumps to a newer hand
  MSG_TYPE_ENUM_COWBOY_UPDATE_REALTIMESITUATIONMAIN_DATA_UERLIST_PAG = 500012,  // all users arrived
};

#undef SHARED_EVENTS
#undef SHARED_EVENT

}  // namespace tableclient
