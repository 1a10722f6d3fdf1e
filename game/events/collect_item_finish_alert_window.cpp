/*
 * Opens the alert through Features, so that callers don't need the window's header.
 */
#include "events/collect_item_finish_alert_window.h"

#include "util/features.h"

void Features::OpenCollectItemFinishAlert() { TheExitWindow<CollectItemFinishAlertWindow>().Open(); }
