// How far the player is with the magical house.
#pragma once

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
  void UpdateIndoorTrainingTutorialStatus(const Json& reply);

  MagicalHouseTutorial tutorial_status{};
  IndoorTrainingTutorialStatus indoor_training_tutorial_status{};
};

}  // namespace Manager
