#include "framework/whole_screen.h"

#include "engine/object.h"
#include "util/platform/screen.h"

void UseWholeScreen(Object& area) {
  const bool isTall = Util::IsIphoneX();
  area.Fill(0, isTall ? 50 : 0, 0, isTall ? 72 : 0);
}
