#pragma once

#include "util/common_se.h"

// Of buttons and windows. Silent where there is no AudioManager, as in a scene without the managers.
void PlayControlSound(Manager::CommonSE sound);
