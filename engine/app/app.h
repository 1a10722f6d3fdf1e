// App: the program's window, and the loop that runs the world in it.
//
//   App app(App::ReadOptions(argc, argv));
//   Object::Create("Start").Add<Start>();
//   app.Run();
#pragma once

#include <chrono>

#include "engine/world.h"

union SDL_Event;
struct SDL_Window;

class App {
 public:
  struct Options {
    std::string title, latinName;    // docks show latinName, which X11 wants in ASCII
    int width = 720, height = 1280;  // the window's size; smaller if the desktop is
    bool isSizeChosen = false;  // whether width and height were given; if not, the window is larger on a large desktop
    bool isHidden = false;      // no window and no sound; all else works, pictures of the screen too
    Edges cutOut;               // how much a phone's notch and rounded corners cut off, in canvas units
  };
  static Options ReadOptions(int argc, char** argv);  // --tall, --size WIDTHxHEIGHT, --hidden

  explicit App(const Options& options);
  ~App();      // closes the window at once, but destroys the world only when its errands have ended
  void Run();  // until Quit, or until the window is closed
  void SetIcon(const class Bitmap& picture);
  // For callers that step the world themselves: shows the frame. Returns false once the window is closed.
  bool Show();

  // Keeps the world alive during work that the player relies on, such as sending what they have changed.
  class Errand {
   public:
    Errand() { ++count_; }
    ~Errand() { --count_; }
    Errand(const Errand&) = delete;

   private:
    friend App;
    static inline int count_ = 0;
  };

  static void Quit();                                      // ends the program after this frame
  static void SetFrameRate(int perSecond, bool withSync);  // withSync: in step with the display, if that is possible

  World world;

 private:
  struct Clock {  // goes on while the device sleeps, unlike std::chrono::steady_clock
    using duration = std::chrono::nanoseconds;
    using rep = duration::rep;
    using period = duration::period;
    using time_point = std::chrono::time_point<Clock>;
    static constexpr bool is_steady = true;
    static time_point now();
  };
  void Handle(const SDL_Event& event);
  void SetInBackground(bool is);
  void StepUnseen();
  Vec2 WindowSize() const;  // the window's size in pixels
  void FitToWindow();
  void ShowLetterboxed();
  void Present();
  bool AwaitsPictures() const;
  bool ComesTooEarly(const SDL_Event& event) const;
  double TakeTime();  // seconds since the last call
  void WaitForFrame();

  SDL_Window& window_;
  const bool isHidden_;
  const Vec2 shape_;  // the shape of the game's picture, as width and height
  const Edges cutOut_;
  // The texture into which the world is drawn while the window has black bars.
  std::shared_ptr<class RenderTexture> letterboxed_;
  Clock::time_point lastFrame_;
  double stoodStill_ = 0;  // seconds since the first frame that lacked pictures
  bool isEnding_ = false, isInBackground_ = false;
};
