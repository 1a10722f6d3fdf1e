/*
 * Keeps the steps of each mode under its id, and reads the numbers that clients report about a
 * mode. Constructing a ModeRules stores its steps, and Of finds them when a run is rewarded. A
 * number above its limit is lowered, but a list of the wrong size refuses the report, since
 * callers go through it by index.
 */
#include "server/training/modes/mode_rules.h"

namespace Server {

static Registry<SpecialCommandId, ModeRules::Steps> modes("rules of the training mode");

ModeRules::ModeRules(SpecialCommandId mode, Steps steps) { modes.Add(mode, steps); }
const ModeRules::Steps& ModeRules::Of(SpecialCommandId mode) { return modes.Get(mode); }

int ModeReport::Count(std::string_view name, int most) const { return AtMost(most, counters.Int(name), name); }

static std::vector<int> ListOf(const Json& counters, std::string_view name, size_t size) {
  auto counts = FromJson<std::vector<int>>(counters[name]);
  Require(counts.size() == size, fmt::format("{} has {} entries", name, counts.size()), WrongInput);
  return counts;
}

std::vector<int> ModeReport::Counts(std::string_view name, size_t size, int mostOfEach) const {
  std::vector<int> counts = ListOf(counters, name, size);
  for (int& count : counts) count = AtMost(mostOfEach, count, name);
  return counts;
}

// The entries share one limit, and earlier ones take from it first: with 10 in all, 6, 5 and 3
// become 6, 4 and 0.
std::vector<int> ModeReport::Parts(std::string_view name, size_t size, int mostInAll) const {
  std::vector<int> counts = ListOf(counters, name, size);
  for (int& count : counts) {
    count = AtMost(mostInAll, count, name);
    mostInAll -= count;
  }
  return counts;
}

}  // namespace Server
