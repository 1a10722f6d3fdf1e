// SceneManager: the way from one scene to the next.
#pragma once

#include "framework/singleton_component.h"

class LoadingCurtain;
class Text;

namespace Manager {

class SceneManager : public SingletonComponent<SceneManager> {
 public:
  void LoadScene(std::string_view sceneName);
  const Ref<LoadingCurtain>& GetCurtain() const { return sceneCurtain; }
  std::string actualScene = "Splash";

  // The game's day begins at four. True: a new one has, and the player is on the way to the title.
  bool DateChangeCheck();

  Ref<Object> BlackBox;     // the area that screens keep to, whatever the shape of the device's
  Ref<Object> loading_win;  // shown while a scene loads or a request is on its way, with what it is that takes time
  Ref<Text> loading_text;

  static void Describe(Description& d);

 private:
  Ref<LoadingCurtain> sceneCurtain;
};

}  // namespace Manager
