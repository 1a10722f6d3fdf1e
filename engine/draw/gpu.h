// The graphics card's context; there is one for the whole program, used by the main thread.
#pragma once

struct SDL_Window;

SDL_Window& OpenWindow(const std::string& title, int width, int height);  // painting without another target goes here
void NeedGpu();  // creates the context if there is none, with a hidden window

// For programs that draw much, first of all in main: a software renderer takes and frees megabytes in every frame, and
// giving them back to the system in between triples its time.
void TuneHeap();

// Freed memory stays with the program, for the next frames. Once textures have freed much, it goes back to the system.
void NoteFreedPixels(int count);
void ReturnFreedMemory();  // between two frames
void KeepFreedMemory();    // never returns it from now on: faster for programs that end soon
