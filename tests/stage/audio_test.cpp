// Sounds, on a device that plays them for nobody.
#include "stage/audio.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <functional>

#include <SDL.h>
#include <SDL_mixer.h>
#include <SDL_ttf.h>
#include <gtest/gtest.h>

#include "desktop/checkout.h"
#include "stage/files.h"
#include "stage/font.h"
#include "stage/stage.h"

namespace tableclient {

using namespace stage;

namespace {

// Sounds end by real time, and a busy machine may be away for longer than one lasts.
void holdSounds() {
  constexpr SDL_AudioDeviceID first = 2;  // SDL keeps 1 for its old SDL_OpenAudio
  loadEffect("audio/pofc_timeout.wav");   // opens the device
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

TEST(Audio, StoppingAnEndedSoundSparesWhatTheAppPlaysInItsPlace) {
  setSearchPaths({InCheckout("/res")});
  setEffectVolume(1);
  holdSounds();
  const Effect ended = playEffect("audio/pofc_timeout.wav");
  stopEffects();
  Mix_Chunk* const own = Mix_LoadWAV(InCheckout("/res/audio/pofc_timeout.wav").c_str());
  ASSERT_EQ(Mix_PlayChannel(-1, own, 0), 0);  // the channel that the first one had
  stopEffect(ended);
  EXPECT_EQ(Mix_Playing(-1), 1);
  stopEffects();
  Mix_FreeChunk(own);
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

TEST(Audio, ForgettingSoundsWaitsForNoneThatIsStillDecoded) {
  setSearchPaths({InCheckout("/res")});
  setEffectVolume(1);
  holdSounds();
  using Clock = std::chrono::steady_clock;
  auto forgetting = Clock::duration::max(), decoding = forgetting;
  for (int i = 0; i < 5; ++i) {  // as a busy machine may hold one up
    stopEffects();
    purgeEffects();
    const auto start = Clock::now();
    loadEffect("audio/cowboy_music.wav");
    purgeEffects();
    forgetting = std::min(forgetting, Clock::now() - start);
    playEffect("audio/cowboy_music.wav");
    decoding = std::min(decoding, Clock::now() - start);
  }
  stopEffects();
  EXPECT_LT(forgetting, decoding / 4);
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

TEST(Audio, NothingFailsWithoutAFileOrBeyondTheRangeOfVolumes) {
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
