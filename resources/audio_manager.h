// AudioManager: music, sound effects and voices by name.
#pragma once

#include "framework/singleton_component.h"
#include "resources/common_se.h"

namespace Manager {

class AudioManager : public SingletonComponent<AudioManager> {
 public:
  void PlaySe(CommonSE effect);
};

}  // namespace Manager
