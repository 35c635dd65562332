// A running scene with one node to play in, and a sheet whose pictures are never drawn, only timed.
#pragma once

#include "configdata/sheetanimation.h"
#include "desktop/checkout.h"
#include "support/crbtable.h"

namespace tableclient {

class Play : public CrbTable {
 protected:
  void SetUp() override {
    Start();
    stage::addSearchPath(InCheckout("/tests/comm/table"));
    miNode = stage::Node::create();
    miStage->runScene(miNode);
  }
  static SheetAnimation Beats(float aiSeconds, int aiTimes = 1) {
    return {"beat.plist", "", "beat_%d.png", 2, aiSeconds / 2, aiTimes};
  }

  stage::NodePtr miNode;
};

}  // namespace tableclient
