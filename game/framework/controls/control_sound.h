#pragma once

#include "util/common_se.h"

// Plays the sound of a button or window. Silent where there is no AudioManager, as in a scene without the managers.
void PlayControlSound(Manager::CommonSE sound);
