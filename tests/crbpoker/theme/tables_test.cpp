// The stud tables as data: formats that take what their readers fill in, and texts that fit their widgets.
#include <algorithm>
#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include <fmt/printf.h>

#include "support/gametables.h"

namespace tableclient {

namespace {

const auto& Languages() { return TableSets().at("crbpoker").languages; }

// What is filled into a format text, and what must then show, in this order.
struct Reader {
  std::set<std::string> names;
  std::string (*fill)(const std::string& format);
  std::vector<std::string> shown;
};

const std::vector<Reader> readers = {
    {{"STR_TEXT_ROOM_NAME", "STR_TEXT_ROOM_JACKPOT", "STR_TEXT_PAUSE_WAITTING", "STR_REVIEW_BET_TEXT",
      "STR_REVIEW_RAISE_TEXT", "STR_REVIEW_JACKPOT_TEXT", "STR_SITDOWNBUYNODE_MULTMIN_DEALER"},
     [](const std::string& format) { return fmt::sprintf(format, "Ann"); },
     {"Ann"}},
    {{"STR_TEXT_ROOM_MINMAX_BET"},
     [](const std::string& format) { return fmt::sprintf(format, "1.5", "200"); },
     {"1.5", "200"}},
    {{"MAINSCENE_JACKPOT_WINNER_TEXT"},
     [](const std::string& format) { return fmt::sprintf(format, "Ann", "Flush", "12000"); },
     {"Ann", "Flush", "12000"}},
    {{"STR_PLAYER_BUYIN_TEXT", "STR_TEXT_SIT_DOWN_OTHER_USER_BUYIN_WAITTING", "STR_TEXT_AUDIO_TIME",
      "STR_TEXT_FORMAT_D", "STR_TEXT_CONTROL_ENABLE_WAITTING", "STR_TEXT_STANDBY_NUM_TEXT",
      "REVIEW_CRB_POKER_PATH", "STAND_PLAYER_PLAY_SOUND_IMAGE", "STR_SHORT_POKER_TYPE_PATH",
      "STR_TEXT_BTN_JACKPOT_PATH", "STR_TEXT_CHIP_JACKPOT_PATH", "STR_TEXT_CHIP_PATH",
      "STR_TEXT_TOP_JACKPOT_PATH", "STR_TEXT_POKER_FACE", "STR_TEXT_POKER_FACE_FOURCOLOR",
      "WIN_ANIMATE_IMAGE", "MICROPHONE_PRESSED_VOICE_ICON"},
     [](const std::string& format) { return fmt::sprintf(format, 7); },
     {"7"}},
    {{"STR_TEXT_FORMAT_K", "STR_TEXT_FORMAT_K0", "STR_TEXT_FORMAT_K1"},
     [](const std::string& format) { return fmt::sprintf(format, 7.0); },
     {"7", "K"}},
    {{"STR_TEXT_FORMAT_FLOAT"},  // dormant
     [](const std::string& format) { return fmt::sprintf(format, int64_t{12}, int64_t{50}); },
     {"12.050"}},
};

void ExpectFormatFits(const std::string& name, const std::string& text) {
  const auto reader = std::find_if(readers.begin(), readers.end(),
                                   [&](const Reader& reader) { return reader.names.contains(name); });
  if (reader == readers.end()) return;
  std::string filled;
  ASSERT_NO_THROW(filled = reader->fill(text)) << name << ": " << text;
  size_t end = 0;
  for (const std::string& shown : reader->shown) {
    const size_t at = filled.find(shown, end);
    ASSERT_NE(at, std::string::npos) << name << ": " << text;
    end = at + shown.size();
  }
}

// The width of a text's longest line in font sizes, within a tenth of what a sans serif font needs.
double WidthOf(const std::string& text) {
  double widest = 0, width = 0;
  for (const unsigned char byte : text) {
    if (byte == '\n')
      width = 0;
    else if (byte >= 0xE2)
      width += 1;  // Chinese and Japanese characters fill the square
    else if (byte >= 0x80 && byte < 0xC0)
      continue;
    else if (std::string_view(" iIjl.,:;'|!()").find(byte) != std::string_view::npos)
      width += 0.3;
    else if (std::string_view("frtJ-").find(byte) != std::string_view::npos)
      width += 0.38;
    else if (std::string_view("mwMW%").find(byte) != std::string_view::npos)
      width += 0.86;
    else
      width += byte >= 'A' && byte <= 'Z' ? 0.62 : 0.56;
    widest = std::max(widest, width);
  }
  return widest;
}

// Widgets as the layouts have them now. A text that is too long shows here at once; a widget that becomes
// narrower shows in the gallery alone, which measures what is drawn.
struct Box {
  double fontSize, width;
  std::vector<std::string> names;
};

const std::vector<Box> boxes = {
    {26,
     128,  // the other players' badges, which make the larger letters fit
     {"STR_PLAYER_OTHER_READY_TEXT", "STR_PLAYER_OTHER_BETTING_TEXT", "STR_PLAYER_OTHER_BETTED_TEXT",
      "STR_PLAYER_OTHER_CHECK_TEXT", "STR_PLAYER_OTHER_RAISE_TEXT", "STR_PLAYER_OTHER_FOLD_TEXT"}},
    {28,
     159,  // captions under the own action buttons
     {"STR_PLAYER_SELF_MIN_TEXT", "STR_PLAYER_SELF_MAX_TEXT", "STR_PLAYER_SELF_REBET_TEXT",
      "STR_PLAYER_SELF_FOLD_TEXT", "STR_PLAYER_SELF_JACKPOT_TEXT", "STR_PLAYER_SELF_RAISE_TEXT"}},
    {36, 150, {"STR_PLAYER_SELF_DEAL_TEXT"}},
    {28, 80, {"STR_TEXT_FREE", "STR_TEXT_NOT_ENOUGH"}},
    {30, 170, {"STR_PROMPT_RULES_TEXT_LIST"}},  // the own hand-type box
    {35, 420, {"POKER_CT_NAME"}},               // under the five cards of the review
    {30,
     150,  // stamped over a head
     {"STR_PLAYER_LEAVE_DESK_TEXT", "STR_PLAYER_BUYIN_TEXT", "STR_PLAYER_OTHER_BUYIN_TEXT"}},
    {30, 98, {"STR_PLAYER_OTHER_DELAY_TIME_TEXT"}},
    {44, 140, {"STR_PLAYER_EMPTY_TITLE_TEXT"}},
    {60, 280, {"MAINSCENE_START_BUTTON_TEXT"}},
    {40, 280, {"MAINSCENE_WAITING_TIP_TEXT"}},
    {40,
     620,  // the short tip
     {"STR_TEXT_CONTROL_ENABLE_TIPS", "STR_TEXT_CONTROL_DISABLE_TIPS", "STR_TEXT_CONTROL_DENY_TIPS",
      "STR_TEXT_COLLECTION_TIPS", "STR_TEXT_COLLECTION_FAULT_TIPS", "STR_TEXT_REMOVE_COLLECTION_TIPS",
      "STR_TEXT_REMOVE_COLLECTION_FAULT_TIPS", "STR_TEXT_ADD_FRIEND_SEND_TIPS",
      "STR_TEXT_COPY_ID_TO_CLIPBOARD", "STR_TEXT_REMARK_TIPS"}},
    {54,
     1020,  // the error and shop dialogs
     {"ERROR_TEXT_TYPE_ENUM", "STR_TEXT_GO_TO_SHOP_COIN_TEXT", "STR_TEXT_GO_TO_SHOP_DIAMOND_TEXT"}},
    {48,
     460,  // leaves room for the dots
     {"STR_TEXT_WAITTING_1", "STR_TEXT_WAITTING_2", "STR_TEXT_WAITTING_3"}},
    {48, 700, {"STR_TEXT_WAITTING_4", "STR_TEXT_CONTROL_ENABLE_WAITTING"}},
    {44, 1040, {"STR_TEXT_WAIT_LEAVETABLE"}},
    {38, 780, {"MTT_START_PUSH_TEXT", "MTT_START_CANCEL_PUSH_TEXT", "MTT_START_FULL_TABLE_PUSH_TEXT"}},
    {38, 220, {"MTT_START_PUSH_ENTER", "MTT_START_PUSH_BACK"}},
    {40, 520, {"STR_POP_BUY_TEXT_ADD_TIP"}},
    {44, 215, {"STR_BUYNODE_BUYBUTTON_STR"}},
    {44, 330, {"STR_SITDOWNBUYNODE_BUYBUTTON", "STR_BUYNODE_GIVEUP_STR"}},
    {40, 264, {"STR_REALTIMESITUATIONNODE_JACKPOTSTR"}},
    {36,
     104,  // tags under the heads of the final statistics
     {"STR_MATCHSTATISTICSNODE_MVP", "STR_MATCHSTATISTICSNODE_BOSS", "STR_MATCHSTATISTICSNODE_FISH"}},
    {40,
     176,  // four buttons in a row of the info card
     {"STR_OTHERINFONODE_NEW_VOICETEXT", "STR_OTHERINFONODE_NEW_ADDTEXT", "STR_OTHERINFONODE_NEW_STANDUPTEXT",
      "STR_OTHERINFONODE_NEW_KICKTEXT"}},
    {46, 330, {"STR_PROMPT_BTN_PROMPT", "STR_PROMPT_BTN_BASERULE", "STR_PROMPT_BTN_CALRULE"}},
};

}  // namespace

TEST(Tables, FormatTextsTakeWhatTheirReadersFillIn) {
  for (const char* house : {"crbpoker", ""})
    for (const auto& [name, language] : TableSets().at(house).languages) {
      SCOPED_TRACE(name);
      EachText("", language.texts, ExpectFormatFits);
      EachText("", language.layouts, ExpectFormatFits);
    }
}

TEST(Tables, HandTypesAreTenNames) {
  for (const auto& language : Languages())
    for (const char* list : {"STR_PROMPT_RULES_TEXT_LIST", "POKER_CT_NAME"}) {
      const auto names = language.second.texts.at(list).get<std::vector<std::string>>();
      EXPECT_EQ(names.size(), 10u) << language.first << " " << list;
      EXPECT_EQ(std::set(names.begin(), names.end()).size(), 10u) << language.first << " " << list;
    }
}

TEST(Tables, TextsFitTheirWidgets) {
  for (const auto& language : Languages())
    for (const Box& box : boxes)
      for (const std::string& name : box.names)
        EachText(name, language.second.texts.at(name), [&](const std::string&, const std::string& text) {
          EXPECT_LE(WidthOf(text) * box.fontSize, box.width) << language.first << " " << name << ": " << text;
        });
}

}  // namespace tableclient
