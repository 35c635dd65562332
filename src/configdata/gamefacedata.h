// The faces that a player can show: free ones, and magic ones in an edition for each language.
#pragma once

#include <string>
#include <vector>

struct GameFace {
  std::string id;    // as the host's comment box names it
  std::string icon;  // the still picture
  std::string plist;
  std::string plistpng;
  std::string plistimage;  // the pattern of the frames' names, from 1
  int num = 0;
  float timer = 0;  // seconds a frame
  int repeatTimes = 1;
  std::string animatesprite;  // the seat's sprite that shows it
  float scale = 1;
};

const std::vector<GameFace>& FreeFaces();
const std::vector<GameFace>& MagicFaces(int aiLanguage);
