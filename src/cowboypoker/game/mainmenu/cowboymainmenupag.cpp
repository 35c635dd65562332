// Upright the buttons stand in a row under the top edge; in landscape, in three corners.
#include "cowboypoker/game/mainmenu/cowboymainmenupag.h"

#include "comm/chat/bulletscreenbuttonpag.h"
#include "cowboypoker/cowboygameglobal.h"

namespace tableclient::cowboy {
namespace {
constexpr stage::Color Local_ReviewTint{250, 159, 0};
constexpr stage::Size Local_LandscapeSize{100, 100};  // of the review and the comment button

class cowboyoperatebuttonpag final : public operatebuttonpag {
 public:
  using operatebuttonpag::operatebuttonpag;
  void Init() override {
    operatebuttonpag::Init();
    if (!GetCowBoyIsLandscape()) return;
    miButton->setPictures("cowboypoker/landscape/btn_operation_normal.png",
                          "cowboypoker/landscape/btn_operation_pressed.png",
                          "cowboypoker/landscape/btn_operation_normal.png");
  }
};

// Opens the live standings, and asks for their two lists.
class notebuttonpag final : public menubutton {
 public:
  explicit notebuttonpag(gamedeskbase& aiDesk)
      : menubutton(aiDesk, "NOTEBUTTONNODE", "notebutton", "OnNoteButton") {}
  void Init() override {
    menubutton::Init();
    if (!GetCowBoyIsLandscape()) return;
    miButton->setPictures("cowboypoker/landscape/btn_playerinfo_normal.png",
                          "cowboypoker/landscape/btn_playerinfo_pressed.png",
                          "cowboypoker/landscape/btn_playerinfo_pressed.png");
  }

 private:
  void OnTap() override {
    miGameRoom.SetSituationPag("cowboyrealtimesituationmainpag");  // given; nobody reads it here
    Popup("realtimesituationmainpag");                             // without "cowboy": Popup adds the prefix
    CloseHiddenPags("realtimesituationmainpag");  // given; without effect, as no screen is ever hidden
    miGameDesk.GetRequests().AskForStandings();
  }
};

class reviewbuttonpag final : public menubutton {
 public:
  explicit reviewbuttonpag(gamedeskbase& aiDesk)
      : menubutton(aiDesk, "REVIEWBUTTONNODE", "reviewbutton", "OnReviewButton") {}
  void Init() override {
    menubutton::Init();
    if (GetCowBoyIsLandscape()) return miButton->setSize(Local_LandscapeSize);
    miButton->setColor(Local_ReviewTint);
  }

 private:
  void OnTap() override { Popup("reviewmainpag"); }
};

// Dormant: the layout hides its place. Given: its button has the name of the in-table menu's.
class trendmapbuttonpag final : public menubutton {
 public:
  explicit trendmapbuttonpag(gamedeskbase& aiDesk)
      : menubutton(aiDesk, "TRENDMAPBUTTONNODE", "operationbutton", "OnOperationButton") {}

 private:
  void OnTap() override {
    NextPopupPag("cowboytrendstatisticspag");  // takes the whole name, unlike Popup
    CloseHiddenPags("trendstatisticspag");
  }
};

class commentbuttonpag final : public resettablebulletbuttonpag {  // given, though nothing resets it
 public:
  using resettablebulletbuttonpag::resettablebulletbuttonpag;
  void Init() override {
    resettablebulletbuttonpag::Init();
    if (GetCowBoyIsLandscape()) miButton->setSize(Local_LandscapeSize);
  }

 private:
  bool OffersFaces() const override { return false; }  // the box that it opens takes comments alone
};
}  // namespace

std::span<const mainmenupag::Place> cowboymainmenupag::GetPlaces(bool aiIsNotched) const {
  using enum PHONE_DIRECTION_CONSTRAINT;
  static constexpr Place tUpright[] = {{"operationnode", 0.08, UP, 0.045},
                                       {"reviewnode", 0.2, UP, 0.045},
                                       {"bulletnode", 0.8, UP, 0.045},
                                       {"notenode", 0.92, UP, 0.045},
                                       {"trendmapnode", 0.92, UP, 0.045}};
  static constexpr Place tLandscape[] = {{"operationnode", 0.05, UP, 0.08},
                                         {"reviewnode", 0.89, DOWN, 0.065},
                                         {"bulletnode", 0.95, DOWN, 0.065},
                                         {"notenode", 0.95, UP, 0.08},
                                         {"trendmapnode", 0.92, UP, 0.045}};
  // Distances begin behind the notch (above, in landscape on the left): the buttons next to it have 0 there.
  static constexpr Place tUprightNotched[] = {{"operationnode", 0.08, UP, 0},
                                              {"reviewnode", 0.2, UP, 0},
                                              {"bulletnode", 0.8, UP, 0},
                                              {"notenode", 0.92, UP, 0},
                                              {"trendmapnode", 0.92, UP, 0}};
  static constexpr Place tLandscapeNotched[] = {{"operationnode", 0, UP, 0.08},
                                                {"reviewnode", 0.89, DOWN, 0.065},
                                                {"bulletnode", 0.95, DOWN, 0.065},
                                                {"notenode", 0.95, UP, 0.08},
                                                {"trendmapnode", 0.92, UP, 0}};  // given; it is hidden
  if (GetCowBoyIsLandscape()) return aiIsNotched ? tLandscapeNotched : tLandscape;
  return aiIsNotched ? tUprightNotched : tUpright;
}

void cowboymainmenupag::AddButtonPagByGameType() {
  AddButton<cowboyoperatebuttonpag>(Operation, "operationnode");
  AddButton<reviewbuttonpag>(Review, "reviewnode");
  AddButton<notebuttonpag>(Note, "notenode");
  AddButton<commentbuttonpag>(Bullet, "bulletnode");
  AddButton<trendmapbuttonpag>(TrendMap, "trendmapnode");
}

}  // namespace tableclient::cowboy
