// What stands round every game's screens: the spinner, and the picture that shows until a desk covers it.
#include "gallery/gallery.h"

namespace tableclient {

namespace {

void WaitForTheRoom(Visit& aiVisit) {
  PracticeHost& tHost = aiVisit.miTable.miHost;
  aiVisit.Wait(1000);
  tHost.Call("DidEnterBackgroundHandler");
  tHost.miIsConnected = false;
  tHost.Call("WillEnterForegroundHandler");
}

void WaitForTheDesk(Visit& aiVisit) {
  PracticeHost& tHost = aiVisit.miTable.miHost;
  tHost.Call("ClearGameScrpHandler");
  tHost.miIsConnected = false;
}

const gallery::Screens Local_Screens(
    {"stud", "pineapple", "cowboy"},
    {
        {.miScreen = "lodingpag", .miWay = WaitForTheRoom, .miWidget = "mark"},
        {.miScreen = "transitionpag",
         .miWay = WaitForTheDesk,
         .miWidget = "logoimage",
         .miDevices = {"android", "landscape"}},
    });

}  // namespace

}  // namespace tableclient
