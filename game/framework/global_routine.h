// GlobalRoutine: runs work that has to be finished even if the screen that started it has gone.
#pragma once

#include "engine/component.h"

class GlobalRoutine : public Component {
 public:
  static Work Run(Task<> routine);

 private:
  inline static Ref<GlobalRoutine> instance;
};
