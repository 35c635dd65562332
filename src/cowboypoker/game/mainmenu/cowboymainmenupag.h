// The menu bar of the cowboy table: no voice, no faces, and a trend button that never shows.
#pragma once

#include "comm/menu/mainmenupag.h"

namespace tableclient::cowboy {

class cowboymainmenupag final : public mainmenupag {
 public:
  using mainmenupag::mainmenupag;
  bool FitView() override { return false; }  // a window of another size gets a new bar

 private:
  std::span<const Place> GetPlaces(bool aiIsNotched) const override;
  void AddButtonPagByGameType() override;
};

}  // namespace tableclient::cowboy
