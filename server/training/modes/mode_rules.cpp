#include "server/training/modes/mode_rules.h"

namespace Server {

static Registry<SpecialCommandId, ModeRules::Steps> modes("rules of the training mode");

ModeRules::ModeRules(SpecialCommandId mode, Steps steps) { modes.Add(mode, steps); }
const ModeRules::Steps& ModeRules::Of(SpecialCommandId mode) { return modes.Get(mode); }

static int Checked(int count, std::string_view name, int most) {
  Require(count >= 0 && count <= most, fmt::format("{} is {}, but no run passes {}", name, count, most), WrongInput);
  return count;
}

int ModeReport::Count(std::string_view name, int most) const { return Checked(counters.Int(name), name, most); }

std::vector<int> ModeReport::Counts(std::string_view name, size_t size, int most) const {
  const auto counts = FromJson<std::vector<int>>(counters[name]);
  Require(counts.size() == size, fmt::format("{} has {} entries", name, counts.size()), WrongInput);
  for (const int count : counts) Checked(count, name, most);
  return counts;
}

}  // namespace Server
