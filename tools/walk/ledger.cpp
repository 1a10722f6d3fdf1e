/*
 * Turns the server's state into a fixed list of named numbers, prints them on one line and checks
 * some of them against ranges. EntriesOf first lets the server bring stories and parameters up to
 * date, then reads items, cards, characters, stories, training and the current event. CheckLedger
 * builds the whole line before it checks anything, so each error can show the full ledger.
 */
#include "tools/walk/ledger.h"

#include "core/text.h"
#include "data/mission/mission_character_table.h"
#include "server/awakened/characters.h"
#include "server/cards/cards.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "server/training/runs.h"

namespace Walks {

namespace {

using Entry = std::pair<std::string_view, int>;

// Gives 0 for an empty range. Because of std::invoke, valueOf may be a pointer to a member, as for
// card levels, or a function, as for rarities.
template <class Range>
int Highest(const Range& range, auto valueOf) {
  int highest = 0;
  for (const auto& one : range) highest = std::max(highest, int(std::invoke(valueOf, one)));
  return highest;
}

int Total(const std::map<Manager::StoryType, Server::Stories::Ids>& stories) {
  int total = 0;
  for (const auto& [type, ids] : stories) total += int(ids.size());
  return total;
}

std::vector<Entry> EntriesOf(Server::Call& call) {
  using namespace Server;
  constexpr ItemID shells{15}, growthPoints{17}, powder{305}, shards{306};
  // These two calls come before the state is read, so that the entries include what they change.
  UnlockEarnedStories(call);
  const Params& params = RenewParams(call);
  const Items& items = call.State<Items>();
  const auto& cards = call.State<Cards>().owned;
  const auto& characters = call.State<Characters>().owned;
  // Not const, because indexing `unlocked` adds an empty entry for a story type that has none yet.
  Stories& stories = call.State<Stories>();
  const auto event = CurrentEvent(call);
  const auto rarityOf = [&](const Character& one) {
    return call.Master<MissionCharacterTable>(one.mission_char_id).rarity;
  };
  return {{"rank", params.rank},
          {"tp", params.tp.points},
          {"stones", items.Count(freeStones)},
          {"en", items.Count(en)},
          {"powder", items.Count(powder)},
          {"shards", items.Count(shards)},
          {"shells", items.Count(shells)},
          {"points", items.Count(growthPoints)},
          {"cards", int(cards.size())},
          {"level", Highest(cards, &Card::level)},
          {"main", int(stories.unlocked[StoryType::MainStory].size())},
          {"stories", Total(stories.unlocked)},
          {"read", Total(stories.read)},
          {"runs", params.finishedRuns},
          {"last", characters.empty() ? 0 : characters.back().score},
          {"score", call.State<Training>().bestScore},
          {"rarity", Highest(characters, rarityOf)},
          {"event", event ? PointsIn(call, *event) : 0}};
}

// "4..6" has two ends, and "50.." has an empty second one and so no upper limit. A plain "7" is
// both front and back, which demands exactly 7.
bool IsWithin(int value, std::string_view range) {
  const std::vector<std::string_view> ends = Strings::Split(range, "..");
  return float(value) >= ToNumber(ends.front()) && (ends.back().empty() || float(value) <= ToNumber(ends.back()));
}

}  // namespace

std::string CheckLedger(Server::Call& call, Walk::Words ranges) {
  const std::vector<Entry> entries = EntriesOf(call);
  std::string line = "ledger:";
  for (const auto& [name, value] : entries) line += fmt::format(" {}={}", name, value);
  for (; !ranges.empty(); ranges = ranges.subspan(2)) {
    const auto entry = std::ranges::find(entries, ranges[0].name, &Entry::first);
    // The size is checked here, before ranges[1] is read and before the loop steps on by two
    // words.
    if (entry == entries.end() || ranges.size() < 2)
      throw std::runtime_error(fmt::format("{} is no entry with a range; {}", ranges[0].name, line));
    if (!IsWithin(entry->second, ranges[1].name))
      throw std::runtime_error(fmt::format("{} is not {}; {}", entry->first, ranges[1].name, line));
  }
  return line;
}

}  // namespace Walks
