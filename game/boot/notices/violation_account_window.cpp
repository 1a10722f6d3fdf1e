/*
 * Lets other code open the ban notice through Features alone.
 */
#include "boot/notices/violation_account_window.h"

#include "util/features.h"

void Features::OpenViolationAccountWindow() { TheExitWindow<ViolationAccountWindow>().Open(); }
