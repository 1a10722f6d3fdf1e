// HomeSceneController: the Home scene.
#pragma once

#include "framework/singleton_component.h"

class HomeSceneController : public SingletonComponent<HomeSceneController> {
 public:
  void ChangeScreen(std::string_view name);
  void TPPlusButton();  // opens the recovery of stamina
};
