// A row serves one player after another, so everything is set each time, also what is empty.
#include "comm/records/reviewrow.h"

#include <cmath>

#include "comm/cards/cards.h"
#include "comm/records/listparts.h"
#include "comm/screen/widgets.h"
#include "hub.h"
#include "numbertexts.h"

namespace tableclient {

// Shows who a review row belongs to, and turns results and hand types into text. SetPlayer stores
// the user id, and the name and head are looked up by it each time, so a change of either needs
// only another call.
constexpr stage::Color Local_Name_Color_Self{107, 181, 238};
constexpr stage::Color Local_Name_Color_Other{255, 255, 255};

reviewrow::reviewrow(std::string_view aiLayout)
    : miPagObj(stage::loadLayout(aiLayout)), miListItem(AsListItem(miPagObj, "im_bg")) {}

void reviewrow::SetPlayer(const Player& aiPlayer) {
  // The id must be set first, as SetUserNameAndHead reads it below.
  miUuid = aiPlayer.miUuid;
  miPagObj.get("im_bg_img").setVisible(aiPlayer.miIsStriped);
  miPagObj.get("dealernode").setVisible(aiPlayer.miIsDealer);
  miPagObj.get("selfimage").setVisible(aiPlayer.miIsSelf);
  miPagObj.get("usernametext").setColor(aiPlayer.miIsSelf ? Local_Name_Color_Self : Local_Name_Color_Other);
  SetUserNameAndHead();
}

void reviewrow::SetUserNameAndHead() {
  SetText(miPagObj, "usernametext", DisplayName(miUuid));
  SetHeadSprite();
}

void reviewrow::SetHeadSprite() {
  const HostRecord& tUser = G_Hub->GamegLobal->GetUserBaseInfoByUuid(miUuid);
  stage::Node& tBox = miPagObj.get("headimage");
  // Without this the former player's head would stay in a row that is used again.
  tBox.removeAllChildren();
  // For an unknown user the box's own picture stands in.
  if (!tUser.is_null()) FillWithHead(tBox, HeadOf(miUuid, tUser));
}

std::string GetWinScoreString(double aiValue) {
  // The sign is written apart from the size, so -12300 is a minus before the text for 12300. Zero
  // takes the plus.
  return (aiValue < 0 ? "-" : "+") + Global_ConversionNumToStr(std::abs(aiValue));
}

std::string GetPokerTypeName(const ThemeTables& aiThemeTables, int aiType) {
  // Both ends are valid types. Anything outside them gives an empty text without a lookup.
  if (aiType < CT_SINGLE || aiType > CT_KING_TONG_HUA_SHUN) return {};
  return aiThemeTables.Text("POKER_CT_NAME", aiType);
}

}  // namespace tableclient
