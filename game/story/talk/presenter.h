// The base class and interfaces of the Caulis event's screens. Mini conversations are such a screen, too.
#pragma once

#include <optional>

#include "engine/callback.h"
#include "engine/component.h"
#include "framework/controls/tap_block.h"

class CanvasGroup;

namespace CaulisEvent {
class CaulisEventScreenAnimator;
}

namespace Home {

class CaulisEventPresenterBase : public Component {
 public:
  virtual void Initialize() = 0;  // sets up and starts the screen

 protected:
  virtual void BindToModel() {}
  virtual void BindToView() {}
};

// Interfaces that a screen may implement.
struct IUpdateScreen {
  virtual ~IUpdateScreen() = default;
  virtual void UpdateScreen() = 0;  // called when the screen is the topmost one again
};
template <class T>
struct IInjectionDataPack {
  virtual ~IInjectionDataPack() = default;
  virtual void InjectDataPack(T dataPack) = 0;  // called before Initialize
};
struct ISwitchDisplay {
  virtual ~ISwitchDisplay() = default;
  virtual void SetActiveObjects(bool isActive) = 0;  // shows or hides a part of the screen
};

// The stack that contains a screen: a component on one of the screen's ancestors.
struct CaulisScreenStack {
  virtual ~CaulisScreenStack() = default;
  virtual const Ref<Object>& TapShield() const = 0;         // covers the stack while a screen is opening
  virtual int ForemostViewersSortingOrder() const = 0;      // the drawing order of the topmost screen
  virtual void InActiveScreenWithoutForemostViewers() = 0;  // hides all screens but the topmost one
  // Closes the topmost screen, and returns to the one below. closeScreenAnimator: the closing screen's own; may be
  // null.
  virtual void CloseScreen(CaulisEvent::CaulisEventScreenAnimator* closeScreenAnimator,
                           Callback<> onFinishCallback) = 0;
};

}  // namespace Home

namespace CaulisEvent {

// Fades a whole screen in and out. The screen accepts taps only once it is completely visible, and all others are
// blocked until then, so that only one screen opens at a time.
class CaulisEventScreenAnimator : public Component {
 public:
  static constexpr double FadeTime = 0.2;

  void Initialize();
  Task<> ShowScreenAnimation(bool isHideOtherScreen);  // isHideOtherScreen: hides the screens below it afterwards
  Task<> HideScreenAnimation();
  static void Describe(Description& d);

 private:
  Ref<CanvasGroup> _canvasGroup;
  std::optional<TapBlock> opening;
};

}  // namespace CaulisEvent
