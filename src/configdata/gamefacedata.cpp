/*
 * Loads the free faces and the two editions of the magic ones, each table on its first request,
 * and keeps them for good, so that FindFace can return pointers into them.
 */
#include "configdata/gamefacedata.h"

#include "configdata/rows.h"
#include "globaldefine.h"

namespace tableclient {

// A key that a row lacks leaves the member's default, so a face without "scale" has 1.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GameFace, id, icon, plist, plistpng, plistimage, num, timer,
                                                repeatTimes, animatesprite, scale)

std::vector<GameFace> ReadFaces(const std::string& aiFile) { return ReadRows<GameFace>(aiFile); }

const std::vector<GameFace>& gamefacedata::GetData() {
  static const auto tFaces = ReadFaces("gamefacedata.json");
  return tFaces;
}

const std::vector<GameFace>& gamemagicfacedata::GetDataByLanguage(int aiLanguage) {
  if (aiLanguage == G_LANGUAGE_CHINESE_CN) {
    static const auto miDataListCN = ReadFaces("gamemagicfacedata_cn.json");
    return miDataListCN;
  }
  static const auto miDataListENG = ReadFaces("gamemagicfacedata_eng.json");
  return miDataListENG;
}

const GameFace* FindFace(std::string_view aiId, int aiLanguage) {
  // The order decides between equal ids: the magic table is searched first.
  for (const auto* tFaces : {&gamemagicfacedata::GetDataByLanguage(aiLanguage), &gamefacedata::GetData()}) {
    const auto tFace = std::ranges::find(*tFaces, aiId, &GameFace::id);
    if (tFace != tFaces->end()) return &*tFace;
  }
  return nullptr;
}

}  // namespace tableclient
