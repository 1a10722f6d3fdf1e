/*
 * Calculates with colours as three channels from 0 to 1: text is read into them, each channel is
 * changed by itself, and the result is written back as text. Shade refuses what isn't a colour,
 * while Multiply relies on its callers for that.
 */
#include "tools/content/art/shades.h"

#include <fmt/core.h>

#include <charconv>
#include <cmath>

namespace Content {

namespace {

using Rgb = std::array<double, 3>;

// Expects a text that IsColour accepts, as the first character is skipped without a look.
Rgb Read(std::string_view colour) {
  unsigned value = 0;
  std::from_chars(colour.data() + 1, colour.data() + colour.size(), value, 16);
  return {(value >> 16) / 255., (value >> 8 & 255) / 255., (value & 255) / 255.};
}

std::string Write(const Rgb& rgb) {
  // A sum may leave the range, so it is clamped to fit two digits. Adding .5 rounds to the
  // nearest, as int() cuts: .5 becomes 128, or 80 in hex.
  const auto byte = [](double value) { return int(std::clamp(value, 0., 1.) * 255 + .5); };
  return fmt::format("#{:02x}{:02x}{:02x}", byte(rgb[0]), byte(rgb[1]), byte(rgb[2]));
}

// Each channel becomes value ^ power * times + plus. The power keeps the shade as rich as its colour.
struct Recipe {
  std::string_view name;
  double power;
  Rgb times, plus;
};
constexpr Recipe shades[] = {{"pale", .5, {.52, .52, .52}, {.48, .47, .46}},
                             {"light", .66, {.93, .93, .93}, {.07, .07, .06}},
                             {"dark", 1.15, {.94, .88, .9}, {0, 0, .015}},
                             {"deep", 1.15, {.76, .67, .73}, {.01, .01, .04}},
                             {"line", 1.1, {.5, .37, .4}, {.09, .06, .11}}};

}  // namespace

bool IsColour(std::string_view text) {
  return text.size() == 7 && text[0] == '#' && text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
}

std::optional<std::string> Shade(std::string_view colour, std::string_view shade) {
  const auto recipe = std::ranges::find(shades, shade, &Recipe::name);
  if (recipe == std::end(shades) || !IsColour(colour)) return std::nullopt;
  Rgb rgb = Read(colour);
  // Black has only the plus left: as "line" it becomes #170f1c.
  for (size_t i = 0; i < rgb.size(); ++i) rgb[i] = std::pow(rgb[i], recipe->power) * recipe->times[i] + recipe->plus[i];
  return Write(rgb);
}

std::string Multiply(std::string_view colour, std::string_view light) {
  Rgb rgb = Read(colour);
  const Rgb by = Read(light);
  for (size_t i = 0; i < rgb.size(); ++i) rgb[i] *= by[i];
  return Write(rgb);
}

}  // namespace Content
