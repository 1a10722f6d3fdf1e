#include "engine/app/app.h"

#include <SDL.h>

#include <cstdio>
#include <thread>

#include "engine/draw/gpu.h"
#include "engine/draw/renderer.h"
#include "engine/input/device.h"
#include "engine/sound/mixer.h"
#include "engine/sound/sound_device.h"

constexpr double longestFrame = 1.0 / 3;  // the game stands still for the rest of a longer one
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
      std::sscanf(arguments[i + 1], "%dx%d", &options.width, &options.height);
  }
  return options;
}

static SDL_Window& Open(const App::Options& options) {
  if (options.isHidden) setenv("SDL_VIDEODRIVER", "offscreen", 1);
  return OpenWindow(options.title, options.width, options.height);
}

App::App(const Options& options) : window_(Open(options)), cutOut_(options.cutOut) {
  FitToWindow();
  SetFrameRate(60, true);
  if (!options.isHidden) world.mixer->Use(SoundDevice::Open());
}

App::~App() = default;

void App::Quit() {
  SDL_Event event{.type = SDL_QUIT};
  SDL_PushEvent(&event);
}

void App::SetFrameRate(int perSecond, bool withSync) {
  framesPerSecond = perSecond;
  SDL_GL_SetSwapInterval(withSync ? 1 : 0);
}

// ---- the loop

void App::Run() {
  lastFrame_ = Clock::now();
  while (!isEnding_) {
    SDL_Event event;
    while (!isEnding_ && (isInBackground_ ? SDL_WaitEvent(&event) : SDL_PollEvent(&event))) Handle(event);
    const double passed = TakeTime();
    world.Step(std::min(passed, longestFrame));
    world.clock.PassUnseen(passed - std::min(passed, longestFrame));
    SDL_GL_SwapWindow(&window_);
    WaitForFrame();
  }
}

double App::TakeTime() {
  const auto now = Clock::now();
  return std::chrono::duration<double>(now - std::exchange(lastFrame_, now)).count();
}

// Where the display gives no beat, or a faster one than is wanted.
void App::WaitForFrame() {
  const std::chrono::duration<double> length(0.995 / framesPerSecond);
  std::this_thread::sleep_until(lastFrame_ + std::chrono::duration_cast<Clock::duration>(length));
}

void App::Handle(const SDL_Event& event) {
  HandleInput(event);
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

void App::FitToWindow() {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(&window_, &width, &height);
  world.renderer->ShowInWindow({float(width), float(height)}, cutOut_);
}
