// The player's progress in the magical house, and the items that lie about in its hall.
#pragma once

#include "data/house/room_tables.h"

class Json;

namespace Manager {

enum class IndoorTrainingTutorialStatus : int32_t {
  None = -1,
  NotComplete,
  Synthesis = 10,
  Exchange = 20,
  Finish = 30
};

// A glowing spot in the hall, which gives something when it is tapped.
struct ItemMarkInfo {
  ItemMarkInfo() = default;
  explicit ItemMarkInfo(const Json& data);

  int no = 0;
  bool understanding_degree_reset = false;  // it gives resets of the understanding gauge instead of an item
  ItemID item_id = ItemID::none;
  int item_count = 0;
};

struct MahoushaInfo {
  MahoushaInfo() = default;
  explicit MahoushaInfo(const Json& reply);

  // These change nothing when the reply lacks their value.
  void UpdateTutorialStatus(const Json& reply);
  void UpdateIndoorTrainingTutorialStatus(const Json& reply);
  void UpdateUnderstandingResetCount(const Json& reply);
  void UpdateItemMarks(const Json& reply);
  void UpdateTutorialStatus(IndoorTrainingTutorialStatus status) { indoor_training_tutorial_status = status; }

  const std::vector<ItemMarkInfo>& GetItemMarks() const { return item_mark_info_list; }
  MagicalHouseTutorial GetTutorial() const { return tutorial_status; }
  IndoorTrainingTutorialStatus GetIndoorTrainingTutorial() const { return indoor_training_tutorial_status; }
  bool GetIsTutorial() const { return tutorial_status != MagicalHouseTutorial::Finish; }
  bool IsTutorialUntouched() const {
    return tutorial_status == MagicalHouseTutorial::None || tutorial_status == MagicalHouseTutorial::NotComplete;
  }
  bool IsTutorialHalfDone() const {  // the player has stroked the character, but not finished the tutorial
    return tutorial_status == MagicalHouseTutorial::NadeNade || tutorial_status == MagicalHouseTutorial::ReturnTop;
  }
  bool NeedIndoorTrainingTutorial() const {
    return indoor_training_tutorial_status != IndoorTrainingTutorialStatus::Finish;
  }

  std::vector<ItemMarkInfo> item_mark_info_list;
  DateTime item_next_reset_time = DateTime::Min;  // when the server places new marks; Min: unknown so far
  int understanding_reset_count = 0;              // the resets of the understanding gauge that the player has
  MagicalHouseTutorial tutorial_status{};
  IndoorTrainingTutorialStatus indoor_training_tutorial_status{};
  int cooking_tutorial_status = 0, cooking_status = 0;  // like CookingData::tutorial_status and status
};

struct MahoushaDebug {
  bool GetDebugGreeting() const { return greeting_frag; }
  void SetDebugGreeting(bool always) { greeting_frag = always; }

  bool greeting_frag = false;  // a character greets the player on every visit
};

}  // namespace Manager
