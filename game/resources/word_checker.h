// Checks what the player has typed before the server gets it.
#pragma once

#include "engine/callback.h"

namespace WordChecker {

enum class TextType : int32_t { FirstName, LastName, NickName, Hitokoto, PartyName, Password };

// Returns whether the text is refused. A dialog tells why; the callback runs when the player has closed it.
bool CheckAlertWords(std::string_view checkWords, TextType textType, Callback<> callback = {});

bool CheckCharacter(std::string_view text);      // returns whether it contains a character that isn't allowed
bool CheckNGWords(std::string_view checkWords);  // returns whether it contains a forbidden word

}  // namespace WordChecker
