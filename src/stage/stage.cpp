// The view, the frame, and what reaches the stage from outside: touches, keys and the window's events.
#include "stage/stage.h"

#include <cmath>
#include <stdexcept>

#include <SDL_image.h>

#include "stage/ahead.h"
#include "stage/controls.h"
#include "stage/font.h"
#include "stage/log.h"
#include "stage/retire.h"
#include "stage/runner.h"
#include "stage/scenepainter.h"
#include "stage/touches.h"
#include "stage/window.h"

namespace tableclient::stage {
namespace {
Stage* theStage = nullptr;
TextField* typing = nullptr;  // which one has the keyboard

float atLeastOne(float length) { return length >= 1 ? length : 1; }

// A text that SDL leaves to its caller to free.
std::string takeText(char* text) {
  const std::unique_ptr<char, Destroyer<SDL_free>> owned(text);
  return text ? text : "";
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

// Hands on what an event tells of a finger, or of the mouse's left button, which is finger 0.
void feel(Stage& stage, const SDL_Event& event, const Window& window) {
  const auto touch = [&](int finger, Touch phase, Vec2 pixel) {
    const Uint64 now = SDL_GetTicks64();  // the event bears the last 32 bits of its time
    const Uint64 then = now - (static_cast<Uint32>(now) - event.common.timestamp);
    stage.touch(finger, phase, pixel, static_cast<double>(then) / 1000);
  };
  const auto finger = [&](Touch phase) {  // its place is told as a fraction of the window
    const auto [width, height] = stage.frameSize();
    touch(static_cast<int>(event.tfinger.fingerId), phase,
          {event.tfinger.x * width, event.tfinger.y * height});
  };
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:  // SDL tells of a finger as a mouse too, of that number
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
      return touch(0, event.type == SDL_MOUSEBUTTONDOWN ? Touch::Began : Touch::Ended,
                   window.toPixels(event.button.x, event.button.y));
    case SDL_MOUSEMOTION:
      if (event.motion.which == SDL_TOUCH_MOUSEID || !(event.motion.state & SDL_BUTTON_LMASK)) return;
      return touch(0, Touch::Moved, window.toPixels(event.motion.x, event.motion.y));
    case SDL_FINGERDOWN: return finger(Touch::Began);
    case SDL_FINGERMOTION: return finger(Touch::Moved);
    case SDL_FINGERUP: return finger(Touch::Ended);
  }
}
}  // namespace

struct Stage::Impl {
  Size frame;  // in pixels
  Size design;
  Fit fit = Fit::Height;
  NodePtr scene;
  std::string clipboard;
  double stepped = 0;  // seconds

  std::function<void()> end;     // what onEnd was given
  std::function<void()> resize;  // and onResize
  bool resized = false;          // and nobody has been told

  std::map<Task, std::function<void(float)>> tasks;
  Task lastTask = 0;

  // In the order in which they need each other.
  std::unique_ptr<Window> window;
  SurfacePtr surface;  // what is drawn on without a window
  std::unique_ptr<SDL_Renderer, Destroyer<SDL_DestroyRenderer>> surfaceRenderer;
  std::optional<Ahead> ahead;
  ScenePainter painter;
  bool moves = false;  // the last frame showed something new: the next keeps the display's pace

  SDL_Renderer* renderer() const { return window ? window->renderer() : surfaceRenderer.get(); }

  Size visible() const {
    return fit == Fit::Height ? Size{frame.width * design.height / frame.height, design.height}
                              : Size{design.width, frame.height * design.width / frame.width};
  }

  float scale() const {  // pixels a design unit
    const Size view = visible();
    return std::min(frame.width / view.width, frame.height / view.height);
  }

  void setFrame(Size size) {
    if (!assign(frame, size)) return;
    resized = true;
    painter.drawAnew();
  }

  // Before a finger can reach anything, or anything moves.
  void settle() {
    if (!std::exchange(resized, false)) return;
    if (resize) resize();
    if (typing && window) window->showTextPlace(typing->screenBounds(), visible());
  }

  void openSurface() {
    const int width = static_cast<int>(frame.width), height = static_cast<int>(frame.height);
    if (surface && surface->w == width && surface->h == height) return;
    painter.dropPages();
    surfaceRenderer.reset();
    surface.reset(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    if (surface) surfaceRenderer.reset(SDL_CreateSoftwareRenderer(surface.get()));
    if (!surfaceRenderer) log(std::string("nothing to draw on: ") + SDL_GetError());
  }

  bool paint() {  // then nothing counts as changed any more. False: there is nothing to draw on
    if (!window) openSurface();
    if (!renderer()) return false;
    painter.draw(scene.get(), renderer(), frame, scale());
    return true;
  }

  void runTasks(float seconds) {
    const Task last = lastTask;  // those that come meanwhile begin with the next frame
    for (auto task = tasks.begin(); task != tasks.end() && task->first <= last;) {
      const auto [id, run] = *task;  // a copy, as it may unschedule itself
      run(seconds);
      task = tasks.upper_bound(id);
    }
  }
};

Stage::Stage(const StageOptions& options) : impl_(std::make_unique<Impl>()) {
  if (theStage) throw std::logic_error("a process has one stage at a time");
  theStage = this;
  ScenePainter::noteChange();
  cancelTouches();  // the last stage's fingers end, then what is remembered of them goes
  Touches::instance() = {};
  setFonts(options.font, options.numberFont);
  impl_->frame = {atLeastOne(options.frame.width), atLeastOne(options.frame.height)};
  impl_->design = impl_->frame;
  if (!options.window) return;
  auto window = std::make_unique<Window>(options.title, impl_->frame);
  if (!window->renderer()) return;  // there is no display
  impl_->window = std::move(window);
  impl_->setFrame(impl_->window->pixels());
  lookAhead();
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
  if (impl_->window) {
    impl_->window->setPixels(frame);
    frame = impl_->window->pixels();
  }
  impl_->setFrame(frame);
}

void Stage::turn(bool toLandscape) {
  const auto [width, height] = impl_->frame;
  if (toLandscape ? height > width : width > height) setFrameSize({height, width});
}

void Stage::onResize(std::function<void()> handler) { impl_->resize = std::move(handler); }

void Stage::setDesignSize(Size design, Fit fit) {
  impl_->design = {atLeastOne(design.width), atLeastOne(design.height)};
  impl_->fit = fit;
  impl_->painter.drawAnew();
}

Size Stage::visibleSize() const { return impl_->visible(); }

void Stage::runScene(NodePtr scene) {
  if (scene == impl_->scene) return;
  impl_->painter.drawAnew();
  Sight::outdatePlaces();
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
  constexpr float framesPerSecond = 60;
  constexpr float mostFrames = 60 * framesPerSecond;  // who comes back after hours doesn't wait for each
  const int frames = static_cast<int>(std::clamp(std::round(seconds * framesPerSecond), 1.0f, mostFrames));
  for (int i = 0; i < frames; ++i) {
    const float slice = seconds / static_cast<float>(frames);
    // Sight runs the actions: what they change right after a touch, the player expects, and may tap at once.
    Touches::instance().sight().step([slice] { runner::step(slice); });
    impl_->runTasks(slice);
    impl_->stepped += slice;
    Touches::instance().check();  // a widget that was hidden under a finger loses it
    if (!impl_->window) Touches::instance().sight().look();  // nobody draws: each step counts as seen
    releaseRetired();
  }
}

Stage::Task Stage::schedule(std::function<void(float)> everyFrame) {
  impl_->tasks[++impl_->lastTask] = std::move(everyFrame);
  return impl_->lastTask;
}

void Stage::unschedule(Task task) { impl_->tasks.erase(task); }

double Stage::seconds() {
  if (!theStage) return 0;
  const Impl& stage = *theStage->impl_;
  return stage.window ? static_cast<double>(SDL_GetTicks64()) / 1000 : stage.stepped;
}

void Stage::touch(int finger, Touch phase, Vec2 pixel, double seconds) {
  impl_->settle();
  const Size view = visibleSize(), frame = impl_->frame;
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
  theStage->impl_->window->showTextPlace(field->screenBounds(), theStage->visibleSize());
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
  if (Atlas* atlas = impl_->painter.atlas()) atlas->beginFrame();
  impl_->moves = ScenePainter::hasChanged() && impl_->paint();
  if (impl_->moves) SDL_RenderPresent(impl_->renderer());
  Atlas* atlas = impl_->painter.atlas();                      // paint may have made a new one
  if (impl_->ahead && atlas) impl_->ahead->endFrame(*atlas);  // pictures for later
  Touches::instance().sight().look();                         // what the player is shown from now on
}

bool Stage::savePng(const std::filesystem::path& file) {
  // A window's picture is gone once it was shown.
  if ((ScenePainter::hasChanged() || impl_->window) && !impl_->paint()) return false;
  SDL_Renderer* renderer = impl_->renderer();
  SDL_Point size;
  SDL_GetRendererOutputSize(renderer, &size.x, &size.y);
  const SurfacePtr picture(SDL_CreateRGBSurfaceWithFormat(0, size.x, size.y, 32, SDL_PIXELFORMAT_RGBA32));
  const bool saved = picture &&
                     SDL_RenderReadPixels(renderer, nullptr, picture->format->format, picture->pixels,
                                          picture->pitch) == 0 &&
                     IMG_SavePNG(picture.get(), file.string().c_str()) == 0;
  SDL_RenderPresent(renderer);  // draw() won't: nothing has changed since paint()
  return saved;
}

bool Stage::pollWindow() {
  if (!impl_->window) return true;
  Window& window = *impl_->window;
  bool open = true;
  SDL_Event event;
  while (window.next(event, impl_->moves || ScenePainter::hasChanged())) {
    feel(*this, event, window);
    switch (event.type) {
      case SDL_QUIT: open = false; break;
      case SDL_WINDOWEVENT:
        ScenePainter::noteChange();
        impl_->setFrame(window.pixels());
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) cancelTouches();  // their ends go elsewhere
        if (event.window.event == SDL_WINDOWEVENT_CLOSE) open = false;  // SDL quits with the app's last one
        break;
      case SDL_RENDER_TARGETS_RESET:
      case SDL_RENDER_DEVICE_RESET:  // the pictures on the graphics side are lost
        impl_->painter.dropPages();
        break;
      case SDL_TEXTINPUT: type(event.text.text); break;
      case SDL_TEXTEDITING: compose(event.edit.text); break;
      case SDL_TEXTEDITING_EXT: compose(takeText(event.editExt.text)); break;
      case SDL_KEYDOWN:
        if (const auto key = editKey(event.key.keysym)) press(*key);
        break;
    }
  }
  return open;
}

SDL_Window* Stage::window() const { return impl_->window ? impl_->window->get() : nullptr; }

void Stage::keepScreenOn(bool on) {
  if (impl_->window) impl_->window->keepScreenOn(on);
}

}  // namespace tableclient::stage
