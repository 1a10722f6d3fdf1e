// BackKeyManager: the device's back key presses the topmost visible back, close, cancel or skip button. If there is
// none, the key asks whether to quit; but if the player can't press anything, it does nothing. An open dropdown list
// closes first.
#pragma once

#include "core/geometry.h"
#include "util/singleton_component.h"

class CanvasGroup;
class Z8Button;

class BackKeyManager : public SingletonComponent<BackKeyManager> {
 public:
  // Where a button is. Buttons above the scenes take precedence, however late they were registered.
  enum class PosType {
    Normal,
    NormalRaycastCenter,  // like Normal, but only pressed if no Normal button can be
    OverScene,
    Outside,  // lies off the screen; counts as visible if nothing would cover it at the world's origin
    OverSceneAndOutside,
  };

  static void SetBackButton(Z8Button& button, PosType posType);
  // The key does nothing while this button is visible.
  static void SetNothingHappensButton(Z8Button& button, PosType posType);
  static void RemoveBackButton(const Z8Button& button, PosType posType);
  static void RemoveNothingHappensButton(const Z8Button& button, PosType posType);

  static bool CheckRaycast(const Ref<Z8Button>& button, PosType posType);  // whether the key may press the button
  static void ShowQuitWindow();
  static void WaitFor(CanvasGroup& window);  // the key does nothing until this window takes taps

  void OnUpdate() override;

 private:
  struct Registration {
    PosType posType;
    Ref<Z8Button> button;
  };
  using Registrations = std::vector<Registration>;
  static void Remove(Registrations& from, const Z8Button& button, PosType posType);
  static Z8Button* FindReachable(const Registrations& among);

  // Outlives accounts: buttons leave it as they end.
  inline static Registrations buttons, nothingHappensButtons;  // in the order of their registration
};
