// The player's data, the settings and the road to the practice club.
#include "desktop/desktophost.h"

#include <random>

#include <fmt/ranges.h>

#include "comm/table/headsprites.h"
#include "crbpoker/crbtheme.h"
#include "desktop/club/cashier.h"
#include "desktop/club/channels.h"
#include "desktop/club/chat.h"
#include "desktop/club/cipher.h"
#include "desktop/club/credit.h"
#include "desktop/club/favorites.h"
#include "desktop/club/friends.h"
#include "desktop/club/heads.h"
#include "desktop/club/petitions.h"
#include "desktop/club/readmessage.h"
#include "desktop/pages/commentbox.h"
#include "desktop/pages/document.h"
#include "desktop/pineapple/rules/placing.h"
#include "globaldefine.h"
#include "log.h"
#include "pofcpoker/pofcgameglobal.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/files.h"
#include "stage/stage.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {
// Each draw gives one byte, the low eight bits of the number. The key may hold zero bytes, so its
// length must come from the string and not from a terminator.
std::string MakeKey() {
  std::random_device tRandom;
  std::string tKey(32, '\0');
  for (char& tByte : tKey) tByte = static_cast<char>(tRandom());
  return tKey;
}

// The preferences about another player: the user's own name for them, a tag, and whether they are muted.
std::string AliasKey(std::int64_t aiUuid) { return fmt::format("remark.{}", aiUuid); }
// Names and tags hold in all rooms, so their keys have the user's id alone.
std::string TagKey(std::int64_t aiUuid) { return fmt::format("tag.{}", aiUuid); }
// Muting counts for one room: user 7 in room 500100 has the key "mute.500100.7".
std::string MuteKey(std::int64_t aiRoomId, std::int64_t aiUuid) {
  return fmt::format("mute.{}.{}", aiRoomId, aiUuid);
}
}  // namespace

// The options are moved into the member first, so the other members must read miOptions and not
// the emptied parameter. This relies on the order of declaration in the class: options, game,
// club. The two keys are drawn anew for each host.
DesktopHost::DesktopHost(DesktopOptions aiOptions)
    : miOptions(std::move(aiOptions)),
      miGame(GetPracticeGame(miOptions.miTable.miGame)),
      miClub(miOptions.miTable, {MakeKey(), MakeKey()}, miGame.miMakeDealer),
      miClock(miOptions.miTable.miClock) {
  Install(this);
  stage::WebView::setOpener(ShowDocument);
}

// The opener is set for the whole class WebView, not for this host, so it would stay behind if it
// weren't cleared.
DesktopHost::~DesktopHost() { stage::WebView::setOpener({}); }

// --- The table

void DesktopHost::OpenTable(int aiLanguage) {
  miIsTableOpen = true;
  // The client must have bound this name before, or Call throws. It is told about the room first,
  // and the request to enter follows.
  Call("StartGamehandler", {std::int64_t{miGame.miType}, std::int64_t{aiLanguage}, std::int64_t{0},
                            Club::ROOM_ID, std::string(Club::CLUB_NAME), Club::CLUB_ID});
  const Dealer::Request tRequest = GetDealer().GetEnterRequest();
  // IsForHttp is asked here so that the packet passes the same test inside Send.
  Send(tRequest.miCommand, tRequest.miBytes, IsForHttp(tRequest.miCommand, tRequest.miBytes));
}

std::unique_ptr<AutoPlayer> DesktopHost::MakePlayer() {
  // Not every game has an automatic player, and its maker may be empty. The exception names the
  // game that was asked for.
  if (!miGame.miMakePlayer) throw std::runtime_error(miOptions.miTable.miGame + " does not play by itself");
  return miGame.miMakePlayer(miClub);
}

void DesktopHost::Advance(std::int64_t aiClock) {
  // Set before any call, because the client's handlers may ask for the time through
  // GetLocationMilliTime.
  miClock = aiClock;
  // Each packet is a call of its own, in the order that Carry returns them. What the handlers do
  // meanwhile, such as asking for the comment box or the shop, is picked up further down in the
  // same Advance.
  for (std::string& tPacket : Carry(miClub.Update(miClock))) Call("Requestscrphandler", {std::move(tPacket)});
  for (const std::int64_t tUuid : miClub.GetService<Friends>().TakeNew())
    Call("UpdateFriendUserDataHandler", {tUuid});
  // The test is whether there is a wish, not its value: false also opens the box, but without
  // faces. The wish is emptied before the box opens, so it is served once.
  if (const auto tIsFaces = std::exchange(miCommentWanted, {})) ShowCommentBox(*tIsFaces);
  if (std::exchange(miIsInShop, false)) Call("ShopToGamehandler", {});
  // Counted after the packets, so that what they led to is included. If the numbers go from (0, 0)
  // to (2, 0) the client is called once, and not again while they stay. After a reset miWaiting is
  // empty, which differs from any pair, so even (0, 0) is told.
  const std::pair tWaiting(GetSNGControlBuyinMsgNum(), GetCreditApplyMsgNum());
  if (std::exchange(miWaiting, tWaiting) != tWaiting)
    Call("SngControlBuyinMsgScrpHandler", {std::int64_t{0}});
}

HostValue DesktopHost::Call(const std::string& aiName, const HostArguments& aiArguments) {
  // A name that the client hasn't bound throws std::out_of_range.
  return miHandlers.at(aiName)(aiArguments);
}

void DesktopHost::SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) {
  // Binding a name again replaces its earlier handler.
  miHandlers[aiName] = std::move(aiHandler);
}

void DesktopHost::StopGame(int aiType, const std::string& aiRoomName) {
  My_Scrp_log("StopGame", aiType, aiRoomName);
  miIsTableOpen = false;
  // Also drops a box that was wished for but not opened yet, so it can't appear after the table
  // has closed.
  CloseComment();
}

void DesktopHost::SetOrientation(int aiRotation) {
  stage::Stage::current().turn(aiRotation == VIEW_ROTATE_LANDSCAPE);
}

// --- The host's own pages. What a player would do there is done at once, or a line is printed.

void DesktopHost::GoToShop(int aiTab) {
  My_Scrp_log("GoToShop", aiTab);
  miClub.GetService<Cashier>().Shop(aiTab);
  // The purchase is done by now, but the way back waits for the next Advance, so the client isn't
  // called from within its own call.
  miIsInShop = true;
}

void DesktopHost::Share(int, const std::vector<std::int64_t>& aiValues) {
  fmt::print("The app would share {}.\n", fmt::join(aiValues, ", "));
}
// The app's page of Caribbean stud: here the table's own document stands in for it.
void DesktopHost::GotoRemoteUrl(int) {
  // If the document isn't found, nothing opens.
  if (const auto tFile = stage::findFile(CrbThemeTables.Text("STR_PROMPT_BASERULE_URL")))
    OpenDocumentPage(*tFile);
}
void DesktopHost::GotoRemoteUrlWithString(const std::string& aiUrl) {
  fmt::print("The app would open {}\n", aiUrl);
}

int DesktopHost::GetSNGControlBuyinMsgNum() { return miClub.GetService<Petitions>().CountBuyIns(); }
int DesktopHost::GetCreditApplyMsgNum() { return miClub.GetService<Credit>().CountApplications(); }
// Nothing is reported from here or from the credit below. If the counts change, the next Advance
// notices and tells the client.
void DesktopHost::GoToSNGControlBuyin() { miClub.GetService<Petitions>().ApproveBuyIns(); }
void DesktopHost::GoToCreditApplyPag() { miClub.GetService<Credit>().GrantAll(); }

// --- Comments and voice

void DesktopHost::ShowCommentBox(bool aiIsFaces) {
  std::vector<std::string> tFaces;
  // Without faces the condition fails at once, the client isn't asked, and the box gets an empty
  // list.
  for (std::int64_t tKind = 1; aiIsFaces && tKind <= 2; ++tKind) {  // the free ones, then the magic ones
    const HostValue tOffered = Call("GetFaceDataScrpHandler", {tKind});
    // A result of another type adds nothing.
    if (const auto* tList = std::get_if<std::vector<std::string>>(&tOffered))
      tFaces.insert(tFaces.end(), tList->begin(), tList->end());
  }
  Chat& tChat = miClub.GetService<Chat>();
  // The user's id is bound in front, so the box supplies just what was said or which face was
  // chosen. The callbacks hold a plain pointer to the club's Chat and must not be called after the
  // club is gone.
  OpenCommentBox(tFaces, std::bind_front(&Chat::Say, &tChat, GetUuid()),
                 std::bind_front(&Chat::ShowFace, &tChat, GetUuid()));
}

void DesktopHost::CloseComment() {
  // Without this, a box asked for and closed between two frames would still open at the next
  // Advance.
  miCommentWanted.reset();
  CloseCommentBox();
}

void DesktopHost::SendVoice(double aiSeconds) {
  fmt::print("The app would send a voice message of {:.1f} seconds.\n", aiSeconds);
}

// --- Packets

std::int64_t DesktopHost::Send(int aiCommand, const std::string& aiBytes, bool aiIsHttp) {
  // Refused packets use up a number too, so no two calls return the same one. The first is 1,
  // which leaves 0 free for packets without a number.
  ++miSequence;
  // The client still gets its number back, but the club never hears of the request and no setting
  // is kept.
  if (aiIsHttp != IsForHttp(aiCommand, aiBytes)) {
    fmt::print(stderr, "no answer to command {}: it came over the wrong channel\n", aiCommand);
    return miSequence;
  }
  // Comes before Ask, so the setting is kept even if the request is late or lost on its way.
  KeepSetting(aiCommand, aiBytes);
  // An app hears this answer too, and then tells the client, even if nothing has changed.
  if (aiCommand == Cmd_CSGetAllBuyinControls) miWaiting.reset();
  // If the third packet goes over http, the club gets 3 and puts it on the answer; over the socket
  // it gets 0.
  Ask(aiCommand, aiBytes, aiIsHttp ? miSequence : 0);  // the socket's answers go by their command
  return miSequence;
}

std::string DesktopHost::TeadeCode(const std::string& aiBody) {
  // Takes the key from the club itself, so that both ends of the road use the same one.
  return Cipher(aiBody, miClub.GetKeys().miKey);
}

std::string DesktopHost::StaticTeadeCode(const std::string& aiBody) {
  return Cipher(aiBody, miClub.GetKeys().miStaticKey);
}

std::vector<std::int64_t> DesktopHost::GetHandCardNum(const std::string& aiBytes, int) {
  return DecipherNumbers(aiBytes, miClub.GetKeys().miKey);
}

// Jokers stand for any card, as at the practice table: so the list of usable cards isn't looked at.
std::array<DesktopHost::CardTexts, 3> DesktopHost::get_OFC_fantasy(const CardTexts& aiDealt, const CardTexts&,
                                                                   int aiJokers) {
  std::vector<int> tCards;
  for (const std::string& tText : aiDealt) tCards.push_back(pofc::CardTypeConversion(tText));
  // The jokers get values in a row from BLACK_JOKER_VALUE on, so two of them stay different cards.
  for (int tJoker = 0; tJoker < aiJokers; ++tJoker) tCards.push_back(BLACK_JOKER_VALUE + tJoker);
  // The jokers count here: 12 cards and one joker make 13 and are accepted, 12 cards alone are
  // not. The three rows of a board take 3, 5 and 5 cards, so fewer than 13 can't fill it. A single
  // empty card also refuses the whole deal, and the result is then three empty rows.
  if (tCards.size() < 13 || tCards.size() > 17 || std::ranges::count(tCards, EMPTY_CARD_VALUE) > 0) return {};
  const pineapple::Board tBoard = pineapple::Arrange(tCards);
  std::array<CardTexts, 3> tRows;
  for (const pineapple::Row tRow : pineapple::ROWS) {
    // A row's value serves as the index both in the board and in the result, so the rows come back
    // in the places that the board gives them.
    for (const int tCard : tBoard[tRow]) tRows[tRow].push_back(pofc::ConversionCardType(tCard));
  }
  return tRows;
}

// --- The player's data

HostRecord DesktopHost::GetChatData() {
  // The names mislead: "Popularity" carries the coins and "lCoin" the diamonds. Numbers go as
  // text.
  return {{"Popularity", std::to_string(miClub.GetWallets().GetCoins())},
          {"lCoin", std::to_string(miClub.GetWallets().GetDiamonds())},
          {"luckyCoin", std::to_string(miClub.GetWallets().Get(Wallets::LUCKY_COINS))},
          {"timeDifference", "0"},
          {"clubId", std::to_string(Club::CLUB_ID)},
          {"clubName", Club::CLUB_NAME},
          {"sCryptCode", ""}};
}

double DesktopHost::GetLeagueCoin(std::int64_t aiClubId) {
  // A club id of 0 or less names no club wallet and gives 0.
  return aiClubId > 0 ? static_cast<double>(miClub.GetWallets().Get(aiClubId)) : 0;
}

HostRecord DesktopHost::GetDynamicConfig(double) { return {{"ServiceFee", Cashier::SERVICE_FEE}}; }

HostRecord DesktopHost::GetSelfUserData() {
  const Club::User& tUser = *miClub.GetUser(miClub.GetUuid());
  return {{"url", tUser.strcover()}, {"border", tUser.strcoverframe()}, {"gender", tUser.igender()}};
}

HostRecord DesktopHost::GetUserBaseInfoData(std::int64_t aiUuid) {
  const auto* tUser = miClub.GetUser(aiUuid);
  if (!tUser) return {};
  // Here "remark" is the tag and "sAlias" the user's own name for the player, while the stored key
  // that begins with "remark." holds the name.
  return {{"name", tUser->strnick()},          {"url", tUser->strcover()},
          {"gender", tUser->igender()},        {"sAlias", stage::preference(AliasKey(aiUuid))},
          {"sShowId", std::to_string(aiUuid)}, {"remark", stage::preference(TagKey(aiUuid))}};
}

HostRecord DesktopHost::GetFriendUserData(std::int64_t aiUuid, int, int) {
  return {{"eFriendState", miClub.GetService<Friends>().IsFriend(aiUuid) ? 1 : 0}};
}

std::vector<std::string> DesktopHost::GetAllUserSoundOnOff(std::int64_t aiRoomId) {
  std::vector<std::string> tMuted;
  for (const Club::User& tUser : miClub.GetMembers()) {
    // A player who was never muted has no entry, and one who was unmuted has "0"; both count as
    // heard. Just the club's members are looked through.
    if (stage::preference(MuteKey(aiRoomId, tUser.uuid())) == "1")
      tMuted.push_back(std::to_string(tUser.uuid()));
  }
  return tMuted;
}

void DesktopHost::UserSoundOnOff(std::int64_t aiRoomId, std::int64_t aiUuid, int aiIsOff) {
  stage::setPreference(MuteKey(aiRoomId, aiUuid), std::to_string(aiIsOff));
}

int DesktopHost::CopyStringToClipBoard(const std::string& aiText) {
  return stage::Stage::current().setClipboard(aiText);
}

void DesktopHost::PushNotification(const std::string& aiRoomName, int aiFreeSeats) {
  My_Scrp_log("PushNotification", aiRoomName, aiFreeSeats);
}

// Addresses come from other players' records: nothing but https is ever loaded, and never a local path.
stage::Frame DesktopHost::GetHeadTexture(std::int64_t, const std::string& aiUrl, int, float, float) {
  // A file of the desktop's own comes first and needs no loading from outside.
  if (const auto tFile = FindHeadFile(aiUrl)) return stage::loadFrame(*tFile);
  if (miOptions.miLoadPicture && aiUrl.starts_with("https://")) {
    if (const auto tPicture = miOptions.miLoadPicture(aiUrl)) return *tPicture;
  }
  return stage::loadFrame(DEFAULT_HEAD);
}

// --- Favourite hands

HostRecord DesktopHost::GetFavoriteData() {
  return {{"favoritecount", miClub.GetService<Favorites>().GetHands().size()},
          {"maxfavoritecount", Favorites::MOST}};
}

int DesktopHost::IsCollection(std::int64_t, std::int64_t, std::int64_t aiHandId) {
  // The hand's id alone decides; player and room aren't looked at.
  return miClub.GetService<Favorites>().GetHands().contains(aiHandId);
}

// A hand is named by its player, its room and its own id.
void DesktopHost::Collection(int aiGameType, const std::vector<std::int64_t>& aiHand) {
  // The id is the third number. A shorter list throws std::out_of_range before anything is saved.
  miClub.GetService<Favorites>().Save(aiGameType, aiHand.at(2));
}

void DesktopHost::CancelCollection(int aiGameType, const std::vector<std::int64_t>& aiHand) {
  miClub.GetService<Favorites>().Remove(aiGameType, aiHand.at(2));
}

// --- Settings

HostRecord DesktopHost::GetGameGlobalSetting() {
  // The second argument is what a first start gets: theme 1 and nothing muted. The entries without
  // a preference are fixed.
  return {{"TableTheme", stage::preference("theme", "1")},
          {"PokerType", 1},
          {"EnableGamingMute", stage::preference("gamemute", "0")},
          {"EnableChattingMute", stage::preference("chatmute", "0")},
          {"EnableRaiseAssistant", 0},
          {"sThemeKey", "theme_golden_classic"}};
}

// The preference says muted and the result says audible, so it is turned round: "1" gives 0, and
// "0" or no entry gives 1.
int DesktopHost::GetSoundEffectOnOff() { return stage::preference("gamemute") != "1"; }

// What the player sets at the table goes to the server, and comes from the host at the next start.
void DesktopHost::KeepSetting(int aiCommand, const std::string& aiBytes) {
  using namespace TavorinHttpUser_pb;
  // The keys must be the ones that GetGameGlobalSetting reads, or a choice would be gone at the
  // next start. Other commands pass through without a trace.
  if (aiCommand == Cmd_CSSetTableTheme) {
    stage::setPreference("theme", std::to_string(ReadMessage<CSSetTableTheme>(aiBytes).iordinal()));
  } else if (aiCommand == Cmd_CSSetGamingMute) {
    stage::setPreference("gamemute", std::to_string(ReadMessage<CSSetGamingMute>(aiBytes).ienabled()));
  } else if (aiCommand == Cmd_CSSetChattingMute) {
    stage::setPreference("chatmute", std::to_string(ReadMessage<CSSetChattingMute>(aiBytes).ienabled()));
  } else if (aiCommand == Cmd_CSRemarkUserNickName) {
    const auto tRequest = ReadMessage<CSRemarkUserNickName>(aiBytes);
    // Name and tag are both written each time, so one that the request leaves empty replaces what
    // was stored.
    stage::setPreference(AliasKey(tRequest.remarkuuid()), tRequest.salias());
    stage::setPreference(TagKey(tRequest.remarkuuid()), tRequest.sremarcontent());
  }
}

}  // namespace tableclient
