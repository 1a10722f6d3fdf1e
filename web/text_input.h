// Text comes from the game, which has the player's keyboard.
#pragma once

#include <webkit2/webkit2.h>

void TakeTextInput(WebKitWebView* view,
                   std::function<void(bool)> onFocus);  // hears when a text field is entered and left
void TypeText(WebKitWebView* view, const std::string& text);
void ComposeText(WebKitWebView* view, const std::string& text);  // shown until it is typed, or empty
