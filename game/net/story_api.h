// Reading, unlocking and marking stories, and the rewards of the main story.
#pragma once

#include "engine/callback.h"
#include "net/iapi.h"

namespace Manager {

enum class StoryType : int32_t;

// Asks whether the player may read a story.
struct CheckScenarioReadApi : IAPI {
  CheckScenarioReadApi(StoryType story_type, int story_id, Callback<bool> callback);
  void SetResponse(const Json& api_data) override;

 private:
  Callback<bool> callback;
};

// Reports that the player has read a story.
struct ScenarioReadApi : IAPI {
  ScenarioReadApi(StoryType story_type, int story_id);
  void SetResponse(const Json& api_data) override;
};

// Spends keys on one story or, with isAll, on the chapter with this id. categoryId: the chapter's category; -1: none.
struct ScenarioUnlockAPI : IAPI {
  ScenarioUnlockAPI(StoryType type, int id, bool isAll, int categoryId = -1);
  void SetResponse(const Json& api_data) override;
};

// Sends the pending changes of ScenarioFavoritesInfo.
struct ScenarioFavoritesAPI : IAPI {
  ScenarioFavoritesAPI() : IAPI("game/scenarioFavorites", dont_show_popup) {}
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;
};

struct MainScenarioShareRewardReceiveApi : IAPI {
  explicit MainScenarioShareRewardReceiveApi(float main_scenario_part_id);
  void SetResponse(const Json& api_data) override;

 private:
  float part_id;
};

struct StampRallyApi : IAPI {
  explicit StampRallyApi(bool getKey);  // getKey: asks for all collected stamps, not only for new ones
  // Reports that the player has seen the new stamps of these pages.
  explicit StampRallyApi(const std::vector<int>& readPageIds);
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
