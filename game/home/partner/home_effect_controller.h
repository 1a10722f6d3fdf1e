// HomeEffectController: the particles in front of a background: the usual ones, or special ones for a season or a time
// of day.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class HomeEffectController : public Component {
 public:
  void InactiveEffect(bool isActive);  // false: switches all particles off; true: calls CheckHomeEffect
  void CheckHomeEffect();  // shows the special effect that is due now, unless the player has switched it off
  std::optional<Manager::BackgroundId> background;  // if empty, uses the background that the player has chosen for Home
  void StopSpecialEffect();                         // returns to the usual particles

  static void Describe(Description& d);

 private:
  void PlayEffect(const std::string& fileName);

  Ref<Object> gloHomePar, homePar;  // the usual particles, and the special effect that replaces them
  LatestRequest request;
};
