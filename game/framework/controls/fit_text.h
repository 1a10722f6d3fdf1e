// FitText: makes a text smaller when it is too long for its place.
#pragma once

#include "core/geometry.h"

class Text;

void FitText(Text& text, Vec2 room, float largest, float smallest);  // font sizes
void ShowBadgeNumber(Text& text, int number);
