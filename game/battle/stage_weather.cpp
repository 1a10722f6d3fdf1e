/*
 * Shows one weather layer over the place's picture and tints the picture to match.
 */
#include "battle/stage_weather.h"

#include "core/contains.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/particles/particles.h"
#include "framework/objects.h"
#include "framework/pictures.h"
#include "util/colours.h"

static const KnownComponent<StageWeather> knownStageWeather;
static const BuiltInPictures pictures("battle");

void StageWeather::Show(Image& place, int weather) {
  constexpr std::array fair{1, 2, 9};
  place.SetColour(Contains(fair, weather) ? Colour() : Util::ConvertHexColorToColor(0xA9B2CC));
  ShowOnly(dressings, weather - 1);
  // Runs the effects ahead by 6 seconds so that they appear in full flow. ShowOnly must come
  // first, as only active ones are advanced.
  constexpr double untilSettled = 6;
  for (Particles* air : object.GetAllInChildren<Particles>())
    if (air->object.IsActive()) air->SimulateTo(untilSettled);
}

void StageWeather::Describe(Description& d) { d.Members<&StageWeather::dressings>(); }
