// LoadingCurtain: covers the screen while a scene changes. SceneManager owns the only one.
#pragma once

#include "engine/object.h"

class Visual;

class LoadingCurtain : public Component {
 public:
  // Activate its object first. onComplete runs when the curtain has faded in, or out.
  void Show(std::function<void()> onComplete = {});
  void Hide(std::function<void()> onComplete = {});

  void HideRenderTextureObjectRoot();  // hides the objects that are shown on the curtain
  // false: HideRenderTextureObjectRoot does nothing, and these objects stay active when the curtain has gone.
  void SetDisableRenderTextureCameraOnHide(bool disables) { disableRenderTextureCameraOnHide = disables; }

  void OnCreate() override;
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void OnHideComplete(const std::function<void()>& onComplete);

  Ref<Visual> curtainImage;  // its material fades it and moves its pattern
  // Holds the objects that are shown on the curtain, and the camera that draws them.
  Ref<Object> renderTextureObjectRoot;
  bool disableRenderTextureCameraOnHide = true;
  bool IsRawImage = false;  // true: a plain picture without a moving pattern
  bool isEnabled = false;   // it is shown, or on its way there
  float time = 0;           // how far the pattern has moved
};
