// The checks that all filters share. Filters have one flag for each choice; an index without a flag counts as not
// chosen.
#pragma once

#include "core/text.h"

namespace Filter {

using Flags = std::vector<bool>;

constexpr int otherCharacters = 5;  // the index of the characters beside the main cast among the countries' flags

inline bool IsChosen(const Flags& flags, int index) { return size_t(index) < flags.size() && flags[size_t(index)]; }
inline bool AnyChosen(const Flags& flags) { return std::ranges::find(flags, true) != flags.end(); }

// For values that start at 1, such as rarities.
template <class Value>
bool Passes(bool all, const Flags& flags, Value value) {
  return all || IsChosen(flags, int(value) - 1);
}

// If the first flag of the pair is set, only elements with a property pass; if the second is set, only those without
// it.
inline bool PassesPair(const Flags& pair, bool has) { return !IsChosen(pair, has ? 1 : 0); }

// Converts full-width letters, digits and signs, which keyboards may produce, to the usual ones.
inline std::u16string Narrow(std::string_view text) {
  std::u16string units = Strings::ToUtf16(text);
  for (char16_t& unit : units)
    if (unit >= u'！' && unit <= u'～') unit -= u'！' - u'!';
  return units;
}
inline bool HasWord(std::string_view text, std::string_view word) { return Narrow(text).contains(Narrow(word)); }

}  // namespace Filter
