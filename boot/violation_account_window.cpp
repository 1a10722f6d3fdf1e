/*
 * Defines a single static object, which ties KnownComponent to ViolationAccountWindow.
 */
#include "boot/violation_account_window.h"

static const KnownComponent<ViolationAccountWindow> known;
