#include "net/seen_replies.h"

#include "util/storage/settings.h"

namespace Manager {

constexpr std::string_view setting = "seen_reply";

void SeenReplies::Note(std::string_view reply) { Util::SaveString(setting, reply); }
std::string SeenReplies::Last() { return Util::LoadString(setting); }

}  // namespace Manager
