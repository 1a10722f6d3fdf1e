// BackKeyManager: the device's back key presses the back, close or cancel button that the player can see on top. With
// none there it asks whether to quit.
#pragma once

#include "core/geometry.h"
#include "framework/singleton_component.h"

class Z8Button;

class BackKeyManager : public SingletonComponent<BackKeyManager> {
 public:
  // Where a button is looked for on the screen.
  enum class PosType {
    Normal,               // at its position
    NormalRaycastCenter,  // in the middle of its rectangle
    OverScene,            // at its position above the scenes, where units are pixels
    Outside,              // it lies beside the screen: in the middle of the world instead
    OverSceneAndOutside,
  };

  static void SetBackButton(Z8Button& button, PosType posType);
  static void SetNothingHappensButton(Z8Button& button, PosType posType);  // while it is seen the key does nothing
  static void RemoveBackButton(const Z8Button& button, PosType posType);
  static void RemoveNothingHappensButton(const Z8Button& button, PosType posType);
  static void ClearAllButton();

  static bool CheckRaycast(const Ref<Z8Button>& button, PosType posType);  // whether the key may press it
  static void ShowQuitWindow();

  void OnUpdate() override;

 private:
  struct Registration {
    PosType posType;
    Ref<Z8Button> button;
  };
  using Registrations = std::vector<Registration>;
  static void Remove(Registrations& from, const Z8Button& button, PosType posType);
  static Z8Button* FindReachable(const Registrations& among);

  inline static Registrations buttons, nothingHappensButtons;  // in the order of their registration
};
