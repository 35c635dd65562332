// The stage: one view with a running scene, its frame, touches and clock. Without a window it steps by hand.
#pragma once

#include <filesystem>

#include "stage/node.h"
#include "stage/widget.h"

struct SDL_Window;

namespace tableclient::stage {

class TextField;

enum class EditKey { Left, Right, Up, Down, Home, End, Erase, Delete, Paste, Return };

enum class Fit { Height, Width };  // which side of the design size is kept; the other follows the frame

struct StageOptions {
  Size frame{1080, 1920};  // physical pixels; for a window a wish in the system's units, unheard on a phone
  bool window = false;
  std::string title = {};
  std::string font = {};        // the text font's file, in full or in the search paths; empty: Noto Sans CJK
  std::string numberFont = {};  // for texts set in "number"; empty: the text font
};

class Stage {
 public:
  explicit Stage(const StageOptions& options);
  ~Stage();
  static Stage& current();  // the one stage of the process
  // Called before anything of the stage ends: the client, which needs it until then, ends itself here.
  void onEnd(std::function<void()> handler);

  // The view's size in pixels. Without a window it is the one that was set. With one it is what the renderer
  // really has: it may change at any moment, and setFrameSize is only a wish.
  Size frameSize() const;
  void setFrameSize(Size frame);
  void turn(bool toLandscape);  // swaps width and height where they lie the other way
  // Told when that size has changed, before anything moves or hears a touch.
  void onResize(std::function<void()> handler);
  // The visible area is in design units, its origin the lower left corner.
  void setDesignSize(Size design, Fit fit);
  Size visibleSize() const;

  void runScene(NodePtr scene);
  Node* scene() const;

  // Runs a frame: the actions move on, then every scheduled function runs, then what was removed is let go.
  // Takes all the seconds since the last frame, or what moves would fall behind the clock. A longer time
  // is cut into slices of about a sixtieth of a second (from a minute on longer ones), as in a steady run.
  void step(float seconds);
  using Task = int;
  Task schedule(std::function<void(float seconds)> everyFrame);
  void unschedule(Task task);

  // A steady time. With a window it is SDL's, which its events bear; without one, what the steps took.
  static double seconds();
  // Touches, in frame pixels from the upper left corner, as a device reports them, and when it felt them.
  void touch(int finger, Touch phase, Vec2 pixel, double seconds = Stage::seconds());
  // The device tells no more of the fingers that are down, as when the app goes to the background.
  void cancelTouches();
  // A tap in the middle of the first shown widget of that name. False when there is none, or when another
  // widget lies over it and takes the touch. "row2/button" is the one below the node named "row2".
  bool tap(std::string_view widget);
  // Into the text field that has the keyboard; "\b" and "\n" are the erase and the return key.
  void type(std::string_view text);
  void press(EditKey key);
  void compose(std::string_view text);  // what an input method shows so far; it types what is then chosen
  // A text field takes the keyboard, or gives it back with null. It must do so before it goes.
  static void setKeyboard(TextField* field);
  static TextField* keyboard();
  // The system's clipboard; without a window, one of the stage's own.
  bool setClipboard(const std::string& text);
  std::string clipboard() const;

  // Both draw the scene if it has changed since the last time. With a window, savePng always draws it.
  bool savePng(const std::filesystem::path& file);
  void draw();
  // Makes pictures ready ahead, on other threads. Without a window only tests and measurements ask for it.
  void lookAhead();

  // With a window: takes its events, and waits for the next frame. While something moves, each refresh of the
  // display gets one; at rest there are some sixty a second. False once the window was closed.
  // It empties SDL's queue: an app that wants events of its own gets them by SDL_AddEventWatch. One that has
  // more windows, or goes on with SDL when the stage has ended, initialises SDL's video itself beforehand.
  bool pollWindow();
  SDL_Window* window() const;  // or null. SDL_GetWindowWMInfo gives what the system knows it by
  void keepScreenOn(bool on);  // off: the device may lock itself again, as the app had it

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace tableclient::stage
