// The system's window that shows the stage: its size, its events, and when its display wants a frame.
#pragma once

#include <SDL.h>

#include "stage/log.h"
#include "stage/pace.h"
#include "stage/pixels.h"
#include "stage/types.h"

namespace tableclient::stage {

class Window {
 public:
  Window(const std::string& title, Size wish) : pixels_(wish), units_(wish) {
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // what an input method composes is never cut
    // Without this hint an open window keeps the device from locking. DEFAULT: the app's own hint wins.
    SDL_SetHintWithPriority(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1", SDL_HINT_DEFAULT);
    hasVideo_ = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (hasVideo_) {
      const SDL_Point size = fitToDisplay(wish);
      window_.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x,
                                     size.y, SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE));
    }
    if (window_) renderer_.reset(SDL_CreateRenderer(get(), -1, SDL_RENDERER_PRESENTVSYNC));
    if (window_ && !renderer_) renderer_.reset(SDL_CreateRenderer(get(), -1, 0));
    renderer_ ? measure() : log(std::string("no window: ") + SDL_GetError());
  }
  ~Window() {
    renderer_.reset();
    window_.reset();
    if (hasVideo_) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  SDL_Window* get() const { return window_.get(); }
  SDL_Renderer* renderer() const { return renderer_.get(); }  // null: it can't draw, so the stage drops it

  // The size that the renderer really has. The display may be too small for the one that was wished.
  Size pixels() const { return pixels_; }
  void setPixels(Size wish) {
    const std::string_view platform = SDL_GetPlatform();
    if (platform == "Android" || platform == "iOS") return;  // there the system sizes it
    const float unit = units_.width / pixels_.width;
    const SDL_Point size = fitToDisplay({wish.width * unit, wish.height * unit});
    SDL_SetWindowSize(get(), size.x, size.y);
    // From its old corner a turned window would reach beyond the display.
    const int centred = SDL_WINDOWPOS_CENTERED_DISPLAY(display());
    SDL_SetWindowPosition(get(), centred, centred);
    measure();
  }
  // From the system's units, in which a mouse moves.
  Vec2 toPixels(int x, int y) const {
    return {static_cast<float>(x) / units_.width * pixels_.width,
            static_cast<float>(y) / units_.height * pixels_.height};
  }

  // Waits for an event, until the next frame is due: then false. At rest sixty frames a second are enough.
  bool next(SDL_Event& event, bool isInMotion) {
    SDL_DisplayMode mode{};
    if (isInMotion) SDL_GetCurrentDisplayMode(display(), &mode);
    const int framesPerSecond = std::max(mode.refresh_rate, 60);
    while (SDL_WaitEventTimeout(&event, pace_.millisecondsLeft(Pace::Clock::now(), framesPerSecond))) {
      const bool isDrop = event.type == SDL_DROPFILE || event.type == SDL_DROPTEXT;
      if (isDrop) SDL_free(event.drop.file);  // nobody here takes what was dropped
      // SDL has one queue for all windows. An app with another one hears its events by SDL_AddEventWatch.
      if (isForAnother(event)) {
        if (event.type == SDL_TEXTEDITING_EXT) SDL_free(event.editExt.text);  // else the stage does
        continue;
      }
      if (event.type == SDL_WINDOWEVENT) measure();
      return true;
    }
    pace_.begin(Pace::Clock::now(), framesPerSecond);
    return false;
  }

  // An input method's choices, and a phone's keyboard, keep clear of the text's place in a view of that size.
  void showTextPlace(Rect place, Size view) const {
    const float scale = units_.width / view.width;
    const auto [corner, size] = place;
    const SDL_Rect rect{static_cast<int>(corner.x * scale),
                        static_cast<int>(units_.height - (corner.y + size.height) * scale),
                        static_cast<int>(size.width * scale), static_cast<int>(size.height * scale)};
    SDL_SetTextInputRect(&rect);
  }

  void keepScreenOn(bool on) {
    if (!assign(keepsScreenOn_, on)) return;
    if (on) mayLock_ = SDL_IsScreenSaverEnabled();
    on || !mayLock_ ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
  }

 private:
  int display() const { return std::max(SDL_GetWindowDisplayIndex(get()), 0); }  // 0 before it opens

  SDL_Point fitToDisplay(Size wish) const {
    float part = 1;
    SDL_Rect free;
    if (SDL_GetDisplayUsableBounds(display(), &free) == 0 && free.w > 0 && free.h > 0) {
      constexpr float border = 0.92f;  // room for the window's title
      part = std::min({1.0f, static_cast<float>(free.w) * border / wish.width,
                       static_cast<float>(free.h) * border / wish.height});
    }
    return {std::max(1, static_cast<int>(wish.width * part)),
            std::max(1, static_cast<int>(wish.height * part))};
  }

  void measure() {
    SDL_Point units, pixels;
    SDL_GetWindowSize(get(), &units.x, &units.y);
    if (SDL_GetRendererOutputSize(renderer(), &pixels.x, &pixels.y) != 0) return;
    if (std::min({units.x, units.y, pixels.x, pixels.y}) <= 0) return;  // hidden: it keeps its size
    units_ = {static_cast<float>(units.x), static_cast<float>(units.y)};
    pixels_ = {static_cast<float>(pixels.x), static_cast<float>(pixels.y)};
  }

  // Events hold their window's id at one place, but for a finger's.
  bool isForAnother(const SDL_Event& event) const {
    const bool isFinger = event.type >= SDL_FINGERDOWN && event.type <= SDL_FINGERMOTION;
    const bool isOfWindow = event.type >= SDL_WINDOWEVENT && event.type < SDL_JOYAXISMOTION;
    const Uint32 id = isFinger ? event.tfinger.windowID : isOfWindow ? event.window.windowID : 0;
    return id != 0 && id != SDL_GetWindowID(get());
  }

  bool hasVideo_ = false;
  std::unique_ptr<SDL_Window, Destroyer<SDL_DestroyWindow>> window_;
  std::unique_ptr<SDL_Renderer, Destroyer<SDL_DestroyRenderer>> renderer_;
  Size pixels_;
  Size units_;  // the same size in the system's units
  Pace pace_;
  bool keepsScreenOn_ = false;
  bool mayLock_ = true;  // whether the device could lock itself before keepScreenOn(true)
};

}  // namespace tableclient::stage
