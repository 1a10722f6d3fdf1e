// HomeSceneController: the Home scene.
#pragma once

#include "framework/singleton_component.h"

class HomeSceneController : public SingletonComponent<HomeSceneController> {
 public:
  void ChangeScreen(std::string_view name);
  std::string actual_screen_name;  // which of its screens is shown
  void TPMPGageControl();          // shows how much stamina there is
  void TPPlusButton();  // opens the recovery of stamina
};
