// Files are found only below the search paths, and preferences outlive the process.
#include <cstdlib>
#include <functional>
#include <string>

#include <SDL_mixer.h>
#include <SDL_ttf.h>

#include "desktop/checkout.h"
#include "draw_fixture.h"
#include "stage/audio.h"
#include "stage/font.h"
#include "stage/pixels.h"

namespace tableclient {

using namespace stage;

namespace {

TEST_F(DrawTest, TheFirstSearchPathWinsAndNoneIsLeft) {
  const auto newer = folder / "newer";
  std::filesystem::create_directories(newer);
  write("a.txt", "packaged");
  write("newer/a.txt", "updated");
  setSearchPaths({newer, folder});
  EXPECT_EQ(readFile(findFile("a.txt").value()), "updated");
  EXPECT_FALSE(findFile((folder / "a.txt").string()));
  setSearchPaths({newer});
  EXPECT_FALSE(findFile("../a.txt"));
  EXPECT_FALSE(findFile("x/../../a.txt"));
  EXPECT_FALSE(findFile(""));
}

TEST_F(DrawTest, ADamagedPictureOfAnUpdateGivesWayToThePackages) {
  std::filesystem::create_directories(folder / "update");
  const auto packaged = [&](const std::string& name) {  // a red square, and the text of its file
    const SurfacePtr square(SDL_CreateRGBSurfaceWithFormat(0, 10, 10, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_FillRect(square.get(), nullptr, SDL_MapRGB(square->format, 255, 0, 0));
    const std::string path = (folder / name).string();
    if (name.ends_with("png")) IMG_SavePNG(square.get(), path.c_str());
    if (name.ends_with("jpg")) IMG_SaveJPG(square.get(), path.c_str(), 100);
    if (name.ends_with("svg")) paint(name, 10, 10, "#ff0000");
    return readFile(path).value();
  };
  for (const std::string name : {"a.png", "a.jpg", "a.svg"}) {
    const std::string whole = packaged(name);
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() / 2), whole.substr(1)}) {
      write("update/" + name, damaged);
      setSearchPaths({folder / "update", folder});
      forgetTexture(name);
      EXPECT_EQ(loadFrame(name).size.width, 10) << name << damaged.size();
      setSearchPaths({folder / "update"});
      forgetTexture(name);
      EXPECT_TRUE(loadFrame(name).missing) << name << damaged.size();
    }
    forgetTexture(name);
  }
}

TEST_F(DrawTest, APictureThatUnpacksToTooMuchIsRefused) {
  for (const int side : {100, 4100}) {
    const SurfacePtr picture(SDL_CreateRGBSurfaceWithFormat(0, side, side, 8, SDL_PIXELFORMAT_INDEX8));
    IMG_SavePNG(picture.get(), (folder / "large.png").string().c_str());
    IMG_SaveJPG(picture.get(), (folder / "large.jpg").string().c_str(), 50);
    for (const char* name : {"large.png", "large.jpg"}) {
      forgetTexture(name);
      EXPECT_EQ(loadFrame(name).missing, side > 4096) << name << side;
    }
  }
}

TEST_F(DrawTest, PreferencesAreKept) {
  setWritablePath(folder);
  EXPECT_EQ(preference("rotation", "portrait"), "portrait");
  setPreference("rotation", "landscape");
  setPreference("name", "bad \xff byte");
  setWritablePath(folder);  // reads anew
  EXPECT_EQ(preference("rotation"), "landscape");
  for (const char* damage : {"{\"rotation\":", "[1]", ""}) {
    write("preferences.json", damage);
    setWritablePath(folder);
    EXPECT_EQ(preference("rotation", "none"), "none");
  }
  setPreference("rotation", "portrait");
  setWritablePath(folder);
  EXPECT_EQ(preference("rotation"), "portrait");
}

// Sounds end by real time, and a busy machine may be away for longer than one lasts.
void holdSounds() {
  constexpr SDL_AudioDeviceID first = 2;
  loadEffect("audio/pofc_timeout.wav");  // opens the device
  SDL_PauseAudioDevice(first, 1);
}

TEST(Audio, OneSoundStopsAndTheOthersPlayOn) {
  setSearchPaths({InCheckout("/res")});
  setEffectVolume(1);
  holdSounds();
  const Effect first = playEffect("audio/pofc_timeout.wav");
  playEffect("audio/pofc_timeout.wav");
  ASSERT_EQ(Mix_Playing(-1), 2);
  stopEffect(first);
  EXPECT_EQ(Mix_Playing(-1), 1);
  playEffect("audio/pofc_timeout.wav");  // on the channel that the first one had
  stopEffect(first);
  EXPECT_EQ(Mix_Playing(-1), 2);
  stopEffects();
}

TEST(Audio, PlainSamplesStandInForAnotherFormat) {
  setSearchPaths({InCheckout("/res")});
  setEffectVolume(1);
  holdSounds();
  loadEffect("audio/gan.mp3");
  playEffect("audio/gan.mp3");
  playEffect("audio/shake.mp3");
  EXPECT_EQ(Mix_Playing(-1), 2);
  stopEffects();
}

// In a process of its own, from its start to its end.
void expectToEndWell(const std::function<bool()>& run) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_EXIT(std::exit(run() ? 0 : 1), testing::ExitedWithCode(0), "");
}

TEST(Audio, ComesBackWithItsDevice) {
  expectToEndWell([] {
    setSearchPaths({InCheckout("/res")});
    Stage stage({});
    SDL_setenv("SDL_AUDIODRIVER", "none", 1);
    playEffect("audio/pofc_timeout.wav");
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    stage.step(60);
    holdSounds();
    playEffect("audio/pofc_timeout.wav");
    return Mix_Playing(-1) == 1;
  });
}

TEST(Audio, AnAppMayCloseTheLibrariesBeforeItEnds) {
  expectToEndWell([] {
    setSearchPaths({InCheckout("/res")});
    holdSounds();
    playEffect("audio/pofc_timeout.wav");
    playMusic("audio/pofc_timeout.wav");
    const bool wasOpen = Font().canDraw() && Mix_Playing(-1) == 1;
    while (TTF_WasInit()) TTF_Quit();
    Mix_CloseAudio();
    Mix_Quit();
    SDL_Quit();
    return wasOpen;
  });
}

TEST(Audio, NothingFailsWithoutADeviceOrAFile) {
  playEffect("none.mp3");
  playMusic("none.mp3");
  setEffectVolume(2);
  EXPECT_EQ(effectVolume(), 1);
  setMusicVolume(-1);
  EXPECT_EQ(musicVolume(), 0);
  stopMusic();
  stopEffects();
}

}  // namespace

}  // namespace tableclient
