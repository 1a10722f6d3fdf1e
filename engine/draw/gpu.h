// The graphics card's context; there is one for the whole program, used by the main thread.
#pragma once

struct SDL_Window;

// Opens the program's window. Whatever is drawn before that makes a context without a window.
SDL_Window& OpenWindow(const std::string& title, int width, int height);
void NeedGpu();  // there is a context after this
