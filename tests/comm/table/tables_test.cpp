// The tables of faces and items as the packaged files give them.
#include <climits>
#include <set>

#include <SDL_image.h>

#include "configdata/gamefacedata.h"
#include "configdata/gameitemdata.h"
#include "fixture.h"
#include "globaldefine.h"
#include "stage/spritesheet.h"

namespace tableclient {

namespace {

using ItemTables = Play;

TEST_F(ItemTables, CommentBoxGetsTwelveFacesOfTheLanguage) {
  const auto tFaces = [&](std::int64_t aiType) {
    // Asks through the callback that the app uses. std::get throws if the answer is anything but a
    // list of texts.
    return std::get<std::vector<std::string>>(miHost.Callback("GetFaceDataScrpHandler", {aiType}));
  };
  const auto tFree = tFaces(1);
  ASSERT_EQ(tFree.size(), 12u);
  // An entry is the id of the face and the file of its icon, parted by a semicolon.
  EXPECT_EQ(tFree[0], "animate#face1;game/game_faces/common/face/face1/face1-i6p.png");
  StartGame(GAME_TYPE_CRB, 500, G_LANGUAGE_CHINESE_CN);
  const auto tChinese = tFaces(2);
  ASSERT_EQ(tChinese.size(), 12u);
  EXPECT_EQ(tChinese[1], "animate#magicface2;game/game_faces/cn/magic_face/magic_face2/face02.png");
  StartGame(GAME_TYPE_CRB, 500, G_LANGUAGE_JAPANESE);
  const auto tEnglish = tFaces(2);
  EXPECT_EQ(tEnglish.size(), 12u);
  // Japanese gets twelve faces as well, but not the Chinese ones.
  EXPECT_NE(tEnglish, tChinese);
}

// It is the app's own, which knows the files by these names and reads no drawings.
TEST_F(ItemTables, TheCommentBoxCanShowTheFacesThatItGets) {
  for (const int tLanguage : {G_LANGUAGE_CHINESE_CN, G_LANGUAGE_ENGLISH}) {
    StartGame(GAME_TYPE_CRB, 500, tLanguage);
    for (const std::int64_t tType : {1, 2}) {
      const auto tFaces = miHost.Callback("GetFaceDataScrpHandler", {tType});
      for (const std::string& tFace : std::get<std::vector<std::string>>(tFaces)) {
        // Cuts off the id: the file's name begins right after the semicolon.
        const auto tFile = stage::findFile(tFace.substr(tFace.find(';') + 1));
        ASSERT_TRUE(tFile) << tFace;
        // IMG_LoadPNG_RW leaves the stream open, so the pointer has to close it. It is declared
        // before the picture and therefore outlives it.
        const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> tData(
            SDL_RWFromFile(tFile->string().c_str(), "rb"), SDL_RWclose);
        // Reads the content as PNG whatever the file is called, so another format under this
        // ending fails.
        const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> tPicture(IMG_LoadPNG_RW(tData.get()),
                                                                                SDL_FreeSurface);
        EXPECT_TRUE(tPicture) << tFace;
      }
    }
  }
}

TEST_F(ItemTables, FacesAreFoundByTheirId) {
  // Ids count from 1 and the list from 0, so face8 is entry 7. The pointers are compared, so it
  // must be the entry itself and not a copy.
  EXPECT_EQ(FindFace("animate#face8", G_LANGUAGE_ENGLISH), &gamefacedata::GetData()[7]);
  EXPECT_EQ(FindFace("animate#magicface3", G_LANGUAGE_CHINESE_CN),
            &gamemagicfacedata::GetDataByLanguage(G_LANGUAGE_CHINESE_CN)[2]);
  EXPECT_EQ(FindFace("hello", G_LANGUAGE_ENGLISH), nullptr);
  const GameFace& tFree = gamefacedata::GetData()[7];
  // Frames times loops times the seconds of one frame give the length of the whole animation, here
  // 2.4 seconds.
  EXPECT_NEAR(static_cast<float>(tFree.num * tFree.repeatTimes) * tFree.timer, 2.4, 1e-5);
  const GameFace& tMagic = gamemagicfacedata::GetDataByLanguage(G_LANGUAGE_ENGLISH)[0];
  EXPECT_NEAR(static_cast<float>(tMagic.num * tMagic.repeatTimes) * tMagic.timer, 2, 1e-5);
}

TEST_F(ItemTables, EachSheetOfAnItemHasItsOwnFramesAndLoops) {
  const auto tLength = [](const SheetAnimation& aiSheet) {
    return static_cast<float>(aiSheet.num * aiSheet.repeatTimes) * aiSheet.timer;
  };
  const GameItem& tGun = GameItems()[0];
  EXPECT_EQ(tGun.type, OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET);
  // With different numbers of frames, a sheet that was read with the counts of its neighbour would
  // be noticed. The lengths alone would not tell, as all three last 1.6 seconds.
  EXPECT_NE(tGun.fromsheet.num, tGun.flysheet.num);
  for (const auto& tSheet : {tGun.fromsheet, tGun.flysheet, tGun.tosheet})
    EXPECT_NEAR(tLength(tSheet), 1.6, 1e-5);
}

// Numbers too large for their field are held at its limit instead of overflowing. The lower limit
// is -INT_MAX, one above the smallest int, so it can be negated. The timer of 0.25 fits and comes
// through unchanged.
TEST_F(ItemTables, ANumberEndsAtWhatItsFieldHolds) {
  const auto tFaces = ReadFaces("hugenumbers.json");
  ASSERT_EQ(tFaces.size(), 1u);
  EXPECT_EQ(tFaces[0].num, INT_MAX);
  EXPECT_EQ(tFaces[0].repeatTimes, -INT_MAX);
  EXPECT_FLOAT_EQ(tFaces[0].scale, static_cast<float>(INT_MAX));
  EXPECT_EQ(tFaces[0].timer, 0.25f);
}

TEST_F(ItemTables, EveryFaceAndItemHasItsPictures) {
  const auto tFrames = [](const SheetAnimation& aiSheet) {
    // A count of 0 stands for an animation that the item does not have, so there is no sheet to
    // load.
    if (aiSheet.num == 0) return;
    // The sheet has to be loaded first, as its frames are then looked up by name.
    EXPECT_TRUE(stage::loadSheet(aiSheet.plist, aiSheet.plistpng)) << aiSheet.plist;
    // The pictures in a sheet are numbered from 1 up to and including num.
    for (int tNumber = 1; tNumber <= aiSheet.num; ++tNumber) {
      EXPECT_FALSE(stage::sheetFrame(FormatText(aiSheet.plistimage, tNumber)).missing) << aiSheet.plist;
    }
  };
  const auto tPicture = [](const std::string& aiFile) {
    // An empty name is allowed and means that there is no such picture.
    EXPECT_TRUE(aiFile.empty() || !stage::loadFrame(aiFile).missing) << aiFile;
  };
  for (const auto* tFaces :
       {&gamefacedata::GetData(), &gamemagicfacedata::GetDataByLanguage(G_LANGUAGE_CHINESE_CN),
        &gamemagicfacedata::GetDataByLanguage(G_LANGUAGE_ENGLISH)}) {
    for (const GameFace& tFace : *tFaces) {
      tPicture(tFace.icon);
      tFrames(tFace);
    }
  }
  for (const GameItem& tItem : GameItems()) {
    for (const auto& tFile : {tItem.icon, tItem.disableicon, tItem.from, tItem.fly, tItem.to})
      tPicture(tFile);
    for (const auto& tSheet : {tItem.fromsheet, tItem.flysheet, tItem.tosheet, tItem.killsheet})
      tFrames(tSheet);
  }
}

TEST_F(ItemTables, TheGunAndTheSharkNameTheirSounds) {
  std::set<std::string> tSounds;
  for (const GameItem& tItem : GameItems()) tSounds.insert(tItem.itemvoice);
  // The empty name belongs to the items without a sound. A set holds each name once, so it does
  // not matter how many items share one.
  EXPECT_EQ(tSounds, (std::set<std::string>{"", "audio/gan.mp3", "audio/shake.mp3"}));
}

// The cache of frames knows them by name alone, whatever sheet they are in.
TEST_F(ItemTables, NoTwoSheetsShareTheirFramesNames) {
  std::set<std::string> tPatterns;
  const auto tCheck = [&](const SheetAnimation& aiSheet) {
    if (aiSheet.num > 0) {
      // insert reports false for a pattern that is there already, which names the second sheet
      // using it.
      EXPECT_TRUE(tPatterns.insert(aiSheet.plistimage).second) << aiSheet.plistimage;
    }
  };
  for (const auto* tFaces :
       {&gamefacedata::GetData(), &gamemagicfacedata::GetDataByLanguage(G_LANGUAGE_CHINESE_CN),
        &gamemagicfacedata::GetDataByLanguage(G_LANGUAGE_ENGLISH)}) {
    for (const GameFace& tFace : *tFaces) tCheck(tFace);
  }
  // Three lists of twelve faces, each face with a sheet and a pattern of its own.
  EXPECT_EQ(tPatterns.size(), 36u);
  for (const GameItem& tItem : GameItems()) {
    for (const auto* tSheet : {&tItem.fromsheet, &tItem.flysheet, &tItem.tosheet, &tItem.killsheet}) {
      tCheck(*tSheet);
    }
  }
  ASSERT_EQ(GameItems().size(), 10u);
}

}  // namespace

}  // namespace tableclient
