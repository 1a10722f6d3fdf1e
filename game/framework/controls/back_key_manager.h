// BackKeyManager: the device's back key presses the back, close, cancel or skip button that the player can see on top.
// Where the player can only press other things it asks whether to quit, and where there are none it does nothing. A
// dropdown's list that is open closes first.
#pragma once

#include "core/geometry.h"
#include "util/singleton_component.h"

class CanvasGroup;
class Z8Button;

class BackKeyManager : public SingletonComponent<BackKeyManager> {
 public:
  // Where a button lies. Buttons above the scenes come first, however late they were registered.
  enum class PosType {
    Normal,
    NormalRaycastCenter,
    OverScene,
    Outside,  // placed beside the screen, so its visibility is tested at the world's origin
    OverSceneAndOutside,
  };

  static void SetBackButton(Z8Button& button, PosType posType);
  static void SetNothingHappensButton(Z8Button& button, PosType posType);  // while it is seen the key does nothing
  static void RemoveBackButton(const Z8Button& button, PosType posType);
  static void RemoveNothingHappensButton(const Z8Button& button, PosType posType);

  static bool CheckRaycast(const Ref<Z8Button>& button, PosType posType);  // whether the key may press the button
  static void ShowQuitWindow();
  static void WaitFor(CanvasGroup& window);  // until this window takes taps the key does nothing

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
