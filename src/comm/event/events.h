// The events of every bus, in one place, because some cross the games. The comment names the struct that an
// event carries, from comm/event/eventdata.h or its game's own.
#pragma once

// The framework's.
enum SYSTEM_MSG_TYPE_ENUM : int {
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_ADD_DESK_MSG = 1,  // DeskFrame: a desk frame was created; the page view adds it
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_DEL_DESK_MSG = 2,  // DeskFrame: a desk frame was removed
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG = 3,  // OpenedDesk: a desk was created
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_DESK_SCALE_MSG = 4,  // DeskScale: scale the desk frames
  SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_PAG = 5,  // the table frame is shown: the desk opens its screens
  SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT = 7,  // LeaveStage: hand the screen back to the host
  SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_ZORDER_MSG = 8,  // DeskZOrder: a desk frame's drawing order
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERBACKGROUND_MSG = 9,  // the app went to the background
  SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERFOREGROUND_MSG = 10,  // the app came back to the foreground
  SYSTEM_MSG_TYPE_ENUM_PROTO_DISTRIBUTE = 11,  // ServerPacket: one server packet for the protocol centres
};

// Of all games, on every desk.
enum PUBLIC_MSG_TYPE_ENUM : int {
  PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG = 2001,  // FreeFace: the own user sent a free face
  PUBLIC_MSG_TYPE_ENUM_TRANSITION_VISIBLE_MSG = 2002,  // ShowOrHide: show or hide the transition picture
  PUBLIC_MSG_TYPE_ENUM_UPDATE_SINGNAL_VALUE_MSG = 2003,  // SignalValue: new network signal value
  PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG = 2004,  // ShowOrHide: show or hide the loading screen
  PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG = 2005,  // reset the seats' display
  PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG = 2006,  // BuyinInvite: pending buy-in requests
  PUBLIC_MSG_TYPE_ENUM_START_SYSTEM_NOTIFY_PAG_MSG = 2007,  // start the system notice screen
  PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG = 2008,  // a voice message finished playing
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_CLEAR_BULLET_DATA_MSG = 2009,  // clear the comment lanes
  PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG = 2010,  // ChangedUser: a remark on a user changed
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_REFRESH_COIN = 2011,  // RefreshCoin: the coin balance changed, after the shop
  PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG = 2012,  // ChangedUser: new base information
  PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG = 2013,  // ChangedUser: a user's head picture changed
  PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_MSG = 2014,  // VoiceMessage: a seated player's voice message starts
  PUBLIC_MSG_TYPE_ENUM_STAND_PLAYER_PLAY_AUDIO_MSG = 2015,  // VoiceMessage: the same of a spectator
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_PHONE_CHARGE_MSG = 2016,  // PhoneCharge: the phone's charging state
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_BULLET_ON_OFF_MSG = 2017,  // CommentsOnOff: switched for a room
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_HTTP_FAILED_MSG = 2018,  // an HTTP request failed
  PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG = 2019,  // OpenBuyin: open a buy-in dialog
  PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG = 2020,  // ShowOrHide: the waiting-for-answer screen
};

// What the games share: each game has these events at its own base plus the same offset. Code that serves
// several games speaks of the offset and lets its desk make the event of it.
enum GAME_MSG_TYPE_ENUM : int {
  GAME_MSG_SCENE_POPUP_PAG = 1,
  GAME_MSG_SCENE_CLOSE_PAG = 2,
  GAME_MSG_POPUP_PAG = 3,
  GAME_MSG_CLOSE_PAG = 4,
  GAME_MSG_POPUP_ERROR_PAG = 5,
  GAME_MSG_CLOSE_EXIT_ALL_PAG = 6,
  GAME_MSG_ENTER_GAME_ROOM_MSG = 11,
  GAME_MSG_SYSTEM_GAME_ROOM_PUSH_MSG = 12,
  GAME_MSG_UPDATE_USER_STATE_MSG = 13,
  GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG = 14,
  GAME_MSG_SITDOWN_NOTIFY_MSG = 15,
  GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG = 16,
  GAME_MSG_CLOSE_ALL_HIDDEN_PAG_MSG = 18,
  GAME_MSG_NOTIFY_SETTING_GAMETHEME_MSG = 19,
  GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG = 20,
  GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG = 21,
  GAME_MSG_SELF_ITEM_FACE_MSG = 22,
  GAME_MSG_UPDATE_FRIEND_FACE_ITEM_PAG = 23,
  GAME_MSG_NOTYFY_SHOW_VOICESTATE_MSG = 27,
  GAME_MSG_NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG = 29,
  GAME_MSG_START_SYSTEM_BULLET_SCREEN_PAG_MSG = 61,
  GAME_MSG_ADD_BULLET_DATA_MSG = 62,
  GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE = 65,
  GAME_MSG_NOTYFY_CLUB_BUYIN_MSG = 66,
  GAME_MSG_CHANGE_SOUND_STATE = 67,
  GAME_MSG_SET_MAINMENU_ZORDER_MSG = 68,
  GAME_MSG_NOTYFY_MICROPHONE_CHANGEIMAGE_MSG = 69,
  GAME_MSG_NOTYFY_MICROPHONE_UPDATETIMETEXT_MSG = 70,
  GAME_MSG_PAUSE_UPDATE_PAG_MSG = 71,
  GAME_MSG_UPDATE_REALTIMESITUATIONMAIN_DATA_PAG = 74,
  GAME_MSG_COLLECTION_SUCCESS_PAG = 76,
  GAME_MSG_REMOVE_COLLECTION_SUCCESS_PAG = 77,
  GAME_MSG_RECONNECT_UPDATE_MSG = 80,
  GAME_MSG_ACTION_GAME_RESULT_MSG = 101,
  GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG = 103,
  GAME_MSG_ACTION_GAME_FLIP_CARDS_MSG = 104,
  GAME_MSG_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG = 106,
  GAME_MSG_ACTION_GAME_PAUSE_AND_RESUME_MSG = 108,
  GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG = 124,
  GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG = 125,
  GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG = 126,
  GAME_MSG_FREE_FACE_MSG = 127,
  GAME_MSG_CHANGE_CONTINUE = 128,
  GAME_MSG_DELAY_ITEM_UPDATE_MSG = 129,
};

inline constexpr int MSG_TYPE_BASE_TEXAS = 100000;

// Hold'em, as far as its desk and the desk manager send them; its screens lie outside the client.
enum MSG_TYPE_ENUM : int {
  MSG_TYPE_ENUM_SCENE_POPUP_PAG = 100001,
  MSG_TYPE_ENUM_POPUP_PAG = 100003,
  MSG_TYPE_ENUM_CLOSE_PAG = 100004,
  MSG_TYPE_ENUM_CLOSE_EXIT_ALL_PAG = 100006,
  MSG_TYPE_ENUM_ENTER_GAME_ROOM = 100011,
  MSG_TYPE_ENUM_UPDAT_USER_STATE = 100013,
  MSG_TYPE_ENUM_NOTYFY_UPDATE_INFOPAG_MSG = 100020,
  MSG_TYPE_ENUM_UPDATE_BILL_USER_BASE_INFO_PAG = 100021,
  MSG_TYPE_ENUM_START_SYSTEM_BULLET_SCREEN_PAG_MSG = 100061,
  MSG_TYPE_ENUM_NOTYFY_CLUB_BUYIN_MSG = 100066,
  MSG_TYPE_ENUM_NOTIFY_MTT_UPDATE_BULLET_BUTTON_MSG = 100200,
  MSG_TYPE_ENUM_NOTIFY_MTT_UPDATE_DESK_POS_MSG = 100201,
};

inline constexpr int MSG_TYPE_BASE_CRB = 300000;

// Caribbean stud. Two members share 300105: a listener of either tells them apart by what they carry.
enum MSG_TYPE_ENUM_CRB : int {
  MSG_TYPE_ENUM_CRB_SCENE_POPUP_PAG = 300001,  // shows a screen as the main page
  MSG_TYPE_ENUM_CRB_SCENE_CLOSE_PAG = 300002,  // closes the main page, and all others into the cache
  MSG_TYPE_ENUM_CRB_POPUP_PAG = 300003,  // opens a screen with that screen's data
  MSG_TYPE_ENUM_CRB_CLOSE_PAG = 300004,  // closes a screen
  MSG_TYPE_ENUM_CRB_POPUP_ERROR_PAG = 300005,
  MSG_TYPE_ENUM_CRB_CLOSE_EXIT_ALL_PAG = 300006,  // the desk goes, and every screen with it
  MSG_TYPE_ENUM_CRB_ENTER_GAME_ROOM_MSG = 300011,  // the room has a new record: the table scene redraws
  MSG_TYPE_ENUM_CRB_SYSTEM_CRB_GAME_ROOM_PUSH_MSG = 300012,  // ChangedSeat: that seat redraws
  MSG_TYPE_ENUM_CRB_UPDATE_USER_STATE_MSG = 300013,  // all seats redraw
  MSG_TYPE_ENUM_CRB_UPDATE_USER_STATE_BY_UUID_PUSH_MSG = 300014,  // ChangedUser: that user's seat redraws
  MSG_TYPE_ENUM_CRB_SITDOWN_NOTIFY_MSG = 300015,  // the own user sat down: the seats turn
  MSG_TYPE_ENUM_CRB_UPDATE_WAIT_PAG_PAUSE_PAG_MSG = 300016,  // pause or wait, as the room asks
  MSG_TYPE_ENUM_CRB_UPDATE_POKER_HANDRESULT_BY_HAND_MSG = 300017,  // crb::HandResult: for the hand review
  MSG_TYPE_ENUM_CRB_CLOSE_ALL_HIDDEN_PAG_MSG = 300018,  // OpeningPag
  MSG_TYPE_ENUM_CRB_NOTIFY_SETTING_GAMETHEME_MSG = 300019,  // the table theme changed
  MSG_TYPE_ENUM_CRB_NOTYFY_UPDATE_INFOPAG_MSG = 300020,  // InfoPagUser: for the info cards
  MSG_TYPE_ENUM_CRB_UPDATE_BILL_USER_BASE_INFO_PAG = 300021,  // ChangedUser: for records and info cards
  MSG_TYPE_ENUM_CRB_SELF_ITEM_FACE_MSG = 300022,  // PaidItem: the own user threw one
  MSG_TYPE_ENUM_CRB_UPDATE_FRIEND_FACE_ITEM_PAG = 300023,  // a thrown item is paid
  MSG_TYPE_ENUM_CRB_GET_INPUT_LOCAL_TEXT_MSG = 30024,  // InputText: from the remark input to the info card
  MSG_TYPE_ENUM_CRB_NOTIFY_CLOSE_INPUT_MSG = 300025,  // ChangedUser: the remark input closed
  MSG_TYPE_ENUM_CRB_DELAY_OPEN_IME_MSG = 300026,  // the remark input asks for the keyboard
  MSG_TYPE_ENUM_CRB_NOTYFY_SHOW_VOICESTATE_MSG = 300027,  // VoiceState: a player was muted or is heard again
  MSG_TYPE_ENUM_CRB_NOTYFY_SETTING_GAMEMUTE_OFF_ON_MSG = 300028,
  MSG_TYPE_ENUM_CRB_NOTYFY_SETTING_CHATMUTE_OFF_ON_MSG = 300029,  // the chat mute setting changed
  MSG_TYPE_ENUM_CRB_VISIBLE_FACE_BUTTON_MSG = 300060,
  MSG_TYPE_ENUM_CRB_START_SYSTEM_BULLET_SCREEN_PAG_MSG = 300061,  // opens the comment lanes
  MSG_TYPE_ENUM_CRB_ADD_BULLET_DATA_MSG = 300062,  // BulletData: a comment
  MSG_TYPE_ENUM_CRB_UPDATE_BUYIN_CONTROL_STATE_PAG = 300063,
  MSG_TYPE_ENUM_CRB_NOTIFY_CLOSE_COMMENT_MSG = 300064,
  MSG_TYPE_ENUM_CRB_NOTIFY_BOTTOM_MENU_CLICK_FALSE = 300065,  // MenuTouch: the menu bar takes touches or not
  MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_BUYIN_MSG = 300066,  // the league clubs arrived
  MSG_TYPE_ENUM_CRB_CHANGE_SOUND_STATE = 300067,  // the voice settings changed
  MSG_TYPE_ENUM_CRB_SET_MAINMENU_ZORDER_MSG = 300068,  // DeskZOrder: of the menu bar, 30 or 15
  MSG_TYPE_ENUM_CRB_NOTYFY_MICROPHONE_CHANGEIMAGE_MSG = 300069,  // MicrophoneState
  MSG_TYPE_ENUM_CRB_NOTYFY_MICROPHONE_UPDATETIMETEXT_MSG = 300070,  // VoiceTime
  MSG_TYPE_ENUM_CRB_PAUSE_UPDATE_PAG_MSG = 300071,  // the room was paused or goes on: for the operation menu
  MSG_TYPE_ENUM_CRB_SHOW_HIDE_PART_PAG = 300072,
  MSG_TYPE_ENUM_CRB_INSURANCE_CLOSE_PAG = 300073,
  MSG_TYPE_ENUM_CRB_UPDATE_REALTIMESITUATIONMAIN_DATA_PAG = 300074,  // StandingsUpdate
  MSG_TYPE_ENUM_CRB_VISIBLE_WAITTING_PAG_MSG = 300075,  // ShowOrHide: of the wait tip, under the pause screen
  MSG_TYPE_ENUM_CRB_COLLECTION_SUCCESS_PAG = 300076,  // a hand was added to the favourites
  MSG_TYPE_ENUM_CRB_REMOVE_COLLECTION_SUCCESS_PAG = 300077,  // a hand was taken off the favourites
  MSG_TYPE_ENUM_CRB_GAME_ACTION_MSG = 300078,  // crb::OwnAction: the answer to the own ante, raise or fold
  MSG_TYPE_ENUM_CRB_GAME_ACTION_OPERATION_MSG = 300079,
  MSG_TYPE_ENUM_CRB_RECONNECT_UPDATE_MSG = 300080,  // the hand begins anew from the room model
  MSG_TYPE_ENUM_CRB_HEAD_SHOW_MSG = 300081,
  MSG_TYPE_ENUM_CRB_CLEAR_OPERATION_FLAG_MSG = 300082,  // the own action may be tried again
  MSG_TYPE_ENUM_CRB_ACTION_GAME_START_MSG = 300100,
  MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_MSG = 300101,  // crb::GameResult: the dealer's cards are shown
  MSG_TYPE_ENUM_CRB_ACTION_GAME_DEAL_CARDS_MSG = 300103,  // crb::DealCards
  MSG_TYPE_ENUM_CRB_ACTION_GAME_FLIP_CARDS_MSG = 300104,  // crb::FlipCards
  MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG = 300105,  // crb::BetChip: chips fly to the piles
  MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG = 300105,  // crb::GameOver: the piles are collected
  MSG_TYPE_ENUM_CRB_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG = 300106,  // crb::FoldCards
  MSG_TYPE_ENUM_CRB_ACTION_GAME_PAUSE_AND_RESUME_MSG = 300108,  // the seats refresh their countdowns
  MSG_TYPE_ENUM_CRB_ACTION_GAME_WIN_JACKPOT_MSG = 300109,  // crb::WinJackpot
  MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_WIN_LOST_SHOW_MSG = 300110,
  MSG_TYPE_ENUM_CRB_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG = 300124,  // ChangedUser: that user's stack redraws
  MSG_TYPE_ENUM_CRB_UPDATE_BUYIN_CONTROL_ENABLE_MSG = 300125,  // BuyinControl
  MSG_TYPE_ENUM_CRB_UPDATE_BUYIN_CONTROL_DISABLE_MSG = 300126,  // BuyinControl
  MSG_TYPE_ENUM_CRB_FREE_FACE_MSG = 300127,  // PlayerFace
  MSG_TYPE_ENUM_CRB_CHANGE_CONTINUE = 300128,
  MSG_TYPE_ENUM_CRB_DELAY_ITEM_UPDATE_MSG = 300129,  // the countdowns run anew, with the time that was bought
  MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG = 30130,  // LeagueCredit
  MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG = 30131,  // read the league coins again
};
