// Shares a picture of a result screen.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class CanvasGroup;

// Photographs the screen without its buttons, after so many seconds, and opens the device's sheet for sharing. The
// group takes no taps meanwhile.
Task<> ShareResult(Ref<CanvasGroup> screen, double seconds, std::string text);
