/*
 * Makes a picture or a sound out of nothing but an asset's name, by filling in short recipes.
 * Pick() chooses by the name's hash, so a name gets the same look or tune each time the program
 * runs. Pictures are drawn by the composer at once, while sounds are returned as the text of a
 * recipe.
 */
#include "tools/content/stand_in.h"

#include <fmt/core.h>

#include "core/text.h"

namespace Content {

namespace {

constexpr std::string_view tints[] = {"#9dcbf0", "#f6b3c3", "#f2d28b", "#a9d3b4", "#c3b3e2", "#f5bf9a"};
constexpr std::string_view emblems[] = {"star", "moon", "leaf", "gem", "flower", "heart"};
constexpr std::string_view places[] = {"lighthouse", "harbour", "market", "snow", "river", "fair", "orchard", "forest"};
constexpr std::string_view tunes[] = {"C5 E5 G5", "G5 C6 E6", "E5 A5 C6", "D5 G5 D6", "A5 G5 C6", "E6 C6 G6"};

// Names that differ only in a closing "_1" to "_3" show one place at three hours.
std::pair<std::string_view, char> WithoutHour(std::string_view name) {
  // "harbour_2" gives "harbour" and '2'; "harbour" gives '1', just like "harbour_1".
  const bool hasHour = name.ends_with("_1") || name.ends_with("_2") || name.ends_with("_3");
  return hasHour ? std::pair(name.substr(0, name.size() - 2), name.back()) : std::pair(name, '1');
}

// With six choices, a hash of 100 gives 100 / 6 % 6 = 4, the fifth. `choices` mustn't be empty, as
// its size is a divisor.
std::string_view Pick(std::span<const std::string_view> choices, std::string_view name) {
  return choices[std::hash<std::string_view>()(name) / choices.size() % choices.size()];
}

}  // namespace

OrError<std::string> StandInPicture(const Composer& composer, std::string_view name, int width, int height) {
  constexpr int smallestPlace = 600, smallestView = 100, widestTile = 260;
  const int shorter = std::min(width, height);
  // 800x90 and 260x260 become tiles, 300x200 a place. The "." gives the emblem a hash of its own;
  // otherwise, with six tints and six emblems, each tint would come with just one emblem.
  if (shorter < smallestView || std::max(width, height) <= widestTile)
    return composer.Picture(
        fmt::format("tile tint={} emblem={}", Pick(tints, name), Pick(emblems, fmt::format("{}.", name))), width,
        height);
  const auto [stem, hour] = WithoutHour(name);
  const std::string_view frame = shorter < smallestPlace ? "round=14" : "";
  return composer.Picture(fmt::format("place place={} hour={} {}", Pick(places, stem), hour, frame), width, height);
}

std::string StandInSound(std::string_view name) {
  if (!name.contains("bgm")) return fmt::format("bell 0 0.07 0.2 {}", Pick(tunes, name));
  // Both lines fill the 9.6 seconds: four chords of 2.4, and sixteen words of 0.6, of which the
  // tune makes three each time.
  return fmt::format(
      "length 9.6\nlow 0 2.4 0.15 C3+G3 A3+E4 F3+C4 G3+D4\nbox 0 0.6 0.18 {0} - A5 G5 E5 - {0} - D5 E5 G5 -",
      Pick(tunes, name));
}

}  // namespace Content
