// PrefabContent: the base class of windows that close when Home's main screen is reset. The screen only remembers the
// latest one.
#pragma once

#include "engine/component.h"

class PrefabContent : public Component {
 public:
  // Overrides must call these. The window is registered only if it opens on the main screen.
  virtual void Init();
  virtual void Close();
};
