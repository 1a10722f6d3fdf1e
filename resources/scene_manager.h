// SceneManager: the way from one scene to the next.
#pragma once

#include "framework/singleton_component.h"

namespace Manager {

class SceneManager : public SingletonComponent<SceneManager> {
 public:
  void LoadScene(std::string_view sceneName);
  std::string actualScene = "Splash";

  Ref<Object> BlackBox;  // the area that screens keep to, whatever the shape of the device's

  static void Describe(Description& d);
};

}  // namespace Manager
