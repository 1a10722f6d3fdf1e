#include "net/seen_replies.h"

#include "util/storage/settings.h"

namespace Manager {

constexpr std::string_view setting = "seen_reply";

void SeenReplies::Note(std::string_view reply) {
  Util::SaveString(setting, reply == *home ? *home + std::string(butHomes) : reply);
}

void SeenReplies::NoteHomes() {
  if (const std::string reply = std::exchange(*home, ""); Last() == reply + std::string(butHomes)) Note(reply);
}

std::string SeenReplies::Last() { return Util::LoadString(setting); }

}  // namespace Manager
