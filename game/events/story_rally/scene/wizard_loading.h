// WizardLoadingAnimation: the loading screen after a walk of the story rally, with the companion on a broom. It is
// shown for a minimum time.
#pragma once

#include "resources/scene_manager.h"

class CanvasGroup;
class Image;

namespace StoryRally {

class WizardLoadingAnimation : public Manager::ILoadingAnimation {
 public:
  bool IsShowing() const override { return object.IsActive(); }
  Task<> StartAnimation() override { co_return; }
  Task<> FadeIn() override;
  void FadeOut() override;

  static void Describe(Description& d);

 private:
  Ref<CanvasGroup> canvasGroup;
  Ref<Image> wizardImage;
};

}  // namespace StoryRally
