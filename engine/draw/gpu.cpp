#include "engine/draw/gpu.h"

#include <SDL2/SDL.h>
#include <dlfcn.h>
#include <malloc.h>

#include <cstdlib>
#include <stdexcept>

static SDL_GLContext context = nullptr;  // all windows share it

static void Check(bool worked) {
  if (!worked) throw std::runtime_error(std::string("no picture can be drawn: ") + SDL_GetError());
}

void TuneHeap() {
  constexpr int megabyte = 1 << 20;
  mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
  mallopt(M_TRIM_THRESHOLD, 256 * megabyte);
  mallopt(M_TOP_PAD, 16 * megabyte);
  // One heap for all threads grows by megabytes; heaps of single threads would grow page by page.
  mallopt(M_ARENA_MAX, 1);
}

static int64_t freedPixels = 0;
static bool keepsAll = false;

void NoteFreedPixels(int count) { freedPixels += count; }
void KeepFreedMemory() { keepsAll = true; }

void ReturnFreedMemory() {
  constexpr int64_t worthIt = 2'000'000;
  if (keepsAll || freedPixels < worthIt) return;
  freedPixels = 0;
  malloc_trim(0);
}

// Loads the library once, and keeps it. Before the first call of each GL function, libepoxy checks whether it is
// loaded; while it isn't, each check searches the disk, 300 times in all.
static void LoadDesktopGl() {
  [[maybe_unused]] static void* const library = dlopen("libGL.so.1", RTLD_LAZY | RTLD_LOCAL);
}

static SDL_Window& Open(const char* title, int width, int height, uint32_t flags) {
  LoadDesktopGl();
  Check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  constexpr int anywhere = SDL_WINDOWPOS_CENTERED;
  SDL_Window* window = SDL_CreateWindow(title, anywhere, anywhere, width, height, flags | SDL_WINDOW_OPENGL);
  Check(window);
  if (!context) context = SDL_GL_CreateContext(window);
  Check(context && SDL_GL_MakeCurrent(window, context) == 0);
  return *window;
}

SDL_Window& OpenWindow(const std::string& title, int width, int height) {
  return Open(title.c_str(), width, height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

void NeedGpu() {
  if (context) return;
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  Open("", 16, 16, SDL_WINDOW_HIDDEN);
}
