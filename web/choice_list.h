// The choices of a page's drop-down list. The engine's own menu would be a window that the game doesn't see.
#pragma once

#include <webkit2/webkit2.h>

GtkWidget* CreateChoiceList(WebKitOptionMenu* menu);
