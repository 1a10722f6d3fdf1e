// A training run on the server: its start, the report of each part, its end; and automatic training.
#pragma once

#include "data/training/training_auto_info.h"
#include "net/iapi.h"

namespace Manager {

// Starts a training run. The constructor already stores the spot, party, items and goal in user_training_data.
// friendSlotType: whether the friend's slot has a card of the player (self_card_id, a row id) or of a friend.
struct TrainingStartApi : IAPI {
  TrainingStartApi(ResinId resinId, party::IkuseiPartyNo partyNo, IkuseiCardSlotType friendSlotType, int self_card_id,
                   std::string_view friend_slot_friend_id, const std::vector<ItemID>& items_id, ItemID event_item_id,
                   TrainingTutorialGoalId tutorial_goal_id);
  void SetResponse(const Json& api_data) override;

 private:
  int party_no, self_card_id;
};

struct TrainingStopApi : IAPI {
  TrainingStopApi() : IAPI("game/trainingStop", dont_show_popup) {}
  void SetResponse(const Json& api_data) override;
};

// PartResultInfo posts these two.
struct TrainingPartEndApi : IAPI {
  // kakusei_flag: the run ends with this part.
  TrainingPartEndApi(const IkuseiData::PartResultInfo& info, bool kakusei_flag);
  void SetResponse(const Json& api_data) override;
};

struct TutorialTrainingEnd : IAPI {
  explicit TutorialTrainingEnd(const IkuseiData::PartResultInfo& info);
  void SetResponse(const Json& api_data) override;
};

// Fetches the items that the tutorial of training begins with.
struct TutorialIkuseiStart : IAPI {
  TutorialIkuseiStart() : IAPI("game/tutorialIkuseiStart") {}
  void SetResponse(const Json& api_data) override;
};

struct TrainingAutoStartAPI : IAPI {
  explicit TrainingAutoStartAPI(const TrainingAutoStartInfo& info);
  void SetResponse(const Json& api_data) override;

 private:
  TrainingAutoStartInfo startInfo;
};

// Stores the result of an automatic training in GameData::trainingAutoResultInfo.
struct TrainingAutoResultAPI : IAPI {
  TrainingAutoResultAPI() : IAPI("game/trainingAutoResult", dont_show_popup) {}
  void SetResponse(const Json& api_data) override;
};

// Trades the given characters of the result away, and keeps the others.
struct TrainingAutoConfirmAPI : IAPI {
  explicit TrainingAutoConfirmAPI(const std::vector<std::shared_ptr<MyMiniInfo>>& info);
  void SetResponse(const Json& api_data) override;

  bool isMaxPresent = false;  // some of the items received for them have gone to the present box
  bool hasDisaster = false;
};

}  // namespace Manager
