// The keyboard: the device's back key, and text for the selected control.
#pragma once

enum class Key { Backspace, Delete, Left, Right, Home, End, Enter, Tab, BackTab, SelectAll };

namespace Keyboard {

bool BackWentDown();  // in this frame; Escape is the back key of a computer

// ---- from the device or a test; delivered in the next frame
void PressBack();
void Press(Key key);
void Type(std::string text);
void Compose(std::string text);  // what an input method shows before it becomes text

}  // namespace Keyboard
