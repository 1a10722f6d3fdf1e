// LoadingAnimation: the loading screen of the fan club. When the player comes from the title, it grows out of the fan
// club's button.
#pragma once

#include "resources/scene_manager.h"

class CanvasGroup;
class Object;

namespace AF2025 {

class LoadingAnimation : public Manager::ILoadingAnimation {
 public:
  bool IsShowing() const override { return object.IsActive(); }
  Task<> StartAnimation() override;
  Task<> FadeIn() override;
  void FadeOut() override;

  static void Describe(Description& d);

 private:
  void Show(Vec2 place, float scale, float alpha);

  Ref<CanvasGroup> canvasGroup;
  Ref<Object> icon, background;
};

}  // namespace AF2025
