// AfMiniGameControllerBase: the root of an April game's template. It is made behind a curtain, over the title or Home,
// and lifts that curtain with ShowGame when its first screen is ready.
//
// The games of 2020 to 2023 override Init, which ends in LoadMstData, and InitController, which that calls; the later
// ones override InitializeAsync. While the object is hidden its routines end: use StartTask.
#pragma once

#include "engine/component.h"

class AfMiniGameControllerBase : public Component {
 public:
  virtual void Init() {}                                  // right after it was made
  virtual void InitController() {}                        // the master data is fresh
  virtual Task<> InitializeAsync() { return Nothing(); }  // a frame after it was made, with the season's tables

  void Close();  // back to the title or Home

  void OnCreate() override;

 protected:
  void LoadMstData();
  void ShowGame();
  static void ChangeTapEffectEnabled(bool isEnabled);  // the burst where a finger lands

 private:
  Task<> OnAwakeAsync();
  Task<> Reload();
  static Task<> Nothing() { co_return; }
};
