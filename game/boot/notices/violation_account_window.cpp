#include "boot/notices/violation_account_window.h"

#include "framework/features.h"

void Features::OpenViolationAccountWindow() { TheExitWindow<ViolationAccountWindow>().Open(); }
