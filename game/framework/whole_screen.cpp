/*
 * Sets an area's margins: where IsIphoneX holds, 72 stay free above, and the lower margin grows by
 * 50 or 56.
 */
#include "framework/whole_screen.h"

#include "engine/object.h"
#include "util/platform/screen.h"

static float TopEdge() { return Util::IsIphoneX() ? 72 : 0; }

void UseWholeScreen(Object& area) { area.Fill(0, Util::IsIphoneX() ? 50 : 0, 0, TopEdge()); }
void UseHeadersPlace(Object& area) { area.Fill(0, Util::IsIphoneX() ? 188 : 132, 0, TopEdge()); }
