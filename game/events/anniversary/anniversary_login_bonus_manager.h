// AnniversaryLoginBonusManager: the shows that greet a player over the title on the log-ins around an anniversary. What
// day it is, the server says; see data/events/anniversary_login_bonus_info.h.
#pragma once

#include "engine/component.h"

// The component at the root of each show's template.
class AnniversaryLoginBonusBase : public Component {
 public:
  virtual void Initialize() {}         // at once, while there may be no master data yet
  virtual Task<> LoadResource() = 0;   // loads what the day needs, and ends with the player's last tap
  Task<> Present(Callback<> onEnded);  // all of it. Whatever fails, the player goes on
};

class AnniversaryLoginBonusManager {
 public:
  // Whether a show is due; LoginDirectionStart then takes the place of the title's next step.
  static bool CheckLoginBonus();
  // Presents the store's record over all that lies on the canvas. Without a callback the title's next step follows.
  static void LoginDirectionStart(Object& rootCanvas, Callback<> endCallback = {});

 private:
  static bool IsDebugSkip();
};
