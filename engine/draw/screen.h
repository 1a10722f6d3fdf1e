// Screen: what the player looks at. The main canvas covers it.
#pragma once

#include "engine/draw/bitmap.h"
#include "engine/event.h"

namespace Screen {

Vec2 Size();        // in pixels
Vec2 CanvasSize();  // in canvas units: 720 x 1280, and more where the screen is longer than that
bool IsTall();      // screens move things by this
Rect SafeArea();    // in pixels: free of the device's notch and rounded corners
Event<>& Changed();
Bitmap Capture();  // what the player sees; once it is drawn: co_await EndOfFrame()

}  // namespace Screen
