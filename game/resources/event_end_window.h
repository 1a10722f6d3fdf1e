// EventEndWindow: tells the player that an event is over, and leads home.
#pragma once

#include "engine/callback.h"
#include "util/ids.h"

namespace Manager::EventEndWindow {

bool OpenCheck(EventId eventId, Callback<> onBeforeGoHome = {});  // only if it is over; returns whether it is
void Show(Callback<> onBeforeGoHome = {});

}  // namespace Manager::EventEndWindow
