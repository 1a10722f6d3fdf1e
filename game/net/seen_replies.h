// How far the player has seen what replies announce. Each request tells it, and when the game begins anew the server
// repeats the rest.
#pragma once

#include "util/storage/of_account.h"

namespace Manager::SeenReplies {

inline Util::OfAccount<std::string> newest;  // the last reply that has arrived, as the key of its request
inline Util::OfAccount<std::string> home;    // Home's last one, until Home has shown its own notices, too

void Note(std::string_view reply);                    // the player has seen all popups up to this one's
void NoteHomes();                                     // and now what Home tells by itself
constexpr std::string_view butHomes = " but Home's";  // follows the key until then
std::string Last();

}  // namespace Manager::SeenReplies
