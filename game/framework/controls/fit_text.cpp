/*
 * Measures a text at its largest font size and scales that size down by whichever of width and
 * height is tighter.
 */
#include "framework/controls/fit_text.h"

#include "engine/text/text.h"

void FitText(Text& text, Vec2 room, float largest, float smallest) {
  text.SetFontSize(largest);
  const Vec2 needed = text.PreferredSize();
  // A text 200 wide in a room of 150 gets 0.75, so size 24 becomes 18. The 1 keeps short texts
  // from growing.
  const float share = std::min({1.f, room.x / needed.x, room.y / needed.y});
  text.SetFontSize(std::max(std::floor(largest * share), smallest));
}

void ShowBadgeNumber(Text& text, int number) {
  text.SetText(std::to_string(number));
  FitText(text, text.object.Size(), 24, 12);
}
