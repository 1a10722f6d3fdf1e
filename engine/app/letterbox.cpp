#include "engine/app/letterbox.h"

#include <cmath>

static Rect Fit(Vec2 window, float shortest, float tallest) {  // the limits of height divided by width
  const auto fit = [](float room, float most) {
    return room > most + 2 ? std::round(most) : room;
  };  // leaves no bars of a pixel or two
  const Vec2 size{fit(window.x, window.y / shortest), fit(window.y, window.x * tallest)};
  return {std::floor((window.x - size.x) / 2), std::floor((window.y - size.y) / 2), size.x, size.y};
}

Rect PictureIn(Vec2 newWindow) { return Fit(newWindow, 1280.f / 720, 1559.f / 720); }
Rect PictureIn(Vec2 window, Vec2 shape) { return Fit(window, shape.y / shape.x, shape.y / shape.x); }

Vec2 WindowSizeIn(Vec2 room, Vec2 wanted, bool mayGrow) {
  constexpr float decoration = 48;  // room for the window's frame, whose size is only known once the window is open
  const float largest = mayGrow ? std::max(1.f, 0.9f * room.y / wanted.y) : 1;
  const float scale = std::min({largest, room.x / wanted.x, (room.y - decoration) / wanted.y});
  return {std::round(wanted.x * scale), std::round(wanted.y * scale)};
}
