// What several screens of the story rally share.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "engine/task.h"
#include "events/story_rally/walk/rally_map.h"
#include "resources/scene_manager.h"

namespace StoryRally {

// Hands the player's progress to the rally's scenes. It may be null.
struct StoryRallyInfoTransferData : Manager::ISceneTransferData {
  explicit StoryRallyInfoTransferData(std::shared_ptr<Manager::EventStoryRallyInfo> info)
      : StoryRallyInfo(std::move(info)) {}
  const std::shared_ptr<Manager::EventStoryRallyInfo> StoryRallyInfo;
};

MapTables ClientTables();
Manager::EventId CurrentEvent();
Manager::EventId ResourceEvent();  // whose rows, pictures and music the current event uses

// Music that plays already goes on. What has none of its own plays that of its group, and that the event's.
namespace StoryRallyBgm {
void Play(std::string_view name);
void PlayEventBgm();
void PlayGroupBgm(int groupId);
void PlayCourseBgm(int courseId);
inline void PlayMiniGameBgm() { Play("minigame_tea_bgm"); }
inline void PlaySageBookBgm() { Play("record_bgm"); }
}  // namespace StoryRallyBgm

namespace StoryRallyEventEndWindow {
bool OpenCheck(Manager::EventId event);  // true: it is over; then the walk is forgotten, and a dialog leads Home
}

void OpenRallyHelp(Manager::EventStoryRallyGlobalTable::HelpTarget target);
void GoToEventTop();

// The loading curtain; each ends when it covers all, or is gone.
Task<> ShowCurtain();
Task<> HideCurtain();

std::string DishName(int food);  // in one line

}  // namespace StoryRally
