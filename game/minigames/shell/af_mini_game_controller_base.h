// AfMiniGameControllerBase: the base class of the component at the root of an April game's template. April games are
// minigames for April Fools' Day. The object is created behind a closed curtain, over the title or Home. It must call
// ShowGame when its first screen is ready, which opens the curtain.
//
// The games of 2020 to 2023 override Init and InitController: Init must end with LoadMstData, which calls
// InitController. Later games override InitializeAsync. Hiding the object ends tasks started with StartRoutine, but not
// those started with StartTask.
#pragma once

#include "engine/component.h"

class AfMiniGameControllerBase : public Component {
 public:
  virtual void Init() {}            // called right after the object is created
  virtual void InitController() {}  // called when the master data has been reloaded
  // Called a frame after the object is created, when the game's tables are loaded.
  virtual Task<> InitializeAsync() { return Nothing(); }

  void Close();  // returns to the title or to Home

  void OnCreate() override;

 protected:
  void LoadMstData();
  void ShowGame();
  static void ChangeTapEffectEnabled(bool isEnabled);  // switches the effect at the player's finger on or off

 private:
  Task<> OnAwakeAsync();
  Task<> Reload();
  static Task<> Nothing() { co_return; }
};
