// EventEndWindow: tells the player that an event is over, and leads them home.
#pragma once

#include "data/ids.h"

namespace Manager::EventEndWindow {

bool OpenCheck(EventId eventId, std::function<void()> onBeforeGoHome = {});  // only if it is; true: it is
void Show(std::function<void()> onBeforeGoHome = {});

}  // namespace Manager::EventEndWindow
