/*
 * Makes the button known as a component and offers its event to descriptions as "swipe".
 */
#include "framework/controls/swipe_button.h"

#include "engine/description.h"

static const KnownComponent<SwipeButton> knownSwipeButton;

void SwipeButton::Describe(Description& d) { d.Field("swipe", &SwipeButton::OnSwipe); }
