// Plays sounds through SDL's mixer, which opens with the first of them.
#include "stage/audio.h"

#include <algorithm>
#include <cmath>
#include <future>
#include <map>
#include <mutex>

#include <SDL.h>
#include <SDL_mixer.h>

#include "stage/files.h"
#include "stage/log.h"
#include "stage/pixels.h"
#include "stage/stage.h"

namespace tableclient::stage {
namespace {
constexpr int channels = 24;         // as many effects at once
constexpr double untilNextTry = 10;  // seconds, where there was no device to open

using Chunk = std::unique_ptr<Mix_Chunk, Destroyer<Mix_FreeChunk>>;

struct Samples {
  Mix_Chunk* get(std::string_view file) {  // null: there are none, which it says once
    if (coming.valid()) {
      chunk = coming.get();
      if (!chunk) log("no such sound: " + std::string(file));
    }
    return chunk.get();
  }
  std::future<Chunk> coming;  // from the thread that decodes them, until somebody needs them
  Chunk chunk;
};

std::mutex decoding;  // the mixer's decoders open one file at a time

struct Mixer {
  // The app may have closed the sound library meanwhile.
  bool isOpen() const { return opened && Mix_QuerySpec(nullptr, nullptr, nullptr) != 0; }
  bool open();

  ~Mixer() {
    if (!isOpen()) return;
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    effects.clear();
    music.reset();
    Mix_CloseAudio();
  }

  bool opened = false;
  std::optional<double> refused;  // when the device last was
  std::map<std::string, Samples, std::less<>> effects;
  std::map<int, std::pair<Effect, Mix_Chunk*>> playing;  // by channel: our last one there, and its samples
  std::unique_ptr<Mix_Music, Destroyer<Mix_FreeMusic>> music;
};

// Tried again after a while, as another app may hold the device.
bool Mixer::open() {
  if (isOpen()) return true;
  const double now = Stage::seconds();
  if (refused && std::abs(now - *refused) < untilNextTry) return false;  // abs: a new stage may begin at 0
  const bool started = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
  opened =
      started && Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, MIX_DEFAULT_FORMAT, MIX_DEFAULT_CHANNELS, 1024) == 0;
  if (opened) {
    Mix_AllocateChannels(channels);
  } else {
    log(std::string("no sound: ") + SDL_GetError());
    if (started) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    refused = now;
  }
  return opened;
}

Mixer mixer;
float effectLevel = 1;
float musicLevel = 1;
std::string musicFile;
Effect lastEffect = 0;

// A data file may name a sound in another format: "audio/gan.mp3", which res/ has as gan.wav.
std::optional<std::filesystem::path> findSound(std::string_view file) {
  if (auto path = findFile(file)) return path;
  return findFile(std::filesystem::path(file).replace_extension(".wav").string());
}

// Null: nobody would hear it.
Samples* load(std::string_view file) {
  if (file.empty() || effectLevel == 0 || !mixer.open()) return nullptr;
  const auto at = mixer.effects.find(file);
  if (at != mixer.effects.end()) return &at->second;
  auto decode = [path = findSound(file)] {
    const std::lock_guard lock(decoding);
    return Chunk(path ? Mix_LoadWAV(path->string().c_str()) : nullptr);
  };
  return &mixer.effects.emplace(file, Samples{std::async(std::move(decode)), {}}).first->second;
}
}  // namespace

void loadEffect(std::string_view file) { load(file); }

void awaitEffects() {
  for (const auto& [file, samples] : mixer.effects) {
    if (samples.coming.valid()) samples.coming.wait();
  }
}

Effect playEffect(std::string_view file) {
  const Effect effect = ++lastEffect;
  Samples* const samples = load(file);
  Mix_Chunk* const chunk = samples ? samples->get(file) : nullptr;
  if (!chunk) return effect;
  const int channel = Mix_PlayChannel(-1, chunk, 0);
  if (channel < 0) return effect;
  Mix_Volume(channel, static_cast<int>(effectLevel * MIX_MAX_VOLUME));
  mixer.playing[channel] = {effect, chunk};
  return effect;
}

void stopEffect(Effect effect) {
  if (!mixer.isOpen()) return;
  for (const auto& [channel, given] : mixer.playing) {
    if (given == std::pair(effect, Mix_GetChunk(channel))) Mix_HaltChannel(channel);  // not the app's sound
  }
}

void setEffectVolume(float volume) {
  effectLevel = std::clamp(volume, 0.0f, 1.0f);
  if (mixer.isOpen()) Mix_Volume(-1, static_cast<int>(effectLevel * MIX_MAX_VOLUME));
}

float effectVolume() { return effectLevel; }

void playMusic(std::string file) {
  stopMusic();
  musicFile = std::move(file);
  if (!mixer.open()) return;
  setMusicVolume(musicLevel);
  const auto path = findFile(musicFile);
  {
    const std::lock_guard lock(decoding);
    mixer.music.reset(path ? Mix_LoadMUS(path->string().c_str()) : nullptr);
  }
  if (!mixer.music) return log("no such music: " + musicFile);
  Mix_PlayMusic(mixer.music.get(), -1);  // without end
}

void setMusicVolume(float volume) {
  musicLevel = std::clamp(volume, 0.0f, 1.0f);
  if (mixer.isOpen()) Mix_VolumeMusic(static_cast<int>(musicLevel * MIX_MAX_VOLUME));
}

float musicVolume() { return musicLevel; }
std::string_view music() { return musicFile; }

void stopMusic() {
  musicFile.clear();
  if (!mixer.isOpen()) return;
  Mix_HaltMusic();
  mixer.music.reset();
}

void purgeEffects() {
  if (!mixer.isOpen()) return;
  std::erase_if(mixer.effects, [](const auto& entry) {
    const auto& coming = entry.second.coming;  // erasing what is still being decoded would wait for that
    using namespace std::chrono_literals;
    if (coming.valid() && coming.wait_for(0s) == std::future_status::timeout) return false;
    for (const auto& [channel, given] : mixer.playing) {
      if (Mix_Playing(channel) && Mix_GetChunk(channel) == entry.second.chunk.get()) return false;
    }
    return true;
  });
}

void stopEffects() {
  if (mixer.isOpen()) Mix_HaltChannel(-1);
}

}  // namespace tableclient::stage
