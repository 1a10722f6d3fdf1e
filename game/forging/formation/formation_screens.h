// Opens the screen on which the player forms a party for the stage. It leads on to the battle, or back.
#pragma once

#include "data/forging/stage.h"

class Object;

namespace Forging {

void OpenFormation(Object& parent, const Stage& stage);

}  // namespace Forging
