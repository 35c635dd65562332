// The items are read when they are first asked for.
#include "configdata/gameitemdata.h"

#include "configdata/rows.h"

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SheetAnimation, plist, plistpng, plistimage, num, timer,
                                                repeatTimes)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GameItem, idname, currencytype, currencynum, icon,
                                                disableicon, type, from, fly, to, fromsheet, flysheet,
                                                tosheet, killsheet, fromisturn, flyisturn, toisturn,
                                                isflyturnangle, isflymove, fromtime, flytime, flydelaytime,
                                                todelaytime, linedelayflytime, lineflytime, itemvoice)

std::vector<GameItem> ReadItems(const std::string& aiFile) { return ReadRows<GameItem>(aiFile); }

const std::vector<GameItem>& GameItems() {
  static const auto tItems = ReadItems("gameitemdata.json");
  return tItems;
}
