// Constants and small functions that every module of the client reads.
#pragma once

#include <string_view>

enum GAME_TYPE_ENUM : int {
  GAME_TYPE_TEXAS = 1,
  GAME_TYPE_POFC = 30,
  GAME_TYPE_CRB = 40,
  GAME_TYPE_COWBOY = 50,
};

enum LANGUAGE_TYPE : int {
  G_LANGUAGE_CHINESE_CN = 1,
  G_LANGUAGE_ENGLISH = 2,
  G_LANGUAGE_CHINESE_CNS = 3,
  G_LANGUAGE_JAPANESE = 4,
  G_LANGUAGE_PORTUGUES = 5,
};

enum THEMESTYLE : int {
  THEMESTYLE_ORIGINALIMAGE = 1,
  THEMESTYLE_GRINDBLACK = 2,
  THEMESTYLE_BLUE = 3,
  THEMESTYLE_GREEN = 4,
};

// The lines of a text: one more than its line feeds.
int getStringLineNum(std::string_view aiText);
