// Colours as parts write them, "#rrggbb", and the shades that are derived from them.
#pragma once

namespace Content {

bool IsColour(std::string_view text);

// "pale", "light", "dark", "deep" or "line"; nothing for another name. Shadows lean towards plum, lights towards cream.
std::optional<std::string> Shade(std::string_view colour, std::string_view shade);

std::string Multiply(std::string_view colour, std::string_view light);  // the colour as it looks in that light

}  // namespace Content
