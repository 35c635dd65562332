// The info cards, the editor of alias and tag, and the settings.
#include "comm/settings/settingpag.h"
#include "cowboypoker/game/dormant/cowboysettings.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "gallery/gallery.h"
#include "support/openscreen.h"

namespace tableclient {

namespace {

// The head is looked up anew on each check, since it exists only once the table has drawn its
// players; tapping at once would dereference a null pointer. The lookup before the tap repeats the
// one that has just succeeded. Without a name HeadOf gets an empty one, which is how the user's
// own card is reached below.
void TapHead(Visit& aiVisit, std::string_view aiName = {}) {
  aiVisit.WaitUntil([&] { return HeadOf(aiName) != nullptr; });
  TapOn(*HeadOf(aiName));
  aiVisit.Wait(100);
}

// Takes the last player who is not the user, from a copy of the dealer's list. At least one other
// player must sit there, because back() on an empty vector is undefined.
std::string Neighbour(Visit& aiVisit) {
  std::vector<std::int64_t> tPlayers = aiVisit.GetClub().GetDealer().GetPlayers();
  std::erase(tPlayers, aiVisit.GetClub().GetUuid());
  return aiVisit.GetClub().GetUser(tPlayers.back())->strnick();
}

void WriteNotes(Visit& aiVisit, const std::string& aiAlias, const std::string& aiTag) {
  stage::Stage& tStage = stage::Stage::current();
  aiVisit.MayShorten(aiAlias);
  aiVisit.Tap("remarktextfield");
  tStage.press(stage::EditKey::End);
  // End puts the cursor behind the old alias, and the 80 backspaces then delete it from there. An
  // alias of more than 80 characters would keep its beginning.
  tStage.type(std::string(80, '\b') + aiAlias);
  aiVisit.Tap("tagtextfield");
  tStage.type(aiTag);
}

void OtherCard(Visit& aiVisit) {
  TapHead(aiVisit, Neighbour(aiVisit));
  aiVisit.Show();
  aiVisit.Tap("remarktext");
  WriteNotes(aiVisit, "老王", "前位紧，后位松；河牌爱诈唬，输了就会上头");
  aiVisit.Tap("savebutton");
  aiVisit.Tap("addfriendbutton");
  aiVisit.Show("noted", 3000);
  // This card is opened by uuid, for the club's last member, and so needs no head at the table.
  aiVisit.Open("*otherinfopag", UserCard{.uuid = aiVisit.GetClub().GetMembers().back().uuid()});
  aiVisit.Show("waiting");
}

void Editor(Visit& aiVisit) {
  TapHead(aiVisit, Neighbour(aiVisit));
  aiVisit.Tap("remarktext");
  aiVisit.Show();
  WriteNotes(aiVisit, "", "Raises early, folds late, tilts after a loss ");
  // The composed words are left unfinished, so that the picture catches the field in the middle of
  // input.
  stage::Stage::current().compose("lao wang");
  aiVisit.Show("typing");
}

void BothPages(Visit& aiVisit) {
  aiVisit.Open("*settingpag");
  aiVisit.Show();
  aiVisit.Tap("advancebutton");
  aiVisit.Show("creator");
}

void Settings(Visit& aiVisit) {
  aiVisit.Wait(100);
  BothPages(aiVisit);
}

const gallery::Screens Local_Screens({"stud", "pineapple"},
                                     {
                                         {"*otherinfopag", OtherCard},
                                         {"*otherinfoselfpag", [](Visit& aiVisit) { TapHead(aiVisit); }},
                                         {"*commoninputpag", Editor},
                                         {"*settingpag", Settings},
                                     });

// No cowboy table registers them.
void CowboySettings(Visit& aiVisit) {
  aiVisit.Wait(100);
  // The cast is unchecked and holds only because this way is registered for cowboy tables alone.
  auto& tRoom = static_cast<gameroomcowboy&>(*aiVisit.GetDesk().GetGameRoom());
  // Making the user the room's creator has to come before the pages open, as they are shown under
  // the name of creator.
  tRoom.GetGameRoomBaseInfo()->mutable_stcreaterbaseinfonet()->set_uuid(tRoom.GetUuid());
  // BothPages opens the page by its starred name, so the cowboy page must be registered by then.
  aiVisit.GetDesk().GetUiMgr()->Register<settingpag>("cowboysettingpag", CowboySettingTerms);
  BothPages(aiVisit);
}

const gallery::Screens Local_CowboyScreens({"cowboy"}, {{.miScreen = "cowboysettingpag",
                                                         .miWay = CowboySettings,
                                                         .miWidget = "pageview",
                                                         .miIsOfGallery = true}});

}  // namespace

}  // namespace tableclient
