// Screen: what the player looks at. The main canvas covers it.
#pragma once

#include "engine/draw/bitmap.h"
#include "engine/event.h"

namespace Screen {

Vec2 Size();        // in pixels
Vec2 CanvasSize();  // in canvas units: 720 x 1280, and more where the screen is longer than that
bool IsTall();      // whether it is at least 1550 units high at a width of 720; screens arrange things by this
Rect SafeArea();    // the area free of the device's notch and rounded corners, in pixels
Event<>& Changed();
Bitmap Capture();  // returns what the player sees. Call it when the frame is drawn: co_await EndOfFrame()

}  // namespace Screen
