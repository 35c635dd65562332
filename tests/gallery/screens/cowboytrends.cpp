// Round the cowboy table: its menu bar, the marquee, and the trends with a long past and with none.
#include "cowboypoker/cowboyeventdata.h"
#include "gallery/gallery.h"

namespace tableclient {

namespace {

void ShowMarquee(Visit& aiVisit) {
  aiVisit.Wait(1000);
  aiVisit.Open("cowboypaomadengpag", cowboy::Marquee{"Belle", "123450"});
  aiVisit.Show("", 2400);
}

auto ShowTrends(std::string aiPast) {
  return [=](Visit& aiVisit) {
    aiVisit.Tap("btn_trendmap");
    aiVisit.Show("roads" + aiPast);
    aiVisit.Tap("statisticsbutton");
    aiVisit.Show("statistics" + aiPast);
  };
}

const gallery::Screens Local_Screens({"cowboy"},
                                     {
                                         {"cowboymainmenupag", [](Visit& aiVisit) { aiVisit.Wait(1000); }},
                                         {"cowboypaomadengpag", ShowMarquee},
                                         {"cowboytrendstatisticspag", ShowTrends("")},
                                         {"cowboytrendstatisticspag", ShowTrends("-empty"),
                                          [](TableOptions& aiTable) { aiTable.miPastHands = 0; }},
                                     });

}  // namespace

}  // namespace tableclient
