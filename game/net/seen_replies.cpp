/*
 * Keeps the names of seen notices as one text in the settings, the latest at the end. Lately hands
 * out the oldest names for a request, and ForgetTold removes them once they are reported.
 */
#include "net/seen_replies.h"

#include <fmt/ranges.h>

#include "core/contains.h"
#include "core/text.h"
#include "util/features.h"
#include "util/storage/settings.h"

namespace Manager {

constexpr std::string_view setting = "seen_reply";  // the names, with commas between them

static void EraseNames(const std::function<bool(std::string_view name)>& isWanted) {
  const std::string all = Util::LoadString(setting);
  // These views point into `all`, which must live until they are joined again.
  std::vector<std::string_view> names = Strings::Split(all, ",");
  std::erase_if(names, [&](std::string_view name) { return name.empty() || isWanted(name); });
  Util::SaveString(setting, fmt::format("{}", fmt::join(names, ",")));
}

void SeenReplies::BeginAnew() {
  arrived = {};
  ofHome = {};
  Features::ForgetPopups();
}

void SeenReplies::Note(std::string_view name) {
  // Erasing first avoids duplicates and moves the name to the end: noting A in "A,B" gives "B,A".
  EraseNames([&](std::string_view known) { return known == name; });
  const std::string others = Util::LoadString(setting);
  Util::SaveString(setting, others.empty() ? name : others + "," + std::string(name));
}

// `seen` is a copy, so a caller may pass `replies` itself although the loop erases from it.
void SeenReplies::NoteAll(Keys& replies, Keys seen) {
  for (const std::string& key : seen) {
    std::erase(replies, key);
    Note(key);
  }
}

void SeenReplies::NoteNotice(std::string_view notice) {
  for (const Keys* replies : {&arrived.Get(), &ofHome.Get()})
    for (const std::string& key : *replies) Note(fmt::format("{}/{}", key, notice));
  Util::Save();
}

// HTTP headers have a limited size, so the rest goes with the next request.
std::string SeenReplies::Lately() {
  constexpr size_t most = 4000;
  const std::string all = Util::LoadString(setting);
  // Cuts at the last comma up to position 4000, so that no name is split.
  return all.size() <= most ? all : all.substr(0, all.rfind(',', most));
}

void SeenReplies::ForgetTold(std::string_view seen) {
  const std::vector<std::string_view> told = Strings::Split(seen, ",");
  EraseNames([&](std::string_view name) { return Contains(told, name); });
}

}  // namespace Manager
