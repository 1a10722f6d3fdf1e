// PreviewMode: fades a window's panel away, so that the player sees what lies behind it, until they tap.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "engine/motion/tween.h"

class CanvasGroup;

class PreviewMode : public Component {
 public:
  void Toggle();       // ignored during the fade
  Event<bool> begins;  // raised as a fade begins; true: into the preview
  Event<> ended;       // raised when the panel is back

  Ref<CanvasGroup> panel;
  static void Describe(Description& d);

 private:
  Task<> Enter();
  Task<> Leave();

  Ref<Object> tapLayer;
  Ref<CanvasGroup> tapToReturnImage;
  Work fading;
  Sequence tapToReturnSeq;
};
