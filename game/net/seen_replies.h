// What the player has seen of what replies tell once. A reply goes by its request's key, and one notice of it by
// "KEY/story". Each request says what has been seen lately, and when the game begins anew the server tells the rest
// again.
#pragma once

#include "util/storage/of_account.h"

namespace Manager::SeenReplies {

using Keys = std::vector<std::string>;
inline Util::OfAccount<Keys> arrived;  // their popups have yet to be shown
inline Util::OfAccount<Keys> ofHome;   // Home has yet to show what it tells by itself
void BeginAnew();                      // at the title and at a log-in: the server tells of them again

// Both outlive the program from the next Util::Save on.
void Note(std::string_view name);
void NoteAll(Keys& replies, Keys seen);    // the latter leave the former
void NoteNotice(std::string_view notice);  // "login_bonus", of whichever reply. It is saved at once

std::string Lately();                    // for a request
void ForgetTold(std::string_view seen);  // once that has been answered

}  // namespace Manager::SeenReplies
