// The battery is asked for once a minute, and when the charger comes or goes.
#include "comm/table/signaltimepag.h"

#include <fmt/chrono.h>

#include "host/record.h"
#include "hub.h"
#include "numbertexts.h"
#include "stage/controls.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
constexpr stage::Color LOCAL_ELECTRICITY_GREEN_COLOR{97, 255, 112};
constexpr stage::Color LOCAL_ELECTRICITY_RED_COLOR{255, 42, 0};
constexpr int Local_LowBattery = 20;  // percent
constexpr float Local_BelowNotch = -45;

// The iPhone X question comes first, so the platform's own case doesn't count there. What has no
// case gets the general layout.
std::string_view LayoutName(const gameglobal& aiGlobal) {
  if (aiGlobal.GetIsIphoneXPlatform()) return "SIGNALTIME_NODE_IPHONEX";
  switch (aiGlobal.GetPhonePlatform()) {
    case DESIGNSIZE_PHONE_NAME::IPHONE_4: return "SIGNALTIME_NODE_I4";
    case DESIGNSIZE_PHONE_NAME::IPAD: return "SIGNALTIME_NODE_IPAD";
    default: return "SIGNALTIME_NODE";
  }
}

// By the connection's delay in milliseconds, which the host measures; 0: there is no connection.
const char* SignalIcon(std::int64_t aiValue) {
  if (aiValue <= 0) return "CHECK_SELECTED_NO_SIGNAL_ICON";
  // Each bound belongs to the better icon: 499 is still good, 500 to 799 general, 800 poor.
  if (aiValue <= 499) return "CHECK_SINGNAL_GOOD_ICON";
  if (aiValue <= 799) return "CHECK_SELECTED_GENERAL_ICON";
  return "CHECK_SELECTED_POOR_ICON";
}
}  // namespace

// The layout is loaded before the messages are listened to, because both handlers write into its
// nodes.
void signaltimepag::Init() {
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  miPagObj = stage::loadLayout(miGameDesk.LayoutModule(LayoutName(tGlobal)));
  for (const char* tText : {"signaltext", "electricitytext"})
    miPagObj.get<stage::Text>(tText).setFont(GAME_NUMBER_FONT_NAME);
  // SetElectricity goes on setting this text, but doesn't show it again.
  if (tGlobal.GetIsIphoneXPlatform()) miPagObj.get("electricitytext").setVisible(false);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_SINGNAL_VALUE_MSG, this,
                    &signaltimepag::OnUpdateSingnalValue);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_NOTIFY_PHONE_CHARGE_MSG, this, &signaltimepag::OnUpdatePhoneCharge);
}

void signaltimepag::AdaptResolution() {
  miPagObj.get("electricitynode").setX(stage::Stage::current().visibleSize().width);
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  // The notch's height is 0 in a split screen, where a lowered clock would meet the menu button.
  const bool tHasNotch = tGlobal.GetIsIphoneXPlatform() &&
                         tGlobal.GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::UP, 0, true) > 0;
  // Both groups are placed outright, not moved by a distance, so this can run again: 0 puts them
  // back once the notch no longer counts.
  for (const char* tGroup : {"signalnode", "electricitynode"})
    miPagObj.get(tGroup).setY(tHasNotch ? Local_BelowNotch : 0);
}

void signaltimepag::OnUpdateSingnalValue(const SignalValue& aiSignal) {
  const std::int64_t tValue = ArgumentInteger({aiSignal.miValue}, 0);
  auto& tIcon = miPagObj.get<stage::Image>("signalimage");
  tIcon.setFile(miThemeTables.Text("USER_STATE_IMAGE", SignalIcon(tValue)));
  tIcon.setVisible(true);
  miPagObj.get("signalnotext").setVisible(false);  // given: the icon alone tells that there is no signal
}

void signaltimepag::OnUpdatePhoneCharge(const PhoneCharge& aiCharge) {
  SetElectricity();
  // The notice is newer than the host's answer, which SetElectricity has just shown.
  miPagObj.get("chargeimage").setVisible(aiCharge.miIsCharge == 1);
}

void signaltimepag::SetElectricity() {
  const HostRecord tBattery = Host().GetBatteryLevelAndCharge();
  // Without a level the battery counts as empty. A level outside 0 to 1 is pulled to the nearer
  // end: -1 shows 0%, and 1.2 shows 100%.
  const double tLevel = std::clamp(RecordNumber(tBattery, "BatteryLevel").value_or(0), 0.0, 1.0);
  // Bar, colour and text share this whole number, so they agree: 0.209 becomes 20, which is red
  // and reads "20%".
  const int tPercent = static_cast<int>(RoundDown(tLevel * 100));
  miPagObj.get("chargeimage").setVisible(RecordInteger(tBattery, "Charge") == 1);
  auto& tBar = miPagObj.get<stage::LoadingBar>("electricityloadingbar");
  tBar.setPercent(static_cast<float>(tPercent));
  tBar.setColor(tPercent <= Local_LowBattery ? LOCAL_ELECTRICITY_RED_COLOR : LOCAL_ELECTRICITY_GREEN_COLOR);
  miPagObj.get<stage::Text>("electricitytext").setText(fmt::format("{}%", tPercent));
}

void signaltimepag::OnUpdate(float) {
  const std::time_t tNow = Hub::GetLocationMilliTime() / 1000;
  const std::int64_t tMinute = tNow / 60;
  // At 125 seconds the minute is 2, and nothing more happens until 180. The test is for unequal,
  // not later, so a clock that is set back is followed too. The start value -1 lets the first call
  // through.
  if (tMinute == miBeginTime) return;
  miBeginTime = tMinute;
  // If the conversion fails, the old time stays for this minute, but the battery is still asked
  // for.
  if (std::tm tLocal; localtime_r(&tNow, &tLocal))
    miPagObj.get<stage::Text>("signaltext").setText(fmt::format("{:%H:%M}", tLocal));
  SetElectricity();
}

}  // namespace tableclient
