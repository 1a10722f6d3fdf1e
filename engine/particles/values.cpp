/*
 * Reads ranges, bursts and gradients from the text of templates, and blends a gradient's colours
 * for a given moment.
 */
#include "engine/particles/values.h"

#include "engine/field_value.h"

void ReadValue(std::string_view text, Range& value) {
  const auto numbers = ReadNumbers(text, 1, 2);
  value = {numbers.front(), numbers.back()};
}

void ReadValue(std::string_view text, Burst& value) {
  const auto numbers = ReadNumbers(text, 1, 2);
  // The count comes last, so "14" alone means time 0. It is clamped before the cast, which a huge
  // number would overflow.
  value = {numbers.size() > 1 ? numbers[0] : 0, int(std::clamp(numbers.back(), 0.f, 1e6f))};
}

Colour Gradient::At(float at) const {
  // Finds the first key later than at. With keys at 0 and 0.7, 0.35 gives an even mix; outside the
  // keys, the nearest colour holds.
  const auto after = std::ranges::upper_bound(keys_, at, {}, &Key::at);
  if (after == keys_.begin()) return after->colour;
  if (after == keys_.end()) return keys_.back().colour;
  return Mix(after[-1].colour, after->colour, (at - after[-1].at) / (after->at - after[-1].at));
}

void ReadValue(std::string_view text, Gradient& value) {
  std::vector<Gradient::Key> keys;
  while (!text.empty()) {
    const std::string_view word = text.substr(0, text.find(' '));
    text.remove_prefix(std::min(word.size() + 1, text.size()));
    if (word.empty()) continue;
    Gradient::Key& key = keys.emplace_back();
    const size_t comma = word.find(',');
    if (comma != word.npos) ReadValue(word.substr(0, comma), key.at);
    // Without a comma, npos + 1 wraps to 0, so the whole word is the colour and its time stays 0.
    ReadValue(word.substr(comma + 1), key.colour);
    if (keys.size() > 1 && key.at <= keys[keys.size() - 2].at) throw BadValue("the times of colours must rise");
  }
  if (keys.empty()) throw BadValue("a colour is missing");
  value = Gradient(std::move(keys));
}
