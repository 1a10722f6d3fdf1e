// HomeEffectController: the particles over a background: the usual ones, or those of a season or an hour.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class HomeEffectController : public Component {
 public:
  void InactiveEffect(bool isActive);  // false: none at all
  void CheckHomeEffect();
  std::optional<Manager::BackgroundId> background;  // by default the one that the player has chosen for Home
  void StopSpecialEffect();

  static void Describe(Description& d);

 private:
  void PlayEffect(const std::string& fileName);

  Ref<Object> gloHomePar, homePar;  // the usual particles, and the special effect that replaces them
  LatestRequest request;
};
