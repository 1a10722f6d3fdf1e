// Shares a picture of a result.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class CanvasGroup;

// After so many seconds it photographs the card without what is below its "Buttons", and opens the device's sheet for
// sharing. The card takes no taps meanwhile.
Task<> ShareResult(Ref<CanvasGroup> card, double seconds, std::string text);
