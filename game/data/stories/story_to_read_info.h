// StoryToReadInfo: the story or battle that the next scene plays, and where the player goes afterwards.
#pragma once

#include "data/stories/story_types.h"
#include "util/ids.h"

namespace Manager {

enum class MissionStartType : int32_t { none, rival, yakusai, challenge, forginglimit };
enum class YakusaiStartPlace : int32_t { home, ikusei, mission_select, event_top, cooking };

// How a mission or the fight against a disaster was begun.
struct MissionStartInfo {
  MissionStartType mission_type{};
  MissionStageId mission_stage_id{};
  std::string yakusai_token;
  int disaster_id = 0;
  YakusaiStartPlace returnPlace{};

  bool IsForgingLimitStage() const { return mission_type == MissionStartType::forginglimit; }

  // Returns the function that leads back to returnPlace. This call itself already sets the screen that Home shows next.
  std::function<void()> GetReturnCallback() const;
  // Returns the function that leads to the next battle with the disaster, or, if it is beaten or its time is over, the
  // one of GetReturnCallback.
  std::function<void()> GetNextPlaceCallback() const;
};

struct StoryToReadInfo {
  StoryType story_type{};
  int story_id = 0;
  std::string script_name;
  bool is_voice = false;     // whether its voices play
  bool storyServer = false;  // leads back to the title; nothing sets it any more
  std::string sceneName;     // the scene that follows the story
  MissionStartInfo miss_info;
};

}  // namespace Manager
