// Tests on a filter's flags, one for each choice. An index beyond them counts as not chosen.
#pragma once

namespace Filter {

using Flags = std::vector<bool>;

constexpr int otherCharacters = 5;  // among the countries' flags: those beside the main cast

inline bool IsChosen(const Flags& flags, int index) { return size_t(index) < flags.size() && flags[size_t(index)]; }
inline bool AnyChosen(const Flags& flags) { return std::ranges::find(flags, true) != flags.end(); }

// For values that count from 1, such as rarities.
template <class Value>
bool Passes(bool all, const Flags& flags, Value value) {
  return all || IsChosen(flags, int(value) - 1);
}

// The first flag asks for those that have a property, the second for those that don't.
inline bool PassesPair(const Flags& pair, bool has) { return !IsChosen(pair, has ? 1 : 0); }

}  // namespace Filter
