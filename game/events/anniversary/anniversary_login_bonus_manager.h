// AnniversaryLoginBonusManager: the animated shows that greet a player on the title when they log in around an
// anniversary of the game. The server decides which day of the anniversary it is; see
// data/events/anniversary_login_bonus_info.h.
#pragma once

#include "engine/component.h"

// The base class of the component at the root of each show's template.
class AnniversaryLoginBonusBase : public Component {
 public:
  virtual void Initialize() {}         // called first, when the master data may not be loaded yet
  virtual Task<> LoadResource() = 0;   // loads what the day needs and plays the show; ends with the player's last tap
  Task<> Present(Callback<> onEnded);  // runs the whole show; calls onEnded even if something in it fails
};

class AnniversaryLoginBonusManager {
 public:
  // Whether the player must see a show. The caller then starts LoginDirectionStart instead of the next scene.
  static bool CheckLoginBonus();
  // Plays the show that fits the store's data, on top of everything on the canvas. Without a callback, the player then
  // continues to the next scene after the title.
  static void LoginDirectionStart(Object& rootCanvas, Callback<> endCallback = {});

 private:
  static bool IsDebugSkip();
};
