#include "tools/walk/snapshot.h"

#include <fmt/ranges.h>

#include <regex>

#include "core/date_time.h"
#include "server/items/rewards.h"

namespace Walks {

namespace {

// Ids are drawn anew each time, and a run that is played again ends with other figures.
const std::regex leftOut(
    "profile/(friend|transfer)_id|notices/list/[0-9]+/told|results/last/.*/key|character_album|"
    "characters/owned/[0-9]+/(?!row_id).*|training/(bestScore|spots/[0-9]+/best)");

void AddLines(const std::string& path, const Json& value, std::set<std::string>& lines) {
  if (std::regex_match(path, leftOut)) return;
  const std::string text = value.Write(), folder = path.empty() ? "" : path + "/";
  if (value.IsObject()) {
    for (const auto& [name, member] : value.Members()) AddLines(folder + name, member, lines);
  } else if (text.starts_with("[{")) {
    for (int index = 0; const Json& item : value.Items()) AddLines(folder + std::to_string(index++), item, lines);
  } else if (!text.starts_with('"') || !DateTime::Parse(value.String())) {
    lines.insert(path + " " + text);
  }
}

// What isn't owned: runs and events under way, their history, arrangements and friends, and what time brings.
const std::regex notOwned(
    "(account|answered|april_jewels|disaster_parties|draws|event_turn|follows|house_hall|maker_id|missions|notices|presents|"
    "profile|results|stories|task_history|tasks|training|training_ground|training_parties)/.*|.*/paid/.*|"
    ".*/(birthdayYear|char_id|commu_bonus_rates|feeling_.*|mp|offered|paid(Levels|Points|UpTo)|row_id|satiety_degree|titles|tp)"
    "(/.*)?");

// Adds the presents that wait, by type and id.
void AddPresents(const Server::PresentBox& box, std::set<std::string>& lines) {
  std::map<std::string, int> counts;
  for (const Server::Present& present : box.presents)
    if (present.item && !present.received)
      counts[fmt::format("presents/{}/{}", int(present.item->type), present.item->id)] += present.item->count;
  for (const auto& [present, count] : counts) lines.insert(fmt::format("{} {}", present, count));
}

}  // namespace

std::string SnapshotOf(const Server::Player& player) {
  std::set<std::string> lines;
  AddLines("", player.Saved(), lines);
  return fmt::format("{}\n", fmt::join(lines, "\n"));
}

std::set<std::string> PossessionsOf(const Server::Call& call) {
  (void)call.State<Server::Collections>();  // who has never used them has its first music and background, too
  std::set<std::string> lines;
  AddLines("", call.player.Saved(), lines);
  std::erase_if(lines, [](const std::string& line) {
    const size_t end = line.find(' ');
    const std::string path = line.substr(0, end), value = line.substr(end + 1);
    return std::regex_match(path, notOwned) || value.find_first_of("123456789") == value.npos;
  });
  AddPresents(call.State<Server::PresentBox>(), lines);
  return lines;
}

}  // namespace Walks
