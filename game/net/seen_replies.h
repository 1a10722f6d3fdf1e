// The one-time notices in replies that the player has seen. A reply is named by its request's key, one of its notices
// by "KEY/story". Each request says what has been seen lately, and when the game begins anew the server tells the rest
// again.
#pragma once

#include "util/storage/of_account.h"

namespace Manager::SeenReplies {

using Keys = std::vector<std::string>;
inline Util::OfAccount<Keys> arrived;  // replies whose popups have yet to be shown
inline Util::OfAccount<Keys> ofHome;   // replies with notices that Home has yet to show
void BeginAnew();                      // at the title and at a log-in: the server tells of them again

// Note and NoteAll write to the settings, which the next Util::Save stores.
void Note(std::string_view name);
void NoteAll(Keys& replies, Keys seen);    // notes `seen` as seen, and removes them from `replies`
void NoteNotice(std::string_view notice);  // "login_bonus", of whichever reply. It is saved at once

std::string Lately();                    // the replies and notices that were seen lately, for a request
void ForgetTold(std::string_view seen);  // call it once the request with this text has been answered

}  // namespace Manager::SeenReplies
