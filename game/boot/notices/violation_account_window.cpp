#include "boot/notices/violation_account_window.h"

static const KnownComponent<ViolationAccountWindow> known;
