// The April game of 2025: a fan club with the characters' blogs and live streams, in which the player can give them
// coins.
#pragma once

#include "minigames/shell/af_mini_game_controller_base.h"

namespace AF2025 {

class TopView;

class TopController : public AfMiniGameControllerBase {
 public:
  Task<> InitializeAsync() override;
  static void Describe(Description& d);

 private:
  Ref<TopView> view;
};

}  // namespace AF2025
