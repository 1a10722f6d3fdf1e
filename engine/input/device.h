// The device's side of input: passes its events on to Pointer and Keyboard, and shows its on-screen keyboard.
#pragma once

#include <optional>

#include "core/geometry.h"

class Object;
union SDL_Event;

void HandleInput(const SDL_Event& event);                  // for the program's loop: takes touches, the mouse and keys
std::optional<Vec2> PressedPoint(const SDL_Event& event);  // of the screen; none unless it begins a touch

void ShowKeyboard(const Object& field);  // the text that is typed will appear there
void HideKeyboard();
void RestartKeyboard(const Object& field);  // an input method forgets what it was composing

bool CanPaste();
void Paste();  // types what the clipboard holds
