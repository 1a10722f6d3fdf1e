/*
 * Looks up stage names and icon tags in fixed lists by a number from 1 on. Callers need not check
 * the number, since Numbered answers with an empty text outside the list.
 */
#include "battle/stage_names.h"

#include <fmt/format.h>

#include "util/names.h"

template <class Names>
static std::string_view Numbered(const Names& names, int number) {
  // 1 becomes index 0. Zero and negative numbers wrap to huge unsigned values, so the single
  // comparison below rejects them too.
  const size_t index = size_t(number) - 1;
  return index < std::size(names) ? names[index] : "";
}

static std::string IconCalled(std::string_view sprite) {
  // Without this test an unknown number would yield a tag with no name.
  return sprite.empty() ? "" : fmt::format("<sprite name=\"{}\">", sprite);
}

std::string IconOfCountry(int country) {
  constexpr std::string_view sprites[] = {"resin_country_icon_centrall", "resin_country_icon_north",
                                          "resin_country_icon_east", "resin_country_icon_west",
                                          "resin_country_icon_south"};
  return IconCalled(Numbered(sprites, country));
}

std::string_view NameOfPlace(int place) { return Numbered(Util::placeList, place); }

std::string_view NameOfWeather(int weather) { return Numbered(Util::weatherList, weather); }

std::string IconOfWeather(int weather) {
  constexpr std::string_view sprites[] = {"weather_sunny",   "weather_shine",    "weather_cloudy",
                                          "weather_rain",    "weather_big_wind", "weather_snow",
                                          "weather_thunder", "weather_storm",    "weather_rainbow"};
  return IconCalled(Numbered(sprites, weather));
}
