// CollectItemFinishAlertWindow: says that the campaign for which everybody collects items has ended.
#pragma once

#include "resources/exit_window.h"

class CollectItemFinishAlertWindow : public ExitWindow {};
