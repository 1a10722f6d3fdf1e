// The graphics card's OpenGL context. There is one for the whole program, and only the main thread uses it.
#pragma once

struct SDL_Window;

// Opens the window in which everything is painted that has no other target.
SDL_Window& OpenWindow(const std::string& title, int width, int height);
void NeedGpu();  // creates the context if there is none, with a hidden window

// For programs that draw much: call it first in main. A software renderer allocates and frees megabytes in every frame,
// and returning them to the system in between triples its time.
void TuneHeap();

// Counts the pixels of freed textures. Freed memory usually stays with the program for the next frames; only after
// textures have freed much does ReturnFreedMemory return it to the system.
void NoteFreedPixels(int count);
void ReturnFreedMemory();  // call it between two frames
void KeepFreedMemory();    // from now on memory is never returned, which is faster for programs that end soon
