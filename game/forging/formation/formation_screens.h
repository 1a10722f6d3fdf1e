// Where the player forms a party for a stage. The screen leads on to the battle, or back.
#pragma once

#include "data/forging/stage.h"

class Object;

namespace Forging {

void OpenFormation(Object& parent, const Stage& stage);

}  // namespace Forging
