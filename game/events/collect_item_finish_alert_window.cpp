#include "events/collect_item_finish_alert_window.h"

static const KnownComponent<CollectItemFinishAlertWindow> known;
