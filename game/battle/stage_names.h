// How texts show the country, the place and the weather of a battle's stage. Each is given by its number in the stage's
// data, which begins at 1; for any other number the text is empty. Icons are for rich texts.
#pragma once

#include <string>

std::string IconOfCountry(int country);
std::string_view NameOfPlace(int place);
std::string_view NameOfWeather(int weather);
std::string IconOfWeather(int weather);
