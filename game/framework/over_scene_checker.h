// OverSceneChecker: brings the managers into a scene that was started on its own.
#pragma once

#include "engine/component.h"

class OverSceneChecker : public Component {
 public:
  void OnCreate() override;
};
