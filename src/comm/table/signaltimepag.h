// The status bar at the top of a table: signal, time and battery. The table scene makes and runs it.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class signaltimepag final : public tablepag {
 public:
  using tablepag::tablepag;
  void Init() override;
  void OnUpdate(float aiSeconds) override;
  void AdaptResolution() override;

 private:
  void OnUpdateSingnalValue(const SignalValue& aiSignal);
  void OnUpdatePhoneCharge(const PhoneCharge& aiCharge);
  void SetElectricity();

  std::int64_t miBeginTime = -1;  // the minute that the clock shows, counted from 1970
};

}  // namespace tableclient
