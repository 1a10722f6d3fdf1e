#include "tools/walk/ledger.h"

#include <fmt/ranges.h>

#include "core/date_time.h"
#include "server/base/player.h"

namespace Walks {

namespace {

constexpr std::string_view leftOut[] = {"profile/friend_id", "profile/transfer_id"};

void AddLines(const std::string& path, const Json& value, std::set<std::string>& lines) {
  if (std::ranges::count(leftOut, path) > 0) return;
  const std::string text = value.Write(), folder = path.empty() ? "" : path + "/";
  if (text.starts_with('{')) {
    for (const auto& [name, member] : value.Members()) AddLines(folder + name, member, lines);
  } else if (text.starts_with("[{")) {
    for (int index = 0; const Json& item : value.Items()) AddLines(folder + std::to_string(index++), item, lines);
  } else if (!text.starts_with('"') || !DateTime::Parse(value.String())) {
    lines.insert(path + " " + text);
  }
}

}  // namespace

std::string LedgerOf(const Server::Player& player) {
  std::set<std::string> lines;
  AddLines("", player.Saved(), lines);
  return fmt::format("{}\n", fmt::join(lines, "\n"));
}

}  // namespace Walks
