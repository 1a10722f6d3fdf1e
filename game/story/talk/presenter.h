// What the screens of the Caulis event have in common. Mini conversations are such a screen.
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
  virtual void Initialize() = 0;  // sets the screen up, binds it and starts it

 protected:
  virtual void BindToModel() {}
  virtual void BindToView() {}
};

// Optional interfaces of a presenter.
struct IUpdateScreen {
  virtual ~IUpdateScreen() = default;
  virtual void UpdateScreen() = 0;  // it is the foremost screen again
};
template <class T>
struct IInjectionDataPack {
  virtual ~IInjectionDataPack() = default;
  virtual void InjectDataPack(T dataPack) = 0;  // before Initialize
};
struct ISwitchDisplay {
  virtual ~ISwitchDisplay() = default;
  virtual void SetActiveObjects(bool isActive) = 0;
};

// The stack of screens that a screen may lie in: a component of an object above it.
struct CaulisScreenStack {
  virtual ~CaulisScreenStack() = default;
  virtual const Ref<Object>& TapShield() const = 0;  // covers the stack while a screen opens
  virtual int ForemostViewersSortingOrder() const = 0;
  virtual void InActiveScreenWithoutForemostViewers() = 0;
  virtual void CloseScreen(CaulisEvent::CaulisEventScreenAnimator* closeScreenAnimator,
                           Callback<> onFinishCallback) = 0;
};

}  // namespace Home

namespace CaulisEvent {

// Fades a whole screen. It takes touches only while it is fully shown, and nothing else does until then: so one screen
// opens at a time.
class CaulisEventScreenAnimator : public Component {
 public:
  static constexpr double FadeTime = 0.2;

  void Initialize();
  Task<> ShowScreenAnimation(bool isHideOtherScreen);
  Task<> HideScreenAnimation();
  static void Describe(Description& d);

 private:
  Ref<CanvasGroup> _canvasGroup;
  std::optional<TapBlock> opening;
};

}  // namespace CaulisEvent
