// Text comes from the game, which has the player's keyboard.
#pragma once

#include <webkit2/webkit2.h>

void TakeTextInput(WebKitWebView* view,
                   std::function<void(bool)> onFocus);  // called when a text field gets or loses the focus
void TypeText(WebKitWebView* view, const std::string& text);
void ComposeText(WebKitWebView* view, const std::string& text);  // shows text that isn't typed yet; empty: none
