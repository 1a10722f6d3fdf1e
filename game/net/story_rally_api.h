// The requests of the story rally, an event in which the player walks courses with a character and meets stories on the
// way. The rally's progress isn't in the store: its scenes pass it on.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "data/items/rewards.h"
#include "net/iapi.h"

namespace StoryRally {
enum class StoryRallyMiniGameRank : int32_t;
}

namespace Manager {

struct EventStoryRallyInfoAPI : IAPI {
  EventStoryRallyInfoAPI() : IAPI("game/eventStoryRallyInfo") {}
  void SetResponse(const Json& api_data) override;
  std::shared_ptr<EventStoryRallyInfo> Info;  // null until the reply has come
};

struct EventStoryRallyCourseOpenAPI : IAPI {
  EventStoryRallyCourseOpenAPI(int courseId, std::shared_ptr<EventStoryRallyInfo> progress);
  void SetResponse(const Json& api_data) override;

 private:
  std::shared_ptr<EventStoryRallyInfo> progress;  // the reply adds the opened course to it
};

// Reports a finished walk.
struct EventStoryRallyTurnClearAPI : IAPI {
  struct Report {
    int course_id = 0, play_count = 0;          // play_count: how often the course has been finished, with this walk
    int effective_select_id = 0;                // id of the character who walked along
    int read_peek_id = -1;                      // id of the short extra story that was read; -1: none
    std::vector<int> read_select_scenario_ids;  // the stories that the player chose at forks
    std::vector<StoryRally::StoryRallyMiniGameRank> minigame_result_ids;
    int read_epilogue_id = 0;
  };
  struct ResultInfo {
    explicit ResultInfo(const Json& reply);
    // For this walk; and for the first walk in the group of stories, on the course, and with the companion.
    std::vector<RewardInfo> CourseRewardInfos, FirstStoryGroupRewardInfos, FirstCourseRewardInfos,
        FirstEffectiveSelectRewardInfos;
    int GetEventPoint = 0;
    int FoodId = -1;                       // the dish that the walk has unlocked; -1: none
    bool FirstAllCourseClearFlag = false;  // whether this walk finished the group's last open course
  };

  explicit EventStoryRallyTurnClearAPI(const Report& report);
  void SetResponse(const Json& api_data) override;  // also deletes the saved walk
  std::optional<ResultInfo> Info;
};

struct EventStoryRallyCookingAPI : IAPI {
  EventStoryRallyCookingAPI(int characterId, int foodId);
  void SetResponse(const Json& api_data) override;
};

struct EventStoryRallySageBookInfoAPI : IAPI {
  explicit EventStoryRallySageBookInfoAPI(EventId eventId);
  void SetResponse(const Json& api_data) override;
};

struct EventStoryRallySageBookSelectAPI : IAPI {
  struct CommentSelection {
    int foodId = 0, selectAreaNo = 0, commentId = 0;  // selectAreaNo: the comment's place on the food's page
  };
  explicit EventStoryRallySageBookSelectAPI(const std::vector<CommentSelection>& selections);
};

}  // namespace Manager
