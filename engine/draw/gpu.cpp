#include "engine/draw/gpu.h"

#include <SDL2/SDL.h>

#include <cstdlib>
#include <stdexcept>

static SDL_Window* window = nullptr;

static void Check(bool worked) {
  if (!worked) throw std::runtime_error(std::string("no picture can be drawn: ") + SDL_GetError());
}

static SDL_Window& Open(const char* title, int width, int height, uint32_t flags) {
  Check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  constexpr int anywhere = SDL_WINDOWPOS_CENTERED;
  window = SDL_CreateWindow(title, anywhere, anywhere, width, height, flags | SDL_WINDOW_OPENGL);
  Check(window);
  Check(SDL_GL_CreateContext(window));
  return *window;
}

SDL_Window& OpenWindow(const std::string& title, int width, int height) {
  return Open(title.c_str(), width, height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

void NeedGpu() {
  if (window) return;
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  Open("", 16, 16, SDL_WINDOW_HIDDEN);
}
