// How far the player is with the magical house.
#pragma once

#include "core/date_time.h"

class Json;

namespace Manager {

enum class MagicalHouseTutorial : int32_t { None = -1, NotComplete, NadeNade = 10, ReturnTop = 20, Finish = 30 };
enum class IndoorTrainingTutorialStatus : int32_t {
  None = -1,
  NotComplete,
  Synthesis = 10,
  Exchange = 20,
  Finish = 30
};

struct MahoushaInfo {
  MahoushaInfo() = default;
  explicit MahoushaInfo(const Json& reply);
  void UpdateTutorialStatus(const Json& reply);
  void UpdateIndoorTrainingTutorialStatus(const Json& reply);

  DateTime item_next_reset_time = DateTime::Min;  // Min: the server hasn't sent it yet
  MagicalHouseTutorial tutorial_status{};
  IndoorTrainingTutorialStatus indoor_training_tutorial_status{};
};

}  // namespace Manager
