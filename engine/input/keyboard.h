// The keyboard: the device's back key, and text for the selected control.
#pragma once

enum class Key { Backspace, Delete, Left, Right, Home, End, Enter, Tab, BackTab, SelectAll };

namespace Keyboard {

bool BackWentDown();  // whether the back key was pressed in this frame. On a computer, Escape is the back key

// ---- from the device or a test; delivered in the next frame
void PressBack();
void Press(Key key);
void Type(std::string text);
void Compose(std::string text);  // the text that an input method is still composing

}  // namespace Keyboard
