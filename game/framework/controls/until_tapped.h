// UntilTapped: shows a button, often one as large as the screen, until the player has tapped it.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class Z8Button;

Task<> UntilTapped(Ref<Z8Button> button);  // removes the button's other listeners
