// ViolationAccountWindow: tells the player that their account is banned.
#pragma once

#include "resources/exit_window.h"

class ViolationAccountWindow : public ExitWindow {};
