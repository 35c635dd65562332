/*
 * Decides from the frame's shape whether the table stands upright or lies wide, then gives the
 * stage the design size that suits the device. Each question about the device gets a fresh Device,
 * filled from the host, the stage and the current rotation.
 */
#include "tableview.h"

#include "stage/stage.h"

namespace tableclient {

void tableview::FitDesignToFrame(int aiGameType) {
  stage::Stage& tStage = stage::Stage::current();
  const auto [tWidth, tHeight] = tStage.frameSize();
  const bool tMayLieWide = aiGameType == GAME_TYPE_COWBOY && GAME_COWBOY_ENABLE_LANDSCAPE;
  if (tHeight > tWidth) {
    miViewRotate = VIEW_ROTATE_PORTRAIT;
  } else if (tWidth > tHeight && tMayLieWide) {
    miViewRotate = VIEW_ROTATE_LANDSCAPE;
  } else {  // a square frame, or a wide one of a game that has no landscape
    // A frame of 1600 by 900 ends here for a game that may not lie wide, one of 1000 by 1000 for
    // every game.
    miViewRotate = miWishedRotate;
  }
  // Only after the rotation is settled, as GetDevice copies miViewRotate.
  const Device tDevice = GetDevice();
  tStage.setDesignSize(tDevice.GetPhoneDesignSize(),
                       tDevice.IsDesignSizeByHeight() ? stage::Fit::Height : stage::Fit::Width);
}

Device tableview::GetDevice() const {
  using Platform = CClientPlatform::Platform;
  const stage::Stage& tStage = stage::Stage::current();
  const Platform tPlatform = Host().GetPlatform();
  return {.miPlatform = tPlatform,
          .miFrame = tStage.frameSize(),
          .miVisible = tStage.visibleSize(),
          .miViewRotate = miViewRotate,
          .miIsIphoneX = tPlatform == Platform::Iphone && Host().GetIsIphoneX() > 0,
          .miModel = tPlatform == Platform::Android ? Host().GetCurDeviceModel() : std::string()};
}

}  // namespace tableclient
