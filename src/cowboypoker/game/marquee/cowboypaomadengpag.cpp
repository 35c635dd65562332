// A line names the winner, and the amount or the hand.
#include "cowboypoker/game/marquee/cowboypaomadengpag.h"

#include <charconv>

#include "numbertexts.h"
#include "stage/skeleton.h"
#include "stage/stage.h"

namespace tableclient::cowboy {

constexpr float Local_Speed = 300;  // units a second
constexpr float Local_GapSeconds = 1;
constexpr float Local_Space = 8;      // between the parts of a line
constexpr float Local_Height = 0.7f;  // of the screen

// What begins with no number shows as 0.
static std::string AmountText(const std::string& aiHundredths) {
  std::int64_t tAmount = 0;
  std::from_chars(aiHundredths.data(), aiHundredths.data() + aiHundredths.size(), tAmount);
  return NumberText(static_cast<double>(tAmount) / 100);
}

void cowboypaomadengpag::OnOpen(const EventData& aiData) {
  cowboypag::OnOpen(aiData);
  FitView();
  miMsgQueue.clear();
  const auto* tMessage = aiData.as<Marquee>();
  Start(tMessage ? *tMessage : Marquee{});
}

bool cowboypaomadengpag::FitView() {
  GetRootNode()->setPosition({0, stage::Stage::current().visibleSize().height * Local_Height});
  return true;
}

void cowboypaomadengpag::Start(const Marquee& aiMessage) {
  miScrollEndX = -LayOutLine(aiMessage);
  miWaitTimer.reset();
  miPagObj.get("infonode").setX(miPagObj.get("clipnode").size().width);
  auto& tBanner = miPagObj.get<stage::Skeleton>("banner");
  tBanner.clearTracks();
  tBanner.play(0, IsChinese() ? "a1" : "a2", false);
}

float cowboypaomadengpag::LayOutLine(const Marquee& aiMessage) {
  const bool tIsHand = aiMessage.miType == MARQUEE_CARD_TYPE;
  auto& tFace = miPagObj.get<stage::Image>("faceimage");
  tFace.setVisible(!aiMessage.miFaceUrl.empty());
  if (tFace.visible()) tFace.setFile(aiMessage.miFaceUrl);
  miPagObj.get("coinicon").setVisible(!tIsHand);
  SetText(miPagObj, "nametext", aiMessage.miNickName);
  SetText(miPagObj, "wintext", miThemeTables.Text(tIsHand ? "STR_TEXT_MARQUEE_HIT" : "STR_TEXT_MARQUEE_WIN"));
  SetText(miPagObj, "amounttext",
          tIsHand ? FormatText(miThemeTables.Text("STR_TEXT_MARQUEE_CARD_TYPE"), aiMessage.miCardTypeName)
                  : AmountText(aiMessage.miWinAmount));
  float tLeft = 0;
  for (const auto& tItem : miPagObj.get("infonode").children()) {
    if (!tItem->visible()) continue;
    tItem->setX(tLeft + tItem->size().width * tItem->anchor().x);
    tLeft += tItem->size().width + Local_Space;
  }
  return tLeft - Local_Space;
}

void cowboypaomadengpag::OnUpdate(float aiSeconds) {
  if (!miWaitTimer) {
    stage::Node& tLine = miPagObj.get("infonode");
    tLine.setX(tLine.position().x - Local_Speed * aiSeconds);
    if (tLine.position().x > miScrollEndX) return;
    miWaitTimer = 0;
    // At once: while a close is queued, the table scene would still add messages here, which nobody sees.
    if (miMsgQueue.empty()) miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, GetPagName()});
  } else if ((*miWaitTimer += aiSeconds) >= Local_GapSeconds) {
    Start(miMsgQueue.front());  // there is one, or the marquee would have closed
    miMsgQueue.pop_front();
  }
}

}  // namespace tableclient::cowboy
