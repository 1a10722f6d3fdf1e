// Text comes from the game, which has the player's keyboard.
#pragma once

#include <webkit2/webkit2.h>

// Makes the view take text from TypeText and ComposeText instead of an input method of the system. onFocus is called
// when a text field gets (true) or loses the focus.
void TakeTextInput(WebKitWebView* view, std::function<void(bool)> onFocus);
void TypeText(WebKitWebView* view, const std::string& text);
void ComposeText(WebKitWebView* view, const std::string& text);  // shows text that isn't typed yet; empty: none
