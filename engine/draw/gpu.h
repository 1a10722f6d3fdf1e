// The graphics card's context; there is one for the whole program, used by the main thread.
#pragma once

struct SDL_Window;

SDL_Window& OpenWindow(const std::string& title, int width, int height);  // painting without another target goes here
void NeedGpu();  // there is a context after this, if need be without a window

// For programs that draw much, first of all in main: a software renderer takes and frees megabytes in every frame, and
// giving them back to the system in between triples its time.
void TuneHeap();

// Freed memory stays with the program, for the next frames. Once textures have freed much, it goes back to the system.
void NoteFreedPixels(int count);
void ReturnFreedMemory();  // between two frames
void KeepFreedMemory();    // from now on: for programs that end soon, since fresh memory costs more than old
