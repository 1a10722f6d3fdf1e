// What all filters ask. Of their flags there is one for each choice; an index beyond them counts as not chosen.
#pragma once

#include "core/text.h"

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

// Keyboards also give full-width letters, digits and signs: they count as the usual ones.
inline std::u16string Narrow(std::string_view text) {
  std::u16string units = Strings::ToUtf16(text);
  for (char16_t& unit : units)
    if (unit >= u'！' && unit <= u'～') unit -= u'！' - u'!';
  return units;
}
inline bool HasWord(std::string_view text, std::string_view word) { return Narrow(text).contains(Narrow(word)); }

}  // namespace Filter
