// SeenReplies: which one-time notices in replies the player has seen. A reply is named by its request's key, and one of
// its notices by "KEY/story". Each request reports what the player has seen lately. When the game starts anew, the
// server sends all other notices again.
#pragma once

#include "util/storage/of_account.h"

namespace Manager::SeenReplies {

using Keys = std::vector<std::string>;
inline Util::OfAccount<Keys> arrived;  // replies whose popups have yet to be shown
inline Util::OfAccount<Keys> ofHome;   // replies with notices that Home has yet to show
void BeginAnew();                      // call it at the title and at a log-in: the server sends these notices again

// Note and NoteAll write to the settings, which the next Util::Save stores.
void Note(std::string_view name);
void NoteAll(Keys& replies, Keys seen);  // notes `seen` as seen, and removes them from `replies`
// Notes a notice such as "login_bonus" as seen, in whichever reply it was. Saves at once.
void NoteNotice(std::string_view notice);

std::string Lately();  // the names to report with a request
// Forgets the names that a request has reported; call it when that has been answered.
void ForgetTold(std::string_view seen);

}  // namespace Manager::SeenReplies
