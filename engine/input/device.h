// The device's side of input: passes its events on to Pointer and Keyboard, and shows its on-screen keyboard.
#pragma once

#include <optional>

#include "core/geometry.h"

class Object;
union SDL_Event;

void HandleInput(const SDL_Event& event);  // for the program's loop: takes touches, the mouse and keys
// The point on the screen at which this event begins a touch; none for other events.
std::optional<Vec2> PressedPoint(const SDL_Event& event);

void ShowKeyboard(const Object& field);  // opens the keyboard, and tells the input method where the text field is
void HideKeyboard();
void RestartKeyboard(const Object& field);  // makes an input method forget the text that it was composing

bool CanPaste();
void Paste();  // types the clipboard's text
