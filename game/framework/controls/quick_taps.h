// Quick taps: what has just appeared takes no press that was meant for what lay there before.
//
// A practised player taps three or four times a second and knows where the next button will be. So a press counts
// wherever nothing else can have been meant.
#pragma once

#include "core/geometry.h"

class Z8Button;

namespace QuickTaps {

// Whether a press at that point of the screen means this button. The next one is measured against it.
bool Take(Z8Button& button, Vec2 point);

}  // namespace QuickTaps
