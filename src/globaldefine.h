// Constants and small functions that every module of the client reads.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

namespace tableclient {

enum GAME_TYPE_ENUM : int {
  GAME_TYPE_TEXAS = 1,
  GAME_TYPE_POFC = 30,
  GAME_TYPE_CRB = 40,
  GAME_TYPE_COWBOY = 50,
};

enum VIEW_ROTATE : int { VIEW_ROTATE_LANDSCAPE = 1, VIEW_ROTATE_PORTRAIT = 2 };

// How each game's table is held.
struct GameViewRotate {
  int miGameType;
  VIEW_ROTATE miViewRotate;
};
inline constexpr GameViewRotate GAME_TYPE_ENUM_VIEW_ROTATE[] = {{GAME_TYPE_TEXAS, VIEW_ROTATE_PORTRAIT},
                                                                {GAME_TYPE_POFC, VIEW_ROTATE_PORTRAIT},
                                                                {GAME_TYPE_CRB, VIEW_ROTATE_PORTRAIT},
                                                                {GAME_TYPE_COWBOY, VIEW_ROTATE_PORTRAIT}};
inline constexpr bool GAME_COWBOY_ENABLE_LANDSCAPE = true;  // the cowboy table opens as it was last turned

enum LANGUAGE_TYPE : int {
  G_LANGUAGE_CHINESE_CN = 1,
  G_LANGUAGE_ENGLISH = 2,
  G_LANGUAGE_CHINESE_CNS = 3,
  G_LANGUAGE_JAPANESE = 4,
  G_LANGUAGE_PORTUGUES = 5,
};
inline constexpr int G_GCurrentLanguage = G_LANGUAGE_CHINESE_CN;  // until the host starts a table

enum THEMESTYLE : int {
  THEMESTYLE_ORIGINALIMAGE = 1,
  THEMESTYLE_GRINDBLACK = 2,
  THEMESTYLE_BLUE = 3,
  THEMESTYLE_GREEN = 4,
};

enum class CARD_COLOR_ENUM {
  SQUARE = 1,  // diamonds
  CLUB = 2,
  RED = 3,    // hearts
  BLACK = 4,  // spades
  NONE = 5,
};

// What the wait tip waits for: the start of the game, or the creator's consent to a buy-in.
enum WAITTING_TYPE : int {
  LOCAL_STARTED_WAITTING_TYPE = 1,
  LOCAL_CONTROL_ENABLE_WAITTING_TYPE = 2,
};

// Hole cards in hold'em, Omaha and five-card Omaha.
inline constexpr std::size_t GAME_HEAD_NUM = 2;
inline constexpr std::size_t GAME_OMAHA_HEAD_NUM = 4;
inline constexpr std::size_t GAME_OMAHA5_HEAD_NUM = 5;

// Dormant: a tournament's result or a hand. CClientPlatform::Share has the numbers in use.
enum SHARE_TYPE : int { SNG_SHARE_TYPE = 1, BRAND_SHARE_TYPE = 2 };

// Dormant: the values of a quick raise that are no share of the pot.
enum RAISE_OPTION : int { RAISE_OPTION_NIL = -1, RAISE_OPTION_ALLIN = -999 };

// The rim that SetHeadSprite leaves free all round a head's picture.
inline constexpr float HEAD_IMAGE_OFF = 8;
// The scale of heads, chips, faces, thrown items and the own win effect: on every platform, despite its name.
inline constexpr float G_Android_Scale_Ratio = 2;

inline constexpr const char* GAME_NUMBER_FONT_NAME = "number";  // the stage's font for amounts

struct CardInfo {
  int miCard = 0;    // 0 to 51: spades, hearts, clubs, diamonds, each from the ace
  int miCardId = 0;  // 2 to 14, the ace
  CARD_COLOR_ENUM miCardColor = CARD_COLOR_ENUM::NONE;  // NONE for what is none of the 52 cards
};
CardInfo GetCardInfo(int aiCard);
bool cardsort(const CardInfo& aiOne, const CardInfo& aiOther);  // the higher rank first, then the higher suit
void SortCard(std::vector<CardInfo>& aiCardInfoList);           // dormant, as is cardsort

// What the lists don't have in common: {1, 1, 2} and {1, 3} give {1, 2, 3}, the first list's items first.
std::vector<std::int64_t> array_diff(const std::vector<std::int64_t>& aiFirst,
                                     std::vector<std::int64_t> aiSecond);  // dormant

int getStringLineNum(std::string_view aiText);  // one more than its line feeds

}  // namespace tableclient
