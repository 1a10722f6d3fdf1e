// FitText: makes a text smaller when it is too long for its place.
#pragma once

#include "core/geometry.h"

class Text;

// `room` is the place's size; `largest` and `smallest` are font sizes.
void FitText(Text& text, Vec2 room, float largest, float smallest);
void ShowBadgeNumber(Text& text, int number);  // shows a number, made smaller if it is wider than the label
