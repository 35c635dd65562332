/*
 * Registers the tip screens of a table with seats, each under a fixed name or one that begins with
 * the game's prefix.
 */
#include "comm/tips/seatedtips.h"

#include "comm/tips/commontippag.h"
#include "comm/tips/errorpag.h"
#include "comm/tips/graytipspag.h"
#include "comm/tips/leavedeskpag.h"
#include "comm/tips/pausepag.h"
#include "comm/tips/waitpag.h"
#include "comm/tips/weaktipspag.h"

namespace tableclient {

void RegisterSeatedTips(uimgrbase& aiScreens, const std::string& aiPrefix) {
  aiScreens.Register<commontippag>("commontippag");
  aiScreens.Register<errorpag>("errorpag");
  aiScreens.Register<weaktipspag>(aiPrefix + "weaktipspag");
  // With the prefix "crb" this one is registered as "crbpausepag", while "errorpag" is called the
  // same in every game.
  aiScreens.Register<pausepag>(aiPrefix + "pausepag");
  aiScreens.Register<waitpag>(aiPrefix + "waitpag");
  aiScreens.Register<graytipspag>("graytipspag");
  aiScreens.Register<waitingotherpag>("waitingotherpag");
  aiScreens.Register<leavedeskpag>("leavedeskpag");
}

}  // namespace tableclient
