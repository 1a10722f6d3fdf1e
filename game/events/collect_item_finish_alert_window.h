// CollectItemFinishAlertWindow: tells the player that the campaign in which all players collect an item has ended.
#pragma once

#include "resources/exit_window.h"

class CollectItemFinishAlertWindow : public ExitWindow {};
