#include "engine/app/app.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <cstdio>
#include <thread>

#include "core/pending.h"
#include "engine/app/letterbox.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/gpu.h"
#include "engine/draw/renderer.h"
#include "engine/input/device.h"
#include "engine/input/pointers.h"
#include "engine/sound/mixer.h"
#include "engine/sound/sound_device.h"

constexpr double longestFrame = 1.0 / 3;  // a longer frame counts only as this many seconds
// Seconds to wait for pictures, so that one that can't be loaded doesn't stop the game.
constexpr double longestWait = 10;
static int framesPerSecond = 60;

App::Options App::ReadOptions(int argc, char** argv) {
  Options options;
  const std::span arguments(argv, argc);
  for (size_t i = 1; i < arguments.size(); ++i) {
    const std::string_view argument = arguments[i];
    if (argument == "--hidden") options.isHidden = true;
    if (argument == "--tall") {
      options.height = 1559;
      options.cutOut = {0, 65, 0, 84};
    }
    if (argument == "--size" && i + 1 < arguments.size())
      options.isSizeChosen = std::sscanf(arguments[i + 1], "%dx%d", &options.width, &options.height) == 2;
  }
  return options;
}

static std::optional<Vec2> DesktopSize() {  // the desktop's free area, without its panels
  SDL_Rect room;
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || SDL_GetDisplayUsableBounds(0, &room) != 0) return std::nullopt;
  return Vec2{float(room.w), float(room.h)};
}

// Ends the program if there is no screen. SDL would open an invisible window instead.
static void NeedScreen() {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GetCurrentVideoDriver() != std::string_view("offscreen")) return;
  std::fputs("There is no screen here to show the game on.\n", stderr);
  std::quick_exit(EXIT_FAILURE);
}

static SDL_Window& Open(const App::Options& options) {
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // otherwise SDL keeps the screen awake all the time
  // Otherwise the text that an input method composes arrives in pieces of ten kana.
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  // SDL uses it on Wayland, too.
  if (!options.latinName.empty()) setenv("SDL_VIDEO_X11_WMCLASS", options.latinName.c_str(), 0);
  if (options.isHidden)
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
  else
    NeedScreen();
  Vec2 size{float(options.width), float(options.height)};
  if (const auto room = options.isHidden ? std::nullopt : DesktopSize())
    size = WindowSizeIn(*room, size, !options.isSizeChosen);
  return OpenWindow(options.title, int(size.x), int(size.y));
}

App::App(const Options& options)
    : window_(Open(options)),
      isHidden_(options.isHidden),
      shape_(PictureIn(WindowSize()).Size()),
      cutOut_(options.cutOut),
      lastFrame_(Clock::now()) {
  FitToWindow();
  SetFrameRate(60, true);
  HideKeyboard();  // otherwise an input method would take all keys before a field is chosen
}

App::~App() {
  constexpr std::chrono::seconds longest(10);
  const auto end = Clock::now() + longest;
  SDL_HideWindow(&window_);
  world.renderer->paintsNothing = true;
  if (!isInBackground_) world.Pause(true);
  for (; Errand::count_ > 0 && Clock::now() < end; world.Step(0))
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

void App::Quit() {
  SDL_Event event{.type = SDL_QUIT};
  SDL_PushEvent(&event);
}

void App::SetFrameRate(int perSecond, bool withSync) {
  framesPerSecond = perSecond;
  SDL_GL_SetSwapInterval(withSync ? 1 : 0);
}

void App::SetIcon(const Bitmap& picture) {
  Bitmap copy(picture.Width(), picture.Height());  // with its rows from the top
  for (int y = 0; y < copy.Height(); ++y)
    std::copy_n(picture.Pixels() + (copy.Height() - 1 - y) * copy.Width(), copy.Width(),
                copy.Pixels() + y * copy.Width());
  SDL_Surface* const icon = SDL_CreateRGBSurfaceWithFormatFrom(copy.Pixels(), copy.Width(), copy.Height(), 32,
                                                               copy.Width() * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(&window_, icon);
  SDL_FreeSurface(icon);
}

// ---- the loop

void App::Run() {
  TakeTime();
  world.clock.followsRealTime = true;
  world.renderer->isLive = true;
  if (!isHidden_) world.mixer->Use(SoundDevice::Open());
  while (!isEnding_) {
    SDL_Event event;
    while (!isEnding_ && SDL_PollEvent(&event)) Handle(event);
    if (isInBackground_) {
      StepUnseen();
      continue;
    }
    const double passed = TakeTime();
    stoodStill_ = world.renderer->LacksPictures() ? stoodStill_ + passed : 0;
    const double length = AwaitsPictures() ? 0 : std::min(passed, longestFrame);
    world.Step(length);
    world.clock.PassUnseen(passed - length);
    if (!AwaitsPictures()) Present();
    WaitForFrame();
  }
}

// In the background the game stands still, but replies and files from the network are still processed, so downloads go
// on.
void App::StepUnseen() {
  // How long to sleep between two steps, in milliseconds, unless the window gets an event.
  constexpr int busy = 10, idle = 200;
  const bool wasBusy = Pending::Any();  // data that has just arrived may lead to the next request
  world.clock.PassUnseen(TakeTime());   // before the step, because a reply's time counts from now
  world.renderer->paintsNothing = true;
  world.Step(0);
  world.renderer->paintsNothing = false;
  SDL_WaitEventTimeout(nullptr, wasBusy || Pending::Any() ? busy : idle);
}

// While other threads unpack the pictures of a new screen, the last frame stays, and no game time passes.
bool App::AwaitsPictures() const { return world.renderer->LacksPictures() && stoodStill_ < longestWait; }

// While the last frame stays, a touch or key is meant for what is visible there. Right after a change it is still
// accepted for the new screen, or quick fingers would lose touches. Later, only widgets that were there before take a
// touch.
bool App::ComesTooEarly(const SDL_Event& event) const {
  constexpr double unnoticed = 0.2;
  if (!AwaitsPictures() || stoodStill_ <= unnoticed) return false;
  const std::optional<Vec2> pressed = PressedPoint(event);
  return pressed ? !world.pointers->seen.HadThereWhatIsHit(*pressed) : event.type == SDL_KEYDOWN;
}

void App::Present() {
  if (letterboxed_) ShowLetterboxed();
  SDL_GL_SwapWindow(&window_);
}

bool App::Show() {
  SDL_Event event;
  while (SDL_PollEvent(&event))
    if (event.type == SDL_QUIT || event.type == SDL_WINDOWEVENT) Handle(event);
  world.renderer->paintsNothing = false;
  world.renderer->DrawFrame();
  Present();
  return !isEnding_;
}

App::Clock::time_point App::Clock::now() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return time_point(std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec));
}

double App::TakeTime() {
  const auto now = Clock::now();
  return std::chrono::duration<double>(now - std::exchange(lastFrame_, now)).count();
}

// Waits until the next frame is due, if the display doesn't set the pace, or is faster than wanted.
void App::WaitForFrame() {
  const std::chrono::duration<double> length(0.995 / framesPerSecond);
  std::this_thread::sleep_until(lastFrame_ + std::chrono::duration_cast<Clock::duration>(length));
}

void App::Handle(const SDL_Event& event) {
  if (!ComesTooEarly(event)) HandleInput(event);
  if (event.type == SDL_QUIT) isEnding_ = true;
  if (event.type == SDL_APP_WILLENTERBACKGROUND) SetInBackground(true);
  if (event.type == SDL_APP_DIDENTERFOREGROUND) SetInBackground(false);
  if (event.type != SDL_WINDOWEVENT) return;
  if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) SetInBackground(true);
  if (event.window.event == SDL_WINDOWEVENT_RESTORED) SetInBackground(false);
  if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) FitToWindow();
}

void App::SetInBackground(bool is) {
  if (std::exchange(isInBackground_, is) == is) return;
  if (!is) world.clock.PassUnseen(TakeTime());
  world.Pause(is);
}

// ---- the window

Vec2 App::WindowSize() const {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(&window_, &width, &height);
  return {float(width), float(height)};
}

void App::FitToWindow() {
  const Rect picture = PictureIn(WindowSize(), shape_);
  const Vec2 size{picture.width, picture.height};
  const float scale = size.x / 720;
  const Edges cutOut{cutOut_.left * scale, cutOut_.bottom * scale, cutOut_.right * scale, cutOut_.top * scale};
  letterboxed_ = size == WindowSize() ? nullptr : std::make_shared<RenderTexture>(int(size.x), int(size.y));
  letterboxed_ ? world.renderer->ShowIn(letterboxed_, cutOut) : world.renderer->ShowInWindow(size, cutOut);
}

void App::ShowLetterboxed() {
  const Rect picture = PictureIn(WindowSize(), shape_);
  const int x = int(picture.x), y = int(picture.y), width = int(picture.width), height = int(picture.height);
  letterboxed_->DrawInto();  // also binds it for reading
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glBlitFramebuffer(0, 0, width, height, x, y, x + width, y + height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}
