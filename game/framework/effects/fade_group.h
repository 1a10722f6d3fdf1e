#pragma once

#include "engine/motion/tween.h"

class CanvasGroup;

// Activates the group's object before it fades in, or deactivates it when it has faded out. It takes no taps while it
// fades out.
Tween FadeGroup(CanvasGroup& group, bool isShown, double seconds = 0.2);
