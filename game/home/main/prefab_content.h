// PrefabContent: the base of windows over Home's main screen that its reset closes.
#pragma once

#include "engine/component.h"

class PrefabContent : public Component {
 public:
  // An override calls these. Only a window that opens on the main screen is registered.
  virtual void Init();
  virtual void Close();
};
