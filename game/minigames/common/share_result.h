// Shares a picture of a result.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class CanvasGroup;

// Waits for this many seconds, then takes a picture of `card` without its child "Buttons", and opens the device's
// dialog for sharing it. Meanwhile, the card ignores taps.
Task<> ShareResult(Ref<CanvasGroup> card, double seconds, std::string text);
