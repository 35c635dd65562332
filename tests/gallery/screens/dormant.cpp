// The cowboy game's screens and layouts that no table opens, each made on a cowboy desk.
#include "cowboypoker/game/dormant/cowboytimetipspag.h"
#include "cowboypoker/game/dormant/playerpag.h"
#include "cowboypoker/game/gamedeskcowboy.h"
#include "gallery/gallery.h"
#include "stage/controls.h"

namespace tableclient {

namespace {

// Hides the table and shows this in its place. Its root goes to a share of the screen's width and height, and
// from there by aiOff: many layouts hang from a corner.
void Exhibit(Visit& aiVisit, const stage::NodePtr& aiRoot, stage::Vec2 aiShare, stage::Vec2 aiOff = {}) {
  stage::Node& tScene = *aiVisit.miTable.miStage.scene();
  const stage::Size tSize = aiVisit.miTable.miStage.visibleSize();
  // Only the first call for a table hides what is there and lays the cloth. Later ones, as for the
  // three seats, find the cloth by its name and add to it.
  if (!tScene.find("exhibit")) {
    // Done before the cloth is added, or the cloth would be hidden as well.
    for (const stage::NodePtr& tChild : tScene.children()) tChild->setVisible(false);
    const auto tCloth = stage::Image::create("common/kit/row.png");
    tCloth->setName("exhibit");
    tCloth->setScale(200);
    tScene.addChild(tCloth);
  }
  // On a view of 1000 by 2000, a share of {0.15, 1} with an offset of {0, 345} gives (150, 2345).
  aiRoot->setPosition(stage::Vec2{tSize.width * aiShare.x, tSize.height * aiShare.y} + aiOff);
  tScene.addChild(aiRoot);
}

// No screen fills these layouts, so here their samples are what they have to show.
void AdoptSamples(stage::Node& aiNode) {
  // Setting a text to what it already says marks it as filled, so the gallery doesn't report it as
  // a layout's sample. The copy into a string keeps the words apart from the node while it
  // changes.
  if (auto* tText = dynamic_cast<stage::Text*>(&aiNode)) tText->setText(std::string(tText->text()));
  for (const stage::NodePtr& tChild : aiNode.children()) AdoptSamples(*tChild);
}

// A layout as it is built, but with what the dresser adds.
gallery::Entry Built(const std::string& aiFolder, const std::string& aiName,
                     stage::Vec2 aiShare = {0.5f, 0.5f}, stage::Vec2 aiOff = {},
                     std::function<void(const stage::Layout&)> aiDress = {}) {
  // The way runs long after this function has returned, so it captures all its arguments by value.
  return {.miScreen = aiName,
          .miWay =
              [=](Visit& aiVisit) {
                // A folder that starts with uiscrp. is already complete, as in
                // uiscrp.buyin.sitdownbuynode. Others get the cowboy prefix: player and
                // playerothernode become cowboypoker.uiscrp.chinese.player.playerothernode.
                const std::string tOwner =
                    aiFolder.starts_with("uiscrp.") ? "" : "cowboypoker.uiscrp.chinese.";
                const auto tLayout = stage::loadLayout(tOwner + aiFolder + "." + aiName);
                // Dressing comes before the samples are adopted, so that texts in the parts it
                // adds are adopted too.
                if (aiDress) aiDress(tLayout);
                AdoptSamples(*tLayout.root);
                Exhibit(aiVisit, tLayout.root, aiShare, aiOff);
              },
          .miWidget = "exhibit",
          .miDevices = {"android"},
          .miIsOfGallery = true};
}

// Loads a new copy at each call, so that Row can hang one on each of its five places.
stage::NodePtr Part(const std::string& aiName) {
  return stage::loadLayout("cowboypoker.uiscrp.chinese.player." + aiName).root;
}

gallery::Entry Row(const std::string& aiName) {
  return Built("player", aiName, {0.5f, 0.5f}, {}, [](const stage::Layout& aiLayout) {
    // The digit is a char and is appended as such, which gives opnode1 to opnode5.
    for (const char tPlace : {'1', '2', '3', '4', '5'}) {
      aiLayout.get(std::string("opnode") + tPlace).addChild(Part("playerotherbackcardnode"));
    }
    aiLayout.get("typetiptext").setVisible(false);  // as every seat does
  });
}

void Seats(Visit& aiVisit) {
  aiVisit.PlayUntilState(TavorinCowBoy_pb::GAME_STATE_BETTING);
  aiVisit.Wait(1000);
  // Owns the seats until the end of the way. They live on the heap, so references to them stay
  // good while the vector grows.
  std::vector<std::unique_ptr<cowboy::playerpag>> tSeats;
  for (const stage::Vec2 tShare : {stage::Vec2{0.5f, 0.7f}, {0.2f, 0.3f}, {0.8f, 0.3f}}) {
    auto& tSeat = *tSeats.emplace_back(std::make_unique<cowboy::playerpag>(aiVisit.GetDesk()));
    tSeat.Init();
    // The seat is already in the vector, so the size counts from 1: the positions are 1, 2 and -1.
    // By the same count the second seat is the one without the dealer's role.
    tSeat.SetRelativePos(tSeats.size() == 3 ? -1 : static_cast<int>(tSeats.size()));
    tSeat.SetPlayerDealer(tSeats.size() != 2);
    tSeat.UpdatePlayerUuid();
    tSeat.UpdateNodeState();
    // The scene gets a shared hold on the root node, next to the seat that made it.
    Exhibit(aiVisit, tSeat.GetRootNode()->shared_from_this(), tShare);
  }
  aiVisit.Show();
  cowboy::playerpag& tDealer = *tSeats[0];
  // The actions are called on the seat directly and carry its own uuid. They follow the order of a
  // hand: cards dealt, cards opened, cards folded.
  tDealer.OnGameStartDealCardsAction(crb::DealCards{.miShowDealCard = 0, .miUuid = tDealer.GetPlayerUuid()});
  aiVisit.Show("dealt", 1000);
  tDealer.OnGameFlipCardsAction(
      crb::FlipCards{.miPlayingCardList = {9, 23, 52, 38, 0}, .miUuid = tDealer.GetPlayerUuid()});
  aiVisit.Show("open", 1000);
  tDealer.OnFoldCardFlyAction(crb::FoldCards{.miUuid = tDealer.GetPlayerUuid()});
  aiVisit.Show("folding", 350);
  // Closes the seats while they still exist, before the vector destroys them.
  for (const auto& tSeat : tSeats) tSeat->OnClose();
}

void TimeTip(Visit& aiVisit) {
  // The page is registered here for this desk, since Open needs a registered name.
  aiVisit.GetDesk().GetUiMgr()->Register<cowboytimetipspag>("cowboytimetipspag");
  aiVisit.Open("cowboytimetipspag", cowboy::TimeTips{5});
}

// The buy-in layout has two empty nodes for blocks that are layouts of their own. They are hung in
// before Built adopts the samples, so their texts count as filled.
void Blocks(const stage::Layout& aiLayout) {
  const std::string tFolder = "uiscrp.buyin.";
  aiLayout.get("buyindatanode").addChild(stage::loadLayout(tFolder + "buydatanode").root);
  aiLayout.get("coinsnode").addChild(stage::loadLayout(tFolder + "buyincoinsnode").root);
}

void OneStage(const stage::Layout& aiLayout) { aiLayout.get("stagechecknode").setVisible(false); }

// Turns on the picture and fills both texts, with a long negative amount to show how much room it
// takes.
void Jackpot(const stage::Layout& aiLayout) {
  aiLayout.get("Image_1").setVisible(true);
  aiLayout.get<stage::Text>("nametext").setText("Jackpot");
  aiLayout.get<stage::Text>("wintext").setText("-1,234,567");
}

// Puts the same picture on the six nodes betgear_node1 to betgear_node6, so that each place for a
// gear can be seen.
void Gears(const stage::Layout& aiLayout) {
  for (const char tPlace : {'1', '2', '3', '4', '5', '6'}) {
    aiLayout.get(std::string("betgear_node") + tPlace)
        .addChild(stage::Image::create("game/game_layer/common/ic_operate_blue_big.png"));
  }
}

// aiTexts names the text nodes to fill. The dresser keeps a copy of the vector, whose pointers
// lead to string literals and so stay valid until the entry is shown.
gallery::Entry Tip(const std::string& aiName, std::vector<const char*> aiTexts) {
  return Built("tips", aiName, {0.5f, 0.5f}, {}, [aiTexts](const stage::Layout& aiLayout) {
    // Only a layout with such a list gets a line in it. For the others find gives null and the
    // step is left out.
    if (auto* tColumn = aiLayout.find<stage::ListView>("ListView_1"))
      tColumn->addItem(stage::loadLayout("cowboypoker.uiscrp.chinese.tips.graytipschildnode").root);
    for (const char* tText : aiTexts) aiLayout.get<stage::Text>(tText).setText("Sample");
  });
}

// Built entries need no registered screen: they look for the cloth named exhibit and run on
// android alone. The seats are shown by a way of their own and are recognised by cardoperatenode.
const gallery::Screens Local_Screens(
    {"cowboy"},
    {
        {.miScreen = "playerpag", .miWay = Seats, .miWidget = "cardoperatenode", .miIsOfGallery = true},
        {"cowboytimetipspag", TimeTip},
        Built("player", "plagernode_sitdown"),
        Built("player", "plagernode_vacancy"),
        Built("player", "playerdealernode"),
        Built("player", "playermovecardnode"),
        Built("player", "playerothernode"),
        Built("player", "playerotherbackcardnode"),
        Built("player", "playerselfbuttonnode", {0.5f, 0.2f}, {}, OneStage),
        Built("player", "playerselfbackcardnode"),
        Built("mainmenu", "reviewbuttonnode"),
        Built("realtimesituation", "notebuttonnode"),
        Built("realtimesituation", "realtimesituationjackpotdatanode", {0.1f, 0.6f}, {}, Jackpot),
        Built("operation", "operatebuttonnode"),
        Built("review", "reviewmainnode", {0.15f, 1}),
        Built("review", "reviewmainnode_s8", {0.15f, 1}, {0, 345}),
        Built("review", "reviewchildnode", {0.1f, 0.6f}),
        Tip("pausenode", {"tipstext", "waittext"}),
        Tip("waitnode", {"waittext"}),
        Tip("graytipsnode", {"tipstext"}),
        Tip("waitingothernode", {"tipstext"}),
        Tip("kickouttipsnode", {"tipstext01", "tipstext02", "pausetext", "kicktext"}),
        Built("uiscrp.buyin", "sitdownbuynode", {0.5f, 0.5f}, {}, Blocks),
        Row("playerdealeroperatenode"),
        Row("playerotheroperatenode"),
        Built("player", "playerselfoperate_betselect_node", {0.5f, 0}, {}, Gears),
    });

}  // namespace

}  // namespace tableclient
