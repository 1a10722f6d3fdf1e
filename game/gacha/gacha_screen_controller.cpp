#include "gacha/gacha_screen_controller.h"

#include "framework/features.h"

void Features::AllowNextDraw() { GachaScreenController::calling = false; }
