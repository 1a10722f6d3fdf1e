// EventEndWindow: tells the player that an event is over, and leads home.
#pragma once

#include "engine/callback.h"
#include "util/ids.h"

namespace Manager::EventEndWindow {

// Shows the window only if the event is over, and returns whether it is.
bool OpenCheck(EventId eventId, Callback<> onBeforeGoHome = {});
void Show(Callback<> onBeforeGoHome = {});

}  // namespace Manager::EventEndWindow
