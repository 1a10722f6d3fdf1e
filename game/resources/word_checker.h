// Checks what the player has typed before the server gets it.
#pragma once

#include "engine/callback.h"

namespace WordChecker {

enum class TextType : int32_t { FirstName, LastName, NickName, Hitokoto, PartyName, Password };

// True when the text is refused. A dialog says why; callback runs when the player has answered it.
bool CheckAlertWords(std::string_view checkWords, TextType textType, Callback<> callback = {});

bool CheckCharacter(std::string_view text);      // it has one that isn't allowed
bool CheckNGWords(std::string_view checkWords);  // it contains one of them

}  // namespace WordChecker
