// The view, the frame and the window.
#include "stage/stage.h"

#include <algorithm>
#include <cmath>
#include <list>
#include <optional>
#include <stdexcept>
#include <utility>

#include <SDL_image.h>

#include "stage/ahead.h"
#include "stage/atlas.h"
#include "stage/controls.h"
#include "stage/font.h"
#include "stage/log.h"
#include "stage/pace.h"
#include "stage/painter.h"
#include "stage/retire.h"
#include "stage/runner.h"
#include "stage/touches.h"

namespace tableclient::stage {
namespace {

constexpr int FramesPerSecond = 60;

Stage* theStage = nullptr;
TextField* typing = nullptr;
bool sceneChanged = true;  // since it was last drawn

float atLeastOne(float length) { return length >= 1 ? length : 1; }

// A text that SDL leaves to its caller to free.
std::string takeText(char* text) {
  const std::unique_ptr<char, Destroyer<SDL_free>> owned(text);
  return text ? text : "";
}

// There the system sizes the window.
bool isPhone() {
  const std::string_view platform = SDL_GetPlatform();
  return platform == "Android" || platform == "iOS";
}

std::optional<EditKey> editKey(const SDL_Keysym& key) {
  switch (key.sym) {
    case SDLK_LEFT: return EditKey::Left;
    case SDLK_RIGHT: return EditKey::Right;
    case SDLK_UP: return EditKey::Up;
    case SDLK_DOWN: return EditKey::Down;
    case SDLK_HOME: return EditKey::Home;
    case SDLK_END: return EditKey::End;
    case SDLK_BACKSPACE: return EditKey::Erase;
    case SDLK_DELETE: return EditKey::Delete;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return EditKey::Return;
    case SDLK_PASTE: return EditKey::Paste;
    case SDLK_v: return key.mod & (KMOD_CTRL | KMOD_GUI) ? std::optional(EditKey::Paste) : std::nullopt;
    case SDLK_INSERT: return key.mod & KMOD_SHIFT ? std::optional(EditKey::Paste) : std::nullopt;
    default: return std::nullopt;
  }
}

// The app may have more windows than the stage's. Events tell theirs at one place, but for a finger's.
bool isForAnother(const SDL_Event& event, SDL_Window* window) {
  const bool isFinger = event.type >= SDL_FINGERDOWN && event.type <= SDL_FINGERMOTION;
  const bool isOfWindow = event.type >= SDL_WINDOWEVENT && event.type < SDL_JOYAXISMOTION;
  const Uint32 id = isFinger ? event.tfinger.windowID : isOfWindow ? event.window.windowID : 0;
  return id != 0 && id != SDL_GetWindowID(window);
}

}  // namespace

// Here, as it says what the next frame draws anew.
void Node::changed() const {
  if (!running_) return;  // it is drawn anew with its parent when it comes
  sceneChanged = true;
  Sight::change();
  outdated_ = true;
  for (const Node* node = parent_; node && !node->outdatedBelow_; node = node->parent_)
    node->outdatedBelow_ = true;
}

struct Stage::Impl {
  Size frame;     // in pixels
  Size inSystem;  // a window's in the system's own units, in which it tells of a mouse
  Size design;
  Fit fit = Fit::Height;
  NodePtr scene;
  std::string clipboard;
  double stepped = 0;  // seconds

  struct Scheduled {
    Task id;  // 0: unscheduled while the tasks run
    std::function<void(float)> run;
  };
  std::function<void()> end;     // what onEnd was given
  std::function<void()> resize;  // and onResize
  bool resized = false;          // and nobody has been told
  std::list<Scheduled> tasks;
  Task lastTask = 0;
  bool tasksRun = false;

  // In the order in which they need each other.
  bool video = false;
  std::unique_ptr<SDL_Window, Destroyer<SDL_DestroyWindow>> window;
  std::unique_ptr<void, Destroyer<SDL_free>> pixels;  // what is drawn on without a window
  SurfacePtr surface;                                 // the same
  std::unique_ptr<SDL_Renderer, Destroyer<SDL_DestroyRenderer>> renderer;
  std::optional<Atlas> atlas;
  std::optional<Ahead> ahead;
  Painter painter;
  bool drawnAll = false;  // the painter keeps a frame of this scene, on these pages
  bool moves = false;     // the last frame showed something new
  Pace pace;
  bool keepsOn = false;  // the screen
  bool mayLock = true;   // the device could, before

  ~Impl() {
    atlas.reset();
    renderer.reset();
    window.reset();
    if (video) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  Size visible() const {
    return fit == Fit::Height ? Size{frame.width * design.height / frame.height, design.height}
                              : Size{design.width, frame.height * design.width / frame.width};
  }

  void setFrame(Size size) {
    if (!assign(frame, size)) return;
    resized = true;
    drawAnew();
  }

  void drawAnew() {
    sceneChanged = true;
    drawnAll = false;
  }

  // What the window really has. One that is hidden may have nothing.
  void measure() {
    int width, height;
    SDL_GetWindowSize(window.get(), &width, &height);
    SDL_Point pixels;
    if (width <= 0 || height <= 0 || SDL_GetRendererOutputSize(renderer.get(), &pixels.x, &pixels.y) != 0 ||
        pixels.x <= 0 || pixels.y <= 0)
      return;
    inSystem = {static_cast<float>(width), static_cast<float>(height)};
    setFrame({static_cast<float>(pixels.x), static_cast<float>(pixels.y)});
  }

  // Before a finger can reach anything, or anything moves.
  void settle() {
    if (!std::exchange(resized, false)) return;
    if (resize) resize();
    if (typing) showKeyboardPlace();
  }

  // As large as that, or as the display allows.
  static SDL_Point windowSize(Size wish) {
    float part = 1;
    SDL_Rect free;
    if (SDL_GetDisplayUsableBounds(0, &free) == 0 && free.w > 0 && free.h > 0) {
      constexpr float Border = 0.92f;  // room for the window's title
      part = std::min({1.0f, static_cast<float>(free.w) * Border / wish.width,
                       static_cast<float>(free.h) * Border / wish.height});
    }
    return {std::max(1, static_cast<int>(wish.width * part)),
            std::max(1, static_cast<int>(wish.height * part))};
  }

  // An input method's choices, and a phone's keyboard, keep clear of the field.
  void showKeyboardPlace() const {
    if (!window) return;
    const auto [corner, size] = typing->screenBounds();
    const float scale = inSystem.width / visible().width;
    const SDL_Rect place{static_cast<int>(corner.x * scale),
                         static_cast<int>(inSystem.height - (corner.y + size.height) * scale),
                         static_cast<int>(size.width * scale), static_cast<int>(size.height * scale)};
    SDL_SetTextInputRect(&place);
  }

  void openWindow(const std::string& title) {
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    // Or opening a window would keep the device from locking itself.
    SDL_SetHintWithPriority(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1", SDL_HINT_DEFAULT);
    video = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (video) {
      const SDL_Point size = windowSize(frame);
      window.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x,
                                    size.y, SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE));
    }
    if (window) renderer.reset(SDL_CreateRenderer(window.get(), -1, SDL_RENDERER_PRESENTVSYNC));
    if (window && !renderer) renderer.reset(SDL_CreateRenderer(window.get(), -1, 0));
    if (renderer) return measure();
    log(std::string("no window: ") + SDL_GetError());
    window.reset();
  }

  // Motion gets every refresh of the display. At rest there are only countdowns and packets to look after.
  int framesPerSecond() const {
    SDL_DisplayMode display{};
    if (moves || sceneChanged) SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window.get()), &display);
    return std::max(display.refresh_rate, FramesPerSecond);
  }

  void openSurface() {
    const int width = static_cast<int>(frame.width);
    const int height = static_cast<int>(frame.height);
    if (surface && surface->w == width && surface->h == height) return;
    atlas.reset();
    renderer.reset();
    surface.reset();
    // The system hands them out clear. SDL would clear them once more, which takes longer than a frame.
    pixels.reset(SDL_calloc(static_cast<std::size_t>(width) * static_cast<std::size_t>(height), 4));
    if (pixels)
      surface.reset(SDL_CreateRGBSurfaceWithFormatFrom(pixels.get(), width, height, 32, width * 4,
                                                       SDL_PIXELFORMAT_ARGB8888));
    if (surface) renderer.reset(SDL_CreateSoftwareRenderer(surface.get()));
    if (!renderer) log(std::string("nothing to draw on: ") + SDL_GetError());
  }

  float scale() const {  // pixels a design unit
    const Size view = visible();
    return std::min(frame.width / view.width, frame.height / view.height);
  }

  bool paint() {
    if (!window) openSurface();
    if (!renderer) return false;
    sceneChanged = false;
    const float scale = this->scale();
    if (!atlas || !atlas->valid(scale)) {
      atlas.reset();
      purgeGlyphs();  // they were drawn for its scale
      atlas.emplace(renderer.get(), scale);
      drawnAll = false;
    }
    if (atlas->takeBack()) drawnAll = false;  // pictures have gone: the last frame can't be repeated
    SDL_SetRenderDrawColor(renderer.get(), 0, 0, 0, 255);
    SDL_RenderClear(renderer.get());
    painter.begin(&*atlas, {static_cast<int>(frame.width), static_cast<int>(frame.height)}, scale);
    constexpr Painter::Mark frameStart{};
    if (scene) paint(*scene, 1, !drawnAll, frameStart, frameStart);
    drawnAll = true;
    painter.end(renderer.get());
    return true;
  }

  // Draws a node and all below it, or, unless all is to be drawn anew, repeats its part of the last frame
  // where nothing has changed. Each node keeps where that part lies, counted from the start of its parent's:
  // that was parentLast in the last frame, and is parentNow in this one.
  void paint(const Node& node, float opacity, bool anew, Painter::Mark parentLast, Painter::Mark parentNow) {
    const Painter::Mark start = painter.reached();
    const Painter::Mark last = parentLast + Painter::Mark{node.drawn_.vertex, node.drawn_.index};
    anew = anew || node.outdated_;
    if (!anew && !node.outdatedBelow_) {
      painter.repeat(last, {node.drawn_.vertices, node.drawn_.indices});
    } else {
      node.outdated_ = node.outdatedBelow_ = false;
      if (node.visible_ && node.opacity_ > 0) {
        paintShown(node, opacity * static_cast<float>(node.opacity_) / 255, anew, last, start);
      }
    }
    const Painter::Mark from = start - parentNow;
    const Painter::Mark length = painter.reached() - start;
    node.drawn_ = {from.vertex, from.index, length.vertex, length.index};
  }

  // Its part began at `last` in the last frame, and begins at `now` in this one.
  void paintShown(const Node& node, float opacity, bool anew, Painter::Mark last, Painter::Mark now) {
    const bool clips = node.clips();
    if (clips) {
      painter.enter(node.worldTransform(), opacity);
      painter.pushClip({{}, node.size_});
    }
    if (!painter.clippedAway()) {
      auto child = node.children_.begin();
      for (; child != node.children_.end() && (*child)->zOrder_ < 0; ++child) {
        paint(**child, opacity, anew, last, now);
      }
      painter.enter(node.worldTransform(), opacity);
      node.draw(painter);
      for (; child != node.children_.end(); ++child) paint(**child, opacity, anew, last, now);
    }
    if (clips) painter.popClip();
  }

  void runTasks(float seconds) {
    tasksRun = true;
    const Task last = lastTask;  // those that come meanwhile begin with the next frame
    for (const Scheduled& task : tasks) {
      if (task.id > last) break;
      if (task.id != 0) task.run(seconds);
    }
    tasksRun = false;
    tasks.remove_if([](const Scheduled& task) { return task.id == 0; });
  }
};

Stage::Stage(const StageOptions& options) : impl_(std::make_unique<Impl>()) {
  if (theStage) throw std::logic_error("a process has one stage at a time");
  theStage = this;
  sceneChanged = true;
  cancelTouches();  // those of the last stage
  Touches::instance() = {};
  setFonts(options.font, options.numberFont);
  impl_->frame = {atLeastOne(options.frame.width), atLeastOne(options.frame.height)};
  impl_->design = impl_->frame;
  if (options.window) impl_->openWindow(options.title);
  if (impl_->window) lookAhead();
}

Stage::~Stage() {
  if (const auto end = std::exchange(impl_->end, {})) end();
  runScene(nullptr);
  impl_->tasks.clear();
  releaseRetired();
  typing = nullptr;
  theStage = nullptr;
}

void Stage::lookAhead() {
  impl_->ahead.emplace([this] { return impl_->scale(); });
}

Stage& Stage::current() {
  if (!theStage) throw std::logic_error("there is no stage");
  return *theStage;
}

void Stage::onEnd(std::function<void()> handler) { impl_->end = std::move(handler); }

Size Stage::frameSize() const { return impl_->frame; }

void Stage::setFrameSize(Size frame) {
  frame = {atLeastOne(std::floor(frame.width)), atLeastOne(std::floor(frame.height))};
  if (!impl_->window) return impl_->setFrame(frame);
  if (isPhone()) return;
  const float unit = impl_->inSystem.width / impl_->frame.width;
  const SDL_Point size = Impl::windowSize({frame.width * unit, frame.height * unit});
  SDL_SetWindowSize(impl_->window.get(), size.x, size.y);
  // From its old corner a turned window would reach beyond the display.
  const int centred =
      SDL_WINDOWPOS_CENTERED_DISPLAY(std::max(SDL_GetWindowDisplayIndex(impl_->window.get()), 0));
  SDL_SetWindowPosition(impl_->window.get(), centred, centred);
  impl_->measure();
}

void Stage::turn(bool toLandscape) {
  const auto [width, height] = impl_->frame;
  if (toLandscape ? height > width : width > height) setFrameSize({height, width});
}

void Stage::onResize(std::function<void()> handler) { impl_->resize = std::move(handler); }

void Stage::setDesignSize(Size design, Fit fit) {
  impl_->design = {atLeastOne(design.width), atLeastOne(design.height)};
  impl_->fit = fit;
  impl_->drawAnew();
}

Size Stage::visibleSize() const { return impl_->visible(); }

void Stage::runScene(NodePtr scene) {
  if (scene == impl_->scene) return;
  impl_->drawAnew();
  Sight::change();
  if (const NodePtr old = std::exchange(impl_->scene, std::move(scene))) {
    old->setRunning(false);
    retire(old);
  }
  if (const NodePtr now = impl_->scene) now->setRunning(true);
}

Node* Stage::scene() const { return impl_->scene.get(); }

void Stage::step(float seconds) {
  impl_->settle();
  seconds = std::max(0.0f, seconds);
  constexpr float mostFrames = 60 * FramesPerSecond;  // who comes back after hours doesn't wait for each
  const int frames = static_cast<int>(std::clamp(std::round(seconds * FramesPerSecond), 1.0f, mostFrames));
  for (int i = 0; i < frames; ++i) {
    const float slice = seconds / static_cast<float>(frames);
    Touches::instance().sight().step([slice] { runner::step(slice); });
    impl_->runTasks(slice);
    impl_->stepped += slice;
    Touches::instance().check();  // a widget that was hidden under a finger loses it
    if (!impl_->window) Touches::instance().sight().look();  // nobody draws: each step counts as seen
    releaseRetired();
  }
}

Stage::Task Stage::schedule(std::function<void(float)> everyFrame) {
  impl_->tasks.push_back({++impl_->lastTask, std::move(everyFrame)});
  return impl_->lastTask;
}

void Stage::unschedule(Task task) {
  auto& tasks = impl_->tasks;
  const auto at = std::ranges::find(tasks, task, &Impl::Scheduled::id);
  if (task == 0 || at == tasks.end()) return;
  if (impl_->tasksRun) {
    at->id = 0;  // it may be the one that runs
  } else {
    tasks.erase(at);
  }
}

double Stage::seconds() {
  if (!theStage) return 0;
  const Impl& stage = *theStage->impl_;
  return stage.window ? static_cast<double>(SDL_GetTicks64()) / 1000 : stage.stepped;
}

void Stage::touch(int finger, Touch phase, Vec2 pixel, double seconds) {
  impl_->settle();
  const Size view = visibleSize();
  const Size frame = impl_->frame;
  const Vec2 screen{pixel.x / frame.width * view.width, (1 - pixel.y / frame.height) * view.height};
  Touches::instance().touch(finger, phase, screen, seconds);
}

void Stage::cancelTouches() { Touches::instance().cancel(); }

bool Stage::tap(std::string_view widget) {
  impl_->settle();
  return Touches::instance().tap(widget);
}

void Stage::type(std::string_view text) {
  while (!text.empty() && typing) {
    const std::size_t plain = std::min(text.find_first_of("\b\n"), text.size());
    if (plain > 0) {
      typing->typed(text.substr(0, plain));
    } else {
      typing->pressed(text.front() == '\n' ? EditKey::Return : EditKey::Erase);
    }
    text.remove_prefix(std::max<std::size_t>(1, plain));
  }
}

void Stage::press(EditKey key) {
  if (typing) typing->pressed(key);
}

void Stage::compose(std::string_view text) {
  if (typing) typing->composed(text);
}

void Stage::setKeyboard(TextField* field) {
  const bool isNew = std::exchange(typing, field) != field;
  if (!theStage || !theStage->impl_->window) return;
  // A phone's back key puts the keyboard away, and the field doesn't hear of it.
  if (!isNew && SDL_IsTextInputActive()) return;
  SDL_StopTextInput();  // drops what an input method holds for the last field
  if (!field) return;
  theStage->impl_->showKeyboardPlace();
  SDL_StartTextInput();
}

TextField* Stage::keyboard() { return typing; }

bool Stage::setClipboard(const std::string& text) {
  if (impl_->window) return SDL_SetClipboardText(text.c_str()) == 0;
  impl_->clipboard = text;
  return true;
}

std::string Stage::clipboard() const {
  return impl_->window ? takeText(SDL_GetClipboardText()) : impl_->clipboard;
}

void Stage::draw() {
  if (impl_->atlas) impl_->atlas->beginFrame();
  impl_->moves = sceneChanged && impl_->paint();
  if (impl_->moves) SDL_RenderPresent(impl_->renderer.get());
  if (impl_->ahead && impl_->atlas) impl_->ahead->endFrame(*impl_->atlas);  // pictures for later
  Touches::instance().sight().look();  // what the player is shown from now on
}

bool Stage::savePng(const std::filesystem::path& file) {
  // A window's picture is gone once it was shown.
  if ((sceneChanged || impl_->window) && !impl_->paint()) return false;
  SDL_Renderer* renderer = impl_->renderer.get();
  SDL_Point size;
  SDL_GetRendererOutputSize(renderer, &size.x, &size.y);
  const SurfacePtr picture(SDL_CreateRGBSurfaceWithFormat(0, size.x, size.y, 32, SDL_PIXELFORMAT_RGBA32));
  const bool saved = picture &&
                     SDL_RenderReadPixels(renderer, nullptr, picture->format->format, picture->pixels,
                                          picture->pitch) == 0 &&
                     IMG_SavePNG(picture.get(), file.string().c_str()) == 0;
  SDL_RenderPresent(renderer);  // draw() takes the scene for shown now
  return saved;
}

bool Stage::pollWindow() {
  if (!impl_->window) return true;
  bool open = true;
  SDL_Event event;
  const auto seconds = [&] {  // the event bears the last 32 bits of its time
    const Uint64 now = SDL_GetTicks64();
    return static_cast<double>(now - (static_cast<Uint32>(now) - event.common.timestamp)) / 1000;
  };
  const auto felt = [&](int id, Touch phase, float x, float y) {  // in fractions of the window
    touch(id, phase, {x * impl_->frame.width, y * impl_->frame.height}, seconds());
  };
  const auto mouse = [&](Touch phase, int x, int y) {
    felt(0, phase, static_cast<float>(x) / impl_->inSystem.width,
         static_cast<float>(y) / impl_->inSystem.height);
  };
  const auto finger = [&](Touch phase) {
    felt(static_cast<int>(event.tfinger.fingerId), phase, event.tfinger.x, event.tfinger.y);
  };
  const auto untilFrame = [&] {
    return impl_->pace.millisecondsLeft(Pace::Clock::now(), impl_->framesPerSecond());
  };
  while (SDL_WaitEventTimeout(&event, untilFrame())) {
    if (isForAnother(event, window())) continue;
    switch (event.type) {
      case SDL_QUIT: open = false; break;
      case SDL_WINDOWEVENT:
        sceneChanged = true;
        impl_->measure();
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) cancelTouches();  // their ends go elsewhere
        if (event.window.event == SDL_WINDOWEVENT_CLOSE) open = false;  // SDL quits with the app's last one
        break;
      case SDL_RENDER_TARGETS_RESET:
      case SDL_RENDER_DEVICE_RESET:
        impl_->atlas.reset();  // all that it held is lost
        sceneChanged = true;
        break;
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:  // SDL tells of a finger as a mouse too, of that number
        if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
        mouse(event.type == SDL_MOUSEBUTTONDOWN ? Touch::Began : Touch::Ended, event.button.x,
              event.button.y);
        break;
      case SDL_MOUSEMOTION:
        if (event.motion.which == SDL_TOUCH_MOUSEID || !(event.motion.state & SDL_BUTTON_LMASK)) break;
        mouse(Touch::Moved, event.motion.x, event.motion.y);
        break;
      case SDL_FINGERDOWN: finger(Touch::Began); break;
      case SDL_FINGERMOTION: finger(Touch::Moved); break;
      case SDL_FINGERUP: finger(Touch::Ended); break;
      case SDL_TEXTINPUT: type(event.text.text); break;
      case SDL_TEXTEDITING: compose(event.edit.text); break;
      case SDL_TEXTEDITING_EXT: compose(takeText(event.editExt.text)); break;
      case SDL_KEYDOWN:
        if (const auto key = editKey(event.key.keysym)) press(*key);
        break;
    }
  }
  impl_->pace.begin(Pace::Clock::now(), impl_->framesPerSecond());
  return open;
}

SDL_Window* Stage::window() const { return impl_->window.get(); }

void Stage::keepScreenOn(bool on) {
  if (!impl_->video || !assign(impl_->keepsOn, on)) return;
  if (on) impl_->mayLock = SDL_IsScreenSaverEnabled();
  on || !impl_->mayLock ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

}  // namespace tableclient::stage
