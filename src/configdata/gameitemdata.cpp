/*
 * Turns the rows of the item table into GameItem values. ReadRows parses the file and has
 * from_json fill one item for each row, field by field through Read and sheet by sheet through
 * ReadSheet. GameItems does this on its first call and returns the same list from then on.
 */
#include "configdata/gameitemdata.h"

#include "configdata/rows.h"

namespace tableclient {
namespace {
template <class Value>
void Read(const nlohmann::json& aiRow, const std::string& aiKey, Value& aiValue) {
  // What the field already holds is the fallback, so a row without "currencytype" keeps gold. A
  // value of the wrong kind throws, and then ReadRows returns no rows at all.
  aiValue = aiRow.value(aiKey, aiValue);
}

// The keys of a sheet begin with whose it is: "fromplist", "flypnum", "toactiontimes".
SheetAnimation ReadSheet(const nlohmann::json& aiRow, const std::string& aiWhose) {
  SheetAnimation tSheet;
  Read(aiRow, aiWhose + "plist", tSheet.plist);
  Read(aiRow, aiWhose + "plistpng", tSheet.plistpng);
  Read(aiRow, aiWhose + "plistimage", tSheet.plistimage);
  // The frame count of "from" is thus read from "frompnum".
  Read(aiRow, aiWhose + "pnum", tSheet.num);
  Read(aiRow, aiWhose + "animstimer", tSheet.timer);
  Read(aiRow, aiWhose + "actiontimes", tSheet.repeatTimes);
  return tSheet;
}
}  // namespace

// The JSON library finds this function through GameItem's namespace, so it has to stay in it.
static void from_json(const nlohmann::json& aiRow, GameItem& aiItem) {
  Read(aiRow, "idname", aiItem.idname);
  Read(aiRow, "currencytype", aiItem.currencytype);
  // FitToAField has made each number a double, so 2.5 would be read as 2 here.
  Read(aiRow, "currencynum", aiItem.currencynum);
  Read(aiRow, "icon", aiItem.icon);
  Read(aiRow, "disableicon", aiItem.disableicon);
  Read(aiRow, "type", aiItem.type);
  Read(aiRow, "from", aiItem.from);
  Read(aiRow, "fly", aiItem.fly);
  Read(aiRow, "to", aiItem.to);
  aiItem.fromsheet = ReadSheet(aiRow, "from");
  aiItem.flysheet = ReadSheet(aiRow, "fly");
  aiItem.tosheet = ReadSheet(aiRow, "to");
  aiItem.killsheet = ReadSheet(aiRow, "kill");
  Read(aiRow, "fromisturn", aiItem.fromisturn);
  Read(aiRow, "flyisturn", aiItem.flyisturn);
  Read(aiRow, "toisturn", aiItem.toisturn);
  Read(aiRow, "isflyturnangle", aiItem.isflyturnangle);
  Read(aiRow, "isflymove", aiItem.isflymove);
  Read(aiRow, "fromtime", aiItem.fromtime);
  Read(aiRow, "flytime", aiItem.flytime);
  Read(aiRow, "flydelaytime", aiItem.flydelaytime);
  Read(aiRow, "todelaytime", aiItem.todelaytime);
  Read(aiRow, "linedelayflytime", aiItem.linedelayflytime);
  Read(aiRow, "lineflytime", aiItem.lineflytime);
  Read(aiRow, "itemvoice", aiItem.itemvoice);
}

std::vector<GameItem> ReadItems(const std::string& aiFile) { return ReadRows<GameItem>(aiFile); }

const std::vector<GameItem>& GameItems() {
  static const auto tItems = ReadItems("gameitemdata.json");
  return tItems;
}

}  // namespace tableclient
