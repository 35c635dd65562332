// The marquee of big wins: the table scene opens it with one line and adds others; after the last it closes.
#pragma once

#include <deque>

#include "cowboypoker/cowboypag.h"

namespace tableclient::cowboy {

class cowboypaomadengpag final : public cowboypag {
 public:
  explicit cowboypaomadengpag(gamedeskbase& aiDesk) : cowboypag(aiDesk) { miZOrder = 100; }
  void Init() override { miPagObj = stage::loadLayout("cowboypoker.uiscrp.chinese.marquee.paomadengnode"); }
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float aiSeconds) override;
  bool FitView() override;
  void AddMessage(const Marquee& aiMessage) { miMsgQueue.push_back(aiMessage); }

 private:
  void Start(const Marquee& aiMessage);
  float LayOutLine(const Marquee& aiMessage);  // gives its width

  std::deque<Marquee> miMsgQueue;
  std::optional<float> miWaitTimer;  // seconds since the last line left; none while one runs
  float miScrollEndX = 0;
};

}  // namespace tableclient::cowboy
